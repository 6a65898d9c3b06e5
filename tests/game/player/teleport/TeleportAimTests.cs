/// <summary>The marked teleport point, and the key that leads there.</summary>
public sealed class TeleportAimTests
{
    /// <summary>
    /// Null while there is no current point, so a comparison with a name then fails instead of
    /// throwing.
    /// </summary>
    static string? Here => VXTeleportManager.GetCurrentPoint()?.Data.Name;

    /// <summary>
    /// Yaw and pitch are world angles in degrees, as Face takes them, and a positive pitch looks
    /// down: 60 is the floor before the feet, -30 the ceiling. A null expects that nothing is
    /// marked, so the tap must leave the player where they are and show a hint.
    /// </summary>
    [Theory]
    [InlineData("Lobby_Counter", 29, 0, "Elevator")]
    [InlineData("Lobby_Counter", -5, 7, "Elevator")] // the view on arrival
    [InlineData("Lobby_Counter", -40, 0, null)]
    [InlineData("Lobby_Counter", 29, 60, null)] // at the floor before one's feet, with the elevator ahead
    [InlineData("Lobby_Elevator", -79, -30, "Lobby_Music")] // at the ceiling, to which its pin is nearer than the counter's
    [InlineData("Lobby_Music", 78, 15, "Lobby_Counter")] // at the counter; by bearing, the lift behind it is nearer
    [InlineData("Elevator", 0, 0, null)] // at the cabin's back wall
    [InlineData("Elevator", 270, 0, null)]
    public void A_tap_goes_to_the_point_that_was_marked_before(string from, float yaw, float pitch, string? expected)
    {
        using var visit = HubVisit.At(from);
        var player = new DeskPlayer(visit);
        Face(player, yaw, pitch);
        Assert.Equal(expected, visit.Find<TeleportAim>().Marked?.Data.Name);
        // The key is not held yet, so no pin but that of the marked point may be shown: one, or
        // none if nothing is marked.
        Assert.Equal(expected is null ? 0 : 1, ShownMarkers());

        Tap(visit, player);

        // Tap has waited long enough for the move to be over. With no expected point the player
        // must still be at the start: for yaw -40, that is Lobby_Counter.
        Assert.Equal(expected ?? from, Here);
        Assert.Equal(expected is null, player.Desk.Hints.Contains("Teleport_NothingThatWay"));
    }

    /// <summary>By bearing alone, the elevator would be nearer.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_place_nearest_to_the_crosshair_is_marked_whether_the_key_is_tapped_or_held(bool isHeld)
    {
        using var walk = OfficeEndingVisit.StartAt("Table");
        walk.BeginStorm();
        // The key goes down before the view turns, so in the held case the mark is chosen with the
        // pins already called up. It stays down to the end, as the test is about the mark and not
        // about the move.
        if (isHeld)
            walk.Player.Hold(DesktopAction.Teleport);

        Face(walk.Player, yaw: 160, pitch: 35);
        Assert.Equal("CEOOffice_Console", walk.Visit.Find<TeleportAim>().Marked?.Data.Name);
    }

    /// <summary>From the caveman, the elevator lies behind the display case and a wall.</summary>
    [Theory]
    [InlineData(false, 4, "Museum_Case")]
    [InlineData(true, 4, "Museum_Case")]
    [InlineData(false, 0, "Elevator")]
    [InlineData(true, 0, "Elevator")]
    public void The_elevator_is_marked_through_a_wall_only_by_a_look_straight_at_it(bool isHeld, float degreesAside, string expected)
    {
        using var visit = Visit.To<Annex>("Museum_Caveman");
        // The case has to be available to compete with the elevator for the mark; otherwise the
        // look four degrees aside would have no such rival.
        visit.Find<VXTeleportPoint>("Museum_Case").SetPointAccessibility(VXTeleportPoint.Accessibility.Available);
        var (player, cabin) = (new DeskPlayer(visit), visit.Find<VXTeleportPoint>(FloorBuilder.CabinPoint.Name));
        if (isHeld)
            player.Hold(DesktopAction.Teleport);

        // Turns the line from the eyes to the cabin's pin into angles, X being the pitch and Y the
        // yaw. Degrees are then added to the yaw alone, so 0 looks straight at the pin and 4
        // passes beside it at the same height.
        var way = Rotations.ToEuler(
            Rotations.Look(TeleportTargeting.PinPosition(cabin, cabin.AimTrigger!) - Headset.HeadCamera!.Transform.Position)
        );
        Face(player, way.Y + degreesAside, way.X);
        Assert.Equal(expected, visit.Find<TeleportAim>().Marked?.Data.Name);
    }

