/// <summary>He teaches new staff to take, place and throw. Never has a mug fallen from his head, and he has an eye on whatever flies.</summary>
internal sealed class Trainer : Component
{
    const float RUDE = 1.5f;                  // metres a second

    readonly Lines _greetings = new("First shift?\nTake something.\nAnything.");
    readonly Lines _praise = new("Right in.\nYou're hired. Again.", "Nice arm!", "The bin thanks you.", "Throwing: passed.");
    readonly Lines _complaints = new("The bin.\nNot me.", "Mind the mugs.", "Close. But no.");
    readonly Lines _congratulations = new("It works!\nIt never does.\nTake the key.");

    Talker _talker = null!;
    Animator _animator = null!;
    LookAtSolver _gaze = null!;
    /// <summary>
    /// Starts a full second before zero, so that a hit at time 0 already counts: 0 - -1 is 1, which
    /// is not under 1.
    /// </summary>
    float _lastHit = -1;

    public required Bubble Bubble { get; init; }

    internal readonly Listeners _Listeners = new();

    /// <summary>Somebody has hit the bin.</summary>
    public void Praise() => Cheer(_praise);

    protected override void OnCreate()
    {
        var model = Model.Load("trainer");
        var body = model.Place(Transform);
        // The centre is at half the height, so the capsule stands on his origin and reaches up to
        // 1.9.
        Object.Add(new CapsuleCollider { Radius = 0.3f, Height = 1.9f, Centre = new Vector3(0, 0.95f, 0), Surface = "Clothing" });
        _animator = body.Add(new Animator(Manners(model.Clips)));
        _talker = body.Add(new Talker { Bubble = Bubble, Babble = "Babble_Trainer" });
        _gaze = body.Add(new LookAtSolver { Bones = [(body.Part("body").Transform, 0.15f), (body.Part("head").Transform, 0.6f)], MaxSideways = 60 });
    }

    protected override void OnStart()
    {
        _gaze.Target = Headset.Eyes?.Transform;
        StartRoutine(Greet());
    }

    /// <summary>
    /// Paired with OnDisable, so that he hears the channel just while he is enabled and isn't
    /// subscribed twice when switched on again. Without a channel both do nothing.
    /// </summary>
    protected override void OnEnable() => _Listeners.OnDoneWell?.Subscribe(Congratulate);

    protected override void OnDisable() => _Listeners.OnDoneWell?.Unsubscribe(Congratulate);

    protected override void OnContactEnter(in Contact contact)
    {
        // What is ignored doesn't touch _lastHit, so a rain of mugs can't keep him silent: hard
        // hits at 10, 10.6 and 11.1 seconds give complaints at 10 and 11.1.
        if (contact.RelativeVelocity.Length() < RUDE || Time.Now - _lastHit < 1)
            return;

        _lastHit = Time.Now;
        _talker.Say(_complaints.Next());
    }

    void Congratulate() => Cheer(_congratulations);

    /// <summary>
    /// Complaints don't come through here, so he scolds without waving.
    /// </summary>
    void Cheer(Lines lines)
    {
        _animator.SetTrigger("wave");
        _talker.Say(lines.Next());
    }

    IEnumerator Greet()
    {
        yield return Wait.Seconds(1.5f);
        Cheer(_greetings);
    }

    static AnimatorGraph Manners(ModelClips clips)
    {
        // The trigger's name has to stay the same as in Cheer.
        var graph = new AnimatorGraph().Bool("isTalking").Trigger("wave");
        var body = graph.Layer("Body");
        body.State("Idle", clips["idle"].Looped());
        body.State("Talk", clips["talk"].Looped());
        body.State("Wave", clips["wave"]);
        // From any state, so that a cheer can break in while he talks.
        body.FromAny().To("Wave", 0.2f).If("wave");
        body.From("Idle").To("Talk", 0.25f).If("isTalking");
        body.From("Talk").To("Idle", 0.3f).IfNot("isTalking");
        // Back to Idle even in mid-sentence; if isTalking still holds, Idle passes him on to Talk.
        body.From("Wave").To("Idle", 0.3f).AtEnd();
        return graph;
    }

    internal sealed class Listeners
    {
        /// <summary>He is proud of the player.</summary>
        public BasicEventData? OnDoneWell;
    }
}
