/*
 * Moves values towards a target like a damped spring, using the exact solution of the motion.
 * CalcDampedSpringMotionParams chooses one of three solutions by damping ratio and bakes the
 * physics step into four coefficients; Calculate then applies them to the caller's state and
 * velocity. The coefficients depend only on ratio, frequency and step, so one set can serve many
 * values. SpringSettings caches a set, which must be recalculated when any of those three changes.
 */
namespace Vorlix;

/// <summary>
/// Closed-form damped springs. The coefficients advance a value and its velocity by exactly one physics step. The caller stores both,
/// and updates them once per step or frame.
/// </summary>
internal static class HarmonicMotion
{
    /// <summary>
    /// Serves both as the frequency below which there is no spring and as the half-width of the
    /// band around ratio 1 that counts as critical.
    /// </summary>
    const float EPSILON = 0.0001f;

    /// <summary>Calculates the coefficients for the current physics step length.</summary>
    public static DampenedSpringMotionParams CalcDampedSpringMotionParams(float dampingRatio, float angularFrequency)
    {
        var step = Time.Step;
        var frequency = Math.Max(0, angularFrequency);
        var damping = Math.Max(0, dampingRatio);
        // Without a spring the coefficients are the identity: state and velocity both stay as they
        // are, and the velocity doesn't move the state.
        if (frequency < EPSILON)
            return new DampenedSpringMotionParams(1, 0, 0, 1);

        // Ratios from 0.9999 to 1.0001 go to the critical solution, because the other two divide
        // by a term that reaches 0 at ratio 1.
        if (damping > 1 + EPSILON)
            return Overdamped(damping, frequency, step);

        return damping < 1 - EPSILON ? Underdamped(damping, frequency, step) : CriticallyDamped(frequency, step);
    }

    public static void Calculate(ref float state, ref float velocity, float targetState, in DampenedSpringMotionParams springMotionParams)
    {
        // Taken before state is overwritten, because the new velocity depends on the old offset
        // too.
        var offset = state - targetState;
        var oldVelocity = velocity;
        state = targetState + springMotionParams.PosPosCoef * offset + springMotionParams.PosVelCoef * oldVelocity;
        velocity = springMotionParams.VelPosCoef * offset + springMotionParams.VelVelCoef * oldVelocity;
    }

    public static void Calculate(
        ref Vector2 state,
        ref Vector2 velocity,
        Vector2 targetState,
        in DampenedSpringMotionParams springMotionParams
    )
    {
        var offset = state - targetState;
        var oldVelocity = velocity;
        state = targetState + springMotionParams.PosPosCoef * offset + springMotionParams.PosVelCoef * oldVelocity;
        velocity = springMotionParams.VelPosCoef * offset + springMotionParams.VelVelCoef * oldVelocity;
    }

    public static void Calculate(
        ref Vector3 state,
        ref Vector3 velocity,
        Vector3 targetState,
        in DampenedSpringMotionParams springMotionParams
    )
    {
        var offset = state - targetState;
        var oldVelocity = velocity;
        state = targetState + springMotionParams.PosPosCoef * offset + springMotionParams.PosVelCoef * oldVelocity;
        velocity = springMotionParams.VelPosCoef * offset + springMotionParams.VelVelCoef * oldVelocity;
    }

    /// <summary>Springs a forward and an up vector towards their targets and returns their look rotation.</summary>
    public static Quaternion CalculateRot(
        ref Vector3 forwardState,
        ref Vector3 forwardVelocity,
        Vector3 targetForward,
        ref Vector3 upState,
        ref Vector3 upVelocity,
        Vector3 targetUp,
        in DampenedSpringMotionParams springMotionParams
    )
    {
        // The vectors are sprung component by component, so the stored states need not stay unit
        // length or perpendicular.
        Calculate(ref forwardState, ref forwardVelocity, targetForward, springMotionParams);
        Calculate(ref upState, ref upVelocity, targetUp, springMotionParams);
        return Rotations.Look(forwardState, upState);
    }

