using Silk.NET.OpenGL;

namespace Engine;

/// <summary>What is drawn of a batch.</summary>
internal sealed class BatchRanges
{
    public List<SubMesh> Parts { get; } = [];

    /// <summary>Whether they are ranges of the index buffer of <see cref="TriangleCuller"/> instead of the mesh's.</summary>
    public bool AreCulled { get; set; }
}

/// <summary>Renders one camera's view: culls and sorts the renderers, batches them and issues the draw calls.</summary>
internal sealed unsafe class ForwardPass
{
    const long MESH_CACHE_FRAMES = 1000;

    // Culled triangles between two visible ranges of a mesh: up to this many are cheaper to draw than another call.
    const int MAX_BRIDGED_TRIANGLES = 2 * ClusteredMesh.CLUSTER_TRIANGLES;

    readonly GL _gl;
    readonly RenderStateRegistry _states = Run.Get<RenderStateRegistry>();
    readonly RenderQueue _queue;
    readonly Batcher _batcher;
    readonly GpuState _gpuState;
    readonly Dictionary<Mesh, GpuMesh> _meshes = [];
    readonly uint _sceneBuffer;
    readonly Vector4[] _scene = new Vector4[SceneUniforms.ROW_COUNT];

    // One for each batch.
    readonly List<BatchRanges> _ranges = [];
    long _frameNumber;

    public ForwardPass(GL gl, GpuTextures textures)
    {
        (_gl, _sceneBuffer) = (gl, gl.GenBuffer());
        _queue = new RenderQueue(_states);
        _batcher = new Batcher(gl);
        _gpuState = new GpuState(gl, _states, textures);
    }

    /// <summary>
    /// This and <see cref="Triangles"/> are counted before <see cref="TriangleCuller"/> runs, so they are what a GPU would get.
    /// </summary>
    public int DrawCalls { get; private set; }
    public int Triangles { get; private set; }

    public void BeginFrame()
    {
        DrawCalls = Triangles = 0;
        _frameNumber++;
        if (_frameNumber % MESH_CACHE_FRAMES == 0)
            EvictMeshes(unusedFrames: MESH_CACHE_FRAMES);
    }

    public int CompiledVariants => _gpuState.ProgramCount;

    public void WarmUp() => Run.Get<ShaderWarmup>().Flush(_gl, _gpuState);

    public void Render(Camera camera, in CameraView view, in FrameInfo frame, RenderSystem system, TriangleCuller? culler)
    {
        _queue.Collect(camera, view, frame, system);
        if (_queue.Count == 0)
            return;

        _batcher.Build(_queue, frame);
        var lighting = UploadScene(view, frame, system.Lights);
        var batches = _batcher.Batches;
        while (_ranges.Count < batches.Length)
            _ranges.Add(new BatchRanges());

        for (var i = 0; i < batches.Length; i++)
            FindRanges(batches[i], _ranges[i], culler);

        culler?.Cull(_batcher, view);
        _gpuState.Begin(isForWindow: !view.FlipY);
        for (var i = 0; i < batches.Length; i++)
            Draw(batches[i], _ranges[i], view, lighting, culler);

        _gl.BindVertexArray(0);
        _gpuState.End();
    }

    /// <returns>The shader variant for the number of lights in use.</returns>
    ShaderVariant UploadScene(in CameraView view, in FrameInfo frame, List<Light> lights)
    {
        var lightCount = SceneUniforms.Write(_scene, view, lights, Time.Now + (frame.Interpolation - 1) * Time.Delta);
        _gl.BindBuffer(BufferTargetARB.UniformBuffer, _sceneBuffer);
        _gl.BufferData<Vector4>(BufferTargetARB.UniformBuffer, _scene, BufferUsageARB.StreamDraw);
        _gl.BindBufferBase(BufferTargetARB.UniformBuffer, ShaderProgram.SCENE_BINDING, _sceneBuffer);
        return lightCount == 0 ? ShaderVariant.None
            : lightCount <= 2 ? ShaderVariant.TwoLights
            : ShaderVariant.FourLights;
    }

