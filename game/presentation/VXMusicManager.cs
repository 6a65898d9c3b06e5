using Vorlix.Audio;

namespace Vorlix.Audio
{
    /// <summary>A music track. The asset's name is the name of its sound.</summary>
    internal sealed class VXMusicTrackData : DataAsset
    {
        internal float _volume = 0.7f;

        public float Volume => _volume;
    }
}

namespace Vorlix
{
    /// <summary>Plays the game's current music track.</summary>
    internal static class VXMusicManager
    {
        const string PLAYLIST = "VXAudioPlaylist";
        const float FADE_TIME = 0.5f;         // seconds

        /// <summary>Switches to a track, or fades the music out for null.</summary>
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
