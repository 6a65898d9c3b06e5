/*
 * Builds the frog's animation graph and the timed clip events that call methods of FrogAnimEvents.
 * Row carries the events and hands over Extend, which declares the parameters, hangs a Frog group
 * on the shared base graph and fills it in three steps: day, licking and night. The last two steps
 * start transitions from states that AddDay makes. FrogCharacter steers the result through its
 * Anim, while curves on some clips say how far the tongue reaches at each moment.
 */
using static CharacterRow;

/// <summary>
/// The frog's row: he sleeps, watches flies, snaps at them, guards his radio, licks hands and leaps; at night he eats what he is given.
/// </summary>
internal static class FrogGraph
{
    const float FADE = 0.25f; // seconds

    // The states by day, from each of which the frog can begin to lick.
    static readonly string[] _byDay = ["Dozing", "Wake", "Watch", "Snapping", "Clutch"];

    /// <summary>
    /// Builds a new row at each read. The string before each event is a clip name that the Add
    /// methods pass to cast.Clip, so a clip must be renamed in both places.
    /// </summary>
    public static CharacterRow Row =>
        new(DozewellCast.Frog.Name, "swamp/porch_frog")
        {
            NameTerm = "Frog_Name",
            Fidgets = [],
            Events =
            [
                ("sleep", Sounds(0.4f, "Frog_Snore")),
                ("snap", Sounds(0.52f, "Frog_Tongue")),
                ("snap", Sounds(1.27f, "Frog_Tongue")),
                ("lick", new(0.2f, nameof(FrogAnimEvents.LickPlayerHand_AE))),
                ("lick", new(0.6f, nameof(FrogAnimEvents.LickPlayerHand_AE))),
                ("swallow", new(0.3f, nameof(FrogAnimEvents.EatFliesOnTongue_AE))),
                ("swallow", Sounds(0.5f, "Frog_Gulp")),
                ("swallow", new(1.9f, nameof(FrogAnimEvents.TryToJumpIntoWater_AE))),
                ("leap", Sounds(0.4f, "Frog_Leap")),
                ("leap", new(0.6f, nameof(FrogAnimEvents.LeapOffChair_AE))),
                ("leap", new(1.5f, nameof(FrogAnimEvents.Splashdown_AE))),
                ("leap", new(2.3f, nameof(FrogAnimEvents.UnderWater_AE))),
                ("eat_creature", new(1.05f, nameof(FrogAnimEvents.EatZedAveve_AE))),
                ("eat_creature", Sounds(1.2f, "Frog_Gulp")),
                ("eat_carrot", Sounds(0.55f, "Frog_Tongue")),
                ("eat_carrot", new(0.8f, nameof(FrogAnimEvents.GrabCarrotWithTongue_AE))),
                ("eat_carrot", new(1.15f, nameof(FrogAnimEvents.EatCarrot_AE))),
                ("sick", Sounds(1.1f, "Frog_Sick")),
                ("sick", new(1.2f, nameof(FrogAnimEvents.PlayVomitParticles_AE))),
                ("sick", new(1.35f, nameof(FrogAnimEvents.ReleaseZedAveve_AE))),
                ("sick", new(1.8f, nameof(FrogAnimEvents.StopVomitParticles_AE))),
            ],
            Extend = Extend,
        };

    static void Extend(CastGraph cast)
    {
        cast.Graph.Bool("isFrog", initial: true).Int("stateIndex").Trigger("wakeUp").Float("TongueIKWeight");
        cast.Graph.Bool("isLickingPlayerHands").Trigger("lickPlayerHands").Trigger("jumpIntoWater");
        cast.Graph.Bool("isPlayerReachingForRadio").Trigger("playerReachForRadio").Bool("isBeingPet").Trigger("petStart");
        cast.Graph.Trigger("eatZedAveve").Trigger("eatCarrot").Bool("isCarrotRotten");

        var frog = cast.Base.Group("Frog");
        // isFrog starts out true, so the frog leaves the shared Standing state for his sleep
        // without anyone setting it.
        cast.Base.From("Standing").To("Frog.Dozing.Sleep").If("isFrog");
        AddDay(cast, frog);
        AddLicking(cast, frog);
        AddNight(cast, frog);
    }

