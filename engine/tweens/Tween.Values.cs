/*
 * Creates tweens that animate a float, vector, color or rotation by calling delegates. Each public
 * method picks the interpolator for its value type, packs the end value into a Vector4 and hands
 * over to Start, which fills a state from the TweenManager. The interpolator later casts the
 * stored subject and delegates back to their types, so all three must agree on the same T. Value
 * takes its start from the caller, while Of reads it through a getter.
 */
namespace Engine;

public readonly partial struct Tween
{
    /// <summary>
    /// The callback itself is the tween's subject. This shared delegate gives it the
    /// subject-and-value shape that FloatInterpolator casts the setter to, without a closure for
    /// each tween.
    /// </summary>
    static readonly Action<Action<float>, float> _set = static (set, value) => set(value);
    static readonly Action<Action<Vector3>, Vector3> _setVector = static (set, value) => set(value);
    static readonly Action<Action<Color>, Color> _setColor = static (set, value) => set(value);

    public static Tween Value(float from, float to, float seconds, Action<float> set) =>
        Start(FloatInterpolator<Action<float>>.INSTANCE, set, _set, Pack(to), seconds, Pack(from));

    public static Tween Value(Vector3 from, Vector3 to, float seconds, Action<Vector3> set) =>
        Start(VectorInterpolator<Action<Vector3>>.INSTANCE, set, _setVector, Pack(to), seconds, Pack(from));

    public static Tween Value(Color from, Color to, float seconds, Action<Color> set) =>
        Start(ColorInterpolator<Action<Color>>.INSTANCE, set, _setColor, to.ToVector(), seconds, from.ToVector());

    /// <summary>
    /// Tweens a property from its value when the tween begins. The owner becomes the tween's target.
    /// With static lambdas it doesn't allocate:
    /// <code>Tween.Of(voice, static voice => voice.Pitch, static (voice, value) => voice.Pitch = value, 2, 0.5f)</code>
    /// </summary>
    public static Tween Of<T>(T owner, Func<T, float> getter, Action<T, float> setter, float to, float seconds)
        where T : class => Start(FloatInterpolator<T>.INSTANCE, owner, setter, Pack(to), seconds, getter: getter).Target(owner);

    public static Tween Of<T>(T owner, Func<T, Vector3> getter, Action<T, Vector3> setter, Vector3 to, float seconds)
        where T : class => Start(VectorInterpolator<T>.INSTANCE, owner, setter, Pack(to), seconds, getter: getter).Target(owner);

    public static Tween Of<T>(T owner, Func<T, Color> getter, Action<T, Color> setter, Color to, float seconds)
        where T : class => Start(ColorInterpolator<T>.INSTANCE, owner, setter, to.ToVector(), seconds, getter: getter).Target(owner);

    /// <summary>Tweens a rotation along the shortest arc.</summary>
    public static Tween Of<T>(T owner, Func<T, Quaternion> getter, Action<T, Quaternion> setter, Quaternion to, float seconds)
        where T : class =>
        Start(RotationInterpolator<T>.INSTANCE, owner, setter, RotationInterpolator<T>.Pack(to), seconds, getter: getter).Target(owner);

    /// <summary>Fades all that a canvas group holds.</summary>
    public static Tween Alpha(CanvasGroup group, float to, float seconds) =>
        Of(group, static group => group.Alpha, static (group, alpha) => group.Alpha = alpha, to, seconds);

    public static Tween Intensity(Light light, float to, float seconds) =>
        Of(light, static light => light.Intensity, static (light, value) => light.Intensity = value, to, seconds);

    /// <summary>
    /// The from value counts only without a getter of the interpolator's type, since Read prefers
    /// the getter. A null setter suits only interpolators that don't write through it, as Path
    /// passes.
    /// </summary>
    static Tween Start(
        TweenInterpolator interpolator,
        object subject,
        Delegate? setter,
        Vector4 to,
        float seconds,
        Vector4 from = default,
        Delegate? getter = null
    )
    {
        var tween = Run.Get<TweenManager>().NewValueTween();
        tween.Interpolator = interpolator;
        tween.Subject = subject;
        tween.Getter = getter;
        tween.Setter = setter;
        tween.From = from;
        tween.To = to;
        // Seconds by default; SpeedBased makes the same number a speed.
        tween.DurationOrSpeed = seconds;
        // The handle copies the state's generation, and stops acting on the state once that
        // changes.
        return new Tween(tween);
    }

    /// <summary>
    /// Unused components stay zero so that they add nothing to Distance: from 2 to 5 gives a length
    /// of 3.
    /// </summary>
    static Vector4 Pack(float value) => new(value, 0, 0, 0);

    static Vector4 Pack(Vector3 value) => new(value, 0);
}
