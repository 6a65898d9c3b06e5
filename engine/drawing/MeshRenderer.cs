namespace Engine;

/// <summary>Renders a mesh at its object's transform.</summary>
public sealed class MeshRenderer : Renderer
{
    // About a pixel and a half in a window 720 high. Skinned meshes keep their detail, since a simplified one shows no expression.
    const float MIN_APPARENT_DETAIL = 0.003f;

    public MeshRenderer() => MinApparentDetail = MIN_APPARENT_DETAIL;

    public Mesh? Mesh { get; set; }

    public bool IsPartOfStaticBatch => Batch is not null;

    internal StaticBatch? Batch { get; set; }

    protected internal override Mesh? CurrentMesh => Mesh;
}
