/// <summary>A hint of the <see cref="TutorialStep"/> on the same object. It shows once at most.</summary>
internal abstract class TutorialAttributeBase : Component
{
    /// <summary>Seconds from the step's start.</summary>
    internal float _delay;

    /// <summary>True once the hint has been shown, also after it is gone.</summary>
    public new bool IsActive { get; private set; }

    public void CheckForActivation(float timeSinceStepStarted)
    {
        if (IsActive || timeSinceStepStarted < _delay)
            return;

        Activate();
        IsActive = true;
    }

    public abstract void Activate();

    /// <summary>Also called for a hint that isn't showing.</summary>
    public abstract void Deactivate();
}

/// <summary>
/// Lights an item or a control with a pulsing highlight and an arrow. Another item of the same kind will do as well: the hint goes to the
/// nearest one if the item is out of reach or hidden, and is gone while the player holds or wears one.
/// </summary>
internal sealed class HighlightObjectTutorialAttribute : TutorialAttributeBase
{
    const float PULSE_RATE = 5; // radians a second
    const float SEARCH_INTERVAL = 0.5f; // seconds

    internal required VXInteractiveObjectBase _InteractiveObject;
    internal Material? _HighlightMaterial;

    /// <summary>Where the item belongs, if that has no hint of its own: the arrow points there while the player holds one.</summary>
    internal Transform? _Destination;

    VXInteractiveObjectBase? _lit;
    VXHighlight? _Highlight;
    SceneObject? _arrow;
    KeepClear? _clearing;
    Collider[] _colliders = [];
    float _nextSearch;

    public override void Activate()
    {
        _arrow ??= TutorialArrow.Place(null);
        _arrow.ActiveSelf = false;
        PointTo(_InteractiveObject);
        _Highlight?.ForceHighlight(true, _HighlightMaterial);
    }

    public override void Deactivate()
    {
        if (_arrow is null)
            return;

        PointTo(null);
        _arrow.Destroy();
        _arrow = null;
    }

    protected override void OnStart() => HighlightOf(_InteractiveObject);

    protected override void OnTick()
    {
        if (_arrow is null)
            return;

        PointTo(FindNearest());
        var highlight = _Highlight.Live() is { IsActive: true } shown && _lit!.CanBeSelected() ? shown : null;
        var destination = _lit is null ? _Destination : null;
        _arrow.ActiveSelf = highlight is not null || destination is not null;
        if (destination is not null)
            _arrow.Transform.Position = destination.Position;
        if (highlight is null)
            return;

        var bounds = Bounds.FromCentre(highlight.Transform.Position, Vector3.Zero);
        for (var i = 0; i < highlight.MeshFilters.Count; i++)
            bounds = highlight.MeshFilters[i].Live() is { Mesh: { } mesh } part
                ? bounds.Including(mesh.Bounds.Transformed(part.Transform.ToWorld))
                : bounds;

        // A skinned mesh has no bounds that follow its pose, so the arrow also clears the colliders.
        var top = bounds.Max.Y;
        foreach (var collider in _colliders)
            top = collider.Live() is { IsActive: true } ? Math.Max(top, collider.Bounds.Max.Y) : top;

        _arrow.Transform.Position = bounds.Centre with { Y = top };
        // A hand that passes by switches the highlight off.
        highlight.ForceHighlight(true, _HighlightMaterial);
        for (var i = 0; i < highlight.ActiveHighlightRenderers.Count; i++)
            highlight.ActiveHighlightRenderers[i].Live()?.UpdateVisibility(0.65f + 0.35f * MathF.Sin(PULSE_RATE * Time.UnscaledNow));
    }

    static VXHighlight HighlightOf(VXInteractiveObjectBase thing) =>
        thing.Object.Get<VXHighlight>() ?? thing.Object.Add(new VXHighlightInteractiveObject());

    /// <summary>0 for a thing at hand, 1 for one that the player can see from here, 2 for one that is lost behind something.</summary>
    static int Remoteness(VXInteractiveObjectBase thing) =>
        thing is not VXPhysicsInteractiveObject item || VXTeleportManager.GetCurrentPoint() is not { } here ? 0
        : !here.CanSee(item.GetColliderBounds(recalculateFirst: true)) ? 2
        : item.IsWithinReachFrom(here) ? 0
        : 1;

