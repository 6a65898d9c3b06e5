/// <summary>
/// Bytes that something leaves behind each time. The count jumps now and then when other tests make the runtime tidy up, so the
/// smallest of several rounds is the truth; the first ones also pay for what is made once.
/// </summary>
static class Garbage
{
    const int ROUNDS = 8;

    public static long Of(Action action)
    {
        var least = long.MaxValue;
        for (var i = 0; i < ROUNDS && least > 0; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            action();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }

        return least;
    }
}
