/// <summary>
/// A pooled speech bubble. It shows, types and voices one line at a time, and tells its controller when the player moves on.
/// </summary>
internal sealed class TextBox : Component
{
    public const float CANVAS_SCALE = 0.01f; // metres a canvas unit

    const float SCALE_TIME = 0.25f; // seconds
    const string DEFAULT_EFFECT = "<wiggle>";

    internal required TextBoxIcon _thumbsUpIcon,
        _thumbsDownIcon,
        _continueIcon;
    internal required Transform _iconOffsetTransform,
        _tutorialAnchorTransform;
    internal required Label _text;
    internal required Caption _caption;
    internal required UnfinishedQuestion _question;
    internal required Image _textBubble;
    internal required Canvas _canvas;
    internal required Typewriter _textPlayer;
    internal required TextBoxSizer _sizer;
    internal required TextBoxLine _textBoxLine;
    internal required FontLocalizer _localizer;
    internal required BabbleVoice _voice;

    readonly BubbleFraming _framing = new();
    TextBoxControllerBase? _controller;
    Routine? _lineRoutine,
        _autoAdvanceRoutine;
    MessageType _currentType;
    float _autoAdvanceTime;

    /// <summary>From 0, closed, to 1.</summary>
    float _openness;

    bool _isShowing,
        _isAside;

    public enum MessageType
    {
        /// <summary>The player continues it.</summary>
        Default = 0,

        /// <summary>Only the controller continues it.</summary>
        Unskippable = 1,

        /// <summary>Only a thumb answers it.</summary>
        YesOrNo = 2,

        /// <summary>It moves on by itself.</summary>
        AutoAdvance = 3,

        /// <summary>Not shown: it closes the bubble.</summary>
        AnimationBreak = 10,
    }

    public enum AnimationEffect
    {
        Default = 0,
    }

    public TextBoxSkinData Skin
    {
        get => field ?? TextBoxManager.GetDefaultSkin();
        private set;
    }

    public Transform TutorialAnchorTransform => _tutorialAnchorTransform;

    /// <summary>The line that is shown, with its markup but without the default effect. Empty while none is.</summary>
    public string Text { get; private set; } = "";

    /// <summary>Seconds that a slow reader needs for the line that is shown, counted from when all of it is there.</summary>
    public float ReadingTime => Skin.ReadingTime * _text.Block.Length;

    /// <summary>From a stop until the bubble is given back. It takes no lines and no input meanwhile.</summary>
    public bool IsClosing
    {
        get => _caption.IsClosing;
        private set => _caption.IsClosing = value;
    }

    /// <summary>Where the tail leads. Null for a voice that comes from nowhere in particular.</summary>
    public Transform? Mouth => _textBoxLine.Source;

    float FullScale => CANVAS_SCALE * _textBoxLine.Scale;

    public bool IsShowing() => _isShowing;

    public bool IsControlled() => _controller is not null;

    public bool IsTyping() => _textPlayer.IsTyping;

    public bool IsPlayingVO() => _voice.IsPlaying;

    /// <inheritdoc cref="BabbleVoice.Amplitude"/>
    public float GetVoiceAmplitude() => _voice.Amplitude;

    public void SetSkin(TextBoxSkinData skin)
    {
        (Skin, _autoAdvanceTime) = (skin, skin.AutoAdvanceDuration);
        _textBoxLine.Scale = skin.MaxScale;
        _textBubble.Color = skin.BackgroundColor;
        _text.Color = skin.FontColor;
        _text.FontSize = skin.FontSize;
        _caption.Background = skin.BackgroundColor;
        _sizer.MaxSize = new Vector2(skin.MaxWidth, skin.MaxHeight);
        _iconOffsetTransform.LocalScale = new Vector3(skin.ButtonScale);
        _textPlayer.WaitNormal = skin.TypeTimeNormal;
        _textPlayer.WaitMiddle = skin.TypeTimeMiddle;
        _textPlayer.WaitLong = skin.TypeTimeLong;
        _textPlayer.EffectIntensity = skin.EffectIntensityMultiplier;
        _localizer.SetFont(skin.Font);
    }

    public void SetController(TextBoxControllerBase controller, TextBoxLine.AnchorPosition anchor, Transform? lineSource)
    {
        (_controller, _caption.Speaker) = (controller, lineSource);
        if (lineSource is null)
            return;

        SetLineAnchor(anchor);
        SetLineSource(lineSource);
    }

    public void SetLineSource(Transform source)
    {
        _textBoxLine.SetLineTransform(source, Skin.BackgroundColor);
        _caption.Speaker = source;
        _caption.HeadHeight = _textBoxLine.Head is { } head ? head.Top.Y - source.Position.Y : TextBoxLine.MOUTH_GAP;
    }

    public void SetLineAnchor(TextBoxLine.AnchorPosition anchor) => _textBoxLine.UpdateAnchorPosition(anchor);

