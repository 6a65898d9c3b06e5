namespace Engine;

/// <summary>A colour gradient over 0 to 1. Immutable, so it can be shared.</summary>
public sealed class Gradient
{
    readonly (float Position, Color Color)[] _stops;

    public Gradient(params ReadOnlySpan<(float Position, Color Color)> stops)
    {
        if (stops.Length == 0)
            throw new ArgumentException("A gradient needs at least one colour", nameof(stops));

        _stops = [.. stops.ToArray().OrderBy(stop => stop.Position)];
    }

    public Gradient(Color from, Color to)
        : this((0, from), (1, to)) { }

    /// <summary>Turns blending off: each stop's colour holds up to its position.</summary>
    public bool IsStepped { get; init; }

    public Color Evaluate(float position)
    {
        var next = 0;
        while (next < _stops.Length && _stops[next].Position < position)
            next++;

        if (next == _stops.Length)
            return _stops[^1].Color;
        if (next == 0 || IsStepped)
            return _stops[next].Color;

        var (from, to) = (_stops[next - 1], _stops[next]);
        return Color.Lerp(from.Color, to.Color, (position - from.Position) / (to.Position - from.Position));
    }
}
