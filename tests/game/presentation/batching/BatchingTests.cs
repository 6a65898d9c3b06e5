/*
 * Checks three ways of preparing meshes at run time: static batching of pieces across a scene,
 * combining several objects into one mesh, and copying a mesh for one renderer. The batching test
 * builds a room in which each piece stands for one case, and afterwards reads from the renderers
 * and the log which were taken up. The other two build a few objects in a bare Run and inspect the
 * resulting mesh.
 */
using static RuntimeStaticBatchGroupOverride;

public sealed class BatchingTests
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Pieces_are_batched_per_material_and_return_to_their_parents(bool isEnabled)
    {
        var pieces = new Dictionary<string, MeshRenderer>();
        using var room = new Playroom(() =>
        {
            RuntimeStaticBatchManager.batchingEnabled = isEnabled;
            Place("floor");
            Place("disabled").Enabled = false;
            Place("boat", new RuntimeStaticBatchGroupOverride { overrideBehavior = OverrideBehavior.ExcludeChildBatchObjectsFromBatching });
            Place("wing", new RuntimeStaticBatchGroupOverride());
            Place("late").Transform.Parent!.Object.ActiveSelf = false;
            var cots = Place("cots").Transform.Parent!.Object;
            cots.ActiveSelf = false;
            // The cots are inactive, but being named here they are batched all the same, in a
            // group of their own.
            new SceneObject("Force").Add(new RuntimeStaticBatchForceInit { parentObjects = [cots] });
        });
        pieces["late"].Transform.Parent!.Object.ActiveSelf = true;
        room.Tick(2);

        // boat is left out by its override and late by its parent, which was inactive during
        // set-up; a disabled renderer is batched nonetheless.
        Assert.Equal(isEnabled ? ["floor", "disabled", "wing", "cots"] : [], pieces.Keys.Where(name => pieces[name].IsPartOfStaticBatch));
        Assert.Equal(["disabled", "cots"], pieces.Keys.Where(name => !pieces[name].IsActive));
        // Each parent bears its piece's key and stands at (1, 1, 1), so a piece that batching left
        // elsewhere would show in the name or the position.
        Assert.All(pieces, piece =>
            Assert.Equal((piece.Key, Vector3.One), (piece.Value.Transform.Parent!.Object.Name, piece.Value.Transform.Position))
        );
        // The 3 are floor, disabled and wing, the 1 is cots. Both lines are logged even when
        // batching is off.
        Assert.Equal(
            ["Child batch objects count: 1", "Child batch objects count: 3"],
            room.LogLines.Where(line => line.StartsWith("Child", StringComparison.Ordinal)).Order()
        );
        Assert.Empty(room.Errors);

        new SceneObject("Empty").Add(new RuntimeStaticBatchObject());
        Assert.Single(room.Errors);

        MeshRenderer Place(string name, Component? onParent = null)
        {
            var parent = new SceneObject(name) { Transform = { Position = Vector3.One } };
            if (onParent is not null)
                parent.Add(onParent);

            var piece = new SceneObject("Piece", parent.Transform);
            piece.Add(new RuntimeStaticBatchObject());
            return pieces[name] = piece.Add(new MeshRenderer { Mesh = Mesh.Quad() });
        }
    }

    [Fact]
    public void A_combined_mesh_stands_where_its_sources_stood_with_their_faces_outwards()
    {
        using var run = new Run();
        var owner = new SceneObject("Comb")
        {
            Transform =
            {
                Position = new Vector3(3, 0, 0),
                Rotation = Rotations.Euler(0, 90, 0),
                LocalScale = new Vector3(2),
            },
        };
        // The scale is also the x position. The cell at -1 is mirrored, which turns its triangles
        // inside out unless their corners are reordered.
        var sources = new[] { 1f, -1, 3 }
            .Select(scale =>
                new SceneObject("Cell") { Transform = { Position = new Vector3(scale, 1, 0), LocalScale = new Vector3(scale, 1, 1) } }.Add(
                    new MeshRenderer { Mesh = Mesh.Box(Vector3.One) }
                )
            )
            .ToList();
        owner.Add(new SimpleMeshCombineGroup { _objectsToCombine = sources });

        var combined = Assert.Single(Scenes.FindAll<MeshRenderer>(), renderer => renderer.Enabled);
        Assert.Equal("Combined_Comb", combined.Object.Name);
        // In x the cells reach from -1 - 0.5 to 3 + 1.5; the owner's own offset, turn and scale
        // must not show.
        Assert.True(
            Vector3.Distance(new Vector3(-1.5f, 0.5f, -0.5f), combined.Bounds.Min)
                + Vector3.Distance(new Vector3(4.5f, 1.5f, 0.5f), combined.Bounds.Max)
                < 1e-4f
        );
        var vertices = combined.Mesh!.Vertices.ToArray();
        // The cross product of two edges gives the side that a triangle faces, which has to agree
        // with the stored normal.
        Assert.All(combined.Mesh.Triangles.ToArray().Select(index => vertices[index]).Chunk(3), corners =>
            Assert.True(
                Vector3.Dot(
                    Vector3.Cross(corners[1].Position - corners[0].Position, corners[2].Position - corners[0].Position).Normalized(),
                    corners[0].Normal
                ) > 0.99f
            )
        );
    }

    [Fact]
    public void A_mesh_instance_can_be_rewritten_without_changing_the_shared_mesh()
    {
        using var run = new Run();
        var shared = Mesh.Quad();
        var renderer = new SceneObject("Flame").Add(new MeshRenderer { Mesh = shared });
        renderer
            .Object.Add(
                new MeshInstanceCreator
                {
                    _FilterToCopy = renderer,
                    _overrideMeshName = true,
                    _meshNameOverride = "Own",
                }
            )
            .InstancedMesh.WriteVertices(1);
        // The shared quad keeps its four vertices while the copy is cut down to one.
        Assert.Equal(("Own", 1, 4), (renderer.Mesh!.Name, renderer.Mesh.Vertices.Length, shared.Vertices.Length));
    }
}
