/*
 * Paints one dot when constructed, then draws it repeatedly in a circle around the placement's
 * normal, projecting each position to the window. The dots keep their size in pixels at any
 * distance, while the circle follows the perspective.
 */
namespace Engine;

/// <summary>A ring of dots that lies where a click would put the carried thing, as wide as the thing.</summary>
internal sealed class PlacementRing
{
    const int DOTS = 20;
    const float DOT_SIZE = 6; // layout units
    const float MIN_RADIUS = 0.04f; // metres

    readonly OverlayImage _dot;

    public PlacementRing(QuadRenderer quads)
    {
        _dot = new OverlayImage(quads);
        using var painter = _dot.Paint(new Vector2(DOT_SIZE), scale: 6);
        painter.Canvas.DrawCircle(DOT_SIZE / 2, DOT_SIZE / 2, 2.8f, painter.Fill(OverlayColors.Ink.WithAlpha(150)));
        painter.Canvas.DrawCircle(DOT_SIZE / 2, DOT_SIZE / 2, 1.9f, painter.Fill(OverlayColors.Mint));
    }

    public void Draw(Placement placement, in OverlayFrame frame)
    {
        if (Headset.HeadCamera is not { } camera)
            return;

        // The radius has a lower bound, so the ring of a tiny thing doesn't shrink to a blot.
        var spoke = Vectors.AnyPerpendicular(placement.Normal).Normalized() * Math.Max(MIN_RADIUS, placement.Radius);
        for (var i = 0; i < DOTS; i++)
        {
            // Turns the spoke in steps of 360 / 20 = 18 degrees.
            var inView = Headset.State.Head.ToLocal(
                placement.Centre + Vector3.Transform(spoke, Rotations.AxisAngle(placement.Normal, 360f * i / DOTS))
            );
            // Projecting divides by the depth, so a dot at or behind the eye would land in a wrong
            // place.
            if (inView.Z > camera.Near)
                _dot.DrawStretched(frame.Project(inView, camera), new Vector2(DOT_SIZE * frame.Scale), alpha: 0.9f);
        }
    }
}
