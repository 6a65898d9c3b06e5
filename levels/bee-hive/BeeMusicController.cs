/// <summary>Chooses the hive's music, which slows down while the hall is full of smoke.</summary>
internal sealed class BeeMusicController : Component
{
    internal required VXTeleportRegionData _beeRegionData;
    internal required FloorData _beeFloorData;
    internal required VXMusicTrackData _normalTrack,
        _dizzyTrack;
    internal readonly Listeners _listeners = new();

    Floor? _beeFloor;
    VXMusicTrackData _currentTrack = null!;

    public void SetDizzyMusic() => SetTrack(_dizzyTrack);

    public void SetNormalMusic() => SetTrack(_normalTrack);

    protected override void OnCreate()
    {
        _beeFloor = FloorManager.GetFloor(_beeFloorData);
        // Set directly, since SetTrack would return early only for an equal track and otherwise
        // write to the floor's audio and perhaps play.
        _currentTrack = _normalTrack;
    }

    protected override void OnEnable()
    {
        Hear(_listeners.SmokeStartEvent, SetDizzyMusic);
        Hear(_listeners.SmokeStopEvent, SetNormalMusic);
        Hear(_listeners.IntroCompleteEvent, Play);
        Hear(_beeFloor?.OnElevatorArriving, Play);
    }

    void SetTrack(VXMusicTrackData track)
    {
        // A repeated event for the track already chosen stops here, so it doesn't reach Play
        // again.
        if (track == _currentTrack)
            return;

        _currentTrack = track;
        // The floor asks for its music on arrival too.
        _beeFloor?.Object.Get<FloorAudio>()?._areaMusic = track;
        // Away from the hive's region only the choice is kept. Play then picks it up at the next
        // arrival or at the end of the intro.
        if (VXTeleportManager.GetCurrentRegion()?.Data == _beeRegionData)
            Play();
    }

    void Play()
    {
        // An elevator without an intro passes as well as one whose intro has played; only an
        // unplayed intro holds the music back. With no active elevator the pattern fails.
        if (ElevatorManager.ActiveElevator is { Intro: not { HasPlayedIntro: false } } elevator && elevator.CurrentFloor == _beeFloor)
            VXMusicManager.SetPrimaryMusic(_currentTrack);
    }

    internal sealed class Listeners
    {
        public BasicEventData? SmokeStartEvent,
            SmokeStopEvent,
            IntroCompleteEvent;
    }
}

/// <summary>Marks the object of the hive.</summary>
internal sealed class BeeHive : Component;
