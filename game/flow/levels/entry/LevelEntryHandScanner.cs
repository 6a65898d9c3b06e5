/// <summary>
/// Chooses its level when a hand rests on the glass, once it has been unlocked. A longer scan on an optional second glass resets
/// the level's progress.
/// </summary>
internal sealed class LevelEntryHandScanner : StateMachine
{
    const float RESET_DURATION_FACTOR = 5;
    const float REFUSAL_SECONDS = 1;

    // Settle locations of the reset slider.
    const int RESET_HIDDEN = 0,
        RESET_SHOWN = 1;

    internal required LevelData _LevelData;
    internal required ConditionChecker _HandChecker;
    internal required Renderer _ScannerSurface;
    internal ConditionChecker? _ResetHandChecker;
    internal Renderer? _ResetScannerSurface;
    internal AnchoredSlider? _ResetSlider;
    internal float _scanDuration = 1; // seconds
    internal Colors _colors = new();
    internal readonly Delegates _Delegates = new();
    internal readonly Listeners _Listeners = new();

    HandScan? _scan,
        _resetScan;

    /// <summary>
    /// The values serve as state indices: SetState receives them as int, and IsAvailable compares
    /// them with CurrentStateIndex.
    /// </summary>
    public enum State
    {
        Locked = 0,
        Available = 1,
    }

    bool IsAvailable => CurrentStateIndex == (int)State.Available;

    Color IdleColor => IsAvailable ? _colors.active : _colors.inactive;

    public override void SetState(int stateIndex)
    {
        // The base call goes first because IdleColor depends on CurrentStateIndex. Both scans are
        // null until OnCreate builds them; ShowIdle then paints the main glass.
        base.SetState(stateIndex);
        _scan?.SetColor(IdleColor);
        _resetScan?.SetColor(IdleColor);
    }

    /// <summary>
    /// Also false without a session or a save record, since the pattern doesn't match null.
    /// </summary>
    public bool HasProgressInLevel() => SessionManager.instance?.GetSessionData().GetSaveDataByLevel(_LevelData) is { levelStarted: true };

    /// <summary>Clears the outcome of the last scan from the glass.</summary>
    public void ShowIdle()
    {
        // Drops the call that Refuse scheduled. A scan starts with ShowIdle, so a hand that
        // returns 0.4 s after a refusal would otherwise see its progress and colour reset 0.6 s
        // into the new scan.
        CancelCalls(ShowIdle);
        _scan?.SetColor(IdleColor);
        _scan?.SetProgress(0);
    }

    protected override void SetType() => StateMachineType = Type.Generic;

    protected override void OnCreate()
    {
        base.OnCreate();
        _scan = new HandScan(this, _HandChecker, _ScannerSurface, _scanDuration)
        {
            Started = ShowIdle,
            Completed = OnScanned,
            Canceled = ShowIdle,
        };
        ShowIdle();
        // The reset needs both parts. Without them _resetScan stays null, and the calls made
        // through ?. do nothing.
        if (_ResetHandChecker is null || _ResetScannerSurface is null)
            return;

        // With the default duration the hand must stay for 1 * 5 = 5 seconds. Each scan gets its
        // duration by value here, so a later change to _scanDuration reaches neither.
        _resetScan = new HandScan(this, _ResetHandChecker, _ResetScannerSurface, _scanDuration * RESET_DURATION_FACTOR)
        {
            Started = () => _Delegates.OnResetStart?.Invoke(),
            Completed = ResetLevel,
            Canceled = OnResetCanceled,
        };
    }

    protected override void OnEnable()
    {
        _scan?.Listen(true);
        _resetScan?.Listen(true);
        Hear(_Listeners.OnUnlockScanner, Unlock);
        Hear(_Listeners.ResetSliderSettle, OnResetSliderSettled);
        Hear(_Listeners.EnableReset, EnableReset);
        Hear(_Listeners.DisableReset, DisableReset);
    }

    protected override void OnDisable()
    {
        // This also stops a running scan and fades its sound, without calling Completed or
        // Canceled.
        _scan?.Listen(false);
        _resetScan?.Listen(false);
    }

    void Unlock()
    {
        SetState((int)State.Available);
        SessionManager.instance?.RequestSave();
    }

    void OnScanned()
    {
        // The lock outranks the missing scene: a locked scanner raises OnAccessDenied even if its
        // level has no scene, and only an unlocked one raises OnLevelClosed.
        if (!IsAvailable || !_LevelData.IsBuilt)
        {
            Refuse(IsAvailable ? _Delegates.OnLevelClosed : _Delegates.OnAccessDenied);
            return;
        }

        _scan!.PlaySound("HandScanner_Complete");
        // No return to idle is scheduled here, unlike in Refuse, so the colour and the full
        // progress outlast the hand until the next scan starts.
        _scan.SetColor(_colors.success);
        _Delegates.OnLevelChosen?.Invoke(_LevelData);
    }

    void Refuse(BasicEventData? reason)
    {
        _scan!.SetColor(_colors.fail);
        reason?.Invoke();
        _scan.PlaySound("HandScanner_Error");
        CallLater(ShowIdle, REFUSAL_SECONDS);
    }

    // ---- resetting the level

    void OnResetSliderSettled(int location)
    {
        // At location 1, OnShowReset is raised only if the level has been started; otherwise
        // nothing is raised. Other locations, such as 0, raise OnHideReset whatever the progress.
        if (location != RESET_SHOWN)
            _Delegates.OnHideReset?.Invoke();
        else if (HasProgressInLevel())
            _Delegates.OnShowReset?.Invoke();
    }

    void EnableReset()
    {
        // A completed scan leaves the progress at 1, so it is cleared before the checker is
        // activated again.
        _resetScan?.SetProgress(0);
        _ResetHandChecker?.SetActive(true);
    }

    void DisableReset() => _ResetHandChecker?.SetActive(false);

    void ResetLevel()
    {
        _ResetSlider?.SettleIntoLockLocation(RESET_HIDDEN, instantly: false, speedMultiplier: 1);
        // Clearing comes before the save request and OnResetComplete, so that both follow the
        // changed record.
        SessionManager.instance?.GetSessionData().ClearSaveDataForLevel(_LevelData, carryOverLevelCompletionValues: true);
        SessionManager.instance?.RequestSave();
        _Delegates.OnResetComplete?.Invoke();
        _resetScan!.PlaySound("HandScanner_Complete");
    }

    void OnResetCanceled()
    {
        // HandScan has already put the progress back to 0 before this callback, so only the colour
        // is restored.
        _resetScan!.SetColor(IdleColor);
        _Delegates.OnResetCanceled?.Invoke();
        _resetScan.PlaySound("HandScanner_Error");
    }

    /// <summary>Emission colours of the glass.</summary>
    internal sealed class Colors
    {
        public Color inactive = Color.Hex("#1A1526"),
            active = Color.Hex("#1F5F78"),
            success = Color.Hex("#2FB36A"),
            fail = Color.Hex("#D8344F");
    }

    internal sealed class Delegates
    {
        public LevelDataEventData? OnLevelChosen;
        public BasicEventData? OnAccessDenied,
            OnShowReset,
            OnHideReset,
            OnResetStart,
            OnResetComplete,
            OnResetCanceled;

        /// <summary>Raised in place of <see cref="OnLevelChosen"/> while the level has no scene.</summary>
        public BasicEventData? OnLevelClosed;
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnUnlockScanner,
            EnableReset,
            DisableReset;

        /// <summary>The reset slider's settle location.</summary>
        public IntEventData? ResetSliderSettle;
    }
}
