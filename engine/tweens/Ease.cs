namespace Engine;

/// <summary>
/// Easing functions. Authored data stores the numbers, so they must not change.
/// In starts gently, Out ends gently, InOut does both; Back, Elastic and Bounce overshoot or bounce on that side.
/// </summary>
public enum Ease
{
    /// <summary>The default: OutQuad.</summary>
    Unset = 0,
    Linear = 1,
    InSine = 2,
    OutSine = 3,
    InOutSine = 4,
    InQuad = 5,
    OutQuad = 6,
    InOutQuad = 7,
    InCubic = 8,
    OutCubic = 9,
    InOutCubic = 10,
    InQuart = 11,
    OutQuart = 12,
    InOutQuart = 13,
    InQuint = 14,
    OutQuint = 15,
    InOutQuint = 16,
    InExpo = 17,
    OutExpo = 18,
    InOutExpo = 19,
    InCirc = 20,
    OutCirc = 21,
    InOutCirc = 22,
    InElastic = 23,
    OutElastic = 24,
    InOutElastic = 25,
    InBack = 26,
    OutBack = 27,
    InOutBack = 28,
    InBounce = 29,
    OutBounce = 30,
    InOutBounce = 31,

    /// <summary>Goes to the end, back and to the end again. In flashes grow, Out flashes settle.</summary>
    Flash = 32,
    InFlash = 33,
    OutFlash = 34,
    InOutFlash = 35,
}

public static class Easing
{
    const int FLASHES = 3;

    /// <summary>Eased progress at a normalized time; exactly 0 at the start and 1 at the end.</summary>
    /// <param name="overshoot">Overshoot of Back, or amplitude of Elastic (at least 1). 0 selects the default.</param>
    public static float Evaluate(this Ease ease, float time, float overshoot = 0)
    {
        if (time <= 0)
            return 0;
        if (time >= 1)
            return 1;

        return ease switch
        {
            Ease.Linear => time,
            Ease.Flash => Flash(time),
            >= Ease.InSine and <= Ease.InOutFlash => Shape(ease, time, overshoot),
            _ => Shape(Ease.OutQuad, time, overshoot),
        };
    }

    /// <summary>Each family is defined by its In form; Out mirrors that, and InOut joins the two.</summary>
    static float Shape(Ease ease, float time, float overshoot)
    {
        var isFlash = ease > Ease.Flash;
        var index = isFlash ? ease - Ease.InFlash : ease - Ease.InSine;
        var family = isFlash ? Ease.InFlash : ease - index % 3;
        return (index % 3) switch
        {
            0 => EaseIn(family, time, overshoot),
            1 => 1 - EaseIn(family, 1 - time, overshoot),
            _ when time < 0.5f => EaseIn(family, 2 * time, overshoot) / 2,
            _ => 1 - EaseIn(family, 2 - 2 * time, overshoot) / 2,
        };
    }

    static float EaseIn(Ease family, float t, float overshoot) =>
        family switch
        {
            Ease.InSine => 1 - MathF.Cos(t * MathF.PI / 2),
            Ease.InQuad => t * t,
            Ease.InCubic => t * t * t,
            Ease.InQuart => t * t * t * t,
            Ease.InQuint => t * t * t * t * t,
            Ease.InExpo => MathF.Pow(2, 10 * (t - 1)),
            Ease.InCirc => 1 - MathF.Sqrt(1 - t * t),
            Ease.InElastic => Elastic(t, Math.Max(1, overshoot)),
            Ease.InBack => t * t * ((Back(overshoot) + 1) * t - Back(overshoot)),
            Ease.InBounce => 1 - Bounce(1 - t),
            Ease.InFlash => t * Flash(t),
            _ => t,
        };

    // The default overshoots by 10 %.
    static float Back(float overshoot) => overshoot == 0 ? 1.70158f : overshoot;

    static float Elastic(float t, float amplitude)
    {
        const float PERIOD = 0.3f;
        var shift = PERIOD / MathF.Tau * MathF.Asin(1 / amplitude);
        return -amplitude * MathF.Pow(2, 10 * (t - 1)) * MathF.Sin((t - 1 - shift) * MathF.Tau / PERIOD);
    }

    /// <summary>A fall and three bounces, each half as long as the one before and a quarter as high.</summary>
    static float Bounce(float t)
    {
        const float FALL = 4 / 11f;
        var (middle, depth) = t switch
        {
            < FALL => (0f, 1f),
            < 2 * FALL => (1.5f * FALL, 1 / 4f),
            < 2.5f * FALL => (2.25f * FALL, 1 / 16f),
            _ => (2.625f * FALL, 1 / 64f),
        };
        var offset = (t - middle) / FALL;
        return 1 - depth + offset * offset;
    }

    static float Flash(float t) => 1 - MathF.Abs(1 - Scalars.Wrap(t * FLASHES, 2));
}
