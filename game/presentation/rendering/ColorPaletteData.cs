/// <summary>Colours by index. An index outside the list gives the nearest entry, and an empty list white, which tints nothing.</summary>
internal sealed class ColorPaletteData : DataAsset
{
    internal Color[] _colors = [];

    /// <summary>Colours that glow: their components may exceed 1.</summary>
    internal Color[] _hdrColors = [];

    public Color GetColorAtIndex(int index) => Pick(_colors, index);

    public Color GetHDRColorAtIndex(int index) => Pick(_hdrColors, index);

    static Color Pick(Color[] colors, int index) => colors.Length == 0 ? Color.WHITE : colors[Math.Clamp(index, 0, colors.Length - 1)];
}
