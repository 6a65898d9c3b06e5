/// <summary>Two pointers facing a canvas of two metres by one, with a button on its left half and a slider on its right.</summary>
public sealed class PointerTests : IDisposable
{
    readonly Playroom _room;
    readonly List<string> _events = [];
    VXInteractorReticleCaster _right = null!,
        _left = null!;
    Button _button = null!;
    Slider _slider = null!;

    public PointerTests()
    {
        _room = new Playroom(() =>
        {
            new SceneObject("Panels").Add(new VXInputModule());
            // 200 by 100 units at a scale of 0.01 make two metres by one, three metres in front of
            // the pointers.
            var canvas = new SceneObject("Canvas").Add(new Canvas { Size = new Vector2(200, 100) });
            canvas.Transform.Position = new Vector3(0, 1, 3);
            canvas.Transform.LocalScale = new Vector3(0.01f);
            // Centred at -50 units and 80 wide, the button covers -0.9 to -0.1 metres. The slider
            // covers 0.1 to 0.9.
            _button = Put(new Button(), -50);
            _slider = Put(new Slider(), 50);
            _right = CreatePointer(VXInput.Controller.RHandController);
            _left = CreatePointer(VXInput.Controller.LHandController);

            T Put<T>(T control, float x)
                where T : CanvasControl =>
                new SceneObject("Control", canvas.Transform)
                    .Add(new Image { Position = new Vector2(x, 0), Size = new Vector2(80, 40) })
                    .Object.Add(control);
        });
        // The fields are filled by the setup delegate above, which has run by the time the
        // Playroom constructor returns. That is why they can be declared with null!.
        _button.Clicked.AddCallback(() => _events.Add("clicked"));
    }

    public void Dispose() => _room.Dispose();

    [Fact]
    public void A_button_is_clicked_as_soon_as_it_is_pressed_and_a_slider_follows_the_beam()
    {
        _right.Events.OnUIHoverEnter.Subscribe(_ => _events.Add("hovers"));
        _right.Events.OnUISelect.Subscribe(_ => _events.Add("selects"));
        _right.Events.OnSelectDown.Subscribe(() => _events.Add("down"));
        _right.Events.OnUIDeselect.Subscribe(_ => _events.Add("lets go"));
        _right.Events.OnUIHoverExit.Subscribe(_ => _events.Add("leaves"));
        Aim(_right, -0.5f);
        Assert.True(_button.IsHovered);
        Assert.Equal(3, _right.GetReticleTransform()!.Position.Z, 0.001f);
        _room.SqueezeRight();
        // "clicked" comes before "selects" and "down" and without any release, so a click belongs
        // to the press.
        Assert.Equal(["hovers", "clicked", "selects", "down"], _events);
        Assert.True(_button.IsPressed);
        _room.SqueezeRight(false);
        Assert.False(_button.IsPressed);

        Aim(_right, 0.5f);
        Assert.Equal(["hovers", "clicked", "selects", "down", "lets go", "leaves", "hovers"], _events);
        _room.SqueezeRight();
        Assert.Equal(0.5f, _slider.Value, 0.001f);
        Aim(_right, 0.7f);
        // The slider starts at 0.1 and is 0.8 metres wide: (0.7 - 0.1) / 0.8 = 0.75.
        Assert.Equal(0.75f, _slider.Value, 0.001f);
        // Far past the canvas. A slider that is being dragged keeps following and stops at its
        // end.
        Aim(_right, 5);
        Assert.Equal(1, _slider.Value);
        _room.SqueezeRight(false);
        // Over the slider again, where a drag would give (0.3 - 0.1) / 0.8 = 0.25. With the hand
        // open the value must stay at 1.
        Aim(_right, 0.3f);
        Assert.Equal(1, _slider.Value);
    }

    [Fact]
    public void The_reticle_shows_the_pointers_state_even_if_a_button_disappears_on_click()
    {
        // The mark sits where the beam hits, so it must not block raycasts, or the pointer would
        // hit its own reticle.
        var mark = _right.GetReticleTransform()!.Object.Add(new Image { Sprite = Sprite.DISC, BlocksRaycasts = false });
        var pressed = Color.Hex("#FF0000");
        mark.Object.Add(
            new VXReticleSpriteHelper
            {
                reticleCaster = _right,
                normalSprite = Sprite.DISC,
                uiSprite = Sprite.RING,
                selectingColor = pressed,
            }
        );
        // The button goes away in the middle of the press that clicked it, so the pointer is left
        // with a pressed control that no longer exists.
        _button.Clicked.AddCallback(_button.Object.Destroy);
        Aim(_right, -0.5f);
        Assert.Same(Sprite.RING, mark.Sprite);
        _room.SqueezeRight();
        Assert.Equal(pressed, mark.Color);

        _room.SqueezeRight(false);
        _room.Play(0.3f);
        Assert.Equal((Sprite.DISC, Color.WHITE), (mark.Sprite, mark.Color));
        Assert.Equal(1, mark.Transform.LocalScale.X, 0.001f);
    }

    [Fact]
    public void Removing_one_pointer_leaves_the_other_working()
    {
        Aim(_right, 0.5f);
        Aim(_left, -0.5f);
        _right.Enabled = false;
        // The indices close up after a removal: the remaining pointer is found at 0.
        Assert.Equal(0, VXInputModule.instance!.GetInteractorIndex(_left));
        Assert.False(_slider.IsHovered);
        _room.SqueezeLeft();
        Assert.Equal(["clicked"], _events);
        Assert.True(_button.IsPressed);
    }

