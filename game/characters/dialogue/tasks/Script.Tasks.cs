internal static partial class Script
{
    /// <summary>
    /// A step in which a character speaks a tree that ends in a <see cref="TextTreeData.Task"/>. That line stands until it has been typed
    /// and the checker is met. The character first finishes whatever it is saying.
    /// </summary>
    /// <param name="done">With <see cref="Once"/> a thing done early counts. Without, it must hold while the line is up.</param>
    /// <param name="hints"><see cref="Light"/>, <see cref="Mark"/> or <see cref="Ghost"/>. They end with the task.</param>
    public static ScriptStep Instruct(CharacterData character, TextTreeData tree, ConditionChecker done, params TutorialAttributeBase[] hints) =>
        TaskStep(Talk(character, tree).InTurn(), tree, done, hints);

    /// <summary>A task in a tree that no character speaks.</summary>
    public static ScriptStep Instruct(TextTreeData tree, ConditionChecker done, params TutorialAttributeBase[] hints) => TaskStep(Talk(tree), tree, done, hints);

    static ScriptStep TaskStep(ScriptedActionBase talk, TextTreeData tree, ConditionChecker done, TutorialAttributeBase[] hints)
    {
        var task = tree.PendingTask ?? throw new InvalidOperationException($"The tree {tree.Name} doesn't end in a task");
        var step = Together(talk, Raise(task.Finished).After(WaitFor(done).After(WaitForTyped(tree, task.Index))));
        if (task.Begun is not null)
            step.With(Raise(task.Begun).After(WaitForLine(tree, task.Index)));
        if (hints.Length > 0)
            step.With(Call(PlaceTutorial(tree.Name, task.Finished, done, hints).StartTutorial).After(WaitForLine(tree, task.Index)));
        if (task.Twins.Count > 0)
            new SceneObject($"{tree.Name}_Twins").Add(new TaskTwins { _tree = tree });

        return step;
    }

    static Tutorial PlaceTutorial(string name, BasicEventData finished, ConditionChecker done, TutorialAttributeBase[] hints)
    {
        var obj = new SceneObject($"{name}_Tutorial");
        foreach (var hint in hints)
            obj.Add(hint);

        var step = obj.Add(new TutorialStep { _SatisfiedCondition = done, _DeactivateCondition = When($"{name}_Finished", Heard(finished)).Once() });
        return obj.Add(new Tutorial { _TutorialSteps = [step] });
    }
}
