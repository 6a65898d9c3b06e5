using System.Diagnostics;

/// <summary>Draws the codes and recipes that differ from one saved game to another and stay the same within it.</summary>
internal static class SlotPuzzle
{
    const int MAX_ATTEMPTS = 1000;

    /// <summary>Any text that stays the same on this machine.</summary>
    public static string Device => Application.MachineName;

    /// <summary>When the saved game was begun, as text.</summary>
    public static string Begun
    {
        get
        {
            if (SessionManager.instance is not { } session)
                return "";

            session.GetStartDateAndTime(out var date, out var time);
            return date + time;
        }
    }

    /// <summary>Draws different numbers below a limit, in random order. The same seed always gives the same ones.</summary>
    /// <param name="count">At most the limit.</param>
    public static int[] DrawDistinct(int count, int limit, int seed)
    {
        Debug.Assert(count <= limit, "there aren't enough different numbers");
        var drawn = Array.Empty<int>();
        // The generator keeps a repeated number when it runs out of retries.
        for (var attempt = 0; attempt < MAX_ATTEMPTS; attempt++)
        {
            drawn = SequenceGenerator.GenerateRandom(count, 0, limit, unchecked(seed + attempt), allowRepeatValues: false);
            if (drawn.Distinct().Count() == count)
                break;
        }

        return drawn;
    }
}
