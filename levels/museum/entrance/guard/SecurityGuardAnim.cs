/// <summary>Drives the guard's animator: his duty at the detector, his fear of stains, and his run.</summary>
internal sealed class SecurityGuardAnim : CharacterAnim
{
    const float IDLE_BLEND_TIME = 0.25f; // seconds

    // The idles that "idleBlend" chooses.
    const int CLEAN = 0,
        WATCHING = 1,
        DRIPPING = 2;

    internal readonly GuardListeners _GuardListeners = new();

    /// <summary>
    /// Nothing in this class sets it back: once soaked, the guard no longer returns to the clean or
    /// watching idle.
    /// </summary>
    bool _soaked;

    /// <summary>
    /// These must match the parameters that SecurityGuardGraph declares. The hat and poke ones are
    /// set straight on the animator by the trigger components, not from here.
    /// </summary>
    protected override IEnumerable<int> RequiredParameters =>
        [
            .. base.RequiredParameters,
            AnimHashIDs.PLAYER_ATTEMPTING_ENTER_BOOL,
            AnimHashIDs.PLAYER_HAS_METAL_BOOL,
            AnimHashIDs.PLAYER_ATTEMPT_ENTER_TRIGGER,
            AnimHashIDs.SOAKED_BOOL,
            AnimHashIDs.LIQUID_FALLING_BOOL,
            AnimHashIDs.RUNNING_TO_ELEVATOR_BOOL,
            AnimHashIDs.RUN_TO_ELEVATOR_TRIGGER,
            AnimHashIDs.PUSH_ELEVATOR_BUTTON_TRIGGER,
            AnimHashIDs.PLAYER_TOUCHING_HAT_BOOL,
            AnimHashIDs.PLAYER_TOUCH_HAT_TRIGGER,
            AnimHashIDs.PLAYER_POKE_BUTT_TRIGGER,
            AnimHashIDs.IDLE_BLEND_FLOAT,
        ];

    public void BlockMetalDetector() => AnswerAttempt(hasMetal: true);

    public void WavePlayerThrough() => AnswerAttempt(hasMetal: false);

    /// <summary>
    /// Clearing the attempt is what releases the guard from "Block Hold". "Let Through" ends by
    /// itself.
    /// </summary>
    public void ReturnToIdle()
    {
        SetBool(AnimHashIDs.PLAYER_ATTEMPTING_ENTER_BOOL, false);
        SetBool(AnimHashIDs.PLAYER_HAS_METAL_BOOL, false);
    }

    public void RunToElevator()
    {
        SetBool(AnimHashIDs.RUNNING_TO_ELEVATOR_BOOL, true);
        SetTrigger(AnimHashIDs.RUN_TO_ELEVATOR_TRIGGER);
    }

    /// <summary>
    /// Leads from "Run" to "Press", whose clip event then calls PushElevatorButton.
    /// </summary>
    public void MadeItToElevator() => SetTrigger(AnimHashIDs.PUSH_ELEVATOR_BUTTON_TRIGGER);

    public void SoakedByLiquid()
    {
        // Wetness is reported again and again, and only the first report may change the pose.
        if (_soaked)
            return;

        _soaked = true;
        // A blend still under way would go on writing 0 or 1 over the value set next.
        Tween.Kill(this, AnimHashIDs.IDLE_BLEND_FLOAT);
        SetFloat(AnimHashIDs.IDLE_BLEND_FLOAT, DRIPPING);
        SetBool(AnimHashIDs.SOAKED_BOOL, true);
    }

    public void OnLiquidFallIntoMuseum(bool value)
    {
        SetBool(AnimHashIDs.LIQUID_FALLING_BOOL, value);
        // The graph switches idles at 0.5, so the guard starts or stops watching partway through
        // the blend. Once he is soaked, the value must stay at DRIPPING.
        if (!_soaked)
            BlendFloat(AnimHashIDs.IDLE_BLEND_FLOAT, value ? WATCHING : CLEAN, IDLE_BLEND_TIME);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Hear(_GuardListeners.OnLiquidFallIntoMuseum, OnLiquidFallIntoMuseum);
    }

    /// <summary>
    /// The trigger starts the answer and the metal flag chooses it: true leads to "Block", false to
    /// "Let Through". The graph tests all three parameters together, so both flags are set before
    /// the trigger.
    /// </summary>
    void AnswerAttempt(bool hasMetal)
    {
        SetBool(AnimHashIDs.PLAYER_ATTEMPTING_ENTER_BOOL, true);
        SetBool(AnimHashIDs.PLAYER_HAS_METAL_BOOL, hasMetal);
        SetTrigger(AnimHashIDs.PLAYER_ATTEMPT_ENTER_TRIGGER);
    }

    internal sealed class GuardListeners
    {
        public BoolEventData? OnLiquidFallIntoMuseum;
    }
}

/// <summary>Receives the events of the guard's clips.</summary>
internal sealed class SecurityGuardAnimEvents : CharacterAnimEventsBase<SecurityGuardCharacter>
{
    /// <summary>
    /// The clip event finds this method by its name. The routine closes and reopens the elevator,
    /// and finally marks the run as over.
    /// </summary>
    public void PushElevatorButton() => StartRoutine(_Character.PushElevatorButton());
}
