namespace Engine;

/// <summary>The playback state of one clip in a <see cref="ClipPlayer"/>.</summary>
public sealed class ClipPlayback
{
    BoundClip? _bound;
    float _time,
        _weight,
        _targetWeight,
        _fadeDuration;
    bool _justStarted;

    internal ClipPlayback(string name, Clip clip) => (Name, Clip) = (name, clip);

    public string Name { get; }

    public Clip Clip { get; }

    /// <summary>Playback speed: 1 is the authored speed. A negative speed plays in reverse, and starts the clip at its end.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>Seconds from the clip's start. Seeking fires none of the skipped events.</summary>
    public float Time
    {
        get => _time;
        set
        {
            _time = value;
            _justStarted = false;
        }
    }

    public bool IsPlaying { get; private set; }

    internal bool HasEnded => !Clip.Loops && (Speed < 0 ? _time <= 0 : Speed > 0 && _time >= Clip.Length);

    /// <summary>Restarts the clip, fading in over <paramref name="fade"/> seconds.</summary>
    internal void Start(float fade)
    {
        IsPlaying = true;
        _time = Speed < 0 ? Clip.Length : 0;
        _justStarted = true;
        _weight = fade > 0 ? 0 : 1;
        _targetWeight = 1;
        _fadeDuration = fade;
    }

    internal void FadeOut(float seconds)
    {
        (_targetWeight, _fadeDuration) = (0, seconds);
        if (seconds <= 0)
            Stop();
    }

    internal void Stop() => IsPlaying = false;

    internal void Advance(float seconds, ClipEventDispatcher events)
    {
        var (previousTime, justStarted) = (_time, _justStarted);
        _justStarted = false;
        _time += seconds * Speed;
        if (!Clip.Loops)
            _time = Math.Clamp(_time, 0, Clip.Length);

        if (_weight != _targetWeight)
            _weight = Scalars.Towards(_weight, _targetWeight, seconds / _fadeDuration);
        if (_weight == 0 && _targetWeight == 0)
            Stop();

        events.Dispatch(Clip, previousTime, _time, justStarted);
    }

    internal void Bind(Rig rig) => _bound ??= rig.Bind(Clip);

    internal void SampleInto(SkeletonPose pose)
    {
        if (IsPlaying)
            _bound!.SampleInto(pose, Clip.Loops ? Scalars.Wrap(_time, Clip.Length) : _time, _weight);
    }
}
