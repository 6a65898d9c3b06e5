using SkiaSharp;

namespace Engine;

/// <summary>
/// The mark at the centre of the view: a dot, a ring over what a click would take or work, a broken ring if that is out of reach,
/// and a mint ring over a seat.
/// </summary>
internal sealed class Crosshair(QuadRenderer quads)
{
    /// <summary>Width and height, in layout units.</summary>
    public const float SIZE = 32;

    const float RING_RADIUS = 8.5f;

    readonly OverlayImage _image = new(quads);
    (AimState Aim, float Scale) _painted;

    public void Draw(AimState aim, in OverlayFrame frame)
    {
        if (aim == AimState.Hidden)
            return;

        if ((aim, frame.Scale) != _painted)
        {
            _painted = (aim, frame.Scale);
            Paint(aim, frame.Scale);
        }

        _image.DrawStretched(frame.Centre, _image.Size, alpha: 0.9f);
    }

    void Paint(AimState aim, float scale)
    {
        using var painter = _image.Paint(new Vector2(SIZE), scale);
        painter.Canvas.Translate(_image.Size.X / scale / 2, _image.Size.Y / scale / 2);
        PaintShape(painter, aim, OverlayColors.Ink.WithAlpha(170), growth: 1.2f);
        PaintShape(painter, aim, aim == AimState.Seat ? OverlayColors.Mint : OverlayColors.Cream, growth: 0);
    }

    static void PaintShape(Painter painter, AimState aim, SKColor color, float growth)
    {
        if (aim is AimState.Nothing or AimState.Seat)
            painter.Canvas.DrawCircle(0, 0, 2.6f + growth, painter.Fill(color));

        if (aim is AimState.Target or AimState.Seat)
            painter.Canvas.DrawCircle(0, 0, RING_RADIUS, painter.Stroke(color, 2.6f + 2 * growth));

        if (aim != AimState.OutOfReach)
            return;

        var ring = new SKRect(-RING_RADIUS, -RING_RADIUS, RING_RADIUS, RING_RADIUS);
        for (var angle = 28; angle < 360; angle += 90)
            painter.Canvas.DrawArc(ring, angle, 34, useCenter: false, painter.Stroke(color, 1.8f + 2 * growth));
    }
}
