/// <summary>
/// Swaps a task's line for the twin that answers the player's try, and back. It works only from when the line has been typed until the
/// task is done: an earlier jump would keep the line from ever being typed, and the task's step would wait for ever.
/// </summary>
internal sealed class TaskTwins : Component
{
    // Seconds.
    const float READING_TIME = 1.5f; // after a line is typed, before a checker's change replaces it
    const float SETTLE_TIME = 0.7f; // that a checker must stay met, since a right move may pass through a wrong state
    const float MIN_TWIN_TIME = 4; // after a short twin with a channel is typed, before the task's line is back

    internal required TextTreeData _tree;

    readonly List<Twin> _twins = [];
    TextTreeController? _controller;
    Twin? _shown;
    bool _isOpen;
    float _typedTime = float.PositiveInfinity;

    TextTreeData.TaskLine Task => _tree.PendingTask!;

    protected override void OnCreate()
    {
        if ((_controller = TextTreeManager.GetController(_tree)) is null)
            return;

        foreach (var line in Task.Twins)
        {
            var jump = Object.Add(new TextTreeControllerLineJump { _TextTreeController = _controller, _lineTokens = [line.Term] });
            _twins.Add(new Twin(this, line, jump));
        }
    }

    protected override void OnEnable()
    {
        Hear(_controller?.OnLineFinishedTyping, OnLineTyped);
        Hear(Task.Finished, Close);
        foreach (var twin in _twins)
            Hear(twin.Line.Tried, twin.Show);
    }

    protected override void OnTick()
    {
        if (!_isOpen)
            return;

        // The last that became met wins, so that a later stage of a try replaces an earlier one.
        var sinceTyped = Time.Now - _typedTime;
        foreach (var twin in _twins)
        {
            twin.MetTime = twin.Line.Applies is { AllConditionsMet: true } ? twin.MetTime + Time.Delta : 0;
            var isMet = twin.MetTime >= SETTLE_TIME;
            if (isMet && (_shown is null ? sinceTyped >= READING_TIME : !twin.WasMet))
                twin.Show();

            twin.WasMet = isMet;
        }

        if (_shown is { WasMet: false } && Time.Now - _typedTime >= StandingTime(_shown))
        {
            (_shown, _typedTime) = (null, float.PositiveInfinity);
            _controller!.JumpToLine(_tree.TextLines[Task.Index].MessageToken);
        }
    }

    void OnLineTyped(int index) => (_isOpen, _typedTime) = (index >= Task.Index && !_tree.ReachedEnd(), Time.Now);

    void Close() => _isOpen = false;

    /// <summary>The seconds that a twin stands once it is typed.</summary>
    float StandingTime(Twin twin) =>
        twin.Line.Applies is null ? Math.Max(MIN_TWIN_TIME, _controller!.GetActiveTextBox()?.ReadingTime ?? 0) : READING_TIME;

    sealed class Twin(TaskTwins owner, TextTreeData.TwinLine line, TextTreeControllerLineJump jump)
    {
        public TextTreeData.TwinLine Line => line;

        public float MetTime { get; set; }

        public bool WasMet { get; set; }

        public void Show()
        {
            if (!owner._isOpen || owner._shown == this)
                return;

            (owner._shown, owner._typedTime) = (this, float.PositiveInfinity);
            jump.JumpToLine();
        }
    }
}
