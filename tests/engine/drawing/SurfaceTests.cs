/*
 * Renders small sheets with the surface shader into a hidden window, reads the pixels back and
 * compares colours at chosen points. The largest test walks a table of cases: it places a fresh
 * sample, draws it, sets one property, draws again, and expects a change at one point and none at
 * another. The other tests use the same placing, setting and drawing helpers to check culling,
 * colour, light and fog. Placing a sample clears the shader's global values, so globals have to be
 * set after it. Logged text and failed comparisons gather in one list, which the table test and
 * the compile test expect to be empty.
 */
using static Engine.Surface;

/// <summary>
/// The features of the surface shader, seen from five metres above a level sheet that spans -1 to 1 in X and Z.
/// Its u runs along X; v is 0 on the near part (Z below -0.25) and 1 on the far part.
/// </summary>
[Collection("Pictures")]
public sealed class SurfaceTests : IDisposable
{
    /// <summary>
    /// The width and height of the square picture. The middle of the sheet is at pixel 90, 90.
    /// </summary>
    const int SIZE = 180;
    /// <summary>
    /// The view is 5 metres wide at the height of the sheet, so 180 / 5 = 36. It has to follow when
    /// the size, the camera's height or its field of view changes.
    /// </summary>
    const float PIXELS_PER_METRE = 36;

    /// <summary>
    /// Teal is the colour that Place gives to its samples, so a case that sets red shows up clearly
    /// against it.
    /// </summary>
    static readonly Color _teal = new(0.2f, 0.55f, 0.55f),
        _red = new(0.9f, 0.1f, 0.1f);
    /// <summary>
    /// Sample points as X and Z in metres. The first three lie on the sheet, where u is 0.15 or
    /// 0.85 and v is 1, or 0 for the near one. The last is 0.3 metres past the right edge and shows
    /// background until something stretches or moves the sheet there.
    /// </summary>
    static readonly Vector2 _left = new(-0.7f, 0.6f),
        _right = new(0.7f, 0.6f),
        _near = new(-0.7f, -0.7f),
        _beside = new(1.3f, 0.6f);

