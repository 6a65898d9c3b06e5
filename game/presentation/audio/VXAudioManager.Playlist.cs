using static Vorlix.VXMusicManager;

namespace Vorlix;

// The playlist operations. Gameplay code normally asks VXMusicManager for a track instead.
internal sealed partial class VXAudioManager
{
    static Playlist MainPlaylist => Music.GetPlaylist(MAIN_PLAYLIST_NAME);

    /// <summary>Switches to a playlist and plays its first clip.</summary>
    public static void SetPlaylist(string playlistName) => Music.SetPlaylist(Music.GetPlaylist(playlistName));

    /// <summary>Adds a clip, unless the playlist has it already. The clip is loaded only when it plays.</summary>
    public static void AddClipToPlaylist(string clip, string playlistName, float volume = 1, bool loop = true)
    {
        var playlist = Music.GetPlaylist(playlistName);
        if (playlist.Find(clip) is null)
            playlist.Songs.Add(new Song(clip, volume, loop));
    }

    /// <summary>Starts a clip of the current playlist. If it is the current clip and silent, it fades back in.</summary>
    public static void StartPlaylistClip(string clipName, float volume = 1)
    {
        var isSilent = Music.Volume == 0;
        if (Music.Song?.Name == clipName)
        {
            if (isSilent)
                FadePlaylist(volume);

            return;
        }

        // Otherwise the silenced clip would be heard again in the crossfade.
        if (isSilent)
            Music.Stop();

        Music.Play(clipName);
        Music.Volume = volume;
    }

    /// <param name="volume">0 to 1.</param>
    /// <param name="time">Seconds.</param>
    public static void FadePlaylist(float volume = 0, float time = 1) => Music.FadeTo(volume, time);

    public static void SetPlaylistCrossfadeMode(VXMusicFadeMode mode) =>
        MainPlaylist.Transition = mode switch
        {
            VXMusicFadeMode.FromStart => Transition.FromStart,
            VXMusicFadeMode.FromLastPosition => Transition.FromLastPosition,
            VXMusicFadeMode.InStep => Transition.Synchronized,
            _ => MainPlaylist.Transition,
        };

    public void PausePlaylist(bool stop = false)
    {
        if (stop)
            Music.Stop();
        else
            Music.Pause();
    }
}
