/*
 * Owns the buffers that a frame is drawn into and puts the finished picture into the window or
 * another framebuffer. Begin chooses the sample count, rebuilds the buffers if that or the size
 * differs from the last call, and binds the one to draw into; Present must follow it, because it
 * reads the size and sample count that Begin left in _size. With several samples, drawing goes to
 * multisampled renderbuffers that Present resolves into _colorTexture; with one, it goes straight
 * into that texture. Either way Present ends by drawing one triangle that samples the texture.
 * Culler also depends on _size, so read it after Begin.
 */
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>
/// The off-screen target that a frame is rendered into, in linear space, before it is copied to the window. Antialiasing is MSAA
/// on a GPU, and a post-process on a software rasterizer, where MSAA would triple the frame time.
/// </summary>
internal sealed unsafe class FrameTarget(GL gl)
{
    /// <summary>
    /// Decided once from the driver's renderer name. Like the other initializers here it calls
    /// OpenGL, so a context must be current at construction.
    /// </summary>
    readonly bool _isSoftware =
        gl.GetStringS(StringName.Renderer).Contains("llvmpipe", StringComparison.OrdinalIgnoreCase)
        || gl.GetStringS(StringName.Renderer).Contains("software", StringComparison.OrdinalIgnoreCase);
    /// <summary>
    /// Has no attributes or buffers, but a core profile refuses to draw without a bound vertex
    /// array.
    /// </summary>
    readonly uint _emptyVertexArray = gl.GenVertexArray();
    readonly uint _antialiasProgram = Link(gl, "antialias"),
        _copyProgram = Link(gl, "copy"),
        _linearSampler = CreateLinearSampler(gl);
    /// <summary>
    /// Those of the current size, kept only so that CreateBuffers can delete them: depth-stencil,
    /// plus colour when multisampled.
    /// </summary>
    readonly List<uint> _renderbuffers = [];
    readonly TriangleCuller _culler = new(gl);
    (int Width, int Height, int Samples) _size;
    /// <summary>
    /// A _framebuffer of 0 means that nothing has been created yet; _multisampleFramebuffer is also
    /// 0 whenever there is one sample.
    /// </summary>
    uint _framebuffer,
        _multisampleFramebuffer,
        _colorTexture;

    /// <summary>The triangle culler, if it speeds up the current frame; otherwise null.</summary>
    public TriangleCuller? Culler => _isSoftware && _size.Samples == 1 ? _culler : null;

    /// <param name="isScreenshot">Uses MSAA even on a software rasterizer.</param>
    public void Begin(int width, int height, bool isScreenshot)
    {
        // On a GPU that allows 4 samples, a setting of 8 gives 4 and a setting of 0 gives 1.
        var samples =
            _isSoftware && !isScreenshot ? 1 : Math.Clamp(Quality.Current.Antialiasing, 1, gl.GetInteger((GetPName)GLEnum.MaxSamples));
        // The sample count is at least 1, so the initial size of (0, 0, 0) never matches and the
        // first call creates the buffers.
        if (_size != (width, height, samples))
            CreateBuffers(width, height, samples);

        gl.BindFramebuffer(FramebufferTarget.Framebuffer, samples > 1 ? _multisampleFramebuffer : _framebuffer);
        gl.Viewport(0, 0, (uint)width, (uint)height);
    }

