/// <summary>
/// Starts tweens on a fresh transform, advances the run tick by tick and compares the resulting
/// pose, the end tick or the log of callbacks. Callbacks write into _events, so one comparison
/// covers which of them ran, how often and in what order. The clock makes 72 ticks a second, which
/// the expected tick numbers rest on, and durations written as n / Time.Rate last exactly n ticks.
/// Waiter gives routines a component to run on.
/// </summary>
public sealed class TweenTests : IDisposable
{
    readonly Run _run = new();
    readonly Transform _target = new SceneObject("target").Transform;
    readonly List<string> _events = [];

    public void Dispose() => _run.Dispose();

    [Fact]
    public void Every_ease_runs_continuously_from_start_to_end()
    {
        foreach (var ease in Enum.GetValues<Ease>())
        {
            Assert.Equal(0, ease.Evaluate(0));
            Assert.Equal(1, ease.Evaluate(1));

            // Neighbouring samples lie a thousandth apart, so a jump inside the curve shows as a
            // difference of 0.05 or more, even where an ease overshoots.
            for (var i = 0; i < 1000; i++)
                Assert.True(MathF.Abs(ease.Evaluate((i + 1) / 1000f) - ease.Evaluate(i / 1000f)) < 0.05f, $"{ease} leaps at {i / 1000f}");
        }
    }

    /// <summary>
    /// The number is cast straight to the enum, so reordering its members fails here even if all
    /// names survive. Number 20 at 0.6, for instance, must give 1 - sqrt(1 - 0.36) = 0.2.
    /// </summary>
    [Theory]
    [InlineData(0, 0.5f, 0.75f)] // the default ease
    [InlineData(1, 0.3f, 0.3f)]
    [InlineData(2, 0.5f, 0.2929f)]
    [InlineData(5, 0.5f, 0.25f)]
    [InlineData(9, 0.5f, 0.875f)]
    [InlineData(13, 0.25f, 0.03125f)]
    [InlineData(18, 0.5f, 0.96875f)]
    [InlineData(20, 0.6f, 0.2f)]
    [InlineData(24, 0.15f, 1.3536f)]
    [InlineData(27, 0.5f, 1.0877f)]
    [InlineData(30, 0.5454f, 0.75f)]
    [InlineData(31, 0.5f, 0.5f)]
    public void The_numbers_of_the_eases_never_change_because_authored_data_stores_them(int number, float time, float progress) =>
        Assert.Equal(progress, ((Ease)number).Evaluate(time), 0.001f);

    [Theory]
    [InlineData(1, LoopKind.Restart, "2 4 6 8")]
    [InlineData(2, LoopKind.Restart, "2 4 6 0 2 4 6 8")]
    [InlineData(2, LoopKind.Yoyo, "2 4 6 8 6 4 2 0")]
    [InlineData(3, LoopKind.Yoyo, "2 4 6 8 6 4 2 0 2 4 6 8")]
    [InlineData(2, LoopKind.Incremental, "2 4 6 8 10 12 14 16")]
    public void Loops_follow_their_kind_and_complete_once(int count, LoopKind kind, string journey)
    {
        var values = new List<float>();
        // Four ticks for a way of 8 make steps of 2. With Restart the tick that ends a round
        // already shows the start of the next, hence 0 in place of 8; only the last round arrives
        // at 8.
        Tween
            .Value(0, 8, 4 / Time.Rate, values.Add)
            .Ease(Ease.Linear)
            .Loops(count, kind)
            .OnLoop(() => _events.Add("loop"))
            .OnComplete(() => _events.Add("done"));
        _run.Tick(20);

        Assert.Equal(journey, string.Join(" ", values.Select(value => MathF.Round(value, 3))));
        // The loop callback also runs for the last round, before the completion. The exact list of
        // values shows that nothing is set once the tween is done, though the run goes on to 20
        // ticks.
        Assert.Equal([.. Enumerable.Repeat("loop", count), "done"], _events);
    }

