namespace Engine;

/// <summary>
/// A teleport point. It is on the same object as the <see cref="Outlook"/> to which a desktop player is turned on arrival, or above it.
/// </summary>
public interface ITeleportTarget
{
    /// <summary>Whether one hop leads here from another teleport point.</summary>
    bool IsReachableFrom(SceneObject point);
}
