/// <summary>
/// Small scenes with known images. The camera is at the origin, facing +Z; a metre at a distance of five is 36 pixels high.
/// </summary>
[Collection("Pictures")]
public sealed class DrawingTests : IDisposable
{
    const int WIDTH = 320;
    const int HEIGHT = 180;
    const float DISTANCE = 5;
    /// <summary>
    /// Follows from the camera's field of view: its half angle has a tangent of 0.5, so at DISTANCE
    /// the view reaches 2.5 metres above and below the centre, and 90 pixels / 2.5 metres is 36. A
    /// change to HEIGHT, DISTANCE or the field of view has to be carried over here.
    /// </summary>
    const float PIXELS = 36;

    /// <summary>
    /// Two of these colours lie about 0.85 apart as vectors, far more than the 0.04 that
    /// AssertColor tolerates, so one can't pass for another.
    /// </summary>
    static readonly Color _red = new(0.8f, 0.2f, 0.2f);
    static readonly Color _green = new(0.2f, 0.8f, 0.2f);
    static readonly Color _blue = new(0.2f, 0.2f, 0.8f);

    /// <summary>
    /// xUnit makes a new instance of the class for each test case, so a scene starts with its own
    /// run and camera. Initialisers run in textual order, before the constructor's body, so the run
    /// exists by the time the camera is made and added.
    /// </summary>
    readonly Run _run = new();
    readonly Camera _camera = new() { FieldOfView = 2 * float.RadiansToDegrees(MathF.Atan(0.5f)), Background = Color.BLACK };
    /// <summary>
    /// Stays null until the first Draw; a test that measures _window.Draw() has to call the helper
    /// beforehand.
    /// </summary>
    Window? _window;

    public DrawingTests() => new SceneObject("Eye").Add(_camera);

    public void Dispose()
    {
        // The window is null in a test that draws nothing, such as the one about material
        // properties.
        _window?.Dispose();
        _run.Dispose();
    }

    [Fact]
    public void Depth_and_sorting_order_decide_what_is_in_front()
    {
        Square(0, _red);
        Square(0.5f, _green, z: 1);
        // The pane covers -1 to 0 and lies behind both opaque squares, so at -0.8 it is blended
        // with the black background alone.
        var pane = Square(-0.5f, _blue.WithAlpha(0.5f), z: 2);
        pane.Material = TransparentMaterial();
        // This square covers -1.4 to -0.4 and is nearer than the pane. If the culling mask let it
        // through, green would stand at -0.8 instead of the half-transparent blue.
        Square(-0.9f, _green, z: 1).Object.Layer = 3;
        var marked = Square(0, Color.WHITE, z: -1);
        marked.Material = TransparentMaterial();
        marked.SortingOrder = 32000;
        marked.Object.Transform.LocalScale = new Vector3(0.2f, 0.2f, 1);
        marked.Material.TestsDepth = false;
        // A set bit lets a layer through, so this shows every layer but the third, counted from
        // zero.
        _camera.CullingMask = ~(1u << 3);

        var picture = Draw();

        AssertColor(Color.WHITE, picture, 0);
        AssertColor(_red, picture, 0.3f);
        AssertColor(_green, picture, 0.7f);
        AssertColor(Color.BLACK, picture, -1.4f);
        // Blending is linear: this blue at half opacity on black is brighter than half its sRGB value.
        AssertColor(Color.FromLinear(_blue.ToLinear() * 0.5f), picture, -0.8f);
    }

    [Fact]
    public void What_is_in_front_is_drawn_over_nearer_things_but_not_through_walls()
    {
        // The red square stands a metre nearer, at four metres, and so looks 1.25 times as large:
        // its edge appears at 0.625 in the units of AssertColor. That is why the tail is checked
        // at 0.7, where red can't cover it.
        var (nearer, bubble, tail) = (Square(0, _red, z: -100), Square(0, _green), Square(0.5f, _blue, z: 1));
        AssertColor(_red, Draw(), 0);

        bubble.IsInFront = tail.IsInFront = true;
        var picture = Draw();
        AssertColor(_green, picture, 0);
        AssertColor(_blue, picture, 0.7f);

        // An occluder on the red square takes the role of a wall. It spans 2.5 metres to either
        // side at four metres, enough to hide the bubble and the tail although both are still
        // marked as in front.
        nearer.Object.Add(new Occluder { Size = new Vector2(5) });
        AssertColor(_red, Draw(), 0);
    }

    [Fact]
    public void A_particle_that_flies_into_the_eye_does_not_fill_the_view()
    {
        const float NEAR = 0.1f,
            SIZE = 0.08f;
        var sparks = new SceneObject("Sparks") { Transform = { Position = new Vector3(0, 0, NEAR) } }.Add(
            new ParticleSystem
            {
                Emitter = { Radius = 0 },
                Speed = 0,
                Size = SIZE,
                Lifetime = 10,
                StartColor = _green,
                PlaysOnEnable = false,
            }
        );
        sparks.Emit(1);
        _run.Tick();

        var picture = Draw();
        Assert.NotEqual(Color.BLACK, picture[WIDTH / 2, HEIGHT / 2]);
        // At its full size the particle would reach 0.5 * 0.08 / 0.1 * 5 = 2 metres from the
        // centre in the units of AssertColor. The check is at 0.35 instead of 0.5, thus at 1.4
        // metres or 50 pixels, and must find black: the particle has to be drawn smaller, yet
        // still show at the centre.
        AssertColor(Color.BLACK, picture, 0.35f * SIZE / NEAR * DISTANCE);
    }

