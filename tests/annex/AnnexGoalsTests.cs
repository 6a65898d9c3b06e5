/*
 * Checks which goal or hint HELP offers next, by day in the Annex and by night in AnnexOvertime. A
 * test opens the level through Visit, changes the world by completing goals, detaching items or
 * setting creatures' states, and then compares GoalManager.GetNextGoal, NextHint or the operator's
 * spoken lines with what is expected. GoalManager, SessionManager and the other managers are
 * reached statically, so a visit must be open before they are asked. Two tests go through a save
 * folder and the menu, because they depend on what a session has stored.
 */
using static GoalExtensions;

/// <summary>The operator's hints, where puzzles can be solved in any order.</summary>
public sealed class AnnexGoalsTests
{
    /// <summary>
    /// Looked up anew at each use, so it belongs to the level that is loaded at that moment.
    /// </summary>
    static ItemAttachPoint Pit => AttachPointManager.GetAttachPoint(AnnexItems.TimePit)!;

    [Fact]
    public void HELP_speaks_of_the_branch_that_the_player_was_at_last()
    {
        using var visit = Visit.To<Annex>("Museum_Caveman");
        Assert.Equal(AnnexGoals.Ticket, GoalManager.GetNextGoal());
        GoalManager.SetComplete(AnnexGoals.Ticket);
        GoalManager.SetComplete(AnnexGoals.Crank);
        // The player still stands with the caveman, so Fire is next, although Glasses, Rope and
        // Fog come before it in the list further down.
        Assert.Equal(AnnexGoals.Fire, GoalManager.GetNextGoal());

        // The museum's hall leads everywhere, and changes nothing.
        var cases = new[]
        {
            ("Bathroom_Tub", AnnexGoals.Window),
            ("Museum_Hall", AnnexGoals.Window),
            ("DanceClub_Bar", AnnexGoals.Pipe),
            ("Museum_Dinosaur", AnnexGoals.Fire),
        };
        // The order of the cases matters. Museum_Hall yields Window because Bathroom_Tub was the
        // place before it; put after DanceClub_Bar, it would have to yield Pipe.
        foreach (var (place, expected) in cases)
            Assert.Equal(expected, visit.FindGoalAfter(place));

        // What is done stays done, and the branch goes on with its next goal. After it come the others.
        GoalManager.SetComplete(AnnexGoals.Window);
        // The club's door goes with the bathroom's branch, while the bar in the same club gave
        // Pipe above.
        Assert.Equal(AnnexGoals.Glasses, visit.FindGoalAfter("DanceClub_Door"));
        GoalData[] rest =
        [
            AnnexGoals.Glasses,
            AnnexGoals.Rope,
            AnnexGoals.Fog,
            AnnexGoals.Fire,
            AnnexGoals.RightLeg,
            AnnexGoals.Pipe,
            AnnexGoals.Guard,
        ];
        foreach (var goal in rest)
        {
            // Nobody moves during this loop, so the order follows from the club's door as the last
            // place. The first goal out of order fails here, before it is completed.
            Assert.Equal(goal, GoalManager.GetNextGoal());
            GoalManager.SetComplete(goal);
        }

        // LeftLeg comes up only now that ten goals are done: the seven above with Ticket, Crank
        // and Window.
        Assert.Equal(AnnexGoals.LeftLeg, GoalManager.GetNextGoal());
    }

