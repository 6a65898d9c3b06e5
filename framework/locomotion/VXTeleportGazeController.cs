namespace Vorlix.Locomotion;

/// <summary>
/// Gaze teleporting. While a hand holds the aim button (the pointer's select button), a ray from the head picks a teleport point.
/// Releasing the button teleports the player there.
/// </summary>
internal class VXTeleportGazeController : VXInteractorReticleCaster
{
    /// <summary>The controllers whose aim button is read, in priority order.</summary>
    internal VXInput.Controller[] controllersToWatch = [VXInput.Controller.LHandController, VXInput.Controller.RHandController];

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
        Cast(eye, VXCameraRig.instance.GetCenter().Forward);
    }

    protected virtual bool IsAiming()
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