    [Fact]
    public void Sparks_glow_beyond_their_size_and_smoke_melts_into_the_air()
    {
        const float SIZE = 1;
        // The looks are photographed one after the other, with the same colour, size and place, so
        // that the profiles differ by the look alone.
        var (crumb, spark, smoke) = (Profile(ParticleLook.Solid), Profile(ParticleLook.Luminous), Profile(ParticleLook.Cloud));
        var stageFog = Profile(ParticleLook.Billow);

        Assert.True(spark[0] > crumb[0] + 0.05f, "The spark's core isn't brighter than a crumb");
        // A particle of size 1 has a radius of 0.5, so 0.7 lies outside its nominal edge. The
        // luminous one must still show there and the solid one must not.
        Assert.Equal((true, false), (At(spark, 0.7f * SIZE) > 0.05f, At(crumb, 0.7f * SIZE) > 0.05f));
        Assert.True(
            Edge(crumb) > 0.3f && Edge(smoke) is > 0 and < 0.2f,
            $"The steepest edge of a crumb is {Edge(crumb)}, that of smoke {Edge(smoke)}"
        );
        Assert.True(
            Edge(stageFog) > 1.5f * Edge(smoke),
            $"The steepest edge of stage fog is {Edge(stageFog)}, that of smoke {Edge(smoke)}"
        );

        // From the centre outwards.
        float[] Profile(ParticleLook look)
        {
            var system = new SceneObject("Particle") { Transform = { Position = new Vector3(0, 0, DISTANCE) } }.Add(
                new ParticleSystem
                {
                    Look = look,
                    Emitter = { Radius = 0 },
                    Speed = 0,
                    Size = SIZE,
                    Lifetime = 10,
                    StartColor = _green,
                    PlaysOnEnable = false,
                }
            );
            system.Emit(1);
            _run.Play(3);
            var picture = Draw();
            // The particle has to be gone before the next profile is taken at the same place, or
            // the two would be added up in one picture. The tick comes between the removal and the
            // next scene object.
            system.Object.Destroy();
            _run.Tick();
            // 1.5 metres make 54 samples, one per pixel to the right of the centre; just the green
            // channel is kept, the strongest one of the start colour.
            return [.. Enumerable.Range(0, (int)(1.5f * PIXELS)).Select(i => picture[WIDTH / 2 + i, HEIGHT / 2].G)];
        }

        // The radius is in metres. For example, 0.7 gives index 25; anything from 1.5 upwards
        // would run past the end of the profile.
        static float At(float[] profile, float radius) => profile[(int)(radius * PIXELS)];
        // The largest step between two neighbouring pixels: a hard rim gives one big step, a soft
        // one spreads the same fall over many small ones.
        static float Edge(float[] profile) => profile.Zip(profile.Skip(1), static (near, far) => MathF.Abs(near - far)).Max();
    }

    [Fact]
    public void A_label_stays_in_front_of_its_board_far_from_the_origin()
    {
        // At 577 metres two neighbouring floats are about 0.00006 metres apart, so a millimetre is
        // a mere 16 steps. Rounding in world space while the head turns could easily use up much
        // of it.
        const float GAP = 0.001f; // metres

        var head = new SceneObject("Head") { Transform = { Position = new Vector3(577, 1.6f, 3) } }.Transform;
        _camera.Object.Transform.SetParent(head, keepWorldPose: false);
        _camera.Near = 0.02f;
        // Both squares are equally large and the green one is nearer, so from the head it covers
        // the red one up to the edges, whichever way the head turns.
        foreach (var (color, distance) in ((Color, float)[])[(_red, DISTANCE), (_green, DISTANCE - GAP)])
            Square(0, color).Transform.Position = head.Position + new Vector3(0, 0, distance);

        for (var turn = -20; turn <= 20; turn += 4)
        {
            head.LocalRotation = Rotations.Euler(turn / 2, turn, 0);
            var picture = Draw();
            // Red is the only colour in the scene whose red channel exceeds 0.5 (green has 0.2,
            // the background 0), so a single such pixel means that the board came through the
            // label.
            Assert.DoesNotContain(Enumerable.Range(0, WIDTH * HEIGHT), i => picture[i % WIDTH, i / WIDTH] is { R: > 0.5f });
        }
    }

