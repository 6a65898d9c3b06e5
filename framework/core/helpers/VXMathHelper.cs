namespace Vorlix;

internal static class VXMathHelper
{
    /// <summary>Not clamped; the incoming range must have a length.</summary>
    public static float Remap(float value, float inLow, float inHigh, float outLow, float outHigh) =>
        (value - inLow) * (outHigh - outLow) / (inHigh - inLow) + outLow;

    public static float Remap01(float value, float inLow, float inHigh) => (value - inLow) / (inHigh - inLow);

    public static T CoinFlip<T>(T minValue, T maxValue) => RandomSource.Gameplay.Value < 0.5f ? minValue : maxValue;

    /// <summary>Brings a number that left the range in again from the other side. The end itself still belongs to the range.</summary>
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

    /// <summary>The same draw for the same seed, without touching the game's chance.</summary>
    public static float SeededRandomRange(float min, float max, int seed)
    {
        var savedState = SeedGameRandom(seed);
        var drawn = RandomSource.Gameplay.Range(min, max);
        RandomSource.Gameplay.State = savedState;
        return drawn;
    }

    public static float SeededRandomRange(float min, float max, string seed) => SeededRandomRange(min, max, TextHash.Of(seed));

    /// <summary>The same hue and saturation, no brighter than a screen can show.</summary>
    public static Color ClampHDRColor(Color hdrColor)
    {
        var brightness = Math.Max(hdrColor.R, Math.Max(hdrColor.G, hdrColor.B));
        var scale = brightness > 1 ? 1 / brightness : 1;
        return new Color(hdrColor.R * scale, hdrColor.G * scale, hdrColor.B * scale);
    }

    /// <summary>Sets the game's chance to a seed and gives what to set it back to.</summary>
    internal static ulong SeedGameRandom(int seed)
    {
        var savedState = RandomSource.Gameplay.State;
        RandomSource.Gameplay.State = (uint)seed;
        return savedState;
    }
}
