/// <summary>The pond. Its state is its level: 0 is high, 1 is low.</summary>
internal sealed class SwampWater : StateMachine
{
    public const int HIGH = 0,
        LOW = 1;

    internal required InteractiveLiquidSurface _HighWater;

    /// <summary>What shows only while the pond is dry.</summary>
    internal required SceneObject _LowWater;

    internal required FishPool _FishPool;

    /// <summary>The baits at which fish gather.</summary>
    internal required ItemData[] _FishAttractionItemsData;

    internal readonly Listeners _Listeners = new();

    /// <summary>Runs after every change of any swamp's water, also while a level is restored: true for high water.</summary>
    public static VXCallback<bool> OnWaterLevelChanged => Run.Get<State>().LevelChanged;

    public bool IsHigh => CurrentStateIndex == HIGH;

    /// <summary>
    /// The base call comes first because IsHigh reads CurrentStateIndex, on which the surfaces and
    /// the callback below depend.
    /// </summary>
    public override void SetState(int stateIndex)
    {
        base.SetState(stateIndex);
        // Any other index leaves both surfaces as they were.
        if (stateIndex is HIGH or LOW)
        {
            _HighWater.Object.ActiveSelf = IsHigh;
            _LowWater.ActiveSelf = !IsHigh;
        }

        // Done at once, since a swarm that fades would linger for the lifetime of its particles
        // where the water has gone.
        if (stateIndex == LOW)
            _FishPool.DespawnAll(immediately: true);

        OnWaterLevelChanged.Run(IsHigh);
    }

    public override bool HasState(int stateIndex) => stateIndex is HIGH or LOW;

    public void OnRaiseWater() => SetState(HIGH);

    public void OnLowerWater() => SetState(LOW);

    public void OnItemHitSurface(Item item)
    {
        if (!IsFishAttractionItem(item.Data))
            return;

        // The last swarm is sent off first, so the fish move to the newest bait. If the pool then
        // has no free instance, this bait gets no swarm.
        _FishPool.DespawnLastSpawned();
        // Dropping Y puts the ring on the pond's own plane: a bait at local (2, -0.3, 1) gives a
        // swarm at (2, 0, 1).
        if (_FishPool.HasAvailableInstances())
            _FishPool.SpawnInPool(
                Transform.PointToLocal(item.Transform.Position) with
                {
                    Y = 0,
                },
                Quaternion.Identity,
                applyInLocalSpace: true
            );
    }

    /// <summary>
    /// Compares with Array.IndexOf, so an empty list means that no item attracts fish.
    /// </summary>
    public bool IsFishAttractionItem(ItemData item) => Array.IndexOf(_FishAttractionItemsData, item) >= 0;

    protected override void OnEnable()
    {
        // The listener fields are read now, so an event assigned to them later is not passed on
        // until the next OnEnable.
        Hear(_HighWater.OnItemHitSurface, OnItemHitSurface);
        Hear(_Listeners.OnRaiseWater, OnRaiseWater);
        Hear(_Listeners.OnLowerWater, OnLowerWater);
    }

    protected override void SetType() => StateMachineType = Type.Generic;

    internal sealed class Listeners
    {
        public BasicEventData? OnRaiseWater,
            OnLowerWater;
    }

    /// <summary>
    /// Fetched through Run.Get, so all ponds share one callback; its bool doesn't tell a listener
    /// which pond changed.
    /// </summary>
    sealed class State
    {
        public VXCallback<bool> LevelChanged { get; } = new();
    }
}
