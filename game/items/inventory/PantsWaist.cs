/// <summary>
/// The elastic waistband that opens the <see cref="InventoryFannyPack"/>: a chain of joints along a spline of two curves, whose middle
/// point bulges towards a hovering hand and follows a holding one. Control points and joints share the band's local space.
/// </summary>
internal sealed partial class PantsWaist : VXObjectBase
{
    const float MAX_HOVER_DISTANCE = 0.15f; // metres

    // Cosines: between the palm's direction and the pack's back, and between the direction to the palm and the pack's front.
    const float MIN_PALM_ANGLE_FOR_HOVER = 0.75f;
    const float MIN_ANGLE_BETWEEN_PALM_AND_FORWARD_FOR_HOVER = 0.9f;

    /// <summary>The spline parameter of the grab location.</summary>
    const float MIDDLE = 0.5f;

    /// <summary>How far along the spline from the middle a hand holds the band when it takes it by a side.</summary>
    const float SIDE_GRIP = 0.2f;

    /// <summary>Below this influence the band is taken to be at rest, and no longer posed.</summary>
    const float REST_INFLUENCE = 0.001f;

    [SoundName]
    const string HOVER_SOUND = "FannyPack_Hover",
        HOVER_EXIT_SOUND = "FannyPack_Hover_Exit";

    internal required Transform _JointsParent;

    /// <summary>In order from the spline's start.</summary>
    internal required PantsWaistJoint[] _Joints;

    /// <summary>Returns the joints from the spline to their rest poses.</summary>
    internal required HarmonicMotion.SpringSettings _SplineInfluenceSpringSettings;

    /// <summary>How much a joint rolls inwards under a vertical pull, by its spline parameter.</summary>
    internal required Curve _InwardRotCurve;

    internal required Transform _StartControlPoint,
        _StartHandle,
        _EndHandle,
        _EndControlPoint;
    internal required GrabLocation _GrabLocation;

    readonly BezierSpline _Spline = new(curveCount: 2);
    InventoryFannyPack _InventoryFannyPack = null!;
    Transform[] _AllControlPoints = [];
    HavrelHand?[] _Hands = [];
    HavrelHand? _closestHand;
    float _currentSplineInfluence,
        _splineInfluenceVelocity;

    /// <summary>The spline parameter of the point that follows the holding hand.</summary>
    float _grip = MIDDLE;

    public VXCallback OnPantsWaistGrabbed { get; } = new();
    public VXCallback OnPantsWaistReleased { get; } = new();
    public VXCallback OnHandHoverEnter { get; } = new();
    public VXCallback OnHandHoverExit { get; } = new();

    public HavrelHand? GrabbingHand { get; private set; }

    /// <summary>The hand that is free to work the slots. Null while the band isn't held.</summary>
    public HavrelHand? OtherHand => GrabbingHand is { } hand ? _Hands[hand.IsRight ? 0 : 1] : null;

    public bool IsGrabbed => GrabbingHand is not null;

    /// <summary>True if only a finger holds the band, of a hand that is full.</summary>
    public bool IsHooked => GrabbingHand is { } hand && hand.GetSelectedInteractiveObject() is not PantsWaistInteractiveObject;

    /// <summary>True if the hand took the band well beside its middle, where neither it nor its arm covers the slots.</summary>
    public bool IsHeldBySide => IsGrabbed && _grip != MIDDLE;

    public bool HasHandNearby { get; private set; }

    public GrabLocation GrabPoint => _GrabLocation;

    public Vector3 GrabLocationPostion => _GrabLocation.ControlPoint.Position;

    public OpeningData OpeningInfo => field ??= new OpeningData(Transform, _Joints);

    /// <summary>The point by which a hand holds the band's left (-1) or right (1) side.</summary>
    public Vector3 GetSideGrip(float side) => PointOnBand(MIDDLE + side * SIDE_GRIP);

    public void HandGrabbed(HavrelHand hand)
    {
        GrabbingHand = hand;
        _grip = FindGrip(hand.interactionCenter.Position);
        SetHandNearby(false, sendEvents: false);
        _GrabLocation.SetGrabbed(true);
        OnPantsWaistGrabbed.Run();
    }

    public void HandReleased(HavrelHand hand)
    {
        if (hand != GrabbingHand)
            return;

        GrabbingHand = null;
        _GrabLocation.SetGrabbed(false);
        OnPantsWaistReleased.Run();
    }

    public void SetHandNearby(bool value, bool sendEvents = true)
    {
        if (value == HasHandNearby)
            return;

        HasHandNearby = value;
        if (!sendEvents)
            return;

        (value ? OnHandHoverEnter : OnHandHoverExit).Run();
        VXAudioManager.PlaySound3DAtTransform(value ? HOVER_SOUND : HOVER_EXIT_SOUND, Transform);
    }

    /// <summary>Whether an empty hand is close in front of the band, with its palm towards the body.</summary>
    public bool AreAnyHandsNearby()
    {
        var pack = _InventoryFannyPack.Transform;
        var minDistance = MAX_HOVER_DISTANCE;
        _closestHand = null;
        foreach (var hand in _Hands)
        {
            if (hand is null || hand.HasSelectedInteractiveObject())
                continue;

            var palm = hand.PalmLocation.Position;
            var distance = Vector3.Distance(palm, _GrabLocation.ControlPointHomeReference.Position);
            if (
                distance <= minDistance
                && Vector3.Dot(hand.GetWorldPalmDirection(), -pack.Forward) > MIN_PALM_ANGLE_FOR_HOVER
                && Vector3.Dot((palm - pack.Position).Normalized(), pack.Forward) > MIN_ANGLE_BETWEEN_PALM_AND_FORWARD_FOR_HOVER
            )
                (_closestHand, minDistance) = (hand, distance);
        }

        return _closestHand is not null;
    }

