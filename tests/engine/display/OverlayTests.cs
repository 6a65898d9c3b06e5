/*
 * Draws scene and overlay in a hidden window and finds captions, arrows, the crosshair and the
 * line of keys by comparing pictures pixel by pixel. The constructor builds the camera, one
 * caption on a bubble and a prompt for the line of keys; a test then has to call Open before
 * anything can be drawn. PutBubble places the bubble relative to the camera, Shoot lets ticks
 * pass, draws and reads the picture back, and Differences and BoundsOf give the area in which two
 * pictures differ. To single out one aid, tests first take a picture without it, often by
 * disabling _caption. IsCaptioned does all of this for one place of the bubble.
 */
using System.Drawing;
using Bitmap = Engine.Bitmap;

/// <summary>The overlay in a hidden window, over an empty scene with one label two metres ahead.</summary>
[Collection("Pictures")]
public sealed class OverlayTests : IDisposable
{
    const string LONG_LINE = "A line that is much longer than any that a bubble should hold, so that it takes several rows at the edge.";

    readonly Run _run = new();
    readonly DesktopInput _desk = new();
    readonly Camera _camera;
    readonly Caption _caption;
    /// <summary>
    /// Null until Open is called, which Shoot relies on.
    /// </summary>
    Window? _window;

    public OverlayTests()
    {
        // The 70 degrees are the height of the view. The tests count on it with tan(35°), about
        // 0.7, which is half the height of the view a metre ahead.
        _camera = new SceneObject("Eyes", new SceneObject("Player").Transform).Add(new Camera { IsHeadTracked = true, FieldOfView = 70 });
        // At this scale the label of 80 by 30 is 0.8 by 0.3 metres.
        var bubble = new SceneObject("Bubble") { Transform = { LocalScale = new Vector3(0.01f) } };
        bubble.Add(new Canvas());
        var group = bubble.Add(new CanvasGroup());
        var label = new SceneObject("Text", bubble.Transform).Add(
            new Label
            {
                Content = LONG_LINE,
                FontSize = 8,
                Size = new Vector2(80, 30),
            }
        );
        // Beyond a range of 5 metres the words are not repeated, so tests put the bubble nearer or
        // raise the range.
        _caption = label.Object.Add(
            new Caption
            {
                Label = label,
                Bubble = group,
                Range = 5,
            }
        );
        // Gives the overlay a line of keys in the tests, so captions have something at the lower
        // edge to avoid.
        new SceneObject("Prompt").Add(
            new KeyPrompt(new("Keys_Signs", HintIcon.Signs), KeyHint.Hold(DesktopAction.RightHand, "Keys_LongPress"))
        );
        Headset.Source = new MouseAndKeyboard(_desk);
        _run.Tick();
    }

    public void Dispose()
    {
        _run.Dispose();
        _window?.Dispose();
    }

    [Theory]
    [InlineData(960, 540)]
    [InlineData(480, 270)]
    [InlineData(480, 800)]
    public void A_caption_stands_at_the_edge_towards_its_bubble_and_covers_no_other_aid(int width, int height)
    {
        // Places are in the camera's space with y up, sides in the picture with y down, so a
        // bubble below has the side (0, 1). One that is behind and slightly to the right belongs
        // to the right edge.
        Open(width, height);
        (Vector3 Place, Point Side)[] cases =
        [
            (new(-2, 0, 0), new(-1, 0)),
            (new(0.2f, 0, -2), new(1, 0)),
            (new(0, 2, 1), new(0, -1)),
            (new(0, -2, 1), new(0, 1)),
            (new(2, -2, 0), new(1, 1)),
        ];
        foreach (var (place, side) in cases)
        {
            PutBubble(place);
            // Three pictures: the scene alone, then with crosshair and keys, then with the caption
            // too. The first pair shows where the other aids are, the second where the caption is.
            var bare = Shoot(withOverlay: false);
            _caption.Enabled = false;
            var aids = Shoot();
            _caption.Enabled = true;
            var captioned = Shoot();

            // The crosshair and the line of keys are drawn last, so the test is that the caption doesn't even come near their pixels.
            var caption = BoundsOf(Differences(aids, captioned));
            Assert.DoesNotContain(Differences(bare, aids), caption.Contains);
            var offset = new Vector2(caption.X + caption.Width / 2 - width / 2, caption.Y + caption.Height / 2 - height / 2);
            // A product above 0.9 allows about 26 degrees between the caption's direction and the
            // expected one.
            Assert.True(
                Vector2.Dot(Vector2.Normalize(offset), Vector2.Normalize(new Vector2(side.X, side.Y))) > 0.9f,
                $"For {place} the caption is at {caption}"
            );
        }
    }

