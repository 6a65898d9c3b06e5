/// <summary>
/// The CEO's outline in the whiteout of the spell, where nothing else can be seen. It stands before turning rays, has the cube at its chest
/// and the giant's eyes, and grows until the view clears. Then he is a giant.
/// </summary>
internal sealed class WhiteoutSilhouette : Component
{
    /// <summary>
    /// Layer sizes and places are multiples of HEIGHT, so changing it scales the whole figure: Size
    /// 1 gives a sprite of 1.6 m, and Size 0.115 one of 0.184 m.
    /// </summary>
    const float HEIGHT = 1.6f, // metres, with the hat
        GROWTH = 0.28f, // per second
        RAY_TURN = 14; // degrees per second

    const string PALE = "#FFF0FF",
        LIT = "#9A4AD0",
        VIOLET = "#5B1F9E",
        DARK = "#2F0C66";

    /// <summary>
    /// Drawn twice, as a stroke for the pale rim and as a filling for the body, so both must come
    /// from this one path to coincide. The light on the body and the moustache are separate paths
    /// at the same Size of 1, and need adjusting when this shape changes.
    /// </summary>
    const string OUTLINE =
        "M37 4Q50 1 63 4L61.5 20Q73 21 73 24Q73 27 64 27.5Q67 33 66 39Q64 48 57 51Q69 60 71 79Q72 97 65 98H35Q28 97 29 79Q31 60 43 51"
        + "Q36 48 34 39Q33 33 36 27.5Q27 27 27 24Q27 21 38.5 20Z"
        + "M8 37A7 7 0 0 1 22 37A7 7 0 0 1 8 37ZM19 33A3.2 3.2 0 0 1 25.4 33A3.2 3.2 0 0 1 19 33Z"
        + "M78 37A7 7 0 0 1 92 37A7 7 0 0 1 78 37ZM74.6 33A3.2 3.2 0 0 1 81 33A3.2 3.2 0 0 1 74.6 33Z";

    [ProcessWide("an outline never changes")]
    static readonly Sprite _spiral = Sprite.FromStroke(
        "Spiral",
        "M50 50a8 8 0 0 1 16 0a16 16 0 0 1-32 0a24 24 0 0 1 48 0a32 32 0 0 1-64 0",
        width: 8
    );

    [ProcessWide("an outline never changes")]
    static readonly Sprite _paper = Sprite.FromPath("Paper", "M12 30Q34 14 52 24T92 20L84 72Q62 86 46 74T8 80Z");

    // From the farthest to the nearest. The cube lights the body from the chest, and papers fly before and behind it.
    [ProcessWide("an outline never changes")]
    static readonly Layer[] _layers =
    [
        new(_paper, "#E2A6F4", Size: 0.16f, X: -0.62f, Y: 0.44f, Z: 1.2f, Turn: 30),
        new(_paper, "#E2A6F4", Size: 0.13f, X: 0.58f, Y: 0.5f, Z: 1.2f, Turn: -40),
        new(_paper, "#D58CEE", Size: 0.17f, X: 0.78f, Y: -0.12f, Z: 0.9f, Turn: 35),
        new(_paper, "#D58CEE", Size: 0.15f, X: -0.86f, Y: -0.2f, Z: 0.9f, Turn: -25),
        new(Sprite.FromStroke("CEO's rim", OUTLINE, width: 3), PALE, Size: 1),
        new(Sprite.FromPath("CEO", OUTLINE), VIOLET, Size: 1),
        new(
            Sprite.FromPath(
                "Light on the CEO",
                "M50 53Q62 58 65 74Q66 90 50 91Q34 90 35 74Q38 58 50 53ZM38 36Q50 52 62 36Q62 46 50 49Q38 46 38 36Z"
            ),
            LIT,
            Size: 1
        ),
        new(
            Sprite.FromPath(
                "Moustache, hat band and bow tie",
                "M50 42Q44 37 38 42Q33 45 28 39Q30 50 40 48Q46 48 50 44.5Q54 48 60 48Q70 50 72 39Q67 45 62 42Q56 37 50 42Z"
                    + "M38.2 15.5H61.8L61.3 20H38.7ZM50 54L41 50V58ZM50 54L59 58V50Z"
            ),
            DARK,
            Size: 1
        ),
        new(Sprite.DISC, PALE, Size: 0.115f, X: -0.068f, Y: 0.15f),
        new(Sprite.DISC, PALE, Size: 0.115f, X: 0.068f, Y: 0.15f),
        new(_spiral, VIOLET, Size: 0.115f, X: -0.068f, Y: 0.15f, Turn: 200),
        new(_spiral, VIOLET, Size: 0.115f, X: 0.068f, Y: 0.15f, Turn: 200),
        new(Sprite.SPARKLE, "#FFF3B0", Size: 0.36f, Y: -0.17f, Turn: -30),
        new(Sprite.FromPath("Cube", "M50 4L92 27V73L50 96L8 73V27Z"), PALE, Size: 0.15f, Y: -0.17f),
        new(Sprite.FromStroke("Cube's edges", "M50 50V92M50 50L12 29M50 50L88 29", width: 7), VIOLET, Size: 0.15f, Y: -0.17f),
        new(_paper, VIOLET, Size: 0.19f, X: -0.46f, Y: -0.28f, Z: -0.15f, Turn: 50),
        new(_paper, VIOLET, Size: 0.17f, X: 0.48f, Y: 0.34f, Z: -0.15f, Turn: -60),
        new(_paper, DARK, Size: 0.24f, X: 0.42f, Y: -0.26f, Z: -0.5f, Turn: 45),
    ];

