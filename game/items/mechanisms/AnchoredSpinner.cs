using Vorlix;

/// <summary>A dial, a valve: turns as the hand that holds it twists.</summary>
internal sealed class AnchoredSpinner : AnchoredRotator
{
    /// <summary>Seen from what the spinner is fixed in.</summary>
    Quaternion _lastHandRot;

    Quaternion AnchorRotation => MovementTransform.Parent?.Rotation ?? Quaternion.Identity;

    protected override void SetMoveType() => MoveType = MovementType.Spinner;

    protected override IEnumerator InteractionLoop()
    {
        if (GetInteractor() is { } interactor)
            _lastHandRot = Quaternion.Conjugate(AnchorRotation) * interactor.Transform.Rotation;

        yield return VXYielders.EndOfFrame;
        while (GetInteractor() is { } hand)
        {
            var handRot = Quaternion.Slerp(_lastHandRot, Quaternion.Conjugate(AnchorRotation) * hand.Transform.Rotation, _moveSpeedMultiplier);
            ApplyHandMovement(GetChange(AnchorRotation * _lastHandRot, AnchorRotation * handRot));
            _lastHandRot = handRot;
            yield return VXYielders.EndOfFrame;
        }
    }

    /// <summary>The part of the hand's turn that goes about the axis.</summary>
    float GetChange(Quaternion from, Quaternion to)
    {
        var (axis, degrees) = Rotations.ToAxisAngle(to * Quaternion.Conjugate(from));
        return Vector3.Dot(axis, _Movement.GetWorldAxis(MovementTransform)) * degrees;
    }
}
