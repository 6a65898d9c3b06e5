/*
 * Turns a camera's view into instanced OpenGL draws. BeginPicture comes first in each picture,
 * since it resets the totals and advances the number that dates mesh use; Paint then runs once per
 * camera. Paint gathers sightings, arranges them into batches, uploads the scene values and draws
 * batch by batch. For each batch, FindRuns fills the shared _runs, which counting, sifting and
 * drawing then read, so it has to run before them.
 */
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>Draws what one camera sees: finds what is in sight, puts together what looks alike, and has the card draw that.</summary>
internal sealed unsafe class Painter
{
    /// <summary>
    /// Both the age limit and the interval between sweeps: in picture 2000 a mesh last used in 1000
    /// goes, while one used in 1001 stays until 3000.
    /// </summary>
    const long PICTURES_KEPT = 1000;

    readonly GL _gl;
    readonly Styles _styles = new();
    readonly Sightings _sightings;
    readonly Batches _batches;
    readonly CardStyle _cardStyle;
    readonly Dictionary<Mesh, CardMesh> _meshes = [];
    readonly uint _sceneBuffer;
    readonly Vector4[] _scene = new Vector4[SceneRows.COUNT];
    readonly List<MeshPart> _runs = [];
    long _picture;

    public Painter(GL gl, CardTextures textures)
    {
        (_gl, _sceneBuffer) = (gl, gl.GenBuffer());
        (_sightings, _batches, _cardStyle) = (new Sightings(_styles), new Batches(gl), new CardStyle(gl, _styles, textures));
    }

    /// <summary>What a graphics card is given. A sieve leaves less, but that isn't counted.</summary>
    public int Calls { get; private set; }
    public int Triangles { get; private set; }

    public void BeginPicture()
    {
        Calls = Triangles = 0;
        _picture++;
        if (_picture % PICTURES_KEPT == 0)
            DropUnused();
    }

    public void Paint(Camera camera, in View view, in Moment moment, Drawing shown, Sieve? sieve)
    {
        _sightings.Gather(camera, view, moment, shown);
        if (_sightings.Count == 0)
            return;

        _batches.Arrange(_sightings, moment);
        var lamps = UploadScene(view, moment, shown.Lights);
        _cardStyle.Begin(isForWindow: !view.IsUpsideDown);
        foreach (ref readonly var batch in _batches.All)
            Draw(batch, view, lamps | (batch.IsBent ? Variant.Skinned : 0) | (batch.IsStreamed ? Variant.Streamed : 0), sieve);

        // Index buffer bindings belong to the bound vertex array, so a later bind could otherwise
        // alter the last mesh's.
        _gl.BindVertexArray(0);
        _cardStyle.End();
    }

    /// <returns>The kind of shader that has room for the lamps.</returns>
    Variant UploadScene(in View view, in Moment moment, List<Light> lights)
    {
        // The time matches the blended poses: a Share of 1 gives Now, 0.25 gives three quarters of
        // a Delta earlier.
        var lamps = SceneRows.Write(_scene, view, lights, Time.Now + (moment.Share - 1) * Time.Delta);
        _gl.BindBuffer(BufferTargetARB.UniformBuffer, _sceneBuffer);
        _gl.BufferData<Vector4>(BufferTargetARB.UniformBuffer, _scene, BufferUsageARB.StreamDraw);
        _gl.BindBufferBase(BufferTargetARB.UniformBuffer, ShaderProgram.SCENE, _sceneBuffer);
        // Rounds up to the next variant with enough room: three lamps take FourLamps.
        return lamps == 0 ? Variant.Plain : lamps <= 2 ? Variant.TwoLamps : Variant.FourLamps;
    }

    void Draw(in Batch batch, in View view, Variant variant, Sieve? sieve)
    {
        // A mirrored transform and an upside-down view each reverse the winding, so together they
        // cancel out and clockwise is the front again.
        _gl.FrontFace(batch.IsMirrored != view.IsUpsideDown ? FrontFaceDirection.Ccw : FrontFaceDirection.CW);
        _batches.Bind(batch);
        var mesh = batch.Mesh is null ? null : Bind(batch.Mesh);
        var copies = batch.IsStreamed ? 1 : batch.Copies;
        FindRuns(batch, mesh is null ? [] : mesh.Patches);
        // A fading batch is drawn twice, depth before colour, so it counts double.
        Count(copies, times: batch.IsFading ? 2 : 1);

        var style = _styles[batch.Style];
        if (sieve is not null && mesh is not null && Sieve.Takes(batch, style))
            sieve.Sift(batch, mesh, _batches.BonesOf(batch), view, style.Culling, _runs);

        _cardStyle.Use(batch.Style, variant);
        if (batch.IsFading)
        {
            // First its front alone, unseen: or one would look into it.
            _gl.ColorMask(false, false, false, false);
            DrawRuns(copies, sieve);
            _gl.ColorMask(true, true, true, true);
        }

        DrawRuns(copies, sieve);
    }

    /// <summary>What of the batch is in sight.</summary>
    void FindRuns(in Batch batch, ReadOnlySpan<Patch> patches)
    {
        _runs.Clear();
        // Patch bounds are tested at one Place only, which says nothing about further copies, so
        // these draw the whole part.
        if (patches.IsEmpty || batch.Copies > 1)
        {
            _runs.Add(batch.Part);
            return;
        }

        var end = batch.Part.First + batch.Part.Count;
        // Merging relies on patches ascending by First. With 128 triangles, or 384 indices, a
        // patch, runs at 0 and 768 leave a gap of 384 and become one of 1152; a gap of 768 starts
        // a new run.
        foreach (var (part, bounds) in patches)
        {
            if (part.First < batch.Part.First || part.First >= end || !_sightings.IsInSight(bounds.In(batch.Place)))
                continue;

            // One patch too many costs less than another draw.
            if (_runs.Count > 0 && part.First - _runs[^1].First - _runs[^1].Count <= Patches.TRIANGLES * 3)
                _runs[^1] = _runs[^1] with { Count = part.First + part.Count - _runs[^1].First };
            else
                _runs.Add(part);
        }
    }

    void Count(int copies, int times)
    {
        Calls += _runs.Count * times;
        foreach (var run in _runs)
            Triangles += run.Count / 3 * copies * times;
    }

    void DrawRuns(int copies, Sieve? sieve)
    {
        foreach (var run in _runs)
        {
            // With an index buffer bound, the pointer is an offset in bytes: First 384 becomes
            // 1536.
            _gl.DrawElementsInstanced(PrimitiveType.Triangles, (uint)run.Count, DrawElementsType.UnsignedInt, (void*)(run.First * sizeof(int)), (uint)copies);
            sieve?.NoteDrawn(run.Count / 3 * copies);
        }
    }

    CardMesh Bind(Mesh mesh)
    {
        if (!_meshes.TryGetValue(mesh, out var known))
            _meshes[mesh] = known = new CardMesh(_gl, mesh);

        // Renewed at each use, or DropUnused would delete a mesh still being drawn.
        known.LastUse = _picture;
        known.Bind();
        return known;
    }

    /// <summary>Nobody says when a mesh is done with, so what wasn't seen for long makes room. If it comes back, it is read in again.</summary>
    void DropUnused()
    {
        foreach (var (mesh, known) in _meshes)
        {
            if (known.LastUse > _picture - PICTURES_KEPT)
                continue;

            // Frees the card's side before the entry is forgotten. Dictionary allows Remove during
            // enumeration, but not adding.
            known.Delete();
            _meshes.Remove(mesh);
        }
    }
}
