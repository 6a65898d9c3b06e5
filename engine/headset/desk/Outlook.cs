namespace Engine;

/// <summary>
/// Marks the direction of interest at a teleport point. A window's field of view is much narrower than a headset's, so a desktop
/// player who arrives here is turned to face that way. When another outlook takes over at a point, whoever stands there is turned too.
/// </summary>
public sealed class Outlook : Component
{
    const float RADIUS = 0.75f; // metres

    /// <summary>Degrees to the right of the object's forward direction.</summary>
    public float Yaw { get; init; }

    /// <summary>Degrees down: more for a desk than for a door.</summary>
    public float Pitch { get; init; } = 5;

    /// <summary>There is nowhere to teleport to from here, so the teleport hint is hidden.</summary>
    public bool IsOnlyTeleportPoint { get; init; }

    /// <summary>
    /// The game brings the player here and back again, as with a pause room. On return they look where they looked before.
    /// </summary>
    public bool IsDetour { get; init; }

    /// <summary>An elevator: ways back lead here, and whoever enters turns round to its doors.</summary>
    public bool IsWayOut { get; init; }

    internal Vector3 Direction => Transform.DirectionToWorld(Vector3.Transform(Vector3.UnitZ, Rotations.Euler(Pitch, Yaw, 0)));

    /// <summary>The outlook nearest to a world position on the floor, or null if none is in range.</summary>
    internal static Outlook? FindNearest(Vector3 position)
    {
        Outlook? nearest = null;
        var nearestDistance = RADIUS;
        foreach (var outlook in EnabledComponents<Outlook>.All)
        {
            var distance = Vector3.Distance(outlook.Transform.Position, position);
            if (distance < nearestDistance)
                (nearest, nearestDistance) = (outlook, distance);
        }

        return nearest;
    }

    internal bool IsReachableFrom(Outlook place) =>
        Object.GetInParents<ITeleportTarget>() is { } target && target.IsReachableFrom(place.Object);

    protected internal override void OnEnable() => EnabledComponents<Outlook>.All.Add(this);

    protected internal override void OnDisable() => EnabledComponents<Outlook>.All.Remove(this);
}