    [Fact]
    public void A_caption_is_shown_only_for_a_bubble_that_is_near_and_out_of_view_and_types_along()
    {
        Open(640, 360);
        Assert.False(IsCaptioned(new Vector3(0.5f, 0, 2)));
        // Two metres ahead, a 16:9 view ends 2.49 metres from the middle, so a bubble at 2.5 is
        // cut in half. The one 15 metres up is out of view too, but out of range.
        Assert.True(IsCaptioned(new Vector3(2.5f, 0, 2)));
        Assert.False(IsCaptioned(new Vector3(0, 15, 2)));

        PutBubble(new Vector3(0, 0, -2));
        var whole = Shoot();
        // Hiding the last five characters may change only their own few pixels. If the rest were
        // laid out anew, the difference would be wider.
        _caption.Label.Block.VisibleCharacters = LONG_LINE.Length - 5;
        Assert.InRange(BoundsOf(Differences(whole, Shoot())).Width, 10, 50);
    }

    [Fact]
    public void A_bubble_that_is_cut_off_by_the_edge_fades_while_its_words_are_repeated()
    {
        Open(640, 360);
        Assert.True(IsCaptioned(new Vector3(2.5f, 0, 2)));
        // IsCaptioned leaves the bubble where it was and the caption enabled, so the opacity is
        // the one that belongs to the last picture.
        Assert.Equal(0, _caption.Bubble!.Opacity);
        Assert.False(IsCaptioned(new Vector3(0, 0, 2)));
        Assert.Equal(1, _caption.Bubble.Opacity);

        _caption.IsClosing = true;
        Assert.False(IsCaptioned(new Vector3(2.5f, 0, 2)));
    }

    [Fact]
    public void A_bubble_under_the_line_of_keys_is_repeated_at_the_edge()
    {
        Open(640, 360);
        // Half the height of the view two metres ahead, about 1.4. The bubble reaches 0.15 to
        // either side of its centre, so at 0.2 above the edge it is still wholly in view, but the
        // line of keys lies over it.
        var edge = 2 * MathF.Tan(float.DegreesToRadians(35));
        Assert.False(IsCaptioned(new Vector3(0, -edge + 0.6f, 2)));
        Assert.True(IsCaptioned(new Vector3(0, -edge + 0.2f, 2)));
    }

