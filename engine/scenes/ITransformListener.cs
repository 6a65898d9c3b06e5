namespace Engine;

/// <summary>
/// Has to know at once that an object moves, and not only when it looks. It is told once, and again only after somebody has read
/// where the object is.
/// </summary>
internal interface ITransformListener
{
    /// <summary>The world pose, the layer or the parent has changed. Only note it: the change may be half done.</summary>
    void OnTransformChanged();
}
