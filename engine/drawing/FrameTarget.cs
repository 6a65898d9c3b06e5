/*
 * Gives cameras an off-screen framebuffer to draw into and then copies the result to the
 * framebuffer that is really wanted. Begin chooses the number of samples, rebuilds the buffers if
 * the size or that number changed, and binds the right one; Present must follow it, as it relies
 * on the size and buffers Begin left. With several samples there are two framebuffers, and Present
 * first merges the one into the other, whose colour texture a shader can read. With a single
 * sample everything is drawn straight into the latter.
 */
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>
/// Where a picture is made before the window gets it, in linear light. Edges are smoothed on the way: by several samples for each
/// pixel where a graphics card does that, afterwards where the processor draws, since it would take three times as long.
/// </summary>
internal sealed unsafe class FrameTarget(GL gl)
{
    /// <summary>
    /// These initialisers already call the card, so its context must be current when the object is
    /// made.
    /// </summary>
    readonly bool _isSoftware = gl.GetStringS(StringName.Renderer).Contains("llvmpipe", StringComparison.OrdinalIgnoreCase)
        || gl.GetStringS(StringName.Renderer).Contains("software", StringComparison.OrdinalIgnoreCase);
    /// <summary>
    /// The core profile refuses to draw without a vertex array, even where no attributes are read
    /// from one.
    /// </summary>
    readonly uint _emptyVertexArray = gl.GenVertexArray();
    readonly uint _antialiasProgram = Link(gl, "smooth"), _copyProgram = Link(gl, "show"), _linearSampler = CreateLinearSampler(gl);
    readonly List<uint> _renderbuffers = [];
    readonly TriangleCuller _culler = new(gl);
    (int Width, int Height, int Samples) _size;
    uint _framebuffer, _multisampleFramebuffer, _colorTexture;

    /// <summary>For the picture that was begun, if it is quicker with one.</summary>
    public TriangleCuller? Culler => _isSoftware && _size.Samples == 1 ? _culler : null;

    /// <param name="isScreenshot">Nobody waits for the next picture: this one gets its samples, whoever draws it.</param>
    public void Begin(int width, int height, bool isScreenshot)
    {
        // A setting of 8 on a card that can do 4 gives 4, and a setting of 0 gives 1. A screenshot
        // on a software renderer may therefore differ in samples from the pictures around it, and
        // the buffers are rebuilt for it and again afterwards.
        var samples = _isSoftware && !isScreenshot ? 1 : Math.Clamp(Quality.Current.Antialiasing, 1, gl.GetInteger((GetPName)GLEnum.MaxSamples));
        // The size starts as zeros and samples are at least 1, so the first call always creates
        // the buffers.
        if (_size != (width, height, samples))
            CreateBuffers(width, height, samples);

        gl.BindFramebuffer(FramebufferTarget.Framebuffer, samples > 1 ? _multisampleFramebuffer : _framebuffer);
        gl.Viewport(0, 0, (uint)width, (uint)height);
    }

