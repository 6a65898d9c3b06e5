/// <summary>
/// The gator with the queen's shoe, and the hens. Tide, boat and medal come from other floors, and are given by the test.
/// </summary>
public sealed class GatorTests : IDisposable
{
    /// <summary>
    /// Set by Start, because the tests begin at different places and in two levels. Each test has
    /// to call Start before it uses Visit, Player or whatever is built on them.
    /// </summary>
    Walkthrough _walk = null!;

    Visit Visit => _walk.Visit;

    DeskPlayer Player => _walk.Player;

    GatorCharacter Gator => Visit.Find<GatorCharacter>();

    /// <summary>
    /// The item is found even while its object is switched off, which the first test relies on when
    /// it checks the shoe after the trade.
    /// </summary>
    AttachableItem Shoe => ItemManager.GetItem(DozewellItems.Shoe)!.AttachableItem!;

    /// <summary>
    /// Names the place the shoe belongs to, which need not be where it hangs at the moment. It is
    /// null once the player has taken the shoe.
    /// </summary>
    AttachPointData? ShoePlace => Shoe.PointData();

    /// <summary>
    /// The walk is still null if Start has thrown, and Dispose runs all the same.
    /// </summary>
    public void Dispose() => _walk?.Dispose();

    [Fact]
    public void The_boat_frees_the_shoe_which_the_gator_trades_for_a_creature()
    {
        Start("Swamp_Landing");
        _walk.SeeShoeSnatched();
        Visit.Until(() => Gator.CurrentState == GatorCharacter.State.Lounging, seconds: 5);
        Assert.Equal(DozewellItems.CoffeeTable, ShoePlace);

        // The boat has to be in place before the water goes: coming down, it pins the gator, and
        // the shoe on the table can be taken.
        ParkBoat();
        DozewellChannels.MoonFar.Invoke();
        Visit.Until(
            () => Visit.Find<ParticleSystemTriggeredObject>("Stars for the gator")._ParticleSystem!.IsAlive(),
            seconds: 1,
            "the gator sees stars"
        );
        _walk.TakeShoe();
        Assert.Equal(GatorCharacter.State.Disabled, Gator.CurrentState);

        DozewellChannels.MoonNear.Invoke();
        // Stands in for the medal that the player gets on another floor. It comes after the tide
        // has returned, and the gator then trades for his shoe.
        Gator.OnPlayerTakeMedalFromQueen();
        _walk.FindLoafer();
        Visit.Until(() => !Shoe.Object.ActiveSelf, seconds: 6, "the gator has put his shoe away");
        Visit.Reload("Swamp_Pier");
        // The shoe's object stays off after the reload, so the gator's own record has to tell that
        // he has it back.
        Assert.Equal((false, true), (Shoe.Object.ActiveSelf, Gator.HasShoeBack));
        Player.LookAt(Gator.BodyRefs._Head!.Position);
        _walk.Picture("Content");
    }

    [Fact]
    public void The_first_hen_lays_one_battery_and_the_second_none()
    {
        Start("Swamp_Landing");
        _walk.SlapHen();
        foreach (var hen in (string[])["BatteryHen", "FreeHen"])
        {
            Player.Click(hen, DesktopAction.LeftHand);
            Visit.Wait(2.5f);
        }

        Assert.Equal("small_battery", DeskPlayer.HeldBy());
        // By day the second hen gives nothing, so the egg must still be switched off after both
        // hens were clicked.
        Assert.False(ItemManager.GetItem(DozewellItems.Egg)!.Object.ActiveSelf);
        // The hand that takes the battery may brush the hen once more.
        Assert.InRange(Visit.PlayedSounds.Count(static sound => sound == "Egg_Appear"), 3, 4);

        // Forgets the sounds of the first two hens, or a squawk of theirs could pass for the sad
        // hen's.
        Visit.PlayedSounds.Clear();
        Player.Click("MainsHen", DesktopAction.LeftHand);
        Visit.Until(() => Visit.PlayedSounds.Contains("Hen_Squawk"), seconds: 1, "the sad hen squawks as well");
        Assert.Empty(Visit.Errors);
    }

