/// <summary>
/// Quits again and again in the steps of some levels or all, and prints what is otherwise after a load: <c>dotnet run --project tests
/// quitting Annex FetchCrank</c>. Levels and steps that aren't named are all meant. With <c>changes</c> it quits whenever a saved state
/// changes, and prints what can't be gone on with.
/// </summary>
internal static class QuittingProgram
{
    const float INTERVAL = 20; // seconds
    const string CHANGES = "changes";

    // Class, first shift and the two drives are played in one go.
    static readonly string[] _beginsAnew = ["Ride", "Training", "Credits"];

    public static void Play(string[] options)
    {
        Func<Rehearsal, int, IEnumerable<string>> play = options.Contains(CHANGES) ? ChangePlay.Play : PlayAtIntervals;
        options = [.. options.Except([CHANGES])];
        var levels = options.Choose(Walkthrough.Courses.Keys);
        Rehearsal[] rehearsals = [.. levels.Select(static level => new Rehearsal(level))];
        var steps = options.Choose(rehearsals.SelectMany(static rehearsal => rehearsal.StepNames));
        options.Check("level or step", levels, steps);
        var findings = Play(rehearsals, (rehearsal, step) => steps.Contains(rehearsal.StepNames[step]), play, Console.WriteLine);
        Console.WriteLine($"{findings.Count} findings");

        static IEnumerable<string> PlayAtIntervals(Rehearsal rehearsal, int step) => QuittingPlay.Play(rehearsal, step, INTERVAL);
    }

    /// <param name="isMeant">Whether to play a step of a level.</param>
    /// <param name="play">Plays a step of a level, and returns a line for each finding.</param>
    /// <inheritdoc cref="RehearsedPlay.PlayAll"/>
    public static IReadOnlyCollection<string> Play(
        IReadOnlyList<Rehearsal> rehearsals,
        Func<Rehearsal, int, bool> isMeant,
        Func<Rehearsal, int, IEnumerable<string>> play,
        Action<string>? report = null
    )
    {
        // Level by level in turn, since a level's steps are rehearsed one after the other.
        var plays =
            from step in Enumerable.Range(0, rehearsals.Max(static rehearsal => rehearsal.StepCount))
            from rehearsal in rehearsals
            where step < rehearsal.StepCount && !_beginsAnew.Contains(rehearsal.Level) && isMeant(rehearsal, step)
            select (Func<IEnumerable<string>>)(() => play(rehearsal, step));
        return RehearsedPlay.PlayAll(plays, report);
    }
}