    /// <summary>
    /// A case names the keyword, the property, its new value, a point that must change, a point
    /// that must not, and values to set before the first picture. These may include the tested
    /// property itself: the first cabin case starts the door at (0, 0, -0.01) and then moves it to
    /// (1.5, 0, 0), which must alter the right side only. With a scale of 1.5 the swelling sheet
    /// has to cover the point at X 1.3, which is beyond its usual edge at 1, but not at Z -0.7.
    /// </summary>
    static readonly Case[] _cases =
    [
        new("", "_BaseColor", _red, Changes: _left, Stays: _beside),
        new("", "_Visibility", 0.5f, _left, _beside),
        new("", "_RimSpreadSoftnessOpacity", new Vector3(1.5f, 0.5f, 1), _left, _beside),
        new(
            CABIN,
            "g_ElevatorDoorToCabin",
            new Vector3(1.5f, 0, 0),
            _right,
            _left,
            ("_ELEVATOR_IN_SCENE", true),
            ("g_ElevatorAmbientSky", _red),
            ("g_ElevatorDoorToCabin", new Vector3(0, 0, -0.01f))
        ),
        new(
            CABIN,
            "_PLAYER_IN_ELEVATOR",
            true,
            _right,
            _left,
            ("_ELEVATOR_IN_SCENE", true),
            ("g_ElevatorAmbientSky", _red),
            ("g_ElevatorDoorToCabin", new Vector3(1.5f, 0, 0)),
            ("g_ElevatorDoorCenter", new Vector3(0, 9, 0))
        ),
        new(COAT, "_WetnessColor", _red, _near, _beside),
        new(COAT, "_FrozenAmount", 1f, _near, _beside),
        new(COAT, "_HeatAmount", 1f, _left, _near),
        new(FILL, "_Progress", 0.5f, _left, _right),
        new(FILL, "_ScanProgress", 1f, _right, _near),
        new(FILL, "_Power", 1f, _left, _right, ("_FillMax", 2f)),
        new(FILL_CUT, "_FillAmount", 0.5f, _left, _right),
        new(FILL_BY_VISIBILITY, "_Visibility", 0.5f, _right, _left),
        new(DISSOLVE, "_Visibility", 0.5f, _left, _beside, ("_HoleSpacing", 0.3f)),
        new(DISSOLVE, "_BurnAmount", 0.5f, _left, _beside, ("_HoleSpacing", 0.3f)),
        new(DISSOLVE, "_BurnPattern", new Halves(Color.BLACK, Color.WHITE), _left, _right, ("_HoleSpacing", 0.3f), ("_BurnAmount", 0.5f)),
        new(FLOW, "_Offset", 0.5f, _left, _near),
        new(FLOW, "_Direction", -1f, _left, _near, ("_FlowSpeed", 0.25f)),
        new(FLOW, "_Distance", 1.6f, new(0, 1.3f), _near),
        new(FLOW, "_StartFlushAmount", 0.5f, _right, _left),
        new(FLOW, "_EndFlushAmount", 0.5f, _left, _right),
        new(FLOW_BY_VISIBILITY, "_Visibility", 0f, _left, _near, ("_Offset", 0.6f)),
        new(SWELL, "_Scale", 1.5f, _beside, new(1.3f, -0.7f)),
        new(SWELL_BY_VISIBILITY, "_Visibility", 1.5f, _beside, new(1.3f, -0.7f)),
        new(SWELL, "_ObjectScaleX", 2f, new(0, 0.8f), new(0, -0.8f)),
        new(
            SWELL,
            "_BulgeVisibilities",
            new Vector4(0, 1, 0, 0),
            _right,
            _left,
            ("_DuvuvLocations", new Vector4(0.15f, 0.85f, 0, 0)),
            ("_BulgeLength", 0.2f)
        ),
        new(SWAY, "_Wind", new Vector3(2, 0, 0), _beside, _near, ("_SwaySpeed", 0f), ("_Offset", 2f)),
        new(SWAY, "_Velocity", new Vector3(-0.6f, 0, 0), _beside, _near),
        new(SWAY, "_PrevPosition", new Vector3(0.5f, 0.8f, 0), _beside, _near),
        new(
            SWAY,
            "_TongueAvoidanceAmount",
            1f,
            new(1.1f, 0.6f),
            _left,
            ("g_FrogTonguePosition", new Vector3(0.8f, 0, 0.6f)),
            ("g_FrogTongueRadius", 0.5f)
        ),
        new(PRESS, "_PlaneNormal", -Vector3.UnitX, _right, _left),
        new(PRESS, "_SmushAmount", 0f, _right, _left, ("_PlaneNormal", -Vector3.UnitX)),
        new(BEND, "_BezierEndPoint", new Vector3(0.7f, 0, 0.6f), _right, _near, ("_StartEndRadius", new Vector3(0.2f))),
        new(
            BEND,
            "_Visibility",
            0.5f,
            _right,
            Vector2.Zero,
            ("_StartEndRadius", new Vector3(0.2f)),
            ("_BezierEndPoint", new Vector3(0.7f, 0, 0.6f))
        ),
        new(RIPPLE, "_ImpactIntensity", 1f, _left, _right, ("_ImpactPoint", new Vector3(-0.7f, 0, 0.6f)), ("_RippleLength", 0.2f)),
        new(BLOB, "_CasterPos2", new Vector3(0.7f, 0.1f, 0.6f), _right, _left),
        new(
            BLOB,
            "_Visibility",
            Vector3.UnitY,
            _left,
            _right,
            ("_CasterPos1", new Vector3(-0.7f, 0, 0.6f)),
            ("_CasterPos2", new Vector3(0.7f, 0, 0.6f))
        ),
        new(BEAM, "_LaserPower", 0.2f, _left, _beside),
        new(BEAM, "_SmokedVisibility", 1f, _left, _beside, ("_Visibility", 0f)),
        new(BEAM, "_HitPositionAndRadius", new Vector4(0.7f, 0, 0.6f, 0.5f), _right, _left),
        new(PICTURE, "_MainTex", new Halves(_red, Color.WHITE), _left, _right),
        new(PICTURE, "_BGColor", _red, _left, _right, ("_MainTex", new Halves(Color.CLEAR, Color.WHITE))),
        new(PICTURE_GOO, "_RenderTexture", new Halves(Color.BLACK, Color.WHITE), _left, _right),
        new(PICTURE_SLIDE, "_ProjectorSlide", new Halves(_red, Color.WHITE), new(-0.7f, 0), new(0.7f, 0)),
        new(PICTURE_SLIDE, "_SlideVerticalOffset", -4f, Vector2.Zero, _beside),
        new(PICTURE_SLIDE, "_MaxSlideWorldPos", -1f, Vector2.Zero, _beside),
        new(PICTURE_SLIDE, "_SlideEndHeight", 1f, Vector2.Zero, _beside, ("_MaxSlideWorldPos", 1f)),
        new(SUN, "g_SimpleLightDir", -Vector3.UnitY, _left, _beside),
        new(SUN, "g_SimpleLightColor", _red, _left, _beside),
        new(SUN_SKY, "_LightDirection", Vector3.Normalize(new(-0.7f, 5, -0.6f)), _right, _beside),
        new(DOORWAY, "_StencilRef", 5f, _right, _left),
    ];

