/*
 * Tests how the astronaut outside the station's windows reacts to the player, from following and
 * pointing to drawing the code and bringing the cube. Each test gets its own walk, which the
 * constructor tunes to the astronaut's channel and Dispose checks for errors. Many tests set the
 * power, the goo window or a channel directly, which skips the puzzles that come before the moment
 * in question. They then let the desk player act and read the outcome from the behaviour state or
 * from the animator's parameters.
 */
using static AstronautCharacter;
using static AstronautCharacter.BehaviorState;

public sealed class AstronautTests : IDisposable
{
    readonly Walkthrough _walk = Walkthrough.StartIn<Dozewell>("SpaceStation_Entry");

    /// <summary>
    /// The field has started the walk at the entry before this body runs. The television must then
    /// be on channel 3, since the astronaut isn't visible on others, and half a second lets the
    /// change take effect.
    /// </summary>
    public AstronautTests()
    {
        Visit.TuneTelevision(3);
        Visit.Wait(0.5f);
    }

    Visit Visit => _walk.Visit;

    /// <summary>
    /// Looked up on each access and not kept, so it still gives the present astronaut after a test
    /// has reloaded the level.
    /// </summary>
    AstronautCharacter Astronaut => Visit.Find<AstronautCharacter>();

    BehaviorState Current => Astronaut.CurrentBehavior!._state;

    public void Dispose()
    {
        _walk.Dispose();
        // Runs after each test, so an error gathered along the way fails a test whose own
        // assertions have all passed. It comes after the walk's disposal to include errors from
        // that as well.
        Assert.Empty(Visit.Errors);
    }

    [Fact]
    public void The_astronaut_waits_outside_each_window_that_the_player_comes_to()
    {
        // The entry, where the walk starts, is not the first in the list, so each of the three is
        // reached by a real move that the astronaut has to follow.
        foreach (var point in (string[])["SpaceStation_Lab", "SpaceStation_Entry", "SpaceStation_Control"])
        {
            _walk.Player.TeleportTo(point);
            Visit.Wait(4);
            _walk.Player.LookAt(Astronaut.AlignmentReferencePoint.Position);
            _walk.Picture(point);
            Assert.Equal(FollowPlayer, Current);
            Assert.InRange(Vector3.Distance(Astronaut.AlignmentReferencePoint.Position, Player.instance!.Head.Transform.Position), 1, 2.4f);
        }
    }

    [Fact]
    public void Player_and_astronaut_open_the_cage_with_a_hand_on_each_plasma_ball()
    {
        var isOpen = false;
        // Subscribed before the hands are laid on, because the channel may be invoked while
        // HoldHands is still running.
        DozewellChannels.CageOpen.Subscribe(() => isOpen = true);
        Visit.Find<SpaceStationPowerController>().SetState(1);
        _walk.HoldHands();
        Assert.True(isOpen);
        // The station doesn't say that there is nothing left to open.
        Assert.Throws<TimeoutException>(() => Visit.UntilSaid("Station_CageIsOpen_Line", seconds: 5));
        // Meanwhile the astronaut doesn't turn to the battery in the charger.
        Assert.False(Astronaut.SetBehaviorState(IndicatingFormula));
        Assert.True(Astronaut.CurrentBehavior!._Behavior!.IsActive);

        // The astronaut lets go soon, and follows the player again.
        Visit.Wait(8);
        Assert.Equal(FollowPlayer, Current);

        // Whoever does it again hears that there is nothing left to open.
        _walk.Player.TeleportTo("SpaceStation_Entry");
        _walk.HoldHands();
        Visit.UntilSaid("Station_CageIsOpen_Line");
    }

    [Theory]
    [InlineData("SpaceStation_Entry", Walkthrough.ENTRY_BALL, "SpaceStation_Control", Walkthrough.CONTROL_BALL)]
    [InlineData("SpaceStation_Control", Walkthrough.CONTROL_BALL, "SpaceStation_Entry", Walkthrough.ENTRY_BALL)]
    public void The_astronaut_holds_one_plasma_ball_while_the_player_looks_round_at_the_other(
        string from,
        string ball,
        string to,
        string other
    )
    {
        Visit.Find<SpaceStationPowerController>().SetState(1);
        // The walk starts at the entry, so in the first case the player is already there and no
        // teleport is needed.
        if (from != Walkthrough.Here)
            _walk.Player.TeleportTo(from);

        _walk.RestHandOn(ball, seconds: 3);
        _walk.Player.TeleportTo(to);
        // The player takes 25 seconds to find the other ball. The astronaut must keep his hand on
        // the first for that long, or the short touch afterwards could not open the cage.
        Visit.Wait(25);
        _walk.RestHandOn(other, seconds: 1);
        Assert.Equal(1, Visit.FindFlag(DozewellChannels.CageOpen).CurrentStateIndex);
    }

