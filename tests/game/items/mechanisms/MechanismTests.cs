/// <summary>Levers, dials and sliders, driven by a bare hand. Their events are recorded in order.</summary>
public sealed class MechanismTests : IDisposable
{
    /// <summary>
    /// Rotation centre of the levers and dials. KnobAt measures from it, so a hand sent to
    /// KnobAt(angle) meets the lever's collider only while the lever itself stands at that angle.
    /// </summary>
    static readonly Vector3 _pivot = new(0, 1, 0.5f);

    readonly Playroom _room = new();
    /// <summary>
    /// Filled by the two subscriptions in PlaceMechanism: "amount normalized" for a move and
    /// "settled index" for a settle. Drain hands over the lines and empties the list, so each
    /// assertion sees only what happened since the previous one.
    /// </summary>
    readonly List<string> _events = [];

    public void Dispose() => _room.Dispose();

    /// <summary>
    /// The amount is clamped before it is scaled: 100 at scale 0.5 becomes 90 and then 45, not 50,
    /// and its share of the range stays 1. In delta mode both numbers describe the step instead of
    /// the position: going from 30 to 10 reports -20 and 20/90 = 0.22, where the position would
    /// give 10/90 = 0.11.
    /// </summary>
    [Theory]
    [InlineData(false, 1, 100, "90 1", "90 1")]
    [InlineData(false, 0.5f, 100, "45 1", "45 1")]
    [InlineData(false, 1, -10, "0 0", "0 0")]
    [InlineData(true, 1, 30, "30 0.33", "-20 0.22")]
    public void A_limited_lever_clamps_and_reports_its_normalized_amount(
        bool reportsDelta,
        float scale,
        float to,
        string expected,
        string afterwards
    )
    {
        var lever = PlaceMechanism(
            new AnchoredLever
            {
                _Movement = Between(0, 90),
                _scalingFactor = scale,
                _moveValuesAreDelta = reportsDelta,
            }
        );
        lever.SetCurrentMovementAmount(to);
        Assert.Equal([expected], _events.Drain());

        // In the absolute rows this sets the same amount again, and a second, identical event is
        // still expected: a move is reported even if nothing changed.
        lever.SetCurrentMovementAmount(to - (reportsDelta ? 20 : 0));
        Assert.Equal([afterwards], _events.Drain());
    }

