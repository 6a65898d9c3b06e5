/*
 * Provides small arithmetic helpers for floats, and splits identifiers into words with two regex
 * passes.
 */
using System.Text.RegularExpressions;

namespace Vorlix;

internal static class FloatExtensions
{
    public static bool IsInRangeInclusive(this float value, float rangeMin, float rangeMax) => rangeMin <= value && value <= rangeMax;

    public static bool IsInRangeExclusive(this float value, float rangeMin, float rangeMax) => rangeMin < value && value < rangeMax;

    public static float OneMinus(this float value) => 1 - value;

    public static float OneMinusClamped(this float value) => Math.Clamp(1 - value, 0, 1);

    public static float Squared(this float value) => value * value;

    public static float Power(this float value, float power) => MathF.Pow(value, power);

    public static float Average(this float[] values) => values.Average(values.Length);

    /// <summary>
    /// Averages only the first length values, for buffers that are partly filled. A length of 0
    /// gives NaN, and one beyond the array throws.
    /// </summary>
    public static float Average(this float[] values, int length)
    {
        var sum = 0f;
        foreach (var value in values.AsSpan(0, length))
            sum += value;

        return sum / length;
    }
}

internal static partial class StringExtensions
{
    /// <summary>
    /// Inserts spaces between the words of an identifier. Any character but a lower-case letter starts a word, digits too.
    /// </summary>
    public static string SplitCamelCase(this string str) => EndOfWord().Replace(EndOfCapitals().Replace(str, "$1 $2"), "$1 $2");

    /// <summary>
    /// Runs first and splits a run of capitals before its last one, which belongs to the next word:
    /// HTTPServer becomes HTTP Server.
    /// </summary>
    [GeneratedRegex(@"(\P{Ll})(\P{Ll}\p{Ll})")]
    private static partial Regex EndOfCapitals();

    /// <summary>
    /// Splits where a lower-case letter meets any other character: fooBar becomes foo Bar, and
    /// Level12 becomes Level 12.
    /// </summary>
    [GeneratedRegex(@"(\p{Ll})(\P{Ll})")]
    private static partial Regex EndOfWord();
}
