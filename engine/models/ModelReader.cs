using System.Text.Json;

namespace Engine;

/// <summary>
/// Turns a .glb file into model nodes. The colours and shading of a node's materials are written into its vertices, so that
/// they share a draw call; opaque sub-meshes come first.
/// </summary>
internal sealed class ModelReader
{
    const string COLLIDER_PREFIX = "col_";

    /// <summary>Nodes are walked by recursion, here and in every scene, so a longer chain could overflow the stack.</summary>
    const int MAX_DEPTH = 100;

    readonly GlbFile _file;
    readonly JsonElement[] _nodes,
        _meshes,
        _skins;
    readonly Surface[] _surfaces;
    readonly ModelNode[] _modelNodes;
    readonly Func<string, ModelNode>? _standInFor;

    ModelReader(GlbFile file, Func<string, ModelNode>? standInFor)
    {
        (_file, _standInFor) = (file, standInFor);
        _nodes = [.. file.All("nodes")];
        _meshes = [.. file.All("meshes")];
        _skins = [.. file.All("skins")];
        _surfaces = [.. file.All("materials").Select(ReadSurface)];
        _modelNodes = new ModelNode[_nodes.Length];
    }

    /// <param name="standInFor">
    /// By a node's name, gives one whose mesh and collider replace those that can't be read. Without it, one such node spoils the model.
    /// </param>
    public static IReadOnlyList<ModelNode> Read(GlbFile file, Func<string, ModelNode>? standInFor = null) =>
        new ModelReader(file, standInFor).Read();

    IReadOnlyList<ModelNode> Read()
    {
        for (var i = 0; i < _nodes.Length; i++)
            _modelNodes[i] = Read(_nodes[i]);

        // A second parent is refused, and so is a child that is listed twice. Hence no node can be
        // reached from the roots in two ways, and Count meets it once.
        var hasParent = new bool[_nodes.Length];
        for (var i = 0; i < _nodes.Length; i++)
        {
            if (_nodes[i].TryGetProperty("children", out var children))
            {
                _modelNodes[i].Children = [.. children.EnumerateArray().Select(child => _modelNodes[child.GetInt32()])];
                foreach (var child in children.EnumerateArray())
                {
                    if (hasParent[child.GetInt32()])
                        throw new AssetException($"its node {_modelNodes[child.GetInt32()]} has two parents");

                    hasParent[child.GetInt32()] = true;
                }
            }

            // The joints belong to the bind poses of the file's own mesh, so a box that replaces
            // it gets no bones.
            if (_nodes[i].TryGetProperty("skin", out var skin) && !Placeholders.IsBox(_modelNodes[i].Mesh))
                _modelNodes[i].Bones =
                [
                    .. _skins[skin.GetInt32()].GetProperty("joints").EnumerateArray().Select(joint => _modelNodes[joint.GetInt32()]),
                ];
        }

        var roots = _modelNodes.Where((_, i) => !hasParent[i]).ToList();
        // Nodes on a cycle all have a parent, so none of them is a root or can be reached from
        // one. If nodes 1 and 2 of three are each other's children, only node 0 is counted, and 1
        // differs from 3.
        return Count(roots, depth: 0) == _modelNodes.Length ? roots : throw new AssetException("some of its nodes are their own ancestors");

        // The depth is checked for a leaf's empty list of children too. A chain of 100 nodes
        // passes, as its last call has depth 100, and one of 101 throws.
        static int Count(IReadOnlyList<ModelNode> nodes, int depth) =>
            depth <= MAX_DEPTH
                ? nodes.Sum(node => 1 + Count(node.Children, depth + 1))
                : throw new AssetException($"its nodes are nested more than {MAX_DEPTH} deep");
    }

