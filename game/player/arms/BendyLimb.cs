/// <summary>
/// One of the player's arms: a cubic Bezier curve from a shoulder beside the head to the glove's wrist. Its two handles are on springs,
/// so it sags and swings, and it stretches as far as the hand goes.
/// </summary>
[Order(Order.ARMS)]
internal sealed partial class BendyLimb : VXObjectBase
{
    // Metres from the eyes, along the head's axes.
    const float SHOULDER_DROP = 0.11f,
        SHOULDER_WIDTH = 0.13f;

    /// <summary>The share of the way to the wrist's rotation that the arm's end turns per second.</summary>
    const float WRIST_FOLLOW_RATE = 10;

    internal required BendyRenderer _BendyRenderer;

    /// <summary>From shoulder to wrist. Their authored distance from the shoulder decides where on the curve they ride.</summary>
    internal BendyJoint[] _Joints = [];

    /// <summary>Shoulder and wrist. Their authored distance is the arm's length; a hand that is nearer leaves it slack.</summary>
    internal required Transform _StartControlPoint,
        _EndControlPoint;

    internal required BezierHandle _StartHandle,
        _EndHandle;
    internal required VXInput.Controller _ControllerToTrack;

    /// <summary>Metres by which the shoulder's handle stands out to the side, so that the arm enters the view by its corner.</summary>
    internal float _elbowSpread;

    readonly BezierCurve _Curve = new();
    VXInteractorBase? _Hand;
    Transform? _WristAttachLocation,
        _currentWristGuide;
    Vector3 _shoulderPointOffset;
    float _limbLength;
    bool _subscribedToHandEvents;

    /// <summary>True between the start and the end of a teleport's or an elevator's move, which can be ticks apart.</summary>
    bool _isBeingMoved;

    public BezierCurve Curve => _Curve;

    public void InitJoints()
    {
        for (var i = _Joints.Length - 1; i >= 0; i--)
        {
            var distance = Vector3.Distance(_Joints[i].Transform.Position, _StartControlPoint.Position);
            _Joints[i].Init(Math.Clamp(distance / _limbLength, 0, 1), _Joints.ElementAtOrDefault(i + 1));
        }
    }

    public void UpdateBezierPoints(bool useSpring)
    {
        if (_WristAttachLocation is not { } wrist)
            return;

        var eyes = VXCameraRig.instance.GetCenter();
        _StartControlPoint.Position = eyes.Position + eyes.DirectionToWorld(_shoulderPointOffset);
        // Unscaled, or the sleeve would stick out of the cuff sideways while the game is paused.
        var turn = useSpring ? Math.Min(1, WRIST_FOLLOW_RATE * Time.UnscaledDelta) : 1;
        _EndControlPoint.SetPose(wrist.Position, Quaternion.Slerp(_EndControlPoint.Rotation, wrist.Rotation, turn));

        var slack = Math.Clamp(1 - Vector3.Distance(_StartControlPoint.Position, _EndControlPoint.Position) / _limbLength, 0, 1);
        if (_currentWristGuide.Live() is { } guide)
            _EndHandle.Update(guide, useSpring);
        else
            _EndHandle.Update(slack, useSpring);

        var up = _EndControlPoint.Up;
        var towardsWrist = Rotations.Look(_EndHandle.Handle.Position - _StartControlPoint.Position, up);
        _StartControlPoint.Rotation = Quaternion.Slerp(Rotations.Look(-Vector3.UnitY, up), towardsWrist, slack);
        _StartHandle.Offset = eyes.Right * (MathF.Sign(_shoulderPointOffset.X) * _elbowSpread);
        _StartHandle.Update(slack, useSpring);
        _Curve.SetPoints(_StartControlPoint.Position, _StartHandle.Handle.Position, _EndHandle.Handle.Position, _EndControlPoint.Position);
    }

    public void UpdateJoints()
    {
        var up = _StartControlPoint.Up;
        for (var i = _Joints.Length - 1; i >= 0; i--)
            _Joints[i].UpdateJoint(_Curve, up);
    }

    /// <summary>Makes the wrist's handle follow a transform. Null puts it back behind the wrist.</summary>
    public void SetCurrentWristGuide(Transform? guide) => _currentWristGuide = guide;