    /// <summary>Null while the player holds or wears one.</summary>
    VXInteractiveObjectBase? FindNearest()
    {
        if (!ItemManager.IsItem(_InteractiveObject.Object, out var item))
            return _InteractiveObject.HasInteractor() ? null : _InteractiveObject;

        var kind = ItemManager.GetAllItemsOfType(item.Data)!;
        for (var i = 0; i < kind.Count; i++)
        {
            if (!kind[i].InteractiveObject.HasInteractor() && !kind[i].Transform.IsSelfOrDescendantOf(Player.instance!.Head.Transform))
                continue;

            _nextSearch = 0;
            return null;
        }

        var nearest = _lit ?? _InteractiveObject;
        if (kind.Count == 1 || Time.UnscaledNow < _nextSearch)
            return nearest;

        // The hint stays where it is while that will do, or it would jump with every step.
        _nextSearch = Time.UnscaledNow + SEARCH_INTERVAL;
        var (remoteness, distance) = (Remoteness(nearest), float.PositiveInfinity);
        if (remoteness == 0)
            return nearest;

        for (var i = 0; i < kind.Count; i++)
        {
            var other = kind[i].InteractiveObject;
            var way = (Remoteness(other), Vector3.Distance(other.Transform.Position, VXCameraRig.instance.GetCenter().Position));
            if (other.IsActive && other.CanBeSelected() && way.CompareTo((remoteness, distance)) < 0)
                (nearest, (remoteness, distance)) = (other, way);
        }

        return nearest;
    }

    void PointTo(VXInteractiveObjectBase? thing)
    {
        if (thing == _lit)
            return;

        _Highlight.Live()?.ForceHighlight(false);
        _clearing.Live()?.Destroy();
        (_lit, _Highlight) = (thing, thing is null ? null : HighlightOf(thing));
        _clearing = thing?.Object.Get<KeepClear>() is null ? thing?.Object.Add(new KeepClear { IsSought = true }) : null;
        var colliders = thing?.Object.GetAllInChildren<Collider>() ?? [];
        _colliders = [.. colliders.Where(part => !part.IsTrigger && part.Object.GetInParents<VXInteractiveObjectBase>() == thing)];
    }
}

/// <summary>Marks a teleport point, except while the player stands on it.</summary>
internal sealed class HighlightTeleportPointTutorialAttribute : TutorialAttributeBase
{
    public const string TELEPORT_HIGHLIGHT_PREFAB = "vfx-teleportPointHighlight-01";

    internal required VXTeleportPointData _PointData;

    VXTeleportPoint? _TeleportPoint;
    SceneObject? _Highlight;

    public override void Activate()
    {
        if (_TeleportPoint is not null)
            _Highlight = PoolManager.Instance?.Spawn(
                TELEPORT_HIGHLIGHT_PREFAB,
                TeleportMarkers.OnGround(_TeleportPoint),
                Quaternion.Identity
            );

        HideUnderPlayer();
    }

    public override void Deactivate()
    {
        if (_Highlight.Live() is { } marker)
        {
            PoolManager.Instance?.Despawn(marker.Transform);
            _TeleportPoint!.IsSuggested = false;
        }

        _Highlight = null;
    }

    protected override void OnStart() => _TeleportPoint = VXTeleportManager.GetPoint(_PointData);

    protected override void OnTick() => HideUnderPlayer();

    void HideUnderPlayer()
    {
        if (_Highlight.Live() is { } marker)
            marker.ActiveSelf = _TeleportPoint!.IsSuggested = VXTeleportManager.GetCurrentPoint() != _TeleportPoint;
    }
}

/// <summary>Shows an item's ghost on the attach point where it belongs.</summary>
internal sealed class AttachGhostTutorialAttribute : TutorialAttributeBase
{
    internal required AttachableItem _AttachableItem;
    internal required AttachPointData _AttachPointData;
    internal Material? _GhostMaterial;

    ItemAttachPoint? _AttachPoint;
    bool _isShowing;

    VXHighlight? Highlight => _AttachableItem.Live()?.Object.Get<VXHighlight>();

    public override void Activate()
    {
        _isShowing = true;
        ShowGhost();
    }

    public override void Deactivate()
    {
        if (_isShowing)
            Highlight?.HideGhost();

        _isShowing = false;
    }

    protected override void OnCreate() => _AttachPoint = AttachPointManager.GetAttachPoint(_AttachPointData);

    protected override void OnTick()
    {
        // An item has one ghost, which the pack, a recall and other attach points borrow and then hide.
        if (_isShowing && Highlight is { IsShowingGhost: false })
            ShowGhost();
    }

    void ShowGhost()
    {
        if (_AttachPoint is not null && _AttachableItem.AttachPoint != _AttachPoint)
            _AttachableItem.ForceShowGhostForAttachPoint(_AttachPoint, _GhostMaterial);
    }
}
