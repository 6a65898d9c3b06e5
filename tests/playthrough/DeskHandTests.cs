/// <summary>What the hands at a desk do between the actions: keeping, letting go, staying out of the way.</summary>
public sealed class DeskHandTests : IDisposable
{
    /// <summary>
    /// Enter sets this and the player, so a test must call it, directly or through GripLever,
    /// before it touches either; until then both are null.
    /// </summary>
    Visit _visit = null!;
    DeskPlayer _player = null!;

    /// <summary>
    /// xUnit makes a new instance for every case, so this runs after each one. The errors are read
    /// after the visit has been disposed, so whatever it has recorded by then fails the case.
    /// </summary>
    public void Dispose()
    {
        _visit.Dispose();
        Assert.Empty(_visit.Errors);
    }

    /// <summary>
    /// The pause is a loss of focus for one second, followed by looking and scrolling with both
    /// hands full. The pair is compared in one tuple, so a failure shows what both hands held.
    /// </summary>
    [Fact]
    public void Both_hands_keep_their_things_through_a_pause_and_a_hop_towards_the_cabins_wall()
    {
        Enter<Hub>("Lobby_Counter");
        _player.Grab("mug");
        _player.Grab("book_3", DesktopAction.LeftHand);
        _player.Desk.HasFocus = false;
        _visit.Wait(1);
        _player.Desk.HasFocus = true;

        _player.LookAt(_visit.Find<Elevator>().TeleportPoint.Transform.Position + Vector3.UnitY);
        _player.Scroll(10);
        _player.TeleportTo(FloorBuilder.CabinPoint.Name);
        _visit.Wait(1);
        Assert.Equal(("mug", "book_3"), (DeskPlayer.HeldBy(), DeskPlayer.HeldBy(DesktopAction.LeftHand)));

        Assert.True(_player.Desk.Hints.Contains("Desk_ThrowLeft"));
        // Both hands are still full, so the yes is expected to bring up the hint about an empty
        // hand. Had a hand lost its thing on the way, this last check would mean nothing, hence
        // the comparison before it.
        _player.Answer(yes: true);
        Assert.True(_player.Desk.Hints.Contains("Desk_NeedEmptyHand"));
    }

