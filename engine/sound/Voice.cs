namespace Engine;

/// <summary>
/// A playing instance of a sound. It advances by exactly one tick's worth of samples per tick, with or without audio output, so a
/// routine that waits for it resumes on the same tick on every machine.
/// </summary>
public sealed class Voice : IWaitable
{
    /// <summary>The value of <see cref="LowPass"/> that turns the filter off.</summary>
    public const float NO_LOW_PASS = 22000;

    SoundBus _bus;
    Transform? _emitter;
    bool _follows;
    Fader _volume;
    Spatializer _spatializer;
    double _sampleRemainder;
    int _ticksPlayed;
    int _delayTicks;

    internal Voice(SoundGroup group, SoundClip clip, in SoundLocation location, float volume, float pitch, float delay)
    {
        Group = group;
        Clip = clip;
        _bus = group.Bus;
        Reset(group, clip, location, volume, pitch, delay);
    }

    public SoundGroup Group { get; private set; }

    /// <summary>Its group's, unless it is moved to another.</summary>
    public SoundBus Bus
    {
        get => _bus;
        set
        {
            _bus.Remove(this);
            _bus = value;
            value.Add(this);
        }
    }

    public SoundClip Clip { get; private set; }

    /// <summary>
    /// The transform that the voice was started at or follows. Null if there is none, it has been destroyed or the voice has ended.
    /// </summary>
    public Transform? Emitter => _emitter.Live();

    /// <summary>False for a sound that plays without position or distance attenuation.</summary>
    public bool IsSpatial { get; private set; }

    /// <summary>The world position. Overwritten every tick if the voice follows an emitter.</summary>
    public Vector3 Position { get; set; }

    public float Volume
    {
        get => _volume.Value;
        set => _volume.Set(value);
    }

    /// <summary>The playback rate: 1 is normal, 2 is an octave higher and twice as fast, 0 halts playback.</summary>
    public float Pitch
    {
        get;
        set => field = Math.Max(0, value);
    }

    /// <summary>The low-pass cutoff in hertz.</summary>
    public float LowPass { get; set; } = NO_LOW_PASS;

    public ref Spatializer Spatializer => ref _spatializer;

    public bool Loops { get; set; }

    /// <summary>When its clip ends, the next variation of the group follows, until the voice is stopped.</summary>
    public bool Chains { get; set; }

    /// <summary>The voice plays until something stops it.</summary>
    public bool IsEndless => Loops || Chains;

    /// <summary>
    /// The seconds between the beats of a song that the game counts, or 0. After a stall the mixer brings them back into step.
    /// </summary>
    public float CountedBeat { get; set; }

    public bool IsPaused { get; private set; }

    /// <summary>The voice has finished, been stopped or faded out. It can't be restarted.</summary>
    public bool IsOver { get; private set; }

    public bool IsPlaying => !IsOver && !IsPaused;

    /// <summary>The playback position in samples.</summary>
    public long Sample { get; private set; }

    /// <summary>The playback position in seconds. Setting it seeks.</summary>
    public float Seconds
    {
        get => Sample / (float)Clip.SampleRate;
        set => Seek((long)(value * Clip.SampleRate));
    }

    /// <summary>Total playing time, regardless of seeks and loops.</summary>
    public float SecondsPlayed => _ticksPlayed / Time.Rate;

    /// <summary>The current RMS level, 0 to 1, before distance attenuation. Drives lip sync.</summary>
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

    /// <summary>The voice's mixer channel, or null if it isn't being mixed.</summary>
    internal Mixer.Channel? Channel { get; set; }

    /// <summary>Incremented on every seek, so that the mixer seeks too.</summary>
    internal int SeekCount { get; private set; }

    /// <summary>The voice stops when its current fade ends.</summary>
    public bool IsFadingOut { get; private set; }

    /// <summary>The voice uses the music volume instead of the effects volume.</summary>
    internal bool IsMusic { get; set; }

    /// <summary>The voice takes over from another song, at that song's position.</summary>
    internal bool IsSynchronized { get; set; }

    /// <summary>The voice is heard without a break when the game stalls, since a jump back would be noticed.</summary>
    internal bool IsContinuous => Loops || IsMusic;

    /// <summary>The next clip of the chain is due.</summary>
    internal bool IsBetweenClips => Chains && !IsOver && Sample >= Clip.Length;

    internal bool IsDelayed => _delayTicks > 0;

    /// <summary>No caller holds a reference, so the voice returns to the pool when it ends.</summary>
    internal bool IsPooled { get; set; }

