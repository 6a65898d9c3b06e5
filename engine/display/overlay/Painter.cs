using SkiaSharp;

namespace Engine;

/// <summary>The game's colours, for the overlay.</summary>
internal static class OverlayColors
{
    public static SKColor Ink => new(0xFF2A2F4F);
    public static SKColor Cream => new(0xFFF6EAD2);
    public static SKColor Teal => new(0xFF2F6B6B);
    public static SKColor Rose => new(0xFFD98E7E);
    public static SKColor Brass => new(0xFFD9A441);
    public static SKColor Amber => new(0xFFFFCF5A);

    /// <summary>Reserved for what can be pressed or moved.</summary>
    public static SKColor Orange => new(0xFFFF6A2B);

    /// <summary>Reserved for seats.</summary>
    public static SKColor Mint => new(0xFF5FF0CF);

    public static SKColor Mix(this SKColor from, SKColor to, float amount) =>
        new(
            (byte)float.Lerp(from.Red, to.Red, amount),
            (byte)float.Lerp(from.Green, to.Green, amount),
            (byte)float.Lerp(from.Blue, to.Blue, amount),
            from.Alpha
        );

    public static SKColor ToSkia(this Color color) => (SKColor)new SKColorF(color.R, color.G, color.B, color.A);
}

/// <summary>
/// Paints shapes and text into an <see cref="OverlayImage"/>, in layout units with Y down. Disposing it uploads the result.
/// </summary>
internal sealed class Painter : IDisposable
{
    readonly SKBitmap _bitmap;
    readonly Action<SKBitmap> _upload;
    readonly SKPaint _paint = new()
    {
        IsAntialias = true,
        StrokeCap = SKStrokeCap.Round,
        StrokeJoin = SKStrokeJoin.Round,
    };

    public Painter(SKSizeI pixels, float scale, Action<SKBitmap> upload)
    {
        _upload = upload;
        _bitmap = new SKBitmap(pixels.Width, pixels.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        Canvas = new SKCanvas(_bitmap);
        Canvas.Clear();
        Canvas.Scale(scale);
    }

    public SKCanvas Canvas { get; }

    /// <summary>Lays out one line of text, in a smaller size if it would be wider than allowed.</summary>
    public static TextBlock Line(string text, float size, float maxWidth = float.PositiveInfinity)
    {
        var line = new TextBlock { Content = text, Size = size };
        if (line.Extent.X > maxWidth)
            line.Size *= maxWidth / line.Extent.X;

        return line;
    }

    /// <summary>The paint for a filled shape. It holds until the next call of this or <see cref="Stroke"/>.</summary>
    public SKPaint Fill(SKColor color)
    {
        (_paint.Style, _paint.Color) = (SKPaintStyle.Fill, color);
        return _paint;
    }

    public SKPaint Stroke(SKColor color, float width)
    {
        _paint.Style = SKPaintStyle.Stroke;
        _paint.Color = color;
        _paint.StrokeWidth = width;
        return _paint;
    }

    public void Box(SKRect box, float radius, SKColor color) => Canvas.DrawRoundRect(box, radius, radius, Fill(color));

    public void Pill(SKRect box, SKColor color) => Box(box, box.Height / 2, color);

    public void Outline(SKRect box, float radius, SKColor color, float width) =>
        Canvas.DrawRoundRect(box, radius, radius, Stroke(color, width));

    public void Shadow(SKRect box, float radius, float blur)
    {
        using var filter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur);
        using var paint = new SKPaint { Color = OverlayColors.Ink.WithAlpha(150), MaskFilter = filter };
        box.Offset(0, blur / 2);
        Canvas.DrawRoundRect(box, radius, radius, paint);
    }

    /// <summary>A lacquered pill: lit from above, with a gleam along its top.</summary>
    public void GlossyPill(SKRect box, SKColor color)
    {
        SKColor[] shades = [color.Mix(OverlayColors.Cream, 0.2f), color, color.Mix(OverlayColors.Ink, 0.16f)];
        using var gradient = SKShader.CreateLinearGradient(
            new SKPoint(0, box.Top),
            new SKPoint(0, box.Bottom),
            shades,
            SKShaderTileMode.Clamp
        );
        using var paint = new SKPaint { IsAntialias = true, Shader = gradient };
        Canvas.DrawRoundRect(box, box.Height / 2, box.Height / 2, paint);
        var inset = 0.3f * box.Height;
        Pill(
            SKRect.Create(box.Left + inset, box.Top + 0.09f * box.Height, box.Width - 2 * inset, 0.12f * box.Height),
            OverlayColors.Cream.WithAlpha(85)
        );
    }

    /// <summary>Paints the visible characters of a text, centred on <paramref name="middleY"/>.</summary>
    /// <param name="align">Whether <paramref name="x"/> is the text's left edge, centre or right edge.</param>
    public void Text(TextBlock text, float x, float middleY, SKColor color, TextAlign align = TextAlign.Left)
    {
        var corner = new Vector2(x - text.Extent.X * align.Fraction(), middleY - text.Extent.Y / 2);
        using var font = new SKFont
        {
            Subpixel = true,
            Hinting = SKFontHinting.None,
            Edging = SKFontEdging.Antialias,
        };
        using var builder = new SKTextBlobBuilder();
        foreach (ref readonly var glyph in text.Glyphs)
        {
            if (glyph.Index >= text.VisibleCharacters || char.IsWhiteSpace(glyph.Character))
                continue;

            (font.Typeface, font.Size) = (glyph.Typeface.Outlines, glyph.Size);
            builder.AddRun([glyph.GlyphId], font);
            using var blob = builder.Build();
            Canvas.DrawText(blob, corner.X + glyph.Position.X, corner.Y - glyph.Position.Y, Fill(glyph.Color?.ToSkia() ?? color));
        }
    }

    public void Dispose()
    {
        Canvas.Dispose();
        _upload(_bitmap);
        _bitmap.Dispose();
        _paint.Dispose();
    }
}
