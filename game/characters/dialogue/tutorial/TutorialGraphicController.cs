/// <summary>Shows a control beside the bubble of the controller on its object, and reports when the player works that control.</summary>
internal sealed class TutorialGraphicController : Component
{
    internal readonly Listeners _listeners = new();
    internal readonly Delegates _delegates = new();

    /// <summary>Whose artwork is shown. The button is watched on both hands.</summary>
    internal VXInput.Controller controller = VXInput.Controller.RHandController;

    internal TextBoxManager.HVLAction action;
    internal bool _startWithTextBox;

    TextBoxControllerBase Speaker =>
        field ??= Object.Get<TextBoxControllerBase>() ?? throw new InvalidOperationException($"{this} needs a bubble controller beside it");

    /// <summary>Does nothing while there is no bubble.</summary>
    public void ShowGraphic()
    {
        Speaker.SetTutorialGraphic();
        if (Speaker.GetActiveTextBox() is null || Speaker.GetTutorialGraphic() is not { } graphic)
            return;

        Log.Info("Showing tutorial box!");
        graphic.Object.ActiveSelf = true;
        graphic.Initialize();
        graphic.SetImages(Speaker.GetSkin().BackgroundColor, controller, action);
    }

    public void HideGraphic() => Speaker.GetTutorialGraphic()?.Despawn();

    protected override void OnEnable()
    {
        Hear(_listeners.ShowGraphicEvent, ShowGraphic);
        Hear(_listeners.HideGraphicEvent, HideGraphic);
        if (_startWithTextBox)
            Speaker.OnTextBoxStarted.AddCallback(ShowGraphic);
    }

    protected override void OnTick()
    {
        Watch((VXInput.Button)action);
        // The player teleports by pressing the stick, which at a desk is Space.
        if (action == TextBoxManager.HVLAction.Teleport)
            Watch(VXInput.Button.Joystick);
    }

    protected override void OnDisable()
    {
        Speaker.OnTextBoxStarted.RemoveCallback(ShowGraphic);
    }

    void Watch(VXInput.Button button)
    {
        if (VXInput.GetButtonDown(button, VXInput.Controller.AnyHandController))
            _delegates.OnButtonPressed?.Invoke();
        else if (VXTeleportManager.GetFocusedPoint() is null && VXInput.GetButtonUp(button, VXInput.Controller.AnyHandController))
            _delegates.OnButtonReleased?.Invoke();
    }

    internal sealed class Listeners
    {
        public BasicEventData? ShowGraphicEvent,
            HideGraphicEvent;
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnButtonPressed,
            OnButtonReleased;
    }
}
