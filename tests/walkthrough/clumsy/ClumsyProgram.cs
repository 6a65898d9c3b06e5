using System.Collections.Concurrent;

/// <summary>
/// Lets a clumsy player loose on some levels or all, and prints what goes wrong: <c>dotnet run --project tests clumsy Annex Dozewell 0-199</c>. One
/// number in place of two repeats the play of that seed.
/// </summary>
internal static class ClumsyProgram
{
    public static void Play(string[] options)
    {
        var range = Array.Find(options, static option => char.IsAsciiDigit(option[0])) ?? "0-199";
        string[] levels = [.. options.Where(option => option != range)];
        int[] ends = [.. range.Split('-').Select(int.Parse)];
        var findings = Play(levels is [] ? Walkthrough.Courses.Keys : levels, Enumerable.Range(ends[0], ends[^1] - ends[0] + 1), Console.WriteLine);
        Console.WriteLine($"{findings.Count} findings");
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
