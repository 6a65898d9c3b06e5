// How builders end a tree with a task. Script.Instruct plays it:
//   new TextTreeData { Name = "Cook_Salt" }.Say("Bland").Task("Fetch").Twin("Sugar", sugarOffered)
internal sealed partial class TextTreeData
{
    /// <summary>The line that stands until the player has done something, if the tree has one.</summary>
    public TaskLine? PendingTask { get; private set; }

    /// <summary>Adds the line that stands until the task is done, and then ends the tree. Only twins may follow it.</summary>
    /// <param name="raises">Raised when the line begins, and not again when it comes back after a twin.</param>
    public TextTreeData Task(string key, BasicEventData? raises = null)
    {
        PendingTask = new TaskLine(textLinesList.Count, new BasicEventData { Name = $"{TermOf(key)}_Done" }, raises);
        return Hold(key, PendingTask.Finished, next: END_TOKEN);
    }

    /// <summary>Adds an answer to a try, which stands in for the task's line for a few seconds. A try while that line isn't up is ignored.</summary>
    public TextTreeData Twin(string key, BasicEventData tried) => AddTwin(key, tried, null);

    /// <summary>Adds a line that stands in for the task's while a checker is met. A checker that is met only for a moment is ignored.</summary>
    public TextTreeData Twin(string key, ConditionChecker applies) => AddTwin(key, null, applies);

    TextTreeData AddTwin(string key, BasicEventData? tried, ConditionChecker? applies)
    {
        var task = PendingTask ?? throw new InvalidOperationException($"The twin {TermOf(key)} must follow a task");
        task.Twins.Add(new TwinLine(TermOf(key), tried, applies));
        return Hold(key, task.Finished, next: END_TOKEN);
    }

    /// <param name="Finished">Ends the task's line and its twins.</param>
    internal sealed record TaskLine(int Index, [property: Hears] BasicEventData Finished, [property: Raises] BasicEventData? Begun)
    {
        public List<TwinLine> Twins { get; } = [];
    }

    internal sealed record TwinLine(string Term, [property: Hears] BasicEventData? Tried, ConditionChecker? Applies);
}
