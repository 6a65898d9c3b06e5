namespace Engine;

/// <summary>A state as one animator plays it.</summary>
internal sealed class StatePlay
{
    readonly float[] _weights;
    BoundClip[] _clips = [];
    int _heaviest;
    double _before;
    bool _begins;

    public StatePlay(AnimatorState state, Animator animator)
    {
        State = state;
        Length = 1 / state.Rate;
        Behaviours = [.. state.Behaviours.Select(make => Make(make, animator))];
        _weights = new float[state.Clips?.Clips.Length ?? 0];
    }

    public AnimatorState State { get; }

    public StateBehaviour[] Behaviours { get; }

    /// <summary>How often it has been played through.</summary>
    public double Time { get; private set; }

    /// <summary>Seconds of one round. A still pose, or nothing at all, counts as a second.</summary>
    public float Length { get; private set; }

    public StateInfo Info => new(State.Hash, State.NameHash, State.Name, (float)Time, Length, Heaviest?.Loops == true);

    /// <summary>Whose calls and end count.</summary>
    Clip? Heaviest => _clips.Length == 0 ? null : _clips[_heaviest].Clip;

    public static StateBehaviour Make(Func<StateBehaviour> make, Animator animator)
    {
        var behaviour = make();
        behaviour.Animator = animator;
        return behaviour;
    }

    public void Bind(Rig rig) => _clips = [.. (State.Clips?.Clips ?? []).Select(part => rig.Bind(part.Clip))];

    public void Begin(double time, ParameterSet parameters)
    {
        Time = _before = time;
        _begins = true;
        Weigh(parameters);
    }

    /// <summary>Goes on, and makes the calls on the way.</summary>
    public void Advance(float seconds, ParameterSet parameters, ClipCalls calls)
    {
        Weigh(parameters);
        _before = Time;
        Time += seconds / Length;
        if (Heaviest is { } clip)
            calls.Make(clip, _before * clip.Length, Time * clip.Length, _begins);

        _begins = false;
    }

    /// <summary>Whether the last step led past this part of a round; of a clip that doesn't loop, whether it was ever passed.</summary>
    public bool HasPassed(float time)
    {
        const double TOLERANCE = 0.0001;
        if (Heaviest?.Loops != true || time > 1)
            return Time + TOLERANCE >= time;

        return Math.Floor(Time - time + TOLERANCE) > Math.Floor(_before - time + TOLERANCE);
    }

    public void AddTo(Posture posture, float weight)
    {
        for (var i = 0; i < _clips.Length; i++)
        {
            if (_weights[i] > 0)
                _clips[i].AddTo(posture, SecondOf(_clips[i].Clip), weight * _weights[i]);
        }
    }

    public void Drive(ParameterSet parameters, float weight)
    {
        for (var i = 0; i < _clips.Length; i++)
        {
            foreach (var track in _clips[i].Clip.Values)
                parameters.Drive(track.Parameter, track.Curve.At(SecondOf(_clips[i].Clip)), weight * _weights[i]);
        }
    }

    float SecondOf(Clip clip) => (float)(clip.Loops ? Time - Math.Floor(Time) : Math.Clamp(Time, 0, 1)) * clip.Length;

    void Weigh(ParameterSet parameters)
    {
        if (State.Clips is not { } blend)
            return;

        blend.Weigh(new Vector2((float)parameters.Get(blend.X), (float)parameters.Get(blend.Y)), _weights);
        var length = 0f;
        for (var i = 0; i < _weights.Length; i++)
        {
            length += _weights[i] * blend.Clips[i].Clip.Length;
            if (_weights[i] > _weights[_heaviest])
                _heaviest = i;
        }

        Length = (length > 0 ? length : 1) / State.Rate;
    }
}
