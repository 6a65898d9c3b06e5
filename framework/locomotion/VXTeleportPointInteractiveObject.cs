using Vorlix.InteractionSystem;

namespace Vorlix.Locomotion;

/// <summary>What the player's gaze meets of a teleport point. Looked at, the point is focused; selected, it is gone to.</summary>
internal class VXTeleportPointInteractiveObject : VXInteractiveObjectBase
{
    // Degrees to either side. What the player no longer looks at he doesn't mean.
    const float MAX_GAZE_ANGLE = 50;

    protected VXTeleportPoint _point = null!;
    BoxCollider? _Collider;

    public void CreateCollider() => _Collider = Object.Add(new BoxCollider { IsTrigger = true });

    /// <summary>In the point's own space.</summary>
    public void AdjustCollider(Bounds bounds)
    {
        if (_Collider is null)
            CreateCollider();

        (_Collider!.Centre, _Collider.Size) = (bounds.Centre, bounds.Size);
    }

    /// <summary>Marks the point as the one that is aimed at, if a way leads there.</summary>
    public void Focus()
    {
        if (_point.IsLinkedToCurrentPoint())
            VXTeleportManager.SetFocusedPoint(_point);
    }

    protected override void SetInteractionType() => InteractionType = Type.Teleport;

    protected override void OnCreate()
    {
        _point = Object.Get<VXTeleportPoint>()!;
        if (_point.UseSingleCollider)
            CreateCollider();

        // All its boxes are one thing.
        _Rigidbody = Object.Get<Body>() ?? Object.Add(new Body { IsKinematic = true, UsesGravity = false });
        _point.OnPointAccessibilityChanged.AddCallback(OnAccessibilityChanged);
        base.OnCreate();
        OnAccessibilityChanged(_point.GetAccessibility());
    }

    protected override void OnReticleHoverEnter(VXInteractorBase interactor)
    {
        base.OnReticleHoverEnter(interactor);
        Focus();
    }

    protected override void OnReticleHoverExit(VXInteractorBase interactor)
    {
        base.OnReticleHoverExit(interactor);
        if (_point.IsFocused())
            VXTeleportManager.SetFocusedPoint(null);
    }

    protected override void OnReticleSelect(VXInteractorBase interactor)
    {
        base.OnReticleSelect(interactor);
        if (VXTeleportManager.CanTeleport() && _point.IsLinkedToCurrentPoint() && IsLookedAt() && !_point.IsBlocked())
            VXTeleportManager.TeleportToPoint(_point, instantly: false);
    }

    protected virtual void OnAccessibilityChanged(VXTeleportPoint.Accessibility accessibility) =>
        ToggleColliders(accessibility is VXTeleportPoint.Accessibility.Available or VXTeleportPoint.Accessibility.Blocked);

    bool IsLookedAt()
    {
        var head = VXCameraRig.instance.GetCenter();
        return Vectors.Angle((Transform.Position - head.Position) with { Y = 0 }, head.Forward with { Y = 0 }) < MAX_GAZE_ANGLE;
    }
}
