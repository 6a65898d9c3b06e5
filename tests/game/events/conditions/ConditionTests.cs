/// <summary>Conditions and their checkers. Every channel and callback that a checker raises is recorded in order.</summary>
public sealed class ConditionTests : IDisposable
{
    readonly Run _run = new();
    readonly List<string> _events = [];
    readonly BasicEventData _activate = new(),
        _reset = new();
    readonly BoolEventData _toggle = new();

    public void Dispose() => _run.Dispose();

    /// <summary>
    /// The columns are inverts, isOnceEnough, startsMet, then the expected result at first and
    /// after a reset. In the third row an inverted condition is unmet at first, because startsMet
    /// is off, but a reset counts as "not fulfilled", which the inversion turns into met.
    /// </summary>
    [Theory]
    [InlineData(false, false, false, false, false)]
    [InlineData(false, false, true, true, true)]
    [InlineData(true, false, false, false, true)]
    [InlineData(true, false, true, true, true)]
    [InlineData(false, true, false, false, false)]
    [InlineData(false, true, true, true, true)]
    public void A_condition_is_met_according_to_its_settings(bool inverts, bool isOnceEnough, bool startsMet, bool atFirst, bool afterReset)
    {
        var condition = Place(
            new GenericCondition
            {
                _invert = inverts,
                _completable = isOnceEnough,
                _startConditionMet = startsMet,
            }
        );
        Assert.Equal(atFirst, condition.IsMet);

        condition.ResetCondition();
        Assert.Equal(afterReset, condition.IsMet);

        // The argument is the value before inversion, so an inverted condition is met by passing
        // false.
        condition.SetConditionMet(!inverts);
        Assert.True(condition.IsMet);

        condition.SetConditionMet(inverts);
        // The opposite value takes the result back unless being met once is enough.
        Assert.Equal(isOnceEnough, condition.IsMet);

        condition.SetActive(false);
        // Switching off counts as not fulfilled, so an inverted condition becomes met and one that
        // was completed stays so.
        Assert.Equal(inverts || isOnceEnough, condition.IsMet);
    }

    [Fact]
    public void A_checker_reports_only_changes_of_the_overall_result()
    {
        var (a, b) = (Place(new GenericCondition { _startConditionMet = true }), Place(new GenericCondition { _startConditionMet = true }));
        var checker = Check(new ConditionChecker { _Conditions = [a, b] });
        // Both conditions are met from the start, but the checker does not look at them until one
        // of them reports.
        Assert.False(checker.AllConditionsMet);

        a.SetConditionMet(true);
        a.SetConditionMet(true);
        // The second, equal report adds nothing. Drain also empties the list, so each check sees
        // only what is new.
        Assert.Equal(["updated True", "callback True", "met"], _events.Drain());

        b.SetConditionMet(false);
        // The overall result is already false through b, so this change stays silent.
        a.SetConditionMet(false);
        Assert.Equal(["updated False", "callback False", "not met"], _events.Drain());
    }

    [Fact]
    public void A_checker_evaluates_when_enabled_and_ignores_events_while_disabled()
    {
        var condition = Place(new GenericCondition { _completable = true });
        var checker = Check(
            new ConditionChecker
            {
                _Conditions = [condition],
                _startActive = false,
                _Listeners = { invertToggle = true },
            }
        );
        condition.SetConditionMet(true);
        Assert.Empty(_events.Drain());

        // The toggle is inverted: true leaves the checker inactive and false activates it. On
        // activation it evaluates at once and finds the condition that was met in the meantime.
        _toggle.Invoke(true);
        Assert.False(checker.IsActive);
        _toggle.Invoke(false);
        Assert.Equal(["updated True", "callback True", "met"], _events.Drain());
    }

    [Fact]
    public void A_fire_once_checker_waits_for_its_reset()
    {
        var condition = Place(new GenericCondition());
        var checker = Check(
            new ConditionChecker
            {
                _Conditions = [condition],
                _completable = true,
                _resetConditionsOnDeactivate = true,
            }
        );

        // The checker resets its conditions within the call in which it fires.
        condition.SetConditionMet(true);
        Assert.Equal(["updated True", "callback True", "met", "updated False", "callback False", "not met"], _events.Drain());

        // Activating does not revive a checker that has completed; only the reset channel does.
        _activate.Invoke();
        Assert.Equal((false, true), (checker.IsActive, checker.IsComplete));

        _reset.Invoke();
        Assert.Equal((true, false), (checker.IsActive, checker.IsComplete));
        condition.SetConditionMet(true);
        // After the reset, the same six events as in the first firing are raised again.
        Assert.Equal(6, _events.Drain().Length);
    }

    [Fact]
    public void An_inverted_condition_says_nothing_before_its_checker_is_activated()
    {
        var condition = Place(new GenericCondition { _invert = true, _startConditionMet = true });
        Check(
            new ConditionChecker
            {
                _Conditions = [condition],
                _startActive = false,
                _completable = true,
            }
        );
        // The condition is met from the start, but an inactive checker must not report it.
        Assert.Empty(_events.Drain());

        _activate.Invoke();
        Assert.Equal(["updated True", "callback True", "met"], _events.Drain());
    }