    /// <summary>
    /// Read only in the frame in which the outline appears. If he moves afterwards, the outline
    /// stays where it was.
    /// </summary>
    internal required CEOCharacter _CEO;

    /// <summary>
    /// Its Enabled flag also tells OnLate whether the outline was showing in the frame before. The
    /// rays sort just above the fade and below the sprites, which start at +2.
    /// </summary>
    readonly MeshRenderer _rays = new() { SortingOrder = VXScreenFade.SORTING_ORDER + 1 };
    /// <summary>
    /// Runs parallel to _layers: the sprite at index i takes its colour and turn from the layer at
    /// i.
    /// </summary>
    readonly SpriteRenderer[] _sprites = new SpriteRenderer[_layers.Length];

    /// <summary>
    /// Builds the rays and one sprite per layer as children, so that moving, turning or scaling
    /// this object carries them all, then hides them until a whiteout comes.
    /// </summary>
    protected override void OnCreate()
    {
        _rays.Mesh = CreateRays();
        _rays.Material = OverWhiteout(Material.Transparent);
        new SceneObject("Rays", Transform).Add(_rays);
        for (var i = 0; i < _layers.Length; i++)
        {
            var layer = _layers[i];
            var renderer = new SpriteRenderer
            {
                Sprite = layer.Sprite,
                Size = new Vector2(layer.Size * HEIGHT),
                Shading = Shading.FLAT,
                SortingOrder = VXScreenFade.SORTING_ORDER + 2 + i,
            };
            new SceneObject(layer.Sprite.Name, Transform).Add(renderer);
            // X, Y and Z become metres from the middle of the figure. The first paper, at (-0.62,
            // 0.44, 1.2), lands at (-0.992, 0.704, 1.92).
            renderer.Transform.LocalPosition = HEIGHT * new Vector3(layer.X, layer.Y, layer.Z);
            renderer.Material = OverWhiteout(renderer.Material);
            _sprites[i] = renderer;
        }

        Show(0);
    }

    /// <summary>
    /// Follows the screen's fade by polling it each frame, so it needs no signal from the spell:
    /// the outline comes and goes with the fade's own alpha.
    /// </summary>
    protected override void OnLate()
    {
        // Zero if there is no fade, if it is disabled, or if it has another colour. Otherwise it
        // is how opaque the whiteout is.
        var white = VXFade.screenFade is { Enabled: true } fade && IsWhiteout(fade.Color) ? fade.Color.A : 0;
        if (white == 0)
        {
            // Hides everything once. In later frames without a whiteout the rays are already off,
            // and nothing is left to do.
            if (_rays.Enabled)
                Show(0);

            return;
        }

        // The rays are still off only in the first frame of a whiteout, so size, place and
        // direction are set once. From then on the player can look around without the figure
        // following, and the next whiteout starts again from scale 1.
        if (!_rays.Enabled)
        {
            Transform.LocalScale = Vector3.One;
            // The layers are measured from the middle of the figure, so it is raised by half its
            // height, 0.8 m, for its lower edge to be near the CEO's feet.
            Transform.Position = _CEO.Transform.Position + HEIGHT / 2 * Vector3.UnitY;
            // Looks along the line from the player's view to the figure, which makes a positive Z
            // in a layer farther away. Dropping Y keeps the figure upright when the view is higher
            // or lower than its middle.
            Transform.Rotation = Rotations.Look((Transform.Position - VXCameraRig.instance.GetCenter().Position) with { Y = 0 });
        }

        // The growth compounds: each frame multiplies the scale reached so far, which comes to
        // about 1.32 times after one second and 1.75 times after two. Unscaled time keeps it going
        // at the same pace if the game's time is slowed.
        Transform.LocalScale *= 1 + GROWTH * Time.UnscaledDelta;
        // Against a sky that keeps its size, the outline visibly grows.
        _rays.Transform.LocalScale = Vector3.One / Transform.LocalScale;
        _rays.Transform.LocalRotation *= Rotations.Euler(0, 0, RAY_TURN * Time.UnscaledDelta);
        // Layers without a Turn are multiplied by no rotation, so the body and the cube stay still
        // while papers, spirals and sparkle turn.
        for (var i = 0; i < _layers.Length; i++)
            _sprites[i].Transform.LocalRotation *= Rotations.Euler(0, 0, _layers[i].Turn * Time.UnscaledDelta);

        // Squaring holds the outline back while the whiteout is thin: at an alpha of 0.5 it has
        // only 0.25. This comes last because it switches the rays on, which the check for the
        // first frame reads.
        Show(white * white);
    }

