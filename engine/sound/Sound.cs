namespace Engine;

/// <summary>
/// Plays sounds by group name. A group is one file in assets/sounds, or its variations Name_01, Name_02 and so on.
/// Playing returns null if the sound is missing, so callers keep a <c>Voice?</c>.
/// </summary>
public static class Sound
{
    /// <summary>The output sample rate in hertz.</summary>
    public const int SAMPLE_RATE = Mixer.SAMPLE_RATE;

    static SoundSystem Instance => Run.Get<SoundSystem>();

    /// <summary>The volume of all sound effects, 0 to 1. Music has its own.</summary>
    public static float MasterVolume
    {
        get => Instance.MasterVolume;
        set => Instance.MasterVolume = value;
    }

    /// <summary>Pauses all sounds, including music.</summary>
    public static bool IsPaused
    {
        get => Instance.IsPaused;
        set => Instance.IsPaused = value;
    }

    /// <summary>The active voices, oldest first.</summary>
    public static IReadOnlyList<Voice> Voices => Instance.Voices;

    /// <summary>Registers playback presets. A sound group uses the first registered preset that matches its name.</summary>
    public static void AddPresets(params ReadOnlySpan<SoundPreset> presets) => Instance.AddPresets(presets);

    /// <summary>Starts decoding the groups now, so that their first play isn't delayed.</summary>
    public static void Preload(params ReadOnlySpan<string> groups)
    {
        foreach (var group in groups)
            Instance.GetGroup(group);
    }

    public static SoundGroup Group(string name) => Instance.GetGroup(name);

    /// <summary>The bus with this name, created on first use.</summary>
    public static SoundBus Bus(string name) => Instance.GetBus(name);

    /// <summary>Plays a non-spatial sound.</summary>
    /// <param name="pitch">If null, the pitch is randomized within the preset's spread.</param>
    /// <param name="delay">Seconds before the sound starts.</param>
    /// <param name="variation">The name of the clip to play. If null, the group picks one at random.</param>
    public static Voice? Play(string group, float volume = 1, float? pitch = null, float delay = 0, string? variation = null) =>
        Instance.Play(group, SoundLocation.NonSpatial, volume, pitch, delay, variation);

    /// <summary>Plays a sound at the transform's current position, without following it.</summary>
    public static Voice? Play(string group, Transform at, float volume = 1, float? pitch = null, float delay = 0, string? variation = null) =>
        Instance.Play(group, SoundLocation.At(at), volume, pitch, delay, variation);

    public static Voice? Play(string group, Vector3 at, float volume = 1, float? pitch = null, float delay = 0, string? variation = null) =>
        Instance.Play(group, SoundLocation.At(at), volume, pitch, delay, variation);

    /// <summary>Plays a fire-and-forget sound on a pooled voice, without allocating. For frequent short sounds such as impacts.</summary>
    /// <param name="lowPass">The low-pass cutoff in hertz.</param>
    public static void PlayOneShot(string group, Vector3 at, float volume = 1, float pitch = 1, float lowPass = Voice.NO_LOW_PASS) =>
        Instance.PlayOneShot(group, SoundLocation.At(at), volume, pitch, lowPass);

    /// <summary>Plays a sound that follows the transform. A loop fades out when the transform is destroyed.</summary>
    public static Voice? PlayAttached(string group, Transform target, float volume = 1, float? pitch = null, float delay = 0, string? variation = null) =>
        Instance.Play(group, SoundLocation.AttachedTo(target), volume, pitch, delay, variation);

