/// <summary>Measures the bytes that an action allocates over several runs, after one warm-up run.</summary>
static class Garbage
{
    const int ROUNDS = 8,
        ATTEMPTS = 3;

    /// <returns>The least of a few attempts, as the runtime itself now and then allocates when it compiles a busy method anew.</returns>
    public static long Of(Action action)
    {
        action();
        var least = long.MaxValue;
        for (var attempt = 0; attempt < ATTEMPTS && least > 0; attempt++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var i = 0; i < ROUNDS; i++)
                action();

            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }

        return least;
    }
}