    [Theory]
    [InlineData(true, 10)]
    [InlineData(false, 35)]
    public void The_astronaut_goes_back_to_the_recipe_after_the_player_has_touched_a_plasma_ball(bool isCageOpen, float seconds)
    {
        // The limits in the cases follow from the cage. While it is closed the astronaut waits
        // longer for the player to use the other ball, so he may take 35 seconds to return, but
        // only 10 once it is open.
        Visit.Find<SpaceStationPowerController>().SetState(1);
        if (isCageOpen)
            DozewellChannels.CageOpen.Invoke();

        _walk.Player.TeleportTo("SpaceStation_Control");
        _walk.Player.Receive(DozewellItems.BigBattery.Name);
        _walk.Player.PutOn("charger_ring");
        Visit.Until(() => Current == IndicatingFormula, seconds: 3);
        _walk.RestHandOn(Walkthrough.CONTROL_BALL, seconds: 1);
        // The touch must first interrupt the recipe. Without this check the wait below could be
        // met by an astronaut who never left it.
        Assert.Equal(TouchingPlasmaBall, Current);
        // A player who stays near the ball doesn't keep him there.
        _walk.Player.LookAt("plunger_0");
        Visit.Until(() => Current == IndicatingFormula, seconds, "the astronaut shows the recipe again");
    }

    /// <summary>The player sees it on the right from the entry, and on the left from the control room.</summary>
    [Theory]
    [InlineData("SpaceStation_Entry", Walkthrough.ENTRY_BALL, 1)]
    [InlineData("SpaceStation_Control", Walkthrough.CONTROL_BALL, -1)]
    public void The_astronaut_shows_whoever_stays_at_one_plasma_ball_the_way_to_the_other(string point, string ball, float expected)
    {
        Visit.Find<SpaceStationPowerController>().SetState(1);
        if (point != Walkthrough.Here)
            _walk.Player.TeleportTo(point);

        _walk.RestHandOn(ball, seconds: 0.5f);
        // A short touch must not bring the hint yet. It is only due after the hand has rested on
        // the ball for some five seconds more.
        Assert.Equal(0, ShownWay());
        _walk.RestHandOn(ball, seconds: 5);
        _walk.Picture(point);
        Assert.Equal(expected, ShownWay(), tolerance: 0.01f);
        // Stands in for the second touch: once both balls are reported as touched, the hint has
        // done its work and must fade within a second.
        AstronautChannels.BothBallsTouched.Invoke();
        Visit.Wait(1);
        Assert.Equal(0, ShownWay(), tolerance: 0.01f);

        float ShownWay() => Astronaut.Anim.GetAnimator()!.GetFloat(AnimHashIDs.INDICATE_FORMULA_LATERAL_FLOAT);
    }

    [Fact]
    public void The_astronaut_shows_how_to_charge_the_big_battery()
    {
        Visit.Find<SpaceStationPowerController>().SetState(1);
        // Opened through the channel because the recipe is what is tested here, not the plasma
        // balls.
        DozewellChannels.CageOpen.Invoke();
        _walk.Player.TeleportTo("SpaceStation_Control");
        _walk.Player.Receive(DozewellItems.BigBattery.Name);
        _walk.FollowCharades();
        Assert.Equal(Battery.State.Full, ItemManager.GetItem(DozewellItems.BigBattery)!.Object.Get<Battery>()!.CurrentState);
    }

