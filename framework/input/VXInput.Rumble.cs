/*
 * Sends vibration to the active platform backend, either as a steady level that has to be renewed
 * or as a pulse of a set length. The methods share one pattern: AnyHandController is split into a
 * call for each hand, Active is resolved to the controller in use, and the rest is left to the
 * backend. Without a backend they do nothing.
 */
namespace Vorlix;

internal static partial class VXInput
{
    public enum RumblePulseStrength
    {
        Low = 0,
        Medium = 1,
        High = 2,
    }

    public enum RumblePusleLength
    {
        Short = 0,
        Medium = 1,
        Long = 2,
    }

    /// <summary>
    /// These three are amounts on the 0 to 1 scale that the float overloads take.
    /// </summary>
    public static float rumbleStrengthLow => 0.1f;
    public static float rumbleStrengthMed => 0.6f;
    public static float rumbleStrengthHi => 1;

    // Pulse lengths in seconds.
    public static float rumbleLengthShort => 0.05f;
    public static float rumbleLengthMed => 0.3f;
    public static float rumbleLengthLong => 0.6f;

    /// <summary>Rumbles the controller for two ticks. Call it every tick for continuous rumble.</summary>
    /// <param name="amount">0 to 1.</param>
    public static void SetRumble(Controller controller, float amount)
    {
        // Resolve leaves AnyHandController as it is, so it has to be split here. The inner calls
        // name one hand each, so the recursion ends after one level.
        if (controller == Controller.AnyHandController)
        {
            SetRumble(Controller.LHandController, amount);
            SetRumble(Controller.RHandController, amount);
            return;
        }

        RunState._activeSDK?.SetRumble(Resolve(controller), amount);
    }

    /// <inheritdoc cref="SetRumble(Controller, float)"/>
    /// <param name="strength">0 to 1.</param>
    /// <param name="frequency">0 (lowest) to 1 (highest).</param>
    public static void SetRumble(Controller controller, float strength, float frequency)
    {
        if (controller == Controller.AnyHandController)
        {
            SetRumble(Controller.LHandController, strength, frequency);
            SetRumble(Controller.RHandController, strength, frequency);
            return;
        }

        RunState._activeSDK?.SetRumble(Resolve(controller), strength, frequency);
    }

    /// <summary>
    /// Translates the named steps into numbers: Medium and Short give a strength of 0.6 for 0.05
    /// seconds. A value outside the enums becomes 0.
    /// </summary>
    public static void StartRumblePulse(Controller controller, RumblePulseStrength strength, RumblePusleLength length) =>
        StartRumblePulse(
            controller,
            strength switch
            {
                RumblePulseStrength.Low => rumbleStrengthLow,
                RumblePulseStrength.Medium => rumbleStrengthMed,
                RumblePulseStrength.High => rumbleStrengthHi,
                _ => 0,
            },
            length switch
            {
                RumblePusleLength.Short => rumbleLengthShort,
                RumblePusleLength.Medium => rumbleLengthMed,
                RumblePusleLength.Long => rumbleLengthLong,
                _ => 0,
            }
        );

    /// <summary>Rumbles the controller for <paramref name="length"/> seconds of unscaled time, replacing any running pulse.</summary>
    public static void StartRumblePulse(Controller controller, float strength, float length)
    {
        if (controller == Controller.AnyHandController)
        {
            StartRumblePulse(Controller.LHandController, strength, length);
            StartRumblePulse(Controller.RHandController, strength, length);
            return;
        }

        // Active is resolved once, at the start, so the pulse stays with that controller even if
        // another becomes active meanwhile.
        RunState._activeSDK?.StartRumblePulse(Resolve(controller), strength, length);
    }
}
