using System.Collections.Concurrent;
using SkiaSharp;

namespace Engine;

/// <summary>
/// A 2D image for canvases, signs and particles. Most sprites are vector shapes, tinted where they are used and crisp at any
/// size; the others wrap a texture.
/// </summary>
public sealed class Sprite
{
    const string REASON = "outlines never change, and each is traced only once";

    const string CIRCLE = "M50 0A50 50 0 1 1 50 100A50 50 0 1 1 50 0Z";

    // Levels make their sprites anew whenever they are entered. The shapes stay in the atlas, and must not fill it.
    [ProcessWide(REASON)]
    static readonly ConcurrentDictionary<(string Path, float Width), Lazy<DistanceField>> _outlines = new();

    [ProcessWide(REASON)]
    public static readonly Sprite DISC = FromPath("Disc", CIRCLE);

    [ProcessWide(REASON)]
    public static readonly Sprite RING = FromPath(
        "Ring",
        "M50 0A50 50 0 1 1 50 100A50 50 0 1 1 50 0ZM50 14A36 36 0 1 0 50 86A36 36 0 1 0 50 14Z"
    );

    [ProcessWide(REASON)]
    public static readonly Sprite STAR = FromPath(
        "Star",
        "M45 7Q50 0 55 7L65 28Q67 32 71 33L94 36Q102 38 96 44L79 61Q76 64 77 68L81 91Q82 100 74 96L54 85Q50 83 46 85L26 96Q18 100 19 91L23 68Q24 64 21 61L4 44Q-2 38 6 36L29 33Q33 32 35 28Z"
    );

    [ProcessWide(REASON)]
    public static readonly Sprite SPARKLE = FromPath("Sparkle", "M50 0Q54 46 100 50Q54 54 50 100Q46 54 0 50Q46 46 50 0Z");

    /// <summary>A slip of paper: a rounded rectangle.</summary>
    [ProcessWide(REASON)]
    public static readonly Sprite SLIP = FromPath("Slip", "M8 22L92 22Q100 22 100 30L100 70Q100 78 92 78L8 78Q0 78 0 70L0 30Q0 22 8 22Z");

    [ProcessWide(REASON)]
    public static readonly Sprite ARROW = FromPath("Arrow", "M44 12Q50 3 56 12L96 82Q100 92 90 92L10 92Q0 92 4 82Z");

    /// <summary>
    /// A disc whose edge can be softened as far as its centre, for steam and glows. Its field has a low resolution, so that the edge
    /// stays antialiased when tiny on screen: rounded corners and line caps are made of it.
    /// </summary>
    [ProcessWide(REASON)]
    public static readonly Sprite DOT = new("Dot", new(() => ComputeField("Dot", CIRCLE, scale: 13)), null);

    /// <summary>A small cloud, as soft as <see cref="DOT"/>, for smoke and dust.</summary>
    [ProcessWide(REASON)]
    public static readonly Sprite PUFF = new(
        "Puff",
        new(() =>
            ComputeField(
                "Puff",
                "M93 50A25 25 0 0 1 73 83A31 31 0 0 1 30 87A27 27 0 0 1 8 56A29 29 0 0 1 26 17A27 27 0 0 1 62 10A31 31 0 0 1 93 50Z",
                scale: 13
            )
        ),
        null
    );

    /// <summary>A small cloud with the crisp, round bulges of a cartoon.</summary>
    [ProcessWide(REASON)]
    public static readonly Sprite BILLOW = FromPath(
        "Billow",
        "M89 50A24 24 0 0 1 69 85A16 16 0 0 1 40 86A20 20 0 0 1 13 65A21 21 0 0 1 18 30A19 19 0 0 1 44 10A18 18 0 0 1 74 22A19 19 0 0 1 89 50Z"
    );

    readonly Lazy<DistanceField>? _shape;

    Sprite(string name, Lazy<DistanceField>? shape, Texture? texture)
    {
        Name = name;
        _shape = shape;
        Texture = texture;
    }

    public string Name { get; }

    /// <summary>The sprite's texture, or null for a vector shape.</summary>
    public Texture? Texture { get; }

    internal DistanceField? Shape => _shape?.Value;

    /// <summary>Makes a vector sprite from SVG path data in a 100 by 100 square, Y down: "M0 0L100 0L50 100Z".</summary>
    public static Sprite FromPath(string name, string pathData) => FromStroke(name, pathData, width: 0);

    /// <summary>Makes a vector sprite of a round pen's line along SVG path data. The width is in the path's units.</summary>
    public static Sprite FromStroke(string name, string pathData, float width) =>
        new(
            name,
            _outlines.GetOrAdd((pathData, width), outline => new(() => ComputeField(name, outline.Path, strokeWidth: outline.Width))),
            null
        );

    /// <summary>Makes a vector sprite of a word in the game's font, as large as fits into a box of the 100 by 100 square.</summary>
    public static Sprite FromWord(string word, Vector2 centre, Vector2 size)
    {
        var typeface = Font.Default.Bold;
        return new(word, new(() => ComputeField(word, TraceWord(word, typeface, centre, size))), null);
    }

    public static Sprite FromTexture(Texture texture) => new(texture.Name, null, texture);

    public override string ToString() => $"Sprite \"{Name}\"";

    internal static string TraceWord(string word, Typeface? preferred, Vector2 centre, Vector2 size)
    {
        var typeface = word.EnumerateRunes()
            .Select(character => preferred?.For(character, Typeface.Fallback))
            .FirstOrDefault(typeface => typeface != preferred)
            ?? preferred;
        using var font = new SKFont(typeface?.Outlines, 100);
        using var path = font.GetTextPath(word);
        var bounds = path.TightBounds;
        var scale = Math.Min(size.X / bounds.Width, size.Y / bounds.Height);
        path.Transform(SKMatrix.CreateScaleTranslation(scale, scale, centre.X - scale * bounds.MidX, centre.Y - scale * bounds.MidY));
        return path.ToSvgPathData();
    }

    static DistanceField ComputeField(string name, string pathData, float scale = 64, float strokeWidth = 0)
    {
        using var path = SKPath.ParseSvgPathData(pathData)
            ?? throw new FormatException($"The outline of {name} can't be read: \"{pathData}\"");
        if (strokeWidth > 0)
        {
            using var pen = new SKPaint
            {
                IsStroke = true,
                StrokeWidth = strokeWidth,
                StrokeCap = SKStrokeCap.Round,
                StrokeJoin = SKStrokeJoin.Round,
            };
            using var stroke = pen.GetFillPath(path);
            stroke.Simplify(path);
        }

        path.Transform(SKMatrix.CreateTranslation(-50, -50).PostConcat(SKMatrix.CreateScale(0.01f, 0.01f)));
        return DistanceField.FromPath(path, scale);
    }
}