    [Fact]
    public void A_stencil_mask_makes_a_portal()
    {
        var hole = Square(0, Color.WHITE, z: -1);
        hole.Material = new Material(Shader.UNLIT)
        {
            Queue = 1000,
            WritesColor = false,
            WritesDepth = false,
            Stencil = new Stencil(7, Writes: true),
        };
        var beyond = Square(0.5f, _green);
        beyond.Material = new Material(Shader.UNLIT) { Stencil = new Stencil(7, StencilTest.Equal) };

        var picture = Draw();

        // The hole covers -0.5 to 0.5 and the green square 0 to 1. At 0.3 they overlap and green
        // shows; at 0.85 there is no stencil, and at -0.3 there is a hole with nothing behind it.
        AssertColor(_green, picture, 0.3f);
        AssertColor(Color.BLACK, picture, 0.85f);
        AssertColor(Color.BLACK, picture, -0.3f);
    }

    [Fact]
    public void Identical_meshes_share_a_draw_call_and_keep_their_own_colours()
    {
        var ball = Ball();
        for (var i = 0; i < 40; i++)
            Add(
                new MeshRenderer
                {
                    Mesh = ball,
                    Material = new Material(Shader.UNLIT),
                    Color = i % 2 == 0 ? _red : _blue,
                },
                new Vector3((i - 19.5f) * 0.2f, 0, DISTANCE),
                0.18f
            );

        var picture = Draw();

        Assert.Equal(1, Run.Get<RenderSystem>().DrawCalls);
        // Ball i stands at (i - 19.5) * 0.2, so -0.3 is the centre of ball 18, an even one and
        // red, and -0.1 that of ball 19, which is blue.
        AssertColor(_red, picture, -0.3f);
        AssertColor(_blue, picture, -0.1f);
    }

    [Fact]
    public void Poses_are_interpolated_between_ticks_unless_teleported()
    {
        var gliding = Square(0, _red);
        Draw(share: 0.5f);
        _run.Tick();
        gliding.Transform.Position += new Vector3(2, 0, 0);
        _run.Tick();

        // The square went from 0 to 2 within the last tick, so at half a tick it is drawn around 1
        // and covers 0.5 to 1.5. Drawn at its newest pose it would begin at 1.5, and both checks
        // would fail.
        AssertColor(_red, Draw(share: 0.5f), 1.3f);
        AssertColor(Color.BLACK, Draw(share: 0.5f), 1.7f);

        gliding.Transform.Position -= new Vector3(3, 0, 0);
        // Without the mark the square would be drawn halfway between 2 and -1, from 0 to 1, and
        // leave -1 black.
        gliding.Transform.MarkTeleport();
        _run.Tick();

        AssertColor(_red, Draw(share: 0.5f), -1);
    }

    [Fact]
    public void A_teleported_player_sees_nothing_of_what_lies_between()
    {
        _camera.IsHeadTracked = true;
        var space = new SceneObject("Space");
        _camera.Transform.SetParent(space.Transform);
        Draw(share: 0.5f);
        _run.Tick();
        _run.Tick();
        // The square is placed where the eye will look after the jump of ten metres. An eye
        // interpolated halfway would still be five metres to the left of it and see black at the
        // centre.
        Square(0, _red).Transform.Position = _camera.Transform.Position + new Vector3(10, 0, DISTANCE);

        space.Transform.Position += new Vector3(10, 0, 0);
        // The mark is set on the parent, not on the camera, so it has to take effect for the
        // children too.
        space.Transform.MarkTeleport();
        _run.Tick();

        AssertColor(_red, Draw(share: 0.5f), 0);
    }

    [Fact]
    public void The_first_picture_of_a_new_place_is_taken_there()
    {
        _camera.IsHeadTracked = true;
        _camera.Transform.SetParent(new SceneObject("Space").Transform);
        Draw(share: 0.5f);
        _run.Tick();
        _run.Tick();

        // As a scene that is loaded at the end of a tick, after all poses were recorded.
        var next = new SceneObject("Next space") { Transform = { Position = new Vector3(10, 0, 0) } };
        _camera.Transform.SetParent(next.Transform, keepWorldPose: false);
        Square(0, _red).Transform.Position = _camera.Transform.Position + new Vector3(0, 0, DISTANCE);

        // No tick runs between the change of parent and this picture, so there is no recorded pose
        // at the new place. Blending with the old one at half a tick would put the eye five metres
        // short of the square.
        AssertColor(_red, Draw(share: 0.5f), 0);
    }

    [Fact]
    public void Carried_items_follow_a_view_that_is_newer_than_the_tick()
    {
        var desk = new DesktopInput { HasFocus = true };
        Headset.Source = new MouseAndKeyboard(desk);
        _camera.IsHeadTracked = true;
        var space = new SceneObject("Space");
        _camera.Transform.SetParent(space.Transform);
        _run.Tick();
        var eye = _camera.Transform.Position;
        var worn = Square(0, _red);
        // The red square shares the camera's parent, which makes it a carried item; the green one
        // below has no parent and belongs to the world.
        worn.Transform.SetParent(space.Transform);
        worn.Transform.Position = eye + new Vector3(0, 0, DISTANCE);
        var inWorld = Square(0, _green);
        inWorld.Transform.Position = eye + new Vector3(0, 1.5f, DISTANCE);
        Draw(share: 0.5f);
        _run.Tick();
        _run.Tick();

        // The mouse moves after the last tick, so nothing but the drawing itself can take the new
        // view into account.
        desk.MoveMouse(150, 0);
        var picture = Draw(share: 0.5f);

        // Red must still be at the centre, as it went along with the view. Green must have left
        // its place 1.5 metres above, which proves that the view really turned and red isn't there
        // just because nothing happened.
        AssertColor(_red, picture, 0);
        AssertColor(Color.BLACK, picture, 0, 1.5f);
    }

