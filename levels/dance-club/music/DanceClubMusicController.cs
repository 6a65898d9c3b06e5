using static DanceClubRecordPlayer;

/// <summary>Plays what the record player announces, and counts its beats while the player is in the club.</summary>
internal sealed class DanceClubMusicController : Component
{
    const int DANCE_TEMPO = 128; // beats per minute
    const int SLEEPY_TEMPO = 64; // beats per minute

    internal required VXMusicTrackData _danceMusicTrack,
        _sleepyMusicTrack;

    /// <summary>Plays in the levels in which the club is no club.</summary>
    internal required VXMusicTrackData _nurseryMusicTrack;

    [Raises]
    internal BasicEventData? _onStopClubbingEvent;

    /// <summary>The record player's <see cref="MusicType"/>.</summary>
    [Hears]
    internal IntEventData? _recordPlayerMusicData;

    internal required VXTeleportRegionData _danceClubRegion;
    internal IReadOnlyList<LevelData> _beatTrackerLevels = [];
    internal required BPMTracker _bpmTracker;
    internal float _transitionTime = 1; // seconds

    FloorAudio Audio => Object.GetInParents<FloorAudio>()!;

    bool IsClub => LevelManager.instance?.ActiveLevel is { } level && _beatTrackerLevels.Contains(level);

    protected override void OnEnable()
    {
        Hear(_recordPlayerMusicData, OnMusicChanged);
        Hear(VXTeleportManager.GetRegion(_danceClubRegion)?.OnRegionEntered, OnRegionEntered);
        Hear(VXTeleportManager.GetRegion(_danceClubRegion)?.OnRegionExit, OnRegionExit);
    }

    /// <summary>A run may begin in the club, where the player is placed before this hears of it.</summary>
    protected override void OnStart()
    {
        if (VXTeleportManager.GetCurrentRegion()?.Data == _danceClubRegion)
            OnRegionEntered();
    }

    void OnMusicChanged(int musicType)
    {
        Log.Info($"New music type is: {(MusicType)musicType}");
        switch ((MusicType)musicType)
        {
            case MusicType.None:
                _bpmTracker.Enabled = false;
                StopMusic();
                break;
            case MusicType.Dance:
                StartMusic(_danceMusicTrack, DANCE_TEMPO);
                break;
            case MusicType.Sleepy:
                StartMusic(_sleepyMusicTrack, SLEEPY_TEMPO);
                break;
        }
    }

    /// <summary>Takes over from playing music at full speed. After silence, the record spins up from a standstill.</summary>
    void StartMusic(VXMusicTrackData track, int tempo)
    {
        _bpmTracker.Enabled = true;
        _bpmTracker.SetBPM(tempo);

        var isPlaying = Music.Voice is { IsPlaying: true, Pitch: > 0 } && Music.Volume > 0;
        Audio.ChangeMusic(track);
        if (!isPlaying)
            VXMusicManager.SpinUp(_transitionTime);
    }

    void StopMusic()
    {
        Audio.ChangeMusic(track: null);
        VXMusicManager.WindDown(_transitionTime);
        _onStopClubbingEvent?.Invoke();
    }

    void OnRegionEntered()
    {
        if (IsClub)
            _bpmTracker.Enabled = true;
        else
            Audio.ChangeMusic(_nurseryMusicTrack);
    }

    void OnRegionExit()
    {
        if (IsClub)
            _bpmTracker.Enabled = false;
    }
}
