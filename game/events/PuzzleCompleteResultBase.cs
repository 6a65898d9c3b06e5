/// <summary>
/// The permanent outcome of a solved puzzle, such as a door opening or a guard walking off. It plays once, and on completion
/// updates the accessibility of teleport points.
/// </summary>
internal abstract class PuzzleCompleteResultBase : StateMachine
{
    internal IReadOnlyList<TeleportPointSettings> _teleportPointsToUpdate = [];
    internal readonly Delegates _Delegates = new();

    protected bool _running;
    protected bool _complete;
    Routine? _resultRoutine;

    public enum State
    {
        NotComplete = 0,
        Complete = 1,
    }

    public bool IsComplete => _complete;

    /// <summary>Starts the result. Ignored while it is playing or once it is complete.</summary>
    public void Play()
    {
        if (_complete || _running)
            return;

        _running = true;
        StartOnce(ref _resultRoutine, PlayResult());
    }

    public virtual void SetComplete(bool val)
    {
        if (val == _complete)
            return;

        _running = false;
        _complete = val;
        SetState((int)(val ? State.Complete : State.NotComplete));
        if (!val)
            return;

        _Delegates.OnPuzzleComplete?.Invoke();
        foreach (var settings in _teleportPointsToUpdate)
            ApplyAccessibility(settings);
    }

    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState(stateIndex);
        RestoreCompletion(stateIndex);
        if (!_complete)
            return;

        // Or the points' own starts for the level would replace what the player has reached.
        foreach (var settings in _teleportPointsToUpdate)
            settings.TeleportPoint?.LoadedFromSave = true;
    }

    public override void OverrideInitialState(int stateIndex)
    {
        base.OverrideInitialState(stateIndex);
        RestoreCompletion(stateIndex);
    }

    protected override void OnEnable()
    {
        // Restart a result that was disabled mid-play: the puzzle won't be solved a second time.
        if (_running)
            StartOnce(ref _resultRoutine, PlayResult());
    }

    protected override void SetType() => StateMachineType = Type.PuzzleResult;

    /// <summary>Animates the result.</summary>
    protected abstract IEnumerator ResultRoutine();

    /// <summary>Snaps everything to its final pose. Not called on load: a subclass that is restored must call it itself.</summary>
    protected abstract void FinalResultState();

    IEnumerator PlayResult()
    {
        yield return ResultRoutine();
        SetComplete(true);
        FinalResultState();
    }

    void RestoreCompletion(int stateIndex)
    {
        if (stateIndex == (int)State.Complete)
            SetComplete(true);
    }

    void ApplyAccessibility(TeleportPointSettings settings)
    {
        if (settings.TeleportPoint is { } point)
            point.SetPointAccessibility(settings.Accessibility);
        else
            Log.Error($"{this} refers to a missing teleport point: {settings._TeleportPoint}", this);
    }

    public sealed record TeleportPointSettings(
        [property: Opens] VXTeleportPointData _TeleportPoint,
        VXTeleportPoint.Accessibility _accessibility
    )
    {
        /// <summary>The teleport point in the loaded scene, or null.</summary>
        public VXTeleportPoint? TeleportPoint => VXTeleportManager.GetPoint(_TeleportPoint);

        public VXTeleportPoint.Accessibility Accessibility => _accessibility;
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnPuzzleComplete;
    }
}
