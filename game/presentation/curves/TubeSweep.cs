/// <summary>
/// Writes a tube into a mesh ring by ring. Each ring is turned as little as possible against the one before, so the tube doesn't twist.
/// A ring has one vertex more than it has sides, for the seam of the texture coordinates.
/// </summary>
/// <param name="mesh">Prepared by <see cref="Layout"/>.</param>
/// <param name="space">The mesh's local space.</param>
/// <param name="startFrame">
/// The first vertex of the first ring lies towards its up axis, if the curve leaves along its forward axis.
/// </param>
internal ref struct TubeSweep(Mesh mesh, int sides, Transform space, Transform startFrame)
{
    /// <summary>The look of a tube that is given no other.</summary>
    public static readonly Shading LACQUER = new(Gloss: 0.6f, Rim: 0.25f);

    readonly Matrix4x4 _toLocal = space.ToLocal;
    readonly Quaternion _toLocalRotation = Quaternion.Conjugate(space.Rotation);
    Span<Vertex> _remaining = mesh.WriteVertices(mesh.Vertices.Length);
    Vector3 _forward = startFrame.Forward,
        _up = startFrame.Up;

    /// <summary>Sizes the mesh and writes all but positions and normals. Without sides or segments it is left empty.</summary>
    /// <param name="uv">The texture coordinates, from the fractions around and along the tube.</param>
    /// <param name="color">The colour, from the fraction along the tube.</param>
    public static void Layout(
        Mesh mesh,
        int sides,
        int segments,
        Shading shading,
        Func<float, float, Vector2> uv,
        Func<float, Color>? color = null
    )
    {
        var isEmpty = sides <= 0 || segments <= 0;
        var vertices = mesh.WriteVertices(isEmpty ? 0 : (sides + 1) * (segments + 1));
        var triangles = mesh.WriteTriangles(isEmpty ? 0 : 6 * sides * segments);
        for (var a = 0; a < vertices.Length; a++)
        {
            var (ring, side) = Math.DivRem(a, sides + 1);
            var (along, b) = ((float)ring / segments, a + sides + 1);
            vertices[a] = new Vertex(Vector3.Zero, Vector3.UnitY, color?.Invoke(along) ?? Color.WHITE)
            {
                Shading = shading,
                Uv = uv((float)side / sides, along),
            };
            if (ring < segments && side < sides)
                ((ReadOnlySpan<int>)[b + 1, b, a + 1, a + 1, b, a]).CopyTo(triangles[(6 * (ring * sides + side))..]);
        }
    }

    /// <summary>Writes the positions and normals of the next ring, from values in world space.</summary>
    public void AddRing(Vector3 centre, Vector3 tangent, float radius)
    {
        if (_remaining.IsEmpty)
            return;

        // A handle that lies on its point gives no tangent there.
        if (tangent.Normalized() is var direction && direction != Vector3.Zero)
        {
            _up = Vector3.Transform(_up, Rotations.FromTo(_forward, direction));
            _forward = direction;
        }

        var left = Vector3.Cross(_forward, _up);
        for (var side = 0; side <= sides; side++)
        {
            var (sine, cosine) = MathF.SinCos(side * MathF.Tau / sides);
            var outwards = _up * cosine + left * sine;
            _remaining[side].Position = Vector3.Transform(centre + outwards * radius, _toLocal);
            _remaining[side].Normal = Vector3.Transform(outwards, _toLocalRotation);
        }

        _remaining = _remaining[(sides + 1)..];
    }
}