    public static void StopGroup(string group, Transform? at = null)
    {
        foreach (var voice in Instance.Voices)
        {
            if (voice.Group.Name == group && (at is null || voice.Emitter == at))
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
    /// Renders the next samples of the mix as interleaved stereo, for tests and recordings. Not for use with <see cref="EnableOutput"/>,
    /// where the audio device consumes the samples.
    /// </summary>
    public static void Mix(Span<float> samples) => Instance.Mix(samples);
}

/// <summary>The run's audio state behind <see cref="Sound"/>: groups, buses, voices and the mixer.</summary>
internal sealed class SoundSystem : IDisposable
{
    readonly List<SoundPreset> _presets = [];
    readonly Dictionary<string, SoundGroup> _groups = [];
    readonly Dictionary<string, SoundBus> _buses = [];
    readonly List<Voice> _voices = [];
    readonly Stack<Voice> _voicePool = [];
    readonly HashSet<SoundClip> _reportedClips = [];
    readonly Music _music = Run.Get<Music>();
    Mixer? _mixer;
    AudioOutput? _output;
    bool _isMixingOffline, _isOutputRequested;

    public List<SoundListener> Listeners { get; } = [];

    public float MasterVolume { get; set; } = 1;

    public bool IsPaused { get; set; }

    public List<Voice> Voices => _voices;

    public void AddPresets(ReadOnlySpan<SoundPreset> presets)
    {
        foreach (var preset in presets)
        {
            if (!_presets.Contains(preset))
                _presets.Add(preset);
        }
    }

    public SoundBus GetBus(string name)
    {
        if (!_buses.TryGetValue(name, out var bus))
            _buses.Add(name, bus = new SoundBus(name));

        return bus;
    }

    public SoundGroup GetGroup(string name) => _groups.TryGetValue(name, out var group) ? group : _groups[name] = CreateGroup(name);

    public Voice? PlayMusic(string name)
    {
        var voice = Play(name, SoundLocation.NonSpatial, volume: 1, pitch: 1, delay: 0, variation: null);
        voice?.IsMusic = true;
        return voice;
    }

    public Voice? Play(string name, in SoundLocation location, float volume, float? pitch, float delay, string? variation)
    {
        var group = GetGroup(name);
        return group.Pick(variation) is { } clip ? StartVoice(group, clip, location, volume, pitch ?? RandomPitch(group), delay) : null;
    }

    public void PlayOneShot(string name, in SoundLocation location, float volume, float pitch, float lowPass)
    {
        var group = GetGroup(name);
        if (group.Pick(variation: null) is not { } clip)
            return;

        var voice = StartVoice(group, clip, location, volume, pitch * RandomPitch(group), delay: 0);
        (voice.LowPass, voice.IsPooled) = (lowPass, true);
    }

    /// <summary>Syncs the mixer with this tick's changes, then advances all voices by one tick.</summary>
    public void Advance()
    {
        // Open the audio device only once there is something to play.
        if (_isOutputRequested && _voices.Count > 0)
        {
            _isOutputRequested = false;
            _output = AudioOutput.Open(GetMixer());
        }

        if (_isMixingOffline)
            WaitUntilDecoded();

        _mixer?.Sync(this);
        if (IsPaused)
            return;

        foreach (var bus in _buses.Values)
            bus.Advance();

        var ducking = 0f;
        foreach (var voice in _voices)
        {
            voice.Advance();
            if (voice.IsPlaying && !voice.IsFadingOut)
                ducking = Math.Max(ducking, voice.Group.Preset.MusicDucking);
        }

        _music.Advance(ducking);
        RemoveFinishedVoices();
    }

    public void Mix(Span<float> samples)
    {
        if (!_isMixingOffline)
        {
            // Offline mixing must be sample-exact, so from now on always wait for the decoder.
            _isMixingOffline = true;
            WaitUntilDecoded();
        }

        GetMixer().Mix(samples);
    }

    /// <summary>The mixer, created on first use.</summary>
    Mixer GetMixer()
    {
        if (_mixer is null)
        {
            _mixer = new Mixer();
            _mixer.Sync(this);
        }

        return _mixer;
    }

    public float GainOf(Voice voice) =>
        voice.Volume * voice.Group.Gain * voice.Group.Bus.Volume * (voice.IsMusic ? _music.Gain : MasterVolume);

    static float RandomPitch(SoundGroup group) => 1 + RandomSource.Cosmetic.Range(-group.Preset.PitchSpread, group.Preset.PitchSpread);

    Voice StartVoice(SoundGroup group, SoundClip clip, in SoundLocation location, float volume, float pitch, float delay)
    {
        if (_voicePool.TryPop(out var voice))
            voice.Reset(group, clip, location, volume, pitch, delay);
        else
            voice = new Voice(group, clip, location, volume, pitch, delay);

        _voices.Add(voice);
        group.Bus.Add(voice);
        return voice;
    }

    SoundGroup CreateGroup(string name)
    {
        var preset = _presets.Find(preset => preset.Matches(name)) ?? SoundPreset.DEFAULT;
        return new SoundGroup(name, preset, GetBus(preset.Bus), LoadClips(name));
    }

    /// <summary>Logs a clip's decoding error once. The clip is silent from the point of failure.</summary>
    public void ReportDecodeError(SoundClip clip)
    {
        if (clip.DecodeError is { } error && _reportedClips.Add(clip))
            Log.Error($"The sound {clip.Name} is damaged: {error}");
    }

    public void EnableOutput() => _isOutputRequested = true;

    public void Dispose()
    {
        _output?.Dispose();
        _mixer?.Dispose();
    }

    void WaitUntilDecoded()
    {
        foreach (var voice in _voices)
            voice.Clip.WaitUntilDecoded();
    }

    /// <summary>Loads a group's clips, and logs those that are missing or unreadable.</summary>
    static List<SoundClip> LoadClips(string name)
    {
        var files = new List<string>();
        if (AssetFiles.Exists($"sounds/{name}.ogg"))
            files.Add($"sounds/{name}.ogg");

        for (var number = 1; AssetFiles.Exists($"sounds/{name}_{number:00}.ogg"); number++)
            files.Add($"sounds/{name}_{number:00}.ogg");

        if (files.Count == 0)
            Log.Error($"The sound {name} is missing: expected sounds/{name}.ogg or sounds/{name}_01.ogg");

        var clips = new List<SoundClip>();
        foreach (var file in files)
        {
            try
            {
                clips.Add(SoundClip.Load(file));
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or InvalidDataException)
            {
                Log.Error($"The sound {file} stays silent: {exception.Message}");
            }
        }

        return clips;
    }

    void RemoveFinishedVoices()
    {
        var kept = 0;
        for (var i = 0; i < _voices.Count; i++)
        {
            var voice = _voices[i];
            if (!voice.IsOver)
            {
                _voices[kept++] = voice;
                continue;
            }

            voice.Group.Bus.Remove(voice);
            _mixer?.Release(voice);
            if (voice.IsPooled)
                _voicePool.Push(voice);
        }

        _voices.RemoveRange(kept, _voices.Count - kept);
    }
}
