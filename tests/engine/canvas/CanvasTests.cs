/// <summary>
/// Builds a small scene in front of a camera, drives a pointer over it frame by frame and checks
/// layout, hit testing, clicks, dragging, selection and drawn bounds. xUnit makes a new instance
/// for each test, so each one begins with its own run, canvas, camera and pointer module. Tests put
/// rectangles on the canvas with Place, aim with Point or Click, and let Tick process the input.
/// Listeners write to the shared _events list, whose order is then compared as a whole, so a
/// missing, extra or misplaced event fails the test.
/// </summary>
public sealed class CanvasTests : IDisposable
{
    /// <summary>
    /// Field initialisers run before the constructor body, so the run exists by the time the first
    /// scene object is made.
    /// </summary>
    readonly Run _run = new();
    readonly Canvas _canvas;
    readonly Camera _eye;
    readonly PointerModule _pointer;
    readonly List<string> _events = [];

    // A canvas of 4 by 2 metres at 100 units per metre, two metres in front of the camera.
    public CanvasTests()
    {
        _eye = new SceneObject("eye").Add(new Camera());
        _canvas = new SceneObject("canvas").Add(new Canvas { Size = new Vector2(400, 200), EventCamera = _eye });
        _canvas.Transform.LocalScale = new Vector3(0.01f);
        _canvas.Transform.Position = new Vector3(0, 0, 2);
        _pointer = new SceneObject("events").Add(new PointerModule());
    }

    public void Dispose() => _run.Dispose();

    /// <summary>
    /// The canvas shrinks to 2 by 1 metres here, so its edges lie at x = ±1 and y = ±0.5. The
    /// corner image keeps its 5 units of distance: 1 - 0.05 = 0.95 and 0.5 - 0.05 = 0.45.
    /// </summary>
    [Fact]
    public void Anchors_hold_edges_and_corners_when_the_canvas_grows()
    {
        var all = Place("all", new Image());
        all.Stretch(10);
        var corner = Place(
            "corner",
            new Image
            {
                Anchor = Vector2.One,
                Pivot = Vector2.One,
                Position = new Vector2(-5, -5),
                Size = new Vector2(20, 10),
            }
        );
        // The anchors span the left half of the parent at mid height, so the width follows the
        // parent (180 / 2 = 90) while the height is the offset alone, 8. The left edge lies on
        // that of "all", 10 units inside the canvas: -1 + 0.1 = -0.9.
        var inner = Place(
            "inner",
            new Image
            {
                AnchorMin = new Vector2(0, 0.5f),
                AnchorMax = new Vector2(0.5f, 0.5f),
                SizeOffset = new Vector2(0, 8),
            },
            all
        );
        _canvas.Size = new Vector2(200, 100);

        Assert.Equal(new Vector2(180, 80), all.Size);
        Assert.Near(new Vector3(0.95f, 0.45f, 2), corner.PointAt(Vector2.One));
        Assert.Equal(new Vector2(90, 8), inner.Size);
        Assert.Near(new Vector3(-0.9f, 0, 2), inner.PointAt(new Vector2(0, 0.5f)));
    }

    [Fact]
    public void A_rectangle_that_was_moved_by_hand_stays_there_when_its_parent_changes()
    {
        var panel = Place("panel", new Image { Size = new Vector2(100, 100) });
        var knob = Place("knob", new Image { Anchor = Vector2.One, Size = new Vector2(10, 10) }, panel);
        // Moving the transform directly has to show up in Position as an offset from the anchor.
        // Once the panel is 200 wide, its top right corner is at (100, 50), and the knob at (93,
        // 53) units, which is (0.93, 0.53) metres.
        knob.Transform.LocalPosition += new Vector3(-7, 3, 0);
        panel.Size = new Vector2(200, 100);

        Assert.Equal(new Vector2(-7, 3), knob.Position);
        Assert.Near(new Vector3(0.93f, 0.53f, 2), knob.Transform.Position);
    }

    [Fact]
    public void A_rectangle_can_move_to_another_canvas()
    {
        var other = new SceneObject("other").Add(new Canvas { Size = new Vector2(2, 2) });
        var all = Place("all", new Image());
        all.Stretch();
        // Both bounds are read before the move, so that a result kept from then would show up in
        // the asserts. The old canvas must end up empty and the new one must take the stretched
        // image at its own width of 2.
        _ = _canvas.Bounds;
        _ = other.Bounds;
        all.Transform.SetParent(other.Transform, keepWorldPose: false);

        Assert.True(_canvas.Bounds.IsEmpty);
        Assert.Equal(2, other.Bounds.Size.X, 0.1f);
    }

