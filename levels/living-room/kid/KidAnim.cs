/// <summary>Drives the boy's animator. He leans aside when the player stands between him and the television.</summary>
internal sealed class KidAnim : CharacterAnim
{
    const float LEAN_TRANSITION_TIME = 0.25f; // seconds

    /// <summary>The spot in front of the television.</summary>
    internal required VXTeleportPointData _TVTeleportPointData;

    /// <summary>
    /// The whole width of the cone in which a player counts as in the way; OnCreate halves it, so
    /// 45 means 22.5 degrees to either side.
    /// </summary>
    internal float _kidFOV = 45; // degrees

    VXTeleportPoint? _TVTeleportPoint;
    Transform? _PlayerHead;
    float _halfFOV;
    /// <summary>
    /// The first flag keeps LeanRoutine going. The others hold what the animator was last told, so
    /// that the triggers below can be chosen without asking it.
    /// </summary>
    bool _playerBlockingTV,
        _isTVOn,
        _tvHasAntennae,
        _isHoldingOutHand;

    protected override IEnumerable<int> RequiredParameters =>
        [
            .. base.RequiredParameters,
            AnimHashIDs.IS_TV_ON_BOOL,
            AnimHashIDs.TV_HAS_ANTENNAE_BOOL,
            AnimHashIDs.IS_HOLDING_OUT_HAND_BOOL,
            AnimHashIDs.CAN_IDLE_BREAK_BOOL,
            AnimHashIDs.LEAN_AMOUNT_FLOAT,
            AnimHashIDs.REACT_TO_CHANNEL_CHANGE_TRIGGER,
            AnimHashIDs.PLAY_DISAPPOINTMENT_TRIGGER,
            AnimHashIDs.PLAY_GREETING_TRIGGER,
            AnimHashIDs.HOLD_OUT_HAND_TRIGGER,
        ];

    /// <summary>
    /// KidCharacter passes its state index here, and all but 0 count as on. Waiting for an item (4)
    /// and holding one (5) therefore count as watching too.
    /// </summary>
    public void SetTVChannel(int channel)
    {
        _isTVOn = channel != 0;
        SetBool(AnimHashIDs.IS_TV_ON_BOOL, _isTVOn);
    }

    /// <summary>
    /// With antennae, the boy reacts if the set is on and droops if it is off. Without them nothing
    /// plays, as PlayDisappointment asks for them as well.
    /// </summary>
    public void TVChannelSelected()
    {
        if (_isTVOn && _tvHasAntennae)
            SetTriggerThenReset(AnimHashIDs.REACT_TO_CHANNEL_CHANGE_TRIGGER);
        else
            PlayDisappointment();
    }

    public void PlayDisappointment()
    {
        if (_tvHasAntennae)
            SetTriggerThenReset(AnimHashIDs.PLAY_DISAPPOINTMENT_TRIGGER);
    }

    public void SetTVHasAntennae(bool hasAntennae)
    {
        _tvHasAntennae = hasAntennae;
        SetBool(AnimHashIDs.TV_HAS_ANTENNAE_BOOL, hasAntennae);
    }

    /// <summary>
    /// Greets only while there is nothing to watch: the set is off or has no antennae.
    /// </summary>
    public void PlayGreeting()
    {
        if (!_tvHasAntennae || !_isTVOn)
            SetTriggerThenReset(AnimHashIDs.PLAY_GREETING_TRIGGER);
    }

    public void SetHoldingOutHand(bool isHoldingOutHand)
    {
        _isHoldingOutHand = isHoldingOutHand;
        SetBool(AnimHashIDs.IS_HOLDING_OUT_HAND_BOOL, isHoldingOutHand);
        // The trigger starts the reach; taking the hand back only clears the bool.
        if (isHoldingOutHand)
            SetTriggerThenReset(AnimHashIDs.HOLD_OUT_HAND_TRIGGER);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _TVTeleportPoint = VXTeleportManager.GetPoint(_TVTeleportPointData);
        _PlayerHead = Player.instance?.Head.Transform;
        _halfFOV = _kidFOV * 0.5f;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Hear(_TVTeleportPoint?.OnPointEntered, OnTVPointEntered);
        Hear(_TVTeleportPoint?.OnPointExited, OnTVPointExited);
    }

    void OnTVPointEntered()
    {
        // Has to be set before the routine starts, as the loop there runs only while it is true.
        _playerBlockingTV = true;
        PlayGreeting();
        StartRoutine(LeanRoutine());
    }

    /// <summary>
    /// Nothing stops the routine from here. It finds the flag cleared on its next turn, and then
    /// puts the animator back itself.
    /// </summary>
    void OnTVPointExited() => _playerBlockingTV = false;

    IEnumerator LeanRoutine()
    {
        while (_playerBlockingTV)
        {
            var lean = FindLean();
            // No idle break while he leans.
            SetBool(AnimHashIDs.CAN_IDLE_BREAK_BOOL, lean == 0);
            GetAnimator()?.SetFloat(AnimHashIDs.LEAN_AMOUNT_FLOAT, lean, LEAN_TRANSITION_TIME, Time.Delta);
            yield return null;
        }

        SetBool(AnimHashIDs.CAN_IDLE_BREAK_BOOL, true);
        SetFloat(AnimHashIDs.LEAN_AMOUNT_FLOAT, 0);
    }

    /// <summary>1 or -1 while the player's head hides the show, else 0.</summary>
    float FindLean()
    {
        if (!_isTVOn || _isHoldingOutHand || _PlayerHead is null)
            return 0;

        // Without the height, the angle depends only on where the player stands, not on how tall
        // they are.
        var toPlayer = (_PlayerHead.Position - Transform.Position) with { Y = 0 };
        var angle = Vectors.SignedAngle(Transform.Forward, toPlayer, Vector3.UnitY);
        // With the default cone, a head at 10 degrees gives 1, at -10 gives -1, and at 22.5 or
        // beyond gives 0. Straight ahead, at 0 degrees, counts as 1, so he still leans.
        return MathF.Abs(angle) >= _halfFOV ? 0
            : angle < 0 ? -1
            : 1;
    }
}
