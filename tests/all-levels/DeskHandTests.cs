/// <summary>What the hands at a desk do between the actions: keeping, letting go, staying out of the way.</summary>
public sealed class DeskHandTests : DeskVisit
{
    /// <summary>
    /// Losing the focus must not open a hand that carries a thing. Both hands are checked only
    /// after the pause, the scrolling and the hop, so a loss at any of these steps shows.
    /// </summary>
    [Fact]
    public void Both_hands_keep_their_things_through_a_pause_and_a_hop_towards_the_cabins_wall()
    {
        Enter<Hub>("Lobby_Counter");
        Player.Grab("mug");
        Player.Grab("book_3", DesktopAction.LeftHand);
        Player.Desk.HasFocus = false;
        Visit.Wait(1);
        Player.Desk.HasFocus = true;

        Player.LookAt(Visit.Find<Elevator>().TeleportPoint.Transform.Position + Vector3.UnitY);
        Player.Scroll(10);
        Player.TeleportTo(FloorBuilder.CabinPoint.Name);
        Visit.Wait(1);
        Assert.Equal(("mug", "book_3"), (DeskPlayer.HeldBy(), DeskPlayer.HeldBy(DesktopAction.LeftHand)));

        // With both hands full a throw is on offer, but an answer needs a free hand, so saying yes
        // only brings up the hint about that.
        Assert.True(Player.Desk.Hints.Contains("Desk_ThrowLeft"));
        Player.Answer(yes: true);
        Assert.True(Player.Desk.Hints.Contains("Desk_NeedEmptyHand"));
    }

    /// <summary>
    /// The flag tells whether the mouse button comes up before the focus goes. Either way the click
    /// is under way when the menu opens, and must be forgotten instead of being carried out later.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_was_clicked_right_before_the_menu_opened_is_not_done_after_it(bool isButtonUp)
    {
        Enter<Hub>("Lobby_Counter");
        Player.LookAt("bell");
        Pause();
        Assert.DoesNotContain("Bell_Desk", Visit.PlayedSounds);

        Player.Grab("mug");
        Player.LookAt(new Vector3(0.05f, 1.075f, -1.17f));
        // Makes sure that a click here would put the mug down. Without this, a mug still in the
        // hand would prove nothing about the pause.
        Assert.True(Player.Desk.Hints.Contains("Desk_Put"));
        Pause();
        Assert.Equal("mug", DeskPlayer.HeldBy());

        // The focus goes 0.08 seconds after the press, 0.05 before the possible release and 0.03
        // after it, which is too early for the hand to have finished. The last second gives a
        // click that was wrongly kept the time to show.
        void Pause()
        {
            Player.Desk.Press(DesktopAction.RightHand);
            Visit.Wait(0.05f);
            if (isButtonUp)
                Player.Desk.Release(DesktopAction.RightHand);

            Visit.Wait(0.03f);
            Player.Desk.HasFocus = false;
            Visit.Wait(0.5f);
            Player.Desk.HasFocus = true;
            Visit.Wait(1);
        }
    }

    /// <summary>
    /// Unlike a carried thing, a handle is not kept through a loss of focus. The dial is first
    /// checked to be held, so that the null at the end can only mean that it was let go.
    /// </summary>
    [Fact]
    public void A_hand_lets_go_of_a_handle_if_the_window_is_left()
    {
        Enter<Dozewell>("LivingRoom_Set");
        Player.LookAtKnob(Visit.FindObject(LivingRoom.DIAL));
        Player.Hold();
        Assert.Equal(LivingRoom.DIAL, AvatarHands.On(isRight: true)!.Held?.Name);
        Player.Desk.HasFocus = false;
        Visit.Wait(0.5f);
        Player.Desk.HasFocus = true;
        Visit.Wait(1);
        Assert.Null(AvatarHands.On(isRight: true)!.Held);
    }

    /// <summary>
    /// Four seconds of waiting must not clear the hint, but a mouse movement or a key must. Each of
    /// these clears it, so the refusal is brought about a second time before the key is tried.
    /// </summary>
    [Fact]
    public void A_refusal_stands_until_the_player_looks_elsewhere_or_presses_another_key()
    {
        Enter<Hub>("Lobby_Elevator");
        Player.Grab("mug");
        Refuse();
        Visit.Wait(4);
        Assert.True(IsRefused());
        Player.MoveMouse(120, 0);
        Assert.False(IsRefused());

        Refuse();
        Player.Tap(DesktopAction.Forward);
        Assert.False(IsRefused());

        // Tries to put the mug down at the bell, which is out of reach from the elevator. It
        // checks the hint itself, so each part of the test starts from a refusal that is known to
        // stand.
        void Refuse()
        {
            Player.LookAt("bell");
            Player.Put();
            Assert.True(IsRefused());
        }

        bool IsRefused() => Player.Desk.Hints.Contains("Desk_OutOfReach");
    }

