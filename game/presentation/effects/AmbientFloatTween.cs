/// <summary>Turns an object slowly to and fro about its up axis, even while the game is paused.</summary>
internal sealed class AmbientFloatTween : Component
{
    const float MIN_SWING_TIME = 7; // seconds
    const float MAX_SWING_TIME = 10; // seconds

    internal float _rotationY = 30; // degrees

    public void StartTweens() =>
        Tween
            .RotateBy(Transform, Vector3.UnitY, _rotationY, RandomSource.Gameplay.Range(MIN_SWING_TIME, MAX_SWING_TIME))
            .Ease(Ease.InOutQuad)
            .Loops(Tween.INFINITE, LoopKind.Yoyo)
            .Unscaled();

    /// <summary>Ends all tweens of the transform.</summary>
    public void EndTweens() => Tween.Complete(Transform);

    protected override void OnEnable() => StartTweens();

    protected override void OnDisable() => EndTweens();
}
