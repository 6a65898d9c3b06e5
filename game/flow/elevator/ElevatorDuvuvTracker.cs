/// <summary>Ends a level whose last hidden creature has been sent off: the operator says the outro, and the lobby is loaded.</summary>
internal sealed class ElevatorDuvuvTracker : Component
{
    internal required TextHintController _hintController;
    internal required LevelData _lobbyLevel;

    /// <summary>Forward once the outro has been heard out, also on later visits to the level.</summary>
    internal required ToggleTriggeredObject _Heard;

    /// <summary>A level without an entry goes on after its last creature.</summary>
    internal IReadOnlyList<OutroDef> _outroDef = [];

    internal readonly Delegates _delegates = new();
    internal readonly Listeners _listeners = new();

    TextTreeController? _activeTextTreeController;

    public void CompleteDuvuvDialogue()
    {
        Log.Info("Duvuv dialogue complete!");
        VXTeleportManager.RemoveLock(this);
        _delegates.DuvuvOutroComplete?.Invoke();
        LevelManager.instance?.LoadLevel(_lobbyLevel);
        Enabled = false;
    }

    public void PlayAreaAudio() => ElevatorManager.ActiveElevator?.CurrentFloor?.Object.Get<FloorAudio>()?.OnAreaArrive();

    protected override void OnEnable()
    {
        Hear(ZedAveveManager.OnAllZedAvevesFoundInCurrentLevel, OnAllFound);
        Hear(LevelRestorer.Restored, OnRestored);
        Hear(_listeners.OnOutroTextComplete, OnTextEnded);
        Hear(_listeners.OnOutroTextCanceled, OnTextEnded);
    }

    /// <summary>In a saved game from before the flag existed, whoever has found all creatures has heard the outro.</summary>
    protected override void OnStart()
    {
        if (ZedAveveManager.AreAllFound && !_Heard.LoadedFromSave)
            _Heard.PlayForward();
    }

    /// <summary>The manager also reports while a finished level is restored, and again with each later change of a creature.</summary>
    void OnAllFound()
    {
        if (!LevelRestorer.IsRestoring)
            PlayOnce();
    }

    /// <summary>Whoever quit after the last creature has yet to hear the outro.</summary>
    void OnRestored()
    {
        if (ZedAveveManager.AreAllFound && _Heard.CurrentStateIndex != (int)TriggeredObjectBase.State.Forward)
            PlayOnce();
    }

    void PlayOnce()
    {
        if (_activeTextTreeController is not null)
            return;

        if (_outroDef.FirstOrDefault(static def => def.levelData == LevelManager.instance?.ActiveLevel) is { } outro)
            StartRoutine(Play(outro));
        else
            Enabled = false;
    }

    IEnumerator Play(OutroDef outro)
    {
        _activeTextTreeController = outro.textTree;
        VXTeleportManager.AddLock(this);
        if (outro.achievementToken != "")
            VXServiceManager.UnlockAchievement(outro.achievementToken);

        _delegates.DisableHintSystemEvent?.Invoke();
        yield return _hintController.StartSpeakerBGAudio();
        outro.textTree.StartTextBox();
    }

    void OnTextEnded()
    {
        if (_activeTextTreeController?.GetActiveTextBox() is null)
            return;

        _hintController.StopSpeakerBGAudio();
        _activeTextTreeController.StopTextBox();
        CompleteDuvuvDialogue();
    }

    internal sealed record OutroDef(LevelData levelData, TextTreeController textTree, string achievementToken = "");

    internal sealed class Delegates
    {
        public BasicEventData? DisableHintSystemEvent,
            DuvuvOutroComplete;
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnOutroTextComplete,
            OnOutroTextCanceled;
    }
}
