using Vorlix;
using Vorlix.Audio;
using Vorlix.Locomotion;

/// <summary>A place on a floor of the building. Whoever arrives there hears the music of the floor, or that of the place.</summary>
internal sealed class FloorTeleportPoint : VXTeleportPoint
{
    const float FADE_TIME = 0.5f;             // seconds

    internal required FloorData _FloorData;
    internal MusicBehavior _musicBehavior;

    /// <summary>For <see cref="MusicBehavior.Override"/>; none for silence.</summary>
    internal VXMusicTrackData? _musicTrack;

    internal bool _overrideMusicVolume;
    internal float _musicVol;

    FloorAudio? _FloorAudio;

    public enum MusicBehavior
    {
        Default = 0,

        /// <summary>What plays goes on.</summary>
        Passthrough = 1,

        Override = 2,
    }

    public override void PointEntered()
    {
        base.PointEntered();
        if (_musicBehavior == MusicBehavior.Override)
            VXMusicManager.SetPrimaryMusic(_musicTrack);
        else if (_musicBehavior == MusicBehavior.Default)
            _FloorAudio?.PlayAreaMusic();

        if (_overrideMusicVolume)
            VXAudioManager.FadePlaylist(_musicVol, FADE_TIME);
    }

    protected override void OnStart()
    {
        base.OnStart();
        _FloorAudio = FloorManager.GetFloor(_FloorData)?.Object.Get<FloorAudio>();
    }
}
