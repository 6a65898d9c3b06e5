/// <summary>Sequences and the timing of their groups and actions. Marks record when each point of a script was reached.</summary>
public sealed class SequenceTests : IDisposable
{
    const float SLACK = 0.15f; // seconds: every step costs a few frames

    readonly Run _run = new();
    readonly List<(string Name, float Time)> _marks = [];
    readonly BasicEventData _cue = new(),
        _skip = new();
    ScriptedSequence _sequence = null!;
    /// <summary>
    /// Set by Start right before the sequence plays; the times of the marks count from here.
    /// </summary>
    float _startTime;

    public void Dispose() => _run.Dispose();

    [Fact]
    public void Steps_play_in_order_and_each_lasts_as_long_as_its_longest_action()
    {
        // The first step lasts 2 seconds, because the wait of 0.5 delayed by 1.5 outlasts the wait
        // of 1. "held" fills 2 to 3. Lasting is a minimum, so the wait of 1 keeps its full second
        // up to 4. The delays of the last step and of its action add up: 4 + 1 + 0.5 = 5.5.
        Start(() =>
            Sequence(
                "Script",
                Together(Mark("first"), WaitSeconds(1), WaitSeconds(0.5f).Delayed(1.5f)),
                Mark("held").Lasting(1),
                WaitSeconds(1).Lasting(0.5f),
                Together(Mark("late").Delayed(0.5f)).Delayed(1)
            )
        );

        _run.Play(5.4f);
        Assert.False(_sequence.IsComplete);
        _run.Play(0.4f);
        Assert.True(_sequence.IsComplete);
        AssertMarks(("first", 0), ("held", 2), ("late", 5.5f));

        // Playing a completed sequence again must not run its steps a second time, so the count
        // stays at the three marks from before.
        _sequence.Play();
        _run.Play(1);
        Assert.Equal(3, _marks.Count);
    }

    [Fact]
    public void An_action_waits_for_its_blockers_then_its_channel_then_its_delay()
    {
        Start(() =>
            Sequence(
                "Script",
                WaitSeconds(1),
                Together(Mark("cued").After(WaitSeconds(0.5f).Lasting(1)).On(_cue).Delayed(0.5f), Mark("free")),
                Mark("cued again").On(_cue)
            )
        );

        _cue.Invoke();
        _run.Play(1.5f);
        // This cue comes at 1.5 while the blocker still runs until 2, and yet it counts: the
        // action then waits just for its delay and is reached at 2.5. "cued again" is missing from
        // the marks because both cues came before its step had begun.
        _cue.Invoke();
        _run.Play(3);
        AssertMarks(("free", 1), ("cued", 2.5f));
    }

    [Fact]
    public void A_skip_waits_for_an_interruptable_step_and_acts_only_when_its_delay_is_over()
    {
        // With a duration of -1 the wait does not end by itself, so the sequence gets past this
        // step by a skip or not at all.
        var forEver = new GenericScriptedAction { actionType = GenericScriptedAction.ActionType.Wait, wait = { waitDuration = -1 } };
        Start(() =>
            Sequence(
                    "Script",
                    WaitSeconds(0.9f),
                    Together(forEver).Interruptable(),
                    Mark("skipped on"),
                    Together(Mark("never")).Delayed(5).Interruptable(),
                    Mark("end")
                )
                .SkippedBy(_skip)
        );

        // Comes during the first step, which is not interruptable, and is kept until the endless
        // step has begun.
        _skip.Invoke();
        _run.Play(2);
        Assert.False(forEver.IsPlaying);
        // Playing a running sequence acts as a skip too. It arrives at 2, during the delay of 5
        // that began at 1, and takes effect when that delay is over: "never" is dropped and "end"
        // follows at 6.
        _sequence.Play();
        _run.Play(5);
        AssertMarks(("skipped on", 1), ("end", 6));
    }