    [Fact]
    public void A_battery_that_was_saved_in_its_flight_can_be_taken()
    {
        Start("Swamp_Coop");
        Player.Click("BatteryHen");
        // Waits for the moment when the battery is visible but attached to nothing, neither to the
        // hen nor to a hand. The pattern also fails on a null item, so the wait simply goes on.
        Visit.Until(
            () => ItemManager.GetItem(DozewellItems.SmallBattery) is { Object.ActiveSelf: true, AttachableItem.IsAttached: false },
            seconds: 3,
            "the battery flies"
        );
        Visit.Reload("Swamp_Coop");
        Player.Take("small_battery");
        Assert.Empty(Visit.Errors);
    }

    [Fact]
    public void The_gator_hides_the_shoe_from_whoever_comes_near_unless_the_boat_pins_him()
    {
        Start("Swamp_Pier");
        // The tide goes out without the boat being parked, so the gator is free to move.
        DozewellChannels.MoonFar.Invoke();
        Visit.Wait(0.5f);
        Assert.Equal((GatorCharacter.State.Lounging, DozewellItems.CoffeeTable), (Gator.CurrentState, ShoePlace));

        // Whoever comes down finds the gator in its cave, with the shoe out of reach.
        Player.TeleportTo("Swamp_Bed");
        Visit.UntilSaid("Gator_Missed_Line");
        _walk.Picture("Hiding");
        Visit.Wait(1);
        // Compares the transform's parent, not ShoePlace: while he hides the shoe it hangs in his
        // hand, though its recorded place is still the coffee table.
        Assert.Equal(Gator._handShoeAttachPoint, Shoe.Transform.Parent);
        Player.Grab("queen_shoe");
        Assert.Null(DeskPlayer.HeldBy());

        // A glance aside while aiming doesn't bring the gator out.
        Gator.OnPlayerFocusedSwampBottom(false);
        // Looks away for a tenth of a second and then back. Four seconds later the shoe must still
        // be in his hand.
        Visit.Wait(0.1f);
        Gator.OnPlayerFocusedSwampBottom(true);
        Visit.Wait(4);
        Assert.Equal(Gator._handShoeAttachPoint, Shoe.Transform.Parent);

        // The gator puts the shoe back once the player has left.
        Player.TeleportTo("Swamp_Pier");
        Visit.Until(() => Shoe.Transform.Parent == Shoe.AttachPoint!.AttachLocation, seconds: 8, "the shoe is back on the table");

        Player.TeleportTo("Swamp_Bed");
        Visit.Wait(2);
        // The boat comes while the gator is hiding with the shoe. Within half a second the shoe
        // has to be on the table again, where the player can take it.
        ParkBoat();
        Visit.Wait(0.5f);
        Assert.Equal(Shoe.AttachPoint!.AttachLocation, Shoe.Transform.Parent);
        Player.Take("queen_shoe");
        Assert.Equal(GatorCharacter.State.Disabled, Gator.CurrentState);
        Assert.Empty(Visit.Errors);
    }

    [Fact]
    public void The_gator_at_home_answers_hands_and_fire()
    {
        Start("Swamp_Pier");
        DozewellChannels.MoonFar.Invoke();
        Visit.Wait(0.5f);
        Player.TeleportTo("Swamp_Bed");
        // The gator hides his shoe first.
        Visit.Wait(4);
        foreach (var (target, answer) in ((string, string)[])[("Gator's face", "Gator_Touched_Line"), ("Pearl", "Gator_Pearl_Line")])
        {
            // The face comes before the pearl, and each answer is awaited before the next click,
            // so that one line can't be taken for the other.
            Player.Click(Visit.FindObject(target).Transform.Position);
            Visit.UntilSaid(answer, seconds: 8);
        }

        Player.Receive("pepper 1");
        Player.LookAt(Visit.FindObject("Gator's face").Transform.Position);
        Player.Use();
        Visit.UntilSaid("Gator_Heated_Line", seconds: 8);
    }

