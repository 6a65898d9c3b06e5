/*
 * Describes every collider as a centre, three axis vectors and an optional radius, so the same few
 * formulas serve collision, bounds, mass and ray queries. The factories convert metres to
 * simulation units and thicken collapsed shapes. Kind then decides how the axes are read, and the
 * private constructor caches their transpose for SupportMap, the query through which the narrow
 * phase sees the shape. Values are immutable, so Inflated and Translated return changed copies and
 * expect simulation units. ComputeMass gives a MassProperties about the shape's own centre of
 * mass, and Combine merges several into one.
 */
using Jitter2.Collision;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>
/// A convex shape given by its support function: a point, triangle, or a box or hull transformed by three axes, plus a rounding
/// radius. One type covers all colliders, sheared and flattened ones too. Factories take metres; the rest is in simulation units.
/// </summary>
internal readonly struct ConvexShape : ISupportMappable
{
    /// <summary>Metres. The narrow phase needs an interior, so a shape scaled to zero keeps this thickness.</summary>
    public const float MIN_THICKNESS = 0.0005f;

    /// <summary>
    /// What the axes hold depends on the kind: half-extents for a box, the images of the hull's
    /// local unit axes for a hull, and corner offsets from the centroid for a triangle. A point
    /// leaves them zero.
    /// </summary>
    readonly Vector3 _centre,
        _x,
        _y,
        _z;

    // The transpose of the three axes, cached because the support function runs some ten thousand times per step.
    readonly Vector3 _alongX,
        _alongY,
        _alongZ;
    /// <summary>
    /// Above zero only for spheres and capsules, whose factories enforce a minimum. Inflated and
    /// ComputeMass rely on that to recognise rounded shapes.
    /// </summary>
    readonly float _radius;
    readonly ConvexHull? _hull;
    readonly Kind _kind;

    ConvexShape(Kind kind, Vector3 centre, Vector3 x, Vector3 y, Vector3 z, float radius = 0, ConvexHull? hull = null)
    {
        _kind = kind;
        _centre = centre;
        _x = x;
        _y = y;
        _z = z;
        _radius = radius;
        _hull = hull;
        // Each cached vector gathers one component of all three axes, so SupportMap gets the three
        // dot products with a direction from three multiply-adds.
        _alongX = new Vector3(x.X, y.X, z.X);
        _alongY = new Vector3(x.Y, y.Y, z.Y);
        _alongZ = new Vector3(x.Z, y.Z, z.Z);
    }

    /// <summary>
    /// A capsule has no kind of its own: it is a Box whose second and third axes are zero, plus a
    /// radius.
    /// </summary>
    enum Kind
    {
        Point,
        Box,
        Hull,
        Triangle,
    }

    public static ConvexShape Sphere(Vector3 centre, float radius) =>
        new(
            Kind.Point,
            centre * SimUnits.PER_METRE,
            Vector3.Zero,
            Vector3.Zero,
            Vector3.Zero,
            Math.Max(radius, MIN_THICKNESS) * SimUnits.PER_METRE
        );

    /// <summary>A capsule around the segment from centre - half to centre + half.</summary>
    public static ConvexShape Capsule(Vector3 centre, Vector3 half, float radius) =>
        new(
            Kind.Box,
            centre * SimUnits.PER_METRE,
            half * SimUnits.PER_METRE,
            Vector3.Zero,
            Vector3.Zero,
            Math.Max(radius, MIN_THICKNESS) * SimUnits.PER_METRE
        );

    /// <summary>A box with these three half-extent vectors.</summary>
    public static ConvexShape Box(Vector3 centre, Vector3 x, Vector3 y, Vector3 z)
    {
        // The vectors are already full half-extents, so the radius is 1 and the minimum applies to
        // their lengths directly.
        EnsureThickness(ref x, ref y, ref z, 1);
        return new ConvexShape(
            Kind.Box,
            centre * SimUnits.PER_METRE,
            x * SimUnits.PER_METRE,
            y * SimUnits.PER_METRE,
            z * SimUnits.PER_METRE
        );
    }

    /// <summary>A box with this local centre and size, transformed by the matrix.</summary>
    public static ConvexShape Box(Vector3 centre, Vector3 size, in Matrix4x4 matrix)
    {
        var half = size / 2;
        return Box(
            Vector3.Transform(centre, matrix),
            Vector3.TransformNormal(new Vector3(half.X, 0, 0), matrix),
            Vector3.TransformNormal(new Vector3(0, half.Y, 0), matrix),
            Vector3.TransformNormal(new Vector3(0, 0, half.Z), matrix)
        );
    }

    public static ConvexShape FromHull(ConvexHull hull, in Matrix4x4 matrix)
    {
        // System.Numerics multiplies row vectors, so the first three rows are where the matrix
        // sends the unit axes, with scale and shear included.
        var (x, y, z) = (Row(matrix, 0), Row(matrix, 1), Row(matrix, 2));
        // Hull axes are multipliers for hull points, so the limit is divided by the hull's radius:
        // at radius 0.5, an axis shorter than 0.001 is replaced.
        EnsureThickness(ref x, ref y, ref z, hull.Radius);
        return new ConvexShape(
            Kind.Hull,
            matrix.Translation * SimUnits.PER_METRE,
            x * SimUnits.PER_METRE,
            y * SimUnits.PER_METRE,
            z * SimUnits.PER_METRE,
            hull: hull
        );
    }

    public static ConvexShape Triangle(Vector3 a, Vector3 b, Vector3 c)
    {
        // The offsets from the centroid sum to zero. The order of a, b and c sets the front face
        // that RaycastTriangle accepts.
        var centre = (a + b + c) / 3;
        return new ConvexShape(
            Kind.Triangle,
            centre * SimUnits.PER_METRE,
            (a - centre) * SimUnits.PER_METRE,
            (b - centre) * SimUnits.PER_METRE,
            (c - centre) * SimUnits.PER_METRE
        );
    }

    /// <summary>The shape grown by roughly this margin on every side. Triangles are unchanged.</summary>
    public ConvexShape Inflated(float skin)
    {
        if (_kind == Kind.Triangle)
            return this;

        if (_radius > 0)
            return new ConvexShape(_kind, _centre, _x, _y, _z, _radius + skin);

        if (_hull is null)
            return new ConvexShape(_kind, _centre, Lengthen(_x, skin), Lengthen(_y, skin), Lengthen(_z, skin));

        var (half, middle) = ((_hull.Max - _hull.Min) / 2, (_hull.Max + _hull.Min) / 2);
        // Scaling by the half-size gives the true half-extent to lengthen, and dividing by it
        // again returns to a per-unit axis.
        var (x, y, z) = (Lengthen(_x * half.X, skin) / half.X, Lengthen(_y * half.Y, skin) / half.Y, Lengthen(_z * half.Z, skin) / half.Z);
        // Axes scale about the hull's local origin, which may not be its middle, so the centre
        // shifts to hold the middle still. With a unit axis, bounds 0 to 2 and skin 0.1, the axis
        // becomes 1.1 and the correction -0.1, so the hull spans -0.1 to 2.1.
        var correction = (_x - x) * middle.X + (_y - y) * middle.Y + (_z - z) * middle.Z;
        return new ConvexShape(_kind, _centre + correction, x, y, z, hull: _hull);
    }

    public ConvexShape Translated(Vector3 offset) => new(_kind, _centre + offset, _x, _y, _z, _radius, _hull);

    public void SupportMap(in JVector direction, out JVector result)
    {
        Vector3 searchDirection = direction;
        var support = _centre;
        if (_kind != Kind.Point)
        {
            // Projecting the direction onto the axes turns the search into one in local space,
            // which holds for sheared axes too.
            var along = _alongX * searchDirection.X + _alongY * searchDirection.Y + _alongZ * searchDirection.Z;
            switch (_kind)
            {
                case Kind.Box:
                    // CopySign gives 1 or -1 even for zero, so the result is a corner and not a
                    // point in the middle of a face or edge.
                    var side = Vector3.CopySign(Vector3.One, along);
                    support += _x * side.X + _y * side.Y + _z * side.Z;
                    break;
                case Kind.Hull:
                    _hull!.Support.SupportMap(along, out var corner);
                    support += _x * corner.X + _y * corner.Y + _z * corner.Z;
                    break;
                case Kind.Triangle:
                    support +=
                        along.X >= along.Y && along.X >= along.Z ? _x
                        : along.Y >= along.Z ? _y
                        : _z;
                    break;
            }
        }

        if (_radius > 0)
        {
            // The direction need not be normalised, so its length is divided out here. A zero
            // direction skips the radius, as dividing by zero would give NaN.
            var length = searchDirection.LengthSquared();
            if (length > 0)
                support += searchDirection * (_radius / MathF.Sqrt(length));
        }

        result = support;
    }

    public void GetCenter(out JVector point) => point = _hull is null ? _centre : _centre + ApplyAxes(_hull.Centroid);

    /// <summary>The shape's axis-aligned bounding box on a body with this pose.</summary>
    public JBoundingBox BoundingBox(in JQuaternion orientation, in JVector position)
    {
        var rotation = Matrix4x4.CreateFromQuaternion(orientation);
        var middle = _centre;
        var (x, y, z) = (_x, _y, _z);
        if (_hull is not null)
        {
            // A hull is bounded by its local box, not by its corners, so the result encloses it
            // but may be loose once rotated.
            middle += ApplyAxes((_hull.Min + _hull.Max) / 2);
            var half = (_hull.Max - _hull.Min) / 2;
            x *= half.X;
            y *= half.Y;
            z *= half.Z;
        }

        middle = Vector3.Transform(middle, rotation) + position;
        x = Vector3.TransformNormal(x, rotation);
        y = Vector3.TransformNormal(y, rotation);
        z = Vector3.TransformNormal(z, rotation);
        // Corner offsets aren't symmetric about the centroid, so the bounds need a true minimum
        // and maximum instead of the sum of absolute axes below.
        if (_kind == Kind.Triangle)
            return new JBoundingBox(middle + Vector3.Min(x, Vector3.Min(y, z)), middle + Vector3.Max(x, Vector3.Max(y, z)));

        var extents = new Vector3(_radius) + Vector3.Abs(x) + Vector3.Abs(y) + Vector3.Abs(z);
        return new JBoundingBox(middle - extents, middle + extents);
    }

    /// <summary>The shape's mass properties at a density of one.</summary>
    public MassProperties ComputeMass()
    {
        if (_hull is { } hull)
        {
            var basis = JMatrix.FromColumns(_x, _y, _z);
            // The absolute value keeps the mass positive when the matrix mirrors the hull.
            var volumeScale = MathF.Abs(basis.Determinant());
            return new MassProperties(
                hull.Volume * volumeScale,
                _centre + ApplyAxes(hull.Centroid),
                JSymmetricMatrix.Transform(hull.SecondMoments, basis) * volumeScale
            );
        }

        if (_radius == 0)
        {
            // Half-extents 1, 2 and 3 give volume 48 and a moment along the first axis of 48 * 1 /
            // 3 = 16. A triangle also lands here; its offsets are coplanar, so its volume is zero
            // apart from rounding.
            var volume = 8 * MathF.Abs(Vector3.Dot(_x, Vector3.Cross(_y, _z)));
            return new MassProperties(
                volume,
                _centre,
                (JSymmetricMatrix.Outer(_x) + JSymmetricMatrix.Outer(_y) + JSymmetricMatrix.Outer(_z)) * (volume / 3)
            );
        }

        // A capsule: a cylinder and two hemispheres.
        var length = _x.Length();
        var square = _radius * _radius;
        // The length is that of the half segment, hence the factor of two.
        var tube = 2 * MathF.PI * square * length;
        var caps = 4 / 3f * MathF.PI * square * _radius;
        var across = tube * square / 4 + caps * square / 5;
        // Each hemisphere's centroid lies 3/8 of the radius beyond the segment's end, and doubling
        // that in the squared offset gives the 0.75 term.
        var along = tube * length * length / 3 + caps * (length * length + 0.75f * _radius * length + square / 5);
        var secondMoments = JSymmetricMatrix.Identity * across;
        // A sphere has no axis to normalise, and its two moments are equal, so the identity term
        // is enough.
        if (length > 0)
            secondMoments += JSymmetricMatrix.Outer(_x / length) * (along - across);

        return new MassProperties(tube + caps, _centre, secondMoments);
    }

    /// <summary>Finds where a ray from outside enters the shape, as a fraction of the displacement.</summary>
    public bool Raycast(Vector3 origin, Vector3 displacement, out float fraction, out JVector normal)
    {
        if (_kind == Kind.Triangle)
            return RaycastTriangle(origin, displacement, out fraction, out normal);

        // A hit at fraction zero is rejected here, whereas RaycastTriangle accepts it.
        return NarrowPhase.RayCast(this, origin, displacement, out fraction, out normal) && fraction is > 0 and <= 1;
    }

    bool RaycastTriangle(Vector3 origin, Vector3 displacement, out float fraction, out JVector hitNormal)
    {
        // Front face only. Edges count as inside, so that no ray slips between two triangles.
        const float EDGE_TOLERANCE = -1e-5f;
        var normal = Vector3.Normalize(Vector3.Cross(_y - _x, _z - _x));
        hitNormal = normal;
        var towards = Vector3.Dot(displacement, normal);
        // A ray that runs parallel to the face or comes from behind gets -1, which the range check
        // below rejects.
        fraction = towards < 0 ? Vector3.Dot(_centre - origin, normal) / towards : -1;
        if (fraction is < 0 or > 1)
            return false;

        var point = origin + displacement * fraction - _centre;
        // Twice the triangle's area, the same scale as the edge products below, so the tolerance
        // is relative to size. Legs of 3 and 4 give 12 and allow -0.00012.
        var area = Vector3.Dot(Vector3.Cross(_y - _x, _z - _x), normal);
        return Vector3.Dot(Vector3.Cross(_y - _x, point - _x), normal) >= EDGE_TOLERANCE * area
            && Vector3.Dot(Vector3.Cross(_z - _y, point - _y), normal) >= EDGE_TOLERANCE * area
            && Vector3.Dot(Vector3.Cross(_x - _z, point - _z), normal) >= EDGE_TOLERANCE * area;
    }

    /// <summary>
    /// A zero vector has no direction to grow in and stays zero. Otherwise length 2 grown by 0.1 is
    /// scaled by 1.05.
    /// </summary>
    static Vector3 Lengthen(Vector3 half, float by) => half == Vector3.Zero ? half : half * (1 + by / half.Length());

    /// <summary>
    /// Leaves out the centre, which callers add when they need a position.
    /// </summary>
    Vector3 ApplyAxes(Vector3 point) => _x * point.X + _y * point.Y + _z * point.Z;

    static Vector3 Row(in Matrix4x4 matrix, int row) => new(matrix[row, 0], matrix[row, 1], matrix[row, 2]);

    /// <summary>
    /// Replaces a short axis instead of stretching it, since its direction may be meaningless. The
    /// order matters: y and z are built from axes already repaired. With x zero and y and z along
    /// their own unit axes, x becomes 0.0005 along X at radius 1.
    /// </summary>
    static void EnsureThickness(ref Vector3 x, ref Vector3 y, ref Vector3 z, float radius)
    {
        var minLength = MIN_THICKNESS / radius;
        if (x.LengthSquared() < minLength * minLength)
            x = Perpendicular(y, z, Vector3.UnitX) * minLength;
        if (y.LengthSquared() < minLength * minLength)
            y = Perpendicular(z, x, Vector3.UnitY) * minLength;
        if (z.LengthSquared() < minLength * minLength)
            z = Perpendicular(x, y, Vector3.UnitZ) * minLength;
    }

    static Vector3 Perpendicular(Vector3 a, Vector3 b, Vector3 fallback)
    {
        var across = Vector3.Cross(a.Normalized(), b.Normalized());
        // For unit vectors this is the squared sine of their angle, so the fallback applies within
        // about 0.06 degrees of parallel, where the cross product's direction is unreliable.
        return across.LengthSquared() < 1e-6f ? fallback : Vector3.Normalize(across);
    }
}

/// <summary>Mass, centre of mass, and second moments about that centre.</summary>
internal readonly record struct MassProperties(float Mass, Vector3 Centre, JSymmetricMatrix SecondMoments)
{
    /// <summary>Merges two masses. Uses the offset between their centres: about a distant origin, small moments would round away.</summary>
    public MassProperties Combine(in MassProperties other)
    {
        // Lets a sum start from an empty value, and avoids dividing zero by zero when both masses
        // are zero.
        if (Mass == 0)
            return other;

        var (mass, offset) = (Mass + other.Mass, other.Centre - Centre);
        // Masses 1 and 3 set 4 apart give a share of 0.75: the centre moves by 3 and the offset
        // adds 16 * 0.75 = 12, equal to 1 * 9 + 3 * 1 about the new centre.
        var share = other.Mass / mass;
        return new MassProperties(
            mass,
            Centre + offset * share,
            SecondMoments + other.SecondMoments + JSymmetricMatrix.Outer(offset) * (Mass * share)
        );
    }
}