    /// <summary>
    /// The prompt is shown as it was built while one hand is free. With both hands full it stays in
    /// the list, but marked with LacksHand, so the expected hint is a copy that differs in this
    /// alone.
    /// </summary>
    [Fact]
    public void A_question_asks_no_full_hands_for_a_thumb()
    {
        Enter<Hub>("Lobby_Counter");
        var question = KeyHint.Tap(DesktopAction.ThumbsUp, "Prompt_Yes");
        new SceneObject("Question").Add(new KeyPrompt(question));
        Player.Grab("mug");
        Assert.Contains(question, Player.Desk.Hints.All.ToArray());
        Player.Grab("book_3", DesktopAction.LeftHand);
        Assert.Contains(question with { LacksHand = true }, Player.Desk.Hints.All.ToArray());
    }

    /// <summary>
    /// The mug is in the hand that clicks by default, so the other one has to do the pulling. The
    /// operator's line is the sign that the lever went all the way, and the mug must not have been
    /// lost over it.
    /// </summary>
    [Fact]
    public void A_click_with_a_full_hand_has_the_empty_one_pull_a_lever()
    {
        Enter<Hub>("Lobby_Counter");
        Player.Grab("mug");
        Player.TeleportTo(FloorBuilder.CabinPoint.Name);
        Player.LookAt(Visit.FindObject("lever_place").GetInChildren<SphereCollider>()!.Bounds.Centre);
        Assert.True(Player.Desk.Hints.Contains("Desk_Pull"));
        Player.Click();
        Visit.Until(static () => Visit.IsSaid("Operator_Hint_Intro_01"), seconds: 8);
        Assert.Equal("mug", DeskPlayer.HeldBy());
    }

    /// <summary>
    /// Fifteen taps come faster than the hand can follow. They must not queue up and be worked off
    /// later.
    /// </summary>
    [Fact]
    public void A_button_that_is_hammered_is_not_pushed_on_afterwards()
    {
        Enter<Annex>("Museum_Dinosaur");
        var pushes = 0;
        Visit.Find<PushButton>("sky_button").OnActivate.Subscribe(() => pushes++);
        Player.LookAt("sky_button");
        for (var i = 0; i < 15; i++)
        {
            Player.Tap(DesktopAction.RightHand);
            Visit.Wait(0.05f);
        }

        // Leaves time for a push that is still under way. After it the count must be above zero,
        // or the test would pass on a dead button, and must then stand still for three seconds.
        Visit.Wait(0.7f);
        Assert.NotEqual(0, pushes);
        var last = pushes;
        Visit.Wait(3);
        Assert.Equal(last, pushes);
    }

    /// <summary>
    /// Using the bag brings something out of it into the other hand. The throw has to send that
    /// away and keep the bag, whichever hand it is in, hence the two mirrored cases.
    /// </summary>
    [Theory]
    [InlineData(DesktopAction.RightHand, DesktopAction.LeftHand)]
    [InlineData(DesktopAction.LeftHand, DesktopAction.RightHand)]
    public void With_both_hands_full_a_throw_means_what_was_just_taken_out_of_the_bag(DesktopAction hand, DesktopAction other)
    {
        Enter<Workshop>("Gym_Things");
        Player.Take("chip_bag", hand);
        Player.Use();
        Assert.NotNull(DeskPlayer.HeldBy(other));
        Player.Press(DesktopAction.Throw, thenWait: 1);
        Assert.Equal(("chip_bag", null), (DeskPlayer.HeldBy(hand), DeskPlayer.HeldBy(other)));
    }

    /// <summary>
    /// Neither hand is free, so the one that is clicked pushes with its thing still in it. The ride
    /// to floor 1 proves the push, and both things must still be held at its end.
    /// </summary>
    [Theory]
    [InlineData(DesktopAction.RightHand)]
    [InlineData(DesktopAction.LeftHand)]
    public void With_both_hands_full_a_click_pushes_the_button_with_what_the_hand_carries(DesktopAction hand)
    {
        Enter<Hub>("Lobby_Counter");
        Player.Grab("mug");
        Player.Grab("book_3", DesktopAction.LeftHand);
        Player.TeleportTo(FloorBuilder.CabinPoint.Name);
        // In the middle of its neighbours.
        Player.LookAt(
            Scenes.FindAll<ElevatorButton>().Find(static button => button._FloorData.FloorNumber == 1)!._NumberLabel.Transform.Position
        );
        Assert.True(Player.Desk.Hints.Contains("Desk_Push"));
        Player.Click(hand);
        Visit.Until(() => Visit.Find<Elevator>() is { IsMoving: false, CurrentFloor.Data.FloorNumber: 1 }, seconds: 9);
        Assert.Equal(("mug", "book_3"), (DeskPlayer.HeldBy(), DeskPlayer.HeldBy(DesktopAction.LeftHand)));
    }

