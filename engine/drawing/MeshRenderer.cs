namespace Engine;

/// <summary>Shows a mesh where its object is.</summary>
public sealed class MeshRenderer : Renderer
{
    public Mesh? Mesh { get; set; }

    protected internal override Mesh? CurrentMesh => Mesh;
}
