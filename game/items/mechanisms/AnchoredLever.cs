/// <summary>Swings about its foot, after the hand that pulls it.</summary>
internal sealed class AnchoredLever : AnchoredRotator
{
    protected override void SetMoveType() => MoveType = MovementType.Lever;

    protected override IEnumerator InteractionLoop() => FollowHandPosition(GetChange);

    /// <summary>Degrees about the axis from one point to the other, as seen from the pivot.</summary>
    float GetChange(Vector3 from, Vector3 to)
    {
        var (pivot, axis) = (MovementTransform.Position, _Movement.GetWorldAxis(MovementTransform));
        return Vectors.SignedAngle(Vectors.ProjectOnPlane(from - pivot, axis), Vectors.ProjectOnPlane(to - pivot, axis), axis);
    }
}
