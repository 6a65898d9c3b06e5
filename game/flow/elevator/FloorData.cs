using Vorlix.Audio;

/// <summary>A floor of the building, as its authors know it.</summary>
internal sealed class FloorData : ObjectDataBase
{
    /// <summary>Those of one scene follow each other without a gap.</summary>
    internal int _floorNumber = -1;

    internal bool _overrideFloorLabel;
    internal string _floorLabelOverride = "";
    internal bool _onlyFloorInScene;
    internal string _floorBus = "";
    internal IReadOnlyList<VXSoundGroupData> _sfxGroups = [];
    internal IReadOnlyList<VXSoundGroupData> _ambianceGroups = [];
    internal VXMusicTrackData? _primaryMusicTrack;

    /// <summary>Levels that have other music here; the first that fits counts.</summary>
    internal IReadOnlyList<LevelMusicPair> _levelMusicOverrides = [];

    internal bool _playMusicOnArrive = true;

    public int FloorNumber => _floorNumber;
    public bool IsOnlyFloorInScene => _onlyFloorInScene;

    /// <summary>What buttons and readouts show.</summary>
    public string FloorLabel => _overrideFloorLabel ? _floorLabelOverride : $"{_floorNumber}";

    public string FloorBus => _floorBus;
    public IReadOnlyList<VXSoundGroupData> SFXGroups => _sfxGroups;
    public IReadOnlyList<VXSoundGroupData> AmbianceGroups => _ambianceGroups;
    public VXMusicTrackData? MusicTrack => _primaryMusicTrack;
    public IReadOnlyList<LevelMusicPair> LevelMusicOverrides => _levelMusicOverrides;
    public bool PlayMusic => _playMusicOnArrive;

    public sealed record LevelMusicPair(LevelData data, VXMusicTrackData track);
}
