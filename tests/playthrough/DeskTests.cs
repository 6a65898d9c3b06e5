/// <summary>Every fixture can be operated with the mouse alone, the way an uninstructed player would try it.</summary>
public sealed class DeskTests : IDisposable
{
    Visit _visit = null!;
    DeskPlayer _player = null!;

    public void Dispose() => _visit.Dispose();

    /// <summary>
    /// The plunger, the dome and the whole bell are aimed at in turn. A bell is pushed and not
    /// taken, so after the sound the hand must be empty.
    /// </summary>
    [Theory]
    [InlineData("bell_plunger")]
    [InlineData("bell_dome")]
    [InlineData("bell")]
    public void A_bell_is_rung_wherever_it_is_clicked(string part)
    {
        Enter<Hub>();
        _visit.StandAt("Lobby_Counter");
        _player.LookAt(part);
        Assert.True(_player.Desk.Hints.Contains("Desk_Push"));

        _player.Click();
        _visit.Wait(0.5f);
        Assert.Contains("Bell_Desk", _visit.PlayedSounds);
        Assert.Null(DeskPlayer.HeldBy());
    }

    [Fact]
    public void Dial_and_slider_follow_the_mouse_while_the_head_keeps_still()
    {
        Enter<Workshop>("Gym_Handles");
        var (dial, slider) = (_visit.Find<AnchoredSpinner>("wheel_control"), _visit.Find<AnchoredSlider>("scroll"));
        _player.LookAt("wheel_control");
        Assert.True(_player.Desk.Hints.Contains("Desk_Work"));

        // The drag goes 200 units sideways. The wide range asks for a clear turn that stays within
        // half a circle, and not for an exact ratio.
        _player.Drag("wheel_control", 200, 0);
        Assert.InRange(dial.CurrentMovementAmount, 45, 180);

        _player.LookAt("scroll");
        _player.Desk.Press(DesktopAction.RightHand);
        // The hand needs this time to arrive at the slider. The head is recorded after that, so
        // the comparisons below cover the pulling alone.
        _visit.Wait(0.6f);
        var head = Headset.Head;
        _player.MoveMouse(0, 60);
        // The range keeps the slider off both ends, which proves that it follows the mouse and
        // does not jump to a stop.
        Assert.InRange(slider.NormalizedCurrentMovementAmount, 0.15f, 0.85f);
        Assert.Equal(head.Rotation, Headset.Head.Rotation);

        // A pull may go past the stop. Once it has rested there, the slider gives the mouse back to the head, and stays held.
        _player.MoveMouse(0, 540);
        Assert.True(slider.NormalizedCurrentMovementAmount < 0.05f, $"Still at {slider.NormalizedCurrentMovementAmount:P0}");
        Assert.Equal(head.Rotation, Headset.Head.Rotation);

        // This is a separate movement after the rest at the stop, and now it does turn the head.
        // The hint that is checked next shows that the slider is still in the hand.
        _player.MoveMouse(0, 50);
        Assert.NotEqual(head.Rotation, Headset.Head.Rotation);
        Assert.True(_player.Desk.Hints.Contains("Desk_Move"));
        _player.Desk.Release(DesktopAction.RightHand);
    }

    [Fact]
    public void A_part_goes_where_it_fits_at_a_click()
    {
        Enter<Workshop>("Workshop_Light");
        _player.Grab("fog_can");
        _player.LookAt("Light_CanisterSocket");
        Assert.Equal(AimState.Seat, _player.Desk.Aim);

        _player.Click();
        // The click only starts the movement to the socket, so the test waits for the attachment
        // and does not check it at once.
        _visit.Until(() => _visit.Find<ItemAttachPoint>("Light_CanisterSocket").AttachedItem is not null, seconds: 2);
    }

