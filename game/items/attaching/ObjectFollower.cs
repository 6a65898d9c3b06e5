/// <summary>
/// A loose part of an item, such as the tag on a key. It follows the item through a constraint, and is parented to it only while
/// the item is attached.
/// </summary>
internal sealed class ObjectFollower : Component
{
    internal required Transform _ObjectToFollow;
    internal FollowType _FollowType;

    /// <summary>Unparents the follower on creation, for one that was authored as a child of its target.</summary>
    internal bool deparentOnCreate = true;

    /// <summary>Colliders that don't collide with each other.</summary>
    internal IReadOnlyList<Collider> _CollidersToIgnore = [];

    Vector3 _positionOffset;
    Quaternion _rotationOffset;
    float _weight = 1;

    public enum FollowType { Both = 0, Position = 1, Rotation = 2 }

    /// <summary>1 follows the target exactly, 0 not at all.</summary>
    public void SetConstraintWeight(float weight) => _weight = weight;

    protected override void OnCreate()
    {
        for (var i = 0; i < _CollidersToIgnore.Count; i++)
        {
            for (var j = i + 1; j < _CollidersToIgnore.Count; j++)
                _CollidersToIgnore[i].Ignore(_CollidersToIgnore[j]);
        }

        _positionOffset = _ObjectToFollow.DirectionToLocal(Transform.Position - _ObjectToFollow.Position);
        _rotationOffset = Quaternion.Conjugate(_ObjectToFollow.Rotation) * Transform.Rotation;
        if (deparentOnCreate)
            Transform.SetParent(null);
    }

    protected override void OnAnimate()
    {
        if (_weight <= 0 || _ObjectToFollow.IsDestroyed)
            return;

        if (_FollowType != FollowType.Rotation)
            Transform.Position = Vector3.Lerp(Transform.Position, _ObjectToFollow.Position + _ObjectToFollow.DirectionToWorld(_positionOffset), _weight);
        if (_FollowType != FollowType.Position)
            Transform.Rotation = Quaternion.Slerp(Transform.Rotation, _ObjectToFollow.Rotation * _rotationOffset, _weight);
    }
}
