/// <summary>
/// Drives the level Levels.DozewellOvertime and checks the state it opens in, the lines and hints a
/// player gets, and what is left of an item after a load. Most tests start a Walkthrough, whose
/// Visit runs the scene and changes places while its Player holds, looks and clicks; the test of
/// the opening state needs no player and uses a Visit alone. Waits stand between action and check
/// because speech and hints need scene time to appear. Two tests reach their situation directly, by
/// raising a channel or setting a state, instead of playing the puzzle through.
/// </summary>
public sealed class DozewellNightTests
{
    /// <summary>The day's puzzles are solved, and the five creatures can be found.</summary>
    [Theory]
    [InlineData("Hive_Stall", "chip_bag", "Merchant's face", "Merchant_Sober_Line")]
    [InlineData("Hive_Stall", "smoke_canister", "Merchant's face", "Merchant_Sober_Line")]
    [InlineData("Swamp_Pier", "chip_bag", "Gator's face at his rock", "Gator_Throw_Line")]
    public void Whoever_is_nearly_right_is_told_what_is_missing(string place, string item, string target, string answer)
    {
        // Each row gives a place, the item in hand, the thing clicked and the line that must
        // follow. At the stall two different items have to bring the same line, so the reply is
        // not tied to one of them.
        using var walk = Walkthrough.StartIn<Dozewell>(place, level: static () => Levels.DozewellOvertime);
        // The greetings are over by then.
        walk.Visit.Wait(14);
        // The item comes first, so that the click is made with it in hand.
        walk.Player.Receive(item);
        walk.Player.Click(Visit.FindObject(target).Transform.Position);
        walk.Visit.UntilSaid(answer);
    }

