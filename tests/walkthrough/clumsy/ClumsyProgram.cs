using System.Collections.Concurrent;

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
            levels is [] ? Walkthrough.Courses.Keys : levels,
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

    /// <summary>Plays on all processors.</summary>
    /// <param name="report">Told of each finding as soon as it is made.</param>
    public static IReadOnlyCollection<string> Play(IEnumerable<string> levels, IEnumerable<int> seeds, Action<string>? report = null)
    {
        ConcurrentQueue<string> findings = [];
        // Level by level in turn, since a level's steps are rehearsed one after the other.
        Rehearsal[] rehearsals = [.. levels.Select(static level => new Rehearsal(level))];
        var plays = seeds.SelectMany(seed => rehearsals.Select(rehearsal => (rehearsal, seed)));
        var threads = new ParallelOptions { MaxDegreeOfParallelism = Environment.ProcessorCount };
        Parallel.ForEach(Partitioner.Create(plays, EnumerablePartitionerOptions.NoBuffering), threads, play =>
        {
            foreach (var finding in ClumsyPlay.Play(play.rehearsal, play.seed))
            {
                findings.Enqueue(finding);
                report?.Invoke(finding);
            }
        });
        return findings;
    }
}
