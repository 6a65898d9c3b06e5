namespace Vorlix.Audio;

/// <summary>A list of sound groups to preload together.</summary>
internal sealed class VXSoundGroupData : DataAsset
{
    internal IReadOnlyList<string> _soundGroups = [];

    public IReadOnlyList<string> SoundGroups => _soundGroups;
}
