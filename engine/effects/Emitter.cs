namespace Engine;

public enum EmitterShape
{
    Point,

    /// <summary>Out of a ball, away from its middle.</summary>
    Sphere,

    /// <summary>Upwards from a disc, spreading by the angle.</summary>
    Cone,

    /// <summary>Upwards out of a box.</summary>
    Box,

    /// <summary>Flat across a disc, away from its middle.</summary>
    Disc,
}

/// <summary>Where particles begin and which way they set out, in the space of the object that sends them.</summary>
public sealed class Emitter
{
    public EmitterShape Shape { get; set; }

    /// <summary>Metres; of ball, cone and disc.</summary>
    public float Radius { get; set; } = 0.1f;

    /// <summary>Degrees between a cone's middle and its side.</summary>
    public float Angle { get; set; } = 20;

    /// <summary>Metres along each side of a box.</summary>
    public Vector3 BoxSize { get; set; } = new(0.2f);

    /// <summary>Only from the ball's surface or the disc's rim.</summary>
    public bool IsHollow { get; set; }

    internal (Vector3 Position, Vector3 Direction) Sample(RandomSource random)
    {
        switch (Shape)
        {
            case EmitterShape.Sphere:
                var direction = random.Direction();
                // Even through the whole ball, not crowded in the middle.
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

/// <summary>Particles that set out all at once.</summary>
/// <param name="Time">Seconds from the beginning of each round.</param>
public readonly record struct Burst(float Time, int Count);
