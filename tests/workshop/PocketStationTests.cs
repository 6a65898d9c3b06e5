/// <summary>The pack at a desk: its key, and clicks on its wells.</summary>
public sealed class PocketStationTests : IDisposable
{
    /// <summary>
    /// Constants rather than readonly fields, because attribute arguments such as those of
    /// InlineData must be known at compile time.
    /// </summary>
    const DesktopAction LEFT = DesktopAction.LeftHand,
        RIGHT = DesktopAction.RightHand;

    /// <summary>
    /// Cases counts on this order: the hand for the first three changes with the stance, while for
    /// the globe and the lighthouse it is fixed. There are five things for four wells, which lets a
    /// test fill the pack with one thing left over.
    /// </summary>
    static readonly string[] _things = ["thimble", "door_key", "teapot", "globe", "lighthouse"];

    readonly Visit _visit = Visit.To<Workshop>("Gym_Pocket");
    readonly DeskPlayer _player;

    public PocketStationTests() => _player = new DeskPlayer(_visit);

    /// <summary>
    /// The numeric values take part in the sums in Cases, so reordering the members changes which
    /// hand and well each stance gets.
    /// </summary>
    public enum Stance
    {
        AtThePoint,
        AfterAStep,
        AfterATurn,
        AgainstTheBench,
        InTheCabin,
    }

    /// <summary>
    /// Five stances with five things give 25 cases. The teapot (index 2) in the cabin (4) gets 6,
    /// so the right hand and well 2; the globe (index 3) after a turn (2) keeps its odd index for
    /// the left hand and gets well 5 % 4 = 1.
    /// </summary>
    public static TheoryData<string, DesktopAction, int, Stance> Cases
    {
        get
        {
            // Each thing in each stance, with hands and wells taking turns. The tall ones are taken by the hand on their side.
            var cases = new TheoryData<string, DesktopAction, int, Stance>();
            foreach (var stance in Enum.GetValues<Stance>())
            {
                for (var i = 0; i < _things.Length; i++)
                    cases.Add(_things[i], (i < 3 ? i + (int)stance : i) % 2 == 0 ? RIGHT : LEFT, (i + (int)stance) % 4, stance);
            }

            return cases;
        }
    }

    static InventoryFannyPack Pack => Player.instance!._FannyPack!;

    static Transform Eyes => Headset.HeadCamera!.Transform;

    /// <summary>
    /// One entry for each well in slot order, with an empty string for a free one, so comparing
    /// with an array checks the places as well as the things.
    /// </summary>
    static string[] Contents => [.. Pack.Slots.Select(static slot => slot.Item?.Object.Name ?? "")];

    KeyHints Hints => _player.Desk.Hints;

    public void Dispose()
    {
        _visit.Dispose();
        Assert.Empty(_visit.Errors);
    }

