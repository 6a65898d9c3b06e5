/*
 * Checks which goal or hint the operator would give, depending on what is done, where the player
 * stands and what state the scene is in. Goals are marked complete directly, or through the
 * channels and objects they depend on, and then the next goal is read. By day the tests compare
 * goals from DozewellGoals, and the night test compares the names of hints. The goals live in a
 * shared set, so a table of cases has to reset it before each one.
 */
using static DozewellGoals;

/// <summary>The operator's hints by day, when the floors can be worked on in many orders.</summary>
public sealed class DozewellGoalsTests
{
    [Fact]
    public void HELP_speaks_of_what_the_player_is_stuck_at_or_of_what_it_needs_first()
    {
        using var visit = Visit.To<Dozewell>("Elevator");
        // With nothing done, the elevator suggests no subject of its own and the first goal is the
        // antenna.
        Assert.Equal(Antenna, GoalManager.GetNextGoal());
        (GoalData[], string, GoalData)[] cases =
        [
            ([], "Swamp_Coop", Hen),
            ([], "Hive_Panel", Hen),
            ([], "Hive_Stall", Antenna),
            ([], "SpaceStation_Tractor", Antenna),
            ([Television], "Hive_Stall", Cabin),
            ([Television], "Swamp_Pier", Cabin),
            ([Television, Hen], "SpaceStation_Tractor", Cabin),
            ([Television, Cabin, Park], "SpaceStation_Tractor", Hen),
            ([Television, Cabin, Stinger], "SpaceStation_Lab", Plant),
            ([Television, Cabin, Plant, Sunlight], "SpaceStation_Lab", Stinger),
            ([Television, Cabin, Stinger, Plant], "SpaceStation_Keypad", Sunlight),
            ([Television, Cabin, Stinger, Plant, Sunlight], "SpaceStation_Keypad", Code),
            ([Television, Cabin, Stinger, Plant, Sunlight], "SpaceStation_Lab", Flower),
            ([Television, Cabin, Stinger, Plant, Sunlight, Hen], "Hive_Panel", Cage),
            ([Television, Cabin, Stinger, Plant, Sunlight, Cage, Charge], "Hive_Panel", Smoke),
            ([Television, Cabin, Stinger, Plant, Sunlight, Cage, Charge, Smoke, Bulb], "Swamp_Porch", Flower),
            ([.. Until(Code)], "Hive_Hall", Code),
            ([.. Until(Code)], "SpaceStation_Tractor", Code),
            ([.. Until(Tide).Except([Park])], "SpaceStation_Tractor", Park),
            ([.. Until(Charge).Except([Sunlight])], "SpaceStation_Control", Sunlight),
            ([.. Until(Shoe).Except([Park])], "Swamp_Bed", Park),
            ([.. Until(Clog)], "SpaceStation_Reactor", Tune),
            ([.. Until(Clog)], "Hive_Throne", Clog),
            ([Airlock], "SpaceStation_Tractor", Cube),
        ];
        // The place can decide between goals that are equally open. With Television, Cabin,
        // Stinger, Plant and Sunlight done, SpaceStation_Keypad leads to Code but SpaceStation_Lab
        // to Flower. A missing requirement comes before the place's own goal: with all before Tide
        // done except Park, the tractor room leads to Park.
        foreach (var (done, place, expected) in cases)
        {
            // Goals completed by one case would otherwise still count in the next, and later rows
            // often have fewer goals done than earlier ones.
            All.InitializeSet();
            Array.ForEach(done, static goal => GoalManager.SetComplete(goal));
            // The place is compared along with the goal so that a failing row can be recognised.
            Assert.Equal((place, expected.Name), (place, visit.FindGoalAfter(place)?.Name));
        }
    }

    [Fact]
    public void Neither_the_way_to_the_elevator_nor_a_turn_of_the_television_changes_the_subject()
    {
        using var visit = Visit.To<Dozewell>("Elevator");
        Array.ForEach([Television, Cabin, Stinger, Plant, Sunlight], static goal => GoalManager.SetComplete(goal));
        visit.StandAt("SpaceStation_Keypad");
        // Staying this long makes the keypad the subject. The stops that follow have no wait of
        // their own between them, so the player merely passes through.
        visit.Wait(GoalBranches.STAY);
        visit.StandAt("SpaceStation_Lab");
        visit.StandAt("SpaceStation_Entry");
        visit.StandAt("Elevator");
        visit.StandAt("LivingRoom_Set");
        // Even a full stay at the television must not replace the subject.
        visit.Wait(GoalBranches.STAY);
        // With the same five goals done, the table above expects Flower for the lab, so Code here
        // shows that passing through the lab didn't count.
        Assert.Equal(Code, GoalManager.GetNextGoal());
    }

    [Fact]
    public void HELP_comes_back_to_the_sunlight_when_a_turned_mirror_takes_the_power()
    {
        using var visit = Visit.To<Dozewell>("SpaceStation_Lab");
        var power = visit.Find<SpaceStationPowerController>();
        Array.ForEach([Television, Cabin, Stinger, Plant], static goal => GoalManager.SetComplete(goal));
        // The channel reports the light directly, and the controller and the goal both have to
        // follow it.
        PowerChannels.SunlightReceived.Invoke(true);
        visit.Wait(0.5f);
        Assert.Equal((1, true), (power.CurrentStateIndex, GoalManager.GetState(Sunlight)));

        PowerChannels.SunlightReceived.Invoke(false);
        visit.Wait(0.5f);
        // The goal was complete a moment ago, so losing the light must take that back.
        Assert.Equal(Sunlight, GoalManager.GetNextGoal());

        PowerChannels.SunlightReceived.Invoke(true);
        visit.Wait(0.5f);
        Assert.True(GoalManager.GetState(Sunlight));
    }

