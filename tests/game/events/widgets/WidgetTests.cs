/// <summary>The small components that turn channels into effects.</summary>
public sealed class WidgetTests : IDisposable
{
    readonly Playroom _room = new();
    readonly BasicEventData _start = new(),
        _stop = new(),
        _done = new();
    readonly IntEventData _position = new();
    readonly TwoFloatEventData _moved = new();
    int _doneCount;

    /// <summary>
    /// xUnit creates a new instance for every test case, so the count starts at 0 each time.
    /// </summary>
    public WidgetTests() => _done.Subscribe(() => _doneCount++);

    public void Dispose() => _room.Dispose();

    [Fact]
    public void A_switch_enables_a_repeater_at_location_1_and_disables_it_at_0()
    {
        var (first, second) = (new BasicEventData(), new BasicEventData());
        var repeater = Place(new EventRepeater { _listeners = [first, second], _delegates = [_done] });
        Place(
            new ToggleComponentOnEvent
            {
                _enableEvent = _start,
                _disableEvent = _stop,
                _components = [repeater],
            }
        );
        Place(
            new InteractionDemoSwitch
            {
                _Listeners = { OnSwitchSettle = _position },
                _Delegates = { OnSwitchOn = _start, OnSwitchOff = _stop },
            }
        );

        // Location 2 is neither on nor off and leaves the repeater as it was: disabled after 0,
        // enabled after 1. While enabled, the repeater passes on both channels, so each round adds
        // 2.
        foreach (var (location, count) in ((int, int)[])[(0, 0), (2, 0), (1, 2), (2, 4)])
        {
            _position.Invoke(location);
            first.Invoke();
            second.Invoke();
            Assert.Equal(count, _doneCount);
        }
    }

    [Theory]
    [InlineData(false, 3)]
    [InlineData(true, 1)]
    public void Every_start_of_a_timer_runs_out_and_a_cancel_stops_the_newest(bool onlyOnce, int count)
    {
        var (shown, hidden) = (new SceneObject("Shown") { ActiveSelf = false }, new SceneObject("Hidden"));
        Place(
            new ToggleTimer
            {
                _waitTime = 1,
                _onlyRunOnce = onlyOnce,
                _startOnEnable = true,
                _listeners = { timerStartEvent = _start, timerCancelEvent = _stop },
                _objectsToActivate = [shown],
                _objectsToDeactivate = [hidden],
                _timerCompleteDelegate = _done,
            }
        );

        // The timer has been running since it was placed, because of _startOnEnable, and completes
        // between 0.9 and 1.1 seconds.
        _room.Play(0.9f);
        Assert.Equal(0, _doneCount);
        _room.Play(0.2f);
        Assert.True(shown.ActiveSelf && !hidden.ActiveSelf);

        _start.Invoke();
        _start.Invoke();
        _start.Invoke();
        // Starts do not replace one another: three timers are under way and the cancel takes away
        // the newest. The two others and the first run make 3, while with _onlyRunOnce the first
        // run stays the only one.
        _stop.Invoke();
        _room.Play(2);
        Assert.Equal(count, _doneCount);
    }

    [Fact]
    public void Objects_and_sprites_follow_a_switch_also_during_a_pause()
    {
        SceneObject[] objects = [new("One"), new("Two"), new("Also two")];
        var sprite = Place(new SpriteRenderer { Sprite = Sprite.DISC });
        Place(
            new ToggledSwitchObjects
            {
                _SwitchPosition = _position,
                _ToggleObjects = [new([objects[0]], 1), new([objects[1]], 2), new([objects[2]], 2)],
            }
        );
        Place(
            new ToggledSwitchSpriteColors
            {
                _SwitchPosition = _position,
                _TransitionTime = 0.5f,
                _ToggleObjects = [new([sprite], Color.BLACK, Color.CLEAR, 2)],
            }
        );
        Time.Pause(this);

        // A position without an entry hides every object. Position 2 has two entries, and both
        // must show theirs.
        _position.Invoke(7);
        Assert.DoesNotContain(objects, obj => obj.ActiveSelf);
        _position.Invoke(2);
        // Longer than the transition of 0.5 seconds, so the colour must have arrived. The pause is
        // still on, so the fade may not depend on paused time.
        _room.Play(0.6f);
        Assert.Equal([false, true, true], objects.Select(obj => obj.ActiveSelf));
        Assert.Equal(Color.BLACK, sprite.Color);
    }

