/// <summary>Measures the bytes that an action allocates over several runs, after one warm-up run.</summary>
static class Garbage
{
    const int ROUNDS = 8;

    public static long Of(Action action)
    {
        action();
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < ROUNDS; i++)
            action();

        return GC.GetAllocatedBytesForCurrentThread() - before;
    }
}