    ModelNode Read(JsonElement node)
    {
        var name = GlbFile.NameOf(node);
        // Copied, since they would keep the whole file in memory.
        var extras =
            node.TryGetProperty("extras", out var json) && json.ValueKind == JsonValueKind.Object
                ? json.EnumerateObject().ToDictionary(extra => extra.Name, extra => extra.Value.Clone())
                : [];
        var hasMesh = node.TryGetProperty("mesh", out var mesh);
        // The prefix keeps a mesh from being drawn, but not from being a collider. Without it, a
        // mesh with a "collider" property is both.
        var isDrawn = hasMesh && !name.StartsWith(COLLIDER_PREFIX, StringComparison.Ordinal);
        var materials = new List<ModelMaterial>();
        var shape = isDrawn ? ReadPiece(() => ReadMesh(_meshes[mesh.GetInt32()], node, materials)) : null;
        var isSolid = extras.TryGetValue("collider", out var kind) && hasMesh;
        var collider = isSolid ? ReadPiece(() => ReadCollider(_meshes[mesh.GetInt32()], kind.GetString()!, extras)) : null;
        var standIn = (isDrawn && shape is null) || (isSolid && collider is null) ? _standInFor!(name) : null;
        return new ModelNode(name)
        {
            Position = node.TryGetProperty("translation", out var position) ? GlbFile.ToLeftHanded(GlbFile.Floats(position)) : Vector3.Zero,
            Rotation = node.TryGetProperty("rotation", out var rotation)
                ? GlbFile.ToLeftHandedRotation(GlbFile.Floats(rotation))
                : Quaternion.Identity,
            Scale = node.TryGetProperty("scale", out var scale) ? new Vector3(GlbFile.Floats(scale)) : Vector3.One,
            Extras = extras,
            Mesh = isDrawn ? shape ?? standIn!.Mesh : null,
            Materials = isDrawn && shape is null ? standIn!.Materials : materials,
            Collider = isSolid ? collider ?? standIn!.Collider : null,
        };
    }

    /// <summary>Returns null if the piece can't be read, and something stands in for it.</summary>
    T? ReadPiece<T>(Func<T> read)
        where T : class
    {
        try
        {
            return read();
        }
        catch (Exception exception) when (_standInFor is not null && Model.IsDamage(exception))
        {
            return null;
        }
    }

    Mesh ReadMesh(JsonElement json, JsonElement node, List<ModelMaterial> materials)
    {
        var mesh = new Mesh(GlbFile.NameOf(json));
        var vertices = new List<Vertex>();
        var weights = new List<BoneWeights>();
        var batches = new List<(ModelMaterial Material, List<int> Triangles)>();
        var shapes = GlbFile
            .ShapeNames(json)
            .Select(shape => (Name: shape, Positions: new List<Vector3>(), Normals: new List<Vector3>()))
            .ToList();

        foreach (var primitive in json.GetProperty("primitives").EnumerateArray())
        {
            // All primitives share one list of vertices, while their indices start from 0 each.
            // This is the offset between the two.
            var first = vertices.Count;
            var surface = primitive.TryGetProperty("material", out var material) ? _surfaces[material.GetInt32()] : Surface.Plain;
            ReadVertices(primitive, surface, vertices, weights);
            batches.Add((surface.Material, []));
            ReadTriangles(primitive, first, vertices.Count, batches[^1].Triangles);
            if (primitive.TryGetProperty("targets", out var targets))
            {
                // Targets have no names of their own and are matched to the mesh's by order; those
                // beyond the last name are dropped. A target without positions or normals adds
                // zeros for each vertex, which keeps the next primitive's in step.
                foreach (var (target, shape) in targets.EnumerateArray().Zip(shapes))
                {
                    shape.Positions.AddRange(ReadVectors(target, "POSITION", vertices.Count - first));
                    shape.Normals.AddRange(ReadVectors(target, "NORMAL", vertices.Count - first));
                }
            }
        }

        vertices.CopyTo(mesh.WriteVertices(vertices.Count));
        materials.AddRange(WriteSubMeshes(mesh, batches));
        mesh.BlendShapes = [.. shapes.Select(shape => new BlendShape(shape.Name, [.. shape.Positions], [.. shape.Normals]))];
        // Weights are kept only if the node has a skin. Bind pose i belongs to joint i, so their
        // numbers have to be equal.
        if (node.TryGetProperty("skin", out var skin))
        {
            mesh.Weights = [.. weights];
            mesh.BindPoses = ReadBindPoses(_skins[skin.GetInt32()]);
            if (mesh.BindPoses.Length != _skins[skin.GetInt32()].GetProperty("joints").GetArrayLength())
                throw new AssetException($"its mesh {mesh.Name} has {mesh.BindPoses.Length} bones, and its skin another number");
        }

        return IsConsistent(mesh) ? mesh : throw new AssetException($"the bones or shapes of its mesh {mesh.Name} don't fit the vertices");
    }

    /// <summary>Writes one sub-mesh for each distinct material, and returns those materials.</summary>
    static List<ModelMaterial> WriteSubMeshes(Mesh mesh, List<(ModelMaterial Material, List<int> Triangles)> batches)
    {
        var triangles = new List<int>(batches.Sum(batch => batch.Triangles.Count));
        var subMeshes = new List<SubMesh>();
        var materials = new List<ModelMaterial>();
        // Colours are in the vertices, so batches that differ only in them have the same key and
        // merge. False sorts before true, which puts opaque groups first. Opaque batches of 3 and
        // 6 indices around a transparent one of 9 give the sub-meshes (0, 9) and (9, 9). The
        // returned materials have the same order.
        foreach (var group in batches.GroupBy(batch => batch.Material.Key).OrderBy(group => group.Key.IsTransparent))
        {
            var first = triangles.Count;
            foreach (var batch in group)
                triangles.AddRange(batch.Triangles);

            subMeshes.Add(new SubMesh(first, triangles.Count - first));
            materials.Add(group.First().Material);
        }

        triangles.CopyTo(mesh.WriteTriangles(triangles.Count));
        mesh.SubMeshes = subMeshes;
        return materials;
    }

