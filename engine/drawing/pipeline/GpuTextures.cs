/*
 * Keeps OpenGL objects in step with engine textures: the first use generates a texture name, and a
 * later use uploads the pixels again when the version or the need for mipmaps has changed.
 * Sampling enters through Bind and rendering through BindRenderTarget, which adds a framebuffer on
 * first use; both go through GetOrUpload. The upload and filter helpers act on whatever texture is
 * bound to the active unit, so the binding must come first. GL names outlive a collected texture
 * until DeleteUnreferenced runs.
 */
using System.Runtime.CompilerServices;
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>The OpenGL textures and framebuffers behind each <see cref="Texture"/>.</summary>
internal sealed unsafe class GpuTextures(GL gl)
{
    /// <summary>Parameter and value of EXT_texture_sRGB_decode, for textures and samplers.</summary>
    public const int SRGB_DECODE = 0x8A48,
        SKIP_SRGB_DECODE = 0x8A4A;

    // Textures are never disposed, so an entry lives as long as anything refers to its texture.
    readonly ConditionalWeakTable<Texture, Entry> _entries = [];
    /// <summary>
    /// Weak towards the texture, so that this list doesn't keep it alive, but strong towards the
    /// entry, whose GL names are still needed for deletion once the texture is gone.
    /// </summary>
    readonly List<(WeakReference<Texture> Texture, Entry Entry)> _uploaded = [];
    uint _white;

    public void Bind(int unit, Texture? texture, ShaderInputKind kind)
    {
        // Selected before the lookup, because GetOrUpload binds too and would otherwise replace
        // the texture on the previously active unit.
        gl.ActiveTexture(TextureUnit.Texture0 + unit);
        gl.BindTexture(TextureTarget.Texture2D, texture is null ? GetWhiteTexture() : GetOrUpload(texture, kind).Handle);
    }

    public void BindRenderTarget(Texture texture)
    {
        // This kind doesn't ask for mipmaps, so a new texture isn't given a chain just before
        // CreateFramebuffer uploads it again.
        var entry = GetOrUpload(texture, ShaderInputKind.TextureNoMipmaps);
        if (entry.Framebuffer == 0)
            CreateFramebuffer(texture, entry);

        gl.BindFramebuffer(FramebufferTarget.Framebuffer, entry.Framebuffer);
    }

    /// <summary>Call after a camera has rendered into the texture.</summary>
    public void UpdateMipmaps(Texture texture)
    {
        if (!texture.HasMipmaps)
            return;

        // GetOrCreate rather than GetOrUpload: an upload here would replace the rendered image
        // with the CPU pixels.
        gl.BindTexture(TextureTarget.Texture2D, GetOrCreate(texture).Handle);
        gl.GenerateMipmap(TextureTarget.Texture2D);
    }

    /// <summary>Makes the bound texture sample as raw sRGB, like any other. Rendering into it still blends in linear space.</summary>
    public static void DisableSrgbDecode(GL gl)
    {
        gl.TexParameter(TextureTarget.Texture2D, (TextureParameterName)SRGB_DECODE, SKIP_SRGB_DECODE);
    }

    /// <summary>Frees the textures that the garbage collector has found to be out of use.</summary>
    public void DeleteUnreferenced() =>
        _uploaded.RemoveAll(upload =>
        {
            if (upload.Texture.TryGetTarget(out _))
                return false;

            gl.DeleteTexture(upload.Entry.Handle);
            // CreateFramebuffer makes the framebuffer and its depth buffer together, so one test
            // covers both.
            if (upload.Entry.Framebuffer != 0)
            {
                gl.DeleteFramebuffer(upload.Entry.Framebuffer);
                gl.DeleteRenderbuffer(upload.Entry.Depth);
            }

            return true;
        });

    Entry GetOrCreate(Texture texture)
    {
        if (_entries.TryGetValue(texture, out var entry))
            return entry;

        entry = new Entry { Handle = gl.GenTexture() };
        _entries.Add(texture, entry);
        _uploaded.Add((texture.Weak, entry));
        return entry;
    }

    /// <summary>
    /// Leaves the texture bound to the active unit even when nothing is uploaded; CreateFramebuffer
    /// relies on that.
    /// </summary>
    Entry GetOrUpload(Texture texture, ShaderInputKind kind)
    {
        var entry = GetOrCreate(texture);
        gl.BindTexture(TextureTarget.Texture2D, entry.Handle);
        // Until the texture is a render target, mipmaps once made are kept. If it is used without
        // them, then with them, then without again, the second use uploads and the third doesn't.
        // A render target follows the texture's own setting instead.
        var wantsMipmaps =
            entry.Framebuffer == 0 ? entry.HasMipmaps || (kind == ShaderInputKind.Texture && !texture.IsPointFiltered) : texture.HasMipmaps;
        if (entry.Version != texture.Version || wantsMipmaps != entry.HasMipmaps)
            Upload(texture, entry, wantsMipmaps);

        return entry;
    }

