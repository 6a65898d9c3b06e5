using Vorlix;

/// <summary>Slides along its rail. It always goes the way of the hand, whatever sign its axis has.</summary>
internal sealed class AnchoredSlider : AnchoredInteractiveObject
{
    Vector3 _lastHandPos;

    protected override void SetMoveType() => MoveType = MovementType.Slider;

    protected override IEnumerator InteractionLoop()
    {
        if (GetInteractor() is { } first)
            _lastHandPos = ToAnchor(first.Transform.Position);

        yield return VXYielders.EndOfFrame;
        while (GetInteractor() is { } hand)
        {
            var pushed = Vector3.Lerp(_lastHandPos, ToAnchor(hand.Transform.Position), _moveSpeedMultiplier);
            Follow(GetChange(FromAnchor(pushed) - FromAnchor(_lastHandPos)));
            _lastHandPos = pushed;
            yield return VXYielders.EndOfFrame;
        }
    }

    protected override void DoMovement(float movementChange) => MovementTransform.LocalPosition += movementChange * _Movement.GetPositiveLocalAxis();

    float GetChange(Vector3 way)
    {
        var along = MovementTransform.VectorToLocal(Vectors.Project(way, _Movement.GetWorldAxis(MovementTransform)));
        return along.X + along.Y + along.Z;
    }
}
