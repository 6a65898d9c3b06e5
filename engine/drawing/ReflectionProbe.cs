namespace Engine;

/// <summary>
/// Says how strongly polished things in its box mirror the place around them. Of several boxes the smallest counts; outside of
/// all, things mirror as <see cref="SceneLighting.ReflectionIntensity"/> says.
/// </summary>
public sealed class ReflectionProbe : Component
{
    /// <summary>Metres along the axes of the world, the object in the middle.</summary>
    public Vector3 Size { get; set; } = new(10);

    /// <summary>Times what the place as a whole says.</summary>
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