    /// <summary>Resolves the frame and copies it into the given framebuffer; 0 is the window.</summary>
    public void Present(uint framebuffer)
    {
        var (width, height, samples) = _size;
        // From here on sRGB values are copied without conversion.
        gl.Disable(EnableCap.FramebufferSrgb);
        if (samples > 1)
        {
            // The blit averages the samples, which requires rectangles of equal size. Only colour
            // is resolved; depth stays behind.
            gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, _multisampleFramebuffer);
            gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, _framebuffer);
            gl.BlitFramebuffer(0, 0, width, height, 0, 0, width, height, ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);
        }

        gl.BindFramebuffer(FramebufferTarget.Framebuffer, framebuffer);
        // State left over from drawing the scene could blend, reject or cull the triangle.
        gl.Disable(EnableCap.Blend);
        gl.Disable(EnableCap.DepthTest);
        gl.Disable(EnableCap.CullFace);
        // With a setting of 4, a software rasterizer at one sample gets the post-process, while a
        // frame with 4 samples is already smooth and is just copied.
        gl.UseProgram(samples == 1 && Quality.Current.Antialiasing > 1 ? _antialiasProgram : _copyProgram);
        // The same texture sits on two units: unit 1 filters linearly through the sampler, unit 0
        // uses the texture's own nearest filter.
        gl.ActiveTexture(TextureUnit.Texture1);
        gl.BindTexture(TextureTarget.Texture2D, _colorTexture);
        gl.BindSampler(1, _linearSampler);
        gl.ActiveTexture(TextureUnit.Texture0);
        gl.BindTexture(TextureTarget.Texture2D, _colorTexture);
        gl.BindVertexArray(_emptyVertexArray);
        gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
        // A bound sampler overrides the parameters of whatever texture is on its unit, so it would
        // affect later draws.
        gl.BindSampler(1, 0);
    }

    static uint Link(GL gl, string name)
    {
        const string VERSION = "#version 410 core\n";
        var source = ShaderSource.Find(name)!;
        var program = ShaderProgram.Link(gl, name, VERSION + source.Vertex, VERSION + source.Fragment);
        // Uniform1 writes to the program in use. In a program without linearSource the location is
        // -1, which OpenGL ignores.
        gl.UseProgram(program);
        gl.Uniform1(gl.GetUniformLocation(program, "linearSource"), 1);
        return program;
    }

    /// <summary>A bilinear sampler for the antialiasing pass. The colour texture's own filter is nearest.</summary>
    static uint CreateLinearSampler(GL gl)
    {
        var sampler = gl.GenSampler();
        gl.SamplerParameter(sampler, SamplerParameterI.MinFilter, (int)GLEnum.Linear);
        gl.SamplerParameter(sampler, SamplerParameterI.MagFilter, (int)GLEnum.Linear);
        gl.SamplerParameter(sampler, SamplerParameterI.WrapS, (int)GLEnum.ClampToEdge);
        gl.SamplerParameter(sampler, SamplerParameterI.WrapT, (int)GLEnum.ClampToEdge);
        // The sampler replaces the texture's own decode setting too, so it has to be repeated
        // here.
        gl.SamplerParameter(sampler, (SamplerParameterI)GpuTextures.SRGB_DECODE, GpuTextures.SKIP_SRGB_DECODE);
        return sampler;
    }

    void CreateBuffers(int width, int height, int samples)
    {
        if (_framebuffer != 0)
        {
            gl.DeleteFramebuffer(_framebuffer);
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
        gl.TexImage2D(
            TextureTarget.Texture2D,
            0,
            InternalFormat.Srgb8Alpha8,
            (uint)width,
            (uint)height,
            0,
            PixelFormat.Rgba,
            PixelType.UnsignedByte,
            null
        );
        GpuTextures.DisableSrgbDecode(gl);
        // The texture has only level 0, and the default minifying filter would need mipmaps.
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)GLEnum.Nearest);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)GLEnum.Nearest);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)GLEnum.ClampToEdge);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)GLEnum.ClampToEdge);

        _framebuffer = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, _framebuffer);
        gl.FramebufferTexture2D(
            FramebufferTarget.Framebuffer,
            FramebufferAttachment.ColorAttachment0,
            TextureTarget.Texture2D,
            _colorTexture,
            0
        );
        // The new framebuffer stays bound, so the depth-stencil buffer below goes to it and
        // _framebuffer keeps colour alone. With one sample, _framebuffer is still bound and gets
        // both.
        if (samples > 1)
        {
            _multisampleFramebuffer = gl.GenFramebuffer();
            gl.BindFramebuffer(FramebufferTarget.Framebuffer, _multisampleFramebuffer);
            Attach(FramebufferAttachment.ColorAttachment0, InternalFormat.Srgb8Alpha8);
        }

        Attach(FramebufferAttachment.DepthStencilAttachment, InternalFormat.Depth24Stencil8);
    }

    /// <summary>
    /// Attaches to the framebuffer bound at the time and sizes the buffer from _size, so both must
    /// be set first. Taking the sample count from there keeps all attachments equal, without which
    /// the framebuffer would be incomplete.
    /// </summary>
    void Attach(FramebufferAttachment attachment, InternalFormat format)
    {
        var buffer = gl.GenRenderbuffer();
        gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, buffer);
        if (_size.Samples > 1)
            gl.RenderbufferStorageMultisample(
                RenderbufferTarget.Renderbuffer,
                (uint)_size.Samples,
                format,
                (uint)_size.Width,
                (uint)_size.Height
            );
        else
            gl.RenderbufferStorage(RenderbufferTarget.Renderbuffer, format, (uint)_size.Width, (uint)_size.Height);

        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, attachment, RenderbufferTarget.Renderbuffer, buffer);
        _renderbuffers.Add(buffer);
    }
}
