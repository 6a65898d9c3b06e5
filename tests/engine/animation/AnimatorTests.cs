/// <summary>State machine logic: parameters, transitions and clip events. These clips only take time, so no model is needed.</summary>
public sealed class AnimatorTests : IDisposable
{
    readonly Run _run = new();
    readonly SceneObject _actor = new("actor");
    /// <summary>
    /// Shared log of a test: the receivers, the state loggers and the log callback all append here,
    /// so the order of entries across them is part of what gets compared.
    /// </summary>
    readonly List<string> _events = [];

    public AnimatorTests()
    {
        Log.IsSilent = true;
        // Each log entry adds its level to the events, so a logged problem shows up in the
        // compared string as a word such as "Warning", and an empty list also proves that nothing
        // was logged.
        Log.Written.AddCallback(entry => _events.Add($"{entry.Level}"));
    }

    public void Dispose() => _run.Dispose();

    [Theory]
    [InlineData(true, 1f, "step:0 half step:0 half step:0 half")]
    [InlineData(true, 0.01f, "step:0 half step:0 half step:0 half")]
    [InlineData(true, 0.3f, "step:0 half step:0 half step:0 half")]
    [InlineData(true, 2.9f, "step:0 half step:0 half step:0 half")]
    [InlineData(false, 0.7f, "step:0 half end")]
    [InlineData(false, 2.9f, "step:0 half end")]
    public void Clip_events_are_neither_skipped_nor_doubled_by_long_frames(bool loops, float frame, string calls)
    {
        var clip = new Clip("walk", 1).WithEvent(0.5f, "Half").WithEvent(0, "Step", number: 0);
        var graph = new AnimatorGraph();
        // The looped clip has no "End" event. The one that plays once gets it at 1 s, its very
        // end, to show that a frame running past the end still fires it, and only once.
        graph.Layer("Base Layer").State("Walk", loops ? clip.Looped() : clip.WithEvent(1, "End"));
        _actor.Add(new EventReceiver(_events));
        var animator = _actor.Add(new Animator(graph));

        // The frames always add up to 2.9 s, as the last one is cut: with 0.3 there are nine whole
        // frames (2.7 s) and one of 0.2 s. The loop stops at 2.89 so that rounding in the sum
        // can't add a tiny extra frame. Three rounds begin within 2.9 s and each passes 0.5, which
        // gives three pairs of calls, even when a single frame covers them all.
        for (var time = 0f; time < 2.89f; time += frame)
            animator.Advance(Math.Min(frame, 2.9f - time));

        Assert.Equal(calls, TakeEvents());
    }

    [Fact]
    public void A_clip_event_passes_its_argument_and_starts_routines()
    {
        // The receiver's method decides by its parameter which part of the event it gets: the
        // number, the text, the amount, the whole ClipEvent or nothing.
        _actor.Add(new EventReceiver(_events));
        _actor
            .Add(
                new ClipPlayer(
                    new Clip("act", 0.1f)
                        .WithEvent(0, "Step", number: 7)
                        .WithEvent(0, "Say", text: "hello")
                        .WithEvent(0, "Swell", amount: 0.5f)
                        .WithEvent(0, "Whole", number: 1, text: "all")
                        .WithEvent(0, "Burp")
                        .WithEvent(0, "Nobody")
                )
            )
            .Play(0);
        _run.Tick();
        // All six events sit at time 0 and fire in the first tick, in the order they were added.
        // No method is called "Nobody", and the log callback turns the resulting entry into the
        // last word.
        Assert.Equal("step:7 hello 0.5 all:1 burp Warning", TakeEvents());

        // Burp runs up to its yield within the call itself and goes on one tick later, which shows
        // that the returned enumerator was started as a routine.
        _run.Tick();
        Assert.Equal("pardon", TakeEvents());
    }

