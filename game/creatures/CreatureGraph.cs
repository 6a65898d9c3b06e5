/// <summary>The animator graph of all creatures. A kind adds to it in its wrapper's <see cref="ZedAveveAnim.Extend"/>.</summary>
internal sealed class CreatureGraph
{
    const float FADE = 0.2f; // seconds
    const float QUICK_FADE = 0.06f; // seconds

    /// <summary>
    /// Parameters and shared states come first and Extend last, so that a kind can link its
    /// additions to states that already exist.
    /// </summary>
    public CreatureGraph(ZedAveveAnim anim)
    {
        Base = Graph.Layer("Base Layer");
        Graph.Int("stateIndex").Int("idleIndex").Bool("isHeld").Bool("isBeingPet").Float("grabTopBottomBlend").Float("grabFrontBackBlend");
        Graph.Trigger("pickedUp").Trigger("petStart").Trigger("hitReact").Trigger("settle");

        Base.State("Hidden", Clip(anim.HiddenClip).Looped());
        AddResting();
        AddHeld();
        AddPetted();
        AddReaction("Hit", "hit", "hitReact");
        AddReaction("Settle", "settle", "settle");
        Base.State("Found", Voiced("found", 0.1f, "zedAveve_found"));
        // Index 0 keeps the creature in "Hidden"; any index from 1 up plays "Found" and then leads
        // to "Resting".
        Base.From("Hidden").To("Found", QUICK_FADE).IfAbove("stateIndex", 0);
        Base.From("Found").To("Resting", FADE).AtEnd();
        anim.Extend(this);
    }

    public AnimatorGraph Graph { get; } = new();

    /// <summary>Starts in "Hidden". Whatever a revealed creature does ends in the group "Resting".</summary>
    public AnimatorLayer Base { get; }

    public static Clip Clip(string name) => Model.Load("creatures/clips").Clips[name];

    /// <summary>A clip in which the creature says something, at a time in seconds.</summary>
    public static Clip Voiced(string name, float time, string sound) =>
        Clip(name).WithEvent(time, nameof(CharacterAnimEventsAudio.PlayVO), text: sound);

    void AddResting()
    {
        const float FIDGET_CHANCE = 0.7f;
        Clip[] fidgets =
        [
            Voiced("fidget_hop", 0.25f, "zedAveve_giggle"),
            Clip("fidget_bead"),
            Clip("fidget_wave"),
            Voiced("fidget_sneeze", 0.3f, "zedAveve_sneeze"),
        ];

        var resting = Base.Group("Resting");
        // The two transitions below rely on this call to supply "Idle" and "Fidgets".
        Fidgets.AddTo(resting, Clip("idle"), fidgets, FIDGET_CHANCE, static (group, name, clip) => group.State(name, clip));

        // A creature that still counts as hidden keeps quiet.
        resting.From("Idle").To("Fidgets", FADE).IfAbove("stateIndex", 0).AtEnd();
        resting.From("Fidgets").To("Idle", FADE).AtEnd();
        // Goes to the loop and skips "Start", for a creature that was interrupted. One that is hit
        // while being petted plays "Hit", reaches "Resting", and returns here to "Petted.Loop"
        // because isBeingPet is still true. The next line does the same for a held one.
        Base.From("Resting").To("Petted.Loop", FADE).If("isBeingPet");
        Base.From("Resting").To("Held.Loop", FADE).If("isHeld");
    }

    void AddHeld()
    {
        var held = Base.Group("Held");
        held.State("Start", Clip("picked_up"));
        // The first parameter is the X axis and the second the Y axis: front-back 1 with
        // top-bottom 0 gives "held_front", and 0 with 0 gives plain "held".
        held.State(
            "Loop",
            BlendTree.Blend2D(
                "grabFrontBackBlend",
                "grabTopBottomBlend",
                (Vector2.Zero, Clip("held").Looped()),
                (Vector2.UnitY, Clip("held_top").Looped()),
                (-Vector2.UnitY, Clip("held_bottom").Looped()),
                (Vector2.UnitX, Clip("held_front").Looped()),
                (-Vector2.UnitX, Clip("held_back").Looped())
            )
        );

        Base.FromAny().To("Held", QUICK_FADE).If("pickedUp");
        held.From("Start").To("Loop", FADE).AtEnd();
        // Leaves from the whole group, so a creature let go during "Start" doesn't have to finish
        // that clip.
        Base.From("Held").To("Resting", FADE).IfNot("isHeld");
    }

    void AddPetted()
    {
        var petted = Base.Group("Petted");
        petted.State("Start", Clip("pet_start"));
        petted.State("Loop", Clip("petted").Looped());
        petted.State("End", Voiced("pet_end", 0.35f, "zedAveve_giggle"));

        Base.FromAny().To("Petted", QUICK_FADE).If("petStart");
        // Needs both the flag and the end of the clip. After a short touch the flag is already
        // false, so the creature goes from "Start" straight to "Resting", without "End" and its
        // giggle.
        petted.From("Start").To("Loop", QUICK_FADE).If("isBeingPet").AtEnd();
        petted.From("Loop").To("End", FADE).IfNot("isBeingPet");
        Base.From("Petted.Start").To("Resting", FADE).AtEnd();
        Base.From("Petted.End").To("Resting", FADE).AtEnd();
    }

    /// <summary>
    /// Adds a one-shot that can cut into any state. It returns to "Resting" and not to the state it
    /// interrupted, so even a creature hit in "Hidden" ends up there, where a stateIndex of 0 keeps
    /// it from fidgeting.
    /// </summary>
    void AddReaction(string state, string clip, string trigger)
    {
        Base.State(state, Clip(clip));
        Base.FromAny().To(state, QUICK_FADE).If(trigger);
        Base.From(state).To("Resting", FADE).AtEnd();
    }
}
