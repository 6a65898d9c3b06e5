using Vorlix.Audio;

namespace Vorlix;

/// <summary>Plays the sounds of the game.</summary>
internal static class VXAudioManager
{
    // Objects settle noisily right after a scene loads.
    const float MUTE_AFTER_LOAD = 0.1f;           // seconds

    /// <summary>Plays a sound at the transform's current position. Returns null if nothing plays.</summary>
    /// <param name="delay">Seconds before playback starts.</param>
    public static Voice? PlaySound3DAtTransform(
        string soundName, Transform transform, float volumePercentage = 1, float? pitch = null, float delay = 0) =>
        Time.SinceLoad < MUTE_AFTER_LOAD ? null : Sound.Play(soundName, transform, volumePercentage, pitch, delay);

    /// <summary>Plays a sound that follows the transform.</summary>
    /// <inheritdoc cref="PlaySound3DAtTransform"/>
    public static Voice? PlaySound3DFollowTransform(
        string soundName, Transform transform, float volumePercentage = 1, float? pitch = null, float delay = 0) =>
        Time.SinceLoad < MUTE_AFTER_LOAD ? null : Sound.PlayAttached(soundName, transform, volumePercentage, pitch, delay);

    /// <summary>Plays a sound at a world position.</summary>
    /// <inheritdoc cref="PlaySound3DAtTransform"/>
    public static Voice? PlaySound3DAtVector3(string soundName, Vector3 position, float volumePercentage = 1, float? pitch = null, float delay = 0) =>
        Time.SinceLoad < MUTE_AFTER_LOAD ? null : Sound.Play(soundName, position, volumePercentage, pitch, delay);

    /// <summary>Fades the volume of all music.</summary>
    public static void FadePlaylist(float volume, float seconds) => Music.FadeTo(volume, seconds);

    /// <summary>Preloads the sound groups from disk.</summary>
    public static void LoadSoundGroupsFromData(VXSoundGroupData data) => Sound.Preload([.. data.SoundGroups]);
}
