/// <summary>
/// The receptionist. She has seen everything, she blinks, she looks at whoever stands before her, and she has a line for those who
/// come near and for those who ring.
/// </summary>
public sealed class Clerk : Component
{
    /// <summary>
    /// Two distances keep her from greeting over and over at the edge. A player greeted at 2.5 can
    /// step back to 3.2 and return in silence; only beyond 3.6 does she forget, and a return within
    /// 2.8 is greeted again.
    /// </summary>
    const float NEAR = 2.8f, AWAY = 3.6f;     // metres
    const float BLINK = 0.16f;                // seconds
    const float SIGN = 0.5f;                  // seconds that a thumb must be up to be meant
    const float RUDE = 1.5f;                  // metres a second
    const float OPEN_MOUTH = 500;             // how wide a voice at full level would open it

    readonly Lines _greetings = new("Take the elevator, dear.\nIt gets lonely.", "Back again, dear?\nIt still isn't here.");

    readonly Lines _answers = new(
        "Yes, dear?\nI'm right here.",
        "One ring is plenty.",
        "It's on its way.\nIt's always on its way.",
        "I could do this all day.\nI have.",
        "That was somebody's\nfavourite note once.");

    readonly Lines _sighs = new("Leave it, dear.\nIt likes the floor.", "Twelve calm days.\nWe had twelve.", "Gravity. Every time.");

    readonly Lines _complaints = new("I saw that, dear.", "Missed the bin.", "That's going\nin the book.");

    readonly Lines _thanks = new("You're too kind.", "Encore? Dear,\nI only sit here.");

    readonly Lines _thumbsUp = new("And to you, dear."), _thumbsDown = new("Noted. Filed. Forgotten.");

    SkinnedRenderer _face = null!;
    Transform _head = null!;
    Animator _animator = null!;
    LookAtSolver _gaze = null!;
    Routine? _speech;
    Voice? _voice;
    int _blink, _talk;
    float _mouth, _nextBlink = 2, _nextLook = 9;
    int _sign;
    float _signSeenFor;
    /// <summary>
    /// One second before zero, so that even a hit at time 0 passes the one-second gap in
    /// OnContactEnter.
    /// </summary>
    float _lastHit = -1;
    bool _knowsPlayer;

    public required Bubble Bubble { get; init; }

    Transform? Player => Headset.Eyes?.Transform;

