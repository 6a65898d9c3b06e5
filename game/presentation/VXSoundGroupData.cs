namespace Vorlix.Audio;

/// <summary>Sounds that somebody needs at hand as soon as he is there.</summary>
internal sealed class VXSoundGroupData : DataAsset
{
    internal IReadOnlyList<string> _soundGroups = [];

    public IReadOnlyList<string> SoundGroups => _soundGroups;
}
