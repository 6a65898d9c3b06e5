/// <summary>Elevator trips between empty floors. Every event that they raise is recorded in order.</summary>
public sealed class ElevatorTests : IDisposable
{
    /// <summary>
    /// How long open doors take to close. Travel time is counted after it, so a moment within a
    /// trip is written as this plus the seconds travelled.
    /// </summary>
    const float CLOSING_SECONDS = 2;

    /// <summary>
    /// The order matters: the elevator's own event comes first, then the floor's arrived event, and
    /// the floor's arriving event last, in spite of its name.
    /// </summary>
    static readonly string[] _arrival = ["arrived 2", "floor 2 arrived", "floor 2 arriving"];

    readonly Playroom _room;
    readonly List<string> _events = [];
    /// <summary>
    /// Assigned in the room's setup callback. A test that builds its own room assigns it again, and
    /// GoTo then drives the new shaft.
    /// </summary>
    Shaft _shaft = null!;

    /// <summary>
    /// The subscriptions are made in the same callback that builds the shaft, before the room runs,
    /// because the first arrival happens during start-up and would otherwise be missed.
    /// </summary>
    public ElevatorTests() =>
        _room = new Playroom(() =>
        {
            _shaft = new Shaft(4);
            Elevator.OnDeparted.Subscribe(floor => _events.Add($"departed {floor.Data.Name}"));
            Elevator.OnArrived.Subscribe(floor => _events.Add($"arrived {floor.Data.Name}"));
            // The first move of a level has no origin, so the null floor is written as "nowhere".
            Elevator.OnMoveStart.Subscribe((from, to) => _events.Add($"moves from {from?.Name ?? "nowhere"} to {to.Name}"));
            Elevator.OnMoveComplete.Subscribe((from, to) => _events.Add($"moved from {from?.Name ?? "nowhere"} to {to.Name}"));
            Elevator.OnTravelCanceled.Subscribe(() => _events.Add("canceled"));
            ElevatorDoors.OnDoorsOpenStart.Subscribe(() => _events.Add("opens"));
            ElevatorDoors.OnDoorsOpenComplete.Subscribe(() => _events.Add("open"));
            ElevatorDoors.OnDoorsCloseStart.Subscribe(() => _events.Add("closes"));
            ElevatorDoors.OnDoorsCloseComplete.Subscribe(() => _events.Add("closed"));
            FloorReadoutBase.OnReadoutFloorChanged.Subscribe(number => _events.Add($"shows {number}"));
            foreach (var floor in _shaft.Floors)
            {
                floor.OnElevatorDeparting.AddCallback(() => _events.Add($"floor {floor.Data.Name} departing"));
                floor.OnElevatorArriving.AddCallback(() => _events.Add($"floor {floor.Data.Name} arriving"));
                floor.OnElevatorDeparted.Subscribe(() => _events.Add($"floor {floor.Data.Name} departed"));
                floor.OnElevatorArrived.Subscribe(() => _events.Add($"floor {floor.Data.Name} arrived"));
            }
        });

    public void Dispose() => _room.Dispose();

    [Fact]
    public void A_level_begins_with_an_arrival_without_a_departure()
    {
        // The log is read without clearing it, so it holds what start-up raised. The floor's
        // arriving event appears twice, once before the arrival and once after it, and no door
        // event appears.
        Assert.Equal(
            [
                "moves from nowhere to 1",
                "moved from nowhere to 1",
                "floor 1 arriving",
                "arrived 1",
                "floor 1 arrived",
                "floor 1 arriving",
                "shows 1",
            ],
            _events.Drain()
        );
        Assert.Equal("1", VXTeleportManager.GetCurrentRegion()?.Data.Name);
    }

