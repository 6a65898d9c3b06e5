/// <summary>A teleport point on a floor of the building. Entering it plays the floor's music or the point's own track.</summary>
internal sealed class FloorTeleportPoint : VXTeleportPoint
{
    const float FADE_TIME = 0.5f; // seconds

    internal required FloorData _FloorData;
    internal MusicBehavior _musicBehavior;

    /// <summary>The track for <see cref="MusicBehavior.Override"/>; null for silence.</summary>
    internal VXMusicTrackData? _musicTrack;

    internal bool _overrideMusicVolume;
    internal float _musicVol;

    FloorAudio? _FloorAudio;

    public enum MusicBehavior
    {
        Default = 0,

        /// <summary>The current music keeps playing.</summary>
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
