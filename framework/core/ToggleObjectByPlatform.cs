using Vorlix;

/// <summary>Switches things off that some headsets can't cope with.</summary>
internal sealed class ToggleObjectByPlatform : Component
{
    internal IReadOnlyList<VRHeadset> _headsets = [];

    /// <summary>Switches them off on all other headsets instead.</summary>
    internal bool _invertSelection;

    internal IReadOnlyList<SceneObject> _objectsToDisable = [];

    protected override void OnCreate()
    {
        if (_headsets.Contains(VXCore.GetActiveHeadset()) == _invertSelection)
        {
            Destroy();
            return;
        }

        foreach (var target in _objectsToDisable)
            target.ActiveSelf = false;
    }
}