    /// <summary>Between the feet, and at the height of the pack's waistband, as after a step into a table.</summary>
    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(0, 0.9f, 0.2f)]
    [InlineData(-0.15f, 0.9f, 0.1f)]
    public void A_thing_inside_the_players_own_body_can_be_taken(float x, float y, float z)
    {
        Enter<Workshop>("Workshop_Centre");
        // The head's position is dropped to floor height before the offset is added, so x and z
        // count from the middle of the body and y from the floor: (0, 0.9, 0.2) is waist height,
        // 20 cm from the head's axis.
        var place = Headset.HeadCamera!.Transform.Position with { Y = 0 } + new Vector3(x, y, z);
        Playroom.Box("Board", place - new Vector3(0, 0.02f, 0), new Vector3(0.15f, 0.04f, 0.15f));
        // The new name lets the player and HeldBy find this very block. The board's centre lies
        // 0.02 below the place and the board is 0.04 thick, so its top is level with the place:
        // for y = 0.9 it reaches from 0.86 to 0.9.
        var block = Playthings.Create("block_1");
        (block.Name, block.Transform.Position) = ("Lost block", place);
        _visit.Wait(0.5f);
        _player.Click("Lost block");
        _visit.Until(static () => DeskPlayer.HeldBy() == "Lost block", seconds: 2);
    }

    /// <summary>
    /// The sign in the last column mirrors the left hand onto the right, so that one range of
    /// sideways positions serves both rows.
    /// </summary>
    [Theory]
    [InlineData("mug", DesktopAction.RightHand, 1)]
    [InlineData("stapler", DesktopAction.LeftHand, -1)]
    public void Taking_moves_no_view_and_what_is_carried_sits_low_at_the_side(string name, DesktopAction hand, int side)
    {
        Enter<Hub>("Lobby_Counter");
        _player.LookAt(name);
        // The head is recorded after the player has aimed and before the button goes down, so the
        // exact comparison further on covers the whole reach and not the aiming.
        var head = Headset.Head;
        _player.Desk.Press(hand);
        _player.Desk.Release(hand);
        _visit.Until(() => DeskPlayer.HeldBy(hand) == name, seconds: 0.8f);
        Assert.Equal(head, Headset.Head);

        _visit.Wait(1);
        // In the camera's space x / z and y / z are tangents of the viewing angles, so the
        // distance drops out. 0.3 to 0.95 means about 17 to 44 degrees to the side, and -0.6 to
        // -0.1 about 31 to 6 degrees below the middle of the view.
        var inView = Headset.HeadCamera!.Transform.PointToLocal(Visit.FindObject(name).GetInChildren<Collider>()!.Bounds.Centre);
        Assert.InRange(side * inView.X / inView.Z, 0.3f, 0.95f);
        Assert.InRange(inView.Y / inView.Z, -0.6f, -0.1f);
    }

    [Fact]
    public void A_full_hand_loses_nothing_to_a_click_on_a_far_table_or_on_a_button()
    {
        Enter<Hub>("Lobby_Elevator");
        // The place has to be read before the mug is taken, because afterwards the mug's transform
        // moves with the hand. From this spot the mug can be taken, yet its old place is too far
        // away to put it back.
        var place = Visit.FindObject("mug").Transform.Position;
        _player.Grab("mug");
        _player.Click(place);
        Assert.True(_player.Desk.Hints.Contains("Desk_TooFarToPut"));

        _player.TeleportTo(FloorBuilder.CabinPoint.Name);
        // The cabin's wall is in reach, but nothing would stay there.
        _player.LookAt(_visit.Find<Elevator>().Transform.PointToWorld(new Vector3(0, 1.3f, -1.5f)));
        Assert.True(_player.Desk.Hints.Contains("Desk_Drop") && !_player.Desk.Hints.Contains("Desk_Put"));

        // The click aims at the label of the button for floor 1. Waiting for the elevator to stand
        // still on that floor proves that the press got through although the mug was in the hand.
        _player.Click(Scenes.FindAll<ElevatorButton>().Find(static button => button._FloorData.FloorNumber == 1)!._NumberLabel.Transform.Position);
        _visit.Until(() => _visit.Find<Elevator>() is { IsMoving: false, CurrentFloor.Data.FloorNumber: 1 }, seconds: 9);
        Assert.Equal("mug", DeskPlayer.HeldBy());
    }

    [Fact]
    public void A_hat_stays_in_the_hand_until_its_hook_is_in_reach()
    {
        Enter<Hub>("Lobby_Music");
        _player.Take("party_hat");
        // One second backwards brings the hook out of reach. The same second forwards, further
        // down, undoes it, so that the same hook then accepts the hat.
        _player.Step(DesktopAction.Back, seconds: 1);
        _player.LookAt("Lobby_Hook_party_hat");
        Assert.True(_player.Desk.Hints.Contains("Desk_StepCloser") && !_player.Desk.Hints.Contains("Desk_Drop"));
        // An attempt to put the hat away from here must change nothing, and the check of the hand
        // after it shows that it was not dropped instead.
        _player.Put();
        Assert.Equal("party_hat", DeskPlayer.HeldBy());

        _player.Step(DesktopAction.Forward, seconds: 1);
        _player.PutOn("Lobby_Hook_party_hat");
        Assert.True(Visit.FindObject("party_hat").Get<AttachableItem>()!.IsAttached);
    }

    [Theory]
    [InlineData("Lobby_Counter", "duck")]
    [InlineData("Lobby_Elevator", "ball")]
    public void A_light_thing_is_neither_pushed_away_by_the_hand_nor_lost_in_flight(string place, string name)
    {
        Enter<Hub>(place);
        // The aim is set off the middle on purpose, so that the hand meets the light thing off
        // centre, where a push would send it away.
        _player.AimError = new Vector2(1.5f, 1);
        _player.Grab(name, DesktopAction.LeftHand);
        // The half second is there to catch a thing that counts as held at first and is lost
        // shortly afterwards.
        _visit.Wait(0.5f);
        Assert.Equal(name, DeskPlayer.HeldBy(DesktopAction.LeftHand));
    }

    [Fact]
    public void The_eyes_sink_for_a_thing_on_the_floor_and_stay_on_it()
    {
        Enter<Workshop>("Workshop_Centre");
        var eyes = Headset.HeadCamera!.Transform;
        // The spot lies on the floor, 0.7 m from the point below the eyes. From a height of 1.3 m
        // it is seen about 62 degrees below the horizontal.
        var spot = eyes.Position with { Y = 0 } + new Vector3(0, 0, 0.7f);
        _player.Hold(spot);
        _visit.Wait(1);
        Assert.InRange(eyes.Position.Y, 1.2f, 1.4f);
        // The direction is worked out again from where the eyes are now. As they sink, the angle
        // to the spot changes, so the view must have been corrected along the way to stay within
        // one degree.
        Assert.InRange(Vectors.Angle(eyes.Forward, spot - eyes.Position), 0, 1);
    }

    [Fact]
    public void The_cabins_lever_is_worked_as_a_handle()
    {
        Enter<Hub>("Elevator");
        var elevator = _visit.Find<Elevator>();
        var help = elevator.Object.Part("lever_place").GetInChildren<AnchoredLever>()!;
        _player.LookAtKnob(help.Object);
        _player.Hold();
        // From here on the mouse belongs to the lever: the same movement must leave the head
        // exactly where it is and shift the lever by more than 5 in either direction.
        var head = Headset.Head;
        _player.MoveMouse(0, 50);
        Assert.Equal(head, Headset.Head);
        Assert.True(MathF.Abs(help.CurrentMovementAmount) > 5, $"The lever is at {help.CurrentMovementAmount}");
        // A held lever is a handle and not a thing that can be carried off, so no throw may be
        // offered.
        Assert.False(_player.Desk.Hints.Contains("Desk_Throw"));
        _player.Release();
    }

    [Theory]
    [InlineData("Hive_Panel", "Hive_LateralLever", "Hive_VerticalLever")]
    [InlineData("SpaceStation_Tractor", "aim_lever", "pull_push_handle")]
    public void Of_two_levers_side_by_side_the_one_that_is_looked_at_glows(string place, string left, string right)
    {
        Enter<Dozewell>(place);
        // The aim is off by the same amount for both levers, so picking the right neighbour has to
        // work without a perfect aim.
        _player.AimError = new Vector2(1, 1);
        foreach (var hand in (DesktopAction[])[DesktopAction.RightHand, DesktopAction.LeftHand])
        {
            foreach (var lever in (string[])[left, right])
            {
                // The hand that was last used is the one that waits.
                _player.Click(lever, hand);
                // The click takes the lever and lets it go again. The second gives the hand time
                // to settle before the test asks what it hovers over.
                _visit.Wait(1);
                Assert.Equal(lever, AvatarHands.On(hand == DesktopAction.RightHand)!.Hovered?.Name);
            }
        }
    }

    /// <summary>
    /// Both rows pull the lever 300 down to its stop and then move 320 back up. Without a movement
    /// aside the way back picks the lever up again and it leaves the stop; after 200 to the side it
    /// stays there. In both rows it is still held.
    /// </summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(200, true)]
    public void A_lever_at_its_stop_is_taken_up_again_by_looking_straight_back(float lookAside, bool staysAtStop)
    {
        var lever = GripLever();
        _player.MoveMouse(0, 300);
        Assert.True(lever.NormalizedCurrentMovementAmount < 0.03f);

        _player.MoveMouse(lookAside, 0);
        _player.MoveMouse(0, -320);
        Assert.Equal(("lift_control", staysAtStop), (DeskPlayer.HeldBy(), lever.NormalizedCurrentMovementAmount < 0.03f));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_hand_whose_handle_is_locked_or_taken_away_comes_back_and_frees_the_mouse(bool isLocked)
    {
        // GripLever leaves the lever in the hand, and this test never lets go of it. So the empty
        // hand and the raised trigger checked below must come from the lock or the forced
        // deselection.
        var lever = GripLever();
        if (isLocked)
            lever.SetCanMove(false);
        else
            lever.GetInteractor()!.ForceDeselect();

        _visit.Wait(0.6f);
        var head = Headset.Head.Rotation;
        _player.MoveMouse(300, 0);
        Assert.Null(DeskPlayer.HeldBy());
        Assert.False(Headset.Right.IsDown(HandButtons.Trigger));
        // The mouse turns the head by 0.1 degrees a unit, so 300 units give 30 degrees if the head
        // has the whole movement back.
        Assert.Equal(30, Rotations.Angle(head, Headset.Head.Rotation), 1f);
    }

    [Fact]
    public void A_crank_that_is_unlocked_in_the_hand_is_let_go()
    {
        Enter<Workshop>("Gym_Handles");
        var crank = _visit.Find<AnchoredLever>("crank_control");
        // The lock is set before the grip, and the crank can be taken all the same. It is the
        // unlocking, followed by one notch of the wheel, that makes the hand let go.
        crank.SetCanMove(false);
        _player.LookAtKnob(crank.Object);
        _player.Hold();
        Assert.Equal("crank_control", DeskPlayer.HeldBy());

        crank.SetCanMove(true);
        _player.Desk.ScrollWheel(1);
        _visit.Wait(0.3f);
        Assert.Null(DeskPlayer.HeldBy());
    }

    [Fact]
    public void The_use_key_does_not_make_the_other_hand_drop_what_it_is_just_taking()
    {
        Enter<Workshop>("Gym_Things");
        _player.Grab("spray_can");
        _player.LookAt("jam_jar");
        _player.Desk.Press(DesktopAction.LeftHand);
        _player.Desk.Release(DesktopAction.LeftHand);
        // A trigger pressed past the half shows that the left hand is in the middle of taking the
        // jar. The use key has to come at this moment; later on the jar would already be held and
        // the case would not be met.
        _visit.Until(() => Headset.Left.Trigger > 0.5f, seconds: 1);
        _player.Use();
        Assert.Equal(("spray_can", "jam_jar"), (DeskPlayer.HeldBy(), DeskPlayer.HeldBy(DesktopAction.LeftHand)));
    }

    [Fact]
    public void The_desk_leaves_no_garbage_while_it_carries_and_aims()
    {
        Enter<Workshop>("Workshop_Sink");
        _player.Grab("bulb");
        _player.LookAt("LampPost");
        // The source is fetched and the lambda created before the measuring begins, so their own
        // memory does not count. The result covers the polling itself, with a thing in the hand
        // and the lamp post in view.
        IHeadsetSource desk = Headset.Source!;
        var state = DeviceState.Standing;
        Assert.Equal(0, Garbage.Of(() => desk.Poll(ref state)));
    }

    /// <summary>
    /// Returns with the lever still in the hand, so callers can move the mouse at once and must not
    /// take hold of it again.
    /// </summary>
    AnchoredLever GripLever()
    {
        Enter<Workshop>("Gym_Handles");
        _player.Hold("lift_control");
        return _visit.Find<AnchoredLever>("lift_control");
    }

    /// <summary>
    /// The hub has its own way in through HubVisit, and other scenes go through Visit.To. The visit
    /// comes first because the player is built on it.
    /// </summary>
    void Enter<T>(string place) where T : SceneBuilder
    {
        _visit = typeof(T) == typeof(Hub) ? HubVisit.At(place) : Visit.To<T>(place);
        _player = new DeskPlayer(_visit);
    }
}
