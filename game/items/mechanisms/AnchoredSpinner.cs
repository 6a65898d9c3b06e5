/// <summary>A mechanism that rotates with the twist of the hand: a dial, a valve.</summary>
internal sealed class AnchoredSpinner : AnchoredRotator
{
    /// <summary>The hand's last rotation, in the space of the spinner's parent.</summary>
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
            var handRot = Quaternion.Slerp(
                _lastHandRot,
                Quaternion.Conjugate(AnchorRotation) * hand.Transform.Rotation,
                _moveSpeedMultiplier
            );
            ApplyHandMovement(GetChange(AnchorRotation * _lastHandRot, AnchorRotation * handRot));
            _lastHandRot = handRot;
            yield return VXYielders.EndOfFrame;
        }
    }

    /// <summary>The component of the hand's rotation about the spinner's axis, in degrees.</summary>
    float GetChange(Quaternion from, Quaternion to)
    {
        var (axis, degrees) = Rotations.ToAxisAngle(to * Quaternion.Conjugate(from));
        return Vector3.Dot(axis, _Movement.GetWorldAxis(MovementTransform)) * degrees;
    }
}
