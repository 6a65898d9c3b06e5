using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>What the simulation knows of a collider: it, or one of its parts.</summary>
interface IPiece
{
    Collider Owner { get; }
}

/// <summary>A convex part, placed on its rigid body.</summary>
sealed class Piece : RigidBodyShape, IPiece
{
    readonly Form _atPlace;
    Form _form;

    public Piece(Collider owner, in Form form)
    {
        (Owner, _atPlace, _form) = (owner, form, form);
        UpdateWorldBoundingBox();
    }

    public Collider Owner { get; }

    public ref readonly Form AtPlace => ref _atPlace;

    /// <summary>The simulation sees a body from its centre of mass.</summary>
    public void SeeFrom(Vector3 centre)
    {
        _form = _atPlace.Moved(-centre);
        UpdateWorldBoundingBox();
    }

    public override void SupportMap(in JVector direction, out JVector result) => _form.SupportMap(direction, out result);

    public override void GetCenter(out JVector point) => _form.GetCenter(out point);

    public override void CalculateBoundingBox(in JQuaternion orientation, in JVector position, out JBoundingBox box) =>
        box = _form.Around(orientation, position);
}

/// <summary>A triangle of a mesh.</summary>
sealed class TrianglePiece(Collider owner, TriangleMesh mesh, int index) : TriangleShape(mesh, index), IPiece
{
    public Collider Owner { get; } = owner;

    public override bool LocalRayCast(in JVector origin, in JVector direction, out JVector normal, out float lambda)
    {
        ref readonly var triangle = ref Mesh.Indices[Index];
        var form = Form.Triangle(
            Mesh.Vertices[triangle.IndexA].ToMetres(), Mesh.Vertices[triangle.IndexB].ToMetres(), Mesh.Vertices[triangle.IndexC].ToMetres());
        var meets = form.Raycast(origin, direction, out lambda, out var facing);
        normal = facing;
        return meets;
    }
}
