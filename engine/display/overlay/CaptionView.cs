using SkiaSharp;

namespace Engine;

/// <summary>Draws a <see cref="Caption"/> as a small bubble with a tail towards the speaker.</summary>
internal sealed class CaptionView(QuadRenderer quads)
{
    const int TAIL_STEPS = 90; // directions in a full turn; each needs a new picture
    const float TAIL_HALF_WIDTH = 15; // layout units

    readonly OverlayImage _image = new(quads);
    readonly CaptionLayout _layout = new();
    (string? Words, int Typed, int Tail, float Scale, Color Background) _painted;

    /// <inheritdoc cref="CaptionLayout.Update(in OverlayFrame, Vector2?)"/>
    public void Draw(in OverlayFrame frame, Vector2? keepClear)
    {
        _layout.Update(frame, keepClear);
        if (!_layout.IsShown || _layout.Caption is not { } caption)
            return;

        Refresh(caption);
        _image.Draw(_layout.Corner, _layout.Opacity);
    }

    void Refresh(Caption caption)
    {
        var (text, way) = (_layout.Text, _layout.TailDirection);
        var tail = (int)MathF.Round(MathF.Atan2(way.Y, way.X) / MathF.Tau * TAIL_STEPS);
        var wanted = (text.Content, text.VisibleCharacters, tail, _layout.Scale, caption.Background);
        if (wanted == _painted)
            return;

        _painted = wanted;
        Paint(caption, tail * MathF.Tau / TAIL_STEPS);
    }

    void Paint(Caption caption, float tailAngle)
    {
        var size = _layout.Size;
        using var painter = _image.Paint(size, _layout.Scale);
        painter.Canvas.Translate(size.X / 2, size.Y / 2);
        using var bubble = BubbleShape(
            size / 2 - new Vector2(CaptionLayout.MARGIN),
            new Vector2(MathF.Cos(tailAngle), MathF.Sin(tailAngle))
        );
        // A faint rim instead of an outline: it should look like the bubbles in the room.
        painter.Canvas.DrawPath(bubble, painter.Stroke(OverlayColors.Ink.WithAlpha(50), 6));
        painter.Canvas.DrawPath(bubble, painter.Stroke(caption.Background.ToSkia(), 3));
        painter.Canvas.DrawPath(bubble, painter.Fill(caption.Background.ToSkia()));
        painter.Text(_layout.Text, 0, 0, caption.Label.Color.ToSkia(), TextAlign.Center);
    }

    static SKPath BubbleShape(Vector2 halfSize, Vector2 direction)
    {
        const float RADIUS = 16;

        // A slanting tail starts at a corner, since it would hardly show along a side. Its base lies inside the bubble.
        var core = halfSize - new Vector2(TAIL_HALF_WIDTH + 2);
        var root = core * Vector2.Clamp(2.5f * direction, -Vector2.One, Vector2.One);
        var tip = root + direction * (TAIL_HALF_WIDTH + 2 + CaptionLayout.TAIL_LENGTH);
        var side = new Vector2(-direction.Y, direction.X) * TAIL_HALF_WIDTH;

        using var shape = new SKPathBuilder();
        shape.AddRoundRect(new SKRect(-halfSize.X, -halfSize.Y, halfSize.X, halfSize.Y), RADIUS, RADIUS);
        shape.AddPoly([Point(root - side), Point(tip), Point(root + side)]);
        return shape.Detach();

        static SKPoint Point(Vector2 point) => new(point.X, point.Y);
    }
}
