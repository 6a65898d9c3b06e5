/// <summary>What the player's eyes meet, by <see cref="LineOfSight"/>.</summary>
internal static class Eyesight
{
    // Metres from the point within which a part of the room is what stands there.
    const float TOLERANCE = 0.3f;

    /// <summary>Whether a thing is seen at a point or close around it.</summary>
    /// <param name="thing">Null for whatever is there, such as a grille in a wall.</param>
    /// <param name="radius">Metres around the point.</param>
    public static bool Sees(Vector3 eyes, SceneObject? thing, Vector3 point, float radius)
    {
        var ahead = point - eyes;
        var right = radius * Vector3.Cross(Vector3.UnitY, ahead).Normalized();
        var up = radius * Vector3.Cross(ahead, right).Normalized();
        var beyond = TOLERANCE * ahead.Normalized();
        var near = FindAlong(eyes, ahead + beyond, radius);
        foreach (var aside in (ReadOnlySpan<Vector3>)[Vector3.Zero, up, -up, right, -right])
        {
            var way = ahead + aside + beyond;
            var (seen, share) = FindFirst(near, thing, eyes, way);
            var isThere = thing is null
                ? Vector3.Distance(eyes + share * way, point) < TOLERANCE
                : seen?.Transform.IsSelfOrDescendantOf(thing.Transform) is true;
            if (seen is not null && isThere)
                return true;
        }

        return false;
    }

    /// <summary>What stands between the eyes and the middle of a thing, where a click would go. Null if nothing does.</summary>
    public static Renderer? FindObstacle(Vector3 eyes, SceneObject thing)
    {
        var way = Renderer.BoundsOf(thing).Centre - eyes;
        var (first, _) = FindFirst(FindAlong(eyes, way, radius: 0), thing, eyes, way);
        return first?.Transform.IsSelfOrDescendantOf(thing.Transform) is false ? first : null;
    }

    /// <summary>The first thing that is met on the way, and where.</summary>
    public static (Renderer Renderer, Vector3 Point)? FindFirst(Vector3 from, Vector3 way)
    {
        var (first, share) = FindFirst(FindAlong(from, way, radius: 0), thing: null, from, way);
        return first is null ? null : (first, from + share * way);
    }

    /// <summary>How much of the player's picture a thing fills, from 0 to 1.</summary>
    public static float ShareOfPicture(SceneObject thing)
    {
        const int COLUMNS = 64,
            ROWS = 36;
        var eyes = Headset.HeadCamera!.Transform;
        var parts = thing
            .GetAllInChildren<Renderer>()
            .FindAll(static part => part is { Enabled: true } and (MeshRenderer or SkinnedRenderer));
        var top = MathF.Tan(float.DegreesToRadians(Headset.HeadCamera.FieldOfView / 2));
        var hits = 0;
        for (var i = 0; i < COLUMNS * ROWS; i++)
        {
            var (right, up) = ((i % COLUMNS + 0.5f) / COLUMNS * 2 - 1, (i / COLUMNS + 0.5f) / ROWS * 2 - 1);
            var way = eyes.DirectionToWorld(new Vector3(right * top * COLUMNS / ROWS, up * top, 1));
            if (FindFirst(parts, thing, eyes.Position, 3 * way).Renderer is not null)
                hits++;
        }

        return hits / (float)(COLUMNS * ROWS);
    }

    static List<Renderer> FindAlong(Vector3 from, Vector3 way, float radius) =>
        Scenes
            .FindAll<Renderer>()
            .FindAll(renderer =>
                renderer is { Enabled: true } and (MeshRenderer or SkinnedRenderer)
                && renderer.Bounds.Expanded(radius).Raycast(from, way, out var distance)
                && distance <= 1
                && !IsPlayers(renderer)
            );

    /// <returns>What the ray meets first, and at which share of its length. Only the thing itself may be of glass.</returns>
    static (Renderer? Renderer, float Share) FindFirst(List<Renderer> renderers, SceneObject? thing, Vector3 from, Vector3 way)
    {
        var (first, nearest) = (default(Renderer), 1f);
        foreach (var renderer in renderers)
        {
            if (!renderer.Bounds.Raycast(from, way, out var distance) || distance > nearest)
                continue;

            var isThing = thing is not null && renderer.Transform.IsSelfOrDescendantOf(thing.Transform);
            var mesh = renderer is SkinnedRenderer skinned ? skinned.Bake() : ((MeshRenderer)renderer).Mesh;
            if (mesh is null)
                continue;

            var share = LineOfSight.Raycast(renderer, mesh, from, way, includesGlass: isThing);
            if (share < nearest)
                (first, nearest) = (renderer, share);
        }

        return (first, nearest);
    }

    static bool IsPlayers(Renderer renderer) =>
        renderer.Object.GetInParents<VXCameraRig>() is not null
        || Array.Exists((IAvatarHand?[])[AvatarHands.On(isRight: true), AvatarHands.On(isRight: false)], hand =>
            hand?.Held is { } held && renderer.Transform.IsSelfOrDescendantOf(held.Transform)
        );
}