    [Theory]
    [MemberData(nameof(Cases))]
    public void A_thing_goes_into_the_clicked_well_and_comes_out_upright(string name, DesktopAction hand, int well, Stance stance)
    {
        var thing = Visit.FindObject(name);
        _player.Grab(name, hand);
        Assert.Equal(name, DeskPlayer.HeldBy(hand));
        // The stance is taken with the thing already in hand, and the view is stored after it, so
        // that shutting the pack is measured against the view the player had just before opening
        // it.
        Take(stance);
        var view = new Pose(Eyes.Position, Eyes.Rotation);
        // The aim is made to miss, by 2 to one side for wells 0 and 2 and to the other for 1 and
        // 3. The well must still be picked.
        _player.AimError = new Vector2(well % 2 == 0 ? 2 : -2, 2);

        _player.Desk.Press(DesktopAction.Pack);
        _player.Desk.Release(DesktopAction.Pack);
        _visit.Until(() => Pack.PantsWaist.GrabPoint.NormalizedDistFromHomePoint > 0.9f, seconds: stance == Stance.AfterATurn ? 1 : 0.5f);
        _visit.Wait(0.2f);
        _player.LookAt(Pack.Slots[well].AttachPoint.Transform.Position);
        // Exactly one ghost may exist, and it must hang at the well aimed at, before the click is
        // made.
        Assert.Equal(
            Pack.Slots[well].AttachPoint.AttachLocation,
            Assert.Single(Pack.Object.GetAllInChildren<VXObjectGhost>(includeInactive: true)).Transform.Parent
        );
        // The button follows the side of the well and not the hand that carries the thing, so with
        // one full hand either button has to put it in.
        _player.Put(well < 2 ? LEFT : RIGHT);
        Assert.Equal(thing, Pack.Slots[well].Item?.Object);

        _player.TogglePack();
        _visit.Wait(1);
        Assert.False(Pack.IsOpen || thing.ActiveInHierarchy);
        Assert.InRange(Rotations.Angle(view.Rotation, Eyes.Rotation), 0, 1);
        Assert.Near(view.Position, Eyes.Position, 0.03f);

        _player.TakeFromPocket(name);
        _visit.Wait(0.5f);
        // The thing comes out in the right hand, also in the cases where the left one had carried
        // it.
        Assert.Equal((name, null), (DeskPlayer.HeldBy(RIGHT), DeskPlayer.HeldBy(LEFT)));
        Assert.InRange(thing.Transform.Scale.Y, 0.999f, 1.001f);
        // A flat thing is tipped towards the eyes while it is carried.
        Assert.InRange(Vectors.Angle(thing.Transform.Up, Vector3.UnitY), 0, name == "door_key" ? 65 : 15);
        Assert.Equal(["", "", "", ""], Contents);
    }

    [Theory]
    [InlineData(Stance.AtThePoint)]
    [InlineData(Stance.InTheCabin)]
    public void Each_of_four_neighbours_is_taken_by_its_own_click_and_goes_straight_back(Stance stance)
    {
        Take(stance);
        // The things fill the wells in the order they are added, so this array is also the
        // expected content after each one has gone back.
        string[] things = ["globe", "thimble", "lighthouse", "door_key"];
        foreach (var name in things)
            Pack.AddItem(Visit.FindObject(name).Get<AttachableItem>()!);

        _player.TogglePack();
        foreach (var name in things)
        {
            _player.LookAt(name);
            Assert.True(Hints.Contains("Pack_Take"));
            _player.Grab(name);
            Assert.Equal(name, DeskPlayer.HeldBy(RIGHT));
            _player.Put();
            Assert.Equal(things, Contents);
        }
    }

    /// <param name="things">From the left well on.</param>
    [Theory]
    [InlineData("globe", "globe")]
    [InlineData("thimble", "globe", "thimble")]
    [InlineData("door_key", "globe", "door_key", "teapot", "thimble")]
    public void The_pack_opens_with_the_aim_at_one_thing_and_outlines_what_a_click_takes_out(string aimed, params string[] things)
    {
        foreach (var name in things)
            Pack.AddItem(Visit.FindObject(name).Get<AttachableItem>()!);

        _player.TogglePack();
        _visit.Wait(0.5f);
        var well = Pack.Slots[things.IndexOf(aimed)].AttachPoint.Transform.Position;
        Assert.InRange(DesktopInput.DegreesInPicture(Eyes, well).Length(), 0, 2);
        // The first round checks the aim that opening the pack chose; later rounds aim by LookAt.
        // With globe and thimble and the aim at the thimble, the four rounds go thimble, globe,
        // thimble, globe. The first Put of a round takes the thing out and the second puts it
        // back.
        for (var i = 0; i < 2 * things.Length; i++)
        {
            Assert.Equal([aimed], Visit.Outlined);
            _player.Put();
            _visit.Wait(0.5f);
            Assert.Equal(aimed, DeskPlayer.HeldBy());
            _player.Put();
            _player.LookAt(aimed = things[i % things.Length]);
        }
    }