    [Fact]
    public void The_astronauts_charades_answer_a_glance_before_the_hand_has_followed()
    {
        Visit.Find<SpaceStationPowerController>().SetState(1);
        _walk.Player.TeleportTo("SpaceStation_Control");
        _walk.Player.Receive(DozewellItems.BigBattery.Name);
        _walk.Player.PutOn("charger_ring");
        // Waits for the animator and not for the behaviour state, as the signs compared below are
        // read from the animator.
        Visit.Until(() => Astronaut.Anim.GetBool(AnimHashIDs.IS_INDICATING_FORMULA_BOOL), seconds: 6);
        _walk.Player.LookAt("plunger_0");
        // To the other end of the row, and back.
        foreach (var sweep in (int[])[380, -380])
        {
            // A sign is the lateral value rounded to a whole number, together with the flag for
            // being near the right plunger. It must change within 0.25 seconds of the sweep and be
            // the same a second later. Rounding lets a value that is still settling pass, as 0.9
            // and 1 both count as 1.
            var before = Sign();
            _walk.Player.Desk.MoveMouse(sweep, 0);
            Visit.Wait(0.25f);
            var answer = Sign();
            Assert.NotEqual(before, answer);
            Visit.Wait(1);
            Assert.Equal(Sign(), answer);
        }

        (float Right, bool IsNear) Sign() =>
            (
                MathF.Round(Astronaut.Anim.GetAnimator()!.GetFloat(AnimHashIDs.INDICATE_FORMULA_LATERAL_FLOAT)),
                Astronaut.Anim.GetBool(AnimHashIDs.IS_PLAYER_NEAR_CORRECT_PLUNGER_BOOL)
            );
    }

    /// <summary>Without power towards the lab on the player's left, then at the ball on the right.</summary>
    [Theory]
    [InlineData(0, -1)]
    [InlineData(1, 1)]
    public void Whoever_reaches_for_the_astronaut_a_third_time_is_shown_what_the_station_lacks(int power, float expected)
    {
        Visit.Find<SpaceStationPowerController>().SetState(power);
        Visit.Wait(8);
        for (var tries = 0; tries < 3; tries++)
        {
            // Checked before each of the three tries, so it also proves that the first and the
            // second reach did not make him point.
            Assert.False(Astronaut.Anim.GetBool(AnimHashIDs.IS_POINTING_BOOL));
            _walk.Player.Click("trophy_cube");
            Visit.Wait(2);
            // The taps are counted from the start of the test: 1, 2 and 3 after the respective
            // try. A click that taps twice or not at all shows up at once.
            Assert.Equal(tries + 1, Visit.PlayedSounds.Count(static sound => sound == "Window_Tap"));
            Assert.True(Visit.FindObject("hand_print").Get<MeshRenderer>()!.Enabled, "the hand has left its print on the window");
        }

        Assert.True(Astronaut.Anim.GetBool(AnimHashIDs.IS_POINTING_BOOL));
        Assert.Equal(expected, Astronaut.Anim.GetAnimator()!.GetFloat(AnimHashIDs.INDICATE_FORMULA_LATERAL_FLOAT));
        _walk.RestHandOn(Walkthrough.ENTRY_BALL, seconds: 0.5f);
        // Compares two truths: without power the ball does nothing and he keeps following, with
        // power he must have left that behaviour for the ball.
        Assert.Equal(power == 0, Current.Equals(FollowPlayer));
        Visit.Until(() => !Astronaut.Anim.GetBool(AnimHashIDs.IS_POINTING_BOOL), seconds: 3);
    }

    [Fact]
    public void The_astronaut_shows_whoever_waits_for_the_code_the_keypad()
    {
        Visit.Find<GooWindow>().LoadIntoState((int)GooWindow.State.Wiped);
        _walk.Player.TeleportTo("SpaceStation_Lab");
        _walk.Player.LookAt("Middle of the drawing");
        // Six seconds of looking at the drawing from the lab must not make him point. The same
        // look from the keypad must, within the same time, so it is the place that decides.
        Visit.Wait(6);
        Assert.False(IsPointing());
        _walk.Player.TeleportTo("SpaceStation_Keypad");
        _walk.Player.LookAt("Middle of the drawing");
        Visit.Until(IsPointing, seconds: 6, "the astronaut points");
        Assert.Equal(-1, Astronaut.Anim.GetAnimator()!.GetFloat(AnimHashIDs.INDICATE_FORMULA_LATERAL_FLOAT));
        _walk.EndStep("keypad");

        bool IsPointing() => Astronaut.Anim.GetBool(AnimHashIDs.IS_POINTING_BOOL);
    }

    [Fact]
    public void Whoever_reaches_for_the_astronaut_in_the_lab_is_shown_the_keypad_at_once()
    {
        Visit.Find<GooWindow>().LoadIntoState((int)GooWindow.State.Wiped);
        _walk.Player.TeleportTo("SpaceStation_Lab");
        Visit.Wait(3);
        _walk.Player.Click("trophy_cube");
        // One click is enough here, whereas at the entry he only points after the third.
        Visit.Until(() => Astronaut.Anim.GetBool(AnimHashIDs.IS_POINTING_BOOL), seconds: 2, "the astronaut points");
        Assert.Equal(-1, Astronaut.Anim.GetAnimator()!.GetFloat(AnimHashIDs.INDICATE_FORMULA_LATERAL_FLOAT));
        _walk.EndStep("pointing");
    }

