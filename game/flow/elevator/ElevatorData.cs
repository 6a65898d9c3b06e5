using Vorlix.Audio;

/// <summary>Which elevator it is, and what it sounds like.</summary>
internal sealed class ElevatorData : ObjectDataBase
{
    internal ElevatorAudioProfile _audioProfile = new();
    internal VXSoundGroupData? _soundGroupData;

    public ElevatorAudioProfile AudioProfile => _audioProfile;
    public VXSoundGroupData? SoundGroupData => _soundGroupData;
}

/// <summary>Sound groups of a cabin; empty for silence.</summary>
internal sealed class ElevatorAudioProfile
{
    internal string buttonGroup = "";
    internal string doorLoopGroup = "", doorOpenGroup = "";
    internal string movementStartGroup = "", movementEndGroup = "";
    internal string readoutDepartGroup = "", readoutArriveGroup = "", readoutFloorChangeGroup = "";
    internal VXMusicTrackData? music;
}
