namespace Vorlix;

/// <summary>
/// Plays the game's sounds by group name, loads groups ahead of time, and fades the effects in with each scene. Playing returns the
/// <see cref="Voice"/>, with which to stop, fade, pause or seek the sound, or null if nothing plays.
/// </summary>
internal sealed partial class VXAudioManager : VXGameManagerBase
{
    /// <summary>Seconds after a scene load in which nothing plays, because objects settle noisily. Loops begin after it.</summary>
    public const float MUTE_AFTER_LOAD = 0.1f;

    const int MAX_SPATIALIZED_SOUNDS = 24;

    /// <summary>Loaded at start, and kept for the whole run.</summary>
    internal IReadOnlyList<VXSoundGroupData?> _globalSoundGroups = [];

    readonly Dictionary<int, VXAudioActor> _actors = [];
    readonly List<Voice> _activeSources = new(MAX_SPATIALIZED_SOUNDS);
    VXSDKAudioBase _activeAudioSDK = null!;
    Tween? _fade;

    static State RunState => Run.Get<State>();

    public static VXAudioManager? instance => RunState.Instance.Live();

    public static bool useHRTF => true;

    public static bool useReflections => false;

    public static bool IsMutedAfterLoad => Time.SinceLoad < MUTE_AFTER_LOAD;

    /// <summary>Plays a sound at the transform's current position, or without a position if there is no transform.</summary>
    /// <param name="pitch">If null, the pitch varies a little, as the mixing table says.</param>
    /// <param name="delay">Seconds before playback starts.</param>
    /// <param name="variationName">The clip to play, such as "Pop_02". If null, the group picks one.</param>
    /// <param name="isChaining">One variation follows the other, until the voice is stopped.</param>
    /// <param name="isSingleSubscribedPlay">The sound ends after its clip, even if it would loop, so that a routine can wait for it.</param>
    public static Voice? PlaySound3DAtTransform(
        string soundName,
        Transform? transform = null,
        float volumePercentage = 1,
        float? pitch = null,
        float delay = 0,
        string? variationName = null,
        bool isChaining = false,
        bool isSingleSubscribedPlay = false
    )
    {
        if (!CanPlay(soundName, ref delay))
            return null;

        return Spatialize(
            transform is null
                ? Sound.Play(soundName, volumePercentage, pitch, delay, variationName)
                : Sound.Play(soundName, transform, volumePercentage, pitch, delay, variationName),
            isChaining,
            isSingleSubscribedPlay
        );
    }

    /// <summary>Plays a sound that follows the transform.</summary>
    /// <inheritdoc cref="PlaySound3DAtTransform"/>
    public static Voice? PlaySound3DFollowTransform(
        string soundName,
        Transform? transform = null,
        float volumePercentage = 1,
        float? pitch = null,
        float delay = 0,
        string? variationName = null,
        bool isChaining = false,
        bool isSingleSubscribedPlay = false
    )
    {
        if (transform is null)
            return PlaySound3DAtTransform(
                soundName,
                null,
                volumePercentage,
                pitch,
                delay,
                variationName,
                isChaining,
                isSingleSubscribedPlay
            );

        return CanPlay(soundName, ref delay)
            ? Spatialize(
                Sound.PlayAttached(soundName, transform, volumePercentage, pitch, delay, variationName),
                isChaining,
                isSingleSubscribedPlay
            )
            : null;
    }

    /// <summary>Plays a sound at a world position.</summary>
    /// <inheritdoc cref="PlaySound3DAtTransform"/>
    public static Voice? PlaySound3DAtVector3(
        string soundName,
        Vector3 position,
        float volumePercentage = 1,
        float? pitch = null,
        float delay = 0,
        string? variationName = null
    ) => CanPlay(soundName, ref delay) ? Spatialize(Sound.Play(soundName, position, volumePercentage, pitch, delay, variationName)) : null;

    /// <summary>Hands a voice to the spatializer profile. Beyond the cap a voice plays on as a plain point source.</summary>
    public static void AddSpatializedSound(Voice voice)
    {
        if (instance is not { } manager)
            return;

        // A pooled voice may still be listed from its previous sound.
        manager._activeSources.Remove(voice);
        if (manager._activeSources.Count >= MAX_SPATIALIZED_SOUNDS)
            return;

        manager._activeAudioSDK.Initialize(voice);
        manager._activeSources.Add(voice);
    }

    public static void RemoveSpatializedSound(Voice voice) => instance?._activeSources.Remove(voice);

    /// <summary>Loads the data's groups for the current scene, or for the whole run. An empty entry ends the loading.</summary>
    public static void LoadSoundGroupsFromData(VXSoundGroupData? data, bool isGlobal = false)
    {
        if (data is null)
            return;

        if (data.SoundGroups is not { } groups)
        {
            Log.Error($"Sound groups in data {data} are null.");
            return;
        }

        for (var i = 0; i < groups.Count; i++)
        {
            if (string.IsNullOrEmpty(groups[i]))
            {
                Log.Error($"Sound group {i} in data {data} is null.");
                return;
            }

            LoadSoundGroup(groups[i], isGlobal || !data._removeOnSceneChange);
        }
    }

    /// <summary>Unloads a group that was loaded for a scene. Global groups stay.</summary>
    public static void RemoveSoundGroupCreator(string soundGroup)
    {
        if (RunState.SceneGroups.Remove(soundGroup))
            Sound.Unload(soundGroup);
    }

    /// <summary>Sets the player's volumes, 0 to 1. They survive scene changes.</summary>
    public void UpdateMasterVolumeSettings(float musicVol = 1, float sfxVol = 1) =>
        (Music.MasterVolume, Sound.MasterVolume) = (musicVol, sfxVol);

