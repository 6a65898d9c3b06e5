/// <summary>Has a character speak a tree, to its end. It ends at once if the character is talking already.</summary>
internal sealed class CharacterTalkScriptedAction : CharacterScriptedAction
{
    internal required TextTreeData _TextTreeData;

    /// <summary>Waits for a character that is talking to finish, and speaks then.</summary>
    internal bool _waitsForTurn;

    /// <summary>Met while somebody listens. A listener who leaves ends the tree, and hears it from its beginning on the return.</summary>
    internal ConditionChecker? _HasListener;

    public TextTreeData TextTreeData => _TextTreeData;

    bool IsAlone => _HasListener is { AllConditionsMet: false };

    protected override IEnumerator Perform(CharacterBase character)
    {
        bool wasLeft;
        do
        {
            while (IsAlone || (_waitsForTurn && character is TalkingCharacter talker && talker.IsTalking()))
                yield return null;

            // Polls the bubble instead of listening for the tree's end, which a tree that is cancelled early never announces.
            var controller = (character as TalkingCharacter)?.PlayTextTree(_TextTreeData);
            wasLeft = false;
            while (controller?.GetActiveTextBox() is not null)
            {
                if (IsAlone && !wasLeft)
                {
                    wasLeft = true;
                    controller.SkipToEnd();
                }

                yield return null;
            }
        } while (wasLeft);
    }

    protected override IEnumerable<string> FindProblems(CharacterBase character) =>
        character is TalkingCharacter talker && talker._TextTrees.Contains(_TextTreeData)
            ? []
            : [$"{_CharacterData.Name} can't speak the tree {_TextTreeData.Name}"];
}

/// <summary>Tells characters that they are in a conversation, which keeps them from fidgeting between their lines.</summary>
internal sealed class CharacterToggleConversationScriptedAction : ScriptedActionBase, IContentCheck
{
    internal bool _conversationEnabled;
    internal required CharacterData[] _ConversationCharactersData;

    public override IEnumerator ActionRoutine()
    {
        foreach (var problem in FindContentProblems())
            Log.Error(problem, this);

        foreach (var data in _ConversationCharactersData)
            CharacterManager.GetCharacter<TalkingCharacter>(data)?.SetIsInConversation(_conversationEnabled);

        yield break;
    }

    public IEnumerable<string> FindContentProblems() =>
        from data in _ConversationCharactersData
        where CharacterManager.GetCharacter<TalkingCharacter>(data) is null
        select $"No talking character is registered as {data.Name}";
}

/// <summary>An action on a dialogue tree. Without the tree's controller it logs that, and ends.</summary>
internal abstract class TextTreeScriptedAction : ScriptedActionBase, IContentCheck
{
    internal required TextTreeData _TextTreeData;

    public TextTreeData TextTreeData => _TextTreeData;

    protected TextTreeController? Controller => TextTreeManager.GetController(_TextTreeData);

    string MissingController => $"The tree {_TextTreeData.Name} has no controller";

    public sealed override IEnumerator ActionRoutine()
    {
        if (Controller is { } controller)
            yield return Perform(controller);
        else
            Log.Error(MissingController, this);
    }

    public virtual IEnumerable<string> FindContentProblems() => Controller is null ? [MissingController] : [];

    protected abstract IEnumerator Perform(TextTreeController controller);
}

/// <summary>Plays a tree that no character speaks, to its end.</summary>
internal sealed class PlayTextTreeScriptedAction : TextTreeScriptedAction
{
    protected override IEnumerator Perform(TextTreeController controller)
    {
        controller.StartTextBox();
        while (controller.IsActive)
            yield return null;
    }
}

/// <summary>
/// Waits for one line of a tree. A line that came before the action was played counts, and so does a task that was left out.
/// </summary>
internal sealed class WaitForLineTextTreeScriptedAction : TextTreeScriptedAction
{
    internal LineEvent _lineEvent;
    internal int _lineIndex;

    bool _canContinue;

    public enum LineEvent
    {
        LineStart = 0,
        LineFinishTyping = 1,
    }

    public int LineIndex => _lineIndex;

    public override IEnumerable<string> FindContentProblems() =>
        _lineIndex >= 0 && _lineIndex < _TextTreeData.TextLines.Count
            ? base.FindContentProblems()
            : [$"The tree {_TextTreeData.Name} has no line {_lineIndex}"];

    protected override void OnEnable()
    {
        base.OnEnable();
        if (_lineEvent == LineEvent.LineStart)
            _TextTreeData.OnLineStart.Subscribe(OnLine);
        else
            Controller?.OnLineFinishedTyping.AddCallback(OnLine);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        _TextTreeData.OnLineStart.Unsubscribe(OnLine);
        Controller?.OnLineFinishedTyping.RemoveCallback(OnLine);
    }

    protected override IEnumerator Perform(TextTreeController controller)
    {
        while (!_canContinue && _TextTreeData.PendingTask is not { IsLeftOut: true })
            yield return null;
    }

    void OnLine(int index) => _canContinue |= index == _lineIndex;
}

/// <summary>Waits until a task is done. One that was left out counts, even if it has been undone since.</summary>
internal sealed class WaitForTaskScriptedAction : ScriptedActionBase
{
    internal required TextTreeData.TaskLine _task;

    public override IEnumerator ActionRoutine()
    {
        while (_task is { IsLeftOut: false, Done.AllConditionsMet: false })
            yield return null;
    }
}

/// <summary>
/// Waits until a tree has come to its task. Players who do it before are not made to read on: the line that stands goes by itself as soon as
/// it can have been read, and the tree with it.
/// </summary>
internal sealed class LeadUpToTaskScriptedAction : TextTreeScriptedAction
{
    const float READING_TIME = 1.5f; // seconds after a line is typed

    internal required TextTreeData.TaskLine _task;

    protected override IEnumerator Perform(TextTreeController controller)
    {
        // Who speaks of something that was done long ago has more to say than what to do.
        var wasDone = _task.Done is { AllConditionsMet: true };
        for (var typedSeconds = 0f; !_TextTreeData.IsTaskPending && !_task.IsLeftOut; )
        {
            var isWaiting = controller.GetActiveTextBox() is { Type: TextBox.MessageType.Default } && !controller.IsTyping();
            typedSeconds = isWaiting ? typedSeconds + Time.Delta : 0;
            if (typedSeconds > READING_TIME && !wasDone && _task.Done is { AllConditionsMet: true })
                controller.JumpToLine(_TextTreeData.TextLines[_task.Index].MessageToken);

            yield return null;
        }
    }
}
