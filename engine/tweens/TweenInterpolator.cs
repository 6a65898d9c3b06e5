namespace Engine;

/// <summary>Reads, interpolates and writes one type of tweened value, packed into a Vector4.</summary>
internal abstract class TweenInterpolator
{
    /// <summary>The start value: from the tween's getter, or its From value if it has none.</summary>
    public abstract Vector4 Read(ValueTween tween);

    public abstract void Write(ValueTween tween, Vector4 value);

    // This form of lerp is exact at both ends.
    public virtual Vector4 Interpolate(ValueTween tween, float progress) => tween.Start * (1 - progress) + tween.Goal * progress;

    public virtual float Distance(ValueTween tween) => (tween.Goal - tween.Start).Length();

    /// <summary>Shifts start and goal so that the next loop begins where this one ended.</summary>
    public virtual void IncrementLoop(ValueTween tween)
    {
        var nextGoal = tween.Goal + tween.Goal - tween.Start;
        tween.Start = tween.Goal;
        tween.Goal = nextGoal;
    }

    public virtual void OnKilled(ValueTween tween) { }
}

internal sealed class FloatInterpolator<T> : TweenInterpolator
    where T : class
{
    public static readonly FloatInterpolator<T> INSTANCE = new();

    public override Vector4 Read(ValueTween tween) =>
        tween.Getter is Func<T, float> getter ? new Vector4(getter((T)tween.Subject), 0, 0, 0) : tween.From;

    public override void Write(ValueTween tween, Vector4 value) => ((Action<T, float>)tween.Setter!)((T)tween.Subject, value.X);
}

internal sealed class VectorInterpolator<T> : TweenInterpolator
    where T : class
{
    public static readonly VectorInterpolator<T> INSTANCE = new();

    public override Vector4 Read(ValueTween tween) =>
        tween.Getter is Func<T, Vector3> getter ? new Vector4(getter((T)tween.Subject), 0) : tween.From;

    public override void Write(ValueTween tween, Vector4 value) => ((Action<T, Vector3>)tween.Setter!)((T)tween.Subject, value.AsVector3());
}

internal sealed class ColorInterpolator<T> : TweenInterpolator
    where T : class
{
    public static readonly ColorInterpolator<T> INSTANCE = new();

    public override Vector4 Read(ValueTween tween) =>
        tween.Getter is Func<T, Color> getter ? getter((T)tween.Subject).ToVector() : tween.From;

    public override void Write(ValueTween tween, Vector4 value) =>
        ((Action<T, Color>)tween.Setter!)((T)tween.Subject, Color.FromVector(value));
}

/// <summary>Rotates along the shortest arc. Distances are degrees.</summary>
internal sealed class RotationInterpolator<T> : TweenInterpolator
    where T : class
{
    public static readonly RotationInterpolator<T> INSTANCE = new();

    public static Vector4 Pack(Quaternion rotation) => new(rotation.X, rotation.Y, rotation.Z, rotation.W);

    /// <summary>Also stores the rotation from start to goal, so that incremental loops of a half turn keep their direction.</summary>
    public override Vector4 Read(ValueTween tween)
    {
        var start = ((Func<T, Quaternion>)tween.Getter!)((T)tween.Subject);
        tween.Parameters = new Vector4(Rotations.ToRotationVector(Quaternion.Conjugate(start) * Unpack(tween.To)), 0);
        return Pack(start);
    }

    public override void Write(ValueTween tween, Vector4 value) => ((Action<T, Quaternion>)tween.Setter!)((T)tween.Subject, Unpack(value));

    public override Vector4 Interpolate(ValueTween tween, float progress) =>
        progress switch
        {
            0 => tween.Start,
            1 => tween.Goal,
            _ => Rotated(tween, tween.Start, progress),
        };

    public override float Distance(ValueTween tween) => tween.Parameters.Length();

    public override void IncrementLoop(ValueTween tween)
    {
        tween.Start = tween.Goal;
        tween.Goal = Rotated(tween, tween.Goal, 1);
    }

    static Vector4 Rotated(ValueTween tween, Vector4 start, float progress) =>
        Pack(Quaternion.Normalize(Unpack(start) * Rotations.FromRotationVector(tween.Parameters.AsVector3() * progress)));

    static Quaternion Unpack(Vector4 value) => new(value.X, value.Y, value.Z, value.W);
}

/// <summary>Adds an offset to the current value, so that several tweens combine. The setter receives the total offset so far.</summary>
internal class AdditiveInterpolator : TweenInterpolator
{
    public static readonly AdditiveInterpolator INSTANCE = new();

    public override Vector4 Read(ValueTween tween) => Vector4.Zero;

    public override void Write(ValueTween tween, Vector4 value)
    {
        ((Action<ValueTween, Vector3>)tween.Setter!)(tween, value.AsVector3());
        tween.LastValue = value;
    }

    public override void IncrementLoop(ValueTween tween) => tween.LastValue -= tween.Goal;
}