    /// <summary>Between the feet, and at the height of the pack's waistband, as after a step into a table.</summary>
    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(0, 0.9f, 0.2f)]
    [InlineData(-0.15f, 0.9f, 0.1f)]
    public void A_thing_inside_the_players_own_body_can_be_taken(float x, float y, float z)
    {
        Enter<Workshop>("Workshop_Centre");
        // The point on the floor straight below the eyes, moved by the offsets of the case. The
        // block is put there, inside the space that the body takes up.
        var place = Headset.HeadCamera!.Transform.Position with { Y = 0 } + new Vector3(x, y, z);
        // A support for the block, lowered by half its thickness of 0.04 so that its top is level
        // with the place. For a height of 0.9 its centre is at 0.88 and its top at 0.9.
        Playroom.Box("Board", place - new Vector3(0, 0.02f, 0), new Vector3(0.15f, 0.04f, 0.15f));
        // The block gets a name of its own, by which the click and the check below find this one.
        var block = Playthings.Create("block_1");
        (block.Name, block.Transform.Position) = ("Lost block", place);
        Visit.Wait(0.5f);
        Player.Click("Lost block");
        Visit.Until(static () => DeskPlayer.HeldBy() == "Lost block", seconds: 2);
    }

    /// <summary>
    /// The side is 1 for the right hand and -1 for the left. Multiplying by it mirrors the left
    /// hand's position, so one range serves both.
    /// </summary>
    [Theory]
    [InlineData("mug", DesktopAction.RightHand, 1)]
    [InlineData("stapler", DesktopAction.LeftHand, -1)]
    public void Taking_moves_no_view_and_what_is_carried_sits_low_at_the_side(string name, DesktopAction hand, int side)
    {
        Enter<Hub>("Lobby_Counter");
        Player.LookAt(name);
        var head = Headset.Head;
        Player.Desk.Press(hand);
        Player.Desk.Release(hand);
        Visit.Until(() => DeskPlayer.HeldBy(hand) == name, seconds: 0.8f);
        // Compared at the moment the thing is in the hand. Aiming was done before the head was
        // recorded, so any difference would come from the taking.
        Assert.Equal(head, Headset.Head);

        Visit.Wait(1);
        var inView = Headset.HeadCamera!.Transform.PointToLocal(Visit.FindObject(name).GetInChildren<Collider>()!.Bounds.Centre);
        // Dividing by the depth gives the tangent of the angle from the middle of the view. The
        // thing must be about 17 to 44 degrees to the side and, in the next line, 6 to 31 degrees
        // down.
        Assert.InRange(side * inView.X / inView.Z, 0.3f, 0.95f);
        Assert.InRange(inView.Y / inView.Z, -0.6f, -0.1f);
    }

    [Theory]
    [InlineData("Swamp_Pier", "worm_tin", "worm")]
    [InlineData("Swamp_Porch", "seed_bag", "sunflower_seed")]
    public void A_click_narrowly_beside_a_small_vessel_takes_what_is_in_it(string place, string vessel, string thing)
    {
        const float MISS = 0.015f; // metres
        Enter<Dozewell>(place);
        var bounds = Renderer.BoundsOf(Visit.FindObject(vessel));
        // Aims below the vessel, by half its height and the miss, measured along the head's own up
        // axis. For a vessel 0.10 metres high that is 0.065 below its centre, just outside its
        // edge.
        Player.LookAt(bounds.Centre - (bounds.Size.Y / 2 + MISS) * Headset.HeadCamera!.Transform.Up);
        Player.Click();
        // Only the beginning of the name is compared, so a longer name will do too. An empty hand
        // gives null, which counts as not yet.
        Visit.Until(() => DeskPlayer.HeldBy()?.StartsWith(thing) is true, seconds: 2);
    }

    /// <summary>
    /// The obstacle is put exactly where the held book was, so that the hand finds its usual place
    /// taken when the player turns back.
    /// </summary>
    [Fact]
    public void What_stands_in_a_full_hands_way_does_not_push_its_thing_into_the_face()
    {
        Enter<Hub>("Lobby_Counter");
        Player.Grab("book_3", DesktopAction.LeftHand);
        Visit.Wait(1);
        var (view, book) = (Headset.HeadCamera!.Transform, Visit.FindObject("book_3").GetInChildren<Collider>()!);
        var (ahead, place) = (view.PointToWorld(3 * Vector3.UnitZ), book.Bounds.Centre);
        // Turns to a point three metres behind, at eye level, to get the book out of the way
        // first. Otherwise the box would appear around the book instead of standing in its path.
        Player.LookAt(view.PointToWorld(-3 * Vector3.UnitZ) with { Y = view.Position.Y });
        Visit.Wait(1);
        Playroom.Box("Obstacle", place, new Vector3(0.3f));
        Player.LookAt(ahead);
        Visit.Wait(1.5f);
        Assert.Equal("book_3", DeskPlayer.HeldBy(DesktopAction.LeftHand));
        // The book has to give way without being dropped, yet come no nearer to the eyes than 0.45
        // metres and stay within one.
        Assert.InRange(Vector3.Distance(view.Position, book.Bounds.Centre), 0.45f, 1);
    }

    /// <param name="aim">Mouse counts below the knob.</param>
    [Theory]
    [InlineData("DanceClub_Bar", "pipe_cap", 0, -250)]
    [InlineData("Elevator", "chute_door", 40, -250)] // at the lid's top
    [InlineData("Elevator", "chute_door", 0, -400)] // at the bowl
    public void A_full_hand_drops_nothing_while_the_other_holds_a_lid_open(string place, string lid, float aim, float pull)
    {
        Enter<Annex>(place);
        Player.Receive("matchbox");
        Player.LookAtKnob(Visit.FindObject(lid));
        Player.MoveMouse(0, aim);
        Player.Hold(DesktopAction.LeftHand);
        Player.MoveMouse(0, pull);
        // Clicks with the hand that has the matchbox while the left one still holds the lid. The
        // click must be refused with a hint, and both hands must keep what they have.
        Player.Click();
        Visit.Wait(0.8f);
        Assert.Equal(("matchbox", lid), (DeskPlayer.HeldBy(), DeskPlayer.HeldBy(DesktopAction.LeftHand)));
        Assert.True(Player.Desk.Hints.Contains("Desk_DoesNotFit"));
    }

    [Fact]
    public void A_full_hand_loses_nothing_to_a_click_on_a_far_table_or_on_a_button()
    {
        Enter<Hub>("Lobby_Elevator");
        // Read before the mug is taken, since it would move with the hand. Later the click goes to
        // this spot, where the mug used to lie and which is now too far for putting it down.
        var place = Visit.FindObject("mug").Transform.Position;
        Player.Grab("mug");
        Player.Click(place);
        Assert.True(Player.Desk.Hints.Contains("Desk_TooFarToPut"));

        Player.TeleportTo(FloorBuilder.CabinPoint.Name);
        // The cabin's wall is in reach, but nothing would stay there.
        Player.LookAt(Visit.Find<Elevator>().Transform.PointToWorld(new Vector3(0, 1.3f, -1.5f)));
        Assert.True(Player.Desk.Hints.Contains("Desk_Drop") && !Player.Desk.Hints.Contains("Desk_Put"));

        var button = Scenes
            .FindAll<ElevatorButton>()
            .Find(static button => button._FloorData.FloorNumber == 1)!
            ._NumberLabel.Transform.Position;
        Player.LookAt(button);
        // The hint has to name the left hand, because the other one carries the mug. The click
        // below then uses the default button, and the mug must survive that as well.
        Assert.Contains(KeyHint.Tap(DesktopAction.LeftHand, "Desk_Push"), Player.Desk.Hints.All.ToArray());

        Player.Click(button);
        Visit.Until(() => Visit.Find<Elevator>() is { IsMoving: false, CurrentFloor.Data.FloorNumber: 1 }, seconds: 9);
        Assert.Equal("mug", DeskPlayer.HeldBy());
    }

    /// <summary>
    /// For each kind of target the hint must not offer a drop, and the click must end in a refusal.
    /// A player who misjudges the distance keeps the thing.
    /// </summary>
    [Theory]
    [InlineData("Lobby_Elevator", "mug", "bell")] // a button
    [InlineData("Lobby_Elevator", "mug", "lever_big_arm")] // a handle
    [InlineData("Lobby_Elevator", "mug", "party_hat")] // a loose thing
    public void A_full_hand_loses_nothing_to_a_click_on_what_is_out_of_reach(string place, string thing, string target)
    {
        Enter<Hub>(place);
        Player.Grab(thing);
        Player.LookAt(target);
        Assert.False(Player.Desk.Hints.Contains("Desk_Drop"));
        Player.Put();
        Assert.Equal(thing, DeskPlayer.HeldBy());
        Assert.True(Player.Desk.Hints.Contains("Desk_OutOfReach"));
    }

    /// <summary>
    /// Someone who clicks twice in a hurry may hit empty space with the second click, which must
    /// not be read as a wish to drop.
    /// </summary>
    [Fact]
    public void A_second_click_at_what_has_just_moved_away_drops_nothing()
    {
        Enter<Hub>("Lobby_Elevator");
        Player.Grab("mug");
        Player.LookAt("lever_big_arm");
        Player.Tap(DesktopAction.RightHand);
        Visit.Wait(0.3f);
        // The lever vanishes 0.3 seconds after the first click, and the second one follows 0.1
        // later. A third, a second after that, is meant as it is and does drop the mug, which
        // shows that dropping is only held back for a moment.
        Visit.FindObject("lever_big_arm").ActiveSelf = false;
        Visit.Wait(0.1f);
        Player.Press(DesktopAction.RightHand, thenWait: 1);
        Assert.Equal("mug", DeskPlayer.HeldBy());
        Player.Press(DesktopAction.RightHand, thenWait: 1);
        Assert.Null(DeskPlayer.HeldBy());
    }

    /// <summary>
    /// The hand that is full cannot take the bone, but the left one can from where the player
    /// stands. The hints must offer that and not ask for a step.
    /// </summary>
    [Fact]
    public void Nobody_is_told_to_step_closer_to_what_the_free_hand_gets_from_here()
    {
        Enter<Annex>("Museum_Case");
        Player.Receive(AnnexItems.Canister.Name);
        Player.LookAt("left_bone");
        Assert.False(Player.Desk.Hints.Contains("Desk_StepCloser"));
        Assert.Contains(KeyHint.Tap(DesktopAction.LeftHand, "Desk_Fetch"), Player.Desk.Hints.All.ToArray());
    }

    [Fact]
    public void Only_a_click_is_taken_for_a_try_and_no_hand_that_waits_to_fetch_something()
    {
        Enter<Hub>("Lobby_Elevator");
        var tries = 0;
        // Counts how often a hand reaches for the mug. A second of merely looking at it, with the
        // hand ready to fetch, must leave the count at zero, and one click must raise it to
        // exactly one.
        ReachWatcher.Place("Mug tried", Visit.FindObject("mug").Transform, size: 0.1f).Call(() => tries++);
        Player.LookAt("mug");
        Visit.Wait(1);
        Assert.True(Player.Desk.Hints.Contains("Desk_Fetch"));
        Assert.Equal(0, tries);
        Player.Click();
        Assert.Equal(1, tries);
    }

    /// <summary>In each tick on the way there, somebody else begins to watch the hand.</summary>
    [Fact]
    public void A_hand_that_has_just_given_something_away_tries_nothing()
    {
        Enter<Hub>("Lobby_Music");
        Player.Take("party_hat");
        Player.LookAt("Lobby_Hook_party_hat");
        var (tries, emptyTries) = (0, 0);
        // Set before the hat is put on its hook, so that it runs in the ticks of that movement.
        // New watchers are added as long as the hat is held, so the last of them begins right
        // before the hand becomes empty.
        Visit.Ticked = () =>
        {
            if (DeskPlayer.HeldBy() is not null)
                ReachWatcher.Place("Tried", Visit.FindObject("Lobby_Hook_party_hat").Transform, size: 0.2f).Call(Count);
        };
        Player.Put();
        // At least one watcher must have been called, or the test would show nothing. None may
        // have been called with an empty hand.
        Assert.Equal((true, 0), (tries > 0, emptyTries));

        void Count(Item? item) => (tries, emptyTries) = (tries + 1, emptyTries + (item is null ? 1 : 0));
    }

    [Fact]
    public void What_is_dropped_lies_clear_of_the_players_own_body()
    {
        Enter<Hub>("Lobby_Counter");
        Player.Take("mug");
        // Turns the player away from the counter, so that the mug falls to the floor. At the ten
        // counts per degree that another test here measures, this is about 150 degrees.
        Player.MoveMouse(1500, 0);
        Player.Put();
        Visit.Wait(1);
        var fromEyes = Visit.FindObject("mug").Transform.Position - Headset.HeadCamera!.Transform.Position;
        // The mug must be on the floor, a little more than one and a half metres below the eyes.
        // Its distance is then taken without the height, so that only the clearance from the body
        // counts.
        Assert.InRange(fromEyes.Y, -1.65f, -1.5f);
        Assert.InRange((fromEyes with { Y = 0 }).Length(), 0.75f, 1.1f);
    }

    [Fact]
    public void A_worn_hats_brim_soon_leaves_the_view()
    {
        Enter<Hub>("Lobby_Music");
        Player.Take("party_hat");
        Player.Use();
        Visit.Wait(1);
        var (hat, head) = (Visit.FindObject("party_hat").Transform, Headset.HeadCamera!.Transform);
        // At first the hat sits upright on the head. Only later does it tilt, so the two checks
        // are four seconds apart.
        Assert.InRange(Vectors.Angle(hat.Up, head.Up), 0, 5);

        Visit.Wait(4);
        Assert.Equal(30, Vectors.Angle(hat.Up, head.Up), 2f);
        // The angle alone does not tell the direction. A negative product means that the hat's top
        // leans backwards, which lifts the brim out of view.
        Assert.True(Vector3.Dot(hat.Up, head.Forward) < 0);
    }

    [Fact]
    public void A_hat_stays_in_the_hand_until_its_hook_is_in_reach()
    {
        Enter<Hub>("Lobby_Music");
        Player.Take("party_hat");
        // A second of walking back takes the hook out of reach, and the same time forwards brings
        // it back. In between, trying to hang the hat up must leave it in the hand.
        Player.Step(DesktopAction.Back, seconds: 1);
        Player.LookAt("Lobby_Hook_party_hat");
        Assert.True(Player.Desk.Hints.Contains("Desk_StepCloser") && !Player.Desk.Hints.Contains("Desk_Drop"));
        Player.Put();
        Assert.Equal("party_hat", DeskPlayer.HeldBy());

        Player.Step(DesktopAction.Forward, seconds: 1);
        Player.PutOn("Lobby_Hook_party_hat");
        Assert.True(Visit.FindObject("party_hat").Get<AttachableItem>()!.IsAttached);
    }

    [Theory]
    [InlineData("Lobby_Counter", "duck")]
    [InlineData("Lobby_Elevator", "ball")]
    public void A_light_thing_is_neither_pushed_away_by_the_hand_nor_lost_in_flight(string place, string name)
    {
        Enter<Hub>(place);
        // Makes the player aim a little beside the middle, where a hand could knock a light thing
        // away. It has to be set before the grab, which does the aiming.
        Player.AimError = new Vector2(1.5f, 1);
        Player.Grab(name, DesktopAction.LeftHand);
        Visit.Wait(0.5f);
        Assert.Equal(name, DeskPlayer.HeldBy(DesktopAction.LeftHand));
    }

    [Fact]
    public void The_eyes_sink_for_a_thing_on_the_floor_and_stay_on_it()
    {
        Enter<Workshop>("Workshop_Centre");
        var eyes = Headset.HeadCamera!.Transform;
        // A point on the floor, 0.7 metres along the Z axis from below the eyes.
        var spot = eyes.Position with { Y = 0 } + new Vector3(0, 0, 0.7f);
        Player.Hold(spot);
        Visit.Wait(1);
        Assert.InRange(eyes.Position.Y, 1.2f, 1.4f);
        // The view has to be corrected while the eyes sink. From a height of 1.6 metres the spot
        // is 66 degrees down, but from 1.3 only 62, so a view that kept its angle would miss it.
        Assert.InRange(Vectors.Angle(eyes.Forward, spot - eyes.Position), 0, 1);
    }

    [Fact]
    public void The_cabins_lever_is_worked_as_a_handle()
    {
        Enter<Hub>("Elevator");
        var elevator = Visit.Find<Elevator>();
        var help = elevator.Object.Part("lever_place").GetInChildren<AnchoredLever>()!;
        Player.LookAtKnob(help.Object);
        Player.Hold();
        var head = Headset.Head;
        // While the lever is held, the mouse belongs to it and the head may not turn at all. The
        // lever may go either way, so only the size of its movement is checked.
        Player.MoveMouse(0, 50);
        Assert.Equal(head, Headset.Head);
        Assert.True(MathF.Abs(help.CurrentMovementAmount) > 5, $"The lever is at {help.CurrentMovementAmount}");
        Assert.False(Player.Desk.Hints.Contains("Desk_Throw"));
        Player.Release();
    }

    [Theory]
    [InlineData("Hive_Panel", "Hive_LateralLever", "Hive_VerticalLever")]
    [InlineData("SpaceStation_Tractor", "aim_lever", "pull_push_handle")]
    public void Of_two_levers_side_by_side_the_one_that_is_looked_at_glows(string place, string left, string right)
    {
        Enter<Dozewell>(place);
        Player.AimError = new Vector2(1, 1);
        foreach (var hand in (DesktopAction[])[DesktopAction.RightHand, DesktopAction.LeftHand])
        {
            // Each hand goes from one lever to its neighbour, so the glow has to move on and may
            // not stick to the first. The aim is slightly off, as a real player's would be.
            foreach (var lever in (string[])[left, right])
            {
                // The hand that was last used is the one that waits.
                Player.Click(lever, hand);
                Visit.Wait(1);
                Assert.Equal(lever, AvatarHands.On(hand == DesktopAction.RightHand)!.Hovered?.Name);
            }
        }
    }

    /// <summary>
    /// The lever goes to its stop in both cases. Moving 320 counts straight back takes it off
    /// again, but after 200 counts to the side the same movement leaves it there, still in the
    /// hand.
    /// </summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(200, true)]
    public void A_lever_at_its_stop_is_taken_up_again_by_looking_straight_back(float lookAside, bool staysAtStop)
    {
        var lever = GripLever();
        Player.MoveMouse(0, 300);
        Assert.True(lever.NormalizedCurrentMovementAmount < 0.03f);

        Player.MoveMouse(lookAside, 0);
        Player.MoveMouse(0, -320);
        Assert.Equal(("lift_control", staysAtStop), (DeskPlayer.HeldBy(), lever.NormalizedCurrentMovementAmount < 0.03f));
    }

    /// <summary>It needs no holding, so whoever holds on goes on turning.</summary>
    [Fact]
    public void A_wheel_that_stays_where_it_is_keeps_the_mouse_at_its_stop()
    {
        var wheel = GripMirrorWheel();
        // Far more than is needed to reach the stop. The 300 counts that follow would turn a free
        // head by about 30 degrees, but here it may turn by one at most.
        Player.MoveMouse(6000, 0);
        Visit.Wait(3);
        var head = Headset.Head.Rotation;
        Player.MoveMouse(300, 0);
        Assert.Equal("mirror_wheel", DeskPlayer.HeldBy());
        Assert.InRange(Rotations.Angle(head, Headset.Head.Rotation), 0, 1);

        var stop = wheel.CurrentMovementAmount;
        Player.MoveMouse(-200, 0);
        // The wheel answers to the way back at once. If the counts spent at the stop were saved
        // up, these 200 would not move it.
        Assert.InRange(wheel.CurrentMovementAmount, stop - 120, stop - 40);
    }

    [Fact]
    public void A_click_takes_the_hand_off_a_handle_that_the_mouse_wheel_has_turned()
    {
        Enter<Dozewell>("SpaceStation_Mirrors");
        Player.LookAtKnob(Visit.FindObject("mirror_wheel"));
        // Scrolling takes hold of the wheel without any button being down. The next click
        // therefore has to mean letting go, and must not bring up the hint to keep the button
        // pressed.
        Player.Scroll(2);
        Assert.Equal("mirror_wheel", DeskPlayer.HeldBy());
        Assert.Contains(KeyHint.Tap(DesktopAction.RightHand, "Desk_LetGo"), Player.Desk.Hints.All.ToArray());

        Player.Click();
        Assert.Null(DeskPlayer.HeldBy());
        Assert.False(Player.Desk.Hints.Contains("Desk_KeepItDown"));
    }

    /// <summary>
    /// The lever is either locked or torn from the hand while the mouse button stays down. In both
    /// cases the trigger must open, and 300 counts must turn the head by 30 degrees again.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_hand_whose_handle_is_locked_or_taken_away_comes_back_and_frees_the_mouse(bool isLocked)
    {
        var lever = GripLever();
        if (isLocked)
            lever.SetCanMove(false);
        else
            lever.GetInteractor()!.ForceDeselect();

        Visit.Wait(0.6f);
        var head = Headset.Head.Rotation;
        Player.MoveMouse(300, 0);
        Assert.Null(DeskPlayer.HeldBy());
        Assert.False(Headset.Right.IsDown(HandButtons.Trigger));
        Assert.Equal(30, Rotations.Angle(head, Headset.Head.Rotation), 1f);
    }

    [Fact]
    public void A_crank_turns_evenly_though_no_mouse_is_circled_so()
    {
        Enter<Workshop>("Gym_Handles");
        var crank = Visit.Find<AnchoredInteractiveObject>("crank_control");
        Player.LookAtKnob(crank.Object);
        Player.Hold();
        // How far the crank turned in each tenth of a second.
        var turns = new List<float>();
        for (var (tick, last) = (0, 0f); tick < 3 * Time.Rate; tick++)
        {
            // A flat oval, and faster on the way down.
            var (sine, cosine) = MathF.SinCos(-MathF.Tau * tick / Time.Rate);
            // These are steps, not positions, and they run through one round per second. Sideways
            // they reach 8 counts and downwards about 4.5, with a share that makes one half of the
            // round faster.
            Player.Desk.MoveMouse(8 * cosine, 4.5f * sine * (1 + 0.3f * cosine));
            Visit.Wait(1 / Time.Rate);
            // Samples only every tenth of a second. At a rate of 90 this is every ninth tick,
            // which gives 30 samples in three seconds.
            if (tick % (int)(Time.Rate / 10) != 0)
                continue;

            turns.Add(MathF.Abs(crank.CurrentMovementAmount - last));
            last = crank.CurrentMovementAmount;
        }

        // Drops the first third, about a second, in which the movement gets going. The very first
        // sample is taken after a single tick and would spoil the minimum.
        turns.RemoveRange(0, turns.Count / 3);
        Assert.True(
            turns.Min() > 0.65f * turns.Max(),
            $"In tenths of a second it turned by {string.Join(", ", turns.Select(static turn => $"{turn:0}"))} degrees"
        );
    }

    /// <summary>
    /// The crank is locked when it is gripped, so the hand holds it without turning it. Once it is
    /// unlocked, a notch of the mouse wheel must end the grip within 0.3 seconds.
    /// </summary>
    [Fact]
    public void A_crank_that_is_unlocked_in_the_hand_is_let_go()
    {
        Enter<Workshop>("Gym_Handles");
        var crank = Visit.Find<AnchoredLever>("crank_control");
        crank.SetCanMove(false);
        Player.LookAtKnob(crank.Object);
        Player.Hold();
        Assert.Equal("crank_control", DeskPlayer.HeldBy());

        crank.SetCanMove(true);
        Player.Desk.ScrollWheel(1);
        Visit.Wait(0.3f);
        Assert.Null(DeskPlayer.HeldBy());
    }

    [Fact]
    public void The_use_key_does_not_make_the_other_hand_drop_what_it_is_just_taking()
    {
        Enter<Workshop>("Gym_Things");
        Player.Grab("spray_can");
        Player.LookAt("jam_jar");
        Player.Desk.Press(DesktopAction.LeftHand);
        Player.Desk.Release(DesktopAction.LeftHand);
        // Waits until the left hand is closing on the jar but has not finished. The use key is
        // meant for the spray can and must not break off that grip.
        Visit.Until(() => Headset.Left.Trigger > 0.5f, seconds: 1);
        Player.Use();
        Assert.Equal(("spray_can", "jam_jar"), (DeskPlayer.HeldBy(), DeskPlayer.HeldBy(DesktopAction.LeftHand)));
    }

    /// <summary>
    /// Polling is measured with a thing in the hand and a target in view, so that carrying and
    /// aiming are part of it. Everything that may allocate while setting up is done before.
    /// </summary>
    [Fact]
    public void Carrying_and_aiming_with_the_mouse_leaves_no_garbage()
    {
        Enter<Workshop>("Workshop_Sink");
        Player.Grab("bulb");
        Player.LookAt("LampPost");
        IHeadsetSource desk = Headset.Source!;
        var state = DeviceState.Standing;
        Assert.Equal(0, Garbage.Of(() => desk.Poll(ref state)));
    }

    /// <summary>
    /// Leaves the wheel gripped, with the button down, so the caller can go on moving the mouse.
    /// </summary>
    AnchoredSpinner GripMirrorWheel()
    {
        Enter<Dozewell>("SpaceStation_Mirrors");
        Player.LookAtKnob(Visit.FindObject("mirror_wheel"));
        Player.Hold();
        return Visit.Find<AnchoredSpinner>("mirror_wheel");
    }

    /// <summary>
    /// Enters the gym and returns the lever still in the hand. The caller has to enter nothing
    /// itself, and the button stays down.
    /// </summary>
    AnchoredLever GripLever()
    {
        Enter<Workshop>("Gym_Handles");
        Player.Hold("lift_control");
        return Visit.Find<AnchoredLever>("lift_control");
    }
}
