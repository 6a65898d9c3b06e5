using Vorlix;

/// <summary>The bright ring around a place where something fits. It opens up to a hand that brings the right thing, and goes out when that sits there.</summary>
internal sealed class AttachRing : Component
{
    const float CHANGE_TIME = 0.15f;          // seconds
    const float OPENED = 1.1f;

    static readonly Color _out = Color.Hex("#2B6E66");

    internal required ItemAttachPoint _AttachPoint;

    Vector3 _size;

    /// <summary>Makes an attach point with its ring.</summary>
    /// <param name="spot">Where things sit there.</param>
    /// <param name="kind">The name of its kind, of which a scene has no other, so that what sits there can be saved.</param>
    /// <param name="reach">Metres around it in which things are noticed.</param>
    public static ItemAttachPoint Place(Transform spot, string kind, Transform ring, float reach)
    {
        var place = new SceneObject(kind, spot);
        place.Add(new SphereCollider { Radius = reach, IsTrigger = true });
        place.Add(new VXInstanceID { _Data = NamedAssets.Asset<VXInstanceIDData>(kind) });
        var point = place.Add(new ItemAttachPoint { _Data = NamedAssets.AttachPointKind(kind) });
        ring.Object.Add(new AttachRing { _AttachPoint = point });
        return point;
    }

    protected override void OnCreate() => _size = Transform.LocalScale;

    protected override void OnEnable()
    {
        _AttachPoint.OnHasPendingItemsUpdated.AddCallback(Open);
        _AttachPoint.OnItemAttached.AddCallback(OnItemAttached);
        _AttachPoint.OnItemDetached.AddCallback(OnItemDetached);
    }

    protected override void OnDisable()
    {
        _AttachPoint.OnHasPendingItemsUpdated.RemoveCallback(Open);
        _AttachPoint.OnItemAttached.RemoveCallback(OnItemAttached);
        _AttachPoint.OnItemDetached.RemoveCallback(OnItemDetached);
    }

    void Open(bool isWanted) => Tween.Scale(Transform, isWanted ? _size * OPENED : _size, CHANGE_TIME).Ease(Ease.OutBack);

    void OnItemAttached(AttachableItem item) => Light(false);

    void OnItemDetached(AttachableItem item) => Light(_AttachPoint.AttachedItem is null);

    void Light(bool isOn) => Object.Get<MeshRenderer>()?.SetInstancedProperty(ShaderProps.EMISSION_COLOR, isOn ? Color.CLEAR : _out);
}
