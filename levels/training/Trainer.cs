/// <summary>
/// He tells new staff what comes next, and says it plainly to whoever is stuck. Never has a mug fallen from his head, and he has an eye on
/// whatever flies.
/// </summary>
internal sealed class Trainer : Component
{
    const string WAVE = "wave", POINT = "point";
    const float RUDE = 1.5f;                  // metres a second
    const float PATIENCE = 30;                // seconds until he says a thing more plainly

    readonly Lines _praise = new("Trainer_Praise_1", "Trainer_Praise_2", "Trainer_Praise_3", "Trainer_Praise_4");
    readonly Lines _complaints = new("Trainer_Complaint_1", "Trainer_Complaint_2", "Trainer_Complaint_3");

    Talker _talker = null!;
    Animator _animator = null!;
    LookAtSolver _gaze = null!;
    float _lastHit = -1;

    public required Bubble Bubble { get; init; }

    /// <summary>What he says stands on the one that the player looks at most.</summary>
    public required Transform[] BubblePlaces { get; init; }

    /// <summary>Who has won it needs no teaching.</summary>
    public required MacGuffin Trophy { get; init; }

    internal readonly Listeners _Listeners = new();

    bool HasBeenWon => Trophy.CurrentStateIndex != (int)MacGuffin.State.Undiscovered;

    protected override void OnCreate()
    {
        var model = Model.Load("training/trainer");
        var body = model.Place(Transform);
        Object.Add(new CapsuleCollider { Radius = 0.3f, Height = 1.9f, Centre = new Vector3(0, 0.95f, 0), Surface = "Clothing" });
        _animator = body.Add(new Animator(Manners(model.Clips)));
        _talker = body.Add(new Talker { Bubble = Bubble, Babble = "Babble_Trainer" });
        _gaze = body.Add(new LookAtSolver { Bones = [(body.Part("body").Transform, 0.15f), (body.Part("head").Transform, 0.6f)], MaxYaw = 60 });
    }

    protected override void OnStart()
    {
        _gaze.Target = Headset.HeadCamera?.Transform;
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

    protected override void OnContactEnter(in Contact contact)
    {
        if (contact.RelativeVelocity.Length() < RUDE || Time.Now - _lastHit < 1)
            return;

        _lastHit = Time.Now;
        Say(_complaints.Next());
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

        _talker.Say(Terms.Translate(term));
        if (gesture is not null)
            _animator.SetTrigger(gesture);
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

    static AnimatorGraph Manners(ModelClips clips)
    {
        var graph = new AnimatorGraph().Bool("isTalking").Trigger(WAVE).Trigger(POINT);
        var body = graph.Layer("Body");
        body.State("Idle", clips["idle"].Looped());
        body.State("Talk", clips["talk"].Looped());
        body.State("Wave", clips["wave"]);
        body.State("Point", clips["point"]);
        body.FromAny().To("Wave", 0.2f).If(WAVE);
        body.FromAny().To("Point", 0.2f).If(POINT);
        body.From("Idle").To("Talk", 0.25f).If("isTalking");
        body.From("Talk").To("Idle", 0.3f).IfNot("isTalking");
        body.From("Wave").To("Idle", 0.3f).AtEnd();
        body.From("Point").To("Idle", 0.3f).AtEnd();
        return graph;
    }

    internal sealed class Listeners
    {
        /// <summary>Somebody has hit the bin.</summary>
        public BasicEventData? OnScored;

        /// <summary>The player has tried something too early.</summary>
        public BasicEventData? OnStuck;
    }
}
