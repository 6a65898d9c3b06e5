namespace Engine;

/// <summary>
/// A sound under way. Its time is the game's: each tick it moves on by exactly as many samples as a tick lasts, whether somebody
/// listens or not, so a routine may wait for it and ends at the same tick on every machine.
/// </summary>
public sealed class Voice : IWaitable
{
    /// <summary>What <see cref="LowPass"/> says when nothing is taken away.</summary>
    public const float NO_LOW_PASS = 22000;

    Transform? _emitter;
    bool _follows;
    Fader _volume;
    Vector3 _position;
    double _sampleRemainder;
    int _ticksPlayed;
    int _delayTicks;

    internal Voice(SoundGroup group, SoundClip clip, in SoundLocation location, float volume, float pitch, float delay)
    {
        (Group, Clip) = (group, clip);
        Reset(group, clip, location, volume, pitch, delay);
    }

    public SoundGroup Group { get; private set; }
    public SoundClip Clip { get; private set; }

    /// <summary>The object it was started at or follows; null for a bare point, or once the object is gone.</summary>
    public Transform? Emitter => _emitter.Live();

    /// <summary>False for what is heard in the head alone.</summary>
    public bool IsSpatial { get; private set; }

    /// <summary>Where it sounds from. It can be moved unless it follows something.</summary>
    public Vector3 Position
    {
        get => _position;
        set => _position = value;
    }

    public float Volume
    {
        get => _volume.Value;
        set => _volume.Set(value);
    }

    /// <summary>1 as recorded, 2 an octave higher and twice as fast, 0 stands still.</summary>
    public float Pitch { get; set => field = Math.Max(0, value); }

    /// <summary>Hertz above which the sound is dull.</summary>
    public float LowPass { get; set; } = NO_LOW_PASS;

    public bool Loops { get; set; }

    public bool IsPaused { get; private set; }

    /// <summary>It ran to its end, was stopped or faded out. It never plays again.</summary>
    public bool IsOver { get; private set; }

    public bool IsPlaying => !IsOver && !IsPaused;

    /// <summary>The sample of the recording that sounds now.</summary>
    public long Sample { get; private set; }

    /// <summary>How far into the recording it is. Set it to jump there.</summary>
    public float Seconds
    {
        get => Sample / (float)Clip.SampleRate;
        set => Seek((long)(value * Clip.SampleRate));
    }

    /// <summary>Since it started, whatever it jumped over or repeated.</summary>
    public float SecondsPlayed => _ticksPlayed / Time.Rate;

    /// <summary>How loud it is this very moment, 0 to 1, wherever the listener stands. Mouths move by it.</summary>
    public float Level
    {
        get
        {
            Span<float> samples = stackalloc float[128];
            ReadSamples(samples);
            var power = 0f;
            foreach (var sample in samples)
                power += sample * sample;

            return MathF.Sqrt(power / samples.Length);
        }
    }

    /// <summary>Which mixing channel it has, while somebody listens.</summary>
    internal Mixer.Channel? Channel { get; set; }

    /// <summary>Grows with every jump, so that the mixer jumps too.</summary>
    internal int SeekCount { get; private set; }

    /// <summary>It fades out for good.</summary>
    internal bool IsFadingOut { get; private set; }

    /// <summary>Its volume is the music's, not that of the effects.</summary>
    internal bool IsMusic { get; set; }

    internal bool IsDelayed => _delayTicks > 0;

    /// <summary>Nobody has kept it: once it is over it may begin anew as another sound.</summary>
    internal bool IsPooled { get; set; }

    /// <summary>Ends it at once.</summary>
    public void Stop() => IsOver = true;

    /// <summary>Ends it softly, over its own time unless told otherwise.</summary>
    public void FadeOut(float? seconds = null)
    {
        FadeTo(0, seconds ?? Group.Preset.FadeOutSeconds);
        IsFadingOut = true;
        if (!_volume.IsFading || IsPaused)
            Stop();
    }

