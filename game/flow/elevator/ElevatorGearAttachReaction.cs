/// <summary>
/// Attach reaction of the loose elevator gear: in its slot, the item is swapped for the anchored gear that can be cranked.
/// </summary>
internal sealed class ElevatorGearAttachReaction : AttachReactionBase
{
    internal required AnchoredObjectData _AnchoredElevatorGearData;

    AnchoredInteractiveObject? _AnchoredElevatorGear;

    protected override void OnCreate()
    {
        base.OnCreate();
        _AnchoredElevatorGear = AnchoredObjectManager.GetAnchoredObject(_AnchoredElevatorGearData);
    }

    protected override IEnumerator GetReactionRoutine(AttachSettings settings) =>
        settings.ReactionRoutine switch
        {
            nameof(CabinLock) => CabinLock(),
            nameof(ElevatorGearSlot) => ElevatorGearSlot(),
            _ => base.GetReactionRoutine(settings),
        };

    static IEnumerator CabinLock()
    {
        yield return null;
    }

    IEnumerator ElevatorGearSlot()
    {
        _AnchoredElevatorGear?.Object.ActiveSelf = true;
        Object.ActiveSelf = false;
        yield return null;
    }
}
