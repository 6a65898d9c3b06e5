/// <summary>Sets down whatever is taken, and takes it up again.</summary>
internal sealed class Arranger(Walkthrough walk, Visit visit) : PersistentPlayer(walk, visit)
{
    protected override void OnTaken(DesktopAction hand)
    {
        if (HeldItem(hand) is not { } item)
            return;

        PutBeside(hand);
        Picture($"{item.Object.Name}-down");
        PickUp(item, hand);
    }
}
