/// <summary>
/// Tells a device when a hand comes near the battery in its slot and when the last one leaves, so that clamps can make way.
/// </summary>
internal sealed class BatteryHover(
    Action<VXInteractiveObjectBase, VXInteractorBase> onEnter,
    Action<VXInteractiveObjectBase, VXInteractorBase> onExit
)
{
    /// <summary>The battery that is being watched.</summary>
    public Battery? Battery { get; private set; }

    /// <param name="battery">Takes the place of the last one. Null ends the watch.</param>
    public void Watch(Battery? battery)
    {
        if (battery == Battery)
            return;

        Battery?.Item.InteractiveObject.OnHoverEnterByInteractor.RemoveCallback(onEnter);
        Battery?.Item.InteractiveObject.OnHoverExitByInteractor.RemoveCallback(OnHoverExit);
        Battery = battery;
        battery?.Item.InteractiveObject.OnHoverEnterByInteractor.AddCallback(onEnter);
        battery?.Item.InteractiveObject.OnHoverExitByInteractor.AddCallback(OnHoverExit);
    }

    void OnHoverExit(VXInteractiveObjectBase battery, VXInteractorBase hand)
    {
        if (!battery.IsHoveredByHand)
            onExit(battery, hand);
    }
}