    public void SubscribeToHandEvents(bool subscribe)
    {
        if (_Hand is null || subscribe == _subscribedToHandEvents)
            return;

        _subscribedToHandEvents = subscribe;
        if (subscribe)
        {
            _Hand.Events.OnInteractiveObjectSelect.Subscribe(OnHandSelect);
            _Hand.Events.OnInteractiveObjectDeselect.Subscribe(OnHandDeselect);
        }
        else
        {
            _Hand.Events.OnInteractiveObjectSelect.Unsubscribe(OnHandSelect);
            _Hand.Events.OnInteractiveObjectDeselect.Unsubscribe(OnHandDeselect);
        }
    }

    public void CacheRelativeJointPositions()
    {
        foreach (var joint in _Joints)
            joint.CacheRelativePosition(_StartControlPoint.Position);
    }

    public void ApplyCachedRelativeJointPositions()
    {
        foreach (var joint in _Joints)
            joint.ApplyCachedPosition(_StartControlPoint.Position);
    }

    public void OnPlayerMoveStart(VXTeleportPoint destination) => BeginMove();

    public void OnPlayerMoveEnd(VXTeleportPoint destination) => EndMove();

    public void OnElevatorMoveStart(FloorData? from, FloorData to) => BeginMove();

    public void OnElevatorMoveEnd(FloorData? from, FloorData to) => EndMove();

    public void OnHandSelect(VXInteractiveObjectBase? obj)
    {
        if (obj is AnchoredInteractiveObject { BendyWristGuide: { } guide })
            SetCurrentWristGuide(guide.GetWristTarget(_EndHandle.TargetControlPoint, _EndHandle.Handle));
    }

    public void OnHandDeselect(VXInteractiveObjectBase? obj)
    {
        if (obj is AnchoredInteractiveObject)
            SetCurrentWristGuide(null);
    }

    protected override void OnCreate()
    {
        _limbLength = Vector3.Distance(_StartControlPoint.Position, _EndControlPoint.Position);
        InitJoints();
        _shoulderPointOffset = new Vector3(
            _ControllerToTrack == VXInput.Controller.LHandController ? -SHOULDER_WIDTH : SHOULDER_WIDTH,
            -SHOULDER_DROP,
            0
        );
        _StartHandle.Init(_StartControlPoint, _limbLength);
        _EndHandle.Init(_EndControlPoint, _limbLength);
    }

    protected override void OnEnable()
    {
        Hear(VXTeleportManager.OnPlayerMoveStart, OnPlayerMoveStart);
        Hear(VXTeleportManager.OnPlayerMoveEnd, OnPlayerMoveEnd);
        Hear(Elevator.OnMoveStart, OnElevatorMoveStart);
        Hear(Elevator.OnMoveComplete, OnElevatorMoveEnd);
        SubscribeToHandEvents(true);
    }

    protected override void OnStart()
    {
        _Hand = HandWatcher.FindHand(_ControllerToTrack);
        SubscribeToHandEvents(true);
        _WristAttachLocation = _Hand?.Object.GetInChildren<PlayerIKHand>()?.ArmAttachLocation;
        UpdateBezierPoints(useSpring: false);
    }

    protected override void OnLate()
    {
        if (_isBeingMoved)
            ApplyHandlePositions();

        UpdateBezierPoints(useSpring: true);
        if (_isBeingMoved)
            CacheHandlePositions();

        UpdateJoints();
        _BendyRenderer.UpdateMesh(_StartControlPoint, _StartHandle.Handle, _EndHandle.Handle, _EndControlPoint);
    }

    protected override void OnDisable()
    {
        SubscribeToHandEvents(false);
    }

    // The handles live in world space: left behind by a move, their springs would fling the arm after the player.
    void BeginMove()
    {
        _isBeingMoved = true;
        CacheHandlePositions();
    }

    void EndMove()
    {
        _isBeingMoved = false;
        ApplyHandlePositions();
    }

    void CacheHandlePositions()
    {
        _StartHandle.CacheRelativePosition();
        _EndHandle.CacheRelativePosition();
    }

    void ApplyHandlePositions()
    {
        _StartHandle.ApplyCachedPosition();
        _EndHandle.ApplyCachedPosition();
    }
}
