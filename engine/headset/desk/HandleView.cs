namespace Engine;

/// <summary>On a handle that moves something elsewhere: while the mouse works the handle, the head turns to keep that in view.</summary>
public sealed class HandleView(Transform subject) : Component
{
    public Transform Subject => subject;

    /// <summary>For a handle that is pulled in one sweep: mouse motion that overshoots its stop doesn't turn the head.</summary>
    public bool AbsorbsOvershoot { get; init; }
}
