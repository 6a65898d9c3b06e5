/// <summary>
/// Has players with habits go through every step of some levels or all, and prints what goes wrong: <c>dotnet run --project tests habits
/// Annex left-handed packs FetchCrank</c>. Levels, habits and steps that aren't named are all meant.
/// </summary>
internal static class HabitProgram
{
    public static void Play(string[] options)
    {
        var levels = options.Choose(Walkthrough.Courses.Keys);
        var habits = options.Choose(Habits.All.Keys);
        Rehearsal[] rehearsals = [.. levels.Select(static level => new Rehearsal(level))];
        var steps = options.Choose(rehearsals.SelectMany(static rehearsal => rehearsal.StepNames));
        options.Check("level, habit or step", levels, habits, steps);
        var findings = Play(rehearsals, (rehearsal, step) => steps.Contains(rehearsal.StepNames[step]) ? habits : [], Console.WriteLine);
        Console.WriteLine($"{findings.Count} findings");
    }

    /// <param name="habitsFor">The habits with which to play a step of a level.</param>
    /// <inheritdoc cref="RehearsedPlay.PlayAll"/>
    public static IReadOnlyCollection<string> Play(
        IReadOnlyList<Rehearsal> rehearsals,
        Func<Rehearsal, int, IEnumerable<string>> habitsFor,
        Action<string>? report = null
    )
    {
        // Level by level in turn, since a level's steps are rehearsed one after the other.
        var steps =
            from step in Enumerable.Range(0, rehearsals.Max(static rehearsal => rehearsal.StepCount))
            from rehearsal in rehearsals
            where step < rehearsal.StepCount
            from habit in habitsFor(rehearsal, step)
            select (Func<IEnumerable<string>>)(() => HabitPlay.Play(rehearsal, step, habit));
        return RehearsedPlay.PlayAll(steps, report);
    }
}
