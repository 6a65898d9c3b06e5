using Vorlix.Audio;

namespace Vorlix;

/// <summary>Plays the sounds of the game.</summary>
internal static class VXAudioManager
{
    // A scene puts its things in their places with a clatter that nobody should hear.
    const float MUTE_AFTER_LOAD = 0.1f;           // seconds

    /// <summary>Where the object is now. Null if nothing plays.</summary>
    /// <param name="delay">Seconds before it is heard.</param>
    public static Voice? PlaySound3DAtTransform(
        string soundName, Transform transform, float volumePercentage = 1, float? pitch = null, float delay = 0) =>
        Time.SinceLoad < MUTE_AFTER_LOAD ? null : Sound.Play(soundName, transform, volumePercentage, pitch, delay);

    /// <summary>It goes where the object goes.</summary>
    /// <inheritdoc cref="PlaySound3DAtTransform"/>
    public static Voice? PlaySound3DFollowTransform(
        string soundName, Transform transform, float volumePercentage = 1, float? pitch = null, float delay = 0) =>
        Time.SinceLoad < MUTE_AFTER_LOAD ? null : Sound.PlayAttached(soundName, transform, volumePercentage, pitch, delay);

    /// <summary>At a place in the world.</summary>
    /// <inheritdoc cref="PlaySound3DAtTransform"/>
    public static Voice? PlaySound3DAtVector3(string soundName, Vector3 position, float volumePercentage = 1, float? pitch = null, float delay = 0) =>
        Time.SinceLoad < MUTE_AFTER_LOAD ? null : Sound.Play(soundName, position, volumePercentage, pitch, delay);

    /// <summary>The volume of all music.</summary>
    public static void FadePlaylist(float volume, float seconds) => Music.FadeTo(volume, seconds);

    /// <summary>Reads them from disk before the first of them is to be heard.</summary>
    public static void LoadSoundGroupsFromData(VXSoundGroupData data) => Sound.Preload([.. data.SoundGroups]);
}
