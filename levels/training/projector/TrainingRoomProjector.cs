/// <summary>
/// The slide projector. With power and its cartridge, each pull of the lever shows the next slide. The pull after the last one shows the
/// first again; switching off then locks the controls and reports the show as complete.
/// </summary>
internal sealed class TrainingRoomProjector : Component
{
    const float HALF_SLIDE_CHANGE_TIME = 0.25f; // seconds
    const float PULLED = 0.05f; // of the lever's travel

    [SoundName]
    const string ON_SOUND = "Training_Lights_On",
        OFF_SOUND = "Training_Lights_Off";

    [SoundName]
    const string LOOP_SOUND = "Training_SlideProjector_Loop",
        ADVANCE_SOUND = "Training_SlideProjector_Advance";

    internal required AnchoredInteractiveObject _Lever;
    internal required PushButton _PowerButton;
    internal required ItemAttachPoint _CartridgeAttachPoint;
    internal LightDef[] _Lights = [];

    /// <summary>Forward is open.</summary>
    internal required TriggeredObjectBase _LensTriggeredObject;

    internal required SpriteRenderer _SpriteRenderer;
    internal required Sprite[] _SlideSprites;
    internal readonly Delegates _Delegates = new();
    internal readonly Listeners _Listeners = new();

    Voice? _projectorLoopSound;
    bool _hasCartridge,
        _powered,
        _isPulled,
        _canChangeSlides = true;

    /// <summary>The number of slides once they have run out.</summary>
    public int CurrentSlideIndex { get; private set; }

    public bool AreSlidesComplete { get; private set; }

    bool HasPicture => _powered && _hasCartridge;

    public void TogglePower(bool on, bool immediately)
    {
        _powered = on;
        Tween.Kill(_SpriteRenderer);
        if (immediately)
        {
            ToggleSpriteRenderer(on);
            _Lights.Toggle(on);
            _LensTriggeredObject.GoToState(on ? TriggeredObjectBase.State.Forward : TriggeredObjectBase.State.Reverse);
            return;
        }

        VXAudioManager.PlaySound3DAtTransform(on ? ON_SOUND : OFF_SOUND);
        SetImageAlpha(on ? 0 : 0.5f);
        if (on)
        {
            _projectorLoopSound?.Stop();
            _projectorLoopSound = VXAudioManager.PlaySound3DAtTransform(LOOP_SOUND, Transform);
            ToggleSpriteRenderer(true);
            FadeProjection(true);
        }
        else
        {
            _projectorLoopSound?.FadeOut(HALF_SLIDE_CHANGE_TIME);
            FadeProjection(false).OnComplete(() => ToggleSpriteRenderer(false));
        }
    }

    /// <summary>A negative index clears the image.</summary>
    public void SetSlide(int index)
    {
        if (AreSlidesComplete)
            return;

        _SpriteRenderer.Object.ActiveSelf = index >= 0;
        if (index < 0)
            return;

        AreSlidesComplete = index >= _SlideSprites.Length;
        (_SpriteRenderer.Sprite, CurrentSlideIndex) = (_SlideSprites[AreSlidesComplete ? 0 : index], index);
    }

    public void SetCanChangeSlides(bool canChange) => _canChangeSlides = canChange;

    public void ToggleSpriteRenderer(bool on) => _SpriteRenderer.Enabled = on;

    public void OnPowerActivated() => TogglePower(true, immediately: false);

    public void OnPowerDeactivated()
    {
        TogglePower(false, immediately: false);
        if (!AreSlidesComplete)
            return;

        _PowerButton.SetCanBeSelected(false);
        _Lever.SetCanBeSelected(false);
        _Delegates.OnSlideShowComplete?.Invoke();
    }

    public void OnRoomLightsToggled() => TogglePower(!_powered, immediately: false);

    public void OnEnableCartridgeAttachPoint() => _CartridgeAttachPoint.Activate();

    public void OnCartridgeAttached() => _hasCartridge = true;

    public void OnLeverMoved(float current, float normalized)
    {
        var wasPulled = _isPulled;
        _isPulled = normalized < PULLED;
        if (_isPulled && !wasPulled && !(HasPicture && _canChangeSlides))
            Hiccup();
        if (!_isPulled || !HasPicture || !_canChangeSlides)
            return;

        // Blocked first: letting go may move the lever once more.
        _canChangeSlides = false;
        _Lever.GetInteractor()?.ForceDeselect();
        _Delegates.OnSlideChanged?.Invoke();
        StartRoutine(ChangeSlidesRoutine());
    }

    protected override void OnCreate()
    {
        _Lights.Init();
        TogglePower(false, immediately: true);
        SetSlide(0);
    }

    protected override void OnEnable()
    {
        Hear(_Lever.OnMove, OnLeverMoved);
        Hear(_PowerButton.OnActivate, OnPowerActivated);
        Hear(_PowerButton.OnDeactivate, OnPowerDeactivated);
        Hear(_Listeners.OnCartridgeAttached, OnCartridgeAttached);
        Hear(_Listeners.OnRoomLightsToggled, OnRoomLightsToggled);
        Hear(_Listeners.OnEnableCartridgeAttachPoint, OnEnableCartridgeAttachPoint);
    }

    /// <summary>Tries for a slide that isn't there.</summary>
    void Hiccup()
    {
        const float HOP = 0.02f; // metres
        const float SECONDS = 0.5f;
        Tween.PunchPosition(Transform, HOP * Vector3.UnitY, SECONDS);
        VXAudioManager.PlaySound3DAtTransform(ADVANCE_SOUND, Transform);
        _Delegates.OnPulledInVain?.Invoke();
    }

    IEnumerator ChangeSlidesRoutine()
    {
        VXAudioManager.PlaySound3DAtTransform(ADVANCE_SOUND, Transform);
        yield return FadeProjection(false);

        SetSlide(CurrentSlideIndex + 1);
        // The power may have gone in mid-change.
        if (_powered)
            yield return FadeProjection(true);

        _canChangeSlides = true;
    }

    /// <summary>Fades the image and the lights, and moves the lens. Returns the image's fade.</summary>
    Tween FadeProjection(bool on)
    {
        _Lights.Fade(on, HALF_SLIDE_CHANGE_TIME);
        if (on)
            _LensTriggeredObject.PlayForward();
        else
            _LensTriggeredObject.PlayReverse();

        Tween.Kill(_SpriteRenderer);
        return Tween
            .Value(_SpriteRenderer.Color.A, on ? 1 : 0, HALF_SLIDE_CHANGE_TIME, SetImageAlpha)
            .Ease(Ease.Linear)
            .Target(_SpriteRenderer);
    }

    void SetImageAlpha(float alpha) => _SpriteRenderer.Color = _SpriteRenderer.Color.WithAlpha(alpha);

    internal sealed class Delegates
    {
        /// <summary>Raised at the pull, a quarter of a second before the index changes.</summary>
        public BasicEventData? OnSlideChanged;

        /// <summary>Raised at a pull that shows no slide: without power, without cartridge, or while the slides may not change.</summary>
        public BasicEventData? OnPulledInVain;

        public BasicEventData? OnSlideShowComplete;
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnCartridgeAttached,
            OnRoomLightsToggled,
            OnEnableCartridgeAttachPoint;
    }
}