    [Fact]
    public void A_fire_once_checker_that_is_reset_by_what_it_raises_fires_again()
    {
        var condition = Place(new GenericCondition());
        var checker = Check(new ConditionChecker { _Conditions = [condition], _completable = true });
        // The reset arrives from inside the firing itself, before the checker has returned from
        // raising its result.
        checker._Delegates.OnConditionsMet!.Subscribe(_reset.Invoke);

        // The second pass hears "met" only if completing the first firing did not override the
        // reset.
        for (var i = 0; i < 2; i++)
        {
            condition.SetConditionMet(true);
            Assert.Contains("met", _events.Drain());
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_checker_is_met_for_its_readers_only_while_it_is_active(bool isObjectSwitched)
    {
        var machine = Place(new TestStateMachine());
        var checker = Check(
            new ConditionChecker { _Conditions = [Place(new StateUpdatedCondition { _StateMachine = machine, _requiredState = 3 })] }
        );
        // The machine has to start before a state is set, or its initial state could replace the
        // 3.
        _run.Tick();
        machine.SetState(3);
        Assert.True(checker.AllConditionsMet);

        Switch(false);
        Assert.False(checker.AllConditionsMet);
        // The state changes while the checker is off, so the result after switching on must come
        // from a fresh look and not from what was known before.
        machine.SetState(4);
        Switch(true);
        Assert.False(checker.AllConditionsMet);

        Switch(false);
        machine.SetState(3);
        Switch(true);
        Assert.True(checker.AllConditionsMet);

        void Switch(bool on)
        {
            // Switching the object also silences the condition, which then has to catch up with
            // the machine itself. SetActive stops only the checker and leaves the condition
            // listening.
            if (isObjectSwitched)
                checker.Object.ActiveSelf = checker._Conditions[0].Object.ActiveSelf = on;
            else
                checker.SetActive(on);

            _run.Tick(2);
        }
    }

    [Fact]
    public void A_checker_reenabled_by_its_own_listener_still_receives_events()
    {
        var pulled = new BasicEventData();
        var condition = Place(new GenericCondition { _startConditionMet = true, _Listeners = { OnConditionNotMet = pulled } });
        var checker = Check(new ConditionChecker { _Conditions = [condition] });
        checker._Delegates.OnConditionsMet!.Subscribe(_activate.Invoke);
        // Deactivating makes the checker evaluate a condition that was met all along. The listener
        // of "met" activates it again within the same call.
        checker.SetActive(false);
        Assert.Equal(["updated True", "callback True", "met"], _events.Drain());

        // The channel only gets through if that nested activation left the checker and its
        // condition subscribed.
        pulled.Invoke();
        Assert.Equal(["updated False", "callback False", "not met"], _events.Drain());
    }

    [Fact]
    public void An_or_condition_is_met_while_any_of_its_conditions_is()
    {
        var (a, b) = (Place(new GenericCondition()), Place(new GenericCondition()));
        var any = Place(new OrCondition { _Conditions = [a, b] });
        a.SetConditionMet(true);
        Assert.True(any.IsMet);

        // b is met before a is taken back, so there is no moment at which neither holds.
        b.SetConditionMet(true);
        a.SetConditionMet(false);
        Assert.True(any.IsMet);

        b.SetConditionMet(false);
        Assert.False(any.IsMet);
    }

    [Fact]
    public void A_state_condition_waits_for_its_state_and_only_logs_a_missing_state_machine()
    {
        var errors = 0;
        Log.IsSilent = true;
        Log.Written.AddCallback(entry => errors += entry.Level == LogLevel.Error ? 1 : 0);
        var machine = Place(new TestStateMachine());
        var third = Place(new StateUpdatedCondition { _StateMachine = machine, _requiredState = 3 });
        var any = Place(new StateUpdatedCondition { _StateMachine = machine });
        Assert.Equal(0, errors);
        // A condition without a state machine is logged as one error and does not throw.
        Place(new StateUpdatedCondition());
        Assert.Equal(1, errors);
        // Neither condition is met just by being placed; the machine has to report a state first.
        Assert.False(any.IsMet);

        machine.SetState(0);
        Assert.Equal((false, true), (third.IsMet, any.IsMet));
        machine.SetState(3);
        Assert.True(third.IsMet);
        machine.SetState(4);
        Assert.False(third.IsMet);
    }

    /// <summary>
    /// Each component gets an object of its own, so switching one off does not affect another.
    /// </summary>
    static T Place<T>(T component)
        where T : Component => new SceneObject("Thing").Add(component);

    ConditionChecker Check(ConditionChecker checker)
    {
        // Channels and delegates are connected before the checker is placed, so it finds them when
        // it starts and whatever it raises from then on is recorded.
        checker._Listeners.OnActivate = _activate;
        checker._Listeners.OnResetChecker = _reset;
        checker._Listeners.OnActivationToggle = _toggle;
        var delegates = checker._Delegates;
        delegates.OnConditionsMet = new();
        delegates.OnConditionsNotMet = new();
        delegates.OnConditionsUpdated = new();
        delegates.OnConditionsMet.Subscribe(() => _events.Add("met"));
        delegates.OnConditionsNotMet.Subscribe(() => _events.Add("not met"));
        delegates.OnConditionsUpdated.Subscribe(areMet => _events.Add($"updated {areMet}"));
        checker.OnConditionsUpdated.AddCallback(areMet => _events.Add($"callback {areMet}"));
        return Place(checker);
    }
}