    [Fact]
    public void A_tween_takes_as_long_as_a_wait_and_reads_its_start_value_after_its_delay()
    {
        var waiter = _target.Object.Add(new Waiter());
        var ends = new List<long>();
        waiter.StartRoutine(Note(() => Wait.Seconds(0.75f)));
        waiter.StartRoutine(Note(() => Tween.LocalHeight(_target, 3, 0.5f).Delay(0.25f)));
        _run.Tick(10);
        // At tick 10 the delay still runs, since it lasts 18 ticks from tick 1. The tween must
        // therefore start from this height of 2 and not from the 0 it had when it was made.
        _target.LocalPosition = new Vector3(7, 2, 7);
        _run.Tick(18);

        // The tween must leave the other two axes alone.
        Assert.True(_target.LocalPosition.Y is > 2 and < 3, $"{_target.LocalPosition}");
        // Changed in mid-flight: a tween that wrote back the whole position it started from would
        // return X to 7.
        _target.LocalPosition = _target.LocalPosition with { X = 8 };
        _run.Tick(40);

        Assert.Equal(new Vector3(8, 3, 7), _target.LocalPosition);
        // One tick for the empty yield, then 0.75 seconds at 72 ticks a second, be it one wait or
        // a delay of 0.25 and a tween of 0.5.
        Assert.Equal([1 + 54, 1 + 54], ends);

        IEnumerator Note(Func<object> wait)
        {
            // Both waits are made inside their routine after this first yield, so they begin on
            // the same tick.
            yield return null;
            yield return wait();
            ends.Add(Time.Tick);
        }
    }

    [Fact]
    public void A_speed_based_tween_takes_its_duration_from_the_distance()
    {
        // The last argument is a speed once SpeedBased is called: 3 units at 6 a second take 0.5
        // seconds or 36 ticks, and 90 degrees at 90 a second take 72.
        Tween.LocalPosition(_target, new Vector3(0, 0, 3), 6).SpeedBased().OnComplete(() => _events.Add($"{Time.Tick}"));
        Tween.LocalRotation(_target, Rotations.Euler(0, 90, 0), 90).SpeedBased().OnComplete(() => _events.Add($"{Time.Tick}"));
        _run.Tick(80);

        Assert.Equal(["36", "72"], _events);
    }

    /// <summary>
    /// Each entry leads to a zero duration by another route and must leave the height at 2. Without
    /// a special case, a speed of 0 would last for ever and an endless loop of no length would
    /// never get out of its tick.
    /// </summary>
    public static TheoryData<string, Func<Transform, Tween>> WhatTakesNoTime() =>
        new()
        {
            { "no seconds", static target => Tween.LocalHeight(target, 2, 0) },
            {
                "no way to go at a speed",
                static target => Tween.Value(2, 2, 5, value => target.LocalPosition = new Vector3(0, value, 0)).SpeedBased()
            },
            { "no speed", static target => Tween.LocalHeight(target, 2, 0).SpeedBased() },
            { "without end", static target => Tween.LocalHeight(target, 2, 0).Loops(Tween.INFINITE) },
            {
                "a sequence of nothing",
                static target => Tween.LocalHeight(target, 1, 0).Then(Tween.LocalHeight(target, 2, 0)).Loops(Tween.INFINITE)
            },
        };

    [Theory]
    [MemberData(nameof(WhatTakesNoTime))]
    public void A_tween_of_zero_duration_still_arrives_and_completes(string what, Func<Transform, Tween> make)
    {
        make(_target).OnComplete(() => _events.Add(what));
        _run.Tick();

        Assert.Equal(2, _target.LocalPosition.Y);
        Assert.Equal([what], _events);
    }

    public static TheoryData<string, Action<Transform>> WaysToKill() =>
        new()
        {
            { "by target", static target => Tween.Kill(target) },
            { "by number", static _ => Tween.Kill(-2) },
            { "by text", static _ => Tween.Kill(string.Concat("Screen", "Fade")) },
            { "by target and number", static target => Tween.Kill(target, -2) },
            { "all", static _ => Tween.KillAll() },
        };

    [Theory]
    [MemberData(nameof(WaysToKill))]
    public void A_killed_tween_never_completes_but_waiting_routines_resume(string way, Action<Transform> kill)
    {
        // One tween carries a target, a number and a text at once, and any of them must find it.
        // The other has a different number and no target, so only KillAll may end it.
        var tween = Tween.LocalHeight(_target, 1, 1).Id(-2).Id("ScreenFade").OnComplete(() => _events.Add("completed"));
        var other = Tween.Value(0, 1, 1, static _ => { }).Id(3);
        _target.Object.Add(new Waiter()).StartRoutine(WaitFor(tween));
        _run.Tick(36);
        kill(_target);

        Assert.False(tween.IsPlaying);
        Assert.Equal(way != "all", other.IsPlaying);
        // Killing does not resume the waiting routine on the spot; it goes on during a later tick,
        // and the height stays where the kill left it, halfway through the second.
        Assert.Empty(_events);

        var height = _target.LocalPosition.Y;
        _run.Tick(60);
        Assert.Equal(["went on"], _events);
        Assert.Equal(height, _target.LocalPosition.Y);
    }

