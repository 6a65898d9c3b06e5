using Vorlix.Locomotion;

/// <summary>
/// What a solved puzzle leads to: a door opens, a guard walks off. It happens once and stays so, and from then on the player can stand
/// in other places.
/// </summary>
internal abstract class PuzzleCompleteResultBase : StateMachine
{
    internal IReadOnlyList<TeleportPointSettings> _teleportPointsToUpdate = [];
    internal readonly Delegates _Delegates = new();

    protected bool _running;
    protected bool _complete;
    Routine? _resultRoutine;

    public enum State { NotComplete = 0, Complete = 1 }

    public bool IsComplete => _complete;

    /// <summary>Not while it plays, and not again.</summary>
    public void Play()
    {
        if (_complete || _running)
            return;

        _running = true;
        _resultRoutine = StartRoutine(PlayResult());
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
    }

    public override void OverrideInitialState(int stateIndex)
    {
        base.OverrideInitialState(stateIndex);
        RestoreCompletion(stateIndex);
    }

    protected override void OnEnable()
    {
        // Put away while it played, it plays again: nobody solves the puzzle a second time.
        if (_running && _resultRoutine is not { IsRunning: true })
            _resultRoutine = StartRoutine(PlayResult());
    }

    protected override void SetType() => StateMachineType = Type.PuzzleResult;

    /// <summary>Plays the change.</summary>
    protected abstract IEnumerator ResultRoutine();

    /// <summary>Brings everything into its final pose at once. A restored result has to call it by itself.</summary>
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

    public sealed record TeleportPointSettings(VXTeleportPointData _TeleportPoint, VXTeleportPoint.Accessibility _accessibility)
    {
        /// <summary>The live one.</summary>
        public VXTeleportPoint? TeleportPoint => VXTeleportManager.GetPoint(_TeleportPoint);

        public VXTeleportPoint.Accessibility Accessibility => _accessibility;
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnPuzzleComplete;
    }
}
