/// <summary>The tutorial artwork of one controller model.</summary>
internal sealed class TutorialGraphicData : DataAsset
{
    internal ControllerSpriteSet _leftController,
        _rightController;

    /// <summary>The localisation source with the names of this model's buttons.</summary>
    internal required LanguageSource _params;

    public ControllerSpriteSet Left => _leftController;
    public ControllerSpriteSet Right => _rightController;
    public LanguageSource Params => _params;

    public readonly record struct ControllerSpriteSet(
        ButtonSet teleport,
        ButtonSet cancel,
        ButtonSet grab,
        ButtonSet options,
        ButtonSet joystick
    );

    /// <summary>The controller, and the button that blinks over it.</summary>
    public readonly record struct ButtonSet(Sprite? controllerBase, Sprite? button);
}
