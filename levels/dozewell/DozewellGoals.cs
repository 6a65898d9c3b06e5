using static GoalCompletion;

/// <summary>
/// The day's goals, in order. Each is completed by the state of something that is saved, so all come back with the level. What a player can
/// undo is open again until it has served its purpose.
/// </summary>
internal static class DozewellGoals
{
    public static GoalData Antenna => Goal("Antenna");
    public static GoalData Television => Goal("Television", Antenna);
    public static GoalData Cabin =>
        GoalData.Define("Dozewell", "Cabin", [], ("CabinKey", static () => ItemManager.IsTaken(DozewellItems.CabinKey)));
    public static GoalData Park => Goal("Park");
    public static GoalData Hen => Goal("Hen");
    public static GoalData Stinger => Goal("Stinger");
    public static GoalData Plant => Goal("Plant");
    public static GoalData Sunlight => Goal("Sunlight");
    public static GoalData Flower => Goal("Flower");
    public static GoalData Cage => Goal("Cage");
    public static GoalData Charge => Goal("Charge", Hen);
    public static GoalData Smoke => Goal("Smoke");
    public static GoalData Bulb => Goal("Bulb");
    public static GoalData Honey => Goal("Honey");
    public static GoalData Frog => Goal("Frog");
    public static GoalData Formula => Goal("Formula");
    public static GoalData Code => Goal("Code");
    public static GoalData Reactor => Goal("Reactor");
    public static GoalData Tide => Goal("Tide", Reactor);
    public static GoalData Shoe => Goal("Shoe", Park, Tide);
    public static GoalData Clog => Goal("Clog");
    public static GoalData Medal => Goal("Medal");
    public static GoalData Tune => Goal("Tune");

    /// <summary>Nothing that comes before the airlock's door matters once it is open.</summary>
    public static GoalData Airlock => Goal("Airlock", [.. BeforeAirlock]);

    public static GoalData Cube => Goal("Cube");

    public static GoalDataSet All =>
        Asset("Dozewell", static name => new GoalDataSet { Name = name, _orderedGoals = [.. BeforeAirlock, Airlock, Cube] });

    /// <summary>By day the floors can be worked on in many orders.</summary>
    public static GoalBranches Branches =>
        new(
            new GoalBranch([Antenna, Television], [LivingRoomPlaces.Rug, LivingRoomPlaces.Set, LivingRoomPlaces.Sideboard]),
            new GoalBranch([Cabin, Park], [SwampPlaces.Pier, SwampPlaces.Door]),
            new GoalBranch([Hen], [SwampPlaces.Coop]),
            new GoalBranch([Stinger, Honey], [HivePlaces.Stall]),
            new GoalBranch([Plant, Sunlight, Flower], [StationPlaces.Mirrors, StationPlaces.Lab]),
            new GoalBranch([Cage, Charge, Formula], [StationPlaces.Entry, StationPlaces.Control]),
            new GoalBranch([Smoke, Bulb, Clog], [HivePlaces.Panel]),
            new GoalBranch([Frog], [SwampPlaces.Porch]),
            new GoalBranch([Code, Reactor, Tune], [StationPlaces.Keypad, StationPlaces.Reactor]),
            new GoalBranch([Tide, Airlock, Cube], [StationPlaces.Tractor]),
            new GoalBranch([Shoe], [SwampPlaces.Bed]),
            new GoalBranch([Clog, Medal], [HivePlaces.Hall, HivePlaces.Throne])
        );

