/// <summary>The phases of state behaviours, the stock behaviours, and the wrapper's blends and triggers.</summary>
public sealed class StateBehaviourTests : IDisposable
{
    readonly Run _run = new();
    /// <summary>
    /// CharacterAnim and the behaviours under test reach these parameters by name, so a name
    /// changed here breaks the tests that rely on it. No transition uses the load trigger, so
    /// nothing in the graph consumes it.
    /// </summary>
    readonly AnimatorGraph _graph = new AnimatorGraph().Int("number").Float("stateFloat").Trigger("load");
    readonly AnimatorLayer _layer;
    readonly AnimatorState _state;
    readonly SceneObject _object = new("Puppet");

    public StateBehaviourTests()
    {
        _layer = _graph.Layer("Base Layer");
        _layer.State("Rest");
        // With a clip of one second, normalised time in Act equals the seconds spent there.
        _state = _layer.State("Act", new Clip("act", length: 1));
    }

    public void Dispose() => _run.Dispose();

    [Theory]
    [InlineData(0.5f, "enter to post-enter update pre-exit from exit")]
    [InlineData(0.1f, "enter to from exit")]
    public void Phases_follow_the_fades(float secondsInState, string expected)
    {
        var phases = new List<string>();
        _state.With(() => new PhaseRecorder(phases));
        var animator = Start();

        // A fade of 0.2 s is over well before 0.5 s, so all seven phases occur. After only 0.1 s
        // the second fade cuts into the first, and post-enter, update and pre-exit are left out.
        animator.CrossFade("Act", 0.2f);
        _run.Play(secondsInState);
        animator.CrossFade("Rest", 0.2f);
        _run.Play(0.5f);

        // Updates repeat from tick to tick; Distinct keeps the first of each phase and so the
        // order in which the phases began.
        Assert.Equal(expected, string.Join(' ', phases.Distinct()));
        // The phases with a hyphen, post-enter and pre-exit, may occur only once. In the short
        // case there are none, and the check passes on an empty sequence.
        Assert.All(phases.Where(phase => phase.Contains('-')).CountBy(phase => phase), phase => Assert.Equal(1, phase.Value));
    }

    [Theory]
    [InlineData(true, 0, new[] { 0 })]
    [InlineData(true, 1, new[] { 1, 2, 3 })]
    [InlineData(false, 0, new[] { 0, 1, 2 })]
    public void A_random_index_stays_in_its_range(bool byChance, float chance, int[] expected)
    {
        // With the chance in use, 0 means that no random index was drawn, and a drawn one lies
        // from 1 to randomAnimCount. Without it an index is drawn on each entry, from 0 to 2.
        _state.With(() =>
            new RandomizedSMB
            {
                animationParameter = "number",
                randomAnimCount = 3,
                randomizeChanceOfRandomAnim = byChance,
                chanceOfRandomAnim = chance,
            }
        );
        var animator = Start();
        var seen = new SortedSet<int>();
        // Sixty entries make it practically certain that each index turns up: with even odds among
        // three, one would be missing about once in ten billion runs.
        for (var i = 0; i < 60; i++)
        {
            animator.Play("Act");
            _run.Tick();
            seen.Add(animator.GetInt("number"));
        }

        Assert.Equal(expected, seen);
    }

    [Fact]
    public void A_chooser_refuses_a_second_fade_within_the_first_and_an_index_off_its_list()
    {
        Log.IsSilent = true;
        _state.With(() =>
            new StateChooserSMB
            {
                _intParamName = "number",
                _statePrefix = "Base Layer.",
                _stateNames = ["Rest"],
            }
        );
        var animator = Start();

        // The calls run in order on one animator, each going on from the last. Index 0 fades to
        // Rest; 0.1 s later the chooser still holds back, so Act stays; after another 0.3 s it
        // fades again; index 1 is past the single name, so Act stays.
        Assert.Equal(
            ["Rest", "Act", "Rest", "Act"],
            [Enter(index: 0, after: 0), Enter(0, after: 0.1f), Enter(0, after: 0.3f), Enter(1, after: 0.3f)]
        );

        string Enter(int index, float after)
        {
            _run.Play(after);
            animator.SetInt("number", index);
            animator.Play("Act");
            _run.Tick();
            // During a fade the state that counts is the one being faded to; without a fade Next
            // gives null and the current state is taken.
            return (animator.Next() ?? animator.Current()).Name;
        }
    }

