using System.Runtime.InteropServices;

/// <summary>Saves an object's position, rotation and scale.</summary>
internal sealed class SavableTransform : SavableBase<TransformSaveData>
{
    internal Settings _settings = new();

    /// <summary>Defaults to this object's transform.</summary>
    internal Transform? _transform;

    public enum Space
    {
        World = 0,
        Local = 1,
    }

    Transform SavedTransform => _transform ?? Transform;

    public override void Save()
    {
        base.Save();
        var isLocal = _settings.transformSpace == Space.Local;
        SaveData.position = isLocal ? SavedTransform.LocalPosition : SavedTransform.Position;
        SaveData.rotation = isLocal ? SavedTransform.LocalRotation : SavedTransform.Rotation;
        SaveData.scale = SavedTransform.LocalScale;
    }

    public override void ApplyLoadedData()
    {
        if (_settings.scale)
            SavedTransform.LocalScale = SaveData.scale;

        if (_settings.transformSpace == Space.Local)
            SavedTransform.SetLocalPose(
                _settings.position ? SaveData.position : SavedTransform.LocalPosition,
                _settings.rotation ? SaveData.rotation : SavedTransform.LocalRotation
            );
        else
            SavedTransform.SetPose(
                _settings.position ? SaveData.position : SavedTransform.Position,
                _settings.rotation ? SaveData.rotation : SavedTransform.Rotation
            );

        SavedTransform.MarkTeleport();
    }

    /// <summary>Which parts of the transform are restored, and in which space.</summary>
    internal readonly record struct Settings(Space transformSpace, bool position, bool rotation, bool scale);
}

/// <summary>Saves whether an object is active.</summary>
internal sealed class SavableGameObject : SavableBase<GameObjectSaveData>
{
    public override RestoreStage RestoreStage => RestoreStage.Late;

    public override void ApplyLoadedData() => Object.ActiveSelf = SaveData.gameObjectActive;
}

/// <summary>Saves whether an item can be grabbed.</summary>
internal sealed class SavableItem : SavableBase<ItemSaveData>
{
    /// <summary>Defaults to the item on this object.</summary>
    internal Item? _Item;

    protected override ILoadable Target => Item;

    Item Item => _Item ??= RequireComponent<Item>();

    public override void Save()
    {
        base.Save();
        SaveData.isSelectable = Item.InteractiveObject.IsSelectable;
    }

    public override void ApplyLoadedData() => Item.InteractiveObject.SetCanBeSelected(SaveData.isSelectable);
}

/// <summary>Saves a state machine's current state.</summary>
internal sealed class SavableStateMachine : SavableBase<StateMachineSaveData>
{
    /// <summary>Defaults to the state machine on this object.</summary>
    internal StateMachine? _StateMachine;

    public override RestoreStage RestoreStage => RestoreStage.StateMachines;

    protected override ILoadable Target => Machine;

    StateMachine Machine => _StateMachine ??= RequireComponent<StateMachine>();

    public override void Save()
    {
        base.Save();
        SaveData.stateMachineType = Machine.StateMachineType;
        SaveData.stateIndex = Machine.CurrentStateIndex;
    }

    public override bool LoadData()
    {
        // The type is part of the record's key, and the state machine's OnCreate hasn't run yet.
        Machine.EarlyInitType();
        _SaveData = new StateMachineSaveData("", Machine.StateMachineType);
        return base.LoadData();
    }

    public override void ApplyLoadedData() => Machine.LoadIntoState(SaveData.stateIndex);

    protected override bool CanRestore(StateMachineSaveData record) => Machine.HasState(record.stateIndex);

    public override void Init(BasicObjectData data)
    {
        base.Init(data);
        SaveData.stateMachineType = Machine.StateMachineType;
    }
}

/// <summary>Saves a mechanism's movement amount, and whether it can be grabbed and moved.</summary>
internal sealed class SavableAnchoredObject : SavableBase<AnchoredSaveData>
{
    /// <summary>Defaults to the first mechanism on this object or its children.</summary>
    internal AnchoredInteractiveObject? _AnchoredObject;

    protected override ILoadable Target => Anchored;

    AnchoredInteractiveObject Anchored => _AnchoredObject ??= RequireComponent<AnchoredInteractiveObject>(searchChildren: true);

    public override void Save()
    {
        base.Save();
        SaveData.currentMoveAmount = Anchored.CurrentMovementAmount;
        SaveData.canBeSelected = Anchored.IsSelectable;
        SaveData.canMove = Anchored.CanMove;
        SaveData.gameObjectActive = Anchored.IsParentObjectActive();
    }

    public override void ApplyLoadedData()
    {
        Anchored.SetCurrentMovementAmountFromSave(SaveData.currentMoveAmount, valueIsNormalized: false);
        Anchored.SetCanBeSelected(SaveData.canBeSelected);
        Anchored.SetCanMove(SaveData.canMove);
        Anchored.SetParentObjectActive(SaveData.gameObjectActive);
    }
}

/// <summary>Saves an object's wetness and liquid type.</summary>
internal sealed class SavableWettable : SavableBase<WettableSaveData>
{
    /// <summary>Defaults to the first wettable on this object or its children.</summary>
    internal WettableProperty? _Wettable;

    protected override ILoadable Target => Wettable;

    WettableProperty Wettable => _Wettable ??= RequireComponent<WettableProperty>(searchChildren: true);

    public override void Save()
    {
        base.Save();
        SaveData.wetnessInfo = Wettable.WetnessInfo;
    }

    public override void ApplyLoadedData() => Wettable.OverrideWetness(SaveData.wetnessInfo);
}

/// <summary>Saves a connected object's move amount.</summary>
internal sealed class SavableConnectedObject : SavableBase<ConnectedObjectSaveData>
{
    /// <summary>Defaults to the connected object on this object.</summary>
    internal ConnectedObjectBase? _ConnectedObject;

    protected override ILoadable Target => Connected;

    ConnectedObjectBase Connected => _ConnectedObject ??= RequireComponent<ConnectedObjectBase>();

    public override void Save()
    {
        base.Save();
        SaveData.moveAmount = Connected.CurrentMoveAmount;
    }

    public override void ApplyLoadedData() => Connected.LoadCurrentMoveAmount(SaveData.moveAmount);
}

/// <summary>Saves the values of a <see cref="ValueTracker"/>.</summary>
internal sealed class SavableValueTracker : SavableBase<ValueTrackerSaveData>
{
    /// <summary>Defaults to the first tracker on this object or its children.</summary>
    internal ValueTracker? _ValueTracker;

    protected override ILoadable Target => Tracker;

    ValueTracker Tracker => _ValueTracker ??= RequireComponent<ValueTracker>(searchChildren: true);

    public override void Save()
    {
        base.Save();
        // Copies, so that later changes to the tracker don't leak into the record. Snapshots mostly find the same values as before.
        if (!CollectionsMarshal.AsSpan(Tracker.Values).SequenceEqual(SaveData.values))
            SaveData.values = [.. Tracker.Values.Select(value => value with { })];
    }

    public override void ApplyLoadedData() => Tracker.LoadValuesFromSave(SaveData.values);
}
