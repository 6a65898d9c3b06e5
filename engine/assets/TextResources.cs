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
            var path = AssetFiles.PathOf("texts/" + name + ending);
            if (File.Exists(path))
                return File.ReadAllText(path);
        }

        return null;
    }
}