    /// <summary>Connects each goal to what completes it. All floors must have been placed.</summary>
    public static void Place()
    {
        ListNeeds();
        Antenna.CompletedByTaking(DozewellItems.Antenna);
        Television.CompletedBy(Find<LivingRoomTV>(), LivingRoomTV.State.Bee, LivingRoomTV.State.Fishing, LivingRoomTV.State.Astronaut);
        Cabin.CompletedBy(DozewellChannels.CabinOpen);
        Park.CompletedWhile(Find<FishingBoat>(), static place => place == Swamp.AT_CHIMNEY, until: Shoe);
        Hen.CompletedByTaking(DozewellItems.SmallBattery);
        Stinger.CompletedBy(
            Find<MerchantBeeCharacter>(),
            MerchantBeeCharacter.State.StingerMissing,
            MerchantBeeCharacter.State.HasSunflower
        );
        // Once the airlock is open, nothing needs the light.
        Plant.CompletedWhile(Find<AlienPlant>(), static state => state == (int)AlienPlant.State.NotGrown, until: Airlock);
        ChannelRelay.On(PowerChannels.SunlightReceived).Call(static isLit => Sunlight.Update(isLit, until: Airlock)).DestroyedInOvertime();
        Flower.CompletedBy(BotanyChannels.Flowered);
        Cage.CompletedBy(DozewellChannels.CageOpen);
        Charge.CompletedBy(FindBattery(DozewellItems.SmallBattery), Battery.State.Full);
        Smoke.CompletedBy(DozewellChannels.Smoked);
        Bulb.CompletedBy(DozewellChannels.BulbTaken);
        Honey.CompletedBy(Find<MerchantBeeCharacter>(), MerchantBeeCharacter.State.HasSunflower);
        Frog.CompletedBy(Find<Radio>(), Radio.State.Broken);
        // The small battery's recipe would leave it half full.
        Formula.CompletedWhile(FindBattery(DozewellItems.BigBattery), static charge => charge == (int)Battery.State.Full, until: Airlock);
        Code.CompletedBy(Find<ReactorRoomAccessPanel>(), ReactorRoomAccessPanel.State.Unlocked);
        // Later the battery is borrowed for the bees' lift.
        Reactor.CompletedWhile(
            Find<SpaceStationPowerController>(),
            static level => level >= SpaceStationPowerController.MAX_POWER_LEVEL,
            until: Tide
        );
        Tide.CompletedWhile(Find<TractorBeamTarget>("moon"), static place => place == (int)TractorBeamTarget.State.Far, until: Shoe);
        Shoe.CompletedBy(Find<GatorCharacter>(), GatorCharacter.State.Sulking, GatorCharacter.State.Disabled);
        Clog.CompletedBy(Find<BeeKeeperCharacter>(), BeeKeeperCharacter.State.ChasedAway);
        Medal.CompletedBy(Find<GatorCharacter>(), GatorCharacter.State.Sulking);
        Tune.CompletedBy(DozewellChannels.Tuned);
        Airlock.CompletedBy(Find<AirlockInterface>(), AirlockInterface.State.AirlockUnlocked);
        Cube.CompletedBy(Find<AstronautCharacter>(), AstronautCharacter.State.InStation);
    }

    /// <summary>
    /// Completes the goal whenever the machine enters a fitting state, and reopens it when it leaves that again, so that HELP returns to a
    /// plant that was watered or a boat that was called away.
    /// </summary>
    /// <param name="until">Once this goal is complete, the other one has served its purpose, and stays complete.</param>
    static void CompletedWhile(this GoalData goal, StateMachine machine, Func<int, bool> isReached, GoalData until)
    {
        ChannelRelay.On(LevelRestorer.Restored).Call(() => Update(machine.CurrentStateIndex)).DestroyedInOvertime();
        ChannelRelay.On(machine.OnStateUpdated).Call(Update).DestroyedInOvertime();

        void Update(int state) => goal.Update(isReached(state), until);
    }

    static void Update(this GoalData goal, bool isReached, GoalData until)
    {
        if (isReached)
            GoalManager.SetComplete(goal);
        else if (!GoalManager.GetState(until))
            GoalManager.Reopen(goal);
    }

    /// <summary>
    /// A goal that is complete brings nothing before it, though that may have been undone. So each lists all that its hints take for granted
    /// and that can be undone.
    /// </summary>
    static void ListNeeds()
    {
        Television._neededGoals = [Antenna];
        Cabin._neededGoals = [Television];
        Stinger._neededGoals = [Cabin];
        Plant._neededGoals = [Stinger];
        Sunlight._neededGoals = [Plant];
        // The seed is the stinger's change.
        Flower._neededGoals = [Stinger, Sunlight];
        Cage._neededGoals = [Sunlight];
        Charge._neededGoals = [Hen, Cage, Sunlight];
        Smoke._neededGoals = [Charge];
        Bulb._neededGoals = [Smoke];
        Honey._neededGoals = [Flower];
        Frog._neededGoals = [Bulb, Honey];
        Formula._neededGoals = [Frog, Sunlight];
        Code._neededGoals = [Sunlight];
        Reactor._neededGoals = [Formula, Code, Sunlight];
        // The boat's place matters once the moon can be pushed. The water must not fall before the boat is over the gator.
        Park._neededGoals = [Television, Reactor];
        // Also for a boat that has been parked early.
        Tide._neededGoals = [Park, Reactor];
        Shoe._neededGoals = [Park, Tide];
        // The big battery has to feed the reactor first.
        Clog._neededGoals = [Tide, Formula];
        Medal._neededGoals = [Shoe, Clog];
        Tune._neededGoals = [Reactor, Formula];
        Airlock._neededGoals = [Medal, Tune, Formula, Sunlight];
        Cube._neededGoals = [Airlock];
    }

    static GoalData[] BeforeAirlock =>
        [
            Antenna,
            Television,
            Cabin,
            Hen,
            Stinger,
            Plant,
            Sunlight,
            Flower,
            Cage,
            Charge,
            Smoke,
            Bulb,
            Honey,
            Frog,
            Formula,
            Code,
            Reactor,
            Park,
            Tide,
            Shoe,
            Clog,
            Medal,
            Tune,
        ];

    static Battery FindBattery(ItemData kind) => Scenes.FindAll<Battery>(includeInactive: true).First(battery => battery.Item.Data == kind);

    static GoalData Goal(string name, params GoalData[] completedToo) => GoalData.Define("Dozewell", name, completedToo);
}
