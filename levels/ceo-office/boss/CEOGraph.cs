/// <summary>
/// The CEO's states in his office, each begun by a trigger of its name. None can be cut short, neither by a word nor by a thing that is
/// thrown at him: whoever is held meanwhile waits for what these clips call.
/// </summary>
internal static class CEOGraph
{
    public const string CLEAR = "clear",
        OPEN = "open",
        ATTEMPT = "attempt",
        CAST = "cast",
        FALL = "fall",
        HOP = "hop";

    /// <summary>Seconds that the states last. Opening the book is two clips.</summary>
    public const float CLEAR_TIME = 5,
        OPEN_TIME = 4.1f,
        TAKE_CUBE_TIME = 1.5f,
        ATTEMPT_TIME = 4.6f,
        FALL_TIME = 2.6f,
        HOP_TIME = 1.3f;

    const string TAKE_CUBE = "takePuzzleCube",
        SPELL = "spellActivate";
    const string STANDING = "Standing";
    const float FADE = 0.25f; // seconds

    public static CharacterRow Row =>
        Cast.CEO with
        {
            Name = OfficeCast.CEO.Name,
            ModelName = "ceo-office/ceo",
            Gestures = ["present", "read", "turn_book", "raise_hand", "feel_hat", "reach_book"],
            Events =
            [
                At(CLEAR, 1.05f, nameof(CEOAnimEvents.GrabZedAveve_AE)),
                At(CLEAR, 3, nameof(CEOAnimEvents.PutAwayZedAveve_AE)),
                At(CLEAR, 3.75f, nameof(CEOAnimEvents.SpinBookToPlayer_AE)),
                At(OPEN, 0.65f, nameof(CEOAnimEvents.SpinBookBack_AE)),
                At("heave", 1.55f, nameof(CEOAnimEvents.OpenBook_AE)),
                At(ATTEMPT, 0.9f, nameof(CEOAnimEvents.ShakePuzzleCube_AE)),
                At(ATTEMPT, 0.9f, nameof(CEOAnimEvents.ShakeCube)),
                At(ATTEMPT, 1.3f, nameof(CEOAnimEvents.ShakeCube)),
                At(ATTEMPT, 1.7f, nameof(CEOAnimEvents.ShakeCube)),
                At(ATTEMPT, 3.35f, nameof(CEOAnimEvents.ShakeCube)),
                At(CAST, 0.9f, nameof(CEOAnimEvents.ActivateShackleLeft_AE)),
                At(CAST, 1.7f, nameof(CEOAnimEvents.OnSpellCastingStart)),
                At(SPELL, 0.5f, nameof(CEOAnimEvents.PullShackleLeft_AE)),
                At(SPELL, 1.5f, nameof(CEOAnimEvents.PullShackleRight_AE)),
                At(SPELL, 6.25f, nameof(CEOAnimEvents.Rise_AE)),
            ],
            Extend = Extend,
        };

    /// <summary>A tree in which the CEO speaks. It has no lines yet.</summary>
    public static TextTreeData Tree(string name) => new() { Name = $"{Row.Name}_{name}" };

    static (string Clip, ClipEvent Event) At(string clip, float time, string method) => (clip, new(time, method));

    static void Extend(CastGraph cast)
    {
        cast.Graph.Trigger("holdOutHand");
        var errands = cast.Base.Group("Errands");
        Add(CLEAR);
        Add(OPEN, next: "heave");
        errands
            .State("heave", cast.Clip("heave"))
            .With(BodyCollisionOwnedSMB.Unhittable)
            .With(static () => new CEOSpellBookInteractionSMB());
        Add(TAKE_CUBE, "take_cube").With(static () => SetHoldingItem(atEnd: true));
        // These clips pose the CEO's right mitten themselves.
        Add(ATTEMPT).With(static () => SetHoldingItem(atEnd: true));
        Add(CAST, next: null).With(static () => SetHoldingItem(atEnd: false));
        Add(SPELL, next: "possessed");
        errands.State("possessed", cast.Clip("possessed").Looped()).With(BodyCollisionOwnedSMB.Unhittable);
        Add(FALL);
        Add(HOP);
        cast.Base.From("Errands.heave").To(STANDING, FADE).AtEnd();

        // Without a next state, this one lasts until another trigger.
        AnimatorState Add(string trigger, string? clip = null, string? next = STANDING)
        {
            cast.Graph.Trigger(trigger);
            var state = errands.State(trigger, cast.Clip(clip ?? trigger)).With(BodyCollisionOwnedSMB.Unhittable);
            cast.Base.FromAny().To($"Errands.{trigger}", trigger == SPELL ? 0.1f : FADE).If(trigger);
            if (next == STANDING)
                cast.Base.From($"Errands.{trigger}").To(STANDING, FADE).AtEnd();
            else if (next is not null)
                errands.From(trigger).To(next, 0.05f).AtEnd();

            return state;
        }
    }

    /// <summary>Keeps the right mitten free during the state.</summary>
    static BoolParamValueChanger SetHoldingItem(bool atEnd) =>
        new()
        {
            _paramName = "isHoldingItem",
            _enterTiming = BoolParamValueChanger.EnterTiming.StateEnter,
            _exitTiming = BoolParamValueChanger.ExitTiming.StateExit,
            _valueOnExit = atEnd,
        };
}
