namespace Engine;

/// <summary>
/// An opaque, two-sided rectangle for occlusion culling, such as a wall: renderers wholly behind it aren't drawn.
/// Disable it while the player can see past it.
/// </summary>
public sealed class Occluder : Component
{
    /// <summary>Size in metres along local X and Y, centred on the object.</summary>
    public Vector2 Size { get; set; } = Vector2.One;

    /// <summary>An open door or window in it, through which one sees what is behind.</summary>
    public Rectangle? Hole { get; set; }

    protected internal override void OnEnable() => Run.Get<RenderSystem>().Occluders.Add(this);

    protected internal override void OnDisable() => Run.Get<RenderSystem>().Occluders.Remove(this);

    /// <param name="Centre">Offset from the occluder's centre, in metres along local X and Y.</param>
    public readonly record struct Rectangle(Vector2 Centre, Vector2 Size);
}

/// <summary>The volume that one occluder hides: what is behind its plane and seen through it, except for what is seen through its hole.</summary>
internal readonly struct OcclusionVolume
{
    readonly Vector4 _near;
    readonly Pyramid _wall;
    readonly Pyramid? _hole;

    public OcclusionVolume(Occluder occluder, in CameraView view)
    {
        var toWorld = occluder.Transform.ToWorld;
        var away = new Vector3(toWorld.M31, toWorld.M32, toWorld.M33).Normalized();
        _near = Plane(Vector3.Dot(toWorld.Translation - view.Eye, away) < 0 ? -away : away, toWorld.Translation);
        _wall = new Pyramid(toWorld, Vector2.Zero, occluder.Size, view.Eye);
        if (occluder.Hole is not { } hole)
            return;

        var (centre, half) = (new Vector3(hole.Centre, 0), new Vector3(hole.Size / 2, 0));
        if (view.IsInFrustum(new Bounds(centre - half, centre + half).Transformed(toWorld)))
            _hole = new Pyramid(toWorld, hole.Centre, hole.Size, view.Eye);
    }

    public bool Occludes(in Bounds bounds)
    {
        var (centre, half) = (new Vector4(bounds.Centre, 1), new Vector4(bounds.Size / 2, 0));
        return IsFullyInside(_near, centre, half) && _wall.Contains(centre, half) && _hole?.MayTouch(centre, half) != true;
    }

    static bool IsFullyInside(Vector4 plane, Vector4 centre, Vector4 half) =>
        Vector4.Dot(plane, centre) > Vector4.Dot(Vector4.Abs(plane), half);

    static Vector4 Plane(Vector3 inwards, Vector3 on) => new(inwards, -Vector3.Dot(inwards, on));

    /// <summary>What is seen through a rectangle: the space between four planes through the eye and its edges.</summary>
    readonly struct Pyramid
    {
        readonly Vector4 _bottom,
            _right,
            _top,
            _left;

        public Pyramid(Matrix4x4 toWorld, Vector2 middle, Vector2 size, Vector3 eye)
        {
            var half = size / 2;
            var (a, b) = (Corner(-half.X, -half.Y), Corner(half.X, -half.Y));
            var (c, d) = (Corner(half.X, half.Y), Corner(-half.X, half.Y));
            var centre = Corner(0, 0);
            _bottom = SidePlane(a, b);
            _right = SidePlane(b, c);
            _top = SidePlane(c, d);
            _left = SidePlane(d, a);

            Vector3 Corner(float x, float y) => Vector3.Transform(new Vector3(middle.X + x, middle.Y + y, 0), toWorld);

            Vector4 SidePlane(Vector3 from, Vector3 to)
            {
                var inwards = Vector3.Cross(from - eye, to - eye);
                return Plane(Vector3.Dot(centre - eye, inwards) < 0 ? -inwards : inwards, eye);
            }
        }

        public bool Contains(in Vector4 centre, in Vector4 half) =>
            IsFullyInside(_bottom, centre, half)
            && IsFullyInside(_right, centre, half)
            && IsFullyInside(_top, centre, half)
            && IsFullyInside(_left, centre, half);

        /// <summary>False only for bounds that are wholly outside, beyond one of the planes.</summary>
        public bool MayTouch(in Vector4 centre, in Vector4 half) =>
            !IsFullyInside(-_bottom, centre, half)
            && !IsFullyInside(-_right, centre, half)
            && !IsFullyInside(-_top, centre, half)
            && !IsFullyInside(-_left, centre, half);
    }
}
