namespace Engine;

/// <summary>How a tween with several loops goes on after each of them.</summary>
public enum LoopKind
{
    /// <summary>From its start again.</summary>
    Restart = 0,

    /// <summary>Back the way it came: two loops go there and back.</summary>
    Yoyo = 1,

    /// <summary>On from where it is, by the same way again.</summary>
    Incremental = 2,
}

/// <summary>
/// Something on its way: a value, a place, a turn. It sets out by itself, from what it finds when it begins, and ends exactly
/// on its target. How it goes is said right after making it:
/// <code>Tween.LocalHeight(Transform, 2.4f, 1.5f).Ease(Ease.OutBack).After(0.2f).OnComplete(Ring);</code>
/// A routine can wait for it. Keep it in a field to ask about it or to end it; a field that never held one answers as if
/// it were over. What it moves may be destroyed meanwhile: then it ends without a word.
/// </summary>
public readonly partial struct Tween : IWaitable
{
    /// <summary>Loops that go on until somebody kills the tween.</summary>
    public const int INFINITE = -1;

    readonly TweenState? _state;
    readonly int _generation;

    Tween(TweenState state) => (_state, _generation) = (state, state.Generation);

    /// <summary>Until it completed or was killed, its delay included.</summary>
    public bool IsPlaying => State is not null;

    bool IWaitable.IsOver => State is null;

    TweenState? State => _state?.Generation == _generation ? _state : null;

    // ---- how it goes; to be said before its first tick

    /// <param name="overshoot">How far Back goes beyond its end, and how wide Elastic swings. 0 stands for the usual.</param>
    public Tween Ease(Ease ease, float overshoot = 0)
    {
        if (State is ValueTween tween)
            (tween.Ease, tween.Overshoot) = (ease, overshoot);

        return this;
    }

    /// <summary>Shares out its way by a curve from 0 to 1.</summary>
    public Tween Ease(Curve curve)
    {
        if (State is ValueTween tween)
            tween.Curve = curve;

        return this;
    }

    /// <summary>Takes the seconds it was made with for a speed instead: units, metres or degrees a second.</summary>
    public Tween SpeedBased(bool isSpeedBased = true)
    {
        if (State is ValueTween tween)
            tween.IsSpeedBased = isSpeedBased;

        return this;
    }

    /// <summary>Begins later by this many seconds.</summary>
    public Tween Delay(float seconds)
    {
        if (State is { } state)
            state.Delay = seconds;

        return this;
    }

    /// <summary>Plays this often, or <see cref="INFINITE"/>. A sequence can only start over.</summary>
    public Tween Loops(int count, LoopKind kind = LoopKind.Restart)
    {
        if (State is { } state)
            state.Loops = count;
        if (State is ValueTween tween)
            tween.LoopKind = kind;

        return this;
    }

    /// <summary>Goes on while time stands still.</summary>
    public Tween Unscaled(bool isUnscaled = true)
    {
        if (State is { } state)
            state.Clock = isUnscaled ? TweenClock.Unscaled : TweenClock.Scaled;

        return this;
    }

    /// <summary>Moves in physics steps, for what pushes bodies.</summary>
    public Tween InPhysicsSteps()
    {
        if (State is { } state)
            state.Clock = TweenClock.Steps;

        return this;
    }

    /// <summary>The next one begins when this one has ended, and goes by the same clock. What is said after this counts for both together.</summary>
    public Tween Then(Tween next)
    {
        if (State?.Root is not { } first || next.State is not { } second)
            return this;

        if (first is not TweenSequence sequence)
        {
            sequence = Run.Get<TweenManager>().NewSequence();
            sequence.Clock = first.Clock;
            sequence.Add(first);
        }

        sequence.Add(second);
        return new Tween(sequence);
    }

    // ---- by what it is found

    /// <summary>What it is meant for, if that isn't what it moves. It ends with either.</summary>
    public Tween Target(object target)
    {
        if (State is { } state)
            state.Target = target;

        return this;
    }

    public Tween Id(int id)
    {
        if (State is { } state)
            state.IntId = id;

        return this;
    }

    public Tween Id(object id)
    {
        if (State is { } state)
            state.ObjectId = id;

        return this;
    }

    // ---- who hears of it

    /// <summary>After its delay, before the first change.</summary>
    public Tween OnStart(Action callback)
    {
        if (State is { } state)
            state.Started += callback;

        return this;
    }

    /// <summary>After every change.</summary>
    public Tween OnUpdate(Action callback)
    {
        if (State is { } state)
            state.Updated += callback;

        return this;
    }

    /// <summary>At the end of every loop, the last one too.</summary>
    public Tween OnLoop(Action callback)
    {
        if (State is { } state)
            state.LoopEnded += callback;

        return this;
    }

    /// <summary>When it has reached its end. A tween that is killed never completes.</summary>
    public Tween OnComplete(Action callback)
    {
        if (State is { } state)
            state.Completed += callback;

        return this;
    }

    // ---- ending it early

    /// <summary>Ends it where it stands. Nobody is told, but who waits for it goes on.</summary>
    public void Kill() => State?.Root.Kill();

    /// <summary>Sends it to its end at once, where it completes. One without end is only killed.</summary>
    public void Complete()
    {
        if (State is { } state)
            TweenManager.Complete(state.Root);
    }

    /// <summary>Kills all that are meant for this target or have this id.</summary>
    public static void Kill(object targetOrId) => Run.Get<TweenManager>().Kill(new TweenKey(targetOrId));

    public static void Kill(int id) => Run.Get<TweenManager>().Kill(new TweenKey(null, id));

    /// <summary>Kills those that are meant for this target and have this id too.</summary>
    public static void Kill(object target, int id) => Run.Get<TweenManager>().Kill(new TweenKey(target, id));

    /// <summary>For the change of scenes: nothing of the old one may reach into the new.</summary>
    public static void KillAll() => Run.Get<TweenManager>().Kill(default);

    /// <summary>Completes all that are meant for this target or have this id.</summary>
    public static void Complete(object targetOrId) => Run.Get<TweenManager>().Complete(new TweenKey(targetOrId));

    public static bool IsTweening(object targetOrId) => Run.Get<TweenManager>().IsAny(new TweenKey(targetOrId));
}
