/// <summary>Push buttons pressed by a bare hand: the events that they raise and how far they travel.</summary>
public sealed class PushButtonTests : IDisposable
{
    /// <summary>
    /// Serves both as the configured stroke and as the expected depth of a cap that is fully in.
    /// </summary>
    const float TRAVEL = 0.01f;
    static readonly Vector3 _place = new(0, 1, 0.5f);

    readonly Playroom _room = new();
    readonly List<string> _events = [];
    /// <summary>
    /// The button raises the first two and listens to the third, with which a test releases it from
    /// outside.
    /// </summary>
    readonly BasicEventData _on = new(),
        _off = new(),
        _release = new();

    public PushButtonTests()
    {
        _on.Subscribe(() => _events.Add("on"));
        _off.Subscribe(() => _events.Add("off"));
    }

    public void Dispose() => _room.Dispose();

    [Fact]
    public void A_momentary_button_goes_in_lights_up_and_springs_back_under_the_hand()
    {
        var button = PlaceAdvanced(ButtonBehaviorData.PressType.Spring);
        var renderer = button.Object.Get<MeshRenderer>()!;
        Push();
        Assert.Equal(["on"], _events.Drain());

        // Together with the ticks in Push this comes close to the move time of 0.1 seconds, so the
        // cap is almost at the bottom; hence the wide tolerance.
        _room.Play(0.08f);
        Assert.Equal(TRAVEL, DepthOf(button), 0.002f);
        Assert.True(renderer.Properties.GetColor(ShaderProps.EMISSION_COLOR).R > 0.5f);

        // The hand has not moved away. The button comes out all the same, and the single "off"
        // shows that a hand left in place does not press it again.
        _room.Play(0.5f);
        Assert.Equal(["off"], _events.Drain());
        Assert.Equal(0, DepthOf(button), 0.0001f);
        Assert.Equal(0, renderer.Properties.GetColor(ShaderProps.EMISSION_COLOR).R, 0.01f);

        Retract();
        Push();
        Assert.Equal(["on"], _events.Drain());
    }

    [Fact]
    public void A_latching_button_is_only_released_externally()
    {
        var button = PlaceAdvanced(ButtonBehaviorData.PressType.Single);
        Push();
        Retract();
        Push();
        Assert.Equal(["on"], _events.Drain());
        Assert.Equal(TRAVEL, DepthOf(button), 0.0001f);

        // The hand is taken away first, so that it cannot hold or press the cap when the release
        // arrives.
        Retract();
        _release.Invoke();
        _room.Play(0.3f);
        Assert.Equal(["off"], _events.Drain());
        Assert.Equal(0, DepthOf(button), 0.0001f);
    }