    /// <summary>From the side, the place before the doors is nearer to the view's centre than the cabin behind them.</summary>
    [Theory]
    [InlineData("Dozewell", "LivingRoom_Set", -0.5f, 0.1f)] // at the sill
    [InlineData("Dozewell", "Hive_Stall", -0.5f, 0.6f)]
    [InlineData("Dozewell", "Swamp_Door", 0.5f, 0.6f)]
    [InlineData("Annex", "Museum_Hall", -0.5f, 0.6f)]
    public void A_look_into_the_elevators_doorway_means_the_elevator(string scene, string place, float aside, float height)
    {
        const float FRONT = 1.9f; // metres from the cabin's middle
        using var visit = Visit.To(scene, place);
        visit.Wait(1);
        // The target is given in the elevator's own space, so the same numbers fit however it is
        // turned in its scene. For the first case it lies half a metre to one side, 0.1 above the
        // elevator's origin and 1.9 in front of it.
        new DeskPlayer(visit).LookAt(Visit.FindObject("Elevator").Transform.PointToWorld(new Vector3(aside, height, FRONT)));
        Assert.Equal(FloorBuilder.CabinPoint.Name, visit.Find<TeleportAim>().Marked?.Data.Name);
    }

    [Theory]
    [InlineData("Dozewell", "LivingRoom_Rug", "LivingRoom_Sideboard")]
    [InlineData("Dozewell", "Swamp_Landing", "Swamp_Coop")]
    [InlineData("Dozewell", "Swamp_Landing", "Swamp_Door")]
    [InlineData("Dozewell", "Swamp_Coop", "Swamp_Landing")]
    [InlineData("Annex", "Museum_Hall", "Museum_Lobby")]
    public void Beside_the_elevators_doorway_a_look_at_another_place_means_that(string scene, string place, string other)
    {
        using var visit = Visit.To(scene, place);
        visit.Wait(1);
        // No assertion follows, so the verdict is left to TeleportTo: the test passes if that call
        // returns without throwing.
        new DeskPlayer(visit).TeleportTo(other);
    }

    [Fact]
    public void Of_the_pins_that_are_shown_the_one_under_the_crosshair_is_meant_also_before_the_elevators_doorway()
    {
        // From this same place, a look at the sill of the doorway means the elevator. Here the
        // pins are shown, and the one under the crosshair has to win over that rule.
        using var visit = Visit.To("Dozewell", "LivingRoom_Set");
        visit.Wait(1);
        var (player, rug) = (new DeskPlayer(visit), visit.Find<VXTeleportPoint>("LivingRoom_Rug"));
        player.Hold(DesktopAction.Teleport);
        player.LookAt(TeleportTargeting.PinPosition(rug, rug.AimTrigger!));
        // Compares the point itself and not its name, so a different point with the same name
        // would not pass.
        Assert.Equal(rug, visit.Find<TeleportAim>().Marked);
    }

    [Fact]
    public void The_mark_of_a_place_that_shows_through_furniture_stands_on_no_face()
    {
        using var visit = HubVisit.At("Lobby_Counter");
        // From the counter this view marks the elevator, as the first theory shows. Since the key
        // is not held, the pin found by name below can be no other than the elevator's.
        Face(new DeskPlayer(visit), yaw: 29, pitch: 0);
        var pin = Scenes.FindAll<SpriteRenderer>().Find(static sprite => sprite.Object.Name == "Pin")!;
        Assert.True(pin.IsOnTop);
        // A spot on the line from the eyes to the pin, one metre out, so that the face put there
        // is right in front of the mark.
        var before = Vectors.Towards(Headset.HeadCamera!.Transform.Position, pin.Transform.Position, 1);
        new SceneObject("Somebody") { Transform = { Position = before } }.Add(new Face(0.1f));
        visit.Wait(0.1f);
        Assert.False(pin.IsOnTop);
    }

