/// <summary>Bytes that something leaves behind in several rounds together, after a first one that pays for what is made once.</summary>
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
