namespace Engine;

/// <summary>Texts that come with the game, asked for by name without ending: "VorlixSettings/CameraSettings".</summary>
public static class TextResources
{
    static readonly string[] _endings = [".json", ".txt"];

    /// <summary>The text, or null if there is none.</summary>
    public static string? Load(string name)
    {
        foreach (var ending in _endings)
        {
            var file = "texts/" + name + ending;
            if (AssetFiles.Has(file) && AssetFiles.Read(file) is { } bytes)
                return new StreamReader(new MemoryStream(bytes)).ReadToEnd();
        }

        return null;
    }
}