    [Fact]
    public void A_skipped_step_drops_what_still_waits_in_it()
    {
        Start(() =>
            Sequence(
                    "Script",
                    Together(Mark("delayed").Delayed(1), Mark("blocked").After(WaitSeconds(1)), Mark("cued").On(_cue)).Interruptable(),
                    WaitSeconds(2),
                    Mark("end")
                )
                .SkippedBy(_skip)
        );

        // The skip comes at 0.5, before any of the three actions is due. The cue right after it
        // must find no listener left, and playing on to 3.5 would reveal a delayed or blocked mark
        // that survived. The wait of 2 then puts "end" at 2.5.
        _run.Play(0.5f);
        _skip.Invoke();
        _cue.Invoke();
        _run.Play(3);
        AssertMarks(("end", 2.5f));
    }

    [Theory]
    [InlineData("Script")]
    [InlineData("Script_Step1")]
    public void A_sequence_or_step_that_is_put_away_goes_on_with_what_was_not_over(string putAway)
    {
        Start(() => Sequence("Script", Together(Mark("locked"), Mark("cued").On(_cue), WaitSeconds(1)), Mark("end")));
        _run.Play(0.5f);
        // Step objects are named after their sequence and counted from 1, so the second case puts
        // away just the first step.
        var part = Scenes.FindObject(putAway)!;
        part.ActiveSelf = false;
        _run.Play(1);
        // What was over stays over, so "locked" is not marked twice. The wait of one second starts
        // afresh at 1.5 instead of using up its remaining half, which moves "end" to 2.5, and the
        // action on the channel listens again for the cue at 1.8.
        part.ActiveSelf = true;
        _run.Play(0.3f);
        _cue.Invoke();
        _run.Play(2);
        AssertMarks(("locked", 0), ("cued", 1.8f), ("end", 2.5f));
    }

    [Fact]
    public void A_second_start_of_a_sequence_without_interruptable_steps_leaves_nothing_behind()
    {
        // Start has already played the sequence, so all hundred cues are repeated starts with no
        // interruptable step to skip.
        Start(() => Sequence("Script", WaitSeconds(100)).StartedBy(_cue));
        for (var i = 0; i < 100; i++)
            _cue.Invoke();

        // Keeps what the starts themselves allocate out of the measurement. After that, the
        // waiting sequence must run its frames without allocating, as it would not if each start
        // had left work behind.
        _run.Play(1);
        Assert.Equal(0, Garbage.Of(() => _run.Play(0.5f)));
    }

    [Fact]
    public void The_locks_with_which_a_sequence_begins_hold_from_its_start_to_its_end()
    {
        Start(() => Sequence("Script", Together(DisableSaving(), Mark("saved")), WaitSeconds(1)), play: false);
        // No frame passes between Play and the first check, so the lock has to be taken within the
        // call itself. It outlives its own step and is released when the sequence ends, at about 1
        // second, without an EnableSaving step.
        _sequence.Play();
        Assert.False(SessionManager.IsSavingEnabled);
        _run.Play(0.9f);
        Assert.False(SessionManager.IsSavingEnabled);
        _run.Play(0.3f);
        Assert.True(SessionManager.IsSavingEnabled);
    }

    [Fact]
    public void What_is_wired_after_the_scene_has_started_hears_its_channels()
    {
        _run.Tick();
        var (old, activate, happened) = (new BasicEventData(), new BasicEventData(), new BasicEventData());
        // The later StartedBy replaces the earlier one: old starts nothing, and so the first _skip
        // below leaves no mark.
        Sequence("Live", Mark("cued").On(_skip)).StartedBy(old).StartedBy(_cue);
        var checker = When("Live", Heard(happened)).ActiveFrom(old).ActiveFrom(activate).Once().ResetBy(_skip);

        happened.Invoke();
        old.Invoke();
        _run.Play(0.5f);
        _skip.Invoke();
        Assert.False(checker.AllConditionsMet);
        Assert.Empty(_marks);

        activate.Invoke();
        _cue.Invoke();
        _run.Play(0.5f);
        happened.Invoke();
        Assert.True(checker.AllConditionsMet);
        // Serves twice: it is the cue for the mark of the sequence now running, and it resets the
        // checker, which would otherwise keep its met condition because of Once.
        _skip.Invoke();
        _run.Play(0.5f);
        Assert.False(checker.AllConditionsMet);
        Assert.Single(_marks);
    }

