/// <summary>
/// Lets a clumsy player loose on some levels or all, and prints what goes wrong: <c>dotnet run --project tests clumsy Annex Dozewell
/// 0-199</c>. A single number, or several, repeat the plays of those seeds.
/// </summary>
internal static class ClumsyProgram
{
    public static void Play(string[] options)
    {
        var seedsAndLevels = options.ToLookup(static option => char.IsAsciiDigit(option[0]));
        string[] ranges = [.. seedsAndLevels[true]],
            levels = [.. seedsAndLevels[false]];
        var findings = Play(
            [.. (levels is [] ? Walkthrough.Courses.Keys : levels).Select(static level => new Rehearsal(level))],
            (ranges is [] ? ["0-199"] : ranges).SelectMany(ParseRange),
            Console.WriteLine
        );
        Console.WriteLine($"{findings.Count} findings");
    }

    static IEnumerable<int> ParseRange(string range)
    {
        int[] ends = [.. range.Split('-').Select(int.Parse)];
        return Enumerable.Range(ends[0], ends[^1] - ends[0] + 1);
    }

    /// <inheritdoc cref="RehearsedPlay.PlayAll"/>
    public static IReadOnlyCollection<string> Play(
        IReadOnlyList<Rehearsal> rehearsals,
        IEnumerable<int> seeds,
        Action<string>? report = null
    )
    {
        var plays =
            from seed in seeds
            // Level by level in turn, since a level's steps are rehearsed one after the other.
            from rehearsal in rehearsals
            select (Func<IEnumerable<string>>)(() => ClumsyPlay.Play(rehearsal, seed));
        return RehearsedPlay.PlayAll(plays, report);
    }
}
