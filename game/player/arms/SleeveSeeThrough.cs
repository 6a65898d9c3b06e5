/// <summary>Turns a sleeve translucent while it crosses the line of sight. Its bounds cross that line nearly always, so points on its curve are tested.</summary>
internal sealed class SleeveSeeThrough : SeeThrough
{
    const int SAMPLES = 12;

    /// <summary>Metres from the curve: the sleeve's radius, and enough to close the gaps between the samples.</summary>
    const float RADIUS = 0.045f;

    internal required BendyLimb _Limb;

    protected override float Raycast(Vector3 eye, Vector3 gaze)
    {
        for (var i = 1; i < SAMPLES; i++)
        {
            var offset = _Limb.Curve.GetPoint((float)i / SAMPLES) - eye;
            var distance = Vector3.Dot(offset, gaze);
            if (distance > 0 && Vector3.DistanceSquared(offset, distance * gaze) < RADIUS * RADIUS)
                return distance;
        }

        return float.PositiveInfinity;
    }
}
