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
        gl.ActiveTexture(TextureUnit.Texture0 + unit);
        gl.BindTexture(TextureTarget.Texture2D, texture is null ? White() : Find(texture, kind).Name);
    }

    /// <summary>Has cameras draw into the texture.</summary>
    public void Aim(Texture texture)
    {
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

        gl.BindTexture(TextureTarget.Texture2D, _known[texture].Name);
        gl.GenerateMipmap(TextureTarget.Texture2D);
    }

    /// <summary>Textures hold colours as people write them down, but light adds up: the card translates while it draws.</summary>
    public static void KeepWritten(GL gl)
    {
        gl.TexParameter(TextureTarget.Texture2D, (TextureParameterName)DECODE, SKIP_DECODE);
    }

    Entry Find(Texture texture, ShaderValue kind)
    {
        if (!_known.TryGetValue(texture, out var entry))
            _known[texture] = entry = new Entry { Name = gl.GenTexture() };

        gl.BindTexture(TextureTarget.Texture2D, entry.Name);
        if (entry.Frame == 0 && (entry.Version != texture.Version || (kind == ShaderValue.Picture && !entry.HasCopies)))
            Upload(texture, entry, kind == ShaderValue.Picture && !texture.IsPixelated);

        return entry;
    }

    void Upload(Texture texture, Entry entry, bool wantsCopies)
    {
        if (entry.Version != texture.Version)
        {
            fixed (byte* pixels = texture.Pixels)
                gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)texture.Width, (uint)texture.Height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, pixels);
        }

        if (wantsCopies)
            gl.GenerateMipmap(TextureTarget.Texture2D);

        (entry.Version, entry.HasCopies) = (texture.Version, true);
        SetFilter(texture, wantsCopies);
    }

    void Prepare(Texture texture, Entry entry)
    {
        var (format, layout, type) = texture.Format switch
        {
            TextureFormat.Share => (InternalFormat.R8, PixelFormat.Red, PixelType.UnsignedByte),
            TextureFormat.Number => (InternalFormat.R16f, PixelFormat.Red, PixelType.Float),
            _ => (InternalFormat.Srgb8Alpha8, PixelFormat.Rgba, PixelType.UnsignedByte),
        };
        gl.TexImage2D(TextureTarget.Texture2D, 0, format, (uint)texture.Width, (uint)texture.Height, 0, layout, type, null);
        KeepWritten(gl);
        SetFilter(texture, texture.HasSmallerCopies);

        entry.Frame = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, entry.Frame);
        var depth = gl.GenRenderbuffer();
        gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, depth);
        gl.RenderbufferStorage(RenderbufferTarget.Renderbuffer, InternalFormat.Depth24Stencil8, (uint)texture.Width, (uint)texture.Height);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, entry.Name, 0);
        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthStencilAttachment, RenderbufferTarget.Renderbuffer, depth);
    }

    void SetFilter(Texture texture, bool hasCopies)
    {
        var near = texture.IsPixelated ? GLEnum.Nearest : GLEnum.Linear;
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)(hasCopies ? GLEnum.LinearMipmapLinear : near));
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)near);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)GLEnum.ClampToEdge);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)GLEnum.ClampToEdge);
    }

    uint White()
    {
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
        public int Version = -1;
        public bool HasCopies;

        /// <summary>Not 0 once a camera draws into it.</summary>
        public uint Frame;
    }
}
