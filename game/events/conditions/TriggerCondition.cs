/// <summary>
/// Met while a rigid body is inside a trigger volume. A body counts once, from its first collider's entry to its last one's exit.
/// </summary>
internal class TriggerCondition : ConditionBase, IContentCheck
{
    /// <summary>A trigger on this object. The condition switches it on and off with itself, so it can't be shared.</summary>
    internal required Collider _Collider;

    internal uint _layerMask = Layers.ALL;

    /// <summary>Whether a body's own triggers keep it counted after its solid colliders have left.</summary>
    internal TriggerMode _queryTriggers;

    readonly List<CollisionPair> _overlaps = [];
    readonly List<Body> _intersectingRigidbodies = [];

    protected int IntersectingRigidbodiesCount { get; private set; }

    public void IncrementIntersectingRigidbodiesCount(int amount) => SetIntersectingRigidbodiesCount(IntersectingRigidbodiesCount + amount);

    public IEnumerable<string> FindContentProblems() =>
        _Collider is { IsTrigger: true, HasObject: true } && _Collider.Object == Object
            ? []
            : ["The volume must be a trigger on the condition's own object"];

    protected override void OnCreate()
    {
        base.OnCreate();
        // A volume that is switched on reports what is inside already.
        _Collider.Enabled = false;
    }

    protected override void OnEnable() => _Collider.Enabled = true;

    protected override void OnDisable()
    {
        _Collider.Enabled = false;
        _overlaps.Clear();
        _intersectingRigidbodies.Clear();
        SetIntersectingRigidbodiesCount(0);
    }

    protected override void OnTriggerEnter(CollisionPair touch)
    {
        if (!IsActive || touch.Own != _Collider || touch.Body is not { } body || (_layerMask & (1u << touch.Other.Object.Layer)) == 0)
            return;

        _overlaps.Add(touch);
        if (!_intersectingRigidbodies.Contains(body))
            AddOrRemoveRigidbody(body, add: true);
    }

    /// <summary>Matched against the entries, since a leaving collider may have been destroyed or moved to another layer by now.</summary>
    protected override void OnTriggerExit(CollisionPair touch)
    {
        if (_overlaps.Remove(touch) && touch.Body is { } body && _intersectingRigidbodies.Contains(body) && !IsStillInside(body))
            AddOrRemoveRigidbody(body, add: false);
    }

    protected virtual void AddOrRemoveRigidbody(Body body, bool add)
    {
        if (add)
            _intersectingRigidbodies.Add(body);
        else
            _intersectingRigidbodies.Remove(body);

        IncrementIntersectingRigidbodiesCount(add ? 1 : -1);
    }

    protected virtual void SetIntersectingRigidbodiesCount(int count)
    {
        IntersectingRigidbodiesCount = Math.Max(count, 0);
        UpdateIsMet();
    }

    protected virtual void UpdateIsMet() => IsMet = IntersectingRigidbodiesCount > 0;

    bool IsStillInside(Body body)
    {
        foreach (var overlap in _overlaps)
        {
            if (overlap.Body == body && !(overlap.Other.IsTrigger && _queryTriggers == TriggerMode.Ignore))
                return true;
        }

        return false;
    }
}
