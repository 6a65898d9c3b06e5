/// <summary>The reactor's battery slot. It tells whether a full battery is locked in, and its clamps open for a hand.</summary>
internal sealed class SpaceStationBatteryCompartment : Component
{
    [SoundName]
    const string LOCK_SOUND = "Reactor_Battery_Lock",
        UNLOCK_SOUND = "Reactor_Battery_Unlock";

    /// <summary>Forward is locked.</summary>
    internal required TriggeredObjectBase _ClampsTriggeredObject;

    internal required ItemAttachPoint _BatteryAttachPoint;
    internal required ItemData _BatteryItemData;
    internal readonly Delegates _Delegates = new();

    BatteryHover Hover => field ??= new(OnBatteryHoverEnter, OnBatteryHoverExit);

    protected override void OnEnable()
    {
        Hear(_BatteryAttachPoint.OnItemAttached, OnItemAttached);
        Hear(_BatteryAttachPoint.OnItemDetached, OnItemDetached);
        Hear(LevelRestorer.Restored, ReportBattery);
    }

    protected override void OnDisable()
    {
        Hover.Watch(null);
    }

    void OnItemAttached(AttachableItem item)
    {
        if (item.Item.Data != _BatteryItemData)
            return;

        Hover.Watch(item.Object.Get<Battery>());
        ReportBattery();
        _ClampsTriggeredObject.PlayForward();
        VXAudioManager.PlaySound3DAtTransform(LOCK_SOUND, _BatteryAttachPoint.Transform);
    }

    void OnItemDetached(AttachableItem item)
    {
        if (item.Item.Data != _BatteryItemData)
            return;

        Hover.Watch(null);
        _Delegates.OnBatteryAttachedAndAtFullCharge?.Invoke(false);
        _ClampsTriggeredObject.PlayReverse();
        VXAudioManager.PlaySound3DAtTransform(UNLOCK_SOUND, _BatteryAttachPoint.Transform);
    }

    /// <summary>Called again once the level is restored: a saved battery is in its slot before it knows its charge.</summary>
    void ReportBattery()
    {
        if (Hover.Battery is { } battery)
            _Delegates.OnBatteryAttachedAndAtFullCharge?.Invoke(battery.IsInState(Battery.State.Full));
    }

    void OnBatteryHoverEnter(VXInteractiveObjectBase battery, VXInteractorBase hand) => _ClampsTriggeredObject.PlayReverse();

    void OnBatteryHoverExit(VXInteractiveObjectBase battery, VXInteractorBase hand) => _ClampsTriggeredObject.PlayForward();

    internal sealed class Delegates
    {
        /// <summary>True for a full battery; false for another, and when it is taken out.</summary>
        public BoolEventData? OnBatteryAttachedAndAtFullCharge;
    }
}
