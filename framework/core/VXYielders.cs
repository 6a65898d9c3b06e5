namespace Vorlix;

/// <summary>Cached wait objects shared by all routines, so that waiting doesn't allocate.</summary>
internal static class VXYielders
{
    public static Wait EndOfFrame => Wait.END_OF_FRAME;

    public static Wait FixedUpdate => Wait.STEP;

    public static Wait WaitForSeconds(float seconds)
    {
        var cache = Run.Get<State>()._timeInterval;
        if (!cache.TryGetValue(seconds, out var wait))
            cache[seconds] = wait = Wait.Seconds(seconds);

        return wait;
    }

    /// <summary>Waits in unscaled time, so it also finishes while the game is paused.</summary>
    public static IEnumerator WaitForRealSeconds(float time)
    {
        var begin = Time.UnscaledNow;
        while (Time.UnscaledNow < begin + time)
            yield return null;
    }

    sealed class State
    {
        public readonly Dictionary<float, Wait> _timeInterval = new(100);
    }
}
