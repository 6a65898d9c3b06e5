namespace Engine;

/// <summary>
/// Scales the reflections of glossy surfaces inside its box. Where boxes overlap, the smallest wins; outside all of them,
/// <see cref="SceneLighting.ReflectionIntensity"/> applies unscaled.
/// </summary>
public sealed class ReflectionProbe : Component
{
    /// <summary>Size in metres along the world axes, centred on the object.</summary>
    public Vector3 Size { get; set; } = new(10);

    /// <summary>Multiplier on the scene's reflection intensity.</summary>
    public float Intensity { get; set; } = 1;

    internal static float IntensityAt(Vector3 point, List<ReflectionProbe> probes)
    {
        var (intensity, smallestVolume) = (1f, float.PositiveInfinity);
        foreach (var probe in probes)
        {
            var volume = probe.Size.X * probe.Size.Y * probe.Size.Z;
            if (volume < smallestVolume && Bounds.FromCentre(probe.Transform.Position, probe.Size).Contains(point))
                (intensity, smallestVolume) = (probe.Intensity, volume);
        }

        return intensity;
    }

    protected internal override void OnEnable() => Run.Get<RenderSystem>().Probes.Add(this);

    protected internal override void OnDisable() => Run.Get<RenderSystem>().Probes.Remove(this);
}
