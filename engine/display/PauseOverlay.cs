using SkiaSharp;

namespace Engine;

/// <summary>Dims the frame and shows a pause icon while the game has no focus, so that it doesn't look frozen.</summary>
internal sealed class PauseOverlay
{
    const int SIZE = 256;

    readonly Overlay _overlay;
    readonly uint _dimmer, _icon;

    public PauseOverlay(Overlay overlay)
    {
        _overlay = overlay;
        using var bitmap = new SKBitmap(SIZE, SIZE, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(bitmap);
        using var ink = new SKPaint { Color = Overlay.Ink, IsAntialias = true };
        using var cream = new SKPaint { Color = Overlay.Cream, IsAntialias = true };
        canvas.Clear(Overlay.Ink);
        _dimmer = overlay.Upload(bitmap);

        canvas.Clear(SKColors.Transparent);
        canvas.Scale(SIZE);
        canvas.DrawCircle(0.5f, 0.5f, 0.49f, cream);
        canvas.DrawRoundRect(0.32f, 0.28f, 0.13f, 0.44f, 0.065f, 0.065f, ink);
        canvas.DrawRoundRect(0.55f, 0.28f, 0.13f, 0.44f, 0.065f, 0.065f, ink);
        _icon = overlay.Upload(bitmap);
    }

    public void Draw(int width, int height)
    {
        const float ICON_HEIGHT = 0.3f;              // in clip space, where the window is 2 high
        var iconWidth = ICON_HEIGHT * height / width;
        _overlay.Draw(_dimmer, -1, -1, 2, 2, alpha: 0.45f);
        _overlay.Draw(_icon, -iconWidth / 2, -ICON_HEIGHT / 2, iconWidth, ICON_HEIGHT, alpha: 0.95f);
    }
}
