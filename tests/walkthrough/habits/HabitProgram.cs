/// <summary>
/// Has players with habits go through every step of some levels or all, and prints what goes wrong: <c>dotnet run --project tests habits
/// Annex left-handed packs FetchCrank</c>. Levels, habits and steps that aren't named are all meant.
/// </summary>
internal static class HabitProgram
{
    public static void Play(string[] options)
    {
        var levels = Choose(options, Walkthrough.Courses.Keys);
        var habits = Choose(options, Habits.All.Keys);
        Rehearsal[] rehearsals = [.. levels.Select(static level => new Rehearsal(level))];
        var steps = Choose(options, rehearsals.SelectMany(static rehearsal => rehearsal.StepNames));
        if (options.Except([.. levels, .. habits, .. steps]).FirstOrDefault() is { } unknown)
            throw new ArgumentException($"{unknown} is no level, habit or step of {string.Join(", ", levels)}");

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

    static string[] Choose(string[] options, IEnumerable<string> names)
    {
        string[] all = [.. names],
            chosen = [.. all.Intersect(options)];
        return chosen is [] ? all : chosen;
    }
}
