namespace Engine;

/// <summary>
/// What a routine can yield to wait for, next to null (a frame), another routine or its steps, and any <see cref="IWaitable"/>.
/// A wait keeps nothing of who waits, so one instance may serve many routines at once.
/// </summary>
public sealed class Wait
{
    internal enum Kind { Frame, Seconds, RealSeconds, Step, EndOfFrame }

    Wait(Kind kind, float duration = 0) => (WaitKind, Duration) = (kind, duration);

    /// <summary>Until the next physics step has run.</summary>
    public static readonly Wait STEP = new(Kind.Step);

    /// <summary>Until this frame is drawn, or would be.</summary>
    public static readonly Wait END_OF_FRAME = new(Kind.EndOfFrame);

    internal Kind WaitKind { get; }
    internal float Duration { get; }

    /// <summary>Scaled seconds: they stand still with time.</summary>
    public static Wait Seconds(float seconds) => new(Kind.Seconds, seconds);

    public static Wait RealSeconds(float seconds) => new(Kind.RealSeconds, seconds);
}

/// <summary>Something with an end that a routine can wait for: a tween, a sound, a scene on its way.</summary>
public interface IWaitable
{
    /// <summary>Also true when it was stopped before its end: nobody waits for ever.</summary>
    bool IsOver { get; }
}
