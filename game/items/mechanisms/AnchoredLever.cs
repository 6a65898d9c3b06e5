/// <summary>A mechanism that rotates about its pivot, following the hand's position.</summary>
internal sealed class AnchoredLever : AnchoredRotator
{
    protected override void SetMoveType() => MoveType = MovementType.Lever;

    protected override IEnumerator InteractionLoop() => FollowHandPosition(GetChange);

    /// <summary>Signed angle in degrees between two points, about the lever's axis and pivot.</summary>
    float GetChange(Vector3 from, Vector3 to)
    {
        var (pivot, axis) = (MovementTransform.Position, _Movement.GetWorldAxis(MovementTransform));
        return Vectors.SignedAngle(Vectors.ProjectOnPlane(from - pivot, axis), Vectors.ProjectOnPlane(to - pivot, axis), axis);
    }
}
