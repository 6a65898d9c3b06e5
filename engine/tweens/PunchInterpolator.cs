namespace Engine;

/// <summary>
/// A decaying oscillation that returns to the start value. Parameters: X is swings per second, Y the elasticity.
/// </summary>
internal sealed class PunchInterpolator : AdditiveInterpolator
{
    public static new readonly PunchInterpolator INSTANCE = new();

    public override Vector4 Interpolate(ValueTween tween, float progress)
    {
        var swings = Math.Max(1, MathF.Round(tween.Parameters.X * tween.DurationOrSpeed));
        var swing = MathF.Sin(progress * swings * MathF.PI);
        // The first swing has full amplitude; the others decay.
        var strength = Math.Min(1, (1 - progress) / (1 - 0.5f / swings));
        return tween.To * (swing * strength * (swing < 0 ? tween.Parameters.Y : 1));
    }

    public override void OnKilled(ValueTween tween) => Write(tween, Vector4.Zero);
}