    [Fact]
    public void A_full_jug_spills_nothing_on_its_way_through_the_pack()
    {
        var jug = Visit.FindObject("jug");
        Pack.AddItem(jug.Get<AttachableItem>()!);
        _player.TakeFromPocket("jug");
        _player.Pocket();
        _player.TakeFromPocket("jug");

        Assert.Equal("jug", DeskPlayer.HeldBy(RIGHT));
        Assert.InRange(jug.Get<FillableProperty>()!.NormalizedCurrentFillAmount, 0.97f, 1);
    }

    [Fact]
    public void Pack_key_click_and_pack_key_pocket_a_thing_however_fast_they_come()
    {
        _player.Grab("teapot");
        Assert.True(Hints.Contains("Pack_Pocket"));
        // The three keys come 0.05 seconds apart with no check that the pack is open, so a click
        // that arrives too early must still take effect.
        foreach (var control in (DesktopAction[])[DesktopAction.Pack, RIGHT, DesktopAction.Pack])
        {
            _player.Desk.Press(control);
            _player.Desk.Release(control);
            _visit.Wait(0.05f);
        }

        _visit.Until(() => Contents.Contains("teapot") && !Pack.IsOpen, seconds: 1.3f);
        _visit.Wait(0.5f);
        Assert.True(Hints.Contains("Pack_Open"));
    }

    [Theory]
    [InlineData(0, RIGHT)]
    [InlineData(0.1f, LEFT)]
    [InlineData(0.4f, RIGHT)]
    [InlineData(0.9f, LEFT)]
    [InlineData(1.6f, RIGHT)]
    public void A_creature_can_be_pocketed_while_the_other_hand_strokes_it(float seconds, DesktopAction hand)
    {
        _player.TeleportTo("Gym_Touch");
        _player.Grab("Nib", hand);
        _player.Desk.Press(DesktopAction.Use);
        _visit.Wait(0.03f);
        _player.Desk.Release(DesktopAction.Use);
        // The delay, from 0 to 1.6 seconds, sets how long after the start of the stroke the pack
        // key arrives.
        _visit.Wait(seconds);

        _player.TogglePack();
        _visit.Wait(0.7f);
        Assert.True(Pack.IsOpen && Hints.Contains("Pack_Put"));
        _player.Put();
        Assert.Contains("Nib", Contents);

        _player.TogglePack();
        _visit.Wait(1);
        Assert.False(Pack.IsOpen);
    }

    [Theory]
    [InlineData("looking up")]
    [InlineData("a step")]
    [InlineData("the teleport key")]
    [InlineData("a teleport by the game")]
    [InlineData("losing the pack")]
    public void The_pack_shuts_and_the_carried_thing_stays_in_the_hand(string cause)
    {
        _player.Grab("teapot");
        var pitch = Eyes.Euler.X;
        _player.TogglePack();
        Assert.True(Pack.IsOpen && Hints.Contains("Pack_Put") && Hints.Contains("Pack_Shut"));

        switch (cause)
        {
            case "looking up":
                _player.MoveMouse(0, -250);
                break;
            case "a step":
                _player.Click(DesktopAction.Back);
                break;
            case "the teleport key":
                _player.Click(DesktopAction.Teleport);
                break;
            case "a teleport by the game":
                _visit.StandAt("Gym_Skins");
                break;
            default:
                Player.instance!.ToggleFannyPack(false);
                break;
        }

        _visit.Wait(1);
        Assert.False(Pack.IsOpen || Hints.Contains("Pack_Shut"));
        Assert.Empty(Pack.Object.GetAllInChildren<VXObjectGhost>(includeInactive: true));
        Assert.Equal(("teapot", null), (DeskPlayer.HeldBy(RIGHT), DeskPlayer.HeldBy(LEFT)));
        // The view has to come back up from the pack: at most 5 degrees above level and no more
        // than 1 degree below the pitch before it opened. DeltaAngle turns 357 into -3, so looking
        // slightly up does not count as a huge angle.
        Assert.InRange(Scalars.DeltaAngle(0, Eyes.Euler.X), -5, pitch + 1);
    }