    /// <summary>
    /// Only whole turns are dropped, and the sign survives: -370 gives -10. At scale 0.5, 730 gives
    /// 5 whether it is wrapped first (10, then halved) or scaled first (365, then wrapped). Without
    /// limits there is no range to normalize by, and -1 is reported in that place.
    /// </summary>
    [Theory]
    [InlineData(1, 370, 10)]
    [InlineData(1, -370, -10)]
    [InlineData(0.5f, 730, 5)]
    [InlineData(-1, 370, -10)]
    [InlineData(0, 370, 0)]
    public void An_unlimited_dial_wraps_after_each_turn(float scale, float to, float expected)
    {
        var dial = PlaceMechanism(
            new AnchoredSpinner
            {
                _Movement = new MovementData { _axis = MovementData.MovementAxis.Y },
                _scalingFactor = scale,
            }
        );
        dial.SetCurrentMovementAmount(to);
        Assert.Equal([$"{expected} -1"], _events.Drain());
        // The scale changes the reported number but not the pose: for 730 at scale 0.5 the event
        // says 5, while the dial stands at 730, which looks like 10 degrees.
        AssertAngle(to, dial.Transform.LocalRotation, Vector3.UnitY);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_lever_with_equal_limits_reports_finite_values(bool reportsDelta)
    {
        // The range is 5 - 5 = 0, so a plain division by it would give NaN or infinity. The
        // normalized amount has to come out as 0 in both modes.
        var lever = PlaceMechanism(new AnchoredLever { _Movement = Between(5, 5), _moveValuesAreDelta = reportsDelta });
        lever.SetCurrentMovementAmount(30);
        Assert.Equal(["5 0"], _events.Drain());
    }

    [Fact]
    public void A_lever_pulled_past_its_stop_comes_back_at_once_with_the_hand()
    {
        // The lever follows the change of the hand's angle, not the angle itself. The hand
        // overshoots the stop by 30 degrees and then comes back from 75 to 65; those 10 degrees
        // count at once, giving 45 - 10 = 35. If the overshoot were remembered, the lever would
        // still stand at 45, because 65 is beyond the stop.
        var lever = PlaceMechanism(new AnchoredLever { _Movement = Between(-45, 45) });
        Grab(0);
        Pull(0, 75);
        Assert.Equal(45, lever.CurrentMovementAmount);

        Pull(75, 65);
        Assert.Equal(35, lever.CurrentMovementAmount, 0.1f);
        AssertAngle(35, lever.Transform.LocalRotation, Vector3.UnitX);
    }

    [Fact]
    public void A_released_mechanism_settles_at_the_nearest_location_unless_grabbed_on_the_way()
    {
        var lever = PlaceMechanism(
            new AnchoredLever
            {
                _Movement = Between(-45, 45),
                _SettleOptions = new()
                {
                    _useSettle = true,
                    _speed = 90,
                    _locations = [-45, 45],
                },
            }
        );
        // The lever starts at 0, exactly between both locations, and settles without ever having
        // been held. The tie goes to the first location, index 0, which is why the next grab has
        // to be made at -45.
        _room.Play(1);
        Assert.Equal("settled 0", _events.Drain()[^1]);

        Grab(-45);
        // At 9 degrees the lever is 36 from the upper location and 54 from the lower, so it heads
        // for 45 after release. A quarter of a second at 90 degrees per second brings it to about
        // 31.5. The range below is wide because it also moves on during the ticks that the second
        // grab takes.
        Pull(-45, 9);
        _room.SqueezeRight(false);
        _room.Play(0.25f);
        Grab(lever.CurrentMovementAmount);
        var held = lever.CurrentMovementAmount;
        Assert.InRange(held, 20, 40);

        // Drops the moves of the interrupted trip. One second would be ample for the remaining
        // way, so the absence of a "settled" line shows that the grab cancelled the trip and did
        // not merely delay it.
        _events.Clear();
        _room.Play(1);
        Assert.Equal(held, lever.CurrentMovementAmount, 0.1f);
        Assert.DoesNotContain(_events.Drain(), line => line.StartsWith("settled", StringComparison.Ordinal));

        _room.SqueezeRight(false);
        _room.Play(1);
        // The last move is reported before the settle event, so a listener to the latter finds the
        // amount already at its goal.
        Assert.Equal(["45 1", "settled 1"], _events.Drain()[^2..]);
    }

    [Fact]
    public void A_stop_is_heard_once_however_the_hand_trembles_at_it()
    {
        const string STOP = "Lever_Stop";
        var lever = PlaceMechanism(new AnchoredLever { _Movement = Between(0, 90) });
        lever.Object.Add(new EndStopFeedback());
        _room.Tick();
        // The calls run from left to right and share the lever, so the trembling case begins with
        // it resting at the stop, as the first call left it. A start at 45 or 60 is far enough
        // away for a new sound; one at 89.5 is not.
        Assert.Equal((1, 0, 1), (StopsFrom(45, 90), StopsFrom(89.5f, 90), StopsFrom(60, 90)));

        int StopsFrom(float start, float end)
        {
            var before = CountStops();
            for (var i = 0; i < 3; i++)
            {
                lever.SetCurrentMovementAmount(start);
                lever.SetCurrentMovementAmount(end);
            }

            // Three approaches from afar should make three sounds, hence the division. It is an
            // integer division and would turn one or two stray sounds into 0, so the trembling
            // case, which expects none, is left undivided. No frame passes in between: the sound
            // has to start within SetCurrentMovementAmount.
            return (CountStops() - before) / (start > 89 ? 1 : 3);
        }

        static int CountStops() => Sound.Voices.Count(static voice => voice.Group.Name == STOP);
    }

    [Fact]
    public void A_held_mechanism_settles_only_after_release()
    {
        var lever = PlaceMechanism(new AnchoredLever { _Movement = Between(-45, 45) });
        // The delay keeps the lever at 0 while the hand reaches for it, otherwise Grab(0) could
        // miss the knob. Delay and travel take 0.3 + 30/90 = 0.63 seconds together, so each of the
        // one-second waits below is long enough for a settle, and only the hand can prevent the
        // first.
        lever.OverrideSettleOptions(
            new()
            {
                _useSettle = true,
                _speed = 90,
                _locations = [30],
            },
            evaluateSettleLocation: true,
            delay: 0.3f
        );
        Grab(0);
        _room.Play(1);
        Assert.Equal(0, lever.CurrentMovementAmount, 0.1f);

        _room.SqueezeRight(false);
        _room.Play(1);
        Assert.Equal("settled 0", _events.Drain()[^1]);
    }

    /// <summary>
    /// The limits span 60 degrees, so the locations lie at -30, 0 and 30 and the threshold is 6. A
    /// share of 0.25 is -15, a tie that goes to the first location; 0.26 is -14.4 and nearer to 0.
    /// With the threshold enforced, 0.3 is -12, too far from 0, and yields -1, while 0.45 is -3 and
    /// yields index 1.
    /// </summary>
    [Theory]
    [InlineData(0.25f, false, 0)]
    [InlineData(0.26f, false, 1)]
    [InlineData(0.3f, true, -1)]
    [InlineData(0.45f, true, 1)]
    public void The_nearer_settle_location_is_used_if_within_the_threshold(float share, bool onlyNear, int expected)
    {
        var settling = new SettleOptionsDef
        {
            _locationsArePercentageOfLimits = true,
            _thresholdIsPercentageOfLimits = true,
            _settleDistanceThreshold = 0.1f,
            _onlySettleWithinDistanceThreshold = onlyNear,
            _locations = [0, 0.5f, 1],
        };
        var lever = PlaceMechanism(new AnchoredLever { _Movement = Between(-30, 30), _SettleOptions = settling });
        // The shares can only be turned into degrees with the limits of the lever. The check reads
        // the very object that was handed over, so placing the lever has to have done the
        // conversion on it.
        Assert.Equal([-30, 0, 30], settling.Locations);

        lever.SetCurrentMovementAmountFromSave(share, valueIsNormalized: true);
        Assert.Equal(expected, lever.GetNearestSettleLocation());
    }

    /// <summary>
    /// Clicks are due at 15, 30, 45 and 60 degrees. At 0.9 degrees per step they are some 17 steps
    /// apart and all four are heard; at 5 degrees they are three steps apart, and the limit lets
    /// only one through.
    /// </summary>
    [Theory]
    [InlineData(0.9f, 4)]
    [InlineData(5, 1)]
    public void A_dial_turns_with_the_wrist_and_its_click_rate_is_limited(float pace, int clicks)
    {
        var dial = PlaceMechanism(new AnchoredSpinner { _Movement = new MovementData { _axis = MovementData.MovementAxis.Z } });
        var counter = dial.Object.Add(new ClickCounter());
        dial.Object.Add(new AnchoredClickTracker { _clickDelta = 15 });
        Grab(_pivot);
        for (var degrees = 0f; degrees <= 62; degrees += pace)
        {
            // The hand stays at the pivot and only rolls, so the dial has nothing but the wrist's
            // rotation to follow. Two ticks per step set the pace in frames.
            _room.MoveRight(_pivot, Rotations.Euler(0, 0, degrees));
            _room.Tick(2);
        }

        Assert.Equal(clicks, counter.Clicks);
        AssertAngle(dial.CurrentMovementAmount, dial.Transform.LocalRotation, Vector3.UnitZ);
        // The last step is 61.2 degrees at the slow pace and 60 at the fast one, so the range
        // covers both with a little lag.
        Assert.InRange(dial.CurrentMovementAmount, 59, 62.1f);
    }

    [Theory]
    [InlineData(MovementData.MovementAxis.X)]
    [InlineData(MovementData.MovementAxis.NegX)]
    internal void A_slider_follows_the_hand_unless_locked(MovementData.MovementAxis axis)
    {
        var slider = PlaceMechanism(
            new AnchoredSlider
            {
                _Movement = new MovementData
                {
                    _axis = axis,
                    _hasLimits = true,
                    _Limits = new(-0.5f, 0.5f),
                },
            }
        );
        Grab(_pivot);
        Slide(0.1f);
        Assert.Equal(0.1f, slider.Transform.Position.X, 0.001f);

        // What the hand does during the lock is lost, not caught up later: the slider stays at 0.1
        // while the hand goes on to 0.3, and then gains only the last 0.05, which makes 0.15. Both
        // axis rows expect the same positive numbers.
        slider.SetCanMove(false);
        Slide(0.3f);
        slider.SetCanMove(true);
        Slide(0.35f);
        Assert.Equal(0.15f, slider.CurrentMovementAmount, 0.001f);

        void Slide(float x)
        {
            // The 0.02 of height is off the slider's axis and must not add to its amount.
            _room.MoveRight(_pivot + new Vector3(x, 0.02f, 0));
            _room.Tick(3);
        }
    }

    [Fact]
    public void Moving_the_cabin_does_not_move_a_lever_held_inside_it()
    {
        var lever = PlaceMechanism(new AnchoredLever { _Movement = Between(-45, 45) });
        var cabin = new SceneObject("Cabin").Transform;
        lever.Transform.SetParent(cabin);
        Grab(0);
        Pull(0, 20);

        // Player and lever are both made children of the cabin before it moves, so that one
        // SetPose carries them together. The hand keeps its place relative to the lever, and the
        // 20 degrees must survive both the shift and the turn.
        var player = Headset.HeadCamera!.Transform.Parent!;
        player.SetParent(cabin);
        cabin.SetPose(new Vector3(3, 7, -2), Rotations.Euler(0, 90, 0));
        _room.Tick(3);
        Assert.Equal(20, lever.CurrentMovementAmount, 0.1f);
    }

    [Fact]
    public void A_mechanism_is_found_by_its_data_and_a_duplicate_does_not_unregister_it()
    {
        var data = new AnchoredObjectData { Name = "Crank" };
        // The lookup has to come before the first placement, since placing a mechanism registers
        // it under its data. A miss returns null and logs the name instead of throwing.
        Assert.Null(AnchoredObjectManager.GetAnchoredObject(data));
        Assert.Contains("Could not find Anchored Object Crank in the dictionary.", _room.LogLines);

        var first = PlaceMechanism(new AnchoredLever { _Movement = Between(0, 90), _Data = data });
        var second = PlaceMechanism(new AnchoredLever { _Movement = Between(0, 90), _Data = data });
        // Both levers carry the same data, and the first one keeps the entry. The destruction of
        // the second must therefore not remove an entry that isn't its own.
        second.Object.Destroy();
        _room.Tick(2);
        Assert.Same(first, AnchoredObjectManager.GetAnchoredObject(data));
    }

    [Fact]
    public void A_mechanism_restores_its_saved_position_and_can_be_reset()
    {
        var lever = PlaceMechanism(
            new AnchoredLever
            {
                _Movement = Between(0, 90),
                _StartOffset = new(true, true, 0.5f),
                _startCanMove = false,
            },
            lever =>
            {
                // Runs before the mechanism's first tick, so its start finds the saved state in
                // place. That start then leaves the 20 degrees alone instead of applying the
                // offset, and does not apply _startCanMove either, which is why CanMove is true
                // below.
                lever.LoadedFromSave = true;
                lever.SetCurrentMovementAmountFromSave(20, valueIsNormalized: false);
            }
        );
        Assert.Equal(20, lever.CurrentMovementAmount);
        Assert.True(lever.CanMove);

        // A reset goes to the start offset and not to the saved amount: half of 0 to 90 is 45.
        lever.ResetMovementAmount();
        Assert.Equal(45, lever.CurrentMovementAmount);
    }

    [Fact]
    public void A_mechanism_on_unscaled_time_settles_while_paused_and_is_found_at_its_rest_position()
    {
        var lever = PlaceMechanism(
            new AnchoredLever
            {
                _Movement = Between(0, 90),
                _IgnoreTimescale = true,
                _SettleOptions = new()
                {
                    _useSettle = true,
                    _speed = 180,
                    _locations = [0, 90],
                },
            }
        );
        var isFound = false;
        // The search runs inside the event, so the collider has to be at its final place already
        // when listeners are called, not one physics step later.
        lever.OnSettle.Subscribe(_ => isFound = Space.FindInSphere(KnobAt(90), 0.01f, new Collider[1]) == 1);
        Time.BaseScale = 0;
        // At 180 degrees per second, doubled, the 90 degrees take 0.25 seconds, which fits into
        // the 0.3 played. Without the multiplier they would take 0.5.
        lever.SettleIntoLockLocation(1, instantly: false, speedMultiplier: 2);
        _room.Play(0.3f);
        Assert.Equal(("settled 1", true), (_events.Drain()[^1], isFound));
    }

    [Fact]
    public void All_hear_that_a_lever_was_pulled_though_one_of_them_sends_it_back_and_another_leaves()
    {
        var lever = PlaceMechanism(
            new AnchoredLever
            {
                _Movement = Between(0, 90),
                _SettleOptions = new() { _useSettle = true, _locations = [0, 90] },
            }
        );
        var heard = new List<int>();
        // The order of subscription matters. On 1, SendBack starts a nested round for 0, in which
        // the first listener leaves and 0 is heard; then the outer round goes on and 1 is heard,
        // hence [0, 1]. If leaving shifted the list under the outer round, that round would step
        // over heard.Add and the 1 would be lost.
        lever.OnSettle.Subscribe(LeaveOnceItIsBack);
        lever.OnSettle.Subscribe(SendBack);
        lever.OnSettle.Subscribe(heard.Add);
        lever.SettleIntoLockLocation(1, instantly: true, speedMultiplier: 1);
        Assert.Equal([0, 1], heard);

        void LeaveOnceItIsBack(int index)
        {
            if (index == 0)
                lever.OnSettle.Unsubscribe(LeaveOnceItIsBack);
        }

        void SendBack(int index)
        {
            if (index == 1)
                lever.SettleIntoLockLocation(0, instantly: true, speedMultiplier: 1);
        }
    }

    [Theory]
    [InlineData("Museum", 45)]
    [InlineData("Swamp", 10)]
    public void A_mechanism_starts_at_its_levels_position(string level, float expected)
    {
        // The level has to be known before the lever is placed, because its start position is
        // chosen then. Museum has an override, half of 90 = 45; Swamp has none and falls back to
        // the plain offset of 10 degrees.
        new SceneObject("Levels").Add(new LevelManager()).OverrideLevelData(NamedAssets.Asset<LevelData>(level));
        var lever = PlaceMechanism(
            new AnchoredLever
            {
                _Movement = Between(0, 90),
                _StartOffset = new(true, false, 10),
                _StartOffsetOverrides = [new(NamedAssets.Asset<LevelData>("Museum"), new(true, true, 0.5f))],
            }
        );
        AssertAngle(expected, lever.Transform.LocalRotation, Vector3.UnitX);
    }

    [Fact]
    public void After_an_override_of_its_amount_a_dial_turns_only_by_the_remainder()
    {
        var dial = PlaceMechanism(
            new AnchoredSpinner
            {
                _Movement = new MovementData(),
                _SettleOptions = new()
                {
                    _useSettle = true,
                    _speed = 90,
                    _onlySettleWithinDistanceThreshold = true,
                    _settleDistanceThreshold = 10,
                    _locations = [45],
                },
            }
        );
        // The override changes the number and raises a move, but does not turn the dial. It also
        // brings the dial within the settle threshold: at 0 it was 45 away from the location, at
        // 40 only 5. The settle then turns it by those 5 degrees, so the pose shows 5 while the
        // amount is 45.
        dial.OverrideCurrentMovementAmount(40);
        Assert.Equal(["40 -1"], _events.Drain());

        _room.Play(0.5f);
        Assert.Equal("settled 0", _events.Drain()[^1]);
        AssertAngle(5, dial.Transform.LocalRotation, Vector3.UnitX);
    }

    /// <summary>
    /// Leaves the axis at its default, which the pose checks of the levers take to be X.
    /// </summary>
    static MovementData Between(float min, float max) => new() { _hasLimits = true, _Limits = new(min, max) };

    /// <summary>Places a mechanism, with a sphere collider at its grab point so that a hand can hold it.</summary>
    T PlaceMechanism<T>(T mechanism, Action<T>? restore = null)
        where T : AnchoredInteractiveObject
    {
        var place = new SceneObject("Mechanism");
        place.Transform.Position = mechanism is AnchoredSlider ? _pivot with { X = 0 } : _pivot;
        // The lever's collider sits 0.3 above the pivot, the same offset that KnobAt rotates;
        // change them together or the hand will miss.
        place.Add(new SphereCollider { Radius = 0.05f, Centre = mechanism is AnchoredLever ? new Vector3(0, 0.3f, 0) : Vector3.Zero });
        place.Add(new Body { IsKinematic = true });
        place.Add(mechanism);
        // Comes after the component is added but before the subscriptions and the first tick:
        // moves made while restoring are not recorded, and the mechanism starts with the restored
        // state.
        restore?.Invoke(mechanism);
        // Rounding hides the float noise of hand-driven moves, and the invariant format keeps the
        // decimal point on machines with another culture.
        mechanism.OnMove.Subscribe(
            (amount, normalized) => _events.Add(FormattableString.Invariant($"{MathF.Round(amount, 1)} {MathF.Round(normalized, 2)}"))
        );
        mechanism.OnSettle.Subscribe(index => _events.Add($"settled {index}"));
        _room.Tick(2);
        if (restore is null)
            Assert.True(mechanism.CanMove);

        return mechanism;
    }

    void Grab(float degrees) => Grab(KnobAt(degrees));

    /// <summary>
    /// The ticks let the hand arrive before it squeezes. The assertion makes a missed grab fail
    /// here and not as a puzzling amount later. Release the hand first if it already holds
    /// something.
    /// </summary>
    void Grab(Vector3 place)
    {
        _room.MoveRight(place);
        _room.Tick(2);
        _room.SqueezeRight();
        Assert.True(_room.Right.HasSelectedInteractiveObject());
    }

    /// <summary>
    /// Ten steps of one frame each make a continuous motion; from -45 to 9 each is 5.4 degrees. The
    /// hand should already be at the starting angle, since the first step goes beyond it.
    /// </summary>
    void Pull(float from, float to)
    {
        for (var i = 1; i <= 10; i++)
        {
            _room.MoveRight(KnobAt(float.Lerp(from, to, i / 10f)));
            _room.Tick();
        }

        _room.Tick();
    }

    static Vector3 KnobAt(float degrees) => _pivot + Vector3.Transform(new Vector3(0, 0.3f, 0), Rotations.Euler(degrees, 0, 0));

    static void AssertAngle(float degrees, Quaternion rotation, Vector3 axis) =>
        Assert.True(
            Rotations.Angle(rotation, Rotations.AxisAngle(axis, degrees)) < 0.5f,
            $"{Rotations.ToEuler(rotation)} is not {degrees} about {axis}"
        );

    sealed class ClickCounter : ClickBase
    {
        public int Clicks { get; private set; }

        /// <summary>
        /// Counts and reports success in one expression: the incremented count is above zero, so
        /// the result is true.
        /// </summary>
        protected override bool DoClick() => ++Clicks > 0;
    }
}