    [Fact]
    public void A_trigger_stays_set_until_a_transition_consumes_it_once_for_all_layers()
    {
        var graph = new AnimatorGraph().Trigger("hit").Bool("isAwake").Trigger("other");
        foreach (var name in new[] { "Body", "Face" })
        {
            var layer = graph.Layer(name);
            layer.State("Rest");
            layer.State("Hurt");
            // Both conditions must hold, so "hit" alone has to wait, still set, until "isAwake" is
            // true.
            layer.From("Rest").To("Hurt").If("hit").If("isAwake");
            // This way back needs only the trigger. If "hit" outlived the transition to Hurt, the
            // layers would return to Rest within the five ticks and the test would notice.
            layer.From("Hurt").To("Rest").If("hit");
        }

        var animator = _actor.Add(new Animator(graph));
        animator.SetTrigger("hit");
        animator.SetTrigger("other");
        animator.SetTrigger("unknown");
        _run.Tick(5);
        Assert.Equal("Rest Rest", States());

        animator.SetBool("isAwake", true);
        _run.Tick(5);
        // Both layers must move on the one trigger. If the first layer used it up at once, the
        // second would stay at Rest.
        Assert.Equal("Hurt Hurt", States());
        // "hit" is used up, while "other" stays set because no transition asks for it.
        Assert.Equal((false, true), (animator.GetBool("hit"), animator.GetBool("other")));

        animator.SetTrigger("hit");
        // Reset before any tick has seen it, the trigger must have no effect. Otherwise both
        // layers would go back to Rest.
        animator.ResetTrigger("hit");
        _run.Tick(5);
        Assert.Equal("Hurt Hurt", States());

        string States() => $"{animator.Current(0).Name} {animator.Current(1).Name}";
    }

    /// <summary>
    /// Each case has a name for the failure message, the conditions put on the transition, the
    /// change that meets them, and the time in seconds at which the transition should start. About
    /// 0.53 s means the first tick after the change, since the test waits 37 ticks before making
    /// it.
    /// </summary>
    public static TheoryData<string, Action<StateTransition>, Action<Animator>, float> Transitions() =>
        new()
        {
            { "a bool", static way => way.If("flag"), static animator => animator.SetBool("flag", true), 0.53f },
            { "no bool", static way => way.IfNot("on"), static animator => animator.SetBool("on", false), 0.53f },
            { "an int", static way => way.IfIs("mood", 3), static animator => animator.SetInt("mood", 3), 0.53f },
            { "any other int", static way => way.IfIsNot("mood", 0), static animator => animator.SetInt("mood", 1), 0.53f },
            { "speed", static way => way.IfAbove("speed", 0.5f), static animator => animator.SetFloat("speed", 0.6f), 0.53f },
            { "backward speed", static way => way.IfBelow("speed", -0.5f), static animator => animator.SetFloat("speed", -0.6f), 0.53f },
            { "two of them", static way => way.If("flag").If("on"), static animator => animator.SetBool("flag", true), 0.53f },
            { "the clip's end, fade included", static _ => { }, static _ => { }, 0.8f },
            { "the middle of a round", static way => way.If("flag").At(0.5f), static animator => animator.SetBool("flag", true), 1.5f },
            { "three rounds", static way => way.At(3), static _ => { }, 3 },
        };

    [Theory]
    [MemberData(nameof(Transitions))]
    public void A_transition_starts_when_its_conditions_and_exit_time_are_met(
        string what,
        Action<StateTransition> open,
        Action<Animator> meet,
        float moment
    )
    {
        // "on" starts as true, so the "no bool" case is blocked until it is cleared, and "two of
        // them" lacks only "flag".
        var graph = new AnimatorGraph().Bool("flag").Bool("on", true).Int("mood").Float("speed");
        var layer = graph.Layer("Base Layer");
        layer.State("Start", new Clip("start", 1).Looped());
        layer.State("Goal");
        // Without conditions or an exit time the transition waits for the clip's end and starts
        // early enough for the fade to finish there: 1 s less 0.2 s is 0.8 s.
        open(layer.From("Start").To("Goal", 0.2f));
        var animator = _actor.Add(new Animator(graph));
        // These ticks run just past the middle of the first round. That is why an exit time of 0.5
        // is next met at 1.5 s, in the second round, and not right after the flag is set.
        _run.Tick(37);
        Assert.False(animator.Next().HasValue, $"{what} opened the way too early");

        meet(animator);
        // The limit of 5 s lies beyond every expected moment. A transition that never starts fails
        // the comparison below instead of hanging the test.
        while (animator.Next() is null && Time.Now < 5)
            _run.Tick();

        Assert.Equal(moment, Time.Now, 0.02f);
        // Long enough for the 0.2 s fade to end, after which the target is the current state.
        _run.Tick(16);
        Assert.Equal("Goal", animator.Current().Name);
    }

