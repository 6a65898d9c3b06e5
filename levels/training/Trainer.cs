/// <summary>The trainer names each goal vaguely, and plainly once the player is stuck. He remarks on what is thrown.</summary>
internal sealed class Trainer : TalkingCharacter
{
    const float PATIENCE = 30;      // seconds until the plain hint, or until a question is dropped

    /// <summary>A player who has won it needs no teaching.</summary>
    internal required MacGuffin Trophy;

    internal readonly Listeners _Listeners = new();

    readonly TextTreeData _greeting = Tree("Trainer_Greeting")
        .Remark("Hello").Gesturing("wave")
        .Ask("Sue", no: "Good")
        .Remark("Retry", next: "Sue").Gesturing("shake")
        .Remark("Good").Gesturing("nod");

    readonly TextTreeData _praise = Tree("Trainer_Praise").OneLiners(4, "cheer"), _complaints = Tree("Trainer_Complaint").OneLiners(3);
    readonly TextTreeData _welcomeBack = Tree("Trainer_WelcomeBack").OneLiners(1, "wave"), _farewell = Tree("Trainer_Farewell").OneLiners(1, "clap");
    readonly TextTreeData _hints = CreateHints();

    public TextTreeData[] Trees => [_greeting, _praise, _complaints, _welcomeBack, _farewell, _hints];

    bool HasBeenWon => Trophy.CurrentStateIndex != (int)MacGuffin.State.Undiscovered;

    protected override void InitAnimReferences() { }

    protected override void OnCreate()
    {
        base.OnCreate();
        Object.Get<BodyCollision>()!.OnHit.AddCallback(_ => SayNext(_complaints));
    }

    protected override void OnStart()
    {
        base.OnStart();
        StartRoutine(Teach());
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        _Listeners.OnScored?.Subscribe(Praise);
        _Listeners.OnStuck?.Subscribe(Explain);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        _Listeners.OnScored?.Unsubscribe(Praise);
        _Listeners.OnStuck?.Unsubscribe(Explain);
    }

    static TextTreeData Tree(string name) => new() { Name = name };

    /// <summary>Both hints of every goal, each a talk of its own.</summary>
    static TextTreeData CreateHints()
    {
        var hints = Tree("Training_Hint");
        foreach (var goal in TrainingGoals.All.OrderedGoals)
        {
            // The gear lies under the screen, where his stick points.
            var gesture = goal == TrainingGoals.Gear ? "point" : "explain";
            foreach (var term in (string[])[goal.HintData._vagueToken, goal.HintData._specificToken])
                hints.Remark(term[hints.TermOf("").Length..], next: TextTreeData.END_TOKEN).Gesturing(gesture);
        }

        return hints;
    }

    IEnumerator Teach()
    {
        yield return Wait.Seconds(1.5f);
        if (HasBeenWon)
        {
            SayNext(_welcomeBack);
            yield break;
        }

        var (first, dropAt) = (GoalManager.GetNextGoal(), Time.Now + PATIENCE);
        Interrupt(_greeting);
        while (IsTalking() && GoalManager.GetNextGoal() == first && Time.Now < dropAt)
            yield return null;

        while (GoalManager.GetNextGoal() is { } goal)
        {
            Hint(goal.HintData._vagueToken);
            var plainAt = Time.Now + PATIENCE;
            while (GoalManager.GetNextGoal() == goal && Time.Now < plainAt)
                yield return null;

            if (GoalManager.GetNextGoal() == goal)
                Explain();

            while (GoalManager.GetNextGoal() == goal)
                yield return null;
        }

        if (HasBeenWon)
            SayNext(_farewell);
    }

    void Explain()
    {
        if (!HasBeenWon && GoalManager.GetNextGoal() is { } goal)
            Hint(goal.HintData._specificToken);
    }

    void Hint(string term) => Interrupt(_hints, _hints.GetIndexOfToken(term));

    void Praise() => SayNext(_praise);

    internal sealed class Listeners
    {
        /// <summary>The player has hit the bin.</summary>
        public BasicEventData? OnScored;

        /// <summary>The player has tried something too early.</summary>
        public BasicEventData? OnStuck;
    }
}
