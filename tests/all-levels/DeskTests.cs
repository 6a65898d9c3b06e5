/// <summary>Every fixture can be operated with the mouse alone, the way an uninstructed player would try it.</summary>
public sealed class DeskTests : DeskVisit
{
    /// <summary>
    /// The plunger, the dome and the bell as a whole must each offer a push and ring. The hand must
    /// be empty afterwards, so the click was not taken for a grab.
    /// </summary>
    [Theory]
    [InlineData("bell_plunger")]
    [InlineData("bell_dome")]
    [InlineData("bell")]
    public void A_bell_is_rung_wherever_it_is_clicked(string part)
    {
        Enter<Hub>("Lobby_Counter");
        Player.LookAt(part);
        Assert.True(Player.Desk.Hints.Contains("Desk_Push"));

        Player.Click();
        Visit.Wait(0.5f);
        Assert.Contains("Bell_Desk", Visit.PlayedSounds);
        Assert.Null(DeskPlayer.HeldBy());
    }

    [Theory]
    [InlineData("Lobby_Counter", "bell", null)]
    [InlineData("Lobby_Elevator", "book_3", "book_3")]
    public void Only_what_a_click_is_for_is_outlined(string place, string target, string? outlined)
    {
        Enter<Hub>(place);
        Player.LookAt(target);
        // Fails with an exception if more than one thing is outlined. A null stands for no outline
        // at all, as expected for the bell, which is pushed and not taken.
        Assert.Equal(outlined, Visit.Outlined.SingleOrDefault());
    }

    [Fact]
    public void Dial_and_slider_follow_the_mouse_while_the_head_keeps_still()
    {
        Enter<Workshop>("Gym_Handles");
        var (dial, slider) = (Visit.Find<AnchoredSpinner>("wheel_control"), Visit.Find<AnchoredSlider>("scroll"));
        Player.LookAt("wheel_control");
        Assert.True(Player.Desk.Hints.Contains("Desk_Work"));

        Player.Drag("wheel_control", 200, 0);
        Assert.InRange(dial.CurrentMovementAmount, 45, 180);

        Player.LookAt("scroll");
        Player.Desk.Press(DesktopAction.RightHand);
        // Gives the hand time to reach the slider. The head is recorded only after that, so that
        // the aiming does not count as a movement.
        Visit.Wait(0.6f);
        var head = Headset.Head;
        Player.MoveMouse(0, 60);
        // With 60 counts the slider must be somewhere in the middle, clear of both ends, so the
        // pull to its stop below has some way to go.
        Assert.InRange(slider.NormalizedCurrentMovementAmount, 0.15f, 0.85f);
        Assert.Equal(head.Rotation, Headset.Head.Rotation);

        // A pull may go past the stop. Once it has rested there, the slider gives the mouse back to the head, and stays held.
        Player.MoveMouse(0, 540);
        Assert.True(slider.NormalizedCurrentMovementAmount < 0.05f, $"Still at {slider.NormalizedCurrentMovementAmount:P0}");
        Assert.Equal(head.Rotation, Headset.Head.Rotation);

        Player.MoveMouse(0, 50);
        Assert.NotEqual(head.Rotation, Headset.Head.Rotation);
        Assert.True(Player.Desk.Hints.Contains("Desk_Move"));
        Player.Desk.Release(DesktopAction.RightHand);
    }

    /// <summary>
    /// A mere click does not work the slider, so the hint appears and must still be there after
    /// five seconds. Dragging it properly takes the hint away.
    /// </summary>
    [Fact]
    public void A_click_on_a_handle_that_has_to_be_held_says_so()
    {
        Enter<Workshop>("Gym_Handles");
        Player.Click("scroll");
        Visit.Wait(5);
        Assert.True(Player.Desk.Hints.Contains("Desk_KeepItDown"));
        Player.Drag("scroll", 0, 60);
        Assert.False(Player.Desk.Hints.Contains("Desk_KeepItDown"));
    }

    /// <param name="aside">Metres beside its edge.</param>
    [Theory]
    [InlineData(null)]
    [InlineData(0.07f)]
    [InlineData(-0.07f)]
    public void A_part_goes_where_it_fits_at_a_click_there_or_a_hands_breadth_beside_it(float? aside)
    {
        Enter<Workshop>("Workshop_Light");
        Player.Grab("fog_can");
        Player.LookAt("Light_CanisterSocket");
        var socket = ((ISeat)Visit.Find<ItemAttachPoint>("Light_CanisterSocket")).Trigger.Bounds;
        // Goes from the socket's centre past its edge by the gap, to the side that the sign gives.
        // With a size of 0.2 and a gap of -0.07 that is 0.17 metres to the left. Without a gap the
        // aim stays on the socket itself.
        if (aside is { } gap)
            Player.LookAt(socket.Centre + (gap + MathF.CopySign(socket.Size.Y / 2, gap)) * Headset.HeadCamera!.Transform.Right);

        Assert.Equal(AimState.Seat, Player.Desk.Aim);

        Player.Click();
        Visit.Until(() => Visit.Find<ItemAttachPoint>("Light_CanisterSocket").AttachedItem is not null, seconds: 2);
    }

