using Silk.NET.OpenGL;

namespace Engine;

/// <summary>Applies a <see cref="RenderState"/> to OpenGL: shader program, textures, blending, culling, depth and stencil.</summary>
internal sealed class GpuState(GL gl, RenderStateRegistry states, GpuTextures textures)
{
    /// <summary>
    /// The part of the depth buffer for what is in front. All of it is nearer than a hand can be, and keeps its own order.
    /// </summary>
    const float FRONT_DEPTH = 0.1f;

    readonly Dictionary<(int StateId, ShaderVariant Variant), ShaderProgram> _programs = [];
    int _currentStateId;
    bool _isForWindow;

    public int ProgramCount { get; private set; }

    public void Begin(bool isForWindow) => (_currentStateId, _isForWindow) = (-1, isForWindow);

    public void Apply(int stateId, ShaderVariant variant)
    {
        var state = states[stateId];
        if (!state.Source.UsesLights)
            variant &= ~(ShaderVariant.TwoLights | ShaderVariant.FourLights);

        gl.UseProgram(ProgramFor(stateId, state, variant | (state.IsTransparent ? ShaderVariant.Transparent : 0)).Handle);
        if (_currentStateId != stateId)
            SetState(state);

        _currentStateId = stateId;
    }

    /// <summary>Restores the write masks and tests, so that the target can be cleared.</summary>
    public void End()
    {
        gl.ColorMask(true, true, true, true);
        gl.DepthMask(true);
        gl.DepthRange(0, 1);
        gl.Disable(EnableCap.StencilTest);
        gl.Disable(EnableCap.PolygonOffsetFill);
    }

    void SetState(in RenderState state)
    {
        SetEnabled(EnableCap.Blend, state.IsTransparent);
        gl.BlendEquationSeparate(
            state.BlendMode == BlendMode.Subtract ? BlendEquationModeEXT.FuncReverseSubtract : BlendEquationModeEXT.FuncAdd,
            BlendEquationModeEXT.FuncAdd
        );
        switch (state.BlendMode)
        {
            case BlendMode.Alpha:
                // In the window's frame buffer, alpha marks the pixels that post-process antialiasing may smooth.
                var skipsAntialiasing = _isForWindow && state.Source.IsAntialiased;
                gl.BlendFuncSeparate(
                    BlendingFactor.SrcAlpha,
                    BlendingFactor.OneMinusSrcAlpha,
                    skipsAntialiasing ? BlendingFactor.Zero : BlendingFactor.One,
                    BlendingFactor.OneMinusSrcAlpha
                );
                break;
            case BlendMode.Add or BlendMode.Subtract:
                gl.BlendFuncSeparate(BlendingFactor.SrcAlpha, BlendingFactor.One, BlendingFactor.Zero, BlendingFactor.One);
                break;
            case BlendMode.Multiply:
                gl.BlendFuncSeparate(BlendingFactor.DstColor, BlendingFactor.Zero, BlendingFactor.Zero, BlendingFactor.One);
                break;
        }

        SetEnabled(EnableCap.CullFace, state.CullMode != CullMode.None);
        if (state.CullMode != CullMode.None)
            gl.CullFace(state.CullMode == CullMode.Back ? TriangleFace.Back : TriangleFace.Front);

        gl.ColorMask(state.WritesColor, state.WritesColor, state.WritesColor, state.WritesColor);
        // OpenGL writes no depth with the depth test disabled, so the test stays on and always passes.
        gl.Enable(EnableCap.DepthTest);
        gl.DepthFunc(state.TestsDepth ? DepthFunction.Lequal : DepthFunction.Always);
        gl.DepthMask(state.WritesDepth);
        gl.DepthRange(0, state.IsInFront ? FRONT_DEPTH : 1);
        SetEnabled(EnableCap.PolygonOffsetFill, state.DepthBias != 0);
        gl.PolygonOffset(-state.DepthBias, -state.DepthBias);
        SetState(state.Stencil);
        for (var i = 0; i < Math.Min(state.Source.Textures.Count, TextureSet.CAPACITY); i++)
            textures.Bind(i, state.Textures[i], state.Source.Textures[i].Kind);
    }

    void SetState(Stencil stencil)
    {
        SetEnabled(EnableCap.StencilTest, stencil.Writes || stencil.Test != StencilTest.Always);
        var test = stencil.Test switch
        {
            StencilTest.Equal => StencilFunction.Equal,
            StencilTest.NotEqual => StencilFunction.Notequal,
            // OpenGL compares the reference with the buffer; StencilTest compares the buffer with the reference.
            StencilTest.Less => StencilFunction.Greater,
            StencilTest.Greater => StencilFunction.Less,
            _ => StencilFunction.Always,
        };
        gl.StencilFunc(test, stencil.Reference, stencil.Mask);
        gl.StencilMask(stencil.Writes ? stencil.Mask : 0u);
        gl.StencilOp(StencilOp.Keep, StencilOp.Keep, StencilOp.Replace);
    }

    void SetEnabled(EnableCap capability, bool isOn)
    {
        if (isOn)
            gl.Enable(capability);
        else
            gl.Disable(capability);
    }

    ShaderProgram ProgramFor(int stateId, in RenderState state, ShaderVariant variant)
    {
        if (_programs.TryGetValue((stateId, variant), out var cached))
            return cached;

        // States with the same shader and keywords share one program.
        foreach (var ((other, otherVariant), program) in _programs)
        {
            if (otherVariant == variant && states[other].Source == state.Source)
                return _programs[(stateId, variant)] = program;
        }

        ProgramCount++;
        return _programs[(stateId, variant)] = Compile(state, variant);
    }

    ShaderProgram Compile(in RenderState state, ShaderVariant variant)
    {
        try
        {
            return ShaderProgram.Compile(gl, state.Shader.Name, state.Source, variant, state.Source.Rows);
        }
        catch (DisplayException exception) when (state.Source != Shader.Find(Shader.LIT).Source)
        {
            // Fall back to the error shader: one wrong surface is better than a crash.
            Log.Error(exception.Message);
            return ShaderProgram.Compile(gl, Shader.BROKEN, Shader.Find(Shader.BROKEN).Source, variant, state.Source.Rows);
        }
    }
}