    /// <summary>It is drawn through walls, so beside the doorway it would float on a bare one.</summary>
    [Theory]
    [InlineData("Ice")]
    [InlineData("Popcorn")]
    [InlineData("Console")]
    public void Whoever_stands_beside_the_elevator_sees_its_pin_in_the_doorway(string place)
    {
        using var walk = OfficeEndingVisit.StartAt(place);
        var cabin = walk.Visit.Find<VXTeleportPoint>(FloorBuilder.CabinPoint.Name);
        // The eyes' position is read after the walk has begun at the place, so the ray starts
        // where the player's head really is.
        var (eyes, pin) = (Headset.HeadCamera!.Transform.Position, TeleportTargeting.PinPosition(cabin, cabin.AimTrigger!));
        // The ray ends at the pin, so a wall behind it does not count. It tests the default layer
        // alone and ignores triggers, which leaves the solid things there that could stand between
        // the eyes and the pin.
        var isHidden = Space.Raycast(
            eyes,
            Vector3.Normalize(pin - eyes),
            Vector3.Distance(eyes, pin),
            out _,
            1u << Layers.DEFAULT,
            TriggerMode.Ignore
        );
        Assert.False(isHidden);
    }

    [Fact]
    public void A_wall_hides_a_point_and_furniture_does_not()
    {
        using var visit = HubVisit.AtCounter();
        var aim = visit.Find<TeleportAim>();
        var music = visit.Find<VXTeleportPoint>("Lobby_Music");
        // Half of its height is below the floor.
        var obstacle = new SceneObject("Obstacle") { Transform = { Position = new Vector3(-1.3f, 0, -1.8f) } }.Add(
            new BoxCollider { Size = new Vector3(0.2f, 4, 2) }
        );
        // Looks one metre above the point's floor position. The obstacle then reaches up to 2
        // metres, half of its height of 4, and counts as furniture that one can see over.
        visit.Player.LookAt(music.Transform.Position + Vector3.UnitY);
        Assert.Equal(music, aim.Marked);

        // Now it reaches up to 3 metres and counts as a wall. The height that divides the two lies
        // somewhere between these values, and the test does not pin it down further.
        obstacle.Size = new Vector3(0.2f, 6, 2);
        // Nothing turns the view after the change, so time has to pass before the mark takes the
        // new size into account.
        visit.Wait(0.1f);
        Assert.Null(aim.Marked);
    }

    [Fact]
    public void Holding_the_key_shows_all_points_and_goes_only_when_it_is_let_go()
    {
        using var visit = HubVisit.AtCounter();
        var player = new DeskPlayer(visit);
        // With something in hand, the test can show that the hint for throwing is withheld while
        // the key is down.
        player.Take("pencil");
        // Press without Release keeps the key down. After a second, and even with a point in view,
        // the player must still be at the counter.
        player.Desk.Press(DesktopAction.Teleport);
        visit.Wait(1);
        player.LookAt(visit.Find<VXTeleportPoint>("Lobby_Lounge").Transform.Position);
        Assert.Equal(("Lobby_Counter", 5), (Here, ShownMarkers()));
        // A click calls it off, and does nothing else.
        var hints = player.Desk.Hints;
        Assert.Equal(
            (true, true, false),
            (hints.Contains("Teleport_LetGo"), hints.Contains("Teleport_Stay"), hints.Contains("Desk_Throw"))
        );

        player.Desk.Release(DesktopAction.Teleport);
        // The move has to be over 0.3 seconds after the release.
        visit.Until(() => Here == "Lobby_Lounge", seconds: 0.3f);
    }

