/// <summary>
/// The frog's tongue. While the animation lets it reach, its bones are bent along a curve from his mouth to a target: a hand, a carrot,
/// the lamp. What it licks off a hand sticks to it until he swallows.
/// </summary>
[Order(Order.ARMS)]
internal sealed class FrogTongueController : Component
{
    const int CONTROL_POINTS_COUNT = 4;
    const float HANDLE_SHARE = 0.25f; // of the length
    const string CONTROL_POINT_NAME_FORMAT = "FrogTongueCP_0{0}";
    const float ATTACH_PITCH = 1.25f;

    internal required FrogCharacter _Frog;

    /// <summary>The tip at rest, for which the tongue reaches without a target.</summary>
    internal required Transform _TongueEnd;

    internal required Collider _TongueCollider;
    internal required Transform _TongueEndRadiusLocation;

    /// <summary>From the mouth to the tip.</summary>
    internal required Bone[] _Bones;

    /// <summary>A pooled effect for licked hands.</summary>
    internal required Template _SpittleVFX;

    internal float _targetUpdateSpeed = 10;
    internal float _tongueEndRadius = 0.1f; // metres
    internal int _licksToRemoveOneFly = 1;

    readonly BezierCurve _Curve = new();
    readonly Transform[] _controlPoints = new Transform[CONTROL_POINTS_COUNT];
    readonly List<Fly> _fliesOnTongue = [];
    Transform _ikTarget = null!;
    Transform? _currentObjectTarget;
    Vector3 _lastIKTargetPos;
    float _maxTongueLength;
    int _lickCount;

    /// <summary>How far the bones are bent, 0 to 1.</summary>
    public float IKWeight { get; private set; }

    Transform Root => _Bones[0]._transform;

    Transform Last => _Bones[^1]._transform;

    /// <param name="target">Null for the tongue's own tip.</param>
    public void SetTarget(Transform? target) => _currentObjectTarget = target;

    public void SetIKWeight(float weight) => IKWeight = weight;

    /// <param name="useClosestPointForAttach">Moves the object to the nearest point of the tongue's surface.</param>
    public void AttachObjectToTongue(Transform obj, bool useClosestPointForAttach)
    {
        if (useClosestPointForAttach)
            obj.Position = _TongueCollider.ClosestPoint(obj.Position);

        obj.SetParent(_TongueCollider.Transform);
    }

    public void LickPlayerHand()
    {
        if (_Frog.ClosestPlayerHand is not { } hand)
            return;

        VXInput.StartRumblePulse(hand.controller, VXInput.RumblePulseStrength.Medium, VXInput.RumblePusleLength.Short);
        PoolManager.Instance?.Spawn(_SpittleVFX, hand.Transform.Position, Quaternion.Identity);
        IncrementLickCount();
        if (_lickCount < _licksToRemoveOneFly || hand.FollowTarget?.RemoveFollower() is not Fly fly)
            return;

        _fliesOnTongue.Add(fly);
        fly.LeaveTarget();
        AttachObjectToTongue(fly.Transform, useClosestPointForAttach: true);
        VXAudioManager.PlaySound3DAtTransform("Fly_Attach", fly.Transform, pitch: ATTACH_PITCH);
    }

    public void EatFliesOnTongue()
    {
        foreach (var fly in _fliesOnTongue)
            fly.Despawn(instantly: true);

        _fliesOnTongue.Clear();
    }

    public void IncrementLickCount() => SetLickCount(_lickCount + 1);

    /// <summary>Wraps to 0 above the licks that one fly takes.</summary>
    public void SetLickCount(int count) => _lickCount = count > _licksToRemoveOneFly ? 0 : count;