    /// <summary>
    /// Weights must cover either no vertex or all of them: if a skinned primitive of 100 vertices
    /// is merged with one of 50 that has no weights, the mesh is refused. The highest bone index of
    /// a vertex must lie below the number of bind poses.
    /// </summary>
    static bool IsConsistent(Mesh mesh)
    {
        var (vertices, bones) = (mesh.Vertices.Length, mesh.BindPoses.Length);
        return mesh.BlendShapes.All(shape => shape.Positions.Length <= vertices)
            && (mesh.Weights.Length == 0 || mesh.Weights.Length == vertices)
            && Array.TrueForAll(mesh.Weights, weights =>
                Math.Max(Math.Max(weights.Bone0, weights.Bone1), Math.Max(weights.Bone2, weights.Bone3)) < bones
            );
    }

    void ReadVertices(JsonElement primitive, Surface surface, List<Vertex> vertices, List<BoneWeights> weights)
    {
        var attributes = primitive.GetProperty("attributes");
        var positions = _file.ReadFloats(attributes.GetProperty("POSITION").GetInt32(), 3);
        var normals = attributes.TryGetProperty("NORMAL", out var normal)
            ? _file.ReadFloats(normal.GetInt32(), 3)
            : new float[positions.Length];
        var shades = attributes.TryGetProperty("_SHADE", out var shade) ? _file.ReadFloats(shade.GetInt32(), 4) : null;
        var uvs = attributes.TryGetProperty("TEXCOORD_0", out var uv) ? _file.ReadFloats(uv.GetInt32(), 2) : null;
        // Colour and shading are the same for the whole primitive, so they are set once. The loop
        // overwrites what differs between vertices, and throws if another attribute has fewer rows
        // than the positions.
        var vertex = new Vertex(default, default, surface.Color) { Shading = surface.Shading };
        vertices.EnsureCapacity(vertices.Count + positions.Length / 3);
        for (var i = 0; i < positions.Length / 3; i++)
        {
            vertex.Position = GlbFile.ToLeftHanded(positions.AsSpan(i * 3, 3));
            vertex.Normal = GlbFile.ToLeftHanded(normals.AsSpan(i * 3, 3));
            if (shades is not null)
                vertex.BakedLight = DecodeShade(new Vector4(shades.AsSpan(i * 4, 4)));
            if (uvs is not null)
                vertex.Uv = new Vector2(uvs.AsSpan(i * 2, 2));

            vertices.Add(vertex);
        }

        // A primitive with only one of the two adds no weights; IsConsistent then decides whether
        // the mesh can do without.
        if (!attributes.TryGetProperty("JOINTS_0", out var joint) || !attributes.TryGetProperty("WEIGHTS_0", out var weight))
            return;

        // Joints are indices and are read as stored, four to a vertex. Weights go through
        // ReadFloats, which decodes normalised integers, such as a byte of 255 to 1.
        var joints = _file.ReadInts(joint.GetInt32());
        var jointWeights = _file.ReadFloats(weight.GetInt32(), 4);
        for (var i = 0; i < joints.Length; i += 4)
            weights.Add(BoneWeights.Of(joints.AsSpan(i, 4), jointWeights.AsSpan(i, 4)));
    }

    void ReadTriangles(JsonElement primitive, int first, int end, List<int> triangles)
    {
        var indices = _file.ReadInts(primitive.GetProperty("indices").GetInt32());
        // Checked before the offset is added, because afterwards an index that is too high could
        // hit a vertex of another primitive.
        if (Array.Exists(indices, index => index < 0 || index >= end - first))
            throw new AssetException("it has triangles with vertex indices out of range");

        triangles.EnsureCapacity(triangles.Count + indices.Length);
        // Negating Z turns triangles inside out, so the last two corners are swapped: with first =
        // 100, the indices 0, 1, 2 become 100, 102, 101. One or two indices left over at the end
        // are ignored.
        for (var i = 0; i + 2 < indices.Length; i += 3)
        {
            triangles.Add(first + indices[i]);
            triangles.Add(first + indices[i + 2]);
            triangles.Add(first + indices[i + 1]);
        }
    }