    /// <summary>A menu that opens takes the window's input away.</summary>
    [Theory]
    [InlineData("click", null)]
    [InlineData("click of the left hand", null)]
    [InlineData("menu", null)]
    [InlineData("look away", "Teleport_NothingThatWay")]
    public void A_teleport_is_called_off_while_the_key_is_held(string how, string? notice)
    {
        using var visit = HubVisit.AtCounter();
        var player = new DeskPlayer(visit);
        player.LookAt(visit.Find<VXTeleportPoint>("Lobby_Lounge").Transform.Position);
        player.Hold(DesktopAction.Teleport);
        // Both click cases share this prefix, and the exact text then tells the right hand from
        // the left. The menu case takes neither branch and acts through HasFocus below.
        if (how.StartsWith("click"))
            player.Click(how == "click" ? DesktopAction.RightHand : DesktopAction.LeftHand);
        else if (how == "look away")
            player.LookAt(Headset.HeadCamera!.Transform.Position + new Vector3(0, 10, -5));

        // Focus is lost in the menu case alone. It comes back before the key is released, so the
        // window does see the release, and that must not start the teleport which the menu has
        // called off.
        player.Desk.HasFocus = how != "menu";
        visit.Wait(0.5f);
        player.Desk.HasFocus = true;
        player.Release(DesktopAction.Teleport);
        // Half a second is more than the 0.3 in which a held teleport arrives, so one that was
        // wrongly started would show in the next assertion.
        visit.Wait(0.5f);
        Assert.Equal("Lobby_Counter", Here);
        // Beside the notice, nothing offers to go.
        var hints = player.Desk.Hints;
        // The two values are opposites. With a notice, the hint about nothing that way is shown
        // and no offer beside it; without one, that hint is missing and at least one of the two
        // offers is back.
        Assert.Equal(
            (notice is not null, notice is null),
            (hints.Contains("Teleport_NothingThatWay"), hints.Contains("Desk_Go") || hints.Contains("Teleport_ShowPlaces"))
        );

        // A cancelled teleport must not leave the key blocked: the next one has to work.
        player.TeleportTo("Lobby_Lounge");
    }

    [Fact]
    public void A_tap_focuses_its_point_long_enough_for_a_puzzle_to_block_it()
    {
        using var visit = HubVisit.AtCounter();
        var player = new DeskPlayer(visit);
        var lounge = visit.Find<VXTeleportPoint>("Lobby_Lounge");
        player.LookAt(lounge.Transform.Position);
        // A look alone marks the point but does not focus it. Otherwise the wait for the focus
        // below would prove nothing about the tap.
        Assert.False(lounge.IsFocused());

        player.Desk.Press(DesktopAction.Teleport);
        player.Desk.Release(DesktopAction.Teleport);
        // The focus has to come within 0.1 seconds of the tap. The point is blocked 0.03 seconds
        // later, while the teleport is still pending, and the player must then stay.
        visit.Until(lounge.IsFocused, seconds: 0.1f);
        visit.Wait(0.03f);
        lounge.SetPointAccessibility(VXTeleportPoint.Accessibility.Blocked);
        visit.Wait(0.7f);

        Assert.Equal("Lobby_Counter", Here);
        Assert.True(player.Desk.Hints.Contains("Teleport_Blocked"));
    }

    [Theory]
    [InlineData("Daycare_Bell", "Teleport_Talk")]
    [InlineData("Elevator", "Teleport_Ride")]
    public void A_refused_teleport_says_why_for_a_moment(string from, string term)
    {
        using var visit = Visit.To<Hub>(from);
        var player = new DeskPlayer(visit);
        // Two ways to be refused: in the cabin because it is riding, at the bell because somebody
        // is talking. The second waits until the line is said, so that the tap falls into the
        // talk.
        if (from == "Elevator")
        {
            visit.Find<Elevator>().MoveToNextFloor(1);
        }
        else
        {
            player.Click("service_bell");
            visit.UntilSaid("Daycare_FirstVisit_HangUp");
        }

        visit.Wait(0.1f);
        // While a teleport would be refused, the hints must not offer one, even before the key is
        // touched.
        Assert.False(player.Desk.Hints.Contains("Desk_Go") || player.Desk.Hints.Contains("Teleport_ShowPlaces"));
        Tap(visit, player);

        Assert.Equal(from, Here);
        Assert.True(player.Desk.Hints.Contains(term));
        Assert.Contains("Teleport_Refused", visit.PlayedSounds);
        // The reason is still shown 0.9 seconds after the tap, the time that Tap waits, and must
        // be gone 3 seconds later.
        visit.Wait(3);
        Assert.False(player.Desk.Hints.Contains(term));
    }

