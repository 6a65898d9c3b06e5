/// <summary>Where the line of keys stands. All that is in the view is a metre before the eyes.</summary>
public sealed class KeyHintLineTests : IDisposable
{
    static readonly KeyHint[] _hints = [KeyHint.Hold(DesktopAction.RightHand, "Keys_LongPress")];

    readonly Run _run = new();
    /// <summary>
    /// Field initialisers run from top to bottom, so the Run has to stand above the camera that is
    /// added to its scene.
    /// </summary>
    readonly Camera _camera = new SceneObject("Eyes").Add(new Camera { IsHeadTracked = true, FieldOfView = 70 });
    readonly ViewArea _own;

    public KeyHintLineTests()
    {
        // With nothing else in view, this is the line's own place, against which the tests
        // compare.
        _run.Tick();
        _own = FindLine();
    }

    public void Dispose() => _run.Dispose();

    [Fact]
    public void It_leaves_a_sign_clear_and_stays_near_the_edge()
    {
        // Covers the left 30% of the line's own place and stands half a line's height above it.
        var sign = new ViewArea(_own.Low, _own.Low + new Vector2(0.3f, 1.5f) * _own.Size);
        Place("Sign", sign).Add(new KeepClear());
        var line = FindLine();
        Assert.Equal(0, sign.ShareCoveredBy(line));
        // The lower edge may rise by no more than the line's own height.
        Assert.InRange(line.Low.Y, _own.Low.Y, _own.High.Y);
    }

