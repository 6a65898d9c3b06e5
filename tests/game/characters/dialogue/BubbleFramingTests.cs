/// <summary>
/// Checks how far BubbleFraming shifts a speech bubble so that it stays in the picture and clear of
/// faces, signs, letters and raised hands. Places are in metres on a plane DEPTH in front of the
/// camera, and obstacles are children of the camera, so their local positions use the same
/// coordinates. A test calls UpdateShift once per tick with the bubble's own place, and adds the
/// returned shift to that place to learn where the bubble stands. The framing keeps state between
/// ticks, so one instance has to see a whole sequence; Frame makes a new one for each call.
/// </summary>
public sealed class BubbleFramingTests : IDisposable
{
    const float DEPTH = 2; // metres from the eyes, for all that there is

    static readonly Vector2 _size = new(0.8f, 0.3f);

    readonly Run _run = new();
    /// <summary>
    /// The angle is vertical: at DEPTH the picture reaches 2 * tan(30°), about 1.155 m, above and
    /// below the middle. The expected heights in the tests depend on it.
    /// </summary>
    readonly Camera _camera = new SceneObject("Eyes").Add(new Camera { IsHeadTracked = true, FieldOfView = 60 });

    public void Dispose() => _run.Dispose();

    [Theory]
    [InlineData(0, 0, 0.7f, 0, 0.7f)] // above a head in the middle, it stays there
    [InlineData(0.8f, 0.6f, 1.3f, 0.1f, 0.97f)] // a head at the upper edge has it beside it, towards the middle
    [InlineData(-0.8f, 0.6f, 1.3f, -0.1f, 0.97f)]
    [InlineData(0, -0.1f, 1.3f, 0, 0.97f)] // with room above the head, it only comes down
    public void A_bubble_is_in_the_picture_and_off_the_forehead(float mouthX, float mouthY, float y, float expectedX, float expectedY)
    {
        // A bubble at 1.3 would reach up to 1.45, past the edge at 1.155. At 0.97 its top is at
        // 1.12, just inside. At 0.7 it ends at 0.85 and needs no shift.
        var place = Frame(new Vector2(mouthX, mouthY), new Vector2(mouthX, y));
        Assert.Equal(expectedX, place.X, 0.01f);
        Assert.Equal(expectedY, place.Y, 0.01f);
    }

    /// <summary>The player looks down at what the speaker's hand holds, say.</summary>
    [Theory]
    [InlineData(0, 1.02f)]
    [InlineData(1.8f, 0)]
    public void No_edge_cuts_a_bubble_whose_speaker_is_seen_close_to_it(float mouthX, float mouthY)
    {
        var half = DEPTH * MathF.Tan(float.DegreesToRadians(_camera.FieldOfView / 2)) * new Vector2(Screen.DESIGN_ASPECT, 1);
        // The bubble's own place is well outside: for the mouth at (0, 1.02) it is at (0, 1.82),
        // for the one at (1.8, 0) at (2.7, 0.8). Since it leaves only at the top or on the right,
        // those two edges are the ones checked.
        var place = Frame(new Vector2(mouthX, mouthY), new Vector2(1.5f * mouthX, mouthY + 0.8f));
        Assert.InRange(place.X + _size.X / 2, -half.X, half.X);
        Assert.InRange(place.Y + _size.Y / 2, -half.Y, half.Y);
    }

    [Theory]
    [InlineData(0.5f, false)]
    [InlineData(-0.5f, false)]
    [InlineData(0.5f, true)]
    public void A_bubble_makes_way_for_a_sign_that_can_be_seen(float x, bool isBehindWall)
    {
        _run.Tick();
        var sign = new SceneObject("Sign", _camera.Transform) { Transform = { LocalPosition = new Vector3(x, 0.7f, DEPTH) } };
        sign.Add(new MeshRenderer { Mesh = Mesh.Box(new Vector3(0.6f, 0.2f, 0.01f)) });
        sign.Add(new KeepClear());
        if (isBehindWall)
            new SceneObject("Wall", _camera.Transform) { Transform = { LocalPosition = new Vector3(0, 0, DEPTH / 2) } }.Add(
                new BoxCollider { Size = new Vector3(4, 4, 0.1f) }
            );

        var place = Frame(Vector2.Zero, new Vector2(0, 0.7f));
        if (isBehindWall)
            Assert.Equal(0, place.X, 0.01f);
        else
            Assert.InRange(MathF.Abs(place.X - x), (0.6f + _size.X) / 2 - 0.01f, 1);
    }

