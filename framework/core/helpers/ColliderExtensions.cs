/*
 * Resolves a collider to its rigid body or owning object, and finds what overlaps a box, sphere or
 * capsule collider. The overlap methods turn the collider's local shape into world values, share
 * CentreOf for the position, and write into the caller's buffer.
 */
namespace Vorlix;

internal static class ColliderExtensions
{
    public static bool HasAttachedRigidbody(this Collider collider) => collider.Body is not null;

    public static bool HasAttachedRigidbody(this Collider collider, out SceneObject obj)
    {
        // Set even when the result is false; it is then the collider's own object.
        obj = collider.GetSceneObject();
        return collider.Body is not null;
    }

    public static bool HasAttachedRigidbody(this Collider collider, out Body? rigidbody)
    {
        rigidbody = collider.Body;
        return rigidbody is not null;
    }

    /// <summary>The object of the collider's rigid body, or the collider's own object if it has none.</summary>
    public static SceneObject GetSceneObject(this Collider collider) => collider.Body?.Object ?? collider.Object;

    /// <summary>
    /// Relies on the caller's flag instead of checking: true for a collider without a body throws,
    /// and false gives the collider's own object even if it has a body.
    /// </summary>
    public static SceneObject GetSceneObject(this Collider collider, bool hasAttachedRigidbody) =>
        hasAttachedRigidbody ? collider.Body!.Object : collider.Object;

    /// <summary>Finds the colliders that overlap this collider's shape. Uses its local scale, not its world scale.</summary>
    public static int OverlapNonAlloc(this BoxCollider boxCollider, Collider[] resultsBuffer, uint layerMask, TriggerMode queryTriggers) =>
        Space.FindInBox(
            CentreOf(boxCollider),
            boxCollider.Size * boxCollider.Transform.LocalScale,
            boxCollider.Transform.Rotation,
            resultsBuffer,
            layerMask,
            queryTriggers
        );

    /// <inheritdoc cref="OverlapNonAlloc(BoxCollider, Collider[], uint, TriggerMode)"/>
    public static int OverlapNonAlloc(
        this SphereCollider sphereCollider,
        Collider[] resultsBuffer,
        uint layerMask,
        TriggerMode queryTriggers
    ) =>
        Space.FindInSphere(
            CentreOf(sphereCollider),
            sphereCollider.Radius * sphereCollider.Transform.LocalScale.MaxComponent(),
            resultsBuffer,
            layerMask,
            queryTriggers
        );

    /// <inheritdoc cref="OverlapNonAlloc(BoxCollider, Collider[], uint, TriggerMode)"/>
    public static int OverlapNonAlloc(
        this CapsuleCollider capsuleCollider,
        Collider[] resultsBuffer,
        uint layerMask,
        TriggerMode queryTriggers
    )
    {
        var scale = capsuleCollider.Transform.LocalScale;
        var axis = capsuleCollider.Transform.DirectionToWorld(capsuleCollider.Axis);
        // The scale along the axis stretches the height, and the larger of the other two stretches
        // the radius. With axis (0, 1, 0) and scale (1, 2, 3), the height scale is 2 and the
        // radius scale 3.
        var heightScale = Vector3.Dot(scale, Vector3.Abs(capsuleCollider.Axis));
        var radiusScale = (scale * (Vector3.One - Vector3.Abs(capsuleCollider.Axis))).MaxComponent();
        var centre = CentreOf(capsuleCollider);
        var radius = capsuleCollider.Radius * radiusScale;
        // The query takes the centres of the two end spheres, so the radius comes off half the
        // height. A scaled height of 8 and radius of 1.5 put them 2.5 either side of the centre.
        var offset = axis * (heightScale * capsuleCollider.Height / 2 - radius);
        return Space.FindInCapsule(centre + offset, centre - offset, radius, resultsBuffer, layerMask, queryTriggers);
    }

    /// <summary>
    /// Whether any of the first <paramref name="countToCheck"/> colliders belongs to the body. A negative count checks all.
    /// </summary>
    public static bool ContainsRigidbody(this Collider[] colliders, Body rigidbody, int countToCheck = -1)
    {
        // Zero checks nothing and gives false, and a count beyond the array's length throws. For a
        // partly filled buffer, pass the number of filled entries, because a null entry in the
        // range would throw.
        foreach (var collider in colliders.AsSpan(0, countToCheck < 0 ? colliders.Length : countToCheck))
        {
            if (collider.Body == rigidbody)
                return true;
        }

        return false;
    }

    /// <summary>
    /// The local centre is scaled first, then turned into world space and added to the position.
    /// Unrotated at (5, 0, 0) with scale 2, a centre of (0, 1, 0) gives (5, 2, 0).
    /// </summary>
    static Vector3 CentreOf(Collider collider) =>
        collider.Transform.Position + collider.Transform.DirectionToWorld(collider.Centre * collider.Transform.LocalScale);
}
