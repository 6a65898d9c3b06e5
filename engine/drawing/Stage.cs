/*
 * Keeps the off-screen buffers that a picture is drawn into and copies the result to its target.
 * Begin settles the number of samples, rebuilds the buffers if that or the size has changed, and
 * binds the one to draw into. After the caller's drawing, End merges the samples if there are
 * several and draws the texture through one of two shaders. End and the Sieve property go by the
 * size and samples of the latest Begin, so that has to come first.
 */
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>
/// Where a picture is made before the window gets it, in linear light. Edges are smoothed on the way: by several samples for each
/// pixel where a graphics card does that, afterwards where the processor draws, since it would take three times as long.
/// </summary>
internal sealed unsafe class Stage(GL gl)
{
    /// <summary>
    /// Asked of the driver by name, so the GL context must be current when a stage is constructed.
    /// </summary>
    readonly bool _isSoftware = gl.GetStringS(StringName.Renderer).Contains("llvmpipe", StringComparison.OrdinalIgnoreCase)
        || gl.GetStringS(StringName.Renderer).Contains("software", StringComparison.OrdinalIgnoreCase);
    /// <summary>
    /// Has no attributes or buffers, as the shaders can go by the vertex number alone; but a core
    /// profile draws nothing without a bound vertex array.
    /// </summary>
    readonly uint _corners = gl.GenVertexArray();
    readonly uint _smooth = Link(gl, "smooth"), _show = Link(gl, "show"), _blended = MakeSampler(gl);
    readonly List<uint> _buffers = [];
    readonly Sieve _sieve = new(gl);
    (int Width, int Height, int Samples) _size;
    /// <summary>
    /// Zero in _frame means that nothing is built yet, zero in _sampledFrame that there is one
    /// sample per pixel.
    /// </summary>
    uint _frame, _sampledFrame, _picture;

    /// <summary>For the picture that was begun, if it is quicker with one.</summary>
    public Sieve? Sieve => _isSoftware && _size.Samples == 1 ? _sieve : null;

    /// <param name="hasTime">Nobody waits for the next picture: this one gets its samples, whoever draws it.</param>
    public void Begin(int width, int height, bool hasTime)
    {
        // A setting of 8 where the driver allows 4 gives 4, and a setting of 0 gives 1.
        var samples = _isSoftware && !hasTime ? 1 : Math.Clamp(Quality.Now.Antialiasing, 1, gl.GetInteger((GetPName)GLEnum.MaxSamples));
        // The size starts as zeros and samples are at least 1, so the first call builds.
        if (_size != (width, height, samples))
            Build(width, height, samples);

        gl.BindFramebuffer(FramebufferTarget.Framebuffer, samples > 1 ? _sampledFrame : _frame);
        gl.Viewport(0, 0, (uint)width, (uint)height);
    }

