namespace Vorlix.Locomotion;

/// <summary>Line-of-sight tests from a teleport point. Whatever a hand can move or open doesn't block the view.</summary>
internal static class Sightlines
{
    const float SKIN = 0.01f; // metres that a resting item may sink into its support

    static readonly Func<Renderer, bool> _staysThere = static renderer => StaysThere(renderer.Object);

    /// <summary>Whether a player at the teleport point can see any part of what fills the bounds, without a step or leaning forward.</summary>
    public static bool CanSee(this VXTeleportPoint point, Bounds bounds) => CanSee(point.Transform.Position, bounds);

    /// <param name="feet">Where the player stands.</param>
    /// <inheritdoc cref="CanSee(VXTeleportPoint, Bounds)"/>
    public static bool CanSee(Vector3 feet, Bounds bounds)
    {
        const float ROUNDNESS = 0.7f; // share of the way from the centre to a corner at which a round item ends
        var eyes = feet + Headset.STANDING_HEIGHT * Vector3.UnitY;
        var centre = bounds.Centre;
        var (right, ahead) = (ROUNDNESS / 2 * bounds.Size.X * Vector3.UnitX, ROUNDNESS / 2 * bounds.Size.Z * Vector3.UnitZ);
        return IsClear(eyes, centre)
            || IsClear(eyes, centre with { Y = bounds.Max.Y })
            || IsClear(eyes, centre - right - ahead)
            || IsClear(eyes, centre - right + ahead)
            || IsClear(eyes, centre + right - ahead)
            || IsClear(eyes, centre + right + ahead);
    }

    /// <summary>Whether an item lies in a drawer or on another moving part, which may bring it into view.</summary>
    public static bool RestsOnMechanism(Bounds item) =>
        Space.Raycast(item.Centre with { Y = item.Min.Y + SKIN }, -Vector3.UnitY, 3 * SKIN, out var hit, triggers: TriggerMode.Ignore)
        && hit.Collider.Object.GetInParents<IHandTarget>() is IFixture;

    /// <summary>Whether the collider is part of the room: not an item, a mechanism or the player.</summary>
    public static bool IsScenery(Collider collider) =>
        collider is { Object.Layer: Layers.DEFAULT, Body: null or { IsKinematic: true } }
        && collider.Object.GetInParents<IHandTarget>() is null;

    /// <summary>
    /// Whether nothing is seen between the two positions that stays there. Colliders are found fast, but may be larger than what is drawn.
    /// </summary>
    static bool IsClear(Vector3 from, Vector3 to)
    {
        const float RAY_RADIUS = 0.001f;
        var hits = Run.Get<Buffer>().Hits;
        var count = Space.SphereCastAll(from, RAY_RADIUS, to - from, Vector3.Distance(from, to), hits, triggers: TriggerMode.Ignore);
        foreach (var hit in hits.AsSpan(0, count))
        {
            if (hit.Collider.Body is null or { IsKinematic: true } && StaysThere(hit.Collider.Object))
                return !LineOfSight.IsBlocked(from, to, _staysThere);
        }

        return true;
    }

    /// <summary>
    /// Whether it is a part of the room, or of an item that stands in its seat and can't be taken, like a board that a customer has put up.
    /// </summary>
    static bool StaysThere(SceneObject part) =>
        part.GetInParents<IHandTarget>() is { } target
            ? target is not (IFixture or { IsInteractable: true } or { IsHeld: true })
            : part.Layer == Layers.DEFAULT;

    sealed class Buffer
    {
        public RaycastHit[] Hits { get; } = new RaycastHit[16];
    }
}
