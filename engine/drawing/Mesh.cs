namespace Engine;

/// <summary>
/// An indexed triangle mesh. A triangle's front face is the side that cross(b - a, c - a) points to.
/// A model's meshes are shared by all its instances: <see cref="Copy"/> one before changing it.
/// </summary>
public sealed class Mesh(string name = "")
{
    Vertex[] _vertices = [];
    int[] _triangles = [];
    int _vertexCount,
        _indexCount;
    Bounds? _bounds;
    Bounds[]? _boneBounds;
    MeshSimplifier? _simplifier;
    bool? _hasEmissiveVertices,
        _hasTexCoords;

    public string Name { get; } = name;

    /// <summary>Set for a mesh that is rewritten often: it is streamed to the GPU every frame.</summary>
    public bool IsDynamic { get; init; }

    public ReadOnlySpan<Vertex> Vertices => _vertices.AsSpan(0, _vertexCount);

    /// <summary>Three indices into <see cref="Vertices"/> per triangle.</summary>
    public ReadOnlySpan<int> Triangles => _triangles.AsSpan(0, _indexCount);

    /// <summary>Ranges of <see cref="Triangles"/>, one per material. Empty means a single submesh.</summary>
    public IReadOnlyList<SubMesh> SubMeshes { get; set; } = [];

    /// <summary>How many materials the mesh is drawn with: one for each submesh, or one if it has none.</summary>
    public int PartCount => Math.Max(1, SubMeshes.Count);

    /// <summary>Bone weights, one per vertex. Empty for an unskinned mesh.</summary>
    public BoneWeights[] Weights { get; set; } = [];

    /// <summary>Per bone, the matrix from mesh space to bone space in the rest pose.</summary>
    public Matrix4x4[] BindPoses { get; set; } = [];

    public IReadOnlyList<BlendShape> BlendShapes { get; set; } = [];

    /// <summary>Incremented whenever vertices or triangles are written.</summary>
    public int Version { get; private set; }

    /// <summary>Local bounds of the vertices. Set them if a shader moves vertices beyond; they are then never recomputed.</summary>
    public Bounds Bounds
    {
        get => _bounds ??= ComputeBounds();
        set
        {
            _bounds = value;
            HasCustomBounds = true;
        }
    }

    internal bool HasCustomBounds { get; private set; }

    /// <summary>Always false for a dynamic mesh, which isn't scanned.</summary>
    internal bool HasEmissiveVertices => _hasEmissiveVertices ??= !IsDynamic && AnyVertex(static vertex => vertex.IsEmissive);

    /// <summary>Whether any vertex has texture coordinates other than zero.</summary>
    internal bool HasTexCoords => _hasTexCoords ??= AnyVertex(static vertex => vertex.Uv != Vector2.Zero);

    /// <summary>Per bone, the bounds of the vertices that it influences, in bone space.</summary>
    internal Bounds[] BoneBounds => _boneBounds ??= ComputeBoneBounds();

    internal MeshSimplifier Simplifier => _simplifier ??= new MeshSimplifier(this);

    /// <summary>A submesh, or the whole mesh if it has none.</summary>
    public SubMesh Part(int index) => SubMeshes.Count == 0 ? new SubMesh(0, _indexCount) : SubMeshes[index];

    /// <summary>Sets the vertex count and returns the vertices for writing. Existing data is kept as far as it fits.</summary>
    public Span<Vertex> WriteVertices(int count)
    {
        Reserve(ref _vertices, count);
        _vertexCount = count;
        MarkChanged();
        return _vertices.AsSpan(0, count);
    }

    /// <summary>Sets the index count (three per triangle) and returns the indices for writing.</summary>
    public Span<int> WriteTriangles(int count)
    {
        Reserve(ref _triangles, count);
        _indexCount = count;
        MarkChanged();
        return _triangles.AsSpan(0, count);
    }

    public static Mesh Of(string name, ReadOnlySpan<Vertex> vertices, ReadOnlySpan<int> triangles)
    {
        var mesh = new Mesh(name);
        vertices.CopyTo(mesh.WriteVertices(vertices.Length));
        triangles.CopyTo(mesh.WriteTriangles(triangles.Length));
        return mesh;
    }

    /// <summary>Copies vertices and triangles. Weights, bind poses and blend shapes stay shared.</summary>
    public Mesh Copy(bool isDynamic = false, string? name = null)
    {
        var copy = new Mesh(name ?? Name)
        {
            IsDynamic = isDynamic,
            SubMeshes = [.. SubMeshes],
            Weights = Weights,
            BindPoses = BindPoses,
            BlendShapes = BlendShapes,
        };
        Vertices.CopyTo(copy.WriteVertices(_vertexCount));
        Triangles.CopyTo(copy.WriteTriangles(_indexCount));
        if (HasCustomBounds)
            copy.Bounds = Bounds;

        return copy;
    }

    public static Mesh Box(Vector3 size)
    {
        var vertices = new List<Vertex>();
        var triangles = new List<int>();
        ReadOnlySpan<Vector3> normals = [Vector3.UnitX, -Vector3.UnitX, Vector3.UnitY, -Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitZ];
        foreach (var normal in normals)
        {
            var side = new Vector3(normal.Y, normal.Z, normal.X);
            var other = Vector3.Cross(normal, side);
            var first = vertices.Count;
            foreach (var (a, b) in (ReadOnlySpan<(int, int)>)[(-1, -1), (1, -1), (1, 1), (-1, 1)])
                vertices.Add(new Vertex((normal + side * a + other * b) * size / 2, normal));

            triangles.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
        }

        return Of("Box", [.. vertices], [.. triangles]);
    }

