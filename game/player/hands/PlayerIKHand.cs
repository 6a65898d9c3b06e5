/// <summary>
/// The hand model. On an object with hand poses it leaves the controller to rest on the surface, and its fingers close around what is
/// there. A loose item is brought to the hand instead: into its <see cref="ItemGrip"/>, or else with its nearest surface to the palm.
/// All of this runs in unscaled time.
/// </summary>
[Order(Order.HANDS)]
internal sealed class PlayerIKHand : VXObjectBase
{
    /// <summary>Seconds in which an item glides into the hand.</summary>
    const float GLIDE_TIME = 0.13f;

    /// <summary>Weight per second, of the fingers and of the model's move onto an object and back.</summary>
    const float BLEND_SPEED = 10;

    /// <summary>
    /// Below this cosine between fingers and surface normal, the fingers point into the surface and can't decide the roll.
    /// </summary>
    const float HEAD_ON_DOT = -0.8f;

    /// <summary>How much further one finger may close than another, of the way to a fist.</summary>
    const float MAX_CLOSURE_DIFFERENCE = 0.2f;

    internal required HavrelHand _HandInteractor;

    /// <summary>The end of the sleeve, inside the cuff. Its Z axis points towards the fingers.</summary>
    internal required Transform _ArmAttachLocation;

    internal IReadOnlyList<IKFinger> _IKFingers = [];

    Pose _defaultLocalPose,
        _blendStartPose;
    VXInteractiveObjectBase? _heldObject;
    VXHandPose? _handPose;

    /// <summary>The model's pose while it holds, in the space of the hand pose.</summary>
    Pose _orientationReference;

    // The held item's pose relative to the interactor, before and after the glide.
    Pose _glideFrom,
        _glideTo;

    Vector3 _alignedScale;
    Phase _phase;
    float _phaseTime,
        _fingerWeight;
    bool _holdingObject;

    enum Phase
    {
        Idle,

        /// <summary>The object is selected, but has yet to attach itself to the hand.</summary>
        Selected,

        Gliding,

        /// <summary>An equippable item is snapping into the hand by itself.</summary>
        Equipping,

        OnObject,
        Releasing,
    }

    public HavrelHand HandInteractor => _HandInteractor;

    public Transform ArmAttachLocation => _ArmAttachLocation;

    public IReadOnlyList<IKFinger> Fingers => _IKFingers;

    Pose LocalPose => new(Transform.LocalPosition, Transform.LocalRotation);

    Pose InteractorPose => PoseOf(_HandInteractor.Transform);

    public void SetFingerIKWeight(float weight)
    {
        _fingerWeight = weight;
        for (var i = 0; i < _IKFingers.Count; i++)
            _IKFingers[i].Solver.Weight = weight;
    }

    public void ToggleIKScripts(bool on)
    {
        for (var i = 0; i < _IKFingers.Count; i++)
            _IKFingers[i].Solver.Enabled = on;
    }

    /// <summary>Fades the fingers onto their targets, or back to the animation.</summary>
    public void SetHoldingObject(bool value)
    {
        _holdingObject = value;
        if (value)
            ToggleIKScripts(true);
    }

    public void MoveFingers() => SetFingerIKWeight(1);

    /// <summary>Closes the fingers around a hand pose, from where the model will rest on it.</summary>
    public void PositionFingers(VXHandPose pose)
    {
        var current = LocalPose;
        var resting = RestingPose(pose);
        Transform.SetPose(resting.Position, resting.Rotation);
        for (var i = 0; i < _IKFingers.Count; i++)
            _IKFingers[i].CloseAround(pose);

        KeepFingersTogether(pose);
        Transform.SetLocalPose(current.Position, current.Rotation);
        SetHoldingObject(true);
    }

    /// <summary>Puts the model between where it was released, at 0, and its place on the controller, at 1.</summary>
    public void SetLocalPosAndRot(float t) => SetLocalPose(Blend(_blendStartPose, _defaultLocalPose, t));