    /// <summary>
    /// In metres, "below" reaches to x = ±1.5 and y = ±0.5, and "top" to ±0.25 both ways. The
    /// clicks therefore hit "top", then "below" beside it, then nothing at y = 0.9.
    /// </summary>
    [Fact]
    public void A_pointer_clicks_the_button_that_lies_on_top()
    {
        Place("below", new Image { Size = new Vector2(300, 100) }).Object.Add(new Button()).Clicked.AddCallback(() => _events.Add("below"));
        var top = Place("top", new Image { Size = new Vector2(50, 50) });
        top.Object.Add(new Button()).Clicked.AddCallback(() => _events.Add("top"));
        // The label covers the whole button but has no listener of its own, so the first click
        // must still reach the button beneath it.
        Place("words", new Label { Content = "GO", Size = new Vector2(50, 50) }, top);

        Click(new Vector3(0, 0, 2));
        Click(new Vector3(1, 0, 2));
        Click(new Vector3(1, 0.9f, 2));
        // Only the image is disabled; its object, the Button on it and the label stay. The last
        // click must nevertheless fall through to "below".
        top.Enabled = false;
        Click(new Vector3(0, 0, 2));

        Assert.Equal(["top", "below", "below"], _events);
    }

    [Fact]
    public void The_nearer_canvas_hides_the_one_behind_it()
    {
        Place("far", new Image { Size = new Vector2(100, 100) }).Object.Add(new Button()).Clicked.AddCallback(() => _events.Add("far"));
        var near = new SceneObject("near").Add(new Canvas { Size = new Vector2(1, 1), EventCamera = _eye });
        near.Transform.Position = new Vector3(0, 0, 1);
        new SceneObject("cover", near.Transform).Add(new Image()).Stretch();

        // The ray to (0.4, 0.4) at depth 2 crosses depth 1 at (0.2, 0.2), well inside the near
        // canvas, which reaches to ±0.5. The cover has no button, so this click leaves no event at
        // all.
        Click(new Vector3(0.4f, 0.4f, 2));
        // Turned by 180 degrees, the near canvas shows the camera its back, and the click must
        // pass through to "far". It is turned forward again before it is disabled, so that the
        // third click tests disabling alone.
        near.Transform.Euler = new Vector3(0, 180, 0);
        Click(new Vector3(0.4f, 0.4f, 2));
        near.Transform.Euler = Vector3.Zero;
        near.Enabled = false;
        Click(new Vector3(0.4f, 0.4f, 2));

        Assert.Equal(["far", "far"], _events);
    }

    /// <summary>
    /// The pointer stays at the screen's centre throughout and only the camera turns, so the slider
    /// has to work out its value from a new ray in each frame, not from pointer movement.
    /// </summary>
    [Fact]
    public void A_dragged_slider_follows_the_camera_while_the_pointer_is_still()
    {
        var slider = Place("track", new Image { Size = new Vector2(200, 20) }).Object.Add(new Slider { MaxValue = 10 });
        var bar = Place("bar", new Image { AnchorMin = Vector2.Zero, AnchorMax = Vector2.One }, slider.Object.Get<Image>());
        slider.FillBar = bar;

        // The track reaches from x = -1 to 1, so its middle gives half of MaxValue, 5. Looking at
        // x = 0.5 gives (0.5 + 1) / 2 = 0.75, thus 7.5, and a bar of 0.75 * 200 = 150 units.
        Point(Vector3.UnitZ * 2);
        _pointer.IsPressed = true;
        _run.Tick();
        Assert.Equal(5, slider.Value, 0.001f);

        _eye.Transform.LookAt(new Vector3(0.5f, 0, 2));
        _run.Tick();
        Assert.Equal(7.5f, slider.Value, 0.001f);
        Assert.Equal(150, bar.Size.X, 0.01f);

        // Past the slider's end, where the pointer hits nothing.
        _eye.Transform.LookAt(new Vector3(1.9f, 0.9f, 2));
        _run.Tick();
        Assert.Equal(10, slider.Value);

        // The release needs a frame of its own before the camera turns back; otherwise the drag
        // would still be on and pull the value down to 5.
        _pointer.IsPressed = false;
        _run.Tick();
        _eye.Transform.LookAt(new Vector3(0, 0, 2));
        _run.Tick();
        Assert.Equal(10, slider.Value);
    }

