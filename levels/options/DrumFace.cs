/// <summary>
/// Lays out one face of the options drum: its words, and controls that work while the game is paused. Positions and sizes are in
/// millimetres from the middle of the face, which is 870 wide and 390 high.
/// </summary>
internal sealed class DrumFace
{
    public const string MODEL = "options/drum";
    public const float SLIDER_TRAVEL = 140;

    const float METRES = 0.001f;

    /// <summary>The page's object. Add the page's component last, so that it is enabled after its controls and their labels.</summary>
    public SceneObject Object { get; }

    public OptionsMenuSection Section { get; }

    public Transform Canvas { get; }

    public DrumFace(SceneObject face)
    {
        (Object, Section) = (face, face.Add(new OptionsMenuSection()));
        Canvas = new SceneObject("Print", face.Transform).Add(new Canvas { Size = new Vector2(870, 390) }).Transform;
        Canvas.LocalScale = new Vector3(METRES);
    }

    public static Color Teal => Color.Hex("#2F6B6B");
    public static Color Sand => Color.Hex("#E3D0AE");

    // ---- print

    /// <summary>An empty object on the canvas, for things that are shown and hidden together.</summary>
    public Transform Group(string name, Transform? parent = null) => new SceneObject(name, parent ?? Canvas).Transform;

    /// <param name="term">Empty for a label that its page fills.</param>
    public Label Words(
        string term,
        Vector2 at,
        float size,
        Color? color = null,
        float width = 800,
        TextAlign align = TextAlign.Center,
        Transform? parent = null
    )
    {
        var words = new SceneObject(term.Length > 0 ? term : "Value", parent ?? Canvas);
        var label = words.Add(
            new Label
            {
                Position = at,
                Size = new Vector2(width, size),
                FontSize = size,
                Color = color ?? Palette.Ink,
                Align = align,
            }
        );
        if (term.Length > 0)
            words.Add(new LocalisedText { _term = term });

        return label;
    }

    public Label Title(string term) => Words(term, new(0, 158), 44, Teal);

    public Image Card(Vector2 at, Vector2 size, Color color, float radius = 26) =>
        new SceneObject("Card", Canvas).Add(
            new Image
            {
                Position = at,
                Size = size,
                Color = color,
                Radius = radius,
            }
        );

    // ---- controls

    /// <param name="term">The word on its cap, and the name of its object.</param>
    /// <param name="latches">It stays down until it is released.</param>
    /// <param name="scale">Times the usual size.</param>
    public PushButtonAdvanced Button(string term, Vector2 at, bool latches = false, bool isShort = false, float scale = 1)
    {
        var model = isShort ? "button_short" : "button_wide";
        var control = PlaceControl(model, at);
        control.Transform.LocalScale = new Vector3(scale);
        var cap = control.Part($"{model}_cap");
        cap.Name = term;
        cap.SetLayer(GameLayers.INTERACTABLE);
        LocalisedText
            .Place(
                cap.Part($"{model}_text").Transform,
                term,
                Palette.Ink,
                size: isShort ? 0.028f : 0.035f,
                maxWidth: isShort ? 0.128f : 0.2f
            )
            .Object.Name = "Word";
        cap.Add(new Body { IsKinematic = true });
        cap.Add(new PushButtonEmissiveRenderer());
        // A button that counts as restored can be powered from the start. Any other waits for game time to pass.
        return cap.Add(
            new PushButtonAdvanced
            {
                _buttonBehavior = Behaviour(latches),
                _distanceToActivate = 0.055f,
                _IgnoreTimescale = true,
                LoadedFromSave = true,
            }
        );
    }

    public MenuButtonController MenuButton(string term, Vector2 at) => Button(term, at).Object.Add(new MenuButtonController());

