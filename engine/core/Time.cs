namespace Engine;

/// <summary>
/// The run's clocks. All advance by ticks, never by wall time, so replays are deterministic and a stall of the machine
/// causes no jump in the game.
/// </summary>
public sealed class Time
{
    /// <summary>Ticks per second unless the headset sets another rate: the emulated display's refresh rate.</summary>
    public const float DEFAULT_RATE = 72;

    readonly HashSet<object> _pauseOwners = [];
    float _rate = DEFAULT_RATE;
    float _step = 1 / DEFAULT_RATE;
    float _maxPerFrame = 4 / DEFAULT_RATE;
    float _baseScale = 1;
    float _delta,
        _stepsDue;
    double _now,
        _unscaledNow,
        _loadedAt;
    long _tick;
    bool _inStep;

    static Time Clock => Run.Get<Time>();

    /// <summary>Number of the current tick; the first is 1.</summary>
    public static long Tick => Clock._tick;

    /// <summary>Ticks per second.</summary>
    public static float Rate
    {
        get => Clock._rate;
        set =>
            Clock._rate =
                value > 0 && float.IsFinite(value)
                    ? value
                    : throw new ArgumentOutOfRangeException(nameof(value), value, "A rate is above zero");
    }

    /// <summary>Scaled delta time in seconds, zero while paused. Inside a physics step it is the fixed timestep.</summary>
    public static float Delta => Clock._inStep ? Clock._step : Clock._delta;

    public static float UnscaledDelta => 1 / Clock._rate;

    /// <summary>The fixed physics timestep in seconds. A new value applies from the next tick.</summary>
    public static float Step
    {
        get => Clock._step;
        set =>
            Clock._step =
                value > 0 && float.IsFinite(value)
                    ? value
                    : throw new ArgumentOutOfRangeException(nameof(value), value, "A physics step lasts longer than zero");
    }

    /// <summary>
    /// The most seconds by which a drawn frame takes the game on. Time beyond is dropped: a slow machine slows the game down, instead of
    /// having it jump.
    /// </summary>
    public static float MaxPerFrame
    {
        get => Clock._maxPerFrame;
        set =>
            Clock._maxPerFrame =
                value > 0 && float.IsFinite(value)
                    ? value
                    : throw new ArgumentOutOfRangeException(nameof(value), value, "A frame takes the game on");
    }

    /// <summary>Scaled seconds since the run began.</summary>
    public static float Now => (float)Clock._now;

    /// <summary>Seconds since the run began, ignoring time scale and pauses.</summary>
    public static float UnscaledNow => (float)Clock._unscaledNow;

    /// <summary>Scaled seconds since the last non-additive scene load.</summary>
    public static float SinceLoad => (float)(Clock._now - Clock._loadedAt);

    /// <summary>The effective time scale: <see cref="BaseScale"/>, or 0 while paused.</summary>
    public static float Scale => Clock._pauseOwners.Count > 0 ? 0 : Clock._baseScale;

    /// <summary>The time scale while not paused. A value set during a pause takes effect after it.</summary>
    public static float BaseScale
    {
        get => Clock._baseScale;
        set => Clock._baseScale = Math.Max(0, value);
    }

    /// <summary>Pauses scaled time until the same owner resumes it. Pauses of several owners are independent.</summary>
    public static void Pause(object owner) => Clock._pauseOwners.Add(owner);

    public static void Resume(object owner) => Clock._pauseOwners.Remove(owner);

    internal double PreciseNow => _now;
    internal double PreciseUnscaledNow => _unscaledNow;

    internal int StepsThisTick { get; private set; }

    internal void BeginTick()
    {
        var scale = Scale;
        _tick++;
        _delta = scale / _rate;
        _now += _delta;
        _unscaledNow += 1 / (double)_rate;

        // A whole number of steps per tick, whatever their length: springs count steps, so accumulated time would change
        // their speed. Only slow motion carries a fraction of a step over to the next tick.
        _stepsDue += scale * Math.Max(1, MathF.Round(1 / (_rate * _step)));
        StepsThisTick = (int)(_stepsDue + 0.001f);
        _stepsDue = scale > 0 ? _stepsDue - StepsThisTick : 0;
    }

    internal void BeginStep() => _inStep = true;

    internal void EndStep() => _inStep = false;

    internal void RestartLevelClock() => _loadedAt = _now;
}
