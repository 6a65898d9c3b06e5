/*
 * Sets up a floor's bus, music and sound groups from its FloorData, and ties the inherited arrive
 * and depart handlers either to the cabin's trips or to the player's region. OnCreate has to run
 * before OnEnable, because it finds the floor whose events are subscribed to. Without a floor it
 * logs an error, and the subscriptions are skipped.
 */
using Vorlix.Audio;
using Vorlix.Locomotion;

/// <summary>What can be heard on a floor, while the cabin is there or the player is.</summary>
internal sealed class FloorAudio : AreaAudioBase
{
    /// <summary>Follows the player instead of the cabin.</summary>
    internal bool _useRegionEvents;

    Floor? _floor;

    /// <summary>A floor that is alone in its scene plays from the beginning, and has no need to begin again.</summary>
    public override void PlayAreaMusic()
    {
        if (_floor?.Data is { PlayMusic: true, IsOnlyFloorInScene: false })
            base.PlayAreaMusic();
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
        _areaMusic = FindMusic(_floor.Data);
        LoadSoundGroups(_floor.Data.AmbianceGroups);
        LoadSoundGroups(_floor.Data.SFXGroups);
        base.OnCreate();
        // The player may be in the region already, with no entry event still to come.
        if (_useRegionEvents && _floor.Region is { } region && VXTeleportManager.GetCurrentRegion()?.Data == region.Data)
            OnAreaArrive();
        // Calls the base directly, because the override above turns away a floor that is alone in
        // its scene.
        if (_floor.Data is { IsOnlyFloorInScene: true, PlayMusic: true })
            base.PlayAreaMusic();
    }

    protected override void OnEnable()
    {
        if (_useRegionEvents)
        {
            _floor?.Region?.OnRegionEntered.AddCallback(OnAreaArrive);
            _floor?.Region?.OnRegionExit.AddCallback(OnAreaDepart);
        }
        else
        {
            _floor?.OnElevatorArriving.AddCallback(OnAreaArrive);
            _floor?.OnElevatorDeparting.AddCallback(OnAreaDepart);
        }
    }

    protected override void OnDisable()
    {
        // Removes all four, whichever pair was added, so a change of _useRegionEvents while
        // enabled leaves none behind.
        _floor?.Region?.OnRegionEntered.RemoveCallback(OnAreaArrive);
        _floor?.Region?.OnRegionExit.RemoveCallback(OnAreaDepart);
        _floor?.OnElevatorArriving.RemoveCallback(OnAreaArrive);
        _floor?.OnElevatorDeparting.RemoveCallback(OnAreaDepart);
    }

    static VXMusicTrackData? FindMusic(FloorData floor)
    {
        var level = LevelManager.instance?.ActiveLevel;
        foreach (var (data, track) in floor.LevelMusicOverrides)
        {
            // The first match wins even if its track is null; the floor's own track is then not
            // used.
            if (data == level)
                return track;
        }

        return floor.MusicTrack;
    }
}