    /// <summary>
    /// xUnit creates a new instance of the class for each test, so run, window and error list start
    /// afresh.
    /// </summary>
    readonly Run _run = new();
    readonly Window _window = new("Picture", SIZE, SIZE, isHidden: true);
    /// <summary>
    /// Holds both the text of log entries and the messages of failed comparisons, so that one run
    /// of the table reports all its failures together.
    /// </summary>
    readonly List<string> _errors = [];

    /// <summary>
    /// The log is listened to before the first second is played, so that entries written during the
    /// start count as errors too.
    /// </summary>
    public SurfaceTests()
    {
        // Half the view is atan(0.5), about 26.6 degrees, which at 5 metres covers 5 * 0.5 = 2.5
        // metres to each side of the centre. The pitch of 90 degrees looks straight down, with X
        // to the right and Z up in the picture.
        var camera = new Camera { FieldOfView = 2 * float.RadiansToDegrees(MathF.Atan(0.5f)), Background = Color.BLACK };
        new SceneObject("Eye").Add(camera).Transform.SetPose(new Vector3(0, 5, 0), Rotations.Euler(90, 0, 0));
        Log.Written.AddCallback(entry => _errors.Add(entry.Text));
        _run.Play(1);
    }

    /// <summary>
    /// Releases in reverse order of creation: the window first, then the run.
    /// </summary>
    public void Dispose()
    {
        _window.Dispose();
        _run.Dispose();
    }

    /// <summary>
    /// Failures are collected instead of asserted at once, so a broken case does not hide those
    /// after it.
    /// </summary>
    [Fact]
    public void Each_property_changes_the_picture_where_it_should_and_only_with_its_feature()
    {
        // The mask stays in place for the whole table. Moved by 1, it spans 0 to 2 in X and so
        // covers only the right half of a sample, which is why the doorway case changes on the
        // right when its reference becomes 5 like the mask's.
        var doorway = Place(Material.Opaque.With(DOORWAY_MASK));
        doorway.Material.Properties.Set(ShaderProperty.Id("_StencilRef"), 5);
        doorway.Transform.Position = Vector3.UnitX;

        foreach (var (keyword, property, value, changes, stays, setUp) in _cases)
        {
            var (before, after) = DrawBeforeAndAfter(keyword);
            // The two limits lie a factor of ten apart: a real change must reach 0.04, while up to
            // 0.004 passes as no change.
            if (Difference(before, after, changes) < 0.04f)
                _errors.Add($"{keyword} {property} changes nothing at {changes}");
            if (Difference(before, after, stays) > 0.004f)
                _errors.Add($"{keyword} {property} changes the picture at {stays}");

            // Draws the same case without its keyword, where the property must have no effect
            // whatsoever at the point. Visibility is left out because it also works on the plain
            // surface, as the second case shows. The pattern with var matches any value; it is
            // there to name the result, and the pictures are drawn only if the two conditions
            // before it hold.
            if (
                keyword != ""
                && property != "_Visibility"
                && DrawBeforeAndAfter("") is var plain
                && Difference(plain.Before, plain.After, changes) > 0
            )
                _errors.Add($"{property} works without {keyword}");

            (Bitmap Before, Bitmap After) DrawBeforeAndAfter(string feature)
            {
                // Place clears the globals, so it has to come before the set-up values, some of
                // which are globals.
                var renderer = Place(Material.Opaque.With(feature));
                foreach (var (name, first) in setUp)
                    Set(renderer, name, first);

                // No tick runs between the two pictures, so they differ only by the property set
                // in between.
                var picture = Draw();
                Set(renderer, property, value);
                var pictures = (picture, Draw());
                // Hides the sample, or it would still lie in the same spot when the next one is
                // drawn.
                renderer.Enabled = false;
                return pictures;
            }
        }

        Assert.True(_errors.Count == 0, string.Join('\n', _errors));
    }

    /// <summary>
    /// Combines keywords that the table tests one at a time. Nothing is compared; a failure shows
    /// only as text in the log.
    /// </summary>
    [Fact]
    public void All_features_compile_together()
    {
        var features = _cases.Select(static test => test.Keyword).Where(static keyword => keyword != "").Distinct().ToArray();
        // Every feature without its modifiers, and then all modifiers but the two that exclude each other.
        string[][] sets =
        [
            [.. features.Where(static keyword => !keyword.Contains('_'))],
            [.. features.Except([PICTURE_GOO])],
            [.. features.Except([PICTURE_SLIDE])],
        ];
        // Three sets with two materials each put six renderers in the scene, and the single Draw
        // below has to handle them all.
        foreach (var set in sets)
        {
            Place(Material.Opaque.With(set));
            Place(Material.Transparent.With(set));
        }

        Draw();

        Assert.Empty(_errors);
    }

