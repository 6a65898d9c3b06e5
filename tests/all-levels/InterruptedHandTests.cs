/// <summary>Something else comes in the middle of what hands and eyes are doing.</summary>
public sealed class InterruptedHandTests : DeskVisit
{
    [Fact]
    public void The_hands_of_a_clap_stay_with_the_player_through_a_pause()
    {
        Enter<Workshop>("Gym_Things");
        // Shifts the interruption through the clap in steps of 0.04 seconds, from 0.2 to 0.48
        // after the press, since a single moment could miss the one at which the hands go astray.
        for (var moment = 0.2f; moment < 0.5f; moment += 0.04f)
        {
            Player.Desk.Press(DesktopAction.Clap);
            Visit.Wait(0.05f);
            Player.Desk.Release(DesktopAction.Clap);
            // The 0.05 seconds for which the key was down are taken off, so that focus is lost at
            // the given moment counted from the press.
            Visit.Wait(moment - 0.05f);
            Player.Desk.HasFocus = false;
            Visit.Wait(5);
            AssertNearHands();
            Player.Desk.HasFocus = true;
            Visit.Wait(1);
        }
    }

    [Fact]
    public void A_push_is_forgotten_on_the_way_to_the_options_room()
    {
        Enter<Workshop>("Gym_Touch");
        Player.Receive("hand_mirror");
        Player.LookAt("jump_button");
        // The menu comes at a slightly later moment of the push in each round. The look is aimed
        // only once, before the loop, so later rounds rely on the view that the second menu press
        // leaves.
        for (var moment = 0.34f; moment < 0.46f; moment += 0.02f)
        {
            Player.Desk.Press(DesktopAction.RightHand);
            Visit.Wait(moment);
            Player.Tap(DesktopAction.Menu);
            // The two waits add up to 0.55 seconds, so the button is down equally long in each
            // round.
            Visit.Wait(0.55f - moment);
            Player.Desk.Release(DesktopAction.RightHand);
            Visit.Wait(3);
            AssertNearHands();
            Player.Press(DesktopAction.Menu, thenWait: 2);
        }
    }

    /// <summary>
    /// Both hands must be within 2 metres of the head, which shows that neither was left behind at
    /// the place the player came from.
    /// </summary>
    static void AssertNearHands()
    {
        foreach (var hand in (ReadOnlySpan<Pose>)[Headset.Left.Pose, Headset.Right.Pose])
            Assert.InRange(Vector3.Distance(hand.Position, Headset.Head.Position), 0, 2);
    }

    [Theory]
    [InlineData(false, 0.2f)]
    [InlineData(false, 1.5f)]
    [InlineData(true, 0.2f)]
    [InlineData(true, 1.5f)]
    public void Whoever_looks_into_the_pack_and_is_taken_elsewhere_has_the_places_sight_in_view(bool isOtherLevel, float secondsOpen)
    {
        Enter<Workshop>("Gym_Things");
        Player.Tap(DesktopAction.Pack);
        Visit.Wait(secondsOpen);
        if (isOtherLevel)
            DirectStart.Load("Workshop", null, "Gym_Limbs");
        else
            Player.Tap(DesktopAction.Menu);

        Visit.Wait(5);
        var outlook = Visit.Find<VXTeleportPoint>(isOtherLevel ? "Gym_Limbs" : OptionsPlaces.Drum.Name).Object.Get<Outlook>()!;
        // The camera's angle may be given as 350 where the outlook says -10. DeltaAngle from 0
        // turns 350 into -10, so that the two can be compared, to within one degree.
        Assert.Equal(outlook.Pitch, Scalars.DeltaAngle(0, Headset.HeadCamera!.Transform.Euler.X), 1f);
    }

    [Theory]
    [InlineData(DesktopAction.RightHand, false, 0)]
    [InlineData(DesktopAction.LeftHand, false, 0.2f)]
    [InlineData(DesktopAction.RightHand, true, 0)]
    public void The_use_key_is_no_second_click_while_a_hand_is_taking_something(DesktopAction hand, bool isFromPack, float moment)
    {
        Enter<Hub>("Lobby_Counter");
        if (isFromPack)
        {
            Player.Take("stapler");
            Player.Pocket();
            Player.TogglePack();
            Visit.Wait(1);
        }
        else
        {
            Player.LookAt("stapler");
        }

        // With the pack open, this tap takes the stapler out of it; otherwise it takes the one
        // that is looked at.
        Player.Tap(hand);
        Visit.Wait(moment);
        Player.Tap(DesktopAction.Use);
        Visit.Wait(2);
        // Had the use key counted as another click, the stapler might have been used or set down
        // again; it has to end up in the hand that took it.
        Assert.Equal("stapler", DeskPlayer.HeldBy(hand));
    }

    [Fact]
    public void The_wheel_forgets_a_handle_that_the_player_has_turned_away_from()
    {
        Enter<Workshop>("Gym_Handles");
        var lever = Visit.FindObject("lift_control");
        Player.LookAtKnob(lever);
        Player.Scroll(3);
        Visit.Wait(5);
        Player.MoveMouse(400, 0);
        Visit.Wait(5);
        // Of the 400 to the side, 330 are taken back, so the look ends 70 away from the lever. The
        // wheel turns at once, and must not grip the lever again.
        Player.MoveMouse(-330, 0);
        Player.Desk.ScrollWheel(3);
        Visit.Wait(1);
        Assert.Null(DeskPlayer.HeldBy());
    }

    /// <summary>The wheel's view is turned to the mirrors while the hand is at it.</summary>
    [Fact]
    public void The_pack_stays_open_right_after_work_at_a_handle_that_has_turned_the_head_and_shut_it_gives_the_view_back()
    {
        Enter<Dozewell>("SpaceStation_Mirrors");
        Player.LookAtKnob(Visit.FindObject("mirror_wheel"));
        // Remembered before the hand takes hold, as this is the view that shutting the pack has to
        // give back.
        var view = Headset.HeadCamera!.Transform.Forward;
        Player.Hold();
        Player.MoveMouse(300, 0);
        Visit.Wait(0.5f);
        // Proves that the hold has really turned the head by at least 5 degrees; without that, the
        // last check would pass for nothing.
        Assert.InRange(Vectors.Angle(view, Headset.HeadCamera.Transform.Forward), 5, 180);

        Player.Desk.Release(DesktopAction.RightHand);
        // Comes right after the release with no wait between, while the head may still be turned.
        Player.Tap(DesktopAction.Pack);
        Visit.Wait(3);
        // The offer to shut the pack stands for the pack being open, three seconds later.
        Assert.True(Player.Desk.Hints.Contains("Pack_Shut"));

        Player.Tap(DesktopAction.Pack);
        Visit.Wait(3);
        Assert.Near(view, Headset.HeadCamera.Transform.Forward, 0.02f);
    }
}
