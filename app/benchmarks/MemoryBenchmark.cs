using System.Diagnostics;
using static Benchmark;

/// <summary>
/// Visits all levels twice in one run, as in a long evening of play, and prints the memory of the whole process: what a task manager
/// shows, with the graphics driver's share and the sounds.
/// </summary>
static class MemoryBenchmark
{
    const int VISIT_TICKS = 300;
    const int SAMPLES_PER_TICK = 2 * 667; // stereo, at 48 kHz

    public static void Print()
    {
        using var run = StartRun();
        using var window = OpenWindow();
        DirectStart.Load(nameof(Menu));
        Play(run, VISIT_TICKS);

        var first = VisitAllLevels(run, window);
        var second = VisitAllLevels(run, window);
        using var process = Process.GetCurrentProcess();
        Report("peak_memory_mb", ToMegabytes(process.PeakWorkingSet64));
        Report("memory_growth_mb", second - first);
    }

    /// <returns>The megabytes in use back in the menu, where the visits have begun.</returns>
    static double VisitAllLevels(Run run, Window window)
    {
        foreach (var level in DirectStart.AllLevels.Where(static level => level != Levels.Menu).Append(Levels.Menu).ToList())
        {
            LevelManager.instance!.LoadLevel(level);
            while (LevelManager.instance.IsLoadingLevel())
                Play(run, ticks: 1);

            Play(run, VISIT_TICKS);
            // In all directions, for the driver to get each mesh and texture.
            RenderBudget.MeasureFromHere(window);
        }

        using var process = Process.GetCurrentProcess();
        return ToMegabytes(process.WorkingSet64);
    }

    /// <summary>Takes the mixed sound, as an audio device would: until then it stays in memory.</summary>
    static void Play(Run run, int ticks)
    {
        var samples = new float[SAMPLES_PER_TICK];
        for (var tick = 0; tick < ticks; tick++)
        {
            run.Tick();
            Sound.Mix(samples);
        }
    }

    static double ToMegabytes(long bytes) => bytes / 1048576.0;
}
