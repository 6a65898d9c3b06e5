/// <summary>
/// The receptionist. She plays her game while the player is away, and has a talk for each step of the story when the player comes to
/// the counter. One talk is given for each approach; another that is due waits for the next.
/// </summary>
internal sealed class ReceptionistCharacter : TalkingCharacter
{
    public const string HAS_UNLOCKED_DOZEWELL_KEY = "hasUnlockedDozewell";

    const float TIME_UNTIL_PLAYER_GONE_TOO_LONG = 10; // seconds

    internal required LevelData _TrainingLevelData,
        _CEOOfficeEndingLevel;
    internal required TextTreeData _DozewellMainLevelUnlockTextTreeData,
        _AfterBossFightTextTree,
        _AllZedAvevesFoundTextTree;
    internal required ValueTracker _ValueTracker;
    internal required MacGuffinRoster _MacGuffinRoster;

    /// <summary>For each trophy, the talk that sends the player up to the CEO with it.</summary>
    internal required MacGuffinTextTree[] _MacGuffinTextTrees;

    internal readonly Delegates _Delegates = new();
    internal readonly Listeners _Listeners = new();

    MacGuffinData? _collectedMacGuffin;
    Routine? _entering;
    bool _hasDirectedPlayerToCEO,
        _hasTriedToUnlockLevels;
    int _hasUnlockedDozewellID;

    public enum State
    {
        Default = 0,
        Intro = 1,
    }

    public ReceptionistAnim Anim { get; private set; } = null!;

    public void TurnMonitor() => _Delegates.OnTurnMonitor?.Invoke();

    /// <summary>Announces Dozewell if that is due. The check counts as done unless the receptionist was still talking.</summary>
    public void TryToUnlockLevels() => _hasTriedToUnlockLevels = TryToUnlockDozewellMain();

    /// <summary>Finds the first trophy that has been won but not handed in.</summary>
    public void CheckForCollectedMacGuffins() =>
        _collectedMacGuffin = _MacGuffinRoster.MacGuffinData.FirstOrDefault(static trophy =>
            FindRecordToTurnIn(trophy._associatedLevel) is not null
        );

    protected override void InitAnimReferences() => Anim = (ReceptionistAnim)_Anim;

    protected override void OnCreate()
    {
        base.OnCreate();
        CheckForCollectedMacGuffins();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Hear(_Listeners.OnPlayerInReceptionUpdated, OnPlayerInReceptionUpdated);
    }

    protected override void OnStart()
    {
        base.OnStart();
        if (FindRecordToTurnIn(_TrainingLevelData) is { } training)
        {
            _Delegates.OnPlayerReturnFromTraining?.Invoke();
            training.SetMacGuffinTurnedIn(true);
            SessionManager.instance!.RequestSave();
        }

        _hasUnlockedDozewellID = _ValueTracker.AddValue(HAS_UNLOCKED_DOZEWELL_KEY, false);
    }

    static LevelSaveData? FindRecord(LevelData? level) =>
        level is null ? null : SessionManager.instance?.GetSessionData().GetSaveDataByLevel(level);

    static LevelSaveData? FindRecordToTurnIn(LevelData? level) =>
        FindRecord(level) is { levelCompleted: true, macGuffinTurnedIn: false } record ? record : null;

    void OnPlayerInReceptionUpdated(bool isInReception)
    {
        if (isInReception)
        {
            Restart(ref _entering, OnPlayerEntered());
            return;
        }

        StopRoutine(_entering);
        Anim.SetPlayerAtReception(false);
        Anim.PlayRandomBoredIdle();
        CallLater(PlayerGoneTooLong, TIME_UNTIL_PLAYER_GONE_TOO_LONG);
    }

    void PlayerGoneTooLong() => Anim.SetPlayerGoneLong(true);

    IEnumerator OnPlayerEntered()
    {
        yield return null;
        Anim.SetPlayerAtReception(true);
        CancelCalls(PlayerGoneTooLong);
        Anim.SetPlayerGoneLong(false);
        while (IsTalking())
            yield return null;

        if (!_hasTriedToUnlockLevels)
            TryToUnlockLevels();

        TryToDirectPlayerToCEO();
        TryToTalkAfterBossFight();
        TryToCongratulate();
    }

    /// <returns>False if the talk is due but didn't start.</returns>
    bool TryToUnlockDozewellMain()
    {
        var hasVisitedDozewell = FindRecord(LevelOf(MacGuffinData.MacGuffinType.PuzzleCube)) is not null;
        var hasHandedInKey = FindRecord(LevelOf(MacGuffinData.MacGuffinType.Key)) is { levelCompleted: true, macGuffinTurnedIn: true };
        if (hasVisitedDozewell || !hasHandedInKey || _ValueTracker.GetValue(_hasUnlockedDozewellID) is { boolValue: true })
            return true;

        return TryTalk(_DozewellMainLevelUnlockTextTreeData, () => _ValueTracker.SetValue(_hasUnlockedDozewellID, true));

        LevelData? LevelOf(MacGuffinData.MacGuffinType type) => _MacGuffinRoster.GetMacGuffinOfType(type)._associatedLevel;
    }

    void TryToDirectPlayerToCEO()
    {
        if (_collectedMacGuffin is { } trophy && !_hasDirectedPlayerToCEO)
            _hasDirectedPlayerToCEO = TryTalk(_MacGuffinTextTrees.First(talk => talk.macGuffinType == trophy._type).textTreeData);
    }

    void TryToTalkAfterBossFight()
    {
        if (FindRecordToTurnIn(_CEOOfficeEndingLevel) is { } ending)
            TryTalk(_AfterBossFightTextTree, () => ending.SetMacGuffinTurnedIn(true));
    }

    /// <summary>The hub's own completion flag records that this talk has been heard.</summary>
    void TryToCongratulate()
    {
        if (
            DaycareController.instance?.HasPlayerFoundAllDuvuvs() == true
            && FindRecord(LevelManager.instance?.ActiveLevel) is { levelCompleted: false } hub
        )
            TryTalk(_AllZedAvevesFoundTextTree, () => hub.SetLevelComplete(true));
    }

    /// <param name="noteHeard">Notes that the talk has been given. Whoever quits in its middle hears it again.</param>
    /// <returns>Whether the talk has started.</returns>
    bool TryTalk(TextTreeData tree, Action? noteHeard = null)
    {
        if (IsTalking())
            return false;

        StartRoutine(StopPlayerToTalk(tree, () =>
            {
                noteHeard?.Invoke();
                SessionManager.instance?.RequestSave();
            }));
        return IsTalking();
    }

    internal readonly record struct MacGuffinTextTree(TextTreeData textTreeData, MacGuffinData.MacGuffinType macGuffinType);

    internal sealed class Delegates
    {
        public BasicEventData? OnPlayerReturnFromTraining,
            OnTurnMonitor;
    }

    internal sealed class Listeners
    {
        public BoolEventData? OnPlayerInReceptionUpdated;
    }
}
