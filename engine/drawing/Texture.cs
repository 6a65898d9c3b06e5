namespace Engine;

public enum TextureFormat
{
    /// <summary>Four bytes for each pixel: red, green, blue, alpha.</summary>
    Rgba8,

    /// <summary>One byte.</summary>
    R8,

    /// <summary>One number, also above 1 and below 0.</summary>
    R16Float,
}

/// <summary>A picture that shaders read, the top row first. The game fills it, or a camera does.</summary>
public sealed class Texture(string name, int width, int height)
{
    byte[] _pixels = [];

    public string Name { get; } = name;
    public int Width { get; } = width;
    public int Height { get; } = height;

    /// <summary>Keeps hard edges between the pixels.</summary>
    public bool IsPointFiltered { get; init; }

    /// <summary>What a camera drew also comes in half the size, a quarter and so on, for shaders that want it blurred.</summary>
    public bool HasMipmaps { get; init; }

    /// <summary>What the game paints into another format than colours is read from the red of its pixels.</summary>
    public TextureFormat Format { get; init; }

    /// <summary>Grows with every change by the game.</summary>
    public int Version { get; private set; }

    public ReadOnlySpan<byte> Pixels => _pixels;

    /// <summary>The pixels to change; they count from the next picture on.</summary>
    public Span<byte> WritePixels()
    {
        if (_pixels.Length == 0)
            _pixels = new byte[Width * Height * 4];

        Version++;
        return _pixels;
    }

    public override string ToString() => $"Texture \"{Name}\"";
}
