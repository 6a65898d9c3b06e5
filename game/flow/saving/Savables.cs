/// <summary>Keeps where an object is.</summary>
internal sealed class SavableTransform : SavableBase<TransformSaveData>
{
    internal Settings _settings = new();

    /// <summary>Its own, if not set.</summary>
    internal Transform? _transform;

    public enum Space { World = 0, Local = 1 }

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
            SavedTransform.SetLocalPose(_settings.position ? SaveData.position : SavedTransform.LocalPosition, _settings.rotation ? SaveData.rotation : SavedTransform.LocalRotation);
        else
            SavedTransform.SetPose(_settings.position ? SaveData.position : SavedTransform.Position, _settings.rotation ? SaveData.rotation : SavedTransform.Rotation);

        SavedTransform.MarkTeleport();
    }

    /// <summary>What of it is put back.</summary>
    internal readonly record struct Settings(Space transformSpace, bool position, bool rotation, bool scale);
}

/// <summary>Keeps whether an object is there at all.</summary>
internal sealed class SavableGameObject : SavableBase<GameObjectSaveData>
{
    public override void ApplyLoadedData() => Object.ActiveSelf = SaveData.gameObjectActive;
}

/// <summary>Keeps whether an item can be taken.</summary>
internal sealed class SavableItem : SavableBase<ItemSaveData>
{
    /// <summary>The one on the same object, if not set.</summary>
    internal Item? _Item;

    protected override ILoadable Target => Item;

    Item Item => _Item ??= RequireComponent<Item>();

    public override void Save()
    {
        base.Save();
        SaveData.isSelectable = Item.InteractiveObject.CanBeSelected();
    }

    public override void ApplyLoadedData() => Item.InteractiveObject.SetCanBeSelected(SaveData.isSelectable);
}

/// <summary>Keeps how far something has come.</summary>
internal sealed class SavableStateMachine : SavableBase<StateMachineSaveData>
{
    /// <summary>The one on the same object, if not set.</summary>
    internal StateMachine? _StateMachine;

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
        // Its record is found by the type too, and the machine isn't created yet.
        Machine.EarlyInitType();
        _SaveData = new StateMachineSaveData("", Machine.StateMachineType);
        return base.LoadData();
    }

    public override void ApplyLoadedData() => Machine.LoadIntoState(SaveData.stateIndex);

    public override void Init(BasicObjectData data)
    {
        base.Init(data);
        SaveData.stateMachineType = Machine.StateMachineType;
    }
}

/// <summary>Keeps how far a mechanism has been moved, and whether it can be.</summary>
internal sealed class SavableAnchoredObject : SavableBase<AnchoredSaveData>
{
    /// <summary>The first one on the object or below it, if not set.</summary>
    internal AnchoredInteractiveObject? _AnchoredObject;

    protected override ILoadable Target => Anchored;

    AnchoredInteractiveObject Anchored => _AnchoredObject ??= RequireComponent<AnchoredInteractiveObject>(searchChildren: true);

    public override void Save()
    {
        base.Save();
        SaveData.currentMoveAmount = Anchored.CurrentMovementAmount;
        SaveData.canBeSelected = Anchored.CanBeSelected();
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

/// <summary>Keeps what is on an object and how wet it is.</summary>
internal sealed class SavableWettable : SavableBase<WettableSaveData>
{
    /// <summary>The first one on the object or below it, if not set.</summary>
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

/// <summary>Keeps how far something has followed its mechanism.</summary>
internal sealed class SavableConnectedObject : SavableBase<ConnectedObjectSaveData>
{
    /// <summary>The one on the same object, if not set.</summary>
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

/// <summary>Keeps the named values of an object.</summary>
internal sealed class SavableValueTracker : SavableBase<ValueTrackerSaveData>
{
    /// <summary>The first one on the object or below it, if not set.</summary>
    internal ValueTracker? _ValueTracker;

    protected override ILoadable Target => Tracker;

    ValueTracker Tracker => _ValueTracker ??= RequireComponent<ValueTracker>(searchChildren: true);

    public override void Save()
    {
        base.Save();
        // Copies: what the tracker is told later is not saved yet.
        SaveData.values = [.. Tracker.Values.Select(value => value with { })];
    }

    public override void ApplyLoadedData() => Tracker.LoadValuesFromSave(SaveData.values);
}
