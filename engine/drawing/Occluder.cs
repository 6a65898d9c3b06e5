namespace Engine;

/// <summary>
/// An opaque, two-sided rectangle for occlusion culling, such as a wall: renderers wholly behind it aren't drawn.
/// Disable it while the player can see past it, as with an open door.
/// </summary>
public sealed class Occluder : Component
{
    /// <summary>Size in metres along local X and Y, centred on the object.</summary>
    public Vector2 Size { get; set; } = Vector2.One;

    protected internal override void OnEnable() => Run.Get<RenderSystem>().Occluders.Add(this);

    protected internal override void OnDisable() => Run.Get<RenderSystem>().Occluders.Remove(this);
}

/// <summary>The volume that one occluder hides: bounded by its own plane and by four planes through the eye and its edges.</summary>
internal readonly struct OcclusionVolume
{
    readonly Vector4 _near,
        _bottom,
        _right,
        _top,
        _left;

    public OcclusionVolume(Occluder occluder, Vector3 eye)
    {
        var toWorld = occluder.Transform.ToWorld;
        var half = occluder.Size / 2;
        var (a, b) = (Corner(-half.X, -half.Y), Corner(half.X, -half.Y));
        var (c, d) = (Corner(half.X, half.Y), Corner(-half.X, half.Y));
        var centre = toWorld.Translation;
        var away = Vector3.Cross(b - a, d - a).Normalized();
        _near = Plane(Vector3.Dot(centre - eye, away) < 0 ? -away : away, centre);
        (_bottom, _right, _top, _left) = (SidePlane(a, b), SidePlane(b, c), SidePlane(c, d), SidePlane(d, a));

        Vector3 Corner(float x, float y) => Vector3.Transform(new Vector3(x, y, 0), toWorld);

        Vector4 SidePlane(Vector3 from, Vector3 to)
        {
            var inwards = Vector3.Cross(from - eye, to - eye);
            return Plane(Vector3.Dot(centre - eye, inwards) < 0 ? -inwards : inwards, eye);
        }
    }

    public bool Occludes(in Bounds bounds)
    {
        var (centre, half) = (new Vector4(bounds.Centre, 1), new Vector4(bounds.Size / 2, 0));
        return IsFullyInside(_near, centre, half)
            && IsFullyInside(_bottom, centre, half)
            && IsFullyInside(_right, centre, half)
            && IsFullyInside(_top, centre, half)
            && IsFullyInside(_left, centre, half);
    }

    static bool IsFullyInside(Vector4 plane, Vector4 centre, Vector4 half) =>
        Vector4.Dot(plane, centre) > Vector4.Dot(Vector4.Abs(plane), half);

    static Vector4 Plane(Vector3 inwards, Vector3 on) => new(inwards, -Vector3.Dot(inwards, on));
}
