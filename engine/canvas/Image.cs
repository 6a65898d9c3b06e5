namespace Engine;

public enum FillMode
{
    Whole,
    FromLeft,
    FromBottom,
    Clockwise,
}

/// <summary>A solid rounded box or a sprite on a canvas. It can be partly filled, like a gauge.</summary>
public sealed class Image : Graphic
{
    /// <summary>A corner radius that rounds the box as far as its size allows.</summary>
    public const float PILL = float.PositiveInfinity;

    Sprite? _sprite;
    float _radius,
        _fillAmount = 1;
    FillMode _fill;

    /// <summary>The sprite to draw, or null for a rounded box.</summary>
    public Sprite? Sprite
    {
        get => _sprite;
        set => SetAndMarkDirty(ref _sprite, value);
    }

    /// <summary>Corner radius of the box, in canvas units.</summary>
    public float Radius
    {
        get => _radius;
        set => SetAndMarkDirty(ref _radius, value);
    }

    /// <summary>The direction in which <see cref="FillAmount"/> grows.</summary>
    public FillMode Fill
    {
        get => _fill;
        set => SetAndMarkDirty(ref _fill, value);
    }

    /// <summary>The visible fraction of the image, from 0 to 1.</summary>
    public float FillAmount
    {
        get => _fillAmount;
        set => SetAndMarkDirty(ref _fillAmount, Math.Clamp(value, 0, 1));
    }

    internal override void AppendGeometry(ShapeBatcher batcher, float alpha)
    {
        if (Size.X <= 0 || Size.Y <= 0 || (_fill != FillMode.Whole && _fillAmount == 0))
            return;

        batcher.SetStyle(Color.WithAlpha(Color.A * alpha), Shading);
        if (_sprite is null)
        {
            AppendRoundedBox(batcher);
        }
        else
        {
            var (min, max) = batcher.SetSource(_sprite, MinCorner, MaxCorner);
            AppendClipped(batcher, min, max);
        }
    }

    void AppendRoundedBox(ShapeBatcher batcher)
    {
        var corner = Sprite.DOT.Shape!;
        var smallerSide = Math.Min(Size.X, Size.Y);
        // Even square corners get a tiny radius, so that the edges are antialiased.
        var radius = Math.Clamp(_radius, smallerSide * 0.02f, smallerSide / 2);
        var padding = new Vector2(DistanceField.RANGE * radius / (corner.Scale / 2));
        NineSlice positions = new(
            MinCorner - padding,
            MinCorner + new Vector2(radius),
            MaxCorner - new Vector2(radius),
            MaxCorner + padding
        );
        NineSlice pixels = new(corner.MinPixel, Vector2.Zero, Vector2.Zero, corner.MaxPixel);
        for (var i = 0; i < NineSlice.COUNT; i++)
        {
            batcher.SetSource(corner, pixels.Min(i), pixels.Max(i), positions.Min(i), positions.Max(i));
            AppendClipped(batcher, positions.Min(i), positions.Max(i));
        }
    }

    /// <summary>Appends the part of a quad that is within the filled part of the image.</summary>
    void AppendClipped(ShapeBatcher batcher, Vector2 min, Vector2 max)
    {
        if (_fillAmount < 1)
        {
            var end = MinCorner + Size * _fillAmount;
            switch (_fill)
            {
                case FillMode.FromLeft:
                    max.X = Math.Min(max.X, end.X);
                    break;

                case FillMode.FromBottom:
                    max.Y = Math.Min(max.Y, end.Y);
                    break;

                case FillMode.Clockwise:
                    AppendWedge(batcher, min, max, 0, Math.Min(_fillAmount, 0.5f));
                    if (_fillAmount > 0.5f)
                        AppendWedge(batcher, min, max, 0.5f, _fillAmount);

                    return;
            }
        }

        if (max.X > min.X && max.Y > min.Y)
            batcher.AddQuad(min, max);
    }

    /// <summary>
    /// Appends the part of a quad between two angles, given in turns clockwise from the top and at most half a turn apart.
    /// </summary>
    void AppendWedge(ShapeBatcher batcher, Vector2 min, Vector2 max, float from, float to)
    {
        Span<Vector2> whole = [min, new Vector2(min.X, max.Y), max, new Vector2(max.X, min.Y)];
        Span<Vector2> half = stackalloc Vector2[8];
        Span<Vector2> wedge = stackalloc Vector2[8];
        var centre = (MinCorner + MaxCorner) / 2;
        var count = ClipToHalfPlane(whole, centre, RadialDirection(from), half);
        count = ClipToHalfPlane(half[..count], centre, -RadialDirection(to), wedge);
        if (count > 2)
            batcher.AddPolygon(wedge[..count]);
    }

    static Vector2 RadialDirection(float turn) => new(MathF.Sin(turn * MathF.Tau), MathF.Cos(turn * MathF.Tau));

    /// <summary>Clips a polygon to the clockwise side of a line through the centre. Returns the number of corners left.</summary>
    static int ClipToHalfPlane(ReadOnlySpan<Vector2> corners, Vector2 centre, Vector2 direction, Span<Vector2> into)
    {
        var count = 0;
        for (var i = 0; i < corners.Length; i++)
        {
            var (from, to) = (corners[i], corners[(i + 1) % corners.Length]);
            var (fromSide, toSide) = (Side(from - centre, direction), Side(to - centre, direction));
            if (fromSide >= 0)
                into[count++] = from;
            if (fromSide >= 0 != toSide >= 0)
                into[count++] = Vector2.Lerp(from, to, fromSide / (fromSide - toSide));
        }

        return count;
    }

    static float Side(Vector2 point, Vector2 direction) => point.X * direction.Y - point.Y * direction.X;

    /// <summary>Four grid lines on each axis, which bound nine slices.</summary>
    readonly record struct NineSlice(Vector2 A, Vector2 B, Vector2 C, Vector2 D)
    {
        public const int COUNT = 9;

        public Vector2 Min(int slice) => new(Line(slice % 3).X, Line(slice / 3).Y);

        public Vector2 Max(int slice) => new(Line(slice % 3 + 1).X, Line(slice / 3 + 1).Y);

        Vector2 Line(int index) =>
            index switch
            {
                0 => A,
                1 => B,
                2 => C,
                _ => D,
            };
    }
}