    [Fact]
    public void A_partly_matching_key_kills_nothing()
    {
        var tween = Tween.LocalHeight(_target, 1, 1).Id(5);
        // When a target and a number are given, both must match. Here first the number and then
        // the target is wrong, and 0 does not stand for any number.
        Tween.Kill(_target, 6);
        Tween.Kill(new SceneObject("other").Transform, 5);
        Tween.Kill(0);

        Assert.True(tween.IsPlaying);
    }

    [Fact]
    public void Completing_jumps_to_the_end_and_just_stops_an_endless_tween()
    {
        Tween.LocalHeight(_target, 1, 1).Delay(3).Loops(2, LoopKind.Yoyo).OnComplete(() => _events.Add("there and back"));
        Tween.LocalX(_target, 4, 1).Then(Tween.LocalX(_target, 5, 1)).OnComplete(() => _events.Add("both"));
        Tween.LocalZ(_target, 1, 1).Loops(Tween.INFINITE).OnComplete(() => _events.Add("never"));
        // No tick has run, so everything below happens inside this call. Delay and remaining loops
        // are skipped: two Yoyo rounds end back at height 0, the sequence ends with its second
        // part at 5, and the endless tween, which has no end to jump to, leaves Z alone and
        // reports nothing.
        Tween.Complete(_target);

        Assert.Equal(["there and back", "both"], _events);
        Assert.Equal(new Vector3(5, 0, 0), _target.LocalPosition);
        Assert.False(Tween.IsTweening(_target));
    }

    [Fact]
    public void Callbacks_may_kill_and_start_others()
    {
        // Declared before the lambda that uses it. The lambda captures the variable, not its
        // value, so it sees the handle assigned further down by the time it runs.
        Tween sibling = default;
        Tween
            .Value(0, 1, 0.1f, static _ => { })
            .OnComplete(() =>
            {
                // Both tweens would end on the same tick; the kill has to take effect before the
                // sibling's turn comes.
                sibling.Kill();
                Tween.LocalHeight(_target, 1, 0.1f);
            });
        sibling = Tween.Value(0, 1, 0.1f, static _ => { }).OnComplete(() => _events.Add("sibling"));
        Tween self = default;
        self = Tween.Value(0, 1, 1, _ => self.Kill()).OnComplete(() => _events.Add("self"));
        _run.Tick(20);

        Assert.Empty(_events);
        Assert.Equal(1, _target.LocalPosition.Y);
    }

    [Fact]
    public void Tweens_of_destroyed_targets_end_silently()
    {
        // Log entries go into the same list as completions, so an empty list proves that nothing
        // was logged either.
        Log.Written.AddCallback(entry => _events.Add(entry.Text));
        var waiter = _target.Object.Add(new Waiter());
        // Four ties to the same object: the tweened transform, the component behind the delegate,
        // an explicit target, and a later part of a sequence. The first part of that sequence
        // lasts under 8 ticks, so its second part is the one running when the object goes.
        var tweens = new[]
        {
            Tween.LocalHeight(_target, 1, 1),
            Tween.Value(0, 1, 1, waiter.Take),
            Tween.Value(0, 1, 1, static _ => { }).Target(_target.Object),
            Tween.Value(0, 1, 0.1f, static _ => { }).Then(Tween.LocalX(_target, 1, 1)),
        };
        foreach (var tween in tweens)
            tween.OnComplete(() => _events.Add("completed"));

        _run.Tick(10);
        _target.Object.Destroy();
        _run.Tick(100);

        Assert.All(tweens, static tween => Assert.False(tween.IsPlaying));
        Assert.Empty(_events);
    }

    [Fact]
    public void A_throwing_tween_is_logged_once_and_stops_no_other()
    {
        Log.IsSilent = true;
        Log.Written.AddCallback(entry => _events.Add(entry.Text));
        Tween.Value(0, 1, 1, static _ => throw new InvalidOperationException("broken"));
        Tween.LocalHeight(_target, 1, 0.1f);
        _run.Tick(20);

        // Twenty ticks but one entry: the tween that throws must end with its first exception
        // instead of throwing again on each tick.
        Assert.Equal(["InvalidOperationException: broken"], _events);
        Assert.Equal(1, _target.LocalPosition.Y);
    }