    public void ResetMasterVolumeSettings() => UpdateMasterVolumeSettings();

    /// <summary>Switches translated sounds to the language of the player's settings.</summary>
    public void ResetLocalizationSettings() => Sound.Language = VXGameSettings.GetActivePlayerSettings().language;

    public void RegisterActor(int instanceID, VXAudioActor actor) => _actors[instanceID] = actor;

    /// <summary>The actor on the scene object with this id, or null.</summary>
    public VXAudioActor? GetActor(int instanceID) => _actors.GetValueOrDefault(instanceID).Live();

    protected override void Initialize()
    {
        RunState.Instance = this;
        _activeAudioSDK = Object.Add(new VXOrvaneAudio());
        Music.SetPlaylist(MainPlaylist, play: false);
        Music.Volume = 0.5f;
        ResetLocalizationSettings();
        foreach (var data in _globalSoundGroups)
        {
            if (data is null)
                Log.Error("Sound group was null!");
            else
                LoadSoundGroupsFromData(data, isGlobal: true);
        }

        Sound.FadeVolume = 0;
    }

    protected override void OnEnable()
    {
        Hear(VXCore.OnUpdate, OnUpdate);
        Hear(VXSceneManager.OnEnterNewScene, OnEnterNewScene);
        Hear(VXSceneManager.OnNewSceneFadeIn, OnNewSceneFadeIn);
        Hear(VXSceneManager.OnSceneFadeOut, OnSceneFadeOut);
        // Also those that have begun during the fade-out.
        Hear(VXSceneManager.OnRightBeforeSceneChange, StopJingles);
        Hear(OptionsLoader.OnGoToOptions, PauseJingles);
        Hear(OptionsLoader.OnReturnToGame, ResumeJingles);
    }

    static void StopJingles() => FadeOutJingles(seconds: 0.1f);

    /// <summary>What plays once and comes from nowhere, such as a stinger, would go on wherever the player goes.</summary>
    static void FadeOutJingles(float seconds)
    {
        foreach (var voice in Sound.Voices)
        {
            if (IsJingle(voice))
                voice.FadeOut(seconds);
        }
    }

    /// <summary>Such as the rumble of an earthquake, which goes on with the level.</summary>
    static void PauseJingles()
    {
        foreach (var voice in Sound.Voices)
        {
            if (IsJingle(voice) && !voice.IsFadingOut)
                voice.Pause();
        }
    }

    static void ResumeJingles()
    {
        foreach (var voice in Sound.Voices)
        {
            if (IsJingle(voice))
                voice.Resume();
        }
    }

    static bool IsJingle(Voice voice) => voice is { IsSpatial: false, IsEndless: false } && voice != Music.Voice;

    static bool CanPlay(string soundName, ref float delay)
    {
        if (string.IsNullOrEmpty(soundName) || (IsMutedAfterLoad && !Sound.Group(soundName).Preset.Loops))
            return false;

        // A loop tells how things are, and nobody asks for it again.
        delay = Math.Max(delay, MUTE_AFTER_LOAD - Time.SinceLoad);
        return true;
    }

    static Voice? Spatialize(Voice? voice, bool isChaining = false, bool isSingleSubscribedPlay = false)
    {
        if (voice is not null && (isChaining || isSingleSubscribedPlay))
            (voice.Loops, voice.Chains) = (false, !isSingleSubscribedPlay);

        if (voice is not { IsSpatial: true })
            return voice;

        AddSpatializedSound(voice);
        if (voice is { IsEndless: true, Emitter.Object: var emitter } && FindFloor(emitter) is { Data.FloorBus: [_, ..] bus })
            voice.Bus = Sound.Bus(bus);

        return voice;
    }

    /// <summary>The floor whose loops rest while the player is elsewhere. What can be carried away belongs to none.</summary>
    static Floor? FindFloor(SceneObject emitter) => emitter.GetInParents<Item>() is null ? emitter.GetInParents<Floor>() : null;

    static void LoadSoundGroup(string group, bool isGlobal)
    {
        if (isGlobal)
        {
            RunState.SceneGroups.Remove(group);
            RunState.GlobalGroups.Add(group);
            Sound.MakePersistent(group);
        }
        else if (!RunState.GlobalGroups.Contains(group) && RunState.SceneGroups.Add(group))
        {
            Sound.Preload(group);
            new SceneObject($"Sound group {group}").Add(new VXSoundGroupCreatorTracker()).SetCreatorTemplate(group);
        }
    }

    void OnUpdate()
    {
        // Backwards, because a voice that has ended removes itself.
        for (var i = _activeSources.Count - 1; i >= 0; i--)
            _activeAudioSDK.UpdateAudioSource(_activeSources[i]);
    }

    void OnEnterNewScene()
    {
        ResetLocalizationSettings();
        // A scene is announced twice, so living actors may already belong to the new one.
        foreach (var (id, actor) in _actors)
        {
            if (actor.IsDestroyed)
                _actors.Remove(id);
        }
    }

    void OnNewSceneFadeIn(float fadeTime)
    {
        _fade?.Kill();
        Sound.FadeVolume = 0;
        _fade = Tween.Value(0, 1, fadeTime, static volume => Sound.FadeVolume = volume);
    }

    /// <summary>All that is heard goes with the picture, also what begins meanwhile.</summary>
    void OnSceneFadeOut(float fadeTime)
    {
        FadeOutJingles(fadeTime);
        _fade?.Kill();
        _fade = Tween.Value(Sound.FadeVolume, 0, fadeTime, static volume => Sound.FadeVolume = volume).Unscaled();
    }

    sealed class State
    {
        public VXAudioManager? Instance { get; set; }
        public HashSet<string> GlobalGroups { get; } = [];
        public HashSet<string> SceneGroups { get; } = [];
    }
}
