/// <summary>Gives a renderer another baked light than its model has. The model's mesh, which its instances share, is left alone.</summary>
internal sealed class GIReceiver : Component
{
    internal required MeshRenderer _Renderer;

    /// <summary>A mesh with the same vertices, of which only the baked light is used. A <see cref="GIBaker"/> makes one.</summary>
    internal Mesh? vertexStreams;

    Mesh? _SourceMesh,
        _replacementMesh;

    /// <summary>The renderer's mesh before any bake.</summary>
    public Mesh SourceMesh => _SourceMesh ??= _Renderer.Mesh ?? new Mesh();

    public void ClearVertexStreams() => (vertexStreams, _Renderer.Mesh) = (null, _replacementMesh ?? SourceMesh);

    public void SetVertexStreams(Mesh m)
    {
        ClearVertexStreams();
        var lit = _Renderer.Mesh!.Copy();
        if (m.Vertices.Length != lit.Vertices.Length)
        {
            Log.Error($"The bake {m} has {m.Vertices.Length} vertices, but {lit} has {lit.Vertices.Length}", this);
            return;
        }

        var vertices = lit.WriteVertices(m.Vertices.Length);
        for (var i = 0; i < vertices.Length; i++)
            vertices[i].BakedLight = m.Vertices[i].BakedLight;

        (vertexStreams, _Renderer.Mesh) = (m, lit);
    }

    /// <summary>Replaces the whole mesh, and drops the vertex streams.</summary>
    public void SetMeshOnFilter(Mesh m)
    {
        ClearVertexStreams();
        _Renderer.Mesh = _replacementMesh = m;
    }

    protected override void OnCreate()
    {
        if (vertexStreams is not null)
            SetVertexStreams(vertexStreams);
    }
}