    [Fact]
    public void A_distant_thing_marks_the_point_that_reaches_it_and_is_in_view_on_arrival()
    {
        using var visit = Visit.To<Training>();
        var player = new DeskPlayer(visit);
        var aim = visit.Find<TeleportAim>();
        // The view on arrival already marks another point, so the looks below have to change the
        // mark.
        Assert.Equal("Training_Phone", aim.Marked?.Data.Name);

        // By bearing alone, the points at the bench are nearer to the view's centre.
        player.LookAt("box_small");
        Assert.Equal(("Training_Shelves", true), (aim.Marked?.Data.Name, aim.IsMarkedForTarget));

        // The view at the bench's point is directed at the bench, and the stool stands beside it on the floor.
        player.LookAt("stool");
        Assert.True(aim.IsMarkedForTarget);
        Tap(visit, player);
        // Puts a spot 0.4 above the stool's position into the head's space, where straight ahead
        // is the Z axis. Its angle to that axis says how far from the view's centre the stool is
        // seen.
        var seen = Headset.HeadCamera!.Transform.PointToLocal(Visit.FindObject("stool").Transform.Position + 0.4f * Vector3.UnitY);
        // Which point the tap leads to is left open; it just must not be the entrance.
        Assert.NotEqual("Training_Entrance", Here);
        Assert.InRange(Vectors.Angle(seen, Vector3.UnitZ), 0, 48);
    }

    /// <summary>The hall's own view is across the room, and the plinth stands beside it.</summary>
    [Fact]
    public void Furniture_for_which_a_point_was_marked_is_in_view_on_arrival()
    {
        using var visit = Visit.To<Annex>("Museum_Booth");
        var player = new DeskPlayer(visit);
        // Read before the teleport, since the same spot serves twice: to aim from the booth, and
        // to measure the view from the hall.
        var plinth = Visit.FindObject("capsule_place").Transform.Position;
        player.LookAt(plinth - 0.1f * Vector3.UnitY);
        var aim = visit.Find<TeleportAim>();
        // The flag is false here: the hall is marked, but the plinth does not count as a target,
        // as the small box in the training room does. The view on arrival must take it in all the
        // same.
        Assert.Equal(("Museum_Hall", false), (aim.Marked?.Data.Name, aim.IsMarkedForTarget));
        Tap(visit, player);
        Assert.Equal("Museum_Hall", Here);
        Assert.InRange(Vectors.Angle(Headset.HeadCamera!.Transform.PointToLocal(plinth), Vector3.UnitZ), 0, 48);
    }

    /// <summary>From the skeleton, the hall lies right behind that edge.</summary>
    [Fact]
    public void A_look_at_the_edge_of_the_display_case_means_the_case()
    {
        using var visit = Visit.To<Annex>("Museum_Dinosaur");
        visit.Find<VXTeleportPoint>("Museum_Case").SetPointAccessibility(VXTeleportPoint.Accessibility.Available);
        // Aims half a metre along Z from the middle, which is at the edge and not at the bulk of
        // the case.
        new DeskPlayer(visit).LookAt(Visit.FindObject("case_middle").Transform.Position + 0.5f * Vector3.UnitZ);
        Assert.Equal("Museum_Case", visit.Find<TeleportAim>().Marked?.Data.Name);
    }

    [Fact]
    public void Whoever_looks_at_the_display_case_from_near_goes_to_no_place_beside_it()
    {
        using var visit = Visit.To<Annex>("Museum_Case");
        // The player is set up but not told where to look, so it is the view on arrival that must
        // mark nothing.
        _ = new DeskPlayer(visit);
        Assert.Null(visit.Find<TeleportAim>().Marked);
    }

    [Fact]
    public void From_the_lobby_a_look_through_the_dinosaurs_gate_means_the_hall_before_it()
    {
        using var visit = Visit.To<Annex>("Museum_Lobby");
        // At its near side, since the hall's place is straight ahead.
        new DeskPlayer(visit).LookAt(Visit.FindObject("gate_dinosaurs").Transform.Position + new Vector3(0, 1.4f, -0.7f));
        Assert.Equal("Museum_Hall", visit.Find<TeleportAim>().Marked?.Data.Name);
    }

    /// <summary>The place at the glass dome is nearer to the view's centre, and looks at a side wall.</summary>
    [Fact]
    public void From_the_cabin_a_look_at_the_scanner_means_the_gate_and_one_at_the_buttons_the_place_before_the_doors()
    {
        using var walk = Walkthrough.StartIn<Hub>("AnnexGate_Elevator");
        walk.EnterCabin();
        var aim = walk.Visit.Find<TeleportAim>();
        // Both looks are made from the same spot in the cabin, so the difference in the mark comes
        // from the direction alone.
        walk.Player.LookAt("AnnexGate_DayScanner");
        Assert.Equal("AnnexGate_Gate", aim.Marked?.Data.Name);
        walk.Player.LookAt(Scenes.FindAll<ElevatorButton>()[0]._ButtonMoveParams.MovableParent!.Position);
        Assert.Equal("AnnexGate_Elevator", aim.Marked?.Data.Name);
    }