    /// <param name="influence">1 puts the joints on the spline, 0 in their rest poses.</param>
    public void OverrideCurrentSplineInfluence(float influence) => (_currentSplineInfluence, _splineInfluenceVelocity) = (influence, 0);

    /// <summary>Whether the point is inside the ring of joints and in front of the body, at any height.</summary>
    public bool IsPointInsidePantsWaist(Vector3 point)
    {
        var pack = _InventoryFannyPack.Transform.Position;
        foreach (var joint in _Joints)
        {
            if (Vector3.Dot(point - joint.Transform.Position, pack - joint.Transform.Position) <= 0)
                return false;
        }

        return Vector3.Dot(GrabLocationPostion - pack, point - pack) > 0;
    }

    protected override void OnCreate()
    {
        _InventoryFannyPack = Object.GetInParents<InventoryFannyPack>()
            ?? throw new InvalidOperationException($"{Object.Name} must be part of a fanny pack");
        var grab = _GrabLocation;
        _AllControlPoints =
        [
            _StartControlPoint,
            _StartHandle,
            grab.InHandle,
            grab.ControlPoint,
            grab.ControlPoint,
            grab.OutHandle,
            _EndHandle,
            _EndControlPoint,
        ];
        for (var i = 0; i < _Joints.Length; i++)
        {
            var sample = (float)i / _Joints.Length;
            _Joints[i].Transform.SetParent(_JointsParent);
            _Joints[i].Init(sample, _InwardRotCurve.Evaluate(sample), _Joints.ElementAtOrDefault(i + 1));
        }

        grab.Init();
        _InventoryFannyPack.InitDividers(grab.ControlPointHomeReference, grab.ControlPoint);
    }

    protected override void OnEnable() => SubscribeToLateUpdate(true);

    protected override void OnStart()
    {
        _Hands =
        [
            HandWatcher.FindHand(VXInput.Controller.LHandController) as HavrelHand,
            HandWatcher.FindHand(VXInput.Controller.RHandController) as HavrelHand,
        ];
        UpdatePose();
    }

    protected override void OnLateUpdate()
    {
        if (GrabbingHand is null)
            SetHandNearby(AreAnyHandsNearby());

        if (GrabbingHand is { } hand)
        {
            FollowHand(hand.interactionCenter.Position);
            OverrideCurrentSplineInfluence(1);
        }
        else if (_closestHand is { } hovering)
        {
            var palmOffset = hovering.PalmLocation.Position - _GrabLocation.ControlPointHomeReference.Position;
            _GrabLocation.HoverAwayFromBody(Math.Min(MathF.Abs(Vector3.Dot(palmOffset, Transform.Forward)), MAX_HOVER_DISTANCE));
            OverrideCurrentSplineInfluence(1);
        }
        else if (MathF.Abs(_currentSplineInfluence) > REST_INFLUENCE || !_GrabLocation.IsAtHome)
        {
            HarmonicMotion.Calculate(
                ref _currentSplineInfluence,
                ref _splineInfluenceVelocity,
                0,
                _SplineInfluenceSpringSettings.MotionParams
            );
            _GrabLocation.ReturnToHomePoint();
        }
        else
        {
            return;
        }

        UpdatePose();
    }

    protected override void OnDisable()
    {
        SetHandNearby(false, sendEvents: false);
        SubscribeToLateUpdate(false);
    }

    /// <summary>The middle or one of the two side grips, whichever is nearest.</summary>
    float FindGrip(Vector3 hand)
    {
        var side = MIDDLE + MathF.CopySign(SIDE_GRIP, Transform.PointToLocal(hand).X);
        return Vector3.Distance(hand, PointOnBand(side)) < Vector3.Distance(hand, GrabLocationPostion) ? side : MIDDLE;
    }

    /// <summary>Moves the grab location so that the gripped point of the band is at the hand.</summary>
    void FollowHand(Vector3 hand)
    {
        // The share of the grab location's movement that the gripped point makes: the Bezier weights of the control point and its handle.
        var t = 1 - 2 * MathF.Abs(_grip - MIDDLE);
        var share = t * t * (3 - 2 * t);

        // Twice, because the first step also changes the length of the handles.
        for (var step = 0; step < 2; step++)
            _GrabLocation.SetPosition(GrabLocationPostion + (hand - PointOnBand(_grip)) / share);
    }

    Vector3 PointOnBand(float t)
    {
        _Spline.SetPoints(_AllControlPoints);
        return _Spline.GetPoint(t);
    }

    void UpdatePose()
    {
        _Spline.SetPoints(_AllControlPoints);
        // From the end, since each joint looks at the next.
        for (var i = _Joints.Length - 1; i >= 0; i--)
            _Joints[i].UpdateJoint(_Spline, _GrabLocation.NormalizedYDistFromHomePoint, _currentSplineInfluence);

        OpeningInfo.Update();
        _InventoryFannyPack.SetInventoryOpenAmount(_GrabLocation, _currentSplineInfluence);
    }
}
