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
    Pose? _lastTrackingPose;

    protected override void OnCreate() => _hand = Object.Get<VXInteractorHand>()!;

    protected override void OnEnable() => VXTeleportManager.OnTeleportStart.AddCallback(ReleaseFixtures);

    protected override void OnDisable() => VXTeleportManager.OnTeleportStart.RemoveCallback(ReleaseFixtures);

    protected override void OnLate()
    {
        var volume = VXCameraRig.instance.GetTrackingVolume();
        var trackingPose = new Pose(volume.Position, volume.Rotation);
        if (_lastTrackingPose is { } before && before != trackingPose && _hand.GetSelectedInteractiveObject() is VXPhysicsInteractiveObject held)
            held.MoveWithPlayer(before, trackingPose);

        _lastTrackingPose = trackingPose;
    }

    void ReleaseFixtures(VXTeleportPoint? from, VXTeleportPoint to)
    {
        if (_hand.GetSelectedInteractiveObject() is not (null or VXPhysicsInteractiveObject))
            _hand.ForceDeselect();
    }
}