    [Fact]
    public void A_transition_shared_by_many_states_restarts_its_target_only_on_a_trigger()
    {
        var graph = new AnimatorGraph().Bool("isHurt").Trigger("hit");
        var layer = graph.Layer("Base Layer");
        layer.State("Idle");
        layer.State("Hurt", new Clip("hurt", 10)).With(() => new StateLogger(_events));
        // The bool stays true while Hurt plays, so this transition could fire in every tick. It
        // must not re-enter the state it already leads to.
        layer.FromAny().To("Hurt").If("isHurt");
        layer.FromAny().To("Hurt").If("hit");
        var animator = _actor.Add(new Animator(graph));

        animator.SetBool("isHurt", true);
        _run.Tick(4);
        // One tick enters the state and the other three update it, with no second "Hurt+" although
        // "isHurt" still holds.
        Assert.Equal("created Hurt+ Hurt Hurt Hurt", TakeEvents());

        animator.SetTrigger("hit");
        _run.Tick(2);
        // The trigger does restart the state: it gets its update, then its exit and enter, and a
        // normal update in the next tick.
        Assert.Equal("Hurt Hurt- Hurt+ Hurt", TakeEvents());
    }

    [Fact]
    public void Behaviours_get_state_and_group_callbacks_in_order_and_may_change_state()
    {
        var graph = new AnimatorGraph().Bool("talks");
        var body = graph.Layer("Base Layer");
        body.State("Idle").With(() => new StateLogger(_events));
        var talking = body.Group("Talking").With(() => new StateLogger(_events));
        // Transitions to "Talking" name only the group, and this state is where they arrive. Its
        // behaviour doesn't log, so Choose never appears in the expected strings.
        talking.State("Choose").With(() => new Redirector());
        var gestures = talking.Group("Gestures").With(() => new StateLogger(_events));
        gestures.State("Point").With(() => new StateLogger(_events));
        // A fade of two ticks is still running when the redirector starts its own, so the test
        // also covers a change of state in the middle of a transition.
        body.From("Idle").To("Talking", 2 / Time.Rate).If("talks");
        body.From("Talking").To("Idle").IfNot("talks");

        // The object is inactive when the animator is added, which shows that behaviours are
        // created, and can be found, before anything plays.
        var sleeper = new SceneObject("sleeper") { ActiveSelf = false };
        var animator = sleeper.Add(new Animator(graph));
        Assert.Equal("created created created created", TakeEvents());
        // Idle, Talking, Gestures and Point have a logger each. The redirector is of another type
        // and isn't counted.
        Assert.Equal(4, animator.FindBehaviours<StateLogger>().Count());

        sleeper.ActiveSelf = true;
        _run.Tick(2);
        Assert.Equal("Idle+ Idle Idle", TakeEvents());

        // The behaviour of the choosing state moves on at once, from inside its callback.
        animator.SetBool("talks", true);
        _run.Tick();
        // The outer group is entered before the inner one, and both before the state they contain.
        // All this happens in one tick.
        Assert.Equal("Idle [Talking+] Idle- [Gestures+] Point+", TakeEvents());
        // Point is still only the next state, as the redirector's fade has just begun. Its full
        // name is the path through layer and groups.
        Assert.True(animator.Next()!.Value.Is("Base Layer.Talking.Gestures.Point"));

        _run.Tick(20);
        // Drops the updates logged while the fade ran out, so that the next comparison starts
        // clean.
        TakeEvents();
        animator.SetBool("talks", false);
        _run.Tick();
        // On the way out the inner group is left first. The new state is entered before the old
        // one gets its exit.
        Assert.Equal("Point [Gestures-] [Talking-] Idle+ Point-", TakeEvents());
    }

