namespace Engine;

/// <summary>
/// Marks the direction of interest at a teleport point. A window's field of view is much narrower than a headset's, so a desktop
/// player who arrives here for the first time, or is brought by the game, is turned to face that way. Whoever comes back is turned only so
/// far that it is in the picture, with the head as high. Another outlook on the point or below it may take over, for those who come later. Only
/// where there is nowhere else to go, as in the menu, it also turns whoever stands there.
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

    /// <summary>An elevator: whoever enters turns round to its doors each time.</summary>
    public bool IsWayOut { get; init; }

    /// <summary>Players pass here on their way elsewhere, as in front of an elevator's doors. Whoever comes back faces on.</summary>
    public bool IsPassage { get; set; }

    /// <summary>What all outlooks of one teleport point have in common.</summary>
    internal int PlaceId => (Transform.Parent?.Object.GetInParents<Outlook>() ?? this).Object.Id;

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

    protected internal override void OnEnable() => EnabledComponents<Outlook>.All.Add(this);

    protected internal override void OnDisable() => EnabledComponents<Outlook>.All.Remove(this);
}
