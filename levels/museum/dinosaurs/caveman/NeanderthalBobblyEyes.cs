/// <summary>An eye on a spring, which wobbles after its head.</summary>
internal sealed class NeanderthalBobblyEyes : VXObjectBase
{
    /// <summary>What the eye follows.</summary>
    internal required Transform _Target;

    internal float _frequency = 10,
        _damping = 0.5f;

    /// <summary>
    /// Null until CalculateSpring has run, which keeps OnLateUpdate from turning the eye by
    /// direction vectors that are still zero.
    /// </summary>
    HarmonicMotion.DampenedSpringMotionParams? _params;
    Vector3 _forward,
        _up,
        _forwardVelocity,
        _upVelocity;

    protected override void OnEnable() => SubscribeToLateUpdate(true);

    protected override void OnStart() => StartRoutine(CalculateSpring());

    protected override void OnLateUpdate()
    {
        // Forward and up are sprung as separate vectors. Their values and velocities are passed by
        // reference, so each frame carries on from the last and the eye can overshoot.
        if (_params is { } spring)
            Transform.Rotation = HarmonicMotion.CalculateRot(
                ref _forward,
                ref _forwardVelocity,
                _Target.Forward,
                ref _up,
                ref _upVelocity,
                _Target.Up,
                spring
            );
    }

    protected override void OnDisable() => SubscribeToLateUpdate(false);

    IEnumerator CalculateSpring()
    {
        yield return null;
        (_forward, _up) = (Transform.Forward, Transform.Up);
        // Worked out once, so later changes to _frequency or _damping have no effect. The spring
        // starts from the eye's own pose after the one-frame wait.
        _params = HarmonicMotion.CalcDampedSpringMotionParams(_damping, _frequency);
    }
}
