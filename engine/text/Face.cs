using System.Collections.Concurrent;
using System.Text;
using SkiaSharp;
using SkiaSharp.HarfBuzz;

namespace Engine;

/// <summary>One typeface with all that setting and drawing its letters needs. It never changes, so all runs share it.</summary>
internal sealed class Face
{
    /// <summary>Lengths come from the shaper as whole numbers, so many to the height of a letter.</summary>
    public const int UNITS = 4096;

    [ProcessWide("typefaces read from files, which never change")]
    static readonly ConcurrentDictionary<string, Lazy<Face?>> _fromFiles = new();

    [ProcessWide("which of the player's typefaces has a character that ours lack")]
    static readonly ConcurrentDictionary<int, Face?> _substitutes = new();

    [ProcessWide("the player's typefaces, by name")]
    static readonly ConcurrentDictionary<string, Lazy<Face>> _fromSystem = new();

    readonly SKTypeface _typeface;
    readonly ConcurrentDictionary<ushort, Lazy<DistanceField>> _glyphs = new();

    Face(SKTypeface typeface)
    {
        _typeface = typeface;
        using var stream = typeface.OpenStream(out var index);
        var face = new HarfBuzzSharp.Face(stream.ToHarfBuzzBlob(), index) { UnitsPerEm = typeface.UnitsPerEm };
        Shaper = new HarfBuzzSharp.Font(face);
        Shaper.SetFunctionsOpenType();
        Shaper.SetScale(UNITS, UNITS);

        using var font = new SKFont(typeface, 1);
        CapitalHeight = font.Metrics.CapHeight > 0 ? font.Metrics.CapHeight : 0.7f;
    }

    /// <summary>Of a letter one metre high.</summary>
    public float CapitalHeight { get; }

    public HarfBuzzSharp.Font Shaper { get; }

    /// <summary>The typeface of a file in assets, or null with a line in the log.</summary>
    public static Face? Load(string file) => _fromFiles.GetOrAdd(file, static file => new(() =>
    {
        if (AssetFiles.Read(file) is not { } bytes)
            return null;

        using var data = SKData.CreateCopy(bytes);
        if (SKTypeface.FromData(data) is { } typeface)
            return new Face(typeface);

        Log.Error($"{file} is no typeface: expected an OpenType or TrueType file");
        return null;
    })).Value;

    /// <summary>What the player's system has for a character, or null.</summary>
    public static Face? Substitute(Rune character) => _substitutes.GetOrAdd(character.Value, static character =>
        SKFontManager.Default.MatchCharacter(null, SKFontStyle.Bold, ["ja", "ko"], character) is { } typeface
            ? _fromSystem.GetOrAdd(typeface.FamilyName, _ => new(() => new Face(typeface))).Value
            : null);

    public bool Has(Rune character) => Shaper.TryGetNominalGlyph((uint)character.Value, out _);

    /// <summary>The glyph's shape, or one without size for a blank.</summary>
    public DistanceField Draw(ushort glyph) => _glyphs.GetOrAdd(glyph, static (glyph, face) => new(() => face.Trace(glyph)), this).Value;

    DistanceField Trace(ushort glyph)
    {
        using var font = new SKFont(_typeface, 1) { Hinting = SKFontHinting.None, Subpixel = true, LinearMetrics = true };
        using var path = font.GetGlyphPath(glyph);
        return DistanceField.Of(path);
    }
}
