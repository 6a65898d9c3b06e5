/// <summary>Marks decoration that exists only within a range of quality levels. It must be active when its scene loads.</summary>
internal sealed class VXCullObject : Component
{
    internal VXSettings.VXQualityLevel lowestAllowed,
        highestAllowed;

    public void DestroyObject() => Object.Destroy();
}

/// <summary>Removes a new scene's <see cref="VXCullObject"/>s that the quality level doesn't allow.</summary>
internal sealed class VXCullingManager : VXGameManagerBase
{
    protected override void Initialize()
    {
        var quality = VXSettings.GetCurrentQualityLevel();
        foreach (var marked in Scenes.FindAll<VXCullObject>())
        {
            if (quality < marked.lowestAllowed || quality > marked.highestAllowed)
                marked.DestroyObject();
        }
    }
}

/// <summary>
/// Sets the game's quality level. The display settings are those of a stand-alone headset, for which much decoration is left out.
/// </summary>
internal sealed class QualityLevelLoader : VXGameManagerBase
{
    internal required VXSettings.VXQualityLevel _level;

    protected override void Initialize() => VXSettings.SetQualityLevel(_level);
}
