namespace Engine;

/// <summary>Texts that come with the game, asked for by name without ending: "VorlixSettings/CameraSettings".</summary>
public static class TextResources
{
    static readonly string[] _extensions = [".json", ".txt"];

    /// <summary>The text, or null if there is none.</summary>
    public static string? Load(string name)
    {
        foreach (var extension in _extensions)
        {
            var file = "texts/" + name + extension;
            if (AssetFiles.Exists(file) && AssetFiles.Read(file) is { } bytes)
                return new StreamReader(new MemoryStream(bytes)).ReadToEnd();
        }

        return null;
    }
}
