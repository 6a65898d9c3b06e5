/*
 * Checks which hint GoalManager gives next in the office's ending level. One test drives the
 * scene's state machines through the puzzle in order and compares the next goal after each step,
 * then reloads to see that the goal states are kept. The other leaves the scene's objects alone:
 * it marks goals complete directly and asks which goal is named for a given place.
 */
using static OfficeGoals;

/// <summary>The operator's hints in the CEO's office.</summary>
public sealed class OfficeGoalsTests
{
    [Fact]
    public void HELP_goes_on_from_step_to_step_and_remembers_it()
    {
        using var visit = Visit.To<Office>("Elevator", level: static () => Levels.OfficeEnding);
        Assert.Equal(Volunteers, GoalManager.GetNextGoal());
        (Action, GoalData)[] steps =
        [
            (() => Enter<KarenTestSubjectCharacter>((int)TestSubjectCharacter.State.TalkedToPlayer), Volunteers),
            (() => Enter<BudTestSubjectCharacter>((int)TestSubjectCharacter.State.TalkedToPlayer), Cube),
            (() => Enter<CEOCharacter>((int)CEOCharacter.State.Giant), Safe),
            (() => Enter<CEOOfficeButter>((int)CEOOfficeButter.State.UsedForSummoning), Game),
            (() => Enter<BudTestSubjectCharacter>((int)TestSubjectCharacter.State.Released), Hat),
            (() => Enter<KarenTestSubjectCharacter>((int)TestSubjectCharacter.State.Released), Scratch),
            (() => Enter<PopcornMachine>((int)PopcornMachine.State.Full), Drum),
            (() => Enter<CEOProjectorCartridge>((int)CEOProjectorCartridge.State.Full), Cheese),
            (() => visit.Find<Balloon>("Balloon3").SetState((int)Balloon.State.Popped), Power),
            (() => Enter<CEOOfficeProjectorScreen>((int)CEOOfficeProjectorScreen.State.Burned), Power),
        ];
        // The steps build on each other, so their order matters. The last one expects Power again:
        // a screen that burns before there is power does not move the hint on.
        foreach (var (reach, next) in steps)
        {
            reach();
            visit.Wait(0.1f);
            Assert.Equal(next, GoalManager.GetNextGoal());
        }

        // ToArray copies the states, so the reload is measured against the values from before it
        // and not against the live collection.
        var states = GoalManager.GoalStates.ToArray();
        visit.Reload("Elevator");
        Assert.Equal(states, GoalManager.GoalStates);

        void Enter<T>(int state)
            where T : StateMachine => visit.Find<T>().SetState(state);
    }

    [Fact]
    public void HELP_speaks_of_what_the_player_is_stuck_at_or_of_what_it_needs_first()
    {
        using var visit = Visit.To<Office>("Elevator", level: static () => Levels.OfficeEnding);
        (GoalData[], VXTeleportPointData, GoalData)[] cases =
        [
            ([], OfficePlaces.Popcorn, Volunteers),
            ([Cube], OfficePlaces.Popcorn, Safe),
            ([Game], OfficePlaces.Carpet, Cheese),
            ([Game], OfficePlaces.Ice, Hat),
            ([Game], OfficePlaces.Desk, Cheese),
            ([Game, Hat], OfficePlaces.Table, Ice),
            ([Corn], OfficePlaces.Desk, Cheese),
            ([Corn, Power], OfficePlaces.Desk, BurntScreen),
            ([Drum, Power, BurntScreen], OfficePlaces.Table, OfficeGoals.Show),
        ];
        foreach (var (done, place, expected) in cases)
        {
            // One visit serves all cases, so goals completed for one must not count in the next.
            Ending.InitializeSet();
            Array.ForEach(done, static goal => GoalManager.SetComplete(goal));
            // The place's name stands on both sides and cannot fail the comparison; it only tells
            // in the message which case went wrong.
            Assert.Equal((place.Name, expected.Name), (place.Name, visit.FindGoalAfter(place.Name)?.Name));
        }
    }
}
