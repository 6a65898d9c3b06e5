/// <summary>Where the crank is put in. It takes one only while the door before it stands open.</summary>
internal sealed class ElevatorCrankSlot : Component
{
    const int OPEN_SETTLE_INDEX = 1;

    internal required ItemAttachPoint _AttachPoint;
    internal required ElevatorCrank _ElevatorCrank;
    internal readonly Listeners _Listeners = new();

    protected override void OnEnable()
    {
        _AttachPoint.OnFinalItemAttached.AddCallback(ShowCrank);
        _Listeners.OnCrankDoorSettle?.Subscribe(OnDoorSettle);
        _Listeners.OnCrankDoorMove?.Subscribe(OnDoorMove);
    }

    protected override void OnDisable()
    {
        _AttachPoint.OnFinalItemAttached.RemoveCallback(ShowCrank);
        _Listeners.OnCrankDoorSettle?.Unsubscribe(OnDoorSettle);
        _Listeners.OnCrankDoorMove?.Unsubscribe(OnDoorMove);
    }

    void ShowCrank(AttachableItem crank) => _ElevatorCrank.Object.ActiveSelf = true;

    void OnDoorSettle(int index)
    {
        if (index == OPEN_SETTLE_INDEX)
            _AttachPoint.Activate();
        else
            _AttachPoint.Deactivate();
    }

    void OnDoorMove(float amount, float normalized) => _AttachPoint.Deactivate();

    internal sealed class Listeners
    {
        public IntEventData? OnCrankDoorSettle;
        public TwoFloatEventData? OnCrankDoorMove;
    }
}

/// <summary>The door before the slot. With the crank in its place it stays as it is.</summary>
internal sealed class ElevatorCrankSlotCover : Component
{
    internal required AnchoredInteractiveObject _AnchoredObject;
    internal required AttachPointData _CrankAttachPointData;

    ItemAttachPoint? _CrankAttachPoint;

    protected override void OnCreate() => _CrankAttachPoint = AttachPointManager.GetAttachPoint(_CrankAttachPointData);

    protected override void OnEnable() => _CrankAttachPoint?.OnFinalItemAttached.AddCallback(LockCover);

    protected override void OnDisable() => _CrankAttachPoint?.OnFinalItemAttached.RemoveCallback(LockCover);

    void LockCover(AttachableItem crank) => _AnchoredObject.SetCanBeSelected(false);
}
