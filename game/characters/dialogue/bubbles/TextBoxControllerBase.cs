/// <summary>
/// The owner of a speech bubble, placed where that appears.
/// It borrows a <see cref="TextBox"/> for each talk, and subclasses supply the lines.
/// </summary>
internal abstract class TextBoxControllerBase : Component
{
    const float TURN_RATE = 3; // share of the remaining angle a second

    /// <summary>Where the bubble's tail starts. Without it there is no tail.</summary>
    internal Transform? _lineSource;

    internal TextBoxLine.AnchorPosition _lineAnchorPosition;
    internal readonly Listeners _listeners = new();
    internal readonly Delegates _delegates = new();

    /// <summary>Defaults to the manager's.</summary>
    internal TextBoxSkinData? _skin;

    internal bool _startOnEnable;

    protected TextBox? _textBox;

    /// <summary>While this controller talks, no other bubble hears gestures.</summary>
    protected bool _shouldFocus;

    TutorialGraphicBox? _tutorialGraphicBox;
    string? _lineTerm;

    /// <summary>True from a start until an end. A bubble that was stopped counts until it has closed.</summary>
    public new bool IsActive { get; private set; }

    public VXCallback OnTextBoxStarted { get; } = new();

    /// <summary>Runs twice when a showing bubble is ended: at once, and when it has closed.</summary>
    public VXCallback OnTextBoxEnded { get; } = new();

    public VXCallback LineStartedTyping { get; } = new();
    public VXCallback LineFinishedTyping { get; } = new();
    public VXCallback LineFinishedVO { get; } = new();

    public TextBoxLine.AnchorPosition DefaultAnchorPosition => _lineAnchorPosition;

    public TextBoxSkinData GetSkin() => _skin ?? TextBoxManager.GetDefaultSkin();

    public TextBox? GetActiveTextBox() => _textBox;

    public TutorialGraphicBox? GetTutorialGraphic() => _tutorialGraphicBox;

    public virtual bool IsTyping() => _textBox?.IsTyping() is true;

    public virtual bool IsPlayingVO() => _textBox?.IsPlayingVO() is true;

    public virtual void StartTextBox()
    {
        if (!CanStart() || TextBoxManager.GetTextBox() is not { } textBox)
            return;

        _textBox = textBox;
        if (_shouldFocus)
            TextBoxManager.SetFocusedTextBox(textBox);

        textBox.SetSkin(GetSkin());
        textBox.SetController(this, _lineAnchorPosition, _lineSource);
        IsActive = true;
        _delegates.onStarted?.Invoke();
        OnTextBoxStarted.Run();
        UpdateTextBoxPosition();
        UpdateTextBoxRotation(immediate: true);
        SetNewLine();
    }

    /// <summary>Ends the talk now. A showing bubble closes first, and then calls this again to be given back.</summary>
    public virtual void EndTextBox()
    {
        if (_textBox is null)
        {
            Log.Warning($"{Object.Name} tried to end a text box, but the text box was null.", this);
            return;
        }

        TextBoxManager.ClearFocus(_textBox);
        if (_textBox.IsShowing())
            StopTextBox();
        else
            GiveBackTextBox();

        IsActive = false;
        _delegates.onComplete?.Invoke();
        OnTextBoxEnded.Run();
    }

    /// <summary>Closes the bubble. The talk ends when it has closed.</summary>
    public void StopTextBox() => _textBox?.ForceQuit();

    /// <summary>Hands the current line to the bubble.</summary>
    public virtual void SetNewLine() { }

    /// <summary>False if the line is a question, or there is none.</summary>
    public virtual bool TryAdvanceLine() => _textBox?.OnTextContinue() is true;

    public virtual void UpdateTextBoxPosition() => _textBox?.Transform.Position = Transform.Position;

