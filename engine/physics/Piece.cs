using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>What the simulation knows of a collider: it, or one of its parts.</summary>
internal interface IPiece
{
    Collider Owner { get; }

    /// <summary>Its true shape on the rigid body.</summary>
    Form Form { get; }
}

/// <summary>A convex part, placed on its rigid body.</summary>
internal sealed class Piece : RigidBodyShape, IPiece
{
    /// <summary>
    /// The simulation lets things sink in by a hundredth of its measure before it pushes them apart. So it sees everything larger
    /// by half of that, and what lies on something lies on it.
    /// </summary>
    public const float SKIN = 0.005f;

    Form _padded;

    public Piece(Collider owner) => Owner = owner;

    public Collider Owner { get; }
    public Form Form { get; private set; }

    /// <summary>The simulation sees a body from its centre of mass.</summary>
    public void SeeFrom(Vector3 centre)
    {
        Form = Owner.FormAt(Owner.Place).Moved(-centre);
        _padded = Form.Padded(SKIN);
        UpdateWorldBoundingBox();
    }

    public override void SupportMap(in JVector direction, out JVector result) => _padded.SupportMap(direction, out result);

    public override void GetCenter(out JVector point) => _padded.GetCenter(out point);

    public override void CalculateBoundingBox(in JQuaternion orientation, in JVector position, out JBoundingBox box) =>
        box = _padded.Around(orientation, position);

    public override bool LocalRayCast(in JVector origin, in JVector direction, out JVector normal, out float lambda) =>
        Form.Raycast(origin, direction, out lambda, out normal);
}

/// <summary>A triangle of a mesh.</summary>
internal sealed class TrianglePiece(Collider owner, TriangleMesh mesh, int index) : TriangleShape(mesh, index), IPiece
{
    public Collider Owner { get; } = owner;

    public Form Form
    {
        get
        {
            ref readonly var triangle = ref Mesh.Indices[Index];
            return Form.Triangle(
                Mesh.Vertices[triangle.IndexA].ToMetres(), Mesh.Vertices[triangle.IndexB].ToMetres(), Mesh.Vertices[triangle.IndexC].ToMetres());
        }
    }

    public override bool LocalRayCast(in JVector origin, in JVector direction, out JVector normal, out float lambda) =>
        Form.Raycast(origin, direction, out lambda, out normal);
}