    /// <summary>The same, for the only one who has kept it and now forgets it. It may begin anew as another sound.</summary>
    public void FadeOutAndRelease()
    {
        FadeOut();
        IsPooled = true;
    }

    public void FadeTo(float volume, float seconds)
    {
        IsFadingOut = false;
        _volume.Start(volume, seconds);
    }

    public void Pause() => IsPaused = true;

    public void Resume() => IsPaused = false;

    public void Seek(long sample)
    {
        Sample = Math.Clamp(sample, 0, Clip.Length - 1);
        _sampleRemainder = 0;
        SeekCount++;
    }

    /// <summary>Copies what comes out of it from this moment on. A damaged or finished recording gives silence.</summary>
    public void ReadSamples(Span<float> samples, int channel = 0)
    {
        samples.Clear();
        if (!IsPlaying || IsDelayed)
            return;

        // What moves by the samples must move alike in every run, however long they take to decode.
        Clip.WaitUntilDecoded();
        var clipSamples = Clip.Samples;
        var scale = Volume / short.MaxValue;
        channel = Math.Min(channel, Clip.Channels - 1);
        for (var i = 0; i < samples.Length; i++)
        {
            var sample = Sample + i;
            if (sample >= Clip.Length && !Loops)
                return;

            samples[i] = clipSamples[(int)(sample % Clip.Length) * Clip.Channels + channel] * scale;
        }
    }

    internal void Reset(SoundGroup group, SoundClip clip, in SoundLocation location, float volume, float pitch, float delay)
    {
        (Group, Clip) = (group, clip);
        Loops = group.Preset.Loops;
        (Pitch, LowPass) = (pitch, NO_LOW_PASS);
        IsSpatial = location.IsSpatial && !group.Preset.IsNonSpatial;
        _emitter = location.Transform;
        _follows = location.Follows;
        _position = location.Transform?.Position ?? location.Position;
        _volume = new Fader(volume);
        _delayTicks = (int)MathF.Round(delay * Time.Rate);
        (Sample, _sampleRemainder, _ticksPlayed) = (0, 0, 0);
        IsOver = IsPaused = IsFadingOut = IsMusic = IsPooled = false;
        Channel = null;
    }

    internal void Advance()
    {
        FollowEmitter();
        if (IsPaused || IsOver)
            return;

        if (_delayTicks > 0)
        {
            _delayTicks--;
            return;
        }

        _ticksPlayed++;
        AdvancePlayhead();
        if (_volume.Advance() && IsFadingOut)
            Stop();
    }

    void AdvancePlayhead()
    {
        // Counted in parts of a sample as small as the tick rate, so that nothing is ever rounded away.
        _sampleRemainder += Clip.SampleRate * (double)Pitch;
        var samples = (long)(_sampleRemainder / Time.Rate);
        _sampleRemainder -= samples * (double)Time.Rate;
        Sample += samples;
        if (Sample < Clip.Length)
            return;

        if (Loops)
            Sample %= Clip.Length;
        else
            (Sample, IsOver) = (Clip.Length, true);
    }

    void FollowEmitter()
    {
        if (_emitter is null)
            return;

        if (!_emitter.IsDestroyed)
        {
            if (_follows)
                _position = _emitter.Position;
        }
        else if (Loops && !IsFadingOut)
        {
            // What made the sound is gone, and nobody else would end it.
            FadeOut();
        }
    }
}

/// <summary>Where a sound is to play.</summary>
internal readonly record struct SoundLocation(Transform? Transform, Vector3 Position, bool Follows, bool IsSpatial)
{
    public static SoundLocation NonSpatial => default;

    public static SoundLocation At(Vector3 position) => new(null, position, Follows: false, IsSpatial: true);

    public static SoundLocation At(Transform transform) => new(transform, default, Follows: false, IsSpatial: true);

    public static SoundLocation AttachedTo(Transform transform) => new(transform, default, Follows: true, IsSpatial: true);
}
