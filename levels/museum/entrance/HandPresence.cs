/// <summary>Waits for the player's hands to leave a character alone.</summary>
internal static class HandPresence
{
    // Seconds.
    const float FIRST_CHECK_TIME = 1.5f,
        CHECK_INTERVAL = 1;

    public static IEnumerator UntilGone(Func<bool> isHandThere)
    {
        yield return VXYielders.WaitForSeconds(FIRST_CHECK_TIME);
        while (isHandThere())
            yield return VXYielders.WaitForSeconds(CHECK_INTERVAL);
    }
}
