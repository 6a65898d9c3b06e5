/// <summary>
/// The screen beside a level's gate. It shows a poster, wipes to the player's progress while they stand before it, and welcomes
/// them when they come back from the level.
/// </summary>
internal sealed class LevelProgressScreen : Component
{
    // Seconds.
    const float WELCOME_DURATION = 3.5f,
        APPROACH_DELAY = 0.1f,
        FADE_DURATION = 0.5f,
        DRIFT_DURATION = 8;

    const float DRIFT_X = 40; // canvas units
    const float FADED_SCALE = 0.9f;

    internal required CanvasGroup _welcomeScreen,
        _ambientScreen,
        _singleProgressScreen,
        _doubleProgressScreen;

    /// <summary>Drifts sideways, back and forth.</summary>
    internal required Graphic _backgroundImage;

    /// <summary>The primary level's record decides which picture of progress is shown, if any.</summary>
    internal LevelData? _primaryLevel,
        _altLevel;

    internal required LevelProgressScreenWipe _screenWipe;
    internal required VXTeleportPointData _monitoredPoint;

    VXTeleportPoint? _point;
    Routine? _transitionRoutine;
    bool _showPrimaryProgress,
        _showAltProgress;

    // True from the start of a wipe until its bars begin to leave.
    bool _isCovering;

    public enum State
    {
        Ambient = 0,
        Progress = 1,
        Welcome = 3,
        CEOMessage = 4,
    }

    public State CurrentState { get; private set; }

    /// <param name="delay">Seconds of real time.</param>
    public void ShowProgressScreen(float delay) => StartTransition(WipeTo(State.Progress, delay));

    public void ToggleProgressScreen(bool on) => ToggleState(State.Progress, on);

    public void ToggleWelcomeScreen(bool on) => ToggleState(State.Welcome, on);

    public void ToggleAmbientScreen(bool on) => ToggleState(State.Ambient, on);

    public void ToggleState(State state, bool on) => GetCanvasGroup(state)?.Object.ActiveSelf = on;

    public CanvasGroup? GetCanvasGroup(State state) =>
        state switch
        {
            State.Welcome => _welcomeScreen,
            State.Progress => _showAltProgress ? _doubleProgressScreen : _singleProgressScreen,
            State.Ambient => _ambientScreen,
            _ => null,
        };

    protected override void OnCreate()
    {
        _point = VXTeleportManager.GetPoint(_monitoredPoint);
        var record = _primaryLevel is null ? null : SessionManager.instance?.GetSessionData().GetSaveDataByLevel(_primaryLevel);
        (_showPrimaryProgress, _showAltProgress) = (record is not null, record is { levelCompleted: true });
    }

    protected override void OnEnable()
    {
        Hear(_point?.OnPointEntered, OnPointEntered);
        Hear(_point?.OnPointExited, OnPointExited);
        Tween.LocalX(_backgroundImage.Transform, DRIFT_X, DRIFT_DURATION).Ease(Ease.InOutSine).Loops(Tween.INFINITE, LoopKind.Yoyo);
    }

    protected override void OnStart()
    {
        _singleProgressScreen.Object.ActiveSelf = _doubleProgressScreen.Object.ActiveSelf = false;
        var hasLevel = _primaryLevel is not null || _altLevel is not null;
        var isBack = VXTeleportManager.GetCurrentPoint() == _point && hasLevel == (LevelManager.instance?.PreviousLevel is not null);
        CurrentState = isBack ? State.Welcome : State.Ambient;
        ToggleWelcomeScreen(isBack);
        ToggleAmbientScreen(!isBack);
        if (isBack)
            ShowProgressScreen(WELCOME_DURATION);
    }

    protected override void OnDisable()
    {
        Tween.Kill(_backgroundImage.Transform);
    }

    static void KillTweens(CanvasGroup picture)
    {
        Tween.Kill(picture);
        Tween.Kill(picture.Transform);
    }

    void OnPointEntered()
    {
        // A player who is back before the progress has faded away finds it again too.
        if (CurrentState == State.Ambient || _transitionRoutine is { IsRunning: true })
            ShowProgressScreen(APPROACH_DELAY);
    }

    void OnPointExited() => StartTransition(FadeTo(State.Ambient));

    void StartTransition(IEnumerator transition)
    {
        // The bars of an interrupted wipe would stay over the picture for good.
        Uncover();
        if (_showPrimaryProgress)
            Restart(ref _transitionRoutine, transition);
    }

    IEnumerator WipeTo(State state, float delay)
    {
        yield return VXYielders.WaitForRealSeconds(delay);
        _isCovering = true;
        _screenWipe.Wipe(on: true);
        while (_screenWipe.IsWiping)
            yield return null;

        SwitchTo(state).Alpha = 1;
        Uncover();
        while (_screenWipe.IsWiping)
            yield return null;
    }

    IEnumerator FadeTo(State state)
    {
        var current = GetCanvasGroup(CurrentState)!;
        KillTweens(current);
        Tween.Scale(current.Transform, FADED_SCALE, FADE_DURATION);
        yield return Tween.Alpha(current, 0, FADE_DURATION);

        var next = SwitchTo(state);
        next.Alpha = 0;
        yield return Tween.Alpha(next, 1, FADE_DURATION);
    }

    void Uncover()
    {
        if (_isCovering)
            _screenWipe.Wipe(on: false);

        _isCovering = false;
    }

    CanvasGroup SwitchTo(State state)
    {
        ToggleState(CurrentState, false);
        ToggleState(CurrentState = state, true);
        var picture = GetCanvasGroup(state)!;
        KillTweens(picture);
        picture.Transform.LocalScale = Vector3.One;
        return picture;
    }
}
