/// <summary>Identifies an elevator and holds its audio settings.</summary>
internal sealed class ElevatorData : ObjectDataBase
{
    internal ElevatorAudioProfile _audioProfile = new();
    internal VXSoundGroupData? _soundGroupData;

    public ElevatorAudioProfile AudioProfile => _audioProfile;
    public VXSoundGroupData? SoundGroupData => _soundGroupData;
}

/// <summary>Sound group names of an elevator; an empty name plays nothing.</summary>
internal sealed class ElevatorAudioProfile
{
    [SoundName]
    internal string buttonGroup = "";

    [SoundName]
    internal string doorLoopGroup = "",
        doorOpenGroup = "";

    [SoundName]
    internal string movementStartGroup = "",
        movementEndGroup = "";

    [SoundName]
    internal string readoutDepartGroup = "",
        readoutArriveGroup = "",
        readoutFloorChangeGroup = "";
    internal VXMusicTrackData? music;
}
