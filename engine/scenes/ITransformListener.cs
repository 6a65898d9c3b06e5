namespace Engine;

/// <summary>
/// Gets notified as soon as a transform changes, in place of polling. After one notification the next comes only once the
/// world pose has been read.
/// </summary>
internal interface ITransformListener
{
    /// <summary>The world pose, layer or parent has changed. Only set a dirty flag: the change may still be in progress.</summary>
    void OnTransformChanged();
}
