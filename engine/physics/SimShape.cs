using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>What the simulation knows of a collider: it, or one of its parts.</summary>
internal interface ISimShape
{
    Collider Owner { get; }

    /// <summary>Its true shape on the rigid body.</summary>
    ConvexShape Geometry { get; }
}

/// <summary>A convex part, placed on its rigid body.</summary>
internal sealed class SimShape : RigidBodyShape, ISimShape
{
    /// <summary>
    /// The simulation lets things sink in by a hundredth of its measure before it pushes them apart. So it sees everything larger
    /// by half of that, and what lies on something lies on it.
    /// </summary>
    public const float SKIN = 0.005f;

    ConvexShape _inflated;

    public SimShape(Collider owner) => Owner = owner;

    public Collider Owner { get; }
    public ConvexShape Geometry { get; private set; }

    /// <summary>The simulation sees a body from its centre of mass.</summary>
    public void Recentre(Vector3 centre)
    {
        Geometry = Owner.ConvexAt(Owner.ToBody).Translated(-centre);
        _inflated = Geometry.Inflated(SKIN);
        UpdateWorldBoundingBox();
    }

    public override void SupportMap(in JVector direction, out JVector result) => _inflated.SupportMap(direction, out result);

    public override void GetCenter(out JVector point) => _inflated.GetCenter(out point);

    public override void CalculateBoundingBox(in JQuaternion orientation, in JVector position, out JBoundingBox box) =>
        box = _inflated.BoundingBox(orientation, position);

    public override bool LocalRayCast(in JVector origin, in JVector direction, out JVector normal, out float lambda) =>
        Geometry.Raycast(origin, direction, out lambda, out normal);
}

/// <summary>A triangle of a mesh.</summary>
internal sealed class SimTriangle(Collider owner, TriangleMesh mesh, int index) : TriangleShape(mesh, index), ISimShape
{
    public Collider Owner { get; } = owner;

    public ConvexShape Geometry
    {
        get
        {
            ref readonly var triangle = ref Mesh.Indices[Index];
            return ConvexShape.Triangle(
                Mesh.Vertices[triangle.IndexA].ToMetres(), Mesh.Vertices[triangle.IndexB].ToMetres(), Mesh.Vertices[triangle.IndexC].ToMetres());
        }
    }

    public override bool LocalRayCast(in JVector origin, in JVector direction, out JVector normal, out float lambda) =>
        Geometry.Raycast(origin, direction, out lambda, out normal);
}