    [Fact]
    public void A_bubble_behind_a_held_thing_is_repeated_at_the_edge()
    {
        Open(640, 360);
        // The box is half as far away as the bubble and hides roughly 0.2 to 0.65 metres right of
        // the middle there, which takes in the bubble's right end. Moved to -0.5, the bubble is
        // clear of it.
        var hat = new SceneObject("Hat") { Transform = { Position = _camera.Transform.PointToWorld(new Vector3(0.2f, 0, 1)) } };
        hat.Add(new MeshRenderer { Mesh = Mesh.Box(new Vector3(0.2f)) });
        // Over the crosshair, which comes and goes with the words.
        Assert.False(IsCaptioned(new Vector3(0, 0.25f, 2)));

        // The same hat in the same place counts only now that a hand holds it.
        AvatarHands.On(isRight: true) = new CarryingHand(hat);
        Assert.True(IsCaptioned(new Vector3(0, 0.25f, 2)));
        Assert.False(IsCaptioned(new Vector3(-0.5f, 0.25f, 2)));

        // What can be seen through doesn't hide the words.
        hat.Get<MeshRenderer>()!.Material = Material.Transparent;
        Assert.False(IsCaptioned(new Vector3(0, 0.25f, 2)));
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(0.5f, true)]
    public void The_crosshairs_dot_never_lies_among_the_letters_of_a_bubble(float height, bool isDotThere)
    {
        Open(640, 360);
        // The hat has no mesh, so it can't hide anything itself.
        AvatarHands.On(isRight: true) = new CarryingHand(new SceneObject("Hat"));
        PutBubble(new Vector3(0, height, 2));
        var bare = Shoot(withOverlay: false);
        // Pixel (320, 180) is the middle of the picture. A bubble at height 0 has its letters
        // there, while one at 0.5 begins 0.35 metres above it.
        Assert.Equal(isDotThere, Differences(bare, Shoot()).Contains(new Point(320, 180)));
    }

    [Fact]
    public void No_words_stay_over_a_black_screen()
    {
        Open(640, 360);
        Assert.True(IsCaptioned(new Vector3(3, 0, 2)));
        Screen.IsCovered = true;
        Assert.True(Differences(Shoot(withOverlay: false), Shoot(ticks: 1)).Count > 0, "A short fade would make them blink");
        // One tick after the screen is covered something of the overlay has to be left, but after
        // these 100 the caption must be gone.
        Shoot(ticks: 100);
        Assert.False(IsCaptioned(new Vector3(3, 0, 2)));
    }

    [Fact]
    public void A_bubble_isnt_repeated_while_it_grows_or_shrinks()
    {
        var window = Open(640, 360);
        // A quarter of a second for growing and as much for shrinking.
        var ticks = (int)(0.25f * Time.Rate);
        Assert.False(IsCaptioned(new Vector3(0, 0, 2)));
        _caption.Enabled = false;
        // With the caption off for a while, enabling it starts it afresh, as for a bubble that has
        // just appeared.
        Shoot();
        _caption.Enabled = true;
        for (var tick = 0; tick <= 2 * ticks; tick++)
        {
            // The scale goes from 0 at the first tick to the full 0.01 halfway and back to 0.
            // However small the bubble is, its opacity has to stay 1.
            _caption.Transform.Parent!.LocalScale = new Vector3(0.01f * (1 - MathF.Abs(1 - tick / (float)ticks)));
            _run.Tick();
            window.DrawOverlay();
            Assert.Equal(1, _caption.Bubble!.Opacity);
        }
    }

    [Fact]
    public void Words_too_far_away_to_be_read_are_repeated()
    {
        Open(640, 360);
        // Far more than the 6 metres below, so that the size of the letters decides and not the
        // range.
        _caption.Range = 50;
        Assert.True(IsCaptioned(new Vector3(0, 0, 6)));
        Assert.False(IsCaptioned(new Vector3(0, 0, 2)));
    }

    [Fact]
    public void The_words_are_never_in_the_bubble_and_at_the_edge_at_once()
    {
        Open(640, 360);
        PutBubble(new Vector3(4, 0, 2));
        _caption.Enabled = false;
        var without = Shoot();
        _caption.Enabled = true;
        var ticksWithCaption = 0;
        for (var tick = 0; tick < 30; tick++)
        {
            // A tick without any difference has no caption yet. From the first pixel of the
            // caption on, the bubble must be wholly faded.
            if (Differences(without, Shoot(ticks: 1)).Count == 0)
                continue;

            ticksWithCaption++;
            Assert.Equal(0, _caption.Bubble!.Opacity);
        }

        // At least one tick of the 30 has to pass before the caption appears, and it has to be
        // there for 10 of them.
        Assert.InRange(ticksWithCaption, 10, 29);
    }

