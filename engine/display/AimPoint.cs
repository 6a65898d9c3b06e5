using SkiaSharp;

namespace Engine;

/// <summary>A small dot in the middle of the view: there a hand will go, or put what it has. Near something to take it opens into a ring.</summary>
internal sealed class AimPoint
{
    const int SIZE = 64;

    readonly Overlay _overlay;
    readonly uint _dot, _ring;

    public AimPoint(Overlay overlay)
    {
        _overlay = overlay;
        _dot = Paint(radius: 11, isFilled: true);
        _ring = Paint(radius: 20, isFilled: false);
    }

    public void Draw(Situation situation, int width, int height)
    {
        if (situation is Situation.Elsewhere or Situation.Gripping or Situation.Operating)
            return;

        const float SHARE = 0.07f;            // of the window's height
        var wide = SHARE * height / width;
        _overlay.Draw(situation is Situation.NearThing or Situation.NearButton or Situation.NearHandle ? _ring : _dot, -wide / 2, -SHARE / 2, wide, SHARE, alpha: 0.8f);
    }

    uint Paint(float radius, bool isFilled)
    {
        using var bitmap = new SKBitmap(SIZE, SIZE, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(bitmap);
        using var edge = new SKPaint { Color = Overlay.Ink.WithAlpha(160), IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = isFilled ? 4 : 11 };
        using var cream = new SKPaint { Color = Overlay.Cream, IsAntialias = true, Style = isFilled ? SKPaintStyle.Fill : SKPaintStyle.Stroke, StrokeWidth = 6 };
        canvas.DrawCircle(SIZE / 2f, SIZE / 2f, radius, edge);
        canvas.DrawCircle(SIZE / 2f, SIZE / 2f, radius, cream);
        canvas.Flush();
        return _overlay.Upload(bitmap);
    }
}
