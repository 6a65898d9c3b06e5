/// <summary>The hens' rows. They share a model, and each has feathers of another colour.</summary>
internal static class HenGraph
{
    public const float BREATHING_IN = 1.7f;     // seconds, of a sigh

    const float FADE = 0.2f;                    // seconds

    public static CharacterRow BatteryHen => Row(nameof(BatteryHen), ExtendSleepy);

    public static CharacterRow FreeHen => Row(nameof(FreeHen), ExtendSleepy);

    public static CharacterRow MainsHen => Row(nameof(MainsHen), ExtendSad);

    static CharacterRow Row(string name, Action<CastGraph> extend) => new(name, "swamp/hen")
    {
        NameTerm = "Hen_Name",
        Fidgets = [],
        Walks = false,
        Events =
        [
            ("smacked", new ClipEvent(0.05f, nameof(SleepyChickenAnimEvents.PlaySoundAtBodyPart), (int)BodyReferences.Part.Head, Text: "Hen_Squawk")),
            ("smacked", new ClipEvent(0.5f, nameof(SleepyChickenAnimEvents.LayEgg_AE))),
            ("smacked", new ClipEvent(1.1f, nameof(SleepyChickenAnimEvents.LaunchEgg_AE))),
            ("sigh", new ClipEvent(BREATHING_IN, nameof(SleepyChickenAnimEvents.PlaySoundAtBodyPart), (int)BodyReferences.Part.Head, Text: "Hen_Sigh")),
        ],
        Extend = extend,
    };

    static void ExtendSleepy(CastGraph cast)
    {
        cast.Graph.Bool("isHen", initial: true).Trigger("hitByPlayer");
        var hen = cast.Base.Group("Hen");
        hen.State("Sleep", cast.Clip("sleep").Looped());
        hen.State("Smacked", cast.Clip("smacked")).With(static () => new SleepyChickenSmackSMB());
        cast.Base.From("Standing").To("Hen.Sleep").If("isHen");
        hen.From("Sleep").To("Smacked", 0.05f).If("hitByPlayer");
        hen.From("Smacked").To("Sleep", FADE).AtEnd();
    }

    static void ExtendSad(CastGraph cast)
    {
        cast.Graph.Bool("isHen", initial: true);
        var hen = cast.Base.Group("Hen");
        hen.State("Sigh", cast.Clip("sigh")).With(static () => new SendBasicEventSMB { _eventDelegate = CoopChannels.SighBegun });
        cast.Base.From("Standing").To("Hen.Sigh").If("isHen");
        hen.From("Sigh").To("Sigh", FADE).AtEnd();
    }
}
