namespace Engine;

/// <summary>Where a cast met a collider.</summary>
/// <param name="Normal">Out of the surface.</param>
/// <param name="Distance">How far the ray, or the middle of the sphere, had come.</param>
public readonly record struct RaycastHit(Collider Collider, Vector3 Point, Vector3 Normal, float Distance)
{
    /// <summary>The collider's body, or null.</summary>
    public Body? Body => Collider.Body;
}

/// <summary>Whether a query finds triggers.</summary>
public enum TriggerMode
{
    /// <summary>As <see cref="Space.FindsTriggers"/> says.</summary>
    Global,
    Ignore,
    Include,
}
