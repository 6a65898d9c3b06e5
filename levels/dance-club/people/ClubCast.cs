/*
 * Describes the bouncer, the DJ and the dancers as character rows, whose Extend callbacks build
 * their animation graphs from parameters, states and transitions. The character classes drive
 * these graphs by setting parameters: a trigger begins a reaction, while bools and the musicType
 * number decide where it leads and how long it lasts. AddMusicStates makes the loops that follow
 * the record, and AddBarring the bouncer's two ways of barring. States and parameters are tied
 * together by plain strings, so a new name must be carried into each condition that uses the old
 * one.
 */
using static CharacterRow;
using static DanceClubRecordPlayer;

/// <summary>The rows of the people in the club.</summary>
internal static class ClubCast
{
    const float FADE = 0.2f; // seconds

    public static CharacterRow Bouncer =>
        new("Bouncer", "dance-club/bouncer")
        {
            NameTerm = "Bouncer_Name",
            Gestures = ["admit"],
            Extend = static cast =>
            {
                cast.Graph.Int("stateIndex")
                    .Bool("playerWearingGlasses")
                    .Bool("playerAttemptingEnter")
                    .Bool("playerAttemptingExit")
                    .Bool("playerReachingForGlasses")
                    .Bool("musicPlaying", initial: true);
                cast.Graph.Trigger("playerAttemptEnter")
                    .Trigger("playerAttemptExit")
                    .Trigger("playerReachForGlasses")
                    .Trigger("musicStateChanged");

                cast.Base.State("Guard Glasses", cast.Clip("guard_glasses").Looped());
                // Entered by the trigger from any state and left by the bool, so the looped pose
                // lasts as long as the player keeps reaching.
                cast.Base.FromAny().To("Guard Glasses", FADE).If("playerReachForGlasses");
                cast.Base.From("Guard Glasses").To("Standing", FADE).IfNot("playerReachingForGlasses");

                // The extra condition lands on the transition that AddBarring returns, so bar_in
                // needs the trigger and stateIndex 0. Once he is in another state, the same
                // attempt no longer moves him.
                AddBarring(cast, "bar_in", "playerAttemptEnter", "playerAttemptingEnter")
                    .IfIs("stateIndex", (int)BouncerCharacter.State.Guarding);
                // No state is asked for here, because BouncerCharacter withholds the trigger while
                // a disc is in.
                AddBarring(cast, "bar_out", "playerAttemptExit", "playerAttemptingExit");

                cast.Base.State("Watch", cast.Clip("watch").Looped());
                // Starts from Standing alone, so new music doesn't break off a barring or guarding
                // pose. He goes back by time, without a condition.
                cast.Base.From("Standing").To("Watch", FADE).If("musicStateChanged").If("musicPlaying");
                cast.Base.From("Watch").To("Standing", FADE).At(6);
            },
        };

    public static CharacterRow DJ =>
        new("DJ", "dance-club/dj")
        {
            Events = [("flick", new(0.7f, nameof(DJAnimEvents.LaunchZedAveve_AE))), ("despair", Says(0.4f, "Deejay_Murmur"))],
            Extend = static cast =>
            {
                cast.Graph.Int("musicType").Trigger("musicStateChanged").Trigger("flickDuvuv");
                // The pairs are kept because the way back from Flick needs one transition for each
                // loop.
                var stations = AddMusicStates(
                    cast,
                    ("Despair", "despair", MusicType.None),
                    ("Mix", "mix", MusicType.Dance),
                    ("Slow", "slow", MusicType.Sleepy)
                );

                cast.Base.State("Flick", cast.Clip("flick")).With(BodyCollisionOwnedSMB.Unhittable);
                // The flick can break into any loop. Its clip event then calls LaunchZedAveve_AE,
                // which sends the creature off.
                cast.Base.FromAny().To("Flick", 0.1f).If("flickDuvuv");
                // The number is read as the flick ends, so he returns to the loop of the music
                // that is on by then: 0 leads to Despair, 1 to Mix, 2 to Slow.
                foreach (var (state, type) in stations)
                    cast.Base.From("Flick").To(state, FADE).IfIs("musicType", (int)type).AtEnd();
            },
        };