    [Fact]
    public void The_tail_of_a_caption_points_to_the_speaker()
    {
        Open(960, 540);
        PutBubble(new Vector3(4, 0, 2));
        _caption.Enabled = false;
        var without = Shoot();
        _caption.Enabled = true;
        _caption.Speaker = new SceneObject("Speaker").Transform;
        // At the speaker's edge of the picture, wherever the bubble is. Its tail leads out of the picture there.
        var (left, right, behind) = (BoundsFor(new(-9, 0, 2)), BoundsFor(new(9, 0, 2)), BoundsFor(new(-1, 0, -2)));
        // The bubble stays far to the right throughout, so a caption at the left edge can only
        // come from the speaker.
        Assert.InRange(left.Left, 0, 40);
        Assert.InRange(right.Right, 920, 960);
        Assert.Equal(left, behind);

        // Over a speaker in view, wherever the bubble is.
        var over = BoundsFor(new(-0.6f, 0, 2));
        // The speaker is 0.6 metres to the left at a distance of 2, thus 0.3 at one metre. That is
        // 270 * 0.3 / 0.7, or about 116 pixels, left of the middle at 480: pixel 364.
        Assert.Equal(480 - 270 * 0.3f / MathF.Tan(float.DegreesToRadians(35)), over.Left + over.Width / 2f, tolerance: 12f);
        Assert.InRange(over.Bottom, 0, 200);

        // Near one at the player's feet too, unless that is what the player looks at.
        Assert.InRange(BoundsFor(new(-1.8f, -0.7f, 2)).Bottom, 270, 340);

        Rectangle BoundsFor(Vector3 speaker)
        {
            _caption.Speaker.Position = _camera.Transform.PointToWorld(speaker);
            return BoundsOf(Differences(without, Shoot()));
        }
    }

    /// <summary>
    /// The face is out of the picture, and the head reaches 66 pixels into it. Beside the head of somebody else, the tail would point to that.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_caption_stands_beside_its_speakers_head_that_the_edge_cuts_and_over_or_under_any_other(bool isSpeakers)
    {
        Open(960, 540);
        PutBubble(new Vector3(4, 0, 2));
        _caption.Enabled = false;
        var without = Shoot();
        _caption.Enabled = true;
        var head = new SceneObject("Head").Transform;
        // The outline reaches 0.275 metres to either side, so its near edge is 1.075 metres from
        // the middle, at about pixel 895, while the picture ends at 960.
        head.Position = _camera.Transform.PointToWorld(new Vector3(1.35f, 0, 1));
        head.Object.Add(new HeadOutline()).Add(head, [new(-0.275f, -0.275f, 0), new(0.275f, 0.275f, 0)]);
        if (isSpeakers)
            _caption.Speaker = head;
        else
            head.Object.Add(new Face(0.05f));

        // The bounds take in all that changed, so the head has to be in the scene without being
        // drawn: it has an outline but no mesh.
        var caption = BoundsOf(Differences(without, Shoot()));
        if (isSpeakers)
            Assert.InRange(caption.Right, 800, 920);
        else
            Assert.False(caption.Top < 350 && caption.Bottom > 190, $"{caption}");
    }

    [Fact]
    public void A_caption_makes_way_for_the_bubble_of_somebody_else()
    {
        Open(960, 540);
        PutBubble(new Vector3(-4, 0, 2));
        _caption.Enabled = false;
        var without = Shoot();
        _caption.Enabled = true;
        // Where the caption stands with nothing in its way; only the height is compared below.
        var alone = BoundsOf(Differences(without, Shoot()));

        var bubble = new SceneObject("Other bubble") { Transform = { LocalScale = new Vector3(0.01f) } };
        var label = new SceneObject("Other text", bubble.Transform).Add(new Label { Size = new Vector2(60, 20) });
        // In view near the left edge at the height of the eyes, just where the caption would stand
        // alone.
        bubble.Transform.Position = _camera.Transform.PointToWorld(new Vector3(-1.8f, 0, 2));
        bubble.Transform.Rotation = _camera.Transform.Rotation;
        label.Object.Add(new Caption { Label = label, Bubble = bubble.Add(new CanvasGroup()) });
        _caption.BringToFront();
        var besideOther = BoundsOf(Differences(without, Shoot(ticks: 80)));
        Assert.True(MathF.Abs(besideOther.Y - alone.Y) > 30, $"The caption went from {alone} to {besideOther}");
    }

