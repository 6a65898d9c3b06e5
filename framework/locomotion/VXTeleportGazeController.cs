using Vorlix.InteractionSystem;

namespace Vorlix.Locomotion;

/// <summary>
/// The player goes where he looks. While a hand holds the aim button, which is the pointer's select button, a ray from his head
/// finds the place; when the hand lets go, he is brought there.
/// </summary>
internal sealed class VXTeleportGazeController : VXInteractorReticleCaster
{
    // Of two hands that aim, the first one here counts.
    readonly VXInput.Controller[] _controllersToWatch = [VXInput.Controller.LHandController, VXInput.Controller.RHandController];

    /// <summary>That of the present scene.</summary>
    public static VXTeleportGazeController? instance => Run.Get<State>().Instance.Live();

    public override bool UpdateInteractor()
    {
        base.UpdateInteractor();
        var isAiming = IsAiming();
        SetRaycastingActive(isAiming, showReticleArt: true);
        if (isAiming)
        {
            VXTeleportManager.SetFocusing(true);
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
        // A source above the eyes sees what they see.
        var drop = MathF.Abs(source.LocalPosition.Y) / 2;
        Cast(source.Position - drop * Vector3.UnitY, VXCameraRig.instance.GetCenter().Forward);
    }

    bool IsAiming()
    {
        foreach (var hand in _controllersToWatch)
        {
            if (VXInput.GetButton(selectButton, hand))
                return !IsTurning();
        }

        return false;
    }

    /// <summary>A stick that is pushed aside turns the player, and means no place.</summary>
    bool IsTurning() =>
        OptionsManager.TurningMode != OptionsManager.VXTurningMode.None
        && MathF.Abs(VXInput.GetAxis2D(selectButton, VXInput.Controller.Active).X) > PlayerTurnControllerBase.turnThreshhold;

    sealed class State
    {
        public VXTeleportGazeController? Instance { get; set; }
    }
}
