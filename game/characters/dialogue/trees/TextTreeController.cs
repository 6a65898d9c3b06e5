/// <summary>Plays one dialogue tree in a speech bubble.</summary>
internal class TextTreeController : TextBoxControllerBase
{
    internal required TextTreeData _textTree;

    string[]? _injectedParams;

    [Hears]
    BasicEventData? _advanceChannel;

    /// <summary>Runs when the bubble has closed.</summary>
    public VXCallback OnTreeEnd { get; } = new();

    /// <summary>Runs with the line's index.</summary>
    public VXCallback<int> OnLineFinishedTyping { get; } = new();

    public TextTreeData TextTree => _textTree;

    public sealed override void StartTextBox() => StartTextBox(0);

    /// <summary>Refused while the last bubble is still closing, and for a task that is done already.</summary>
    public virtual void StartTextBox(int startingIndex)
    {
        if (!CanStart() || _textTree.TryLeaveOut(startingIndex))
            return;

        _textTree.StartTree(startingIndex);
        base.StartTextBox();
    }

    public override void SetNewLine()
    {
        ListenForAdvance(null);
        if (_textTree.ReachedEnd())
        {
            StopTextBox();
            return;
        }

        var line = _textTree.GetActiveMessage();
        Log.Info($"The current line from {_textTree.Name} is {line.MessageToken}.", Object);
        ListenForAdvance(line.MessageType == TextBox.MessageType.Unskippable ? line.AdvanceLineEvent : null);
        ShowLine(line.MessageToken, line.MessageType);
    }

    public override void OnTextBoxAdvanced(TextBox.MessageType messageType, bool yes)
    {
        _textTree.AdvanceTree(messageType, yes);
        if (!_textTree.ReachedEnd())
            base.OnTextBoxAdvanced(messageType, yes);

        SetNewLine();
    }

    public override void OnTextFinishedTyping(TextBox.MessageType messageType)
    {
        // A listener may move the tree on.
        var typedLine = _textTree.CurrentLineIndex;
        base.OnTextFinishedTyping(messageType);
        OnLineFinishedTyping.Run(typedLine);
    }

    public override void EndTextBox()
    {
        if (_textBox is not null && IsTyping())
            OnTextFinishedTyping(_textBox.Type);

        ListenForAdvance(null);
        base.EndTextBox();
        OnTreeEnd.Run();
    }

    /// <summary>Closes the bubble as if the player had read on to the end: whatever waits for that goes on.</summary>
    public void SkipToEnd()
    {
        if (!IsActive || _textBox is not { IsClosing: false })
            return;

        _textTree.SetReachedEndOverride(true);
        OnTextBoxAdvanced(TextBox.MessageType.Default, yes: false);
    }

    public void CancelTextTree()
    {
        ListenForAdvance(null);
        base.EndTextBox();
        _textTree.CancelTree();
    }

    /// <summary>Ignored once the bubble is closing. An unknown term shows the current line again.</summary>
    public void JumpToLine(string token)
    {
        if (_textBox is not { IsClosing: false })
            return;

        _textTree.JumpToLine(token);
        SetNewLine();
    }

    public void AdvanceLineWithEvent() => TryAdvanceLine();

    /// <summary>Sets the arguments of lines that have placeholders but name no terms.</summary>
    public void InjectParams(string[] parameters) => _injectedParams = parameters;

    public string TryFormatText(string s) => LineFormatter.Format(s, Localisation.Translate, _injectedParams);

    protected sealed override string TranslateLine(string term) => TryFormatText(Localisation.Translate(term));

    protected override void OnEnable()
    {
        base.OnEnable();
        _advanceChannel?.Unsubscribe(AdvanceLineWithEvent);
        Hear(_advanceChannel, AdvanceLineWithEvent);
    }

    void ListenForAdvance(BasicEventData? channel)
    {
        _advanceChannel?.Unsubscribe(AdvanceLineWithEvent);
        _advanceChannel = channel;
        channel?.Subscribe(AdvanceLineWithEvent);
    }
}

/// <summary>Finds the one controller that plays a tree.</summary>
internal static class TextTreeManager
{
    static Dictionary<TextTreeData, TextTreeController> TextTrees => Run.Get<State>().TextTrees;

    public static void Register(TextTreeController controller)
    {
        if (!TextTrees.TryAdd(controller.TextTree, controller))
            Log.Error($"The tree {controller.TextTree.Name} has a controller already", controller);
    }

    /// <summary>A refused duplicate doesn't remove the first controller.</summary>
    public static void Unregister(TextTreeController controller)
    {
        if (GetController(controller.TextTree) == controller)
            TextTrees.Remove(controller.TextTree);
    }

    public static TextTreeController? GetController(TextTreeData data) => TextTrees.GetValueOrDefault(data);

    sealed class State
    {
        public Dictionary<TextTreeData, TextTreeController> TextTrees { get; } = [];
    }
}

internal sealed class TextTreeControllerRegistrator : Component
{
    internal required TextTreeController _TextTreeController;

    protected override void OnRegister() => TextTreeManager.Register(_TextTreeController);

    protected override void OnDestroy() => TextTreeManager.Unregister(_TextTreeController);
}
