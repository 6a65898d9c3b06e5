/*
 * Describes the left and right hand controllers to the input code. LeftWand and RightWand hold the
 * button layout of one side, and the sealed classes add a display name, a model and a mapping file
 * name. Each sealed constructor calls Initialize, which calls back into SetFingerPoseButtons and
 * GetDefaultDefs and then loads the mappings. The object is therefore ready when its constructor
 * returns, and those overrides may not rely on anything set later.
 */
using static Vorlix.VXInput;
using Button = Vorlix.VXInput.Button;
using RawButton = Engine.HmdInput.RawButton;

namespace Vorlix.Input;

/// <summary>Button layout of the left Orvane hand controller.</summary>
internal abstract class LeftWand(string name, VRController model, string fileName)
    : VXControllerBase<RawButton>(name, model, fileName, Controller.LHandController, supportsRumble: true)
{
    /// <summary>
    /// The mapping file refers to these entries by position, so inserting or reordering one shifts
    /// what an existing file overrides.
    /// </summary>
    public override List<ButtonDef<RawButton>> GetDefaultDefs() =>
        [
            new(RawButton.X, "X Button", Button.Action1) { supportsTouch = true },
            new(RawButton.Y, "Y Button", Button.Action2) { supportsTouch = true },
            new(RawButton.LThumbstick, "Joystick", Button.Joystick) { supportsTouch = true, supportsAxis2D = true },
            new(RawButton.LIndexTrigger, "Index Trigger", Button.PrimaryTrigger) { supportsTouch = true, supportsAxis1D = true },
            new(RawButton.LHandTrigger, "Hand Trigger", Button.SecondaryTrigger) { supportsAxis1D = true },
            new(RawButton.Start, "Menu", Button.Options),
        ];

    protected override void SetFingerPoseButtons()
    {
        thumbPoseButtons = [RawButton.X, RawButton.Y, RawButton.LThumbstick];
        indexPoseButtons = [RawButton.LIndexTrigger];
        // No middle, ring or pinky buttons are set, so Initialize lets this array stand in for all
        // three.
        gripPoseButtons = [RawButton.LHandTrigger];
    }
}

/// <summary>Button layout of the right Orvane hand controller, which has no menu button.</summary>
internal abstract class RightWand(string name, VRController model, string fileName)
    : VXControllerBase<RawButton>(name, model, fileName, Controller.RHandController, supportsRumble: true)
{
    /// <summary>
    /// The five entries keep the order of the left hand's first five, and nothing here maps to
    /// Options.
    /// </summary>
    public override List<ButtonDef<RawButton>> GetDefaultDefs() =>
        [
            new(RawButton.A, "A Button", Button.Action1) { supportsTouch = true },
            new(RawButton.B, "B Button", Button.Action2) { supportsTouch = true },
            new(RawButton.RThumbstick, "Joystick", Button.Joystick) { supportsTouch = true, supportsAxis2D = true },
            new(RawButton.RIndexTrigger, "Index Trigger", Button.PrimaryTrigger) { supportsTouch = true, supportsAxis1D = true },
            new(RawButton.RHandTrigger, "Hand Trigger", Button.SecondaryTrigger) { supportsAxis1D = true },
        ];

    protected override void SetFingerPoseButtons()
    {
        thumbPoseButtons = [RawButton.A, RawButton.B, RawButton.RThumbstick];
        indexPoseButtons = [RawButton.RIndexTrigger];
        gripPoseButtons = [RawButton.RHandTrigger];
    }
}

/// <summary>A hand controller of the stand-alone headsets.</summary>
internal sealed class VXController_Orvane_SoloLeft : LeftWand
{
    public VXController_Orvane_SoloLeft()
        : base("Orvane Wand V2/Solo (Left)", VRController.OrvaneWandV2, "Maps_Orvane_SoloLeft") => Initialize();

    public static VXController_Orvane_SoloLeft instance => Run.Get<VXController_Orvane_SoloLeft>();
}

/// <inheritdoc cref="VXController_Orvane_SoloLeft"/>
internal sealed class VXController_Orvane_SoloRight : RightWand
{
    public VXController_Orvane_SoloRight()
        : base("Orvane Wand V2/Solo (Right)", VRController.OrvaneWandV2, "Maps_Orvane_SoloRight") => Initialize();

    public static VXController_Orvane_SoloRight instance => Run.Get<VXController_Orvane_SoloRight>();
}

/// <summary>A hand controller of the PC headsets. The V1 model also has a touch-sensitive thumb rest.</summary>
internal sealed class VXController_Orvane_WandLeft : LeftWand
{
    /// <summary>
    /// Both models share one mapping file name, so an override made for V1 also applies to V2.
    /// </summary>
    public VXController_Orvane_WandLeft()
        : base(
            IsV1 ? "Orvane Wand V1 (Left)" : "Orvane Wand V2 (Left)",
            IsV1 ? VRController.OrvaneWandV1 : VRController.OrvaneWandV2,
            "Maps_Orvane_WandLeft"
        ) => Initialize();

    public static VXController_Orvane_WandLeft instance => Run.Get<VXController_Orvane_WandLeft>();

    /// <summary>
    /// Static because the constructor reads it for the base arguments, where no instance member may
    /// be used. The name, model and thumb buttons are settled at construction, so a later change of
    /// headset doesn't reach an existing object.
    /// </summary>
    static bool IsV1 => VXCore.GetActiveHeadset() == VRHeadset.OrvaneTether;

    protected override void SetFingerPoseButtons()
    {
        // The base has to run first: it assigns the array that is spread below. On a V1 the thumb
        // then has X, Y, LThumbstick and LShoulder. The last only drives the pose, as
        // GetDefaultDefs doesn't list it.
        base.SetFingerPoseButtons();
        if (IsV1)
            thumbPoseButtons = [.. thumbPoseButtons!, RawButton.LShoulder];
    }
}

/// <inheritdoc cref="VXController_Orvane_WandLeft"/>
internal sealed class VXController_Orvane_WandRight : RightWand
{
    public VXController_Orvane_WandRight()
        : base(
            IsV1 ? "Orvane Wand V1 (Right)" : "Orvane Wand V2 (Right)",
            IsV1 ? VRController.OrvaneWandV1 : VRController.OrvaneWandV2,
            "Maps_Orvane_WandRight"
        ) => Initialize();

    public static VXController_Orvane_WandRight instance => Run.Get<VXController_Orvane_WandRight>();

    static bool IsV1 => VXCore.GetActiveHeadset() == VRHeadset.OrvaneTether;

    protected override void SetFingerPoseButtons()
    {
        // As on the left, the base fills the array before RShoulder is appended to it.
        base.SetFingerPoseButtons();
        if (IsV1)
            thumbPoseButtons = [.. thumbPoseButtons!, RawButton.RShoulder];
    }
}