    /// <summary>How the line that is shown is advanced.</summary>
    public MessageType Type => _currentType;

    public void SetText(string? text, MessageType messageType)
    {
        if (IsClosing)
            return;

        if (messageType == MessageType.AnimationBreak)
        {
            if (_isShowing || _textBoxLine.LineIsShowing())
                HideBox();

            return;
        }

        if (string.IsNullOrEmpty(text))
            Log.Error("String sent to the text box was null or empty!", _controller);

        _currentType = messageType;
        _question.Enabled = messageType == MessageType.YesOrNo;
        _lineRoutine?.Stop();
        if (_textBoxLine.IsValid() && !_textBoxLine.LineIsShowing())
            _lineRoutine = StartRoutine(ShowLineThenText(text ?? ""));
        else
            ShowText(text ?? "");
    }

    /// <summary>Puts the current line into other words. If it is still being typed, that begins again.</summary>
    public void ReplaceText(string text)
    {
        if (IsClosing || text == Text)
            return;

        if (!_isShowing)
        {
            SetText(text, _currentType);
            return;
        }

        Text = text;
        _localizer.UpdateFont();
        if (IsTyping())
            _textPlayer.Type(DEFAULT_EFFECT + text);
        else
            _text.Content = DEFAULT_EFFECT + text;

        _sizer.Refresh(animate: false);
    }

    public void ForceQuit()
    {
        Log.Info("Force quit called on TextBox!");
        HideBox();
    }

    /// <summary>Moves on from any line but a question.</summary>
    public bool OnTextContinue()
    {
        CancelAutoAdvance();
        if (_currentType == MessageType.YesOrNo || IsClosing)
            return false;

        Advance(yes: false);
        return true;
    }

    public void ChooseContinue() => Advance(yes: false);

    public void ChooseYesOrNo(bool yes) => Advance(yes);

    /// <summary>Puts a line that waits for the player out of sight, or back. A new line comes back by itself.</summary>
    public void SetAside(bool isAside)
    {
        if (isAside == _isAside || !_isShowing || IsClosing || (isAside && (IsTyping() || _currentType == MessageType.AutoAdvance)))
            return;

        _isAside = isAside;
        OpenTo(isAside ? 0 : 1, SCALE_TIME);
        if (isAside)
        {
            HideIcons();
            _caption.Enabled = false;
            _textBoxLine.HideLine();
        }
        else
        {
            ShowIcons();
            _caption.BringToFront();
            if (_textBoxLine.IsValid())
                _textBoxLine.ShowLine();
        }
    }

    public void CancelAutoAdvance() => _autoAdvanceRoutine?.Stop();

    /// <summary>Sets the least time that a line stands, until the next skin is set.</summary>
    public void OverrideAutoAdvanceTime(float seconds) => _autoAdvanceTime = seconds;

    /// <summary>Puts the bubble out of sight at once and forgets its controller. For the pool.</summary>
    public void Release()
    {
        _controller = null;
        StopRoutines();
        Tween.Kill(this);
        _voice.Stop();
        _textPlayer.Stop();
        _framing.Reset();
        HideIcons();
        _caption.Enabled = false;
        _question.Enabled = false;
        _textBoxLine.ClearSourceReference();
        _caption.Bubble?.Opacity = 1;
        _isShowing = false;
        _isAside = false;
        IsClosing = false;
        _canvas.Enabled = false;
        Text = "";
        SetOpenness(0);
    }

    protected override void OnCreate()
    {
        _textPlayer.TextShown.AddCallback(OnTextTyped);
        _voice.Finished.AddCallback(() => _controller?.OnLineFinishedVO());
    }

    protected override void OnTick()
    {
        if (
            !_isShowing
            || _isAside
            || IsClosing
            || Time.Scale == 0
            || !VXInput.GetButtonDown(VXInput.Button.Action2, VXInput.Controller.AnyHandController)
        )
            return;

        if (IsTyping())
            _textPlayer.Skip();
        else
            _continueIcon.Select();
    }

    // After physics has moved the cabin, or a bubble in it would trail behind by a floor.
    protected override void OnAnimate()
    {
        if (!Skin.RefreshPositionAndRotationOnUpdate)
            return;

        _controller.Live()?.UpdateTextBoxPosition();
        _controller.Live()?.UpdateTextBoxRotation(immediate: false);
        FitIntoView();
        if (Skin.BillboardRotation && _caption.Speaker is { } speaker && Headset.HeadCamera is { } camera)
            MoveIntoView(speaker.Position, camera);
    }