    [Fact]
    public void A_bubble_makes_way_for_a_sign_that_is_modelled_far_from_its_origin()
    {
        _run.Tick();
        var away = new Vector3(20, 0, 0);
        var mesh = Mesh.Box(new Vector3(0.6f, 0.2f, 0.01f)).Copy();
        // The vertices move 20 m one way and the object 20 m the other, so the sign is seen at
        // (0.5, 0.7) while its origin is far out of the picture. Only a framing that goes by the
        // mesh's real extent finds it.
        foreach (ref var vertex in mesh.WriteVertices(mesh.Vertices.Length))
            vertex.Position += away;

        var sign = new SceneObject("Sign", _camera.Transform) { Transform = { LocalPosition = new Vector3(0.5f, 0.7f, DEPTH) - away } };
        sign.Add(new MeshRenderer { Mesh = mesh });
        sign.Add(new KeepClear());
        Assert.True(Frame(Vector2.Zero, new Vector2(0, 0.7f)).X < -0.1f);
    }

    /// <summary>They are seen from behind on a lid that hangs open, for example.</summary>
    [Theory]
    [InlineData(0, true)]
    [InlineData(75, false)]
    [InlineData(180, false)]
    public void A_bubble_makes_way_for_letters_only_where_they_can_be_read(float yaw, bool makesWay)
    {
        _run.Tick();
        var lettering = new SceneObject("Lettering", _camera.Transform)
        {
            Transform = { LocalPosition = new Vector3(0.3f, 0.7f, DEPTH), LocalEuler = new Vector3(0, yaw, 0) },
        };
        lettering.Add(new Text { Size = 0.2f, Content = "READ ME" });
        lettering.Add(new KeepClear());
        var own = new Vector2(0, 0.7f);
        // A shift of more than 5 cm counts as making way; smaller ones are tolerated for letters
        // seen at a slant or from behind.
        Assert.Equal(makesWay, Vector2.Distance(Frame(Vector2.Zero, own), own) > 0.05f);
    }

    [Fact]
    public void A_bubble_that_belongs_elsewhere_comes_to_a_speaker_in_view()
    {
        var place = Frame(mouth: new Vector2(1.2f, 0), bubble: new Vector2(-1.5f, 0.3f));
        // The bubble's own place is 2.7 m left of the mouth. It has to come within 1.5 m of it,
        // yet stay on its left by at least 0.4 m, half its width.
        Assert.InRange(place.X, -0.3f, 0.8f);
    }

    /// <summary>Below the face, its tail would cross half the picture.</summary>
    [Fact]
    public void A_bubble_without_room_on_its_side_of_a_face_goes_to_the_other_side()
    {
        _run.Tick();
        var sign = new SceneObject("Sign", _camera.Transform) { Transform = { LocalPosition = new Vector3(-0.8f, 0.8f, DEPTH) } };
        sign.Add(new MeshRenderer { Mesh = Mesh.Box(new Vector3(0.3f, 0.5f, 0.01f)) });
        sign.Add(new KeepClear());
        var mouth = new Vector2(0.9f, 0.6f);
        var place = Frame(mouth, bubble: new Vector2(2.4f, 1.9f), size: new Vector2(1.1f, 0.3f), scale: 1.8f);
        // The bubble belongs 1.5 m to the right of the mouth but must end at least 1 m to its
        // left, without running into the sign, whose right edge is at -0.65. The lower limit for Y
        // keeps it from hanging under the face.
        Assert.InRange(place.X, -0.6f, mouth.X - 1);
        Assert.InRange(place.Y, mouth.Y - 0.3f, 1);
    }

