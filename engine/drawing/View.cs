/*
 * Turns a camera's placement and lens into a single matrix and culls bounding boxes against the
 * frustum. The constructor inverts the placement, adapts the projection to OpenGL and reads six
 * planes from the columns of the product. Sees works from those stored planes alone, so a view is
 * a snapshot that has to be rebuilt when the camera changes.
 */
namespace Engine;

/// <summary>What a camera has before it at one moment.</summary>
internal readonly struct View
{
    readonly Vector4 _left, _right, _lower, _upper, _near, _far;

    public View(Camera camera, in Matrix4x4 place, float aspect, bool isUpsideDown)
    {
        (Eye, IsUpsideDown) = (place.Translation, isUpsideDown);
        Matrix4x4.Invert(Unscaled(place), out var toEye);
        var lens = Matrix4x4.CreatePerspectiveFieldOfViewLeftHanded(float.DegreesToRadians(Math.Clamp(camera.FieldOfView, 1, 179)), aspect, camera.Near, camera.Far);
        // OpenGL counts depth from -1.
        lens.M33 = 2 * lens.M33 - lens.M34;
        // A perspective matrix has zero in M44, so doubling is all that the remapping of depth
        // needs here.
        lens.M43 *= 2;
        if (isUpsideDown)
            lens.M22 = -lens.M22;

        // A clip coordinate is the point's dot product with one column. Inside means -w <= x <= w,
        // so w + x and w - x are the left and right planes.
        var m = ToScreen = toEye * lens;
        var (x, y, z, w) = (Column(m.M11, m.M21, m.M31, m.M41), Column(m.M12, m.M22, m.M32, m.M42), Column(m.M13, m.M23, m.M33, m.M43), Column(m.M14, m.M24, m.M34, m.M44));
        (_left, _right, _lower, _upper, _near, _far) = (w + x, w - x, w + y, w - y, w + z, w - z);
    }

    public Matrix4x4 ToScreen { get; }
    public Vector3 Eye { get; }

    /// <summary>As textures want it: their top row comes first.</summary>
    public bool IsUpsideDown { get; }

    public bool Sees(in Bounds bounds)
    {
        if (bounds.IsEmpty)
            return false;

        var (centre, half) = (new Vector4(bounds.Centre, 1), new Vector4(bounds.Size / 2, 0));
        return Reaches(_left, centre, half) && Reaches(_right, centre, half) && Reaches(_lower, centre, half)
            && Reaches(_upper, centre, half) && Reaches(_near, centre, half) && Reaches(_far, centre, half);
    }

    /// <summary>
    /// Tests the box corner farthest along the plane's normal. With a centre at -1 and a reach of
    /// 1.5 the sum is 0.5, so the box still touches the inner side.
    /// </summary>
    static bool Reaches(Vector4 plane, Vector4 centre, Vector4 half) => Vector4.Dot(plane, centre) + Vector4.Dot(Vector4.Abs(plane), half) >= 0;

    static Vector4 Column(float a, float b, float c, float d) => new(a, b, c, d);

    // A rig may be small or a giant: that changes how far the eyes are apart, not how wide they see.
    static Matrix4x4 Unscaled(in Matrix4x4 place)
    {
        // Taking x from the cross product drops any mirroring of the placement along with its
        // scale.
        var z = new Vector3(place.M31, place.M32, place.M33).Direction();
        var y = Vectors.ProjectOnPlane(new Vector3(place.M21, place.M22, place.M23), z).Direction();
        var x = Vector3.Cross(y, z);
        var at = place.Translation;
        return new Matrix4x4(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, at.X, at.Y, at.Z, 1);
    }
}
