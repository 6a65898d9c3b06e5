/// <summary>What a key or button means follows from a few rules, whatever the hands are at.</summary>
public sealed class HandRuleTests : DeskVisit
{
    /// <param name="secondHand">What the other hand carries, if anything.</param>
    [Theory]
    [InlineData(DesktopAction.Throw, null, null)]
    [InlineData(DesktopAction.Throw, "bath_sponge", null)]
    [InlineData(DesktopAction.Use, null, "hand_mirror")]
    [InlineData(DesktopAction.Use, "bath_sponge", "hand_mirror")]
    public void A_press_whose_place_another_key_takes_is_no_click(DesktopAction key, string? secondHand, string? kept)
    {
        Enter<Workshop>("Gym_Touch");
        var pushes = 0;
        Visit.Find<PushButton>("jump_button").OnActivate.Subscribe(() => pushes++);
        if (secondHand is not null)
            Player.Receive(secondHand, DesktopAction.LeftHand);

        // Without a named hand, the helpers mean the right one, so the mirror is in the hand that
        // then holds at the button.
        Player.Receive("hand_mirror");
        Player.Hold("jump_button");
        // The key comes while the mouse button is still down. Throw empties the right hand and Use
        // leaves the mirror in it, but in neither case may the later release count as a push.
        Player.Click(key);
        Player.Release();
        Visit.Wait(1);
        Assert.Equal((0, kept, secondHand), (pushes, DeskPlayer.HeldBy(), DeskPlayer.HeldBy(DesktopAction.LeftHand)));
    }

    [Fact]
    public void While_a_button_is_down_the_throw_key_means_that_hand_and_no_other()
    {
        Enter<Workshop>("Gym_Things");
        Player.Receive("bath_sponge", DesktopAction.LeftHand);
        Player.Receive("hand_mirror");
        Player.MoveMouse(0, -300);
        // From here the left button stays down, which ties the throw key to the left hand.
        Player.Hold(DesktopAction.LeftHand);
        Player.Click(DesktopAction.Throw);
        // The first throw has already emptied the left hand. This second one must come to nothing
        // instead of passing on to the mirror in the right hand.
        Player.Click(DesktopAction.Throw);
        Assert.Equal((null, "hand_mirror"), (DeskPlayer.HeldBy(DesktopAction.LeftHand), DeskPlayer.HeldBy()));
    }

    [Fact]
    public void The_wheel_stays_with_its_handle_until_the_player_turns_away()
    {
        var dial = TurnDialByWheel(withThing: true);
        var thing = Visit.FindObject("hand_mirror").Transform;
        // The mouse movements add up: the look is 20, then 110, then 310 aside from where it
        // began. Only at the last does the wheel let go of the dial and move the carried mirror
        // instead.
        foreach (var (aside, turns) in ((float, bool)[])[(-20, true), (-90, true), (-200, false)])
        {
            Player.MoveMouse(aside, 0);
            Visit.Wait(3);
            // Both are read after the view has settled and before the wheel turns, so that the
            // turn of the head is not taken for an effect of the wheel.
            var (amount, distance) = (dial.CurrentMovementAmount, DistanceFromEyes());
            Player.Scroll(2);
            Visit.Wait(3);
            // Just one of the two may answer: either the dial's amount changes, or the mirror
            // comes nearer or goes farther by more than 0.04.
            Assert.Equal((turns, !turns), (dial.CurrentMovementAmount != amount, MathF.Abs(DistanceFromEyes() - distance) > 0.04f));
        }

        float DistanceFromEyes() => Vector3.Distance(thing.Position, Headset.HeadCamera!.Transform.Position);
    }