    /// <summary>Puts the picture into the window, or whatever was aimed at before.</summary>
    public void End(uint window)
    {
        var (width, height, samples) = _size;
        // From here on colours are passed on as they are written.
        gl.Disable(EnableCap.FramebufferSrgb);
        if (samples > 1)
        {
            gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, _sampledFrame);
            gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, _frame);
            // Blitting from a sampled buffer to a plain one merges the samples. Both areas must be
            // equally large for that. Depth is left behind, since the shaders read only colour.
            gl.BlitFramebuffer(0, 0, width, height, 0, 0, width, height, ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);
        }

        gl.BindFramebuffer(FramebufferTarget.Framebuffer, window);
        // These stay off afterwards, as does the sRGB conversion: whoever draws next has to set
        // what it needs.
        gl.Disable(EnableCap.Blend);
        gl.Disable(EnableCap.DepthTest);
        gl.Disable(EnableCap.CullFace);
        // Smoothing stands in for samples that were wanted but not taken: with a setting of 4 and
        // one sample it runs, with a setting of 1 it doesn't.
        gl.UseProgram(samples == 1 && Quality.Now.Antialiasing > 1 ? _smooth : _show);
        // The same texture goes to two units: unit 1 reads it through the blending sampler, unit 0
        // by the texture's own nearest filter.
        gl.ActiveTexture(TextureUnit.Texture1);
        gl.BindTexture(TextureTarget.Texture2D, _picture);
        gl.BindSampler(1, _blended);
        gl.ActiveTexture(TextureUnit.Texture0);
        gl.BindTexture(TextureTarget.Texture2D, _picture);
        gl.BindVertexArray(_corners);
        gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
        // A sampler left here would override the filters of whatever texture is bound to unit 1
        // next.
        gl.BindSampler(1, 0);
    }

    static uint Link(GL gl, string name)
    {
        const string VERSION = "#version 410 core\n";
        var source = ShaderSource.Find(name)!;
        var program = ShaderProgram.Link(gl, name, VERSION + source.Vertex, VERSION + source.Fragment);
        // Uniform1 writes to the program in use, so this comes first. A program without that
        // uniform yields location -1, which GL ignores.
        gl.UseProgram(program);
        gl.Uniform1(gl.GetUniformLocation(program, "blended"), 1);
        return program;
    }

    /// <summary>Reads the colour between pixels. The picture itself gives them as they are.</summary>
    static uint MakeSampler(GL gl)
    {
        var sampler = gl.GenSampler();
        gl.SamplerParameter(sampler, SamplerParameterI.MinFilter, (int)GLEnum.Linear);
        gl.SamplerParameter(sampler, SamplerParameterI.MagFilter, (int)GLEnum.Linear);
        gl.SamplerParameter(sampler, SamplerParameterI.WrapS, (int)GLEnum.ClampToEdge);
        gl.SamplerParameter(sampler, SamplerParameterI.WrapT, (int)GLEnum.ClampToEdge);
        gl.SamplerParameter(sampler, (SamplerParameterI)CardTextures.DECODE, CardTextures.SKIP_DECODE);
        return sampler;
    }

    void Build(int width, int height, int samples)
    {
        if (_frame != 0)
        {
            gl.DeleteFramebuffer(_frame);
            // With one sample this name is 0, which GL skips.
            gl.DeleteFramebuffer(_sampledFrame);
            gl.DeleteTexture(_picture);
            foreach (var buffer in _buffers)
                gl.DeleteRenderbuffer(buffer);

            _buffers.Clear();
        }

        (_size, _sampledFrame) = ((width, height, samples), 0);
        _sieve.Size = new Vector2(width, height);
        _picture = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2D, _picture);
        gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Srgb8Alpha8, (uint)width, (uint)height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, null);
        CardTextures.KeepWritten(gl);
        // The texture has a single level; GL's default filter expects smaller ones too and would
        // leave it incomplete.
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)GLEnum.Nearest);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)GLEnum.Nearest);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)GLEnum.ClampToEdge);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)GLEnum.ClampToEdge);

        _frame = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, _frame);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, _picture, 0);
        if (samples > 1)
        {
            _sampledFrame = gl.GenFramebuffer();
            gl.BindFramebuffer(FramebufferTarget.Framebuffer, _sampledFrame);
            Attach(FramebufferAttachment.ColorAttachment0, InternalFormat.Srgb8Alpha8);
        }

        // Lands on the framebuffer bound last: the sampled one if there is one, or else _frame.
        // With several samples _frame has colour only, enough to receive the blit.
        Attach(FramebufferAttachment.DepthStencilAttachment, InternalFormat.Depth24Stencil8);
    }

    /// <summary>
    /// Expects the framebuffer to be bound. Colour and depth get the same number of samples,
    /// without which the framebuffer would be incomplete.
    /// </summary>
    void Attach(FramebufferAttachment place, InternalFormat format)
    {
        var buffer = gl.GenRenderbuffer();
        gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, buffer);
        if (_size.Samples > 1)
            gl.RenderbufferStorageMultisample(RenderbufferTarget.Renderbuffer, (uint)_size.Samples, format, (uint)_size.Width, (uint)_size.Height);
        else
            gl.RenderbufferStorage(RenderbufferTarget.Renderbuffer, format, (uint)_size.Width, (uint)_size.Height);

        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, place, RenderbufferTarget.Renderbuffer, buffer);
        // Remembered so that the next Build can delete it.
        _buffers.Add(buffer);
    }
}
