/// <summary>A connected object that moves its transform from the authored pose, within its own limits if it has any.</summary>
internal abstract class MovingConnectedObject : ConnectedObjectBase
{
    Pose? _startPose;

    /// <summary>
    /// The authored local pose. Read before the first movement, which a restore may bring before the object is first active.
    /// </summary>
    protected Pose StartPose => _startPose ??= new(Transform.LocalPosition, Transform.LocalRotation);

    protected override void OnCreate() => _ = StartPose;

    /// <param name="offset">Degrees about, or units along, the axis.</param>
    protected abstract void ApplyOffset(float offset);

    protected sealed override void DoConnectedBehaviorUsingMoveAmount(float trackedMoveAmount) =>
        ApplyOffset(_ConnectedData.Clamp(trackedMoveAmount));

    protected sealed override void DoConnectedBehaviorUsingNormalizedMoveAmount(float normalizedTrackedMoveAmount) =>
        ApplyOffset(
            (_ConnectedData.HasLimits ? _ConnectedData : _TrackedObjectMovementData).GetAbsoluteMovement(normalizedTrackedMoveAmount)
        );
}

internal sealed class RotatorConnectedObject : MovingConnectedObject
{
    protected override void ApplyOffset(float offset) =>
        Transform.LocalRotation = StartPose.Rotation * Rotations.AxisAngle(_ConnectedData.GetLocalAxis(), offset);
}

/// <summary>Slides along an axis of its parent.</summary>
internal sealed class SliderConnectedObject : MovingConnectedObject
{
    protected override void ApplyOffset(float offset) =>
        Transform.LocalPosition = StartPose.Position + offset * _ConnectedData.GetLocalAxis();
}

/// <summary>Writes its amount into a float property of its renderers.</summary>
internal class InstancedValueConnectedObject : ConnectedObjectBase
{
    internal required string _PropertyName;
    internal required Renderer[] _Renderers;

    int? _propertyID;

    protected int PropertyID => _propertyID ??= ShaderProperty.Id(_PropertyName);

    protected virtual void SetInstancedValue(float value) => _Renderers.SetInstancedProperty(PropertyID, value);

    protected sealed override void DoConnectedBehaviorUsingMoveAmount(float trackedMoveAmount) => SetInstancedValue(trackedMoveAmount);

    protected sealed override void DoConnectedBehaviorUsingNormalizedMoveAmount(float normalizedTrackedMoveAmount) =>
        SetInstancedValue(normalizedTrackedMoveAmount);
}

/// <summary>Blends a colour property by its amount. A mechanism without limits takes it beyond the two colours.</summary>
internal sealed class InstancedColorConnectedObject : InstancedValueConnectedObject
{
    internal Color _MinColor,
        _MaxColor;

    protected override void SetInstancedValue(float value)
    {
        var blend = _TrackedObjectMovementData.HasLimits ? Math.Clamp(value, 0, 1) : value;
        _Renderers.SetInstancedProperty(PropertyID, Color.FromVector(Vector4.Lerp(_MinColor.ToVector(), _MaxColor.ToVector(), blend)));
    }
}
