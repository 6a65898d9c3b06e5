/// <summary>
/// A knight before the queen. Once the keeper's smoker is clogged, the knight flies at the keeper's head and circles it until the keeper
/// has gone.
/// </summary>
internal sealed class KnightBeeCharacter : BeeCharacter<KnightBeeAnim>
{
    /// <summary>
    /// The limit applies to each call of Face, which the flight makes once per pass: a right angle
    /// takes nine calls.
    /// </summary>
    const float MAX_TURN = 10; // degrees per tick

    /// <summary>The teleport point that the knights guard.</summary>
    internal required VXTeleportPointData _QueenTPData;

    internal required CharacterData _BeeKeeperData;

    /// <summary>An object whose children are the waypoints of the knight's flight.</summary>
    internal required VXInstanceIDData _FlyPathData;

    internal required Trail _TrailRenderer;
    internal BlobShadow? _ShadowCaster;
    internal float _orbitRadius = 1; // metres

    /// <summary>Tilt of the circle that the knight flies, in degrees. Only X and Z count.</summary>
    internal Vector3 _orbitPlaneRotation;

    /// <summary>Whether this knight tells the keeper of the attack. Only one does.</summary>
    internal bool _sendAttackEvent;

    [Raises]
    internal BasicEventData? _attackEventData;

    VXTeleportPoint _QueenTP = null!;
    CharacterBase _BeeKeeper = null!;
    /// <summary>
    /// One slot for each waypoint, and a last one for the point where the knight joins the circle.
    /// </summary>
    Vector3[] _flyPath = [];
    Vector3 _orbitPlaneNormal,
        _orbitPlaneRight;
    Routine? _flight;

    public enum State
    {
        /// <summary>
        /// These numbers are the state indices that LoadIntoState and OverrideInitialState receive,
        /// so they must keep their meaning.
        /// </summary>
        Guarding = 0,
        AttackingBeeKeeper = 1,
    }

    public static VXCallback OnAttack => Run.Get<Callbacks>().Attack;

    public bool IsGuarding => CurrentStateIndex == (int)State.Guarding;

    public override void SetState(int stateIndex)
    {
        // The base goes first, since IsGuarding reads the index that it sets. Attacking doesn't
        // start the flight here: the bool leads the graph through "Clogged" and "Take Off", and
        // the exit from the latter calls FlyAfterBeeKeeper.
        base.SetState(stateIndex);
        if (!IsGuarding)
            Anim.SetSmokerClogged(true);
    }

