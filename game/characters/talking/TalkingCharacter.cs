/// <summary>A character that speaks dialogue trees: one at a time, or several from a queue.</summary>
internal abstract class TalkingCharacter : CharacterBase
{
    /// <summary>The trees that the character can play. Each needs a registered controller.</summary>
    internal readonly List<TextTreeData> _TextTrees = [];

    readonly Queue<QueuedTree> _queuedTrees = [];
    TextTreeController?[] _controllers = [];
    Routine? _playQueuedTextTreesRoutine;

    /// <summary>What <see cref="CharacterBuilder"/> made the character from.</summary>
    public CharacterRow? Row { get; set; }

    public bool IsInConversation { get; private set; }

    protected TalkingCharacterAnim? TalkingAnim => _Anim as TalkingCharacterAnim;

    /// <summary>A line of the character's stands until the player sends it on.</summary>
    public bool AwaitsPlayer =>
        Array.Exists(_controllers, static controller =>
            controller is { IsActive: true } && controller.GetActiveTextBox() is { Type: TextBox.MessageType.Default }
        );

    public virtual bool IsTalking() => Array.Exists(_controllers, static controller => controller is { IsActive: true });

    /// <summary>Returns the tree's controller, or null if the tree didn't start, as while the character is talking.</summary>
    public virtual TextTreeController? PlayTextTree(TextTreeData textTreeData) =>
        !IsTalking() && TryGetIndex(textTreeData, out var index) ? PlayTextTree(index) : null;

    /// <inheritdoc cref="PlayTextTree(TextTreeData)"/>
    public virtual TextTreeController? PlayTextTree(int index)
    {
        if (index < 0 || index >= _controllers.Length)
        {
            Log.Error(
                $"Text tree index {index} was out of bounds of the Text Tree Controllers array which contains {_controllers.Length} elements.",
                this
            );
            return null;
        }

        return !IsTalking() && _controllers[index] is { } controller && Start(controller, startingIndex: 0) ? controller : null;
    }

    public void AddQueuedTextTree(TextTreeData textTreeData, int startingIndex = 0)
    {
        if (TryGetIndex(textTreeData, out var index) && _controllers.ElementAtOrDefault(index) is { } controller)
            AddQueuedTextTree(controller, startingIndex);
    }

    public void AddQueuedTextTree(TextTreeController textTreeController, int startingIndex = 0) =>
        _queuedTrees.Enqueue(new QueuedTree(textTreeController, startingIndex));

    public bool HasQueuedTextTrees() => _queuedTrees.Count > 0;

    /// <summary>Does nothing while the character is talking.</summary>
    public virtual void PlayQueuedTextTrees()
    {
        if (!IsTalking() && HasQueuedTextTrees())
            Restart(ref _playQueuedTextTreesRoutine, PlayQueuedTextTreesRoutine());
    }

    public void CancelTextTree(TextTreeData textTree) => Cancel(_controllers.ElementAtOrDefault(_TextTrees.IndexOf(textTree)));

    public void SetIsInConversation(bool inConversation)
    {
        IsInConversation = inConversation;
        TalkingAnim?.SetIsInConversation(inConversation);
    }

    public override IEnumerable<string> FindContentProblems()
    {
        foreach (var problem in base.FindContentProblems())
            yield return problem;

        foreach (var tree in _TextTrees)
        {
            if (TextTreeManager.GetController(tree) is null)
                yield return $"The tree {tree.Name} has no controller";

            foreach (var line in tree.TextLines)
            {
                if (TalkingAnim?.CanPlay(line.Animations) == false)
                    yield return $"The line {line.MessageToken} asks for a gesture or talking idle that the animator doesn't have";
            }
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        InitControllerReferences();
    }

    protected virtual void InitControllerReferences()
    {
        _controllers = [.. _TextTrees.Select(TextTreeManager.GetController)];
        TalkingAnim?.Init(this, [.. _controllers.OfType<TextTreeController>()]);
    }

    protected virtual void TextTreeQueueStart() { }

    /// <summary>Called when the queue has been played, or is cancelled.</summary>
    protected virtual void TextTreeQueueComplete() { }

    protected void CancelAllTextTrees()
    {
        if (HasQueuedTextTrees())
            CancelAllQueuedTextTrees();

        Array.ForEach(_controllers, Cancel);
    }

    /// <summary>The tree that is playing has left the queue, and goes on.</summary>
    protected void CancelAllQueuedTextTrees()
    {
        StopRoutine(_playQueuedTextTreesRoutine);
        while (_queuedTrees.TryDequeue(out var queued))
            Cancel(queued.Controller);

        TextTreeQueueComplete();
    }

    /// <summary>Plays a tree and keeps the player from teleporting until it ends.</summary>
    /// <param name="noteHeard">Called when it has been heard out, and not if it didn't start.</param>
    protected IEnumerator StopPlayerToTalk(TextTreeData textTreeData, Action? noteHeard = null)
    {
        return Talk().WithoutTeleporting();

        IEnumerator Talk()
        {
            var controller = PlayTextTree(textTreeData);
            // Also a speaker who is busy with something else turns to the player.
            LookAt?.SetLookingAtPlayer(true, playerInPosition: true);
            if (controller is null)
                yield break;

            while (controller.IsActive)
                yield return null;

            noteHeard?.Invoke();
        }
    }

    static void Cancel(TextTreeController? controller)
    {
        if (controller is { IsActive: true })
            controller.CancelTextTree();
    }

    /// <summary>False if the controller refuses, as it does while its last bubble is still closing.</summary>
    bool Start(TextTreeController controller, int startingIndex)
    {
        controller.StartTextBox(startingIndex);
        if (controller.IsActive)
            TalkingAnim?.BeginUpdatingMouthFlap(controller);

        return controller.IsActive;
    }

    bool TryGetIndex(TextTreeData tree, out int index)
    {
        index = _TextTrees.IndexOf(tree);
        if (index < 0)
            Log.Error($"No text tree in dictionary called {tree.Name}", tree);

        return index >= 0;
    }

    IEnumerator PlayQueuedTextTreesRoutine()
    {
        TextTreeQueueStart();
        while (_queuedTrees.TryPeek(out var queued))
        {
            // A cancelled tree keeps its bubble until that has closed.
            while (!queued.Controller.IsActive && queued.Controller.GetActiveTextBox() is not null)
                yield return null;

            _queuedTrees.Dequeue();
            Start(queued.Controller, queued.startingIndex);
            while (queued.Controller.IsActive)
                yield return null;
        }

        TextTreeQueueComplete();
    }

    readonly record struct QueuedTree(TextTreeController Controller, int startingIndex);
}
