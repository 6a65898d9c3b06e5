namespace Engine;

/// <summary>Text assets, loaded by name without extension: "VorlixSettings/CameraSettings".</summary>
public static class TextResources
{
    static readonly string[] _extensions = [".json", ".txt"];

    /// <summary>The file's text, or null if there is no such asset.</summary>
    public static string? Load(string name)
    {
        foreach (var extension in _extensions)
        {
            var file = "texts/" + name + extension;
            if (AssetFiles.Exists(file) && AssetFiles.ReadText(file) is { } text)
                return text;
        }

        return null;
    }
}
