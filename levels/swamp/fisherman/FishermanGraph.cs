/*
 * Builds the fisherman's character row: his clip events, and the animator states and parameters
 * that Extend adds to the shared cast graph. Gameplay code steers him through those parameters
 * alone. Bools such as isFishing hold a state, while triggers such as startFishing begin one. Left
 * and right variants come from one helper per action, so both sides keep the same timing. Fishing
 * is a nested group that he leaves through its Stow state, except when a throw cuts in.
 */
using static CharacterRow;

/// <summary>The fisherman's row: he idles by the water's level, drives, casts to either side, and throws.</summary>
internal static class FishermanGraph
{
    const float FADE = 0.3f; // seconds
    const float TURN_TIME = 0.5f; // seconds

    // Whatever the fisherman is doing, the helm calls him away at once.
    // Only a throw plays to its end, and the rod has to be put down first.
    static readonly string[] _interruptible = ["Standing", "Talking", "Hit", "Walk"];

    public static CharacterRow Row =>
        new("Fisherman", "swamp/fisherman")
        {
            NameTerm = "Fisherman_Name",
            Footsteps = Vorlix.Audio.VXPhysicsSFXManager.FootstepSubstance.Wood,
            Events =
            [
                .. Casts("left"),
                .. Casts("right"),
                .. Throws("left"),
                .. Throws("right"),
                ("stow", new(0.05f, nameof(FishermanAnimEvents.LookAtFishLocation_AE), 0)),
                ("stow", new(0.68f, nameof(FishermanAnimEvents.SetDownFishingPole_AE))),
            ],
            Extend = Extend,
        };

    static void Extend(CastGraph cast)
    {
        var (body, standing) = (cast.Base, cast.Standing);
        // Both direction parameters start at 1, so a cast or throw that begins before anybody sets
        // them plays its right-hand clip.
        cast.Graph.Int("stateIndex").Bool("isFishing").Float("fishDirection", initial: 1).Trigger("startFishing");
        cast.Graph.Bool("isDrivingBoat")
            .Trigger("driveBoat")
            .Bool("isThrowingDuvuv")
            .Float("dirToPlayer", initial: 1)
            .Trigger("throwDuvuv");

        // Players on the bottom look up at the fisherman, who looks back.
        standing
            .State("Low Tide", cast.Clip("idle_low").Looped())
            .With(static () => new LookAtPlayerLinkedSMB { _setStateOnEnter = true, _lookAtPlayerEnterValue = true });
        // Both idle states need their own way to Low Tide, or a tide that falls during a fidget
        // would have to wait for Idle to come round.
        foreach (var idle in (string[])["Idle", "Fidgets"])
            standing.From(idle).To("Low Tide", 0.5f).IfIs("stateIndex", SwampWater.LOW);

        standing.From("Low Tide").To("Idle", 0.5f).IfIs("stateIndex", SwampWater.HIGH);

        body.State("Throw", Sided(cast, "throw", "dirToPlayer"))
            .With(static () =>
                new BoolParamValueChanger { _paramName = "isThrowingDuvuv", _exitTiming = BoolParamValueChanger.ExitTiming.StateExit }
            );
        // Starts from any state, so a throw can also break into fishing or driving. Its way out is
        // at the end of the clip, below.
        body.FromAny().To("Throw", 0.1f).If("throwDuvuv");

        body.State("Drive", cast.Clip("drive").Looped()).With(static () => new FishermanDriveBoatOwnedSMB());
        var fishing = body.Group("Fishing");
        fishing.State("Cast", Sided(cast, "cast", "fishDirection"));
        fishing.State("Wait", Sided(cast, "fish", "fishDirection", isLooped: true));
        fishing.State("Turned", Sided(cast, "turned", "fishDirection", isLooped: true));
        fishing.State("Stow", cast.Clip("stow"));
        fishing.From("Cast").To("Wait", FADE).AtEnd();
        // Needs isFishing as well, so that a talk which starts as the fishing ends doesn't compete
        // with the way to Stow.
        fishing.From("Wait").To("Turned", TURN_TIME).If("isInConversation").If("isFishing");
        fishing.From("Turned").To("Wait", TURN_TIME).IfNot("isInConversation");
        // The rod is put away from whichever fishing state he is in. Stow is also the only fishing
        // state with an edge to Drive, so isDrivingBoat has no effect until isFishing is false.
        foreach (var state in (string[])["Cast", "Wait", "Turned"])
            fishing.From(state).To("Stow", FADE).IfNot("isFishing");

        foreach (var state in _interruptible)
        {
            body.From(state).To("Drive", FADE).If("isDrivingBoat");
            // The trigger starts the cast and the bool keeps it going. With the trigger alone he
            // would enter Cast and leave for Stow at once, as isFishing would be false.
            body.From(state).To("Fishing.Cast", FADE).If("startFishing").If("isFishing");
        }

        body.From("Drive").To("Fishing.Cast", FADE).If("startFishing").If("isFishing");
        body.From("Drive").To("Standing", FADE).IfNot("isDrivingBoat");
        foreach (var state in (string[])["Fishing.Stow", "Throw"])
        {
            // Comes before the plain edge to Standing because both are open at the end of the clip
            // when isDrivingBoat is set. He then goes straight to the helm without standing up
            // first.
            body.From(state).To("Drive", FADE).If("isDrivingBoat").AtEnd();
            body.From(state).To("Standing", FADE).AtEnd();
        }
    }

    /// <summary>The clip to the fisherman's left or right, by a parameter of -1 or 1.</summary>
    static BlendTree Sided(CastGraph cast, string clip, string parameter, bool isLooped = false)
    {
        // At -1 only the left clip plays and at 1 only the right. A value between them mixes the
        // two, with 0 giving half of each, so callers should set exactly -1 or 1.
        return BlendTree.Blend1D(parameter, (-1, Side("left")), (1, Side("right")));

        Clip Side(string side) => isLooped ? cast.Clip($"{clip}_{side}").Looped() : cast.Clip($"{clip}_{side}");
    }

    static (string, ClipEvent)[] Casts(string side) =>
        [
            ($"cast_{side}", new(0.55f, nameof(FishermanAnimEvents.PickUpFishingPole_AE))),
            ($"cast_{side}", new(1.7f, nameof(FishermanAnimEvents.LookAtFishLocation_AE), 1)),
            ($"cast_{side}", Sounds(1.32f, "Rod_Cast", BodyReferences.Part.HandRight)),
        ];

    /// <summary>
    /// The order matters: the rod leaves his hand at 0.3, the creature is taken at 0.6 and let go
    /// at 1.4. The clip names must match those that Sided builds for "throw".
    /// </summary>
    static (string, ClipEvent)[] Throws(string side) =>
        [
            ($"throw_{side}", new(0.3f, nameof(FishermanAnimEvents.SetDownFishingPole_AE))),
            ($"throw_{side}", new(0.6f, nameof(FishermanAnimEvents.GrabZedAveve_AE))),
            ($"throw_{side}", new(1.4f, nameof(FishermanAnimEvents.LaunchZedAveve_AE))),
        ];
}