    [Fact]
    public void The_tide_drowns_neither_the_player_nor_the_shoe()
    {
        Start("Swamp_Pier");
        ParkBoat();
        DozewellChannels.MoonFar.Invoke();
        Player.TeleportTo("Swamp_Bed");
        Player.Take("queen_shoe");
        Player.PutOn(Visit.FindObject("duckboards").Transform.Position);
        // The hand must be empty before the water rises, so that the tide finds the shoe lying on
        // the bed and not with the player.
        Assert.Null(DeskPlayer.HeldBy());

        DozewellChannels.MoonNear.Invoke();
        Visit.Wait(1);
        _walk.Picture("Drowned");
        // The player was still on the bed when the water came back. From the pier the shoe must be
        // within reach, though it was left at the bottom.
        Player.TeleportTo("Swamp_Pier");
        Visit.Wait(3);
        Player.Take("queen_shoe");

        // The gator isn't home to fetch the shoe himself.
        Player.ThrowAt(Gator.BodyRefs._Head!.Position);
        Visit.Wait(8);
        // The throw at the gator found nobody to take the shoe, so it has to be back with the
        // player's things after 8 seconds.
        Player.Take("queen_shoe");
        Assert.Empty(Visit.Errors);
    }

    /// <summary>Quits in each of the gator's states, and in the middle of a move.</summary>
    [Theory]
    [InlineData("swims", GatorCharacter.State.Swimming, "GatorFace")]
    [InlineData("dives", GatorCharacter.State.Swimming, "GatorFace")]
    [InlineData("lounges", GatorCharacter.State.Lounging, "GatorCoffeeTable")]
    [InlineData("hides", GatorCharacter.State.Lounging, "GatorCoffeeTable")]
    [InlineData("robbed", GatorCharacter.State.Disabled, null)]
    [InlineData("sulks", GatorCharacter.State.Sulking, null)]
    public void Nothing_is_lost_when_the_game_is_quit_while_the_gator(string does, object state, string? shoePlace)
    {
        Start("Swamp_Pier");
        // "swims" needs no step, being the state at the start. "dives" is caught 2 seconds into
        // the gator's reach for the shoe, and the other cases all go through low tide.
        if (does == "dives")
        {
            Gator.OnPlayerReachingForShoe(true);
            Visit.Wait(2);
        }
        else if (does != "swims")
        {
            // These two cases need the boat, because an unpinned gator would carry the shoe out of
            // reach before it could be taken.
            if (does is "robbed" or "sulks")
                ParkBoat();

            // Moves the moon itself, because that is saved.
            Visit.Find<SpaceStationMoon>()._TractorBeamTarget.LoadIntoState((int)TractorBeamTarget.State.Far);
            Visit.Wait(0.3f);
            // For "lounges" the player stays on the pier. In the other cases the player's coming
            // down is what makes the gator hide, or lets the shoe be taken.
            if (does != "lounges")
                Player.TeleportTo("Swamp_Bed");

            Visit.Wait(2);
        }

        if (does is "robbed" or "sulks")
            Player.Take("queen_shoe");

        if (does == "sulks")
            Gator.OnPlayerTakeMedalFromQueen();

        Visit.Reload("Swamp_Pier");
        Assert.Equal(state, Gator.CurrentState);
        // For "hides" the shoe was in the gator's hand when the game was quit, yet it comes back
        // on the coffee table.
        Assert.Equal(shoePlace, ShoePlace?.Name);
        Assert.Equal(shoePlace is null, Gator.PlayerHasShoe);
        Assert.Equal(shoePlace is null, Shoe.CanBeSelected);
        Assert.Equal((true, true), (Shoe.Object.ActiveSelf, Gator.IsVisible));
        // The boat is parked for "sulks" as well, but the medal has released the gator by then, so
        // only "robbed" still finds him pinned.
        Assert.Equal(does == "robbed", Gator.IsPinnedByBoat);
        Assert.Empty(Visit.Errors);
    }

