/// <summary>
/// Locks that last as long as a routine, however it ends: <c>StartRoutine(Leap().WithoutTeleporting().WithoutSaving())</c>.
/// </summary>
internal static class RoutineLocks
{
    /// <summary>
    /// Marks what the routine does as something that can't be saved half done. Until it ends or is stopped, saved games keep the level's
    /// objects as they were before.
    /// </summary>
    public static IEnumerator WithoutSaving(this IEnumerator steps) =>
        steps.Locking(
            static owner => SessionManager.SetSavingEnabled(false, owner),
            static owner => SessionManager.SetSavingEnabled(true, owner)
        );

    /// <summary>Keeps the player in place until the routine ends or is stopped.</summary>
    public static IEnumerator WithoutTeleporting(this IEnumerator steps) =>
        steps.Locking(VXTeleportManager.AddLock, VXTeleportManager.RemoveLock);

    static IEnumerator Locking(this IEnumerator steps, Action<object> lockFor, Action<object> unlockFor)
    {
        lockFor(steps);
        try
        {
            // An inner routine outlives an outer one that is stopped, so it has a lock of its own.
            while (steps.MoveNext())
                yield return steps.Current is IEnumerator inner ? inner.Locking(lockFor, unlockFor) : steps.Current;
        }
        finally
        {
            (steps as IDisposable)?.Dispose();
            unlockFor(steps);
        }
    }
}