    /// <summary>The knights are gone once the keeper has been chased away.</summary>
    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState(stateIndex);
        if (!IsGuarding)
            Leave();
    }

    /// <summary>
    /// A level that begins after the attack is treated like a loaded one: the knight is gone, with
    /// no flight and no attack event.
    /// </summary>
    public override void OverrideInitialState(int stateIndex) => LoadIntoState(stateIndex);

    /// <summary>Called when the knight takes off.</summary>
    public void FlyAfterBeeKeeper()
    {
        // Passes this point only for the call that starts the flight, and only on the knight
        // chosen to report it, so the attack is announced once.
        if (!StartOnce(ref _flight, Fly()) || !_sendAttackEvent)
            return;

        OnAttack.Run();
        _attackEventData?.Invoke();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        // Gives KnightBeeFlySMB its Owner. Without it, the end of the take-off would call nothing
        // and the knight would stay where he is.
        if (Anim.GetAnimator() is { } animator)
            OwnedSMB<KnightBeeCharacter>.Initialise(animator, this);

        _QueenTP = VXTeleportManager.GetPoint(_QueenTPData)!;
        _BeeKeeper = CharacterManager.GetCharacter(_BeeKeeperData)!;
        _flyPath = new Vector3[VXInstanceIDManager.GetObject(_FlyPathData)!.Transform.Children.Count + 1];
        _TrailRenderer.Enabled = false;

        // The X tilt is applied first, then Z. With X 0 and Z 90, the circle's right points
        // straight up and its normal along negative X, so the knight flies an upright circle.
        var plane = Rotations.Euler(0, 0, _orbitPlaneRotation.Z) * Rotations.Euler(_orbitPlaneRotation.X, 0, 0);
        (_orbitPlaneNormal, _orbitPlaneRight) = (Vector3.Transform(Vector3.UnitY, plane), Vector3.Transform(Vector3.UnitX, plane));
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Hear(_QueenTP.OnPointFocusChanged, OnQueenPointFocusChanged);
        Hear(BeeSmoker.OnClogged, OnSmokerClogged);
    }

    void OnQueenPointFocusChanged(bool isFocused)
    {
        // Once the knight has left his post, the player's glances at the queen's teleport point no
        // longer move his spear or play its sounds.
        if (IsGuarding)
            Anim.SetPlayerAttemptingToEnter(isFocused);
    }

    void OnSmokerClogged() => SetState((int)State.AttackingBeeKeeper);

    IEnumerator Fly()
    {
        _TrailRenderer.Enabled = true;
        var (head, turnSpeed) = (_BeeKeeper.BodyRefs._Head!, _MovementSettings.maxTurnSpeed);
        // The sign of the turn speed chooses the side on which the knight joins the circle. With
        // the head at (0, 2, 0), radius 1 and no tilt, a positive speed gives (-1, 2, 0) and a
        // negative one (1, 2, 0). The point is fixed here, even if the keeper moves during the
        // approach.
        FillFlyPath(head.Position + (turnSpeed > 0 ? -1 : 1) * _orbitRadius * _orbitPlaneRight);

        var flight = Tween.Path(Transform, _flyPath, _MovementSettings.maxSpeed).SpeedBased().Ease(Ease.InQuad);
        var last = Transform.Position;
        while (flight.IsPlaying)
        {
            // The tween moves only the position, so the heading comes from the distance covered
            // since the last pass.
            Face(Transform.Position - last);
            last = Transform.Position;
            yield return null;
        }

        _ShadowCaster?.Enabled = false;
        Anim.SetCanAttack(true);
        while (_BeeKeeper.IsVisible)
        {
            // The offset is measured from the head's present position and brought back to the
            // radius on each pass, so the circle follows a moving keeper without growing or
            // shrinking. At 180 degrees per second and a tick of 0.02 seconds, the knight advances
            // 3.6 degrees.
            var offset = _orbitRadius * (Transform.Position - head.Position).Normalized();
            last = Transform.Position;
            Transform.Position = head.Position + Vector3.Transform(offset, Rotations.AxisAngle(_orbitPlaneNormal, turnSpeed * Time.Delta));
            Face(Transform.Position - last);
            yield return null;
        }

        Leave();
    }

    void FillFlyPath(Vector3 end)
    {
        // Positions are read at take-off, but the array was sized in OnCreate, so the number of
        // children mustn't grow in between. Three children fill slots 0 to 2, and the end goes
        // into slot 3.
        var waypoints = VXInstanceIDManager.GetObject(_FlyPathData)!.Transform.Children;
        for (var i = 0; i < waypoints.Count; i++)
            _flyPath[i] = waypoints[i].Position;

        _flyPath[^1] = end;
    }

    void Face(Vector3 ahead)
    {
        // A step shorter than about 0.1 millimetres gives no usable direction, so the knight keeps
        // his heading.
        if (ahead.LengthSquared() > 1e-8f)
            Transform.Rotation = Rotations.Towards(Transform.Rotation, Rotations.Look(ahead), MAX_TURN);
    }

    void Leave()
    {
        _ShadowCaster?.Enabled = false;
        Object.ActiveSelf = false;
    }

    sealed class Callbacks
    {
        public VXCallback Attack { get; } = new();
    }
}

internal sealed class KnightBeeAnim : BeeAnim
{
    [SoundName]
    const string RAISE_SOUND = "BeeKnight_RaiseSpear",
        LOWER_SOUND = "BeeKnight_LowerSpear";

    protected override IEnumerable<int> RequiredParameters =>
        [
            .. base.RequiredParameters,
            AnimHashIDs.PLAYER_ATTEMPTING_ENTER_BOOL,
            AnimHashIDs.IS_SMOKER_CLOGGED_BOOL,
            AnimHashIDs.CAN_ATTACK_BOOL,
            AnimHashIDs.PLAYER_ATTEMPT_ENTER_TRIGGER,
        ];

    public void SetPlayerAttemptingToEnter(bool isAttempting)
    {
        SetBool(AnimHashIDs.PLAYER_ATTEMPTING_ENTER_BOOL, isAttempting);
        VXAudioManager.PlaySound3DAtTransform(isAttempting ? RAISE_SOUND : LOWER_SOUND, Transform);
        // Only raising the spear needs the trigger. Lowering it follows from the bool, which
        // releases "Bar Hold".
        if (isAttempting)
            SetTrigger(AnimHashIDs.PLAYER_ATTEMPT_ENTER_TRIGGER);
    }

    public void SetSmokerClogged(bool isClogged) => SetBool(AnimHashIDs.IS_SMOKER_CLOGGED_BOOL, isClogged);

    public void SetCanAttack(bool canAttack) => SetBool(AnimHashIDs.CAN_ATTACK_BOOL, canAttack);
}

/// <summary>The take-off: when it ends, the knight flies.</summary>
internal sealed class KnightBeeFlySMB : OwnedSMB<KnightBeeCharacter>
{
    protected override void OnAdvancedStateExit(StateInfo state) => Owner?.FlyAfterBeeKeeper();
}
