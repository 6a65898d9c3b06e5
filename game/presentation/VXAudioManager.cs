namespace Vorlix;

/// <summary>Plays the sounds of the game.</summary>
internal static class VXAudioManager
{
    // A scene puts its things in their places with a clatter that nobody should hear.
    const float QUIET_START = 0.1f;           // seconds

    /// <summary>Where the object is now. Null if nothing plays.</summary>
    public static Voice? PlaySound3DAtTransform(string soundName, Transform transform, float volumePercentage = 1, float? pitch = null) =>
        Time.SinceLoad < QUIET_START ? null : Sound.Play(soundName, transform, volumePercentage, pitch);

    /// <summary>It goes where the object goes.</summary>
    public static Voice? PlaySound3DFollowTransform(string soundName, Transform transform, float volumePercentage = 1, float? pitch = null) =>
        Time.SinceLoad < QUIET_START ? null : Sound.Follow(soundName, transform, volumePercentage, pitch);

    /// <summary>The volume of all music.</summary>
    public static void FadePlaylist(float volume, float seconds) => Music.FadeTo(volume, seconds);
}
