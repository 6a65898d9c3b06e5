/// <summary>
/// Adds retrieval points to its teleport point when the scene starts, after the authored ones: level, free spots in sight and in reach.
/// Tables come before the floor, and what lies in the view on arrival before the rest.
/// </summary>
internal sealed class RetrievalPointFinder : Component
{
    const int WANTED = 8;
    const float BEARING_STEP = 22.5f; // degrees

    // Metres.
    const float SPACING = 0.26f; // between spots: an item on one must not occupy the next
    const float PROBE_HEIGHT = 1.3f; // the highest surface that is used
    const float MIN_TABLE_HEIGHT = 0.3f;
    const float MARGIN = 0.1f; // of level surface around a spot
    const float MAX_UNEVENNESS = 0.02f;
    const float EYE_HEIGHT = 1.6f;

    /// <summary>Metres from the player, best first. On the floor, what is nearer lies under the player's own belly.</summary>
    static readonly float[] _tableDistances = [0.75f, 0.55f, 1],
        _floorDistances = [0.85f, 0.7f, 0.55f];

    // Free space above a spot, for the item to drop through.
    static readonly Vector3 _clearance = new(0.2f, 0.3f, 0.2f);

    readonly Collider[] _overlaps = new Collider[1];

    /// <summary>Whether an item can drop onto a spot now. Something may have moved there since the scene started.</summary>
    /// <param name="buffer">Takes what is in the way.</param>
    public static bool IsFree(Vector3 spot, Collider[] buffer)
    {
        // Triggers count: an item that is recalled into a socket, a flame or a sensor would play the puzzle by itself.
        var centre = spot + (_clearance.Y / 2 + MAX_UNEVENNESS) * Vector3.UnitY;
        var layers = ~Layers.Mask(GameLayers.TELEPORT_POINT, GameLayers.PLAYER_HAND, GameLayers.PLAYER_HAND_SELF);
        return Space.FindInBox(centre, _clearance, Quaternion.Identity, buffer, layers, TriggerMode.Include) == 0;
    }

    protected override void OnStart()
    {
        var point = Object.Get<VXTeleportPoint>()!;
        var spots = point._retrievalPoints.ToList();
        foreach (var position in Candidates().Where(IsUsable))
        {
            if (spots.Count >= WANTED)
                break;

            if (spots.Exists(spot => Vector3.Distance(spot.transform.Position, position) < SPACING))
                continue;

            var locator = new SceneObject("Retrieval point", Transform).Transform;
            locator.Position = position;
            spots.Add(new(locator));
        }

        point._retrievalPoints = spots;
    }

    /// <summary>The surfaces under a fan of probes around the teleport point, best first.</summary>
    IEnumerable<Vector3> Candidates() =>
        [.. FindSurfaces(_tableDistances).Where(IsTable), .. FindSurfaces(_floorDistances).Where(surface => !IsTable(surface))];

    bool IsTable(Vector3 surface) => surface.Y - Transform.Position.Y > MIN_TABLE_HEIGHT;

    IEnumerable<Vector3> FindSurfaces(float[] distances)
    {
        var heading = Transform.Euler.Y + (Object.Get<Outlook>()?.Yaw ?? 0);
        for (var i = 0; i < 360 / BEARING_STEP; i++)
        {
            // Straight ahead, then alternately to the right and to the left.
            var bearing = heading + (i + 1) / 2 * (i % 2 == 0 ? -BEARING_STEP : BEARING_STEP);
            var direction = Vector3.Transform(Vector3.UnitZ, Rotations.Euler(0, bearing, 0));
            foreach (var distance in distances)
            {
                if (FindSurface(Transform.Position + distance * direction) is { } surface)
                    yield return surface;
            }
        }
    }

    Vector3? FindSurface(Vector3 position) =>
        Space.Raycast(
            position with
            {
                Y = Transform.Position.Y + PROBE_HEIGHT,
            },
            -Vector3.UnitY,
            PROBE_HEIGHT + MARGIN,
            out var hit,
            triggers: TriggerMode.Ignore
        ) && Sightlines.IsScenery(hit.Collider)
            ? hit.Point
            : null;

    bool IsUsable(Vector3 spot)
    {
        foreach (var side in (ReadOnlySpan<Vector3>)[Vector3.UnitX, -Vector3.UnitX, Vector3.UnitZ, -Vector3.UnitZ])
        {
            if (FindSurface(spot + MARGIN * side) is not { } beside || MathF.Abs(beside.Y - spot.Y) > MAX_UNEVENNESS)
                return false;
        }

        return IsFree(spot, _overlaps) && !IsHidden(spot);
    }

    /// <summary>Whether something stands between the player's eyes and a small thing on that spot.</summary>
    bool IsHidden(Vector3 spot)
    {
        var eyes = Transform.Position + EYE_HEIGHT * Vector3.UnitY;
        var sight = spot + MARGIN / 2 * Vector3.UnitY - eyes;
        return Space.Raycast(eyes, sight.Normalized(), sight.Length(), out _, GameLayers.Scenery, TriggerMode.Ignore);
    }
}