    [Theory]
    [InlineData(false, 0.6f, 0.61f)]
    [InlineData(true, 0.8f, 1.1f)]
    public void A_bubble_goes_to_where_its_tail_crosses_no_sign(bool isSignThere, float minX, float maxX)
    {
        _run.Tick();
        if (isSignThere)
        {
            // The sign covers 0.3 to 0.5 across and 0.26 to 0.6 up. The bubble's lower edge is at
            // 0.65, so the two don't overlap, but the straight line from the mouth to the bubble
            // is 0.53 high at 0.4 and runs through the sign.
            var sign = new SceneObject("Sign", _camera.Transform) { Transform = { LocalPosition = new Vector3(0.4f, 0.43f, DEPTH) } };
            sign.Add(new MeshRenderer { Mesh = Mesh.Box(new Vector3(0.2f, 0.34f, 0.01f)) });
            sign.Add(new KeepClear());
        }

        Assert.InRange(Frame(Vector2.Zero, bubble: new Vector2(0.6f, 0.8f)).X, minX, maxX);
    }

    /// <summary>It shows what is spoken of, and is lowered again before the line is read.</summary>
    [Fact]
    public void A_bubble_leaves_the_place_clear_to_which_its_speaker_raises_a_hand()
    {
        _run.Tick();
        var (hand, own) = (new SceneObject("Hand", _camera.Transform).Transform, new Vector2(0.7f, 0.3f));
        var (framing, body) = (new BubbleFraming(), new BodyReferences { _HandLeft = hand });
        var place = Vector2.Zero;
        for (var tick = 0; tick < 2 * Time.Rate; tick++)
        {
            // The hand is up only from tick 11 to 39. The bubble's own place covers that spot, so
            // it must move away and must not return once the hand is down.
            hand.LocalPosition = new Vector3(0.5f, tick is > 10 and < 40 ? 0.25f : -0.5f, DEPTH);
            _run.Tick();
            place = own + framing.UpdateShift(new Vector3(own, DEPTH), _size, new Vector3(0, 0, DEPTH), 1, _camera, body: body);
        }

        Assert.False(ViewArea.FromCentre(place, _size).Contains(new Vector2(0.5f, 0.25f)), $"{place}");
    }

    /// <summary>The player turns to somebody who was at the picture's edge, beyond which the bubble has its own place.</summary>
    [Fact]
    public void A_bubble_that_changes_sides_never_covers_the_face_on_its_way()
    {
        var (framing, own) = (new BubbleFraming(), new Vector2(-0.9f, 0.1f));
        // The order matters: the second turn starts from the side that the first one left the
        // framing on, and so forces the change of sides.
        Assert.InRange(Turn(mouthX: -1.5f), 0.5f, 1.2f);
        Assert.InRange(Turn(mouthX: 0), -1.2f, -0.5f);

        // From the mouth to the bubble's middle, in the end.
        float Turn(float mouthX)
        {
            var (mouth, aside) = (new Vector2(mouthX, 0), 0f);
            for (var tick = 0; tick < Time.Rate; tick++)
            {
                _run.Tick();
                aside = own.X + framing.UpdateShift(new Vector3(mouth + own, DEPTH), _size, new Vector3(mouth, DEPTH), 1, _camera).X;
                // Closer than half its width the bubble would be over the mouth. As this holds at
                // each tick, the bubble can't slide across but has to skip that 0.8 m between two
                // ticks.
                Assert.True(MathF.Abs(aside) > _size.X / 2, $"tick {tick}: {aside} metres from the mouth");
            }

            return aside;
        }
    }

    /// <returns>Where the bubble stands after a second.</returns>
    Vector2 Frame(Vector2 mouth, Vector2 bubble, Vector2? size = null, float scale = 1)
    {
        var (framing, shift) = (new BubbleFraming(), Vector2.Zero);
        for (var tick = 0; tick < Time.Rate; tick++)
        {
            _run.Tick();
            // The own place goes in unshifted each time; the framing returns the whole shift and
            // not a step to be added up.
            shift = framing.UpdateShift(new Vector3(bubble, DEPTH), size ?? _size, new Vector3(mouth, DEPTH), scale, _camera);
        }

        return bubble + shift;
    }
}