    static void AddDay(CastGraph cast, StateGroup frog)
    {
        var dozing = frog.Group("Dozing");
        dozing.State("Sleep", cast.Clip("sleep").Looped());
        dozing.State("Petted", cast.Clip("petted").Looped());
        dozing.From("Sleep").To("Petted", FADE).If("petStart");
        dozing.From("Petted").To("Sleep", FADE).IfNot("isBeingPet");

        frog.State("Wake", cast.Clip("wake"));
        frog.State("Watch", cast.Clip("awake").Looped());
        frog.State("Clutch", cast.Clip("clutch").Looped());
        frog.Group("Snapping")
            .With(static () => new FrogTongueIKLinkedSMB())
            .With(static () => new FrogTryToCatchFliesLinkedSMB())
            .State("Snap", cast.Clip("snap").WithCurve("TongueIKWeight", Reaches((0.55f, 0.78f), (1.3f, 1.56f))));

        // Clutch is here too because a sleeping frog can guard his radio, and the bulb may go in
        // meanwhile.
        foreach (var state in (string[])["Dozing", "Clutch"])
            frog.From(state).To("Wake", 0.12f).If("wakeUp");

        frog.From("Wake").To("Watch", FADE).AtEnd();
        foreach (var state in (string[])["Wake", "Watch", "Snapping"])
            frog.From(state).To("Dozing.Sleep", 0.8f).IfNot("isAwake");

        // Watch and Snapping hand over to each other at the end of their clips, until the lamp,
        // the radio or a honeyed hand breaks the round.
        frog.From("Watch").To("Snapping", FADE).AtEnd();
        frog.From("Snapping").To("Watch", FADE).AtEnd();
        foreach (var state in (string[])["Dozing", "Watch", "Snapping"])
            frog.From(state).To("Clutch", FADE).If("playerReachForRadio");

        // Clutch is entered both asleep and awake, so once the hand withdraws, isAwake picks the
        // way back.
        frog.From("Clutch").To("Watch", FADE).IfNot("isPlayerReachingForRadio").If("isAwake");
        frog.From("Clutch").To("Dozing.Sleep", FADE).IfNot("isPlayerReachingForRadio").IfNot("isAwake");
    }

    /// <summary>Once the tongue is out, the frog goes on to the leap, whether the lamp burns or not.</summary>
    static void AddLicking(CastGraph cast, StateGroup frog)
    {
        frog.Group("Licking")
            .With(static () => new FrogTongueIKLinkedSMB())
            .State(
                "Lick",
                cast.Clip("lick")
                    .Looped()
                    .WithCurve("TongueIKWeight", Curve.Smooth((0, 0.8f), (0.2f, 1), (0.4f, 0.8f), (0.6f, 1), (0.8f, 0.8f)))
            );
        frog.State("Swallow", cast.Clip("swallow"));
        frog.State("Sated", cast.Clip("sated").Looped());
        frog.State("Leap", cast.Clip("leap"));

        // Dozing counts although only an awake frog licks: OnBulbAttached wakes him and may start
        // the licking in the same call, before the graph has left Dozing.
        foreach (var state in _byDay)
            frog.From(state).To("Licking", 0.2f).If("lickPlayerHands");

        // FrogCharacter marks the flies as eaten before it clears this flag. TryToJumpIntoWater,
        // which does nothing without that mark, relies on this order when the swallow clip gets to
        // it.
        frog.From("Licking").To("Swallow", 0.1f).IfNot("isLickingPlayerHands");
        frog.From("Swallow").To("Sated", FADE).AtEnd();
        frog.From("Sated").To("Leap", 0.1f).If("jumpIntoWater");
    }

    static void AddNight(CastGraph cast, StateGroup frog)
    {
        frog.State("Hold creature", cast.Clip("hold_creature").Looped());
        frog.State("Eat creature", cast.Clip("eat_creature"));
        frog.State("Up late", cast.Clip("up_late").Looped());
        frog.State("Sick", cast.Clip("sick"));
        frog.Group("Meal")
            .With(static () => new FrogTongueIKLinkedSMB())
            .State("Eat carrot", cast.Clip("eat_carrot").WithCurve("TongueIKWeight", Reaches((0.6f, 1))));

        // The night states branch off from Dozing, where the graph begins, and without a fade. As
        // they leave only from there, the change to DuvuvEaten that comes with the eatZedAveve
        // trigger can't skip the eating clip.
        frog.From("Dozing").To("Hold creature").IfIs("stateIndex", (int)FrogCharacter.State.HoldingDuvuv);
        frog.From("Dozing").To("Up late").IfIs("stateIndex", (int)FrogCharacter.State.DuvuvEaten);
        frog.From("Dozing").To("Up late").IfIs("stateIndex", (int)FrogCharacter.State.DuvuvReleased);
        frog.From("Hold creature").To("Eat creature", 0.1f).If("eatZedAveve");
        frog.From("Eat creature").To("Up late", FADE).AtEnd();
        frog.From("Up late").To("Meal", 0.1f).If("eatCarrot");
        // After a rotten carrot, the end of the clip satisfies both this transition and the next,
        // which has no condition, so keep this one first.
        frog.From("Meal").To("Sick", FADE).If("isCarrotRotten").AtEnd();
        frog.From("Meal").To("Up late", FADE).AtEnd();
        frog.From("Sick").To("Up late", FADE).AtEnd();
    }

    /// <summary>A curve that is 1 from one second to another, and 0 while the tongue is in the mouth.</summary>
    static Curve Reaches(params ReadOnlySpan<(float Start, float End)> spans)
    {
        // Spans must start later than RISE and lie more than RISE + FALL (0.18) apart, or the keys
        // get out of order.
        const float RISE = 0.08f,
            FALL = 0.1f;
        var keys = new List<(float, float)> { (0, 0) };
        // The span (0.6, 1) gives 0 at 0.52, 1 from 0.6 to 1, and 0 again at 1.1: the carrot is
        // grabbed at 0.8 with the tongue fully out, and eaten at 1.15 with it back in.
        foreach (var (start, end) in spans)
            keys.AddRange([(start - RISE, 0), (start, 1), (end, 1), (end + FALL, 0)]);

        return Curve.Smooth([.. keys]);
    }
}
