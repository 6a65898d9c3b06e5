internal static partial class Script
{
    // ---- checkers

    /// <summary>Places a checker that is met while all its conditions are. A condition belongs to one checker only.</summary>
    public static ConditionChecker When(string name, params ConditionBase[] conditions)
    {
        var obj = new SceneObject(name);
        foreach (var condition in conditions)
            AddWithChildren(obj, condition);

        return obj.Add(new ConditionChecker { _Conditions = conditions });
    }

    /// <summary>Places a checker that is met for good from the first raise of a channel.</summary>
    public static ConditionChecker Happened(BasicEventData channel) => When($"{channel.Name}_Happened", Heard(channel)).Once();

    /// <summary>The checker fires once and then stays met.</summary>
    public static ConditionChecker Once(this ConditionChecker checker)
    {
        checker._completable = true;
        return checker;
    }

    /// <summary>Raises a channel when the checker becomes met, and optionally another when it stops being met.</summary>
    public static ConditionChecker Raises(this ConditionChecker checker, BasicEventData met, BasicEventData? notMet = null)
    {
        (checker._Delegates.OnConditionsMet, checker._Delegates.OnConditionsNotMet) = (met, notMet);
        return checker;
    }

    /// <summary>Raises a channel with every change of the checker's result.</summary>
    public static ConditionChecker Raises(this ConditionChecker checker, BoolEventData result)
    {
        checker._Delegates.OnConditionsUpdated = result;
        return checker;
    }

    /// <summary>The checker starts inactive, and is switched by channels. While it is inactive its conditions hear nothing.</summary>
    public static ConditionChecker ActiveFrom(this ConditionChecker checker, BasicEventData activate, BasicEventData? until = null)
    {
        checker.StartInactive();
        return Rewire(checker, () => (checker._Listeners.OnActivate, checker._Listeners.OnDeactivate) = (activate, until));
    }

    /// <inheritdoc cref="ActiveFrom"/>
    public static ConditionChecker ActiveWhile(this ConditionChecker checker, BoolEventData isActive)
    {
        checker.StartInactive();
        return Rewire(checker, () => checker._Listeners.OnActivationToggle = isActive);
    }

    /// <summary>The channel resets the checker and its conditions, and activates it again.</summary>
    public static ConditionChecker ResetBy(this ConditionChecker checker, BasicEventData channel) =>
        Rewire(checker, () => checker._Listeners.OnResetChecker = channel);

    // ---- combining conditions

    /// <summary>Inverts a condition. It starts out met, since most sources report only changes, so don't latch it.</summary>
    public static T Not<T>(T condition)
        where T : ConditionBase
    {
        condition._invert = condition._startConditionMet = true;
        return condition;
    }

    /// <summary>Once met, the condition stays met.</summary>
    public static T Latched<T>(this T condition)
        where T : ConditionBase
    {
        condition._completable = true;
        return condition;
    }

    public static OrCondition AnyOf(params ConditionBase[] conditions) =>
        new() { _Conditions = conditions, _startConditionMet = conditions.Any(condition => condition._startConditionMet) };

    // ---- conditions on channels and states

    /// <summary>Met from a raise of the first channel until a raise of the second.</summary>
    public static GenericCondition Heard(BasicEventData channel, BasicEventData? until = null) =>
        new() { _Listeners = { OnConditionMet = channel, OnConditionNotMet = until } };

    /// <summary>Met while the channel's last payload was true.</summary>
    public static GenericCondition IsTrue(BoolEventData channel) => new() { _Listeners = { OnConditionStatusChanged = channel } };

    /// <summary>Met while a state machine is in a state, also one that was restored.</summary>
    public static StateUpdatedCondition InState<TState>(StateMachine machine, TState state)
        where TState : IConvertible => new() { _StateMachine = machine, _requiredState = state.ToInt32(null) };

    public static CharacterVisibilityCondition IsVisible(CharacterData character) => new() { _CharacterData = character };

    // ---- conditions on items and mechanisms

    /// <summary>Met while one of the kinds of item is attached to the point; with no kinds, any item.</summary>
    public static AttachPointCondition Attached(ItemAttachPoint point, params ItemData[] kinds) =>
        new()
        {
            _AttachPoint = point,
            _acceptibleItems = kinds,
            _anyItemAcceptible = kinds.Length == 0,
        };

    /// <summary>Met while the item is attached to any point. A pocket is one, too.</summary>
    public static AttachableItemAttachCondition Attached(AttachableItem item) => new() { _AttachableItem = item };

    /// <summary>Met while one of the kinds of item is inside a placed trigger, which then belongs to this condition.</summary>
    public static ItemTriggerCondition ItemIn(Collider volume, params ItemData[] kinds) =>
        volume.Object.Add(new ItemTriggerCondition { _Collider = volume, _AcceptedItemsData = kinds });

    public static ItemInInventoryCondition InInventory(ItemData kind) => new() { _ItemData = kind };

    /// <summary>Met while the settle location that a mechanism last reached is one of these.</summary>
    public static AnchoredObjectSettleCondition SettledAt(AnchoredInteractiveObject mechanism, params int[] locations) =>
        new() { _Anchored = { Object = mechanism }, _settleIndices = locations };

    /// <summary>Met while a mechanism is beyond a fraction (0 to 1) of its range.</summary>
    public static AnchoredObjectMoveCondition MovedPast(AnchoredInteractiveObject mechanism, float fraction) =>
        new()
        {
            _Anchored = { Object = mechanism },
            _targetValueIsNormalized = true,
            _targetMoveValue = fraction,
        };

    // ---- conditions on the player

    /// <summary>Met while a hand holds an item of the kind; with no kind, any item.</summary>
    public static PlayerHoldingItemCondition Holding(ItemData? kind = null) => new() { _SpecificItem = kind, _anyItem = kind is null };

    /// <summary>Met while a hand holds this very item or handle.</summary>
    public static SelectInteractiveObjectCondition Holding(VXInteractiveObjectBase obj) => new() { _InteractiveObject = obj };

    /// <summary>Met while an empty hand is inside a placed trigger, which then belongs to this condition.</summary>
    public static PlayerHandTriggerCondition FreeHandIn(Collider volume) =>
        volume.Object.Add(new PlayerHandTriggerCondition { _Collider = volume });

    /// <summary>Met while the player faces the target, from anywhere and through walls: pair it with <see cref="PlayerAt"/>.</summary>
    public static PlayerGazeTargetCondition LookingAt(Transform target, float degrees = 15) =>
        new()
        {
            _GazeTarget = target,
            _lateralAngleThreshold = degrees,
            _activatesItself = true,
        };

    /// <summary>Met while the player's head or a hand is near.</summary>
    public static PlayerProximityCondition PlayerNear(Transform centre, float metres) =>
        new()
        {
            _OptionalProximityCenter = centre,
            _radius = metres,
            _activatesItself = true,
        };

    public static PlayerMoveToPointCondition PlayerAt(VXTeleportPointData point) => new() { _TeleportPointData = point };

    public static PlayerOnFloorCondition PlayerOn(FloorData floor) => new() { _FloorData = floor };

    static void AddWithChildren(SceneObject obj, ConditionBase condition)
    {
        foreach (var child in (condition as OrCondition)?._Conditions ?? [])
            AddWithChildren(obj, child);

        if (!condition.HasObject)
            obj.Add(condition);
    }
}
