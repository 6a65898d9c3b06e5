using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>A simulation shape that stands for a collider or a part of one.</summary>
internal interface ISimShape
{
    Collider Owner { get; }

    /// <summary>The exact shape in the rigid body's space, without the skin.</summary>
    ConvexShape Geometry { get; }
}

/// <summary>The simulation shape of a convex collider.</summary>
internal sealed class SimShape : RigidBodyShape, ISimShape
{
    /// <summary>
    /// Collision margin in simulation units. The solver allows 0.01 of penetration, so each shape is inflated by half of that
    /// and resting objects don't sink in.
    /// </summary>
    public const float SKIN = 0.005f;

    ConvexShape _inflated;

    public SimShape(Collider owner) => Owner = owner;

    public Collider Owner { get; }
    public ConvexShape Geometry { get; private set; }

    /// <summary>Rebuilds the geometry relative to the centre of mass, which is the rigid body's origin.</summary>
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

/// <summary>The simulation shape of one triangle of a mesh collider.</summary>
internal sealed class SimTriangle(Collider owner, TriangleMesh mesh, int index) : TriangleShape(mesh, index), ISimShape
{
    public Collider Owner { get; } = owner;

    public ConvexShape Geometry
    {
        get
        {
            ref readonly var triangle = ref Mesh.Indices[Index];
            return ConvexShape.Triangle(
                Mesh.Vertices[triangle.IndexA].ToMetres(),
                Mesh.Vertices[triangle.IndexB].ToMetres(),
                Mesh.Vertices[triangle.IndexC].ToMetres()
            );
        }
    }

    public override bool LocalRayCast(in JVector origin, in JVector direction, out JVector normal, out float lambda) =>
        Geometry.Raycast(origin, direction, out lambda, out normal);
}
