namespace Engine;

/// <summary>Renders a mesh deformed by bones and blend shapes.</summary>
public sealed class SkinnedRenderer : Renderer
{
    float[] _shapeWeights = [];
    Mesh? _morphedMesh;
    bool _areShapesDirty;

    public SkinnedRenderer() => MinApparentDetail = MODEL_DETAIL;

    public Mesh? Mesh
    {
        get;
        set
        {
            field = value;
            _morphedMesh = null;
            _areShapesDirty = true;
        }
    }

    /// <summary>
    /// The bones, in the order of the mesh's bind poses. With none, the mesh is drawn unskinned at the object's transform.
    /// </summary>
    public IReadOnlyList<Transform> Bones { get; set; } = [];

    public override Bounds Bounds
    {
        get
        {
            if (!IsSkinned)
                return base.Bounds;

            var bounds = Bounds.EMPTY;
            for (var i = 0; i < Bones.Count; i++)
            {
                if (!Mesh!.BoneBounds[i].IsEmpty)
                    bounds = bounds.Including(Mesh.BoneBounds[i].Transformed(Bones[i].ToWorld));
            }

            return bounds;
        }
    }

    protected internal override Mesh? CurrentMesh
    {
        get
        {
            if (_areShapesDirty)
                ApplyBlendShapes();

            return _morphedMesh ?? Mesh;
        }
    }

    /// <summary>How far the present blend shapes move any vertex at most, in the mesh's units.</summary>
    internal float MorphSize { get; private set; }

    internal bool IsSkinned => Bones.Count > 0 && Mesh is { } mesh && mesh.Weights.Length > 0 && mesh.BindPoses.Length == Bones.Count;

    internal override IReadOnlyList<Transform> PoseTransforms => IsSkinned ? Bones : base.PoseTransforms;

    /// <summary>Sets a blend shape's weight, 0 to 100. Unknown names are ignored.</summary>
    public void SetBlendShape(string name, float weight) => SetBlendShape(FindBlendShape(name), weight);

    public void SetBlendShape(int shape, float weight)
    {
        if (shape < 0 || GetBlendShape(shape) == weight)
            return;

        if (shape >= _shapeWeights.Length)
            Array.Resize(ref _shapeWeights, shape + 1);

        _shapeWeights[shape] = weight;
        _areShapesDirty = true;
    }

    public float GetBlendShape(string name) => GetBlendShape(FindBlendShape(name));

    public float GetBlendShape(int shape) => shape >= 0 && shape < _shapeWeights.Length ? _shapeWeights[shape] : 0;

    /// <summary>The blend shape's index in the mesh, or -1.</summary>
    public int FindBlendShape(string name)
    {
        var shapes = Mesh?.BlendShapes ?? [];
        for (var i = 0; i < shapes.Count; i++)
        {
            if (shapes[i].Name == name)
                return i;
        }

        return -1;
    }

    /// <summary>The bounds of the vertices that a bone moves, in that bone's space. Empty if it moves none.</summary>
    public Bounds GetBoneBounds(Transform bone)
    {
        for (var i = 0; i < Bones.Count; i++)
        {
            if (Bones[i] == bone && IsSkinned)
                return Mesh!.BoneBounds[i];
        }

        return Bounds.EMPTY;
    }

    /// <summary>Appends the vertices that a bone moves, in that bone's space.</summary>
    public void CollectBoneVertices(Transform bone, List<Vector3> into)
    {
        for (var i = 0; i < Bones.Count; i++)
        {
            if (Bones[i] == bone && IsSkinned)
                Mesh!.CollectBoneVertices(i, into);
        }
    }

    /// <summary>A static copy of the mesh in its current pose, in the object's local space. For ghosts and markers.</summary>
    public Mesh Bake()
    {
        var baked = new Mesh($"{Mesh?.Name} baked");
        if (CurrentMesh is not { } mesh)
            return baked;

        mesh.Triangles.CopyTo(baked.WriteTriangles(mesh.Triangles.Length));
        baked.SubMeshes = mesh.SubMeshes;
        var vertices = baked.WriteVertices(mesh.Vertices.Length);
        mesh.Vertices.CopyTo(vertices);
        if (!IsSkinned)
            return baked;

        var toObject = Transform.ToLocal;
        var bones = new Matrix4x4[Bones.Count];
        for (var i = 0; i < bones.Length; i++)
            bones[i] = GetPoseMatrix(i) * toObject;

        for (var i = 0; i < vertices.Length; i++)
        {
            var weights = mesh.Weights[i];
            var skinMatrix =
                bones[weights.Bone0] * (weights.Weight0 / 255f)
                + bones[weights.Bone1] * (weights.Weight1 / 255f)
                + bones[weights.Bone2] * (weights.Weight2 / 255f)
                + bones[weights.Bone3] * (weights.Weight3 / 255f);
            vertices[i].Position = Vector3.Transform(vertices[i].Position, skinMatrix);
            vertices[i].Normal = Vector3.TransformNormal(vertices[i].Normal, skinMatrix).Normalized();
        }

        return baked;
    }

    internal override Matrix4x4 GetPoseMatrix(int index) =>
        IsSkinned ? Mesh!.BindPoses[index] * Bones[index].ToWorld : base.GetPoseMatrix(index);

    /// <summary>
    /// Blend shapes are applied on the CPU: faces move only a few hundred vertices, and only while they blink or talk.
    /// </summary>
    void ApplyBlendShapes()
    {
        (_areShapesDirty, MorphSize) = (false, 0);
        if (
            Mesh is not { BlendShapes.Count: > 0 } mesh
            || (_morphedMesh is null && Array.TrueForAll(_shapeWeights, static weight => weight == 0))
        )
            return;

        _morphedMesh ??= mesh.Copy(isDynamic: true);
        var vertices = _morphedMesh.WriteVertices(mesh.Vertices.Length);
        foreach (var shape in mesh.BlendShapes)
        {
            foreach (var index in shape.AffectedVertices)
                vertices[index] = mesh.Vertices[index];
        }

        for (var i = 0; i < Math.Min(_shapeWeights.Length, mesh.BlendShapes.Count); i++)
        {
            var (shape, weight) = (mesh.BlendShapes[i], _shapeWeights[i] / 100);
            if (weight == 0)
                continue;

            MorphSize += Math.Abs(weight) * shape.LargestOffset;
            foreach (var index in shape.AffectedVertices)
            {
                vertices[index].Position += shape.Positions[index] * weight;
                vertices[index].Normal = (vertices[index].Normal + shape.Normals[index] * weight).Normalized();
            }
        }
    }
}