    /// <summary>Whoever has shut it by looking up goes on looking up.</summary>
    [Theory]
    [InlineData("the key", 0)]
    [InlineData("looking up", 43)]
    public void What_the_mouse_does_while_the_pack_shuts_turns_the_view(string cause, float pitch)
    {
        // Starting level gives a pitch of 0, so the expected pitches can be written as plain
        // numbers.
        _player.LookAt(Eyes.Position + Eyes.Forward with { Y = 0 });
        var yaw = Eyes.Euler.Y;
        _player.TogglePack();
        if (cause == "the key")
            _player.Tap(DesktopAction.Pack);
        else
            _player.Desk.MoveMouse(0, -220);

        _visit.Wait(0.05f);
        _player.Desk.MoveMouse(300, -100);
        _visit.Wait(1);
        Assert.False(Pack.IsOpen);
        // The movement of 300 and -100 made while the pack shuts must turn the view by 30 degrees
        // sideways and 10 upwards. After the key it starts from level and ends at -10; after
        // looking up it starts from 43 and ends at 33.
        Assert.InRange(Rotations.Angle(Rotations.Euler(pitch - 10, yaw + 30, 0), Eyes.Rotation), 0, 0.2f);
    }

    [Fact]
    public void The_line_of_keys_says_why_nothing_goes_in()
    {
        _player.Grab("teapot");
        foreach (var name in _things.Except(["teapot"]))
            Pack.AddItem(Visit.FindObject(name).Get<AttachableItem>()!);

        // At once, before the pack is even out.
        _player.Tap(DesktopAction.Pack);
        Assert.True(Hints.Contains("Pack_Full"));
        // The click is refused as well: the hint stays and the teapot remains in the hand.
        _player.Put();
        Assert.True(Hints.Contains("Pack_Full"));
        Assert.Equal("teapot", DeskPlayer.HeldBy(RIGHT));
    }

    [Theory]
    [InlineData(RIGHT, "teapot", false)]
    [InlineData(LEFT, "thimble", false)]
    [InlineData(RIGHT, "teapot", true)]
    [InlineData(LEFT, "thimble", true)]
    public void Of_two_full_hands_each_button_puts_its_own_thing_into_the_last_free_well(DesktopAction button, string name, bool isHasty)
    {
        // The three other things leave one of the four wells free, so the two full hands compete
        // for it.
        foreach (var other in _things.Except(["teapot", "thimble"]))
            Pack.AddItem(Visit.FindObject(other).Get<AttachableItem>()!);

        _player.Grab("teapot");
        _player.Grab("thimble", LEFT);
        Assert.True(Hints.Contains("Pack_Pocket"));
        var kept = button == RIGHT ? LEFT : RIGHT;
        var keptName = DeskPlayer.HeldBy(kept);
        if (isHasty)
        {
            _player.Tap(DesktopAction.Pack);
            _player.Tap(button);
            _player.Tap(DesktopAction.Pack);
        }
        else
        {
            _player.TogglePack();
            _visit.Wait(0.5f);
            Assert.Contains(KeyHint.Tap(RIGHT, "Desk_PutInRight"), Hints.All.ToArray());
            Assert.Contains(KeyHint.Tap(LEFT, "Desk_PutInLeft"), Hints.All.ToArray());
            // Both hands are offered their own button, yet the one free well can take one thing,
            // so a single ghost is shown.
            Assert.Single(Pack.Object.GetAllInChildren<VXObjectGhost>(includeInactive: true));
            _player.Click(button);
        }

        _visit.Until(() => Contents.Contains(name), seconds: 2.5f);
        // In the hasty case the third tap was the shutting one; toggling here would open the pack
        // again.
        if (!isHasty)
            _player.TogglePack();

        _visit.Wait(1);
        Assert.False(Pack.IsOpen);
        Assert.Equal((keptName, null), (DeskPlayer.HeldBy(kept), DeskPlayer.HeldBy(button)));
    }