    /// <summary>
    /// Sums two exponential decays, without oscillation. Ratio 2 and frequency 10 give a spread of
    /// 17.32 and rates of -37.32 and -2.68 per second; the slow one decides how long settling
    /// takes.
    /// </summary>
    static DampenedSpringMotionParams Overdamped(float damping, float frequency, float step)
    {
        var spread = frequency * MathF.Sqrt(damping * damping - 1);
        var fast = -frequency * damping - spread;
        var slow = -frequency * damping + spread;
        var fastTerm = MathF.Exp(fast * step) / (2 * spread);
        var slowTerm = MathF.Exp(slow * step) / (2 * spread);
        var slowExp = MathF.Exp(slow * step);

        return new DampenedSpringMotionParams(
            fastTerm * slow - slow * slowTerm + slowExp,
            slowTerm - fastTerm,
            (fast * fastTerm - slow * slowTerm + slowExp) * slow,
            slow * slowTerm - fast * fastTerm
        );
    }

    /// <summary>
    /// Combines a sine and a cosine under a decaying envelope. Ratio 0.5 and frequency 10 give a
    /// decay of 5 and an oscillation at 8.66 radians per second. At ratio 0 the envelope stays 1
    /// and the motion doesn't die out.
    /// </summary>
    static DampenedSpringMotionParams Underdamped(float damping, float frequency, float step)
    {
        var decay = frequency * damping;
        var dampedFrequency = frequency * MathF.Sqrt(1 - damping * damping);
        var envelope = MathF.Exp(-decay * step);
        var sine = envelope * MathF.Sin(dampedFrequency * step);
        var cosine = envelope * MathF.Cos(dampedFrequency * step);
        var dampingTerm = sine * decay / dampedFrequency;

        return new DampenedSpringMotionParams(
            cosine + dampingTerm,
            sine / dampedFrequency,
            -sine * dampedFrequency - decay * dampingTerm,
            cosine - dampingTerm
        );
    }

    /// <summary>
    /// With frequency 10 and a step of 0.02 the envelope is 0.819, so an offset of 1 at rest
    /// becomes 0.982 and the velocity -1.637.
    /// </summary>
    static DampenedSpringMotionParams CriticallyDamped(float frequency, float step)
    {
        var envelope = MathF.Exp(-frequency * step);
        var timeTerm = step * envelope;
        return new DampenedSpringMotionParams(
            timeTerm * frequency + envelope,
            timeTerm,
            -frequency * timeTerm * frequency,
            envelope - timeTerm * frequency
        );
    }

    /// <summary>Coefficients that map the old offset from the target and the old velocity to the new ones.</summary>
    public record struct DampenedSpringMotionParams(float PosPosCoef, float PosVelCoef, float VelPosCoef, float VelVelCoef);

    /// <summary>
    /// Authored spring parameters. The cached coefficients are for the step length at the last <see cref="Calculate()"/>.
    /// </summary>
    public sealed class SpringSettings
    {
        internal float _dampingRatio;

        /// <summary>Angular frequency, in radians per second.</summary>
        internal float _frequency;

        /// <summary>
        /// Leaves the coefficients at 0, which would put a state on its target at once with no
        /// velocity, so set the fields and call Calculate before using MotionParams.
        /// </summary>
        public SpringSettings() { }

        public SpringSettings(float dampingRatio, float frequency) => UpdateSettings(dampingRatio, frequency);

        public DampenedSpringMotionParams MotionParams { get; set; }
        public bool IsInitialized { get; set; }

        public void UpdateSettings(float dampingRatio, float frequency)
        {
            _dampingRatio = dampingRatio;
            _frequency = frequency;
            Calculate();
        }

        public void Calculate()
        {
            MotionParams = CalcDampedSpringMotionParams(_dampingRatio, _frequency);
            IsInitialized = true;
        }
    }
}
