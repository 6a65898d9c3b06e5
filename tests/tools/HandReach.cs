/// <summary>What the hands get at from a teleport point without a step, <see cref="HEIGHT"/> above the floor or on what stands there.</summary>
internal static class HandReach
{
    /// <summary>Metres from the shoulder to which an arm stretches.</summary>
    public const float ARM = 1.3f;

    /// <summary>Metres from the shoulder to loose things that still come at a grab.</summary>
    public const float FETCH = 2.4f;

    // Metres.
    const float HEIGHT = 1, // of levers, buttons and things on tables
        MAX_HEIGHT = 1.4f,
        SHOULDER_HEIGHT = 1.38f,
        GAP = 0.03f; // from what a thing lies on to its middle

    /// <summary>The radius of the circle within which lies all that is in range.</summary>
    public static float RadiusOf(float range) => MathF.Sqrt(range * range - MathF.Pow(SHOULDER_HEIGHT - HEIGHT, 2));

    /// <summary>Metres from what a hand reaches after a small step to the collider. Negative within reach.</summary>
    public static float LackFor(VXTeleportPoint point, Collider collider)
    {
        const float STEP = 0.25f,
            STOOP_HEIGHT = 0.75f, // below which the shoulder drops towards a thing
            MAX_STOOP = 0.7f;
        var place = point.Transform.PointToLocal(collider.Bounds.Centre);
        var feet = Vectors.Towards(Vector3.Zero, place with { Y = 0 }, STEP);
        var height = SHOULDER_HEIGHT - Math.Clamp(STOOP_HEIGHT - place.Y, 0, MAX_STOOP);
        var shoulder = point.Transform.PointToWorld(feet with { Y = height });
        return Vector3.Distance(shoulder, collider.ClosestPoint(shoulder)) - ARM;
    }

    /// <param name="place">Anywhere above or below what is wanted.</param>
    /// <param name="range"><see cref="ARM"/> or <see cref="FETCH"/>.</param>
    public static bool Covers(VXTeleportPoint point, Vector3 place, float range)
    {
        var feet = point.Transform.Position;
        return Vector3.Distance(feet, place with { Y = feet.Y }) <= RadiusOf(range) && IsOpen(point, place);
    }

    /// <summary>Whether neither a wall nor furniture stands between the player and what is at this place.</summary>
    public static bool IsOpen(VXTeleportPoint point, Vector3 place)
    {
        var feet = point.Transform.Position;
        var above = place with { Y = feet.Y + MAX_HEIGHT };
        var height = Space.Raycast(above, -Vector3.UnitY, MAX_HEIGHT - HEIGHT, out var top, GameLayers.Scenery, TriggerMode.Ignore)
            ? top.Point.Y + GAP
            : feet.Y + HEIGHT;
        return Sightlines.CanSee(feet, Bounds.FromCentre(place with { Y = height }, Vector3.Zero));
    }
}