    [Fact]
    public void Hands_sweep_nothing_off_the_counter_while_the_player_looks_round()
    {
        Enter<Hub>("Lobby_Counter");
        string[] things = ["bell", "duck", "mug", "pencil", "battery", "stapler", "book_3"];
        var before = Array.ConvertAll(things, PlaceOf);
        // Goes over the things forwards, backwards and in alphabetical order, so the waiting hand
        // crosses the counter on many different ways. None of them may have moved by more than two
        // centimetres in the end.
        foreach (var thing in things.Concat(things.Reverse()).Concat(things.Order()))
            Player.LookAt(thing);

        for (var i = 0; i < things.Length; i++)
            Assert.Near(before[i], PlaceOf(things[i]), 0.02f);

        static Vector3 PlaceOf(string thing) => Scenes.FindObject(thing)!.Transform.Position;
    }

    [Theory]
    [InlineData("book_3", DesktopAction.RightHand)]
    [InlineData("lamp_pear", DesktopAction.LeftHand)]
    [InlineData("battery", DesktopAction.LeftHand)]
    [InlineData("coin", DesktopAction.RightHand)]
    public void A_thing_is_taken_from_among_others_and_put_down_as_it_lay(string name, DesktopAction hand)
    {
        Enter<Hub>("Lobby_Counter");
        var thing = Visit.FindObject(name).Transform;
        // Remembers where the other things lie before the hand comes near. The taken one is left
        // out, as it is meant to move.
        var others = Scenes
            .FindAll<Item>()
            .Where(other => other.Transform != thing)
            .ToDictionary(other => other.Transform, other => other.Transform.Position);
        var up = thing.Up;
        Player.Grab(name, hand);
        Visit.Wait(0.7f);
        Assert.Equal(name, DeskPlayer.HeldBy(hand));
        // The counter's top is at about 1.075 where the thing is put down later, so it must have
        // been lifted clear of its neighbours.
        Assert.True(thing.Position.Y > 1.13f, $"It is only at {thing.Position}");

        var free = new Vector3(0.05f, 1.075f, -1.17f);
        Player.PutOn(free, hand);
        Visit.Wait(1.5f);
        Assert.Near(free, thing.Position, 0.08f);
        // Compares with the direction that was up before the grab. A thing that lay on its side
        // has to lie that way again, not stand upright.
        Assert.True(Vectors.Angle(up, thing.Up) < 5, "It has toppled");
        Assert.All(others, static other => Assert.Near(other.Value, other.Key.Position, 0.02f));
    }

    [Fact]
    public void A_player_who_arrives_faces_what_there_is_to_do_and_is_then_free_to_look_elsewhere()
    {
        // Starts elsewhere, so that standing at the counter is a real arrival that turns the view.
        Enter<Hub>("Elevator");
        Visit.StandAt("Lobby_Counter");
        Visit.Wait(0.6f);
        Assert.True(DegreesTo("bell") < 30, $"The bell is {DegreesTo("bell")} degrees off");

        Visit.StandAt("Elevator");
        Visit.Wait(0.6f);
        Assert.True(DegreesTo("Doorway") < 20, $"The doors are {DegreesTo("Doorway")} degrees off");

        Player.LookAt("hatch_door");
        var head = Headset.Head.Rotation;
        var elevator = Visit.Find<Elevator>();
        elevator.MoveToNextFloor(1);
        Visit.Until(() => elevator is { IsMoving: false, CurrentFloor.Data.FloorNumber: 1 }, seconds: 7);
        // A ride to another floor is no arrival. The player has chosen to look at the hatch, and
        // the head must be exactly as it was.
        Assert.Equal(head, Headset.Head.Rotation);

        // The angle between the line of sight and the line from the eyes to the thing's position,
        // where 0 is the middle of the view.
        static float DegreesTo(string thing) =>
            Vectors.Angle(
                Headset.HeadCamera!.Transform.Forward,
                Scenes.FindObject(thing)!.Transform.Position - Headset.HeadCamera.Transform.Position
            );
    }
}
