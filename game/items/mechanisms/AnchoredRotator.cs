/// <summary>A rotating mechanism. Its movement amount is in degrees.</summary>
internal abstract class AnchoredRotator : AnchoredInteractiveObject
{
    /// <summary>Wraps the amount after a full turn, unless the mechanism reports deltas.</summary>
    public override float SetCurrentMovementAmount(float value)
    {
        // The remainder keeps the value's sign, whatever the sign of the scaling factor.
        if (!_moveValuesAreDelta)
            value %= 360 / _scalingFactor;

        return base.SetCurrentMovementAmount(value);
    }

    protected override void DoMovement(float movementChange) =>
        MovementTransform.LocalRotation = Quaternion.Normalize(
            MovementTransform.LocalRotation * Rotations.AxisAngle(_Movement.GetLocalAxis(), movementChange)
        );
}
