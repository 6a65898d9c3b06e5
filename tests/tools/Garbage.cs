using System.Reflection;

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

    /// <summary>
    /// Names what allocates in every tick: the headset's source, or hooks of components. It calls them out of turn, so the run can't go on.
    /// </summary>
    public static IEnumerable<string> FindSources()
    {
        var (source, state) = (Headset.Source!, DeviceState.Standing);
        if (Of(() => source.Poll(ref state)) > 0)
            yield return source.GetType().Name;

        foreach (var hook in (string[])["OnStep", "OnTick", "OnAnimate", "OnLate"])
        {
            var call = typeof(Component)
                .GetMethod(hook, BindingFlags.Instance | BindingFlags.NonPublic)!
                .CreateDelegate<Action<Component>>();
            foreach (var component in Scenes.FindAll<Component>().Where(component => Of(() => call(component)) > 0))
                yield return $"{component.GetType().Name}.{hook} of {component.Object.Name}";
        }
    }
}