    [Fact]
    public void A_trip_raises_its_events_in_order_and_blocks_teleporting()
    {
        // Drops the start-up arrival, so that the lists below hold this trip only.
        _events.Clear();
        GoTo(1);
        // The times in this test follow from 2 s of closing and 1.5 s of travel for one floor:
        // closed at 2 s, arrival at 3.5 s. The checks fall at 1, 2.2, 3.4, 3.7, 4.4 and 6.4 s.
        _room.Play(1);
        Assert.False(VXTeleportManager.CanTeleport());
        // Drain also empties the list, so each later check sees only the events raised since the
        // one before.
        Assert.Equal(["floor 1 departing", "closes"], _events.Drain());

        _room.Play(1.2f);
        Assert.Equal(["closed", "departed 1", "floor 1 departed"], _events.Drain());
        _room.Play(1.2f);
        Assert.Equal(["shows 2"], _events.Drain());
        // At 3.4 s the trip is nearly over and the readout has changed, yet the cabin has not
        // moved: it is put at its destination in one step when the travel time ends.
        Assert.Equal(0, _shaft.Cabin.Transform.Position.Y);

        _room.Play(0.3f);
        Assert.Equal(["moves from 1 to 2", "moved from 1 to 2", .. _arrival], _events.Drain());
        Assert.Equal((Shaft.STOREY, false), (_shaft.Cabin.Transform.Position, _shaft.Cabin.IsMoving));
        // Arrival alone does not allow teleporting again. That waits until the doors begin to
        // open, as the next check shows.
        Assert.False(VXTeleportManager.CanTeleport());

        _room.Play(0.7f);
        Assert.Equal(["opens"], _events.Drain());
        Assert.True(VXTeleportManager.CanTeleport());
        _room.Play(2);
        Assert.Equal(["open"], _events.Drain());
        // The floor's entry point and the cabin's point are linked only where the cabin stands, so
        // the link has to move along with it.
        Assert.True(_shaft.Floors[1].ActiveLocation!.EntryTeleportPoint!.IsLinkedToPoint(_shaft.Cabin.TeleportPoint.Data));
        Assert.False(_shaft.Floors[0].ActiveLocation!.EntryTeleportPoint!.IsLinkedToPoint(_shaft.Cabin.TeleportPoint.Data));
    }

    [Fact]
    public void A_trip_to_the_same_floor_is_instant_raises_the_usual_events_and_keeps_locked_doors_shut()
    {
        _events.Clear();
        _shaft.Cabin.SetDoorsLocked(true);
        GoTo(0);
        // Zero floors take zero travel time, so 2.1 s covers the closing and everything up to the
        // arrival. The readout raises nothing, because its number stays the same.
        _room.Play(2.1f);
        Assert.Equal(
            [
                "floor 1 departing",
                "closes",
                "closed",
                "departed 1",
                "floor 1 departed",
                "moves from 1 to 1",
                "moved from 1 to 1",
                "arrived 1",
                "floor 1 arrived",
                "floor 1 arriving",
            ],
            _events.Drain()
        );

        // On an ordinary trip the doors start to open within 0.9 s of arriving, so a second of
        // silence shows that the lock holds. Teleporting has to come back all the same, although
        // no door opens.
        _room.Play(1);
        Assert.Empty(_events.Drain());
        Assert.True(VXTeleportManager.CanTeleport());
    }

    /// <summary>
    /// The first floor costs 1.5 s and each further floor n adds 0.75 / n: 1.5 + 0.375 = 1.875 for
    /// two, + 0.25 = 2.125 for three, + 0.1875 = 2.3125 for four. No distance means no time.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 1.5f)]
    [InlineData(2, 1.875f)]
    [InlineData(3, 2.125f)]
    [InlineData(4, 2.3125f)]
    public void Travel_time_grows_sublinearly_with_distance(int floors, float seconds) =>
        Assert.Equal(seconds, Elevator.GetTravelTime(floors));

    [Fact]
    public void An_item_held_out_of_the_cabin_keeps_the_doors_open_but_an_empty_hand_does_not()
    {
        // The cabin's floor plate is 3 deep around the origin and ends at z = 1.5, so a hand at
        // 1.7 holds the item just outside.
        var thing = Playroom.AddItem(new VXPhysicsInteractiveObject(), new Vector3(0.2f, 1, 1.7f));
        _room.MoveRight(new Vector3(0.2f, 1, 1.7f));
        _room.Tick(3);
        _room.SqueezeRight();
        // Guards the setup: if the grab had failed, the hand would be empty and the test would
        // check the wrong case.
        Assert.True(thing.HasInteractor());
        _events.Clear();
        GoTo(1);
        _room.Play(0.1f);
        // The trip is given up as soon as the doors start to close. The cabin then reports an
        // arrival at the floor it never left, with no departure, and the doors are fully open
        // again within 0.1 s because they had hardly moved.
        Assert.Equal(
            ["floor 1 departing", "closes", "canceled", "arrived 1", "floor 1 arrived", "floor 1 arriving", "opens", "open"],
            _events.Drain()
        );
        Assert.True(VXTeleportManager.CanTeleport());
        Assert.False(_shaft.Cabin.IsMoving);

        // The hand stays where it was, outside the cabin, so only the missing item can explain why
        // the second trip succeeds.
        thing.Object.Destroy();
        _room.SqueezeRight(false);
        GoTo(1);
        // Longer than the 2 s of closing, so the departure has been raised by then.
        _room.Play(2.5f);
        Assert.Contains("departed 1", _events.Drain());
    }

