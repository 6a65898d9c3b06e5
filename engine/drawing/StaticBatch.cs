namespace Engine;

/// <summary>
/// A renderer's place in a mesh, in world space, that it shares with others; neighbours in that mesh are drawn in one call. Each
/// renderer is still culled and switched on its own, and is drawn apart while it is moved, has another mesh or has property overrides.
/// Shader features that work in object space, such as a fill level, see world space instead.
/// </summary>
public sealed class StaticBatch
{
    readonly Mesh _source;

    StaticBatch(MeshRenderer renderer, Mesh combined) => (_source, Mesh) = (renderer.Mesh!, combined);

    internal Mesh Mesh { get; }

    /// <summary>For each of the renderer's submeshes, its index among those of <see cref="Mesh"/>.</summary>
    internal int[] SubMeshIndices { get; private init; } = [];

    Matrix4x4 LocalToWorld { get; init; }

    /// <summary>Batches the mesh renderers on and under an object, also the disabled ones.</summary>
    public static void Combine(SceneObject root)
    {
        var renderers = root.GetAllInChildren<MeshRenderer>(includeInactive: true)
            .FindAll(static renderer => renderer.Mesh is { IsDynamic: false });
        var pieces = renderers
            .SelectMany(static renderer =>
                MeshCombiner.PiecesOf(renderer, Matrix4x4.Identity).Select((piece, slot) => (Renderer: renderer, Slot: slot, Piece: piece))
            )
            .GroupBy(static entry => entry.Piece.Material)
            .SelectMany(static group => group)
            .ToList();
        var combined = MeshCombiner.Combine($"{root.Name} batch", pieces.Select(static entry => new[] { entry.Piece }));
        foreach (var renderer in renderers)
            renderer.Batch = new StaticBatch(renderer, combined)
            {
                LocalToWorld = renderer.LocalToWorld,
                SubMeshIndices = new int[renderer.Mesh!.PartCount],
            };

        for (var i = 0; i < pieces.Count; i++)
            pieces[i].Renderer.Batch!.SubMeshIndices[pieces[i].Slot] = i;
    }

    internal bool StillMatches(MeshRenderer renderer) =>
        renderer.Mesh == _source && renderer.Properties.IsEmpty && IsNear(renderer.LocalToWorld - LocalToWorld);

    // Changing an object's parent leaves rounding errors in its matrix.
    static bool IsNear(in Matrix4x4 difference) =>
        difference.X.LengthSquared() + difference.Y.LengthSquared() + difference.Z.LengthSquared() + difference.W.LengthSquared() < 1e-6f;
}