    /// <param name="number">From 0. Dancers of different numbers don't move or grumble in step.</param>
    public static CharacterRow Dancer(int number) =>
        new($"Dancer{number + 1}", "dance-club/dancer")
        {
            Fidgets = [],
            Events = [("glare_1", Says(0.3f + 0.4f * number, "Dancer_Grumble")), ("glare_2", Says(0.5f + 0.4f * number, "Dancer_Grumble"))],
            Extend = cast =>
            {
                cast.Graph.Int("musicType")
                    .Int("angryIndex", initial: 1)
                    .Bool("musicPlaying")
                    .Bool("needsToTurn")
                    .Bool("turning")
                    .Float("cycleOffset")
                    .Trigger("musicStateChanged");
                // None has no loop here, since silence leads to one of the two glares below.
                // Dancers 0 and 2 get dance_1, dancers 1 and 3 get dance_2.
                AddMusicStates(
                    cast,
                    ("Dance", number % 2 == 0 ? "dance_1" : "dance_2", MusicType.Dance),
                    ("Sway", "sleep_sway", MusicType.Sleepy)
                );

                cast.Base.State("Turn", cast.Clip("turn").Looped());
                cast.Base.State("Angry 1", cast.Clip("glare_1").Looped());
                cast.Base.State("Angry 2", cast.Clip("glare_2").Looped());
                // The glares are numbered from 1 to 2, which must agree with ANGRY_ANIMS_COUNT in
                // DancerAnim.
                for (var i = 1; i <= 2; i++)
                {
                    cast.Base.FromAny()
                        .To($"Angry {i}", FADE)
                        .If("musicStateChanged")
                        .IfIs("musicType", (int)MusicType.None)
                        .IfIs("angryIndex", i);
                    // A dancer who has to turn leaves the first glare for Turn, and this brings
                    // them back to the same one when the turn is over.
                    cast.Base.From("Turn").To($"Angry {i}", FADE).IfNot("turning").IfNot("musicPlaying").IfIs("angryIndex", i);
                }

                cast.Base.From("Turn").To("Dance", FADE).IfNot("turning").If("musicPlaying");
                // The states are named one by one, so that Turn itself isn't among the sources.
                foreach (var state in (string[])["Dance", "Sway", "Angry 1", "Angry 2", "Standing"])
                    cast.Base.From(state).To("Turn", 0.1f).If("turning");
            },
        };

    /// <summary>One loop for each type of music.</summary>
    static (string State, MusicType Music)[] AddMusicStates(CastGraph cast, params (string State, string Clip, MusicType Music)[] states)
    {
        foreach (var (state, clip, music) in states)
        {
            cast.Base.State(state, cast.Clip(clip).Looped());
            cast.Base.FromAny().To(state, FADE).If("musicStateChanged").IfIs("musicType", (int)music);
        }

        return [.. states.Select(static entry => (entry.State, entry.Music))];
    }

    /// <summary>Bars a way for as long as the player aims at it.</summary>
    static Engine.StateTransition AddBarring(CastGraph cast, string clip, string begins, string lasts)
    {
        // The clip plays to its end even if the player gives up meanwhile; the hold is then left
        // at once, since the bool is already false.
        cast.Base.State(clip, cast.Clip(clip));
        cast.Base.State($"{clip}_hold", cast.Clip($"{clip}_hold").Looped());
        cast.Base.From(clip).To($"{clip}_hold").AtEnd();
        cast.Base.From($"{clip}_hold").To("Standing", FADE).IfNot(lasts);
        // Returned so that the caller can add conditions of its own.
        return cast.Base.FromAny().To(clip, 0.1f).If(begins);
    }
}
