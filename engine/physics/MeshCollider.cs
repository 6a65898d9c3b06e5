using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>The very triangles of a shape, for fixed things that boxes can't stand for. It has a front and no inside.</summary>
public sealed class MeshCollider(Vector3[] corners, int[] triangles) : Collider
{
    readonly Bounds _bounds = corners.Aggregate(Bounds.EMPTY, static (bounds, corner) => bounds.With(corner));

    /// <summary>As the mesh is now; changes made to it later don't count.</summary>
    public MeshCollider(Mesh mesh)
        : this([.. mesh.Vertices.ToArray().Select(static vertex => vertex.Position)], mesh.Triangles.ToArray())
    {
    }

    public Vector3[] Corners { get; } = corners;
    public int[] Triangles { get; } = triangles;

    // For whoever only wants to know how large it is.
    internal override Form FormAt(in Matrix4x4 place)
    {
        var half = _bounds.Size / 2;
        return Form.Block(
            Vector3.Transform(_bounds.Centre + Centre, place),
            Vector3.TransformNormal(new Vector3(half.X, 0, 0), place),
            Vector3.TransformNormal(new Vector3(0, half.Y, 0), place),
            Vector3.TransformNormal(new Vector3(0, 0, half.Z), place));
    }

    internal override void AddForms(in Matrix4x4 place, Bounds? near, List<Form> forms)
    {
        for (var i = 0; i < Triangles.Length; i += 3)
        {
            var a = Vector3.Transform(Corners[Triangles[i]] + Centre, place);
            var b = Vector3.Transform(Corners[Triangles[i + 1]] + Centre, place);
            var c = Vector3.Transform(Corners[Triangles[i + 2]] + Centre, place);
            if (near is not { } box || box.Overlaps(new Bounds(Vector3.Min(a, Vector3.Min(b, c)), Vector3.Max(a, Vector3.Max(b, c)))))
                forms.Add(Form.Triangle(a, b, c));
        }
    }

    internal override void RenewPieces(in Matrix4x4 place, List<RigidBodyShape> pieces)
    {
        var corners = new JVector[Corners.Length];
        for (var i = 0; i < corners.Length; i++)
            corners[i] = Vector3.Transform(Corners[i] + Centre, place).ToSpace();

        var mesh = new TriangleMesh(corners, Triangles, ignoreDegenerated: true);
        pieces.Clear();
        for (var i = 0; i < mesh.Indices.Length; i++)
            pieces.Add(new TrianglePiece(this, mesh, i));
    }
}
