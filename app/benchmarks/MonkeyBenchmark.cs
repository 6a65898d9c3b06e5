using System.Collections.Concurrent;

/// <summary>
/// Plays each level at random for an hour of game time, in several soak tests that begin with the saved games of that level.
/// </summary>
static class MonkeyBenchmark
{
    const int TESTS = 6,
        SITTINGS = 2;
    const float SITTING_TIME = 300; // seconds
    const int MAX_THREADS = 3;

    /// <param name="only">The name of the one level to play, or null for all.</param>
    /// <param name="seed">The one test to run again, or null for all.</param>
    public static void Print(string? only, int? seed)
    {
        var levels = only is null ? SavedGames.Levels : [StartLocation.Find(only, null).Name];
        if (levels.Length == 0 || Array.Exists(levels, static level => SavedGames.Of(level).Length == 0))
            throw new OptionException(
                $"The monkey needs a saved game to begin with. A development build has some for these levels: {string.Join(", ", SavedGames.Levels)}"
            );

        Console.Error.WriteLine("An hour in each level takes some minutes.");
        var seeds = seed is { } single ? [single] : Enumerable.Range(0, TESTS);
        var (errors, thingsLost, locksLeft) = (0, 0, 0);
        // Tests differ in length, so a thread takes one at a time.
        var starts = Partitioner.Create(
            levels.SelectMany(level => seeds.Select(seed => (level, seed))),
            EnumerablePartitionerOptions.NoBuffering
        );
        Parallel.ForEach(starts, new ParallelOptions { MaxDegreeOfParallelism = MAX_THREADS }, start =>
        {
            var saves = SavedGames.Of(start.level);
            var test = SoakTest.Play(start.level, saves[start.seed % saves.Length], start.seed, SITTING_TIME, SITTINGS);
            foreach (var finding in test.Findings)
                Console.Error.WriteLine($"--scene {start.level} --seed {start.seed}: {finding}");

            Interlocked.Add(ref errors, test.Errors);
            Interlocked.Add(ref thingsLost, test.ThingsLost);
            Interlocked.Add(ref locksLeft, test.LocksLeft);
        });
        Benchmark.Report("monkey_errors", errors);
        Benchmark.Report("monkey_things_lost", thingsLost);
        Benchmark.Report("monkey_locks_left", locksLeft);
    }
}
