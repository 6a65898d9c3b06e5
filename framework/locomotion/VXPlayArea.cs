using System.Globalization;

namespace Vorlix.Locomotion;

/// <summary>Shows the space that the player has in his room: a grid on the floor, and light that rises from its edges.</summary>
internal sealed class VXPlayArea : Component
{
    const string GROUND = "Hidden/VX Play Area Ground";
    const string EDGES = "Hidden/VX Play Area Edges";

    internal Size size;
    internal Color color = new(1, 0.78f, 0.3f);

    // Metres.
    internal float heightOffset;
    internal float edgeHeight = 0.5f;

    internal bool drawInGame = true;

    /// <summary>In centimetres.</summary>
    public enum Size { _200x150, _300x225, _400x300 }

    // Metres.
    public float width { get; private set; }
    public float depth { get; private set; }

    public void BuildMesh()
    {
        var centimetres = size.ToString()[1..].Split('x');
        width = int.Parse(centimetres[0], CultureInfo.InvariantCulture) / 100f;
        depth = int.Parse(centimetres[1], CultureInfo.InvariantCulture) / 100f;

        var vertices = new List<Vertex>();
        var triangles = new List<int>();
        AddQuad(Corner(0, 0, 0, 0, 0), Corner(0, 1, 0, 0, depth), Corner(1, 1, 0, width, depth), Corner(1, 0, 0, width, 0));
        var ground = new MeshPart(0, triangles.Count);
        if (edgeHeight > 1e-4f)
        {
            foreach (var (x, z, nextX, nextZ) in (ReadOnlySpan<(int, int, int, int)>)[(0, 0, 1, 0), (1, 0, 1, 1), (1, 1, 0, 1), (0, 1, 0, 0)])
                AddQuad(Corner(x, z, 0, 0, 0), Corner(x, z, 1, 0, 1), Corner(nextX, nextZ, 1, 1, 1), Corner(nextX, nextZ, 0, 1, 0));
        }

        var mesh = Mesh.Of("Play area", [.. vertices], [.. triangles]);
        mesh.Parts = [ground, new MeshPart(ground.Count, triangles.Count - ground.Count)];
        var shown = Object.Get<MeshRenderer>() ?? Object.Add(new MeshRenderer());
        shown.Mesh = mesh;
        shown.Materials = [MakeMaterial(GROUND), MakeMaterial(EDGES)];

        Vertex Corner(int right, int away, int up, float u, float v) =>
            new(new Vector3((right - 0.5f) * width, heightOffset + up * edgeHeight, (away - 0.5f) * depth), Vector3.UnitY, color.WithAlpha((1 - up) * color.A)) { Uv = new Vector2(u, v) };

        void AddQuad(params ReadOnlySpan<Vertex> corners)
        {
            var first = vertices.Count;
            vertices.AddRange(corners);
            triangles.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
        }
    }

    protected override void OnCreate()
    {
        if (drawInGame)
            BuildMesh();
    }

    /// <summary>That was all it has to do.</summary>
    protected override void OnEnable()
    {
        Object.Get<MeshRenderer>()?.Enabled = drawInGame;
        Enabled = false;
    }

    static Material MakeMaterial(string shader)
    {
        var material = new Material(shader) { Queue = Material.CLEAR_QUEUE, Blending = Blending.Alpha, Culling = Culling.None, WritesDepth = false };
        var (grid, mask) = (Run.Get<Pictures>().Grid, Run.Get<Pictures>().Mask);
        material.Properties.Set(ShaderProperty.Id("_MainTex"), grid);
        material.Properties.Set(ShaderProperty.Id("_MaskTex"), mask);
        return material;
    }

    sealed class Pictures
    {
        const int WIDTH = 64;

        /// <summary>A square with a bright rim, and a little cross in its middle.</summary>
        public Texture Grid { get; } = Paint("VXGrid", static (x, y) => Math.Max(Line(Math.Max(x, y), 1, 0.06f), Math.Min(x, y) < 0.03f && Math.Max(x, y) < 0.15f ? 0.6f : 0));

        /// <summary>Brighter towards the edges.</summary>
        public Texture Mask { get; } = Paint("VXGrid_Mask", static (x, y) => 0.4f + 0.6f * MathF.Pow(Math.Max(x, y), 3));

        static float Line(float place, float at, float width) => Math.Clamp(1.5f - MathF.Abs(place - at) / width, 0, 1);

        /// <param name="strength">By how far a pixel is from the middle, 0 to 1 each way.</param>
        static Texture Paint(string name, Func<float, float, float> strength)
        {
            var texture = new Texture(name, WIDTH, WIDTH);
            var pixels = texture.WritePixels();
            for (var i = 0; i < WIDTH * WIDTH; i++)
            {
                var (x, y) = (MathF.Abs(2 * (i % WIDTH + 0.5f) / WIDTH - 1), MathF.Abs(2 * (i / WIDTH + 0.5f) / WIDTH - 1));
                pixels.Slice(4 * i, 3).Fill(255);
                pixels[4 * i + 3] = (byte)(255 * strength(x, y));
            }

            return texture;
        }
    }
}
