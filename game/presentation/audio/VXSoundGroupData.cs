namespace Vorlix.Audio;

/// <summary>Sound groups that are loaded together, so that their first play isn't delayed.</summary>
internal sealed class VXSoundGroupData : DataAsset
{
    [SoundName]
    internal IReadOnlyList<string>? _soundGroups = [];

    /// <summary>If false, the groups stay in memory for the rest of the run.</summary>
    internal bool _removeOnSceneChange = true;

    public IReadOnlyList<string>? SoundGroups => _soundGroups;
}

/// <summary>Stands in a scene for a sound group that was loaded for it, and unloads the group when destroyed.</summary>
internal sealed class VXSoundGroupCreatorTracker : Component
{
    string _creatorTemplate = "";

    public void SetCreatorTemplate(string soundGroup) => _creatorTemplate = soundGroup;

    protected override void OnDestroy() => VXAudioManager.RemoveSoundGroupCreator(_creatorTemplate);
}
