namespace Engine;

/// <summary>On a handle that moves something elsewhere: while the mouse works the handle, the head turns to keep that in view.</summary>
public sealed class HandleView(Transform subject) : Component
{
    public Transform Subject => subject;
}
