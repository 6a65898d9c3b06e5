/*
 * Finds the interactive object on its own scene object once, at creation, and connects three
 * channels to the public methods each time it is enabled. Those methods keep no state here: each
 * passes its change straight to the interactive object. Without such an object, the component logs
 * an error and destroys itself.
 */
namespace Vorlix.Locomotion;

/// <summary>Replaces, clears or resets an item's banned retrieval points when its channels are raised.</summary>
internal sealed class BannedRetrievalPointOverride : Component
{
    /// <summary>
    /// While this is left empty, SetOverrides passes an empty list, just as ClearOverrides does.
    /// </summary>
    internal IReadOnlyList<VXTeleportPointData> _newBannedPoints = [];
    internal readonly Listeners _listeners = new();

    VXPhysicsInteractiveObject? _interactiveObject;

    public void SetOverrides() => _interactiveObject?.SetBannedRetrievalPoints(_newBannedPoints);

    public void ClearOverrides() => _interactiveObject?.SetBannedRetrievalPoints([]);

    public void ResetOverridesToDefault() => _interactiveObject?.ResetBannedRetrievalPoints();

    protected override void OnCreate()
    {
        _interactiveObject = Object.Get<VXPhysicsInteractiveObject>();
        if (_interactiveObject is not null)
            return;

        Log.Error("BannedRetrievalPointOverride could not find a PhysicsInteractiveObject on " + Object.Name, this);
        Destroy();
    }

    protected override void OnEnable()
    {
        Hear(_listeners.SetOverrides, SetOverrides);
        Hear(_listeners.ClearOverrides, ClearOverrides);
        Hear(_listeners.ResetOverridesToDefault, ResetOverridesToDefault);
    }

    internal sealed class Listeners
    {
        public BasicEventData? SetOverrides,
            ClearOverrides,
            ResetOverridesToDefault;
    }
}
