using Vorlix;
using Vorlix.InteractionSystem;
using Vorlix.Locomotion;

/// <summary>
/// Takes what a hand holds along when the player's space is moved or turned all at once: he goes to another place, or a stick turns
/// him. Otherwise it would fly after the hand through all that is in between, or fall. What is fixed to its place is let go.
/// </summary>
[Order(Order.HANDS)]
internal sealed class Luggage : Component
{
    VXInteractorHand _hand = null!;
    Pose? _space;

    protected override void OnCreate() => _hand = Object.Get<VXInteractorHand>()!;

    protected override void OnEnable() => VXTeleportManager.OnTeleportStart.AddCallback(LeaveFixtures);

    protected override void OnDisable() => VXTeleportManager.OnTeleportStart.RemoveCallback(LeaveFixtures);

    protected override void OnLate()
    {
        var volume = VXCameraRig.instance.GetTrackingVolume();
        var space = new Pose(volume.Position, volume.Rotation);
        if (_space is { } before && before != space && _hand.GetSelectedInteractiveObject() is VXPhysicsInteractiveObject held)
            held.ComeAlong(before, space);

        _space = space;
    }

    void LeaveFixtures(VXTeleportPoint? from, VXTeleportPoint to)
    {
        if (_hand.GetSelectedInteractiveObject() is not (null or VXPhysicsInteractiveObject))
            _hand.ForceDeselect();
    }
}
