namespace Engine;

/// <summary>
/// Finds what hides one position from another. It goes by the triangles that are drawn: a collider may be larger than its object, invisible
/// or missing.
/// </summary>
public static class LineOfSight
{
    const float PALEST = 0.3f; // visibility

    /// <summary>Whether an opaque mesh is drawn between two positions. What bones deform, such as a character's body, doesn't count.</summary>
    /// <param name="mayHide">Called with each mesh whose bounds are in the way.</param>
    public static bool IsBlocked(Vector3 from, Vector3 to, Func<Renderer, bool> mayHide)
    {
        var way = to - from;
        foreach (var renderer in Run.Get<RenderSystem>().Renderers)
        {
            if (
                renderer is MeshRenderer { Mesh: { } mesh }
                && renderer.Bounds.Raycast(from, way, out var distance)
                && distance < 1
                && mayHide(renderer)
                && Raycast(renderer, mesh, from, way) < 1
            )
                return true;
        }

        return false;
    }

    /// <summary>The share of the way to the nearest triangle that a renderer draws, or infinity.</summary>
    /// <param name="mesh">The renderer's mesh as it is posed now.</param>
    /// <param name="includesGlass">Transparent parts count too.</param>
    public static float Raycast(Renderer renderer, Mesh mesh, Vector3 from, Vector3 way, bool includesGlass = false)
    {
        var nearest = float.PositiveInfinity;
        var toWorld = renderer.Transform.ToWorld;
        if (!Matrix4x4.Invert(toWorld, out var toLocal))
            return nearest;

        var (start, direction) = (Vector3.Transform(from, toLocal), Vector3.TransformNormal(way, toLocal));
        for (var part = 0; part < mesh.PartCount; part++)
        {
            var material = renderer.MaterialFor(part);
            if ((!material.IsOpaque && !includesGlass) || !IsDrawn(renderer, material))
                continue;

            var facing = material.CullMode switch
            {
                CullMode.None => 0,
                CullMode.Back => MathF.Sign(toWorld.GetDeterminant()),
                _ => -MathF.Sign(toWorld.GetDeterminant()),
            };
            nearest = MathF.Min(nearest, Raycast(mesh, mesh.Part(part), facing, start, direction));
        }

        return nearest;
    }

    /// <summary>
    /// A visibility of 0 hides an object, unless its material takes that value for something else. A bent tube is elsewhere.
    /// </summary>
    static bool IsDrawn(Renderer renderer, Material material) =>
        !material.HasKeyword(Surface.BEND)
        && (
            renderer.GetValue(ShaderProperty.VISIBILITY, Vector4.One).X > PALEST
            || material.HasKeyword(Surface.PICTURE)
            || material.HasKeyword(Surface.FILL_BY_VISIBILITY)
            || material.HasKeyword(Surface.FLOW_BY_VISIBILITY)
            || material.HasKeyword(Surface.SWELL_BY_VISIBILITY)
        );

    /// <param name="facing">Only triangles with this sign of their slope towards the ray count; 0 for both sides.</param>
    static float Raycast(Mesh mesh, SubMesh part, int facing, Vector3 start, Vector3 direction)
    {
        var nearest = float.PositiveInfinity;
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
