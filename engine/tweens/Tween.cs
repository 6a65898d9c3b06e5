namespace Engine;

/// <summary>How a looping tween continues after each loop.</summary>
public enum LoopKind
{
    /// <summary>Starts again from the start value.</summary>
    Restart = 0,

    /// <summary>Alternates direction: two loops go there and back.</summary>
    Yoyo = 1,

    /// <summary>Continues from the end value by the same amount.</summary>
    Incremental = 2,
}

/// <summary>
/// Handle of a tween. A tween starts by itself from the current value and ends exactly on its end value.
/// Configure it right after creating it:
/// <code>Tween.LocalHeight(Transform, 2.4f, 1.5f).Ease(Ease.OutBack).Delay(0.2f).OnComplete(Ring);</code>
/// A routine can yield it. Keep it in a field to query or kill it; a default handle acts as a finished tween.
/// If its target is destroyed, the tween ends without callbacks.
/// </summary>
public readonly partial struct Tween : IWaitable
{
    /// <summary>Loop count that repeats until the tween is killed.</summary>
    public const int INFINITE = -1;

    readonly TweenState? _state;
    readonly int _generation;

    Tween(TweenState state) => (_state, _generation) = (state, state.Generation);

    /// <summary>True until the tween completes or is killed, including during its delay.</summary>
    public bool IsPlaying => State is not null;

    bool IWaitable.IsOver => State is null;

    TweenState? State => _state?.Generation == _generation ? _state : null;

    // ---- settings; apply them before the first tick

    /// <param name="overshoot">Overshoot of Back, or amplitude of Elastic. 0 selects the default.</param>
    public Tween Ease(Ease ease, float overshoot = 0)
    {
        if (State is ValueTween tween)
            (tween.Ease, tween.Overshoot) = (ease, overshoot);

        return this;
    }

    /// <summary>Eases by a custom curve from 0 to 1.</summary>
    public Tween Ease(Curve curve)
    {
        if (State is ValueTween tween)
            tween.Curve = curve;

        return this;
    }

    /// <summary>Treats the tween's duration as a speed: units, metres or degrees per second.</summary>
    public Tween SpeedBased(bool isSpeedBased = true)
    {
        if (State is ValueTween tween)
            tween.IsSpeedBased = isSpeedBased;

        return this;
    }

    public Tween Delay(float seconds)
    {
        if (State is { } state)
            state.Delay = seconds;

        return this;
    }

    /// <summary>Sets the loop count, or <see cref="INFINITE"/>. A sequence supports only Restart.</summary>
    public Tween Loops(int count, LoopKind kind = LoopKind.Restart)
    {
        if (State is { } state)
            state.Loops = count;
        if (State is ValueTween tween)
            tween.LoopKind = kind;

        return this;
    }

    /// <summary>Runs in unscaled time, so the tween continues during a pause.</summary>
    public Tween Unscaled(bool isUnscaled = true)
    {
        if (State is { } state)
            state.Clock = isUnscaled ? TweenClock.Unscaled : TweenClock.Scaled;

        return this;
    }

    /// <summary>Updates in physics steps, for objects that push bodies.</summary>
    public Tween InPhysicsSteps()
    {
        if (State is { } state)
            state.Clock = TweenClock.Steps;

        return this;
    }

    /// <summary>
    /// Plays the next tween after this one, on the same clock. Returns the sequence: further settings apply to all of it.
    /// </summary>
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

    // ---- target and id

    /// <summary>Sets the target used for lookups. The tween ends when the target or the animated object is destroyed.</summary>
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

    // ---- callbacks

    /// <summary>Adds a callback for after the delay, before the first update.</summary>
    public Tween OnStart(Action callback)
    {
        if (State is { } state)
            state.Started += callback;

        return this;
    }

    /// <summary>Adds a callback for after every update of the value.</summary>
    public Tween OnUpdate(Action callback)
    {
        if (State is { } state)
            state.Updated += callback;

        return this;
    }

    /// <summary>Adds a callback for the end of every loop, including the last.</summary>
    public Tween OnLoop(Action callback)
    {
        if (State is { } state)
            state.LoopEnded += callback;

        return this;
    }

    /// <summary>Adds a callback for completion. A killed tween never completes.</summary>
    public Tween OnComplete(Action callback)
    {
        if (State is { } state)
            state.Completed += callback;

        return this;
    }

    // ---- killing and completing

    /// <summary>Stops the tween at its current value, without callbacks. Routines waiting for it resume.</summary>
    public void Kill() => State?.Root.Kill();

    /// <summary>Kills all tweens with this target or id.</summary>
    public static void Kill(object targetOrId) => Run.Get<TweenManager>().Kill(new TweenKey(targetOrId));

    public static void Kill(int id) => Run.Get<TweenManager>().Kill(new TweenKey(null, id));

    /// <summary>Kills all tweens with both this target and this id.</summary>
    public static void Kill(object target, int id) => Run.Get<TweenManager>().Kill(new TweenKey(target, id));

    /// <summary>Kills every tween. Used on a scene change, so that none carries over into the new scene.</summary>
    public static void KillAll() => Run.Get<TweenManager>().Kill(default);

    /// <summary>
    /// Has all tweens with this target or id jump to their end values and complete. One that loops infinitely is killed instead.
    /// </summary>
    public static void Complete(object targetOrId) => Run.Get<TweenManager>().Complete(new TweenKey(targetOrId));

    public static bool IsTweening(object targetOrId) => Run.Get<TweenManager>().IsAny(new TweenKey(targetOrId));
}
