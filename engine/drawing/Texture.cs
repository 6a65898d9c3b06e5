namespace Engine;

/// <summary>A picture that shaders read: four bytes for each pixel, the top row first.</summary>
public sealed class Texture(string name, int width, int height)
{
    readonly byte[] _pixels = new byte[width * height * 4];

    public string Name { get; } = name;
    public int Width { get; } = width;
    public int Height { get; } = height;

    /// <summary>Keeps hard edges between the pixels.</summary>
    public bool IsPixelated { get; init; }

    /// <summary>Grows with every change.</summary>
    public int Version { get; private set; }

    public ReadOnlySpan<byte> Pixels => _pixels;

    /// <summary>The pixels to change; they count from the next picture on.</summary>
    public Span<byte> WritePixels()
    {
        Version++;
        return _pixels;
    }

    public override string ToString() => $"Texture \"{Name}\"";
}
