/// <summary>A few of the plays that <see cref="HabitProgram"/> makes.</summary>
[Collection(nameof(Rehearsals))]
public sealed class HabitTests(Rehearsals rehearsals)
{
    /// <summary>In each level. <see cref="ClumsyTests"/> needs their rehearsals too.</summary>
    const int STEPS = 3;

    [Fact]
    public void Whoever_has_a_habit_can_finish_each_step()
    {
        string[] habits = [.. Habits.All.Keys];
        var findings = HabitProgram.Play(rehearsals.All, (rehearsal, step) => step < STEPS ? [HabitFor(rehearsal, step)] : []);
        Assert.True(findings.Count == 0, string.Join('\n', findings));

        // The same step has another habit in each level, and all come in turn.
        string HabitFor(Rehearsal rehearsal, int step) => habits[(step + 4 * rehearsals.All.IndexOf(rehearsal)) % habits.Length];
    }
}
