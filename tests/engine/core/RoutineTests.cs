/// <summary>
/// Starts coroutines on a bare component and checks when they resume, how they end and what stops
/// them. Time advances only through Tick, by a frame, or Play, by seconds, and routines note their
/// progress in _events as they go. Many tests use Tell, which waits once and then records its name,
/// so the list shows which waits have ended and in what order.
/// </summary>
public sealed class RoutineTests : IDisposable
{
    readonly Run _run = new();
    readonly Actor _actor;
    readonly List<string> _events = [];

    public RoutineTests() => _actor = new SceneObject("actor").Add(new Actor());

    public void Dispose() => _run.Dispose();

    /// <summary>
    /// The start itself runs the code up to the first yield, before any tick. The single tick then
    /// goes just one yield further, so "third" is not reached.
    /// </summary>
    [Fact]
    public void A_routine_runs_at_once_to_its_first_wait_and_then_once_a_frame()
    {
        _actor.StartRoutine(Steps());
        Assert.Equal(["first"], _events);

        _run.Tick();
        Assert.Equal(["first", "second"], _events);

        IEnumerator Steps()
        {
            _events.Add("first");
            yield return null;
            _events.Add("second");
            yield return null;
            _events.Add("third");
        }
    }

    [Fact]
    public void Routines_that_share_a_wait_keep_their_own_deadlines()
    {
        // One wait object serves both routines, which start at 0 and 0.25 seconds, so the deadline
        // has to be kept for each routine and not in the wait. They end at 0.5 and 0.75, give or
        // take a frame.
        var half = Wait.Seconds(0.5f);
        var ends = new List<float>();
        _actor.StartRoutine(WaitHalf());
        _run.Play(0.25f);
        _actor.StartRoutine(WaitHalf());
        _run.Play(1);

        Assert.Equal(2, ends.Count);
        Assert.Equal(0.5f, ends[0], 0.02f);
        Assert.Equal(0.75f, ends[1], 0.02f);

        IEnumerator WaitHalf()
        {
            yield return half;
            ends.Add(Time.Now);
        }
    }

    [Fact]
    public void Scaled_waits_pause_with_the_time_scale_and_real_time_waits_do_not()
    {
        // While time is paused, frame, end-of-frame and real-time waits still end, but the step
        // and the scaled wait don't. The test instance is the key for pausing and has to be passed
        // to Resume again.
        Time.Pause(this);
        _actor.StartRoutine(Tell("scaled", Wait.Seconds(0.1f)));
        _actor.StartRoutine(Tell("step", Wait.STEP));
        _actor.StartRoutine(Tell("real", Wait.RealSeconds(0.1f)));
        _actor.StartRoutine(Tell("frame", null));
        _actor.StartRoutine(Tell("end", Wait.END_OF_FRAME));
        _run.Play(1);
        Assert.Equal(["frame", "end", "real"], _events);

        Time.Resume(this);
        _run.Play(1);
        Assert.Equal(["frame", "end", "real", "step", "scaled"], _events);
    }

    /// <summary>
    /// A yielded enumerator starts at once, which is why "inner" is there before a tick. When it
    /// ends, the outer routine goes on in the same frame instead of losing one.
    /// </summary>
    [Fact]
    public void An_outer_routine_resumes_as_soon_as_its_inner_one_ends()
    {
        _actor.StartRoutine(Outer());
        Assert.Equal(["inner"], _events);

        _run.Tick();
        Assert.Equal(["inner", "inner over", "outer over"], _events);

        IEnumerator Outer()
        {
            yield return Inner();
            _events.Add("outer over");
        }

        IEnumerator Inner()
        {
            _events.Add("inner");
            yield return null;
            _events.Add("inner over");
        }
    }

    [Fact]
    public void Of_two_routines_that_wait_for_the_same_one_the_first_may_stop_the_second()
    {
        Routine? second = null;
        // The enumerator of a one-element array yields a single null, so this routine lasts one
        // frame.
        var awaited = _actor.StartRoutine(new object?[] { null }.GetEnumerator());
        _actor.StartRoutine(Follow("first"));
        second = _actor.StartRoutine(Follow("second"));

        _run.Tick();
        Assert.Equal(["first"], _events);

        IEnumerator Follow(string name)
        {
            yield return awaited;
            // Both followers are due in the same frame, and the first to resume stops the other,
            // which must then be skipped although its wait is over. The variable is set by now,
            // since this line is reached only after the tick.
            second!.Stop();
            _events.Add(name);
        }
    }