    [Theory]
    [InlineData(null, 0)]
    [InlineData(FogKind.Linear, 0.5f)]
    [InlineData(FogKind.Exponential, 0.632f)]
    [InlineData(FogKind.ExponentialSquared, 0.632f)]
    public void Fog_covers_what_is_far(FogKind? kind, float cover)
    {
        (SceneLighting.HasFog, SceneLighting.FogKind) = (kind is not null, kind ?? FogKind.Linear);
        // The numbers give the covers above. Linear fog runs from 2 to 8 metres, so at 5 it has
        // come (5 - 2) / 6 = 0.5 of the way. With a density of 1 / 5 the exponent is 1 for both
        // exponential kinds, and 1 - 1/e is 0.632.
        SceneLighting.FogStart = 2;
        SceneLighting.FogEnd = 2 + 2 * (DISTANCE - 2);
        SceneLighting.FogDensity = 1 / DISTANCE;
        SceneLighting.FogColor = _blue;
        // A black surface reflects no light of its own colour, so with the lit shader what remains
        // at the centre is the fog.
        var black = Square(0, Color.BLACK);
        black.Material = new Material(Shader.LIT);

        AssertColor(Color.FromLinear(_blue.ToLinear() * cover), Draw(), 0);
    }

    [Fact]
    public void An_occluder_culls_what_is_wholly_behind_it()
    {
        var wall = new SceneObject("Wall") { Transform = { Position = new Vector3(0, 0, DISTANCE) } }.Add(
            new Occluder { Size = new Vector2(2) }
        );
        // The ball before the wall is seen, and the one right behind it is hidden. The third
        // covers 0.85 to 1.35 at six metres, which is about 0.71 to 1.13 in the wall's plane; it
        // sticks out beyond the wall's edge at 1 and must be drawn.
        Show(0, -1);
        Show(0, 1);
        Show(1.1f, 1);
        Assert.Equal(2, Drawn());

        // Seen from the other side, the wall hides the other object.
        _camera.Transform.Position = new Vector3(0, 0, 2 * DISTANCE);
        _camera.Transform.Rotation = Rotations.Euler(0, 180, 0);
        Assert.Equal(2, Drawn());

        wall.Enabled = false;
        Assert.Equal(3, Drawn());
    }

    [Fact]
    public void What_is_behind_an_occluder_is_seen_through_its_hole()
    {
        var wall = new SceneObject("Wall") { Transform = { Position = new Vector3(0, 0, DISTANCE) } }.Add(
            new Occluder { Size = new Vector2(12, 8) }
        );
        Show(-2, 1);
        Show(2, 1);
        // As wide as the wall's half, and partly behind the hole.
        Add(new MeshRenderer { Mesh = Ball() }, new Vector3(-0.5f, 0, DISTANCE + 3), 5);
        Assert.Equal(0, Drawn());

        // The hole is given by its centre and size and covers 1.5 to 2.5. The ball at 2 appears at
        // about 1.67 in the wall's plane, within the hole; the one at -2 appears at -1.67, behind
        // solid wall, and stays hidden.
        wall.Hole = new Occluder.Rectangle(new Vector2(2, 0), new Vector2(1));
        Assert.Equal(2, Drawn());

        // The view now spans about 8 to 92 degrees to the left. The large ball still reaches into
        // it, but the hole, at 17 to 27 degrees to the right, doesn't. What can be seen through a
        // hole thus depends on the view too.
        _camera.Transform.Rotation = Rotations.Euler(0, -50, 0);
        Assert.Equal(0, Drawn());
        wall.Enabled = false;
        Assert.Equal(2, Drawn());
    }

    // Each object is a draw call of its own, however small on screen.
    static void Show(float x, float behind) => Add(new MeshRenderer { Mesh = Ball() }, new Vector3(x, 0, DISTANCE + behind), 0.5f);

    int Drawn()
    {
        Draw();
        return Run.Get<RenderSystem>().DrawCalls;
    }

    [Fact]
    public void A_room_is_about_as_bright_whichever_way_one_looks()
    {
        var wall = Add(new MeshRenderer { Mesh = Mesh.Quad(), Color = new Color(0.8f, 0.8f, 0.8f) }, Vector3.Zero);
        var seen = new List<float>();
        for (var turn = 0; turn < 360; turn += 90)
        {
            // The wall turns with the camera and keeps its distance, so the four samples differ
            // solely by the direction that the wall faces.
            _camera.Transform.Rotation = wall.Transform.Rotation = Rotations.Euler(0, turn, 0);
            wall.Transform.Position = _camera.Transform.Forward * DISTANCE;
            seen.Add(Draw()[WIDTH / 2, HEIGHT / 2].R);
        }

        // Similar but not equal, or the edge between two walls would be invisible.
        Assert.InRange(seen.Max() - seen.Min(), 0.02f, 0.06f);
    }

