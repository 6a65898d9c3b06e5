namespace Engine;

/// <summary>
/// Plays sounds by their names. A name stands for a file of assets/sounds, or for all its variations Name_01, Name_02 and so on.
/// Every play may come back empty, when there is no such sound: callers keep a <c>Voice?</c> and go on.
/// </summary>
public static class Sound
{
    /// <summary>Samples that a second has when they are mixed.</summary>
    public const int RATE = Mixer.RATE;

    static Sounds All => Run.Get<Sounds>();

    /// <summary>All effects together, 0 to 1. Music has its own.</summary>
    public static float MasterVolume
    {
        get => All.MasterVolume;
        set => All.MasterVolume = value;
    }

    /// <summary>Stops the time of everything, music included, until it is set back.</summary>
    public static bool IsPaused
    {
        get => All.IsPaused;
        set => All.IsPaused = value;
    }

    /// <summary>What sounds now, in the order it started.</summary>
    public static IReadOnlyList<Voice> Voices => All.Voices;

    /// <summary>Tells how sounds are to be played. Lines given earlier count first.</summary>
    public static void Describe(params ReadOnlySpan<SoundKind> kinds) => All.Describe(kinds);

    /// <summary>Decodes sounds ahead of time, so that the first one comes without delay.</summary>
    public static void Prepare(params ReadOnlySpan<string> groups)
    {
        foreach (var group in groups)
            All.Find(group);
    }

    public static SoundGroup Group(string name) => All.Find(name);

    /// <summary>The bus of this name, made when first asked for.</summary>
    public static SoundBus Bus(string name) => All.FindBus(name);

    /// <summary>Plays without a place in the room.</summary>
    /// <param name="pitch">Without one, each play differs a little.</param>
    /// <param name="delay">Seconds before it starts.</param>
    /// <param name="variation">The file to take; without one, the group decides.</param>
    public static Voice? Play(string group, float volume = 1, float? pitch = null, float delay = 0, string? variation = null) =>
        All.Play(group, SoundPlace.Everywhere, volume, pitch, delay, variation);

    /// <summary>Plays where the object is now, and stays there.</summary>
    public static Voice? Play(string group, Transform at, float volume = 1, float? pitch = null, float delay = 0, string? variation = null) =>
        All.Play(group, SoundPlace.At(at), volume, pitch, delay, variation);

    public static Voice? Play(string group, Vector3 at, float volume = 1, float? pitch = null, float delay = 0, string? variation = null) =>
        All.Play(group, SoundPlace.At(at), volume, pitch, delay, variation);

    /// <summary>Plays a knock, a click, a patter: what comes by the dozen and is over before anybody could want to change it. It leaves no garbage.</summary>
    /// <param name="lowPass">Hertz above which it is dull.</param>
    public static void Strike(string group, Vector3 at, float volume = 1, float pitch = 1, float lowPass = Voice.OPEN) =>
        All.Strike(group, SoundPlace.At(at), volume, pitch, lowPass);

    /// <summary>Plays where the object is, and moves with it. A loop ends softly when the object is gone.</summary>
    public static Voice? Follow(string group, Transform whom, float volume = 1, float? pitch = null, float delay = 0, string? variation = null) =>
        All.Play(group, SoundPlace.With(whom), volume, pitch, delay, variation);

    public static void StopGroup(string group, Transform? at = null)
    {
        foreach (var voice in All.Voices)
        {
            if (voice.Group.Name == group && (at is null || voice.Place == at))
                voice.Stop();
        }
    }

    /// <summary>Stops whatever was started at the object or follows it.</summary>
    public static void StopAllAt(Transform place)
    {
        foreach (var voice in All.Voices)
        {
            if (voice.Place == place)
                voice.Stop();
        }
    }

    /// <summary>Lets the player hear it all. On a machine without a sound card the game goes on in silence, with the same timing.</summary>
    public static void UseSpeakers() => All.UseSpeakers();

    /// <summary>
    /// The next samples of everything that sounds, left and right in turn: what the player hears. For tests and recordings;
    /// with a sound card in use, that one takes them.
    /// </summary>
    public static void Mix(Span<float> samples) => All.Mix(samples);
}

/// <summary>All that sounds in a run.</summary>
internal sealed class Sounds : IDisposable
{
    readonly List<SoundKind> _kinds = [];
    readonly Dictionary<string, SoundGroup> _groups = [];
    readonly Dictionary<string, SoundBus> _buses = [];
    readonly List<Voice> _voices = [];
    readonly Stack<Voice> _spare = [];
    readonly HashSet<SoundClip> _damaged = [];
    readonly Music _music = Run.Get<Music>();
    Mixer? _mixer;
    Speakers? _speakers;
    bool _isPulled, _wantsSpeakers;

    public List<Listener> Listeners { get; } = [];

    public float MasterVolume { get; set; } = 1;

    public bool IsPaused { get; set; }

    public List<Voice> Voices => _voices;

