using Silk.NET.OpenGL;

namespace Engine;

/// <summary>Sets the graphics card to draw in a style: its shader, its textures, how it blends and what it tests.</summary>
internal sealed class CardStyle(GL gl, Styles styles, CardTextures textures)
{
    readonly Dictionary<(int Style, Variant Variant), ShaderProgram> _programs = [];
    int _set;
    bool _isForWindow;

    public void Begin(bool isForWindow) => (_set, _isForWindow) = (-1, isForWindow);

    public void Use(int number, Variant variant)
    {
        var style = styles[number];
        gl.UseProgram(ProgramFor(number, style, variant | (style.IsSeeThrough ? Variant.SeeThrough : 0)).Name);
        if (_set != number)
            Set(style);

        _set = number;
    }

    /// <summary>Leaves the card so that it can be cleared.</summary>
    public void End()
    {
        gl.ColorMask(true, true, true, true);
        gl.DepthMask(true);
        gl.Disable(EnableCap.StencilTest);
        gl.Disable(EnableCap.PolygonOffsetFill);
    }

    void Set(in Style style)
    {
        Switch(EnableCap.Blend, style.IsSeeThrough);
        gl.BlendEquationSeparate(style.Blending == Blending.Subtract ? BlendEquationModeEXT.FuncReverseSubtract : BlendEquationModeEXT.FuncAdd, BlendEquationModeEXT.FuncAdd);
        switch (style.Blending)
        {
            case Blending.Alpha:
                // The window has no use for alpha: there it says where edges are still to be smoothed.
                var isMarked = _isForWindow && style.Shader.Source.IsSmooth;
                gl.BlendFuncSeparate(
                    BlendingFactor.SrcAlpha, BlendingFactor.OneMinusSrcAlpha, isMarked ? BlendingFactor.Zero : BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
                break;
            case Blending.Add or Blending.Subtract:
                gl.BlendFuncSeparate(BlendingFactor.SrcAlpha, BlendingFactor.One, BlendingFactor.Zero, BlendingFactor.One);
                break;
            case Blending.Multiply:
                gl.BlendFuncSeparate(BlendingFactor.DstColor, BlendingFactor.Zero, BlendingFactor.Zero, BlendingFactor.One);
                break;
        }

        Switch(EnableCap.CullFace, style.Culling != Culling.None);
        if (style.Culling != Culling.None)
            gl.CullFace(style.Culling == Culling.Back ? TriangleFace.Back : TriangleFace.Front);

        gl.ColorMask(style.WritesColor, style.WritesColor, style.WritesColor, style.WritesColor);
        // Without the test nothing could be written, so it is left on and always passed.
        gl.Enable(EnableCap.DepthTest);
        gl.DepthFunc(style.TestsDepth ? DepthFunction.Lequal : DepthFunction.Always);
        gl.DepthMask(style.WritesDepth);
        Switch(EnableCap.PolygonOffsetFill, style.Lift != 0);
        gl.PolygonOffset(-style.Lift, -style.Lift);
        Set(style.Stencil);
        for (var i = 0; i < Math.Min(style.Shader.Source.Textures.Count, TextureSet.MOST); i++)
            textures.Bind(i, style.Textures[i], style.Shader.Source.Textures[i].Kind);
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
        gl.StencilFunc(test, stencil.Number, stencil.Mask);
        gl.StencilMask(stencil.Writes ? stencil.Mask : 0u);
        gl.StencilOp(StencilOp.Keep, StencilOp.Keep, StencilOp.Replace);
    }

    void Switch(EnableCap what, bool isOn)
    {
        if (isOn)
            gl.Enable(what);
        else
            gl.Disable(what);
    }

    ShaderProgram ProgramFor(int number, in Style style, Variant variant)
    {
        if (_programs.TryGetValue((number, variant), out var known))
            return known;

        // Styles differ in many ways that make no other program.
        foreach (var ((other, otherVariant), program) in _programs)
        {
            if (otherVariant == variant && styles[other].Shader.Source == style.Shader.Source && styles[other].Keywords == style.Keywords)
                return _programs[(number, variant)] = program;
        }

        return _programs[(number, variant)] = Compile(style, variant);
    }

    ShaderProgram Compile(in Style style, Variant variant)
    {
        try
        {
            return ShaderProgram.Compile(gl, style.Shader, style.Keywords, variant, style.Shader.Source.Rows);
        }
        catch (DisplayException exception) when (style.Shader.Name != Shader.LIT)
        {
            // One strange surface is better than no game.
            Log.Error(exception.Message);
            return ShaderProgram.Compile(gl, Shader.Find(Shader.BROKEN), 0, variant, style.Shader.Source.Rows);
        }
    }
}