    [Fact]
    public void It_covers_a_wall_of_signs_rather_than_rise_into_the_picture()
    {
        // Two metres wider than the line on either side and 0.2 higher, so no place near the edge
        // is free.
        Place("Signs", new ViewArea(_own.Low - new Vector2(2, 0), _own.High + new Vector2(2, 0.2f))).Add(new KeepClear());
        Assert.Equal(_own, FindLine());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void It_covers_the_post_of_a_sign_unless_that_has_no_lettering_to_read(bool isLettered)
    {
        // The post stands in the middle of the line's place and is 2.5 times as high. Alone it has
        // to be kept clear as a whole; with lettering on it, only the lettering counts, and that
        // is above the line.
        var foot = new Vector2(_own.Centre.X, _own.Low.Y);
        var post = Place("Sign", new ViewArea(foot, foot + new Vector2(0.05f, 2.5f * _own.Size.Y)));
        post.Add(new KeepClear());
        if (isLettered)
        {
            var lettering = new SceneObject("Lettering", post.Transform) { Transform = { LocalPosition = new Vector3(0, 0.2f, 0) } };
            lettering.Add(new Text { Size = 0.04f, Content = "SIGN" });
            lettering.Add(new KeepClear());
        }

        Assert.Equal(isLettered, FindLine() == _own);
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(0, false)]
    public void It_moves_off_a_label_that_shows(float alpha, bool moves)
    {
        // At a scale of 0.01 the label of 10 by 4 is 0.1 by 0.04 metres, in the middle of the
        // line's place. Alpha 0 makes it invisible, and then it is no reason to move.
        var display = new SceneObject("Display", _camera.Transform)
        {
            Transform = { LocalPosition = new Vector3(_own.Centre, 1), LocalScale = new Vector3(0.01f) },
        };
        display.Add(new Canvas());
        display.Add(new CanvasGroup { Alpha = alpha });
        var label = new SceneObject("Label", display.Transform);
        label.Add(new Label { Content = "READ ME", Size = new Vector2(10, 4) });
        label.Add(new KeepClear());
        Assert.Equal(moves, FindLine() != _own);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void It_covers_a_sign_in_its_own_place_rather_than_move_over_a_lever(bool isLeverThere)
    {
        Place("Sign", ViewArea.FromCentre(_own.Centre, new Vector2(0.1f, 2 * _own.Size.Y))).Add(new KeepClear());
        // The levers reach from 0.06 to 0.14 metres beyond the ends of the line. In its own place
        // the line touches neither, but moving aside far enough to clear the sign would take it
        // over one of them.
        foreach (var side in isLeverThere ? (int[])[-1, 1] : [])
        {
            var lever = Place(
                "Lever",
                ViewArea.FromCentre(_own.Centre + new Vector2(0.5f * side * _own.Size.X + 0.1f * side, 0), new Vector2(0.08f))
            );
            lever.Add(new BoxCollider { Size = new Vector3(0.08f, 0.08f, 0.01f) });
            lever.Add(new Lever());
        }

        Assert.Equal(isLeverThere, FindLine() == _own);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Of_what_the_windows_edge_cuts_off_it_leaves_only_that_clear_to_which_the_player_is_led(bool isSought)
    {
        // Reaches from three line heights below the line's lower edge up to its upper edge, so it
        // fills the middle of the line's place and is cut off by the window.
        var mug = ViewArea.FromCentre(new Vector2(_own.Centre.X, _own.Low.Y - _own.Size.Y), new Vector2(0.2f, 4 * _own.Size.Y));
        Place("Mug", mug).Add(new KeepClear { IsSought = isSought });
        Assert.Equal(isSought, mug.ShareCoveredBy(FindLine()) == 0);
    }

    [Theory]
    [InlineData(-1)]
    [InlineData(1)]
    public void It_moves_off_a_sign_to_the_side_on_which_the_hand_holds_nothing(int side)
    {
        var middle = new Vector2(_own.Centre.X, _own.High.Y);
        Place("Sign", ViewArea.FromCentre(middle, new Vector2(0.1f, 1.6f * _own.Size.Y))).Add(new KeepClear());
        // Centred a whole line's width to one side. A line that cleared the sign on that side
        // would run into it, so only the other side is left.
        var held = ViewArea.FromCentre(_own.Centre + new Vector2(side * _own.Size.X, 0), 2 * new Vector2(_own.Size.Y));
        AvatarHands.On(isRight: true) = new HoldingHand(Place("Lever", held));
        var line = FindLine();
        Assert.Equal(0, held.ShareCoveredBy(line));
        Assert.Equal(-side, MathF.Sign(line.Centre.X - _own.Centre.X));
    }

    [Fact]
    public void It_rests_while_a_hand_moves_a_lever_near_it()
    {
        // The sign has already moved the line, so the loop tests a place that was chosen and not
        // the usual one.
        Place("Sign", new ViewArea(_own.Low, _own.Low + new Vector2(0.3f, 1.5f) * _own.Size)).Add(new KeepClear());
        var rests = FindLine();
        var lever = Place("Lever", ViewArea.FromCentre(new Vector2(_own.Low.X, 0), new Vector2(0.05f)));
        AvatarHands.On(isRight: true) = new HoldingHand(lever);
        // The lever goes in steps of a centimetre over the stretch above the sign, at half the
        // height of the view. The line must come to rest in the same place for each.
        for (var x = 0f; x < 0.3f * _own.Size.X; x += 0.01f)
        {
            lever.Transform.LocalPosition = new Vector3(_own.Low.X + x, 0, 1);
            Assert.Equal(rests, FindLine());
        }
    }

    [Theory]
    [InlineData(180, true)]
    [InlineData(0, false)]
    public void It_moves_off_a_face_and_not_off_the_back_of_a_head(float yaw, bool moves)
    {
        // At a yaw of 180 degrees the head looks back at the camera; at 0 it looks the same way as
        // the camera and shows its back.
        var head = new SceneObject("Head", _camera.Transform)
        {
            Transform = { LocalPosition = new Vector3(_own.Centre + new Vector2(0.05f, 0), 1), LocalEuler = new Vector3(0, yaw, 0) },
        };
        head.Add(new Face(0.05f));
        Assert.Equal(moves, FindLine() != _own);
    }

    /// <summary>
    /// As a child of the camera, exactly one metre ahead, the thing has the same size in metres as
    /// its area has in the view.
    /// </summary>
    SceneObject Place(string name, ViewArea area)
    {
        var thing = new SceneObject(name, _camera.Transform) { Transform = { LocalPosition = new Vector3(area.Centre, 1) } };
        thing.Add(new MeshRenderer { Mesh = Mesh.Box(new Vector3(area.Size, 0.001f)) });
        return thing;
    }

    /// <returns>What it covers of the view once it rests.</returns>
    ViewArea FindLine()
    {
        // A new line for each call, so that no earlier place influences the result. Two seconds of
        // ticks let it come to rest.
        var line = new KeyHintLine();
        for (var tick = 0; tick < 2 * Time.Rate; tick++)
        {
            _run.Tick();
            line.Update(_hints, new Vector2(1280, 720), Time.UnscaledDelta);
        }

        return line.Area;
    }

    sealed class Lever : Component, IHandTarget
    {
        public bool IsInteractable => true;
    }

    /// <summary>
    /// Holds something without carrying it, as with a lever that stays where it is mounted.
    /// </summary>
    sealed class HoldingHand(SceneObject held) : IAvatarHand
    {
        public SceneObject? Held => held;
        public bool IsCarrying => false;
        public Pose HeldPose => Pose.Identity;
        public SceneObject? Hovered => null;
        public bool IsHoveredFar => false;
        public ISeat? Seat => null;
        public float DistanceGrabRange => 0;
        public bool PushesFromAfar => false;
    }
}
