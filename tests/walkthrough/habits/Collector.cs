/// <summary>Has the pack full of toys, and lays one down when something else has to go in.</summary>
internal sealed class Collector(Walkthrough walk, Visit visit) : PersistentPlayer(walk, visit)
{
    /// <summary>
    /// Keeps FindDistraction from filling the slot that Pocket has just emptied, should a tick come
    /// before the new thing is in.
    /// </summary>
    bool _isMakingRoom;

    static InventoryFannyPack? Pack => global::Player.instance?._FannyPack is { Object.ActiveInHierarchy: true } pack ? pack : null;

    static SceneObject? PackedToy =>
        Pack?.Slots.Select(static slot => slot.Item?.Object).FirstOrDefault(static thing => thing?.Name == Toys.NAME);

    public override Func<bool>? FindDistraction()
    {
        if (!_isMakingRoom && !Inspection.IsPackOpen && Pack is { } pack)
        {
            foreach (var slot in pack.Slots)
            {
                if (!slot.ContainsItem)
                    slot.AddItem(Toys.Place().AttachableItem!);
            }
        }

        // The toys are placed within this call, so there is nothing to interrupt the step for.
        return null;
    }

    public override void Pocket()
    {
        _isMakingRoom = true;
        // The left hand has to be empty to take the toy out, since the other one keeps what is to
        // go in.
        if (HeldBy() is not null && HeldBy(DesktopAction.LeftHand) is null && PackedToy is { } toy)
        {
            TogglePack();
            Pick(toy, DesktopAction.LeftHand);
            TogglePack();
            PutBeside(DesktopAction.LeftHand);
        }

        base.Pocket();
        // From the next call of FindDistraction on, slots still empty get toys again.
        _isMakingRoom = false;
    }
}