    [Theory]
    [InlineData(0, false, false)]
    [InlineData(0, true, false)]
    [InlineData(4, false, true)]
    [InlineData(4, true, true)]
    public void Slanted_edges_are_antialiased_unless_that_is_off(int samples, bool isStill, bool isSmooth)
    {
        Quality.Current.Antialiasing = samples;
        var square = Square(0, Color.WHITE);
        // The side of three metres puts the upper edge about 54 pixels above the centre, and
        // tilted by ten degrees it climbs a pixel in about every six columns. The corners lie
        // outside the 60 columns counted below, so these see one slanted edge.
        square.Transform.LocalScale = new Vector3(3);
        square.Transform.Rotation = Rotations.Euler(0, 0, 10);

        var picture = Draw(isStill: isStill);

        // Counts the columns in which some pixel of the upper half is neither black nor white.
        // Hard edges leave none; smooth ones must soften at least half of the columns.
        var softColumns = Enumerable
            .Range(WIDTH / 2 - 30, 60)
            .Count(x => Enumerable.Range(0, HEIGHT / 2).Any(y => picture[x, y].G is > 0.1f and < 0.95f));
        Assert.InRange(softColumns, isSmooth ? 30 : 0, isSmooth ? 60 : 0);
    }

    [Fact]
    public void The_sky_stands_behind_everything()
    {
        var sky = new Material("Sky");
        sky.Properties.Set(ShaderProperty.Id("_Sky"), _blue);
        sky.Properties.Set(ShaderProperty.Id("_Horizon"), _blue);
        sky.Properties.Set(ShaderProperty.Id("_Ground"), _green);
        SceneLighting.SkyMaterial = sky;
        _camera.ClearMode = ClearMode.Sky;
        // The camera looks straight down from five metres above the square, so beyond the square's
        // edge at 0.5 it must see the sky's ground colour. Both other sky colours are blue, so
        // they can't be mistaken for it.
        _camera.Transform.Rotation = Rotations.Euler(90, 0, 0);
        _camera.Transform.Position = new Vector3(0, DISTANCE, DISTANCE);
        Square(0, _red).Transform.Rotation = Rotations.Euler(90, 0, 0);

        var picture = Draw();

        AssertColor(_red, picture, 0);
        AssertColor(_green, picture, 0.7f);
    }

    [Fact]
    public void The_smallest_enclosing_probe_sets_the_reflection_intensity()
    {
        var brass = new Vertex(default, default, Color.WHITE) { Shading = new Shading(Gloss: 1, Metal: 1) };
        var shiny = Mesh.Quad();
        // Overwrites colour and shading in place and leaves the quad's positions and normals as
        // they are; the vertex above merely carries the two values.
        foreach (ref var vertex in shiny.WriteVertices(shiny.Vertices.Length))
            (vertex.Color, vertex.Shading) = (brass.Color, brass.Shading);

        SceneLighting.HasFog = false;
        for (var i = 0; i < 3; i++)
            Add(new MeshRenderer { Mesh = shiny }, new Vector3(i * 1.5f - 1.5f, 0, DISTANCE));

        // The large probe encloses all three quads, the small one just the middle quad, from -0.5
        // to 0.5. The middle must therefore take the intensity 0 although the other probe encloses
        // it as well.
        Probe(x: 1.5f, size: 20, intensity: 2);
        Probe(x: 0, size: 1, intensity: 0);
        var anchored = Scenes.FindAll<MeshRenderer>()[0];
        // The left quad stands at -1.5, outside the small probe. The anchor makes it look up its
        // probe at 0 instead, so it must come out as dark as the middle one.
        anchored.ProbeAnchor = new SceneObject("Anchor") { Transform = { Position = new Vector3(0, 0, DISTANCE) } }.Transform;

        var picture = Draw();

        var (left, middle, right) = (Brightness(-1.5f), Brightness(0), Brightness(1.5f));
        Assert.Equal(left, middle, 0.01f);
        Assert.True(right > middle + 0.2f, $"{right} against {middle}");

        float Brightness(float x) => picture[WIDTH / 2 + (int)(x * PIXELS), HEIGHT / 2].G;

        static void Probe(float x, float size, float intensity) =>
            new SceneObject("Probe") { Transform = { Position = new Vector3(x, 0, DISTANCE) } }.Add(
                new ReflectionProbe { Size = new Vector3(size), Intensity = intensity }
            );
    }

