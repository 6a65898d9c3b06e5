using Vorlix.InteractionSystem;
using Vorlix.Locomotion;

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

/// <summary>Lights an item or a control with a pulsing highlight and an arrow, except while a hand holds it.</summary>
internal sealed class HighlightObjectTutorialAttribute : TutorialAttributeBase
{
    const float PULSE_RATE = 5;     // radians a second

    internal required VXInteractiveObjectBase _InteractiveObject;
    internal Material? _HighlightMaterial;

    VXHighlight? _Highlight;
    SceneObject? _arrow;
    Collider[] _colliders = [];

    public override void Activate()
    {
        _colliders = [.. _InteractiveObject.Object.GetAllInChildren<Collider>().Where(part => !part.IsTrigger && part.Object.GetInParents<VXInteractiveObjectBase>() == _InteractiveObject)];
        _arrow ??= TutorialArrow.Place(null);
        _arrow.ActiveSelf = false;
        _Highlight?.ForceHighlight(true, _HighlightMaterial);
    }

    public override void Deactivate()
    {
        if (_arrow is null)
            return;

        _Highlight.Live()?.ForceHighlight(false);
        _arrow.Destroy();
        _arrow = null;
    }

    protected override void OnStart() => _Highlight = _InteractiveObject.Object.Get<VXHighlight>() ?? _InteractiveObject.Object.Add(new VXHighlightInteractiveObject());

    protected override void OnTick()
    {
        if (_arrow is null)
            return;

        var highlight = _Highlight.Live() is { IsActive: true } shown && _InteractiveObject.CanBeSelected() && !_InteractiveObject.HasInteractor() ? shown : null;
        _arrow.ActiveSelf = highlight is not null;
        if (highlight is null)
            return;

        var bounds = Bounds.FromCentre(highlight.Transform.Position, Vector3.Zero);
        for (var i = 0; i < highlight.MeshFilters.Count; i++)
            bounds = highlight.MeshFilters[i].Live() is { Mesh: { } mesh } part ? bounds.Including(mesh.Bounds.Transformed(part.Transform.ToWorld)) : bounds;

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
            _Highlight = PoolManager.Instance?.Spawn(TELEPORT_HIGHLIGHT_PREFAB, TeleportMarkers.OnGround(_TeleportPoint), Quaternion.Identity);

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
