namespace Engine;

/// <summary>
/// For a handle that moves something elsewhere. While the mouse or its wheel works the handle, the head turns to keep the subject
/// in view, and back once the handle is let go.
/// </summary>
public sealed class HandleView(Transform subject) : Component
{
    public Transform Subject => subject;

    /// <summary>
    /// For a handle that is pulled in one sweep: even if the game takes the handle away at its stop,
    /// the rest of the pull doesn't turn the head.
    /// </summary>
    public bool AbsorbsOvershoot { get; init; }
}
