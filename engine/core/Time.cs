namespace Engine;

/// <summary>
/// The clocks of the run. They all follow the tick, never the machine: a replay sees the same times,
/// and a long pause of the computer is no leap in the game.
/// </summary>
public sealed class Time
{
    /// <summary>The emulated display's rate, and so the ticks of a second, unless a headset says otherwise.</summary>
    public const float DEFAULT_RATE = 72;

    readonly HashSet<object> _pauseOwners = [];
    float _rate = DEFAULT_RATE;
    float _step = 1 / DEFAULT_RATE;
    float _baseScale = 1;
    float _delta, _stepsDue;
    double _now, _unscaledNow, _loadedAt;
    long _tick;
    bool _inStep;

    static Time Clock => Run.Get<Time>();

    /// <summary>Number of the current tick; the first is 1.</summary>
    public static long Tick => Clock._tick;

    /// <summary>Ticks a second.</summary>
    public static float Rate
    {
        get => Clock._rate;
        set => Clock._rate = value > 0 && float.IsFinite(value) ? value : throw new ArgumentOutOfRangeException(nameof(value), value, "A rate is above zero");
    }

    /// <summary>Scaled seconds of this frame; inside a physics step, of that step. Zero while time stands still.</summary>
    public static float Delta => Clock._inStep ? Clock._step : Clock._delta;

    public static float UnscaledDelta => 1 / Clock._rate;

    /// <summary>Seconds of one physics step. A new value counts from the next tick.</summary>
    public static float Step
    {
        get => Clock._step;
        set => Clock._step = value > 0 && float.IsFinite(value) ? value : throw new ArgumentOutOfRangeException(nameof(value), value, "A physics step lasts longer than zero");
    }

    /// <summary>Scaled seconds since the run began.</summary>
    public static float Now => (float)Clock._now;

    /// <summary>Seconds since the run began, also while time stands still.</summary>
    public static float UnscaledNow => (float)Clock._unscaledNow;

    /// <summary>Scaled seconds since the last scene that replaced all others.</summary>
    public static float SinceLoad => (float)(Clock._now - Clock._loadedAt);

    /// <summary>How fast time goes right now: the scale that the game has set, or 0 while anyone holds time.</summary>
    public static float Scale => Clock._pauseOwners.Count > 0 ? 0 : Clock._baseScale;

    /// <summary>The scale that counts while nobody holds time. Setting it under a pause takes effect after it.</summary>
    public static float BaseScale
    {
        get => Clock._baseScale;
        set => Clock._baseScale = Math.Max(0, value);
    }

    /// <summary>Stops time until the same holder releases it. Several may hold it at once without knowing of each other.</summary>
    public static void Pause(object owner) => Clock._pauseOwners.Add(owner);

    public static void Resume(object owner) => Clock._pauseOwners.Remove(owner);

    public static bool IsPausedBy(object owner) => Clock._pauseOwners.Contains(owner);

    internal double PreciseNow => _now;
    internal double PreciseUnscaledNow => _unscaledNow;

    internal int StepsThisTick { get; private set; }

    internal void BeginTick()
    {
        var scale = _pauseOwners.Count > 0 ? 0 : _baseScale;
        _tick++;
        _delta = scale / _rate;
        _now += _delta;
        _unscaledNow += 1 / (double)_rate;

        // A whole number of steps for each tick, whatever their length: springs count steps, and left-over time would change
        // their speed. Only slow motion leaves a part of a step for the next tick.
        _stepsDue += scale * Math.Max(1, MathF.Round(1 / (_rate * _step)));
        StepsThisTick = (int)(_stepsDue + 0.001f);
        _stepsDue = scale > 0 ? _stepsDue - StepsThisTick : 0;
    }

    internal void BeginStep() => _inStep = true;

    internal void EndStep() => _inStep = false;

    internal void RestartLevelClock() => _loadedAt = _now;
}
