namespace Engine;

/// <summary>Changes add to what is there: several go on at once, also with what else moves the thing meanwhile.</summary>
public readonly partial struct Tween
{
    const float DEFAULT_VIBRATO = 10;

    static readonly Action<ValueTween, Vector3> _addPosition = static (tween, offset) =>
        ((Transform)tween.Subject).LocalPosition += offset - tween.LastValue.AsVector3();

    static readonly Action<ValueTween, Vector3> _addScale = static (tween, scale) =>
        ((Transform)tween.Subject).LocalScale += scale - tween.LastValue.AsVector3();

    // The order of turns matters: those that came later are taken off first and put on again, or nothing would come back to rest.
    static readonly Action<ValueTween, Vector3> _addRotation = static (tween, rotationVector) =>
    {
        var transform = (Transform)tween.Subject;
        var later = Run.Get<TweenManager>().RotationsAddedAfter(tween, transform);
        var change = Quaternion.Conjugate(Rotations.FromRotationVector(tween.LastValue.AsVector3()) * later) * Rotations.FromRotationVector(rotationVector) * later;
        transform.LocalRotation = Quaternion.Normalize(transform.LocalRotation * change);
    };

    /// <summary>Moves by so much within its parent.</summary>
    public static Tween MoveBy(Transform transform, Vector3 offset, float seconds) =>
        Start(AdditiveInterpolator.INSTANCE, transform, _addPosition, Pack(offset), seconds).Target(transform);

    /// <summary>Turns about one of its own axes, more than once round if told so.</summary>
    public static Tween RotateBy(Transform transform, Vector3 axis, float degrees, float seconds) =>
        Start(AdditiveInterpolator.INSTANCE, transform, _addRotation, Pack(axis.Normalized() * degrees), seconds).Target(transform);

    /// <summary>Knocks it out of its place, from where it swings back.</summary>
    /// <param name="vibrato">Swings a second.</param>
    /// <param name="elasticity">How far it swings to the other side, 0 to 1.</param>
    public static Tween PunchPosition(Transform transform, Vector3 punch, float seconds, float vibrato = DEFAULT_VIBRATO, float elasticity = 1) =>
        Oscillate(PunchInterpolator.INSTANCE, transform, _addPosition, punch, seconds, vibrato, elasticity);

    /// <summary>Knocks it about its own axes by so many degrees.</summary>
    public static Tween PunchRotation(Transform transform, Vector3 degrees, float seconds, float vibrato = DEFAULT_VIBRATO, float elasticity = 1) =>
        Oscillate(PunchInterpolator.INSTANCE, transform, _addRotation, degrees, seconds, vibrato, elasticity);

    public static Tween PunchScale(Transform transform, Vector3 punch, float seconds, float vibrato = DEFAULT_VIBRATO, float elasticity = 1) =>
        Oscillate(PunchInterpolator.INSTANCE, transform, _addScale, punch, seconds, vibrato, elasticity);

    /// <summary>Trembles about its place, less and less.</summary>
    /// <param name="vibrato">Swings a second.</param>
    public static Tween ShakePosition(Transform transform, Vector3 strength, float seconds, float vibrato = DEFAULT_VIBRATO) =>
        Oscillate(ShakeInterpolator.INSTANCE, transform, _addPosition, strength, seconds, vibrato, RandomSource.Gameplay.Range(0, ushort.MaxValue));

    public static Tween ShakeRotation(Transform transform, Vector3 degrees, float seconds, float vibrato = DEFAULT_VIBRATO) =>
        Oscillate(ShakeInterpolator.INSTANCE, transform, _addRotation, degrees, seconds, vibrato, RandomSource.Gameplay.Range(0, ushort.MaxValue));

    internal static bool IsAdditiveRotation(ValueTween tween) => tween.Setter == (Delegate)_addRotation;

    static Tween Oscillate(TweenInterpolator interpolator, Transform transform, Delegate setter, Vector3 strength, float seconds, float vibrato, float extraParameter)
    {
        var tween = Start(interpolator, transform, setter, Pack(strength), seconds).Target(transform).Ease(Engine.Ease.Linear);
        ((ValueTween)tween.State!).Parameters = new Vector4(vibrato, extraParameter, 0, 0);
        return tween;
    }
}