    /// <summary>
    /// Culling must take into account that the shader shifts vertices. At X 3.8 the sheet spans 2.8
    /// to 4.8, outside the view that ends at 2.5; a velocity along X makes it trail to the left,
    /// where it has to appear at 2.1.
    /// </summary>
    [Fact]
    public void A_mesh_that_is_moved_into_view_is_not_culled()
    {
        var sheet = Place(Material.Opaque.With(SWAY));
        sheet.Transform.Position = new Vector3(3.8f, 0, 0);
        var outOfView = Draw();

        Set(sheet, "_Velocity", Vector3.UnitX);

        // The upper bound of 2 is the greatest distance two colours can have when their four
        // channels lie between 0 and 1.
        Assert.InRange(Difference(outOfView, Draw(), new Vector2(2.1f, 0.6f)), 0.2f, 2);
    }

    /// <summary>
    /// With visibility at 0 the screen shows its background colour, which has to come out of the
    /// whole pipeline within 0.02 of the value put in.
    /// </summary>
    [Fact]
    public void A_colour_is_shown_as_authored()
    {
        var screen = Place(Material.Opaque.With(PICTURE));
        Set(screen, "_Visibility", 0f);
        Set(screen, "_BGColor", _teal);
        Assert.InRange(Vector4.Distance(_teal.ToVector(), Draw()[SIZE / 2, SIZE / 2].ToVector()), 0, 0.02f);
    }

    [Theory]
    [InlineData("#2C4CA0")]
    [InlineData("#383440")]
    public void Orange_that_keeps_its_hue_is_no_brown_in_blue_or_dim_light(string ambient)
    {
        // Place paints its material teal, so the orange has to be set afterwards. With the key
        // light at zero, the sky colour is left to light the sheet.
        var sheet = Place(Material.Opaque);
        sheet.Material.Color = Color.Hex("#FF9A2E");
        (SceneLighting.SkyColor, SceneLighting.KeyIntensity) = (Color.Hex(ambient), 0);
        // First proves that the plain surface does turn dim here, or the check with the hue kept
        // would show nothing.
        Assert.InRange(Draw()[SIZE / 2, SIZE / 2].R, 0, 0.45f);
        Set(sheet, "_KeepsHue", 0.85f);
        var kept = Draw()[SIZE / 2, SIZE / 2];
        Assert.True(kept is { R: > 0.7f, G: < 0.6f, B: < 0.35f }, $"{kept}");
    }

    /// <summary>
    /// The camera is 5 metres above the sheet and the fog is complete at 4, so the middle pixel
    /// shows pure fog: white at first, then the red end of the gradient. The sun feature must bring
    /// back the sheet's own teal.
    /// </summary>
    [Fact]
    public void Fog_takes_its_gradient_only_under_the_keyword_and_spares_the_sun()
    {
        var sheet = Place(Material.Opaque);
        SceneLighting.FogStart = 0;
        SceneLighting.FogEnd = 4;
        SceneLighting.FogColor = Color.WHITE;
        SceneLighting.FogGradient = new Gradient(Color.BLACK, _red);
        var solid = Draw()[SIZE / 2, SIZE / 2];
        Shader.SetKeyword(GRADIENT_FOG, true);
        var graded = Draw()[SIZE / 2, SIZE / 2];
        sheet.EnableFeature(SUN);
        var planet = Draw()[SIZE / 2, SIZE / 2];

        // Comparing three flags at once lets a failure tell which of the three pictures is wrong.
        Assert.Equal((true, true, true), (solid.G > 0.95f, graded is { R: > 0.85f, G: < 0.15f }, planet is { R: < 0.3f, G: > 0.4f }));
    }

    /// <summary>
    /// Renders the scene as it stands, without advancing the run, and returns the pixels.
    /// </summary>
    Bitmap Draw()
    {
        Run.Get<RenderSystem>().Draw(_window.Gl, SIZE, SIZE, 1, true);
        return Bitmap.ReadBackBuffer(_window.Gl, SIZE, SIZE);
    }

