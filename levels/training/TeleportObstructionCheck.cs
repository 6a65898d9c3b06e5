/*
 * Polls every 0.2 seconds for interactable colliders in a box above its object, and sets the
 * accessibility of the VXTeleportPoint on that same object from the answer.
 */
using Vorlix.Locomotion;

/// <summary>Blocks its teleport point while an item stands on it.</summary>
internal sealed class TeleportObstructionCheck : Component
{
    const float CHECK_INTERVAL = 0.2f;                 // seconds

    static readonly Vector3 _clearance = new(0.5f, 1.6f, 0.5f);

    /// <summary>
    /// One slot is enough, since the check only asks whether the count is zero.
    /// </summary>
    readonly Collider[] _overlaps = new Collider[1];
    [Opens] VXTeleportPoint _point = null!;
    uint _itemMask;

    protected override void OnCreate()
    {
        _point = Object.Get<VXTeleportPoint>()!;
        _itemMask = Layers.Mask(GameLayers.INTERACTABLE);
        CallEvery(UpdateAccessibility, CHECK_INTERVAL, initialDelay: 0);
    }

    void UpdateAccessibility()
    {
        // The box centre lies 0.05 + 1.6 / 2 = 0.85 above the object's position.
        var isFree = Space.FindInBox(Transform.Position + new Vector3(0, 0.05f + _clearance.Y / 2, 0), _clearance, Quaternion.Identity, _overlaps, _itemMask) == 0;
        _point.SetPointAccessibility(isFree ? VXTeleportPoint.Accessibility.Available : VXTeleportPoint.Accessibility.Blocked);
    }
}