    [Fact]
    public void Cameras_render_into_textures_on_request_and_upright()
    {
        var target = new Texture("Screen", 64, 64);
        var second = new Camera
        {
            Enabled = false,
            Target = target,
            FieldOfView = 90,
            Background = _blue,
        };
        new SceneObject("Second", null) { Transform = { Position = new Vector3(0, 100, 0) } }.Add(second);
        // With 90 degrees the second camera sees y from 98 to 102 at two metres, and the quad
        // covers 100 to 102. Green thus fills the middle of the upper half, and a texture that is
        // upside down would swap the two colours.
        Add(
            new MeshRenderer
            {
                Mesh = Mesh.Quad(),
                Material = new Material(Shader.UNLIT),
                Color = _green,
            },
            new Vector3(0, 101, 2),
            2
        );
        var screen = Square(0, Color.WHITE);
        screen.Properties.Set(ShaderProperty.Id("_MainTex"), target);

        second.RequestRender();
        var picture = Draw();

        AssertColor(_green, picture, 0, 0.3f);
        AssertColor(_blue, picture, 0, -0.3f);
    }

    [Fact]
    public void An_orthographic_camera_sees_near_and_far_equally_large()
    {
        // The height is in metres: 180 / 36 = 5, so a metre is 36 pixels at any distance and
        // AssertColor still applies.
        _camera.OrthographicHeight = HEIGHT / PIXELS;
        // The distances are nine metres for red and blue and one for green. In perspective red
        // would shrink to 5/9 and green grow fivefold; here both must be a metre wide. Green still
        // covers blue up to 1.5.
        Square(-1, _red, z: 400);
        Square(1, _green, z: -400);
        Square(1.2f, _blue, z: 400);

        var picture = Draw();

        (float, Color)[] expected =
        [
            (-1.6f, Color.BLACK),
            (-1.4f, _red),
            (-0.6f, _red),
            (-0.4f, Color.BLACK),
            (0.4f, Color.BLACK),
            (0.6f, _green),
            (1.4f, _green),
            (1.6f, _blue),
        ];
        foreach (var (x, color) in expected)
            AssertColor(color, picture, x);
    }

    [Fact]
    public void An_object_that_a_moving_camera_follows_stands_still_in_its_picture()
    {
        var target = new Texture("Screen", 64, 64);
        var second = new SceneObject("Second").Add(new Camera { Target = target, Background = Color.BLACK });
        var runner = Add(
            new MeshRenderer
            {
                Mesh = Mesh.Quad(),
                Material = new Material(Shader.UNLIT),
                Color = _red,
            },
            new Vector3(0, 0, 2)
        );
        Draw(share: 0.5f);
        for (var i = 0; i < 2; i++)
        {
            // Runner and camera move by the same metre per tick. If just one of them were
            // interpolated, the runner would be half a metre off and end at the centre of the
            // picture, so one of the two checks would find black.
            runner.Transform.Position += Vector3.UnitX;
            second.Transform.Position += Vector3.UnitX;
            _run.Tick();
        }

        runner.Object.Layer = 3;
        // Keeps the runner itself out of the main picture, so that the red found there comes from
        // the texture on the screen. The second camera has its own mask and still sees it.
        _camera.CullingMask = ~(1u << 3);
        var screen = Square(0, Color.WHITE);
        screen.Properties.Set(ShaderProperty.Id("_MainTex"), target);

        var picture = Draw(share: 0.5f);

        AssertColor(_red, picture, 0.15f);
        AssertColor(_red, picture, -0.15f);
    }

    [Fact]
    public void A_camera_that_never_clears_draws_over_the_written_pixels()
    {
        var target = new Texture("Pane", 8, 8);
        var second = new SceneObject("Second").Add(
            new Camera
            {
                Enabled = false,
                Target = target,
                ClearMode = ClearMode.Nothing,
            }
        );
        var brush = Square(0, new Color(0.3f, 0, 0));
        brush.Material = new Material(Shader.UNLIT)
        {
            Queue = Material.TRANSPARENT_QUEUE,
            BlendMode = BlendMode.Add,
            WritesDepth = false,
        };
        brush.Transform.LocalScale = new Vector3(20);
        Draw();

        // The second round proves that newly written pixels replace what the camera has drawn in
        // the first: red must again be that of two strokes, not of four.
        foreach (var green in (byte[])[51, 204])
        {
            var pixels = target.WritePixels();
            for (var i = 1; i < pixels.Length; i += 4)
                pixels[i] = green;

            RenderSystem.Capture(second);
            // Two captures without clearing add the brush twice. The sum is linear, so 0.3 becomes
            // about 0.42 and not 0.6. Had the camera cleared in between, red would be that of one
            // stroke and the written green would be lost.
            var twice = RenderSystem.Capture(second)![4, 4];

            Assert.Equal(Color.FromLinear(brush.Color.ToLinear() * 2).R, twice.R, 0.02f);
            Assert.Equal(green / 255f, twice.G, 0.02f);
        }
    }

