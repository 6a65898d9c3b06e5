/// <summary>
/// What the player's eyes meet. It goes by the triangles that are drawn: a collider may be larger than its object, invisible or missing.
/// </summary>
internal static class Eyesight
{
    // Metres from the point within which a part of the room is what stands there.
    const float TOLERANCE = 0.3f;

    const float PALEST = 0.3f; // visibility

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
            for (var part = 0; part < mesh?.PartCount; part++)
            {
                var material = renderer.Materials[Math.Min(part, renderer.Materials.Count - 1)];
                if ((!material.IsOpaque && !isThing) || !IsDrawn(renderer, material))
                    continue;

                var share = Raycast(mesh, mesh.Part(part), material.CullMode, renderer.Transform.ToWorld, from, way);
                if (share < nearest)
                    (first, nearest) = (renderer, share);
            }
        }

        return (first, nearest);
    }

    static bool IsPlayers(Renderer renderer) =>
        renderer.Object.GetInParents<VXCameraRig>() is not null
        || Array.Exists((IAvatarHand?[])[AvatarHands.On(isRight: true), AvatarHands.On(isRight: false)], hand =>
            hand?.Held is { } held && renderer.Transform.IsSelfOrDescendantOf(held.Transform)
        );

    /// <summary>
    /// A visibility of 0 hides an object, unless its material takes that value for something else. A bent tube is elsewhere.
    /// </summary>
    static bool IsDrawn(Renderer renderer, Material material) =>
        !material.HasKeyword(Surface.BEND)
        && (
            renderer.GetValue(ShaderProps.VISIBILITY, Vector4.One).X > PALEST
            || material.HasKeyword(Surface.PICTURE)
            || material.Keywords.Any(static keyword => keyword.EndsWith("BY_VISIBILITY", StringComparison.Ordinal))
        );

    /// <returns>The share of the way to the nearest triangle, or infinity.</returns>
    static float Raycast(Mesh mesh, SubMesh part, CullMode cullMode, Matrix4x4 toWorld, Vector3 from, Vector3 way)
    {
        var nearest = float.PositiveInfinity;
        if (!Matrix4x4.Invert(toWorld, out var toLocal))
            return nearest;

        var (start, direction) = (Vector3.Transform(from, toLocal), Vector3.TransformNormal(way, toLocal));
        var facing = cullMode == CullMode.None ? 0 : MathF.Sign(toWorld.GetDeterminant()) * (cullMode == CullMode.Back ? 1 : -1);
        var vertices = mesh.Vertices;
        var corners = mesh.Triangles.Slice(part.First, part.Count);
        for (var i = 0; i < corners.Length; i += 3)
        {
            var corner = vertices[corners[i]].Position;
            var (side, otherSide) = (vertices[corners[i + 1]].Position - corner, vertices[corners[i + 2]].Position - corner);
            var across = Vector3.Cross(direction, otherSide);
            var slope = Vector3.Dot(side, across);
            if (slope == 0 || slope * facing < 0)
                continue;

            var toStart = start - corner;
            var along = Vector3.Cross(toStart, side);
            var (u, v) = (Vector3.Dot(toStart, across) / slope, Vector3.Dot(direction, along) / slope);
            var share = Vector3.Dot(otherSide, along) / slope;
            if (u >= 0 && v >= 0 && u + v <= 1 && share > 0 && share < nearest)
                nearest = share;
        }

        return nearest;
    }
}
