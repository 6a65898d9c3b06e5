/*
 * Turns an ordered render queue into a list of draw calls and fills the GPU buffers that they
 * read. Build walks the queue once, either extending the last batch or beginning a new one, writes
 * object rows, bones and copied geometry into scratch buffers, and uploads them at the end. After
 * that a caller can go through Batches and call Bind before each draw. The scratch buffers and the
 * batch list are cleared at the start of every Build, so batches and spans from an earlier one
 * must not be kept.
 */
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>Render items that share one draw call.</summary>
internal struct Batch
{
    public int StateId;

    /// <summary>Null for a streamed batch, whose meshes are concatenated in the stream buffers.</summary>
    public Mesh? Mesh;
    /// <summary>
    /// The index range to draw. It points into the mesh's own triangles, or into the shared stream
    /// indices if the batch is streamed.
    /// </summary>
    public SubMesh Part;

    /// <summary>World matrix of the first instance.</summary>
    public Matrix4x4 LocalToWorld;
    /// <summary>
    /// FirstRow and FirstBone count Vector4 rows, not bytes or bones; Bind turns them into byte
    /// offsets.
    /// </summary>
    public int InstanceCount,
        FirstRow,
        FirstBone;
    public bool IsSkinned,
        IsFading,
        IsMirrored;

    public readonly bool IsStreamed => Mesh is null;
}

/// <summary>
/// Merges consecutive render items with the same render state and uploads their data. Repeats of one mesh are instanced;
/// small and dynamic meshes are concatenated into stream buffers; neighbours in a static batch become one index range.
/// </summary>
internal sealed unsafe class Batcher
{
    // Meshes up to this size are cheaper to copy than to give their own draw call.
    const int MAX_STREAMED_VERTICES = 256;
    /// <summary>
    /// In rows of 16 bytes, so a batch starts at a multiple of 256 bytes. OpenGL lets a driver
    /// demand up to that alignment for the offset of a uniform buffer range.
    /// </summary>
    const int ALIGNMENT = 16;

    readonly GL _gl;
    readonly uint _objectBuffer,
        _boneBuffer,
        _streamArray,
        _streamVertices,
        _streamObjectIndices,
        _streamIndices;
    readonly List<Batch> _batches = [];
    ScratchBuffer<Vector4> _objects,
        _bones;
    ScratchBuffer<Vertex> _vertices;
    ScratchBuffer<int> _objectIndices,
        _indices;