    [Fact]
    public void After_the_key_was_fetched_HELP_speaks_of_the_creatures_that_are_still_at_large()
    {
        // Declared before both visits, so it is disposed after them and the folder outlives the
        // second game.
        using var saves = new SaveFolder();
        saves.StartGame();
        // The block ends the first visit before another starts on the same folder, so the second
        // has to load what the first one saved.
        using (var visit = Visit.FromTheStart(saves.Path))
        {
            visit.UntilIn(Levels.Menu);
            visit.LoadGame(Levels.Annex);
            visit.Find<MacGuffin>().SetState((int)MacGuffin.State.Collected);
            visit.Find<ZedAveveBase>("Alto").SetState(ZedAveveBase.State.Deposited);
            LevelManager.instance!.SetActiveLevelComplete(true);
            // The states have to be set by now, since this is what writes them down for the second
            // visit.
            SessionManager.instance!.RequestSave();
            SessionManager.instance.SaveBeforeLeaving();
        }

        using var later = Visit.FromTheStart(saves.Path);
        later.UntilIn(Levels.Menu);
        later.LoadGame(Levels.Annex);
        // This test hasn't completed a goal yet: both must count as done because of the key and
        // the creature in the loaded save.
        Assert.True(GoalManager.GetState(AnnexGoals.Dance) && GoalManager.GetState(AnnexGoals.Stray("Alto")));
        // TakeWhile stops in front of Dance, which is done already. What stays open are goals that
        // come after it.
        foreach (var goal in GoalManager.Goals.TakeWhile(static goal => goal != AnnexGoals.Dance))
            GoalManager.SetComplete(goal);

        // Alto was deposited before the save, so HELP passes over it to the next stray.
        Assert.Equal(AnnexGoals.Stray("Burble"), GoalManager.GetNextGoal());
    }

    [Fact]
    public void HELP_by_day_sends_nobody_for_what_they_have()
    {
        using var visit = Visit.To<Annex>("Elevator");
        (GoalData, ItemData)[] errands =
        [
            (AnnexGoals.Crank, AnnexItems.Crank),
            (AnnexGoals.Pipe, AnnexItems.Pipe),
            (AnnexGoals.LeftLeg, AnnexItems.LeftBone),
            (AnnexGoals.Egypt, AnnexItems.EgyptTicket),
            (AnnexGoals.Gear, AnnexItems.Gear),
            (AnnexGoals.Office, AnnexItems.Cap),
        ];
        foreach (var (goal, item) in errands)
        {
            // Marks what precedes the goal as done but leaves the goal itself open, so that HELP
            // has come as far as this errand.
            foreach (var earlier in GoalManager.Goals.TakeWhile(earlier => earlier != goal))
                GoalManager.SetComplete(earlier);

            // Cuts off the six characters of the prefix: Annex_Crank would leave Crank, and the
            // hint after taking the item would be CrankTaken.
            var name = goal.Name["Annex_".Length..];
            Assert.Equal(name, NextHint);
            Take(item);
            // The goal is still open here; having the item changes the hint, not the goal.
            Assert.Equal($"{name}Taken", NextHint);
        }
    }

