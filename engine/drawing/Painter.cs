using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>
/// Draws what one camera sees. Things that look alike are drawn at once: copies of a mesh by the card's own means, small and
/// changing meshes by writing them one behind the other.
/// </summary>
internal sealed unsafe class Painter
{
    // Meshes up to this many vertices are quicker copied than drawn by themselves.
    const int SMALL = 256;
    const int ALIGNMENT = 16;
    const int LARGEST_QUEUE = 4095;
    const long PICTURES_KEPT = 1000;

    // Metres from corner to corner.
    const float ROOM = 5;

    readonly GL _gl;
    readonly Styles _styles = new();
    readonly Dictionary<(int Style, Variant Variant), ShaderProgram> _programs = [];
    readonly Dictionary<Mesh, CardMesh> _meshes = [];
    readonly CardTextures _textures;
    readonly uint _sceneBuffer, _objectBuffer, _boneBuffer, _streamArray, _streamVertices, _streamOwners, _streamIndices;
    readonly Vector4[] _scene = new Vector4[SceneRows.COUNT];

    readonly PropertyBlock _nothing = new();
    readonly Mesh _dome = MakeDome();

    Item[] _items = new Item[256];
    ulong[] _keys = new ulong[256];
    int[] _order = new int[256];
    int _itemCount;
    readonly List<Batch> _batches = [];
    readonly List<MeshPart> _runs = [];
    readonly List<BlindSpot> _blindSpots = [];
    Store<Vector4> _objects, _bones;
    Store<Vertex> _vertices;
    Store<int> _owners, _indices;
    Variant _lamps;
    long _picture;
    Style? _set;
    bool _isForWindow;
    View _view;

