/// <summary>Saves are atomic: whenever the process is killed, each slot holds either the previous save or the new one.</summary>
public sealed class CrashTests
{
    const int KILLS = 200;
    const int MIN_KILLS_WITHIN_A_SAVE = 50;
    const int MAX_LIFETIME = 10; // milliseconds after the first save

    // On a RAM disk less time goes into waiting for I/O, so more kills interrupt the writing itself.
    static string FastTempFolder => Directory.Exists("/dev/shm") ? "/dev/shm" : Path.GetTempPath();

    int _killsLeft = KILLS;
    int _killsWithinASave;

    [Fact]
    public void A_game_that_is_killed_at_any_moment_loses_nothing()
    {
        var folder = Directory.CreateDirectory(Path.Combine(FastTempFolder, Path.GetRandomFileName()));
        try
        {
            // In each lane one process follows the other, and continues from what the last one left in the lane's folder.
            Parallel.For(0, Math.Clamp(Environment.ProcessorCount, 2, 8), lane =>
                KillAndVerify(folder.CreateSubdirectory($"{lane}").FullName, new Random(lane))
            );
        }
        finally
        {
            folder.Delete(recursive: true);
        }

        Assert.InRange(_killsWithinASave, MIN_KILLS_WITHIN_A_SAVE, KILLS);
    }

    void KillAndVerify(string folder, Random random)
    {
        var kept = new int[3];
        var next = 1;
        while (Interlocked.Decrement(ref _killsLeft) >= 0)
        {
            var reports = RunAndKill(folder, next, random.Next(MAX_LIFETIME + 1));
            var begun = next + reports.Count(SavingProgram.BEGIN) - 1;
            var isWithinASave = reports[^1] == SavingProgram.BEGIN;
            if (isWithinASave)
                Interlocked.Increment(ref _killsWithinASave);

            var found = ReadSlots(folder);
            for (var save = next; save <= begun; save++)
            {
                var slot = save % kept.Length;
                var mayBeUndone = save == begun && isWithinASave && found[slot] == kept[slot];
                kept[slot] = mayBeUndone ? kept[slot] : save;
            }

            Assert.Equal(kept, found);
            next = begun + 1;
        }
    }

    /// <summary>Lets the saving process run for the given time, kills it and returns its output.</summary>
    static string RunAndKill(string folder, int firstNumber, int milliseconds)
    {
        using var program = SavingProgram.Start(folder, firstNumber);
        // Wait out the first save: it is much slower than the others, and mostly before it writes anything.
        var firstSave = new char[2];
        program.StandardOutput.ReadBlock(firstSave);
        Thread.Sleep(milliseconds);
        var wasAlive = !program.HasExited;
        program.Kill();
        var reports = new string(firstSave) + program.StandardOutput.ReadToEnd();
        Assert.True(
            wasAlive && firstSave is [SavingProgram.BEGIN, SavingProgram.END],
            "The program has ended by itself: there was nothing to kill"
        );
        return reports;
    }

    static int[] ReadSlots(string folder)
    {
        using var run = new Run();
        Log.IsSilent = true;
        Application.DataFolder = folder;
        // Check the log too, since a torn file would look like an unused slot.
        List<LogEntry> entries = [];
        Log.Written.AddCallback(entries.Add);
        var slots = new SceneObject("Managers").Add(new SaveManager());
        Assert.DoesNotContain(entries, entry => entry.Level == LogLevel.Error);
        return [.. Enumerable.Range(0, slots.GetNumSlots()).Select(slot => SavingProgram.ReadMark(slots.GetSaveDataFromSlot(slot)))];
    }
}
