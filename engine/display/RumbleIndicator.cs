/*
 * Paints two arcs on each side into a texture once, in the constructor; each Draw then projects
 * the hand's position through the head camera and lays that texture over it.
 */
using SkiaSharp;

namespace Engine;

/// <summary>Shows controller rumble as small waves on both sides of the hand, since a desktop player can't feel it.</summary>
internal sealed class RumbleIndicator
{
    const int SIZE = 128;

    readonly Overlay _overlay;
    readonly uint _waves;

    public RumbleIndicator(Overlay overlay)
    {
        _overlay = overlay;
        using var bitmap = new SKBitmap(SIZE, SIZE, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(bitmap);
        using var line = new SKPaint { Color = Overlay.Cream, IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 5, StrokeCap = SKStrokeCap.Round };
        foreach (var radius in (ReadOnlySpan<float>)[42, 57])
        {
            var circle = new SKRect(SIZE / 2f - radius, SIZE / 2f - radius, SIZE / 2f + radius, SIZE / 2f + radius);
            // Degrees from the right, so this spans -28 to 28 and the next 152 to 208, on the
            // left.
            canvas.DrawArc(circle, -28, 56, useCenter: false, line);
            canvas.DrawArc(circle, 152, 56, useCenter: false, line);
        }

        canvas.Flush();
        _waves = overlay.Upload(bitmap);
    }

    public void Draw(Hand hand, int width, int height)
    {
        var viewPosition = Headset.Head.ToLocal(hand.Pose.Position);
        // The limit on Z leaves out a hand behind the head and keeps the divisions below away from
        // zero.
        if (hand.Rumble <= 0 || viewPosition.Z < 0.05f || Headset.HeadCamera is not { } camera)
            return;

        // The waves pulse faster at a higher rumble frequency.
        var pulse = 1 + 0.12f * MathF.Sin(Time.UnscaledNow * (60 + 120 * hand.RumbleFrequency));
        var tanHalfFov = MathF.Tan(float.DegreesToRadians(camera.FieldOfView / 2));
        // In clip space, 2 high: at Z 0.5 and a 90° field of view, 0.2 / (0.5 * 1) = 0.4, a fifth
        // of the window, before the pulse.
        var quadHeight = 0.2f / (viewPosition.Z * tanHalfFov) * pulse;
        var quadWidth = quadHeight * height / width;
        var (x, y) = (viewPosition.X / (viewPosition.Z * tanHalfFov) * height / width, viewPosition.Y / (viewPosition.Z * tanHalfFov));
        _overlay.Draw(_waves, x - quadWidth / 2, y - quadHeight / 2, quadWidth, quadHeight, alpha: 0.35f + 0.6f * hand.Rumble);
    }
}
