namespace Engine;

/// <summary>
/// A round tube along a cubic Bezier curve: ropes, streams, arms, pneumatic mail. The vertex shader bends a fixed mesh by four
/// control points in the property block, so a moving tube costs no more than one at rest.
/// </summary>
public sealed class Tube : Renderer
{
    public const string SHADER = "Tube";

    // Few enough vertices for tubes to be batched into one draw call.
    const int SIDES = 10;
    const int RINGS = 19;
    const int CAP_RINGS = 3;

    static readonly int START = ShaderProperty.Id("_BezierStartPoint");
    static readonly int START_HANDLE = ShaderProperty.Id("_BezierStartHandle");
    static readonly int END_HANDLE = ShaderProperty.Id("_BezierEndHandle");
    static readonly int END = ShaderProperty.Id("_BezierEndPoint");
    static readonly int RADII = ShaderProperty.Id("_StartEndRadius");

    readonly Mesh _mesh = CreateMesh();

    public Tube()
    {
        Material = Run.Get<Shared>().Material;
        SetRadii(0.02f, 0.02f);
        Visibility = 1;
    }

    /// <summary>The fraction of the tube that is drawn, measured from its start: 0 to 1.</summary>
    public float Visibility { get => GetValue(ShaderProperty.VISIBILITY).X; set => Properties.Set(ShaderProperty.VISIBILITY, value); }

    protected internal override Mesh? CurrentMesh => Visibility > 0 ? _mesh : null;

    // The control points are in world space.
    protected internal override Matrix4x4 LocalToWorld => Matrix4x4.Identity;

    /// <summary>A straight tube with round ends, along +Z from 0 to 1, for materials with the tube's shader.</summary>
    public static Mesh CreateMesh()
    {
        var mesh = new Mesh("Tube");
        var rings = RINGS + 2 * CAP_RINGS;
        var vertices = mesh.WriteVertices(rings * SIDES);
        for (var ring = 0; ring < rings; ring++)
        {
            // Beyond 0 and 1, Z is measured in radii.
            var capRing = Math.Max(CAP_RINGS - ring, ring - (rings - 1 - CAP_RINGS));
            var (lift, width) = capRing > 0 ? MathF.SinCos(capRing / (float)CAP_RINGS * MathF.PI / 2) : (0, 1);
            var isStart = ring < CAP_RINGS;
            var along = Math.Clamp((ring - CAP_RINGS) / (RINGS - 1f), 0, 1);
            for (var side = 0; side < SIDES; side++)
            {
                var (y, x) = MathF.SinCos(side / (float)SIDES * MathF.Tau);
                var slope = isStart ? -lift : lift;
                vertices[ring * SIDES + side] = new Vertex(new Vector3(x * width, y * width, along + slope), new Vector3(x * width, y * width, slope));
            }
        }

        var triangles = mesh.WriteTriangles((rings - 1) * SIDES * 6);
        for (int i = 0, count = 0; i < (rings - 1) * SIDES; i++)
        {
            var next = i % SIDES == SIDES - 1 ? i + 1 - SIDES : i + 1;
            foreach (var index in (ReadOnlySpan<int>)[i, next, next + SIDES, i, next + SIDES, i + SIDES])
                triangles[count++] = index;
        }

        return mesh;
    }

    /// <summary>Sets the curve's four control points, in world space.</summary>
    public void SetCurve(Vector3 start, Vector3 startHandle, Vector3 endHandle, Vector3 end)
    {
        Properties.Set(START, start);
        Properties.Set(START_HANDLE, startHandle);
        Properties.Set(END_HANDLE, endHandle);
        Properties.Set(END, end);
        UpdateBounds();
    }

    public void SetRadii(float atStart, float atEnd)
    {
        Properties.Set(RADII, new Vector4(atStart, atEnd, 0, 0));
        UpdateBounds();
    }

    // A Bezier curve stays within the bounds of its control points.
    void UpdateBounds()
    {
        var radii = Properties.GetVector(RADII);
        var points = Bounds.EMPTY;
        foreach (var id in (ReadOnlySpan<int>)[START, START_HANDLE, END_HANDLE, END])
            points = points.Including(Properties.GetVector(id).AsVector3());

        _mesh.Bounds = points.Expanded(Math.Max(radii.X, radii.Y));
    }

    sealed class Shared
    {
        public Material Material { get; } = new(SHADER) { Name = SHADER };
    }
}
