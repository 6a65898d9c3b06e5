using Vorlix;

/// <summary>A dial, a valve: turns as the hand that holds it twists.</summary>
internal sealed class AnchoredSpinner : AnchoredRotator
{
    /// <summary>Seen from what the spinner is fixed in.</summary>
    Quaternion _lastHandRot;

    Quaternion Anchor => MovementTransform.Parent?.Rotation ?? Quaternion.Identity;

    protected override void SetMoveType() => MoveType = MovementType.Spinner;

    protected override IEnumerator InteractionLoop()
    {
        if (GetInteractor() is { } first)
            _lastHandRot = Quaternion.Conjugate(Anchor) * first.Transform.Rotation;

        yield return VXYielders.EndOfFrame;
        while (GetInteractor() is { } hand)
        {
            var twisted = Quaternion.Slerp(_lastHandRot, Quaternion.Conjugate(Anchor) * hand.Transform.Rotation, _moveSpeedMultiplier);
            Follow(GetChange(Anchor * _lastHandRot, Anchor * twisted));
            _lastHandRot = twisted;
            yield return VXYielders.EndOfFrame;
        }
    }

    /// <summary>The part of the hand's turn that goes about the axis.</summary>
    float GetChange(Quaternion last, Quaternion twisted)
    {
        var (axis, degrees) = Rotations.ToAxisAngle(twisted * Quaternion.Conjugate(last));
        return Vector3.Dot(axis, _Movement.GetWorldAxis(MovementTransform)) * degrees;
    }
}