    [Fact]
    public void Pictures_and_shapes_on_a_canvas_lie_over_each_other_in_their_order_and_change_without_garbage()
    {
        var white = new Texture("White", 1, 1);
        white.WritePixels().Fill(255);
        var canvas = new SceneObject("Canvas") { Transform = { Position = new Vector3(0, 0, DISTANCE) } }.Add(new Canvas());
        // Each layer is a little shorter than the one below it.
        var layers = Enumerable
            .Range(0, 24)
            .Select(i =>
                new SceneObject("Layer", canvas.Transform).Add(
                    new Image
                    {
                        Size = new Vector2(8 - i / 3f, 1),
                        Sprite = i % 2 == 0 ? Sprite.FromTexture(white) : null,
                        Color = i % 2 == 0 ? _red : _blue,
                    }
                )
            )
            .ToList();

        var picture = Draw();

        for (var i = 0; i < layers.Count; i++)
            AssertColor(layers[i].Color, picture, 4 - (i + 0.5f) / 6);

        Assert.Equal(
            0,
            Garbage.Of(() =>
            {
                // Switches between two colours, so that each run brings a real change and can't be
                // skipped as unchanged. The window is drawn directly, because the Draw helper
                // would also read back a bitmap.
                layers[0].Color = layers[0].Color == _red ? _green : _red;
                _window!.Draw();
            })
        );
    }

    [Fact]
    public void Particles_show_at_once_and_change_their_colours_without_garbage()
    {
        var dots = new SceneObject("Dots") { Transform = { Position = new Vector3(0, 0, DISTANCE) } }.Add(
            new ParticleSystem
            {
                Speed = 0,
                Size = 1,
                Palette = [_red, _red, _red],
            }
        );
        dots.Emit(20);
        // No tick runs between emitting and drawing, so the particles have to be visible before
        // their first update.
        AssertColor(_red, Draw(), 0);

        // The particles' centres are outside the frustum, their edges inside.
        dots.Clear();
        // At five metres the view ends at about 4.4 to the side, so centres at 7 are outside. With
        // a size of 8 the particles reach in to 3, and 4 is well inside them. The palette is
        // replaced after they were emitted, so living particles must change too.
        dots.Transform.Position = new Vector3(7, 0, DISTANCE);
        dots.SizeMultiplier = 8;
        dots.Emit(20);
        dots.Palette = [_green];
        _run.Tick();
        AssertColor(_green, Draw(), 4);

        Assert.Equal(
            0,
            Garbage.Of(() =>
            {
                dots.StartColor = dots.StartColor.WithAlpha(dots.StartColor.A * 0.9f);
                _window!.Draw();
            })
        );
    }

    [Fact]
    public void A_property_that_a_renderer_does_not_set_comes_from_its_material()
    {
        var speed = ShaderProperty.Id("_Speed");
        var material = new Material(Shader.LIT) { Color = _red };
        material.Properties.Set(speed, 3);
        var one = Add(new MeshRenderer { Material = material }, Vector3.Zero);
        var other = Add(new MeshRenderer { Material = material }, Vector3.Zero);

        // Two writers set one property each, one of them through a copy of the block.
        one.Properties.Set(ShaderProperty.VISIBILITY, 0.5f);
        var copy = new PropertyBlock();
        copy.CopyFrom(one.Properties);
        copy.Set(speed, 8);
        one.Properties.CopyFrom(copy);

        Assert.Equal((0.5f, 8f, _red), (one.GetValue(ShaderProperty.VISIBILITY).X, one.GetValue(speed).X, one.Color));
        Assert.Equal((3f, _red), (other.GetValue(speed).X, other.Color));

        // Once removed, the speed must fall back to the material's 3. The renderer's colour was
        // never set, so it follows the material's change at once.
        one.Properties.Remove(speed);
        material.Color = _green;

        Assert.Equal((3f, _green), (one.GetValue(speed).X, one.Color));
    }

    [Fact]
    public void A_settled_scene_is_drawn_without_garbage()
    {
        for (var i = 0; i < 20; i++)
            Square(i * 0.1f - 1, _red).Properties.Set(ShaderProperty.VISIBILITY, i / 20f);

        Draw();

        // The picture before this creates the window and leaves the preparations of a first
        // drawing out of the measurement.
        Assert.Equal(0, Garbage.Of(() => _window!.Draw()));
    }