    /// <summary>Each creature's hints, from those on how to begin to where it waits once it has come out.</summary>
    [Fact]
    public void HELP_in_overtime_goes_along_with_each_creature()
    {
        using var visit = Visit.To<Annex>("Elevator", level: static () => Levels.AnnexOvertime);
        var capsule = visit.Find<TimeCapsule>();
        (ZedAveveData Creature, (string Hint, Action Then)[] Steps)[] ways =
        [
            (Creatures.Gem, [("Gem", static () => Take(AnnexItems.CodeRing)), ("GemRing", () => { })]),
            (Creatures.Kite, [("Egg", static () => Take(AnnexItems.Egg)), ("Kite", () => { })]),
            (
                Creatures.Eon,
                [
                    ("Bury", () => capsule.Object.Get<AttachableItem>()!.ForceAttach(Pit, forceDetachFirst: true)),
                    ("Buried", DigUp),
                    ("Bury", () => capsule.SetState(TimeCapsuleBuilder.YEARS - TimeCapsule.SLOW_SPEED_AGE_AMOUNT)),
                    ("Eon", () => capsule.SetState(0)),
                    ("EonDue", () => { }),
                ]
            ),
            (Creatures.Icky, [("Icky", static () => NamedAssets.Channel("Bathroom_JacketPricked").Invoke()), ("IckyHeater", () => { })]),
            (Creatures.Jammies, [("Jammies", () => { })]),
        ];
        // The creatures are in the order in which HELP comes to them. One must be deposited before
        // the first hint of the next is due.
        foreach (var (creature, steps) in ways)
        {
            // A step pairs the hint expected now with the deed that leads to the next one. For
            // Eon: burying the capsule turns Bury into Buried, digging it up too young brings Bury
            // back, age turns that into Eon, and state 0 into EonDue. A last step does nothing, as
            // the creature is revealed below.
            foreach (var (hint, then) in steps)
            {
                Assert.Equal(hint, NextHint);
                then();
                // Gives the game some frames to take up the deed before the next hint is read.
                visit.Wait(0.5f);
            }

            var found = visit.Find<ZedAveveBase>(creature.Name);
            found.SetState(ZedAveveBase.State.Revealed);
            // Once out, the creatures share one hint, whatever their own steps were.
            Assert.Equal("AtLarge", NextHint);
            found.SetState(ZedAveveBase.State.Deposited);
            visit.StandAt("Museum_Lobby");
            visit.StandAt("Elevator");
        }

        // With the whole list deposited there is nothing left to hint at, which shows as null and
        // not as an empty text.
        Assert.Null(NextHint);

        // Left on the hole, it would be buried again.
        void DigUp()
        {
            capsule.Object.Get<AttachableItem>()!.ForceDetach(useAttachTimeout: true);
            capsule.Transform.Position += Vector3.UnitX;
        }
    }

    [Fact]
    public void Overtime_that_begins_anew_is_about_the_ghosts_of_those_who_were_found()
    {
        using var saves = new SaveFolder();
        saves.StartGame();
        using var visit = Visit.FromTheStart(saves.Path);
        visit.UntilIn(Levels.Menu);
        visit.LoadGame(Levels.AnnexOvertime);
        var slot = SessionManager.instance!.GetSessionData();
        // Written into the slot and not to the creatures in the scene, because the shift that is
        // loaded below starts from the slot.
        foreach (var creature in Creatures.Roster.LivingIn(Levels.AnnexOvertime))
            slot.GetZedAveveSaveData(creature.VXID)!.stateIndex = (int)ZedAveveBase.State.InDaycare;

        // Must come after the loop and before the load: the level's own progress goes, while the
        // creatures still count as found, which makes them ghosts.
        slot.ClearSaveDataForLevel(Levels.AnnexOvertime, carryOverLevelCompletionValues: true);
        DirectStart.Load(nameof(Annex), Levels.AnnexOvertime, "Elevator");
        visit.UntilSaid("Annex_OvertimeIntro_Unpaid");
        var player = new DeskPlayer(visit);
        player.Continue();
        visit.UntilSaid("Annex_OvertimeIntro_Ghosts");
        player.Continue();
        // The operator is called only after the intro has ended, so that its lines and his don't
        // mix.
        visit.Until(() => visit.Find<ElevatorIntro>().HasPlayedIntro, seconds: 3);

        // All cards say FOUND, so the operator asks for nobody, and only counts the ghosts.
        NamedAssets.Channel("Cabin_OperatorCalled").Invoke();
        // The number at the end counts the ghosts still about: five now, and four once Gem is
        // deposited.
        visit.UntilSaid("Operator_Bonus_ZedAveveCount_CountLine_05");
        visit.Find<ZedAveveBase>("Gem").SetState(ZedAveveBase.State.Deposited);
        visit.StandAt("Museum_Lobby");
        visit.StandAt("Elevator");
        visit.Wait(1);
        NamedAssets.Channel("Cabin_OperatorCalled").Invoke();
        visit.UntilSaid("Operator_Bonus_ZedAveveCount_CountLine_04");
    }

