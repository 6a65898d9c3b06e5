/// <summary>Rendering tests, including a comparison of the first room with an approved reference image.</summary>
[Collection("Pictures")]
public sealed class PictureTests
{
    /// <summary>From 0 for the same picture to 1 for black against white.</summary>
    const float MAX_DIFFERENCE = 0.08f;

    /// <summary>
    /// Both pictures are shrunk before they are compared, so a screenshot of another size than the
    /// reference will do. A difference of exactly MAX_DIFFERENCE already fails.
    /// </summary>
    [Fact]
    public void The_first_room_looks_as_it_should()
    {
        // The pre-merge check supplies its own screenshot of the game.
        var shown = Environment.GetEnvironmentVariable("HAVREL_PICTURE") is { } file ? Bitmap.Load(file) : Show();
        var reference = SourceTree.PathOf("tests/first-room.png");
        var difference = Difference(shown, Bitmap.Load(reference));
        if (difference < MAX_DIFFERENCE)
            return;

        var actual = Path.Combine(AppContext.BaseDirectory, "first-room.png");
        // Saved only on failure, small enough to be kept as the new reference if the change was
        // wanted.
        shown.Downscale(320, 180).Save(actual);
        Assert.Fail(
            $"The first room looks {difference:P0} different. If it is to look like {actual}, put that in the place of {reference}"
        );
    }

    [Theory]
    [InlineData(nameof(Menu))]
    [InlineData(nameof(Hub))]
    [InlineData(nameof(Training))]
    [InlineData(nameof(InputTest))]
    public void No_view_of_a_room_is_too_much_for_a_headset(string scene)
    {
        using var run = Enter(scene);
        // Declared after the run, so it is disposed first, while the run still exists. Hidden, it
        // still gives the renderer something to draw into.
        using var window = new Window("Picture", 320, 180, isHidden: true);

        var (calls, triangles) = RenderBudget.MeasureWorstCase(window, step: 45);

        // The lower bounds matter as well: a view in which nothing is drawn would keep within any
        // budget, yet it shows that the room is missing.
        Assert.InRange(calls, 1, RenderBudget.MAX_DRAW_CALLS);
        Assert.InRange(triangles, 1, RenderBudget.MAX_TRIANGLES);
    }

    [Fact]
    public void Culling_changes_no_pixel()
    {
        const int WIDTH = 640,
            HEIGHT = 360;
        using var run = Enter(nameof(Training));
        using var window = new Window("Picture", WIDTH, HEIGHT, isHidden: true);
        // Set before the first of the two pictures, so smoothed edges can't add differences that
        // have nothing to do with culling.
        Quality.Current.Antialiasing = 0;
        window.Draw();
        // Must be read before the camera gets a texture as its target, because from then on it no
        // longer draws for the window.
        var culled = Bitmap.ReadBackBuffer(window.Gl, WIDTH, HEIGHT);

        // Rendering to a texture skips culling. It is also flipped vertically, so a few edge pixels fall to another triangle.
        Headset.HeadCamera!.Target = new Texture("Whole", WIDTH, HEIGHT);
        var whole = RenderSystem.Capture(Headset.HeadCamera)!;

        // The index runs row by row: 641 is column 1 of row 1. Green stands for the whole pixel,
        // and a step of up to 0.1 is let pass. The limit below allows 100 changed pixels out of
        // 230,400, room for the edges that the flip moves.
        var changedPixels = Enumerable
            .Range(0, WIDTH * HEIGHT)
            .Count(i => Math.Abs(culled[i % WIDTH, i / WIDTH].G - whole[i % WIDTH, i / WIDTH].G) > 0.1f);
        Assert.InRange(changedPixels, 0, 100);
    }

    [Fact]
    public void The_dusk_of_one_scene_does_not_follow_the_player_into_the_next()
    {
        using var visit = Visit.To<Training>();
        // Taken from the freshly loaded scene. The same scene is loaded again below, so these are
        // the very values that must return; the dusk set in between has to differ from them, or
        // the test would prove nothing.
        var daylight = (SceneLighting.AmbientIntensity, SceneLighting.FogColor);
        (SceneLighting.AmbientIntensity, SceneLighting.FogColor) = (0.3f, Color.BLACK);

        Scenes.Load(nameof(Training));
        visit.Wait(1);

        Assert.Equal(daylight, (SceneLighting.AmbientIntensity, SceneLighting.FogColor));
    }

