namespace Vorlix;

/// <summary>Hangs its object on a tracked node as soon as there is one, and leaves it there.</summary>
internal sealed class VXTrackedNodeHelper : Component
{
    internal VXNode nodeToAttachWith;
    internal Vector3 positionOffset;

    /// <summary>Euler angles.</summary>
    internal Vector3 rotationOffset;

    protected override void OnEnable()
    {
        VXTracking.OnNodeCreated += AttachToNode;
        if (VXTracking.GetTransformForNode(nodeToAttachWith) is { } transform)
            AttachToNode(nodeToAttachWith, transform);
    }

    protected override void OnDisable() => VXTracking.OnNodeCreated -= AttachToNode;

    void AttachToNode(VXNode node, Transform transform)
    {
        if (node != nodeToAttachWith)
            return;

        // It keeps its size, and the pose that it has here counts from the node.
        Transform.SetParent(transform, keepWorldPose: false);
        Transform.SetLocalPose(positionOffset, Rotations.Euler(rotationOffset));
        Enabled = false;
    }
}
