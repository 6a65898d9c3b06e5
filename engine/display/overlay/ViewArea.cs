namespace Engine;

/// <summary>A rectangle as the eyes see it, right and up: in metres on a pane that stands a metre before them.</summary>
public readonly record struct ViewArea(Vector2 Low, Vector2 High)
{
    public static readonly ViewArea EMPTY = new(new Vector2(float.PositiveInfinity), new Vector2(float.NegativeInfinity));

    public Vector2 Size => High - Low;

    public Vector2 Centre => (Low + High) / 2;

    public static ViewArea FromCentre(Vector2 centre, Vector2 size) => new(centre - size / 2, centre + size / 2);

    public ViewArea Including(Vector2 point) => new(Vector2.Min(Low, point), Vector2.Max(High, point));

    public ViewArea Moved(Vector2 shift) => new(Low + shift, High + shift);

    public ViewArea Grown(float gap) => new(Low - new Vector2(gap), High + new Vector2(gap));

    /// <summary>The share of this area that another one covers, 0 to 1.</summary>
    public float ShareCoveredBy(in ViewArea other)
    {
        var common = Vector2.Min(High, other.High) - Vector2.Max(Low, other.Low);
        return common is { X: > 0, Y: > 0 } ? common.X * common.Y / (Size.X * Size.Y) : 0;
    }
}
