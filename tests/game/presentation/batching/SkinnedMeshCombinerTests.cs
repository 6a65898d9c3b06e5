/// <summary>
/// Merges the skinned pieces of a loaded character into one renderer and compares the result with
/// the pieces. Merge marks each piece with a CombinableSkinnedMesh and then adds the combiner,
/// whose results the tests read at once. Before that the tests rearrange, pose or alter _pieces,
/// whose order decides which piece is the base and in which order vertices and materials are
/// expected.
/// </summary>
public sealed class SkinnedMeshCombinerTests : IDisposable
{
    readonly Run _run = new();
    readonly SceneObject _model = Model.Load("cast/trainer").Place();
    readonly List<SkinnedRenderer> _pieces;

    public SkinnedMeshCombinerTests() => _pieces = _model.GetAllInChildren<SkinnedRenderer>();

    public void Dispose() => _run.Dispose();

    [Fact]
    public void Merged_in_any_pose_and_order_the_vertices_are_those_of_the_pieces()
    {
        // The face comes last, and the hat lists its bones in an order of its own.
        _model.Transform.SetPose(new Vector3(4, 1, 2), Rotations.Euler(0, 70, 0));
        // The list is rotated below to match the new order of siblings, because the vertices are
        // compared index by index.
        _pieces[0].Transform.SetSiblingIndex(_pieces[0].Transform.Parent!.Children.Count - 1);
        ReverseBones(_pieces[2]);
        _pieces.Add(_pieces[0]);
        _pieces.RemoveAt(0);
        Pose(20);
        var merged = new SceneObject("merged", _model.Transform).Add(new SkinnedRenderer());
        Merge(merged);

        // A pose other than the one merged in, so that offsets taken from that pose instead of the
        // bind pose would show.
        Pose(-35);
        foreach (var renderer in (SkinnedRenderer[])[merged, _pieces[^1]])
            renderer.SetBlendShape("talk", 100);

        var expected = _pieces.SelectMany(piece => piece.Bake().Vertices.ToArray()).ToList();
        var baker = new SceneObject("Still").Add(new SkinnedPoseBaker { _Renderer = merged });
        baker.BakeMesh();
        var actual = baker.Object.Get<MeshRenderer>()!.Mesh!.Vertices.ToArray();
        Assert.Equal(expected.Count, actual.Length);
        Assert.Equal(0, expected.Zip(actual).Max(pair => Vector3.Distance(pair.First.Position, pair.Second.Position)), 0.0001f);
        Assert.Equal([merged], _model.GetAllInChildren<SkinnedRenderer>());
        // The pieces share one material and skeleton here, so the result has one material, no
        // separate sub-meshes and no more bones than one piece.
        Assert.Equal((1, 0, _pieces[0].Bones.Count), (merged.Materials.Count, merged.Mesh!.SubMeshes.Count, merged.Bones.Count));
    }

    [Fact]
    public void A_piece_that_a_level_of_detail_lacks_keeps_its_sub_mesh_there_and_an_unknown_bone_follows_the_root()
    {
        var errors = new List<string>();
        Log.IsSilent = true;
        Log.Written.AddCallback(entry => errors.Add(entry.Text));
        // With a material of its own, this piece cannot share one sub-mesh with the others.
        _pieces[1].Material = new Material(Material.Opaque.Shader);
        _pieces[3].Bones = [.. _pieces[3].Bones.SkipLast(1), new SceneObject("tail").Transform];
        var materials = _pieces.ConvertAll(piece => piece.Material);
        var hatIndices = _pieces[2].Mesh!.Triangles.Length;

        var lod = Merge(_pieces[0], pieceWithMedium: _pieces[2]);

        var medium = Assert.Single(lod.MidDetail._renderers).Mesh;
        Assert.Equal("trainer_Medium", medium.Name);
        // Empty sub-meshes hold the places of the pieces without a medium mesh, so that sub-mesh 2
        // still goes with material 2.
        Assert.Equal([0, 0, hatIndices, 0], medium.SubMeshes.Select(subMesh => subMesh.Count));
        Assert.Equal(materials, _pieces[0].Materials);
        Assert.Empty(lod.LowDetail._renderers);
        Assert.Contains("tail", Assert.Single(errors));
    }

    static void ReverseBones(SkinnedRenderer piece)
    {
        var (mesh, last) = (piece.Mesh!.Copy(), piece.Bones.Count - 1);
        mesh.BindPoses = [.. Enumerable.Reverse(mesh.BindPoses)];
        // Moves each vertex from bone i to last - i, in step with the reversed bind poses and
        // bones. The full weight goes to Bone0, so the shape is preserved only for vertices that
        // hang on a single bone.
        mesh.Weights = [.. mesh.Weights.Select(skin => new BoneWeights((byte)(last - skin.Bone0), 0, 0, 0, 255, 0, 0, 0))];
        piece.Mesh = mesh;
        piece.Bones = [.. piece.Bones.Reverse()];
    }

    void Pose(float degrees)
    {
        foreach (var bone in _pieces[0].Bones)
            bone.SetLocalPose(new Vector3(0, degrees / 500, 0), Rotations.Euler(degrees, degrees / 2, 0));
    }

    VXLODSkinnedMeshObject Merge(SkinnedRenderer into, SkinnedRenderer? pieceWithMedium = null)
    {
        foreach (var piece in _pieces)
            piece.Object.Add(
                new CombinableSkinnedMesh
                {
                    _Renderer = piece,
                    _baseMesh = piece == _pieces[0],
                    _LODMeshes = new(piece.Mesh, piece == pieceWithMedium ? piece.Mesh : null),
                }
            );

        var lod = _model.Add(new VXLODSkinnedMeshObject());
        // Added last, since it needs the marked pieces and the detail object.
        _model.Add(
            new SkinnedMeshCombiner
            {
                _Renderer = into,
                _Skeleton = _model.Transform,
                _LODObject = lod,
            }
        );
        return lod;
    }
}
