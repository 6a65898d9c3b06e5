using Silk.NET.OpenGL;

namespace Engine;

/// <summary>A mesh in the graphics card's own memory.</summary>
internal sealed unsafe class CardMesh(GL gl, Mesh mesh)
{
    readonly uint _array = gl.GenVertexArray(), _vertices = gl.GenBuffer(), _indices = gl.GenBuffer(), _weights = gl.GenBuffer();
    Patches? _cut;
    int _version = -1;

    /// <summary>What can be left out by itself. None if it isn't worth it.</summary>
    public ReadOnlySpan<Patch> Patches => _cut is null ? [] : _cut.All;

    /// <summary>In the order that the card has them.</summary>
    public ReadOnlySpan<Vertex> Vertices => _cut is null ? mesh.Vertices : _cut.Vertices;
    public ReadOnlySpan<int> Triangles => _cut is null ? mesh.Triangles : _cut.Triangles;

    /// <summary>The picture that last showed it.</summary>
    public long LastUse { get; set; }

    /// <summary>Makes it the one to draw, as it is now.</summary>
    public void Bind()
    {
        gl.BindVertexArray(_array);
        // A sieve may have put its own in their place.
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, _indices);
        if (_version == mesh.Version)
            return;

        if (_version < 0)
            Describe();

        _version = mesh.Version;
        var usage = mesh.IsDynamic ? BufferUsageARB.StreamDraw : BufferUsageARB.StaticDraw;
        var isCut = !mesh.IsDynamic && mesh.Weights.Length == 0 && mesh.Triangles.Length / 3 >= Engine.Patches.WORTHWHILE;
        _cut = isCut ? new Patches(mesh) : null;
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _vertices);
        gl.BufferData(BufferTargetARB.ArrayBuffer, Vertices, usage);
        gl.BufferData(BufferTargetARB.ElementArrayBuffer, Triangles, usage);
    }

    public void Delete()
    {
        gl.DeleteVertexArray(_array);
        gl.DeleteBuffer(_vertices);
        gl.DeleteBuffer(_indices);
        gl.DeleteBuffer(_weights);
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

    void Describe()
    {
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _vertices);
        DescribeVertices(gl);
        if (mesh.Weights.Length == 0)
            return;

        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _weights);
        gl.BufferData<BoneWeights>(BufferTargetARB.ArrayBuffer, mesh.Weights, BufferUsageARB.StaticDraw);
        gl.EnableVertexAttribArray(7);
        gl.EnableVertexAttribArray(8);
        gl.VertexAttribIPointer(7, 4, VertexAttribIType.UnsignedByte, (uint)sizeof(BoneWeights), null);
        gl.VertexAttribPointer(8, 4, VertexAttribPointerType.UnsignedByte, true, (uint)sizeof(BoneWeights), (void*)4);
    }
}
