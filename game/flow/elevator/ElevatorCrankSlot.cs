/// <summary>The socket for the elevator crank. It accepts the crank only while its cover is open.</summary>
internal sealed class ElevatorCrankSlot : Component
{
    const int SHUT_SETTLE_INDEX = 1;

    internal required ItemAttachPoint _AttachPoint;
    internal required ElevatorCrank _ElevatorCrank;
    internal readonly Listeners _Listeners = new();

    protected override void OnEnable()
    {
        Hear(_AttachPoint.OnFinalItemAttached, ShowCrank);
        Hear(_Listeners.OnCrankDoorSettle, OnDoorSettle);
        Hear(_Listeners.OnCrankDoorMove, OnDoorMove);
    }

    void ShowCrank(AttachableItem crank) => _ElevatorCrank.Object.ActiveSelf = true;

    void OnDoorSettle(int index)
    {
        if (index == SHUT_SETTLE_INDEX)
            _AttachPoint.Deactivate();
        else
            _AttachPoint.Activate();
    }

    void OnDoorMove(float amount, float normalized) => _AttachPoint.Deactivate();

    internal sealed class Listeners
    {
        public IntEventData? OnCrankDoorSettle;
        public TwoFloatEventData? OnCrankDoorMove;
    }
}

/// <summary>The crank slot's cover, whose first settle location is open. It can no longer be grabbed once the crank is installed.</summary>
internal sealed class ElevatorCrankSlotCover : Component
{
    const int OPEN_SETTLE_INDEX = 0;

    internal required AnchoredInteractiveObject _AnchoredObject;
    internal required AttachPointData _CrankAttachPointData;

    ItemAttachPoint? _CrankAttachPoint;

    protected override void OnCreate() => _CrankAttachPoint = AttachPointManager.GetAttachPoint(_CrankAttachPointData);

    protected override void OnEnable() => Hear(_CrankAttachPoint?.OnFinalItemAttached, LockCover);

    void LockCover(AttachableItem crank)
    {
        _AnchoredObject.SetCanBeSelected(false);
        // The crank may have been put in past a door that stood ajar.
        _AnchoredObject.SettleIntoLockLocation(OPEN_SETTLE_INDEX, instantly: false, speedMultiplier: 1);
    }
}
