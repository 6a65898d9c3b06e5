/// <summary>
/// Notices in which tick a saved state changes: of an object, a mechanism, a creature or the level. Where things lie and how far they have
/// moved changes in many ticks, and is left out.
/// </summary>
internal sealed class ChangeObserver
{
    readonly Dictionary<object, long> _states = [];
    readonly List<string> _changes = [];
    readonly List<ISavable> _savables = [.. Scenes.FindAll<Component>(includeInactive: true).OfType<ISavable>()];

    public ChangeObserver() => FindChanges();

    /// <returns>What is in another state than at the last call.</returns>
    public IReadOnlyList<string> FindChanges()
    {
        _changes.Clear();
        var session = SessionManager.instance!.GetSessionData();
        var level = session.GetActiveLevelSaveData();
        Note("the level", Mix(level.levelStarted, level.levelCompleted, level.macGuffinTurnedIn));
        foreach (var creature in session.zedAveveSaveData)
            Note(creature.id, creature.stateIndex);

        // During a pause, the objects' records stay as they are.
        if (!SessionManager.IsSavingEnabled)
            return _changes;

        foreach (var savable in _savables)
        {
            if (!((Component)savable).IsDestroyed)
                Note(savable, Describe(savable));
        }

        return _changes;
    }

    static long Describe(ISavable savable)
    {
        var isActive = ((Component)savable).Object.ActiveSelf;
        return savable switch
        {
            SavableStateMachine { _StateMachine: { } machine } => Mix(isActive, machine.CurrentStateIndex),
            SavableAttachable { _AttachableItem: { Item.IsInInventory: true } or { IsAttached: false } } => Mix(true),
            SavableAttachable { _AttachableItem: { } item } => Mix(isActive, item.AttachPoint, item.CanBeSelected),
            SavableItem { _Item: { } item } => Mix(isActive, item.InteractiveObject.IsSelectable),
            SavableAnchoredObject { _AnchoredObject: { } mechanism } => Mix(
                mechanism.IsParentObjectActive(),
                mechanism.IsSelectable,
                mechanism.CanMove,
                mechanism.SettleOptions.CurrentSettleLocationIndex
            ),
            SavableWettable { _Wettable.WetnessInfo: var wetness } => Mix(isActive, wetness.lastLiquidType, wetness.amount is 0 or 1),
            SavableValueTracker { _ValueTracker: { } tracker } => Mix(
                isActive,
                tracker.Values.Sum(static value => value.ID * (value.intValue + (value.boolValue ? 1L : 0)))
            ),
            _ => Mix(isActive),
        };
    }

    static long Mix(params ReadOnlySpan<object?> values)
    {
        var mix = 17L;
        foreach (var value in values)
            mix = mix * 31 + (value?.GetHashCode() ?? 0);

        return mix;
    }

    void Note(object thing, long state)
    {
        if (_states.TryGetValue(thing, out var before) && before != state)
            _changes.Add(thing is Component component ? $"{component.Object.Name}" : $"{thing}");

        _states[thing] = state;
    }
}
