/// <summary>Keeps the cabin shut on the first visit to a level, while the operator introduces it. Then it opens the doors.</summary>
internal sealed class ElevatorIntro : Component
{
    /// <summary>Rings before the intro. Not needed without one.</summary>
    internal TextHintController? _hintController;

    /// <summary>A level without an entry has no intro.</summary>
    internal IReadOnlyList<IntroDef> _introDef = [];

    internal readonly Delegates _delegates = new();
    internal readonly Listeners _listeners = new();

    TextTreeController? _activeTextTreeController;

    /// <summary>
    /// The level's record while the operator introduces the level. It counts as started from the end on, so whoever quits before hears all
    /// of it again.
    /// </summary>
    LevelSaveData? _record;

    /// <summary>Floor music is held back until this is true.</summary>
    public bool HasPlayedIntro { get; private set; }

    /// <summary>Unlocks teleporting and opens the doors.</summary>
    public void CompleteIntro()
    {
        var elevator = ElevatorManager.ActiveElevator!;
        Log.Info("Intro complete!");
        VXTeleportManager.RemoveLock(this);
        elevator.SetDoorsLocked(false);
        HasPlayedIntro = true;
        _record?.levelStarted = true;
        _delegates.EnableHintSystemEvent?.Invoke();
        _delegates.IntroComplete?.Invoke();
        // If the player has already started a trip, the doors open and the music starts on arrival instead.
        if (!elevator.IsMoving)
        {
            PlayAreaAudio();
            StartRoutine(elevator.Doors.Open(instantly: false));
        }

        Enabled = false;
    }

    public void PlayAreaAudio() => ElevatorManager.ActiveElevator?.CurrentFloor?.Object.Get<FloorAudio>()?.OnAreaArrive();

    protected override void OnEnable()
    {
        Hear(_listeners.OnIntroTextComplete, OnTextEnded);
        Hear(_listeners.OnIntroTextCanceled, OnTextEnded);
    }

    protected override void OnStart() => StartRoutine(Play());

    IEnumerator Play()
    {
        do yield return null;
        while (ElevatorManager.ActiveElevator?.CurrentFloor is null);

        VXTeleportManager.AddLock(this);
        // A developer may start anywhere on a floor, and would be locked in there while the operator talks to an empty cabin.
        var isPlayerElsewhere = VXTeleportManager.GetCurrentPoint() is { } point && point != ElevatorManager.ActiveElevator.TeleportPoint;
        _activeTextTreeController = _introDef.FirstOrDefault(static def => def.levelData == LevelManager.instance?.ActiveLevel)?.textTree;
        if (
            isPlayerElsewhere
            || _activeTextTreeController is null
            || SessionManager.instance?.GetSessionData().GetActiveLevelSaveData() is not { levelStarted: false } record
        )
        {
            CompleteIntro();
            yield break;
        }

        var elevator = ElevatorManager.ActiveElevator;
        Log.Info("We're on the first goal!");
        StartRoutine(elevator.Doors.Close(instantly: true));
        elevator.SetDoorsLocked(true);
        Log.Info("Closing the doors!");
        _delegates.DisableHintSystemEvent?.Invoke();
        _record = record;
        yield return _hintController?.StartSpeakerBGAudio();
        _activeTextTreeController.StartTextBox();
    }

    void OnTextEnded()
    {
        if (HasPlayedIntro || _activeTextTreeController?.GetActiveTextBox() is null)
            return;

        _hintController?.StopSpeakerBGAudio();
        _activeTextTreeController.StopTextBox();
        CompleteIntro();
    }

    internal sealed record IntroDef(LevelData levelData, TextTreeController textTree);

    internal sealed class Delegates
    {
        public BasicEventData? DisableHintSystemEvent,
            EnableHintSystemEvent,
            IntroComplete;
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnIntroTextComplete,
            OnIntroTextCanceled;
    }
}