    [Fact]
    public void A_thing_that_lies_flat_on_a_far_counter_is_aimed_at_and_not_the_counter()
    {
        using var visit = HubVisit.At("Lobby_Music");
        new DeskPlayer(visit).LookAt("pencil");
        var aim = visit.Find<TeleportAim>();
        // The flag tells the pencil from the counter: the point would be the same for both, but
        // furniture leaves the flag false.
        Assert.Equal(("Lobby_Counter", true), (aim.Marked?.Data.Name, aim.IsMarkedForTarget));
    }

    /// <summary>
    /// Each case makes seven moves in one visit, because the view on arrival depends on whether the
    /// place has been visited before. A fresh visit per move would lose that.
    /// </summary>
    [Theory]
    [InlineData("Lobby_Elevator", "Lobby_Counter")]
    [InlineData("AnnexGate_Elevator", "AnnexGate_Gate")]
    [InlineData("Daycare_Elevator", "Daycare_Bell")]
    [InlineData("Museum_Lobby", "Museum_Hall")]
    [InlineData("DanceClub_Door", "DanceClub_Bar")]
    [InlineData("DanceClub_Door", "DanceClub_Floor")]
    public void A_place_turns_the_player_to_its_sight_at_first_and_later_has_it_in_the_picture(string entry, string beyond)
    {
        using var visit =
            entry.StartsWith("Museum", StringComparison.Ordinal) || entry.StartsWith("Dance", StringComparison.Ordinal)
                ? Visit.To<Annex>(entry)
                : HubVisit.At(entry);
        var (player, eyes) = (new DeskPlayer(visit), Headset.HeadCamera!.Transform);
        var cabin = visit.Find<Elevator>().TeleportPoint.Data.Name;
        // The dance floor is behind a rope.
        visit.Find<VXTeleportPoint>(beyond).SetPointAccessibility(VXTeleportPoint.Accessibility.Available);
        // Whoever comes back to the entry may be on the way to the elevator.
        foreach (
            var (place, maxDegreesFromSight) in (ReadOnlySpan<(string, float)>)
                [(beyond, 0), (entry, 180), (cabin, 0), (entry, 180), (beyond, 28), (entry, 180), (cabin, 0)]
        )
        {
            // Kept before the move, since the transform follows the head and would give the new
            // position afterwards.
            var start = eyes.Position;
            player.TeleportTo(place);
            var outlook = visit.Find<VXTeleportPoint>(place).Object.Get<Outlook>()!;
            // The sight is the Z axis turned by the outlook's yaw and then by the place's own
            // rotation, so it is a direction in the world.
            var sight = outlook.Transform.DirectionToWorld(Vector3.Transform(Vector3.UnitZ, Rotations.Euler(0, outlook.Yaw, 0)));
            var way = (eyes.Position - start) with { Y = 0 };
            // The limit caps the angle between the way travelled and the sight. If the way is 50
            // degrees off, a limit of 28 expects 28, and 0 expects the sight itself. If it is 10
            // off, 28 expects 10. An angle is at most 180, so that limit means a look straight on
            // along the way.
            Assert.Equal(Math.Min(Vectors.Angle(way, sight), maxDegreesFromSight), DegreesAside(sight), 3f);
            // Takes the signed difference from 0, so that a pitch just below a full turn compares
            // as a small negative one.
            Assert.Equal(outlook.Pitch, Scalars.DeltaAngle(0, eyes.Euler.X), 1f);
        }
    }

    [Fact]
    public void Whom_the_game_brings_to_a_place_looks_at_its_sight_also_if_they_know_it()
    {
        using var visit = HubVisit.AtCounter();
        var player = new DeskPlayer(visit);
        var view = Headset.HeadCamera!.Transform.Forward;
        player.TeleportTo("Lobby_Lounge");
        visit.Wait(1);
        // StandAt moves the player without the key. A return by the player's own teleport may keep
        // the direction of travel, but this one must restore the first view.
        visit.StandAt("Lobby_Counter");
        visit.Wait(1);
        Assert.Near(view, Headset.HeadCamera.Transform.Forward, 0.01f);
    }

