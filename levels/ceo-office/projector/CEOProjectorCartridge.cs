/// <summary>The projector's drum. Popcorn falls in while its lid is open; any at all makes the projector show popcorn.</summary>
internal sealed class CEOProjectorCartridge : StateMachine
{
    /// <summary>On the drum itself. It moves the lid.</summary>
    internal required PushButtonAdvanced _Button;

    internal required TriggeredObjectBase _Door;
    internal required AttachableItem _AttachableItem;

    /// <summary>Its size is the number of pieces.</summary>
    internal required FillableProperty _FillableProp;

    /// <summary>They show one after the other.</summary>
    internal required IReadOnlyList<MeshRenderer> _PopcornPieces;

    bool _isOpen;
    /// <summary>
    /// Starts at -1 so that a first count of 0 does not pass for a repeat and really hides the
    /// pieces.
    /// </summary>
    int _currentPopcornCount = -1,
        _cachedTotalPopcornCount;

    public enum State
    {
        Empty = 0,
        Full = 1,
    }

    public bool IsOpen => _isOpen;

    public bool HasPopcorn => (State)CurrentStateIndex == State.Full;

    public override void SetState(int stateIndex)
    {
        base.SetState(stateIndex);
        if (HasPopcorn)
            return;

        // A count of 0 never calls SetState, so this does not loop. In the other direction, a
        // count above 0 sets Full, which returns before this line.
        SetCurrentPopcornCount(0);
        _FillableProp.OverrideCurrentFillAmount(0);
    }

    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState(stateIndex);
        if (!HasPopcorn)
            return;

        // The state does not tell how many pieces had fallen in, so a drum restored as full gets
        // all of them.
        SetCurrentPopcornCount(_PopcornPieces.Count);
        _FillableProp.OverrideCurrentFillAmount(_PopcornPieces.Count);
    }

    public void ToggleDoorOpen(bool open, bool instantly)
    {
        if (_isOpen == open)
            return;

        _isOpen = open;
        // The drum takes popcorn only while the lid is open.
        _FillableProp.SetActive(open);
        if (instantly)
            _Door.GoToState(open ? TriggeredObjectBase.State.Forward : TriggeredObjectBase.State.Reverse);
        else if (open)
            _Door.PlayForward();
        else
            _Door.PlayReverse();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _cachedTotalPopcornCount = _PopcornPieces.Count;
    }

    protected override void OnEnable()
    {
        Hear(_Button.OnActivate, ToggleDoor);
        Hear(_AttachableItem.OnAttached, CloseDoorAtOnce);
        Hear(_FillableProp.OnFillUpdated, OnFillUpdated);
    }

    protected override void SetType() => StateMachineType = Type.Item;

    void ToggleDoor() => ToggleDoorOpen(!_isOpen, instantly: false);

    void CloseDoorAtOnce() => ToggleDoorOpen(false, instantly: true);

    /// <summary>
    /// Only whole pieces count: an amount of 0.9 still shows none and 2.9 shows two.
    /// </summary>
    void OnFillUpdated(float amount, float normalizedAmount) => SetCurrentPopcornCount((int)MathF.Floor(amount));

    void SetCurrentPopcornCount(int count)
    {
        // A count above the total is dropped and not clamped, so the pieces stay as they were.
        // Repeats stop here too, which spares setting the state on each fill update.
        if (count > _cachedTotalPopcornCount || count == _currentPopcornCount)
            return;

        _currentPopcornCount = count;
        // A count of 3 shows the pieces 0, 1 and 2 and hides the rest.
        for (var i = 0; i < _cachedTotalPopcornCount; i++)
            _PopcornPieces[i].Enabled = i < count;

        // The first piece is enough for Full, which the projector reads through HasPopcorn. A
        // count of 0 leaves the state alone.
        if (count > 0)
            SetState((int)State.Full);
    }
}
