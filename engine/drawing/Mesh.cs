namespace Engine;

/// <summary>
/// Triangles with what their corners look like. A front side is the one that cross(b - a, c - a) points to.
/// Meshes of models are shared by all who show them: <see cref="Copy"/> one before changing it.
/// </summary>
public sealed class Mesh(string name = "")
{
    Vertex[] _vertices = [];
    int[] _triangles = [];
    int _vertexCount, _indexCount;
    Bounds? _bounds;
    Bounds[]? _boneBounds;
    bool? _hasEmissiveVertices;

    public string Name { get; } = name;

    /// <summary>Set it for what is rewritten often: the card then expects new data all the time.</summary>
    public bool IsDynamic { get; init; }

    public ReadOnlySpan<Vertex> Vertices => _vertices.AsSpan(0, _vertexCount);

    /// <summary>Three places in <see cref="Vertices"/> for every triangle.</summary>
    public ReadOnlySpan<int> Triangles => _triangles.AsSpan(0, _indexCount);

    /// <summary>Where each part begins in <see cref="Triangles"/>, for renderers with a material for every part. Empty: one part.</summary>
    public IReadOnlyList<SubMesh> SubMeshes { get; set; } = [];

    /// <summary>As many as vertices, or none.</summary>
    public BoneWeights[] Weights { get; set; } = [];

    /// <summary>For every bone the way from the mesh's space to the bone's, at rest.</summary>
    public Matrix4x4[] BindPoses { get; set; } = [];

    public IReadOnlyList<BlendShape> BlendShapes { get; set; } = [];

    /// <summary>Grows with every change.</summary>
    public int Version { get; private set; }

    /// <summary>Around all vertices. Set it where a shader bends the mesh beyond them; it then stays until set to null.</summary>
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

    /// <summary>Whether some of its corners glow by themselves. Not asked of dynamic meshes.</summary>
    internal bool HasEmissiveVertices => _hasEmissiveVertices ??= !IsDynamic && AnyVertexIsEmissive();

    /// <summary>For every bone the room of the vertices that it moves, in its own space.</summary>
    internal Bounds[] BoneBounds => _boneBounds ??= ComputeBoneBounds();

    /// <summary>Room for this many vertices to write into; what stood there before stays as far as it fits.</summary>
    public Span<Vertex> WriteVertices(int count)
    {
        Reserve(ref _vertices, count);
        _vertexCount = count;
        MarkChanged();
        return _vertices.AsSpan(0, count);
    }

    /// <summary>Room for this many indices, three for every triangle.</summary>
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

    /// <summary>One of your own, to change as you like.</summary>
    public Mesh Copy(bool isDynamic = false)
    {
        var copy = new Mesh(Name) { IsDynamic = isDynamic, SubMeshes = [.. SubMeshes], Weights = Weights, BindPoses = BindPoses, BlendShapes = BlendShapes };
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
        foreach (var normal in (ReadOnlySpan<Vector3>)[Vector3.UnitX, -Vector3.UnitX, Vector3.UnitY, -Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitZ])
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

    /// <summary>A square of one metre that faces -Z, to the eye of who looks along +Z.</summary>
    public static Mesh Quad()
    {
        Vertex VertexAt(float x, float y) => new(new Vector3(x - 0.5f, y - 0.5f, 0), -Vector3.UnitZ) { Uv = new Vector2(x, y) };
        return Of("Quad", [VertexAt(0, 0), VertexAt(0, 1), VertexAt(1, 1), VertexAt(1, 0)], [0, 1, 2, 0, 2, 3]);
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
        _hasEmissiveVertices = null;
        _boneBounds = null;
        if (!HasCustomBounds)
            _bounds = null;
    }

    bool AnyVertexIsEmissive()
    {
        foreach (ref readonly var vertex in Vertices)
        {
            if (vertex.IsEmissive)
                return true;
        }

        return false;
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

/// <summary>A run of indices that is drawn with one material.</summary>
public readonly record struct SubMesh(int First, int Count);

/// <summary>A shape that a mesh can lean towards. Positions and normals are differences, one for every vertex.</summary>
public sealed record BlendShape(string Name, Vector3[] Positions, Vector3[] Normals)
{
    /// <summary>The vertices that it moves at all.</summary>
    internal int[] AffectedVertices { get; } = [.. Enumerable.Range(0, Positions.Length).Where(i => Positions[i] != Vector3.Zero || Normals[i] != Vector3.Zero)];
}
