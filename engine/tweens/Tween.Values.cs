namespace Engine;

public readonly partial struct Tween
{
    static readonly Action<Action<float>, float> _set = static (set, value) => set(value);
    static readonly Action<Action<Vector3>, Vector3> _setVector = static (set, value) => set(value);
    static readonly Action<Action<Color>, Color> _setColor = static (set, value) => set(value);

    public static Tween Value(float from, float to, float seconds, Action<float> set) =>
        Start(FloatKind<Action<float>>.INSTANCE, set, _set, Pack(to), seconds, Pack(from));

    public static Tween Value(Vector3 from, Vector3 to, float seconds, Action<Vector3> set) =>
        Start(VectorKind<Action<Vector3>>.INSTANCE, set, _setVector, Pack(to), seconds, Pack(from));

    public static Tween Value(Color from, Color to, float seconds, Action<Color> set) =>
        Start(ColorKind<Action<Color>>.INSTANCE, set, _setColor, to.ToVector(), seconds, from.ToVector());

    /// <summary>
    /// A value that belongs to something, from what it is when the tween begins. Its owner is the tween's target.
    /// With static operations it leaves no garbage:
    /// <code>Tween.Of(lamp, static lamp => lamp.Intensity, static (lamp, value) => lamp.Intensity = value, 2, 0.5f)</code>
    /// </summary>
    public static Tween Of<T>(T owner, Func<T, float> read, Action<T, float> write, float to, float seconds) where T : class =>
        Start(FloatKind<T>.INSTANCE, owner, write, Pack(to), seconds, reader: read).On(owner);

    public static Tween Of<T>(T owner, Func<T, Vector3> read, Action<T, Vector3> write, Vector3 to, float seconds) where T : class =>
        Start(VectorKind<T>.INSTANCE, owner, write, Pack(to), seconds, reader: read).On(owner);

    public static Tween Of<T>(T owner, Func<T, Color> read, Action<T, Color> write, Color to, float seconds) where T : class =>
        Start(ColorKind<T>.INSTANCE, owner, write, to.ToVector(), seconds, reader: read).On(owner);

    /// <summary>Turns the shortest way.</summary>
    public static Tween Of<T>(T owner, Func<T, Quaternion> read, Action<T, Quaternion> write, Quaternion to, float seconds) where T : class =>
        Start(RotationKind<T>.INSTANCE, owner, write, RotationKind<T>.Pack(to), seconds, reader: read).On(owner);

    static Tween Start(TweenKind kind, object subject, Delegate? writer, Vector4 to, float seconds, Vector4 from = default, Delegate? reader = null)
    {
        var motion = Run.Get<Tweens>().NewMotion();
        motion.Kind = kind;
        motion.Subject = subject;
        motion.Reader = reader;
        motion.Writer = writer;
        motion.From = from;
        motion.To = to;
        motion.Length = seconds;
        return new Tween(motion);
    }

    static Vector4 Pack(float value) => new(value, 0, 0, 0);

    static Vector4 Pack(Vector3 value) => new(value, 0);
}