    [Fact]
    public void Stopping_the_outer_routine_leaves_the_inner_one_running()
    {
        var inner = _actor.StartRoutine(Tell("inner", null));
        // The outer routine waits for a routine that was started on its own. Stopping it ends just
        // the waiting, and the inner one still finishes.
        var outer = _actor.StartRoutine(Tell("outer", inner));
        outer.Stop();
        _run.Tick();

        Assert.Equal(["inner"], _events);
    }

    [Fact]
    public void Deactivating_ends_routines_but_not_delayed_calls_and_disabling_ends_neither()
    {
        _actor.StartRoutine(Tell("survives disabling", Wait.Seconds(0.1f)));
        _actor.Enabled = false;
        _run.Play(0.2f);
        Assert.Equal(["survives disabling"], _events);

        _events.Clear();
        _actor.Enabled = true;
        _actor.StartRoutine(Tell("routine", Wait.Seconds(0.1f)));
        _actor.CallLater(Call, 0.1f);
        _actor.CallLater(Call, 0.2f);
        // Deactivating the object ends the routine, while the calls stay due at 0.1 and 0.2
        // seconds. After 0.15 seconds the first has come; CancelCalls then drops the second.
        _actor.Object.ActiveSelf = false;
        _run.Play(0.15f);
        Assert.Equal(["call"], _events);

        _actor.CancelCalls(Call);
        _run.Play(0.2f);
        Assert.Equal(["call"], _events);

        void Call() => _events.Add("call");
    }

    /// <summary>
    /// The routine that waits for the failing one must go on as if that had ended normally.
    /// </summary>
    [Fact]
    public void A_routine_can_stop_itself_and_one_that_fails_lets_others_go_on()
    {
        Log.IsSilent = true;
        Routine? self = null;
        self = _actor.StartRoutine(StopSelf());
        _actor.StartRoutine(Tell("after failure", _actor.StartRoutine(Fail())));
        _run.Tick();

        Assert.Equal(["after failure"], _events);
        Assert.False(self.IsRunning);

        IEnumerator StopSelf()
        {
            // This first wait lets StartRoutine return and set the variable before it is used.
            // After Stop the code still runs on to its next yield, but is not resumed from there.
            yield return null;
            self!.Stop();
            yield return null;
            _events.Add("never");
        }

        static IEnumerator Fail()
        {
            yield return null;
            throw new InvalidOperationException("on purpose");
        }
    }

    /// <summary>
    /// Three ways to end at the first or second yield, each of which must record its name exactly
    /// once. Deactivating comes last because it ends the actor's routines.
    /// </summary>
    [Fact]
    public void A_routine_that_is_stopped_or_loses_its_object_runs_its_finally_blocks_once()
    {
        Routine? self = null;
        self = _actor.StartRoutine(Guard("stopped by itself", () => self!.Stop()));
        _run.Tick();
        _actor.StartRoutine(Guard("stopped")).Stop();
        _actor.StartRoutine(Guard("deactivated"));
        _actor.Object.ActiveSelf = false;
        _run.Tick();

        Assert.Equal(["stopped by itself", "stopped", "deactivated"], _events);

        IEnumerator Guard(string name, Action? act = null)
        {
            try
            {
                yield return null;
                act?.Invoke();
                yield return null;
            }
            finally
            {
                _events.Add(name);
            }
        }
    }

    /// <summary>
    /// StartOnce refuses while the referenced routine runs, and accepts again once that has ended,
    /// even though the variable is still set. Restart stops "replaced" before its wait is over, so
    /// it records nothing.
    /// </summary>
    [Fact]
    public void A_second_start_is_ignored_or_replaces_the_first_as_asked()
    {
        Routine? running = null;
        Assert.True(_actor.StartOnce(ref running, Tell("first", null)));
        Assert.False(_actor.StartOnce(ref running, Tell("ignored", null)));
        _run.Tick();
        Assert.True(_actor.StartOnce(ref running, Tell("replaced", null)));
        _actor.Restart(ref running, Tell("last", null));
        _run.Tick();

        Assert.Equal(["first", "last"], _events);
    }

    /// <summary>
    /// Null waits for the next frame; a wait object or another routine can be given instead.
    /// Nothing here runs until the enumerator is started.
    /// </summary>
    IEnumerator Tell(string what, object? wait)
    {
        yield return wait;
        _events.Add(what);
    }

    sealed class Actor : Component;
}
