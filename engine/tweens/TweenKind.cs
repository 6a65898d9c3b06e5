namespace Engine;

/// <summary>What tweens have to know of a kind of value: every one fits into four numbers.</summary>
internal abstract class TweenKind
{
    /// <summary>Where it sets out from: what the motion's reader finds, or what it was told.</summary>
    public abstract Vector4 Read(Motion motion);

    public abstract void Write(Motion motion, Vector4 value);

    // Written so that both ends come out exactly.
    public virtual Vector4 Blend(Motion motion, float way) => motion.Start * (1 - way) + motion.Goal * way;

    public virtual float Distance(Motion motion) => (motion.Goal - motion.Start).Length();

    /// <summary>The next loop sets out from where this one ended.</summary>
    public virtual void Continue(Motion motion) => (motion.Start, motion.Goal) = (motion.Goal, motion.Goal + motion.Goal - motion.Start);

    public virtual void TakeBack(Motion motion) { }
}

internal sealed class FloatKind<T> : TweenKind where T : class
{
    public static readonly FloatKind<T> INSTANCE = new();

    public override Vector4 Read(Motion motion) =>
        motion.Reader is Func<T, float> read ? new Vector4(read((T)motion.Subject), 0, 0, 0) : motion.From;

    public override void Write(Motion motion, Vector4 value) => ((Action<T, float>)motion.Writer!)((T)motion.Subject, value.X);
}

internal sealed class VectorKind<T> : TweenKind where T : class
{
    public static readonly VectorKind<T> INSTANCE = new();

    public override Vector4 Read(Motion motion) =>
        motion.Reader is Func<T, Vector3> read ? new Vector4(read((T)motion.Subject), 0) : motion.From;

    public override void Write(Motion motion, Vector4 value) => ((Action<T, Vector3>)motion.Writer!)((T)motion.Subject, value.AsVector3());
}

internal sealed class ColorKind<T> : TweenKind where T : class
{
    public static readonly ColorKind<T> INSTANCE = new();

    public override Vector4 Read(Motion motion) =>
        motion.Reader is Func<T, Color> read ? read((T)motion.Subject).ToVector() : motion.From;

    public override void Write(Motion motion, Vector4 value) => ((Action<T, Color>)motion.Writer!)((T)motion.Subject, Color.FromVector(value));
}

/// <summary>Turns the shortest way. Distances are degrees.</summary>
internal sealed class RotationKind<T> : TweenKind where T : class
{
    public static readonly RotationKind<T> INSTANCE = new();

    public static Vector4 Pack(Quaternion rotation) => new(rotation.X, rotation.Y, rotation.Z, rotation.W);

    /// <summary>Also notes the turn from start to goal: after half a turn each further loop has to go round the same way.</summary>
    public override Vector4 Read(Motion motion)
    {
        var start = ((Func<T, Quaternion>)motion.Reader!)((T)motion.Subject);
        motion.Settings = new Vector4(Rotations.ToTurn(Quaternion.Conjugate(start) * Unpack(motion.To)), 0);
        return Pack(start);
    }

    public override void Write(Motion motion, Vector4 value) => ((Action<T, Quaternion>)motion.Writer!)((T)motion.Subject, Unpack(value));

    public override Vector4 Blend(Motion motion, float way) => way switch
    {
        0 => motion.Start,
        1 => motion.Goal,
        _ => Turned(motion, motion.Start, way),
    };

    public override float Distance(Motion motion) => motion.Settings.Length();

    public override void Continue(Motion motion) => (motion.Start, motion.Goal) = (motion.Goal, Turned(motion, motion.Goal, 1));

    static Vector4 Turned(Motion motion, Vector4 start, float way) =>
        Pack(Quaternion.Normalize(Unpack(start) * Rotations.Turn(motion.Settings.AsVector3() * way)));

    static Quaternion Unpack(Vector4 value) => new(value.X, value.Y, value.Z, value.W);
}

/// <summary>A change that is added to what is there, so that several go on at once. Its writer gets what shall stand there now in all.</summary>
internal class ChangeKind : TweenKind
{
    public static readonly ChangeKind INSTANCE = new();

    public override Vector4 Read(Motion motion) => Vector4.Zero;

    public override void Write(Motion motion, Vector4 value)
    {
        ((Action<Motion, Vector3>)motion.Writer!)(motion, value.AsVector3());
        motion.Shown = value;
    }

    public override void Continue(Motion motion) => motion.Shown -= motion.Goal;
}
