/// <summary>A mechanism that slides along an axis. It follows the hand regardless of the axis's sign.</summary>
internal sealed class AnchoredSlider : AnchoredInteractiveObject
{
    protected override void SetMoveType() => MoveType = MovementType.Slider;

    protected override IEnumerator InteractionLoop() => FollowHandPosition(GetChange);

    protected override void DoMovement(float movementChange) =>
        MovementTransform.LocalPosition += movementChange * _Movement.GetPositiveLocalAxis();

    float GetChange(Vector3 from, Vector3 to)
    {
        var localDelta = MovementTransform.VectorToLocal(Vectors.Project(to - from, _Movement.GetWorldAxis(MovementTransform)));
        return localDelta.X + localDelta.Y + localDelta.Z;
    }
}