    /// <summary>
    /// True until the bubble is hidden, reading time included, since Speak runs that long.
    /// </summary>
    bool IsSpeaking => _speech is { IsRunning: true };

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
        // Cancelled first so that a second fall within 2.5 seconds gets its full time; the earlier
        // call would otherwise turn her gaze back too soon.
        CancelCalls(LookBack);
        CallLater(LookBack, 2.5f);
        if (!IsSpeaking)
            Say(_sighs.Next());
    }

    /// <summary>Somebody applauds.</summary>
    public void Thank()
    {
        if (IsSpeaking)
            return;

        _animator.SetTrigger("wave");
        Say(_thanks.Next());
    }

    public void Say(string words)
    {
        // A stopped Speak never reaches its own ending, so the voice has to be faded here. The
        // bubble and isTalking need no reset, as the new routine begins by setting both.
        StopRoutine(_speech);
        _voice?.FadeOut();
        _speech = StartRoutine(Speak(words));
    }

    protected override void OnCreate()
    {
        var model = Model.Load("clerk");
        var body = model.Place(Transform);
        _face = body.GetInChildren<SkinnedRenderer>()!;
        (_blink, _talk) = (_face.FindShape("blink"), _face.FindShape("talk"));
        _head = body.Find("head")!.Transform;
        Bubble.Speaker = _head;
        Object.Add(new CapsuleCollider { Radius = 0.3f, Height = 1.75f, Centre = new Vector3(0, 0.88f, 0), Surface = "Clothing" });
        _animator = body.Add(new Animator(Manners(model.Clips)));
        _gaze = body.Add(new LookAtSolver { Bones = [(body.Find("body")!.Transform, 0.2f), (_head, 1)], MaxSideways = 60 });
    }

    protected override void OnStart() => LookBack();

    protected override void OnContactEnter(in Contact contact)
    {
        // What bounces off her may touch her again; she says it once.
        if (contact.RelativeVelocity.Length() < RUDE || Time.Now - _lastHit < 1)
            return;

        // Only a hit that counts restarts the second, so the bounces in between can't stretch it.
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
        _nextLook = Time.Now + Dice.Show.Range(9f, 18f);
        // The next time is already drawn, so a look that falls due while she speaks is skipped and
        // not made up for.
        if (!IsSpeaking)
            _animator.SetTrigger("look");
    }

    /// <summary>After the clips, which have a face of their own.</summary>
    protected override void OnLate()
    {
        // Negative until the blink is due. Then it runs from 0 to 0.16 while the lid follows half
        // a sine wave: 0, 100 at 0.08, and 0 again. After that a draw under 0.2 brings another
        // blink 0.1 seconds later; otherwise the wait is 1.8 to 5 seconds.
        var sinceBlink = Time.Now - _nextBlink;
        if (sinceBlink > BLINK)
            _nextBlink = Time.Now + (Dice.Show.Value < 0.2f ? 0.1f : Dice.Show.Range(1.8f, 5f));

        _face.SetShape(_blink, sinceBlink is > 0 and < BLINK ? 100 * MathF.Sin(MathF.PI * sinceBlink / BLINK) : 0);

        var level = _voice is { IsPlaying: true } ? _voice.Level : 0;
        // A level of 0.2 already gives the full 100. The mouth covers 0.4 of the rest on each
        // call: from 0 towards 100 it goes 40, 64, 78.4.
        _mouth = float.Lerp(_mouth, Math.Min(100, level * OPEN_MOUTH), 0.4f);
        _face.SetShape(_talk, _mouth);
    }

    void NoticePlayer()
    {
        if (Player is not { } player)
            return;

        var distance = Vector3.Distance(player.Position, _head.Position);
        if (distance > AWAY)
            _knowsPlayer = false;

        // _knowsPlayer stays false while she is speaking or the scene is new, so the greeting is
        // only put off if the player stays near.
        var greets = !_knowsPlayer && distance < NEAR && Time.SinceLoad > 1.5f && !IsSpeaking;
        if (!greets)
            return;

        _knowsPlayer = true;
        _animator.SetTrigger("wave");
        Say(_greetings.Next());
    }

    void NoticeSigns()
    {
        var thumb = 0f;
        foreach (var glove in Run.Get<Gloves>().All)
        {
            if (MathF.Abs(glove.Thumb) > MathF.Abs(thumb))
                thumb = glove.Thumb;
        }

        var sign = MathF.Abs(thumb) > 0.8f ? Math.Sign(thumb) : 0;
        var seenBefore = sign == _sign ? _signSeenFor : 0;
        (_sign, _signSeenFor) = (sign, seenBefore + Time.Delta);
        // True only on the tick that crosses half a second, say from 0.49 to 0.51, so a thumb held
        // up gets one line. If she is speaking on that tick, the sign has to be dropped or changed
        // and then made anew.
        if (sign != 0 && seenBefore < SIGN && _signSeenFor >= SIGN && !IsSpeaking)
            Say((sign > 0 ? _thumbsUp : _thumbsDown).Next());
    }

    IEnumerator Speak(string words)
    {
        Bubble.Say(words);
        _animator.SetBool("isTalking", true);
        _voice = Sound.Follow("Babble_Receptionist", _head);
        while (Bubble.IsTyping)
            yield return null;

        _voice?.FadeOut();
        _animator.SetBool("isTalking", false);
        // Time to read, counted from the end of the typing: the 19 characters of "One ring is
        // plenty." stay for 2.77 seconds.
        yield return Wait.Seconds(2.2f + words.Length * 0.03f);
        Bubble.Hide();
    }

    void LookBack() => _gaze.Target = Player;

    static AnimatorGraph Manners(IReadOnlyDictionary<string, Clip> clips)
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
        // Startled and Wave go back to Idle even in mid-sentence; if isTalking is still set, Idle
        // then leads on to Talk.
        body.From("Startled").To("Idle", 0.3f).AtEnd();
        body.From("Wave").To("Idle", 0.3f).AtEnd();
        body.From("Look").To("Idle", 0.4f).AtEnd();
        return graph;
    }

    /// <summary>What she says on one occasion, one after the other.</summary>
    sealed class Lines(params string[] lines)
    {
        int _said;

        /// <summary>
        /// Goes round in order: the sixth answer is the first of the five again. Each Lines keeps
        /// its own count.
        /// </summary>
        public string Next() => lines[_said++ % lines.Length];
    }
}
