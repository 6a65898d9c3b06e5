/// <summary>One button of <see cref="SimonSays"/>. It flashes and beeps when it is pressed, and when the game shows it.</summary>
internal sealed class SimonSaysButton : Component
{
    [SoundName]
    const string BEEP_SOUND = "SimonSays_Beep";
    const float LIGHT_FADE_TIME = 0.25f; // seconds

    internal required PushButton _PushButton;

    /// <summary>Forward is lit. A flash lasts as long as it takes to play there and back.</summary>
    internal required TriggeredObjectBase _TriggeredObject;

    internal LightDef _Light = new();

    /// <summary>Gives each button a note of its own.</summary>
    internal float _beepPitch = 1;

    int _buttonIndex;
    Routine? _flashRoutine;

    /// <summary>Runs with the button's index in its game.</summary>
    public VXCallback<int> OnButtonPressed { get; } = new();

    public void Init(int buttonIndex) => _buttonIndex = buttonIndex;

    /// <summary>A button that can't be pressed stays down.</summary>
    public void ToggleInteraction(bool selectable)
    {
        _PushButton.SetCanBeSelected(selectable);
        if (selectable)
            _PushButton.Deactivate();
        else
            _PushButton.Activate(null, sendActivationEvent: false);
    }

    /// <summary>Flashes the button, and ends when it is dark again.</summary>
    public IEnumerator FlashButton()
    {
        Restart(ref _flashRoutine, FlashButtonRoutine());
        while (_flashRoutine is { IsRunning: true })
            yield return null;
    }

    protected override void OnCreate()
    {
        _Light.Init();
        _Light.Toggle(false);
    }

    protected override void OnEnable() => Hear(_PushButton.OnActivate, OnButtonActivated);

    void OnButtonActivated()
    {
        Restart(ref _flashRoutine, FlashButtonRoutine());
        OnButtonPressed.Run(_buttonIndex);
    }

    IEnumerator FlashButtonRoutine()
    {
        _TriggeredObject.PlayForward();
        _Light.Fade(fadeIn: true, LIGHT_FADE_TIME, Ease.Linear);
        VXAudioManager.PlaySound3DAtTransform(BEEP_SOUND, Transform, pitch: _beepPitch);
        while (_TriggeredObject.IsPlaying)
            yield return null;

        _TriggeredObject.PlayReverse();
        _Light.Fade(fadeIn: false, LIGHT_FADE_TIME, Ease.Linear);
        while (_TriggeredObject.IsPlaying)
            yield return null;
    }
}