    [Fact]
    public void Hands_sweep_nothing_off_the_counter_while_the_player_looks_round()
    {
        Enter<Hub>();
        _visit.StandAt("Lobby_Counter");
        string[] things = ["bell", "duck", "mug", "pencil", "battery", "stapler", "book_3"];
        var before = Array.ConvertAll(things, PlaceOf);
        // The seven things are looked at forwards, backwards and in alphabetical order, 21 looks
        // in all, so that the hands pass between different neighbours.
        foreach (var thing in things.Concat(things.Reverse()).Concat(things.Order()))
            _player.LookAt(thing);

        for (var i = 0; i < things.Length; i++)
            Assert.True(Vector3.Distance(before[i], PlaceOf(things[i])) < 0.02f, $"{things[i]} was moved");

        static Vector3 PlaceOf(string thing) => Scenes.FindObject(thing)!.Transform.Position;
    }

    [Theory]
    [InlineData("book_3", DesktopAction.RightHand)]
    [InlineData("lamp_pear", DesktopAction.LeftHand)]
    [InlineData("battery", DesktopAction.LeftHand)]
    [InlineData("coin", DesktopAction.RightHand)]
    public void A_thing_is_taken_from_among_others_and_put_down_as_it_lay(string name, DesktopAction hand)
    {
        Enter<Hub>();
        _visit.StandAt("Lobby_Counter");
        var thing = Visit.FindObject(name).Transform;
        // The neighbours' places are recorded before the grab, so that one comparison at the end
        // covers both the taking and the putting down. The thing itself is left out because it is
        // meant to move.
        var others = Scenes.FindAll<Item>().Where(other => other.Transform != thing).ToDictionary(other => other.Transform, other => other.Transform.Position);
        var up = thing.Up;
        _player.Grab(name, hand);
        _visit.Wait(0.7f);
        Assert.Equal(name, DeskPlayer.HeldBy(hand));
        // The free spot used below is at a height of 1.075, so the thing must hang at least 5 cm
        // above it.
        Assert.True(thing.Position.Y > 1.13f, $"It is only at {thing.Position}");

        var free = new Vector3(0.05f, 1.075f, -1.17f);
        _player.PutOn(free, hand);
        _visit.Wait(1.5f);
        // The thing may settle up to 8 cm from the spot and tilt by less than 5 degrees, whereas
        // its neighbours may not shift by 2 cm.
        Assert.True(Vector3.Distance(free, thing.Position) < 0.08f, $"It came to {thing.Position}");
        Assert.True(Vectors.Angle(up, thing.Up) < 5, "It has toppled");
        Assert.All(others, other => Assert.True(Vector3.Distance(other.Value, other.Key.Position) < 0.02f, $"{other.Key.Object} was moved"));
    }

    [Fact]
    public void Who_arrives_faces_what_there_is_to_do_and_is_then_left_to_look_where_he_likes()
    {
        Enter<Hub>();
        _visit.StandAt("Lobby_Counter");
        // The view is turned towards the place's object after the arrival and not at once, so the
        // angle is measured after a short wait.
        _visit.Wait(0.6f);
        Assert.True(DegreesTo("bell") < 30, $"The bell is {DegreesTo("bell")} degrees off");

        _visit.StandAt("Elevator");
        _visit.Wait(0.6f);
        Assert.True(DegreesTo("Doorway") < 20, $"The doors are {DegreesTo("Doorway")} degrees off");

        _player.LookAt("hatch_door");
        // The player has now chosen his own view. The ride and the arrival on floor 1 must leave
        // it exactly as it is, unlike the arrivals above.
        var head = Headset.Head.Rotation;
        var elevator = _visit.Find<Elevator>();
        elevator.MoveToNextFloor(1);
        _visit.Until(() => elevator is { IsMoving: false, CurrentFloor.Data.FloorNumber: 1 }, seconds: 7);
        Assert.Equal(head, Headset.Head.Rotation);

        static float DegreesTo(string thing) =>
            Vectors.Angle(Headset.HeadCamera!.Transform.Forward, Scenes.FindObject(thing)!.Transform.Position - Headset.HeadCamera.Transform.Position);
    }

    /// <summary>
    /// Without a place the hub starts in the elevator, which is why tests at the counter call
    /// StandAt afterwards. For other scenes the null is passed on to Visit.To.
    /// </summary>
    void Enter<T>(string? place = null) where T : SceneBuilder
    {
        _visit = typeof(T) == typeof(Hub) ? HubVisit.At(place ?? "Elevator") : Visit.To<T>(place);
        _player = new DeskPlayer(_visit);
    }
}
