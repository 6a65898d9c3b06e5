using Vorlix;

/// <summary>Swings about its foot, after the hand that pulls it.</summary>
internal sealed class AnchoredLever : AnchoredRotator
{
    Vector3 _lastHandPos;

    protected override void SetMoveType() => MoveType = MovementType.Lever;

    protected override IEnumerator InteractionLoop()
    {
        if (GetInteractor() is { } first)
            _lastHandPos = ToAnchor(first.Transform.Position);

        yield return VXYielders.EndOfFrame;
        while (GetInteractor() is { } hand)
        {
            var pulled = Vector3.Lerp(_lastHandPos, ToAnchor(hand.Transform.Position), _moveSpeedMultiplier);
            Follow(GetChange(FromAnchor(_lastHandPos), FromAnchor(pulled)));
            _lastHandPos = pulled;
            yield return VXYielders.EndOfFrame;
        }
    }

    /// <summary>Degrees about the axis from one point to the other, as seen from the pivot.</summary>
    float GetChange(Vector3 last, Vector3 pulled)
    {
        var (pivot, axis) = (MovementTransform.Position, _Movement.GetWorldAxis(MovementTransform));
        return Vectors.SignedAngle(Vectors.ProjectOnPlane(last - pivot, axis), Vectors.ProjectOnPlane(pulled - pivot, axis), axis);
    }
}
