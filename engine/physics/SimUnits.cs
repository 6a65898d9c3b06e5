using Jitter2.LinearMath;

namespace Engine;

/// <summary>
/// The simulation is made for things of about a metre: it lets them sink in by a centimetre and takes contact points closer than
/// three for one. Ours are cups and balls, so it sees everything 8 times as large. A power of two loses no digit on the way.
/// </summary>
internal static class SimUnits
{
    public const float PER_METRE = 8;

    public static JVector ToSimUnits(this Vector3 metres) => metres * PER_METRE;

    public static Vector3 ToMetres(this JVector length) => (Vector3)length / PER_METRE;
}
