/// <summary>
/// A lamp with a little door before its socket. It takes a bulb while the door is open, and gives it back while the door rests there.
/// </summary>
internal sealed class LampPost : Component
{
    /// <summary>The settle location at which the door is open.</summary>
    public const int OPEN = 1;

    const float OPEN_ENOUGH = 0.5f; // of the door's way. Let go there, it opens by itself.

    internal required AnchoredInteractiveObject _Door;
    internal required ItemAttachPoint _LightbulbAttachPoint;

    public void OnDoorSettle(int settleIndex) => _LightbulbAttachPoint.SetAttachedObjectsSelectable(settleIndex == OPEN);

    /// <summary>A bulb can also go in while a hand holds the door open.</summary>
    public void OnDoorMove(float amount, float normalizedAmount)
    {
        if (normalizedAmount > OPEN_ENOUGH)
            _LightbulbAttachPoint.Activate();
        else
            _LightbulbAttachPoint.Deactivate();
    }

    public void OnHandGrabDoor(VXInteractiveObjectBase door, VXInteractorBase hand) =>
        _LightbulbAttachPoint.SetAttachedObjectsSelectable(false);

    protected override void OnEnable()
    {
        Hear(_Door.OnSettle, OnDoorSettle);
        Hear(_Door.OnMove, OnDoorMove);
        Hear(_Door.OnSelectByInteractor, OnHandGrabDoor);
    }
}