    /// <param name="stops">Shares of its travel, from the left. Without any it stays where it is let go.</param>
    public AnchoredSlider Slider(string name, Vector2 at, params float[] stops)
    {
        var knob = PlaceControl("page_slider", at).Part("page_slider_knob");
        knob.Name = name;
        knob.Add(new HapticClick { _clickSound = "Dial_Detent" });
        knob.Add(new AnchoredClickTracker { _clickDelta = 0.1f, _clickDeltaIsNormalized = true });
        return Controls.Configure(
            knob,
            new AnchoredSlider
            {
                _Movement = new() { _hasLimits = true, _Limits = new(-SLIDER_TRAVEL * METRES, SLIDER_TRAVEL * METRES) },
                _SettleOptions = Controls.SettleAtShares(speed: 0.8f, Ease.OutQuad, stops),
                _IgnoreTimescale = true,
            }
        );
    }

    /// <summary>A dial with three stops: left, up and right.</summary>
    public AnchoredSpinner Dial(string name, Vector2 at)
    {
        var knob = PlaceControl("page_dial", at).Part("page_dial_knob");
        knob.Name = name;
        return Controls.Configure(
            knob,
            new AnchoredSpinner
            {
                _Movement = new()
                {
                    _axis = MovementData.MovementAxis.NegZ,
                    _hasLimits = true,
                    _Limits = new(-70, 70),
                },
                _SettleOptions = Controls.SettleAtShares(speed: 300, Ease.OutQuad, 0, 0.5f, 1),
                _IgnoreTimescale = true,
            }
        );
    }

    /// <summary>Lets a tap on the printed name of a dial's stop turn the dial there.</summary>
    public void DialStop(string name, Vector2 at, Vector2 size, AnchoredSpinner dial, int index)
    {
        var stop = new SceneObject(name, Object.Transform);
        stop.Transform.LocalPosition = new Vector3(at * METRES, 0);
        CallOnTap(stop, size, new SceneObject("Cap", stop.Transform).Transform, dial, index);
    }

    /// <summary>Makes a flat button of a stop's name, which sends the control to that stop.</summary>
    /// <param name="cap">Gives way under the finger.</param>
    public static void CallOnTap(SceneObject stop, Vector2 size, Transform cap, AnchoredInteractiveObject control, int index)
    {
        stop.Add(new BoxCollider { Size = new Vector3(size * METRES, 0.01f), Surface = "Plastic" });
        stop.Add(new Body { IsKinematic = true });
        stop.SetLayer(GameLayers.INTERACTABLE);
        stop.Add(
                new PushButton
                {
                    _ButtonMoveParams = new()
                    {
                        MovableParent = cap,
                        localMoveAmount = new Vector3(0, 0, 0.002f),
                        moveTime = 0.07f,
                    },
                    _buttonPressSound = VXInteractionSFXManager.ButtonPressSound.Small,
                    _deactivateAutomatically = true,
                    _distanceToActivate = 0.05f,
                    _IgnoreTimescale = true,
                }
            )
            .OnActivate.Subscribe(() => control.SettleIntoLockLocation(index, instantly: false, speedMultiplier: 2));
    }

    /// <summary>Shows a slider's position in per cent.</summary>
    public void Percentage(AnchoredSlider slider, Vector2 at, float size, Transform? parent = null)
    {
        var words = Words("", at, size, Teal, parent: parent);
        words.Object.Add(
            new LabelStyleEvent
            {
                _twoFloatData = slider.Events.OnMove,
                _updateValue = true,
                _convertToPercentage = true,
            }
        );
    }

    static ButtonBehaviorData Behaviour(bool latches) =>
        Asset(latches ? "Options_LatchingButton" : "Options_Button", name => new ButtonBehaviorData
        {
            Name = name,
            _movement =
            {
                localMoveAmount = new Vector3(0, 0, 0.012f),
                moveTime = 0.08f,
                easeType = Ease.OutQuad,
                pressType = latches ? ButtonBehaviorData.PressType.Single : ButtonBehaviorData.PressType.Spring,
            },
            _colors =
            {
                colorProperty = "_Color",
                unpressed = Color.Hex("#FF7A3C"),
                pressed = Color.Hex("#FFDD66"),
                disabled = Color.Hex("#93A2B2"),
            },
            _sounds = { activate = latches ? "Button_Press_Small" : "Button_Press_Large" },
        });

    SceneObject PlaceControl(string model, Vector2 at)
    {
        var control = Model.Load(MODEL).Place(model, Object.Transform);
        control.Transform.LocalPosition = new Vector3(at * METRES, 0);
        return control;
    }
}
