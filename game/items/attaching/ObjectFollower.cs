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

    readonly ParentConstraint _Constraint = new();

    public enum FollowType
    {
        Both = 0,
        Position = 1,
        Rotation = 2,
    }

    /// <summary>1 follows the target exactly, 0 not at all.</summary>
    public void SetConstraintWeight(float weight) => _Constraint.Weight = weight;

    protected override void OnCreate()
    {
        ColliderIgnores.IgnoreEachOther(_CollidersToIgnore);
        _Constraint.PositionAxes = _FollowType == FollowType.Rotation ? Axes.None : Axes.All;
        _Constraint.RotationAxes = _FollowType == FollowType.Position ? Axes.None : Axes.All;
        Object.Add(_Constraint).AddSource(_ObjectToFollow, keepOffset: true);
        if (deparentOnCreate)
            Transform.SetParent(null);
    }

    // Hands carry their items along after the animators, when the elevator changes floors.
    protected override void OnLate() => _Constraint.Apply();
}
