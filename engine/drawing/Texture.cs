namespace Engine;

public enum TextureFormat
{
    Rgba8,

    /// <summary>One byte per pixel, read as 0 to 1.</summary>
    R8,

    /// <summary>One half-precision float per pixel, not limited to 0 to 1.</summary>
    R16Float,
}

/// <summary>A 2D texture, top row first. Filled through <see cref="WritePixels"/>, or by a camera as its render target.</summary>
public sealed class Texture(string name, int width, int height)
{
    byte[] _pixels = [];

    public string Name { get; } = name;
    public int Width { get; } = width;
    public int Height { get; } = height;

    /// <summary>Samples the nearest pixel instead of blending.</summary>
    public bool IsPointFiltered { get; init; }

    /// <summary>For a render target: generates mipmaps after each render, for shaders that sample it blurred.</summary>
    public bool HasMipmaps { get; init; }

    /// <summary>The format on the GPU. <see cref="Pixels"/> are always RGBA; single-channel formats take their red.</summary>
    public TextureFormat Format { get; init; }

    /// <summary>Incremented by every call of <see cref="WritePixels"/>.</summary>
    public int Version { get; private set; }

    public ReadOnlySpan<byte> Pixels => _pixels;

    /// <summary>Always the same instance, so that it can be compared in place of the texture.</summary>
    internal WeakReference<Texture> Weak => field ??= new(this);

    /// <summary>
    /// Reads a picture: "customers/duck" is assets/pictures/customers/duck.png. One that can't be read is logged, and clear.
    /// </summary>
    public static Texture Load(string name)
    {
        try
        {
            var bitmap = Bitmap.Load(AssetFiles.PathOf($"pictures/{name}.png"));
            var texture = new Texture(name, bitmap.Width, bitmap.Height);
            bitmap.Pixels.CopyTo(texture.WritePixels());
            return texture;
        }
        catch (AssetException exception)
        {
            Log.Error(exception.Message);
            return new Texture(name, 1, 1);
        }
    }

    /// <summary>The RGBA pixels for writing. Changes show from the next frame on.</summary>
    public Span<byte> WritePixels()
    {
        if (_pixels.Length == 0)
            _pixels = new byte[Width * Height * 4];

        Version++;
        return _pixels;
    }

    public override string ToString() => $"Texture \"{Name}\"";
}