    [Fact]
    public void HELP_tells_on_which_floor_a_creature_waits_that_has_come_out()
    {
        using var visit = Visit.To<Annex>("Elevator", level: static () => Levels.AnnexOvertime);
        var player = new DeskPlayer(visit);
        // Skips the intro, so that the operator can be called at once.
        visit.Find<ElevatorIntro>().CompleteIntro();
        var gem = visit.Find<ZedAveveBase>("Gem");
        gem.SetState(ZedAveveBase.State.Revealed);
        foreach (var (point, floor) in new[] { ("Museum_Lobby", "1"), ("DanceClub_Bar", "3") })
        {
            // Gem is moved without touching its state, so the floor in the hint has to come from
            // where it is now.
            gem.Transform.Position = VXTeleportManager.GetPoint(NamedAssets.Asset<VXTeleportPointData>(point))!.Transform.Position;
            NamedAssets.Channel("Cabin_OperatorCalled").Invoke();
            visit.Until(static () => Visit.Bubbles.Any(static bubble => bubble is { Type: TextBox.MessageType.YesOrNo }), seconds: 9);
            player.Answer(yes: true);
            visit.UntilSaid("Cabin_Hint_AtLarge_Vague");
            player.Continue();
            visit.Until(static () => Visit.Bubbles.Any(static bubble => bubble is { Type: TextBox.MessageType.YesOrNo }), seconds: 9);
            player.Answer(yes: true);
            // The first yes brought a vague line, and this second one has to name the floor. The
            // full stop belongs to the match: without it, "floor 1" would also be found in "floor
            // 12".
            visit.Until(() => Visit.Bubbles.Any(bubble => bubble.Text.Contains($"floor {floor}.")), seconds: 9);
            NamedAssets.Channel("Cabin_OperatorCalled").Invoke();
            visit.Wait(1);
        }
    }

    [Fact]
    public void HELP_in_overtime_speaks_of_what_is_still_to_be_done()
    {
        using var visit = Visit.To<Annex>("Elevator", level: static () => Levels.AnnexOvertime);
        Assert.Equal("Gem", NextHint);
        var creatures = Scenes
            .FindAll<ZedAveveBase>()
            .Where(static creature => creature.Data == Creatures.Gem || creature.Data == Creatures.Kite);
        foreach (var creature in creatures)
            creature.SetState(ZedAveveBase.State.Deposited);
        // One slow step short of full age, the state in which the capsule's hint is Eon and no
        // longer Bury.
        visit.Find<TimeCapsule>().SetState(TimeCapsuleBuilder.YEARS - TimeCapsule.SLOW_SPEED_AGE_AMOUNT);

        Assert.Equal("Icky", visit.FindHintAfter("Bathroom_Tub"));
        // The deck has to be asked about last, since the operator's lines below follow from it and
        // speak of Eon.
        Assert.Equal("Eon", visit.FindHintAfter("DanceClub_Deck"));

        var player = new DeskPlayer(visit);
        visit.Find<ElevatorIntro>().CompleteIntro();
        visit.Wait(1);
        // Pulls the lever with the mouse instead of invoking the operator's channel, so the way
        // from the lever to him is tested too.
        player.Drag("lever_big_arm", 0, 300);
        visit.UntilSaid("Operator_Hint_Intro_01");
        player.Answer(yes: true);
        visit.UntilSaid("Annex_NightHint_Eon_Vague");
        player.Continue();
        visit.UntilSaid("Operator_Hint_More_02");
        player.Answer(yes: true);
        visit.UntilSaid("Annex_NightHint_Eon_Specific");
    }

    /// <summary>
    /// Detaches the item from its place and puts it into no hand; for the hints that counts as
    /// taken. An item that isn't in the level ends in a null reference, not in a failed assertion.
    /// </summary>
    static void Take(ItemData item) => ItemManager.GetItem(item)!.AttachableItem!.ForceDetach(useAttachTimeout: true);
}
