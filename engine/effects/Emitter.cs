namespace Engine;

public enum EmitterShape
{
    Point,

    /// <summary>Emits from within a sphere, away from its centre.</summary>
    Sphere,

    /// <summary>Emits upwards from a disc, spreading by the cone's angle.</summary>
    Cone,

    /// <summary>Emits upwards from within a box.</summary>
    Box,

    /// <summary>Emits from a horizontal disc, away from its centre and in its plane.</summary>
    Disc,
}

/// <summary>Where particles spawn and in which direction they start, in the emitting object's local space.</summary>
public sealed class Emitter
{
    public EmitterShape Shape { get; set; }

    /// <summary>Radius in metres of the sphere, the disc or the cone's base.</summary>
    public float Radius { get; set; } = 0.1f;

    /// <summary>The cone's half angle in degrees.</summary>
    public float Angle { get; set; } = 20;

    /// <summary>The box's full size in metres.</summary>
    public Vector3 BoxSize { get; set; } = new(0.2f);

    /// <summary>Emits only from the sphere's surface or the disc's rim.</summary>
    public bool IsHollow { get; set; }

    internal (Vector3 Position, Vector3 Direction) Sample(RandomSource random)
    {
        switch (Shape)
        {
            case EmitterShape.Sphere:
                var direction = random.Direction();
                // The cube root spreads the points evenly through the volume.
                return (direction * (Radius * (IsHollow ? 1 : MathF.Cbrt(random.Value))), direction);

            case EmitterShape.Disc:
                var onDisc = SampleDisc(random);
                return (onDisc, onDisc.Normalized());

            case EmitterShape.Cone:
                var origin = SampleDisc(random);
                var slope = MathF.Tan(float.DegreesToRadians(Math.Clamp(Angle, 0, 89)));
                var spread = Radius > 0 ? origin / Radius : SampleDisc(random, 1);
                return (origin, Vector3.Normalize(Vector3.UnitY + spread * slope));

            case EmitterShape.Box:
                return (BoxSize * new Vector3(random.Value - 0.5f, random.Value - 0.5f, random.Value - 0.5f), Vector3.UnitY);

            default:
                return (Vector3.Zero, random.Direction());
        }
    }

    Vector3 SampleDisc(RandomSource random) => SampleDisc(random, Radius);

    Vector3 SampleDisc(RandomSource random, float radius)
    {
        var angle = random.Range(0, MathF.Tau);
        return new Vector3(MathF.Cos(angle), 0, MathF.Sin(angle)) * (radius * (IsHollow ? 1 : MathF.Sqrt(random.Value)));
    }
}

/// <summary>A number of particles emitted at once.</summary>
/// <param name="Time">Seconds from the start of each cycle.</param>
public readonly record struct Burst(float Time, int Count);
