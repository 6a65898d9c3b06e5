internal static partial class Script
{
    /// <summary>
    /// A step in which a character speaks a tree that ends in a <see cref="TextTreeData.Task"/>. That line stands until it has been typed
    /// and the checker is met; if it is met before, the line is left out, and the player needn't send the one before it on. The character
    /// first finishes whatever it is saying.
    /// </summary>
    /// <param name="done">With <see cref="Once"/> a thing done early counts. Without, it must hold while the line is up.</param>
    /// <param name="hints"><see cref="Light"/>, <see cref="Mark"/> or <see cref="Ghost"/>. They end with the task.</param>
    public static ScriptStep Instruct(
        CharacterData character,
        TextTreeData tree,
        ConditionChecker done,
        params TutorialAttributeBase[] hints
    ) => TaskStep(Talk(character, tree).InTurn(), tree, done, hints);

    /// <summary>A task in a tree that no character speaks.</summary>
    public static ScriptStep Instruct(TextTreeData tree, ConditionChecker done, params TutorialAttributeBase[] hints) =>
        TaskStep(Talk(tree), tree, done, hints);

    /// <summary>
    /// Watches for hands that reach for a place in vain while a tree's task stands. The first two tries deserve a short answer. Only from
    /// the third on may a twin or <see cref="TextTreeData.HintsFrom"/> give the solution away.
    /// </summary>
    /// <param name="size">Metres from the place within which a look means it.</param>
    /// <param name="isInVain">
    /// Asked with the item in the hand, if there is one, and again before the answer. By default all tries are that don't end the task.
    /// </param>
    public static (BasicEventData First, BasicEventData Later) TriesAt(
        TextTreeData tree,
        Transform place,
        float size,
        Func<Item?, bool>? isInVain = null
    )
    {
        const float TIME_TO_SUCCEED = 1; // seconds
        var (first, later) = (Channel($"{tree.Name}_Tried"), Channel($"{tree.Name}_TriedOften"));
        var reached = new SceneObject($"{tree.Name}_Tries", place).Add(new ReachWatcher { _size = size }).OnReached;
        ChannelRelay.On(reached).Where(IsInVain).BeforeThirdFailure().After(TIME_TO_SUCCEED).Where(IsInVain).Raise(first);
        ChannelRelay.On(reached).Where(IsInVain).FromThirdFailure().After(TIME_TO_SUCCEED).Where(IsInVain).Raise(later);
        return (first, later);

        bool IsInVain(Item? item) => tree.IsTaskPending && isInVain?.Invoke(item) != false;
    }

    static ScriptStep TaskStep(ScriptedActionBase talk, TextTreeData tree, ConditionChecker done, TutorialAttributeBase[] hints)
    {
        var task = tree.PendingTask ?? throw new InvalidOperationException($"The tree {tree.Name} doesn't end in a task");
        task.Done = done;
        var step = Together(
            talk,
            Raise(task.Finished).After(new WaitForTaskScriptedAction { _task = task }.After(WaitForTyped(tree, task.Index)))
        );
        if (task.Index > 0)
            step.With(new LeadUpToTaskScriptedAction { _TextTreeData = tree, _task = task });
        if (task.Begun is not null)
            step.With(Raise(task.Begun).After(WaitForLine(tree, task.Index)));
        if (hints.Length > 0)
            StartWithTask(PlaceTutorial(tree.Name, task.Finished, done, hints));
        if (task.Twins.Count > 0)
            new SceneObject($"{tree.Name}_Twins").Add(new TaskTwins { _tree = tree });

        return step;

        void StartWithTask(Tutorial tutorial)
        {
            if (task.HintsDue is { } due)
                ChannelRelay.On(due).Call(tutorial.StartTutorial);
            else
                step.With(Call(() => Start(tutorial)).After(WaitForLine(tree, task.Index)));
        }

        void Start(Tutorial tutorial)
        {
            if (!task.IsLeftOut)
                tutorial.StartTutorial();
        }
    }

    static Tutorial PlaceTutorial(string name, BasicEventData finished, ConditionChecker done, TutorialAttributeBase[] hints)
    {
        var obj = new SceneObject($"{name}_Tutorial");
        foreach (var hint in hints)
            obj.Add(hint);

        var step = obj.Add(
            new TutorialStep { _SatisfiedCondition = done, _DeactivateCondition = When($"{name}_Finished", Heard(finished)).Once() }
        );
        return obj.Add(new Tutorial { _TutorialSteps = [step] });
    }
}
