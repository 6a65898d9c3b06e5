/// <summary>Controls an arm or a leg. Its hand can also take the target's rotation, by a weight of its own.</summary>
internal sealed class LimbIKController : IKControllerBase<LimbSolver>
{
    internal float _startingRotWeight;

    Tween _rotationBlend;

    protected override void OnCreate()
    {
        base.OnCreate();
        SetRotationWeight(_startingRotWeight);
    }

    public override void SetTarget(Transform? target)
    {
        base.SetTarget(target);
        if (target is not null)
            return;

        _rotationBlend.Kill();
        SetRotationWeight(0);
    }

    public override void SetPositionWeight(float weight)
    {
        _IK.Weight = weight;
        UpdateIKToggle();
    }

    public void SetRotationWeight(float weight)
    {
        _IK.RotationWeight = weight;
        UpdateIKToggle();
    }

    /// <summary>Replaces a running blend of the rotation weight.</summary>
    /// <param name="blendTime">Seconds, or weight per second if <paramref name="blendTimeIsSpeed"/>.</param>
    public Tween BlendRotationWeight(float targetWeight, float blendTime, bool blendTimeIsSpeed = false, Ease blendEase = Ease.Linear)
    {
        _rotationBlend.Kill();
        return _rotationBlend = Tween
            .Of(
                this,
                static self => self._IK.RotationWeight,
                static (self, weight) => self.SetRotationWeight(weight),
                targetWeight,
                blendTime
            )
            .SpeedBased(blendTimeIsSpeed)
            .Ease(blendEase);
    }

    public void UpdateIKToggle() => ToggleIKComponent(_IK.Weight > 0 || _IK.RotationWeight > 0);
}