    /// <summary>
    /// Sets up six kinds of shape side by side before a black background, each with a colour of its
    /// own, then reads one pixel in the middle of each and one in the gap after it. No scene is
    /// loaded, so no room's light or fog comes in.
    /// </summary>
    [Fact]
    public void Unlit_shapes_show_exactly_the_colour_that_was_set()
    {
        using var run = new Run();
        new SceneObject("eye").Add(new Camera { Background = Color.BLACK });
        var colors = (Color[])
            [
                Color.Hex("#FF6A2B"),
                Color.Hex("#5FF0CF"),
                Color.Hex("#8792FF"),
                Color.Hex("#FFF07A"),
                Color.Hex("#F6EAD2"),
                Color.Hex("#D98E7E"),
            ];
        var canvas = At(0).Add(new Canvas { Size = Vector2.One });
        new SceneObject("box", canvas.Transform).Add(new Image { Color = colors[0], Radius = 0.2f }).Stretch();
        At(1)
            .Add(
                new Text
                {
                    Content = "I",
                    Size = 4,
                    Shading = Shading.FLAT,
                    TextColor = colors[1],
                }
            );
        At(2)
            .Add(
                new SpriteRenderer
                {
                    Sprite = Sprite.DISC,
                    Shading = Shading.FLAT,
                    Color = colors[2],
                }
            );
        At(3)
            .Add(
                new Line
                {
                    IsLocal = true,
                    Width = 0.6f,
                    ColorGradient = new Gradient((0, colors[3])),
                }
            )
            .SetPoints(new(-0.3f, 0, 0), new(0.3f, 0, 0));
        // With no radius and no speed, the single particle stays at the emitter, where its pixel
        // is read.
        var particles = At(4)
            .Add(
                new ParticleSystem
                {
                    Emitter = { Radius = 0 },
                    Speed = 0,
                    Size = 1,
                    Palette = [colors[4]],
                }
            );
        particles.Emit(1);
        // The bytes are those of colors[5], #D98E7E. Here the colour comes from the texture and
        // the sprite is given none; change the one and the other must follow.
        var texture = new Texture("Picture", 1, 1);
        ((ReadOnlySpan<byte>)[0xD9, 0x8E, 0x7E, 0xFF]).CopyTo(texture.WritePixels());
        At(5).Add(new SpriteRenderer { Sprite = Sprite.FromTexture(texture), Shading = Shading.FLAT });

        run.Tick();
        using var window = new Window("Picture", 640, 360, isHidden: true);
        window.Draw();
        var picture = Bitmap.ReadBackBuffer(window.Gl, window.Size.Width, window.Size.Height);
        for (var i = 0; i < colors.Length; i++)
        {
            AssertClose(colors[i], picture[Column(i), 180]);
            // The gap must be black, which shows that a shape keeps to its place. Shapes 0 and 1
            // have their middles at columns 125 and 203, so the gap is read at 164. After the last
            // shape the same sum gives 553, still inside the 640 columns.
            AssertClose(Color.BLACK, picture[(Column(i) + Column(i + 1)) / 2, 180]);
        }

        // Centres the row on the camera: places 0 to 5 stand at x = -3.75 to 3.75, 1.5 m apart.
        // Column repeats this sum, so the two must change together.
        static SceneObject At(int place) => new($"thing {place}") { Transform = { Position = new Vector3(1.5f * place - 3.75f, 0, 6) } };

        // At six metres, one metre spans the image height divided by 12 times the tangent of half the field of view.
        static int Column(int place) => (int)(320 + (1.5f * place - 3.75f) * 360 / (12 * MathF.Tan(MathF.PI / 6)));

        // The distance is taken over all four channels at once. A byte step is about 0.004, so
        // 0.03 forgives rounding but not a visible tint.
        static void AssertClose(Color expected, Color actual) =>
            Assert.True(Vector4.Distance(expected.ToVector(), actual.ToVector()) < 0.03f, $"Expected {expected}, but it was {actual}");
    }

    /// <summary>
    /// At 64 by 36 fine edges melt into their surroundings, so what counts is a change in larger
    /// areas.
    /// </summary>
    static float Difference(Bitmap a, Bitmap b) => a.Downscale(64, 36).DifferenceTo(b.Downscale(64, 36));

    /// <summary>Loads a scene and ticks until the fade has cleared and the elevator doors are open.</summary>
    static Run Enter(string scene, int ticks = 400)
    {
        // The caller owns the run and must dispose it. The headset's source is set before the
        // scene loads, so the room has a player from its first tick.
        var run = new Run();
        Log.IsSilent = true;
        Havrel.Initialize();
        Headset.Source = new MouseAndKeyboard(new DesktopInput());
        Scenes.Load(scene);
        run.Tick(ticks);
        return run;
    }

    static Bitmap Show()
    {
        // Half the ticks that Enter takes by default. The picture must be taken at the same moment
        // as the reference, so another count may call for a new reference.
        using var run = Enter(Havrel.FIRST_SCENE, ticks: 200);
        using var window = new Window("Picture", 640, 360, isHidden: true);
        window.Draw();
        return Bitmap.ReadBackBuffer(window.Gl, window.Size.Width, window.Size.Height);
    }
}
