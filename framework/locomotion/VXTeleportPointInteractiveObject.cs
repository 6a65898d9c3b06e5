namespace Vorlix.Locomotion;

/// <summary>The gaze target of a teleport point. Hovering it focuses the point, and selecting it teleports there.</summary>
internal class VXTeleportPointInteractiveObject : VXInteractiveObjectBase
{
    // Degrees to either side. A selection is ignored if the player has looked further away than this.
    const float MAX_GAZE_ANGLE = 50;

    protected VXTeleportPoint _point = null!;
    BoxCollider? _Collider;

    /// <summary>Whether the head is turned far enough towards a point to teleport there.</summary>
    public static bool IsFacing(Transform head, VXTeleportPoint point) =>
        Vectors.Angle((point.Transform.Position - head.Position) with { Y = 0 }, head.Forward with { Y = 0 }) < MAX_GAZE_ANGLE;

    /// <summary>The trigger of a point that uses a single one.</summary>
    public Collider? SingleTrigger => _Collider;

    public void CreateCollider() => _Collider = Object.Add(new BoxCollider { IsTrigger = true });

    /// <summary>Sets the trigger's bounds, in the point's local space.</summary>
    public void AdjustCollider(Bounds bounds)
    {
        if (_Collider is null)
            CreateCollider();

        (_Collider!.Centre, _Collider.Size) = (bounds.Centre, bounds.Size);
    }

    /// <summary>Focuses the point if it is linked to the current one.</summary>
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

        // One body makes all the triggers hover as one object.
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
        if (
            VXTeleportManager.CanTeleport()
            && _point.IsLinkedToCurrentPoint()
            && IsFacing(VXCameraRig.instance.GetCenter(), _point)
            && !_point.IsBlocked()
        )
            VXTeleportManager.TeleportToChosenPoint(_point);
    }

    protected virtual void OnAccessibilityChanged(VXTeleportPoint.Accessibility accessibility) =>
        ToggleColliders(accessibility is VXTeleportPoint.Accessibility.Available or VXTeleportPoint.Accessibility.Blocked);
}
