/// <summary>Plays a floor's ambience and music while the cabin, or the player, is on that floor.</summary>
internal sealed class FloorAudio : AreaAudioBase
{
    /// <summary>Triggers on the player entering and leaving the floor's region, instead of on the cabin.</summary>
    internal bool _useRegionEvents;

    Floor? _floor;
    bool _isHeard;

    public override bool IsPlayerHere =>
        ElevatorManager.ActiveElevator is not { Intro.HasPlayedIntro: false }
        && _floor?.Region is { } region
        && VXTeleportManager.GetCurrentRegion() == region;

    /// <summary>Skipped for a scene's only floor, whose music already plays from the start.</summary>
    public override void PlayAreaMusic()
    {
        if (_floor?.Data is { PlayMusic: true, IsOnlyFloorInScene: false })
            base.PlayAreaMusic();
    }

    /// <summary>A floor that an elevator serves is silent until it has arrived. What comes to the floor later joins in.</summary>
    public override void RegisterAmbianceSource(AmbianceSource source)
    {
        base.RegisterAmbianceSource(source);
        source.Enabled = _isHeard || _floor?.ActiveLocation is null;
    }

    public override void ToggleAmbianceSources(bool on)
    {
        _isHeard = on;
        base.ToggleAmbianceSources(on);
    }

    protected override void OnCreate()
    {
        _floor = Object.Get<Floor>();
        if (_floor is null)
        {
            Log.Error("FloorAudio component could not find the floor!", this);
            return;
        }

        _areaBus = _floor.Data.FloorBus;
        if (_floor.ActiveLocation is not null)
            Sound.Bus(_areaBus).Volume = 0;

        _areaMusic = FindMusic(_floor.Data);
        LoadSoundGroups(_floor.Data.AmbianceGroups);
        LoadSoundGroups(_floor.Data.SFXGroups);
        base.OnCreate();
        if (_useRegionEvents && _floor.Region is { } region && VXTeleportManager.GetCurrentRegion()?.Data == region.Data)
            OnAreaArrive();
        if (_floor.Data is { IsOnlyFloorInScene: true, PlayMusic: true })
            base.PlayAreaMusic();
    }

    protected override void OnEnable()
    {
        if (_useRegionEvents)
        {
            Hear(_floor?.Region?.OnRegionEntered, OnAreaArrive);
            Hear(_floor?.Region?.OnRegionExit, OnAreaDepart);
        }
        else
        {
            Hear(_floor?.OnElevatorArriving, OnAreaArrive);
            Hear(_floor?.OnElevatorDeparting, OnAreaDepart);
        }
    }

    static VXMusicTrackData? FindMusic(FloorData floor)
    {
        var level = LevelManager.instance?.ActiveLevel;
        foreach (var (data, track) in floor.LevelMusicOverrides)
        {
            if (data == level)
                return track;
        }

        return floor.MusicTrack;
    }
}