    [Fact]
    public void An_arrow_at_the_edge_leads_to_what_is_out_of_view()
    {
        Open(960, 540);
        _caption.Enabled = false;
        var without = Shoot();
        var target = new SceneObject("Target").Add(new OffscreenIndicator()).Transform;
        (Vector3 Place, Vector2 Way)[] cases =
        [
            (new(-4, 0, 1), -Vector2.UnitX),
            (new(0.1f, 0, -3), Vector2.UnitX),
            (new(0, 4, 1), -Vector2.UnitY),
        ];
        foreach (var (place, way) in cases)
        {
            target.Position = _camera.Transform.PointToWorld(place);
            // BoundsOf throws if nothing differs, so a missing arrow fails here.
            var arrow = BoundsOf(Differences(without, Shoot()));
            var offset = new Vector2(arrow.X + arrow.Width / 2 - 480, arrow.Y + arrow.Height / 2 - 270);
            // Above 0.95 the arrow is within about 18 degrees of the expected direction.
            Assert.True(Vector2.Dot(Vector2.Normalize(offset), way) > 0.95f, $"For {place} the arrow is at {arrow}");
        }

        // In view, the target needs no arrow.
        target.Position = _camera.Transform.PointToWorld(new Vector3(0.5f, 0, 2));
        Assert.Empty(Differences(without, Shoot()));
    }

    [Fact]
    public void An_arrow_at_the_edge_makes_way_for_what_the_player_should_see()
    {
        Open(960, 540);
        _caption.Enabled = false;
        var without = Shoot();
        var target = new SceneObject("Target") { Transform = { Position = _camera.Transform.PointToWorld(new Vector3(0, -4, 1)) } };
        target.Add(new OffscreenIndicator());
        var arrow = BoundsOf(Differences(without, Shoot()));
        var middle = new Point(arrow.X + arrow.Width / 2, arrow.Y + arrow.Height / 2);

        // The size of a pixel one metre ahead, about 2.6 millimetres.
        var metres = MathF.Tan(float.DegreesToRadians(35)) / 270;
        // Turns the arrow's middle from pixels into a point exactly a metre ahead, with y turned
        // to point up. The thing placed there lies behind the arrow.
        var place = new Vector3(middle.X - 480, 270 - middle.Y, 1 / metres) * metres;
        var thing = new SceneObject("Thing") { Transform = { Position = _camera.Transform.PointToWorld(place) } };
        thing.Add(new KeepClear { Size = new Vector3(0.15f) });
        Assert.False(BoundsOf(Differences(without, Shoot(ticks: 80))).Contains(middle));
    }

    [Fact]
    public void A_caption_makes_way_for_what_the_player_is_led_to()
    {
        Open(960, 540);
        _caption.Enabled = false;
        var without = Shoot();
        _caption.Enabled = true;
        PutBubble(new Vector3(0, 2, 1));
        var place = new Vector3(0, 0.55f, 1);
        // The point is 0.55 of the 0.7 metres up to the edge, so 212 of the 270 pixels above the
        // middle: row 57.
        var pixel = new Point(480, (int)(270 - 270 * place.Y / MathF.Tan(float.DegreesToRadians(35))));
        // Without the target the caption has to cover this pixel, or the check below would prove
        // nothing.
        Assert.True(BoundsOf(Differences(without, Shoot())).Contains(pixel));

        new SceneObject("Target") { Transform = { Position = _camera.Transform.PointToWorld(place) } }.Add(new OffscreenIndicator());
        Assert.False(BoundsOf(Differences(without, Shoot())).Contains(pixel));
    }

