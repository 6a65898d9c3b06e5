using Vorlix.InteractionSystem;

namespace Vorlix.Locomotion;

/// <summary>
/// Gaze teleporting. While a hand holds the aim button (the pointer's select button), a ray from the head picks a teleport point.
/// Releasing the button teleports the player there.
/// </summary>
internal sealed class VXTeleportGazeController : VXInteractorReticleCaster
{
    const float MIN_CAST_RADIUS = 0.001f;                // metres

    /// <summary>The controllers whose aim button is read, in priority order.</summary>
    internal VXInput.Controller[] controllersToWatch = [VXInput.Controller.LHandController, VXInput.Controller.RHandController];

    readonly RaycastHit[] _hits = new RaycastHit[16];

    /// <summary>The current scene's gaze controller.</summary>
    public static VXTeleportGazeController? instance => Run.Get<State>().Instance.Live();

    public override bool UpdateInteractor()
    {
        base.UpdateInteractor();
        var isAiming = IsAiming();
        SetRaycastingActive(isAiming, showReticleArt: true);
        if (isAiming)
        {
            VXTeleportManager.SetFocusing(true);
            // The hover may have begun before teleporting was allowed.
            if (VXTeleportManager.CanTeleport())
                (GetHoveredInteractiveObject() as VXTeleportPointInteractiveObject)?.Focus();
        }
        else if (VXTeleportManager.IsFocusing())
        {
            Select(null);
            VXTeleportManager.SetFocusing(false);
        }

        return true;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        Run.Get<State>().Instance = this;
        SetRaycastingActive(false, showReticleArt: true);
        Transform.SetParent(VXCameraRig.instance.GetCenter(), keepWorldPose: false);
        Transform.ResetLocalPositionAndRotation();
    }

    protected override void DoRaycast()
    {
        var source = _pointerSourceTransform;
        // Lower the origin of a source above the eyes, so that the ray matches the player's view.
        var eye = source.Position - MathF.Abs(source.LocalPosition.Y) / 2 * Vector3.UnitY;
        var direction = VXCameraRig.instance.GetCenter().Forward;
        var radius = useSphereCast ? spherecastRadius : MIN_CAST_RADIUS;
        var count = RaycastingIsPaused() ? 0 : Space.SphereCastAll(eye, radius, direction, raycastDistance, _hits, layerMask, queryTriggers);
        _raycastIsHittingObject = TryPickHit(_hits.AsSpan(0, count), eye, direction, out _hit);
        OnHoverEnter(_raycastIsHittingObject ? _hit.Collider : null);
    }

    /// <summary>Picks, of the teleport points in front of the first wall, the one closest to the gaze direction; or else the wall.</summary>
    static bool TryPickHit(ReadOnlySpan<RaycastHit> hits, Vector3 eye, Vector3 direction, out RaycastHit best)
    {
        best = default;
        var minAngle = float.PositiveInfinity;
        foreach (var hit in hits)
        {
            if (VXInteractiveObjectManager.GetInteractiveObjectFromCollider(hit.Collider) is VXTeleportPointInteractiveObject)
            {
                var angle = Vectors.Angle((hit.Collider.Bounds.Centre - eye) with { Y = 0 }, direction with { Y = 0 });
                if (angle < minAngle)
                    (best, minAngle) = (hit, angle);
            }
            else if (!hit.Collider.IsTrigger)
            {
                if (best.Collider is null)
                    best = hit;

                break;
            }
        }

        return best.Collider is not null;
    }

    bool IsAiming()
    {
        foreach (var hand in controllersToWatch)
        {
            if (VXInput.GetButton(selectButton, hand))
                return !IsTurning();
        }

        return false;
    }

    /// <summary>A stick pushed sideways turns the player and doesn't count as aiming.</summary>
    bool IsTurning() =>
        OptionsManager.TurningMode != OptionsManager.VXTurningMode.None
        && MathF.Abs(VXInput.GetAxis2D(selectButton, VXInput.Controller.Active).X) > PlayerTurnControllerBase.turnThreshhold;

    sealed class State
    {
        public VXTeleportGazeController? Instance { get; set; }
    }
}