    protected override void OnCreate()
    {
        base.OnCreate();
        _defaultLocalPose = LocalPose;
        SetFingerIKWeight(0);
        ToggleIKScripts(false);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Hear(_HandInteractor.Events.OnInteractiveObjectSelect, OnHandSelect);
        Hear(_HandInteractor.Events.OnInteractiveObjectDeselect, OnHandDeselect);
        // The hand art is hidden while the system menu is open, and the game may have emptied the hand meanwhile.
        if (_heldObject != _HandInteractor.GetSelectedInteractiveObject())
            OnHandDeselect(_heldObject);
    }

    protected override void OnLate()
    {
        if (_heldObject is { IsDestroyed: true })
            OnHandDeselect(_heldObject);

        _phaseTime += Time.UnscaledDelta;
        if (_heldObject is { } held)
            UpdateHold(held);
        else if (_phase == Phase.Releasing)
            UpdateRelease();

        UpdateFingers();
    }

    void OnHandSelect(VXInteractiveObjectBase? obj)
    {
        if (obj is not { HasHandPoseSettings: true })
            return;

        _heldObject = obj;
        Enter(Phase.Selected);
    }

    void OnHandDeselect(VXInteractiveObjectBase? obj)
    {
        if (_heldObject is null)
            return;

        (_heldObject, _handPose) = (null, null);
        SetHoldingObject(false);
        Enter(Phase.Releasing);
    }

    void Enter(Phase phase)
    {
        _phase = phase;
        _phaseTime = 0;
        _blendStartPose = LocalPose;
    }

    void UpdateHold(VXInteractiveObjectBase held)
    {
        // An item that comes out of the inventory grows in the hand.
        var hasGrown = held.InteractionType == VXInteractiveObjectBase.Type.Physics && held.Transform.LocalScale != _alignedScale;
        if (_phase == Phase.Selected || hasGrown)
            AlignHandWithObject(held);

        switch (_phase)
        {
            case Phase.Gliding:
                SetLocalPosAndRot(Math.Min(1, _phaseTime * BLEND_SPEED));
                MoveItem(held, Blend(_glideFrom, _glideTo, float.Min(1, _phaseTime / GLIDE_TIME)));
                if (_phaseTime >= GLIDE_TIME)
                    Enter(Phase.OnObject);
                break;
            case Phase.Equipping:
                SetLocalPosAndRot(Math.Min(1, _phaseTime * BLEND_SPEED));
                if (_phaseTime >= GLIDE_TIME)
                {
                    RestOn(_handPose!, PoseOf(Transform));
                    Enter(Phase.OnObject);
                }

                break;
            case Phase.OnObject:
                SetLocalPose(
                    Blend(_blendStartPose, ToLocal(Transform.Parent!, RestingPose(_handPose!)), Math.Min(1, _phaseTime * BLEND_SPEED))
                );
                break;
        }
    }

    void UpdateRelease()
    {
        var progress = Math.Min(1, _phaseTime * BLEND_SPEED);
        SetLocalPosAndRot(MathF.Sin(progress * MathF.PI / 2));
        if (progress == 1)
            _phase = Phase.Idle;
    }

    void UpdateFingers()
    {
        if (!_holdingObject && _fingerWeight == 0)
            return;

        SetFingerIKWeight(Math.Clamp(_fingerWeight + (_holdingObject ? BLEND_SPEED : -BLEND_SPEED) * Time.UnscaledDelta, 0, 1));
        for (var i = 0; i < _IKFingers.Count; i++)
            _IKFingers[i].Curl(_fingerWeight);

        if (!_holdingObject && _fingerWeight == 0)
            ToggleIKScripts(false);
    }

    void AlignHandWithObject(VXInteractiveObjectBase held)
    {
        var pose = _handPose ??= held.HandPoseSettings!.GetClosestHandPose(_HandInteractor.PalmLocation.Position);
        _alignedScale = held.Transform.LocalScale;
        switch (held.InteractionType)
        {
            case VXInteractiveObjectBase.Type.None or VXInteractiveObjectBase.Type.Anchored:
                RestOn(pose, FindPoseOnSurface(pose));
                Enter(Phase.OnObject);
                break;
            case VXInteractiveObjectBase.Type.Physics:
                BringToHand(held, pose);
                break;
            default:
                Enter(Phase.Equipping);
                break;
        }
    }

