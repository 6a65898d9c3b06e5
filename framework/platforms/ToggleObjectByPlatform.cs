/// <summary>Deactivates objects on the listed headsets.</summary>
internal sealed class ToggleObjectByPlatform : Component
{
    internal IReadOnlyList<VRHeadset> _headsets = [];

    /// <summary>Deactivates the objects on all headsets that are not listed instead.</summary>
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
