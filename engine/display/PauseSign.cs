using SkiaSharp;

namespace Engine;

/// <summary>Dims the picture while the player is elsewhere, so that a game that waits for him isn't taken for one that hangs.</summary>
internal sealed class PauseSign
{
    const int SIZE = 256;

    readonly Overlay _overlay;
    readonly uint _veil, _sign;

    public PauseSign(Overlay overlay)
    {
        _overlay = overlay;
        using var bitmap = new SKBitmap(SIZE, SIZE, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(bitmap);
        using var ink = new SKPaint { Color = Overlay.Ink, IsAntialias = true };
        using var cream = new SKPaint { Color = Overlay.Cream, IsAntialias = true };
        canvas.Clear(Overlay.Ink);
        _veil = overlay.Upload(bitmap);

        canvas.Clear(SKColors.Transparent);
        canvas.Scale(SIZE);
        canvas.DrawCircle(0.5f, 0.5f, 0.49f, cream);
        canvas.DrawRoundRect(0.32f, 0.28f, 0.13f, 0.44f, 0.065f, 0.065f, ink);
        canvas.DrawRoundRect(0.55f, 0.28f, 0.13f, 0.44f, 0.065f, 0.065f, ink);
        _sign = overlay.Upload(bitmap);
    }

    public void Draw(int width, int height)
    {
        const float HIGH = 0.3f;              // of half the window
        var wide = HIGH * height / width;
        _overlay.Draw(_veil, -1, -1, 2, 2, alpha: 0.45f);
        _overlay.Draw(_sign, -wide / 2, -HIGH / 2, wide, HIGH, alpha: 0.95f);
    }
}