    [Fact]
    public void The_astronaut_draws_the_code_that_opens_the_reactor()
    {
        Visit.Find<GooWindow>().LoadIntoState((int)GooWindow.State.Wiped);
        _walk.Player.TeleportTo("SpaceStation_Lab");
        _walk.Player.TeleportTo("SpaceStation_Keypad");
        _walk.ReadCode();
        // After the code has been read the window keeps its drawings but must have stopped
        // rendering new ones.
        Assert.True(Visit.Find<GooWindow>() is { HasDrawings: true, IsRendering: false });
    }

    [Fact]
    public void The_code_can_be_read_at_the_keypad_while_the_plant_is_out()
    {
        Visit.Reload("SpaceStation_Keypad");
        Visit.Wait(0.5f);
        var eyes = VXCameraRig.instance.GetCenter().Position;
        foreach (var place in Visit.Find<WindowSymbolController>()._SymbolLocations)
        {
            // Six points on each symbol, in its own coordinates from -0.5 to 0.5: the four
            // corners, the centre and the middle of one edge. A ray from the eyes to each must
            // meet nothing, and if it does, the name of the obstacle appears in the failure.
            foreach (var corner in (Vector2[])[new(-0.5f), new(-0.5f, 0.5f), new(0.5f, -0.5f), new(0.5f), Vector2.Zero, new(0, -0.5f)])
                Assert.Null(Eyesight.FindFirst(eyes, place.PointToWorld(new Vector3(corner, 0)) - eyes)?.Renderer.Object.Name);
        }
    }

    [Fact]
    public void The_astronaut_begins_to_draw_anew_once_the_window_is_wiped()
    {
        var starts = 0;
        WindowDrawingAstronautBehavior.OnDrawingStart.AddCallback(() => starts++);
        _walk.Player.TeleportTo("SpaceStation_Lab");
        _walk.Player.TeleportTo("SpaceStation_Keypad");
        _walk.PushKey(0);
        Assert.Equal(WindowDrawing, Current);
        var window = Visit.Find<GooWindow>();
        // Makes sure that the drawing is under way before the power comes on, since the test is
        // about wiping a window that is being drawn on.
        Assert.True(window.IsRendering);

        // The power, which drives the wiper, comes while the player watches.
        _walk.Player.LookAt(window.Transform.Position);
        Visit.Find<SpaceStationPowerController>().SetState(1);
        Visit.Until(() => Current == FollowPlayer, seconds: 30, "the astronaut has drawn the whole code");
        // Two starts mean one before the wiping and one after it. The tuple also demands that the
        // window ended up wiped, with finished drawings and no rendering left over.
        Assert.Equal((2, GooWindow.State.Wiped, true, false), (starts, window.CurrentState, window.HasDrawings, window.IsRendering));
    }

    [Fact]
    public void With_medal_and_full_power_the_airlock_opens_and_the_astronaut_brings_the_cube()
    {
        Visit.Find<SpaceStationPowerController>().SetState(2);
        DozewellChannels.Tuned.Invoke();
        _walk.Player.TeleportTo("SpaceStation_Control");
        _walk.Player.TeleportTo("SpaceStation_Tractor");
        _walk.Player.Receive(DozewellItems.Medal.Name);
        _walk.OpenAirlock();
        _walk.TakeCube();
        _walk.UntilIn(Levels.Hub);
    }

    [Theory]
    [InlineData("SpaceStation_Entry", 0, "dome")]
    [InlineData("SpaceStation_Entry", 1, "dome_glow")]
    [InlineData("SpaceStation_Lab", 0, "dome_far")]
    [InlineData("SpaceStation_Lab", 1, "dome_glow_far")]
    public void A_plasma_ball_shows_one_dome_at_a_time(string from, int power, string expected)
    {
        Visit.Find<SpaceStationPowerController>().SetState(power);
        Visit.StandAt(from);
        // Single fails both when no dome is enabled and when two are, and the comparison then
        // checks that it is the right one: far or near by the player's place, glowing or not by
        // the power.
        Assert.Equal(
            expected,
            Assert
                .Single(Visit.FindObject(Walkthrough.ENTRY_BALL).GetAllInChildren<MeshRenderer>(), static mesh =>
                    mesh.Enabled && mesh.Object.Name.StartsWith("dome", StringComparison.Ordinal)
                )
                .Object.Name
        );
    }