    /// <summary>Counts what is visible of the batch, and hands it to the culler if that can take it.</summary>
    void FindRanges(in Batch batch, BatchRanges ranges, TriangleCuller? culler)
    {
        var mesh = batch.Mesh is null ? null : Bind(batch.Mesh);
        var state = _states[batch.StateId];
        ranges.AreCulled = false;
        FindVisibleClusters(batch, mesh is null || state.Source.MovesVertices ? [] : mesh.Clusters, ranges.Parts);
        AddToStatistics(batch, ranges.Parts);
        if (culler is not null && mesh is not null && TriangleCuller.Supports(batch, state))
            culler.Add(batch, mesh, state.CullMode, ranges);
    }

    void Draw(in Batch batch, BatchRanges ranges, in CameraView view, ShaderVariant lighting, TriangleCuller? culler)
    {
        if (ranges.Parts.Count == 0)
            return;

        _gl.FrontFace(batch.IsMirrored != view.FlipY ? FrontFaceDirection.Ccw : FrontFaceDirection.CW);
        _batcher.Bind(batch);
        if (batch.Mesh is not null)
            Bind(batch.Mesh);
        if (ranges.AreCulled)
            culler!.BindIndices();

        _gpuState.Apply(
            batch.StateId,
            lighting | (batch.IsSkinned ? ShaderVariant.Skinned : 0) | (batch.IsStreamed ? ShaderVariant.Streamed : 0)
        );
        if (batch.IsFading)
        {
            // Depth pre-pass, so that a fading object doesn't show its own inside.
            _gl.ColorMask(false, false, false, false);
            DrawRanges(batch, ranges.Parts, culler);
            _gl.ColorMask(true, true, true, true);
        }

        DrawRanges(batch, ranges.Parts, culler);
    }

    /// <summary>Collects the index ranges of the batch's visible clusters.</summary>
    void FindVisibleClusters(in Batch batch, ReadOnlySpan<MeshCluster> clusters, List<SubMesh> ranges)
    {
        ranges.Clear();
        if (clusters.IsEmpty || batch.InstanceCount > 1)
        {
            ranges.Add(batch.Part);
            return;
        }

        var end = batch.Part.First + batch.Part.Count;
        foreach (var (part, bounds) in clusters)
        {
            if (part.First < batch.Part.First || part.First >= end || !_queue.IsVisible(bounds.Transformed(batch.LocalToWorld)))
                continue;

            if (ranges.Count > 0 && part.First - ranges[^1].First - ranges[^1].Count <= MAX_BRIDGED_TRIANGLES * 3)
                ranges[^1] = ranges[^1] with { Count = part.First + part.Count - ranges[^1].First };
            else
                ranges.Add(part);
        }
    }

    void AddToStatistics(in Batch batch, List<SubMesh> ranges)
    {
        var passes = batch.IsFading ? 2 : 1;
        DrawCalls += ranges.Count * passes;
        foreach (var range in ranges)
            Triangles += range.Count / 3 * InstancesOf(batch) * passes;
    }

    void DrawRanges(in Batch batch, List<SubMesh> ranges, TriangleCuller? culler)
    {
        var instances = InstancesOf(batch);
        foreach (var range in ranges)
        {
            _gl.DrawElementsInstanced(
                PrimitiveType.Triangles,
                (uint)range.Count,
                DrawElementsType.UnsignedInt,
                (void*)(range.First * sizeof(int)),
                (uint)instances
            );
            culler?.FlushIfDue(range.Count / 3 * instances);
        }
    }

    static int InstancesOf(in Batch batch) => batch.IsStreamed ? 1 : batch.InstanceCount;

    GpuMesh Bind(Mesh mesh)
    {
        if (!_meshes.TryGetValue(mesh, out var gpuMesh))
            _meshes[mesh] = gpuMesh = new GpuMesh(_gl, mesh);

        gpuMesh.LastUsedFrame = _frameNumber;
        gpuMesh.Bind();
        return gpuMesh;
    }

    /// <summary>
    /// Frees the buffers of meshes that weren't drawn in the last frames, the present one included, since meshes are never disposed. A mesh
    /// drawn again is uploaded again.
    /// </summary>
    public void EvictMeshes(long unusedFrames)
    {
        foreach (var (mesh, gpuMesh) in _meshes)
        {
            if (gpuMesh.LastUsedFrame > _frameNumber - unusedFrames)
                continue;

            gpuMesh.Delete();
            _meshes.Remove(mesh);
        }
    }
}
