/// <summary>Wraps one collider of an interactive object and remembers its default layer.</summary>
internal sealed class VXCollider(Collider c)
{
    readonly int _defaultLayer = c.Object.Layer;

    public Collider Collider => c;
    public int InstanceID => c.Id;
    public Transform transform => c.Transform;
    public Bounds bounds => c.Bounds;

    public void Toggle(bool on) => c.Enabled = on;

    public Vector3 ClosestPoint(Vector3 point) => c.ClosestPoint(point);

    public void OverrideLayer(int layer) => c.Object.Layer = layer;

    public void RestoreDefaultLayer() => c.Object.Layer = _defaultLayer;
}