    [Fact]
    public void The_cabin_does_not_leave_without_a_player_who_starts_it_while_stepping_out()
    {
        var entry = _shaft.Floors[0].ActiveLocation!.EntryTeleportPoint;
        // The player is first put into the cabin at once and then sent out by a teleport that
        // takes time, so the trip is requested while the player is still on the way.
        VXTeleportManager.TeleportToPoint(_shaft.Cabin.TeleportPoint, instantly: true);
        VXTeleportManager.TeleportToPoint(entry, instantly: false);
        GoTo(1);
        // Closing and travelling would need 3.5 s, so after 5 s the cabin would have reached the
        // other floor if it had left.
        _room.Play(5);
        Assert.Equal(
            (entry, _shaft.Floors[0], 1),
            (VXTeleportManager.GetCurrentPoint(), _shaft.Cabin.CurrentFloor, _shaft.Cabin.Doors.CurrentOpenAmount)
        );

        // A player who is entering may start the cabin at any time.
        VXTeleportManager.TeleportToPoint(_shaft.Cabin.TeleportPoint, instantly: false);
        // The same request in the middle of a teleport, but towards the cabin, is carried out.
        GoTo(1);
        _room.Play(5);
        Assert.Equal(_shaft.Floors[1], _shaft.Cabin.CurrentFloor);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(0)]
    public void An_item_in_the_doorway_keeps_the_cabin_at_its_floor(float openAmount)
    {
        // Sets the doors directly: 1 is fully open and 0 is closed. The item has to hold the cabin
        // in both cases.
        _shaft.Cabin.Doors.UpdateDoorMovement(openAmount);
        // The doorway is centred on (0, 1, 1.5) and measures 1.6 by 2 by 0.3, so it reaches from
        // -0.8 to 0.8 in x and from 1.35 to 1.65 in z, with the item inside.
        Playroom.AddItem(new VXPhysicsInteractiveObject(), new Vector3(0.5f, 0.5f, 1.5f)).Object.Add(new Item { _Data = new() });
        _events.Clear();
        GoTo(1);
        _room.Play(1);
        Assert.Contains("canceled", _events.Drain());
    }

    [Fact]
    public void An_object_leaning_on_the_closed_doors_does_not_open_them_between_floors()
    {
        GoTo(3);
        // Stops after the doors have closed and 1.1 s into the 2.125 s trip of three floors, so
        // the cabin is between floors.
        _room.Play(CLOSING_SECONDS + 1.1f);
        // The cabin still stands at the origin during a trip, so this is the same spot in its
        // doorway that cancels a trip at a floor.
        Playroom.AddItem(new VXPhysicsInteractiveObject(), new Vector3(0.5f, 0.5f, 1.5f)).Object.Add(new Item { _Data = new() });
        _events.Clear();
        GoTo(0);
        _room.Play(0.1f);
        // Doors that are already closed raise both closing events at once, so the departure
        // follows within 0.1 s and nothing is canceled.
        Assert.Equal(["floor 3 departing", "closes", "closed", "departed 3", "floor 3 departed"], _events.Drain());
    }

    [Fact]
    public void A_trip_started_before_the_doors_have_opened_keeps_them_closed()
    {
        // Needs a room of its own, since the doors' start state must be set before the elevator
        // starts up.
        using var room = new Playroom(() =>
        {
            _shaft = new Shaft(2);
            _shaft.Cabin._Doors._startState = ElevatorDoors.StartState.Closed;
            _shaft.Cabin.Object.Add(new ElevatorIntro());
        });
        GoTo(1);
        room.Play(1.4f);
        // At 1.4 s the one-floor trip of 1.5 s is still running. The zero shows that the doors'
        // own opening at the start has not cut in.
        Assert.Equal((0, true), (_shaft.Cabin.Doors.CurrentOpenAmount, _shaft.Cabin.IsMoving));
        room.Play(4);
        Assert.Equal((1, Shaft.STOREY), (_shaft.Cabin.Doors.CurrentOpenAmount, _shaft.Cabin.Transform.Position));
    }

