/// <summary>Pauses of saving that last as long as a routine.</summary>
internal static class SavingPauses
{
    /// <summary>
    /// Marks what the routine does as something that can't be saved half done. Until it ends or is stopped, saved games keep the level's
    /// objects as they were before: <c>StartRoutine(Leap().WithoutSaving())</c>.
    /// </summary>
    public static IEnumerator WithoutSaving(this IEnumerator steps)
    {
        SessionManager.SetSavingEnabled(false, steps);
        try
        {
            // An inner routine outlives an outer one that is stopped, so it has a pause of its own.
            while (steps.MoveNext())
                yield return steps.Current is IEnumerator inner ? inner.WithoutSaving() : steps.Current;
        }
        finally
        {
            (steps as IDisposable)?.Dispose();
            SessionManager.SetSavingEnabled(true, steps);
        }
    }
}
