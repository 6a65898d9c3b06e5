namespace Engine;

/// <summary>The tail of a speech bubble: broad where it leaves the bubble, bending to a tip.</summary>
internal sealed class BubbleTail : Graphic
{
    const int STEPS = 16;

    readonly Strip _strip = new(isBroad: true);
    readonly StripPoint[] _points = new StripPoint[STEPS];
    Vector2 _root, _tip;
    float _width;

    public Vector2 Root { get => _root; set => SetAndMarkDirty(ref _root, value); }
    public Vector2 Tip { get => _tip; set => SetAndMarkDirty(ref _tip, value); }

    /// <summary>At the root.</summary>
    public float Width { get => _width; set => SetAndMarkDirty(ref _width, value); }

    internal override void AppendGeometry(ShapeBatcher writer, float alpha)
    {
        // It leaves upright and bends over towards the tip.
        var bend = new Vector2(float.Lerp(_root.X, _tip.X, 0.25f), float.Lerp(_root.Y, _tip.Y, 0.6f));
        for (var i = 0; i < STEPS; i++)
        {
            var way = i / (STEPS - 1f);
            var point = Vector2.Lerp(Vector2.Lerp(_root, bend, way), Vector2.Lerp(bend, _tip, way), way);
            _points[i] = new StripPoint
            {
                Position = Vector3.Transform(new Vector3(point, 0), writer.ToMesh),
                Width = _width * float.Lerp(1, 0.06f, way),
                Color = Color.WithAlpha(Color.A * alpha),
            };
        }

        // Flat on the canvas, as seen from far before it.
        _strip.Write(writer, _points, new Vector3(0, 0, -10000), isClosed: false, Shading);
    }
}
