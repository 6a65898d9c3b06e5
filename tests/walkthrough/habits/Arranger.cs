/// <summary>Sets down whatever is taken, and takes it up again.</summary>
internal sealed class Arranger(Walkthrough walk, Visit visit) : PersistentPlayer(walk, visit)
{
    protected override void OnTaken(DesktopAction hand)
    {
        if (HeldBy(hand) is not { } thing)
            return;

        PutBeside(hand);
        Pick(thing, hand);
    }
}
