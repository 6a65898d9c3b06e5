/*
 * Turns a run of sightings into batches and fills the buffers that their draws read. Arrange
 * empties the stores, then walks the sightings in order and adds each to the last batch or begins
 * a new one, writing its rows, bones and streamed corners as it goes. Upload sends all stores to
 * the card at the end. Bind and BonesOf serve the batches in All, whose offsets point into these
 * stores and hold only until the next Arrange.
 */
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>Things that are drawn at once.</summary>
internal struct Batch
{
    public int Style;

    /// <summary>Null where several meshes were written one behind the other.</summary>
    public Mesh? Mesh;
    /// <summary>
    /// For a streamed batch this is a range of the shared index store: it begins with a Count of 0
    /// and grows with each mesh written.
    /// </summary>
    public MeshPart Part;

    /// <summary>Of the first copy.</summary>
    public Matrix4x4 Place;
    /// <summary>
    /// FirstRow and FirstBone count Vector4 rows, not bytes. Bind multiplies them by 16.
    /// </summary>
    public int Copies, FirstRow, FirstBone;
    public bool IsBent, IsFading, IsMirrored;

    public readonly bool IsStreamed => Mesh is null;
}

/// <summary>
/// Puts together what looks alike and hands it to the card: copies of a mesh are drawn by the card's own means, small and
/// changing meshes by writing them one behind the other.
/// </summary>
internal sealed unsafe class Batches
{
    // Meshes up to this many vertices are quicker copied than drawn by themselves.
    const int SMALL = 256;
    /// <summary>
    /// In rows of 16 bytes, so batches start at multiples of 256 bytes, the coarsest offset
    /// alignment that OpenGL lets a card demand for uniform ranges.
    /// </summary>
    const int ALIGNMENT = 16;

    readonly GL _gl;
    readonly uint _objectBuffer, _boneBuffer, _streamArray, _streamVertices, _streamOwners, _streamIndices;
    readonly List<Batch> _all = [];
    Store<Vector4> _objects, _bones;
    Store<Vertex> _vertices;
    Store<int> _owners, _indices;

