namespace Engine;

/// <summary>The run's audio state behind <see cref="Sound"/>: groups, buses, voices and the mixer.</summary>
internal sealed class SoundSystem : IDisposable
{
    const float OUTPUT_CHECK_INTERVAL = 5; // seconds

    // In which the mixer fades what is paused, with some to spare.
    const int TICKS_TO_SILENCE = 10;

    // Of speech for which the music steps back. Far away, or in a room that the player has left, nobody hears it.
    const float FAINTEST_SPEECH = 0.005f; // gain

    readonly Dictionary<string, SoundBus> _buses = [];
    readonly List<Voice> _voices = [];
    readonly Stack<Voice> _voicePool = [];
    readonly HashSet<SoundClip> _reportedClips = [];
    readonly Music _music = Run.Get<Music>();
    Mixer? _mixer;
    AudioOutput? _output;
    bool _isMixingOffline,
        _isOutputRequested,
        _isOutputMissing;
    int _pausedTicks;
    long _nextOutputCheck; // tick

    public SoundLibrary Library => field ??= new(this);

    /// <summary>Whether anything is mixed. A run without output decodes only the clips whose samples are read.</summary>
    public bool IsAudible => _mixer is not null || (_isOutputRequested && !_isOutputMissing);

    public List<SoundListener> Listeners { get; } = [];

    /// <summary>The last one listens. Without any, sounds are heard from the origin.</summary>
    public Vector3 ListenerPosition => Listeners is [.., var listener] ? listener.Transform.Position : default;

    public float OutputVolume
    {
        get;
        set
        {
            field = value;
            _output?.Volume = value;
        }
    } = 1;

    public float MasterVolume { get; set; } = 1;

    public float FadeVolume { get; set; } = 1;

    public bool IsPaused { get; set; }

    public List<Voice> Voices => _voices;

    public SoundBus GetBus(string name)
    {
        if (!_buses.TryGetValue(name, out var bus))
            _buses.Add(name, bus = new SoundBus(name));

        return bus;
    }

    /// <summary>Lets go of the old scene's groups, and resets the buses that it may have left faded out.</summary>
    public void OnSceneUnloaded()
    {
        Library.UnloadSceneGroups();
        foreach (var bus in _buses.Values)
            bus.Volume = 1;
    }

    public Voice? PlayMusic(string name)
    {
        var voice = Play(name, SoundLocation.NonSpatial, volume: 1, pitch: 1, delay: 0, variation: null);
        voice?.IsMusic = true;
        return voice;
    }

    public Voice? Play(string name, in SoundLocation location, float volume, float? pitch, float delay, string? variation)
    {
        var group = Library.Get(name);
        return group.Pick(variation) is { } clip ? StartVoice(group, clip, location, volume, pitch ?? RandomPitch(group), delay) : null;
    }

    /// <summary>Syncs the mixer with this tick's changes, then advances all voices by one tick.</summary>
    public void Advance()
    {
        // Open the audio device only once there is something to play.
        if (_isOutputRequested && _voices.Count > 0 && Time.Tick >= _nextOutputCheck)
        {
            _nextOutputCheck = Time.Tick + (long)(OUTPUT_CHECK_INTERVAL * Time.Rate);
            KeepOutputOpen();
        }

        if (_isMixingOffline)
            WaitUntilDecoded();

        // Before the mixer, which would else be told to stop a voice while the last step of its fade is still to be heard.
        if (!IsPaused)
        {
            foreach (var voice in _voices)
                voice.AdvanceFade();
        }

        _mixer?.Sync(this);
        _pausedTicks = IsPaused ? _pausedTicks + 1 : 0;
        _output?.IsPaused = _pausedTicks > TICKS_TO_SILENCE;
        if (IsPaused)
            return;

        foreach (var bus in _buses.Values)
            bus.Advance();

        var ducking = 0f; // decibels
        foreach (var voice in _voices)
        {
            voice.Advance();
            if (voice.IsBetweenClips && voice.Group.Pick(variation: null) is { } next)
            {
                _mixer?.Release(voice);
                voice.ContinueWith(next);
            }

            if (voice is { Group.Preset.MusicDucking: > 0, IsPlaying: true, IsFadingOut: false } && GainOf(voice) > FAINTEST_SPEECH)
                ducking = Math.Max(ducking, voice.Group.Preset.MusicDucking);
        }

        _music.Advance(ducking);
        RemoveFinishedVoices();
        Library.Sweep(_mixer);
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

    /// <summary>Headphones may come later than the game, and a sound server may start again.</summary>
    void KeepOutputOpen()
    {
        if (_output is { IsLost: false })
            return;

        _output?.Dispose();
        _output = AudioOutput.Open(GetMixer);
        _output?.Volume = OutputVolume;
        if (_output is null && !_isMixingOffline)
            CloseMixer();

        if (_output is not null)
            Log.Info($"Sound device: {_output}");
        else if (!_isOutputMissing)
            Log.Info("There is no sound device.");

        _isOutputMissing = _output is null;
    }

    /// <summary>
    /// Without a device nobody takes the mixer's samples: its channels would never drain, and so keep all sounds in memory.
    /// </summary>
    void CloseMixer()
    {
        foreach (var voice in _voices)
            voice.Channel = null;

        _mixer?.Dispose();
        _mixer = null;
    }

    /// <summary>The gain with which a voice arrives at the listener.</summary>
    public float GainOf(Voice voice)
    {
        var gain = voice.Volume * voice.Group.Gain * voice.Bus.Volume * (voice.IsMusic ? _music.Gain : MasterVolume * FadeVolume);
        if (voice.Group.Preset.StepsBack)
            gain *= _music.SpeechGain;

        return voice.IsSpatial
            ? gain * voice.Spatializer.AttenuationAt(Vector3.Distance(voice.Position, ListenerPosition), voice.Group.Preset)
            : gain;
    }

    static float RandomPitch(SoundGroup group) => 1 + RandomSource.Cosmetic.Range(-group.Preset.PitchSpread, group.Preset.PitchSpread);

    Voice StartVoice(SoundGroup group, SoundClip clip, in SoundLocation location, float volume, float pitch, float delay)
    {
        if (_voicePool.TryPop(out var voice))
            voice.Reset(group, clip, location, volume, pitch, delay);
        else
            voice = new Voice(group, clip, location, volume, pitch, delay);

        _voices.Add(voice);
        group.VoiceCount++;
        return voice;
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

            voice.Bus.Remove(voice);
            voice.Group.VoiceCount--;
            _mixer?.Release(voice);
            voice.ForgetEmitter();
            if (voice.IsPooled)
                _voicePool.Push(voice);
        }

        _voices.RemoveRange(kept, _voices.Count - kept);
    }
}