    /// <summary>Stops the voice immediately, without a fade.</summary>
    public void Stop() => IsOver = true;

    /// <summary>Fades out and stops. The duration defaults to the preset's.</summary>
    public void FadeOut(float? seconds = null)
    {
        FadeTo(0, seconds ?? Group.Preset.FadeOutSeconds);
        IsFadingOut = true;
        if (!_volume.IsFading || IsPaused)
            Stop();
    }

    /// <summary>Fades out and returns the voice to the pool. No reference to it may be kept, since it will be reused.</summary>
    public void FadeOutAndRelease()
    {
        FadeOut();
        Release();
    }

    /// <summary>
    /// Returns the voice to the pool when it ends, so that frequent sounds leave no garbage. No reference to it may be kept.
    /// </summary>
    public void Release() => IsPooled = true;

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

    /// <summary>
    /// Copies the first channel's upcoming samples, scaled by the volume. A corrupt clip or a finished voice gives silence.
    /// </summary>
    void ReadSamples(Span<float> samples)
    {
        samples.Clear();
        if (!IsPlaying || IsDelayed)
            return;

        // Wait for the decoder, so that whatever the samples drive is deterministic.
        Clip.WaitUntilDecoded();
        var clipSamples = Clip.Samples;
        var scale = Volume / short.MaxValue;
        for (var i = 0; i < samples.Length; i++)
        {
            var sample = Sample + i;
            if (sample >= Clip.Length && !Loops)
                return;

            samples[i] = clipSamples[(int)(sample % Clip.Length) * Clip.Channels] * scale;
        }
    }

    internal void Reset(SoundGroup group, SoundClip clip, in SoundLocation location, float volume, float pitch, float delay)
    {
        (Group, Clip) = (group, clip);
        Bus = group.Bus;
        (Loops, Chains) = (group.Preset.Loops, false);
        (Pitch, LowPass) = (pitch, NO_LOW_PASS);
        IsSpatial = location.IsSpatial && !group.Preset.IsNonSpatial;
        _emitter = location.Transform;
        _follows = location.Follows;
        Position = location.Transform?.Position ?? location.Position;
        _volume = new Fader(volume);
        _delayTicks = (int)MathF.Round(delay * Time.Rate);
        Sample = 0;
        _sampleRemainder = 0;
        _ticksPlayed = 0;
        IsOver = IsPaused = IsFadingOut = IsMusic = IsSynchronized = IsPooled = false;
        CountedBeat = 0;
        (Channel, _spatializer) = (null, default);
    }

    /// <summary>
    /// Drops the reference to the emitter. The pool or a caller may keep a finished voice, and with it the whole scene in memory.
    /// </summary>
    internal void ForgetEmitter() => _emitter = null;

    /// <summary>Goes on with another clip, and loses no time between the two.</summary>
    internal void ContinueWith(SoundClip clip) => (Sample, Clip) = (Sample - Clip.Length, clip);

    internal void AdvanceFade()
    {
        if (IsPlaying && !IsDelayed && _volume.Advance() && IsFadingOut)
            Stop();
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
    }

    void AdvancePlayhead()
    {
        // Carry the remainder in units of 1 / tick rate samples, so that no rounding error accumulates.
        _sampleRemainder += Clip.SampleRate * (double)Pitch;
        var samples = (long)(_sampleRemainder / Time.Rate);
        _sampleRemainder -= samples * (double)Time.Rate;
        Sample += samples;
        if (Sample < Clip.Length)
            return;

        if (Loops)
            Sample %= Clip.Length;
        else if (!Chains)
            (Sample, IsOver) = (Clip.Length, true);
    }

    void FollowEmitter()
    {
        if (_emitter is null)
            return;

        if (!_emitter.IsDestroyed)
        {
            if (_follows)
                Position = _emitter.Position;
        }
        else if (IsEndless && !IsFadingOut)
        {
            // The emitter is destroyed, and nothing else would stop the sound.
            FadeOut();
        }
    }
}

/// <summary>Where a sound plays: at a position, at or attached to a transform, or non-spatially.</summary>
internal readonly record struct SoundLocation(Transform? Transform, Vector3 Position, bool Follows, bool IsSpatial)
{
    public static SoundLocation NonSpatial => default;

    public static SoundLocation At(Vector3 position) => new(null, position, Follows: false, IsSpatial: true);

    public static SoundLocation At(Transform transform) => new(transform, default, Follows: false, IsSpatial: true);

    public static SoundLocation AttachedTo(Transform transform) => new(transform, default, Follows: true, IsSpatial: true);
}
