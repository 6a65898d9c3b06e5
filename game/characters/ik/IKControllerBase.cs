/// <summary>
/// Drives one IK solver for gameplay code: it owns the solver's target, which follows an object or stands at a pose, and it sets or
/// blends the weight. The solver is enabled only while it has weight.
/// </summary>
internal abstract class IKControllerBase<T> : Component
    where T : ChainSolver
{
    const string TARGET_NAME_FORMAT = "IKTarget-{0}";

    internal required T _IK;
    internal float _startingPosWeight;

    Transform? _IKTarget;
    Tween _positionBlend;

    /// <summary>Made anew if it was destroyed with the object that it followed.</summary>
    Transform IKTarget => _IKTarget.Live() ?? CreateTarget();

    protected override void OnCreate() => SetIKTargetReference(IKTarget);

    protected override void OnStart() => SetPositionWeight(_startingPosWeight);

    protected override void OnDestroy() => _IKTarget.Live()?.Object.Destroy();

    /// <summary>Follows an object from now on, at the current weight. Null ends a blend of the weight, and sets it to 0.</summary>
    public virtual void SetTarget(Transform? target)
    {
        SetIKTargetParent(target);
        if (target is not null)
            return;

        _positionBlend.Kill();
        SetPositionWeight(0);
    }

    public void ClearTarget() => SetTarget(null);

    /// <summary>Like <see cref="SetTarget"/>, but null leaves the target where it is, and the weight as it is.</summary>
    public void SetIKTargetParent(Transform? parent)
    {
        if (parent is null)
            IKTarget.SetParent(null);
        else
            IKTarget.MakeZeroedChildOf(parent);
    }

    public void SetTargetPosition(Vector3 position) => SetTargetPositionAndRotation(position, IKTarget.Rotation);

    public void SetTargetRotation(Quaternion rotation) => SetTargetPositionAndRotation(IKTarget.Position, rotation);

    /// <summary>Stops following an object, and holds the target at a world pose.</summary>
    public void SetTargetPositionAndRotation(Vector3 position, Quaternion rotation)
    {
        SetIKTargetParent(null);
        IKTarget.SetPose(position, rotation);
    }

    public virtual void SetPositionWeight(float weight)
    {
        _IK.Weight = weight;
        ToggleIKComponent(weight > 0);
    }

    /// <summary>Replaces a running blend of the position weight.</summary>
    /// <param name="blendTime">Seconds, or weight per second if <paramref name="blendTimeIsSpeed"/>.</param>
    public Tween BlendPositionWeight(float targetWeight, float blendTime, bool blendTimeIsSpeed = false, Ease blendEase = Ease.Linear)
    {
        _positionBlend.Kill();
        return _positionBlend = Tween
            .Of(this, static self => self._IK.Weight, static (self, weight) => self.SetPositionWeight(weight), targetWeight, blendTime)
            .SpeedBased(blendTimeIsSpeed)
            .Ease(blendEase);
    }

    public void ToggleIKComponent(bool on) => _IK.Enabled = on;

    void SetIKTargetReference(Transform target) => _IK.Target = _IKTarget = target;

    /// <summary>The target starts on the tip, so that a weight without a target holds the limb still.</summary>
    Transform CreateTarget()
    {
        var target = new SceneObject(string.Format(TARGET_NAME_FORMAT, Object.Name)).Transform;
        target.SetPose(_IK.Tip.Position, _IK.Tip.Rotation);
        SetIKTargetReference(target);
        return target;
    }
}
