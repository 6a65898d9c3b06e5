/// <summary>
/// A pooled effect, such as a swarm, that gathers on a wettable with its liquid, and returns to the pool when that is gone.
/// </summary>
internal sealed class FollowLiquid : VXObjectBase
{
    /// <summary>What a follower needs to stay, unless it is set otherwise.</summary>
    public const float MIN_LIQUID = 0.5f;

    /// <summary>A target that moves farther in one tick has teleported, and the follower jumps after it.</summary>
    const float SNAP_DISTANCE = 2; // metres

    internal required ParticleSystem _Particles;
    internal required LiquidData.Type _liquidToFollow;
    internal float _minLiquidAllowed = MIN_LIQUID;
    internal float _searchRadius = 5; // metres
    internal float _searchFrequency = 1; // seconds between searches
    internal float _followSpeed = 10; // fraction of the distance per second

    Vector3 _lastTargetPosition;
    float _nextSearchTime;
    Routine? _despawnRoutine;

    public WettableProperty? Target { get; private set; }

    /// <summary>Takes the best wettable in range as the target, or none if another follower has it.</summary>
    public void SearchForNearestLiquid()
    {
        _nextSearchTime = Time.Now + _searchFrequency;
        var candidate = WettableManager.GetNearestWettableWithType(Transform.Position, _liquidToFollow, _searchRadius);
        SetFollowTarget(candidate != Target && candidate?.FollowTarget?.IsFollowed == true ? null : candidate);
    }

    /// <summary>Losing the target ends the effect.</summary>
    public void SetFollowTarget(WettableProperty? target)
    {
        if (target == Target)
            return;

        ReleaseTarget();
        Target = target;
        StopRoutine(_despawnRoutine);
        if (target is null)
        {
            _despawnRoutine = StartRoutine(Despawn());
            return;
        }

        _lastTargetPosition = target.Transform.Position;
        target.FollowTarget?.SetFollowed(true);
        _Particles.Play();
    }

    public void MoveTowardFollowTarget()
    {
        if (Target is null)
            return;

        if (
            Target.Live()?.FollowTarget is not { } target
            || Target.GetLiquidOfType(_liquidToFollow) is not { } liquid
            || liquid.Amount < _minLiquidAllowed
        )
        {
            SetFollowTarget(null);
            return;
        }

        var position = target.FollowTransform.Position;
        var hasJumped = Vector3.Distance(position, _lastTargetPosition) > SNAP_DISTANCE;
        Transform.Position = Vector3.Lerp(Transform.Position, position, hasJumped ? 1 : Math.Min(1, _followSpeed * Time.Delta));
        if (hasJumped)
            Transform.MarkTeleport();

        _lastTargetPosition = position;
    }

    protected override void OnEnable()
    {
        _Particles.Play();
        SearchForNearestLiquid();
        SubscribeToLateUpdate(true);
    }

    protected override void OnLateUpdate()
    {
        // Move first: after a teleport, a search from the old place would lose the target.
        MoveTowardFollowTarget();
        if (Target is not null && Time.Now >= _nextSearchTime)
            SearchForNearestLiquid();
    }

    protected override void OnDisable()
    {
        SubscribeToLateUpdate(false);
        ReleaseTarget();
    }

    void ReleaseTarget()
    {
        Target?.FollowTarget.Live()?.SetFollowed(false);
        Target = null;
    }

    IEnumerator Despawn()
    {
        _Particles.Stop();
        yield return VXYielders.WaitForSeconds(_Particles.Lifetime.Max);
        PoolManager.Instance?.Despawn(Transform);
    }
}
