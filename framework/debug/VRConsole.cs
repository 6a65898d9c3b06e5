/// <summary>Shows the log on a board that the player can hold.</summary>
internal sealed class VRConsole : VXObjectBase
{
    /// <summary>
    /// Takes the colour, then the text. The closing line break lets UpdateTextMesh join messages
    /// without a separator.
    /// </summary>
    public const string STRING_FORMAT = "<color={0}>{1}</color>\n";

    /// <summary>Older messages are forgotten.</summary>
    const int MAX_MESSAGES = 1000;

    internal required VXInteractiveObjectBase _InteractiveObject;
    internal required SceneObject _ConsoleContainer;
    internal required Text _TextMesh;
    internal required Listeners _Listeners;

    /// <summary>The types of message that are shown.</summary>
    internal ConsoleLogType _logTypes;

    /// <summary>How many of the latest messages fit on the board.</summary>
    internal int _maxShown = MAX_MESSAGES;

    /// <summary>
    /// Oldest first. Messages of hidden types are kept too, so switching a type on brings back its
    /// earlier messages.
    /// </summary>
    readonly List<ConsoleMessage> _consoleMessages = [];
    /// <summary>
    /// Starts as true so that SetVisible(false) in OnStart gets past its check for no change and
    /// really hides the board.
    /// </summary>
    bool _visible = true;

    [Flags]
    public enum ConsoleLogType
    {
        None = 0,
        Log = 1,
        Warning = 2,
        Error = 4,
    }

    public static VRConsole? instance => Run.Get<State>().Instance.Live();

    public void ToggleLogType(ConsoleLogType logType)
    {
        // Flips one bit and leaves the others: with Log and Error shown (5), toggling Warning (2)
        // gives 7, and toggling it again gives 5.
        _logTypes ^= logType;
        UpdateTextMesh();
    }

    public void ClearConsole()
    {
        _consoleMessages.Clear();
        UpdateTextMesh();
    }

    /// <summary>
    /// Rebuilds the whole text from the stored messages. The filter comes before TakeLast, so
    /// hidden types take no room: with _maxShown at 2 and warnings hidden, an error, a log and then
    /// ten warnings still show the error and the log.
    /// </summary>
    public void UpdateTextMesh() =>
        _TextMesh.Content = string.Concat(
            _consoleMessages
                .Where(message => (message.logType & _logTypes) != 0)
                .TakeLast(_maxShown)
                .Select(static message => message.logString)
        );

    /// <summary>It appears at the right hand.</summary>
    public void SetVisible(bool visible)
    {
        // Asking for the current state does nothing, so a board that is already open doesn't jump
        // back to the hand.
        if (visible == _visible)
            return;

        _visible = visible;
        // If no right hand interactor is found, the board appears where it was last.
        if (visible && VXInteractorManager.instance.GetInteractor(VXInteractorType.Hand, VXInput.Controller.RHandController) is { } hand)
            Transform.Position = hand.Transform.Position;

        _ConsoleContainer.ActiveSelf = visible;
        _InteractiveObject.SetCanBeSelected(visible);
        _InteractiveObject.ToggleColliders(visible);
        // Whoever holds the board lets go of it, so that it isn't still held once hidden.
        _InteractiveObject.GetInteractor()?.ForceDeselect();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        // The console created last becomes the instance, replacing any before it.
        Run.Get<State>().Instance = this;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Hear(Log.Written, OnLogWritten);
        foreach (var (channel, handler) in Handlers())
            Hear(channel, handler);
    }

    protected override void OnStart() => SetVisible(false);

    (BasicEventData Channel, Action Handler)[] Handlers() =>
        [
            (_Listeners.OnMessagesEnabled, ToggleMessages),
            (_Listeners.OnMessagesDisabled, ToggleMessages),
            (_Listeners.OnWarningsEnabled, ToggleWarnings),
            (_Listeners.OnWarningsDisabled, ToggleWarnings),
            (_Listeners.OnErrorsEnabled, ToggleErrors),
            (_Listeners.OnErrorsDisabled, ToggleErrors),
            (_Listeners.OnClear, ClearConsole),
        ];

    void ToggleMessages() => ToggleLogType(ConsoleLogType.Log);

    void ToggleWarnings() => ToggleLogType(ConsoleLogType.Warning);

    void ToggleErrors() => ToggleLogType(ConsoleLogType.Error);

    void OnLogWritten(LogEntry entry)
    {
        // Makes room before adding, so the list never grows past MAX_MESSAGES.
        if (_consoleMessages.Count == MAX_MESSAGES)
            _consoleMessages.RemoveAt(0);

        // Levels other than error and warning count as plain log messages.
        var (color, type) = entry.Level switch
        {
            LogLevel.Error => ("red", ConsoleLogType.Error),
            LogLevel.Warning => ("yellow", ConsoleLogType.Warning),
            _ => ("white", ConsoleLogType.Log),
        };
        // The text is formatted once, on arrival, so later rebuilds just join strings. The stack
        // is stored with it but isn't part of what the board shows.
        _consoleMessages.Add(new ConsoleMessage(string.Format(STRING_FORMAT, color, entry.Text), entry.Stack, type));
        UpdateTextMesh();
    }

    public readonly record struct ConsoleMessage(string logString, string stackTrace, ConsoleLogType logType);

    internal sealed class Listeners
    {
        public required BasicEventData OnMessagesEnabled,
            OnMessagesDisabled,
            OnWarningsEnabled,
            OnWarningsDisabled,
            OnErrorsEnabled,
            OnErrorsDisabled,
            OnClear;
    }

    sealed class State
    {
        public VRConsole? Instance { get; set; }
    }
}
