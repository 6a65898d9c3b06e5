using static GoalCompletion;

/// <summary>
/// The operator's goals on both visits, in order. Each is completed by the state of something that is saved, so all come back with the
/// level, and it completes what it needed: a player may undo that afterwards.
/// </summary>
internal static class OfficeGoals
{
    /// <summary>The only goal of the visit with the key.</summary>
    public static GoalData Key => Goal("Key");

    public static GoalData Volunteers => Goal("Volunteers");
    public static GoalData Cube => Goal("Cube", Volunteers);
    public static GoalData Safe => Goal("Safe");
    public static GoalData Battery => Goal("Battery", Cube, Safe);
    public static GoalData Game => Goal("Game", Battery);
    public static GoalData Hat => Goal("Hat", Game);
    public static GoalData Ice => Goal("Ice", Hat);
    public static GoalData Scratch => Goal("Scratch", Ice);
    public static GoalData Corn => Goal("Corn", [Scratch], ("CornSummoned", static () => ItemManager.Exists(OfficeItems.Corn)));
    public static GoalData Drum => Goal("Drum", Corn);
    public static GoalData Cheese => Goal("Cheese", Game);
    public static GoalData Power => Goal("Power", [Cheese], ("PowerSummoned", static () => HasBothBatteries));
    public static GoalData BurntScreen => Goal("BurntScreen", Hat);
    public static GoalData Show => Goal("Show", Drum, Power, BurntScreen);

    public static GoalDataSet FirstVisit => Asset("Office", static name => new GoalDataSet { Name = name, _orderedGoals = [Key] });

    public static GoalDataSet Ending =>
        Asset("OfficeEnding", static name => new GoalDataSet
        {
            Name = name,
            _orderedGoals = [Volunteers, Cube, Safe, Battery, Game, Hat, Ice, Scratch, Corn, Drum, Cheese, Power, BurntScreen, Show],
        });

    /// <summary>Popcorn, power and screen can be seen to in any order.</summary>
    public static GoalBranches Branches =>
        new(
            new GoalBranch([Safe, Battery, Corn], [OfficePlaces.Table]),
            new GoalBranch([Game], [OfficePlaces.Console]),
            new GoalBranch([Hat, Ice, Scratch], [OfficePlaces.Ice, OfficePlaces.Sideboard]),
            new GoalBranch([Drum], [OfficePlaces.Popcorn]),
            new GoalBranch([Cheese], [OfficePlaces.Carpet]),
            new GoalBranch([Power, BurntScreen, Show], [OfficePlaces.Desk])
        );

    /// <summary>Connects the goals of this visit to what completes them. The floor must have been placed.</summary>
    public static void Place()
    {
        if (!OfficeVisits.IsEnding)
        {
            Key.CompletedBy(OfficeChannels.BookUnlocked);
            return;
        }

        var (karen, bud) = (Find<KarenTestSubjectCharacter>(), Find<BudTestSubjectCharacter>());
        Volunteers.CompletedWhen(
            InState(karen, TestSubjectCharacter.State.TalkedToPlayer),
            InState(bud, TestSubjectCharacter.State.TalkedToPlayer)
        );
        Cube.CompletedBy(Find<CEOCharacter>(), CEOCharacter.State.Giant);
        Safe.CompletedBy(Find<RotatorTriggeredObject>("Safe hinge"), TriggeredObjectBase.State.Forward);
        Battery.CompletedBy(Find<CEOOfficeButter>(), CEOOfficeButter.State.UsedForSummoning);
        Game.CompletedBy(bud, TestSubjectCharacter.State.Released);
        Hat.CompletedWhen([.. Find<StrawHat>()._Balloons.Select(static balloon => InState(balloon, Balloon.State.Popped))]);
        Ice.CompletedBy(karen, TestSubjectCharacter.State.Released);
        Scratch.CompletedBy(Find<CEOOfficeTrainerCharacter>(), CEOOfficeTrainerCharacter.State.NoSponge);
        Corn.CompletedBy(Find<PopcornMachine>(), PopcornMachine.State.Full);
        Drum.CompletedBy(Find<CEOProjectorCartridge>(), CEOProjectorCartridge.State.Full);
        Cheese.CompletedBy(Find<Balloon>("Balloon3"), Balloon.State.Popped);
        Power.CompletedWhen([.. Find<CEOOfficeProjector>()._BatteryAttachPoints.Select(static socket => Attached(socket))]);
        BurntScreen.CompletedBy(Find<CEOOfficeProjectorScreen>(), CEOOfficeProjectorScreen.State.Burned);
        Show.CompletedBy(Find<CEOCharacter>(), CEOCharacter.State.Cured);
    }

    static void CompletedWhen(this GoalData goal, params ConditionBase[] conditions)
    {
        var done = Channel($"{goal.Name}_Done");
        When(done.Name, conditions).Raises(done);
        goal.CompletedBy(done);
    }

    static bool HasBothBatteries =>
        ItemManager.GetAllItemsOfType(OfficeItems.Battery)?.All(static battery => battery.Object.ActiveSelf) == true;

    static GoalData Goal(string name, params GoalData[] needed) => Goal(name, needed, []);

    /// <param name="needed">The goals that have to come first. They are completed together with this one.</param>
    /// <param name="later">The names of hints for a part that is done already.</param>
    static GoalData Goal(string name, GoalData[] needed, params (string, Func<bool>)[] later)
    {
        var goal = GoalData.Define("Office", name, needed, later);
        goal._neededGoals = [.. needed];
        return goal;
    }
}
