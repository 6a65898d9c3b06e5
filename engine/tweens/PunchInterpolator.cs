namespace Engine;

/// <summary>
/// A push from which things swing back to where they were. Settings: swings a second, and how much of one goes to the other side.
/// </summary>
internal sealed class PunchInterpolator : AdditiveInterpolator
{
    public static new readonly PunchInterpolator INSTANCE = new();

    public override Vector4 Interpolate(ValueTween tween, float progress)
    {
        var swings = Math.Max(1, MathF.Round(tween.Parameters.X * tween.DurationOrSpeed));
        var swing = MathF.Sin(progress * swings * MathF.PI);
        // The first one goes out all the way, the others come to rest.
        var strength = Math.Min(1, (1 - progress) / (1 - 0.5f / swings));
        return tween.To * (swing * strength * (swing < 0 ? tween.Parameters.Y : 1));
    }

    public override void OnKilled(ValueTween tween) => Write(tween, Vector4.Zero);
}
