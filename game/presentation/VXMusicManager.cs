using Vorlix.Audio;

namespace Vorlix.Audio
{
    /// <summary>A piece of music, called like its sound.</summary>
    internal sealed class VXMusicTrackData : DataAsset
    {
        internal float _volume = 0.7f;

        public float Volume => _volume;
    }
}

namespace Vorlix
{
    /// <summary>Plays the music that the game is about at the moment.</summary>
    internal static class VXMusicManager
    {
        const string PLAYLIST = "VXAudioPlaylist";
        const float FADE_TIME = 0.5f;         // seconds

        /// <summary>None for silence.</summary>
        public static void SetPrimaryMusic(VXMusicTrackData? data)
        {
            if (data is null)
            {
                Music.FadeTo(0, FADE_TIME, stopsAfterwards: true);
                return;
            }

            var playlist = Music.GetPlaylist(PLAYLIST);
            if (playlist.Find(data.Name) is null)
                playlist.Songs.Add(new Song(data.Name));

            Music.SetPlaylist(playlist, play: false);
            if (Music.Song?.Name != data.Name)
                Music.Play(data.Name);

            Music.FadeTo(data.Volume, FADE_TIME);
        }
    }
}
