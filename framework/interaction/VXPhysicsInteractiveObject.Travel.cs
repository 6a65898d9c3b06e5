namespace Vorlix.InteractionSystem;

internal partial class VXPhysicsInteractiveObject
{
    /// <summary>Carries a held item along when the player is moved, without counting the jump as throw velocity.</summary>
    public void MoveWithPlayer(Pose before, Pose after)
    {
        if (!HasAttachedInteractor())
            return;

        var rotationDelta = Quaternion.Normalize(after.Rotation * Quaternion.Conjugate(before.Rotation));
        if (!physicsOptions.collideWithStaticGeoWhileHeld)
        {
            // The item is parented to the hand and has already moved.
            _lastPosition = after.ToParent(before.ToLocal(_lastPosition));
            _lastRotation = Quaternion.Normalize(rotationDelta * _lastRotation);
            return;
        }

        var (velocity, angularVelocity) = (Rigidbody.velocity, Rigidbody.angularVelocity);
        var pose = after.ToParent(before.ToLocal(new Pose(Transform.Position, Transform.Rotation)));
        Transform.SetPose(pose.Position, pose.Rotation);
        Transform.MarkTeleport();
        (Rigidbody.velocity, Rigidbody.angularVelocity) = (
            Vector3.Transform(velocity, rotationDelta),
            Vector3.Transform(angularVelocity, rotationDelta)
        );
    }
}