    [Fact]
    public void A_screenshot_shows_the_words_once_where_half_of_the_bubble_is_in_view()
    {
        var window = Open(640, 360);
        Assert.False(IsCaptioned(new Vector3(0, 0, 2)));
        PutBubble(new Vector3(2.5f, 0, 2));
        // Only ticks pass and no overlay is drawn, so the first screenshot meets a bubble that is
        // still as it was in view.
        _run.Tick(20);

        var first = Screenshot();
        // If the first screenshot had caught or started a fade, the second would differ from it.
        Assert.Equal(Screenshot(), first);

        byte[] Screenshot()
        {
            var file = Path.GetTempFileName();
            window.SaveScreenshot(file, withOverlay: true);
            var picture = File.ReadAllBytes(file);
            File.Delete(file);
            return picture;
        }
    }

    [Fact]
    public void The_field_of_view_changes_the_picture_and_not_the_camera()
    {
        var window = Open(640, 360);
        // Large enough to be read in a wide view too.
        _caption.Label.FontSize = 12;
        // Two metres ahead the view ends at 2.49 metres for 70 degrees, but at about 3.9 for the
        // widest setting of 95. A bubble at 3 is therefore out of view first and in view later.
        Assert.True(IsCaptioned(new Vector3(3, 0, 2)));
        var narrow = Shoot(withOverlay: false);

        window.Menu.Toggle();
        window.Menu.Click("Headset_FieldOfView", across: 0.99f);
        window.Menu.Toggle();

        Assert.False(IsCaptioned(new Vector3(3, 0, 2)));
        Assert.NotEmpty(Differences(narrow, Shoot(withOverlay: false)));
        // The setting widens what the window draws; the camera's own value must stay as the scene
        // has set it.
        Assert.Equal(70, _camera.FieldOfView);
    }

    [Theory]
    [InlineData(640, 360)]
    [InlineData(480, 360)]
    [InlineData(360, 640)]
    public void A_window_of_any_shape_shows_the_sides_that_a_wide_one_shows(int width, int height)
    {
        // This is tan(35°) * 16 / 9. The post is tried 5% inside and 5% outside of it, and the
        // result must be the same for narrow windows.
        const float EDGE = 1.2448f; // metres from the middle, a metre ahead in a picture of 16:9 that is 70 degrees high
        Open(width, height);
        var empty = Shoot(withOverlay: false);
        var post = new SceneObject("Post", _camera.Transform).Transform;
        post.LocalScale = new Vector3(0.02f);
        post.Object.Add(new MeshRenderer { Mesh = Mesh.Quad(), Material = new Material(Shader.UNLIT) });
        post.LocalPosition = new Vector3(0.95f * EDGE, 0, 1);
        Assert.NotEmpty(Differences(empty, Shoot(withOverlay: false)));

        post.LocalPosition = new Vector3(1.05f * EDGE, 0, 1);
        Assert.Empty(Differences(empty, Shoot(withOverlay: false)));
    }

    [Fact]
    public void A_frame_in_which_nothing_changes_leaves_no_garbage()
    {
        var window = Open(640, 360);
        // Behind the player, so that the frame that is measured has a caption to draw.
        PutBubble(new Vector3(0, 0, -2));
        Assert.Equal(0, Garbage.Of(window.DrawOverlay));
    }

