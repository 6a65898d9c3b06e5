using SkiaSharp;

namespace Engine;

/// <summary>Draws the arrow to the <see cref="OffscreenIndicator"/> nearest to the view, unless that one is in view.</summary>
internal sealed class OffscreenIndicatorView(QuadRenderer quads)
{
    const int DIRECTIONS = 90; // in a full turn; each needs a new picture

    // Sizes in layout units.
    const float SIZE = 66;
    const float SWAY = 5;

    const float SWAY_RATE = 5; // radians a second

    readonly OverlayImage _image = new(quads);
    readonly WayToTurn _wayToTurn = new();

    // Rather along the edge, from where it points the same way.
    readonly ViewLayout _layout = new() { EffortAside = 0.5f };
    (int Direction, float Scale) _painted;
    OffscreenIndicator? _nearest;

    /// <summary>Returns the pixel that captions must not cover: the arrow's, or that of the marked object if it is in view.</summary>
    public Vector2? Draw(in OverlayFrame frame)
    {
        if (Headset.HeadCamera is not { } camera)
            return null;

        _nearest = OffscreenIndicator.FindNearestToView(camera.Transform, _nearest);
        if (_nearest is not { } indicator)
            return null;

        var point = camera.Transform.PointToLocal(indicator.Transform.Position);
        if (point.Z > 0 && frame.Project(point, camera) is var pixel && frame.Contains(pixel))
            return pixel;

        var direction = _wayToTurn.To(indicator.Transform.Position, camera);
        var step = (int)MathF.Round(MathF.Atan2(direction.Y, direction.X) / MathF.Tau * DIRECTIONS);
        if (_painted != (step, frame.Scale))
            Paint(step, frame.Scale);

        var corner = FindRoom(frame.PushToEdge(_image.Size, direction), camera, frame);
        _image.Draw(corner - direction * frame.Scale * SWAY * (1 + MathF.Sin(SWAY_RATE * Time.UnscaledNow)));
        return corner + _image.Size / 2;
    }

    /// <summary>Moves the arrow off faces and whatever else the player should see.</summary>
    Vector2 FindRoom(Vector2 corner, Camera camera, in OverlayFrame frame)
    {
        _layout.Clear();
        KeepClear.AddAllTo(_layout, camera.Transform);
        Face.AddAllTo(_layout, camera.Transform, KeepClear.WEIGHT);
        var room = frame.Unproject(Vector2.Zero, frame.Size - new Vector2(0, KeyHintBar.TOP * frame.Scale), camera);
        return frame.Shift(corner, _layout.UpdateShift(frame.Unproject(corner, corner + _image.Size, camera), room, frame.Seconds), camera);
    }

    void Paint(int step, float scale)
    {
        _painted = (step, scale);
        using var painter = _image.Paint(new Vector2(SIZE), scale);
        painter.Canvas.Translate(SIZE / 2, SIZE / 2);
        painter.Canvas.RotateDegrees(step * 360f / DIRECTIONS);
        using var shape = new SKPathBuilder();
        shape.AddPoly([new(-22, -9), new(0, -9), new(0, -21), new(25, 0), new(0, 21), new(0, 9), new(-22, 9)]);
        using var arrow = shape.Detach();
        painter.Canvas.DrawPath(arrow, painter.Stroke(OverlayColors.Ink, 6));
        painter.Canvas.DrawPath(arrow, painter.Fill(OverlayColors.Amber));
    }
}