    public virtual void UpdateTextBoxRotation(bool immediate)
    {
        if (_textBox?.Transform is not { } bubble)
            return;

        // Parallel to the window at every moment: turned towards the eyes, a bubble at its side would lean, and its words would be slanted.
        if (GetSkin().BillboardRotation)
            bubble.Rotation = VXCameraRig.instance.GetCenter().Rotation;
        else
            bubble.Rotation = immediate
                ? Transform.Rotation
                : Quaternion.Lerp(bubble.Rotation, Transform.Rotation, TURN_RATE * Time.UnscaledDelta);
    }

    public void UpdateLineAnchor(TextBoxLine.AnchorPosition anchor)
    {
        if (_lineSource is not null)
            _textBox?.SetLineAnchor(anchor);
    }

    /// <param name="source">Null stands for the controller's own.</param>
    public void UpdateLineSource(Transform? source)
    {
        if (_lineSource is not null)
            _textBox?.SetLineSource(source ?? _lineSource);
    }

    /// <summary>Attaches this controller's tutorial graphic to its bubble. Does nothing without a bubble.</summary>
    public void SetTutorialGraphic()
    {
        if (_textBox is null || (_tutorialGraphicBox ??= TextBoxManager.GetTutorialGraphicBox(this)) is not { } graphic)
            return;

        graphic.Transform.SetParent(_textBox.TutorialAnchorTransform, keepWorldPose: false);
        graphic.Transform.SetLocalPose(Vector3.Zero, Quaternion.Identity);
    }

    // ---- called by the bubble

    public virtual void OnTextStartedTyping()
    {
        LineStartedTyping.Run();
        _delegates.onLineTypeStarted?.Invoke();
    }

    public virtual void OnTextFinishedTyping(TextBox.MessageType messageType)
    {
        _delegates.onLineTyped?.Invoke();
        LineFinishedTyping.Run();
    }

    public virtual void OnLineFinishedVO() => LineFinishedVO.Run();

    /// <summary>Subclasses move to their next line, and call this.</summary>
    public virtual void OnTextBoxAdvanced(TextBox.MessageType messageType, bool yes) => _delegates.onAdvanceLine?.Invoke();

    // ---- lifecycle

    protected override void OnCreate() => _skin?.InitializeSkin();

    protected override void OnEnable()
    {
        Hear(_listeners.startEvent, StartTextBox);
        Hear(_listeners.cancelEvent, EndTextBox);
        Hear(Localisation.LanguageChanged, RetranslateLine);
    }

    protected override void OnStart()
    {
        if (_startOnEnable)
            StartTextBox();
    }

    protected override void OnDestroy() => GiveBackTextBox();

    /// <summary>Hands a term to the bubble, and again whenever the language changes.</summary>
    protected void ShowLine(string term, TextBox.MessageType messageType)
    {
        _lineTerm = messageType == TextBox.MessageType.AnimationBreak ? null : term;
        if (_lineTerm is not null)
            TextBoxManager.NoteLine();

        _textBox?.SetText(_lineTerm is null ? "" : TranslateLine(term), messageType);
    }

    protected virtual string TranslateLine(string term) =>
        LineFormatter.Format(Localisation.Translate(term), Localisation.Translate, injected: null);

    /// <summary>False, with a warning, while the last bubble is still held.</summary>
    protected bool CanStart()
    {
        if (_textBox is not null)
            Log.Warning($"{Object.Name}Tried to start a text box that was already in progress!", this);

        return _textBox is null;
    }

    void RetranslateLine()
    {
        if (_lineTerm is { } term)
            _textBox?.ReplaceText(TranslateLine(term));
    }

    void GiveBackTextBox()
    {
        if (_tutorialGraphicBox.Live() is { } graphic)
            TextBoxManager.DespawnTutorialBox(graphic);
        if (_textBox.Live() is { } textBox)
            TextBoxManager.DespawnTextBox(textBox);

        _textBox = null;
    }

    internal sealed class Listeners
    {
        public BasicEventData? startEvent,
            cancelEvent;
    }

    internal sealed class Delegates
    {
        public BasicEventData? onStarted,
            onAdvanceLine,
            onComplete,
            onLineTypeStarted,
            onLineTyped;
    }
}
