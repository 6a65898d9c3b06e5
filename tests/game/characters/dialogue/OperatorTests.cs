/// <summary>
/// Plays calls to the operator through in loaded levels and checks which lines are spoken. A call
/// starts with the lever or with an event channel; DeskPlayer then answers questions and sends
/// hints on, while UntilSaid waits for each line by its term. The waits form a script: an answer
/// counts only for the question that is up, so the steps can't change places. Goals, session
/// records and playing voices are reached through static members, and tests set goals or records
/// before the step that reads them.
/// </summary>
public sealed class OperatorTests
{
    [Fact]
    public void The_lever_calls_the_operator_who_gives_a_vague_hint_and_then_a_plain_one()
    {
        using var visit = Visit.To<Hub>("Elevator");
        var player = new DeskPlayer(visit);
        var controller = visit.Find<TextHintController>();
        Assert.False(controller.IsActive);

        player.Drag("lever_big_arm", 0, 300);
        visit.UntilSaid("Operator_Hint_Intro_01");
        // Yes to the first question brings the vague hint, yes to the second the specific one.
        // Continue is needed after each hint before the call moves on.
        player.Answer(yes: true);
        visit.UntilSaid("Operator_Hint_Loading_02");
        visit.UntilSaid("Hub_Hint_WinKey_Vague");
        player.Continue();
        visit.UntilSaid("Operator_Hint_More_02");
        player.Answer(yes: true);
        visit.UntilSaid("Operator_Hint_Loading_01");
        visit.UntilSaid("Hub_Hint_WinKey_Specific");
        player.Continue();
        visit.UntilSaid("Operator_Hint_Goodbye_02");
        visit.Until(() => !controller.IsActive, seconds: 3);
        visit.Wait(0.5f);

        Assert.Contains("Operator_HangUp", visit.PlayedSounds);
        // The line noise loops, so it would go on after the call if hanging up did not stop it.
        Assert.DoesNotContain(Sound.Voices, static voice => voice is { IsPlaying: true, Group.Name: "Operator_Line_Loop" });
        Assert.Equal(0, ElevatorManager.ActiveElevator!.CurrentFloor!.Data.FloorNumber);
        Assert.Empty(visit.Errors);
    }

    [Fact]
    public void A_second_pull_on_HELP_ends_the_call_also_at_a_question()
    {
        using var visit = Visit.To<Hub>("Elevator");
        var player = new DeskPlayer(visit);
        player.Drag("lever_big_arm", 0, 300);
        visit.UntilSaid("Operator_Hint_Intro_01");

        // The intro question is still open here and gets no answer, so only the pull can end the
        // call.
        player.Drag("lever_big_arm", 0, 300);

        visit.Until(() => !visit.Find<TextHintController>().IsActive, seconds: 3);
    }

    [Theory]
    [InlineData(0.2f)]
    [InlineData(2)]
    public void Leaving_ends_a_call_also_while_it_rings(float after)
    {
        using var visit = Visit.To<Workshop>("Elevator");
        Channel("Cabin_OperatorCalled").Invoke();
        visit.Wait(after);
        // This makes sure that the call had begun in both cases; otherwise the checks after
        // leaving would pass without a call.
        Assert.Contains(Sound.Voices, static voice => voice is { IsPlaying: true, Group.Name: "Operator_Line_Loop" });

        visit.StandAt("Workshop_Centre");
        visit.Wait(2);

        Assert.False(visit.Find<TextHintController>().IsActive);
        Assert.DoesNotContain(Sound.Voices, static voice => voice is { IsPlaying: true, Group.Name: "Operator_Line_Loop" });
    }

    [Fact]
    public void The_lobby_button_takes_over_a_call_and_yes_leads_to_the_hub()
    {
        using var visit = Visit.To<Workshop>("Elevator");
        var player = new DeskPlayer(visit);
        Channel("Cabin_OperatorCalled").Invoke();
        visit.UntilSaid("Operator_Hint_Intro_01");

        // The click comes while the hint question is open. The new question replaces it, so the
        // yes below agrees to the lobby and not to a hint.
        player.Click(Scenes.FindObject("lobby_button_place")!.Transform.Position);
        visit.UntilSaid("Operator_Hint_ReturnToLobby_03");
        player.Answer(yes: true);

        // The scene's name alone is not enough, as the level may still be loading when it is
        // already active.
        visit.Until(() => Scenes.Active.Name == nameof(Hub) && !LevelManager.instance!.IsLoadingLevel(), seconds: 6);
        Assert.Empty(visit.Errors);
    }