    Matrix4x4[] ReadBindPoses(JsonElement skin)
    {
        var numbers = _file.ReadFloats(skin.GetProperty("inverseBindMatrices").GetInt32(), 16);
        var poses = new Matrix4x4[numbers.Length / 16];
        for (var i = 0; i < poses.Length; i++)
        {
            var m = numbers.AsSpan(i * 16, 16);
            // Mirrors the transform on both sides: numbers that have Z as either their row or
            // their column change sign, and m[10], which has it as both, keeps its own. glTF
            // stores columns, which are the rows of a Matrix4x4, so the order stays. The last
            // column is written as that of an affine matrix.
            poses[i] = new Matrix4x4(m[0], m[1], -m[2], 0, m[4], m[5], -m[6], 0, -m[8], -m[9], m[10], 0, m[12], m[13], -m[14], 1);
        }

        return poses;
    }

    ModelCollider ReadCollider(JsonElement json, string kind, Dictionary<string, JsonElement> extras)
    {
        var shape = Enum.TryParse<ColliderShape>(kind, ignoreCase: true, out var known)
            ? known
            : throw new AssetException($"it has a collider of an unknown kind ({kind})");
        var points = new List<Vector3>();
        var triangles = new List<int>();
        foreach (var primitive in json.GetProperty("primitives").EnumerateArray())
        {
            var first = points.Count;
            // A primitive without positions adds no points, and ReadTriangles then refuses any
            // index it has.
            points.AddRange(ReadVectors(primitive.GetProperty("attributes"), "POSITION", 0));
            ReadTriangles(primitive, first, points.Count, triangles);
        }

        if (points.Count == 0)
            throw new AssetException("it has a collider without vertices");

        var bounds = points.Aggregate(Bounds.EMPTY, static (sum, point) => sum.Including(point));
        var surface = extras.TryGetValue("surface", out var surfaceProperty) ? surfaceProperty.GetString()! : "Generic";
        return new ModelCollider(shape, bounds, [.. points], [.. triangles], surface);
    }

    IEnumerable<Vector3> ReadVectors(JsonElement attributes, string name, int countIfMissing)
    {
        // Zeros leave a blend shape without effect on these vertices.
        if (!attributes.TryGetProperty(name, out var accessor))
            return new Vector3[countIfMissing];

        var numbers = _file.ReadFloats(accessor.GetInt32(), 3);
        return Enumerable.Range(0, numbers.Length / 3).Select(i => GlbFile.ToLeftHanded(numbers.AsSpan(i * 3, 3)));
    }

    /// <summary>
    /// The query is lazy, so damage shows only when it is enumerated; a caller that catches it has
    /// to do that inside its try.
    /// </summary>
    public static IEnumerable<ModelMaterial> ReadMaterials(GlbFile file) =>
        file.All("materials").Select(static material => ReadSurface(material).Material);

    static Surface ReadSurface(JsonElement material)
    {
        if (!material.TryGetProperty("extras", out var extras) || !extras.TryGetProperty("look", out var look))
            return Surface.Plain;

        var rgb = GlbFile.Floats(look.GetProperty("color"));
        var color = Color.FromLinear(new Vector4(rgb[0], rgb[1], rgb[2], Number("alpha", 1)));
        var shading = new Shading(Number("gloss"), Number("metal"), Number("emit"), Number("rim"), Number("flat") > 0, Number("glass") > 0);
        // Glass counts as transparent even at full alpha. This is part of the material's key, so
        // it splits sub-meshes, unlike the rest of the look.
        var isTransparent = color.A < 1 || shading.IsGlass;
        return new Surface(
            color,
            shading,
            new ModelMaterial(isTransparent, extras.TryGetProperty("shading", out var features) ? features : null)
        );

        float Number(string name, float otherwise = 0) => look.TryGetProperty(name, out var value) ? value.GetSingle() : otherwise;
    }

    /// <summary>Files hold the square root of the baked light, which keeps dark shades apart in 8 bits. Alpha is linear.</summary>
    static Vector4 DecodeShade(Vector4 root) => root * (root with { W = 1 });

    /// <summary>A glTF material, split into what goes into the vertices and what needs a draw call of its own.</summary>
    readonly record struct Surface(Color Color, Shading Shading, ModelMaterial Material)
    {
        /// <summary>
        /// Each call makes a new material, but their keys are equal, so WriteSubMeshes still merges
        /// them.
        /// </summary>
        public static Surface Plain => new(Color.WHITE, default, new ModelMaterial(isTransparent: false));
    }
}
