namespace Vorlix;

/// <summary>Random number sequences for puzzle codes and patterns.</summary>
internal static class SequenceGenerator
{
    const int MAX_RETRIES = 20;

    /// <summary>
    /// Generates values from min (inclusive) to max (exclusive). Without repeats, a value is rerolled if it or its successor is already
    /// present; once the retries run out it is accepted anyway.
    /// </summary>
    public static int[] GenerateRandom(int length, int minValue, int maxValue, bool allowRepeatValues, int maxDisallowRepeatsIterations)
    {
        var drawn = new int[length];
        for (var i = 0; i < length; i++)
            drawn[i] = NextValue(minValue, maxValue, drawn.AsSpan(0, i), allowRepeatValues, maxDisallowRepeatsIterations);

        return drawn;
    }

    public static void GenerateRandomNonalloc(
        int minValue,
        int maxValue,
        int[] intBuffer,
        bool allowRepeatValues,
        int maxDisallowRepeatsIterations
    )
    {
        Array.Fill(intBuffer, int.MaxValue);
        for (var i = 0; i < intBuffer.Length; i++)
            intBuffer[i] = NextValue(minValue, maxValue, intBuffer, allowRepeatValues, maxDisallowRepeatsIterations);
    }

    /// <summary>Generates the same sequence for the same seed, and leaves the game's random state unchanged.</summary>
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