    public void Describe(ReadOnlySpan<SoundKind> kinds)
    {
        foreach (var kind in kinds)
        {
            if (!_kinds.Contains(kind))
                _kinds.Add(kind);
        }
    }

    public SoundBus FindBus(string name)
    {
        if (!_buses.TryGetValue(name, out var bus))
            _buses.Add(name, bus = new SoundBus(name));

        return bus;
    }

    public SoundGroup Find(string name) => _groups.TryGetValue(name, out var group) ? group : _groups[name] = Make(name);

    public Voice? PlayMusic(string name)
    {
        var voice = Play(name, SoundPlace.Everywhere, volume: 1, pitch: 1, delay: 0, variation: null);
        voice?.IsMusic = true;
        return voice;
    }

    public Voice? Play(string name, in SoundPlace place, float volume, float? pitch, float delay, string? variation)
    {
        var group = Find(name);
        return group.Pick(variation) is { } clip ? Start(group, clip, place, volume, pitch ?? DrawPitch(group), delay) : null;
    }

    public void Strike(string name, in SoundPlace place, float volume, float pitch, float lowPass)
    {
        var group = Find(name);
        if (group.Pick(variation: null) is not { } clip)
            return;

        var voice = Start(group, clip, place, volume, pitch * DrawPitch(group), delay: 0);
        (voice.LowPass, voice.IsNobodys) = (lowPass, true);
    }

    /// <summary>Hands the mixer what this tick has changed, then moves all sounds on by the length of the tick.</summary>
    public void Advance()
    {
        // Only a game that makes a sound needs a device for it.
        if (_wantsSpeakers && _voices.Count > 0)
        {
            _wantsSpeakers = false;
            _speakers = Speakers.Open(Listen());
        }

        if (_isPulled)
            WaitForSamples();

        _mixer?.Hear(this);
        if (IsPaused)
            return;

        foreach (var bus in _buses.Values)
            bus.Advance();

        var ducking = 0f;
        foreach (var voice in _voices)
        {
            voice.Advance();
            if (voice.IsPlaying && !voice.IsEnding)
                ducking = Math.Max(ducking, voice.Group.Kind.DucksMusic);
        }

        _music.Advance(ducking);
        Forget();
    }

    public void Mix(Span<float> samples)
    {
        if (!_isPulled)
        {
            // From now on every sample counts, so none may come late.
            _isPulled = true;
            WaitForSamples();
        }

        Listen().Mix(samples);
    }

    /// <summary>The mixer, made for the first one who listens.</summary>
    Mixer Listen()
    {
        if (_mixer is null)
        {
            _mixer = new Mixer();
            _mixer.Hear(this);
        }

        return _mixer;
    }

    public float GainOf(Voice voice) =>
        voice.Volume * voice.Group.Gain * voice.Group.Bus.Volume * (voice.IsMusic ? _music.Gain : MasterVolume);

    static float DrawPitch(SoundGroup group) => 1 + Dice.Show.Range(-group.Kind.PitchSpread, group.Kind.PitchSpread);

    Voice Start(SoundGroup group, SoundClip clip, in SoundPlace place, float volume, float pitch, float delay)
    {
        if (_spare.TryPop(out var voice))
            voice.Begin(group, clip, place, volume, pitch, delay);
        else
            voice = new Voice(group, clip, place, volume, pitch, delay);

        _voices.Add(voice);
        group.Bus.Enter(voice);
        return voice;
    }

    SoundGroup Make(string name)
    {
        var kind = _kinds.Find(kind => kind.Fits(name)) ?? SoundKind.PLAIN;
        return new SoundGroup(name, kind, FindBus(kind.Bus), Load(name));
    }

    /// <summary>Tells once of a recording that turns out to be damaged; it is silent from there on.</summary>
    public void Report(SoundClip clip)
    {
        if (clip.Fault is { } fault && _damaged.Add(clip))
            Log.Error($"The sound {clip.Name} is damaged: {fault}");
    }

    public void UseSpeakers() => _wantsSpeakers = true;

    public void Dispose()
    {
        _speakers?.Dispose();
        _mixer?.Dispose();
    }

    void WaitForSamples()
    {
        foreach (var voice in _voices)
            voice.Clip.WaitUntilDecoded();
    }

    /// <summary>The recordings that go by this name; those that can't be read are named in the log.</summary>
    static List<SoundClip> Load(string name)
    {
        var files = new List<string>();
        if (AssetFiles.Has($"sounds/{name}.ogg"))
            files.Add($"sounds/{name}.ogg");

        for (var number = 1; AssetFiles.Has($"sounds/{name}_{number:00}.ogg"); number++)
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

    void Forget()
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

            voice.Group.Bus.Leave(voice);
            _mixer?.Release(voice);
            if (voice.IsNobodys)
                _spare.Push(voice);
        }

        _voices.RemoveRange(kept, _voices.Count - kept);
    }
}
