/*
 * Offers its Mesh, possibly null, to the base Renderer as CurrentMesh, and counts as statically
 * batched while Batch is set.
 */
namespace Engine;

/// <summary>Renders a mesh at its object's transform.</summary>
public sealed class MeshRenderer : Renderer
{
    public MeshRenderer() => MinApparentDetail = MODEL_DETAIL;

    public Mesh? Mesh { get; set; }

    public bool IsPartOfStaticBatch => Batch is not null;

    internal StaticBatch? Batch { get; set; }

    protected internal override Mesh? CurrentMesh => Mesh;
}
