namespace Vorlix;

/// <summary>Parents its object to a tracked node as soon as the node exists, then disables itself.</summary>
internal sealed class VXTrackedNodeHelper : Component
{
    internal VXNode nodeToAttachWith;
    internal Vector3 positionOffset;

    /// <summary>Euler angles.</summary>
    internal Vector3 rotationOffset;

    Vector3 _startingScale;

    protected override void OnEnable()
    {
        Hear(VXTracking.OnNodeCreated, AttachToNode);
        _startingScale = Transform.LocalScale;
        if (VXTracking.GetTransformForNode(nodeToAttachWith) is { } transform)
            AttachToNode(nodeToAttachWith, transform);
    }

    void AttachToNode(VXNode node, Transform transform)
    {
        if (node != nodeToAttachWith)
            return;

        Transform.SetParent(transform, keepWorldPose: false);
        Transform.SetLocalPose(positionOffset, Rotations.Euler(rotationOffset));
        Transform.LocalScale = _startingScale;
        Enabled = false;
    }
}
