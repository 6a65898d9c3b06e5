namespace Engine;

/// <summary>
/// Stands on a place where the player can be, and faces what there is to do. In a headset a glance finds that; a window shows a
/// quarter of the room, so whoever arrives here at a desk turns to it by himself.
/// </summary>
public sealed class Outlook : Component
{
    const float RADIUS = 0.75f;                 // metres

    /// <summary>Degrees to the right of where its object faces.</summary>
    public float Yaw { get; init; }

    /// <summary>Degrees down: more for a desk than for a door.</summary>
    public float Pitch { get; init; } = 5;

    /// <summary>There is nowhere else to go from here, so he needn't be told how.</summary>
    public bool IsOnlyTeleportPoint { get; init; }

    internal Vector3 Direction => Transform.DirectionToWorld(Vector3.Transform(Vector3.UnitZ, Rotations.Euler(Pitch, Yaw, 0)));

    /// <summary>The nearest one to a point on the floor, if any is near.</summary>
    internal static Outlook? FindNearest(Vector3 position)
    {
        Outlook? nearest = null;
        var nearestDistance = RADIUS;
        foreach (var outlook in Run.Get<Registry>().All)
        {
            var distance = Vector3.Distance(outlook.Transform.Position, position);
            if (distance < nearestDistance)
                (nearest, nearestDistance) = (outlook, distance);
        }

        return nearest;
    }

    protected internal override void OnEnable() => Run.Get<Registry>().All.Add(this);

    protected internal override void OnDisable() => Run.Get<Registry>().All.Remove(this);

    sealed class Registry
    {
        public List<Outlook> All { get; } = [];
    }
}
