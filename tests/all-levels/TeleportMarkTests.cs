/// <summary>
/// Checks that nothing drawn lies just above the mark of a teleport point, where it would hide the
/// ring on the floor. The test begins a level as its walkthrough does, gathers the enabled
/// renderers except those that are thin air, and sets each of them against the mark of each point.
/// Covers first asks the renderer's bounds and then goes through its triangles, for which HeightAt
/// finds the height at four spots around the mark. Each hit becomes a text that names the point and
/// what lies over it.
/// </summary>
public sealed class TeleportMarkTests
{
    const float RADIUS = 0.2f; // metres, within the ring on the floor
    const float MAX_HEIGHT = 0.1f; // metres above it, where something else than the floor begins

    // Thin air.
    static readonly string[] _transparent = ["ground_fog", "lamplight", "halos", "Light"];

    [Theory]
    [InlineData("Training")]
    [InlineData("Hub")]
    [InlineData("Annex")]
    [InlineData("Dozewell")]
    [InlineData("Office")]
    [InlineData("Credits")]
    public void No_rug_and_no_board_hides_the_mark_of_a_teleport_point(string level)
    {
        var course = Walkthrough.Courses[level];
        using var walk = new Walkthrough();
        walk.Begin(course.Level, course.Save);
        var drawn = Scenes
            .FindAll<MeshRenderer>()
            .FindAll(static renderer => renderer is { Enabled: true, Mesh: not null } && !_transparent.Contains(renderer.Object.Name));
        // Only a query so far: it is carried out by the assertion below, while the level is still
        // loaded.
        var hidden = Scenes
            .FindAll<VXTeleportPoint>()
            .Select(static point =>
                (point.Data.Name, Mark: TeleportMarkers.OnGround(point) + TeleportMarkers.SURFACE_OFFSET * Vector3.UnitY)
            )
            .SelectMany(point =>
                drawn.Where(renderer => Covers(renderer, point.Mark)).Select(renderer => $"{point.Name} under {renderer.Object.Name}")
            );
        Assert.Equal([], hidden);
    }

    static bool Covers(MeshRenderer renderer, Vector3 mark)
    {
        // A cheap test that spares most renderers the walk through their triangles. The bounds are
        // widened by the radius because something may reach over the ring without reaching its
        // centre.
        if (!renderer.Bounds.Expanded(RADIUS).Contains(mark))
            return false;

        var vertices = renderer.Mesh!.Vertices;
        var triangles = renderer.Mesh.Triangles;
        for (var i = 0; i < triangles.Length; i += 3)
        {
            var (a, b, c) = (ToWorld(vertices[triangles[i]]), ToWorld(vertices[triangles[i + 1]]), ToWorld(vertices[triangles[i + 2]]));
            // Four spots near the rim of the ring, one to each side. One of them under a triangle
            // is enough to call the mark covered.
            ReadOnlySpan<Vector3> offsets = [new(RADIUS, 0, 0.01f), new(-RADIUS, 0, 0.01f), new(0.01f, 0, RADIUS), new(0.01f, 0, -RADIUS)];
            foreach (var offset in offsets)
            {
                // A surface 0.03 above the mark hides it; one level with it or a table top at 0.8
                // doesn't. Beside the triangle the height is not a number, which fails both
                // comparisons.
                if (HeightAt(mark + offset, a, b, c) - mark.Y is > 0 and < MAX_HEIGHT)
                    return true;
            }
        }

        return false;

        Vector3 ToWorld(in Vertex vertex) => renderer.Transform.PointToWorld(vertex.Position);
    }

    /// <summary>The triangle's height above or below a position. Not a number beside it.</summary>
    static float HeightAt(Vector3 position, Vector3 a, Vector3 b, Vector3 c)
    {
        // Twice the triangle's area as seen from above, with a sign that depends on its winding.
        // The weights are divided by the same sign, so both windings work. For an upright triangle
        // it is zero, and the result is then not a number.
        var area = (b.Z - c.Z) * (a.X - c.X) + (c.X - b.X) * (a.Z - c.Z);
        var u = ((b.Z - c.Z) * (position.X - c.X) + (c.X - b.X) * (position.Z - c.Z)) / area;
        var v = ((c.Z - a.Z) * (position.X - c.X) + (a.X - c.X) * (position.Z - c.Z)) / area;
        // The weights of the three corners blend their heights. With a = (1, 0.1, 0), b = (0, 0.2,
        // 1), c at zero and a position at x 0.25, z 0.5, u is 0.25 and v is 0.5, which gives 0.025
        // + 0.1 = 0.125.
        return u >= 0 && v >= 0 && u + v <= 1 ? u * a.Y + v * b.Y + (1 - u - v) * c.Y : float.NaN;
    }
}
