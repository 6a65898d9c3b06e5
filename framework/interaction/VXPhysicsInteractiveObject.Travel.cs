namespace Vorlix.InteractionSystem;

internal partial class VXPhysicsInteractiveObject
{
    /// <summary>The player has been moved, and it goes where he goes. Nobody has thrown it there.</summary>
    public void ComeAlong(Pose before, Pose now)
    {
        if (!HasAttachedInteractor())
            return;

        var turn = Quaternion.Normalize(now.Rotation * Quaternion.Conjugate(before.Rotation));
        if (!physicsOptions.collideWithStaticGeoWhileHeld)
        {
            // It hangs on the hand and is there already.
            (_lastPosition, _lastRotation) = (now.ToOuter(before.ToInner(_lastPosition)), Quaternion.Normalize(turn * _lastRotation));
            return;
        }

        var (velocity, spin) = (Rigidbody.velocity, Rigidbody.angularVelocity);
        var place = now.ToOuter(before.ToInner(new Pose(Transform.Position, Transform.Rotation)));
        Transform.SetPose(place.Position, place.Rotation);
        Transform.MarkJump();
        (Rigidbody.velocity, Rigidbody.angularVelocity) = (Vector3.Transform(velocity, turn), Vector3.Transform(spin, turn));
    }
}
