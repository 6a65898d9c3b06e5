/*
 * Builds a panel of three rows, by code alone: a button that steps through the turning modes, a
 * slider for the pace and a toggle for the snack bar. OnCreate makes the canvas, then the words,
 * then the controls, each a picture that MakeTouchable turns into something for hands and
 * pointers. Mode and pace are kept in OptionsManager and read from there, so the panel opens with
 * the current settings. The snack bar is only announced, through the channel in _Delegates.
 */
using Vorlix.InteractionSystem;
using static OptionsManager;

/// <summary>A panel for new staff: how the sticks turn them, how fast, and whether the snack bar is open.</summary>
internal sealed class TurningPanel : Component
{
    // In thousandths of a metre, as all sizes here.
    static readonly Vector2 _size = new(660, 500);

    /// <summary>
    /// From one row's middle to the next: they lie at 140, 0 and -140. The outer ones, 100 high,
    /// end at 190, within the sheet's 250.
    /// </summary>
    const float ROW = 140;
    const float LETTERS = 58;
    const float THICKNESS = 30;               // of what a hand touches

    static readonly Color _ink = Color.Hex("#2A2F4F");
    static readonly Color _touch = Color.Hex("#FF6A2B");
    static readonly Color _cream = Color.Hex("#F6EAD2");

    internal readonly Delegates _Delegates = new();

    Label _mode = null!;

    protected override void OnCreate()
    {
        // Makes one unit a thousandth of a metre for all that hangs below, colliders too: 660
        // becomes 0.66.
        Transform.LocalScale = new Vector3(0.001f);
        Object.Add(new Canvas { Size = _size });
        // So that a beam doesn't go out on its way from one control to the next.
        Put("Sheet", Transform, new Image { Color = Color.CLEAR }).Stretch();
        PlaceWord("Training_Panel_Turning", ROW);
        PlaceWord("Training_Panel_Pace", 0);
        PlaceWord("Training_Snacks", -ROW);
        PlaceTurning();
        PlacePace();
        PlaceSnacks();
    }

    void PlaceTurning()
    {
        var face = Put("Turning", Transform, new Image { Color = _touch, Radius = 50, Position = new Vector2(130, ROW), Size = new Vector2(320, 100) });
        // Lies over the button, so it must let pointers through to the face.
        _mode = Put("Mode", face.Transform, new Label { Color = _cream, LetterSize = LETTERS, Align = TextAlign.Center, CatchesPointers = false });
        _mode.Stretch();
        ShowMode();
        MakeTouchable(face, new Button()).Clicked += () =>
        {
            Sound.Play("Button_Press_Small", face.Transform);
            // Round and round, from 2 back to 0. This counts on three modes numbered from 0; a
            // fourth would never be reached.
            Turn((VXTurningMode)(((int)TurningMode + 1) % 3));
        };
    }

    void PlacePace()
    {
        var track = Put("Pace", Transform, new Image { Color = _ink, Radius = 26, Position = new Vector2(130, 0), Size = new Vector2(320, 52) });
        var bar = Put("Bar", track.Transform, new Image { Color = _cream, Radius = 10, LowAnchor = Vector2.Zero, HighAnchor = Vector2.One, Overhang = new Vector2(-32), CatchesPointers = false });
        // The radius is half the size, which makes it round.
        var knob = Put("Knob", track.Transform, new Image { Color = _touch, Radius = 42, Size = new Vector2(84), CatchesPointers = false });
        // The value is set before anybody listens to Changed, so building the panel doesn't write
        // the setting.
        MakeTouchable(track, new Slider { Bar = bar, Knob = knob, Value = SmoothSensitivity }).Changed += static pace => SmoothSensitivity = pace;
    }

    void PlaceSnacks()
    {
        var socket = Put("Snacks", Transform, new Image { Color = _touch, Radius = 28, Position = new Vector2(20, -ROW), Size = new Vector2(100) });
        var mark = Put("Mark", socket.Transform, new Image { Sprite = Sprite.CHECK, Color = _cream, Size = new Vector2(72), CatchesPointers = false });
        MakeTouchable(socket, new Toggle { Mark = mark }).Changed += isOpen =>
        {
            Sound.Play("Button_Press_Small", socket.Transform);
            _Delegates.OnSnacksToggled?.Invoke(isOpen);
        };
    }

    /// <summary>
    /// The setting comes first, since ShowMode reads it. Each controller runs in its own mode
    /// alone, so in the third both are off. One that isn't in the scene is passed over.
    /// </summary>
    void Turn(VXTurningMode mode)
    {
        TurningMode = mode;
        Scenes.FindFirst<PlayerSnapTurnController>()?.Enabled = mode == VXTurningMode.Snap;
        Scenes.FindFirst<PlayerSmoothTurnController>()?.Enabled = mode == VXTurningMode.Smooth;
        ShowMode();
    }

    void ShowMode() => _mode.Words = Terms.Translate(TurningMode switch
    {
        VXTurningMode.Snap => "Training_Panel_Steps",
        VXTurningMode.Smooth => "Training_Panel_Smooth",
        _ => "Training_Panel_Off",
    });

    /// <summary>
    /// Words reach from -305 to -35, and all three controls begin at -30, so a wider word would run
    /// under them.
    /// </summary>
    void PlaceWord(string term, float height) =>
        Put(term, Transform, new Label { Words = Terms.Translate(term), LetterSize = LETTERS, Align = TextAlign.Left, Position = new Vector2(-170, height), Size = new Vector2(270, 100) });

    /// <summary>Pointers find it by its picture, hands by its shape.</summary>
    static T MakeTouchable<T>(Rectangle face, T control) where T : CanvasControl
    {
        // Measured once, so the face needs its final size by now.
        face.Object.Add(new BoxCollider { Size = new Vector3(face.Size, THICKNESS), Surface = "Plastic" });
        face.Object.Add(new Body { IsKinematic = true, UsesGravity = false });
        face.Object.Add(new VXUIElement());
        face.Object.SetLayer(GameLayers.INTERACTABLE);
        // Returned as its own type, so that the caller can listen to Clicked or Changed.
        return face.Object.Add(control);
    }

    static T Put<T>(string name, Transform parent, T graphic) where T : Component => new SceneObject(name, parent).Add(graphic);

    internal sealed class Delegates
    {
        public BoolEventData? OnSnacksToggled;
    }
}
