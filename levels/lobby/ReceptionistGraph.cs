using System.Collections.Immutable;

/// <summary>The receptionist at work: left alone she is bored, then plays her game, and at last falls asleep.</summary>
internal static class ReceptionistGraph
{
    /// <summary>The trigger that has her turn the monitor.</summary>
    public const string TURN = "turnMonitor";

    public static readonly ImmutableArray<string> BORED_IDLES = ["look", "nails", "drum"];

    const string AT_RECEPTION = "isPlayerAtReception",
        LEFT = "playerLeftReception",
        BORED_INDEX = "boredIdleIndex",
        GONE_LONG = "hasPlayerBeenGoneLong";
    const string STARTING = "isStarting";
    const float FADE = 0.3f; // seconds

    public static CharacterRow Row =>
        Cast.Receptionist with
        {
            Events =
            [
                ("play", new ClipEvent(0.05f, nameof(ReceptionistAnimEvents.SetPlayingGame_AE), 1)),
                ("turn", new ClipEvent(0.7f, nameof(ReceptionistAnimEvents.TurnMonitor_AE))),
            ],
            Extend = Extend,
        };

    static void Extend(CastGraph cast)
    {
        var standing = cast.Standing;
        cast.Graph.Bool(AT_RECEPTION).Trigger(LEFT).Int(BORED_INDEX).Bool(GONE_LONG).Trigger(TURN).Bool(STARTING, initial: true);

        var bored = standing.Group("Bored");
        for (var i = 0; i < BORED_IDLES.Length; i++)
        {
            bored.State(BORED_IDLES[i], cast.Clip(BORED_IDLES[i]));
            standing.From("Idle").To($"Bored.{BORED_IDLES[i]}", FADE).If(LEFT).IfIs(BORED_INDEX, i);
            standing.From("Fidgets").To($"Bored.{BORED_IDLES[i]}", FADE).If(LEFT).IfIs(BORED_INDEX, i);
        }

        standing
            .State("Play", cast.Clip("play").Looped())
            .With(LookAtPlayerLinkedSMB.LookAway)
            .With(static () => new StopPlayingGameSMB())
            .With(static () =>
                new BoolParamValueChanger { _paramName = STARTING, _enterTiming = BoolParamValueChanger.EnterTiming.StateEnter }
            );
        standing.State("Nap", cast.Clip("doze").Looped()).With(LookAtPlayerLinkedSMB.LookAway);
        standing.State("Wake", cast.Clip("startled"));
        standing.From("Bored").To("Idle", FADE).If(AT_RECEPTION);
        standing.From("Bored").To("Play", FADE).AtEnd();
        // The level begins at the counter, but with the receptionist at her game.
        standing.From("Idle").To("Play", 0).If(STARTING);
        standing.From("Idle").To("Play", FADE).IfNot(AT_RECEPTION);
        standing.From("Play").To("Nap", 0.8f).If(GONE_LONG);
        // The receptionist finishes the jump in her game first.
        standing.From("Play").To("Idle", FADE).If(AT_RECEPTION).AtEnd();
        standing.From("Nap").To("Wake", 0.1f).IfNot(GONE_LONG);
        standing.From("Wake").To("Idle", FADE).AtEnd();

        // The welcome waits for this clip's event, so no hit may cut it short.
        cast.Base.State("Turn", cast.Clip("turn")).With(BodyCollisionOwnedSMB.Unhittable);
        cast.Base.From("Standing").To("Turn", FADE).If(TURN);
        cast.Base.From("Turn").To("Standing", FADE).AtEnd();
    }
}
