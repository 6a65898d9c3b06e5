namespace Engine;

/// <summary>
/// Plays sounds by group name. A group is one file in a folder of assets/sounds, or its variations Name_01, Name_02 and so on.
/// Playing returns null if the sound is missing, so callers keep a <c>Voice?</c>.
/// </summary>
public static class Sound
{
    static SoundSystem Instance => Run.Get<SoundSystem>();

    /// <summary>The volume of all sound effects, 0 to 1. Music has its own.</summary>
    public static float MasterVolume
    {
        get => Instance.MasterVolume;
        set => Instance.MasterVolume = value;
    }

    /// <summary>The volume of the player's device, 0 to 1. It isn't part of the mix, and so of no recording.</summary>
    public static float OutputVolume
    {
        get => Instance.OutputVolume;
        set => Instance.OutputVolume = value;
    }

    /// <summary>A second gain on all sound effects, for fades that must leave the player's <see cref="MasterVolume"/> alone.</summary>
    public static float FadeVolume
    {
        get => Instance.FadeVolume;
        set => Instance.FadeVolume = value;
    }

    /// <summary>The language of the groups that have translations. Those that are loaded are reloaded when it changes.</summary>
    public static SystemLanguage Language
    {
        get => Instance.Library.Language;
        set => Instance.Library.Language = value;
    }

    /// <summary>The groups in memory.</summary>
    public static IEnumerable<SoundGroup> LoadedGroups => Instance.Library.Loaded;

    /// <summary>Pauses all sounds, including music.</summary>
    public static bool IsPaused
    {
        get => Instance.IsPaused;
        set => Instance.IsPaused = value;
    }

    /// <summary>The active voices, oldest first.</summary>
    public static IReadOnlyList<Voice> Voices => Instance.Voices;

    /// <summary>
    /// The gain with which a voice is heard now, by its distance and all volumes. 0 while it is paused or waits for its start.
    /// </summary>
    public static float HeardGain(Voice voice) => voice is { IsPlaying: true, IsDelayed: false } && !IsPaused ? Instance.GainOf(voice) : 0;

    /// <summary>
    /// Registers playback presets. A sound group uses the first that matches its name, and those of its own folder come first.
    /// </summary>
    public static void AddPresets(params ReadOnlySpan<SoundPreset> presets) => Instance.Library.AddPresets(presets);

    /// <summary>Starts decoding the groups now, so that their first play isn't delayed. They leave memory with the scene.</summary>
    public static void Preload(params ReadOnlySpan<string> groups)
    {
        foreach (var group in groups)
            Instance.Library.Get(group);
    }

    /// <summary>Loads a group and keeps it in memory across scene changes.</summary>
    public static void MakePersistent(string group) => Instance.Library.MakePersistent(group);

    /// <summary>Frees a group as soon as none of its voices plays. Asking for it again reloads it.</summary>
    public static void Unload(string group) => Instance.Library.Unload(group);

    /// <summary>Whether a group has a file. Loads and logs nothing.</summary>
    public static bool Exists(string group) => Instance.Library.Exists(group);

    public static SoundGroup Group(string name) => Instance.Library.Get(name);

    /// <summary>The bus with this name, created on first use.</summary>
    public static SoundBus Bus(string name) => Instance.GetBus(name);

    /// <summary>Plays a non-spatial sound.</summary>
    /// <param name="pitch">If null, the pitch is randomized within the preset's spread.</param>
    /// <param name="delay">Seconds before the sound starts.</param>
    /// <param name="variation">The name of the clip to play. If null, the group picks one at random.</param>
    public static Voice? Play(string group, float volume = 1, float? pitch = null, float delay = 0, string? variation = null) =>
        Instance.Play(group, SoundLocation.NonSpatial, volume, pitch, delay, variation);

    /// <summary>Plays a sound at the transform's current position, without following it.</summary>
    public static Voice? Play(
        string group,
        Transform at,
        float volume = 1,
        float? pitch = null,
        float delay = 0,
        string? variation = null
    ) => Instance.Play(group, SoundLocation.At(at), volume, pitch, delay, variation);

    public static Voice? Play(string group, Vector3 at, float volume = 1, float? pitch = null, float delay = 0, string? variation = null) =>
        Instance.Play(group, SoundLocation.At(at), volume, pitch, delay, variation);

    /// <summary>Plays a sound that follows the transform. A loop fades out when the transform is destroyed.</summary>
    public static Voice? PlayAttached(
        string group,
        Transform target,
        float volume = 1,
        float? pitch = null,
        float delay = 0,
        string? variation = null
    ) => Instance.Play(group, SoundLocation.AttachedTo(target), volume, pitch, delay, variation);

    public static void StopGroup(string group)
    {
        foreach (var voice in Instance.Voices)
        {
            if (voice.Group.Name == group)
                voice.Stop();
        }
    }

    /// <summary>Stops all sounds that were started at the transform or are attached to it.</summary>
    public static void StopAllAt(Transform emitter)
    {
        foreach (var voice in Instance.Voices)
        {
            if (voice.Emitter == emitter)
                voice.Stop();
        }
    }

    /// <summary>Sends the mix to the audio device. Without a device the game runs silently, with the same timing.</summary>
    public static void EnableOutput() => Instance.EnableOutput();

    /// <summary>
    /// Renders the next samples of the mix as interleaved stereo at 48 kHz, for tests and recordings. Not for use with
    /// <see cref="EnableOutput"/>, where the audio device consumes the samples.
    /// </summary>
    public static void Mix(Span<float> samples) => Instance.Mix(samples);
}
