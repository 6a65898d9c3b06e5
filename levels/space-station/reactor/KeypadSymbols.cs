/*
 * Keeps one table of symbols as lists of points and serves it in two forms. GetSprite turns the
 * points into a smooth SVG path for a button, and GetStrokes scales the same points for drawing by
 * hand, so a change to a symbol shows in both. The table is built once, when the class is
 * initialized, with Arc, Corners and OnCircle supplying the points that aren't written out.
 * GetPath and GetDirection bend the curve through the points.
 */
using System.Globalization;

/// <summary>
/// The symbols of the reactor's keypad: as sprites for its buttons, and as the strokes with which the astronaut draws them. A symbol's
/// place in the list is its button's index.
/// </summary>
internal static class KeypadSymbols
{
    /// <summary>Stands where a symbol of the code is still missing.</summary>
    [ProcessWide("an outline never changes")]
    public static readonly Sprite EMPTY_SLOT = Sprite.FromPath(
        "Empty slot",
        "M30 46H70Q74 46 74 50Q74 54 70 54H30Q26 54 26 50Q26 46 30 46Z"
    );

    const float LINE_WIDTH = 13; // of a square of 100 by 100, in which Y points down

    /// <summary>
    /// Each inner array is one stroke without lifting the pen, and needs at least one point. The
    /// Moon's second arc drops its first point because the first arc already ends there, at about
    /// (76, 81).
    /// </summary>
    static readonly (string Name, Vector2[][] Strokes)[] _symbols =
    [
        ("Ring", [Arc(50, 50, 38, -90, 270)]),
        (
            "Cross",
            [
                [new(16, 16), new(84, 84)],
                [new(84, 16), new(16, 84)],
            ]
        ),
        (
            "Wave",
            [
                [new(6, 50), new(20, 28), new(35, 50), new(50, 72), new(65, 50), new(80, 28), new(94, 50)],
            ]
        ),
        (
            "Hook",
            [
                [new(66, 8), new(66, 40), .. Arc(44, 66, 22, 0, 180)],
            ]
        ),
        (
            "Arch",
            [
                [new(16, 90), new(16, 60), .. Arc(50, 46, 34, 180, 360), new(84, 60), new(84, 90)],
            ]
        ),
        ("Bolt", [Corners(new(62, 6), new(26, 54), new(74, 46), new(38, 94))]),
        (
            "Fish",
            [
                [new(94, 24), new(74, 46), new(48, 66), new(22, 66), new(6, 50), new(22, 34), new(48, 34), new(74, 54), new(94, 76)],
            ]
        ),
        (
            "Moon",
            [
                [.. Arc(50, 50, 40, -50, -310), .. Arc(88, 50, 33, 112, 248)[1..]],
            ]
        ),
        (
            "Cup",
            [
                [new(12, 16), new(14, 48), new(24, 74), new(42, 84), new(60, 74), new(70, 48), new(72, 16)],
                [new(72, 28), new(90, 30), new(92, 46), new(68, 56)],
            ]
        ),
        (
            "Flag",
            [
                [new(22, 94), new(22, 8)],
                Corners(new(22, 8), new(86, 30), new(22, 52)),
            ]
        ),
        (
            "Spiral",
            [
                [.. Enumerable.Range(0, 15).Select(static step => OnCircle(50, 50, 4 + 2.8f * step, 50 * step))],
            ]
        ),
        (
            "Heart",
            [
                [
                    new(50, 32),
                    new(36, 14),
                    new(14, 18),
                    new(8, 40),
                    new(26, 66),
                    new(50, 90),
                    new(74, 66),
                    new(92, 40),
                    new(86, 18),
                    new(64, 14),
                    new(50, 32),
                ],
            ]
        ),
    ];

    public static int Count => _symbols.Length;

    /// <summary>
    /// Strokes can be joined without a separator, since the path of each starts with its own M. An
    /// index outside 0 to Count - 1 throws.
    /// </summary>
    public static Sprite GetSprite(int index) =>
        Sprite.FromStroke(_symbols[index].Name, string.Concat(_symbols[index].Strokes.Select(GetPath)), LINE_WIDTH);

