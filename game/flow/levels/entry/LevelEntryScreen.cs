/// <summary>
/// The screen over a level's scanner. It shows the level's name, and one prompt at a time while the player stands before it.
/// </summary>
internal sealed class LevelEntryScreen : Component
{
    const float RAISED_NAME_HEIGHT = 50; // canvas units
    const float NAME_SECONDS = 0.75f,
        PROMPT_SECONDS = 0.25f;
    const float HIDDEN_PROMPT_SCALE = 0.8f;
    const int COUNTDOWN_SECONDS = 5;
    const float COUNTDOWN_PITCH_STEP = 0.1f;

    /// <summary>The sign with the level's name. It rests at the local origin, and moves up to make room for the prompts.</summary>
    internal required Transform _elevatorNameBlock;

    internal required VXTeleportPointData _scannerPoint;
    internal required CanvasGroup _scanPromptGroup,
        _successGroup,
        _failureGroup;
    internal required CanvasGroup _resetProgressGroup,
        _resetProgressCancelGroup,
        _resetProgressConfirmGroup;
    internal required Label _countdownText;
    internal readonly Listeners _Listeners = new();

    VXTeleportPoint? _point;
    Tween _nameTween;
    Routine? _countdown;

    /// <summary>The prompt that is shown or fading in, if any.</summary>
    public CanvasGroup? Prompt { get; private set; }

    /// <summary>Replaces the current prompt. A builder may pass further prompts of its own, which start with alpha 0.</summary>
    public void Show(CanvasGroup prompt)
    {
        HidePrompt();
        Prompt = prompt;
        Hide(prompt);
        Tween.Alpha(prompt, 1, PROMPT_SECONDS);
        Tween.Scale(prompt.Transform, 1, PROMPT_SECONDS);
        // A long arm reaches the scanner from the next point too, and the name must not cover the answer.
        if (!_nameTween.IsPlaying)
            _elevatorNameBlock.LocalPosition = RAISED_NAME_HEIGHT * Vector3.UnitY;
    }

    protected override void OnCreate() => _point = VXTeleportManager.GetPoint(_scannerPoint);

    protected override void OnEnable()
    {
        Hear(_point?.OnPointEntered, OnPointEntered);
        Hear(_point?.OnPointExited, OnPointExited);
        Hear(_Listeners.OnScanSuccess, OnScanSuccess);
        Hear(_Listeners.OnScanFail, OnScanFail);
        Hear(_Listeners.OnResetStart, OnResetStart);
        Hear(_Listeners.OnResetCanceled, OnResetCanceled);
        Hear(_Listeners.OnResetComplete, OnResetComplete);
    }

    protected override void OnStart()
    {
        CanvasGroup[] prompts =
        [
            _scanPromptGroup,
            _successGroup,
            _failureGroup,
            _resetProgressGroup,
            _resetProgressCancelGroup,
            _resetProgressConfirmGroup,
        ];
        foreach (var prompt in prompts)
            Hide(prompt);

        // The player is put on the starting point before anything listens.
        if (VXTeleportManager.GetCurrentPoint() == _point)
            OnPointEntered();
    }

    static void Hide(CanvasGroup prompt)
    {
        Tween.Kill(prompt);
        Tween.Kill(prompt.Transform);
        prompt.Alpha = 0;
        prompt.Transform.LocalScale = new Vector3(HIDDEN_PROMPT_SCALE);
    }

    void HidePrompt()
    {
        _countdown?.Stop();
        if (Prompt is not null)
            Hide(Prompt);

        Prompt = null;
    }

    void OnPointEntered()
    {
        _nameTween.Kill();
        VXAudioManager.PlaySound3DAtTransform("Reception_ElevatorEntry_Arrive", Transform);
        _nameTween = Tween.LocalHeight(_elevatorNameBlock, RAISED_NAME_HEIGHT, NAME_SECONDS).Ease(Ease.OutSine).OnComplete(AskForScan);
    }

    void AskForScan()
    {
        if (Prompt is not null)
            return;

        VXAudioManager.PlaySound3DAtTransform("Reception_ElevatorEntry_ShowNotification", Transform);
        Show(_scanPromptGroup);
    }

    void OnPointExited()
    {
        _nameTween.Kill();
        HidePrompt();
        _elevatorNameBlock.LocalPosition = Vector3.Zero;
    }

    void OnScanSuccess(LevelData? level) => Show(_successGroup);

    void OnScanFail() => Show(_failureGroup);

    void OnResetStart()
    {
        Show(_resetProgressGroup);
        _countdown = StartRoutine(CountDown());
    }

    void OnResetCanceled() => Show(_resetProgressCancelGroup);

    void OnResetComplete() => Show(_resetProgressConfirmGroup);

    IEnumerator CountDown()
    {
        for (var second = 0; second < COUNTDOWN_SECONDS; second++)
        {
            _countdownText.Content = $"{COUNTDOWN_SECONDS - second}";
            VXAudioManager.PlaySound3DAtTransform(
                "Reception_ElevatorEntry_Scanner_Reset_Beep",
                Transform,
                pitch: 1 + COUNTDOWN_PITCH_STEP * second
            );
            yield return VXYielders.WaitForSeconds(1);
        }
    }

    internal sealed class Listeners
    {
        public LevelDataEventData? OnScanSuccess;
        public BasicEventData? OnScanFail,
            OnResetStart,
            OnResetCanceled,
            OnResetComplete;
    }
}
