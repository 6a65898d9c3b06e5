/// <summary>Puts whatever is taken into the pack, if it fits, and takes it out again before going on.</summary>
internal sealed class Packer(Walkthrough walk, Visit visit) : PersistentPlayer(walk, visit)
{
    protected override void OnTaken(DesktopAction hand)
    {
        if (HeldBy(hand) is not { } thing || !FitsIntoPack(thing))
            return;

        TogglePack();
        Put(hand);
        Pick(thing, hand);
        TogglePack();
    }

    static bool FitsIntoPack(string thing) =>
        Scenes
            .FindAll<InventorySlot>(includeInactive: true)
            .Exists(slot => !slot.ContainsItem && ((ISeat)slot.AttachPoint).Fits(Visit.FindObject(thing)));
}
