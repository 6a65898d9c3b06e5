/// <summary>
/// Adds the soft shade of furniture to the baked light of floors and walls, for rooms that are arranged in more than one way.
/// Each contributor counts as its bounding box. Call <see cref="Bake"/> in the builder, when everything stands in its place.
/// </summary>
internal sealed class GIBaker
{
    const int RAYS = 96;

    /// <summary>Of full shade. A television on legs is a box down to the floor, and would leave a dark slab there.</summary>
    const float MAX_SHADE = 0.5f;

    // The plum in which the models' own occlusion is baked.
    static readonly Vector4 _shade = Color.Hex("#7A4E78").ToLinear();

    internal required GIReceiver[] giReceivers;
    internal required MeshRenderer[] giContributors;

    /// <summary>Metres.</summary>
    internal float maxContributingDistance = 1;

    /// <summary>Doubles the shade.</summary>
    internal bool boostIntensity;

    public void Bake()
    {
        foreach (var receiver in giReceivers)
        {
            var baked = receiver.SourceMesh.Copy();
            var vertices = baked.WriteVertices(baked.Vertices.Length);
            foreach (var contributor in giContributors)
                AddShade(vertices, receiver._Renderer.Transform.ToWorld, contributor);

            receiver.SetVertexStreams(baked);
        }
    }

    void AddShade(Span<Vertex> vertices, in Matrix4x4 toWorld, MeshRenderer contributor)
    {
        if (contributor.Mesh is not { Bounds: var box } || !Matrix4x4.Invert(contributor.Transform.ToWorld, out var toBox))
            return;

        var reach = Bounds.FromCentre(contributor.Bounds.Centre, contributor.Bounds.Size + new Vector3(2 * maxContributingDistance));
        foreach (ref var vertex in vertices)
        {
            var position = Vector3.Transform(vertex.Position, toWorld);
            if (!reach.Contains(position))
                continue;

            var (origin, normal) = (Vector3.Transform(position, toBox), Vector3.TransformNormal(vertex.Normal, toWorld).Normalized());
            var occlusion = 0f;
            for (var i = 0; i < RAYS; i++)
            {
                var ray = (normal + SpherePoint(i)).Normalized() * maxContributingDistance;
                occlusion += 1 - HitFraction(box, origin, Vector3.TransformNormal(ray, toBox));
            }

            vertex.BakedLight *= Vector4.Lerp(Vector4.One, _shade, Math.Min(MAX_SHADE, occlusion / RAYS * (boostIntensity ? 2 : 1)));
        }
    }

    /// <summary>A Fibonacci lattice. Added to a normal, its points give rays weighted by the cosine.</summary>
    static Vector3 SpherePoint(int index)
    {
        const float GOLDEN_ANGLE = 2.3999632f;
        var y = 1 - (2 * index + 1f) / RAYS;
        var ((sin, cos), radius) = (MathF.SinCos(index * GOLDEN_ANGLE), MathF.Sqrt(1 - y * y));
        return new Vector3(cos * radius, y, sin * radius);
    }

    /// <summary>The fraction of the ray that lies before the box; 1 if it misses.</summary>
    static float HitFraction(in Bounds box, Vector3 origin, Vector3 ray)
    {
        var (a, b) = ((box.Centre - box.Size / 2 - origin) / ray, (box.Centre + box.Size / 2 - origin) / ray);
        var (near, far) = (Vector3.Min(a, b), Vector3.Max(a, b));
        var (enter, exit) = (Math.Max(Math.Max(0, near.X), Math.Max(near.Y, near.Z)), Math.Min(far.X, Math.Min(far.Y, far.Z)));
        return enter <= exit && enter < 1 ? enter : 1;
    }
}
