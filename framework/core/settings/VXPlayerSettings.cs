namespace Vorlix;

/// <summary>What <see cref="VXGameSettings"/> keeps. The fields are the names that stand in the file.</summary>
internal struct VXPlayerSettings
{
    public SystemLanguage language;

    // Volumes go from 0 to 1.
    public float musicVolume;
    public float voVolume;
    public float sfxVolume;

    /// <summary>Size of the picture for the eyes, as a share of the display's.</summary>
    public float renderScale;

    /// <summary>Samples for each pixel.</summary>
    public int antialiasing;
}
