// The swamp's gator with the queen's shoe, and the hens by the landing.
internal sealed partial class Walkthrough
{
    /// <summary>
    /// From the pier, looks at the shoe on the water. The gator takes it down to the sofa, and says what would part them.
    /// </summary>
    internal void SeeShoeSnatched()
    {
        GoTo("Swamp_Pier");
        Picture("Shoe");
        Player.LookAt("queen_shoe");
        Visit.UntilSaid("Gator_Stolen_Line");
        for (var i = 0; i < 4; i++)
        {
            Player.LookAt(Visit.Find<GatorCharacter>().BodyRefs._Head!.Position);
            Picture("Dive");
        }

        EndStep();
    }

    /// <summary>Pats the hen under the sign, and takes the small battery that it lays.</summary>
    internal void SlapHen()
    {
        GoTo("Swamp_Coop");
        Picture("Hens");
        Player.Click("BatteryHen");
        Visit.Wait(0.7f);
        Picture("Feathers");
        Visit.Wait(0.5f);
        Picture("Egg");
        Visit.Wait(2);
        Player.Take("small_battery");
        EndStep();
    }

    /// <summary>At low tide, with the boat over the chimney: goes down to where it lies on the gator, and takes the shoe.</summary>
    internal void TakeShoe()
    {
        Picture("LowTide");
        GoTo("Swamp_Bed");
        Visit.UntilSaid("Gator_Pinned_Line");
        Picture("Pinned");
        Player.Take("queen_shoe");
        EndStep();
    }

    /// <summary>
    /// At high tide, from the pier: throws the shoe back to the sulking gator, and takes the creature that comes back for it.
    /// </summary>
    internal void FindLoafer()
    {
        GoTo("Swamp_Pier");
        Visit.UntilSaid("Gator_Sulking_Line");
        Player.LookAt(Visit.Find<GatorCharacter>().BodyRefs._Head!.Position);
        Picture("Sulking");
        Player.Click(DesktopAction.Throw);
        Visit.UntilSaid("Gator_ShoeBack_Line", seconds: 12);
        Picture("Thrown");
        Visit.Wait(1);
        TakeGift(Creatures.Loafer);
        EndStep();
    }

    /// <summary>
    /// At night, at the pier, with a chip in the right hand: feeds the gator, and takes the creature that its tail flicks over.
    /// </summary>
    internal void FindSoggy()
    {
        Player.LookAt(Creatures.Soggy.Name);
        Picture("Soggy");
        Player.ThrowAt(Visit.Find<SwampWater>().Transform.Parent!.PointToWorld(new Vector3(-1.6f, -0.35f, 8.4f)));
        Visit.UntilSaid("Gator_Chip_Line", seconds: 8);
        Picture("Flicked");
        Visit.Wait(1);
        TakeGift(Creatures.Soggy);
        EndStep();
    }

    /// <summary>At night: pats the second hen, and takes the egg that it lays.</summary>
    internal void GetEgg()
    {
        Picture("HensAtNight");
        Player.Click("FreeHen");
        Visit.Wait(3);
        Player.Take("hen_egg");
        EndStep();
    }
}
