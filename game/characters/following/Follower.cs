/// <summary>Holds the location that a <see cref="FollowTarget"/> has assigned. Subclasses move there.</summary>
internal class Follower : VXObjectBase
{
    protected FollowTarget? _target;
    protected FollowTarget.FollowLocation? _followLocation;

    public bool HasTarget => _target.Live() is not null;

    public void SetTarget(FollowTarget? target, FollowTarget.FollowLocation? followLocation) =>
        (_target, _followLocation) = (target, followLocation);
}
