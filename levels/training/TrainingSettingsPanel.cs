/*
 * Builds the panel in code: OnCreate lays three rows on one canvas, with a label on the left of
 * each and a control on the right. Turning mode and speed are written straight to the static
 * options, whereas the snack bar toggle only raises OnSnacksToggled and leaves the opening to
 * whoever listens. The controls all pass through MakeTouchable, which equips their graphics for
 * hands. A press of the mode button runs SetTurningMode, which stores the mode, switches the
 * player's turn controllers and rewrites the button's text.
 */
using Vorlix;
using Vorlix.InteractionSystem;
using static OptionsManager;

/// <summary>The training room's settings panel: turning mode, turning speed, and whether the snack bar is open.</summary>
internal sealed class TrainingSettingsPanel : Component
{
    // All sizes in this class are in millimetres.
    static readonly Vector2 _size = new(660, 500);

    /// <summary>
    /// The rows sit at 140, 0 and -140. Nothing in them is taller than 100, which leaves a gap of
    /// 40 between neighbours.
    /// </summary>
    const float ROW_HEIGHT = 140;
    const float FONT_SIZE = 58;
    const float COLLIDER_DEPTH = 30;

    static readonly Color _ink = Color.Hex("#2A2F4F");
    static readonly Color _accent = Color.Hex("#FF6A2B");
    static readonly Color _cream = Color.Hex("#F6EAD2");

    internal readonly Delegates _Delegates = new();

    Label _modeLabel = null!;

    protected override void OnCreate()
    {
        // Turns units into millimetres: a width of 660 becomes 0.66 m.
        Transform.LocalScale = new Vector3(0.001f);
        Object.Add(new Canvas { Size = _size });
        // An invisible backdrop keeps the laser pointer on between controls.
        AddChild("Sheet", Transform, new Image { Color = Color.CLEAR }).Stretch();
        PlaceLabel("Training_Panel_Turning", ROW_HEIGHT);
        PlaceLabel("Training_Panel_Pace", 0);
        PlaceLabel("Training_Snacks", -ROW_HEIGHT);
        PlaceTurnModeButton();
        PlaceTurnSpeedSlider();
        PlaceSnackBarToggle();
    }

    void PlaceTurnModeButton()
    {
        var face = AddChild("Turning", Transform, new Image { Color = _accent, Radius = 50, Position = new Vector2(130, ROW_HEIGHT), Size = new Vector2(320, 100) });
        // The label lets rays through, so that the pointer hits the face beneath, which carries
        // the button.
        _modeLabel = AddChild("Mode", face.Transform, new Label { Color = _cream, FontSize = FONT_SIZE, Align = TextAlign.Center, BlocksRaycasts = false });
        _modeLabel.Stretch();
        UpdateModeLabel();
        MakeTouchable(face, new Button()).Clicked += () =>
        {
            VXAudioManager.PlaySound3DAtTransform("Button_Press_Small", face.Transform);
            // Steps to the next mode and wraps after the third: (2 + 1) % 3 is 0. This relies on
            // the enum's values being 0, 1 and 2.
            SetTurningMode((VXTurningMode)(((int)TurningMode + 1) % 3));
        };
    }

    void PlaceTurnSpeedSlider()
    {
        var track = AddChild("Pace", Transform, new Image { Color = _ink, Radius = 26, Position = new Vector2(130, 0), Size = new Vector2(320, 52) });
        // Stretched over the track less 32 each way, the bar is 288 by 20, so its radius of 10
        // rounds the ends fully.
        var bar = AddChild("Bar", track.Transform, new Image { Color = _cream, Radius = 10, AnchorMin = Vector2.Zero, AnchorMax = Vector2.One, SizeOffset = new Vector2(-32), BlocksRaycasts = false });
        var knob = AddChild("Knob", track.Transform, new Image { Color = _accent, Radius = 42, Size = new Vector2(84), BlocksRaycasts = false });
        // The stored speed is set before the handler is attached, so showing it doesn't write it
        // back.
        MakeTouchable(track, new Slider { FillBar = bar, Knob = knob, Value = SmoothSensitivity }).Changed += static speed => SmoothSensitivity = speed;
    }

    void PlaceSnackBarToggle()
    {
        var socket = AddChild("Snacks", Transform, new Image { Color = _accent, Radius = 28, Position = new Vector2(20, -ROW_HEIGHT), Size = new Vector2(100) });
        var mark = AddChild("Mark", socket.Transform, new Image { Sprite = Sprite.CHECK, Color = _cream, Size = new Vector2(72), BlocksRaycasts = false });
        MakeTouchable(socket, new Toggle { Checkmark = mark }).Changed += isOpen =>
        {
            VXAudioManager.PlaySound3DAtTransform("Button_Press_Small", socket.Transform);
            _Delegates.OnSnacksToggled?.Invoke(isOpen);
        };
    }

    void SetTurningMode(VXTurningMode mode)
    {
        TurningMode = mode;
        // At most one controller ends up enabled, and with turning off neither is. If the scene
        // has no such controller, the assignment is skipped.
        Scenes.FindFirst<PlayerSnapTurnController>()?.Enabled = mode == VXTurningMode.Snap;
        Scenes.FindFirst<PlayerSmoothTurnController>()?.Enabled = mode == VXTurningMode.Smooth;
        UpdateModeLabel();
    }

    void UpdateModeLabel() => _modeLabel.Content = Localisation.Translate(TurningMode switch
    {
        VXTurningMode.Snap => "Training_Panel_Steps",
        VXTurningMode.Smooth => "Training_Panel_Smooth",
        _ => "Training_Panel_Off",
    });

    /// <summary>
    /// The term serves as object name and translation key. The label's box ends at x = -35, just
    /// short of the controls, which all begin at -30 (130 - 160 and 20 - 50).
    /// </summary>
    void PlaceLabel(string term, float height) =>
        AddChild(term, Transform, new Label { Content = Localisation.Translate(term), FontSize = FONT_SIZE, Align = TextAlign.Left, Position = new Vector2(-170, height), Size = new Vector2(270, 100) });

    /// <summary>Adds the control, and a collider so that hands can touch it. Pointers hit its graphic instead.</summary>
    static T MakeTouchable<T>(LayoutRect face, T control) where T : CanvasControl
    {
        // The collider copies the face's size at this moment, so the face needs its explicit size
        // beforehand.
        face.Object.Add(new BoxCollider { Size = new Vector3(face.Size, COLLIDER_DEPTH), Surface = "Plastic" });
        face.Object.Add(new Body { IsKinematic = true, UsesGravity = false });
        face.Object.Add(new VXUIElement());
        face.Object.SetLayer(GameLayers.INTERACTABLE);
        return face.Object.Add(control);
    }

    static T AddChild<T>(string name, Transform parent, T graphic) where T : Component => new SceneObject(name, parent).Add(graphic);

    internal sealed class Delegates
    {
        public BoolEventData? OnSnacksToggled;
    }
}
