namespace Engine;

/// <summary>
/// A sound under way. Its time is the game's: each tick it moves on by exactly as many samples as a tick lasts, whether somebody
/// listens or not, so a routine may wait for it and ends at the same tick on every machine.
/// </summary>
public sealed class Voice : IWaitable
{
    /// <summary>What <see cref="LowPass"/> says when nothing is taken away.</summary>
    public const float OPEN = 22000;

    Transform? _place;
    bool _follows;
    Fader _volume;
    Vector3 _point;
    double _untilNextSample;
    int _ticksPlayed;
    int _ticksToWait;

    internal Voice(SoundGroup group, SoundClip clip, in SoundPlace place, float volume, float pitch, float delay)
    {
        (Group, Clip) = (group, clip);
        Begin(group, clip, place, volume, pitch, delay);
    }

    public SoundGroup Group { get; private set; }
    public SoundClip Clip { get; private set; }

    /// <summary>The object it was started at or follows; null for a bare point, or once the object is gone.</summary>
    public Transform? Place => _place.Live();

    /// <summary>False for what is heard in the head alone.</summary>
    public bool HasPlace { get; private set; }

    /// <summary>Where it sounds from. It can be moved unless it follows something.</summary>
    public Vector3 Point
    {
        get => _point;
        set => _point = value;
    }

    public float Volume
    {
        get => _volume.Value;
        set => _volume.Set(value);
    }

    /// <summary>1 as recorded, 2 an octave higher and twice as fast, 0 stands still.</summary>
    public float Pitch { get; set => field = Math.Max(0, value); }

    /// <summary>Hertz above which the sound is dull.</summary>
    public float LowPass { get; set; } = OPEN;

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
        get => Sample / (float)Clip.Rate;
        set => JumpTo((long)(value * Clip.Rate));
    }

    /// <summary>Since it started, whatever it jumped over or repeated.</summary>
    public float SecondsPlayed => _ticksPlayed / Time.Rate;

    /// <summary>How loud it is this very moment, 0 to 1, wherever the listener stands. Mouths move by it.</summary>
    public float Level
    {
        get
        {
            Span<float> samples = stackalloc float[128];
            Read(samples);
            var power = 0f;
            foreach (var sample in samples)
                power += sample * sample;

            return MathF.Sqrt(power / samples.Length);
        }
    }

    /// <summary>Which mixing channel it has, while somebody listens.</summary>
    internal Mixer.Channel? Channel { get; set; }

    /// <summary>Grows with every jump, so that the mixer jumps too.</summary>
    internal int Jumps { get; private set; }

    /// <summary>It fades out for good.</summary>
    internal bool IsEnding { get; private set; }

    /// <summary>Its volume is the music's, not that of the effects.</summary>
    internal bool IsMusic { get; set; }

    internal bool IsWaiting => _ticksToWait > 0;

    /// <summary>Nobody has kept it: once it is over it may begin anew as another sound.</summary>
    internal bool IsNobodys { get; set; }

    /// <summary>Ends it at once.</summary>
    public void Stop() => IsOver = true;

    /// <summary>Ends it softly, over its own time unless told otherwise.</summary>
    public void FadeOut(float? seconds = null)
    {
        FadeTo(0, seconds ?? Group.Kind.FadeOut);
        IsEnding = true;
        if (!_volume.IsMoving || IsPaused)
            Stop();
    }

    /// <summary>The same, for the only one who has kept it and now forgets it. It may begin anew as another sound.</summary>
    public void GiveUp()
    {
        FadeOut();
        IsNobodys = true;
    }

    public void FadeTo(float volume, float seconds)
    {
        IsEnding = false;
        _volume.Start(volume, seconds);
    }

    public void Pause() => IsPaused = true;

    public void Resume() => IsPaused = false;

    public void JumpTo(long sample)
    {
        Sample = Math.Clamp(sample, 0, Clip.Length - 1);
        _untilNextSample = 0;
        Jumps++;
    }

    /// <summary>Copies what comes out of it from this moment on. A damaged or finished recording gives silence.</summary>
    public void Read(Span<float> samples, int channel = 0)
    {
        samples.Clear();
        if (!IsPlaying || IsWaiting)
            return;

        // What moves by the samples must move alike in every run, however long they take to decode.
        Clip.WaitUntilDecoded();
        var recorded = Clip.Samples;
        var scale = Volume / short.MaxValue;
        channel = Math.Min(channel, Clip.Channels - 1);
        for (var i = 0; i < samples.Length; i++)
        {
            var sample = Sample + i;
            if (sample >= Clip.Length && !Loops)
                return;

            samples[i] = recorded[(int)(sample % Clip.Length) * Clip.Channels + channel] * scale;
        }
    }

    internal void Begin(SoundGroup group, SoundClip clip, in SoundPlace place, float volume, float pitch, float delay)
    {
        (Group, Clip) = (group, clip);
        Loops = group.Kind.Loops;
        (Pitch, LowPass) = (pitch, OPEN);
        HasPlace = place.IsSomewhere && !group.Kind.IsEverywhere;
        _place = place.Transform;
        _follows = place.Follows;
        _point = place.Transform?.Position ?? place.Point;
        _volume = new Fader(volume);
        _ticksToWait = (int)MathF.Round(delay * Time.Rate);
        (Sample, _untilNextSample, _ticksPlayed) = (0, 0, 0);
        IsOver = IsPaused = IsEnding = IsMusic = IsNobodys = false;
        Channel = null;
    }

    internal void Advance()
    {
        Follow();
        if (IsPaused || IsOver)
            return;

        if (_ticksToWait > 0)
        {
            _ticksToWait--;
            return;
        }

        _ticksPlayed++;
        Move();
        if (_volume.Advance() && IsEnding)
            Stop();
    }

    void Move()
    {
        // Counted in parts of a sample as small as the tick rate, so that nothing is ever rounded away.
        _untilNextSample += Clip.Rate * (double)Pitch;
        var samples = (long)(_untilNextSample / Time.Rate);
        _untilNextSample -= samples * (double)Time.Rate;
        Sample += samples;
        if (Sample < Clip.Length)
            return;

        if (Loops)
            Sample %= Clip.Length;
        else
            (Sample, IsOver) = (Clip.Length, true);
    }

    void Follow()
    {
        if (_place is null)
            return;

        if (!_place.IsDestroyed)
        {
            if (_follows)
                _point = _place.Position;
        }
        else if (Loops && !IsEnding)
        {
            // What made the sound is gone, and nobody else would end it.
            FadeOut();
        }
    }
}

/// <summary>Where a sound is to play.</summary>
internal readonly record struct SoundPlace(Transform? Transform, Vector3 Point, bool Follows, bool IsSomewhere)
{
    public static SoundPlace Everywhere => default;

    public static SoundPlace At(Vector3 point) => new(null, point, Follows: false, IsSomewhere: true);

    public static SoundPlace At(Transform transform) => new(transform, default, Follows: false, IsSomewhere: true);

    public static SoundPlace With(Transform transform) => new(transform, default, Follows: true, IsSomewhere: true);
}
