/// <summary>A bubble's continue, yes or no mark. A thumb held the right way fills it, and the opposite one empties it.</summary>
internal sealed class TextBoxIcon : Component
{
    [SoundName]
    const string WHISTLE = "Selection_Whistle_Loop";
    const float DRAIN_DELAY = 0.5f; // seconds
    const float WHISTLE_FADE_TIME = 0.1f;

    /// <summary>The share of its size from which a growing icon is drawn: a smaller one would be a speck under the bubble.</summary>
    const float MIN_SHOWN_SIZE = 0.5f;

    internal required Image _fillImage,
        _iconImage;
    internal IconType _iconType;

    [SoundName]
    internal string _selectionSound = "";

    /// <summary>Fill gained with each report of the gesture.</summary>
    internal float _fillAdd = 0.025f;

    /// <summary>How far the whistle rises over the whole fill; for no, it falls.</summary>
    internal float _pitchAdjustment = 0.2f;

    TextBox _textBox = null!;
    Voice? _selectionLoop;
    float _fillAmount,
        _lastFillTime;
    bool _listening;

    public enum IconType
    {
        Continue = 0,
        Yes = 1,
        No = 2,
    }

    public void SetShown(bool isShown)
    {
        Object.ActiveSelf = isShown;
        if (isShown)
            Show();
    }

    public void Show()
    {
        _fillAmount = 0;
        _fillImage.FillAmount = 0;
        _listening = true;
        (Transform.LocalScale, _iconImage.Transform.LocalScale) = (Vector3.Zero, Vector3.One);
        Tween
            .Of(
                this,
                static icon => icon.Transform.LocalScale.X,
                static (icon, size) => icon.Transform.LocalScale = new Vector3(size < MIN_SHOWN_SIZE ? 0 : size),
                1,
                0.25f
            )
            .Ease(Ease.OutBack)
            .Delay(_iconType == IconType.Yes ? 0.15f : 0);
    }

    public void AddFill(VXInput.Controller controller)
    {
        if (!_listening || Time.Scale == 0 || !TextBoxManager.IsTextBoxFocused(_textBox))
            return;

        VXInput.StartRumblePulse(controller, _fillImage.FillAmount, 0.1f);
        _fillAmount = Math.Min(1, _fillAmount + _fillAdd);
        _lastFillTime = Time.SinceLoad;
    }

    public void RemoveFill(VXInput.Controller controller) => _fillAmount = 0;

    /// <summary>Plays the selection, and then tells the bubble. Does nothing unless the icon is shown and waits for that.</summary>
    public void Select()
    {
        if (!_listening)
            return;

        var isAnswer = _iconType != IconType.Continue;
        _listening = false;
        _iconImage.Transform.LocalScale = Vector3.One;
        _fillImage.FillAmount = isAnswer ? 1 : 0;
        FadeWhistle();
        if (_selectionSound != "")
            VXAudioManager.PlaySound3DAtTransform(_selectionSound, Transform);

        var punch = isAnswer
            ? Tween.PunchScale(_fillImage.Transform, new Vector3(0.25f), 0.5f)
            : Tween.PunchScale(_iconImage.Transform, new Vector3(0.05f), 0.25f);
        punch.Id(this).OnComplete(SendSelection);
    }

    public void SendSelection()
    {
        if (_iconType == IconType.Continue)
            _textBox.ChooseContinue();
        else
            _textBox.ChooseYesOrNo(_iconType == IconType.Yes);
    }

    VXCallback<VXInput.Controller> Fills =>
        _iconType == IconType.No ? PlayerHandSelfActions.OnThumbsDown : PlayerHandSelfActions.OnThumbsUp;

    VXCallback<VXInput.Controller> Empties =>
        _iconType == IconType.No ? PlayerHandSelfActions.OnThumbsUp : PlayerHandSelfActions.OnThumbsDown;

    protected override void OnCreate()
    {
        _textBox = Object.GetInParents<TextBox>()!;
        if (_iconType == IconType.No)
            _pitchAdjustment = -MathF.Abs(_pitchAdjustment);
    }

    protected override void OnEnable()
    {
        Hear(Fills, AddFill);
        Hear(Empties, RemoveFill);
    }

    protected override void OnTick()
    {
        if (!_listening)
            return;

        if (_fillAmount >= 1)
        {
            Select();
        }
        else if (_fillAmount > 0)
        {
            UpdateShownFill();
            if (Time.SinceLoad - _lastFillTime > DRAIN_DELAY)
                _fillAmount = Math.Max(0, _fillAmount - Time.Delta);
        }
        else
        {
            _fillImage.FillAmount = 0;
            FadeWhistle();
        }
    }

    protected override void OnDisable()
    {
        // A selection that is still playing belongs to a line that has gone.
        Tween.Kill(this);
        FadeWhistle();
        _listening = false;
    }

    void UpdateShownFill()
    {
        var shown = _fillImage.FillAmount = float.Lerp(_fillImage.FillAmount, _fillAmount, 10 * Time.Delta);
        if (_iconType == IconType.Continue)
            return;

        _iconImage.Transform.LocalScale = new Vector3(1 - 0.1f * shown);
        if ((_selectionLoop ??= VXAudioManager.PlaySound3DAtTransform(WHISTLE, Transform)) is { } whistle)
            (whistle.Volume, whistle.Pitch) = (shown, _pitchAdjustment * shown + 0.7f);
    }

    void FadeWhistle()
    {
        _selectionLoop?.FadeOut(WHISTLE_FADE_TIME);
        _selectionLoop = null;
    }
}
