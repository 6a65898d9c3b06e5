/// <summary>
/// The glowing ring that marks an attach point. It expands when a matching item is held near,
/// shrinks from any other and from an empty hand, and dims while occupied. What an item finds in its seat there is recalled.
/// </summary>
internal sealed class AttachRing : Component
{
    const float SCALE_TIME = 0.15f; // seconds
    const float EXPANDED_SCALE = 1.1f;
    const float SEAT_RADIUS = 0.3f; // metres

    static readonly Color _unlitColor = Color.Hex("#2B6E66");

    internal required ItemAttachPoint _AttachPoint;

    Vector3 _baseScale;

    /// <summary>Creates an attach point and makes the given ring its indicator.</summary>
    /// <param name="parent">Where items attach.</param>
    /// <param name="name">Name of the attach point's data asset. Also its save id, so it must be unique in the scene.</param>
    /// <param name="radius">Trigger radius in metres.</param>
    public static ItemAttachPoint Place(Transform parent, string name, Transform ring, float radius) =>
        Place(parent, NamedAssets.AttachPointKind(name), id: name, ring, radius);

    /// <summary>Creates an attach point whose save id isn't the name of its kind, such as one of several.</summary>
    /// <param name="height">Of the trigger's centre over the place, in metres.</param>
    /// <param name="number">Tells the points of one kind apart, and ends the object's name.</param>
    public static ItemAttachPoint Place(
        Transform parent,
        AttachPointData kind,
        string id,
        Transform ring,
        float radius,
        float height = 0,
        int number = 0
    )
    {
        var pointObject = new SceneObject(number > 0 ? $"{kind.Name}_{number}" : kind.Name, parent);
        var point = pointObject.AddAttachPoint(kind, new SphereCollider { Radius = radius, Centre = new Vector3(0, height, 0) }, id);
        point._uniqueID = number;
        ring.Object.Add(new AttachRing { _AttachPoint = point });
        ReachWatcher
            .Place($"{pointObject.Name} tried", pointObject.Transform, radius)
            .Where(item => ring.Object.ActiveInHierarchy && point.AttachedItem is null && !(item is not null && point.Fits(item.Object)))
            .Call(_ => Shrink(ring));
        return point;
    }

    /// <summary>Shows the ghost of the item that a point waits for, while the point is empty.</summary>
    public static void ShowWhileEmpty(SceneObject ghost, ItemAttachPoint point)
    {
        ChannelRelay.On(point.OnItemAttached).Call(_ => ghost.ActiveSelf = false);
        ChannelRelay.On(point.OnItemDetached).Call(_ => ghost.ActiveSelf = true);
        LetGhostAnswer(ghost);
    }

    /// <summary>Has a ghost shrink from a hand that would take it.</summary>
    public static void LetGhostAnswer(SceneObject ghost)
    {
        const float SIZE = 0.08f; // metres
        var middle = new SceneObject("Middle", ghost.Transform).Transform;
        middle.Position = Renderer.BoundsOf(ghost).Centre;
        ReachWatcher
            .Place($"{ghost.Name} tried", middle, SIZE)
            .Where(item => item is null && ghost.Get<Renderer>() is not { Enabled: false })
            .Call(_ => Shrink(ghost.Transform));
    }

    /// <summary>Lights or dims the ring of a place that is no attach point, too.</summary>
    public static void SetLit(SceneObject ring, bool isLit) =>
        ring.Get<MeshRenderer>()?.SetInstancedProperty(ShaderProps.EMISSION_COLOR, isLit ? Color.CLEAR : _unlitColor);

    static void Shrink(Transform shown) => Tween.PunchScale(shown, -0.25f * shown.LocalScale, 0.5f);

    protected override void OnCreate() => _baseScale = Transform.LocalScale;

    protected override void OnEnable()
    {
        Hear(_AttachPoint.OnHasPendingItemsUpdated, SetExpanded);
        Hear(_AttachPoint.OnItemAttached, OnItemAttached);
        Hear(_AttachPoint.OnItemDetached, OnItemDetached);
        // Items come and go while the ring is hidden, too.
        SetLit(_AttachPoint.AttachedItem is null);
        Transform.LocalScale = _baseScale;
    }

    void SetExpanded(bool isExpanded) =>
        Tween.Scale(Transform, isExpanded ? _baseScale * EXPANDED_SCALE : _baseScale, SCALE_TIME).Ease(Ease.OutBack);

    void OnItemAttached(AttachableItem item)
    {
        SetLit(false);
        if (item.CurrentAttachSettings is { } settings)
            ClearSeat(item, settings.TransformData);
    }

    void OnItemDetached(AttachableItem item) => SetLit(_AttachPoint.AttachedItem is null);

    /// <summary>Recalls loose things from where the item is about to rest. It would knock them away.</summary>
    void ClearSeat(AttachableItem item, TransformSettings place)
    {
        var (now, point, nearby) = (item.Transform, _AttachPoint.AttachLocation, new Collider[32]);
        var (itemPose, seat) = (
            new Pose(now.Position, now.Rotation),
            new Pose(point.PointToWorld(place.Position), point.Rotation * place.Rotation)
        );
        var count = Space.FindInSphere(seat.Position, SEAT_RADIUS, nearby, triggers: TriggerMode.Ignore);
        var inTheWay = nearby.Take(count).Where(IsInTheWay).Select(static other => other.Body!.Object.Get<Item>()).Distinct();
        foreach (var thing in inTheWay.ToArray())
            thing?.InteractiveObject.RecallNow();

        bool IsInTheWay(Collider other) =>
            other.Body is { IsKinematic: false } body
            && body.Object != item.Object
            && body.Object.Get<VXInteractiveObjectBase>()?.HasInteractor() != true
            && item.InteractiveObject.Colliders.Any(own => WouldHit(own.Collider, other));

        bool WouldHit(Collider own, Collider other)
        {
            var there = seat.ToParent(itemPose.ToLocal(new Pose(own.Transform.Position, own.Transform.Rotation)));
            var (position, rotation) = (other.Transform.Position, other.Transform.Rotation);
            return !own.IsTrigger && Space.ComputePenetration(own, there.Position, there.Rotation, other, position, rotation, out _);
        }
    }

    void SetLit(bool isLit) => SetLit(Object, isLit);
}
