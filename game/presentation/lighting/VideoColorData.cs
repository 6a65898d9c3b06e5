using System.Text;

/// <summary>
/// The average colour of each frame of a video, so that a screen can light its room without anything being read back from the picture.
/// A <see cref="VideoColorProcessor"/> makes the table; it is kept in assets/video, one colour to a line.
/// </summary>
internal sealed class VideoColorData : DataAsset
{
    Color[] _lightColors = [];

    public int Length => _lightColors.Length;

    public string FileName => $"video/{Name}.colors";

    /// <summary>A missing or damaged file is logged, and gives an empty table.</summary>
    public static VideoColorData Load(string name)
    {
        var data = new VideoColorData { Name = name };
        var lines = Encoding
            .UTF8.GetString(AssetFiles.Read(data.FileName) ?? [])
            .Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        if (lines.Length > 0 && lines.All(static line => line.Length == 6 && line.All(char.IsAsciiHexDigit)))
            data._lightColors = Array.ConvertAll(lines, Color.Hex);
        else
            Log.Error($"{data.FileName}: expected a colour RRGGBB on each line");

        return data;
    }

    public void Save(string path) => File.WriteAllLines(path, _lightColors.Select(static color => color.ToHex()));

    public void InitLightColors(int length) => _lightColors = new Color[length];

    public int ClampIndex(int index) => Math.Max(0, Math.Min(index, Length - 1));

    /// <summary>White while the table is empty.</summary>
    public Color GetLightColorAtIndex(int index) => Length == 0 ? Color.WHITE : _lightColors[ClampIndex(index)];

    public void SetLightColorAtIndex(int index, Color color)
    {
        if (Length > 0)
            _lightColors[ClampIndex(index)] = color;
    }
}
