using Vorlix.InteractionSystem;

/// <summary>A lamp with a little door before its socket. The bulb can be taken out only while the door rests open.</summary>
internal sealed class LampPost : Component
{
    const int OPEN = 1;

    internal required AnchoredInteractiveObject _Door;
    internal required ItemAttachPoint _LightbulbAttachPoint;

    /// <summary>How a bulb fits the lamp, for whoever places one. It needs a <see cref="LightbulbAttachReaction"/>.</summary>
    public static AttachSettings SettingsForBulb => new() { _AttachPoint = DozewellItems.Lamp, _overrideReactionRoutine = true, _ReactionRoutineOverride = nameof(LampPost) };

    public void OnDoorSettle(int settleIndex) => _LightbulbAttachPoint.SetAttachedObjectsSelectable(settleIndex == OPEN);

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
