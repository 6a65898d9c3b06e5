/// <summary>Slides along its rail. It always goes the way of the hand, whatever sign its axis has.</summary>
internal sealed class AnchoredSlider : AnchoredInteractiveObject
{
    protected override void SetMoveType() => MoveType = MovementType.Slider;

    protected override IEnumerator InteractionLoop() => FollowPlaces(GetChange);

    protected override void DoMovement(float movementChange) => MovementTransform.LocalPosition += movementChange * _Movement.GetPositiveLocalAxis();

    float GetChange(Vector3 last, Vector3 pushed)
    {
        var along = MovementTransform.VectorToLocal(Vectors.Project(pushed - last, _Movement.GetWorldAxis(MovementTransform)));
        return along.X + along.Y + along.Z;
    }
}