    [Fact]
    public void A_trade_that_is_quit_with_the_creature_in_the_gators_hand_can_be_repeated()
    {
        Start("Swamp_Pier");
        Gator.OnPlayerTakeMedalFromQueen();
        SessionManager.StoreObjects();
        Gator.OnItemHitWater(Shoe.Item);
        Visit.Wait(2.2f);
        // Confirms that 2.2 seconds hit the moment the test is about: the creature is in his left
        // hand and not yet given.
        Assert.Equal("GatorHandLeft", Visit.Find<GatorShoeZedAveve>().Item.AttachableItem!.PointData()?.Name);
        Visit.Reload("Swamp_Pier");
        Gator.OnItemHitWater(Shoe.Item);
        Visit.Wait(8);
        Player.Take(Creatures.Loafer.Name);
        Assert.Empty(Visit.Errors);
    }

    [Fact]
    public void At_night_the_gator_gives_a_creature_for_a_chip()
    {
        Start("Swamp_Pier", () => Levels.DozewellOvertime);
        // Borrows the worm's art but carries the chip's kind, which is what the trade goes by. The
        // object is then renamed "snack", so that Take can ask for it by a name that isn't the
        // worm's.
        var chip = LooseItems.Place("swamp/things", "worm", locator: null, mass: 0.03f, kind: DozewellItems.Chip.Name);
        (chip.Object.Name, chip.Transform.Position) = (
            "snack",
            Visit.Find<VXTeleportPoint>("Swamp_Pier").Transform.PointToWorld(new Vector3(0.1f, 0.1f, 0.5f))
        );
        Visit.Wait(0.5f);
        Player.Take("snack");
        _walk.FindSoggy();
    }

    [Fact]
    public void At_night_the_gator_asks_whoever_offers_something_else_for_a_chip()
    {
        Start("Swamp_Pier", () => Levels.DozewellOvertime);
        Player.Receive("hen_egg");
        // The offers themselves are not checked. The advice is awaited after the third.
        for (var offer = 0; offer < 3; offer++)
            Player.BringTo("Gator's face at his rock", seconds: 1);

        Visit.UntilSaid("Gator_NightAdvice_Line");
    }

    [Theory]
    [InlineData("waits for the tail", 1.3f)]
    [InlineData("flies", 1.8f)]
    public void At_night_nothing_is_lost_when_the_game_is_quit_while_the_gators_creature(string does, float seconds)
    {
        Start("Swamp_Pier", () => Levels.DozewellOvertime);
        SessionManager.StoreObjects();
        var soggy = Visit.Find<GatorBreadChipZedAveve>();
        // The creature's place before the trade. At 1.3 seconds it must still be within 0.3 of it,
        // at 1.8 farther off, which shows that each case is cut at the moment it names.
        var stump = soggy.Transform.Position;
        Gator.OnItemHitWater(ItemManager.GetItem(DozewellItems.Chip)!);
        Visit.Wait(seconds);
        Assert.Equal(does == "flies", Vector3.Distance(soggy.Transform.Position, stump) > 0.3f);
        Visit.Reload("Swamp_Pier");
        Gator.OnItemHitWater(ItemManager.GetItem(DozewellItems.Chip)!);
        Visit.Wait(8);
        Player.Take(Creatures.Soggy.Name);
        Assert.Empty(Visit.Errors);
    }

    [Fact]
    public void At_night_the_second_hen_lays_an_egg()
    {
        Start("Swamp_Coop", () => Levels.DozewellOvertime);
        _walk.GetEgg();
        // At night the battery sits in the lift's slot, so it isn't the hens that have to supply
        // it.
        Assert.Equal(DozewellItems.LiftSlot, ItemManager.GetItem(DozewellItems.SmallBattery)!.AttachableItem!.PointData());
    }