    [Fact]
    public void Each_tween_keeps_to_its_clock()
    {
        Tween.LocalX(_target, 1, 0.1f);
        Tween.LocalHeight(_target, 1, 0.1f).Unscaled();
        Tween.LocalZ(_target, 1, 0.1f).InPhysicsSteps();
        Time.Pause(this);
        _run.Tick(20);
        // Paused, only the unscaled height moves; the scaled and the physics tween pick up after
        // the resume and still arrive.
        Assert.Equal(new Vector3(0, 1, 0), _target.LocalPosition);

        Time.Resume(this);
        _run.Tick(20);
        Assert.Equal(Vector3.One, _target.LocalPosition);
    }

    [Fact]
    public void Relative_tweens_add_to_each_other_and_to_other_motion()
    {
        Tween.MoveBy(_target, new Vector3(0, 0, 2), 1);
        Tween.MoveBy(_target, new Vector3(0, 0, 1), 0.5f).Delay(0.25f);
        Tween.MoveBy(_target, new Vector3(1, 0, 0), 0.25f).Loops(2, LoopKind.Yoyo);
        Tween.MoveBy(_target, new Vector3(0, 1, 0), 0.1f).Loops(5, LoopKind.Incremental);
        Tween.RotateBy(_target, Vector3.UnitY, 720 + 30, 1);
        Tween.RotateBy(_target, Vector3.UnitY, 60, 0.5f);
        _run.Tick(30);
        // Motion from outside while tweens still run. A tween that set absolute positions would
        // wipe it out.
        _target.LocalPosition += new Vector3(10, 0, 0);
        _run.Tick(60);

        // X comes back to 0 by Yoyo and keeps the outside 10, Y gains 1 in each of five rounds, Z
        // adds 2 and 1. The turns add up to 750 + 60 = 810 degrees, two full turns and 90.
        Assert.Near(new Vector3(10, 5, 3), _target.LocalPosition, 1e-4f);
        Assert.Equal(90, _target.LocalEuler.Y, 0.01f);
    }

    [Fact]
    public void An_endless_rotation_turns_at_a_constant_rate()
    {
        // Half a turn is equally short both ways, so the first check, 45 degrees after one second,
        // also pins the direction. Nineteen seconds pass several loop ends, where a restart or a
        // pause would show.
        Tween.LocalRotation(_target, Rotations.Euler(0, 0, 180), 4).Ease(Ease.Linear).Loops(Tween.INFINITE, LoopKind.Incremental);
        for (var second = 1; second < 20; second++)
        {
            _run.Play(1);
            Assert.Equal(0, Rotations.Angle(Rotations.Euler(0, 0, 45 * second), _target.LocalRotation), 0.1f);
        }
    }

    public static TheoryData<string, Func<Transform, Tween>> PunchesAndShakes() =>
        new()
        {
            { "punch", static target => Tween.PunchPosition(target, new Vector3(0, 0.2f, 0), 0.5f) },
            { "turn", static target => Tween.PunchRotation(target, new Vector3(0, 0, 30), 0.5f) },
            { "swell", static target => Tween.PunchScale(target, new Vector3(0.2f), 0.5f, elasticity: 0) },
            { "shake", static target => Tween.ShakePosition(target, new Vector3(0.1f, 0, 0.1f), 0.5f) },
            { "rattle", static target => Tween.ShakeRotation(target, new Vector3(10, 0, 10), 0.5f) },
        };

    [Theory]
    [MemberData(nameof(PunchesAndShakes))]
    public void Punches_and_shakes_return_to_rest_even_when_cut_short(string what, Func<Transform, Tween> start)
    {
        _target.SetLocalPose(new Vector3(1, 2, 3), Rotations.Euler(10, 20, 30));
        var farthest = 0f;
        start(_target);
        for (var i = 0; i < 40; i++)
        {
            _run.Tick();
            farthest = Math.Max(farthest, Away());
        }

        Assert.True(farthest > 0.05f, $"The {what} is hardly seen: {farthest}");
        Assert.Equal(0, Away(), 1e-4f);

        // The second start comes while the first still holds the target away from rest. Were that
        // pose taken for the resting one, the target would end up beside it. The kill must bring
        // it back at once, without another tick.
        start(_target);
        _run.Tick(7);
        start(_target);
        _run.Tick(5);
        Tween.Kill(_target);
        Assert.Equal(0, Away(), 1e-4f);

        // Adds up distance, change of scale and angle in radians, so one threshold serves all
        // kinds: 0.05 is about 3 degrees of turn.
        float Away() =>
            Vector3.Distance(new Vector3(1, 2, 3), _target.LocalPosition)
            + Vector3.Distance(Vector3.One, _target.LocalScale)
            + float.DegreesToRadians(Rotations.Angle(Rotations.Euler(10, 20, 30), _target.LocalRotation));
    }

