using Vorlix;
using Vorlix.Audio;
using Vorlix.Locomotion;

/// <summary>The hive's music, which slows down while the hall is full of smoke.</summary>
internal sealed class BeeMusicController : Component
{
    internal required VXTeleportRegionData _beeRegionData;
    internal required FloorData _beeFloorData;
    internal required VXMusicTrackData _normalTrack, _dizzyTrack;
    internal readonly Listeners _listeners = new();

    Floor _beeFloor = null!;
    VXMusicTrackData _currentTrack = null!;

    public void SetDizzyMusic() => SetTrack(_dizzyTrack);

    public void SetNormalMusic() => SetTrack(_normalTrack);

    protected override void OnCreate()
    {
        _beeFloor = FloorManager.GetFloor(_beeFloorData)!;
        _currentTrack = _normalTrack;
    }

    protected override void OnEnable()
    {
        _listeners.SmokeStartEvent?.Subscribe(SetDizzyMusic);
        _listeners.SmokeStopEvent?.Subscribe(SetNormalMusic);
        _listeners.IntroCompleteEvent?.Subscribe(Play);
        _beeFloor.OnElevatorArriving.AddCallback(Play);
    }

    protected override void OnDisable()
    {
        _listeners.SmokeStartEvent?.Unsubscribe(SetDizzyMusic);
        _listeners.SmokeStopEvent?.Unsubscribe(SetNormalMusic);
        _listeners.IntroCompleteEvent?.Unsubscribe(Play);
        _beeFloor.OnElevatorArriving.RemoveCallback(Play);
    }

    void SetTrack(VXMusicTrackData track)
    {
        if (track == _currentTrack)
            return;

        _currentTrack = track;
        if (VXTeleportManager.GetCurrentRegion()?.Data == _beeRegionData)
            Play();
    }

    void Play()
    {
        if (ElevatorManager.ActiveElevator is { Intro: not { HasPlayedIntro: false } } elevator && elevator.CurrentFloor == _beeFloor)
            VXMusicManager.SetPrimaryMusic(_currentTrack);
    }

    internal sealed class Listeners
    {
        public BasicEventData? SmokeStartEvent, SmokeStopEvent, IntroCompleteEvent;
    }
}

/// <summary>Marks the object of the hive.</summary>
internal sealed class BeeHive : Component;
