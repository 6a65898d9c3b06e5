using Vorlix;
using Vorlix.InteractionSystem;
using Vorlix.Locomotion;

/// <summary>
/// Moves the held item along when the tracking space jumps, on a teleport or a stick turn. Otherwise the item would chase the
/// hand through everything in between, or drop. Fixtures are released on a teleport.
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