    [Fact]
    public void A_path_passes_through_its_points_at_constant_speed_facing_forward()
    {
        Vector3[] points = [new(0, 0, 4), new(4, 1, 4), new(4, 0, 0)];
        var tween = Tween.Path(_target, points, 3, lookAhead: 0.05f, isUpright: true).SpeedBased().Ease(Ease.Linear);
        var nearest = new float[] { 9, 9, 9 };
        while (tween.IsPlaying)
        {
            var before = _target.Position;
            _run.Tick();
            var moved = _target.Position - before;
            for (var i = 0; i < points.Length; i++)
                nearest[i] = Math.Min(nearest[i], Vector3.Distance(points[i], _target.Position));

            // The last step may be shorter, as the path ends within it. The others cover 3 / 72,
            // about 0.042.
            if (tween.IsPlaying)
                Assert.Equal(3 / Time.Rate, moved.Length(), 0.004f);
            Assert.Equal(0, _target.Forward.Y, 1e-4f);
        }

        // Positions are sampled once a tick, so a point can be missed by half a step, about 0.021,
        // even when the path runs right through it.
        Assert.All(nearest, static distance => Assert.True(distance < 0.03f));
        Assert.Equal(points[^1], _target.Position);
        Assert.True(_target.Forward.Z < -0.8f, $"{_target.Forward}");
    }

    [Fact]
    public void A_sequence_plays_its_parts_in_turn_and_starts_over_from_the_first_state()
    {
        var heights = new List<float>();
        var sequence = Tween
            .LocalHeight(_target, 2, 2 / Time.Rate)
            .Ease(Ease.Linear)
            .Then(Tween.LocalHeight(_target, 4, 1 / Time.Rate).Delay(1 / Time.Rate))
            .Then(Tween.LocalHeight(_target, 1, 1 / Time.Rate).OnComplete(() => _events.Add("down")))
            .Loops(2)
            .Id(7)
            .OnComplete(() => _events.Add("done"));
        for (var i = 0; i < 12; i++)
        {
            _run.Tick();
            heights.Add(_target.LocalPosition.Y);
        }

        // A round is 2 ticks up, 1 of delay, 1 to height 4 and 1 down. The fifth tick ends the
        // first round and already shows the start height 0 of the next; in the last round it stays
        // at 1.
        Assert.Equal([1, 2, 2, 4, 0, 1, 2, 2, 4, 1, 1, 1], heights);
        Assert.Equal(["down", "down", "done"], _events);
        Assert.False(sequence.IsPlaying);
    }

    [Fact]
    public void Neither_moving_nor_starting_tweens_leaves_garbage()
    {
        // Made outside the measured action, so that only what the tweens themselves allocate is
        // counted.
        Action<float> take = static _ => { };
        Action done = static () => { };
        Assert.Equal(
            0,
            Garbage.Of(() =>
            {
                for (var i = 0; i < 50; i++)
                {
                    Tween.LocalPosition(_target, Vector3.One, 0.1f).Ease(Ease.OutBack).OnComplete(done);
                    Tween.Value(0, 1, 0.2f, take).Id(4);
                    Tween.PunchScale(_target, Vector3.One, 0.1f).Then(Tween.Scale(_target, 1, 0.1f));
                    // Five ticks are fewer than the 0.1 seconds take, so tweens of several rounds
                    // overlap, while some end by themselves and others by the kill.
                    _run.Tick(5);
                    Tween.Kill(4);
                }
            })
        );
    }

    IEnumerator WaitFor(object awaited)
    {
        yield return awaited;
        _events.Add("went on");
    }

    sealed class Waiter : Component
    {
        public float Taken { get; private set; }

        public void Take(float value) => Taken = value;
    }
}