    [Fact]
    public void An_unpowered_button_retracts_and_cannot_be_pushed()
    {
        var button = PlaceAdvanced(ButtonBehaviorData.PressType.Spring);
        button.ForceActivate(instantly: false, sendActivationEvent: true);
        // Power is cut right after activation. The press still ends with its "off", but the cap
        // stays down, because sunk is the resting position of a button without power.
        button.SetPowered(false);
        _room.Play(0.5f);
        Assert.Equal(["on", "off"], _events.Drain());
        Assert.Equal(TRAVEL, DepthOf(button), 0.0001f);

        Push();
        Assert.Empty(_events.Drain());

        Retract();
        button.SetPowered(true);
        _room.Play(0.3f);
        Assert.Equal(0, DepthOf(button), 0.0001f);
        Push();
        Assert.Equal(["on"], _events.Drain());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_button_that_starts_without_power_stays_sunk_until_it_has_some(bool isFreedAsPowered)
    {
        var button = PlaceAdvanced(ButtonBehaviorData.PressType.Spring, isPowered: false);
        Assert.Equal(TRAVEL, DepthOf(button), 0.0001f);

        // Either call must free the cap: the button began with startCanBeSelected false, and not
        // through SetPowered(false).
        if (isFreedAsPowered)
            button.SetPowered(true);
        else
            button.SetCanBeSelected(true);

        _room.Play(0.3f);
        Assert.Equal(0, DepthOf(button), 0.0001f);
        Push();
        Assert.Equal(["on"], _events.Drain());
    }

    [Fact]
    public void A_latched_button_stays_in_and_lit_after_a_power_cut_and_after_deactivation()
    {
        var button = PlaceAdvanced(ButtonBehaviorData.PressType.Single);
        button.ForceActivate(instantly: false, sendActivationEvent: true);
        button.SetPowered(false);
        _room.Play(0.3f);
        button.SetPowered(true);
        _room.Tick(2);
        // The button goes through two interruptions in a row, a power cut and a deactivation of
        // its object. Neither may lose the latched state.
        button.Object.ActiveSelf = false;
        _room.Play(0.3f);
        button.Object.ActiveSelf = true;
        Assert.Equal(TRAVEL, DepthOf(button), 0.0001f);
        // Red is 1 only for the white pressed colour; black gives 0 and the grey disabled colour
        // falls short of 1.
        Assert.Equal(1, button.Object.Get<MeshRenderer>()!.Properties.GetColor(ShaderProps.EMISSION_COLOR).R, 0.01f);
    }

    [Fact]
    public void A_hand_that_was_already_near_when_the_power_went_pushes_nothing()
    {
        var button = PlaceAdvanced(ButtonBehaviorData.PressType.Spring);
        // With no reach the hand can come close without pressing. The reach is then widened to
        // 0.1, past the hand's 0.05, so that only the missing power keeps the button from being
        // pushed.
        button._distanceToActivate = 0;
        Push();
        button.SetPowered(false);
        button._distanceToActivate = 0.1f;
        _room.Play(0.3f);
        Assert.Empty(_events.Drain());
    }

    /// <summary>A desk's hands wait beside buttons, and carry things past them.</summary>
    [Theory]
    [InlineData(false, false, 0.25f, 1)]
    [InlineData(true, false, 0.25f, 0)]
    [InlineData(true, false, 0, 1)]
    [InlineData(false, true, 1, 1)]
    [InlineData(true, true, 1, 0)]
    [InlineData(true, true, 0, 1)]
    public void A_still_hand_pushes_the_button_that_is_brought_to_it_but_a_desk_s_only_on_purpose(
        bool isAtDesk,
        bool isFull,
        float grip,
        int pushes
    )
    {
        var button = PlaceAdvanced(ButtonBehaviorData.PressType.Spring);
        // The hand waits 0.09 from the button's centre, outside the reach of 0.06. The tween
        // brings the button 0.05 closer, which leaves 0.04, so the push comes from the button's
        // motion alone.
        button._distanceToActivate = 0.06f;
        _room.Device.IsAtDesk = isAtDesk;
        _room.Device.Right.Grip = grip;
        _room.MoveRight(_place + new Vector3(0, 0, 0.09f));
        _room.Tick(3);
        if (isFull)
        {
            _room.Right.ForceSelect(Playroom.AddItem(new VXPhysicsInteractiveObject(), _place + new Vector3(0, 0, 0.09f), size: 0.02f));
            _room.Tick(2);
        }

        Tween.MoveBy(button.Transform, new Vector3(0, 0, 0.05f), 0.3f);
        _room.Play(0.5f);
        // Away from a desk neither grip nor load matters. At a desk only a grip of 0 pushes, even
        // with an item in the hand; 0.25 is already too much. Only "on" is counted, since a spring
        // button adds its own "off".
        Assert.Equal(pushes, _events.Count(static name => name == "on"));
    }

    [Fact]
    public void A_button_released_by_its_own_listener_does_not_latch()
    {
        var button = PlaceAdvanced(ButtonBehaviorData.PressType.Single);
        // The release arrives while the button is still raising its activation event. The recorder
        // was subscribed earlier, so "on" is noted before "off". If the button marked itself as
        // latched only after the event, it would overwrite the release and stay in.
        _on.Subscribe(_release.Invoke);
        Push();
        Retract();
        Assert.Equal(["on", "off"], _events.Drain());
        Assert.Equal(0, DepthOf(button), 0.0001f);
    }

    [Fact]
    public void A_power_cut_at_level_start_does_not_leave_the_cap_stuck()
    {
        var button = PlaceAdvanced(ButtonBehaviorData.PressType.Spring);
        button.SetStartingSelectability(true);
        button.SetPowered(false);
        _room.Play(0.5f);
        // A tuple is compared without tolerance, so the depth is rounded to four decimals first.
        Assert.Equal((TRAVEL, false), (MathF.Round(DepthOf(button), 4), button.CanBeSelected()));
        button.SetPowered(true);
        _room.Play(0.3f);
        Assert.Equal(0, DepthOf(button), 0.0001f);
    }

    [Theory]
    [InlineData(true, TRAVEL)]
    [InlineData(false, 0)]
    public void A_button_saved_as_pushed_is_restored_at_once(bool staysIn, float depth)
    {
        var button = PlaceAdvanced(staysIn ? ButtonBehaviorData.PressType.Single : ButtonBehaviorData.PressType.Spring);
        button.SetActivationStateFromSave(pressed: true);
        // No time is played after the restore: event and depth have to be right within the call. A
        // spring button raises "on" too, but its cap is already out, and both types refuse a
        // further activation at this moment.
        Assert.Equal(["on"], _events.Drain());
        Assert.Equal(depth, DepthOf(button), 0.0001f);
        Assert.False(button.Activate(null, sendActivationEvent: true));
    }

    [Theory]
    [InlineData(true, false, TRAVEL)]
    [InlineData(false, false, 0)]
    [InlineData(false, true, 0)]
    public void A_plain_button_latches_or_springs_back_as_configured(bool staysIn, bool releasesItself, float depthAfterPush)
    {
        var button = Place(
            new PushButton
            {
                _deactivateAutomatically = releasesItself,
                _ButtonMoveParams = new()
                {
                    localMoveAmount = new Vector3(0, 0, -TRAVEL),
                    moveTime = 0.1f,
                    stayCompressedUntilAvailableAgain = staysIn,
                },
                _EventDelegates = { OnActivate = _on, OnDeactivate = _off },
                _Listeners = { DeactivateButton = _release },
            }
        );
        // The stroke has to be visible after the three ticks of Push even for a cap that will
        // spring back. Its resting depth is read only after Retract has given it time.
        Push();
        Assert.True(DepthOf(button) > 0);
        Retract();
        Assert.Equal(depthAfterPush, DepthOf(button), 0.0001f);

        _release.Invoke();
        _room.Play(0.5f);
        Assert.Equal(0, DepthOf(button), 0.0001f);
        // The list is drained only here, so it covers the whole test: one "on" and one "off" in
        // each row, also where the button deactivates by itself and then hears the release as
        // well.
        Assert.Equal(["on", "off"], _events.Drain());
    }

    /// <summary>
    /// White for pressed and black for unpressed make the red channel a measure of the press, from
    /// 0 to 1.
    /// </summary>
    PushButtonAdvanced PlaceAdvanced(ButtonBehaviorData.PressType type, bool isPowered = true) =>
        Place(
            new PushButtonAdvanced
            {
                startCanBeSelected = isPowered,
                _buttonBehavior = new()
                {
                    _movement =
                    {
                        localMoveAmount = new Vector3(0, 0, -TRAVEL),
                        moveTime = 0.1f,
                        pressType = type,
                    },
                    _colors =
                    {
                        pressed = Color.WHITE,
                        unpressed = Color.BLACK,
                        disabled = Color.Hex("#808080"),
                    },
                },
                _EventDelegates = { OnActivate = _on, OnDeactivate = _off },
                _Listeners = { DeactivateButton = _release },
            }
        );

    T Place<T>(T button)
        where T : VXTouchInteractiveObject
    {
        var place = Playroom.Box("Button", _place, new Vector3(0.08f, 0.08f, 0.02f));
        place.Add(new Body { IsKinematic = true });
        place.Add(new MeshRenderer());
        place.Add(new PushButtonEmissiveRenderer());
        place.Add(button);
        // Gives the cap time to reach its starting position, which is sunk for a button without
        // power.
        _room.Play(0.3f);
        return button;
    }

    // The right palm faces along -Z.
    void Push()
    {
        // 0.05 in front of the centre is near enough to press with the default reach.
        _room.MoveRight(_place + new Vector3(0, 0, 0.05f));
        _room.Tick(3);
    }

    void Retract()
    {
        // Waits four times the move time of 0.1 seconds, so a cap that springs back is at rest
        // afterwards.
        _room.MoveRight(_place + new Vector3(0, 0, 0.4f));
        _room.Play(0.4f);
    }

    /// <summary>
    /// Positive when the cap has gone in, along -Z. Valid only while the button's object has not
    /// been moved by anything else.
    /// </summary>
    static float DepthOf(Component button) => _place.Z - button.Transform.Position.Z;
}