    void MoveIntoView(Vector3 mouth, Camera camera)
    {
        var eyes = camera.Transform;
        var icons = new Vector2(0, _currentType is MessageType.Default or MessageType.YesOrNo ? FullScale * TextBoxTemplates.ICON_DROP : 0);
        var shift = _framing.UpdateShift(
            eyes.PointToLocal(Transform.Position) - new Vector3(icons / 2, 0),
            FullScale * _textBubble.Size + icons,
            eyes.PointToLocal(mouth),
            Skin.MaxScale,
            camera,
            _textBoxLine.Head,
            _textBoxLine.Speaker?.BodyRefs,
            _textBoxLine.Speaker
        );
        Transform.Position += eyes.PointToWorld(new Vector3(shift, 0)) - eyes.Position;
    }

    // In each tick, so that nothing jumps while the player turns or walks.
    void FitIntoView()
    {
        var depth =
            Skin.BillboardRotation && Headset.HeadCamera is { } camera
                ? camera.Transform.PointToLocal(Transform.Position).Z
                : float.PositiveInfinity;
        _textBoxLine.Scale = Skin.MaxScale * BubbleFraming.FindScale(CANVAS_SCALE * Skin.MaxScale * Skin.FontSize, depth);
        SetOpenness(_openness);
    }

    IEnumerator ShowLineThenText(string text)
    {
        yield return _textBoxLine.ShowLine();
        yield return null;
        ShowText(text);
    }

    void ShowText(string text)
    {
        var wasShowing = _isShowing;
        HideIcons();
        CancelAutoAdvance();
        if (!wasShowing)
        {
            Log.Info("Initializing text box");
            _isShowing = true;
            _canvas.Enabled = true;
            _canvas.EventCamera = Headset.HeadCamera;
            _voice.ResetPeak();
            OpenTo(1, SCALE_TIME);
            Log.Info("Text box finished initializing");
        }
        else if (_isAside)
        {
            _isAside = false;
            OpenTo(1, SCALE_TIME);
        }

        Text = text;
        _caption.BringToFront();
        _textPlayer.Type(DEFAULT_EFFECT + text);
        _sizer.Refresh(animate: wasShowing && Skin.UseTypingEffect);
        if (Skin.UseTypingEffect)
        {
            _voice.Play(Skin.BurbleActor);
            _controller?.OnTextStartedTyping();
            return;
        }

        SetOpenness(0.9f);
        OpenTo(1, 0.3f);
        _textPlayer.Skip();
    }

    void OnTextTyped()
    {
        _question.Enabled = false;
        if (IsClosing)
            return;

        ShowIcons();
        if (_currentType == MessageType.AutoAdvance)
            _autoAdvanceRoutine = StartRoutine(AutoAdvance());
        if (Skin.UseTypingEffect)
            _controller?.OnTextFinishedTyping(_currentType);
    }

    IEnumerator AutoAdvance()
    {
        yield return VXYielders.WaitForSeconds(Math.Max(_autoAdvanceTime, ReadingTime));
        OnTextContinue();
    }

    void Advance(bool yes)
    {
        HideIcons();
        _controller?.OnTextBoxAdvanced(_currentType, yes);
    }

    void ShowIcons()
    {
        _continueIcon.SetShown(_currentType == MessageType.Default);
        _thumbsUpIcon.SetShown(_currentType == MessageType.YesOrNo);
        _thumbsDownIcon.SetShown(_currentType == MessageType.YesOrNo);
    }

    void HideIcons()
    {
        _continueIcon.SetShown(false);
        _thumbsUpIcon.SetShown(false);
        _thumbsDownIcon.SetShown(false);
    }

    void HideBox()
    {
        if (IsClosing)
            Log.Warning("Tried to hide the text box, but it was already hidden.", _controller);

        // When a level is left, the bubble may go before its speaker.
        if (IsClosing || !IsActive)
            return;

        // A line that still waits for the tail to grow is dropped.
        _lineRoutine?.Stop();
        CancelAutoAdvance();
        HideIcons();
        // The caption stays until the bubble has gone, which would else come back into view for its last moments.
        IsClosing = true;
        _question.Enabled = false;
        _lineRoutine = StartRoutine(Close());
    }

    IEnumerator Close()
    {
        if (_textBoxLine.IsValid())
            Log.Info("Line is valid");

        if (_textBoxLine.LineIsShowing())
        {
            Log.Info("Line is showing");
            var shrinking = _textBoxLine.HideLine();
            Log.Info("Called coroutine");
            yield return shrinking;
        }

        _voice.Stop();
        _textPlayer.Stop();
        (_isShowing, Text) = (false, "");
        yield return OpenTo(0, SCALE_TIME);
        _controller?.EndTextBox();
    }

    Tween OpenTo(float openness, float seconds)
    {
        Tween.Kill(this);
        return Tween
            .Of(this, static bubble => bubble._openness, static (bubble, openness) => bubble.SetOpenness(openness), openness, seconds)
            .Ease(Ease.OutQuad);
    }

    void SetOpenness(float openness)
    {
        _openness = _textBoxLine.Openness = openness;
        Transform.LocalScale = new Vector3(openness * FullScale);
    }
}
