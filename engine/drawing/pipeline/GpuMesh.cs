using Silk.NET.OpenGL;

namespace Engine;

/// <summary>The vertex and index buffers of a <see cref="Mesh"/>.</summary>
internal sealed unsafe class GpuMesh(GL gl, Mesh mesh)
{
    readonly uint _vertexArray = gl.GenVertexArray(),
        _vertexBuffer = gl.GenBuffer(),
        _indexBuffer = gl.GenBuffer(),
        _weightBuffer = gl.GenBuffer();
    ClusteredMesh? _clustered;
    int _version = -1;

    /// <summary>Clusters that are culled one by one. Empty for small, dynamic and skinned meshes.</summary>
    public ReadOnlySpan<MeshCluster> Clusters => _clustered is null ? [] : _clustered.Clusters;

    /// <summary>The vertices in buffer order, which differs from the mesh's once it is clustered.</summary>
    public ReadOnlySpan<Vertex> Vertices => _clustered is null ? mesh.Vertices : _clustered.Vertices;
    public ReadOnlySpan<int> Triangles => _clustered is null ? mesh.Triangles : _clustered.Triangles;

    public long LastUsedFrame { get; set; }

    /// <summary>Binds the buffers, and uploads the mesh if it has changed.</summary>
    public void Bind()
    {
        gl.BindVertexArray(_vertexArray);
        // TriangleCuller may have left its own index buffer bound to this vertex array.
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, _indexBuffer);
        if (_version == mesh.Version)
            return;

        if (_version < 0)
            SetUpVertexArray();

        _version = mesh.Version;
        var usage = mesh.IsDynamic ? BufferUsageARB.StreamDraw : BufferUsageARB.StaticDraw;
        var isClustered = !mesh.IsDynamic && mesh.Weights.Length == 0 && mesh.Triangles.Length / 3 >= ClusteredMesh.MIN_MESH_TRIANGLES;
        _clustered = isClustered ? new ClusteredMesh(mesh) : null;
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _vertexBuffer);
        gl.BufferData(BufferTargetARB.ArrayBuffer, Vertices, usage);
        gl.BufferData(BufferTargetARB.ElementArrayBuffer, Triangles, usage);
    }

    public void Delete()
    {
        gl.DeleteVertexArray(_vertexArray);
        gl.DeleteBuffer(_vertexBuffer);
        gl.DeleteBuffer(_indexBuffer);
        gl.DeleteBuffer(_weightBuffer);
    }

    /// <summary>Sets the bound vertex array's attributes to read <see cref="Vertex"/> data from the bound buffer.</summary>
    public static void SetVertexLayout(GL gl)
    {
        var size = (uint)sizeof(Vertex);
        for (var i = 0u; i < 6; i++)
            gl.EnableVertexAttribArray(i);

        gl.VertexAttribPointer(0, 3, VertexAttribPointerType.Float, false, size, (void*)Vertex.POSITION);
        gl.VertexAttribIPointer(1, 1, VertexAttribIType.UnsignedInt, size, (void*)Vertex.NORMAL);
        gl.VertexAttribPointer(2, 4, VertexAttribPointerType.UnsignedByte, true, size, (void*)Vertex.COLOR);
        gl.VertexAttribPointer(3, 4, VertexAttribPointerType.UnsignedByte, true, size, (void*)Vertex.BAKED_LIGHT);
        gl.VertexAttribPointer(4, 4, VertexAttribPointerType.UnsignedByte, true, size, (void*)Vertex.SHADING);
        gl.VertexAttribPointer(5, 2, VertexAttribPointerType.Float, false, size, (void*)Vertex.UV);
    }

    /// <summary>Sets the bound vertex array's attributes to read <see cref="BoneWeights"/> from the bound buffer.</summary>
    public static void SetWeightLayout(GL gl)
    {
        gl.EnableVertexAttribArray(7);
        gl.EnableVertexAttribArray(8);
        gl.VertexAttribIPointer(7, 4, VertexAttribIType.UnsignedByte, (uint)sizeof(BoneWeights), null);
        gl.VertexAttribPointer(8, 4, VertexAttribPointerType.UnsignedByte, true, (uint)sizeof(BoneWeights), (void*)4);
    }

    void SetUpVertexArray()
    {
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _vertexBuffer);
        SetVertexLayout(gl);
        if (mesh.Weights.Length == 0)
            return;

        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _weightBuffer);
        gl.BufferData<BoneWeights>(BufferTargetARB.ArrayBuffer, mesh.Weights, BufferUsageARB.StaticDraw);
        SetWeightLayout(gl);
    }
}
