/// <summary>
/// The avatar's root, at the player's position on the floor. The game asks it for the head, mouth, hands and hips. No device tracks the
/// hips: they hang below the head and turn towards where head and hands face.
/// </summary>
[Order(Order.BODIES)]
internal sealed class Player : VXObjectBase
{
    /// <summary>The hips' height, as a share of the head's height above the floor.</summary>
    public const float HIP_HEIGHT_PERCENT = 0.65f;

    /// <summary>Degrees that the head can turn away from the hips while the hands don't follow it.</summary>
    const float MAX_HEAD_DEVIATION = 80;

    /// <summary>Seconds. After a load, head and hands first jump to their tracked poses.</summary>
    const float TURN_DELAY_AFTER_LOAD = 1;

    internal required PlayerHead _Head;
    internal required PlayerMouth _Mouth;
    internal InventoryFannyPack? _FannyPack;

    HarmonicMotion.SpringSettings? _springSettings;
    Vector3 _fwdVelocity;
    bool _hasFannyPack;

    /// <summary>Null in view-only scenes.</summary>
    public static Player? instance => Run.Get<State>().Instance.Live();

    public PlayerHead Head => _Head;

    public PlayerMouth Mouth => _Mouth;

    /// <summary>Always upright.</summary>
    public Transform Hips { get; private set; } = null!;

    /// <summary>The tracked controller, not the glove. The head, if the settings know of no hand controllers.</summary>
    public Transform HandLeft { get; private set; } = null!;

    /// <inheritdoc cref="HandLeft"/>
    public Transform HandRight { get; private set; } = null!;

    /// <summary>Gives the player the fanny pack, or takes it away.</summary>
    public void ToggleFannyPack(bool on)
    {
        _hasFannyPack = on;
        _FannyPack?.Object.ActiveSelf = on;
    }

    /// <summary>Shows or hides the fanny pack, if the player owns it.</summary>
    public void ToggleFannyPackFromOptions(bool on)
    {
        if (_hasFannyPack)
            _FannyPack?.Object.ActiveSelf = on;
    }

    protected override void OnCreate()
    {
        Run.Get<State>().Instance = this;
        Hips = new SceneObject("PlayerHips", Transform).Transform;
        HandLeft = VXTracking.GetTransformForNode(VXNode.LeftHand) ?? _Head.Transform;
        HandRight = VXTracking.GetTransformForNode(VXNode.RightHand) ?? _Head.Transform;
    }

    protected override void OnEnable() => SubscribeToUpdate(true);

    protected override void OnStart() => StartRoutine(FinishStart());

    protected override void OnUpdate() => CalculateHips();

    protected override void OnDisable() => SubscribeToUpdate(false);

    IEnumerator FinishStart()
    {
        yield return null;
        VXInput.SetActiveControlType(VXInput.ControlType.HandControllers);
        _hasFannyPack = _FannyPack is { Object.ActiveSelf: true };
        _springSettings = new HarmonicMotion.SpringSettings(dampingRatio: 1, frequency: 10);
    }

    void CalculateHips()
    {
        var head = _Head.Transform;
        var floor = VXCameraRig.instance.Transform.Position.Y;
        Hips.SetPose(head.Position with { Y = float.Lerp(floor, head.Position.Y, HIP_HEIGHT_PERCENT) }, TurnHips(head));
    }

    Quaternion TurnHips(Transform head)
    {
        if (_springSettings is null || Time.SinceLoad <= TURN_DELAY_AFTER_LOAD)
            return Hips.Rotation;

        var handsForward = BodyFacing.OfHands(HandLeft.Position, HandRight.Position);
        var headForward = BodyFacing.OfHead(head);
        var alignment = Vector3.Dot(headForward, handsForward);
        var agreement = Math.Min(1, alignment * alignment);
        var forward = Hips.Forward;
        if (Vectors.Angle(headForward, forward) <= MAX_HEAD_DEVIATION * (1 - agreement))
            return Hips.Rotation;

        HarmonicMotion.Calculate(
            ref forward,
            ref _fwdVelocity,
            Vectors.Slerp(handsForward, headForward, agreement),
            _springSettings.MotionParams
        );
        return Rotations.Look(forward with { Y = 0 });
    }

    sealed class State
    {
        public Player? Instance { get; set; }
    }
}
