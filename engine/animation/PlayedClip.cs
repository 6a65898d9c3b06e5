namespace Engine;

/// <summary>A clip as one player has it.</summary>
public sealed class PlayedClip
{
    BoundClip? _bound;
    float _time, _weight, _goal, _fade;
    bool _begins;

    internal PlayedClip(string name, Clip clip) => (Name, Clip) = (name, clip);

    public string Name { get; }

    public Clip Clip { get; }

    /// <summary>1 is as fast as the clip was made. Below zero it plays backwards, from its end if it is started so.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>Seconds from the clip's start. Setting it makes none of the calls on the way.</summary>
    public float Time
    {
        get => _time;
        set
        {
            _time = value;
            _begins = false;
        }
    }

    public bool IsPlaying { get; private set; }

    internal bool HasEnded => !Clip.Loops && (Speed < 0 ? _time <= 0 : Speed > 0 && _time >= Clip.Length);

    /// <summary>Starts over, and comes in over so many seconds.</summary>
    internal void Start(float fade)
    {
        IsPlaying = true;
        _time = Speed < 0 ? Clip.Length : 0;
        _begins = true;
        (_weight, _goal, _fade) = (fade > 0 ? 0 : 1, 1, fade);
    }

    internal void FadeOut(float seconds)
    {
        (_goal, _fade) = (0, seconds);
        if (seconds <= 0)
            Stop();
    }

    internal void Stop() => IsPlaying = false;

    internal void Advance(float seconds, ClipCalls calls)
    {
        var (before, begins) = (_time, _begins);
        _begins = false;
        _time += seconds * Speed;
        if (!Clip.Loops)
            _time = Math.Clamp(_time, 0, Clip.Length);

        if (_weight != _goal)
            _weight = Scalars.Towards(_weight, _goal, seconds / _fade);
        if (_weight == 0 && _goal == 0)
            Stop();

        calls.Make(Clip, before, _time, begins);
    }

    internal void Bind(Rig rig) => _bound ??= rig.Bind(Clip);

    internal void AddTo(Posture posture)
    {
        if (IsPlaying)
            _bound!.AddTo(posture, Clip.Loops ? Scalars.Wrap(_time, Clip.Length) : _time, _weight);
    }
}
