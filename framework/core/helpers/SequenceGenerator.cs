namespace Vorlix;

/// <summary>Random rows of numbers: the codes and patterns of puzzles.</summary>
internal static class SequenceGenerator
{
    const int MAX_RETRIES = 20;

    /// <summary>
    /// Draws from min up to max, max excluded. Without repeats a draw is also refused when the number above it is there already;
    /// after too many refusals it counts all the same.
    /// </summary>
    public static int[] GenerateRandom(int length, int minValue, int maxValue, bool allowRepeatValues, int maxDisallowRepeatsIterations)
    {
        var drawn = new int[length];
        for (var i = 0; i < length; i++)
            drawn[i] = NextValue(minValue, maxValue, drawn.AsSpan(0, i), allowRepeatValues, maxDisallowRepeatsIterations);

        return drawn;
    }

    public static void GenerateRandomNonalloc(int minValue, int maxValue, int[] intBuffer, bool allowRepeatValues, int maxDisallowRepeatsIterations)
    {
        Array.Fill(intBuffer, int.MaxValue);
        for (var i = 0; i < intBuffer.Length; i++)
            intBuffer[i] = NextValue(minValue, maxValue, intBuffer, allowRepeatValues, maxDisallowRepeatsIterations);
    }

    /// <summary>The same row for the same seed, without touching the game's chance.</summary>
    public static int[] GenerateRandom(int length, int minValue, int maxValue, int seed, bool allowRepeatValues)
    {
        var savedState = VXMathHelper.SeedGameRandom(seed);
        var drawn = GenerateRandom(length, minValue, maxValue, allowRepeatValues, MAX_RETRIES);
        RandomSource.Gameplay.State = savedState;
        return drawn;
    }

    public static int[] GenerateRandom(int length, int minValue, int maxValue, string seedString, bool allowRepeatValues) =>
        GenerateRandom(length, minValue, maxValue, TextHash.Of(seedString), allowRepeatValues);

    static int NextValue(int min, int max, ReadOnlySpan<int> taken, bool allowRepeats, int maxRetries)
    {
        var drawn = RandomSource.Gameplay.Range(min, max);
        for (var retries = 0; !allowRepeats && retries <= maxRetries && (taken.Contains(drawn) || taken.Contains(drawn + 1)); retries++)
            drawn = RandomSource.Gameplay.Range(min, max);

        return drawn;
    }
}
