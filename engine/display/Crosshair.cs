/*
 * Paints a dot and a ring into two textures once, in the constructor, so that Draw only has to
 * pick one by context and centre it, or show nothing while unfocused, gripping or dragging.
 */
using SkiaSharp;

namespace Engine;

/// <summary>The dot at the centre of the view that marks where a hand will reach. It becomes a ring over an interactable object.</summary>
internal sealed class Crosshair
{
    const int SIZE = 64;

    readonly Overlay _overlay;
    readonly uint _dot, _ring;

    public Crosshair(Overlay overlay)
    {
        _overlay = overlay;
        _dot = CreateTexture(radius: 11, isFilled: true);
        _ring = CreateTexture(radius: 20, isFilled: false);
    }

    public void Draw(HintContext context, int width, int height)
    {
        if (context is HintContext.Unfocused or HintContext.Gripping or HintContext.Dragging)
            return;

        const float SCREEN_SIZE = 0.07f;            // in clip space, where the window is 2 high
        // Clip space is also 2 wide, so the aspect ratio keeps the circle round: at 1280 x 720 the
        // width is 0.039, and both sides measure about 25 pixels.
        var quadWidth = SCREEN_SIZE * height / width;
        _overlay.Draw(context is HintContext.NearItem or HintContext.NearButton or HintContext.NearHandle ? _ring : _dot, -quadWidth / 2, -SCREEN_SIZE / 2, quadWidth, SCREEN_SIZE, alpha: 0.8f);
    }

    uint CreateTexture(float radius, bool isFilled)
    {
        using var bitmap = new SKBitmap(SIZE, SIZE, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(bitmap);
        using var outline = new SKPaint { Color = Overlay.Ink.WithAlpha(160), IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = isFilled ? 4 : 11 };
        using var cream = new SKPaint { Color = Overlay.Cream, IsAntialias = true, Style = isFilled ? SKPaintStyle.Fill : SKPaintStyle.Stroke, StrokeWidth = 6 };
        // The ink has to go first, so that the cream covers its middle and leaves a rim: 2 pixels
        // round the dot, 2.5 on either side of the ring's line.
        canvas.DrawCircle(SIZE / 2f, SIZE / 2f, radius, outline);
        canvas.DrawCircle(SIZE / 2f, SIZE / 2f, radius, cream);
        canvas.Flush();
        return _overlay.Upload(bitmap);
    }
}
