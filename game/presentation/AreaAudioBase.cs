using Vorlix;
using Vorlix.Audio;

/// <summary>What can be heard in a part of the building.</summary>
internal abstract class AreaAudioBase : Component
{
    internal VXMusicTrackData? _areaMusic;

    public virtual void PlayAreaMusic() => VXMusicManager.SetPrimaryMusic(_areaMusic);
}

/// <summary>What can be heard on a floor.</summary>
internal sealed class FloorAudio : AreaAudioBase;
