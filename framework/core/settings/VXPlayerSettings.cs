namespace Vorlix;

/// <summary>The record that <see cref="VXGameSettings"/> stores. Field names match the JSON keys.</summary>
internal struct VXPlayerSettings : IPartialRecord
{
    public SystemLanguage language;

    // Volumes go from 0 to 1.
    public float musicVolume;
    public float voVolume;
    public float sfxVolume;

    /// <summary>Eye texture size relative to the display's resolution.</summary>
    public float renderScale;

    /// <summary>MSAA samples per pixel.</summary>
    public int antialiasing;
}