    /// <summary>A quad of one metre that faces -Z, so it is visible to a camera looking along +Z.</summary>
    public static Mesh Quad()
    {
        Vertex VertexAt(float x, float y) => new(new Vector3(x - 0.5f, y - 0.5f, 0), -Vector3.UnitZ) { Uv = new Vector2(x, y) };
        return Of("Quad", [VertexAt(0, 0), VertexAt(0, 1), VertexAt(1, 1), VertexAt(1, 0)], [0, 1, 2, 0, 2, 3]);
    }

    /// <summary>
    /// A straight tube with round ends for <see cref="Surface.BEND"/>: radius 1, along +Z from 0 to 1, which is also its u. Beyond
    /// those ends Z is measured in radii. It has few enough vertices for tubes to be batched into one draw call.
    /// </summary>
    /// <param name="profile">The radius along the tube.</param>
    /// <param name="colors">The colour along the tube.</param>
    /// <param name="rings">Rings of vertices between the ends. The more there are, the finer are the bends it can show.</param>
    public static Mesh Tube(Shading shading = default, Curve? profile = null, Gradient? colors = null, int rings = 19)
    {
        const int SIDES = 10,
            CAP_RINGS = 3;
        var allRings = rings + 2 * CAP_RINGS;
        var vertices = new List<Vertex>();
        var triangles = new List<int>();
        for (var ring = 0; ring < allRings; ring++)
        {
            var along = Math.Clamp((ring - CAP_RINGS) / (rings - 1f), 0, 1);
            var capRing = ring - Math.Clamp(ring, CAP_RINGS, allRings - 1 - CAP_RINGS);
            var (lift, width) = MathF.SinCos(capRing * MathF.PI / (2 * CAP_RINGS));
            var radius = profile?.Evaluate(along) ?? 1;
            for (var side = 0; side < SIDES; side++)
            {
                var (y, x) = MathF.SinCos(side * MathF.Tau / SIDES);
                var normal = new Vector3(x * width, y * width, lift);
                var (index, next) = (vertices.Count, ring * SIDES + (side + 1) % SIDES);
                vertices.Add(
                    new Vertex(normal * radius + Vector3.UnitZ * along, normal, colors?.Evaluate(along) ?? Color.WHITE)
                    {
                        Shading = shading,
                        Uv = new(along, 1),
                    }
                );
                if (ring < allRings - 1)
                    triangles.AddRange([index, next, next + SIDES, index, next + SIDES, index + SIDES]);
            }
        }

        return Of("Tube", [.. vertices], [.. triangles]);
    }

    public override string ToString() => $"Mesh \"{Name}\"";

    static void Reserve<T>(ref T[] array, int count)
    {
        if (array.Length < count)
            Array.Resize(ref array, Math.Max(count, array.Length * 2));
    }

    void MarkChanged()
    {
        Version++;
        _hasEmissiveVertices = _hasTexCoords = null;
        _boneBounds = null;
        _simplifier = null;
        if (!HasCustomBounds)
            _bounds = null;
    }

    bool AnyVertex(Func<Vertex, bool> predicate)
    {
        foreach (ref readonly var vertex in Vertices)
        {
            if (predicate(vertex))
                return true;
        }

        return false;
    }

    internal void CollectBoneVertices(int bone, List<Vector3> into)
    {
        for (var i = 0; i < Weights.Length; i++)
        {
            if (Weights[i].Moves(bone))
                into.Add(Vector3.Transform(_vertices[i].Position, BindPoses[bone]));
        }
    }

    Bounds[] ComputeBoneBounds()
    {
        var bounds = new Bounds[BindPoses.Length];
        Array.Fill(bounds, Bounds.EMPTY);
        for (var i = 0; i < Weights.Length; i++)
        {
            var (weights, position) = (Weights[i], _vertices[i].Position);
            Add(weights.Bone0, weights.Weight0);
            Add(weights.Bone1, weights.Weight1);
            Add(weights.Bone2, weights.Weight2);
            Add(weights.Bone3, weights.Weight3);

            void Add(byte bone, byte weight)
            {
                if (weight > 0)
                    bounds[bone] = bounds[bone].Including(Vector3.Transform(position, BindPoses[bone]));
            }
        }

        return bounds;
    }

    Bounds ComputeBounds()
    {
        var bounds = Bounds.EMPTY;
        foreach (ref readonly var vertex in Vertices)
            bounds = bounds.Including(vertex.Position);

        return bounds;
    }
}

/// <summary>A range of a mesh's indices, drawn with one material.</summary>
public readonly record struct SubMesh(int First, int Count);

/// <summary>A morph target. Positions and normals are deltas, one per vertex.</summary>
public sealed record BlendShape(string Name, Vector3[] Positions, Vector3[] Normals)
{
    /// <summary>Indices of the vertices with a non-zero delta.</summary>
    internal int[] AffectedVertices { get; } =
    [.. Enumerable.Range(0, Positions.Length).Where(i => Positions[i] != Vector3.Zero || Normals[i] != Vector3.Zero)];

    /// <summary>How far any vertex is moved at most.</summary>
    internal float LargestOffset { get; } = Positions.Length == 0 ? 0 : Positions.Max(static offset => offset.Length());
}
