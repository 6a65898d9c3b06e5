public sealed class TweenTests : IDisposable
{
    readonly Run _run = new();
    readonly SceneObject _thing = new("thing");
    readonly List<string> _told = [];

    Transform Place => _thing.Transform;

    public void Dispose() => _run.Dispose();

    [Fact]
    public void Every_ease_runs_continuously_from_start_to_end()
    {
        Assert.Equal(36, Enum.GetValues<Ease>().Length);
        foreach (var ease in Enum.GetValues<Ease>())
        {
            Assert.Equal(0, ease.Evaluate(0));
            Assert.Equal(1, ease.Evaluate(1));

            for (var i = 0; i < 1000; i++)
                Assert.True(MathF.Abs(ease.Evaluate((i + 1) / 1000f) - ease.Evaluate(i / 1000f)) < 0.05f, $"{ease} leaps at {i / 1000f}");
        }
    }

    [Theory]
    [InlineData(0, 0.5f, 0.75f)]    // the default ease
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
    public void Eases_keep_their_numbers(int number, float time, float way) => Assert.Equal(way, ((Ease)number).Evaluate(time), 0.001f);

    [Theory]
    [InlineData(1, LoopKind.Restart, "2 4 6 8")]
    [InlineData(2, LoopKind.Restart, "2 4 6 0 2 4 6 8")]
    [InlineData(2, LoopKind.Yoyo, "2 4 6 8 6 4 2 0")]
    [InlineData(3, LoopKind.Yoyo, "2 4 6 8 6 4 2 0 2 4 6 8")]
    [InlineData(2, LoopKind.Incremental, "2 4 6 8 10 12 14 16")]
    public void Loops_follow_their_kind_and_complete_once(int count, LoopKind kind, string journey)
    {
        var values = new List<float>();
        Tween.Value(0, 8, 4 / Time.Rate, values.Add).Ease(Ease.Linear).Loops(count, kind)
            .OnLoop(() => _told.Add("loop")).OnComplete(() => _told.Add("done"));
        Play(20);

        Assert.Equal(journey, string.Join(" ", values.Select(value => MathF.Round(value, 3))));
        Assert.Equal([.. Enumerable.Repeat("loop", count), "done"], _told);
    }

    [Fact]
    public void A_tween_takes_as_long_as_a_wait_and_reads_its_start_value_after_its_delay()
    {
        var waiter = _thing.Add(new Waiter());
        var ends = new List<long>();
        waiter.StartRoutine(Note(() => Wait.Seconds(0.75f)));
        waiter.StartRoutine(Note(() => Tween.LocalHeight(Place, 3, 0.5f).Delay(0.25f)));
        Play(10);
        Place.LocalPosition = new Vector3(7, 2, 7);
        Play(18);

        // The tween must leave the other two axes alone.
        Assert.True(Place.LocalPosition.Y is > 2 and < 3, $"{Place.LocalPosition}");
        Place.LocalPosition = Place.LocalPosition with { X = 8 };
        Play(40);

        Assert.Equal(new Vector3(8, 3, 7), Place.LocalPosition);
        Assert.Equal([1 + 54, 1 + 54], ends);

        IEnumerator Note(Func<object> wait)
        {
            yield return null;
            yield return wait();
            ends.Add(Time.Tick);
        }
    }

    [Fact]
    public void A_speed_based_tween_takes_its_duration_from_the_distance()
    {
        Tween.LocalPosition(Place, new Vector3(0, 0, 3), 6).SpeedBased().OnComplete(() => _told.Add($"{Time.Tick}"));
        Tween.LocalRotation(Place, Rotations.Euler(0, 90, 0), 90).SpeedBased().OnComplete(() => _told.Add($"{Time.Tick}"));
        Play(80);

        Assert.Equal(["36", "72"], _told);
    }

    public static TheoryData<string, Func<Transform, Tween>> WhatTakesNoTime() => new()
    {
        { "no seconds", static place => Tween.LocalHeight(place, 2, 0) },
        { "no way to go at a speed", static place => Tween.Value(2, 2, 5, value => place.LocalPosition = new Vector3(0, value, 0)).SpeedBased() },
        { "no speed", static place => Tween.LocalHeight(place, 2, 0).SpeedBased() },
        { "without end", static place => Tween.LocalHeight(place, 2, 0).Loops(Tween.INFINITE) },
        { "a sequence of nothing", static place => Tween.LocalHeight(place, 1, 0).Then(Tween.LocalHeight(place, 2, 0)).Loops(Tween.INFINITE) },
    };

    [Theory]
    [MemberData(nameof(WhatTakesNoTime))]
    public void A_tween_of_zero_duration_still_arrives_and_completes(string what, Func<Transform, Tween> make)
    {
        make(Place).OnComplete(() => _told.Add(what));
        _run.Tick();

        Assert.Equal(2, Place.LocalPosition.Y);
        Assert.Equal([what], _told);
    }

    public static TheoryData<string, Action<Transform>> WaysToKill() => new()
    {
        { "by target", static place => Tween.Kill(place) },
        { "by number", static _ => Tween.Kill(-2) },
        { "by text", static _ => Tween.Kill(string.Concat("Screen", "Fade")) },
        { "by target and number", static place => Tween.Kill(place, -2) },
        { "all", static _ => Tween.KillAll() },
    };

    [Theory]
    [MemberData(nameof(WaysToKill))]
    public void A_killed_tween_never_completes_but_waiting_routines_resume(string way, Action<Transform> kill)
    {
        var tween = Tween.LocalHeight(Place, 1, 1).Id(-2).Id("ScreenFade").OnComplete(() => _told.Add("completed"));
        var other = Tween.Value(0, 1, 1, static _ => { }).Id(3);
        _thing.Add(new Waiter()).StartRoutine(WaitFor(tween));
        Play(36);
        kill(Place);

        Assert.False(tween.IsPlaying);
        Assert.Equal(way != "all", other.IsPlaying);
        Assert.Empty(_told);

        var height = Place.LocalPosition.Y;
        Play(60);
        Assert.Equal(["went on"], _told);
        Assert.Equal(height, Place.LocalPosition.Y);
    }

    [Fact]
    public void A_partly_matching_key_kills_nothing()
    {
        var tween = Tween.LocalHeight(Place, 1, 1).Id(5);
        Tween.Kill(Place, 6);
        Tween.Kill(new SceneObject("other").Transform, 5);
        Tween.Kill(0);

        Assert.True(tween.IsPlaying);
    }

    [Fact]
    public void Completing_jumps_to_the_end_and_just_stops_an_endless_tween()
    {
        Tween.LocalHeight(Place, 1, 1).Delay(3).Loops(2, LoopKind.Yoyo).OnComplete(() => _told.Add("there and back"));
        Tween.LocalX(Place, 4, 1).Then(Tween.LocalX(Place, 5, 1)).OnComplete(() => _told.Add("both"));
        Tween.LocalZ(Place, 1, 1).Loops(Tween.INFINITE).OnComplete(() => _told.Add("never"));
        Tween.Complete(Place);

        Assert.Equal(["there and back", "both"], _told);
        Assert.Equal(new Vector3(5, 0, 0), Place.LocalPosition);
        Assert.False(Tween.IsTweening(Place));
    }

    [Fact]
    public void Callbacks_may_kill_and_start_others()
    {
        Tween sibling = default;
        Tween.Value(0, 1, 0.1f, static _ => { }).OnComplete(() =>
        {
            sibling.Kill();
            Tween.LocalHeight(Place, 1, 0.1f);
        });
        sibling = Tween.Value(0, 1, 0.1f, static _ => { }).OnComplete(() => _told.Add("sibling"));
        Tween self = default;
        self = Tween.Value(0, 1, 1, _ => self.Kill()).OnComplete(() => _told.Add("self"));
        Play(20);

        Assert.Empty(_told);
        Assert.Equal(1, Place.LocalPosition.Y);
    }

    [Fact]
    public void Tweens_of_destroyed_targets_end_silently()
    {
        Log.Written += entry => _told.Add(entry.Text);
        var waiter = _thing.Add(new Waiter());
        var tweens = new[]
        {
            Tween.LocalHeight(Place, 1, 1),
            Tween.Value(0, 1, 1, waiter.Take),
            Tween.Value(0, 1, 1, static _ => { }).Target(_thing),
            Tween.Value(0, 1, 0.1f, static _ => { }).Then(Tween.LocalX(Place, 1, 1)),
        };
        foreach (var tween in tweens)
            tween.OnComplete(() => _told.Add("completed"));

        Play(10);
        _thing.Destroy();
        Play(100);

        Assert.All(tweens, static tween => Assert.False(tween.IsPlaying));
        Assert.Empty(_told);
    }

    [Fact]
    public void A_throwing_tween_is_logged_once_and_stops_no_other()
    {
        Log.IsSilent = true;
        Log.Written += entry => _told.Add(entry.Text);
        Tween.Value(0, 1, 1, static _ => throw new InvalidOperationException("broken"));
        Tween.LocalHeight(Place, 1, 0.1f);
        Play(20);

        Assert.Equal(["InvalidOperationException: broken"], _told);
        Assert.Equal(1, Place.LocalPosition.Y);
    }

    [Fact]
    public void Each_tween_keeps_to_its_clock()
    {
        Tween.LocalX(Place, 1, 0.1f);
        Tween.LocalHeight(Place, 1, 0.1f).Unscaled();
        Tween.LocalZ(Place, 1, 0.1f).InPhysicsSteps();
        Time.Pause(this);
        Play(20);
        Assert.Equal(new Vector3(0, 1, 0), Place.LocalPosition);

        Time.Resume(this);
        Play(20);
        Assert.Equal(Vector3.One, Place.LocalPosition);
    }

    [Fact]
    public void Relative_tweens_add_to_each_other_and_to_other_motion()
    {
        Tween.MoveBy(Place, new Vector3(0, 0, 2), 1);
        Tween.MoveBy(Place, new Vector3(0, 0, 1), 0.5f).Delay(0.25f);
        Tween.MoveBy(Place, new Vector3(1, 0, 0), 0.25f).Loops(2, LoopKind.Yoyo);
        Tween.MoveBy(Place, new Vector3(0, 1, 0), 0.1f).Loops(5, LoopKind.Incremental);
        Tween.RotateBy(Place, Vector3.UnitY, 720 + 30, 1);
        Tween.RotateBy(Place, Vector3.UnitY, 60, 0.5f);
        Play(30);
        Place.LocalPosition += new Vector3(10, 0, 0);
        Play(60);

        Assert.Equal(0, Vector3.Distance(new Vector3(10, 5, 3), Place.LocalPosition), 1e-4f);
        Assert.Equal(90, Place.LocalEuler.Y, 0.01f);
    }

    [Fact]
    public void An_endless_rotation_turns_at_a_constant_rate()
    {
        Tween.LocalRotation(Place, Rotations.Euler(0, 0, 180), 4).Ease(Ease.Linear).Loops(Tween.INFINITE, LoopKind.Incremental);
        for (var second = 1; second < 20; second++)
        {
            Play(72);
            Assert.Equal(0, Rotations.Angle(Rotations.Euler(0, 0, 45 * second), Place.LocalRotation), 0.1f);
        }
    }

    public static TheoryData<string, Func<Transform, Tween>> PunchesAndShakes() => new()
    {
        { "punch", static place => Tween.PunchPosition(place, new Vector3(0, 0.2f, 0), 0.5f) },
        { "turn", static place => Tween.PunchRotation(place, new Vector3(0, 0, 30), 0.5f) },
        { "swell", static place => Tween.PunchScale(place, new Vector3(0.2f), 0.5f, elasticity: 0) },
        { "shake", static place => Tween.ShakePosition(place, new Vector3(0.1f, 0, 0.1f), 0.5f) },
        { "rattle", static place => Tween.ShakeRotation(place, new Vector3(10, 0, 10), 0.5f) },
    };

    [Theory]
    [MemberData(nameof(PunchesAndShakes))]
    public void Punches_and_shakes_return_to_rest_even_when_cut_short(string what, Func<Transform, Tween> start)
    {
        Place.SetLocalPose(new Vector3(1, 2, 3), Rotations.Euler(10, 20, 30));
        var farthest = 0f;
        start(Place);
        for (var i = 0; i < 40; i++)
        {
            _run.Tick();
            farthest = Math.Max(farthest, Away());
        }

        Assert.True(farthest > 0.05f, $"The {what} is hardly seen: {farthest}");
        Assert.Equal(0, Away(), 1e-4f);

        start(Place);
        Play(7);
        start(Place);
        Play(5);
        Tween.Kill(Place);
        Assert.Equal(0, Away(), 1e-4f);

        float Away() => Vector3.Distance(new Vector3(1, 2, 3), Place.LocalPosition)
            + Vector3.Distance(Vector3.One, Place.LocalScale)
            + float.DegreesToRadians(Rotations.Angle(Rotations.Euler(10, 20, 30), Place.LocalRotation));
    }

    [Fact]
    public void A_path_passes_through_its_points_at_constant_speed_facing_forward()
    {
        Vector3[] points = [new(0, 0, 4), new(4, 1, 4), new(4, 0, 0)];
        var tween = Tween.Path(Place, points, 3, lookAhead: 0.05f, isUpright: true).SpeedBased().Ease(Ease.Linear);
        var nearest = new float[] { 9, 9, 9 };
        while (tween.IsPlaying)
        {
            var before = Place.Position;
            _run.Tick();
            var moved = Place.Position - before;
            for (var i = 0; i < points.Length; i++)
                nearest[i] = Math.Min(nearest[i], Vector3.Distance(points[i], Place.Position));

            if (tween.IsPlaying)
                Assert.Equal(3 / Time.Rate, moved.Length(), 0.004f);
            Assert.Equal(0, Place.Forward.Y, 1e-4f);
        }

        Assert.All(nearest, static distance => Assert.True(distance < 0.03f));
        Assert.Equal(points[^1], Place.Position);
        Assert.True(Place.Forward.Z < -0.8f, $"{Place.Forward}");
    }

    [Fact]
    public void A_sequence_plays_its_parts_in_turn_and_starts_over_from_the_first_state()
    {
        var heights = new List<float>();
        var sequence = Tween.LocalHeight(Place, 2, 2 / Time.Rate).Ease(Ease.Linear)
            .Then(Tween.LocalHeight(Place, 4, 1 / Time.Rate).Delay(1 / Time.Rate))
            .Then(Tween.LocalHeight(Place, 1, 1 / Time.Rate).OnComplete(() => _told.Add("down")))
            .Loops(2).Id(7).OnComplete(() => _told.Add("done"));
        for (var i = 0; i < 12; i++)
        {
            _run.Tick();
            heights.Add(Place.LocalPosition.Y);
        }

        Assert.Equal([1, 2, 2, 4, 0, 1, 2, 2, 4, 1, 1, 1], heights);
        Assert.Equal(["down", "down", "done"], _told);
        Assert.False(sequence.IsPlaying);
    }

    [Fact]
    public void Neither_moving_nor_starting_tweens_leaves_garbage()
    {
        Action<float> take = static _ => { };
        Action done = static () => { };
        for (var round = 0; round < 3; round++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var i = 0; i < 100; i++)
            {
                Tween.LocalPosition(Place, Vector3.One, 0.1f).Ease(Ease.OutBack).OnComplete(done);
                Tween.Value(0, 1, 0.2f, take).Id(4);
                Tween.PunchScale(Place, Vector3.One, 0.1f).Then(Tween.Scale(Place, 1, 0.1f));
                Play(5);
                Tween.Kill(4);
            }

            if (round == 2)
                Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        }
    }

    void Play(int ticks)
    {
        for (var i = 0; i < ticks; i++)
            _run.Tick();
    }

    IEnumerator WaitFor(object awaited)
    {
        yield return awaited;
        _told.Add("went on");
    }

    sealed class Waiter : Component
    {
        public float Taken { get; private set; }

        public void Take(float value) => Taken = value;
    }
}
