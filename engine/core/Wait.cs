namespace Engine;

/// <summary>
/// A yield instruction for routines, which can also yield null (one frame), a routine, an iterator or any <see cref="IWaitable"/>.
/// A wait is immutable, so many routines can share one instance.
/// </summary>
public sealed class Wait
{
    internal enum Kind
    {
        Frame,
        Seconds,
        RealSeconds,
        Step,
        EndOfFrame,
    }

    Wait(Kind kind, float duration = 0) => (WaitKind, Duration) = (kind, duration);

    /// <summary>Waits until the next physics step has run.</summary>
    public static readonly Wait STEP = new(Kind.Step);

    /// <summary>Waits until the end of the frame, whether or not it is rendered.</summary>
    public static readonly Wait END_OF_FRAME = new(Kind.EndOfFrame);

    internal Kind WaitKind { get; }
    internal float Duration { get; }

    /// <summary>Waits in scaled time, so it doesn't advance during a pause.</summary>
    public static Wait Seconds(float seconds) => new(Kind.Seconds, seconds);

    public static Wait RealSeconds(float seconds) => new(Kind.RealSeconds, seconds);
}

/// <summary>An operation that a routine can yield to wait for: a tween, a sound, a scene load.</summary>
public interface IWaitable
{
    /// <summary>True once the operation has completed or was stopped early, so that no routine waits for ever.</summary>
    bool IsOver { get; }
}
