using Vorlix;

/// <summary>
/// Whether one thing in the world is as a puzzle wants it. Subclasses listen to their source while they are enabled, and write down its
/// plain answer; whether the opposite is wanted, or once is enough, is settled here.
/// </summary>
internal abstract class ConditionBase : Component
{
    /// <summary>What it is for, from one author to the next.</summary>
    internal string _notes = "";

    /// <summary>It is met by the opposite.</summary>
    internal bool _invert;

    /// <summary>Once met, it stays so until it is reset.</summary>
    internal bool _completable;

    /// <summary>Met from the beginning, and again after every reset.</summary>
    internal bool _startConditionMet;

    bool _isMet;

    /// <summary>Run after every answer, also if it is no news.</summary>
    public VXCallback OnConditionUpdated { get; } = new();

    /// <summary>Read: whether it is met. Written: what the source says.</summary>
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

    /// <summary>Switched off it hears nothing, and counts as if its source said no.</summary>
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
}
