using Silk.NET.OpenGL;

namespace Engine;

/// <summary>The ways in which a mesh reaches the GPU. Each needs its own variant of a shader.</summary>
[Flags]
public enum DrawPaths
{
    Instanced = 1,
    Streamed = 2,
    Skinned = 4,
}

/// <summary>
/// Compiles shader variants ahead of their first use. Requests wait for the next frame, which draws one empty triangle with each:
/// drivers finish compiling only at a draw. Game code learns nothing of the outcome, so runs without a window tick alike.
/// </summary>
public sealed unsafe class ShaderWarmup
{
    readonly HashSet<Request> _requested = [];
    readonly List<Request> _pending = [];

    /// <summary>Asks for the material's variants under the present global keywords. What was asked before costs nothing.</summary>
    /// <param name="withLights">The variants for views with point or spot lights, or else those for views without.</param>
    public static void Add(Material material, DrawPaths paths, bool withLights)
    {
        var (warmup, states, compiled) = (Run.Get<ShaderWarmup>(), Run.Get<RenderStateRegistry>(), material.Compiled);
        compiled.Refresh(states);
        var lightVariants = withLights
            ? (ReadOnlySpan<ShaderVariant>)[ShaderVariant.TwoLights, ShaderVariant.FourLights]
            : [ShaderVariant.None];
        foreach (var lights in lightVariants)
        {
            warmup.Add(compiled.StateId, lights, paths, isFading: false);
            if (compiled.Source.Visibility == VisibilityMode.Fades && !compiled.State.IsTransparent)
                warmup.Add(states.IdOf(compiled.State with { BlendMode = BlendMode.Alpha }), lights, paths, isFading: true);
        }
    }

    /// <summary>Asks for all variants that the renderer can need, whether it is enabled or not.</summary>
    public static void Add(Renderer renderer)
    {
        var paths = renderer switch
        {
            SkinnedRenderer { IsSkinned: true } => DrawPaths.Skinned,
            MeshRenderer { Mesh: { } mesh, Batch: null } => Batcher.IsStreamed(mesh) ? DrawPaths.Streamed : DrawPaths.Instanced,
            _ => DrawPaths.Instanced | DrawPaths.Streamed,
        };
        foreach (var material in renderer.Materials)
        {
            Add(material, paths, withLights: false);
            Add(material, paths, withLights: true);
        }
    }

    /// <summary>Draws what is pending into the bound target, without touching a pixel.</summary>
    internal void Flush(GL gl, GpuState gpuState)
    {
        if (_pending.Count == 0)
            return;

        // One buffer of zeros serves as vertices, indices and uniforms.
        var zeros = gl.GenBuffer();
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, zeros);
        gl.BufferData<Vector4>(BufferTargetARB.ArrayBuffer, new Vector4[ShaderProgram.MAX_OBJECT_ROWS], BufferUsageARB.StaticDraw);
        ReadOnlySpan<uint> bindings = [ShaderProgram.SCENE_BINDING, ShaderProgram.OBJECTS_BINDING, ShaderProgram.BONES_BINDING];
        foreach (var binding in bindings)
            gl.BindBufferBase(BufferTargetARB.UniformBuffer, binding, zeros);

        gpuState.Begin(isForWindow: true);
        foreach (var request in _pending)
            Draw(gl, gpuState, request, zeros);

        gpuState.End();
        gl.DeleteBuffer(zeros);
        _pending.Clear();
    }

    static void Draw(GL gl, GpuState gpuState, Request request, uint zeros)
    {
        var vertexArray = gl.GenVertexArray();
        gl.BindVertexArray(vertexArray);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, zeros);
        GpuMesh.SetVertexLayout(gl);
        if (request.Variant.HasFlag(ShaderVariant.Streamed))
            Batcher.SetObjectIndexLayout(gl);
        if (request.Variant.HasFlag(ShaderVariant.Skinned))
            GpuMesh.SetWeightLayout(gl);

        gpuState.Apply(request.StateId, request.Variant);
        if (request.IsFading)
        {
            gl.ColorMask(false, false, false, false);
            gl.DrawElements(PrimitiveType.Triangles, 3, DrawElementsType.UnsignedInt, null);
            gl.ColorMask(true, true, true, true);
        }

        gl.DrawElements(PrimitiveType.Triangles, 3, DrawElementsType.UnsignedInt, null);
        gl.DeleteVertexArray(vertexArray);
    }

    void Add(int stateId, ShaderVariant lights, DrawPaths paths, bool isFading)
    {
        ReadOnlySpan<(DrawPaths, ShaderVariant)> drawPaths =
        [
            (DrawPaths.Instanced, ShaderVariant.None),
            (DrawPaths.Streamed, ShaderVariant.Streamed),
            (DrawPaths.Skinned, ShaderVariant.Skinned),
        ];
        foreach (var (path, variant) in drawPaths)
        {
            var request = new Request(stateId, variant | lights, isFading);
            if (paths.HasFlag(path) && _requested.Add(request))
                _pending.Add(request);
        }
    }

    /// <param name="IsFading">Also needs the depth pre-pass of fading objects.</param>
    readonly record struct Request(int StateId, ShaderVariant Variant, bool IsFading);
}
