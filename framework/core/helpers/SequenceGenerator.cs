namespace Vorlix;

/// <summary>Random rows of numbers: the codes and patterns of puzzles.</summary>
internal static class SequenceGenerator
{
    const int REDRAWS = 20;

    /// <summary>
    /// Draws from min up to max, max excluded. Without repeats a draw is also refused when the number above it is there already;
    /// after too many refusals it counts all the same.
    /// </summary>
    public static int[] GenerateRandom(int length, int minValue, int maxValue, bool allowRepeatValues, int maxDisallowRepeatsIterations)
    {
        var drawn = new int[length];
        for (var i = 0; i < length; i++)
            drawn[i] = Draw(minValue, maxValue, drawn.AsSpan(0, i), allowRepeatValues, maxDisallowRepeatsIterations);

        return drawn;
    }

    public static void GenerateRandomNonalloc(int minValue, int maxValue, int[] intBuffer, bool allowRepeatValues, int maxDisallowRepeatsIterations)
    {
        Array.Fill(intBuffer, int.MaxValue);
        for (var i = 0; i < intBuffer.Length; i++)
            intBuffer[i] = Draw(minValue, maxValue, intBuffer, allowRepeatValues, maxDisallowRepeatsIterations);
    }

    /// <summary>The same row for the same seed, without touching the game's chance.</summary>
    public static int[] GenerateRandom(int length, int minValue, int maxValue, int seed, bool allowRepeatValues)
    {
        var saved = VXMathHelper.SeedChance(seed);
        var drawn = GenerateRandom(length, minValue, maxValue, allowRepeatValues, REDRAWS);
        Dice.Game.State = saved;
        return drawn;
    }

    public static int[] GenerateRandom(int length, int minValue, int maxValue, string seedString, bool allowRepeatValues) =>
        GenerateRandom(length, minValue, maxValue, TextHash.Of(seedString), allowRepeatValues);

    static int Draw(int min, int max, ReadOnlySpan<int> taken, bool allowRepeats, int maxRedraws)
    {
        var drawn = Dice.Game.Range(min, max);
        for (var redraws = 0; !allowRepeats && redraws <= maxRedraws && (taken.Contains(drawn) || taken.Contains(drawn + 1)); redraws++)
            drawn = Dice.Game.Range(min, max);

        return drawn;
    }
}
