namespace Engine;

public enum EmissionShape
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
public sealed class Emission
{
    public EmissionShape Shape { get; set; }

    /// <summary>Metres; of ball, cone and disc.</summary>
    public float Radius { get; set; } = 0.1f;

    /// <summary>Degrees between a cone's middle and its side.</summary>
    public float Angle { get; set; } = 20;

    /// <summary>Metres along each side of a box.</summary>
    public Vector3 Extent { get; set; } = new(0.2f);

    /// <summary>Only from the ball's surface or the disc's rim.</summary>
    public bool IsHollow { get; set; }

    internal (Vector3 Position, Vector3 Direction) Draw(Dice dice)
    {
        switch (Shape)
        {
            case EmissionShape.Sphere:
                var direction = dice.Direction();
                // Even through the whole ball, not crowded in the middle.
                return (direction * (Radius * (IsHollow ? 1 : MathF.Cbrt(dice.Value))), direction);

            case EmissionShape.Disc:
                var onDisc = DrawOnDisc(dice);
                return (onDisc, onDisc.Direction());

            case EmissionShape.Cone:
                var foot = DrawOnDisc(dice);
                var slope = MathF.Tan(float.DegreesToRadians(Math.Clamp(Angle, 0, 89)));
                var spread = Radius > 0 ? foot / Radius : DrawOnDisc(dice, 1);
                return (foot, Vector3.Normalize(Vector3.UnitY + spread * slope));

            case EmissionShape.Box:
                return (Extent * new Vector3(dice.Value - 0.5f, dice.Value - 0.5f, dice.Value - 0.5f), Vector3.UnitY);

            default:
                return (Vector3.Zero, dice.Direction());
        }
    }

    Vector3 DrawOnDisc(Dice dice) => DrawOnDisc(dice, Radius);

    Vector3 DrawOnDisc(Dice dice, float radius)
    {
        var turn = dice.Range(0, MathF.Tau);
        return new Vector3(MathF.Cos(turn), 0, MathF.Sin(turn)) * (radius * (IsHollow ? 1 : MathF.Sqrt(dice.Value)));
    }
}

/// <summary>Particles that set out all at once.</summary>
/// <param name="Time">Seconds from the beginning of each round.</param>
public readonly record struct Burst(float Time, int Count);
