using System.Globalization;

namespace Vorlix.Locomotion;

/// <summary>Draws the player's physical play area: a floor grid and glowing walls along its edges.</summary>
internal sealed class VXPlayArea : Component
{
    const string GROUND_SHADER = "Hidden/VX Play Area Ground";
    const string EDGES_SHADER = "Hidden/VX Play Area Edges";

    internal Size size;
    internal Color color = new(1, 0.78f, 0.3f);

    // Metres.
    internal float heightOffset;
    internal float edgeHeight = 0.5f;

    internal bool drawInGame = true;

    /// <summary>Width by depth in centimetres.</summary>
    public enum Size
    {
        _200x150,
        _300x225,
        _400x300,
    }

    // Metres.
    public float width { get; private set; }
    public float depth { get; private set; }

    public void BuildMesh()
    {
        var centimetres = size.ToString()[1..].Split('x');
        width = int.Parse(centimetres[0], CultureInfo.InvariantCulture) / 100f;
        depth = int.Parse(centimetres[1], CultureInfo.InvariantCulture) / 100f;

        var (x, y, z) = (width / 2, heightOffset, depth / 2);
        var floor = new Quad(new(-x, y, -z), new(x, y, -z), new(-x, y, z), new(x, y, z));
        Vector3[] corners = [floor.corner0, floor.corner1, floor.corner2, floor.corner3];
        var vertices = corners.Select((corner, i) => Corner(corner, color, i % 2 * width, i / 2 * depth));
        Vertex[] edgeVertices =
            MathF.Abs(edgeHeight) < 1e-4f
                ? []
                :
                [
                    .. corners.Select((corner, i) => Corner(corner, color, i % 2, 0)),
                    .. corners.Select((corner, i) => Corner(corner + edgeHeight * Vector3.UnitY, color.WithAlpha(0), i % 2, 1)),
                ];

        // Vertices 0-3 are the ground, 4-7 the bottom of the walls, 8-11 their top.
        int[] ground = [0, 2, 3, 0, 3, 1];
        int[] walls = edgeVertices.Length == 0 ? [] : [.. Wall(4, 5), .. Wall(5, 7), .. Wall(7, 6), .. Wall(6, 4)];
        var mesh = Mesh.Of("Play area", [.. vertices, .. edgeVertices], [.. ground, .. walls]);
        mesh.SubMeshes = [new SubMesh(0, ground.Length), new SubMesh(ground.Length, walls.Length)];
        var renderer = Object.Get<MeshRenderer>() ?? Object.Add(new MeshRenderer());
        renderer.Mesh = mesh;
        renderer.Materials = [MakeMaterial(GROUND_SHADER), MakeMaterial(EDGES_SHADER)];

        static Vertex Corner(Vector3 position, Color color, float u, float v) =>
            new(position, Vector3.UnitY, color) { Uv = new Vector2(u, v) };

        static int[] Wall(int from, int to) => [from, from + 4, to + 4, from, to + 4, to];
    }

    protected override void OnCreate()
    {
        if (drawInGame)
            BuildMesh();
    }

    /// <summary>Sets the renderer's visibility, then disables this component, which has no further work.</summary>
    protected override void OnEnable()
    {
        Object.Get<MeshRenderer>()?.Enabled = drawInGame;
        Enabled = false;
    }

    static Material MakeMaterial(string shader)
    {
        var material = new Material(shader)
        {
            Queue = Material.TRANSPARENT_QUEUE,
            BlendMode = BlendMode.Alpha,
            CullMode = CullMode.None,
            WritesDepth = false,
        };
        var (grid, mask) = (Run.Get<Textures>().Grid, Run.Get<Textures>().Mask);
        material.Properties.Set(ShaderProperty.Id("_MainTex"), grid);
        material.Properties.Set(ShaderProperty.Id("_MaskTex"), mask);
        return material;
    }

    /// <summary>Corners in the order back left, back right, front left, front right.</summary>
    public readonly record struct Quad(Vector3 corner0, Vector3 corner1, Vector3 corner2, Vector3 corner3);

    sealed class Textures
    {
        const int WIDTH = 64;

        /// <summary>One grid cell: a bright border and a small cross in the centre.</summary>
        public Texture Grid { get; } =
            Generate("VXGrid", static (x, y) =>
                Math.Max(Line(Math.Max(x, y), 1, 0.06f), Math.Min(x, y) < 0.03f && Math.Max(x, y) < 0.15f ? 0.6f : 0)
            );

        /// <summary>An alpha mask that brightens towards the edges.</summary>
        public Texture Mask { get; } = Generate("VXGrid_Mask", static (x, y) => 0.4f + 0.6f * MathF.Pow(Math.Max(x, y), 3));

        static float Line(float position, float at, float width) => Math.Clamp(1.5f - MathF.Abs(position - at) / width, 0, 1);

        /// <param name="alpha">A pixel's alpha from its distance to the centre, 0 to 1 on each axis.</param>
        static Texture Generate(string name, Func<float, float, float> alpha)
        {
            var texture = new Texture(name, WIDTH, WIDTH);
            var pixels = texture.WritePixels();
            for (var i = 0; i < WIDTH * WIDTH; i++)
            {
                var (x, y) = (MathF.Abs(2 * (i % WIDTH + 0.5f) / WIDTH - 1), MathF.Abs(2 * (i / WIDTH + 0.5f) / WIDTH - 1));
                pixels.Slice(4 * i, 3).Fill(255);
                pixels[4 * i + 3] = (byte)(255 * alpha(x, y));
            }

            return texture;
        }
    }
}