    [Theory]
    [InlineData(0, "Operator_Bonus_ZedAveveCount_CountLine_03")]
    [InlineData(1, "Operator_Bonus_ZedAveveCount_CountLine_03")]
    [InlineData(2, "Operator_Hint_Goodbye_02")]
    public void After_the_hint_on_the_last_goal_or_without_one_the_operator_counts_the_hidden_creatures(int goalsLeft, string term)
    {
        using var visit = Visit.To<Annex>("Elevator");
        var player = new DeskPlayer(visit);
        visit.Find<ElevatorIntro>().CompleteIntro();
        visit.Wait(1);
        SessionManager.instance!.SaveSessionData();
        var creatures = Scenes
            .FindAll<ZedAveveBase>(includeInactive: true)
            .FindAll(static creature => creature.Data == Creatures.Alto || creature.Data == Creatures.Corky);
        foreach (var creature in creatures)
            creature.SetState(ZedAveveBase.State.Deposited);
        // Leaves the last goalsLeft goals open. With 0 the operator goes straight to the count;
        // with 1 the hint is on the last goal and the count follows; with 2 another goal remains
        // after the hint, and he says goodbye instead.
        foreach (var goal in GoalManager.Goals.SkipLast(goalsLeft))
            GoalManager.SetComplete(goal);

        player.Drag("lever_big_arm", 0, 300);
        if (goalsLeft > 0)
        {
            // The tokens come from the goal that is next now, so the test does not depend on which
            // goals the level ends with.
            var hints = GoalManager.GetNextGoal()!.HintData;
            visit.UntilSaid("Operator_Hint_Intro_01");
            player.Answer(yes: true);
            visit.UntilSaid(hints._vagueToken);
            player.Continue();
            visit.UntilSaid("Operator_Hint_More_02");
            player.Answer(yes: true);
            visit.UntilSaid(hints._specificToken);
            player.Continue();
        }

        visit.UntilSaid(term);
    }

    [Fact]
    public void Where_nothing_is_left_to_do_or_find_the_operator_says_goodbye()
    {
        using var visit = Visit.To<Hub>("Elevator");
        foreach (var goal in GoalManager.Goals)
            GoalManager.SetComplete(goal);

        new DeskPlayer(visit).Drag("lever_big_arm", 0, 300);
        // There is no question first: with each goal complete and no creature to count, the first
        // line is already the goodbye.
        visit.UntilSaid("Operator_Hint_Goodbye_01");
        visit.Until(() => !visit.Find<TextHintController>().IsActive, seconds: 3);
    }

    [Fact]
    public void In_training_the_operator_counts_the_two_who_live_there_and_asks_for_nobody_who_is_posted()
    {
        using var visit = Visit.To<Training>("Training_Phone");
        var player = new DeskPlayer(visit);
        GoalManager.SetComplete(TrainingGoals.Passed);
        // One of the two is deposited, so the hints are about Sleet and the count that follows
        // ends in 01.
        visit.Find<ZedAveveBase>(Creatures.Bobbin.Name).SetState(ZedAveveBase.State.Deposited);

        Channel("Class_OperatorCalled").Invoke();
        visit.UntilSaid("Operator_Hint_Intro_01");
        player.Answer(yes: true);
        visit.UntilSaid("Training_Hint_Sleet_Vague");
        player.Continue();
        visit.UntilSaid("Operator_Hint_More_02");
        player.Answer(yes: true);
        visit.UntilSaid("Training_Hint_Sleet_Specific");
        player.Continue();
        visit.UntilSaid("Operator_Bonus_ZedAveveCount_CountLine_01");
        Channel("Class_OperatorCalled").Invoke();
        visit.Wait(1);

        visit.Find<ZedAveveBase>(Creatures.Sleet.Name).SetState(ZedAveveBase.State.Deposited);
        visit.StandAt("Training_Entrance");
        visit.StandAt("Training_Phone");
        Channel("Class_OperatorCalled").Invoke();
        // With Sleet deposited too, the call goes to the count without a question or a hint, and
        // the count is 0.
        visit.UntilSaid("Operator_Bonus_ZedAveveCount_CountLine_00");
    }