    [Fact]
    public void A_plasma_ball_without_power_or_without_the_astronaut_does_nothing()
    {
        // No power has been set yet, so the first touch tests the dead ball. For the second the
        // power is on, but the television is tuned away from the astronaut.
        Visit.Wait(0.1f);
        _walk.RestHandOn(Walkthrough.ENTRY_BALL, seconds: 0.5f);
        Assert.Equal(FollowPlayer, Current);

        Visit.Find<SpaceStationPowerController>().SetState(1);
        Visit.TuneTelevision(2);
        _walk.RestHandOn(Walkthrough.ENTRY_BALL, seconds: 0.5f);
        Assert.False(Astronaut.Anim.GetBool(AnimHashIDs.IS_TOUCHING_PLASMA_BALL_BOOL));
    }

    [Theory]
    [InlineData(FollowPlayer, FollowPlayer, false)]
    [InlineData(FollowPlayer, WindowDrawing, true)]
    [InlineData(EnteringAirlock, WindowDrawing, false)]
    [InlineData(InsideStation, FollowPlayer, false)]
    public void A_refused_request_leaves_the_astronaut_in_the_same_behaviour(Enum doing, Enum request, bool isAccepted)
    {
        // Forces the first behaviour whatever the rules say, so that only the request on the next
        // line is judged. Asking for the behaviour already running counts as refused.
        Astronaut.OverrideBehaviorState((BehaviorState)doing);
        Assert.Equal(isAccepted, Astronaut.SetBehaviorState((BehaviorState)request));
        Assert.Equal(isAccepted ? request : doing, Current);
        // A state may have no behaviour object, in which case there is nothing to check. Otherwise
        // the refused request must have left it active.
        if (!isAccepted && Astronaut.CurrentBehavior!._Behavior is { } behavior)
            Assert.True(behavior.IsActive);
    }

    [Theory]
    [InlineData(FollowPlayer)]
    [InlineData(TouchingPlasmaBall)]
    [InlineData(WindowDrawing)]
    [InlineData(IndicatingFormula)]
    [InlineData(EnteringAirlock)]
    public void The_astronaut_is_back_at_the_window_after_a_change_of_channel(Enum doing)
    {
        Astronaut.OverrideBehaviorState((BehaviorState)doing);
        Visit.Wait(0.5f);
        Visit.TuneTelevision(1);
        Assert.False(Astronaut.IsVisible);

        // As when the player leaves the floor.
        Astronaut.SetBehaviorState(None);
        Assert.Equal(None, Current);
        // Some of these behaviours may hold the teleport or the saving back while they run. Ending
        // on None has to release both, whichever behaviour was interrupted.
        Assert.False(VXTeleportManager.GetLocked());
        Assert.True(SessionManager.IsSavingEnabled);
        Visit.TuneTelevision(3);
        Visit.Wait(1);
        Assert.Equal(FollowPlayer, Current);
        Assert.False(
            Astronaut.Anim.GetBool(AnimHashIDs.IS_DRAWING_BOOL) || Astronaut.Anim.GetBool(AnimHashIDs.IS_TOUCHING_PLASMA_BALL_BOOL)
        );
    }

    [Theory]
    [InlineData(0, State.InSpace)]
    [InlineData(4, State.InSpace)]
    [InlineData(25, State.HoldingPuzzleCube)]
    public void A_game_saved_before_during_or_after_the_astronauts_entry_can_be_won(float seconds, Enum expected)
    {
        _walk.Player.TeleportTo("SpaceStation_Control");
        _walk.Player.TeleportTo("SpaceStation_Tractor");
        Visit.Find<SpaceStationPowerController>().SetState(2);
        // With 0 seconds the door stays shut and the game is saved before the entry. With 4 the
        // entry is cut short, and with 25 he already holds the cube.
        if (seconds > 0)
            Visit.Find<AirlockDoor>().Open();

        Visit.Wait(seconds);
        Visit.Reload("SpaceStation_Tractor");
        Assert.Equal(expected, Astronaut.CurrentState);
        // An entry that was cut short is not resumed: after the reload he is back in space, so the
        // door has to be opened again. If he holds the cube, it can be taken at once.
        if (Astronaut.CurrentState == State.InSpace)
            Visit.Find<AirlockDoor>().Open();

        _walk.TakeCube();
        _walk.UntilIn(Levels.Hub);
    }
}
