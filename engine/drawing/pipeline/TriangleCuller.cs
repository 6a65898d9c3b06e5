using System.Runtime.Intrinsics;
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>
/// CPU culling of triangles that would cover no pixel: back faces, off-screen ones and those that fall between pixel centres,
/// which together are most of them. Only for software rasterizers, where one thread shades all vertices while the others wait.
/// The rendered image is unchanged.
/// </summary>
internal sealed class TriangleCuller(GL gl) : IThreadPoolWorkItem
{
    const int TRIANGLES_PER_FLUSH = 8000;

    readonly uint _indexBuffer = gl.GenBuffer();

    // Only the first are in use. Replaced as a whole when it grows, since a late worker may still look through it.
    Job[] _jobs = [];
    int _jobCount,
        _unfinishedJobs;
    ScratchBuffer<int> _indices;
    int _unflushedTriangles;

    // In pixels, with pixel centres at whole numbers. NaN for vertices before the near plane: their triangles are always kept.
    [ThreadStatic, ProcessWide("scratch space of one thread, cleared before each use")]
    static ScratchBuffer<Vector2> _screenPositions;

    /// <summary>Viewport size in pixels.</summary>
    public Vector2 ViewportSize { get; set; }

    /// <summary>Only single instances with the lit shader can be culled, and only if no feature moves their vertices.</summary>
    public static bool Supports(in Batch batch, in RenderState state) =>
        batch.Mesh is not null && batch.InstanceCount == 1 && state.Shader.Name == Shader.LIT && !state.Source.MovesVertices;

    /// <summary>Has these ranges of the batch's mesh culled by the next <see cref="Cull"/>.</summary>
    public void Add(in Batch batch, GpuMesh mesh, CullMode culling, BatchRanges ranges)
    {
        if (_jobCount == _jobs.Length)
            _jobs = [.. _jobs, .. Enumerable.Range(0, Math.Max(16, _jobCount)).Select(static _ => new Job())];

        _jobs[_jobCount++].Set(batch, mesh, culling, ranges);
    }

