namespace Engine;

public enum FillKind { Whole, FromLeft, FromBottom, Clockwise }

/// <summary>A rounded box in one colour, or a sprite. Part of it may be left out, as a gauge does.</summary>
public sealed class Image : Graphic
{
    /// <summary>Rounds a box as far as its size allows.</summary>
    public const float PILL = float.PositiveInfinity;

    Sprite? _sprite;
    float _radius, _fillAmount = 1;
    FillKind _fill;
    Vector4 _border;

    /// <summary>Null for a box.</summary>
    public Sprite? Sprite { get => _sprite; set => Change(ref _sprite, value); }

    /// <summary>Of a box's corners.</summary>
    public float Radius { get => _radius; set => Change(ref _radius, value); }

    /// <summary>
    /// Of a picture: how many pixels from the left, bottom, right and top edge keep their size while the middle stretches.
    /// </summary>
    public Vector4 Border { get => _border; set => Change(ref _border, value); }

    /// <summary>Which way <see cref="FillAmount"/> counts.</summary>
    public FillKind Fill { get => _fill; set => Change(ref _fill, value); }

    /// <summary>How much of it shows, from 0 to 1.</summary>
    public float FillAmount { get => _fillAmount; set => Change(ref _fillAmount, Math.Clamp(value, 0, 1)); }

    internal override void Write(ShapeWriter writer, float alpha)
    {
        if (Size.X <= 0 || Size.Y <= 0 || (_fill != FillKind.Whole && _fillAmount == 0))
            return;

        writer.Use(Color.WithAlpha(Color.A * alpha), Look);
        if (_sprite is null)
        {
            WriteBox(writer);
        }
        else if (_sprite.Texture is { } texture && _border != Vector4.Zero)
        {
            WriteStretched(writer, texture);
        }
        else
        {
            var (low, high) = writer.Show(_sprite, LowCorner, HighCorner);
            Cut(writer, low, high);
        }
    }

    void WriteBox(ShapeWriter writer)
    {
        var corner = Sprite.DOT.Shape!;
        var smallerSide = Math.Min(Size.X, Size.Y);
        // Straight corners are rounded by a hair's breadth, so that their edges are soft too.
        var radius = Math.Clamp(_radius, smallerSide * 0.02f, smallerSide / 2);
        var soft = new Vector2(DistanceField.RANGE * radius / (corner.Scale / 2));
        Slices places = new(LowCorner - soft, LowCorner + new Vector2(radius), HighCorner - new Vector2(radius), HighCorner + soft);
        Slices pixels = new(corner.LowPixel, Vector2.Zero, Vector2.Zero, corner.HighPixel);
        for (var i = 0; i < Slices.COUNT; i++)
        {
            writer.Show(corner, pixels.Low(i), pixels.High(i), places.Low(i), places.High(i));
            Cut(writer, places.Low(i), places.High(i));
        }
    }

    void WriteStretched(ShapeWriter writer, Texture texture)
    {
        var (lowBorder, highBorder) = (new Vector2(_border.X, _border.Y), new Vector2(_border.Z, _border.W));
        var size = new Vector2(texture.Width, texture.Height);
        Slices places = new(LowCorner, LowCorner + lowBorder, HighCorner - highBorder, HighCorner);
        Slices pixels = new(Vector2.Zero, lowBorder, size - highBorder, size);
        for (var i = 0; i < Slices.COUNT; i++)
        {
            writer.Show(texture, pixels.Low(i), pixels.High(i), places.Low(i), places.High(i));
            Cut(writer, places.Low(i), places.High(i));
        }
    }

    // ---- the part that shows

    void Cut(ShapeWriter writer, Vector2 low, Vector2 high)
    {
        if (_fillAmount < 1)
        {
            var end = LowCorner + Size * _fillAmount;
            switch (_fill)
            {
                case FillKind.FromLeft:
                    high.X = Math.Min(high.X, end.X);
                    break;

                case FillKind.FromBottom:
                    high.Y = Math.Min(high.Y, end.Y);
                    break;

                case FillKind.Clockwise:
                    CutWedge(writer, low, high, 0, Math.Min(_fillAmount, 0.5f));
                    if (_fillAmount > 0.5f)
                        CutWedge(writer, low, high, 0.5f, _fillAmount);

                    return;
            }
        }

        if (high.X > low.X && high.Y > low.Y)
            writer.Box(low, high);
    }

    /// <summary>What lies between two hands of a clock, at most half a turn apart.</summary>
    void CutWedge(ShapeWriter writer, Vector2 low, Vector2 high, float from, float to)
    {
        Span<Vector2> whole = [low, new Vector2(low.X, high.Y), high, new Vector2(high.X, low.Y)];
        Span<Vector2> half = stackalloc Vector2[8];
        Span<Vector2> wedge = stackalloc Vector2[8];
        var middle = (LowCorner + HighCorner) / 2;
        var count = CutHalf(whole, middle, Hand(from), half);
        count = CutHalf(half[..count], middle, -Hand(to), wedge);
        if (count > 2)
            writer.Polygon(wedge[..count]);
    }

    static Vector2 Hand(float turn) => new(MathF.Sin(turn * MathF.Tau), MathF.Cos(turn * MathF.Tau));

    /// <summary>What lies clockwise of a line through the middle.</summary>
    static int CutHalf(ReadOnlySpan<Vector2> corners, Vector2 middle, Vector2 hand, Span<Vector2> into)
    {
        var count = 0;
        for (var i = 0; i < corners.Length; i++)
        {
            var (from, to) = (corners[i], corners[(i + 1) % corners.Length]);
            var (fromSide, toSide) = (Side(from - middle, hand), Side(to - middle, hand));
            if (fromSide >= 0)
                into[count++] = from;
            if (fromSide >= 0 != toSide >= 0)
                into[count++] = Vector2.Lerp(from, to, fromSide / (fromSide - toSide));
        }

        return count;
    }

    static float Side(Vector2 point, Vector2 hand) => point.X * hand.Y - point.Y * hand.X;

    /// <summary>Two lines across each way, and so nine parts.</summary>
    readonly record struct Slices(Vector2 A, Vector2 B, Vector2 C, Vector2 D)
    {
        public const int COUNT = 9;

        public Vector2 Low(int part) => new(Line(part % 3).X, Line(part / 3).Y);

        public Vector2 High(int part) => new(Line(part % 3 + 1).X, Line(part / 3 + 1).Y);

        Vector2 Line(int number) => number switch
        {
            0 => A,
            1 => B,
            2 => C,
            _ => D,
        };
    }
}
