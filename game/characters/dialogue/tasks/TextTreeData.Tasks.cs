// How builders end a tree with a task. Script.Instruct plays it:
//   new TextTreeData { Name = "Cook_Salt" }.Say("Bland").Task("Fetch").Twin("Sugar", sugarOffered)
internal sealed partial class TextTreeData
{
    /// <summary>The line that stands until the player has done something, if the tree has one.</summary>
    public TaskLine? PendingTask { get; private set; }

    /// <summary>The task's line stands, or one of its twins.</summary>
    public bool IsTaskPending => PendingTask is { } task && CurrentLineIndex >= task.Index && !ReachedEnd();

    /// <summary>Adds the line that stands until the task is done, and then ends the tree. Only twins may follow it.</summary>
    /// <param name="raises">Raised when the line begins, also if it is left out, and not again when it comes back after a twin.</param>
    public TextTreeData Task(string key, BasicEventData? raises = null)
    {
        PendingTask = new TaskLine(textLinesList.Count, new BasicEventData { Name = $"{TermOf(key)}_Done" }, raises);
        return Hold(key, PendingTask.Finished, next: END_TOKEN);
    }

    /// <summary>
    /// Adds an answer to a try, which stands in for the task's line for a few seconds. A try while that line isn't up is ignored.
    /// </summary>
    public TextTreeData Twin(string key, BasicEventData tried) => AddTwin(key, tried, null);

    /// <summary>
    /// Adds a line that stands in for the task's while a checker is met. A checker that is met only for a moment is ignored.
    /// </summary>
    public TextTreeData Twin(string key, ConditionChecker applies) => AddTwin(key, null, applies);

    /// <summary>Adds a twin with a whole term, which several tasks can share.</summary>
    public TextTreeData TwinTerm(string term, BasicEventData tried) => AddTwinTerm(term, tried, null);

    /// <summary>Has the task's hints wait for a channel, such as that of <see cref="Script.TriesAt"/>.</summary>
    public TextTreeData HintsFrom(BasicEventData due)
    {
        PendingTask!.HintsDue = due;
        return this;
    }

    /// <summary>Leaves out the tree's task if the player has done it already.</summary>
    /// <param name="line">The line whose turn it is.</param>
    /// <returns>Whether the tree ends before this line.</returns>
    public bool TryLeaveOut(int line)
    {
        if (PendingTask is not { Done.AllConditionsMet: true } task || line != task.Index)
            return false;

        task.IsLeftOut = true;
        return true;
    }

    TextTreeData AddTwin(string key, BasicEventData? tried, ConditionChecker? applies) => AddTwinTerm(TermOf(key), tried, applies);

    TextTreeData AddTwinTerm(string term, BasicEventData? tried, ConditionChecker? applies)
    {
        var task = PendingTask ?? throw new InvalidOperationException($"The twin {term} must follow a task");
        task.Twins.Add(new TwinLine(term, tried, applies));
        return Add(new TextLine(term, TextBox.MessageType.Unskippable, END_TOKEN, AdvanceLineEvent: task.Finished));
    }

    /// <param name="Finished">Ends the task's line and its twins.</param>
    internal sealed record TaskLine(int Index, [property: Hears] BasicEventData Finished, [property: Raises] BasicEventData? Begun)
    {
        public List<TwinLine> Twins { get; } = [];

        /// <summary>
        /// Met when the player has done it. Set by <see cref="Script.Instruct(TextTreeData, ConditionChecker, TutorialAttributeBase[])"/>.
        /// </summary>
        public ConditionChecker? Done { get; set; }

        /// <summary>The task was done before its line came, so that nobody had to say it.</summary>
        public bool IsLeftOut { get; set; }

        /// <summary>Shows the hints, if they don't come with the line.</summary>
        [Hears]
        public BasicEventData? HintsDue { get; set; }
    }

    internal sealed record TwinLine(string Term, [property: Hears] BasicEventData? Tried, ConditionChecker? Applies);
}
