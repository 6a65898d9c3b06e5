/// <summary>A canvas with a button and a slider, worked by the game's own hands.</summary>
public sealed class CanvasPanelTests : IDisposable
{
    readonly Visit _visit = Visit.FromTheStart();
    /// <summary>
    /// Raised by the callback that Enter adds to the button.
    /// </summary>
    int _clicks;

    public void Dispose() => _visit.Dispose();

    [Fact]
    public void A_hand_presses_the_button_and_drags_the_slider()
    {
        var slider = Enter(distance: 0.6f);
        Touch(_visit.Find<Button>().Transform.Position);
        _visit.RightHand.Release();
        Assert.Equal(1, _clicks);

        Touch(slider.Knob!.Transform.Position);
        // The slider's face is 0.32 metres wide, so 0.1 metres is about 0.31 of its range and
        // takes the value from 0.5 to roughly 0.81.
        _visit.RightHand.Move(slider.Transform.Right * 0.1f);
        _visit.RightHand.Release();
        Assert.InRange(slider.Value, 0.7f, 1);

        void Touch(Vector3 position)
        {
            _visit.Player.LookAt(position);
            _visit.RightHand.ReachFor(position);
            _visit.RightHand.Grab();
        }
    }

    [Fact]
    public void The_mouse_presses_and_drags_them_from_across_the_room()
    {
        var slider = Enter(distance: 3);
        var player = new DeskPlayer(_visit);
        player.Click(_visit.Find<Button>().Transform.Position);
        Assert.Equal(1, _clicks);

        player.Hold(slider.Knob!.Transform.Position);
        // The drag ends at nine tenths of the width of the slider's face, halfway up, which is the
        // value expected below.
        player.LookAt(slider.Object.Get<Image>()!.PointAt(new Vector2(0.9f, 0.5f)));
        player.Release();
        // The tolerance of 0.03 is about one centimetre on the face.
        Assert.Equal(0.9f, slider.Value, 0.03f);
    }

    /// <summary>
    /// Has to run before a test looks for a control, since it loads the room that holds them. It
    /// also starts the click count and returns the slider.
    /// </summary>
    Slider Enter(float distance)
    {
        Scenes.Add(new PanelRoom(distance));
        DirectStart.Load(nameof(PanelRoom));
        // The controls are looked up only after this wait, when the room has been loaded and
        // populated.
        _visit.Wait(2);
        _visit.Find<Button>().Clicked.AddCallback(() => _clicks++);
        return _visit.Find<Slider>();
    }

    /// <summary>Sizes on the canvas are in millimetres.</summary>
    sealed class PanelRoom(float distance) : GameScene
    {
        protected override void Populate()
        {
            Place("Start", new VXTeleportPoint { _Data = NamedAssets.Asset<VXTeleportPointData>("Start") }, new DefaultSpawnPoint());
            // The scale of 0.001 makes the panel 0.66 by 0.5 metres, centred 1.3 metres up.
            var canvas = Place("Panel", new Canvas { Size = new Vector2(660, 500) }).Transform;
            (canvas.Position, canvas.LocalScale) = (new Vector3(0, 1.3f, distance), new Vector3(0.001f));
            Place("Sheet", canvas).Add(new Image { Color = Color.CLEAR }).Stretch();
            PlaceControl(new Button(), height: 140);
            var slider = PlaceControl(new Slider { Value = 0.5f }, height: 0);
            // The knob lies over the slider's face, so it lets rays through to the control that
            // has to receive them.
            slider.Knob = Place("Knob", slider.Transform).Add(new Image { Size = new Vector2(84), BlocksRaycasts = false });

            // Gives a control an image and a collider of the same size, so that what is seen is
            // also what can be touched. The object is named after the control's type.
            T PlaceControl<T>(T control, float height)
                where T : CanvasControl
            {
                // The button at 140 spans heights 100 to 180 and the slider at 0 spans -40 to 40,
                // which leaves a gap of 60 between them.
                var face = new Image { Position = new Vector2(0, height), Size = new Vector2(320, 80) };
                Place(
                        typeof(T).Name,
                        canvas,
                        face,
                        new BoxCollider { Size = new Vector3(face.Size, 30) },
                        new Body { IsKinematic = true },
                        new VXUIElement(),
                        control
                    )
                    .SetLayer(GameLayers.INTERACTABLE);
                return control;
            }
        }
    }
}
