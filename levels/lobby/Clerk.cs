/// <summary>
/// The receptionist. She has seen everything, she blinks, she looks at whoever stands before her, and she has a line for those who
/// come near and for those who ring.
/// </summary>
internal sealed class Clerk : CharacterBase
{
    const float NEAR = 3.5f, AWAY = 4.4f;     // metres
    const float SIGN = 0.5f;                  // seconds that a thumb must be up to be meant

    readonly Lines _directions = new("Clerk_Direction_1", "Clerk_Direction_2");
    readonly Lines _congratulations = new("Clerk_Hired_1", "Clerk_Hired_2");
    readonly Lines _answers = new("Clerk_Answer_1", "Clerk_Answer_2", "Clerk_Answer_3", "Clerk_Answer_4", "Clerk_Answer_5");
    readonly Lines _sighs = new("Clerk_Sigh_1", "Clerk_Sigh_2", "Clerk_Sigh_3");
    readonly Lines _complaints = new("Clerk_Complaint_1", "Clerk_Complaint_2", "Clerk_Complaint_3");
    readonly Lines _thanks = new("Clerk_Thanks_1", "Clerk_Thanks_2");
    readonly Lines _thumbsUp = new("Clerk_ThumbsUp"), _thumbsDown = new("Clerk_ThumbsDown");

    Talker _talker = null!;
    Lines? _sign;
    float _signSeenFor, _signSeenAt;
    bool _knowsPlayer;

    public required Bubble Bubble { get; init; }

    Transform? Player => Headset.HeadCamera?.Transform;

    bool IsSpeaking => _talker.IsSpeaking;

    /// <summary>Somebody has rung for her.</summary>
    public void Answer()
    {
        if (!IsSpeaking)
            Gesture("startled");

        Say(_answers.Next());
    }

    /// <summary>Something has fallen from her counter. She looks where it lies.</summary>
    public void Sigh(Transform fallen)
    {
        LookAt!.OverrideTarget(fallen);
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

        Gesture("wave");
        Say(_thanks.Next());
    }

    protected override void InitAnimReferences() { }

    protected override void OnCreate()
    {
        base.OnCreate();
        _talker = _ArtContainer!.Add(new Talker { Bubble = Bubble, Babble = "Babble_Receptionist" });
        Object.Get<BodyCollision>()!.OnHit.AddCallback(_ => Say(_complaints.Next()));
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        PlayerHandSelfActions.OnClap.AddCallback(Thank);
        PlayerHandSelfActions.OnThumbsUp.AddCallback(OnThumbsUp);
        PlayerHandSelfActions.OnThumbsDown.AddCallback(OnThumbsDown);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        PlayerHandSelfActions.OnClap.RemoveCallback(Thank);
        PlayerHandSelfActions.OnThumbsUp.RemoveCallback(OnThumbsUp);
        PlayerHandSelfActions.OnThumbsDown.RemoveCallback(OnThumbsDown);
    }

    protected override void OnTick() => NoticePlayer();

    void NoticePlayer()
    {
        if (Player is not { } player)
            return;

        var distance = Vector3.Distance(player.Position, BodyRefs._Head!.Position);
        if (distance > AWAY)
            _knowsPlayer = false;

        var greets = !_knowsPlayer && distance < NEAR && Time.SinceLoad > 1.5f && !IsSpeaking;
        if (!greets)
            return;

        _knowsPlayer = true;
        Gesture("wave");
        var isTrained = LevelManager.instance?.IsLevelCompleted(Levels.Training) ?? false;
        Say((isTrained ? _congratulations : _directions).Next());
    }

    void OnThumbsUp(Vorlix.VXInput.Controller _) => NoticeSign(_thumbsUp);

    void OnThumbsDown(Vorlix.VXInput.Controller _) => NoticeSign(_thumbsDown);

    void NoticeSign(Lines reply)
    {
        var sinceLastReport = Time.Now - _signSeenAt;
        var isStillHeld = reply == _sign && sinceLastReport < 0.1f;
        var seenBefore = isStillHeld ? _signSeenFor : 0;
        (_sign, _signSeenAt, _signSeenFor) = (reply, Time.Now, isStillHeld ? seenBefore + sinceLastReport : 0);
        if (_knowsPlayer && seenBefore < SIGN && _signSeenFor >= SIGN && !IsSpeaking)
            Say(reply.Next());
    }

    void Say(string term) => _talker.Say(Localisation.Translate(term));

    void Gesture(string name) => _Anim.SetTrigger(TextHash.Of(name));

    void LookBack() => LookAt!.ResetTarget();
}
