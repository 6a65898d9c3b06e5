using SkiaSharp;

namespace Engine;

/// <summary>
/// Paints a picture of many colours from SVG path data, back to front. Y runs down, in the units of <paramref name="size"/>.
/// </summary>
public sealed class Painting(string name, Vector2 size, float pixelsPerUnit) : IDisposable
{
    readonly SKSurface _surface = CreateSurface(size, pixelsPerUnit);

    public Painting Fill(string colour, string pathData) => Draw(colour, pathData, strokeWidth: 0);

    /// <summary>A round pen's line.</summary>
    public Painting Stroke(string colour, float width, string pathData) => Draw(colour, pathData, width);

    public Painting Oval(string colour, float x, float y, float radiusX, float? radiusY = null)
    {
        using var paint = CreatePaint(colour);
        _surface.Canvas.DrawOval(x, y, radiusX, radiusY ?? radiusX, paint);
        return this;
    }

    /// <summary>A rounded rectangle, by its centre.</summary>
    public Painting Box(string colour, float x, float y, float width, float height, float radius)
    {
        using var paint = CreatePaint(colour);
        _surface.Canvas.DrawRoundRect(x - width / 2, y - height / 2, width, height, radius, radius, paint);
        return this;
    }

    /// <summary>A word in the game's font, as large as fits into a box round the centre.</summary>
    public Painting Word(string colour, string word, float x, float y, float width, float height) =>
        Fill(colour, Sprite.TraceWord(word, Font.Default.Bold, new(x, y), new(width, height)));

    public Sprite ToSprite()
    {
        var bounds = _surface.Canvas.DeviceClipBounds;
        var texture = new Texture(name, bounds.Width, bounds.Height);
        CopyTo(texture);
        return Sprite.FromTexture(texture);
    }

    /// <summary>Replaces the picture of a texture that an equally large painting has made.</summary>
    public unsafe void CopyTo(Texture texture)
    {
        var format = new SKImageInfo(texture.Width, texture.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        fixed (byte* pixels = texture.WritePixels())
            _surface.ReadPixels(format, (nint)pixels, format.RowBytes, 0, 0);
    }

    public void Dispose() => _surface.Dispose();

    static SKSurface CreateSurface(Vector2 size, float pixelsPerUnit)
    {
        var surface = SKSurface.Create(new SKImageInfo((int)(size.X * pixelsPerUnit), (int)(size.Y * pixelsPerUnit), SKColorType.Rgba8888));
        surface.Canvas.Scale(pixelsPerUnit);
        return surface;
    }

    static SKPaint CreatePaint(string colour) =>
        new()
        {
            Color = SKColor.Parse(colour),
            IsAntialias = true,
            StrokeCap = SKStrokeCap.Round,
            StrokeJoin = SKStrokeJoin.Round,
        };

    Painting Draw(string colour, string pathData, float strokeWidth)
    {
        using var path = SKPath.ParseSvgPathData(pathData) ?? throw new FormatException($"A path of {name} can't be read: \"{pathData}\"");
        using var paint = CreatePaint(colour);
        (paint.IsStroke, paint.StrokeWidth) = (strokeWidth > 0, strokeWidth);
        _surface.Canvas.DrawPath(path, paint);
        return this;
    }
}
