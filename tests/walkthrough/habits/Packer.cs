/// <summary>Puts whatever is taken into the pack, if it fits, and takes it out again before going on.</summary>
internal sealed class Packer(Walkthrough walk, Visit visit) : PersistentPlayer(walk, visit)
{
    protected override void OnTaken(DesktopAction hand)
    {
        if (HeldItem(hand) is not { } item || !FitsIntoPack(item.Object))
            return;

        TogglePack();
        Put(hand);
        Picture($"{item.Object.Name}-packed");
        Pick(item.Object, hand);
        TogglePack();
    }

    static bool FitsIntoPack(SceneObject thing) =>
        Scenes.FindAll<InventorySlot>(includeInactive: true).Exists(slot => !slot.ContainsItem && ((ISeat)slot.AttachPoint).Fits(thing));
}