    /// <summary>The spell has a fade colour of its own. Other fades, as to the options room, are black.</summary>
    static bool IsWhiteout(Color color) => Vector4.Distance(color.WithAlpha(1).ToVector(), CEOCharacter.FADE_COLOR.ToVector()) < 0.01f;

    /// <summary>
    /// Sets rays and sprites together. At 0 the renderers are disabled, not just transparent, and
    /// OnLate relies on that.
    /// </summary>
    void Show(float visibility)
    {
        _rays.Enabled = visibility > 0;
        _rays.Color = Color.WHITE.WithAlpha(visibility);
        for (var i = 0; i < _layers.Length; i++)
        {
            _sprites[i].Enabled = visibility > 0;
            _sprites[i].Color = _layers[i].Color.WithAlpha(visibility);
        }
    }

    /// <summary>
    /// Draws after the fade and ignores depth, as otherwise the whiteout or the room's walls could
    /// cover the figure. Without a depth test, only the sorting order decides which layer is in
    /// front.
    /// </summary>
    static Material OverWhiteout(Material material)
    {
        // The changes go to a copy, so that other renderers with the same material keep their
        // queue and depth test.
        var copy = material.Copy();
        (copy.Queue, copy.TestsDepth) = (VXFade.QUEUE + 1, false);
        return copy;
    }

    /// <summary>Rays that are brightest behind the CEO, and dark where the view ends.</summary>
    static Mesh CreateRays()
    {
        // Keep RAYS even. Light and dark rays alternate, and with 28 the last is dark and meets
        // the light first one; an odd number would put two light ones side by side.
        const int RAYS = 28,
            SIDES = 2; // of each ray
        (float Radius, string Light, string Dark)[] rings =
        [
            (0, "#FFF6FF", "#FFF6FF"),
            (0.35f, "#FFF6FF", "#FFF6FF"),
            (0.8f, "#FFD2FF", "#FBB0FF"),
            (1.7f, "#C668F2", "#9C46DC"),
            (4, "#4A178F", "#3A0F78"),
            (20, "#2F0C66", "#2F0C66"),
        ];
        var (vertices, triangles) = (new List<Vertex>(), new List<int>());
        // Goes around in 56 slices of about 6.4 degrees, two to a ray: slices 0 and 1 are light, 2
        // and 3 dark. The end of the last slice is a full turn, which closes the circle.
        for (var side = 0; side < RAYS * SIDES; side++)
        {
            var (from, to, isLight) = (At(side), At(side + 1), side / SIDES % 2 == 0);
            // Starts at 1 because each step joins a ring to the one inside it: six rings make five
            // bands.
            for (var i = 1; i < rings.Length; i++)
            {
                var (near, far) = (rings[i - 1].Radius, rings[i].Radius);
                // Two triangles fill the band between two rings, and the colours blend from the
                // inner to the outer. In the innermost band the near radius is 0, so this first
                // triangle has no area and the second fills the slice.
                AddTriangle((near * from, ColorOf(i - 1)), (near * to, ColorOf(i - 1)), (far * to, ColorOf(i)));
                AddTriangle((near * from, ColorOf(i - 1)), (far * to, ColorOf(i)), (far * from, ColorOf(i)));
            }

            Color ColorOf(int ring) => Color.Hex(isLight ? rings[ring].Light : rings[ring].Dark);
        }

        return Mesh.Of("Rays", [.. vertices], [.. triangles]);

        void AddTriangle(params ReadOnlySpan<(Vector3 Position, Color Color)> corners)
        {
            foreach (var (position, color) in corners)
            {
                // The index is taken before the vertex is added, so it points at that vertex.
                // Corners aren't shared between triangles, which keeps the edge between a light
                // and a dark ray sharp.
                triangles.Add(vertices.Count);
                vertices.Add(new Vertex(position, -Vector3.UnitZ, color) { Shading = Shading.FLAT });
            }
        }

        // A point on the unit circle, counted from the X axis: slice 14 of 56 is a quarter turn
        // and gives (0, 1, 0).
        static Vector3 At(int side)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * side / (RAYS * SIDES));
            return new Vector3(cos, sin, 0);
        }
    }

    /// <param name="Size">Like X, Y and Z in heights of the CEO, from his middle.</param>
    /// <param name="Turn">Degrees per second.</param>
    readonly record struct Layer(Sprite Sprite, Color Color, float Size, float X = 0, float Y = 0, float Z = 0, float Turn = 0)
    {
        /// <summary>
        /// Lets the table give colours as hex text. Color is written with its namespace here
        /// because the record has a property of the same name.
        /// </summary>
        public Layer(Sprite sprite, string color, float Size, float X = 0, float Y = 0, float Z = 0, float Turn = 0)
            : this(sprite, Engine.Color.Hex(color), Size, X, Y, Z, Turn) { }
    }
}
