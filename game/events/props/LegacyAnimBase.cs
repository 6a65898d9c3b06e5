/// <summary>Plays named clips on a <see cref="ClipPlayer"/>: one at a time, at random from a group, or a group in order.</summary>
internal sealed class LegacyAnimBase : Component, IContentCheck
{
    const float CROSSFADE_TIME = 0.2f; // seconds

    internal required ClipPlayer _AnimComponent;

    /// <summary>The clip that plays from the first frame. Empty for none.</summary>
    internal string _startingAnim = "";

    /// <summary>Clips to add to the player, under these names.</summary>
    internal AnimationDef[] _AnimationDefs = [];

    internal AnimGroup[] _AnimationGroups = [];

    bool _hasAddedClips;

    public bool IsPlaying => _AnimComponent.IsPlaying;

    public IReadOnlyList<AnimationDef> AnimationDefs => _AnimationDefs;

    public void InitAnimations()
    {
        _hasAddedClips = true;
        // All removals come first, so that two definitions can share a clip.
        foreach (var def in _AnimationDefs)
            _AnimComponent.Remove(def.animClip.Name);

        foreach (var def in _AnimationDefs)
        {
            _AnimComponent.Add(def.animClip, def.animName).Speed = def.animSpeed;
            Log.Info($"Added clip {def.animName}");
        }
    }

    public void PlayAnimation(string animationName) => Player.Play(animationName, CROSSFADE_TIME);

    /// <summary>An index outside the definitions plays nothing.</summary>
    public void PlayAnimation(int animationIndex)
    {
        if (_AnimationDefs.ElementAtOrDefault(animationIndex) is { } def)
            PlayAnimation(def.animName);
    }

    public void PlayRandomAnimationFromGroup(string groupName)
    {
        if (GetClips(GetAnimGroupIndex(groupName)) is { Length: > 0 } clips)
            PlayAnimation(clips[RandomSource.Gameplay.Range(0, clips.Length)]);
    }

    /// <summary>The index of the named group, or 0 if there is none.</summary>
    public int GetAnimGroupIndex(string groupName) => Math.Max(0, FindGroup(groupName));

    /// <summary>The index of the named group, or -1 if there is none.</summary>
    public int GetGroupIndex(string groupName)
    {
        var index = FindGroup(groupName);
        if (index < 0)
            Log.Warning($"Could not find animation group with name {groupName}", Object);

        return index;
    }

    /// <param name="queueGroup">Plays the group after what is playing, instead of stopping that.</param>
    public void PlayGroupAsSequence(string groupName, bool queueGroup) => PlayInOrder(GetClips(GetAnimGroupIndex(groupName)), queueGroup);

    public void PlayGroupAsSequenceNoQueue(string groupName) => PlayGroupAsSequence(groupName, queueGroup: false);

    /// <summary>An index outside the groups plays nothing.</summary>
    public void PlayGroupAsSequenceNoQueue(int groupIndex) => PlayInOrder(GetClips(groupIndex), isQueued: false);

    public void PlayGroupAsSequenceQueued(string groupName) => PlayGroupAsSequence(groupName, queueGroup: true);

    /// <summary>The clip that is playing when the time is up plays to its end.</summary>
    public void PlayRandomAnimationFromGroupForDuration(string groupName, float duration) =>
        StartRoutine(PlayRandomUntil(groupName, Time.Now + duration));

    /// <summary>An endless routine, for the caller to start and stop.</summary>
    public IEnumerator PlayRandomAnimationFromGroupLoop(string groupName, float delay = 0)
    {
        if (delay > 0)
            yield return VXYielders.WaitForSeconds(delay);

        PlayRandomAnimationFromGroup(groupName);
        while (true)
        {
            yield return null;
            PlayRandomIfIdle(groupName);
        }
    }

    public bool HasAnimation(string name) => Player.Find(name) is not null;

    public bool HasGroup(string name) => FindGroup(name) >= 0;

    public IEnumerable<string> FindContentProblems() =>
        _AnimationGroups
            .SelectMany(static group => group.anims)
            .Append(_startingAnim)
            .Where(name => name != "" && !HasAnimation(name))
            .Select(static name => $"has no clip \"{name}\"");

    protected override void OnCreate()
    {
        _AnimComponent.CullsTransforms = true;
        _ = Player;
    }

    protected override void OnStart()
    {
        if (_startingAnim != "")
            PlayAnimation(_startingAnim);
    }

    /// <summary>The player with this component's clips, also before the object was first active.</summary>
    ClipPlayer Player
    {
        get
        {
            if (!_hasAddedClips)
                InitAnimations();

            return _AnimComponent;
        }
    }

    int FindGroup(string groupName)
    {
        for (var i = 0; i < _AnimationGroups.Length; i++)
        {
            if (_AnimationGroups[i].groupName == groupName)
                return i;
        }

        return -1;
    }

    string[] GetClips(int groupIndex) => _AnimationGroups.ElementAtOrDefault(groupIndex)?.anims ?? [];

    void PlayInOrder(string[] clips, bool isQueued)
    {
        if (!isQueued && clips.Length > 0)
            Player.Stop();

        foreach (var clip in clips)
            Player.Queue(clip, CROSSFADE_TIME);
    }

    void PlayRandomIfIdle(string groupName)
    {
        if (_AnimComponent.IsActive && !IsPlaying)
            PlayRandomAnimationFromGroup(groupName);
    }

    IEnumerator PlayRandomUntil(string groupName, float endTime)
    {
        while (Time.Now < endTime)
        {
            PlayRandomIfIdle(groupName);
            yield return null;
        }
    }

    /// <param name="animSpeed">Negative plays the clip backwards.</param>
    public sealed record AnimationDef(string animName, Clip animClip, float animSpeed = 1);

    public sealed record AnimGroup(string groupName, params string[] anims);
}

/// <summary>Plays the sounds that clip events ask for. It belongs on the object of the <see cref="ClipPlayer"/>.</summary>
internal sealed class LegacyAnimEvents : Component
{
    /// <summary>
    /// What the sounds of the four events follow. The first defaults to this transform; without the others they are silent.
    /// </summary>
    internal Transform[] _transforms = [];

    public void PlaySound([SoundName] string sound) =>
        VXAudioManager.PlaySound3DFollowTransform(sound, _transforms.Length > 0 ? _transforms[0] : Transform);

    public void PlaySoundT2([SoundName] string sound) => PlayAt(1, sound);

    public void PlaySoundT3([SoundName] string sound) => PlayAt(2, sound);

    public void PlaySoundT4([SoundName] string sound) => PlayAt(3, sound);

    void PlayAt(int index, string sound)
    {
        if (index < _transforms.Length)
            VXAudioManager.PlaySound3DFollowTransform(sound, _transforms[index]);
    }
}