    [Fact]
    public void The_line_of_keys_waits_for_the_gaze_to_rest()
    {
        KeyHint[] take = [KeyHint.Tap(DesktopAction.RightHand, "take")],
            push = [KeyHint.Tap(DesktopAction.RightHand, "push")];
        // The hints change every 6 frames, a tenth of a second, and Update must return false
        // throughout, since nothing rests long enough to be shown.
        var line = new SteadyHints();
        for (var frame = 0; frame < 120; frame++)
            Assert.False(
                line.Update(
                    (frame / 6 % 3) switch
                    {
                        0 => take,
                        1 => [],
                        _ => push,
                    },
                    1 / 60f
                )
            );

        // Within 18 frames, or 0.3 seconds, of the same hints, Update has to report the change,
        // and only once.
        Assert.Equal(1, Enumerable.Range(0, 18).Count(_ => line.Update(take, 1 / 60f)));
        Assert.Equal(take, line.Shown);
    }

    [Fact]
    public void The_line_of_keys_rises_off_a_label_once_the_gaze_rests()
    {
        Open(960, 540);
        _caption.Enabled = false;
        var edge = MathF.Tan(float.DegreesToRadians(35));
        // The line's usual place, before there is a label.
        var line = BoundsOf(Differences(Shoot(withOverlay: false), Shoot()));
        var label = new SceneObject("Label", _camera.Transform) { Transform = { LocalPosition = new Vector3(0, -0.9f * edge, 1) } };
        label.Add(new MeshRenderer { Mesh = Mesh.Box(new Vector3(0.2f, 0.04f, 0.01f)) });
        label.Add(new KeepClear());

        // As soon as the label is noticed.
        var bare = Shoot(withOverlay: false, ticks: 10);
        // Only one tick with the overlay has passed since the label came, so the line must not
        // have moved yet.
        Assert.Equal(line, BoundsOf(Differences(bare, Shoot(ticks: 1))));
        var risen = BoundsOf(Differences(bare, Shoot()));
        // The same size means that the line has moved as a whole and hasn't been cut or wrapped.
        Assert.Equal(line.Size, risen.Size);
        // The lower limit is the middle of the picture. The upper one is the top of the label: its
        // centre is 27 pixels above the bottom and its half height is about 8, which gives row
        // 505, plus one for rounding.
        Assert.InRange(risen.Bottom, 270, 540 - 270 * (1 - 0.9f) - 270 * 0.02f / edge + 1);

        // Where the window's edge cuts it off, nobody reads it.
        label.Transform.LocalPosition = new Vector3(0, -1.01f * edge, 1);
        bare = Shoot(withOverlay: false);
        Assert.Equal(line, BoundsOf(Differences(bare, Shoot())));
    }

    [Fact]
    public void The_line_of_keys_goes_aside_rather_than_over_a_face()
    {
        Open(960, 540);
        _caption.Enabled = false;
        // The usual prompt has two parts; a line with only one is short enough to have room at the
        // side.
        Scenes.FindObject("Prompt")!.ActiveSelf = false;
        new SceneObject("Short prompt").Add(new KeyPrompt(KeyHint.Hold(DesktopAction.RightHand, "Keys_LongPress")));
        var edge = MathF.Tan(float.DegreesToRadians(35));
        var label = new SceneObject("Label", _camera.Transform) { Transform = { LocalPosition = new Vector3(0.1f, -0.9f * edge, 1) } };
        label.Add(new MeshRenderer { Mesh = Mesh.Box(new Vector3(0.2f, 0.04f, 0.01f)) });
        label.Add(new KeepClear());
        // Where the line goes because of the label alone.
        var free = FindLine();

        var face = new SceneObject("Face", _camera.Transform)
        {
            Transform = { LocalPosition = new Vector3(0, -0.7f * edge, 1), LocalEuler = new Vector3(0, 180, 0) },
        };
        face.Add(new Face(0.1f));
        face.Add(new SphereCollider { Radius = 0.1f });
        // Makes sure that the face really is in the way of that place; otherwise the line would
        // have no reason to go elsewhere.
        Assert.True(AreaOf(face, 0.1f, 0.1f).IntersectsWith(free));
        var line = FindLine();
        Assert.False(AreaOf(face, 0.1f, 0.1f).IntersectsWith(line));
        Assert.False(AreaOf(label, 0.1f, 0.02f).IntersectsWith(line));

        Rectangle FindLine() => BoundsOf(Differences(Shoot(withOverlay: false), Shoot()));

        Rectangle AreaOf(SceneObject thing, float halfWidth, float halfHeight)
        {
            // One metre ahead, 270 / tan(35°) or about 386 pixels make a metre. Both things are at
            // that distance, so nothing has to be divided by the depth.
            var (centre, pixels) = (thing.Transform.LocalPosition, 270 / edge);
            return Rectangle.FromLTRB(
                (int)(480 + pixels * (centre.X - halfWidth)),
                (int)(270 - pixels * (centre.Y + halfHeight)),
                (int)(480 + pixels * (centre.X + halfWidth)),
                (int)(270 - pixels * (centre.Y - halfHeight))
            );
        }
    }

