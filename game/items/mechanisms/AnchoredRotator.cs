/// <summary>A mechanism that turns. Its amount is in degrees.</summary>
internal abstract class AnchoredRotator : AnchoredInteractiveObject
{
    /// <summary>After a whole turn it begins anew, unless it only counts changes.</summary>
    public override float SetCurrentMovementAmount(float value)
    {
        // The remainder keeps its sign, whatever that of the factor.
        if (!_moveValuesAreDelta)
            value %= 360 / _scalingFactor;

        return base.SetCurrentMovementAmount(value);
    }

    protected override void DoMovement(float movementChange) =>
        MovementTransform.LocalRotation = Quaternion.Normalize(MovementTransform.LocalRotation * Rotations.AxisAngle(_Movement.GetLocalAxis(), movementChange));
}