    [Fact]
    public void Blended_clips_are_weighted_by_their_thresholds_and_stay_in_sync()
    {
        var graph = new AnimatorGraph().Float("x").Float("z").Float("progress");
        graph
            .Layer("Base Layer")
            .State(
                "Move",
                BlendTree.Blend2D(
                    "x",
                    "z",
                    (new Vector2(0, 0), Walk("stand", 2, 0)),
                    (new Vector2(0, 1), Walk("forward", 1, 10)),
                    (new Vector2(1, 0), Walk("right", 1, 100))
                )
            );
        _actor.Add(new EventReceiver(_events));
        var animator = _actor.Add(new Animator(graph));

        (float X, float Z, float Mixed, float Length)[] places =
        [
            (0, 0, 0, 2),
            (0, 1, 10, 1),
            (1, 0, 100, 1),
            (0, 0.5f, 5, 1.5f),
            (0, 7, 10, 1),
            (9, 0.5f, 100, 1),
        ];
        // The expected values are weighted means. At (0, 0.5) "stand" and "forward" count half
        // each, so the curve gives (0 + 10) / 2 = 5 and the length is (2 + 1) / 2 = 1.5 s. Points
        // outside the thresholds, such as (0, 7), take the nearest blend instead of extrapolating.
        foreach (var (x, z, mixed, length) in places)
        {
            animator.SetFloat("x", x);
            animator.SetFloat("z", z);
            // Advancing by nothing still evaluates the blend, so the new parameters take effect
            // without moving the time.
            animator.Advance(0);
            Assert.Equal((mixed, length), (MathF.Round(animator.GetFloat("progress"), 2), animator.Current().Length));
        }

        // Only the clip with the highest weight fires events, once per cycle of the blend.
        for (var i = 0; i < 10; i++)
        {
            animator.SetFloat("z", i % 2);
            animator.Advance(animator.Current().Length / 4);
        }

        // Ten quarters make two and a half cycles. With one event in the middle of each cycle that
        // is two or three, depending on the phase; three clips firing independently would give at
        // least six.
        Assert.InRange(_events.Count, 2, 3);

        // A curve with one key is constant, so "progress" shows directly how the clips are
        // weighted.
        static Clip Walk(string name, float seconds, float value) =>
            new Clip(name, seconds).Looped().WithEvent(seconds / 2, "End").WithCurve("progress", new Curve(new CurveKey(0, value)));
    }

    [Fact]
    public void A_clip_curve_overrides_a_float_only_while_it_plays()
    {
        var graph = new AnimatorGraph().Float("eaten").Trigger("eat");
        var layer = graph.Layer("Base Layer");
        layer.State("Idle");
        layer.State("Eat", new Clip("eat", 1).WithCurve("eaten", Curve.Linear((0, 0), (1, 1))));
        layer.From("Idle").To("Eat").If("eat");
        // Without a condition or a fade, this leaves Eat when its clip ends.
        layer.From("Eat").To("Idle");
        var animator = _actor.Add(new Animator(graph));
        // A value outside the curve's range of 0 to 1 tells at a glance which of the two is being
        // read.
        animator.SetFloat("eaten", 2);
        _run.Tick();
        Assert.Equal(2, animator.GetFloat("eaten"));

        animator.SetTrigger("eat");
        _run.Tick(37);
        // The curve rises by 1 per second, so its value is the clip's time in seconds.
        Assert.Equal(0.5f, animator.GetFloat("eaten"), 0.001f);

        _run.Tick(40);
        // The clip is over by now. The value set before must have been kept beneath the curve, not
        // overwritten by it.
        Assert.Equal(2, animator.GetFloat("eaten"));
    }