    /// <summary>
    /// Goes through the pixels row by row and keeps those whose colours aren't exactly equal. Both
    /// pictures must have the same size, as the bounds of the first are used for the second.
    /// </summary>
    static List<Point> Differences(Bitmap a, Bitmap b) =>
        [
            .. Enumerable
                .Range(0, a.Width * a.Height)
                .Select(i => new Point(i % a.Width, i / a.Width))
                .Where(pixel => a[pixel.X, pixel.Y] != b[pixel.X, pixel.Y]),
        ];

    /// <summary>
    /// Right and bottom of a Rectangle lie just outside of it, hence the + 1: a single pixel gives
    /// 1 by 1. An empty list makes Min throw, so this can only be used where a difference is
    /// expected.
    /// </summary>
    static Rectangle BoundsOf(List<Point> pixels) =>
        Rectangle.FromLTRB(
            pixels.Min(pixel => pixel.X),
            pixels.Min(pixel => pixel.Y),
            pixels.Max(pixel => pixel.X) + 1,
            pixels.Max(pixel => pixel.Y) + 1
        );

    /// <summary>
    /// The window gets the same DesktopInput that the head's source reads.
    /// </summary>
    Window Open(int width, int height) => _window = new Window("Overlay", width, height, isHidden: true) { Input = _desk };

    /// <param name="place">In the camera's space.</param>
    void PutBubble(Vector3 place)
    {
        // Moves the whole bubble, of which the label is a child, and turns it as the camera is
        // turned so that its words face the player.
        _caption.Transform.Parent!.Position = _camera.Transform.PointToWorld(place);
        _caption.Transform.Parent.Rotation = _camera.Transform.Rotation;
    }

    bool IsCaptioned(Vector3 place)
    {
        PutBubble(place);
        _caption.Enabled = false;
        // A bubble that had faded for a caption is back a frame later.
        Shoot();
        var without = Shoot();
        _caption.Enabled = true;
        // Any difference counts, also the fading of the bubble itself, so nothing else in the
        // scene may change between the two pictures.
        return Differences(without, Shoot()).Count > 0;
    }

    /// <summary>The picture after some ticks: by default, when all fades have ended.</summary>
    Bitmap Shoot(bool withOverlay = true, int ticks = 40)
    {
        // The ticks come before the drawing, and the overlay goes over the finished scene. Without
        // the overlay the result shows the scene alone.
        _run.Tick(ticks);

        _window!.Draw();
        if (withOverlay)
            _window.DrawOverlay();

        return Bitmap.ReadBackBuffer(_window.Gl, _window.Size.Width, _window.Size.Height);
    }

    /// <summary>
    /// Stands for a hand that carries a thing about, so that the overlay takes the thing into
    /// account.
    /// </summary>
    sealed class CarryingHand(SceneObject held) : IAvatarHand
    {
        public SceneObject? Held => held;
        public bool IsCarrying => true;
        public Pose HeldPose => Pose.Identity;
        public SceneObject? Hovered => null;
        public bool IsHoveredFar => false;
        public ISeat? Seat => null;
        public float DistanceGrabRange => 0;
        public bool PushesFromAfar => false;
    }
}
