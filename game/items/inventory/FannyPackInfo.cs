/// <summary>Describes the fanny pack to the desk controls, while the player wears it.</summary>
internal sealed class FannyPackInfo(InventoryFannyPack pack) : Component, IPack
{
    public SceneObject Band => pack.PantsWaist.GrabPoint.ControlPoint.Object;

    public Vector3 BandMiddle => pack.PantsWaist.GrabLocationPostion;

    /// <summary>
    /// Filled once at construction, so the pack's slots must be assigned by then.
    /// </summary>
    public IReadOnlyList<IWell> Wells { get; } = [.. pack.Slots.Select(static slot => slot.AttachPoint)];

    public Vector3 GetSideGrip(float side) => pack.PantsWaist.GetSideGrip(side);

    /// <summary>
    /// With no hand on the band the left side is null, which equals neither true nor false, so both
    /// hands get false.
    /// </summary>
    public bool IsHeldBy(bool isRight) => pack.PantsWaist.GrabbingHand?.IsRight == isRight;

    public void Hook(bool isRight)
    {
        var controller = isRight ? VXInput.Controller.RHandController : VXInput.Controller.LHandController;
        if (HandWatcher.FindHand(controller) is HavrelHand hand)
            pack.PantsWaist.HandGrabbed(hand);
    }

    public void Unhook()
    {
        // A band that is held without being hooked stays in its hand.
        if (pack.PantsWaist is { IsHooked: true, GrabbingHand: { } hand })
            pack.PantsWaist.HandReleased(hand);
    }

    protected override void OnEnable() => WornPack.Current = this;

    protected override void OnDisable()
    {
        // If another instance has been enabled since, Current is that one and must stay.
        if (WornPack.Current == this)
            WornPack.Current = null;
    }
}
