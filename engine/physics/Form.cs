using Jitter2.Collision;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>
/// A convex shape as collision detection asks for it: how far does it reach this way? A block or a hull, sized and turned by
/// three axes, a triangle, or only a point; and a radius that rounds it. So one type serves for all, sheared and flattened ones too.
/// </summary>
internal readonly struct Form : ISupportMappable
{
    /// <summary>Nothing is thinner, or detection finds no inside. What was shrunk to nothing stays as a crumb.</summary>
    public const float THINNEST = 0.0005f;

    readonly Vector3 _centre, _x, _y, _z;

    // The three axes the other way round: their parts along X, along Y and along Z. Detection asks some ten thousand times a step.
    readonly Vector3 _alongX, _alongY, _alongZ;
    readonly float _radius;
    readonly Hull? _hull;
    readonly Kind _kind;

    Form(Kind kind, Vector3 centre, Vector3 x, Vector3 y, Vector3 z, float radius = 0, Hull? hull = null)
    {
        (_kind, _centre, _x, _y, _z, _radius, _hull) = (kind, centre, x, y, z, radius, hull);
        (_alongX, _alongY, _alongZ) = (new Vector3(x.X, y.X, z.X), new Vector3(x.Y, y.Y, z.Y), new Vector3(x.Z, y.Z, z.Z));
    }

    enum Kind { Point, Block, Hull, Triangle }

    public static Form Ball(Vector3 centre, float radius) =>
        new(Kind.Point, centre * Measure.SCALE, Vector3.Zero, Vector3.Zero, Vector3.Zero, Math.Max(radius, THINNEST) * Measure.SCALE);

    /// <summary>A line to either side of the centre, rounded.</summary>
    public static Form Capsule(Vector3 centre, Vector3 half, float radius) =>
        new(Kind.Block, centre * Measure.SCALE, half * Measure.SCALE, Vector3.Zero, Vector3.Zero, Math.Max(radius, THINNEST) * Measure.SCALE);

    /// <summary>A box with these ways from its centre to its sides.</summary>
    public static Form Block(Vector3 centre, Vector3 x, Vector3 y, Vector3 z)
    {
        Thicken(ref x, ref y, ref z, 1);
        return new Form(Kind.Block, centre * Measure.SCALE, x * Measure.SCALE, y * Measure.SCALE, z * Measure.SCALE);
    }

    public static Form Of(Hull hull, in Matrix4x4 place)
    {
        var (x, y, z) = (Row(place, 0), Row(place, 1), Row(place, 2));
        Thicken(ref x, ref y, ref z, hull.Reach);
        return new Form(Kind.Hull, place.Translation * Measure.SCALE, x * Measure.SCALE, y * Measure.SCALE, z * Measure.SCALE, hull: hull);
    }

    public static Form Triangle(Vector3 a, Vector3 b, Vector3 c)
    {
        var centre = (a + b + c) / 3;
        return new Form(Kind.Triangle, centre * Measure.SCALE, (a - centre) * Measure.SCALE, (b - centre) * Measure.SCALE, (c - centre) * Measure.SCALE);
    }

    /// <summary>Larger by this much on every side, more or less.</summary>
    public Form Padded(float skin)
    {
        if (_kind == Kind.Triangle)
            return this;

        if (_radius > 0)
            return new Form(_kind, _centre, _x, _y, _z, _radius + skin);

        if (_hull is null)
            return new Form(_kind, _centre, Longer(_x, skin), Longer(_y, skin), Longer(_z, skin));

        var (half, middle) = ((_hull.Max - _hull.Min) / 2, (_hull.Max + _hull.Min) / 2);
        var (x, y, z) = (Longer(_x * half.X, skin) / half.X, Longer(_y * half.Y, skin) / half.Y, Longer(_z * half.Z, skin) / half.Z);
        var back = (_x - x) * middle.X + (_y - y) * middle.Y + (_z - z) * middle.Z;
        return new Form(_kind, _centre + back, x, y, z, hull: _hull);
    }

    public Form Moved(Vector3 way) => new(_kind, _centre + way, _x, _y, _z, _radius, _hull);

    public void SupportMap(in JVector direction, out JVector result)
    {
        Vector3 way = direction;
        var reach = _centre;
        if (_kind != Kind.Point)
        {
            var along = _alongX * way.X + _alongY * way.Y + _alongZ * way.Z;
            switch (_kind)
            {
                case Kind.Block:
                    var side = Vector3.CopySign(Vector3.One, along);
                    reach += _x * side.X + _y * side.Y + _z * side.Z;
                    break;
                case Kind.Hull:
                    _hull!.Support.SupportMap(along, out var corner);
                    reach += _x * corner.X + _y * corner.Y + _z * corner.Z;
                    break;
                case Kind.Triangle:
                    reach += along.X >= along.Y && along.X >= along.Z ? _x : along.Y >= along.Z ? _y : _z;
                    break;
            }
        }

        if (_radius > 0)
        {
            var length = way.LengthSquared();
            if (length > 0)
                reach += way * (_radius / MathF.Sqrt(length));
        }

        result = reach;
    }

    public void GetCenter(out JVector point) => point = _hull is null ? _centre : _centre + ToPlace(_hull.Middle);

    /// <summary>The box around the shape on a body that is turned and placed like this.</summary>
    public JBoundingBox Around(in JQuaternion orientation, in JVector position)
    {
        var turn = Matrix4x4.CreateFromQuaternion(orientation);
        var middle = _centre;
        var (x, y, z) = (_x, _y, _z);
        if (_hull is not null)
        {
            middle += ToPlace((_hull.Min + _hull.Max) / 2);
            var half = (_hull.Max - _hull.Min) / 2;
            (x, y, z) = (x * half.X, y * half.Y, z * half.Z);
        }

        middle = Vector3.Transform(middle, turn) + position;
        (x, y, z) = (Vector3.TransformNormal(x, turn), Vector3.TransformNormal(y, turn), Vector3.TransformNormal(z, turn));
        if (_kind == Kind.Triangle)
            return new JBoundingBox(middle + Vector3.Min(x, Vector3.Min(y, z)), middle + Vector3.Max(x, Vector3.Max(y, z)));

        var reach = new Vector3(_radius) + Vector3.Abs(x) + Vector3.Abs(y) + Vector3.Abs(z);
        return new JBoundingBox(middle - reach, middle + reach);
    }

    /// <summary>What the shape weighs at a density of one, and how its mass lies around its own middle.</summary>
    public Heft Weigh()
    {
        if (_hull is { } hull)
        {
            var way = JMatrix.FromColumns(_x, _y, _z);
            var stretch = MathF.Abs(way.Determinant());
            return new Heft(hull.Volume * stretch, _centre + ToPlace(hull.Middle), JSymmetricMatrix.Transform(hull.Spread, way) * stretch);
        }

        if (_radius == 0)
        {
            var volume = 8 * MathF.Abs(Vector3.Dot(_x, Vector3.Cross(_y, _z)));
            return new Heft(volume, _centre, (JSymmetricMatrix.Outer(_x) + JSymmetricMatrix.Outer(_y) + JSymmetricMatrix.Outer(_z)) * (volume / 3));
        }

        // A cylinder with half a ball at either end.
        var length = _x.Length();
        var square = _radius * _radius;
        var tube = 2 * MathF.PI * square * length;
        var caps = 4 / 3f * MathF.PI * square * _radius;
        var across = tube * square / 4 + caps * square / 5;
        var along = tube * length * length / 3 + caps * (length * length + 0.75f * _radius * length + square / 5);
        var spread = JSymmetricMatrix.Identity * across;
        if (length > 0)
            spread += JSymmetricMatrix.Outer(_x / length) * (along - across);

        return new Heft(tube + caps, _centre, spread);
    }

    /// <summary>Where a ray enters that starts outside, as a part of its way.</summary>
    public bool Raycast(Vector3 origin, Vector3 way, out float part, out JVector normal)
    {
        if (_kind == Kind.Triangle)
            return RaycastTriangle(origin, way, out part, out normal);

        return NarrowPhase.RayCast(this, origin, way, out part, out normal) && part is > 0 and <= 1;
    }

    bool RaycastTriangle(Vector3 origin, Vector3 way, out float part, out JVector facing)
    {
        // Only from the front. The edges belong to it, so that nothing slips through between two triangles.
        const float EDGE = -1e-5f;
        var normal = Vector3.Normalize(Vector3.Cross(_y - _x, _z - _x));
        facing = normal;
        var towards = Vector3.Dot(way, normal);
        part = towards < 0 ? Vector3.Dot(_centre - origin, normal) / towards : -1;
        if (part is < 0 or > 1)
            return false;

        var point = origin + way * part - _centre;
        var area = Vector3.Dot(Vector3.Cross(_y - _x, _z - _x), normal);
        return Vector3.Dot(Vector3.Cross(_y - _x, point - _x), normal) >= EDGE * area
            && Vector3.Dot(Vector3.Cross(_z - _y, point - _y), normal) >= EDGE * area
            && Vector3.Dot(Vector3.Cross(_x - _z, point - _z), normal) >= EDGE * area;
    }

    static Vector3 Longer(Vector3 half, float by) => half == Vector3.Zero ? half : half * (1 + by / half.Length());

    Vector3 ToPlace(Vector3 point) => _x * point.X + _y * point.Y + _z * point.Z;

    static Vector3 Row(in Matrix4x4 place, int row) => new(place[row, 0], place[row, 1], place[row, 2]);

    static void Thicken(ref Vector3 x, ref Vector3 y, ref Vector3 z, float reach)
    {
        var least = THINNEST / reach;
        if (x.LengthSquared() < least * least)
            x = Across(y, z, Vector3.UnitX) * least;
        if (y.LengthSquared() < least * least)
            y = Across(z, x, Vector3.UnitY) * least;
        if (z.LengthSquared() < least * least)
            z = Across(x, y, Vector3.UnitZ) * least;
    }

    static Vector3 Across(Vector3 a, Vector3 b, Vector3 otherwise)
    {
        var across = Vector3.Cross(a.Direction(), b.Direction());
        return across.LengthSquared() < 1e-6f ? otherwise : Vector3.Normalize(across);
    }
}

/// <summary>Mass, its centre, and its second moments about that centre.</summary>
internal readonly record struct Heft(float Mass, Vector3 Centre, JSymmetricMatrix Spread)
{
    /// <summary>Both as one. Reckoned from the way between them: seen from afar, a crumb's own moments would be lost in rounding.</summary>
    public Heft With(in Heft other)
    {
        if (Mass == 0)
            return other;

        var (mass, way) = (Mass + other.Mass, other.Centre - Centre);
        var share = other.Mass / mass;
        return new Heft(mass, Centre + way * share, Spread + other.Spread + JSymmetricMatrix.Outer(way) * (Mass * share));
    }
}
