using System.Text.Json;

namespace Engine;

/// <summary>
/// What the player has chosen in the headset's menu. None of it reaches the game, so recordings replay with any settings.
/// </summary>
public sealed class HeadsetSettings : IPartialRecord
{
    public const string FILE_NAME = "Headset.json";

    const int MAX_FILE_SIZE = 4096; // bytes

    public float volume = 1;
    public float mouseSpeed = 1;
    public bool isMouseInverted;
    public float fieldOfView = 70; // degrees, vertical
    public bool isFullScreen;

    // The window's size while it doesn't fill the screen; 0 if it was never shown.
    public int windowWidth,
        windowHeight;
    public bool showsKeyHints = true;

    bool _isFileDamaged;

    public static float[] Volumes => [0, 0.1f, 0.2f, 0.3f, 0.4f, 0.5f, 0.6f, 0.7f, 0.8f, 0.9f, 1];

    public static float[] MouseSpeeds => [0.2f, 0.3f, 0.4f, 0.5f, 0.6f, 0.7f, 0.8f, 0.9f, 1, 1.1f, 1.2f, 1.4f, 1.7f, 2, 2.5f, 3, 4];

    public static float[] FieldsOfView => [55, 60, 65, 70, 75, 80, 85, 90, 95];

    /// <summary>
    /// What is missing or impossible in the file gets its default, and numbers are brought into the range of their sliders.
    /// </summary>
    public static HeadsetSettings Load(string folder)
    {
        var file = new FileInfo(Path.Combine(folder, FILE_NAME));
        if (!file.Exists)
            return new();

        try
        {
            List<string> dropped = [];
            var settings =
                file.Length <= MAX_FILE_SIZE
                    ? RecordJson.Read<HeadsetSettings>(File.ReadAllText(file.FullName), dropped)
                    : throw new JsonException($"Expected at most {MAX_FILE_SIZE} bytes, found {file.Length}");
            settings.volume = Math.Clamp(settings.volume, Volumes[0], Volumes[^1]);
            settings.mouseSpeed = Math.Clamp(settings.mouseSpeed, MouseSpeeds[0], MouseSpeeds[^1]);
            settings.fieldOfView = Math.Clamp(settings.fieldOfView, FieldsOfView[0], FieldsOfView[^1]);
            settings._isFileDamaged = dropped.Count > 0;
            dropped.ForEach(reason => Log.Warning($"A setting in {file.FullName} is left out: {reason}"));
            return settings;
        }
        catch (Exception exception) when (exception is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{file.FullName} can't be read, so the headset has its default settings: {exception.Message}");
            return new() { _isFileDamaged = true };
        }
    }

    public void Save(string folder)
    {
        var path = Path.Combine(folder, FILE_NAME);
        try
        {
            Directory.CreateDirectory(folder);
            AtomicFile.Write(path, RecordJson.Write(this), setsOldAside: _isFileDamaged);
            _isFileDamaged = false;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{path} can't be written, so the headset's settings last only until the game ends: {exception.Message}");
        }
    }
}