    void BringToHand(VXInteractiveObjectBase item, VXHandPose pose)
    {
        Pose hand,
            model;
        if (item.Object.Get<ItemGrip>() is { } grip)
            (hand, model) = grip.FindHandPose(pose, _HandInteractor);
        else
            hand = model = FindPoseOnSurface(pose);

        RestOn(pose, model);
        _glideTo = hand.ToLocal(PoseOf(item.Transform));
        if (_phase == Phase.Gliding)
            return;

        _glideFrom = InteractorPose.ToLocal(PoseOf(item.Transform));
        Enter(Phase.Gliding);
    }

    /// <summary>The world pose, nearest to the controller's, in which the palm lies on the hand pose's surface.</summary>
    Pose FindPoseOnSurface(VXHandPose pose)
    {
        var (hand, palm) = (InteractorPose, _HandInteractor.PalmLocation.Position);
        var isSnapped = pose.GetHandPositioning(this, out var point, out var normal);
        if (normal == Vector3.Zero)
            normal = hand.Up;

        // A surface behind the palm must not flip the hand over.
        if (!isSnapped && Vector3.Dot(hand.Up, normal) < 0)
            normal = -normal;

        var isHeadOn = isSnapped && Vector3.Dot(hand.Forward, normal) < HEAD_ON_DOT;
        var fingers = isHeadOn ? Vector3.Cross(hand.Right, normal) : Vectors.ProjectOnPlane(hand.Forward, normal);
        var rotation = Rotations.Look(fingers, normal);
        return new Pose(point - Vector3.Transform(hand.ToLocal(palm), rotation), rotation);
    }

    /// <summary>Kept as numbers: a child object would be destroyed together with what is held.</summary>
    void RestOn(VXHandPose pose, Pose hand)
    {
        _orientationReference = ToLocal(pose.Transform, hand);
        PositionFingers(pose);
    }

    Pose RestingPose(VXHandPose pose) =>
        new(
            pose.Transform.PointToWorld(_orientationReference.Position),
            Quaternion.Normalize(pose.Transform.Rotation * _orientationReference.Rotation)
        );

    void MoveItem(VXInteractiveObjectBase item, Pose inHand)
    {
        var (position, rotation) = InteractorPose.ToParent(inHand);
        if (item.Transform.Parent == _HandInteractor.Transform)
            item.Transform.SetPose(position, rotation);
        else
            _HandInteractor.SetPickupTransformPosAndRot(position, rotation);
    }

    /// <summary>A thin thing may lie along one finger alone. Beside a fist, that would be a rude gesture.</summary>
    void KeepFingersTogether(VXHandPose pose)
    {
        const int INDEX = 1; // the thumb comes first, and closes as it likes
        var straightest = 1f;
        for (var i = INDEX; i < _IKFingers.Count; i++)
            straightest = Math.Min(straightest, _IKFingers[i].Closure);

        for (var i = INDEX; i < _IKFingers.Count; i++)
        {
            if (_IKFingers[i].Closure > straightest + MAX_CLOSURE_DIFFERENCE)
                _IKFingers[i].CloseAround(pose, straightest + MAX_CLOSURE_DIFFERENCE);
        }
    }

    void SetLocalPose(Pose pose) => Transform.SetLocalPose(pose.Position, pose.Rotation);

    static Pose ToLocal(Transform space, Pose pose) =>
        new(space.PointToLocal(pose.Position), Quaternion.Conjugate(space.Rotation) * pose.Rotation);

    static Pose PoseOf(Transform transform) => new(transform.Position, transform.Rotation);

    static Pose Blend(Pose from, Pose to, float t) =>
        new(Vector3.Lerp(from.Position, to.Position, t), Quaternion.Slerp(from.Rotation, to.Rotation, t));
}
