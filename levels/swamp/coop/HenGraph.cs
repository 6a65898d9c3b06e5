/*
 * Builds the hens' rows, each from shared settings and a method that adds states to the animator's
 * graph. As isHen starts out true, a hen leaves Standing for her own group, where hitByPlayer
 * takes her from rest to Smacked and the clip's end brings her back. Two of them sleep and get the
 * egg events; the third sighs instead.
 */
using static CharacterRow;

/// <summary>The hens' rows. They share a model, and each has feathers of another colour.</summary>
internal static class HenGraph
{
    public const float BREATHING_IN = 1.7f; // seconds, of a sigh

    const float FADE = 0.2f; // seconds

    public static CharacterRow BatteryHen => LayingHen(nameof(BatteryHen));

    public static CharacterRow FreeHen => LayingHen(nameof(FreeHen));

    public static CharacterRow MainsHen => Row(nameof(MainsHen), ExtendSad);

    /// <summary>
    /// The launch must come after the laying, as LaunchEgg does nothing unless LayEgg has just
    /// brought out an egg. Both hens get these events; whether one lays is up to her SleepyChicken.
    /// </summary>
    static CharacterRow LayingHen(string name) =>
        Row(
            name,
            ExtendSleepy,
            ("smacked", new(0.5f, nameof(SleepyChickenAnimEvents.LayEgg_AE))),
            ("smacked", new(1.1f, nameof(SleepyChickenAnimEvents.LaunchEgg_AE)))
        );

    static CharacterRow Row(string name, Action<CastGraph> extend, params ReadOnlySpan<(string, ClipEvent)> events) =>
        new(name, "swamp/hen")
        {
            NameTerm = "Hen_Name",
            Fidgets = [],
            Walks = false,
            Events = [("smacked", Sounds(0.05f, "Hen_Squawk")), ("sigh", Sounds(BREATHING_IN, "Hen_Sigh")), .. events],
            Extend = extend,
        };

    static void ExtendSleepy(CastGraph cast)
    {
        cast.Graph.Bool("isHen", initial: true).Trigger("hitByPlayer");
        var hen = cast.Base.Group("Hen");
        hen.State("Sleep", cast.Clip("sleep").Looped());
        // Blocks further hits from entry to exit, so a second slap can't set the trigger during
        // the reaction.
        hen.State("Smacked", cast.Clip("smacked")).With(static () => new SleepyChickenSmackSMB());
        cast.Base.From("Standing").To("Hen.Sleep").If("isHen");
        hen.From("Sleep").To("Smacked", 0.05f).If("hitByPlayer");
        hen.From("Smacked").To("Sleep", FADE).AtEnd();
    }

    static void ExtendSad(CastGraph cast)
    {
        cast.Graph.Bool("isHen", initial: true).Trigger("hitByPlayer");
        var hen = cast.Base.Group("Hen");
        hen.State("Smacked", cast.Clip("smacked"));
        hen.State("Sigh", cast.Clip("sigh")).With(static () => new SendBasicEventSMB { _eventDelegate = CoopChannels.SighBegun });
        cast.Base.From("Standing").To("Hen.Sigh").If("isHen");
        hen.From("Sigh").To("Smacked", 0.05f).If("hitByPlayer");
        // The state enters itself again instead of looping its clip, so each sigh is a fresh entry
        // for the behaviour that reports it.
        hen.From("Sigh").To("Sigh", FADE).AtEnd();
        hen.From("Smacked").To("Sigh", FADE).AtEnd();
    }
}
