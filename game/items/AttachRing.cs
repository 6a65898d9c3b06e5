using Vorlix;

/// <summary>The bright ring around a place where something fits. It opens up to a hand that brings the right thing, and goes out when that sits there.</summary>
internal sealed class AttachRing : Component
{
    const float SCALE_TIME = 0.15f;          // seconds
    const float EXPANDED_SCALE = 1.1f;

    static readonly Color _unlitColor = Color.Hex("#2B6E66");

    internal required ItemAttachPoint _AttachPoint;

    Vector3 _baseScale;

    /// <summary>Makes an attach point with its ring.</summary>
    /// <param name="parent">Where things sit there.</param>
    /// <param name="name">The name of its kind, of which a scene has no other, so that what sits there can be saved.</param>
    /// <param name="radius">Metres around it in which things are noticed.</param>
    public static ItemAttachPoint Place(Transform parent, string name, Transform ring, float radius)
    {
        var pointObject = new SceneObject(name, parent);
        pointObject.Add(new SphereCollider { Radius = radius, IsTrigger = true });
        pointObject.Add(new VXInstanceID { _Data = NamedAssets.Asset<VXInstanceIDData>(name) });
        var point = pointObject.Add(new ItemAttachPoint { _Data = NamedAssets.AttachPointKind(name) });
        ring.Object.Add(new AttachRing { _AttachPoint = point });
        return point;
    }

    protected override void OnCreate() => _baseScale = Transform.LocalScale;

    protected override void OnEnable()
    {
        _AttachPoint.OnHasPendingItemsUpdated.AddCallback(SetExpanded);
        _AttachPoint.OnItemAttached.AddCallback(OnItemAttached);
        _AttachPoint.OnItemDetached.AddCallback(OnItemDetached);
    }

    protected override void OnDisable()
    {
        _AttachPoint.OnHasPendingItemsUpdated.RemoveCallback(SetExpanded);
        _AttachPoint.OnItemAttached.RemoveCallback(OnItemAttached);
        _AttachPoint.OnItemDetached.RemoveCallback(OnItemDetached);
    }

    void SetExpanded(bool isExpanded) => Tween.Scale(Transform, isExpanded ? _baseScale * EXPANDED_SCALE : _baseScale, SCALE_TIME).Ease(Ease.OutBack);

    void OnItemAttached(AttachableItem item) => SetLit(false);

    void OnItemDetached(AttachableItem item) => SetLit(_AttachPoint.AttachedItem is null);

    void SetLit(bool isLit) => Object.Get<MeshRenderer>()?.SetInstancedProperty(ShaderProps.EMISSION_COLOR, isLit ? Color.CLEAR : _unlitColor);
}
