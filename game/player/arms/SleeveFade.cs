using Vorlix;

/// <summary>
/// Shows a sleeve only at the view's edge. A longer one would cross what the hand is working at, and one that ended in mid-air would look
/// cut off. So every hand well in view is a glove alone, like the mittens of everybody else.
/// </summary>
internal sealed class SleeveFade : Component
{
    const float FADE_SPEED = 12;            // opacity per second
    const float STEP = 0.03f;               // of the curve
    const float NEAREST = 0.06f;            // metres before the eyes

    // As seen at a distance of one metre: half the view's width and height, and how much of the sleeve may be in it.
    const float HALF_WIDTH = 1.24f, HALF_HEIGHT = 0.7f, MAX_LENGTH = 0.12f, HYSTERESIS = 0.03f;

    internal required Renderer _Renderer;
    internal required BendyLimb _Limb;

    public float Opacity { get; private set; } = 1;

    protected override void OnLate()
    {
        var isShort = LengthInView() < MAX_LENGTH + (Opacity > 0.5f ? HYSTERESIS : 0);
        var opacity = Scalars.Towards(Opacity, isShort ? 1 : 0, FADE_SPEED * Time.UnscaledDelta);
        if (opacity == Opacity)
            return;

        Opacity = opacity;
        _Renderer.Properties.Set(ShaderProperty.VISIBILITY, opacity);
    }

    /// <summary>How long the sleeve looks from the wrist to where it leaves the view.</summary>
    float LengthInView()
    {
        var (eyes, length, last) = (VXCameraRig.instance.GetCenter(), 0f, (Vector2?)null);
        for (var t = 1f; t > 0; t -= STEP)
        {
            var point = eyes.PointToLocal(_Limb.Curve.GetPoint(t));
            var seen = new Vector2(point.X, point.Y) / Math.Max(NEAREST, point.Z);
            if (point.Z < NEAREST || MathF.Abs(seen.X) > HALF_WIDTH || MathF.Abs(seen.Y) > HALF_HEIGHT)
                break;

            length += Vector2.Distance(seen, last ?? seen);
            last = seen;
        }

        return length;
    }
}