    /// <summary>Whoever has finished the game may not know that some creatures are there only at night.</summary>
    [Theory]
    [InlineData(false, false, "DaycareNights")]
    [InlineData(true, false, "DaycareNights")]
    [InlineData(false, true, "Daycare")]
    [InlineData(true, true, "DaycareRing")]
    public void HELP_in_the_house_tells_where_the_missing_creatures_are(bool hasDays, bool hasNights, string hint)
    {
        using var visit = Visit.To<Hub>("Elevator");
        GoalManager.SetComplete(HubGoals.HandInCube);
        var records = SessionManager.instance!.GetSessionData().zedAveveSaveData;
        records.AddRange(
            Creatures
                .Roster.AllZedAveves.Where(creature => creature.LevelData.Name.Contains("Overtime") ? hasNights : hasDays)
                .Select(static creature => new StateMachineSaveData(creature.VXID.ID, StateMachine.Type.ZedAveve) { stateIndex = 2 })
        );
        Assert.Equal(hint, GoalExtensions.NextHint);
    }

    /// <param name="state">The state in which the save slot has all creatures.</param>
    [Theory]
    [InlineData("Annex", 1, "Annex_Alto", false)]
    [InlineData("Annex", 2, "Annex_Alto", true)]
    [InlineData("AnnexOvertime", 1, "AnnexOvertime_Gem", false)]
    [InlineData("AnnexOvertime", 2, "AnnexOvertime_Gem", true)]
    [InlineData("Hub", 2, "Hub_Daycare", false)]
    [InlineData("Hub", 3, "Hub_Daycare", true)]
    public void Whoever_arrives_is_asked_for_no_creature_that_was_found_before(string level, int state, string goal, bool isReached)
    {
        // Declared before the visit and so disposed after it, which keeps the folder there for as
        // long as the game runs on it.
        using var saves = new SaveFolder();
        saves.SaveProgress();
        using var visit = Visit.FromTheStart(saves.Path);
        visit.Wait(8);
        var creatures = SessionManager.instance!.GetSessionData().zedAveveSaveData;
        // The records must be there before the level is loaded, as the goals are compared with
        // them on arrival. State 1 is not enough for the Annex goals but 2 is, while the daycare
        // goal in the hub needs 3.
        creatures.AddRange(
            Creatures.Roster.AllZedAveves.Select(creature => new StateMachineSaveData(creature.VXID.ID, StateMachine.Type.ZedAveve)
            {
                stateIndex = state,
            })
        );
        LevelData data = new[] { Levels.Annex, Levels.AnnexOvertime, Levels.Hub }.Single(data => data.Name == level);
        LevelManager.instance!.LoadLevel(data);
        visit.UntilIn(data);

        Assert.Equal(isReached, GoalManager.GetState(GoalManager.Goals.Single(data => data.Name == goal)));
    }

    [Theory]
    [InlineData(new int[0], 5)]
    [InlineData(new[] { 0, 1, 2, 3, 0 }, 3)]
    public void On_a_counting_level_the_operator_tells_how_many_creatures_are_left(int[] states, int left)
    {
        using var visit = Visit.To<Workshop>("Elevator");
        visit.Find<TextHintController>()._duvuvCountLevels = [Levels.Workshop];
        var records = SessionManager.instance!.GetSessionData().GetSaveDataByLevel(Levels.Workshop)!.stateMachines;
        // Records the level already has would add to the count, so only the ones given by the test
        // may remain.
        records.RemoveAll(static record => record.stateMachineType == StateMachine.Type.ZedAveve);
        records.AddRange(
            states.Select(static (state, i) => new StateMachineSaveData($"Creature {i}", StateMachine.Type.ZedAveve) { stateIndex = state })
        );

        Channel("Cabin_OperatorCalled").Invoke();

        // The last digit of the term is the number left. States 2 and 3 count as found, 0 and 1 do
        // not, so 0, 1, 2, 3, 0 leaves 3 of 5. Without records all 5 are left, so the total does
        // not come from the records.
        visit.UntilSaid($"Operator_Bonus_ZedAveveCount_CountLine_0{left}", seconds: 10);
    }
}