    public Batcher(GL gl)
    {
        _gl = gl;
        (_objectBuffer, _boneBuffer) = (gl.GenBuffer(), gl.GenBuffer());
        _streamArray = gl.GenVertexArray();
        _streamVertices = gl.GenBuffer();
        _streamObjectIndices = gl.GenBuffer();
        _streamIndices = gl.GenBuffer();
        // The vertex array remembers which buffer was bound when each attribute was set, and also
        // the index buffer. So each buffer has to be bound just before its layout call, and all of
        // it while this array is bound.
        gl.BindVertexArray(_streamArray);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _streamVertices);
        GpuMesh.SetVertexLayout(gl);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _streamObjectIndices);
        SetObjectIndexLayout(gl);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, _streamIndices);
    }

    public ReadOnlySpan<Batch> Batches => CollectionsMarshal.AsSpan(_batches);

    public static bool IsStreamed(Mesh mesh) => mesh.IsDynamic || mesh.Vertices.Length <= MAX_STREAMED_VERTICES;

    /// <summary>
    /// Skinned items and members of a static batch keep their own mesh buffers, however small they
    /// are.
    /// </summary>
    public static bool IsStreamed(in RenderItem item) => item.Skin is null && item.StaticIndex is null && IsStreamed(item.Mesh);

    /// <summary>Sets the bound vertex array to read each vertex's object index from the bound buffer.</summary>
    public static void SetObjectIndexLayout(GL gl)
    {
        gl.EnableVertexAttribArray(6);
        // The integer variant hands the index to the shader as an int instead of converting it to
        // float. The null pointer means offset zero in the bound buffer.
        gl.VertexAttribIPointer(6, 1, VertexAttribIType.Int, sizeof(int), null);
    }

    public void Build(RenderQueue queue, in FrameInfo frame)
    {
        _batches.Clear();
        _objects.Clear();
        _bones.Clear();
        _vertices.Clear();
        _objectIndices.Clear();
        _indices.Clear();
        for (var i = 0; i < queue.Count; i++)
        {
            ref readonly var item = ref queue[i];
            // The previous item is always in the last batch, so only that batch's index count has
            // to grow. No object row is written: the whole run is drawn with the row of its first
            // item. Its indices must directly follow those of the previous item.
            if (i > 0 && ContinuesStaticBatch(queue[i - 1], item))
            {
                CollectionsMarshal.AsSpan(_batches)[^1].Part = _batches[^1].Part with { Count = _batches[^1].Part.Count + item.Part.Count };
                continue;
            }

            var isStreamed = IsStreamed(item);
            var rows = item.Material.Source.Rows;
            if (_batches.Count == 0 || !CanMerge(_batches[^1], item, isStreamed, rows))
                BeginBatch(item, isStreamed);

            // This reference points into the list's storage, so it is taken only after BeginBatch,
            // which may make the list reallocate.
            ref var batch = ref CollectionsMarshal.AsSpan(_batches)[^1];
            WriteObject(item, rows);
            // InstanceCount is still the number of earlier items here, which makes it the
            // zero-based object index of this one. It must not be incremented before the geometry
            // is appended.
            if (isStreamed)
                AppendGeometry(item, batch.InstanceCount, ref batch);

            batch.InstanceCount++;
            if (item.Skin is { } skin)
                WriteBones(skin, frame);
        }

        Upload();
    }

    /// <summary>Binds the batch's object and bone uniforms, and the stream buffers if it is streamed.</summary>
    public void Bind(in Batch batch)
    {
        var row = (nuint)sizeof(Vector4);
        // The range has the full size of the shader's block, however few objects the batch holds.
        // Upload pads the buffer so that this also fits for the last batch.
        _gl.BindBufferRange(
            BufferTargetARB.UniformBuffer,
            ShaderProgram.OBJECTS_BINDING,
            _objectBuffer,
            (nint)(batch.FirstRow * (int)row),
            ShaderProgram.MAX_OBJECT_ROWS * row
        );
        if (batch.IsSkinned)
            _gl.BindBufferRange(
                BufferTargetARB.UniformBuffer,
                ShaderProgram.BONES_BINDING,
                _boneBuffer,
                (nint)(batch.FirstBone * (int)row),
                ShaderProgram.MAX_BONE_ROWS * row
            );
        // For other batches the vertex array is left as it is, so the caller has to bind the one
        // of the mesh.
        if (batch.IsStreamed)
            _gl.BindVertexArray(_streamArray);
    }

    /// <summary>The batch's bone matrices, three rows each. Empty unless it is skinned.</summary>
    public ReadOnlySpan<Vector4> BonesOf(in Batch batch) =>
        batch.IsSkinned ? _bones.Items.Slice(batch.FirstBone, batch.Mesh!.BindPoses.Length * 3) : [];

    /// <summary>
    /// Indices must be consecutive: 5 continues 4, but not 3. If the previous item has no index,
    /// the comparison with null is false and a new run starts.
    /// </summary>
    static bool ContinuesStaticBatch(in RenderItem previous, in RenderItem item) =>
        item.StaticIndex is { } index
        && previous.StaticIndex == index - 1
        && previous.Mesh == item.Mesh
        && previous.Material == item.Material
        && previous.ReflectionIntensity == item.ReflectionIntensity;

    /// <summary>
    /// Skinned and fading items get a batch of their own, which is why both the batch and the item
    /// are checked. The row limit keeps all instances inside one bound block: with 8 rows each, a
    /// fourth instance needs 32. Streamed items may differ in mesh because their triangles are
    /// copied together, while instancing repeats exactly one part of one mesh.
    /// </summary>
    static bool CanMerge(in Batch batch, in RenderItem item, bool isStreamed, int rows) =>
        batch.StateId == item.StateId
        && batch.IsStreamed == isStreamed
        && !batch.IsSkinned
        && item.Skin is null
        && !batch.IsFading
        && !item.IsFading
        && batch.IsMirrored == item.IsMirrored
        && (batch.InstanceCount + 1) * rows <= ShaderProgram.MAX_OBJECT_ROWS
        && (isStreamed || (batch.Mesh == item.Mesh && batch.Part == item.Part));

    void BeginBatch(in RenderItem item, bool isStreamed)
    {
        // Aligning comes first, because the counts read below become the batch's offsets. A
        // streamed batch starts with an empty index range, which AppendGeometry extends item by
        // item.
        _objects.Align(ALIGNMENT);
        _bones.Align(ALIGNMENT);
        _batches.Add(
            new Batch
            {
                StateId = item.StateId,
                Mesh = isStreamed ? null : item.Mesh,
                Part = isStreamed ? new SubMesh(_indices.Count, 0) : item.Part,
                LocalToWorld = item.LocalToWorld,
                FirstRow = _objects.Count,
                FirstBone = _bones.Count,
                IsSkinned = item.Skin is not null,
                IsFading = item.IsFading,
                IsMirrored = item.IsMirrored,
            }
        );
    }

    void WriteObject(in RenderItem item, int rows)
    {
        var written = _objects.Append(rows);
        WriteMatrix(written, item.LocalToWorld);
        // The fourth row carries per-object values for the shader, with flags as numbers. The last
        // is 1 when the mesh has no texture coordinates. A material therefore needs at least four
        // rows.
        written[3] = new Vector4(
            item.Mesh.HasEmissiveVertices ? 1 : 0,
            item.IsMirrored ? -1 : 1,
            item.ReflectionIntensity,
            item.Mesh.HasTexCoords ? 0 : 1
        );
        item.Material.Write(MemoryMarshal.Cast<Vector4, float>(written), item.Overrides);
    }

    void WriteBones(SkinnedRenderer renderer, in FrameInfo frame)
    {
        // A skinned item never merges, so its bones start exactly at the batch's FirstBone.
        // BonesOf measures the same range by the mesh's bind poses, so both counts have to agree.
        var bones = _bones.Append(renderer.Bones.Count * 3);
        for (var i = 0; i < renderer.Bones.Count; i++)
            WriteMatrix(bones[(i * 3)..], renderer.Poses.GetMatrix(renderer, i, frame));
    }

    /// <summary>
    /// Stores the matrix transposed and without its constant last column, which saves a row. The
    /// translation ends up in W: a move by 5 along x gives (1, 0, 0, 5) as the first row.
    /// </summary>
    static void WriteMatrix(Span<Vector4> rows, in Matrix4x4 m)
    {
        rows[0] = new Vector4(m.M11, m.M21, m.M31, m.M41);
        rows[1] = new Vector4(m.M12, m.M22, m.M32, m.M42);
        rows[2] = new Vector4(m.M13, m.M23, m.M33, m.M43);
    }

    /// <summary>
    /// Copies all vertices of the mesh but only the triangles of the item's part. Indices are
    /// shifted by the number of vertices already in the stream: after 24 vertices, index 2 becomes
    /// 26. Each copied vertex also gets the object index, by which the shader can find its row
    /// within the batch.
    /// </summary>
    void AppendGeometry(in RenderItem item, int objectIndex, ref Batch batch)
    {
        var first = _vertices.Count;
        var vertices = item.Mesh.Vertices;
        vertices.CopyTo(_vertices.Append(vertices.Length));
        _objectIndices.Append(vertices.Length).Fill(objectIndex);
        var triangles = item.Mesh.Triangles.Slice(item.Part.First, item.Part.Count);
        var indices = _indices.Append(triangles.Length);
        for (var i = 0; i < triangles.Length; i++)
            indices[i] = triangles[i] + first;

        batch.Part = batch.Part with { Count = batch.Part.Count + triangles.Length };
    }

    void Upload()
    {
        // Each draw binds a range of the uniform block's full size, so the buffers need padding after the last batch.
        _objects.Reserve(ShaderProgram.MAX_OBJECT_ROWS);
        _gl.BindBuffer(BufferTargetARB.UniformBuffer, _objectBuffer);
        _gl.BufferData(BufferTargetARB.UniformBuffer, _objects.WithPadding(ShaderProgram.MAX_OBJECT_ROWS), BufferUsageARB.StreamDraw);
        if (_bones.Count > 0)
        {
            _bones.Reserve(ShaderProgram.MAX_BONE_ROWS);
            _gl.BindBuffer(BufferTargetARB.UniformBuffer, _boneBuffer);
            _gl.BufferData(BufferTargetARB.UniformBuffer, _bones.WithPadding(ShaderProgram.MAX_BONE_ROWS), BufferUsageARB.StreamDraw);
        }

        // Without indices no batch draws from the stream, so its old contents can stay.
        if (_indices.Count == 0)
            return;

        // The index buffer's binding belongs to the vertex array. Binding the array selects the
        // right one for the last upload below and keeps another mesh's array from being altered.
        _gl.BindVertexArray(_streamArray);
        _gl.BindBuffer(BufferTargetARB.ArrayBuffer, _streamVertices);
        _gl.BufferData(BufferTargetARB.ArrayBuffer, _vertices.Items, BufferUsageARB.StreamDraw);
        _gl.BindBuffer(BufferTargetARB.ArrayBuffer, _streamObjectIndices);
        _gl.BufferData(BufferTargetARB.ArrayBuffer, _objectIndices.Items, BufferUsageARB.StreamDraw);
        _gl.BufferData(BufferTargetARB.ElementArrayBuffer, _indices.Items, BufferUsageARB.StreamDraw);
    }
}