    [Fact]
    public void A_static_batch_looks_the_same_in_one_call_and_lets_changed_pieces_go()
    {
        var (row, material) = (new SceneObject("Row"), new Material(Shader.UNLIT));
        var pieces = new[] { _red, _green, _blue, _red }.Select(Piece).ToArray();
        // A negative scale mirrors the piece and reverses the winding of its triangles; a batch
        // that bakes in the transform has to make up for that, or the piece would vanish.
        pieces[1].Transform.LocalScale = new Vector3(-1, 1, 1);
        var apart = Draw();
        Assert.Equal(4, Run.Get<RenderSystem>().DrawCalls);

        // Combined while disabled, the piece must stay invisible, yet still belong to the batch:
        // once enabled, it is drawn in the same single call.
        pieces[1].Enabled = false;
        StaticBatch.Combine(row);
        AssertColor(Color.BLACK, Draw(), -1);
        pieces[1].Enabled = true;
        Assert.Equal(0, Draw().DifferenceTo(apart));
        Assert.Equal(1, Run.Get<RenderSystem>().DrawCalls);

        // One piece moves and another changes its colour after combining. Both must leave the
        // batch and show their new state, with nothing left at the old place, while the untouched
        // blue piece stays.
        pieces[0].Transform.Position -= Vector3.UnitX;
        pieces[3].Color = Color.BLACK;
        var changed = Draw();
        AssertColor(_red, changed, -3.5f);
        AssertColor(Color.BLACK, changed, -2.5f);
        AssertColor(_blue, changed, 0.5f);
        AssertColor(Color.BLACK, changed, 2);

        MeshRenderer Piece(Color color, int index)
        {
            // Padded with unused vertices, so that it is too large to be streamed.
            Vertex[] vertices = [.. Mesh.Quad().Vertices.ToArray().Select(vertex => vertex with { Color = color }), .. new Vertex[300]];
            var piece = Add(
                new MeshRenderer { Mesh = Mesh.Of("Piece", vertices, Mesh.Quad().Triangles), Material = material },
                new Vector3(1.5f * index - 2.5f, 0, DISTANCE)
            );
            piece.Transform.SetParent(row.Transform);
            return piece;
        }
    }

    Bitmap Draw(float share = 1, bool isStill = false)
    {
        _window ??= new Window("Picture", WIDTH, HEIGHT, isHidden: true);
        // A share of 1 shows the poses of the latest tick and 0.5 those halfway from the tick
        // before. Ticks are left to the tests: this draws without advancing the run.
        Run.Get<RenderSystem>().Draw(_window.Gl, WIDTH, HEIGHT, share, isStill);
        return Bitmap.ReadBackBuffer(_window.Gl, WIDTH, HEIGHT);
    }

    /// <summary>
    /// The z is in centimetres beyond DISTANCE, negative values being nearer: 1 gives 5.01 metres
    /// and -100 gives 4. Steps of a centimetre decide the depth without a visible change in size.
    /// </summary>
    static MeshRenderer Square(float x, Color color, float z = 0) =>
        Add(
            new MeshRenderer
            {
                Mesh = Mesh.Quad(),
                Material = new Material(Shader.UNLIT),
                Color = color,
            },
            new Vector3(x, 0, DISTANCE + z * 0.01f)
        );

    static MeshRenderer Add(MeshRenderer renderer, Vector3 position, float size = 1)
    {
        var thing = new SceneObject("Thing") { Transform = { Position = position, LocalScale = new Vector3(size) } };
        return thing.Add(renderer);
    }

    static Material TransparentMaterial() =>
        new(Shader.UNLIT)
        {
            Queue = Material.TRANSPARENT_QUEUE,
            BlendMode = BlendMode.Alpha,
            WritesDepth = false,
        };

    /// <summary>A sphere with too many vertices to be streamed with the small meshes.</summary>
    static Mesh Ball()
    {
        const int RINGS = 16;
        var vertices = new List<Vertex>();
        var triangles = new List<int>();
        // Makes 32 rings of 16 vertices from pole to pole, 512 in all. The integer division i /
        // RINGS is the ring and i % RINGS the place within it.
        for (var i = 0; i < RINGS * RINGS * 2; i++)
        {
            var way = Vector3.Transform(
                Vector3.UnitY,
                Rotations.Euler(180f * (i / RINGS) / (RINGS * 2 - 1), 360f * (i % RINGS) / RINGS, 0)
            );
            // Half the unit direction is the position, so the diameter is 1 and the size given to
            // Add is the diameter in metres; the direction itself serves as the normal.
            vertices.Add(new Vertex(way / 2, way));
            if (i >= RINGS)
            {
                // Closes the ring: the last vertex of a ring is joined to its first, for example
                // 31 to 16.
                var next = i % RINGS == RINGS - 1 ? i + 1 - RINGS : i + 1;
                // Joins this vertex and the next to the ring above with two triangles, then
                // repeats both in the opposite winding, so that the ball shows whichever side is
                // culled.
                triangles.AddRange([i - RINGS, i, next, i - RINGS, next, next - RINGS, i - RINGS, next, i, i - RINGS, next - RINGS, next]);
            }
        }

        return Mesh.Of("Ball", [.. vertices], [.. triangles]);
    }

    static void AssertColor(Color expected, Bitmap picture, float x, float y = 0)
    {
        // Positions are in metres from the centre in the plane at DISTANCE. Rows count downwards,
        // so y is subtracted: 1.5 is row 90 - 54 = 36. The cast cuts towards zero, so -0.8 is 28
        // pixels to the left, not 29.
        var actual = picture[WIDTH / 2 + (int)(x * PIXELS), HEIGHT / 2 - (int)(y * PIXELS)];
        Assert.True(
            Vector4.Distance(expected.ToVector() with { W = 1 }, actual.ToVector()) < 0.04f,
            $"At {x}, {y} stands {actual}, not {expected}"
        );
    }
}