    /// <summary>The points of each stroke, about the symbol's middle, in a square of one by one with Y up.</summary>
    public static IEnumerable<Vector2[]> GetStrokes(int index) =>
        _symbols[index]
            .Strokes.Select(static stroke => Array.ConvertAll(stroke, static point => new Vector2(point.X - 50, 50 - point.Y) / 100));

    /// <summary>SVG path data of the curve that <see cref="Spline.Through"/> makes of the same points.</summary>
    static string GetPath(Vector2[] points)
    {
        // A culture with decimal commas would write 12.5 as 12,5, which a path reads as two
        // numbers.
        var path = string.Create(CultureInfo.InvariantCulture, $"M{points[0].X} {points[0].Y}");
        for (var i = 1; i < points.Length; i++)
        {
            // Control points a third of the way along keep a straight stroke straight and even:
            // from (0, 0) to (30, 0) they are (10, 0) and (20, 0).
            var third = Vector2.Distance(points[i - 1], points[i]) / 3;
            var (leaving, arriving, end) = (
                points[i - 1] + third * GetDirection(points, i - 1),
                points[i] - third * GetDirection(points, i),
                points[i]
            );
            path += string.Create(CultureInfo.InvariantCulture, $"C{leaving.X} {leaving.Y} {arriving.X} {arriving.Y} {end.X} {end.Y}");
        }

        return path;
    }

    static Vector2 GetDirection(Vector2[] points, int i)
    {
        // At an end the index is clamped, so one side is zero and the direction is simply along
        // the only segment. In between, unit vectors give both neighbours equal weight: at the
        // corner of (0, 0), (10, 0), (10, 30) the result is about (0.71, 0.71). The Heart's first
        // and last points coincide but count as ends, which keeps its notch sharp.
        var (previous, next) = (points[Math.Max(i - 1, 0)] - points[i], points[Math.Min(i + 1, points.Length - 1)] - points[i]);
        return Normalize(Normalize(next) - Normalize(previous));

        // Normalizing a zero vector would give NaN and spoil the path. It occurs at the ends and
        // between equal points.
        static Vector2 Normalize(Vector2 vector) => vector == Vector2.Zero ? vector : Vector2.Normalize(vector);
    }

    /// <summary>Straight lines between corners that are only just rounded.</summary>
    static Vector2[] Corners(params Vector2[] corners)
    {
        // Each inner corner becomes three points, the outer two 8% along its sides, so the curve
        // bends only there. Three corners give 5 points. At least two corners are needed.
        const float ROUNDING = 0.08f;
        return
        [
            corners[0],
            .. Enumerable
                .Range(1, corners.Length - 2)
                .SelectMany(i =>
                    new[]
                    {
                        Vector2.Lerp(corners[i], corners[i - 1], ROUNDING),
                        corners[i],
                        Vector2.Lerp(corners[i], corners[i + 1], ROUNDING),
                    }
                ),
            corners[^1],
        ];
    }

    /// <summary>Angles are in degrees, from the right and clockwise.</summary>
    static Vector2[] Arc(float x, float y, float radius, float from, float to)
    {
        const int DEGREES_PER_STEP = 45;
        // Rounded up, so no step exceeds 45 degrees: 260 degrees make 6 steps and 7 points. The
        // angles must differ, or the division below is 0 by 0. If to is less than from, the arc
        // runs counterclockwise.
        var steps = (int)MathF.Ceiling(MathF.Abs(to - from) / DEGREES_PER_STEP);
        return [.. Enumerable.Range(0, steps + 1).Select(step => OnCircle(x, y, radius, float.Lerp(from, to, (float)step / steps)))];
    }

    /// <summary>
    /// Angles grow clockwise because Y points down: 90 degrees is the bottom. They may pass 360, as
    /// in the Spiral, which ends at 700.
    /// </summary>
    static Vector2 OnCircle(float x, float y, float radius, float degrees) =>
        new(x + radius * MathF.Cos(float.DegreesToRadians(degrees)), y + radius * MathF.Sin(float.DegreesToRadians(degrees)));
}
