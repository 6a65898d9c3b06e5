namespace Engine;

/// <summary>A teleport point, beside the <see cref="Outlook"/> that the desk turns the player to.</summary>
public interface ITeleportTarget
{
    /// <summary>Whether one hop leads here from another teleport point.</summary>
    bool IsReachableFrom(SceneObject point);
}
