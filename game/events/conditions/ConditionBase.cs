/// <summary>
/// One boolean condition of a puzzle. Subclasses listen to their source while enabled and write its raw value to
/// <see cref="IsMet"/>; this class applies inversion and latching. What has happened while a condition was inactive it learns from
/// <see cref="ReadSource"/>.
/// </summary>
internal abstract class ConditionBase : Component
{
    /// <summary>Designer's notes; not used at run time.</summary>
    internal string _notes = "";

    /// <summary>The condition is met when its source is false.</summary>
    internal bool _invert;

    /// <summary>Latches: once met, the condition stays met until it is reset.</summary>
    internal bool _completable;

    /// <summary>The condition starts out met, and is met again after every reset.</summary>
    internal bool _startConditionMet;

    bool _isMet;

    /// <summary>Raised on every write to <see cref="IsMet"/> that the latch lets through, even if the value is unchanged.</summary>
    public VXCallback OnConditionUpdated { get; } = new();

    /// <summary>The getter returns the result after inversion; the setter takes the source's raw value.</summary>
    public bool IsMet
    {
        get => _isMet;
        protected set
        {
            if (_completable && _isMet)
                return;

            _isMet = value ^ _invert;
            OnConditionUpdated.Run();
        }
    }

    /// <summary>An inactive condition stops listening and treats its source as false.</summary>
    public virtual void SetActive(bool active)
    {
        Enabled = active;
        if (!active)
            IsMet = false;
    }

    public void ResetCondition()
    {
        _isMet = false;
        IsMet = _startConditionMet && !_invert;
    }

    protected override void OnCreate()
    {
        if (_startConditionMet)
            IsMet = !_invert;
    }

    /// <summary>Takes up the source's present value. Call it after listening to the source.</summary>
    protected override void OnEnable()
    {
        // While a scene starts, its sources report their first state by themselves.
        if (!Scenes.IsStarting && ReadSource() is { } value && (value ^ _invert) != _isMet)
            IsMet = value;
    }

    /// <summary>The source's present raw value, or null if it can't be asked: a channel tells only that something happens.</summary>
    protected virtual bool? ReadSource() => null;

    /// <summary>Passes the result of a lookup through, and logs a miss. A condition without its source never updates.</summary>
    protected T? Require<T>(T? source, string kind, object? key)
        where T : class
    {
        if (source is null)
            Log.Error($"{this} refers to a missing {kind}: {key}", this);

        return source;
    }
}
