namespace Engine;

/// <summary>
/// A push from which things swing back to where they were. Settings: swings a second, and how much of one goes to the other side.
/// </summary>
internal sealed class PunchKind : ChangeKind
{
    public static new readonly PunchKind INSTANCE = new();

    public override Vector4 Blend(Motion motion, float way)
    {
        var swings = Math.Max(1, MathF.Round(motion.Settings.X * motion.Length));
        var swing = MathF.Sin(way * swings * MathF.PI);
        // The first one goes out all the way, the others come to rest.
        var strength = Math.Min(1, (1 - way) / (1 - 0.5f / swings));
        return motion.To * (swing * strength * (swing < 0 ? motion.Settings.Y : 1));
    }

    public override void TakeBack(Motion motion) => Write(motion, Vector4.Zero);
}