    [Fact]
    public void Nobody_is_told_to_hold_things_out_to_the_gator_on_his_rock()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("Swamp_Pier", level: static () => Levels.DozewellOvertime);
        walk.Player.Receive("chip_bag");
        // Only a look, no click: the hints have to follow from the gaze and the bag in hand.
        walk.Player.LookAt(Visit.FindObject("Gator's face at his rock").Transform.Position);
        walk.Visit.Wait(1);
        // Compared as a pair, so a failure shows both values. The second one keeps the test
        // honest: a desk without any hints would pass a check for the missing Desk_HoldOut alone.
        Assert.Equal((false, true), (walk.Player.Desk.Hints.Contains("Desk_HoldOut"), walk.Player.Desk.Hints.Contains("Desk_Throw")));
    }

    [Fact]
    public void Overtime_begins_where_the_day_has_ended()
    {
        // Nobody acts in this test, so whatever differs from the table comes from the level's own
        // setup.
        using var visit = Visit.To<Dozewell>("LivingRoom_Rug", level: static () => Levels.DozewellOvertime);
        // The states are read after one second of running, so they must also survive the first
        // ticks. State indices are cast to their enums because the table compares boxed values,
        // and a boxed int never equals a boxed enum.
        visit.Wait(1);
        (string What, object Expected, object? Actual)[] starts =
        [
            ("antenna", true, visit.Find<LivingRoomTV>().HasAntennae),
            ("television", LivingRoomTV.State.Astronaut, (LivingRoomTV.State)visit.Find<LivingRoomTV>().CurrentStateIndex),
            ("dial", 3, visit.Find<AnchoredInteractiveObject>(LivingRoom.DIAL).GetNearestSettleLocation()),
            ("Otto", KidCharacter.State.WaitingForItem, (KidCharacter.State)visit.Find<KidCharacter>().CurrentStateIndex),
            ("moon over the swamp", SwampMoon.State.Close, (SwampMoon.State)visit.Find<SwampMoon>().CurrentStateIndex),
            ("boat", 0, visit.Find<FishingBoat>().CurrentStateIndex),
            ("porch", VXTeleportPoint.Accessibility.Available, visit.Find<VXTeleportPoint>("Swamp_Porch").GetAccessibility()),
            ("gator", GatorCharacter.State.Sulking, visit.Find<GatorCharacter>().CurrentState),
            ("frog", FrogCharacter.State.HoldingDuvuv, visit.Find<FrogCharacter>().CurrentState),
            ("radio", Radio.State.Broken, (Radio.State)visit.Find<Radio>().CurrentStateIndex),
            ("keeper", BeeKeeperCharacter.State.Normal, (BeeKeeperCharacter.State)visit.Find<BeeKeeperCharacter>().CurrentStateIndex),
            (
                "knights",
                true,
                Scenes
                    .FindAll<KnightBeeCharacter>()
                    .TrueForAll(static knight => knight.CurrentStateIndex == (int)KnightBeeCharacter.State.Guarding)
            ),
            ("queen", QueenBeeCharacter.State.ShoeStolen, (QueenBeeCharacter.State)visit.Find<QueenBeeCharacter>().CurrentStateIndex),
            (
                "merchant",
                MerchantBeeCharacter.State.StingerMissing,
                (MerchantBeeCharacter.State)visit.Find<MerchantBeeCharacter>().CurrentStateIndex
            ),
            ("game", true, visit.Find<HoneycombMiniGame>().IsComplete),
            ("game's button", false, Visit.FindObject("game_button").Get<PushButtonAdvanced>()!.CanBeSelected()),
            ("candle", false, Visit.FindObject("candle").ActiveInHierarchy),
            ("small battery", (DozewellItems.LiftSlot, Battery.State.Full), Describe(DozewellItems.SmallBattery)),
            ("big battery", (DozewellItems.Compartment, Battery.State.Full), Describe(DozewellItems.BigBattery)),
            ("power", 1, visit.Find<SpaceStationPowerController>().CurrentStateIndex),
            ("plant", AlienPlant.State.NotGrown, visit.Find<AlienPlant>().CurrentState),
            ("jar", AlienPlantContainer.State.Closed, (AlienPlantContainer.State)visit.Find<AlienPlantContainer>().CurrentStateIndex),
            ("window", GooWindow.State.Clean, visit.Find<GooWindow>().CurrentState),
            (
                "planter",
                SpaceStationPlanterBox.State.Carrot,
                (SpaceStationPlanterBox.State)visit.Find<SpaceStationPlanterBox>().CurrentStateIndex
            ),
            ("stinger", DozewellItems.StingerHook, PointOf(DozewellItems.Stinger)),
            ("satellite", TractorBeamTarget.State.Far, visit.Find<TractorBeamTarget>("satellite").CurrentState),
            ("moon", TractorBeamTarget.State.Close, visit.Find<TractorBeamTarget>("moon").CurrentState),
            (
                "keypad",
                ReactorRoomAccessPanel.State.Locked,
                (ReactorRoomAccessPanel.State)visit.Find<ReactorRoomAccessPanel>().CurrentStateIndex
            ),
            (
                "airlock",
                (AirlockInterface.State.AirlockUnlocked, false),
                ((AirlockInterface.State)visit.Find<AirlockInterface>().CurrentStateIndex, AirlockDoor.IsOpen)
            ),
            ("astronaut", AstronautCharacter.State.InStationTimeTravel, visit.Find<AstronautCharacter>().CurrentState),
            .. new[]
            {
                DozewellItems.CabinKey,
                DozewellItems.Shoe,
                DozewellItems.Medal,
                DozewellItems.Bulb,
                NamedAssets.ItemKind("trophy_cube"),
            }.Select(static kind => (kind.Name, (object)false, (object?)(ItemManager.GetItem(kind)?.Object.ActiveInHierarchy == true))),
        ];
        // Mismatches are gathered into one list, so a single run names every wrong start instead
        // of stopping at the first. Equals is called on the expected value, which therefore must
        // not be null; a null actual value simply counts as a mismatch. For the five items at the
        // table's end, one that does not exist and one that is inactive both give false, and
        // either is accepted.
        Assert.Equal(
            [],
            starts
                .Where(static start => !start.Expected.Equals(start.Actual))
                .Select(static start => $"{start.What}: {start.Actual}, not {start.Expected}")
        );
        // A start with all the right states still fails if the visit recorded an error on the way
        // there.
        Assert.Empty(visit.Errors);

        // Expects the item to exist and to be attachable. If it is not, this throws while the
        // table is being built, and no list of mismatches appears.
        static AttachPointData? PointOf(ItemData kind) => ItemManager.GetItem(kind)!.AttachableItem!.PointData();

        // Joins place and charge in one tuple, so that a full battery in the wrong slot fails as
        // well as an empty one in the right slot.
        static object Describe(ItemData kind) =>
            (PointOf(kind), (Battery.State)ItemManager.GetItem(kind)!.Object.Get<Battery>()!.CurrentStateIndex);
    }

    [Fact]
    public void Whoever_clicks_the_creature_on_the_warm_column_is_told_what_keeps_it_there()
    {
        // The visit starts at the keypad, but no key is pressed: raising CodeEntered stands in for
        // typing the code, and only then does the player move on to the reactor.
        using var walk = Walkthrough.StartIn<Dozewell>("SpaceStation_Keypad", level: static () => Levels.DozewellOvertime);
        ReactorChannels.CodeEntered.Invoke();
        walk.Visit.StandAt("SpaceStation_Reactor");
        walk.Visit.Wait(2);
        walk.Player.Click(Creatures.Watt.Name);
        walk.Visit.UntilSaid("Station_WattHugs_Line");
        // The click must be answered with words only; an empty hand shows that it did not also
        // pick the creature up.
        Assert.Null(DeskPlayer.HeldBy());
    }

    /// <summary>It lies hidden in the cabin.</summary>
    [Fact]
    public void The_frog_guards_no_broken_radio()
    {
        // Setting the frog's state directly skips the steps that lead up to it. The player is then
        // brought right to the radio, where the line would be most likely to come.
        using var walk = Walkthrough.StartIn<Dozewell>("Swamp_Pier", level: static () => Levels.DozewellOvertime);
        walk.Visit.Find<FrogCharacter>().SetState((int)FrogCharacter.State.DuvuvEaten);
        walk.Visit.StandAt("Elevator");
        walk.Player.BringTo(walk.Visit.Find<Radio>().Transform.Position);
        // Silence can only be checked after a while, so the line gets three seconds in which it
        // could be heard.
        walk.Visit.Wait(3);
        Assert.False(Visit.IsSaid("Frog_Radio_Line"));
    }

    /// <summary>The seed has become the carrot, so it is not back in its bag.</summary>
    [Fact]
    public void A_carrot_in_the_pack_is_all_that_there_is_of_its_seed_also_after_a_load()
    {
        // The seed is received and pocketed before the carrot is grown, so the pack has held the
        // seed when the reload comes. Both items are checked together afterwards: a load that
        // brought the seed back next to the carrot would fail, and so would one that lost the
        // carrot.
        using var walk = Walkthrough.StartIn<Dozewell>("SpaceStation_Lab", level: static () => Levels.DozewellOvertime);
        walk.Player.Receive(DozewellItems.Seed.Name);
        walk.Player.Pocket();
        walk.GrowCarrot();
        walk.Visit.Reload("SpaceStation_Lab");

        Assert.Equal((false, true), (ItemManager.Exists(DozewellItems.Seed), ItemManager.Exists(DozewellItems.Carrot)));
    }
}