    [Fact]
    public void A_menu_on_the_screen_fills_it_whatever_its_shape()
    {
        var menu = new SceneObject("menu").Add(new Canvas());
        menu.Object.Add(new ScreenOverlay());
        var corner = new SceneObject("corner", menu.Transform).Add(
            new Image
            {
                Anchor = Vector2.One,
                Pivot = Vector2.One,
                Size = new Vector2(40, 40),
            }
        );
        corner.Object.Add(new Button()).Clicked.AddCallback(() => _events.Add("clicked"));
        // An arbitrary camera pose shows that the overlay's clicks don't depend on where the
        // camera stands or looks.
        _eye.Transform.SetPose(new Vector3(3, 2, 1), Rotations.Euler(20, 130, 0));
        foreach (var size in (Vector2[])[new(1280, 720), new(600, 900)])
        {
            // The tick between the new size and the clicks gives the overlay a frame to adapt. One
            // landscape and one portrait size are tried.
            Screen.Size = size;
            _run.Tick();
            // Screen.Size.Y / HEIGHT turns canvas units into pixels, and size itself is the top
            // right corner. A point 38 units in from both edges is inside the 40 unit button and
            // one 42 units in is outside, so each screen size yields exactly one click.
            Click(size - size.Y / ScreenOverlay.HEIGHT * new Vector2(38));
            Click(size - size.Y / ScreenOverlay.HEIGHT * new Vector2(42));
        }

        Assert.Equal(["clicked", "clicked"], _events);
    }

    /// <summary>
    /// The counter joins after the constructor's pointer module and takes over: it is processed
    /// once a frame, and clicks have no effect until it is disabled and the pointer module becomes
    /// active again.
    /// </summary>
    [Fact]
    public void The_input_module_enabled_last_is_the_active_one()
    {
        var other = new SceneObject("other").Add(new Counter());
        _run.Tick();
        _run.Tick();
        Assert.Equal(2, other.Count);

        Place("button", new Image { Size = new Vector2(50, 50) })
            .Object.Add(new Button())
            .Clicked.AddCallback(() => _events.Add("clicked"));
        Click(new Vector3(0, 0, 2));
        Assert.Empty(_events);

        other.Enabled = false;
        Click(new Vector3(0, 0, 2));
        Assert.Equal(["clicked"], _events);
    }

    /// <summary>
    /// The parts lie at x = -1 and 1 on a panel that reaches to ±1.5. Entering reports the inner
    /// object first; the repeated -1 adds nothing; going from left to right leaves the panel
    /// entered; x = 0 is on the panel alone; and x = 5 is off it.
    /// </summary>
    [Fact]
    public void Pointer_enter_and_exit_reach_each_affected_ancestor_once()
    {
        var panel = Place("panel", new Image { Size = new Vector2(300, 100) });
        var left = Place("left", new Image { Size = new Vector2(50, 50), Position = new Vector2(-100, 0) }, panel);
        var right = Place("right", new Image { Size = new Vector2(50, 50), Position = new Vector2(100, 0) }, panel);
        foreach (var part in (Image[])[panel, left, right])
            part.Object.Add(new EventLogger { Events = _events });

        foreach (var x in (float[])[-1, -1, 1, 0, 5])
        {
            Point(new Vector3(x, 0, 2));
            _run.Tick();
        }

        Assert.Equal(["left+", "panel+", "left-", "right+", "right-", "panel-"], _events);
    }

    [Fact]
    public void A_throwing_listener_silences_no_other()
    {
        // The first listener throws on purpose, so the log is silenced for this run.
        Log.IsSilent = true;
        var button = Place("button", new Image { Size = new Vector2(50, 50) }).Object.Add(new Button());
        button.Clicked.AddCallback(() => throw new InvalidOperationException("broken"));
        button.Clicked.AddCallback(() => _events.Add("clicked"));
        Click(new Vector3(0, 0, 2));

        Assert.Equal(["clicked"], _events);
    }

    /// <summary>
    /// One setting at a time blocks the button and is restored before the next, so each of the
    /// three clicks that must fail has a single cause. The last group sits on the canvas object
    /// itself, to show that it works from the root down as well.
    /// </summary>
    [Fact]
    public void Canvas_groups_disable_their_descendants()
    {
        var panel = Place("panel", new Image { Size = new Vector2(100, 100) });
        var group = panel.Object.Add(new CanvasGroup());
        Place("button", new Image { Size = new Vector2(50, 50) }, panel)
            .Object.Add(new Button())
            .Clicked.AddCallback(() => _events.Add("clicked"));

        group.IsInteractive = false;
        Click(new Vector3(0, 0, 2));
        group.IsInteractive = true;
        group.BlocksRaycasts = false;
        Click(new Vector3(0, 0, 2));
        group.BlocksRaycasts = true;
        var whole = _canvas.Object.Add(new CanvasGroup { BlocksRaycasts = false });
        Click(new Vector3(0, 0, 2));
        Assert.Empty(_events);

        whole.BlocksRaycasts = true;
        Click(new Vector3(0, 0, 2));
        Assert.Equal(["clicked"], _events);
    }

