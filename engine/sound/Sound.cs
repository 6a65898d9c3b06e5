namespace Engine;

/// <summary>
/// Plays sounds by their names. A name stands for a file of assets/sounds, or for all its variations Name_01, Name_02 and so on.
/// Every play may come back empty, when there is no such sound: callers keep a <c>Voice?</c> and go on.
/// </summary>
public static class Sound
{
    /// <summary>Samples that a second has when they are mixed.</summary>
    public const int SAMPLE_RATE = Mixer.SAMPLE_RATE;

    static SoundSystem Instance => Run.Get<SoundSystem>();

    /// <summary>All effects together, 0 to 1. Music has its own.</summary>
    public static float MasterVolume
    {
        get => Instance.MasterVolume;
        set => Instance.MasterVolume = value;
    }

    /// <summary>Stops the time of everything, music included, until it is set back.</summary>
    public static bool IsPaused
    {
        get => Instance.IsPaused;
        set => Instance.IsPaused = value;
    }

    /// <summary>What sounds now, in the order it started.</summary>
    public static IReadOnlyList<Voice> Voices => Instance.Voices;

    /// <summary>Tells how sounds are to be played. Lines given earlier count first.</summary>
    public static void AddPresets(params ReadOnlySpan<SoundPreset> presets) => Instance.AddPresets(presets);

    /// <summary>Decodes sounds ahead of time, so that the first one comes without delay.</summary>
    public static void Preload(params ReadOnlySpan<string> groups)
    {
        foreach (var group in groups)
            Instance.GetGroup(group);
    }

    public static SoundGroup Group(string name) => Instance.GetGroup(name);

    /// <summary>The bus of this name, made when first asked for.</summary>
    public static SoundBus Bus(string name) => Instance.GetBus(name);

    /// <summary>Plays without a place in the room.</summary>
    /// <param name="pitch">Without one, each play differs a little.</param>
    /// <param name="delay">Seconds before it starts.</param>
    /// <param name="variation">The file to take; without one, the group decides.</param>
    public static Voice? Play(string group, float volume = 1, float? pitch = null, float delay = 0, string? variation = null) =>
        Instance.Play(group, SoundLocation.NonSpatial, volume, pitch, delay, variation);

    /// <summary>Plays where the object is now, and stays there.</summary>
    public static Voice? Play(string group, Transform at, float volume = 1, float? pitch = null, float delay = 0, string? variation = null) =>
        Instance.Play(group, SoundLocation.At(at), volume, pitch, delay, variation);

    public static Voice? Play(string group, Vector3 at, float volume = 1, float? pitch = null, float delay = 0, string? variation = null) =>
        Instance.Play(group, SoundLocation.At(at), volume, pitch, delay, variation);

    /// <summary>Plays a knock, a click, a patter: what comes by the dozen and is over before anybody could want to change it. It leaves no garbage.</summary>
    /// <param name="lowPass">Hertz above which it is dull.</param>
    public static void PlayOneShot(string group, Vector3 at, float volume = 1, float pitch = 1, float lowPass = Voice.NO_LOW_PASS) =>
        Instance.PlayOneShot(group, SoundLocation.At(at), volume, pitch, lowPass);

    /// <summary>Plays where the object is, and moves with it. A loop ends softly when the object is gone.</summary>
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

    /// <summary>Stops whatever was started at the object or follows it.</summary>
    public static void StopAllAt(Transform emitter)
    {
        foreach (var voice in Instance.Voices)
        {
            if (voice.Emitter == emitter)
                voice.Stop();
        }
    }

    /// <summary>Lets the player hear it all. On a machine without a sound card the game goes on in silence, with the same timing.</summary>
    public static void EnableOutput() => Instance.EnableOutput();

    /// <summary>
    /// The next samples of everything that sounds, left and right in turn: what the player hears. For tests and recordings;
    /// with a sound card in use, that one takes them.
    /// </summary>
    public static void Mix(Span<float> samples) => Instance.Mix(samples);
}

/// <summary>All that sounds in a run.</summary>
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

    /// <summary>Hands the mixer what this tick has changed, then moves all sounds on by the length of the tick.</summary>
    public void Advance()
    {
        // Only a game that makes a sound needs a device for it.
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
            // From now on every sample counts, so none may come late.
            _isMixingOffline = true;
            WaitUntilDecoded();
        }

        GetMixer().Mix(samples);
    }

    /// <summary>The mixer, made for the first one who listens.</summary>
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

    /// <summary>Tells once of a recording that turns out to be damaged; it is silent from there on.</summary>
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

    /// <summary>The recordings that go by this name; those that can't be read are named in the log.</summary>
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