    /// <summary>
    /// Culls what was added, all cores at once, and replaces its ranges by ranges of the index buffer with the surviving triangles.
    /// </summary>
    public void Cull(Batcher batcher, in CameraView view)
    {
        var (half, middle) = (ViewportSize / 2, (ViewportSize - Vector2.One) / 2);
        var toPixels = view.ViewProjection * new Matrix4x4(half.X, 0, 0, 0, 0, half.Y, 0, 0, 0, 0, 1, 0, middle.X, middle.Y, 0, 1);
        _unfinishedJobs = _jobCount;
        for (var i = 0; i < _jobCount; i++)
            _jobs[i].Start(batcher, toPixels, ViewportSize);

        // Not Parallel.For, which would leave garbage in every frame.
        for (var worker = 1; worker < Math.Min(Environment.ProcessorCount, _jobCount); worker++)
            ThreadPool.UnsafeQueueUserWorkItem(this, preferLocal: false);

        ((IThreadPoolWorkItem)this).Execute();
        for (var wait = default(SpinWait); Volatile.Read(ref _unfinishedJobs) > 0; )
            wait.SpinOnce(sleep1Threshold: -1);

        _indices.Clear();
        for (var i = 0; i < _jobCount; i++)
            Append(_jobs[i].VisibleIndices, _jobs[i].Ranges);

        _jobCount = 0;
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _indexBuffer);
        gl.BufferData(BufferTargetARB.ArrayBuffer, _indices.Items, BufferUsageARB.StreamDraw);
    }

    /// <summary>Does what no other worker has begun.</summary>
    void IThreadPoolWorkItem.Execute()
    {
        foreach (var job in _jobs)
        {
            if (job.TryRun())
                Interlocked.Decrement(ref _unfinishedJobs);
        }
    }

    /// <summary>Sets the bound vertex array to read the surviving triangles.</summary>
    public void BindIndices() => gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, _indexBuffer);

    /// <summary>Counts drawn triangles and flushes regularly, because the rasterizer's threads start only at a flush.</summary>
    public void FlushIfDue(int triangles)
    {
        _unflushedTriangles += triangles;
        if (_unflushedTriangles < TRIANGLES_PER_FLUSH)
            return;

        _unflushedTriangles = 0;
        gl.Flush();
    }

    void Append(ReadOnlySpan<int> visible, BatchRanges ranges)
    {
        ranges.Parts.Clear();
        ranges.AreCulled = true;
        for (var first = 0; first < visible.Length; first += 3 * TRIANGLES_PER_FLUSH)
            ranges.Parts.Add(new SubMesh(_indices.Count + first, Math.Min(3 * TRIANGLES_PER_FLUSH, visible.Length - first)));

        visible.CopyTo(_indices.Append(visible.Length));
    }

    /// <summary>One batch and what is visible of it.</summary>
    sealed class Job
    {
        // Pixels. The driver snaps vertices to a sub-pixel grid, so a triangle that misses by less than this is kept.
        const float TOLERANCE = 1 / 64f;

        Batch _batch;
        GpuMesh? _mesh;
        Batcher? _batcher;
        Matrix4x4 _worldToPixels;
        Vector2 _viewportSize;
        bool _isDue;
        int _cullSign;
        ScratchBuffer<int> _visibleIndices;

        public BatchRanges Ranges { get; private set; } = new();
        public ReadOnlySpan<int> VisibleIndices => _visibleIndices.Items;

        public void Set(in Batch batch, GpuMesh mesh, CullMode culling, BatchRanges ranges)
        {
            _batch = batch;
            _mesh = mesh;
            Ranges = ranges;
            // 1 culls counter-clockwise triangles, -1 clockwise ones, 0 neither.
            _cullSign =
                culling == CullMode.None ? 0
                : culling == CullMode.Back != batch.IsMirrored ? 1
                : -1;
        }

        /// <summary>Lets the first worker that comes do it.</summary>
        public void Start(Batcher batcher, in Matrix4x4 worldToPixels, Vector2 viewportSize)
        {
            _batcher = batcher;
            _worldToPixels = worldToPixels;
            _viewportSize = viewportSize;
            Volatile.Write(ref _isDue, true);
        }

        /// <returns>False if it isn't due, or another worker has it.</returns>
        public bool TryRun()
        {
            if (!Interlocked.Exchange(ref _isDue, false))
                return false;

            Project(
                _mesh!.Vertices,
                _batch.IsSkinned ? _batch.Mesh!.Weights : [],
                _batcher!.BonesOf(_batch),
                _batch.LocalToWorld * _worldToPixels
            );
            _visibleIndices.Clear();
            foreach (var range in Ranges.Parts)
                KeepVisible(_mesh.Triangles.Slice(range.First, range.Count));

            // The mesh may belong to a level that the player leaves.
            (_batch, _mesh) = (default, null);
            return true;
        }

        void Project(ReadOnlySpan<Vertex> vertices, ReadOnlySpan<BoneWeights> weights, ReadOnlySpan<Vector4> bones, Matrix4x4 toPixels)
        {
            _screenPositions.Clear();
            var positions = _screenPositions.Append(vertices.Length);
            for (var i = 0; i < positions.Length; i++)
            {
                var clip = Vector4.Transform(
                    weights.IsEmpty ? vertices[i].Position : Skin(vertices[i].Position, weights[i], bones),
                    toPixels
                );
                positions[i] = clip.Z > -clip.W ? clip.AsVector2() / clip.W : Vector2.NaN;
            }
        }

        static Vector3 Skin(Vector3 position, BoneWeights weights, ReadOnlySpan<Vector4> bones)
        {
            var (from, skinned) = (new Vector4(position, 1), Vector3.Zero);
            for (var row = 0; row < 3; row++)
            {
                skinned[row] = Vector4.Dot(
                    from,
                    bones[weights.Bone0 * 3 + row] * weights.Weight0
                        + bones[weights.Bone1 * 3 + row] * weights.Weight1
                        + bones[weights.Bone2 * 3 + row] * weights.Weight2
                        + bones[weights.Bone3 * 3 + row] * weights.Weight3
                );
            }

            return skinned / 255;
        }

        void KeepVisible(ReadOnlySpan<int> triangles)
        {
            var positions = _screenPositions.Items;
            var (tolerance, lastPixel) = (new Vector2(TOLERANCE), _viewportSize - Vector2.One);
            for (var i = 0; i + 2 < triangles.Length; i += 3)
            {
                var (a, b, c) = (positions[triangles[i]], positions[triangles[i + 1]], positions[triangles[i + 2]]);
                var signedArea = Vector2.Cross(b - a, c - a);
                var (low, high) = (Vector2.MinNative(a, Vector2.MinNative(b, c)), Vector2.MaxNative(a, Vector2.MaxNative(b, c)));
                var isBackFace = signedArea * _cullSign > Vector2.Sum(high - low) * TOLERANCE;
                var first = Vector2.MaxNative(Vector128.Ceiling((low - tolerance).AsVector128()).AsVector2(), Vector2.Zero);
                var missesPixels = Vector2.GreaterThanAny(first, Vector2.MinNative(high + tolerance, lastPixel));
                if (float.IsNaN(signedArea) || !(isBackFace || missesPixels))
                    triangles.Slice(i, 3).CopyTo(_visibleIndices.Append(3));
            }
        }
    }
}
