/// <summary>Identifies a floor and holds its number, label and audio settings.</summary>
internal sealed class FloorData : ObjectDataBase
{
    /// <summary>Floor numbers within a scene must be consecutive.</summary>
    internal int _floorNumber = -1;

    internal bool _overrideFloorLabel;
    internal string _floorLabelOverride = "";
    internal bool _onlyFloorInScene;

    /// <summary>The bus of the loops that sound on this floor. Called after the floor by default.</summary>
    internal string _floorBus = "";

    internal IReadOnlyList<VXSoundGroupData> _sfxGroups = [];
    internal IReadOnlyList<VXSoundGroupData> _ambianceGroups = [];
    internal VXMusicTrackData? _primaryMusicTrack;

    /// <summary>Per-level music for this floor; the first match wins.</summary>
    internal IReadOnlyList<LevelMusicPair> _levelMusicOverrides = [];

    internal bool _playMusicOnArrive = true;

    public int FloorNumber => _floorNumber;
    public bool IsOnlyFloorInScene => _onlyFloorInScene;

    /// <summary>The text shown on buttons and readouts.</summary>
    public string FloorLabel => _overrideFloorLabel ? _floorLabelOverride : $"{_floorNumber}";

    public string FloorBus => _floorBus.Length > 0 ? _floorBus : Name;
    public IReadOnlyList<VXSoundGroupData> SFXGroups => _sfxGroups;
    public IReadOnlyList<VXSoundGroupData> AmbianceGroups => _ambianceGroups;
    public VXMusicTrackData? MusicTrack => _primaryMusicTrack;
    public IReadOnlyList<LevelMusicPair> LevelMusicOverrides => _levelMusicOverrides;
    public bool PlayMusic => _playMusicOnArrive;

    public sealed record LevelMusicPair(LevelData data, VXMusicTrackData track);
}