    [Fact]
    public void An_egg_browns_in_the_fire_of_whoever_holds_it()
    {
        Start("Swamp_Coop", () => Levels.DozewellOvertime);
        _walk.GetEgg();
        var (mouth, egg) = (Visit.Find<PlayerMouth>(), Visit.FindObject("hen_egg"));
        Player.Hold("FreeHen");
        // Runs the flame directly, with no need to eat a pepper first. The 3.5 seconds that follow
        // must bring the egg to at least 0.3 cooked.
        mouth.StartRoutine(mouth.FlameRoutine());
        Visit.Wait(3.5f);
        _walk.Picture("Browned");
        Assert.InRange(egg.Get<CookableProperty>()!.CookedAmount, 0.3f, 1);
        Assert.Empty(Visit.Errors);
    }

    [Theory]
    [InlineData(nameof(Levels.Dozewell), "BatteryHen", "small_battery")]
    [InlineData(nameof(Levels.DozewellOvertime), "FreeHen", "hen_egg")]
    public void What_a_hen_lays_stays_in_view(string level, string hen, string egg)
    {
        // Attribute arguments have to be constants, so the cases give the level by name and it is
        // turned into the level here.
        Start("Swamp_Coop", () => level == nameof(Levels.Dozewell) ? Levels.Dozewell : Levels.DozewellOvertime);
        Player.Click(hen);
        Visit.Wait(4);
        var eyes = VXCameraRig.instance.GetCenter();
        // Measures from the middle of the view: 0 degrees is straight ahead, and 30 or more fails
        // the test. The camera is read after the wait, when the egg has come to rest.
        var angle = Vectors.Angle(eyes.Forward, Visit.FindObject(egg).Transform.Position - eyes.Position);
        Assert.True(angle < 30, $"The egg lies {angle:0} degrees from the middle of the view");
    }

    /// <summary>The egg is given to Otto, and fetched by the astronaut, without a ride.</summary>
    [Fact]
    public void What_hatches_from_the_egg_is_never_laid_again()
    {
        Start("Swamp_Coop", () => Levels.DozewellOvertime);
        _walk.GetEgg();
        Player.Put();
        var (egg, yolk) = (ItemManager.GetItem(DozewellItems.Egg)!, ZedAveveManager.GetZedAveve(Creatures.Yolk)!.Item);
        Assert.False(yolk.Object.ActiveSelf);
        // Puts the egg straight into Otto's hand, which takes the place of carrying it to him.
        egg.AttachableItem!.ForceAttach(new AttachPointReference(DozewellItems.OttoHand).Component!);
        Visit.Wait(1);
        // Tells each time travel point that the lift has come, as a ride would. The egg is then
        // switched off and the yolk appears in the astronaut's hand.
        Scenes.FindAll<TimeTravelAttachPoint>().ForEach(static point => point.OnElevatorArrived());
        Visit.Wait(1);
        Assert.Equal((false, true), (egg.Object.ActiveSelf, yolk.Object.ActiveSelf));
        Assert.Equal(DozewellItems.AstronautHand, yolk.AttachableItem!.PointData());

        // The same hen laid the egg before. Now that it has hatched, her slap must not switch it
        // on again.
        Player.Click("FreeHen");
        Visit.Wait(2.5f);
        Assert.False(egg.Object.ActiveSelf);
        Assert.Empty(Visit.Errors);
    }

    /// <summary>
    /// Without a level, null is handed on and StartIn settles which one is played; the night tests
    /// pass the overtime level.
    /// </summary>
    void Start(string place, Func<LevelData>? level = null) => _walk = Walkthrough.StartIn<Dozewell>(place, level: level);

    /// <summary>
    /// Sets the boat down in state 2, by the chimney, with no trip to wait for and no fisherman
    /// needed.
    /// </summary>
    void ParkBoat() => Visit.Find<FishingBoat>().LoadIntoState(2);
}