    /// <summary>Also when the button's hand holds the band, which it took while the other one had something to put in.</summary>
    [Fact]
    public void A_thing_taken_beside_a_full_hand_goes_back_by_its_own_button_and_the_other_keeps_its_own()
    {
        Pack.AddItem(Visit.FindObject("globe").Get<AttachableItem>()!);
        _player.Take("teapot");
        _player.TogglePack();
        _player.Grab("globe", LEFT);
        _visit.Wait(1);
        Assert.Equal(("globe", "teapot"), (DeskPlayer.HeldBy(LEFT), DeskPlayer.HeldBy(RIGHT)));

        // Put without an argument empties the right hand here, and the globe has to stay in the
        // left one until that hand's own button is clicked.
        _player.Put();
        _visit.Wait(1);
        Assert.Equal(("globe", null), (DeskPlayer.HeldBy(LEFT), DeskPlayer.HeldBy(RIGHT)));
        Assert.Contains("teapot", Contents);
        _player.Put(LEFT);
        _visit.Wait(1);
        Assert.Contains("globe", Contents);
    }

    [Fact]
    public void Without_a_pack_its_key_does_nothing_and_is_not_offered()
    {
        Player.instance!.ToggleFannyPack(false);
        _player.Grab("teapot");
        // Opening a pack turns the view towards it, so an unchanged view shows that the key did
        // nothing.
        var view = Eyes.Rotation;
        _player.TogglePack();

        Assert.InRange(Rotations.Angle(view, Eyes.Rotation), 0, 0.1f);
        Assert.DoesNotContain(Hints.All.ToArray(), static hint => hint.Term.StartsWith("Pack_", StringComparison.Ordinal));
    }

    [Theory]
    [InlineData(LEFT)]
    [InlineData(RIGHT)]
    public void The_key_for_a_hand_before_the_face_opens_the_options_room_even_with_a_full_hand(DesktopAction fullHand)
    {
        _player.Grab("teapot", fullHand);
        _player.TogglePack();
        _player.Click(DesktopAction.HandToFace);
        _visit.Wait(2);
        Assert.True(OptionsLoader.instance!.IsPlayerInRoom);
        // The teapot is out of the hand while the player is in the options room and must be back
        // in the same hand after the return.
        Assert.Null(DeskPlayer.HeldBy(fullHand));

        _player.Click(DesktopAction.Menu);
        _visit.Wait(3);
        Assert.Equal("teapot", DeskPlayer.HeldBy(fullHand));
        _player.Pocket();
        Assert.Contains("teapot", Contents);
    }

    [Fact]
    public void The_pack_can_be_used_during_a_ride()
    {
        _player.Grab("globe", LEFT);
        Take(Stance.InTheCabin);
        ElevatorManager.ActiveElevator!.MoveToNextFloor(-1);
        _player.TogglePack();
        _player.Put();
        var start = Eyes.Position;
        // Moving more than 3 units from the start proves that the ride is under way. The pack key
        // is not pressed again, so the globe has to come out of a pack that has travelled along.
        _visit.Until(() => Vector3.Distance(Eyes.Position, start) > 3, seconds: 20);
        _visit.Wait(1);

        _player.Take("globe", LEFT);
    }

    [Fact]
    public void The_hand_that_holds_the_pack_open_takes_out_what_its_own_button_clicks()
    {
        Pack.AddItem(Visit.FindObject("globe").Get<AttachableItem>()!);
        _player.TogglePack();
        _player.Grab("globe", LEFT);
        _player.TogglePack();
        _visit.Wait(1);
        Assert.Equal(("globe", null), (DeskPlayer.HeldBy(LEFT), DeskPlayer.HeldBy()));
        Assert.False(Pack.IsOpen);
    }

