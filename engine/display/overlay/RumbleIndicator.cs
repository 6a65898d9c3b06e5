using SkiaSharp;

namespace Engine;

/// <summary>Shows controller rumble as small waves on both sides of the hand, since a desktop player can't feel it.</summary>
internal sealed class RumbleIndicator
{
    const float SIZE = 128;
    const float DIAMETER = 0.2f; // metres

    readonly OverlayImage _waves;

    public RumbleIndicator(QuadRenderer quads)
    {
        _waves = new OverlayImage(quads);
        using var painter = _waves.Paint(new Vector2(SIZE), scale: 2);
        foreach (var radius in (ReadOnlySpan<float>)[42, 57])
        {
            var circle = new SKRect(SIZE / 2 - radius, SIZE / 2 - radius, SIZE / 2 + radius, SIZE / 2 + radius);
            painter.Canvas.DrawArc(circle, -28, 56, useCenter: false, painter.Stroke(OverlayColors.Cream, 5));
            painter.Canvas.DrawArc(circle, 152, 56, useCenter: false, painter.Stroke(OverlayColors.Cream, 5));
        }
    }

    public void Draw(Hand hand, in OverlayFrame frame)
    {
        var viewPosition = Headset.Head.ToLocal(hand.Pose.Position);
        if (hand.Rumble <= 0 || viewPosition.Z < 0.05f || Headset.HeadCamera is not { } camera)
            return;

        // The waves pulse faster at a higher rumble frequency.
        var pulse = 1 + 0.12f * MathF.Sin(Time.UnscaledNow * (60 + 120 * hand.RumbleFrequency));
        var size = DIAMETER * pulse * frame.PixelsPerMetre(viewPosition.Z, camera);
        _waves.DrawStretched(frame.Project(viewPosition, camera), new Vector2(size), alpha: 0.35f + 0.6f * hand.Rumble);
    }
}
