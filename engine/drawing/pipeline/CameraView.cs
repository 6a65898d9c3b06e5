namespace Engine;

/// <summary>A camera's view-projection matrix and frustum planes for one frame.</summary>
internal readonly struct CameraView
{
    readonly Vector4 _left,
        _right,
        _bottom,
        _top,
        _near,
        _far;

    public CameraView(Camera camera, in Matrix4x4 toWorld, float aspect, bool flipY)
    {
        (Eye, FlipY) = (toWorld.Translation, flipY);
        Matrix4x4.Invert(WithoutScale(toWorld), out var view);
        var projection = camera.OrthographicHeight is { } height
            ? Matrix4x4.CreateOrthographicLeftHanded(height * aspect, height, camera.Near, camera.Far)
            : Matrix4x4.CreatePerspectiveFieldOfViewLeftHanded(
                float.DegreesToRadians(Math.Clamp(camera.DrawnFieldOfView, 1, 179)),
                aspect,
                camera.Near,
                camera.Far
            );
        // OpenGL's clip-space depth runs from -1 to 1.
        projection.M33 = 2 * projection.M33 - projection.M34;
        projection.M43 = 2 * projection.M43 - projection.M44;
        if (flipY)
            projection.M22 = -projection.M22;

        ViewProjection = view * projection;
        view.Translation = Vector3.Zero;
        EyeProjection = view * projection;
        var m = ViewProjection;
        var (x, y, z, w) = (
            Column(m.M11, m.M21, m.M31, m.M41),
            Column(m.M12, m.M22, m.M32, m.M42),
            Column(m.M13, m.M23, m.M33, m.M43),
            Column(m.M14, m.M24, m.M34, m.M44)
        );
        _left = w + x;
        _right = w - x;
        _bottom = w + y;
        _top = w - y;
        _near = w + z;
        _far = w - z;
    }

    public Matrix4x4 ViewProjection { get; }

    /// <summary>
    /// Projects positions relative to the eye. Far from the world's origin only these are exact enough for the depth buffer.
    /// </summary>
    public Matrix4x4 EyeProjection { get; }

    public Vector3 Eye { get; }

    /// <summary>Set when rendering into a texture, which stores its top row first.</summary>
    public bool FlipY { get; }

    public bool IsInFrustum(in Bounds bounds)
    {
        if (bounds.IsEmpty)
            return false;

        var (centre, half) = (new Vector4(bounds.Centre, 1), new Vector4(bounds.Size / 2, 0));
        return IsPartlyInside(_left, centre, half)
            && IsPartlyInside(_right, centre, half)
            && IsPartlyInside(_bottom, centre, half)
            && IsPartlyInside(_top, centre, half)
            && IsPartlyInside(_near, centre, half)
            && IsPartlyInside(_far, centre, half);
    }

    static bool IsPartlyInside(Vector4 plane, Vector4 centre, Vector4 half) =>
        Vector4.Dot(plane, centre) + Vector4.Dot(Vector4.Abs(plane), half) >= 0;

    static Vector4 Column(float a, float b, float c, float d) => new(a, b, c, d);

    // A scaled rig changes the distance between the eyes, not the field of view.
    static Matrix4x4 WithoutScale(in Matrix4x4 toWorld)
    {
        var z = new Vector3(toWorld.M31, toWorld.M32, toWorld.M33).Normalized();
        var y = Vectors.ProjectOnPlane(new Vector3(toWorld.M21, toWorld.M22, toWorld.M23), z).Normalized();
        var x = Vector3.Cross(y, z);
        var at = toWorld.Translation;
        return new Matrix4x4(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, at.X, at.Y, at.Z, 1);
    }
}
