/*
 * Lays a texture of arcs, painted once by the constructor, over a rumbling hand. Draw divides the
 * hand's position and the size of the marks by its depth, so both follow the perspective of the
 * scene.
 */
using SkiaSharp;

namespace Engine;

/// <summary>Nobody feels a rumble at his desk, so it is seen: little waves on both sides of the hand.</summary>
internal sealed class RumbleMarks
{
    const int SIZE = 128;

    readonly Overlay _overlay;
    readonly uint _waves;

    public RumbleMarks(Overlay overlay)
    {
        _overlay = overlay;
        using var bitmap = new SKBitmap(SIZE, SIZE, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(bitmap);
        using var line = new SKPaint { Color = Overlay.Cream, IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 5, StrokeCap = SKStrokeCap.Round };
        foreach (var radius in (ReadOnlySpan<float>)[42, 57])
        {
            // The outer stroke ends 57 + 2.5 = 59.5 pixels from the centre, inside the bitmap's
            // 64.
            var circle = new SKRect(SIZE / 2f - radius, SIZE / 2f - radius, SIZE / 2f + radius, SIZE / 2f + radius);
            canvas.DrawArc(circle, -28, 56, useCenter: false, line);
            canvas.DrawArc(circle, 152, 56, useCenter: false, line);
        }

        // Drawing must have reached the bitmap before its pixels are uploaded.
        canvas.Flush();
        _waves = overlay.Upload(bitmap);
    }

    public void Draw(Hand hand, int width, int height)
    {
        var place = Headset.Head.ToInner(hand.Pose.Position);
        if (hand.Rumble <= 0 || place.Z < 0.05f || Headset.Eyes is not { } eyes)
            return;

        // They tremble as fast as the hand does.
        var tremble = 1 + 0.12f * MathF.Sin(Time.UnscaledNow * (60 + 120 * hand.RumbleFrequency));
        var slope = MathF.Tan(float.DegreesToRadians(eyes.FieldOfView / 2));
        var high = 0.2f / (place.Z * slope) * tremble;
        // Keeps the marks square: in a window twice as wide as high, 0.4 high becomes 0.2 wide.
        var wide = high * height / width;
        var (x, y) = (place.X / (place.Z * slope) * height / width, place.Y / (place.Z * slope));
        // Moves from the centre to the corner; a rumble of 0.5 gives an alpha of 0.65.
        _overlay.Draw(_waves, x - wide / 2, y - high / 2, wide, high, alpha: 0.35f + 0.6f * hand.Rumble);
    }
}
