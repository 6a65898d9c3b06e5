/// <summary>
/// Turns a character's head to the player, or to another target. The character looks while three gates are open:
/// the look is requested, it is allowed, and the player is in position.
/// </summary>
internal sealed class LookAtPlayerIK : Component
{
    const float FADE_TIME = 0.25f; // seconds
    const float TARGET_TRANSITION_TIME = 0.5f;

    internal required LookAtSolver _lookSolver;

    /// <summary>The wrapper whose <see cref="LookAtPlayerLinkedSMB"/> behaviours switch this look.</summary>
    internal AnimBase? _Anim;

    internal readonly Listeners _Listeners = new();

    /// <summary>The gates. A scene may open them from the start.</summary>
    internal bool _lookingAtPlayer,
        _playerInPositionForLookAt,
        _canLookAtPlayer = true;

    Transform? _lookTarget;
    float _lookWeight;

    public bool IsLookingAtPlayer => _lookingAtPlayer && _playerInPositionForLookAt && _canLookAtPlayer;

    static Transform? PlayerHead => Player.instance?.Head.Transform;

    public void SetLookingAtPlayer(bool look, float targetLookWeight = 1)
    {
        _lookingAtPlayer = look;
        Tween.Kill(this);
        var fade = Tween
            .Of(
                this,
                static self => self._lookWeight,
                static (self, weight) => self.SetLookAtWeight(weight),
                IsLookingAtPlayer ? targetLookWeight : 0,
                FADE_TIME
            )
            .Ease(Ease.OutSine)
            .Target(this);
        if (IsLookingAtPlayer)
            ToggleIK(true);
        else
            fade.OnComplete(() => ToggleIK(false));
    }

    public void SetLookingAtPlayer(bool look, bool playerInPosition, float targetLookWeight = 1)
    {
        _playerInPositionForLookAt = playerInPosition;
        SetLookingAtPlayer(look, targetLookWeight);
    }

    public void SetPlayerInPositionForLookAt(bool value) => SetLookingAtPlayer(_lookingAtPlayer, value);

    public void SetCanLookAtPlayer(bool canLookAtPlayer)
    {
        _canLookAtPlayer = canLookAtPlayer;
        EvaluateLook();
    }

    public void EvaluateLook() => SetLookingAtPlayer(_lookingAtPlayer);

    public void StartLookingAtPlayer() => SetLookingAtPlayer(true);

    public void StopLookingAtPlayer() => SetLookingAtPlayer(false);

    public void OnLookAtPlayerToggle(bool look) => SetLookingAtPlayer(look ^ _Listeners.invertToggleValue);

    public void OnPlayerInPosition() => SetPlayerInPositionForLookAt(true);

    public void OnPlayerNotInPosition() => SetPlayerInPositionForLookAt(false);

    /// <summary>Sets both the request and the position gate.</summary>
    internal void Look(bool look) => SetLookingAtPlayer(look, playerInPosition: look);

    public void SetLookAtWeight(float value) => _lookSolver.Weight = _lookWeight = value;

    public void ToggleIK(bool on) => _lookSolver.Enabled = on;

    /// <summary>Eases the gaze over to a transform, and follows it.</summary>
    public void OverrideTarget(Transform t)
    {
        if (RebuildLookTarget().Parent != t)
            EaseTargetTo(t);
    }

    public void OverrideTargetInstant(Transform t)
    {
        if (RebuildLookTarget().Parent != t)
            ReparentTarget(t).SetLocalPose(Vector3.Zero, Quaternion.Identity);
    }

    public void OverrideTargetPosition(Vector3 worldPos) => ReparentTarget(null).Position = worldPos;

    /// <summary>Eases the gaze back to the player.</summary>
    public void ResetTarget()
    {
        if (PlayerHead is { } head)
            EaseTargetTo(head);
    }

    protected override void OnCreate()
    {
        if (_Anim?.GetAnimator() is { } animator)
            LookAtPlayerLinkedSMB.Initialise(animator, this);

        SetLookAtWeight(0);
        EvaluateLook();
    }

    protected override void OnEnable()
    {
        Hear(_Listeners.OnLookAtPlayer, StartLookingAtPlayer);
        Hear(_Listeners.OnStopLookingAtPlayer, StopLookingAtPlayer);
        Hear(_Listeners.OnLookAtPlayerToggle, OnLookAtPlayerToggle);
        Hear(_Listeners.OnPlayerInPosition, OnPlayerInPosition);
        Hear(_Listeners.OnPlayerNotInPosition, OnPlayerNotInPosition);
        Hear(_Listeners.OnPlayerInPositionUpdated, SetPlayerInPositionForLookAt);
    }

    protected override void OnStart()
    {
        if (_lookTarget is null && PlayerHead is { } head)
            OverrideTargetInstant(head);
    }

    protected override void OnDestroy() => _lookTarget?.Object.Destroy();

    void EaseTargetTo(Transform parent)
    {
        var target = ReparentTarget(parent);
        Tween.LocalPosition(target, Vector3.Zero, TARGET_TRANSITION_TIME).Target(target);
    }

    Transform ReparentTarget(Transform? parent)
    {
        var target = RebuildLookTarget();
        // An unfinished move would go on in the new parent's space.
        Tween.Kill(target);
        target.SetParent(parent);
        return target;
    }

    /// <summary>The look target is destroyed with whatever it was following, and then made anew.</summary>
    Transform RebuildLookTarget()
    {
        if (_lookTarget.Live() is { } target)
            return target;

        _lookTarget = new SceneObject($"{Object.Name}_LookTarget").Transform;
        _lookTarget.Position = PlayerHead?.Position ?? Transform.Position + Transform.Forward;
        return _lookSolver.Target = _lookTarget;
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnLookAtPlayer,
            OnStopLookingAtPlayer,
            OnPlayerInPosition,
            OnPlayerNotInPosition;
        public BoolEventData? OnLookAtPlayerToggle,
            OnPlayerInPositionUpdated;
        public bool invertToggleValue;
    }
}

/// <summary>Switches the character's look when its state begins, or begins to fade out.</summary>
internal sealed class LookAtPlayerLinkedSMB : OwnedSMB<LookAtPlayerIK>
{
    internal bool _setStateOnEnter,
        _lookAtPlayerEnterValue;
    internal bool _setStateOnExit,
        _lookAtPlayerExitValue;

    bool _isExitPending;

    /// <summary>The character doesn't look at the player during the state.</summary>
    public static LookAtPlayerLinkedSMB LookAway() =>
        new()
        {
            _setStateOnEnter = true,
            _setStateOnExit = true,
            _lookAtPlayerExitValue = true,
        };

    protected override void OnAdvancedStateEnter(StateInfo state)
    {
        _isExitPending = _setStateOnExit;
        if (_setStateOnEnter)
            Owner?.SetLookingAtPlayer(_lookAtPlayerEnterValue);
    }

    protected override void OnAdvancedStatePreExit(StateInfo state) => ApplyExitValue();

    // An interrupted state has no pre-exit, and would leave the look switched off for good.
    protected override void OnAdvancedStateExit(StateInfo state) => ApplyExitValue();

    void ApplyExitValue()
    {
        if (_isExitPending)
            Owner?.SetLookingAtPlayer(_lookAtPlayerExitValue);

        _isExitPending = false;
    }
}
