using Jitter2.LinearMath;

namespace Engine;

/// <summary>
/// Converts between metres and simulation units. The simulation is tuned for objects of about one unit: it allows 0.01 of
/// penetration and merges contact points within 0.03. Ours are cups and balls, so it runs at 8 times the size; a power of two is exact.
/// </summary>
internal static class SimUnits
{
    public const float PER_METRE = 8;

    public static JVector ToSimUnits(this Vector3 metres) => metres * PER_METRE;

    public static Vector3 ToMetres(this JVector length) => (Vector3)length / PER_METRE;
}
