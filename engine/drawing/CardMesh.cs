using Silk.NET.OpenGL;

namespace Engine;

/// <summary>A mesh in the graphics card's own memory.</summary>
internal sealed unsafe class CardMesh
{
    readonly GL _gl;
    readonly uint _array, _vertices, _weights;
    int _version = -1;

    public CardMesh(GL gl)
    {
        _gl = gl;
        _array = gl.GenVertexArray();
        _vertices = gl.GenBuffer();
        Indices = gl.GenBuffer();
        _weights = gl.GenBuffer();
    }

    public uint Indices { get; }

    /// <summary>What can be left out by itself. None if it isn't worth it.</summary>
    public IReadOnlyList<Patch> Patches { get; private set; } = [];

    /// <summary>The picture that last showed it.</summary>
    public long LastUse { get; set; }

    /// <summary>Makes it the one to draw, as it is now.</summary>
    public void Bind(Mesh mesh)
    {
        _gl.BindVertexArray(_array);
        if (_version == mesh.Version)
            return;

        if (_version < 0)
            Describe(mesh);

        _version = mesh.Version;
        var usage = mesh.IsDynamic ? BufferUsageARB.StreamDraw : BufferUsageARB.StaticDraw;
        var isCut = !mesh.IsDynamic && mesh.Weights.Length == 0 && mesh.Triangles.Length / 3 >= Engine.Patches.WORTHWHILE;
        var patches = isCut ? new Patches(mesh) : null;
        Patches = patches?.All ?? [];
        _gl.BindBuffer(BufferTargetARB.ArrayBuffer, _vertices);
        _gl.BufferData(BufferTargetARB.ArrayBuffer, patches is null ? mesh.Vertices : patches.Vertices, usage);
        _gl.BufferData(BufferTargetARB.ElementArrayBuffer, patches is null ? mesh.Triangles : patches.Triangles, usage);
    }

    public void Delete()
    {
        _gl.DeleteVertexArray(_array);
        _gl.DeleteBuffer(_vertices);
        _gl.DeleteBuffer(Indices);
        _gl.DeleteBuffer(_weights);
    }

    /// <summary>Tells the bound array where in the bound buffer each part of a vertex lies.</summary>
    public static void DescribeVertices(GL gl)
    {
        var size = (uint)sizeof(Vertex);
        for (var i = 0u; i < 6; i++)
            gl.EnableVertexAttribArray(i);

        gl.VertexAttribPointer(0, 3, VertexAttribPointerType.Float, false, size, (void*)Vertex.POSITION);
        gl.VertexAttribIPointer(1, 1, VertexAttribIType.UnsignedInt, size, (void*)Vertex.NORMAL);
        gl.VertexAttribPointer(2, 4, VertexAttribPointerType.UnsignedByte, true, size, (void*)Vertex.COLOR);
        gl.VertexAttribPointer(3, 4, VertexAttribPointerType.UnsignedByte, true, size, (void*)Vertex.SHADE);
        gl.VertexAttribPointer(4, 4, VertexAttribPointerType.UnsignedByte, true, size, (void*)Vertex.LOOK);
        gl.VertexAttribPointer(5, 2, VertexAttribPointerType.Float, false, size, (void*)Vertex.UV);
    }

    void Describe(Mesh mesh)
    {
        _gl.BindBuffer(BufferTargetARB.ArrayBuffer, _vertices);
        DescribeVertices(_gl);
        _gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, Indices);
        if (mesh.Weights.Length == 0)
            return;

        _gl.BindBuffer(BufferTargetARB.ArrayBuffer, _weights);
        _gl.BufferData<BoneWeights>(BufferTargetARB.ArrayBuffer, mesh.Weights, BufferUsageARB.StaticDraw);
        _gl.EnableVertexAttribArray(7);
        _gl.EnableVertexAttribArray(8);
        _gl.VertexAttribIPointer(7, 4, VertexAttribIType.UnsignedByte, (uint)sizeof(BoneWeights), null);
        _gl.VertexAttribPointer(8, 4, VertexAttribPointerType.UnsignedByte, true, (uint)sizeof(BoneWeights), (void*)4);
    }
}