    public Painter(GL gl, CardTextures textures)
    {
        (_gl, _textures) = (gl, textures);
        (_sceneBuffer, _objectBuffer, _boneBuffer) = (gl.GenBuffer(), gl.GenBuffer(), gl.GenBuffer());
        (_streamArray, _streamVertices, _streamOwners, _streamIndices) = (gl.GenVertexArray(), gl.GenBuffer(), gl.GenBuffer(), gl.GenBuffer());
        gl.BindVertexArray(_streamArray);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _streamVertices);
        CardMesh.DescribeVertices(gl);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _streamOwners);
        gl.EnableVertexAttribArray(6);
        gl.VertexAttribIPointer(6, 1, VertexAttribIType.Int, sizeof(int), null);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, _streamIndices);
    }

    public int Calls { get; private set; }
    public int Triangles { get; private set; }

    public void BeginPicture()
    {
        Calls = Triangles = 0;
        _picture++;
        if (_picture % PICTURES_KEPT == 0)
            DropUnused();
    }

    public void Paint(Camera camera, in View view, in Moment moment, Drawing shown, bool isUpsideDown)
    {
        (_isForWindow, _view) = (!isUpsideDown, view);
        _blindSpots.Clear();
        if (camera.UsesOcclusionCulling)
        {
            foreach (var occluder in shown.Occluders)
                _blindSpots.Add(new BlindSpot(occluder, view.Eye));
        }

        Gather(camera, view, moment, shown);
        if (camera.ClearMode == ClearMode.Sky && Surroundings.SkyMaterial is { } sky)
            Add(new Item { Own = _nothing, Mesh = _dome, Place = Matrix4x4.Identity }, new MeshPart(0, _dome.Triangles.Length), sky, order: 0, distance: 0);

        if (_itemCount == 0)
            return;

        Array.Sort(_keys, _order, 0, _itemCount);
        Arrange(moment);
        var lamps = SceneRows.Write(_scene, view, shown.Lights, Time.Now + (moment.Share - 1) * Time.Delta);
        _lamps = lamps == 0 ? 0 : lamps <= 2 ? Variant.TwoLamps : Variant.FourLamps;
        Upload();
        _set = null;
        foreach (ref readonly var batch in CollectionsMarshal.AsSpan(_batches))
            Draw(batch, isUpsideDown);

        _gl.BindVertexArray(0);
        _gl.ColorMask(true, true, true, true);
        _gl.DepthMask(true);
        _gl.Disable(EnableCap.StencilTest);
        _gl.Disable(EnableCap.PolygonOffsetFill);
    }

    // ---- what there is to see

    void Gather(Camera camera, in View view, in Moment moment, Drawing shown)
    {
        _itemCount = 0;
        for (var i = 0; i < shown.Renderers.Count; i++)
        {
            var renderer = shown.Renderers[i];
            if ((camera.Mask & (1u << renderer.Object.Layer)) == 0)
                continue;

            try
            {
                Gather(renderer, camera, view, moment, shown.Probes);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, renderer);
            }
        }
    }

    void Gather(Renderer renderer, Camera camera, in View view, in Moment moment, List<ReflectionProbe> probes)
    {
        if (renderer.Shown is not { } mesh)
            return;

        var skin = renderer is SkinnedRenderer { IsBent: true } bent ? bent : null;
        var place = skin is not null ? Matrix4x4.Identity : renderer.Poses.PlaceOf(renderer, 0, moment);
        var bounds = skin is not null ? renderer.Bounds : mesh.Bounds.In(place);
        if (!IsInSight(bounds))
            return;

        renderer.Prepare(camera);
        mesh = renderer.Shown;
        if (mesh is null)
            return;

        var item = new Item
        {
            Own = renderer.Properties,
            Skin = skin,
            Mesh = mesh,
            Place = place,
            Reflections = ReflectionProbe.At(renderer.ProbeAnchor?.Position ?? bounds.Centre, probes),
            IsMirrored = skin is null && place.GetDeterminant() < 0,
        };
        var distance = Vector3.DistanceSquared(bounds.Centre, view.Eye);
        if (mesh.Parts.Count == 0)
            Add(item, new MeshPart(0, mesh.Triangles.Length), renderer.MaterialFor(0), renderer.SortingOrder, distance);

        for (var i = 0; i < mesh.Parts.Count; i++)
            Add(item, mesh.Parts[i], renderer.MaterialFor(i), renderer.SortingOrder, distance);
    }

    bool IsInSight(in Bounds bounds)
    {
        if (!_view.Sees(bounds))
            return false;

        foreach (ref readonly var spot in CollectionsMarshal.AsSpan(_blindSpots))
        {
            if (spot.Hides(bounds))
                return false;
        }

        return true;
    }

    void Add(Item item, MeshPart part, Material material, int order, float distance)
    {
        var use = material.Use;
        use.Refresh(_styles);
        var visibility = use.Visibility(item.Own);
        if (part.Count == 0 || visibility <= 0)
            return;

        var style = use.StyleFor(item.Own, _styles);
        var isFading = visibility < 0.999f && use.Source.Fades && !use.Style.IsSeeThrough;
        if (isFading)
            style = _styles.NumberOf(_styles[style] with { Blending = Blending.Alpha });

        if (_itemCount == _items.Length)
        {
            Array.Resize(ref _items, _itemCount * 2);
            Array.Resize(ref _keys, _itemCount * 2);
            Array.Resize(ref _order, _itemCount * 2);
        }

        (item.Part, item.Use, item.Style, item.IsFading) = (part, use, style, isFading);
        _items[_itemCount] = item;
        _keys[_itemCount] = isFading || material.Queue >= Material.FIRST_SORTED_QUEUE
            ? SortedKey(order, isFading ? Material.CLEAR_QUEUE : material.Queue, distance)
            : PlainKey(material.Queue, style, item.Mesh);
        _order[_itemCount] = _itemCount;
        _itemCount++;
    }

    /// <summary>Rooms come last: much of them is hidden by then.</summary>
    static ulong PlainKey(int queue, int style, Mesh mesh) =>
        ((ulong)Math.Clamp(queue, 0, LARGEST_QUEUE) << 50) | (mesh.Bounds.Size.Length() > ROOM ? 1ul << 49 : 0) | ((ulong)(style & 0x1FFFF) << 32) | (uint)RuntimeHelpers.GetHashCode(mesh);

    static ulong SortedKey(int order, int queue, float distance) =>
        (1ul << 63) | ((ulong)(Math.Clamp(order, short.MinValue, short.MaxValue) - short.MinValue) << 43)
        | ((ulong)Math.Clamp(queue, 0, LARGEST_QUEUE) << 31) | (uint)(int.MaxValue - BitConverter.SingleToInt32Bits(distance));

    // ---- what can be drawn at once

    void Arrange(in Moment moment)
    {
        _batches.Clear();
        _objects.Clear();
        _bones.Clear();
        _vertices.Clear();
        _owners.Clear();
        _indices.Clear();
        for (var i = 0; i < _itemCount; i++)
        {
            ref readonly var item = ref _items[_order[i]];
            var isStreamed = !item.IsBent && (item.Mesh.IsDynamic || item.Mesh.Vertices.Length <= SMALL);
            var rows = item.Use.Source.Rows;
            if (_batches.Count == 0 || !Fits(_batches[^1], item, isStreamed, rows))
                Begin(item, isStreamed);

            ref var batch = ref CollectionsMarshal.AsSpan(_batches)[^1];
            WriteObject(item, rows);
            if (isStreamed)
                Stream(item, batch.Copies, ref batch);

            batch.Copies++;
            if (item.IsBent)
                WriteBones(item.Skin!, moment);
        }
    }

    static bool Fits(in Batch batch, in Item item, bool isStreamed, int rows) =>
        batch.Style == item.Style && batch.IsStreamed == isStreamed && !batch.IsBent && !item.IsBent && !batch.IsFading && !item.IsFading
        && batch.IsMirrored == item.IsMirrored && (batch.Copies + 1) * rows <= ShaderProgram.OBJECT_ROOM
        && (isStreamed || (batch.Mesh == item.Mesh && batch.Part == item.Part));

    void Begin(in Item item, bool isStreamed)
    {
        _objects.Align(ALIGNMENT);
        _bones.Align(ALIGNMENT);
        _batches.Add(new Batch
        {
            Style = item.Style,
            Mesh = isStreamed ? null : item.Mesh,
            Part = isStreamed ? new MeshPart(_indices.Count, 0) : item.Part,
            Place = item.Place,
            FirstRow = _objects.Count,
            FirstBone = _bones.Count,
            IsStreamed = isStreamed,
            IsBent = item.IsBent,
            IsFading = item.IsFading,
            IsMirrored = item.IsMirrored,
        });
    }

    void WriteObject(in Item item, int rows)
    {
        var written = _objects.Take(rows);
        var m = item.Place;
        written[0] = new Vector4(m.M11, m.M21, m.M31, m.M41);
        written[1] = new Vector4(m.M12, m.M22, m.M32, m.M42);
        written[2] = new Vector4(m.M13, m.M23, m.M33, m.M43);
        written[3] = new Vector4(item.Mesh.HasLamps ? 1 : 0, item.IsMirrored ? -1 : 1, item.Reflections, 0);
        item.Use.Write(MemoryMarshal.Cast<Vector4, float>(written), item.Own);
    }

    void WriteBones(SkinnedRenderer renderer, in Moment moment)
    {
        var bones = _bones.Take(renderer.Bones.Count * 3);
        for (var i = 0; i < renderer.Bones.Count; i++)
        {
            var m = renderer.Poses.PlaceOf(renderer, i, moment);
            bones[i * 3] = new Vector4(m.M11, m.M21, m.M31, m.M41);
            bones[i * 3 + 1] = new Vector4(m.M12, m.M22, m.M32, m.M42);
            bones[i * 3 + 2] = new Vector4(m.M13, m.M23, m.M33, m.M43);
        }
    }

    void Stream(in Item item, int owner, ref Batch batch)
    {
        var first = _vertices.Count;
        var vertices = item.Mesh.Vertices;
        vertices.CopyTo(_vertices.Take(vertices.Length));
        _owners.Take(vertices.Length).Fill(owner);
        var triangles = item.Mesh.Triangles.Slice(item.Part.First, item.Part.Count);
        var indices = _indices.Take(triangles.Length);
        for (var i = 0; i < triangles.Length; i++)
            indices[i] = triangles[i] + first;

        batch.Part = batch.Part with { Count = batch.Part.Count + triangles.Length };
    }

    // ---- the drawing itself

    void Upload()
    {
        _gl.BindBuffer(BufferTargetARB.UniformBuffer, _sceneBuffer);
        _gl.BufferData<Vector4>(BufferTargetARB.UniformBuffer, _scene, BufferUsageARB.StreamDraw);
        _gl.BindBufferBase(BufferTargetARB.UniformBuffer, ShaderProgram.SCENE, _sceneBuffer);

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

        _gl.BindVertexArray(_streamArray);
        _gl.BindBuffer(BufferTargetARB.ArrayBuffer, _streamVertices);
        _gl.BufferData(BufferTargetARB.ArrayBuffer, _vertices.All, BufferUsageARB.StreamDraw);
        _gl.BindBuffer(BufferTargetARB.ArrayBuffer, _streamOwners);
        _gl.BufferData(BufferTargetARB.ArrayBuffer, _owners.All, BufferUsageARB.StreamDraw);
        _gl.BufferData(BufferTargetARB.ElementArrayBuffer, _indices.All, BufferUsageARB.StreamDraw);
    }

    void Draw(in Batch batch, bool isUpsideDown)
    {
        var style = _styles[batch.Style];
        var variant = (style.IsSeeThrough ? Variant.SeeThrough : 0) | (batch.IsBent ? Variant.Skinned : 0) | (batch.IsStreamed ? Variant.Streamed : 0) | _lamps;
        _gl.UseProgram(ProgramFor(batch.Style, style, variant).Name);
        if (_set != style)
            Set(style);

        _gl.FrontFace(batch.IsMirrored != isUpsideDown ? FrontFaceDirection.Ccw : FrontFaceDirection.CW);
        var row = (nuint)sizeof(Vector4);
        _gl.BindBufferRange(BufferTargetARB.UniformBuffer, ShaderProgram.OBJECTS, _objectBuffer, (nint)(batch.FirstRow * (int)row), ShaderProgram.OBJECT_ROOM * row);
        if (batch.IsBent)
            _gl.BindBufferRange(BufferTargetARB.UniformBuffer, ShaderProgram.BONES, _boneBuffer, (nint)(batch.FirstBone * (int)row), ShaderProgram.BONE_ROOM * row);

        FindRuns(batch);
        if (batch.IsFading)
        {
            // First its front alone, unseen: or one would look into it.
            _gl.ColorMask(false, false, false, false);
            DrawRuns(batch);
            _gl.ColorMask(true, true, true, true);
        }

        DrawRuns(batch);
    }

    /// <summary>What of the batch is in sight.</summary>
    void FindRuns(in Batch batch)
    {
        _runs.Clear();
        if (batch.Mesh is not { } mesh)
        {
            _gl.BindVertexArray(_streamArray);
            _runs.Add(batch.Part);
            return;
        }

        var known = Find(mesh);
        known.Bind(mesh);
        if (known.Patches.Count == 0 || batch.Copies > 1)
        {
            _runs.Add(batch.Part);
            return;
        }

        var end = batch.Part.First + batch.Part.Count;
        foreach (var (part, bounds) in known.Patches)
        {
            if (part.First < batch.Part.First || part.First >= end || !IsInSight(bounds.In(batch.Place)))
                continue;

            // One patch too many costs less than another draw.
            if (_runs.Count > 0 && part.First - _runs[^1].First - _runs[^1].Count <= Patches.TRIANGLES * 3)
                _runs[^1] = _runs[^1] with { Count = part.First + part.Count - _runs[^1].First };
            else
                _runs.Add(part);
        }
    }

    void DrawRuns(in Batch batch)
    {
        foreach (var run in _runs)
            Draw(run, batch.Mesh is null ? 1 : batch.Copies);
    }

    void Draw(MeshPart part, int copies)
    {
        _gl.DrawElementsInstanced(PrimitiveType.Triangles, (uint)part.Count, DrawElementsType.UnsignedInt, (void*)(part.First * sizeof(int)), (uint)copies);
        Calls++;
        Triangles += part.Count / 3 * copies;
    }

    void Set(in Style style)
    {
        _set = style;
        Switch(EnableCap.Blend, style.IsSeeThrough);
        _gl.BlendEquationSeparate(style.Blending == Blending.Subtract ? BlendEquationModeEXT.FuncReverseSubtract : BlendEquationModeEXT.FuncAdd, BlendEquationModeEXT.FuncAdd);
        switch (style.Blending)
        {
            case Blending.Alpha:
                // The window has no use for alpha: there it says where edges are still to be smoothed.
                var isMarked = _isForWindow && style.Shader.Source.IsSmooth;
                _gl.BlendFuncSeparate(
                    BlendingFactor.SrcAlpha, BlendingFactor.OneMinusSrcAlpha, isMarked ? BlendingFactor.Zero : BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
                break;
            case Blending.Add or Blending.Subtract:
                _gl.BlendFuncSeparate(BlendingFactor.SrcAlpha, BlendingFactor.One, BlendingFactor.Zero, BlendingFactor.One);
                break;
            case Blending.Multiply:
                _gl.BlendFuncSeparate(BlendingFactor.DstColor, BlendingFactor.Zero, BlendingFactor.Zero, BlendingFactor.One);
                break;
        }

        Switch(EnableCap.CullFace, style.Culling != Culling.None);
        if (style.Culling != Culling.None)
            _gl.CullFace(style.Culling == Culling.Back ? TriangleFace.Back : TriangleFace.Front);

        _gl.ColorMask(style.WritesColor, style.WritesColor, style.WritesColor, style.WritesColor);
        // Without the test nothing could be written, so it is left on and always passed.
        _gl.Enable(EnableCap.DepthTest);
        _gl.DepthFunc(style.TestsDepth ? DepthFunction.Lequal : DepthFunction.Always);
        _gl.DepthMask(style.WritesDepth);
        Switch(EnableCap.PolygonOffsetFill, style.Lift != 0);
        _gl.PolygonOffset(-style.Lift, -style.Lift);
        Set(style.Stencil);
        for (var i = 0; i < Math.Min(style.Shader.Source.Textures.Count, TextureSet.MOST); i++)
            _textures.Bind(i, style.Textures[i], style.Shader.Source.Textures[i].Kind);
    }

    void Set(Stencil stencil)
    {
        Switch(EnableCap.StencilTest, stencil.Writes || stencil.Test != StencilTest.Always);
        var test = stencil.Test switch
        {
            StencilTest.Equal => StencilFunction.Equal,
            StencilTest.NotEqual => StencilFunction.Notequal,
            // The card compares our number with the picture's, not the other way round.
            StencilTest.Less => StencilFunction.Greater,
            StencilTest.Greater => StencilFunction.Less,
            _ => StencilFunction.Always,
        };
        _gl.StencilFunc(test, stencil.Number, stencil.Mask);
        _gl.StencilMask(stencil.Writes ? stencil.Mask : 0u);
        _gl.StencilOp(StencilOp.Keep, StencilOp.Keep, StencilOp.Replace);
    }

    void Switch(EnableCap what, bool isOn)
    {
        if (isOn)
            _gl.Enable(what);
        else
            _gl.Disable(what);
    }

    ShaderProgram ProgramFor(int number, in Style style, Variant variant)
    {
        if (_programs.TryGetValue((number, variant), out var known))
            return known;

        // Styles differ in many ways that make no other program.
        foreach (var ((other, otherVariant), program) in _programs)
        {
            if (otherVariant == variant && _styles[other].Shader.Source == style.Shader.Source && _styles[other].Keywords == style.Keywords)
                return _programs[(number, variant)] = program;
        }

        return _programs[(number, variant)] = Compile(style, variant);
    }

    ShaderProgram Compile(in Style style, Variant variant)
    {
        try
        {
            return ShaderProgram.Compile(_gl, style.Shader, style.Keywords, variant, style.Shader.Source.Rows);
        }
        catch (DisplayException exception) when (style.Shader.Name != Shader.LIT)
        {
            // One strange surface is better than no game.
            Log.Error(exception.Message);
            return ShaderProgram.Compile(_gl, Shader.Find(Shader.BROKEN), 0, variant, style.Shader.Source.Rows);
        }
    }

    CardMesh Find(Mesh mesh)
    {
        if (!_meshes.TryGetValue(mesh, out var known))
            _meshes[mesh] = known = new CardMesh(_gl);

        known.LastUse = _picture;
        return known;
    }

    /// <summary>Nobody says when a mesh is done with, so what wasn't seen for long makes room. If it comes back, it is read in again.</summary>
    void DropUnused()
    {
        foreach (var (mesh, known) in _meshes)
        {
            if (known.LastUse > _picture - PICTURES_KEPT)
                continue;

            known.Delete();
            _meshes.Remove(mesh);
        }
    }

    /// <summary>A box that is seen from within.</summary>
    static Mesh MakeDome()
    {
        var dome = Mesh.Box(Vector3.One);
        dome.WriteTriangles(dome.Triangles.Length).Reverse();
        return dome;
    }

    struct Item
    {
        public PropertyBlock Own;
        public SkinnedRenderer? Skin;
        public Mesh Mesh;
        public MeshPart Part;
        public MaterialUse Use;
        public int Style;
        public Matrix4x4 Place;
        public float Reflections;
        public bool IsFading, IsMirrored;

        public readonly bool IsBent => Skin is not null;
    }

    struct Batch
    {
        public int Style;
        public Mesh? Mesh;
        public MeshPart Part;
        public Matrix4x4 Place;
        public int Copies, FirstRow, FirstBone;
        public bool IsStreamed, IsBent, IsFading, IsMirrored;
    }

    /// <summary>A list that is filled anew for every picture and hands out room to write into.</summary>
    struct Store<T>
    {
        T[] _room;

        public int Count { get; private set; }

        public readonly ReadOnlySpan<T> All => _room.AsSpan(0, Count);

        public void Clear() => Count = 0;

        public Span<T> Take(int count)
        {
            Reserve(count);
            Count += count;
            return _room.AsSpan(Count - count, count);
        }

        public void Align(int step) => Take((step - Count % step) % step);

        public void Reserve(int more)
        {
            _room ??= new T[1024];
            if (Count + more > _room.Length)
                Array.Resize(ref _room, Math.Max(Count + more, _room.Length * 2));
        }

        public readonly ReadOnlySpan<T> WithRoom(int more) => _room.AsSpan(0, Count + more);
    }
}
