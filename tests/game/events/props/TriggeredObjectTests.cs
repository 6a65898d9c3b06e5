/// <summary>
/// Drives props built on TriggeredObjectBase through simulated time and checks which requests they
/// accept, when they count as playing and which notices they raise. Add hooks a prop's four events
/// to the shared _notices list before placing it on a scene object; the tests then send requests,
/// advance time with _run.Play and compare the list or the prop's state. TestProp tweens Progress
/// for one second each way, which is why waits of 1.1 seconds finish a play and waits of 0.1 leave
/// it in the middle. A prop placed without Add stays out of _notices, as the controller test relies
/// on.
/// </summary>
public sealed class TriggeredObjectTests : IDisposable
{
    readonly Run _run = new();
    readonly List<string> _notices = [];

    public void Dispose() => _run.Dispose();

    // Requests: F forward, R reverse, T toggle, C the toggle channel. A dot lets the play finish.
    [Theory]
    [InlineData(false, "R", "")]
    [InlineData(false, "FF.F", "forward, forward done")]
    [InlineData(false, "FR.", "forward, reverse, reverse done")]
    [InlineData(false, "TT.", "forward, reverse, reverse done")]
    [InlineData(false, "CC.C.", "forward, forward done, reverse, reverse done")]
    [InlineData(true, "R.", "reverse, reverse done")]
    [InlineData(true, "FF.", "forward, forward, forward done")]
    [InlineData(true, "T.T.", "forward, forward done, forward, forward done")]
    [InlineData(true, "CC.", "forward, reverse, reverse done")]
    public void Requests_are_accepted_or_ignored_by_direction(bool canBeInterrupted, string requests, string expected)
    {
        // With forwardEventIsToggle the PlayForward channel toggles, but it is stricter than a
        // direct PlayToggle: when canBeInterrupted is false, the second C of "CC.C." is ignored in
        // mid-play, while the second T of "TT." turns the prop round.
        var prop = Add(
            new TestProp
            {
                _canBeInterrupted = canBeInterrupted,
                _Listeners = { PlayForward = Channel("Toggle"), forwardEventIsToggle = true },
            }
        );
        _run.Play(0.1f);

        foreach (var request in requests)
        {
            // C and the dot fall through to null: C has to go through the channel below so that
            // the listener is tested, and the dot just lets time pass.
            _ = request switch
            {
                'F' => prop.PlayForward(),
                'R' => prop.PlayReverse(),
                'T' => prop.PlayToggle(),
                _ => null,
            };
            if (request == 'C')
                Channel("Toggle").Invoke();

            // Requests follow each other after 0.1 seconds, so the next one lands in mid-play
            // unless a dot comes between. In "FF.F" without interruption the second F is ignored
            // because the prop is already on its way forward, and the last because it has arrived.
            _run.Play(request == '.' ? 1.1f : 0.1f);
        }

        Assert.Equal(expected, string.Join(", ", _notices));
    }

    /// <summary>
    /// A requested delay of 2 replaces the prop's own 5, while a request of 0 falls back to the 5.
    /// </summary>
    [Theory]
    [InlineData(2, 2)]
    [InlineData(0, 5)]
    public void The_state_changes_at_the_request_and_the_animation_after_the_delay(float requested, float expected)
    {
        var prop = Add(new TestProp { _forwardDelay = 5 });
        prop.PlayForward(requested);

        // Stops 0.1 seconds short of the delay: the state index is already 1 and the prop counts
        // as playing, but the start notice waits for the delay to run out.
        _run.Play(expected - 0.1f);
        Assert.Equal((1, true, 0), (prop.CurrentStateIndex, prop.IsPlaying, _notices.Count));
        _run.Play(0.2f);
        Assert.Equal(["forward"], _notices);
    }