    /// <summary>
    /// Selecting the object that is already selected reports nothing. Destroying the selected one
    /// clears Selected, but logs no "second deselected".
    /// </summary>
    [Fact]
    public void Selection_passes_on_in_order_and_ends_with_its_object()
    {
        var (first, second) = (Place("first", new Image()).Object, Place("second", new Image()).Object);
        first.Add(new EventLogger { Events = _events });
        second.Add(new EventLogger { Events = _events });
        CanvasEvents.Select(first);
        CanvasEvents.Select(first);
        CanvasEvents.Select(second);
        second.Destroy();
        _run.Tick();

        Assert.Equal(["first selected", "first deselected", "second selected"], _events);
        Assert.Null(CanvasEvents.Selected);
    }

    /// <summary>
    /// The image reaches from -1 to 1 both ways. A quarter from the left ends at -1 + 0.25 * 2 =
    /// -0.5. Clockwise filling starts at the top, so a quarter covers the top right; three quarters
    /// leave only the top left open, and their bounds are already those of the full square.
    /// </summary>
    [Theory]
    [InlineData(FillMode.FromLeft, 0.25f, -1, 1, -0.5f, -1)]
    [InlineData(FillMode.FromBottom, 0.5f, -1, 0, 1, -1)]
    [InlineData(FillMode.Clockwise, 0.25f, 0, 1, 1, 0)]
    [InlineData(FillMode.Clockwise, 0.5f, 0, 1, 1, -1)]
    [InlineData(FillMode.Clockwise, 0.75f, -1, 1, 1, -1)]
    public void A_filled_image_shows_its_fill_amount(FillMode kind, float amount, float left, float top, float right, float bottom)
    {
        Place(
            "gauge",
            new Image
            {
                Size = new Vector2(200, 200),
                Fill = kind,
                FillAmount = amount,
            }
        );

        // Soft edges reach a little farther than the shape.
        Assert.Near(new Vector3(left, bottom, 2), _canvas.Bounds.Min, 0.06f);
        Assert.Near(new Vector3(right, top, 2), _canvas.Bounds.Max, 0.06f);
    }

    [Fact]
    public void An_unchanged_canvas_leaves_no_garbage_even_while_it_moves()
    {
        for (var i = 0; i < 20; i++)
            Place("part", new Image { Size = new Vector2(50, 50) });

        Assert.Equal(
            0,
            Garbage.Of(() =>
            {
                // The move within the measured call makes the bounds differ each time, so they
                // can't simply be returned as they were.
                _canvas.Transform.Position += Vector3.UnitX;
                _ = _canvas.Bounds;
            })
        );
    }

    /// <summary>
    /// Parents the rectangle to the canvas unless another one is given, and hands back the same
    /// instance so that calls can be chained.
    /// </summary>
    T Place<T>(string name, T rectangle, LayoutRect? on = null)
        where T : LayoutRect => new SceneObject(name, on?.Transform ?? _canvas.Transform).Add(rectangle);

    /// <summary>
    /// Projects a world point to pixels. Dividing by depth and by the tangent of half the field of
    /// view gives a fraction of half the screen's height, which serves for both axes. With a 60
    /// degree view and a height of 720, (1, 0, 2) gives 0.5 / 0.577 * 360, about 312 pixels right
    /// of the centre. The depth must be positive.
    /// </summary>
    void Point(Vector3 target) =>
        // The camera is at the origin and unrotated, so world X and Y map straight to the screen's.
        _pointer.Position =
            Screen.Centre
            + new Vector2(target.X, target.Y) / target.Z / MathF.Tan(float.DegreesToRadians(_eye.FieldOfView / 2)) * Screen.Size.Y / 2;

    void Click(Vector3 target)
    {
        Point(target);
        Click(_pointer.Position);
    }

    /// <summary>
    /// Hovering, pressing and releasing get a frame each, because the module sees the pointer's
    /// state only when a tick processes it. A press and release within one frame would go
    /// unnoticed.
    /// </summary>
    void Click(Vector2 screenPoint)
    {
        _pointer.Position = screenPoint;
        _run.Tick();
        _pointer.IsPressed = true;
        _run.Tick();
        _pointer.IsPressed = false;
        _run.Tick();
    }

    sealed class Counter : InputModule
    {
        public int Count { get; private set; }

        public override void Process() => Count++;
    }

    /// <summary>
    /// Writes the object's name with each event to a list that several loggers share, so that the
    /// order between objects can be checked too.
    /// </summary>
    sealed class EventLogger : Component, IPointerEnter, IPointerExit, ISelect, IDeselect
    {
        public required List<string> Events { get; init; }

        public void OnPointerEnter(PointerEvent pointer) => Events.Add($"{Object.Name}+");

        public void OnPointerExit(PointerEvent pointer) => Events.Add($"{Object.Name}-");

        public void OnSelect(CanvasEvent select) => Events.Add($"{Object.Name} selected");

        public void OnDeselect(CanvasEvent deselect) => Events.Add($"{Object.Name} deselected");
    }
}
