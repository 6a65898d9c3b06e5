/// <summary>A clap switch for lights: a character claps them off, and the player's claps count towards switching them on again.</summary>
internal sealed class ClapTracker : Component
{
    internal int _requiredClapCount = 1;
    internal float _maxTimeBetweenClaps = 1; // seconds
    internal bool _startActive;
    internal int _maxActivationCount = -1; // unlimited below 1
    internal readonly Delegates _Delegates = new();
    internal readonly Listeners _Listeners = new();

    /// <summary>
    /// The count and _lastClapTime change only in SetClapCount, while _activationCount only grows,
    /// so the limit holds for the component's whole life.
    /// </summary>
    int _currentClapCount,
        _activationCount;
    float _lastClapTime;
    bool _active,
        _lightsOn = true;

    protected override void OnCreate() => _active = _startActive;

    protected override void OnEnable()
    {
        Hear(PlayerHandSelfActions.OnClap, OnPlayerClapped);
        Hear(_Listeners.OnActivate, OnActivate);
        Hear(_Listeners.OnDeactivate, OnDeactivate);
        Hear(_Listeners.OnActivationToggle, SetActive);
        Hear(_Listeners.OnTrainerClapTwice, OnTrainerClapTwice);
    }

    public void SetActive(bool active) => _active = active;

    public void IncrementClapCount() => SetClapCount(_currentClapCount + 1);

    /// <summary>
    /// Restarts the count at 1, whatever is passed in, once more than _maxTimeBetweenClaps has gone
    /// by since the last counted clap. With two claps required and a gap of 1 s, claps at 10.0 and
    /// 10.6 give 1, then 2, and switch the lights; had the second come at 11.8, it would count as 1
    /// again.
    /// </summary>
    public void SetClapCount(int count)
    {
        // The limit is checked at the next count, not on reaching it, so it also undoes a later
        // SetActive(true).
        if (_maxActivationCount >= 1 && _activationCount >= _maxActivationCount)
            _active = false;

        if (!_active)
            return;

        _currentClapCount = Time.UnscaledNow - _lastClapTime > _maxTimeBetweenClaps ? 1 : count;
        _lastClapTime = Time.UnscaledNow;
        if (_currentClapCount < _requiredClapCount)
            return;

        _currentClapCount = 0;
        _Delegates.OnClap?.Invoke();
        _Delegates.OnPlayerClap?.Invoke();
        _lightsOn = !_lightsOn;
        _activationCount++;
    }

    /// <summary>
    /// Claps are ignored while the lights are on, which is how they start, so a player's clap can
    /// only switch them on. A direct call of SetClapCount can flip them either way.
    /// </summary>
    void OnPlayerClapped()
    {
        // The level can't hear a clap in the options room.
        if (!_lightsOn && Time.Scale > 0)
            IncrementClapCount();
    }

    void OnActivate() => _active = true;

    void OnDeactivate() => _active = false;

    /// <summary>
    /// Bypasses _active, the clap count and the activation limit, and leaves OnPlayerClap silent.
    /// </summary>
    void OnTrainerClapTwice()
    {
        _Delegates.OnClap?.Invoke();
        _lightsOn = !_lightsOn;
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnClap,
            OnPlayerClap;
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnActivate,
            OnDeactivate,
            OnTrainerClapTwice;
        public BoolEventData? OnActivationToggle;
    }
}
