/// <summary>
/// The receptionist. She has seen everything, she blinks, she looks at whoever stands before her, and she has a line for those who
/// come near and for those who ring.
/// </summary>
public sealed class Clerk : Component
{
    const float NEAR = 3.5f, AWAY = 4.4f;     // metres
    const float SIGN = 0.5f;                  // seconds that a thumb must be up to be meant
    const float RUDE = 1.5f;                  // metres a second

    readonly Lines _directions = new("Clerk_Direction_1", "Clerk_Direction_2");
    readonly Lines _congratulations = new("Clerk_Hired_1", "Clerk_Hired_2");
    readonly Lines _answers = new("Clerk_Answer_1", "Clerk_Answer_2", "Clerk_Answer_3", "Clerk_Answer_4", "Clerk_Answer_5");
    readonly Lines _sighs = new("Clerk_Sigh_1", "Clerk_Sigh_2", "Clerk_Sigh_3");
    readonly Lines _complaints = new("Clerk_Complaint_1", "Clerk_Complaint_2", "Clerk_Complaint_3");
    readonly Lines _thanks = new("Clerk_Thanks_1", "Clerk_Thanks_2");
    readonly Lines _thumbsUp = new("Clerk_ThumbsUp"), _thumbsDown = new("Clerk_ThumbsDown");

    Talker _talker = null!;
    Transform _head = null!;
    Animator _animator = null!;
    LookAtSolver _gaze = null!;
    float _nextLook = 9;
    int _sign;
    float _signSeenFor;
    float _lastHit = -1;
    bool _knowsPlayer;

    public required Bubble Bubble { get; init; }

    Transform? Player => Headset.HeadCamera?.Transform;

    bool IsSpeaking => _talker.IsSpeaking;

    /// <summary>Somebody has rung for her.</summary>
    public void Answer()
    {
        if (!IsSpeaking)
            _animator.SetTrigger("startle");

        Say(_answers.Next());
    }

    /// <summary>Something has fallen from her counter. She looks where it lies.</summary>
    public void Sigh(Transform fallen)
    {
        _gaze.Target = fallen;
        CancelCalls(LookBack);
        CallLater(LookBack, 2.5f);
        if (!IsSpeaking)
            Say(_sighs.Next());
    }

    /// <summary>Somebody applauds.</summary>
    public void Thank()
    {
        if (IsSpeaking || !_knowsPlayer)
            return;

        _animator.SetTrigger("wave");
        Say(_thanks.Next());
    }

    protected override void OnCreate()
    {
        var model = Model.Load("lobby/clerk");
        var body = model.Place(Transform);
        _head = body.Part("head").Transform;
        Object.Add(new CapsuleCollider { Radius = 0.3f, Height = 1.75f, Centre = new Vector3(0, 0.88f, 0), Surface = "Clothing" });
        _animator = body.Add(new Animator(Manners(model.Clips)));
        _talker = body.Add(new Talker { Bubble = Bubble, Babble = "Babble_Receptionist" });
        _gaze = body.Add(new LookAtSolver { Bones = [(body.Part("body").Transform, 0.2f), (_head, 1)], MaxYaw = 60 });
    }

    protected override void OnStart() => LookBack();

    protected override void OnContactEnter(in Contact contact)
    {
        // What bounces off her may touch her again; she says it once.
        if (contact.RelativeVelocity.Length() < RUDE || Time.Now - _lastHit < 1)
            return;

        _lastHit = Time.Now;
        _animator.SetTrigger("startle");
        Say(_complaints.Next());
    }

    protected override void OnTick()
    {
        NoticePlayer();
        NoticeSigns();
        // While she checks her counter, the player has to wait.
        _gaze.Weight = Scalars.Towards(_gaze.Weight, _animator.Current().Is("Look") ? 0 : 1, 3 * Time.Delta);
        if (Time.Now < _nextLook)
            return;

        // All in order? All in order.
        _nextLook = Time.Now + RandomSource.Cosmetic.Range(9f, 18f);
        if (!IsSpeaking)
            _animator.SetTrigger("look");
    }

    void NoticePlayer()
    {
        if (Player is not { } player)
            return;

        var distance = Vector3.Distance(player.Position, _head.Position);
        if (distance > AWAY)
            _knowsPlayer = false;

        var greets = !_knowsPlayer && distance < NEAR && Time.SinceLoad > 1.5f && !IsSpeaking;
        if (!greets)
            return;

        _knowsPlayer = true;
        _animator.SetTrigger("wave");
        var isTrained = LevelManager.instance?.IsLevelCompleted(Levels.Training) ?? false;
        Say((isTrained ? _congratulations : _directions).Next());
    }

    void NoticeSigns()
    {
        var thumb = 0f;
        foreach (var glove in Run.Get<GloveRegistry>().All)
        {
            if (MathF.Abs(glove.ThumbDirection) > MathF.Abs(thumb))
                thumb = glove.ThumbDirection;
        }

        var sign = MathF.Abs(thumb) > 0.8f ? Math.Sign(thumb) : 0;
        var seenBefore = sign == _sign ? _signSeenFor : 0;
        (_sign, _signSeenFor) = (sign, seenBefore + Time.Delta);
        if (_knowsPlayer && sign != 0 && seenBefore < SIGN && _signSeenFor >= SIGN && !IsSpeaking)
            Say((sign > 0 ? _thumbsUp : _thumbsDown).Next());
    }

    void Say(string term) => _talker.Say(Terms.Translate(term));

    void LookBack() => _gaze.Target = Player;

    static AnimatorGraph Manners(ModelClips clips)
    {
        var graph = new AnimatorGraph().Bool("isTalking").Trigger("wave").Trigger("look").Trigger("startle");
        var body = graph.Layer("Body");
        body.State("Idle", clips["idle"].Looped());
        body.State("Talk", clips["talk"].Looped());
        body.State("Look", clips["look"]);
        body.State("Wave", clips["wave"]);
        body.State("Startled", clips["startled"]);

        body.FromAny().To("Startled", 0.06f).If("startle");
        body.FromAny().To("Wave", 0.2f).If("wave");
        body.From("Idle").To("Look", 0.4f).If("look");
        body.From("Idle").To("Talk", 0.25f).If("isTalking");
        body.From("Talk").To("Idle", 0.3f).IfNot("isTalking");
        body.From("Startled").To("Idle", 0.3f).AtEnd();
        body.From("Wave").To("Idle", 0.3f).AtEnd();
        body.From("Look").To("Idle", 0.4f).AtEnd();
        return graph;
    }
}