    [Fact]
    public void A_new_destination_during_a_trip_counts_from_the_displayed_floor()
    {
        GoTo(3);
        // 1.1 s of the 2.125 s trip is about 0.52 of the way, or 1.55 of three storeys. The
        // nearest floor is number 3, and the next trip counts from there.
        _room.Play(CLOSING_SECONDS + 1.1f);
        _events.Clear();
        GoTo(0);
        _room.Play(6);
        var events = _events.Drain();
        Assert.Equal(["floor 3 departing", "closes"], events[..2]);
        // The cabin's real position is still that of floor 1. Counting from it would make this a
        // trip from 1 to 1 without travel time.
        Assert.Contains("moves from 3 to 1", events);
        Assert.Equal("open", events[^1]);
        Assert.True(VXTeleportManager.CanTeleport());
    }

    /// <summary>
    /// The progress is scaled to the three steps between four floors and rounded: 0.16 gives 0.48
    /// and stays at the first, 0.17 gives 0.51 and moves to the second, 0.5 gives 1.5 and rounds
    /// up, 0.84 gives 2.52 and reaches the last.
    /// </summary>
    [Theory]
    [InlineData(0.16f, "2")]
    [InlineData(0.17f, "3")]
    [InlineData(0.5f, "4")]
    [InlineData(0.83f, "4")]
    [InlineData(0.84f, "5")]
    public void The_readout_shows_the_nearest_floor_by_its_name(float progress, string expected)
    {
        // Numbering from 2 makes a floor's name differ from both its index and its place in the
        // stack, so the readout cannot pass by showing one of those.
        using var room = new Playroom(() => _shaft = new Shaft(4, lowest: 2));
        var readout = _shaft.Cabin.Object.Get<DigitalFloorReadout>()!;
        readout.SetFloorInfo(_shaft.Floors[0], _shaft.Floors[3]);
        readout.UpdateProgress(progress);
        Assert.Equal(expected, readout._TextMesh.Content);

        _shaft.Floors[3].Data._overrideFloorLabel = true;
        _shaft.Floors[3].Data._floorLabelOverride = "Roof";
        // Takes the display back to the lowest floor, so that the label below must come from
        // SetCurrentFloor.
        readout.UpdateProgress(0);
        readout.SetCurrentFloor(_shaft.Floors[3]);
        Assert.Equal("Roof", readout._TextMesh.Content);
    }

    [Fact]
    public void A_button_stays_lit_until_the_cabin_arrives_or_another_is_pushed()
    {
        var (second, third) = (PlaceButton(1), PlaceButton(2));
        Assert.True(second.Activate(null, sendActivationEvent: true));
        // A button whose trip is pending refuses another push, and the return value tells the
        // caller so.
        Assert.False(second.Activate(null, sendActivationEvent: true));
        Assert.True(IsLit(second));

        Assert.True(third.Activate(null, sendActivationEvent: true));
        Assert.Equal((false, true), (IsLit(second), IsLit(third)));
        // The light and the readiness to be pushed are separate: this button has gone dark but
        // still refuses.
        Assert.False(second.Activate(null, sendActivationEvent: true));

        // Enough for 2 s of closing and 1.875 s of travel over two floors, with the arrival that
        // puts the light out.
        _room.Play(6);
        Assert.False(IsLit(third));
        Assert.Equal(2 * Shaft.STOREY, _shaft.Cabin.Transform.Position);

        // The light is read from the renderer's emission colour. The lit colour is white, so any
        // red above zero means lit.
        static bool IsLit(ElevatorButton button) => button._ButtonRenderer.Properties.GetColor(ShaderProps.EMISSION_COLOR).R > 0;
    }

    [Fact]
    public void A_rotated_floor_uses_a_different_entry_point()
    {
        var (front, back) = (new VXTeleportPointData { Name = "Front" }, new VXTeleportPointData { Name = "Back" });
        var place = new SceneObject("Turning");
        new SceneObject("Front", place.Transform).Add(new VXTeleportPoint { _Data = front });
        new SceneObject("Back", place.Transform).Add(new VXTeleportPoint { _Data = back });
        // Both locations share one stop and differ only in their entry point, so the accessibility
        // of the two points tells which location is active.
        var floor = place.Add(
            new Floor
            {
                _Data = new() { Name = "Turning" },
                _ElevatorLocations = [new(place.Transform, front), new(place.Transform, back)],
            }
        );
        // The first location is active without any call.
        Assert.Equal((VXTeleportPoint.Accessibility.Available, VXTeleportPoint.Accessibility.Hidden), Accessibility());

        // Index 7 lies beyond the two locations and must select the second one instead of failing.
        floor.SetActiveLocation(7);
        Assert.Equal((VXTeleportPoint.Accessibility.Hidden, VXTeleportPoint.Accessibility.Available), Accessibility());

        (VXTeleportPoint.Accessibility, VXTeleportPoint.Accessibility) Accessibility() =>
            (VXTeleportManager.GetPoint(front)!.GetAccessibility(), VXTeleportManager.GetPoint(back)!.GetAccessibility());
    }

