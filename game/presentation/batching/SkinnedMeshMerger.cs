/// <summary>Joins skinned meshes that share a skeleton. It works from their bind poses, so the skeleton may be in any pose.</summary>
internal sealed class SkinnedMeshMerger(int boneCount)
{
    readonly List<Vertex> _vertices = [];
    readonly List<BoneWeights> _weights = [];
    readonly List<int> _triangles = [];
    readonly List<SubMesh> _subMeshes = [];
    /// <summary>
    /// Kept until Build, because a merged shape needs the final vertex count, which isn't known
    /// before the last Add.
    /// </summary>
    readonly List<(BlendShape Shape, int FirstVertex, Matrix4x4 ToMerged)> _shapes = [];
    /// <summary>
    /// Indexed by merged bone. Null means that no piece has brought the bone yet.
    /// </summary>
    readonly Matrix4x4?[] _bindPoses = new Matrix4x4?[boneCount];

    public bool IsEmpty => _vertices.Count == 0;

    /// <param name="mesh">Null adds only empty sub-meshes, which keeps later ones in line with their materials.</param>
    /// <param name="boneMap">For each bone of the mesh, its index in the merged mesh.</param>
    public void Add(Mesh? mesh, int[] boneMap, int materialCount)
    {
        for (var i = 0; i < materialCount; i++)
        {
            // A material beyond the mesh's parts gets an empty range. The offset is the index
            // count before this piece's triangles are appended: with 300 indices present, a part
            // starting at 60 starts at 360.
            var range = mesh is not null && i < mesh.PartCount ? mesh.Part(i) : default;
            _subMeshes.Add(range with { First = _triangles.Count + range.First });
        }

        if (mesh is null)
            return;

        var (first, toMerged) = (_vertices.Count, AddBindPoses(mesh, boneMap));
        foreach (var vertex in mesh.Vertices)
            _vertices.Add(
                vertex with
                {
                    Position = Vector3.Transform(vertex.Position, toMerged),
                    Normal = Vector3.TransformNormal(vertex.Normal, toMerged).Normalized(),
                }
            );

        // Indices count from the piece's own first vertex, so with 100 vertices already merged, 5
        // becomes 105.
        foreach (var index in mesh.Triangles)
            _triangles.Add(first + index);

        // One entry per vertex, in the same order as the vertices added above.
        _weights.AddRange(
            mesh.Weights.Select(skin => new BoneWeights(
                (byte)boneMap[skin.Bone0],
                (byte)boneMap[skin.Bone1],
                (byte)boneMap[skin.Bone2],
                (byte)boneMap[skin.Bone3],
                skin.Weight0,
                skin.Weight1,
                skin.Weight2,
                skin.Weight3
            ))
        );
        _shapes.AddRange(mesh.BlendShapes.Select(shape => (shape, first, toMerged)));
    }

    public Mesh Build(string name, bool useSubMeshes)
    {
        var mesh = Mesh.Of(name, [.. _vertices], [.. _triangles]);
        mesh.SubMeshes = useSubMeshes ? _subMeshes : [];
        mesh.Weights = [.. _weights];
        // Bones that no piece brought get the identity, which keeps the array in line with the
        // bone indices.
        mesh.BindPoses = [.. _bindPoses.Select(pose => pose ?? Matrix4x4.Identity)];
        // Shapes of the same name in several pieces become one.
        mesh.BlendShapes = [.. _shapes.Select(part => part.Shape.Name).Distinct().Select(MergeShape)];
        return mesh;
    }

    /// <summary>Returns the matrix from the piece's mesh space to the merged one, taken from a bone that both have.</summary>
    Matrix4x4 AddBindPoses(Mesh mesh, int[] boneMap)
    {
        // The first piece finds no shared bone, so its mesh space becomes the merged one. A later
        // piece without a shared bone is also taken over unchanged.
        var shared = Array.FindIndex(boneMap, bone => _bindPoses[bone] is not null);
        // Goes from piece space to the shared bone, then from that bone to merged space.
        var toMerged = shared < 0 ? Matrix4x4.Identity : mesh.BindPoses[shared] * Inverse(_bindPoses[boneMap[shared]]!.Value);
        // The first piece to bring a bone decides its pose. The inverse leads from merged space
        // back to the piece, where its own bind pose applies.
        for (var i = 0; i < boneMap.Length; i++)
            _bindPoses[boneMap[i]] ??= Inverse(toMerged) * mesh.BindPoses[i];

        return toMerged;
    }

    BlendShape MergeShape(string name)
    {
        // Vertices of pieces without this shape keep zero offsets, so it doesn't move them.
        var (positions, normals) = (new Vector3[_vertices.Count], new Vector3[_vertices.Count]);
        foreach (var (shape, first, toMerged) in _shapes.Where(part => part.Shape.Name == name))
        {
            for (var i = 0; i < shape.Positions.Length; i++)
            {
                // Offsets are directions, so the matrix's translation must not apply.
                positions[first + i] = Vector3.TransformNormal(shape.Positions[i], toMerged);
                // Takes only the direction from the matrix and restores the offset's own length.
                normals[first + i] = Vector3.TransformNormal(shape.Normals[i], toMerged).Normalized() * shape.Normals[i].Length();
            }
        }

        return new BlendShape(name, positions, normals);
    }

    static Matrix4x4 Inverse(Matrix4x4 matrix) => Matrix4x4.Invert(matrix, out var inverse) ? inverse : Matrix4x4.Identity;
}
