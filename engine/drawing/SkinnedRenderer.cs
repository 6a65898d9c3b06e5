namespace Engine;

/// <summary>Shows a mesh that bends with its bones and leans towards its blend shapes.</summary>
public sealed class SkinnedRenderer : Renderer
{
    float[] _shapes = [];
    Mesh? _leaning;
    bool _hasNewShapes;

    public Mesh? Mesh
    {
        get;
        set
        {
            field = value;
            _leaning = null;
            _hasNewShapes = true;
        }
    }

    /// <summary>In the order of the mesh's bind poses. Without any, the mesh stands where its object is.</summary>
    public IReadOnlyList<Transform> Bones { get; set; } = [];

    public override Bounds Bounds
    {
        get
        {
            if (!IsBent)
                return base.Bounds;

            var bounds = Bounds.EMPTY;
            for (var i = 0; i < Bones.Count; i++)
            {
                if (!Mesh!.BoneBounds[i].IsEmpty)
                    bounds = bounds.With(Mesh.BoneBounds[i].In(Bones[i].ToWorld));
            }

            return bounds;
        }
    }

    protected internal override Mesh? Shown
    {
        get
        {
            if (_hasNewShapes)
                Lean();

            return _leaning ?? Mesh;
        }
    }

    internal bool IsBent => Bones.Count > 0 && Mesh is { } mesh && mesh.Weights.Length > 0 && mesh.BindPoses.Length == Bones.Count;

    internal override IReadOnlyList<Transform> Movers => IsBent ? Bones : base.Movers;

    /// <summary>0 to 100. Names that the mesh doesn't have are ignored.</summary>
    public void SetShape(string name, float weight) => SetShape(FindShape(name), weight);

    public void SetShape(int shape, float weight)
    {
        if (shape < 0 || GetShape(shape) == weight)
            return;

        if (shape >= _shapes.Length)
            Array.Resize(ref _shapes, shape + 1);

        _shapes[shape] = weight;
        _hasNewShapes = true;
    }

    public float GetShape(string name) => GetShape(FindShape(name));

    public float GetShape(int shape) => shape >= 0 && shape < _shapes.Length ? _shapes[shape] : 0;

    /// <summary>The place of the shape in the mesh, or -1.</summary>
    public int FindShape(string name)
    {
        var shapes = Mesh?.BlendShapes ?? [];
        for (var i = 0; i < shapes.Count; i++)
        {
            if (shapes[i].Name == name)
                return i;
        }

        return -1;
    }

    /// <summary>The mesh as it is bent at this moment, in the space of the renderer's object: a stiff copy for ghosts and marks.</summary>
    public Mesh Bake()
    {
        var baked = new Mesh($"{Mesh?.Name} baked");
        if (Shown is not { } mesh)
            return baked;

        mesh.Triangles.CopyTo(baked.WriteTriangles(mesh.Triangles.Length));
        baked.Parts = mesh.Parts;
        var vertices = baked.WriteVertices(mesh.Vertices.Length);
        mesh.Vertices.CopyTo(vertices);
        if (!IsBent)
            return baked;

        Matrix4x4.Invert(Transform.ToWorld, out var toObject);
        var bones = new Matrix4x4[Bones.Count];
        for (var i = 0; i < bones.Length; i++)
            bones[i] = PlaceOf(i) * toObject;

        for (var i = 0; i < vertices.Length; i++)
        {
            var weights = mesh.Weights[i];
            var bent = bones[weights.Bone0] * (weights.Weight0 / 255f) + bones[weights.Bone1] * (weights.Weight1 / 255f)
                + bones[weights.Bone2] * (weights.Weight2 / 255f) + bones[weights.Bone3] * (weights.Weight3 / 255f);
            vertices[i].Position = Vector3.Transform(vertices[i].Position, bent);
            vertices[i].Normal = Vector3.TransformNormal(vertices[i].Normal, bent).Direction();
        }

        return baked;
    }

    internal override Matrix4x4 PlaceOf(int mover) => IsBent ? Mesh!.BindPoses[mover] * Bones[mover].ToWorld : base.PlaceOf(mover);

    /// <summary>
    /// Here and not on the graphics card: faces move a few hundred corners, and only while they blink or talk.
    /// </summary>
    void Lean()
    {
        _hasNewShapes = false;
        if (Mesh is not { BlendShapes.Count: > 0 } mesh || (_leaning is null && Array.TrueForAll(_shapes, static weight => weight == 0)))
            return;

        _leaning ??= mesh.Copy(isDynamic: true);
        var vertices = _leaning.WriteVertices(mesh.Vertices.Length);
        foreach (var shape in mesh.BlendShapes)
        {
            foreach (var corner in shape.Corners)
                vertices[corner] = mesh.Vertices[corner];
        }

        for (var i = 0; i < Math.Min(_shapes.Length, mesh.BlendShapes.Count); i++)
        {
            var (shape, weight) = (mesh.BlendShapes[i], _shapes[i] / 100);
            if (weight == 0)
                continue;

            foreach (var corner in shape.Corners)
            {
                vertices[corner].Position += shape.Positions[corner] * weight;
                vertices[corner].Normal = (vertices[corner].Normal + shape.Normals[corner] * weight).Direction();
            }
        }
    }
}
