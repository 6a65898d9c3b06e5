/*
 * Turns an indexed triangle list into shapes for queries and for the simulation. Both paths shift
 * each vertex by Centre and then apply the caller's matrix. Queries get loose triangles, while the
 * simulation gets one shape per triangle, all sharing one mesh in its own units. The arrays are
 * read anew on each call, but the bounding box is worked out once, at construction.
 */
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>A triangle mesh collider, for static geometry that boxes can't approximate. One-sided, with no interior.</summary>
public sealed class MeshCollider(Vector3[] vertices, int[] triangles) : Collider
{
    readonly Bounds _bounds = vertices.Aggregate(Bounds.EMPTY, static (bounds, vertex) => bounds.Including(vertex));

    /// <summary>Copies the mesh; later changes to it have no effect.</summary>
    public MeshCollider(Mesh mesh)
        : this([.. mesh.Vertices.ToArray().Select(static vertex => vertex.Position)], mesh.Triangles.ToArray()) { }

    public Vector3[] Vertices { get; } = vertices;
    public int[] Triangles { get; } = triangles;

    // The bounding box only, for callers that need just the size.
    internal override ConvexShape ConvexAt(in Matrix4x4 matrix) => ConvexShape.Box(_bounds.Centre + Centre, _bounds.Size, matrix);

    internal override void CollectConvexShapes(in Matrix4x4 matrix, Bounds? near, List<ConvexShape> convexShapes)
    {
        for (var i = 0; i < Triangles.Length; i += 3)
        {
            var a = Vector3.Transform(Vertices[Triangles[i]] + Centre, matrix);
            var b = Vector3.Transform(Vertices[Triangles[i + 1]] + Centre, matrix);
            var c = Vector3.Transform(Vertices[Triangles[i + 2]] + Centre, matrix);
            // Without a box every triangle goes in. With one, only the triangle's bounding box is
            // tested, so a slanting triangle may be added although it misses the box itself.
            if (near is not { } box || box.Overlaps(new Bounds(Vector3.Min(a, Vector3.Min(b, c)), Vector3.Max(a, Vector3.Max(b, c)))))
                convexShapes.Add(ConvexShape.Triangle(a, b, c));
        }
    }

    internal override void RebuildShapes(in Matrix4x4 matrix, List<RigidBodyShape> shapes)
    {
        var vertices = new JVector[Vertices.Length];
        for (var i = 0; i < vertices.Length; i++)
            vertices[i] = Vector3.Transform(Vertices[i] + Centre, matrix).ToSimUnits();

        var mesh = new TriangleMesh(vertices, Triangles, ignoreDegenerated: true);
        shapes.Clear();
        // Runs over what the mesh kept, since degenerate triangles are dropped: twelve indices
        // with one flat triangle among them give three shapes, not four.
        for (var i = 0; i < mesh.Indices.Length; i++)
            shapes.Add(new SimTriangle(this, mesh, i));
    }
}
