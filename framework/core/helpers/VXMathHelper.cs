namespace Vorlix;

internal static class VXMathHelper
{
    /// <summary>Maps a value from one range to another without clamping. The input range must not be empty.</summary>
    public static float Remap(float value, float inLow, float inHigh, float outLow, float outHigh) =>
        (value - inLow) * (outHigh - outLow) / (inHigh - inLow) + outLow;

    public static float Remap01(float value, float inLow, float inHigh) => (value - inLow) / (inHigh - inLow);

    public static T CoinFlip<T>(T minValue, T maxValue) => RandomSource.Gameplay.Value < 0.5f ? minValue : maxValue;

    /// <summary>Wraps a value that is outside the range. The maximum is inclusive.</summary>
    public static int Loop(int value, int minValue, int maxValue)
    {
        var range = maxValue - minValue;
        if (value > maxValue)
            return value % range + minValue;

        return value < minValue ? maxValue - Math.Abs(value % range) : value;
    }

    public static int RandomWithoutSequentialRepeat(int min, int max, int lastValue)
    {
        var drawn = RandomSource.Gameplay.Range(min, max);
        if (drawn != lastValue)
            return drawn;

        return lastValue + 1 < max ? lastValue + 1 : min;
    }

    /// <summary>Returns the same value for the same seed, and leaves the game's random state unchanged.</summary>
    public static float SeededRandomRange(float min, float max, int seed)
    {
        var savedState = SeedGameRandom(seed);
        var drawn = RandomSource.Gameplay.Range(min, max);
        RandomSource.Gameplay.State = savedState;
        return drawn;
    }

    public static float SeededRandomRange(float min, float max, string seed) => SeededRandomRange(min, max, TextHash.Of(seed));

    /// <summary>Scales an HDR colour so that no channel exceeds 1, keeping hue and saturation.</summary>
    public static Color ClampHDRColor(Color hdrColor)
    {
        var brightness = Math.Max(hdrColor.R, Math.Max(hdrColor.G, hdrColor.B));
        var scale = brightness > 1 ? 1 / brightness : 1;
        return new Color(hdrColor.R * scale, hdrColor.G * scale, hdrColor.B * scale);
    }

    /// <summary>Seeds the game's random source and returns its previous state, for the caller to restore.</summary>
    internal static ulong SeedGameRandom(int seed)
    {
        var savedState = RandomSource.Gameplay.State;
        RandomSource.Gameplay.State = (uint)seed;
        return savedState;
    }
}
