/// <summary>
/// What is worked without being taken: a panel for hands and pointers, and a lantern that shines while a hand is closed on it. The
/// panel dims the lantern and shows the play area, which goes along with the player. The mirror is always held by its handle.
/// </summary>
internal sealed class PanelStation : WorkshopStation
{
    /// <summary>
    /// The light's intensity with the slider at 1. Dim multiplies it by the slider's value, so the
    /// starting value of 0.5 gives 0.75.
    /// </summary>
    const float MAX_INTENSITY = 1.5f;

    static readonly Color _sheet = Color.Hex("#232843"),
        _track = Color.Hex("#545B88");

    public override void Build()
    {
        // In millimetres.
        var canvas = Place("Panel", Locator("Screen", 0, 0.3f, 0.24f), new Canvas { Size = new Vector2(560, 380) }).Transform;
        // The scale turns canvas units into millimetres, so 560 by 380 becomes 0.56 by 0.38 m. It
        // reaches everything under the canvas, which is why sizes, positions and font sizes
        // further down are in the same units.
        canvas.LocalScale = new Vector3(0.001f);
        Place("Sheet", canvas).Add(new Image { Color = _sheet, Radius = 30 }).Stretch();

        // The dimmer is built first, because the lantern reads its value and subscribes to it. The
        // switch and the play area depend on each other in the same way.
        PlaceLantern(PlaceDimmer(canvas));
        PlacePlayArea(PlaceSwitch(canvas));
        PlaceMirror();
    }

    Slider PlaceDimmer(Transform canvas)
    {
        var dimmer = PlaceControl(canvas, "LANTERN", height: 100, new Vector2(440, 60), new Slider { Value = 0.5f });
        var bar = new Image
        {
            Color = Palette.Amber,
            Radius = Image.PILL,
            BlocksRaycasts = false,
        };
        // The amber bar lies over the track as its child and lets raycasts through, so that a
        // pointer aimed at the filled part still reaches the slider beneath.
        Place("Bar", dimmer.Transform, bar);
        bar.Stretch();
        dimmer.FillBar = bar;
        return dimmer;
    }

    Toggle PlaceSwitch(Transform canvas)
    {
        var toggle = PlaceControl(canvas, "PLAY AREA", height: -90, new Vector2(80), new Toggle());
        var mark = new Image
        {
            Color = Palette.Amber,
            Radius = Image.PILL,
            Size = new Vector2(50),
            BlocksRaycasts = false,
        };
        toggle.Checkmark = Place("Mark", toggle.Transform).Add(mark);
        return toggle;
    }

    /// <summary>
    /// Builds a caption and a control whose picture, collider and behaviour share one object. The
    /// caption sits 28 units beyond half the control's height: for the dimmer at 100 + 60 / 2 + 28
    /// = 158, for the switch at -90 + 80 / 2 + 28 = -22. A taller control therefore pushes its own
    /// caption up.
    /// </summary>
    static T PlaceControl<T>(Transform canvas, string label, float height, Vector2 size, T control)
        where T : CanvasControl
    {
        var caption = new Label
        {
            Content = label,
            FontSize = 34,
            Color = Palette.Cream,
            Align = TextAlign.Center,
            Position = new Vector2(0, height + size.Y / 2 + 28),
            Size = new Vector2(440, 40),
        };
        Place("Label", canvas, caption);
        var face = new Image
        {
            Color = _track,
            Radius = Image.PILL,
            Position = new Vector2(0, height),
            Size = size,
        };
        // The collider takes its width and height from the face, so what can be touched matches
        // what is seen. Its depth of 30 units comes to 3 cm after the canvas scale.
        Place(
                label,
                canvas,
                face,
                new BoxCollider { Size = new Vector3(size, 30) },
                new Body { IsKinematic = true },
                new VXUIElement(),
                control
            )
            .SetLayer(GameLayers.INTERACTABLE);
        return control;
    }

    void PlaceLantern(Slider dimmer)
    {
        var lantern = Model.Load("workshop/light").Place("lantern", Locator("Lantern", -0.62f, 0, 0));
        lantern.Name = "grip_lantern";
        lantern.Add(new Body { IsKinematic = true });
        lantern.SetLayer(GameLayers.INTERACTABLE);

        var light = new Light
        {
            Color = Palette.Amber,
            Range = 1.2f,
            Enabled = false,
        };
        lantern.Part("lantern_light").Add(light);
        // Sets the intensity once from the slider's present value, so the lantern is right before
        // anyone moves the slider. Dimming never switches the light on: it changes only the
        // intensity, and a value set in the dark shows at the next activation.
        Dim(dimmer.Value);
        dimmer.Changed.AddCallback(Dim);

        var handle = lantern.Add(new VXActivatedInteractiveObject());
        handle.OnActivate.Subscribe(() => light.Enabled = true);
        handle.OnDeactivate.Subscribe(() => light.Enabled = false);

        void Dim(float value) => light.Intensity = MAX_INTENSITY * value;
    }

    void PlacePlayArea(Toggle toggle)
    {
        var area = Place(
            "Play area",
            new VXPlayArea { size = VXPlayArea.Size._200x150, heightOffset = 0.03f },
            new MoveToActiveTeleportPoint()
        );
        area.Transform.Position = TeleportPoint.Transform.Position;
        // Hidden until the switch reports a change, after which its active state copies the
        // switch.
        area.ActiveSelf = false;
        toggle.Changed.AddCallback(isOn => area.ActiveSelf = isOn);
    }

    void PlaceMirror()
    {
        const float HANDLE_HEIGHT = 0.07f; // metres

        var mirror = Model.Load("workshop/things").Place("hand_mirror", Locator("Mirror", 0.6f, 0, -0.1f));
        mirror.Name = "grip_mirror";
        mirror.SetLayer(GameLayers.INTERACTABLE);
        mirror.Add(new Body { Mass = 0.3f });
        mirror.Add(
            new VXEquippableInteractiveObject
            {
                leftEquipPoints = [PlaceGrip(isRight: false)],
                rightEquipPoints = [PlaceGrip(isRight: true)],
            }
        );
        mirror.MakeItem("hand_mirror");

        // Both grips sit at the same height on the handle and differ only in rotation, which
        // depends on the hand. They are children of the mirror, so they move with it.
        Transform PlaceGrip(bool isRight)
        {
            var grip = Place("Grip", mirror.Transform).Transform;
            grip.SetLocalPose(new Vector3(0, HANDLE_HEIGHT, 0), CarryGrip.HandRotation(isRight));
            return grip;
        }
    }
}
