/// <summary>The pooled picture beside a bubble: a control with a blinking button, on a turning disc.</summary>
internal sealed class TutorialGraphicBox : Component
{
    const float SPIN_TIME = 4; // seconds for half a turn

    internal required Image _backgroundSprite,
        _controllerSprite,
        _buttonSprite;

    /// <summary>The button in ink, under the blinking one: a key's name stays legible.</summary>
    internal required Image _restingButtonSprite;

    /// <summary>The controller that keeps this box for all its bubbles.</summary>
    public Component? Owner
    {
        get => field.Live();
        set;
    }

    public bool IsControlled() => Owner is not null;

    public void Initialize()
    {
        Tween.Kill(this);
        Transform.LocalScale = Vector3.Zero;
        Tween.Scale(Transform, 1, 0.2f).Target(this);
        Tween
            .Value(0, 180, SPIN_TIME, angle => _backgroundSprite.Transform.LocalEuler = new Vector3(0, 0, angle))
            .Ease(Ease.Linear)
            .Loops(Tween.INFINITE, LoopKind.Incremental)
            .Target(this);
    }

    public void SetImages(Color backgroundColor, VXInput.Controller controller, TextBoxManager.HVLAction action)
    {
        _backgroundSprite.Color = new Color(0.9f * backgroundColor.R, 0.9f * backgroundColor.G, 0.9f * backgroundColor.B);
        var (controllerBase, button) = TextBoxManager.GetControllerGraphic(controller, action);
        // Without a button to teach, the one that grabs lends its controller.
        controllerBase ??= TextBoxManager.GetControllerGraphic(controller, TextBoxManager.HVLAction.Grab).controllerBase;
        (_controllerSprite.Sprite, _buttonSprite.Sprite) = (controllerBase, button);
        (_controllerSprite.Object.ActiveSelf, _buttonSprite.Object.ActiveSelf) = (_controllerSprite.Sprite is not null, button is not null);
        (_restingButtonSprite.Sprite, _restingButtonSprite.Object.ActiveSelf) = (button, button is not null);
        SetButtonAlpha(1);
        if (button is not null)
            Tween.Value(1, 0, 0.5f, SetButtonAlpha).Delay(0.2f).Ease(Ease.Linear).Loops(Tween.INFINITE, LoopKind.Yoyo).Target(this);
    }

    public void Despawn() => Object.ActiveSelf = false;

    protected override void OnDisable() => Tween.Kill(this);

    void SetButtonAlpha(float alpha) => _buttonSprite.Color = _buttonSprite.Color.WithAlpha(alpha);
}