    /// <summary>The mean change of colour in a small square round a point of the sheet's plane.</summary>
    static float Difference(Bitmap a, Bitmap b, Vector2 at)
    {
        const int SIDE = 9;
        // Turns metres into the top left pixel of the square; rows count downwards, hence the
        // minus for Y. For (-0.7, 0.6) this gives 64 - 4 = 60 and 68 - 4 = 64, so columns 60 to 68
        // and rows 64 to 72 are averaged, a quarter of a metre each way.
        var (left, top) = ((int)(SIZE / 2 + at.X * PIXELS_PER_METRE) - SIDE / 2, (int)(SIZE / 2 - at.Y * PIXELS_PER_METRE) - SIDE / 2);
        return Enumerable
            .Range(0, SIDE * SIDE)
            .Select(i => (X: left + i % SIDE, Y: top + i / SIDE))
            .Average(pixel => Vector4.Distance(a[pixel.X, pixel.Y].ToVector(), b[pixel.X, pixel.Y].ToVector()));
    }

    /// <summary>
    /// Finds the place for a value by its name and the overload by its type. A type without a
    /// branch is silently ignored, so numbers in the table must be floats: an int would set
    /// nothing.
    /// </summary>
    static void Set(Renderer renderer, string name, object value)
    {
        var id = ShaderProperty.Id(name);
        var block =
            name.StartsWith("g_") ? Shader.Globals
            : name == "_StencilRef" ? renderer.Material.Properties
            : renderer.Properties;
        switch (value)
        {
            case bool isOn:
                // A bool stands for a keyword of the material, whatever block the name would
                // select.
                renderer.Material.SetKeyword(name, isOn);
                break;
            case float number:
                block.Set(id, number);
                break;
            case Color color:
                block.Set(id, color);
                break;
            case Vector3 vector:
                block.Set(id, vector);
                break;
            case Vector4 vector:
                block.Set(id, vector);
                break;
            case Halves halves:
                block.Set(id, halves.ToTexture());
                break;
        }
    }

    static MeshRenderer Place(Material material)
    {
        // Removes global values left by the sample before, which could otherwise leak into this
        // one.
        Shader.Globals.Clear();
        var mesh = material.HasKeyword(BEND) ? Mesh.Tube() : Sheet();
        // Culling goes by this box round the origin instead of the tube's own bounds.
        if (material.HasKeyword(BEND))
            mesh.Bounds = Bounds.FromCentre(Vector3.Zero, new Vector3(2));

        material.Color = _teal;
        return new SceneObject("Sample").Add(new MeshRenderer { Mesh = mesh, Material = material });
    }

    /// <summary>Large enough for the triangle culler to work on it.</summary>
    static Mesh Sheet()
    {
        // 41 vertices a side make 40 * 40 cells of 5 centimetres, 3200 triangles in all.
        const int SIDE = 41;
        var vertices = new List<Vertex>();
        var triangles = new List<int>();
        for (var i = 0; i < SIDE * SIDE; i++)
        {
            var (x, z) = (i % SIDE / 20f - 1, i / SIDE / 20f - 1);
            // v rises from 0 at Z -0.25 to 1 at Z 0.25 and is flat beyond, so the sample points at
            // Z -0.7 and 0.6 are well clear of the ramp.
            vertices.Add(new Vertex(new Vector3(x, 0, z), Vector3.UnitY) { Uv = new Vector2((x + 1) / 2, Math.Clamp(0.5f + 2 * z, 0, 1)) });
            // The last column and row begin no cell; there i + 1 would wrap to the next row and i
            // + SIDE would run past the end.
            if (x < 1 && z < 1)
                triangles.AddRange([i, i + SIDE, i + 1, i + 1, i + SIDE, i + SIDE + 1]);
        }

        return Mesh.Of("Sheet", [.. vertices], [.. triangles]);
    }

    sealed record Case(
        string Keyword,
        string Property,
        object Value,
        Vector2 Changes,
        Vector2 Stays,
        params (string Name, object Value)[] SetUp
    );

    /// <summary>A texture with one colour on its left and another on its right.</summary>
    sealed record Halves(Color Left, Color Right)
    {
        /// <summary>
        /// Four bytes make a pixel: byte 257 is the second channel of pixel 64, the first pixel of
        /// the right half. The cast cuts off fractions, so 0.9 becomes 229.
        /// </summary>
        public Texture ToTexture()
        {
            // Wide enough for a shader that looks some pixels to each side.
            const int WIDTH = 128;
            var texture = new Texture("Halves", WIDTH, 1) { IsPointFiltered = true };
            var pixels = texture.WritePixels();
            for (var i = 0; i < pixels.Length; i++)
                pixels[i] = (byte)(255 * (i / 4 < WIDTH / 2 ? Left : Right).ToVector()[i % 4]);

            return texture;
        }
    }
}
