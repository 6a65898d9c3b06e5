using System.Collections.Concurrent;
using System.Text;
using SkiaSharp;
using SkiaSharp.HarfBuzz;

namespace Engine;

/// <summary>A typeface with its shaper and its glyphs' distance fields. Immutable, so all runs share it.</summary>
internal sealed class Typeface
{
    /// <summary>The shaper's scale: it reports lengths as integers in these units.</summary>
    public const int UNITS_PER_EM = 4096;

    [ProcessWide("typefaces read from files, which never change")]
    static readonly ConcurrentDictionary<string, Lazy<Typeface?>> _fromFiles = new();

    readonly ConcurrentDictionary<ushort, Lazy<DistanceField>> _glyphs = new();

    Typeface(SKTypeface typeface)
    {
        Outlines = typeface;
        using var stream = typeface.OpenStream(out var index);
        var face = new HarfBuzzSharp.Face(stream.ToHarfBuzzBlob(), index) { UnitsPerEm = typeface.UnitsPerEm };
        Shaper = new HarfBuzzSharp.Font(face);
        Shaper.SetFunctionsOpenType();
        Shaper.SetScale(UNITS_PER_EM, UNITS_PER_EM);

        using var font = new SKFont(typeface, 1);
        CapHeight = font.Metrics.CapHeight > 0 ? font.Metrics.CapHeight : 0.7f;
        Hyphen = Shaper.TryGetNominalGlyph('-', out var hyphen) ? (ushort)hyphen : (ushort)0;
    }

    /// <summary>
    /// Stands in for a font's own typeface. It has every letter of the texts that the game's font lacks,
    /// Japanese and Korean ones above all.
    /// </summary>
    public static Typeface? Fallback => Load("fonts/NotoSansCJK-Bold.otf");

    /// <summary>Height of capital letters at a font size of 1.</summary>
    public float CapHeight { get; }

    /// <summary>The glyph that ends a line within a word.</summary>
    public ushort Hyphen { get; }

    public HarfBuzzSharp.Font Shaper { get; }

    public SKTypeface Outlines { get; }

    /// <summary>Loads a typeface from assets. Logs an error and returns null if that fails.</summary>
    public static Typeface? Load(string file) =>
        _fromFiles
            .GetOrAdd(file, static file => new(() =>
                {
                    if (AssetFiles.Read(file) is not { } bytes)
                        return null;

                    using var data = SKData.CreateCopy(bytes);
                    if (SKTypeface.FromData(data) is { } typeface)
                        return new Typeface(typeface);

                    Log.Error($"{file} is no typeface: expected an OpenType or TrueType file");
                    return null;
                }))
            .Value;

    public bool HasGlyph(Rune character) => Shaper.TryGetNominalGlyph((uint)character.Value, out _);

    /// <summary>This typeface, or the other one for a character that only that one has.</summary>
    public Typeface For(Rune character, Typeface? other) => !HasGlyph(character) && other?.HasGlyph(character) == true ? other : this;

    /// <summary>The glyph's distance field, which is empty for a blank.</summary>
    public DistanceField GetGlyph(ushort glyph) =>
        _glyphs.GetOrAdd(glyph, static (glyph, face) => new(() => face.BuildDistanceField(glyph)), this).Value;

    DistanceField BuildDistanceField(ushort glyph)
    {
        using var font = new SKFont(Outlines, 1)
        {
            Hinting = SKFontHinting.None,
            Subpixel = true,
            LinearMetrics = true,
        };
        using var path = font.GetGlyphPath(glyph);
        return DistanceField.FromPath(path);
    }
}
