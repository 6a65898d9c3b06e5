/*
 * Holds a colour with its components gamma-encoded and converts it to and from hex text, vectors
 * and linear light. Scaling by intensity has to happen in linear light, so it goes through
 * ToLinear and back through FromLinear. Alpha skips that curve, and its old value is put back
 * after the scaling.
 */
using System.Globalization;

namespace Engine;

/// <summary>An sRGB colour with alpha. Components above 1 glow.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color WHITE = new(1, 1, 1);
    public static readonly Color BLACK = new(0, 0, 0);
    public static readonly Color CLEAR = new(0, 0, 0, 0);

    /// <summary>Parses "#RRGGBB" or "#RRGGBBAA"; the # is optional.</summary>
    public static Color Hex(string text)
    {
        var digits = text.TrimStart('#');
        if (digits.Length is not (6 or 8) || !uint.TryParse(digits, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var value))
            throw new FormatException($"\"{text}\" is no colour: expected #RRGGBB or #RRGGBBAA");

        // Six digits get an opaque alpha byte, so both forms unpack alike: FF8000 becomes
        // FF8000FF.
        if (digits.Length == 6)
            value = (value << 8) | 0xFF;

        return new Color((value >> 24) / 255f, ((value >> 16) & 255) / 255f, ((value >> 8) & 255) / 255f, (value & 255) / 255f);
    }

    /// <summary>The colour as RRGGBB, without its alpha.</summary>
    public string ToHex()
    {
        return $"{Byte(R):X2}{Byte(G):X2}{Byte(B):X2}";

        // Clamping first keeps a glowing component to two digits: 1.5 gives FF.
        static int Byte(float value) => (int)MathF.Round(Math.Clamp(value, 0, 1) * 255);
    }

    /// <summary>
    /// Blends the encoded values, not the light: halfway from black to white is 0.5.
    /// </summary>
    public static Color Lerp(Color from, Color to, float t) =>
        FromVector(Vector4.Lerp(from.ToVector(), to.ToVector(), Math.Clamp(t, 0, 1)));

    public static Color FromVector(Vector4 value) => new(value.X, value.Y, value.Z, value.W);

    public Color WithAlpha(float alpha) => this with { A = alpha };

    /// <summary>The colour of this many times as much light.</summary>
    public Color WithIntensity(float intensity) => FromLinear(ToLinear() * intensity).WithAlpha(A);

    public Vector4 ToVector() => new(R, G, B, A);

    /// <summary>The colour in linear space, as shaders use it.</summary>
    public Vector4 ToLinear() => new(ToLinear(R), ToLinear(G), ToLinear(B), A);

    public static Color FromLinear(Vector4 linear) => new(ToGamma(linear.X), ToGamma(linear.Y), ToGamma(linear.Z), linear.W);

    /// <summary>
    /// Negative values take the straight part, as MathF.Pow would give NaN for them.
    /// </summary>
    public static float ToLinear(float value) => value <= 0.04045f ? value / 12.92f : MathF.Pow((value + 0.055f) / 1.055f, 2.4f);

    /// <summary>
    /// The threshold is that of ToLinear carried over: 0.04045 / 12.92 is about 0.0031308.
    /// </summary>
    public static float ToGamma(float value) => value <= 0.0031308f ? value * 12.92f : 1.055f * MathF.Pow(value, 1 / 2.4f) - 0.055f;
}
