/// <summary>
/// He tells new staff what comes next, and says it plainly to whoever is stuck. Never has a mug fallen from his head, and he has an eye on
/// whatever flies.
/// </summary>
internal sealed class Trainer : CharacterBase
{
    const string WAVE = "wave", POINT = "point";
    const float PATIENCE = 30;                // seconds until he says a thing more plainly

    readonly Lines _praise = new("Trainer_Praise_1", "Trainer_Praise_2", "Trainer_Praise_3", "Trainer_Praise_4");
    readonly Lines _complaints = new("Trainer_Complaint_1", "Trainer_Complaint_2", "Trainer_Complaint_3");

    Talker _talker = null!;

    public required Bubble Bubble { get; init; }

    /// <summary>What he says stands on the one that the player looks at most.</summary>
    public required Transform[] BubblePlaces { get; init; }

    /// <summary>Who has won it needs no teaching.</summary>
    public required MacGuffin Trophy { get; init; }

    internal readonly Listeners _Listeners = new();

    bool HasBeenWon => Trophy.CurrentStateIndex != (int)MacGuffin.State.Undiscovered;

    protected override void InitAnimReferences() { }

    protected override void OnCreate()
    {
        base.OnCreate();
        _talker = _ArtContainer!.Add(new Talker { Bubble = Bubble, Babble = "Babble_Trainer" });
        Object.Get<BodyCollision>()!.OnHit.AddCallback(_ => Say(_complaints.Next()));
    }

    protected override void OnStart()
    {
        base.OnStart();
        StartRoutine(Teach());
    }

    protected override void OnEnable()
    {
        _Listeners.OnScored?.Subscribe(Praise);
        _Listeners.OnStuck?.Subscribe(Explain);
    }

    protected override void OnDisable()
    {
        _Listeners.OnScored?.Unsubscribe(Praise);
        _Listeners.OnStuck?.Unsubscribe(Explain);
    }

    IEnumerator Teach()
    {
        yield return Wait.Seconds(1.5f);
        if (HasBeenWon)
        {
            Say("Trainer_WelcomeBack", WAVE);
            yield break;
        }

        var first = GoalManager.GetNextGoal();
        Say("Trainer_Greeting", WAVE);
        while (_talker.IsSpeaking && GoalManager.GetNextGoal() == first)
            yield return null;

        while (GoalManager.GetNextGoal() is { } goal)
        {
            Say(goal.HintData._vagueToken, GestureFor(goal));
            var plainAt = Time.Now + PATIENCE;
            while (GoalManager.GetNextGoal() == goal && Time.Now < plainAt)
                yield return null;

            if (GoalManager.GetNextGoal() == goal)
                Explain();

            while (GoalManager.GetNextGoal() == goal)
                yield return null;
        }

        if (HasBeenWon)
            Say("Trainer_Farewell", WAVE);
    }

    void Explain()
    {
        if (!HasBeenWon && GoalManager.GetNextGoal() is { } goal)
            Say(goal.HintData._specificToken, GestureFor(goal));
    }

    void Praise() => Say(_praise.Next(), WAVE);

    void Say(string term, string? gesture = null)
    {
        if (Headset.HeadCamera?.Transform is { } eyes)
            Bubble.Transform.Position = FindPlaceInView(eyes).Position;

        _talker.Say(Localisation.Translate(term));
        if (gesture is not null)
            _Anim.SetTrigger(TextHash.Of(gesture));
    }

    Transform FindPlaceInView(Transform eyes)
    {
        var best = BubblePlaces[0];
        foreach (var place in BubblePlaces)
        {
            if (AngleTo(place) < AngleTo(best))
                best = place;
        }

        return best;

        float AngleTo(Transform place) => Vectors.Angle(eyes.Forward, place.Position - eyes.Position);
    }

    /// <summary>The gear stands under the screen, and that is where his stick points.</summary>
    static string? GestureFor(GoalData goal) => goal == TrainingGoals.Gear ? POINT : null;

    internal sealed class Listeners
    {
        /// <summary>Somebody has hit the bin.</summary>
        public BasicEventData? OnScored;

        /// <summary>The player has tried something too early.</summary>
        public BasicEventData? OnStuck;
    }
}
