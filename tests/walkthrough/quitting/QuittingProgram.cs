/// <summary>
/// Quits again and again in the steps of some levels or all, and prints what is otherwise after a load: <c>dotnet run --project tests
/// quitting Annex FetchCrank</c>. Levels and steps that aren't named are all meant.
/// </summary>
internal static class QuittingProgram
{
    const float INTERVAL = 20; // seconds

    // Class, first shift and the two drives are played in one go.
    static readonly string[] _beginsAnew = ["Ride", "Training", "Credits"];

    public static void Play(string[] options)
    {
        var levels = options.Choose(Walkthrough.Courses.Keys);
        Rehearsal[] rehearsals = [.. levels.Select(static level => new Rehearsal(level))];
        var steps = options.Choose(rehearsals.SelectMany(static rehearsal => rehearsal.StepNames));
        options.Check("level or step", levels, steps);
        var findings = Play(rehearsals, (rehearsal, step) => steps.Contains(rehearsal.StepNames[step]), INTERVAL, Console.WriteLine);
        Console.WriteLine($"{findings.Count} findings");
    }

    /// <param name="isMeant">Whether to play a step of a level.</param>
    /// <inheritdoc cref="QuittingPlay.Play"/>
    /// <inheritdoc cref="RehearsedPlay.PlayAll"/>
    public static IReadOnlyCollection<string> Play(
        IReadOnlyList<Rehearsal> rehearsals,
        Func<Rehearsal, int, bool> isMeant,
        float interval,
        Action<string>? report = null
    )
    {
        // Level by level in turn, since a level's steps are rehearsed one after the other.
        var plays =
            from step in Enumerable.Range(0, rehearsals.Max(static rehearsal => rehearsal.StepCount))
            from rehearsal in rehearsals
            where step < rehearsal.StepCount && !_beginsAnew.Contains(rehearsal.Level) && isMeant(rehearsal, step)
            select (Func<IEnumerable<string>>)(() => QuittingPlay.Play(rehearsal, step, interval));
        return RehearsedPlay.PlayAll(plays, report);
    }
}
