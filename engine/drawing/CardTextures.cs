/*
 * Keeps one card texture for each Texture it is asked for, and uploads the pixels again when their
 * version or the need for smaller copies has changed. Shaders read through Bind, while a camera
 * draws between Aim and Finish. Bind and Aim both go through Find, which leaves the texture bound
 * on the active unit; Upload, SetFilter and KeepWritten work on that binding without naming a
 * texture themselves. Once an entry has a framebuffer, its format changes, and the texture's own
 * setting decides about smaller copies.
 */
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>Textures in the graphics card's own memory: what the game painted, and what cameras draw into.</summary>
internal sealed unsafe class CardTextures(GL gl)
{
    /// <summary>What textures and samplers do with colours as people write them down.</summary>
    public const int DECODE = 0x8A48, SKIP_DECODE = 0x8A4A;

    readonly Dictionary<Texture, Entry> _known = [];
    uint _white;

    public void Bind(int unit, Texture? texture, ShaderValue kind)
    {
        // The unit comes first, because Find and White bind and may upload on whichever unit is
        // active.
        gl.ActiveTexture(TextureUnit.Texture0 + unit);
        gl.BindTexture(TextureTarget.Texture2D, texture is null ? White() : Find(texture, kind).Name);
    }

    /// <summary>Has cameras draw into the texture.</summary>
    public void Aim(Texture texture)
    {
        // Sheet never makes Find ask for smaller copies, so aiming adds none.
        var entry = Find(texture, ShaderValue.Sheet);
        if (entry.Frame == 0)
            Prepare(texture, entry);

        gl.BindFramebuffer(FramebufferTarget.Framebuffer, entry.Frame);
    }

    /// <summary>A camera has drawn into it.</summary>
    public void Finish(Texture texture)
    {
        if (!texture.HasSmallerCopies)
            return;

        // The lookup throws for a texture that has no entry yet, so Aim must have come before.
        gl.BindTexture(TextureTarget.Texture2D, _known[texture].Name);
        gl.GenerateMipmap(TextureTarget.Texture2D);
    }

    /// <summary>Textures hold colours as people write them down, but light adds up: the card translates while it draws.</summary>
    public static void KeepWritten(GL gl)
    {
        // Changes whichever 2D texture is bound on the active unit, so bind the right one before
        // calling.
        gl.TexParameter(TextureTarget.Texture2D, (TextureParameterName)DECODE, SKIP_DECODE);
    }

    Entry Find(Texture texture, ShaderValue kind)
    {
        if (!_known.TryGetValue(texture, out var entry))
            _known[texture] = entry = new Entry { Name = gl.GenTexture() };

        gl.BindTexture(TextureTarget.Texture2D, entry.Name);
        // Before a camera draws into it, a texture that once got copies keeps them. Otherwise one
        // used both as Picture and as another kind would be uploaded again at every change of use.
        var wantsCopies = entry.Frame == 0 ? entry.HasCopies || (kind == ShaderValue.Picture && !texture.IsPixelated) : texture.HasSmallerCopies;
        if (entry.Version != texture.Version || wantsCopies != entry.HasCopies)
            Upload(texture, entry, wantsCopies);

        return entry;
    }

    /// <summary>What the game has painted, in place of whatever a camera drew. Until somebody paints or draws, it is empty.</summary>
    void Upload(Texture texture, Entry entry, bool wantsCopies)
    {
        var format = texture.Format switch
        {
            TextureFormat.Share => InternalFormat.R8,
            TextureFormat.Number => InternalFormat.R16f,
            _ => entry.Frame == 0 ? InternalFormat.Rgba8 : InternalFormat.Srgb8Alpha8,
        };
        // Four bytes for each pixel, whatever the format: an empty 256 by 256 texture sends 262144
        // zeros. For R8 and R16f the card keeps just the red.
        var pixels = texture.Pixels.IsEmpty ? new byte[texture.Width * texture.Height * 4] : texture.Pixels;
        gl.TexImage2D(TextureTarget.Texture2D, 0, format, (uint)texture.Width, (uint)texture.Height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, pixels);
        if (wantsCopies)
            gl.GenerateMipmap(TextureTarget.Texture2D);

        (entry.Version, entry.HasCopies) = (texture.Version, wantsCopies);
        SetFilter(texture, wantsCopies);
    }

    void Prepare(Texture texture, Entry entry)
    {
        // Must be set before Upload, which chooses the sRGB format by it. Find has already bound
        // the texture and may have uploaded it in the plain format, which this replaces.
        entry.Frame = gl.GenFramebuffer();
        Upload(texture, entry, texture.HasSmallerCopies);
        KeepWritten(gl);

        gl.BindFramebuffer(FramebufferTarget.Framebuffer, entry.Frame);
        var depth = gl.GenRenderbuffer();
        gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, depth);
        // New storage has undefined contents, hence the clearing of depth and stencil below. The
        // colour was filled by Upload.
        gl.RenderbufferStorage(RenderbufferTarget.Renderbuffer, InternalFormat.Depth24Stencil8, (uint)texture.Width, (uint)texture.Height);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, entry.Name, 0);
        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthStencilAttachment, RenderbufferTarget.Renderbuffer, depth);
        // A camera that adds to its last picture never clears.
        gl.Clear(ClearBufferMask.DepthBufferBit | ClearBufferMask.StencilBufferBit);
    }

    void SetFilter(Texture texture, bool hasCopies)
    {
        var near = texture.IsPixelated ? GLEnum.Nearest : GLEnum.Linear;
        // Without copies the card's default filter, which expects them, would leave the texture
        // incomplete, so one that needs none is set.
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)(hasCopies ? GLEnum.LinearMipmapLinear : near));
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)near);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)GLEnum.ClampToEdge);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)GLEnum.ClampToEdge);
    }

    uint White()
    {
        // Made at the first need; 0 is never the name of a generated texture.
        if (_white != 0)
            return _white;

        _white = gl.GenTexture();
        var pixel = uint.MaxValue;
        gl.BindTexture(TextureTarget.Texture2D, _white);
        gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, 1, 1, 0, PixelFormat.Rgba, PixelType.UnsignedByte, &pixel);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)GLEnum.Nearest);
        return _white;
    }

    sealed class Entry
    {
        public uint Name;
        /// <summary>
        /// Differs from any version of 0 or more, so the first Find uploads.
        /// </summary>
        public int Version = -1;
        public bool HasCopies;

        /// <summary>Not 0 once a camera draws into it.</summary>
        public uint Frame;
    }
}