    public Batches(GL gl)
    {
        _gl = gl;
        (_objectBuffer, _boneBuffer) = (gl.GenBuffer(), gl.GenBuffer());
        (_streamArray, _streamVertices, _streamOwners, _streamIndices) = (gl.GenVertexArray(), gl.GenBuffer(), gl.GenBuffer(), gl.GenBuffer());
        // The array must be bound first, because it records the attributes and the index buffer
        // that follow. Each attribute also remembers the array buffer bound at its call, so the
        // owners get theirs after the vertices are described.
        gl.BindVertexArray(_streamArray);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _streamVertices);
        CardMesh.DescribeVertices(gl);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _streamOwners);
        gl.EnableVertexAttribArray(6);
        // An integer attribute, the number of the copy that a corner belongs to. DescribeVertices
        // takes 0 to 5.
        gl.VertexAttribIPointer(6, 1, VertexAttribIType.Int, sizeof(int), null);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, _streamIndices);
    }

    public ReadOnlySpan<Batch> All => CollectionsMarshal.AsSpan(_all);

    public void Arrange(Sightings sightings, in Moment moment)
    {
        _all.Clear();
        _objects.Clear();
        _bones.Clear();
        _vertices.Clear();
        _owners.Clear();
        _indices.Clear();
        for (var i = 0; i < sightings.Count; i++)
        {
            ref readonly var item = ref sightings[i];
            // Skinned meshes are never streamed, however small, as their bones are bound for a
            // batch of their own.
            var isStreamed = item.Skin is null && (item.Mesh.IsDynamic || item.Mesh.Vertices.Length <= SMALL);
            var rows = item.Use.Source.Rows;
            // Only the last batch is tried, so the order of the sightings decides how much is
            // merged, and the drawing order stays theirs.
            if (_all.Count == 0 || !Fits(_all[^1], item, isStreamed, rows))
                Begin(item, isStreamed);

            // A reference into the list, since Batch is a struct and changes to a copy would be
            // lost. It is taken after Begin, because adding to the list may move its storage.
            ref var batch = ref CollectionsMarshal.AsSpan(_all)[^1];
            WriteObject(item, rows);
            // Copies is still the number of earlier ones here, so the first mesh gets owner 0. It
            // must be raised only afterwards.
            if (isStreamed)
                Stream(item, batch.Copies, ref batch);

            batch.Copies++;
            if (item.Skin is { } skin)
                WriteBones(skin, moment);
        }

        Upload();
    }

    /// <summary>Has the next draws read this batch's objects and bones, and its corners if they were written here.</summary>
    public void Bind(in Batch batch)
    {
        var row = (nuint)sizeof(Vector4);
        // The range has a fixed size, whatever the batch uses. FirstRow 32 starts at byte 512.
        _gl.BindBufferRange(BufferTargetARB.UniformBuffer, ShaderProgram.OBJECTS, _objectBuffer, (nint)(batch.FirstRow * (int)row), ShaderProgram.OBJECT_ROOM * row);
        if (batch.IsBent)
            _gl.BindBufferRange(BufferTargetARB.UniformBuffer, ShaderProgram.BONES, _boneBuffer, (nint)(batch.FirstBone * (int)row), ShaderProgram.BONE_ROOM * row);
        if (batch.IsStreamed)
            _gl.BindVertexArray(_streamArray);
    }

    /// <summary>Three rows for each bone of a bent mesh.</summary>
    public ReadOnlySpan<Vector4> BonesOf(in Batch batch) => batch.IsBent ? _bones.All.Slice(batch.FirstBone, batch.Mesh!.BindPoses.Length * 3) : [];

    /// <summary>
    /// Bent and fading things always stay alone. Others need the same style and mirroring, and room
    /// for one more: with 3 copies of 5 rows, a fourth fits if OBJECT_ROOM is at least 20. Streamed
    /// meshes may differ, as each brings its own corners.
    /// </summary>
    static bool Fits(in Batch batch, in Sighting item, bool isStreamed, int rows) =>
        batch.Style == item.Style && batch.IsStreamed == isStreamed && !batch.IsBent && item.Skin is null && !batch.IsFading && !item.IsFading
        && batch.IsMirrored == item.IsMirrored && (batch.Copies + 1) * rows <= ShaderProgram.OBJECT_ROOM
        && (isStreamed || (batch.Mesh == item.Mesh && batch.Part == item.Part));

    void Begin(in Sighting item, bool isStreamed)
    {
        // Padding comes before the offsets are read below, so that FirstRow and FirstBone are
        // already aligned.
        _objects.Align(ALIGNMENT);
        _bones.Align(ALIGNMENT);
        _all.Add(new Batch
        {
            Style = item.Style,
            Mesh = isStreamed ? null : item.Mesh,
            Part = isStreamed ? new MeshPart(_indices.Count, 0) : item.Part,
            Place = item.Place,
            FirstRow = _objects.Count,
            FirstBone = _bones.Count,
            IsBent = item.Skin is not null,
            IsFading = item.IsFading,
            IsMirrored = item.IsMirrored,
        });
    }

    void WriteObject(in Sighting item, int rows)
    {
        var written = _objects.Take(rows);
        WritePlace(written, item.Place);
        // The fourth row follows the three of the place, so rows must be at least 4. The style's
        // own values are written last, into the same span.
        written[3] = new Vector4(item.Mesh.HasLamps ? 1 : 0, item.IsMirrored ? -1 : 1, item.Reflections, 0);
        item.Use.Write(MemoryMarshal.Cast<Vector4, float>(written), item.Own);
    }

    void WriteBones(SkinnedRenderer renderer, in Moment moment)
    {
        var bones = _bones.Take(renderer.Bones.Count * 3);
        for (var i = 0; i < renderer.Bones.Count; i++)
            WritePlace(bones[(i * 3)..], renderer.Poses.PlaceOf(renderer, i, moment));
    }

    static void WritePlace(Span<Vector4> rows, in Matrix4x4 m)
    {
        // Each row takes a column of the matrix, with the shift in its last number: a move by 5
        // along X gives (1, 0, 0, 5). The fourth column is left out, as it is (0, 0, 0, 1) for any
        // place without perspective.
        rows[0] = new Vector4(m.M11, m.M21, m.M31, m.M41);
        rows[1] = new Vector4(m.M12, m.M22, m.M32, m.M42);
        rows[2] = new Vector4(m.M13, m.M23, m.M33, m.M43);
    }

    void Stream(in Sighting item, int owner, ref Batch batch)
    {
        var first = _vertices.Count;
        var vertices = item.Mesh.Vertices;
        vertices.CopyTo(_vertices.Take(vertices.Length));
        _owners.Take(vertices.Length).Fill(owner);
        var triangles = item.Mesh.Triangles.Slice(item.Part.First, item.Part.Count);
        var indices = _indices.Take(triangles.Length);
        // Indices count from the start of the whole vertex store, so a batch of several meshes is
        // one range. If 100 vertices came before, corner 2 becomes 102.
        for (var i = 0; i < triangles.Length; i++)
            indices[i] = triangles[i] + first;

        batch.Part = batch.Part with { Count = batch.Part.Count + triangles.Length };
    }

    void Upload()
    {
        // Draws look at as much as their shader might read, so there must be something behind the last one's rows.
        _objects.Reserve(ShaderProgram.OBJECT_ROOM);
        _gl.BindBuffer(BufferTargetARB.UniformBuffer, _objectBuffer);
        _gl.BufferData(BufferTargetARB.UniformBuffer, _objects.WithRoom(ShaderProgram.OBJECT_ROOM), BufferUsageARB.StreamDraw);
        if (_bones.Count > 0)
        {
            _bones.Reserve(ShaderProgram.BONE_ROOM);
            _gl.BindBuffer(BufferTargetARB.UniformBuffer, _boneBuffer);
            _gl.BufferData(BufferTargetARB.UniformBuffer, _bones.WithRoom(ShaderProgram.BONE_ROOM), BufferUsageARB.StreamDraw);
        }

        if (_indices.Count == 0)
            return;

        // Index data goes to the buffer that the bound array holds, so this must come before the
        // last upload below.
        _gl.BindVertexArray(_streamArray);
        _gl.BindBuffer(BufferTargetARB.ArrayBuffer, _streamVertices);
        _gl.BufferData(BufferTargetARB.ArrayBuffer, _vertices.All, BufferUsageARB.StreamDraw);
        _gl.BindBuffer(BufferTargetARB.ArrayBuffer, _streamOwners);
        _gl.BufferData(BufferTargetARB.ArrayBuffer, _owners.All, BufferUsageARB.StreamDraw);
        _gl.BufferData(BufferTargetARB.ElementArrayBuffer, _indices.All, BufferUsageARB.StreamDraw);
    }
}