    [Fact]
    public void A_label_is_restyled_within_its_range_and_always_shows_the_value()
    {
        var text = Place(new Text { Size = 1 });
        // The component is given no text to restyle, so it has to sit on the same object as the
        // Text.
        text.Object.Add(
            new LabelStyleEvent
            {
                _twoFloatData = _moved,
                _twoFloatLimits = new(0.25f, 0.75f),
                _changeStyle = true,
                _makeBold = true,
                _activeSize = 3,
                _inactiveSize = 2,
                _updateValue = true,
                _convertToPercentage = true,
            }
        );

        (float, float, string)[] cases = [(0.1f, 1, "10%"), (0.25f, 3, "<b>25%</b>"), (0.75f, 3, "<b>75%</b>"), (0.76f, 2, "76%")];
        // Both limits belong to the range. The first value lies outside and leaves the size at 1,
        // because the inactive size is applied when the value leaves the range and not before it
        // has been inside; 0.76 therefore gives 2. The number is rewritten in every case.
        foreach (var (value, size, content) in cases)
        {
            _moved.Invoke(0, value);
            Assert.Equal((size, content), (text.Size, text.Content));
        }
    }

    [Theory]
    [InlineData(new float[] { 170, 350, 10 }, new[] { 0, 90, 180, 270 }, 92.5f, 1)]
    [InlineData(new float[] { 328 }, new[] { 90, 0, 345 }, 352, 1)]
    [InlineData(new float[] { 180 }, new[] { 180, 90 }, 45, 0)]
    [InlineData(new float[] { 200 }, new[] { 180, 40, 60 }, 50, 0)]
    public void A_spinner_is_summed_over_turns_and_snapped(float[] angles, int[] locations, float output, int location)
    {
        var (changed, settled) = (new TwoFloatEventData(), new IntEventData());
        var (lastOutput, lastLocation) = (-1f, -1);
        changed.Subscribe((degrees, _) => lastOutput = degrees);
        settled.Subscribe(index => lastLocation = index);
        var gearbox = Place(
            new RotationDataInterface
            {
                settleLocations = locations,
                _Listeners = { OnSourceChange = _moved, OnSourceSettle = _position },
                _Delegates = { OnChange = changed, OnSettle = settled },
            }
        );

        // Steps are summed and the sum is divided by 4. From 0, the angles 170, 350 and 10 add
        // 170, 180 and, across the full turn, 20: 370 / 4 = 92.5. A jump to 328 counts as -32,
        // which gives -8 and wraps to 352, whereas a jump to 200 counts forward and gives 50.
        foreach (var angle in angles)
            _moved.Invoke(angle, 0);

        // The first listed location close enough wins, not the nearest: 352 settles at 0, which is
        // 8 away, although 345 is 7 away but listed later. With none close enough the index is 0,
        // as for 50, which lies 10 from both 40 and 60. The 5 sent by the source is not used as an
        // index.
        _position.Invoke(5);
        Assert.Equal((output, location), (lastOutput, lastLocation));

        // Settling also moves the sum to the chosen location: 4 more degrees at the source give
        // that location plus 1.
        _moved.Invoke(angles[^1] + 4, 0);
        Assert.Equal(locations[location] + 1, lastOutput);
        // Resetting returns the output to 0 and reports the location that is 0, or index 0 if the
        // list has none.
        gearbox.ResetRotation();
        Assert.Equal((0, Math.Max(0, Array.IndexOf(locations, 0))), (lastOutput, lastLocation));
    }

    [Fact]
    public void A_touch_trigger_is_armed_from_the_start_and_pauses_after_each_slap()
    {
        var target = new Vector3(0, 1, 2);
        var trigger = Playroom
            .Box("Nose", target, new Vector3(0.2f))
            .Add(new PlayerTouchTrigger { _Delegates = { OnTouchedByPlayer = _done } });
        _room.Right.Object.Add(new SphereCollider { Radius = 0.02f });
        // A body that rests in the trigger must not count as a touch; the hand needs the collider
        // added above to be noticed.
        Playroom.Box("Ball", target, new Vector3(0.05f)).Add(new Body());
        _room.Play(1);
        Assert.Equal(0, _doneCount);

        // The second slap follows at once and falls into the pause after the first, so the count
        // stays at 1 until another 0.3 seconds have passed.
        Assert.Equal([1, 1], [Slap(), Slap()]);
        _room.Play(0.3f);
        Assert.Equal(2, Slap());

        // Switching the trigger off and on arms it again at once: the next slap counts without a
        // wait. Switched off, it ignores a slap even when the pause is over.
        trigger.SetActive(false);
        trigger.SetActive(true);
        Assert.Equal(3, Slap());
        trigger.SetActive(false);
        _room.Play(0.3f);
        Assert.Equal(3, Slap());

        int Slap()
        {
            // The hand stays for three frames and then moves one unit away for three more, so that
            // the next slap is a new touch and not the old one continued.
            _room.MoveRight(target);
            _room.Tick(3);
            _room.MoveRight(target - Vector3.UnitZ);
            _room.Tick(3);
            return _doneCount;
        }
    }

    static T Place<T>(T component)
        where T : Component => new SceneObject(typeof(T).Name).Add(component);
}