    [Fact]
    public void A_thing_on_the_floor_is_well_in_the_picture_of_whoever_comes_back_for_it()
    {
        using var visit = HubVisit.AtCounter();
        var player = new DeskPlayer(visit);
        // Goes to the lounge and back first, so that it is a known place when the player returns
        // for the pencil and its sight no longer settles the view.
        player.TeleportTo("Lobby_Lounge");
        player.TeleportTo("Lobby_Counter");
        var thing = visit.Find<Item>("pencil");
        thing.Transform.Position = visit.Find<VXTeleportPoint>("Lobby_Lounge").Transform.Position + new Vector3(-0.3f, 0.05f, -0.5f);
        thing.Transform.MarkTeleport();
        visit.Wait(1);
        player.LookAt("pencil");
        Tap(visit, player);
        Assert.Equal("Lobby_Lounge", Here);
        // Allows at most 30 degrees from the centre of the picture, which is stricter than the 48
        // for things at places seen for the first time.
        Assert.InRange(DesktopInput.DegreesInPicture(Headset.HeadCamera!.Transform, thing.Transform.Position).Length(), 0, 30);
    }

    [Fact]
    public void A_pin_near_the_crosshair_is_marked_and_not_the_window_behind_it()
    {
        using var walk = OfficeEndingVisit.StartAt("Ice");
        walk.BeginStorm();
        var sideboard = walk.Visit.Find<VXTeleportPoint>("CEOOffice_Sideboard");
        walk.Player.Desk.Press(DesktopAction.Teleport);
        walk.Visit.Wait(1);
        // Aims 0.3 metres beside the pin, so the mark has to come from being near and not from a
        // direct hit.
        walk.Player.LookAt(TeleportTargeting.PinPosition(sideboard, sideboard.AimTrigger!) - 0.3f * Vector3.UnitX);
        walk.Picture("pins");
        Assert.Equal("CEOOffice_Sideboard", walk.Visit.Find<TeleportAim>().Marked?.Data.Name);
    }

    [Fact]
    public void The_cabin_is_linked_only_to_the_floor_at_which_it_stands()
    {
        using var visit = Visit.To<Hub>("Elevator");
        var elevator = visit.Find<Elevator>();
        elevator.MoveToNextFloor(1);
        visit.Wait(6);

        // The query runs when the assertion reads it, which is after the ride. The names are
        // sorted there, because the order of the points does not matter.
        var linked = VXTeleportManager.Points.Where(static point => point.IsLinkedToCurrentPoint()).Select(static point => point.Data.Name);
        Assert.Equal(["AnnexGate_Dome", "AnnexGate_Elevator", "AnnexGate_Gate", "AnnexGate_Settee"], linked.Order());
    }

    /// <summary>
    /// Counts the pins that exist in the scene at this moment, whether one is there for the mark or
    /// several for the held key.
    /// </summary>
    static int ShownMarkers() => Scenes.FindAll<SpriteRenderer>().Count(static sprite => sprite.Object.Name == "Pin");

    /// <summary>
    /// Both directions are laid flat first, so a look up or down does not count. The angle has no
    /// sign.
    /// </summary>
    static float DegreesAside(Vector3 direction) =>
        Vectors.Angle(direction with { Y = 0 }, Headset.HeadCamera!.Transform.Forward with { Y = 0 });

    /// <summary>
    /// Aims at a spot 100 metres from the eyes, so a small shift of the head hardly changes the
    /// direction. The angles do not add to the present view: yaw 0 and pitch 0 look along Z from
    /// anywhere.
    /// </summary>
    static void Face(DeskPlayer player, float yaw, float pitch) =>
        player.LookAt(Headset.HeadCamera!.Transform.Position + Vector3.Transform(100 * Vector3.UnitZ, Rotations.Euler(pitch, yaw, 0)));

    /// <summary>
    /// Press and release follow each other with no time between, which makes it a tap and not a
    /// hold. The wait covers the focus and the move, so callers can read the place at once.
    /// </summary>
    static void Tap(Visit visit, DeskPlayer player)
    {
        player.Desk.Press(DesktopAction.Teleport);
        player.Desk.Release(DesktopAction.Teleport);
        visit.Wait(0.9f);
    }
}