    /// <summary>Puts the picture into the window, or whatever was aimed at before.</summary>
    public void Present(uint framebuffer)
    {
        var (width, height, samples) = _size;
        // From here on colours are passed on as they are written.
        gl.Disable(EnableCap.FramebufferSrgb);
        if (samples > 1)
        {
            // A renderbuffer can't be read by a shader, so its samples are first merged into the
            // texture's framebuffer. Both rectangles must be equally large when samples are
            // merged.
            gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, _multisampleFramebuffer);
            gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, _framebuffer);
            gl.BlitFramebuffer(0, 0, width, height, 0, 0, width, height, ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);
        }

        // Sets the target for reading as well as for drawing, which undoes the split made above.
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, framebuffer);
        // Left over from the last surface drawn, any of these could mix, reject or drop the
        // triangle. Colour mask, stencil test and viewport are not set here and must already suit
        // it.
        gl.Disable(EnableCap.Blend);
        gl.Disable(EnableCap.DepthTest);
        gl.Disable(EnableCap.CullFace);
        // Smoothing afterwards is for pictures that should have had samples but got one. A setting
        // of 4 on a software renderer takes the first program; on a card that gave 4 samples, it
        // takes the second.
        gl.UseProgram(samples == 1 && Quality.Current.Antialiasing > 1 ? _antialiasProgram : _copyProgram);
        gl.ActiveTexture(TextureUnit.Texture1);
        gl.BindTexture(TextureTarget.Texture2D, _colorTexture);
        // The same texture sits on both units: unit 1 blends between pixels because a sampler
        // overrules the texture's own filter, and unit 0 gives exact pixels.
        gl.BindSampler(1, _linearSampler);
        gl.ActiveTexture(TextureUnit.Texture0);
        gl.BindTexture(TextureTarget.Texture2D, _colorTexture);
        gl.BindVertexArray(_emptyVertexArray);
        gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
        // Left bound, the sampler would overrule the filters of whatever texture is put on unit 1
        // next.
        gl.BindSampler(1, 0);
    }

    static uint Link(GL gl, string name)
    {
        const string VERSION = "#version 410 core\n";
        // The version line must come first in a shader, so the source has to come without one of
        // its own.
        var source = ShaderSource.Find(name)!;
        var program = ShaderProgram.Link(gl, name, VERSION + source.Vertex, VERSION + source.Fragment);
        // Uniform1 writes to the program in use, so this has to come before it.
        gl.UseProgram(program);
        // A program without this uniform gives location -1, which the card silently ignores.
        gl.Uniform1(gl.GetUniformLocation(program, "linearSource"), 1);
        return program;
    }

    /// <summary>Reads the colour between pixels. The picture itself gives them as they are.</summary>
    static uint CreateLinearSampler(GL gl)
    {
        var sampler = gl.GenSampler();
        gl.SamplerParameter(sampler, SamplerParameterI.MinFilter, (int)GLEnum.Linear);
        gl.SamplerParameter(sampler, SamplerParameterI.MagFilter, (int)GLEnum.Linear);
        gl.SamplerParameter(sampler, SamplerParameterI.WrapS, (int)GLEnum.ClampToEdge);
        gl.SamplerParameter(sampler, SamplerParameterI.WrapT, (int)GLEnum.ClampToEdge);
        // A sampler replaces this setting of the texture too, so it must be repeated here or the
        // two units would give different colours.
        gl.SamplerParameter(sampler, (SamplerParameterI)GpuTextures.SRGB_DECODE, GpuTextures.SKIP_SRGB_DECODE);
        return sampler;
    }

    void CreateBuffers(int width, int height, int samples)
    {
        if (_framebuffer != 0)
        {
            gl.DeleteFramebuffer(_framebuffer);
            // This may be 0 after a single-sample picture; the card ignores deleting 0.
            gl.DeleteFramebuffer(_multisampleFramebuffer);
            gl.DeleteTexture(_colorTexture);
            foreach (var buffer in _renderbuffers)
                gl.DeleteRenderbuffer(buffer);

            _renderbuffers.Clear();
        }

        (_size, _multisampleFramebuffer) = ((width, height, samples), 0);
        _culler.ViewportSize = new Vector2(width, height);
        _colorTexture = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2D, _colorTexture);
        // Null reserves the memory without filling it.
        gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Srgb8Alpha8, (uint)width, (uint)height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, null);
        GpuTextures.DisableSrgbDecode(gl);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)GLEnum.Nearest);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)GLEnum.Nearest);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)GLEnum.ClampToEdge);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)GLEnum.ClampToEdge);

        _framebuffer = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, _framebuffer);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, _colorTexture, 0);
        // Attach works on the framebuffer bound last. With several samples, depth and stencil thus
        // go to the multisampled one, and the other has just its colour texture, which is enough
        // because only colour is merged.
        if (samples > 1)
        {
            _multisampleFramebuffer = gl.GenFramebuffer();
            gl.BindFramebuffer(FramebufferTarget.Framebuffer, _multisampleFramebuffer);
            Attach(FramebufferAttachment.ColorAttachment0, InternalFormat.Srgb8Alpha8);
        }

        Attach(FramebufferAttachment.DepthStencilAttachment, InternalFormat.Depth24Stencil8);
    }

    void Attach(FramebufferAttachment attachment, InternalFormat format)
    {
        var buffer = gl.GenRenderbuffer();
        gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, buffer);
        // The attachments of a framebuffer must agree in their samples, so the number comes from
        // the size, which has to be stored before this is called.
        if (_size.Samples > 1)
            gl.RenderbufferStorageMultisample(RenderbufferTarget.Renderbuffer, (uint)_size.Samples, format, (uint)_size.Width, (uint)_size.Height);
        else
            gl.RenderbufferStorage(RenderbufferTarget.Renderbuffer, format, (uint)_size.Width, (uint)_size.Height);

        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, attachment, RenderbufferTarget.Renderbuffer, buffer);
        // Remembered so that CreateBuffers can delete it at the next change of size or samples.
        _renderbuffers.Add(buffer);
    }
}
