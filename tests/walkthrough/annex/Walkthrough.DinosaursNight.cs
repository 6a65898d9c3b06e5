// The museum's dinosaur wing in overtime.
internal sealed partial class Walkthrough
{
    /// <summary>Ends with the ring in hand.</summary>
    internal void TakeCodeRing()
    {
        GoTo(SKELETON);
        Player.Push("walk_button");
        Visit.Wait(5);
        Player.Take("code_ring");
        EndStep();
    }

    /// <summary>Reads the dial's secret off the ring around it.</summary>
    internal void FindGem()
    {
        GoTo(CASE);
        Player.PutOn("SecurityDial_blue");
        Picture("RingSeated");
        TuneDial("blue");
        Player.Take(Creatures.Gem.Name);
        EndStep();
    }

    /// <summary>The player carries the egg.</summary>
    internal void FindKite()
    {
        GoTo(CAVEMAN);
        Player.PutOn(AnnexItems.CatapultCup.Name);
        GoTo(SKELETON);
        TurnSky();
        GoTo(CAVEMAN);
        Player.Push("lunch_button");
        Player.LookAt("claws");
        Picture("Fired");
        Visit.Wait(2.5f);
        Picture("Caught");
        GoTo(SKELETON);
        Player.Take(Creatures.Kite.Name);
        EndStep();
    }
}