    [Theory]
    [InlineData(DesktopAction.Pack)]
    [InlineData(DesktopAction.Clap)]
    [InlineData(DesktopAction.ThumbsUp)]
    public void A_hand_that_waits_for_the_wheel_is_free_and_leaves_the_handle_as_it_is(DesktopAction key)
    {
        var dial = TurnDialByWheel(withThing: false);
        var amount = dial.CurrentMovementAmount;
        // Makes sure that the hand is still at the dial after the scrolling; otherwise the key
        // would have nothing to free it from.
        Assert.Equal("wheel_control", DeskPlayer.HeldBy());
        Player.Click(key);
        Assert.False(Player.Desk.Hints.Contains("Desk_NeedEmptyHand"));
        Assert.NotEqual("wheel_control", DeskPlayer.HeldBy());
        Assert.Equal(amount, dial.CurrentMovementAmount, 0.5f);
    }

    [Fact]
    public void With_empty_hands_the_use_key_does_what_a_click_does()
    {
        Enter<Workshop>("Gym_Touch");
        var pushes = 0;
        Visit.Find<PushButton>("jump_button").OnActivate.Subscribe(() => pushes++);
        Player.LookAt("jump_button");
        Player.Use();
        Assert.Equal(1, pushes);

        // The same key without a button in view: now it has to pick a thing up, as a click would.
        Player.TeleportTo("Gym_Things");
        Player.LookAt("hand_mirror");
        Player.Use();
        Assert.Equal("hand_mirror", DeskPlayer.HeldBy());
    }

    [Fact]
    public void A_palm_rests_where_it_was_laid_while_the_player_looks_elsewhere()
    {
        Enter<Workshop>("Gym_Touch");
        var pushes = 0;
        Visit.Find<PushButton>("jump_button").OnActivate.Subscribe(() => pushes++);
        Player.Hold("hand_scanner");
        // Taken while the palm lies on the scanner. The hold is not released before the look moves
        // on, so the hand must neither follow the eyes nor push the button they come to rest on.
        var palm = Headset.Right.Pose.Position;
        Player.LookAt("jump_button");
        Assert.Near(palm, Headset.Right.Pose.Position, 0.005f);
        Assert.Equal(0, pushes);
    }

    [Fact]
    public void What_the_right_hand_takes_while_the_left_palm_rests_stays_in_it()
    {
        Enter<Workshop>("Gym_Touch");
        // This hold is never released, so the left palm is still on the scanner when the right
        // hand's mirror is checked.
        Player.Hold("hand_scanner", DesktopAction.LeftHand);
        Player.Receive("hand_mirror");
        Visit.Wait(1);
        Assert.Equal("hand_mirror", DeskPlayer.HeldBy());
    }

    [Fact]
    public void With_both_hands_full_a_click_at_a_dial_sets_the_thing_down()
    {
        Enter<Workshop>("Gym_Handles");
        Player.Receive("bath_sponge", DesktopAction.LeftHand);
        Player.Receive("hand_mirror");
        Player.LookAtKnob(Visit.FindObject("wheel_control"));
        Player.Put();
        Assert.Null(DeskPlayer.HeldBy());
    }

    [Fact]
    public void Food_that_is_held_out_is_eaten_by_the_use_key()
    {
        Enter<Workshop>("Workshop_Kitchen");
        var isEaten = false;
        // Subscribed before the sausage is taken, so that the event is caught whenever it comes.
        Visit.Find<EdibleProperty>("sausage").OnEaten.Subscribe(() => isEaten = true);
        Player.Take("sausage");
        Player.MoveMouse(600, -300);
        Player.Scroll(20);
        Player.Hold();
        Player.Use();
        Assert.True(isEaten);
    }

    /// <summary>
    /// Enters the room itself, so callers must not do it first. The optional mirror goes to the
    /// left hand, which leaves the right one for the dial; after three notches that hand is still
    /// at it.
    /// </summary>
    AnchoredSpinner TurnDialByWheel(bool withThing)
    {
        Enter<Workshop>("Gym_Handles");
        if (withThing)
            Player.Receive("hand_mirror", DesktopAction.LeftHand);

        var dial = Visit.Find<AnchoredSpinner>("wheel_control");
        Player.LookAtKnob(dial.Object);
        Player.Scroll(3);
        return dial;
    }
}
