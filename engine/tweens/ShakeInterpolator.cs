namespace Engine;

/// <summary>A random shake that fades out. Parameters: X is swings per second, Y the random seed.</summary>
internal sealed class ShakeInterpolator : AdditiveInterpolator
{
    public static new readonly ShakeInterpolator INSTANCE = new();

    public override Vector4 Interpolate(ValueTween tween, float progress)
    {
        if (progress >= 1)
            return Vector4.Zero;

        var phase = progress * tween.DurationOrSpeed * tween.Parameters.X;
        var last = (int)phase;
        var blend = (1 - MathF.Cos((phase - last) * MathF.PI)) / 2;
        var seed = (int)tween.Parameters.Y;
        return tween.To * Vector4.Lerp(SwingOffset(seed, last), SwingOffset(seed, last + 1), blend) * (1 - progress);
    }

    public override void OnKilled(ValueTween tween) => Write(tween, Vector4.Zero);

    /// <summary>The offset of one swing, -1 to 1 on each axis. Swing 0 is at rest.</summary>
    static Vector4 SwingOffset(int seed, int swing) =>
        swing == 0 ? Vector4.Zero : new Vector4(Noise(seed, swing * 3), Noise(seed, swing * 3 + 1), Noise(seed, swing * 3 + 2), 0);

    static float Noise(int seed, int number)
    {
        var mixed = (uint)(seed * 73856093) ^ (uint)(number * 19349663);
        mixed = (mixed ^ (mixed >> 15)) * 2246822519;
        mixed = (mixed ^ (mixed >> 13)) * 3266489917;
        var noise = (mixed >> 8) / (float)(1 << 23) - 1;
        // Biased towards large swings, because small ones are hardly visible.
        return MathF.CopySign(MathF.Sqrt(MathF.Abs(noise)), noise);
    }
}