    [Fact]
    public void An_obstacle_blocks_a_panel_and_a_paused_pointer_hits_nothing()
    {
        Aim(_right, -0.5f);
        // Half a metre thick around Z = 2, so its front face is at 1.75. There the beam is at X =
        // -0.29, inside the wall's range of -0.75 to -0.25.
        var wall = Playroom.Box("Wall", new Vector3(-0.5f, 1, 2), new Vector3(0.5f));
        _room.Tick(2);
        Assert.False(_right.HasHoveredUIObject());
        Assert.Equal(1.75f, _right.GetReticleTransform()!.Position.Z, 0.001f);
        wall.Destroy();
        _room.Tick(2);
        Assert.True(_right.HasHoveredUIObject());
        _right.SetRaycastingActive(false, showReticleArt: false);
        _room.Tick(2);
        Assert.False(_right.HasHoveredUIObject() || _button.IsHovered);
        // The squeeze reaches a pointer that no longer hits the button, so no click may follow.
        _room.SqueezeRight();
        Assert.Empty(_events);
    }

    [Theory]
    [InlineData(5, 2)]
    [InlineData(1, 1)]
    [InlineData(0.05f, 0.1f)]
    public void The_beam_reaches_the_reticle_up_to_a_maximum_length(float distance, float length)
    {
        var beam = _right.Object.Add(new Line());
        _right.Object.Add(new VXLaserPointer { startDistance = 0 });
        Aim(_right, 9);
        // Lifts the source to a height of five metres, clear of the canvas, and points it along Z
        // at the box alone.
        _right._pointerSourceTransform.SetPose(new Vector3(0, 5, 0), Quaternion.Identity);
        // The box is a metre deep, so adding 0.5 puts its front face exactly at the given
        // distance. The beam is cut to 2 for a wall at 5, and does not get shorter than 0.1 for
        // one at 0.05.
        Playroom.Box("Wall", new Vector3(0, 5, distance + 0.5f), Vector3.One);
        _room.Tick(2);
        Assert.Equal(length, beam.Points[1].Z, 0.001f);
    }

    [Fact]
    public void Each_hand_drags_the_control_it_pressed()
    {
        var (left, right) = (AddNearControl(new Slider(), -0.2f), AddNearControl(new Slider(), 0.2f));
        _room.Play(0.3f);
        _room.SqueezeLeft();
        _room.SqueezeRight();
        Assert.Equal((true, true), (left.IsPressed, right.IsPressed));
        Lead(-0.15f, 0.15f);
        // Each control is 0.2 wide. The left one starts at -0.3, giving (-0.15 + 0.3) / 0.2 =
        // 0.75; the right one starts at 0.1, giving 0.05 / 0.2 = 0.25.
        Assert.Equal((0.75f, 0.25f), (left.Value, right.Value));
        _room.SqueezeLeft(false);
        Lead(-0.25f, 0.25f);
        // The left hand has let go, so its slider keeps 0.75 although the hand moves on. The right
        // one follows to 0.15 / 0.2 = 0.75.
        Assert.Equal((0.75f, 0.75f), (left.Value, right.Value));
        Assert.Equal((false, true), (left.IsPressed, right.IsPressed));

        void Lead(float leftHand, float rightHand)
        {
            _room.MoveLeft(new Vector3(leftHand, 1, 0.4f));
            _room.MoveRight(new Vector3(rightHand, 1, 0.4f));
            _room.Tick(3);
        }
    }

    /// <summary>Adds a control twenty centimetres wide, within reach of the hands.</summary>
    static T AddNearControl<T>(T control, float x)
        where T : CanvasControl
    {
        var canvas = new SceneObject("Canvas") { Transform = { Position = new Vector3(x, 1, 0.4f), LocalScale = new Vector3(0.01f) } };
        canvas.Add(new Canvas { Size = new Vector2(20, 10) });
        var place = new SceneObject("Control", canvas.Transform);
        place.Add(new Image { Size = new Vector2(20, 10) });
        // In canvas units, so at a scale of 0.01 this is a box of 20 by 10 by 2 centimetres for
        // the hands to touch.
        place.Add(new BoxCollider { Size = new Vector3(20, 10, 2) });
        place.Add(new Body { IsKinematic = true });
        place.Add(new VXUIElement());
        return place.Add(control);
    }

    /// <summary>
    /// The beam starts from a separate source transform and not from the hand, so Aim can direct it
    /// without moving a controller.
    /// </summary>
    static VXInteractorReticleCaster CreatePointer(VXInput.Controller controller) =>
        new SceneObject("Pointer").Add(
            new VXInteractorReticleCaster
            {
                controller = controller,
                reticleTransform = new SceneObject("Mark").Transform,
                _pointerSourceTransform = new SceneObject("Source").Transform,
            }
        );

    void Aim(VXInteractorReticleCaster pointer, float x)
    {
        // Source and canvas centre share a height of one metre and the canvas is three metres
        // ahead, so x is the very spot in metres where the beam meets its plane.
        pointer._pointerSourceTransform.SetPose(new Vector3(0, 1, 0), Rotations.Look(new Vector3(x, 0, 3)));
        _room.Tick(2);
    }
}