    [Fact]
    public void The_animated_readout_follows_the_cabin_and_blinks_on_arrival()
    {
        var mark = new SceneObject("Mark").Add(new Image { Color = Color.WHITE });
        var readout = new SceneObject("Drawing").Add(
            new DigitalAnimatedFloorReadout { _readoutSprite = mark, _positions = [0, 10, 20, 30] }
        );
        _room.Tick(2);
        readout.SetFloorInfo(_shaft.Floors[0], _shaft.Floors[2]);
        readout.UpdateProgress(0.5f);
        // The mark slides between the positions of the two floors given: halfway from 0 to 20 is
        // 10.
        Assert.Equal(10, mark.Position.Y);

        readout.UpdateProgress(1);
        var blinks = 0;
        // Runs for two seconds of ticks and counts each change from shown to hidden. wasShown is
        // updated after the body, so it holds the alpha of the tick before.
        for (var (tick, wasShown) = (0, true); tick < 2 * Time.Rate; tick++, wasShown = mark.Color.A > 0)
        {
            // Full progress is reported again on every tick, and this must not restart the
            // blinking, or the count would not end at three.
            readout.UpdateProgress(1);
            _room.Tick();
            blinks += wasShown && mark.Color.A == 0 ? 1 : 0;
        }

        Assert.Equal((20, 3), (mark.Position.Y, blinks));
    }

    [Fact]
    public void A_floors_reflection_probes_fade_and_the_last_request_wins()
    {
        var probe = new SceneObject("Probe").Add(new ReflectionProbe { Intensity = 0.8f });
        var reflections = new Floor.ReflectionProbeDef(probe);
        // Wrapping the probe switches it off at zero intensity. The wrapper has to remember the
        // original 0.8, which is the level that later fades return to.
        Assert.Equal((false, 0), (probe.Enabled, probe.Intensity));

        reflections.Toggle(true);
        reflections.Fade(fadeIn: false, time: 1);
        _room.Play(0.5f);
        // Half of a one-second fade from 0.8 leaves 0.4. The tolerance allows for the length of a
        // tick.
        Assert.Equal(0.4f, probe.Intensity, 0.02f);
        // Starts while the fade-out still has half a second to run. If that one went on, it would
        // switch the probe off within the 1.1 s played next.
        reflections.Fade(fadeIn: true, time: 1);
        _room.Play(1.1f);
        Assert.Equal((true, 0.8f), (probe.Enabled, probe.Intensity));
        reflections.Fade(fadeIn: false, time: 1);
        _room.Play(1.1f);
        // A finished fade-out also disables the probe, besides bringing its intensity to zero.
        Assert.Equal((false, 0), (probe.Enabled, probe.Intensity));
    }

    ElevatorButton PlaceButton(int floor)
    {
        // Each button stands one unit further along z, so that two of them never overlap.
        var place = Playroom.Box("Button", new Vector3(0, 1, 2 + floor), new Vector3(0.08f));
        place.Add(new Body { IsKinematic = true });
        return place.Add(
            new ElevatorButton
            {
                _FloorData = _shaft.Floors[floor].Data,
                _ButtonMoveParams = new() { stayCompressedUntilAvailableAgain = true },
                _ButtonRenderer = place.Add(new MeshRenderer()),
                _NumberLabel = new SceneObject("Number", place.Transform).Add(new Text()),
                _LitColor = Color.WHITE,
            }
        );
    }

    /// <summary>
    /// Takes an index into the shaft's floors, not a floor's number: GoTo(1) goes to the floor
    /// named "2" in a shaft numbered from 1.
    /// </summary>
    void GoTo(int floor) => _shaft.Cabin.MoveToFloor(_shaft.Floors[floor].Data, instantly: false);
}
