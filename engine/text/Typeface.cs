using System.Collections.Concurrent;
using System.Text;
using SkiaSharp;
using SkiaSharp.HarfBuzz;

namespace Engine;

/// <summary>One typeface with all that setting and drawing its letters needs. It never changes, so all runs share it.</summary>
internal sealed class Typeface
{
    /// <summary>Lengths come from the shaper as whole numbers, so many to the height of a letter.</summary>
    public const int UNITS_PER_EM = 4096;

    [ProcessWide("typefaces read from files, which never change")]
    static readonly ConcurrentDictionary<string, Lazy<Typeface?>> _fromFiles = new();

    [ProcessWide("which of the player's typefaces has a character that ours lack")]
    static readonly ConcurrentDictionary<int, Typeface?> _fallbacks = new();

    [ProcessWide("the player's typefaces, by name")]
    static readonly ConcurrentDictionary<string, Lazy<Typeface>> _fromSystem = new();

    readonly SKTypeface _typeface;
    readonly ConcurrentDictionary<ushort, Lazy<DistanceField>> _glyphs = new();

    Typeface(SKTypeface typeface)
    {
        _typeface = typeface;
        using var stream = typeface.OpenStream(out var index);
        var face = new HarfBuzzSharp.Face(stream.ToHarfBuzzBlob(), index) { UnitsPerEm = typeface.UnitsPerEm };
        Shaper = new HarfBuzzSharp.Font(face);
        Shaper.SetFunctionsOpenType();
        Shaper.SetScale(UNITS_PER_EM, UNITS_PER_EM);

        using var font = new SKFont(typeface, 1);
        CapHeight = font.Metrics.CapHeight > 0 ? font.Metrics.CapHeight : 0.7f;
    }

    /// <summary>Of a letter one metre high.</summary>
    public float CapHeight { get; }

    public HarfBuzzSharp.Font Shaper { get; }

    /// <summary>The typeface of a file in assets, or null with a line in the log.</summary>
    public static Typeface? Load(string file) => _fromFiles.GetOrAdd(file, static file => new(() =>
    {
        if (AssetFiles.Read(file) is not { } bytes)
            return null;

        using var data = SKData.CreateCopy(bytes);
        if (SKTypeface.FromData(data) is { } typeface)
            return new Typeface(typeface);

        Log.Error($"{file} is no typeface: expected an OpenType or TrueType file");
        return null;
    })).Value;

    /// <summary>What the player's system has for a character, or null.</summary>
    public static Typeface? FindFallback(Rune character) => _fallbacks.GetOrAdd(character.Value, static character =>
        SKFontManager.Default.MatchCharacter(null, SKFontStyle.Bold, ["ja", "ko"], character) is { } typeface
            ? _fromSystem.GetOrAdd(typeface.FamilyName, _ => new(() => new Typeface(typeface))).Value
            : null);

    public bool HasGlyph(Rune character) => Shaper.TryGetNominalGlyph((uint)character.Value, out _);

    /// <summary>The glyph's shape, or one without size for a blank.</summary>
    public DistanceField GetGlyph(ushort glyph) => _glyphs.GetOrAdd(glyph, static (glyph, face) => new(() => face.BuildDistanceField(glyph)), this).Value;

    DistanceField BuildDistanceField(ushort glyph)
    {
        using var font = new SKFont(_typeface, 1) { Hinting = SKFontHinting.None, Subpixel = true, LinearMetrics = true };
        using var path = font.GetGlyphPath(glyph);
        return DistanceField.FromPath(path);
    }
}