    [Fact]
    public void Value_changers_props_and_channels_follow_their_state()
    {
        var (prop, left, raised) = (new SceneObject("Board"), new BasicEventData(), 0);
        left.Subscribe(() => raised++);
        _state
            .With(() =>
                new IntParamValueChanger
                {
                    _paramName = "number",
                    _useUpdate = true,
                    _valueAtEnd = 4,
                    _normalizedStartTime = 0.5f,
                    _exitTiming = IntParamValueChanger.ExitTiming.StateExit,
                    _valueOnExit = -1,
                }
            )
            .With(() => new SendBasicEventSMB { _eventDelegate = left, _sendTime = SendBasicEventSMB.SendTime.StateExit })
            .With(() =>
                new AnimControlledPropsLinkedSMB
                {
                    _evalType = AnimControlledPropsLinkedSMB.Type.State,
                    _evaluateOnEnter = true,
                    _enterPropsSettings = [new(0, true)],
                }
            );
        var animator = Start();
        _object.Add(new AnimControlledProps { _Anim = _object.Add(new AnimBase()), _Props = [new(prop)] });
        Assert.False(prop.ActiveSelf);

        animator.Play("Act");
        _run.Play(0.75f);
        // The value starts to change at 0.5 and reaches 4 at 1, so at 0.75 it is halfway from 0,
        // at 2. The event waits for the exit.
        Assert.Equal((2, true, 0), (animator.GetInt("number"), prop.ActiveSelf, raised));

        animator.CrossFade("Rest", 0.1f);
        // The wait outlasts the 0.1 s fade, because both the exit value and the event come only
        // when Act has been left for good.
        _run.Play(0.2f);
        Assert.Equal((-1, 1), (animator.GetInt("number"), raised));
    }

    [Fact]
    public void A_new_state_replaces_the_running_blend_and_an_unused_load_trigger_expires()
    {
        var animator = Start();
        var anim = _object.Add(new CharacterAnim { _blendStateFloat = true });

        anim.LoadIntoState(4);
        Assert.True(animator.GetBool("load"));
        _run.Play(0.5f);
        // The blend takes about a second whatever the distance: half of the way from 0 to 4 is 2
        // here, and below a quarter of the way from 2 back to 0 is 1.5. Had the first blend gone
        // on, the value would have risen to 3.
        Assert.Equal(2, animator.GetFloat("stateFloat"), 0.1f);
        Assert.False(animator.GetBool("load"));

        anim.SetState(0);
        _run.Play(0.25f);
        Assert.Equal(1.5f, animator.GetFloat("stateFloat"), 0.1f);
    }

    Animator Start()
    {
        // The animator joins the object that also gets the props and CharacterAnim, and has one
        // tick before a test uses it. Tests attach their behaviours to the state before they call
        // this.
        var animator = _object.Add(new Animator(_graph));
        _run.Tick();
        return animator;
    }

    /// <summary>
    /// The list is handed in because the factory creates the recorder and the test never holds it.
    /// Only phases that must not repeat have a hyphen in their word, by which the test picks them
    /// out.
    /// </summary>
    sealed class PhaseRecorder(List<string> phases) : AdvancedSMB
    {
        protected override void OnAdvancedStateEnter(StateInfo state) => phases.Add("enter");

        protected override void OnAdvancedTransitionToStateUpdate(StateInfo state) => phases.Add("to");

        protected override void OnAdvancedStatePostEnter(StateInfo state) => phases.Add("post-enter");

        protected override void OnAdvancedStateNoTransitionUpdate(StateInfo state) => phases.Add("update");

        protected override void OnAdvancedStatePreExit(StateInfo state) => phases.Add("pre-exit");

        protected override void OnAdvancedTransitionFromStateUpdate(StateInfo state) => phases.Add("from");

        protected override void OnAdvancedStateExit(StateInfo state) => phases.Add("exit");
    }
}
