using Vorlix.InteractionSystem;

/// <summary>A lamp with a little door before its socket. It takes a bulb, and gives it back, only while the door rests open.</summary>
internal sealed class LampPost : Component
{
    /// <summary>The settle location at which the door is open.</summary>
    public const int OPEN = 1;

    internal required AnchoredInteractiveObject _Door;
    internal required ItemAttachPoint _LightbulbAttachPoint;

    public void OnDoorSettle(int settleIndex)
    {
        var isOpen = settleIndex == OPEN;
        if (isOpen)
            _LightbulbAttachPoint.Activate();
        else
            _LightbulbAttachPoint.Deactivate();

        _LightbulbAttachPoint.SetAttachedObjectsSelectable(isOpen);
    }

    public void OnHandGrabDoor(VXInteractiveObjectBase door, VXInteractorBase hand) => _LightbulbAttachPoint.SetAttachedObjectsSelectable(false);

    protected override void OnEnable()
    {
        _Door.OnSettle += OnDoorSettle;
        _Door.OnSelectByInteractor.AddCallback(OnHandGrabDoor);
    }

    protected override void OnDisable()
    {
        _Door.OnSettle -= OnDoorSettle;
        _Door.OnSelectByInteractor.RemoveCallback(OnHandGrabDoor);
    }
}