    [Fact]
    public void A_restored_prop_is_deaf_in_its_first_frame_only_even_if_it_is_cancelled_then()
    {
        var prop = Add(new TestProp { LoadedFromSave = true, _Listeners = { PlayReverse = Channel("Close") } });
        prop.LoadIntoState(1);
        _run.Tick();
        // Stopping the prop must not end its deaf frame early: the channel invoked next still goes
        // unheard, and the prop keeps index 1 and Progress 1.
        prop.ForceStop();
        Channel("Close").Invoke();
        Assert.Equal((1, 1f, 0), (prop.CurrentStateIndex, prop.Progress, _notices.Count));

        _run.Tick();
        Channel("Close").Invoke();
        Assert.Equal(["reverse"], _notices);
    }

    [Fact]
    public void A_prop_that_is_set_to_a_pose_in_mid_play_stays_there()
    {
        var prop = Add(new TestProp());
        prop.PlayForward();
        _run.Play(0.3f);
        // GoToState must also end the running routine, or the tween would go on pulling Progress
        // to 1 during the next second. No "forward done" is raised for the broken play.
        prop.GoToState(TriggeredObjectBase.State.Reverse);
        Assert.False(prop.IsPlaying);

        _run.Play(1);
        Assert.Equal((0, "forward"), (prop.Progress, string.Join(", ", _notices)));
        prop.PlayForward();
        _run.Play(1.1f);
        Assert.Equal(1, prop.Progress);
    }

    [Fact]
    public void A_play_requested_by_a_complete_listener_counts_as_playing()
    {
        var prop = Add(new TestProp());
        // The reverse play starts inside the forward play's completion. If the prop cleared its
        // playing flag after calling the listeners, IsPlaying would be false at 1.5 seconds,
        // half-way through the reverse.
        prop.OnForwardComplete.AddCallback(() => prop.PlayReverse());
        prop.PlayForward();

        _run.Play(1.5f);
        Assert.True(prop.IsPlaying);
        _run.Play(1);
        Assert.Equal((false, 0f), (prop.IsPlaying, prop.Progress));
    }

    [Fact]
    public void A_controller_waits_for_its_slowest_prop_but_not_for_one_that_is_deactivated()
    {
        TestProp slow = new() { _forwardDelay = 1 },
            hidden = new() { _forwardDelay = 10 };
        new SceneObject("slow").Add(slow);
        new SceneObject("hidden").Add(hidden);
        Add(new TriggeredObjectController { _TriggeredObjects = [slow, hidden] }).PlayForward();
        // Were it waited for, this prop would hold the controller for 11 seconds. The slow one
        // needs 1 second of delay and 1 of movement, so the controller is still busy at 1.8
        // seconds and done at 2.2.
        hidden.Object.ActiveSelf = false;

        _run.Play(1.8f);
        Assert.Equal(["forward"], _notices);
        _run.Play(0.4f);
        Assert.Equal(["forward", "forward done"], _notices);
    }

    T Add<T>(T prop)
        where T : TriggeredObjectBase
    {
        prop.OnForwardStart.AddCallback(() => _notices.Add("forward"));
        prop.OnForwardComplete.AddCallback(() => _notices.Add("forward done"));
        prop.OnReverseStart.AddCallback(() => _notices.Add("reverse"));
        prop.OnReverseComplete.AddCallback(() => _notices.Add("reverse done"));
        return new SceneObject("prop").Add(prop);
    }

    /// <summary>Takes one second in each direction.</summary>
    sealed class TestProp : TriggeredObjectBase
    {
        public float Progress { get; private set; }

        protected override IEnumerator PlayForwardRoutine() => MoveTo(1);

        protected override IEnumerator PlayReverseRoutine() => MoveTo(0);

        protected override void GoToForwardState() => Progress = 1;

        protected override void GoToReverseState() => Progress = 0;

        IEnumerator MoveTo(float progress)
        {
            // The tween runs from the current Progress and takes the full second whatever the
            // distance, so a play reversed after 0.1 seconds is also over after 1.1.
            yield return Tween.Of(this, static prop => prop.Progress, static (prop, value) => prop.Progress = value, progress, 1);
        }
    }
}
