namespace Engine;

/// <summary>Additive tweens: they apply offsets, so they combine with each other and with other motion of the transform.</summary>
public readonly partial struct Tween
{
    const float DEFAULT_VIBRATO = 10;

    static readonly Action<ValueTween, Vector3> _addPosition = static (tween, offset) =>
        ((Transform)tween.Subject).LocalPosition += offset - tween.LastValue.AsVector3();

    static readonly Action<ValueTween, Vector3> _addScale = static (tween, scale) =>
        ((Transform)tween.Subject).LocalScale += scale - tween.LastValue.AsVector3();

    // Rotations don't commute: undo those of later tweens first and reapply them, or the transform would not return to rest.
    static readonly Action<ValueTween, Vector3> _addRotation = static (tween, rotationVector) =>
    {
        var transform = (Transform)tween.Subject;
        var later = Run.Get<TweenManager>().RotationsAddedAfter(tween, transform);
        var change =
            Quaternion.Conjugate(Rotations.FromRotationVector(tween.LastValue.AsVector3()) * later)
            * Rotations.FromRotationVector(rotationVector)
            * later;
        transform.LocalRotation = Quaternion.Normalize(transform.LocalRotation * change);
    };

    /// <summary>Moves the transform by an offset in its parent's space.</summary>
    public static Tween MoveBy(Transform transform, Vector3 offset, float seconds) =>
        Start(AdditiveInterpolator.INSTANCE, transform, _addPosition, Pack(offset), seconds).Target(transform);

    /// <summary>Rotates the transform about a local axis; the angle may exceed 360 degrees.</summary>
    public static Tween RotateBy(Transform transform, Vector3 axis, float degrees, float seconds) =>
        Start(AdditiveInterpolator.INSTANCE, transform, _addRotation, Pack(axis.Normalized() * degrees), seconds).Target(transform);

    /// <summary>Knocks the transform off its position and lets it swing back.</summary>
    /// <param name="vibrato">Swings per second.</param>
    /// <param name="elasticity">How far the transform swings to the opposite side, 0 to 1.</param>
    public static Tween PunchPosition(
        Transform transform,
        Vector3 punch,
        float seconds,
        float vibrato = DEFAULT_VIBRATO,
        float elasticity = 1
    ) => Oscillate(PunchInterpolator.INSTANCE, transform, _addPosition, punch, seconds, vibrato, elasticity);

    /// <summary>Knocks the transform about its local axes and lets it swing back.</summary>
    public static Tween PunchRotation(
        Transform transform,
        Vector3 degrees,
        float seconds,
        float vibrato = DEFAULT_VIBRATO,
        float elasticity = 1
    ) => Oscillate(PunchInterpolator.INSTANCE, transform, _addRotation, degrees, seconds, vibrato, elasticity);

    public static Tween PunchScale(
        Transform transform,
        Vector3 punch,
        float seconds,
        float vibrato = DEFAULT_VIBRATO,
        float elasticity = 1
    ) => Oscillate(PunchInterpolator.INSTANCE, transform, _addScale, punch, seconds, vibrato, elasticity);

    /// <summary>Shakes the transform's position with decreasing strength.</summary>
    /// <param name="vibrato">Swings per second.</param>
    public static Tween ShakePosition(Transform transform, Vector3 strength, float seconds, float vibrato = DEFAULT_VIBRATO) =>
        Oscillate(
            ShakeInterpolator.INSTANCE,
            transform,
            _addPosition,
            strength,
            seconds,
            vibrato,
            RandomSource.Gameplay.Range(0, ushort.MaxValue)
        );

    public static Tween ShakeRotation(Transform transform, Vector3 degrees, float seconds, float vibrato = DEFAULT_VIBRATO) =>
        Oscillate(
            ShakeInterpolator.INSTANCE,
            transform,
            _addRotation,
            degrees,
            seconds,
            vibrato,
            RandomSource.Gameplay.Range(0, ushort.MaxValue)
        );

    internal static bool IsAdditiveRotation(ValueTween tween) => tween.Setter == (Delegate)_addRotation;

    static Tween Oscillate(
        TweenInterpolator interpolator,
        Transform transform,
        Delegate setter,
        Vector3 strength,
        float seconds,
        float vibrato,
        float extraParameter
    )
    {
        var tween = Start(interpolator, transform, setter, Pack(strength), seconds).Target(transform).Ease(Engine.Ease.Linear);
        ((ValueTween)tween.State!).Parameters = new Vector4(vibrato, extraParameter, 0, 0);
        return tween;
    }
}