    [Fact]
    public void Empty_and_inactive_groups_take_no_time()
    {
        Start(
            () =>
            {
                var sequence = Sequence("Script", Together(), Mark("inactive at first"), Mark("inactive later"), Together());
                sequence.Object.Part("Script_Step2").ActiveSelf = false;
                return sequence;
            },
            play: false
        );
        _sequence.Object.Part("Script_Step2").ActiveSelf = true;
        _sequence.Object.Part("Script_Step3").ActiveSelf = false;

        // Two steps have swapped their activity since the scene was built. No frame passes before
        // the check, so Play has to get through all four steps in the one call.
        _sequence.Play();
        Assert.True(_sequence.IsComplete);
    }

    [Fact]
    public void A_task_done_early_counts_for_a_checker_but_not_for_a_channel()
    {
        var answer = new BoolEventData();
        Start(() =>
            Sequence(
                "Script",
                WaitSeconds(1),
                Mark("remembered").After(WaitFor(When("Done", Heard(_cue)).Once())),
                Mark("heard").After(WaitFor(_cue)),
                Mark("answered").After(WaitFor(answer))
            )
        );

        // Too early for every step, but the checker with Once remembers it, so "remembered"
        // follows as soon as its step begins at 1. "heard" waits for a channel and needs the
        // second cue at 2.
        _cue.Invoke();
        _run.Play(2);
        _cue.Invoke();
        _run.Play(0.5f);
        // A true that is taken back before the next frame does not count as an answer, so
        // "answered" waits for the true at 3.
        answer.Invoke(true);
        answer.Invoke(false);
        _run.Play(0.5f);
        answer.Invoke(true);
        _run.Play(0.5f);
        AssertMarks(("remembered", 1), ("heard", 2), ("answered", 3));
    }

    [Fact]
    public void A_generic_action_waits_its_authored_delay_twice()
    {
        var action = Mark("called");
        // The authored delay is waited twice, which puts the call at 2 instead of 1.
        // OnPlayingUpdated still reports a single start and a single end.
        action._delay = 1;
        var running = new List<bool>();
        action.OnPlayingUpdated.AddCallback(running.Add);
        Start(() => Sequence("Script", action));

        _run.Play(3);
        AssertMarks(("called", 2));
        Assert.Equal([true, false], running);
    }

    [Fact]
    public void An_action_cannot_stand_in_two_steps()
    {
        var pause = WaitSeconds(1);
        // The reuse has to be caught while the sequence is built, even with another step in
        // between.
        Assert.Throws<InvalidOperationException>(() => Sequence("Script", pause, Mark("between"), pause));
    }

    GenericScriptedAction Mark(string name) => Call(() => _marks.Add((name, Time.Now - _startTime)));

    void Start(Func<ScriptedSequence> build, bool play = true)
    {
        // The tick lets the built scene start before time is measured. _startTime must be set
        // before Play, because a mark in the first step can be reached within that call.
        TestScene.Enter("Stage", () => _sequence = build());
        _run.Tick();
        _startTime = Time.Now;
        if (play)
            _sequence.Play();
    }

    void AssertMarks(params (string Name, float Time)[] expected)
    {
        // Names are compared first because Zip stops at the shorter list: a missing or surplus
        // mark would otherwise go unnoticed.
        Assert.Equal(expected.Select(mark => mark.Name), _marks.Select(mark => mark.Name));
        foreach (var (wanted, seen) in expected.Zip(_marks))
            Assert.InRange(seen.Time, wanted.Time - 0.01f, wanted.Time + SLACK);
    }
}