    [Fact]
    public void A_second_thing_comes_out_only_for_the_first_and_the_line_of_keys_says_why()
    {
        Pack.AddItem(Visit.FindObject("globe").Get<AttachableItem>()!);
        Pack.AddItem(Visit.FindObject("thimble").Get<AttachableItem>()!);
        _player.TogglePack();
        _player.Take("globe");
        Assert.False(Hints.Contains("Pack_GoesBack"));
        // With the globe still in the right hand, the click on the thimble puts the globe away and
        // leaves the hand empty; the hint says so, and the next click takes the thimble.
        _player.Grab("thimble");
        Assert.Null(DeskPlayer.HeldBy());
        Assert.True(Hints.Contains("Pack_GoesBack"));
        _player.Take("thimble");
        _player.Put();
        // It is put away, and nothing else was asked for.
        Assert.Contains("thimble", Contents);
    }

    [Theory]
    [InlineData(RIGHT, LEFT, 1, true)]
    [InlineData(LEFT, RIGHT, 1, true)]
    [InlineData(RIGHT, LEFT, 4, true)]
    [InlineData(LEFT, RIGHT, 1, false)]
    public void The_empty_hand_takes_a_thing_out_and_the_other_keeps_what_it_has(
        DesktopAction full,
        DesktopAction empty,
        int thingsInPack,
        bool fits
    )
    {
        // The globe goes in first. A count of 1 adds nothing else; a count of 4 adds thimble, door
        // key and lighthouse and fills the pack, so the teapot has no well to go to.
        foreach (var name in (string[])["globe", .. _things.Except(["teapot", "globe"]).Take(thingsInPack - 1)])
            Pack.AddItem(Visit.FindObject(name).Get<AttachableItem>()!);
        // Blank attach data makes the teapot a thing that does not fit into the pack. The empty
        // hand must be able to take something out all the same.
        if (!fits)
            Visit.FindObject("teapot").Get<AttachableItem>()!._ItemAttachData = new();

        _player.Take("teapot", full);
        _player.TogglePack();
        _player.LookAt("globe");
        Assert.Contains(KeyHint.Tap(empty, "Pack_Take"), Hints.All.ToArray());
        _player.Click(empty);
        _visit.Until(() => DeskPlayer.HeldBy(empty) == "globe", seconds: 3);
        Assert.Equal("teapot", DeskPlayer.HeldBy(full));
        _visit.Wait(0.5f);
        // Neither hand has room for more.
        Assert.False(Hints.Contains("Pack_Take"));
        _player.TogglePack();
        _visit.Wait(1);
        Assert.False(Pack.IsOpen);
        Assert.Equal(("globe", "teapot"), (DeskPlayer.HeldBy(empty), DeskPlayer.HeldBy(full)));
        // The keys mean what was taken out last.
        _player.Press(DesktopAction.Throw, thenWait: 0.5f);
        Assert.Equal((null, "teapot"), (DeskPlayer.HeldBy(empty), DeskPlayer.HeldBy(full)));
        _player.Put(full);
        Assert.Null(DeskPlayer.HeldBy(full));
    }

    /// <summary>
    /// AtThePoint has no case, so the player stays where they are.
    /// </summary>
    void Take(Stance stance)
    {
        switch (stance)
        {
            case Stance.AfterAStep:
                _player.Click(DesktopAction.Back);
                _player.Click(DesktopAction.Left);
                _visit.Wait(0.5f);
                break;
            case Stance.AfterATurn:
                _player.Desk.MoveMouse(1500, -400);
                // The wait is kept to 0.03 seconds, so that the pack key comes right after the
                // turn.
                _visit.Wait(0.03f);
                break;
            case Stance.AgainstTheBench:
                _player.Click(DesktopAction.Forward);
                _visit.Wait(0.5f);
                break;
            case Stance.InTheCabin:
                _player.TeleportTo("Gym_Elevator");
                // The active elevator is read after the first teleport, so the two calls must keep
                // their order.
                _player.TeleportTo(ElevatorManager.ActiveElevator!.TeleportPoint.Data.Name);
                break;
        }
    }
}
