/*
 * Runs a receptionist who greets a player that comes near and breaks off when the player leaves.
 * OnTick compares the distance to her head with two thresholds and keeps the result in
 * _hasGreeted, which also decides whether claps and thumbs get a reply. Thumbs pass through
 * NoticeSign, which measures how long one is held. The bell, a hit and a fallen item do not depend
 * on the greeting.
 */
using Vorlix;

/// <summary>The receptionist. She greets the player with a question, and has a remark for the bell, for gestures, and for what is dropped or thrown.</summary>
internal sealed class Clerk : TalkingCharacter
{
    /// <summary>
    /// The gap between the two keeps a player on the border from setting off greeting after
    /// greeting: at 4 metres nothing changes, whether she has greeted or not.
    /// </summary>
    const float NEAR = 3.5f, AWAY = 4.4f;       // metres
    const float SIGN_TIME = 0.5f;               // seconds for which a thumb must be held
    const string END = TextTreeData.END_TOKEN;

    /// <summary>
    /// A yes goes on to Slower, whose END stops the tree before Off; a no jumps straight to Off.
    /// </summary>
    readonly TextTreeData _welcome = Tree("Welcome")
        .Remark("Way").Gesturing("wave")
        .Ask("Again", no: "Off")
        .Remark("Slower", next: END).Gesturing("explain")
        .Remark("Off").Gesturing("point");

    readonly TextTreeData _hired = Tree("Hired")
        .Remark("Key").Gesturing("wave")
        .Ask("Happy", no: "No")
        .Remark("Yes", next: "Wait").Gesturing("shake")
        .Remark("No").Gesturing("nod")
        .Remark("Wait").Gesturing("shrug");

    readonly TextTreeData _answers = Tree("Answer").OneLiners(5, "startled", Cast.Receptionist);
    readonly TextTreeData _sighs = Tree("Sigh").OneLiners(3), _complaints = Tree("Complaint").OneLiners(3), _thanks = Tree("Thanks").OneLiners(2, "wave");
    readonly TextTreeData _thumbsUp = Tree("ThumbsUp").OneLiners(1, "nod"), _thumbsDown = Tree("ThumbsDown").OneLiners(1, "shake");

    TextTreeData? _signReply;
    float _signSeenSince, _signSeenAt;
    bool _hasGreeted;

    public static bool IsPlayerTrained => LevelManager.instance?.IsLevelCompleted(Levels.Training) ?? false;

    public TextTreeData[] Trees => [_welcome, _hired, _answers, _sighs, _complaints, _thanks, _thumbsUp, _thumbsDown];

    /// <summary>Answers the bell.</summary>
    public void Answer() => SayNext(_answers);

    /// <summary>Looks after an item that has fallen off the counter.</summary>
    public void Sigh(Transform fallen)
    {
        LookAt!.OverrideTarget(fallen);
        // Restarts the wait: if a second item falls 2 seconds after the first, she looks back 4.5
        // seconds after the first, not 2.5.
        CancelCalls(LookBack);
        CallLater(LookBack, 2.5f);
        if (!IsTalking())
            SayNext(_sighs);
    }

    protected override void InitAnimReferences() { }

    protected override void OnCreate()
    {
        base.OnCreate();
        Object.Get<BodyCollision>()!.OnHit.AddCallback(_ => SayNext(_complaints));
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        PlayerHandSelfActions.OnClap.AddCallback(OnClap);
        PlayerHandSelfActions.OnThumbsUp.AddCallback(OnThumbsUp);
        PlayerHandSelfActions.OnThumbsDown.AddCallback(OnThumbsDown);
    }

    protected override void OnTick()
    {
        var distance = Vector3.Distance(VXCameraRig.instance.GetCenter().Position, BodyRefs._Head!.Position);
        if (_hasGreeted && distance > AWAY)
        {
            _hasGreeted = false;
            CancelAllTextTrees();
        }
        else if (!_hasGreeted && distance < NEAR && Time.SinceLoad > 1.5f && !IsTalking())
        {
            _hasGreeted = true;
            Interrupt(IsPlayerTrained ? _hired : _welcome);
        }
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        PlayerHandSelfActions.OnClap.RemoveCallback(OnClap);
        PlayerHandSelfActions.OnThumbsUp.RemoveCallback(OnThumbsUp);
        PlayerHandSelfActions.OnThumbsDown.RemoveCallback(OnThumbsDown);
    }

    static TextTreeData Tree(string name) => new() { Name = $"Clerk_{name}" };

    void OnClap()
    {
        if (_hasGreeted && !IsTalking())
            SayNext(_thanks);
    }

    void OnThumbsUp(VXInput.Controller _) => NoticeSign(_thumbsUp);

    void OnThumbsDown(VXInput.Controller _) => NoticeSign(_thumbsDown);

    /// <summary>Replies once to each thumb. One that was raised while she talked was meant for her question.</summary>
    void NoticeSign(TextTreeData reply)
    {
        // A hold starts anew when the other thumb is shown or the last call is more than 0.1
        // seconds old, so this relies on repeated calls while a thumb is up.
        if (reply != _signReply || Time.Now - _signSeenAt > 0.1f)
            (_signReply, _signSeenSince) = (reply, Time.Now);

        _signSeenAt = Time.Now;
        // Infinity makes the difference below minus infinity, so this thumb cannot reach
        // SIGN_TIME, even once she falls silent, until the hold starts anew. Otherwise a thumb
        // first seen at 10.0 is answered at the first call from 10.5 on.
        if (IsTalking() || !_hasGreeted)
            _signSeenSince = float.PositiveInfinity;
        else if (Time.Now - _signSeenSince >= SIGN_TIME)
            SayNext(reply);
    }

    void LookBack() => LookAt!.ResetTarget();
}
