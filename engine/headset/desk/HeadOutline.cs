namespace Engine;

/// <summary>Somebody's head with the hair, hat or antennas on it, as the player sees it. It is on the head's bone.</summary>
public sealed class HeadOutline : Component
{
    // The outermost points in their bones' space, and where they were last seen.
    readonly List<(Transform Bone, Vector3 Position)> _corners = [];
    readonly List<Vector2> _seen = [];

    /// <summary>Whether the player sees the character through a window. The wall's collider has no hole there.</summary>
    public bool IsBehindWindow { get; set; }

    /// <summary>The highest point.</summary>
    public Vector3 Top
    {
        get
        {
            var top = Transform.Position;
            foreach (var (bone, position) in _corners)
            {
                if (bone.PointToWorld(position) is var corner && corner.Y > top.Y)
                    top = corner;
            }

            return top;
        }
    }

    /// <param name="bone">Moves a part of the head.</param>
    /// <param name="vertices">Of that part, in the bone's space.</param>
    public void Add(Transform bone, List<Vector3> vertices)
    {
        // The neighbours of a cube among 27.
        for (var side = 0; side < 27 && vertices.Count > 0; side++)
        {
            var outwards = new Vector3(side % 3 - 1, side / 3 % 3 - 1, side / 9 - 1);
            if (outwards != Vector3.Zero)
                _corners.Add((bone, vertices.MaxBy(vertex => Vector3.Dot(vertex, outwards))));
        }
    }

    /// <summary>What the head covers of the view, without a hat. Empty behind the eyes.</summary>
    public ViewArea FindArea(Transform eyes)
    {
        var (toEyes, seen) = (eyes.ToLocal, ViewArea.EMPTY);
        foreach (var (bone, position) in _corners)
        {
            if (bone == Transform && Vector3.Transform(bone.PointToWorld(position), toEyes) is { Z: > 0 } corner)
                seen = seen.Including(corner.AsVector2() / corner.Z);
        }

        return seen;
    }

    /// <summary>How far the outline is from a point inside it. All lengths are in metres at a distance of one metre from the eyes.</summary>
    /// <param name="way">A direction in the picture.</param>
    public float FindDistance(Vector2 from, Vector2 way, Transform eyes)
    {
        // Degrees from the way to the normals of the tangents that stand for the outline.
        const int STEP = 10,
            MAX_ANGLE = 80;
        var toEyes = eyes.ToLocal;
        _seen.Clear();
        foreach (var (bone, position) in _corners)
        {
            var corner = Vector3.Transform(bone.PointToWorld(position), toEyes);
            _seen.Add(corner.AsVector2() / corner.Z - from);
        }

        var nearest = float.PositiveInfinity;
        for (var angle = -MAX_ANGLE; angle <= MAX_ANGLE; angle += STEP)
        {
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(angle));
            var normal = new Vector2(cos * way.X - sin * way.Y, sin * way.X + cos * way.Y);
            var extent = 0f;
            foreach (var corner in _seen)
                extent = Math.Max(extent, Vector2.Dot(corner, normal));

            nearest = Math.Min(nearest, extent / cos);
        }

        return nearest;
    }
}
