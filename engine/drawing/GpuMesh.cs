using Silk.NET.OpenGL;

namespace Engine;

/// <summary>A mesh in the graphics card's own memory.</summary>
internal sealed unsafe class GpuMesh(GL gl, Mesh mesh)
{
    readonly uint _vertexArray = gl.GenVertexArray(), _vertexBuffer = gl.GenBuffer(), _indexBuffer = gl.GenBuffer(), _weightBuffer = gl.GenBuffer();
    ClusteredMesh? _clustered;
    int _version = -1;

    /// <summary>What can be left out by itself. None if it isn't worth it.</summary>
    public ReadOnlySpan<MeshCluster> Clusters => _clustered is null ? [] : _clustered.Clusters;

    /// <summary>In the order that the card has them.</summary>
    public ReadOnlySpan<Vertex> Vertices => _clustered is null ? mesh.Vertices : _clustered.Vertices;
    public ReadOnlySpan<int> Triangles => _clustered is null ? mesh.Triangles : _clustered.Triangles;

    /// <summary>The picture that last showed it.</summary>
    public long LastUsedFrame { get; set; }

    /// <summary>Makes it the one to draw, as it is now.</summary>
    public void Bind()
    {
        gl.BindVertexArray(_vertexArray);
        // A sieve may have put its own in their place.
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, _indexBuffer);
        if (_version == mesh.Version)
            return;

        if (_version < 0)
            SetUpVertexArray();

        _version = mesh.Version;
        var usage = mesh.IsDynamic ? BufferUsageARB.StreamDraw : BufferUsageARB.StaticDraw;
        var isClustered = !mesh.IsDynamic && mesh.Weights.Length == 0 && mesh.Triangles.Length / 3 >= Engine.ClusteredMesh.MIN_MESH_TRIANGLES;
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

    /// <summary>Tells the bound array where in the bound buffer each part of a vertex lies.</summary>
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

    void SetUpVertexArray()
    {
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _vertexBuffer);
        SetVertexLayout(gl);
        if (mesh.Weights.Length == 0)
            return;

        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _weightBuffer);
        gl.BufferData<BoneWeights>(BufferTargetARB.ArrayBuffer, mesh.Weights, BufferUsageARB.StaticDraw);
        gl.EnableVertexAttribArray(7);
        gl.EnableVertexAttribArray(8);
        gl.VertexAttribIPointer(7, 4, VertexAttribIType.UnsignedByte, (uint)sizeof(BoneWeights), null);
        gl.VertexAttribPointer(8, 4, VertexAttribPointerType.UnsignedByte, true, (uint)sizeof(BoneWeights), (void*)4);
    }
}
