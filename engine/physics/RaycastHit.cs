namespace Engine;

/// <summary>The result of a raycast or sphere cast.</summary>
/// <param name="Normal">The surface normal at the hit point.</param>
/// <param name="Distance">Metres that the ray, or the sphere's centre, travelled.</param>
public readonly record struct RaycastHit(Collider Collider, Vector3 Point, Vector3 Normal, float Distance)
{
    /// <summary>The collider's body, or null.</summary>
    public Body? Body => Collider.Body;
}

/// <summary>Whether a query finds triggers.</summary>
public enum TriggerMode
{
    /// <summary>Uses <see cref="Space.FindsTriggers"/>.</summary>
    Global,
    Ignore,
    Include,
}
