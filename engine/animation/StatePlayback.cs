namespace Engine;

/// <summary>One animator's runtime data for a state: its time, blend weights and behaviours.</summary>
internal sealed class StatePlayback
{
    readonly float[] _weights;
    BoundClip[] _clips = [];
    int _dominantIndex;
    double _previousTime;
    bool _justStarted;

    public StatePlayback(AnimatorState state, Animator animator)
    {
        State = state;
        Length = 1 / state.Rate;
        Behaviours = [.. state.BehaviourFactories.Select(factory => CreateBehaviour(factory, animator))];
        _weights = new float[state.Motion?.Clips.Length ?? 0];
    }

    public AnimatorState State { get; }

    public StateBehaviour[] Behaviours { get; }

    /// <summary>Loops played so far: 1.5 is the middle of the second.</summary>
    public double NormalizedTime { get; private set; }

    /// <summary>Duration of one loop in seconds. A static pose or an empty state counts as one second.</summary>
    public float Length { get; private set; }

    public StateInfo Info => new(State.Hash, State.NameHash, State.Name, (float)NormalizedTime, Length);

    /// <summary>The clip with the highest weight. Only its events and its looping count.</summary>
    Clip? DominantClip => _clips.Length == 0 ? null : _clips[_dominantIndex].Clip;

    public static StateBehaviour CreateBehaviour(Func<StateBehaviour> factory, Animator animator)
    {
        var behaviour = factory();
        behaviour.Animator = animator;
        return behaviour;
    }

    public void Bind(Rig rig) => _clips = [.. (State.Motion?.Clips ?? []).Select(part => rig.Bind(part.Clip))];

    public void Begin(ParameterSet parameters)
    {
        NormalizedTime = _previousTime = 0;
        _justStarted = true;
        UpdateWeights(parameters);
    }

    /// <summary>Advances the time and dispatches the events passed.</summary>
    public void Advance(float seconds, ParameterSet parameters, ClipEventDispatcher events)
    {
        UpdateWeights(parameters);
        _previousTime = NormalizedTime;
        NormalizedTime += seconds / Length;
        if (DominantClip is { } clip)
            events.Dispatch(clip, _previousTime * clip.Length, NormalizedTime * clip.Length, _justStarted);

        _justStarted = false;
    }

    /// <summary>
    /// Whether the last step crossed this normalized time in a loop; without looping, or above 1, whether it has been reached.
    /// </summary>
    public bool HasPassed(float time)
    {
        const double TOLERANCE = 0.0001;
        if (DominantClip?.Loops != true || time > 1)
            return NormalizedTime + TOLERANCE >= time;

        return Math.Floor(NormalizedTime - time + TOLERANCE) > Math.Floor(_previousTime - time + TOLERANCE);
    }

    public void SampleInto(SkeletonPose pose, float weight)
    {
        for (var i = 0; i < _clips.Length; i++)
        {
            if (_weights[i] > 0)
                _clips[i].SampleInto(pose, ClipTime(_clips[i].Clip), weight * _weights[i]);
        }
    }

    public void DriveParameters(ParameterSet parameters, float weight)
    {
        for (var i = 0; i < _clips.Length; i++)
        {
            foreach (var track in _clips[i].Clip.ParameterTracks)
                parameters.Drive(track.Parameter, track.Curve.Evaluate(ClipTime(_clips[i].Clip)), weight * _weights[i]);
        }
    }

    float ClipTime(Clip clip) =>
        (float)(clip.Loops ? NormalizedTime - Math.Floor(NormalizedTime) : Math.Clamp(NormalizedTime, 0, 1)) * clip.Length;

    void UpdateWeights(ParameterSet parameters)
    {
        if (State.Motion is not { } blend)
            return;

        blend.ComputeWeights(new Vector2((float)parameters.Get(blend.X), (float)parameters.Get(blend.Y)), _weights);
        var length = 0f;
        for (var i = 0; i < _weights.Length; i++)
        {
            length += _weights[i] * blend.Clips[i].Clip.Length;
            if (_weights[i] > _weights[_dominantIndex])
                _dominantIndex = i;
        }

        Length = (length > 0 ? length : 1) / State.Rate;
    }
}
