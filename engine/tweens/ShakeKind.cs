namespace Engine;

/// <summary>A tremble that fades. Settings: swings a second, and the number that its directions are drawn from.</summary>
internal sealed class ShakeKind : ChangeKind
{
    public static new readonly ShakeKind INSTANCE = new();

    public override Vector4 Blend(Motion motion, float way)
    {
        if (way >= 1)
            return Vector4.Zero;

        var place = way * motion.Length * motion.Settings.X;
        var last = (int)place;
        var between = (1 - MathF.Cos((place - last) * MathF.PI)) / 2;
        var seed = (int)motion.Settings.Y;
        return motion.To * Vector4.Lerp(Throw(seed, last), Throw(seed, last + 1), between) * (1 - way);
    }

    public override void TakeBack(Motion motion) => Write(motion, Vector4.Zero);

    /// <summary>Where the given swing goes, -1 to 1 along each axis. It sets out from rest.</summary>
    static Vector4 Throw(int seed, int swing) =>
        swing == 0 ? Vector4.Zero : new Vector4(Draw(seed, swing * 3), Draw(seed, swing * 3 + 1), Draw(seed, swing * 3 + 2), 0);

    static float Draw(int seed, int number)
    {
        var mixed = (uint)(seed * 73856093) ^ (uint)(number * 19349663);
        mixed = (mixed ^ (mixed >> 15)) * 2246822519;
        mixed = (mixed ^ (mixed >> 13)) * 3266489917;
        var drawn = (mixed >> 8) / (float)(1 << 23) - 1;
        // Small swings are hardly seen.
        return MathF.CopySign(MathF.Sqrt(MathF.Abs(drawn)), drawn);
    }
}