    [Theory]
    [InlineData(false, "Idle", 0)]
    [InlineData(true, "Work", 5)]
    public void A_deactivated_animator_restarts_unless_it_keeps_its_state(bool keepsState, string state, int mood)
    {
        var graph = new AnimatorGraph().Int("mood");
        var layer = graph.Layer("Base Layer");
        layer.State("Idle");
        layer.State("Work");
        layer.From("Idle").To("Work").IfIs("mood", 5);
        var animator = _actor.Add(new Animator(graph) { KeepsState = keepsState });
        animator.SetInt("mood", 5);
        _run.Tick(2);

        // Disabling the component only pauses it.
        animator.Enabled = false;
        animator.Enabled = true;
        _run.Tick();
        Assert.Equal("Work", animator.Current().Name);

        _actor.ActiveSelf = false;
        _actor.ActiveSelf = true;
        _run.Tick();
        // A restart resets the parameters too. If "mood" were still 5, the layer would go straight
        // back to Work in this tick.
        Assert.Equal((state, mood), (animator.Current().Name, animator.GetInt("mood")));
    }

    [Fact]
    public void A_clip_may_deactivate_its_own_object()
    {
        var graph = new AnimatorGraph();
        graph.Layer("Base Layer").State("Go", new Clip("go", 1).WithEvent(0.5f, "Leave"));
        _actor.Add(new EventReceiver(_events));
        _actor.Add(new Animator(graph));
        // Long enough to pass the event at 0.5 s, which switches the object off from inside the
        // animator's own update.
        _run.Tick(60);
        Assert.False(_actor.ActiveSelf);

        _actor.ActiveSelf = true;
        // The clip starts again from 0 and these ticks end before 0.5 s, so the object must still
        // be active. Had the clip resumed where it stopped, it might have left again.
        _run.Tick(20);
        Assert.True(_actor.ActiveSelf);
        // Leave logs nothing itself, so any entry here would come from the log.
        Assert.Empty(_events);
    }

    [Fact]
    public void A_graph_reports_unknown_names()
    {
        var graph = new AnimatorGraph();
        var layer = graph.Layer("Base Layer");
        layer.State("Idle");
        layer.From("Idle").To("Nowhere").If("nothing");

        // Names are checked when an animator is made from the graph, not while the graph is being
        // built, so states may be declared after the transitions that lead to them.
        Assert.Contains("Nowhere", Assert.Throws<ArgumentException>(() => new Animator(graph)).Message);
    }

    /// <summary>What has happened since the last call.</summary>
    string TakeEvents() => string.Join(" ", _events.Drain());

    class EventReceiverBase(List<string> log) : Component
    {
        protected List<string> Events => log;

        // A clip event must reach a private, inherited method too.
#pragma warning disable IDE0051
        void Half() => log.Add("half");
#pragma warning restore IDE0051
    }

    /// <summary>
    /// The list goes to the base class and is used here only through Events, so it isn't captured
    /// twice.
    /// </summary>
    sealed class EventReceiver(List<string> log) : EventReceiverBase(log)
    {
        public void Step(int number) => Events.Add($"step:{number}");

        public void End() => Events.Add("end");

        public void Leave() => Object.ActiveSelf = false;

        public void Say(string text) => Events.Add(text);

        public void Swell(float amount) => Events.Add($"{amount}");

        public void Whole(ClipEvent call) => Events.Add($"{call.Text}:{call.Int}");

        public IEnumerator Burp()
        {
            Events.Add("burp");
            yield return null;
            Events.Add("pardon");
        }
    }

    sealed class StateLogger(List<string> log) : StateBehaviour
    {
        protected override void OnCreate() => log.Add("created");

        protected override void OnEnter(StateInfo state) => log.Add($"{state.Name}+");

        protected override void OnUpdate(StateInfo state) => log.Add(state.Name);

        protected override void OnExit(StateInfo state) => log.Add($"{state.Name}-");

        protected override void OnGroupEnter(NameHash group) => log.Add($"[{NameOf(group)}+]");

        protected override void OnGroupExit(NameHash group) => log.Add($"[{NameOf(group)}-]");

        /// <summary>
        /// Groups arrive as hashes of their full path. Anything but Talking is taken for Gestures,
        /// which is enough for a graph with these two groups; a third one would need its own case.
        /// </summary>
        static string NameOf(NameHash group) => group == "Base Layer.Talking" ? "Talking" : "Gestures";
    }

    sealed class Redirector : StateBehaviour
    {
        protected override void OnEnter(StateInfo state) => Animator.CrossFade("Point", 0.1f);
    }
}