    /// <summary>Uploads the CPU pixels over whatever a camera has rendered. A texture that was never written is cleared to zero.</summary>
    void Upload(Texture texture, Entry entry, bool wantsMipmaps)
    {
        var format = texture.Format switch
        {
            TextureFormat.R8 => InternalFormat.R8,
            TextureFormat.R16Float => InternalFormat.R16f,
            _ => entry.Framebuffer == 0 ? InternalFormat.Rgba8 : InternalFormat.Srgb8Alpha8,
        };
        // Four bytes per pixel whatever the internal format, because the transfer below is always
        // RGBA bytes: 256 x 256 takes 262,144 bytes, even for R8.
        var pixels = texture.Pixels.IsEmpty ? new byte[texture.Width * texture.Height * 4] : texture.Pixels;
        gl.TexImage2D(
            TextureTarget.Texture2D,
            0,
            format,
            (uint)texture.Width,
            (uint)texture.Height,
            0,
            PixelFormat.Rgba,
            PixelType.UnsignedByte,
            pixels
        );
        if (wantsMipmaps)
            gl.GenerateMipmap(TextureTarget.Texture2D);

        (entry.Version, entry.HasMipmaps) = (texture.Version, wantsMipmaps);
        // OpenGL's default minifying filter expects mipmaps, and a larger texture without them
        // would be incomplete.
        SetFilter(texture, wantsMipmaps);
    }

    void CreateFramebuffer(Texture texture, Entry entry)
    {
        // Set before the upload, which picks the sRGB format by finding a framebuffer here.
        entry.Framebuffer = gl.GenFramebuffer();
        Upload(texture, entry, texture.HasMipmaps);
        DisableSrgbDecode(gl);

        gl.BindFramebuffer(FramebufferTarget.Framebuffer, entry.Framebuffer);
        entry.Depth = gl.GenRenderbuffer();
        gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, entry.Depth);
        // Must match the colour texture's size, as rendering is limited to the area that the
        // attachments share.
        gl.RenderbufferStorage(RenderbufferTarget.Renderbuffer, InternalFormat.Depth24Stencil8, (uint)texture.Width, (uint)texture.Height);
        gl.FramebufferTexture2D(
            FramebufferTarget.Framebuffer,
            FramebufferAttachment.ColorAttachment0,
            TextureTarget.Texture2D,
            entry.Handle,
            0
        );
        gl.FramebufferRenderbuffer(
            FramebufferTarget.Framebuffer,
            FramebufferAttachment.DepthStencilAttachment,
            RenderbufferTarget.Renderbuffer,
            entry.Depth
        );
        // Cleared once here, because an accumulating camera never clears.
        gl.Clear(ClearBufferMask.DepthBufferBit | ClearBufferMask.StencilBufferBit);
    }

    /// <summary>
    /// With mipmaps, minifying blends between levels even for a point-filtered texture; magnifying
    /// stays unfiltered.
    /// </summary>
    void SetFilter(Texture texture, bool hasMipmaps)
    {
        var filter = texture.IsPointFiltered ? GLEnum.Nearest : GLEnum.Linear;
        gl.TexParameter(
            TextureTarget.Texture2D,
            TextureParameterName.TextureMinFilter,
            (int)(hasMipmaps ? GLEnum.LinearMipmapLinear : filter)
        );
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)filter);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)GLEnum.ClampToEdge);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)GLEnum.ClampToEdge);
    }

    uint GetWhiteTexture()
    {
        if (_white != 0)
            return _white;

        _white = gl.GenTexture();
        // All four bytes are 255, which is opaque white, so multiplying by a sample changes
        // nothing.
        var pixel = uint.MaxValue;
        gl.BindTexture(TextureTarget.Texture2D, _white);
        gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, 1, 1, 0, PixelFormat.Rgba, PixelType.UnsignedByte, &pixel);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)GLEnum.Nearest);
        return _white;
    }

    sealed class Entry
    {
        public uint Handle;
        /// <summary>
        /// Differs from a version of zero or more, so that the first GetOrUpload uploads.
        /// </summary>
        public int Version = -1;
        public bool HasMipmaps;

        /// <summary>0 until the texture is used as a render target.</summary>
        public uint Framebuffer,
            Depth;
    }
}