    [Fact]
    public void HELP_comes_back_to_boat_and_moon_until_the_shoe_is_taken()
    {
        using var visit = Visit.To<Dozewell>("Elevator");
        var (boat, moon) = (visit.Find<FishingBoat>(), visit.Find<TractorBeamTarget>("moon"));
        // Park itself is not marked here, nor is Tide. Whether they count as done is read from the
        // boat and the moon set below.
        Array.ForEach([.. Until(Park)], static goal => GoalManager.SetComplete(goal));
        boat.LoadIntoState(Swamp.AT_CHIMNEY);
        moon.LoadIntoState((int)TractorBeamTarget.State.Far);
        Assert.Equal(Shoe, GoalManager.GetNextGoal());

        boat.LoadIntoState(0);
        // The boat has left the chimney, so Park is open again. It stays the answer when the moon
        // is moved too, because it comes before Tide.
        Assert.Equal(Park, GoalManager.GetNextGoal());
        moon.LoadIntoState((int)TractorBeamTarget.State.Close);
        Assert.Equal(Park, GoalManager.GetNextGoal());
        boat.LoadIntoState(Swamp.AT_CHIMNEY);
        // The boat is back in place, which leaves only the moon, now close, to be put right.
        Assert.Equal(Tide, GoalManager.GetNextGoal());

        GoalManager.SetComplete(Shoe);
        boat.LoadIntoState(0);
        // Once the shoe is taken, the boat may leave the chimney without bringing Park back.
        Assert.Equal(Clog, GoalManager.GetNextGoal());
    }

    [Fact]
    public void HELP_sends_nobody_for_what_was_left_lying_before_the_game_was_saved()
    {
        using var visit = Visit.To<Dozewell>("SpaceStation_Tractor");
        new DeskPlayer(visit).Receive(DozewellItems.Antenna.Name);
        new DeskPlayer(visit).Press(DesktopAction.Throw, thenWait: 3);
        // The antenna is lying on the floor when the game is reloaded. The goal must still be
        // Television and not go back to fetching the antenna.
        visit.Reload("Elevator", seconds: 2);
        Assert.Equal(Television, GoalManager.GetNextGoal());
    }

    [Fact]
    public void HELP_at_night_knows_what_the_player_has_and_whom_they_visited()
    {
        using var visit = Visit.To<Dozewell>("LivingRoom_Dust", level: static () => Levels.DozewellOvertime);
        var player = new DeskPlayer(visit);
        ExpectAfter("Swamp_Coop", "Egg");
        var egg = ItemManager.GetItem(DozewellItems.Egg)!.Object;
        // Switching the egg's object on counts as having it, and switching it off as having lost
        // it, so the hint goes from Egg to Yolk and back.
        egg.ActiveSelf = true;
        ExpectAfter("Swamp_Coop", "Yolk");
        egg.ActiveSelf = false;
        // A lost egg is soon back.
        visit.StandAt("Swamp_Coop");
        visit.StandAt("Elevator");
        // The hint is read directly after the walk to the elevator, which must not change the
        // subject from the coop.
        Assert.Equal("Egg", GoalExtensions.NextHint);
        ExpectAfter("Swamp_Porch", "Swallow");
        ExpectAfter("Hive_Hall", "Can");
        visit.StandAt("LivingRoom_Dust");
        visit.Wait(0.5f);
        player.Take("smoke_canister");
        player.Pocket();
        // The hall asked for the can before. With the canister in the pocket the hint moves on to
        // its use.
        ExpectAfter("Hive_Hall", "Bees");
        // The frog's porch is where the chips hang.
        ExpectAfter("Swamp_Porch", "Bees");
        NamedAssets.Channel("Swamp_BeesGone").Invoke();
        ExpectAfter("Hive_Hall", "Munchie");
        ExpectAfter("Swamp_Pier", "Soggy");
        ExpectAfter("Hive_Stall", "Munchie");
        ExpectAfter("SpaceStation_Reactor", "Code");
        // The unlocked panel settles the Code hint, so the reactor's next hint is Watt.
        visit.Find<ReactorRoomAccessPanel>().LoadIntoState((int)ReactorRoomAccessPanel.State.Unlocked);
        var (battery, reactor) = (
            ItemManager.GetItem(DozewellItems.BigBattery)!.AttachableItem!,
            AttachPointManager.GetAttachPoint(DozewellItems.Compartment)!
        );
        Assert.Equal("Watt", GoalExtensions.NextHint);
        // Without the battery in its compartment the power has to come first, and putting it back
        // below restores the Watt hint.
        battery.ForceDetach(useAttachTimeout: true);
        visit.Wait(0.5f);
        Assert.Equal("WattPower", GoalExtensions.NextHint);
        battery.ForceAttach(reactor);
        visit.Wait(2);
        Assert.Equal("Watt", GoalExtensions.NextHint);
        visit.StandAt("SpaceStation_Reactor");
        // The creature has to be revealed before it can be taken. Once it is in the pocket, the
        // hint turns to Posting.
        visit.Find<ReactorRoomZedAveve>().Reveal(null);
        visit.Wait(3);
        player.Take(Creatures.Watt.Name);
        player.Pocket();
        ExpectAfter("Hive_Stall", "Posting");

        void ExpectAfter(string place, string hint) => Assert.Equal((place, hint), (place, visit.FindHintAfter(place)));
    }

    /// <summary>
    /// Yields the goals that come before the given one in order, without that goal itself. A goal
    /// that isn't in the list would yield them all.
    /// </summary>
    static IEnumerable<GoalData> Until(GoalData goal) => All.OrderedGoals.TakeWhile(earlier => earlier != goal);
}
