/// <summary>For laying out mirrors: draws a beam along this object's forward, or the reflection of another one's beam.</summary>
internal sealed class ReflectionDebug : Component
{
    internal Line? lineRenderer;

    /// <summary>The beam that falls on this mirror, whose normal is this object's forward.</summary>
    internal ReflectionDebug? fromObject;

    internal Color color = Color.WHITE;
    internal float length = 10; // metres
    internal Vector3 reflectedVector;

    protected override void OnTick()
    {
        if (lineRenderer is null)
            return;

        reflectedVector = fromObject is null
            ? Transform.Forward
            : Vector3.Reflect(fromObject.reflectedVector, Transform.Forward).Normalized();
        lineRenderer.Color = color;
        lineRenderer.SetPoints(Transform.Position, Transform.Position + reflectedVector * length);
    }
}