    protected override void OnCreate()
    {
        Shader.Globals.Set(ShaderProps.G_FROG_TONGUE_RADIUS, _tongueEndRadius);
        _ikTarget = new SceneObject("FrogTongueTarget").Transform;
        _ikTarget.Position = Last.Position;

        for (var i = 0; i < CONTROL_POINTS_COUNT; i++)
            _controlPoints[i] = new SceneObject(string.Format(CONTROL_POINT_NAME_FORMAT, i)).Transform;

        _controlPoints[1].MakeZeroedChildOf(_controlPoints[0]);
        _controlPoints[2].MakeZeroedChildOf(_controlPoints[3]);
        var head = _Frog.BodyRefs.GetBodyPart(BodyReferences.Part.Head);
        _controlPoints[0].SetParent(head);
        _controlPoints[3].SetParent(head);
        _controlPoints[0].SetPose(Root.Position, Root.Rotation);
        _controlPoints[3].SetPose(Last.Position, Last.Rotation);

        _maxTongueLength = Vector3.Distance(Root.Position, Last.Position);
        _controlPoints[1].LocalPosition = Vector3.UnitZ * (HANDLE_SHARE * _maxTongueLength);
        _controlPoints[2].LocalPosition = -Vector3.UnitZ * (HANDLE_SHARE * _maxTongueLength);
        foreach (var bone in _Bones)
            bone.Init(_Curve, Vector3.Distance(Root.Position, bone.Position) / _maxTongueLength);

        _lastIKTargetPos = _TongueEnd.Position;
    }

    protected override void OnLate()
    {
        if (IKWeight <= 0)
            return;

        foreach (var bone in _Bones)
            bone.Unbend();

        _lastIKTargetPos = Vector3.Lerp(
            _lastIKTargetPos,
            (_currentObjectTarget.Live() ?? _TongueEnd).Position,
            Math.Min(1, _targetUpdateSpeed * Time.Delta)
        );
        _ikTarget.Position = _lastIKTargetPos;
        UpdateControlPoints();
        _Curve.SetPoints(_controlPoints[0].Position, _controlPoints[1].Position, _controlPoints[2].Position, _controlPoints[3].Position);
        foreach (var bone in _Bones)
            bone.UpdatePosition(IKWeight);

        Shader.Globals.Set(ShaderProps.G_FROG_TONGUE_POSITION, _TongueEndRadiusLocation.Position);
    }

    protected override void OnDestroy() => _ikTarget?.Object.Destroy();

    void UpdateControlPoints()
    {
        var (start, end) = (_controlPoints[0], _controlPoints[3]);
        var reach = _ikTarget.Position - Root.Position;
        var direction = reach.Normalized();
        var tip = _TongueEnd.Position - Last.Position;
        end.Position = _ikTarget.Position - direction * Vector3.Dot(tip, direction);
        if (direction != Vector3.Zero)
            end.Rotation = Rotations.Look(direction);

        var distance = Vector3.Distance(end.Position, start.Position);
        _controlPoints[2].LocalPosition = -Vector3.UnitZ * (HANDLE_SHARE * distance);
        // The farther a target lies off the frog's line of sight, the longer the tongue leaves the mouth straight.
        var ahead = Math.Clamp(Vector3.Dot(start.Forward, direction), 0, 1);
        _controlPoints[1].LocalPosition = Vector3.UnitZ * (distance * float.Lerp(0.5f, 1, 1 - ahead));
    }

    internal sealed class Bone(Transform transform, float weight = 1)
    {
        internal readonly Transform _transform = transform;

        /// <summary>How strongly this bone follows the curve.</summary>
        internal readonly float _weight = weight;

        BezierCurve _curve = null!;
        float _splineAlpha;
        Pose _animated,
            _bent;

        public Vector3 Position => _transform.Position;

        public Quaternion Rotation => _transform.Rotation;

        Pose LocalPose => new(_transform.LocalPosition, _transform.LocalRotation);

        /// <param name="splineAlpha">The bone's parameter on the curve.</param>
        public void Init(BezierCurve curve, float splineAlpha)
        {
            (_curve, _splineAlpha) = (curve, splineAlpha);
            _animated = LocalPose;
        }

        /// <summary>
        /// Takes back the last bend if the animation hasn't posed the bone since. Else the bends would add up while it stands still.
        /// </summary>
        public void Unbend()
        {
            if (LocalPose == _bent)
                _transform.SetLocalPose(_animated.Position, _animated.Rotation);
            else
                _animated = LocalPose;
        }

        public void UpdatePosition(float masterSplineInfluence)
        {
            var share = _weight * masterSplineInfluence;
            _transform.Position = Vector3.Lerp(Position, _curve.GetPoint(_splineAlpha), share);
            var tangent = _curve.GetTangent(_splineAlpha);
            if (tangent != Vector3.Zero)
                _transform.Rotation = Quaternion.Slerp(Rotation, Rotations.Look(tangent), share);

            _bent = LocalPose;
        }
    }
}
