/// <summary>
/// Runs the plant grower in the lab and checks that neither its flowers nor its only seed can be
/// lost. Seeds are put into the grower by force and its button is set off directly, so no player's
/// aim is involved. After a wait, the tests look at what hangs at the seed's attach point, or
/// reload the scene and look for the seed. The reloads come at different moments of the growing, or
/// after the seed was switched off.
/// </summary>
public sealed class PlantGrowerTests
{
    /// <summary>There are three flowers. Further ones take back the first, wherever that is kept.</summary>
    [Fact]
    public void The_grower_never_runs_out_of_flowers()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("SpaceStation_Lab", level: static () => Levels.DozewellOvertime);
        walk.Visit.Wait(2);
        var (grower, seed) = (walk.Visit.Find<PlantGrower>(), walk.Visit.Find<SunflowerSeed>().AttachableItem);
        var planter = AttachPointManager.GetAttachPoint(DozewellItems.Planter)!;
        // Five rounds for three flowers, so the last two have to take one back. The first flower
        // goes to the planter and stays there, while later ones are left loose, so a flower in use
        // is among those that can be taken.
        for (var i = 0; i < 5; i++)
        {
            seed.ForceAttach(grower._SeedAttachPoint, forceDetachFirst: true);
            grower._Button.ForceActivate();
            walk.Visit.Wait(4);
            var flower = grower._SeedAttachPoint.AttachedItem;
            // The round is part of both tuples, so that a failure tells which one it was.
            Assert.Equal((i, DozewellItems.Sunflower), (i, flower?.Item.Data));
            flower!.ForceDetach();
            if (planter.AttachedItem is null)
                flower.ForceAttach(planter);
        }

        Assert.Equal(DozewellItems.SeedBag, seed.PointData());
        Assert.Empty(walk.Visit.Errors);
    }

    /// <summary>While the laser is on, the seed is away for a second.</summary>
    [Theory]
    [InlineData(0.5f)]
    [InlineData(1.5f)]
    [InlineData(2.5f)]
    public void The_only_seed_survives_a_quit_at_any_moment(float seconds)
    {
        using var visit = Visit.To<Dozewell>("SpaceStation_Lab", level: static () => Levels.DozewellOvertime);
        var (grower, seed) = (visit.Find<PlantGrower>(), visit.Find<SunflowerSeed>().AttachableItem);
        seed.ForceAttach(grower._SeedAttachPoint, forceDetachFirst: true);
        visit.Wait(0.5f);
        // Stored while the seed still lies in the grower and before the laser starts. The three
        // durations then cut the growing short at different points, and after the reload the seed
        // has to be active in each case.
        SessionManager.StoreObjects();
        grower._Button.ForceActivate();
        visit.Wait(seconds);
        visit.Reload("SpaceStation_Lab");
        Assert.True(visit.Find<SunflowerSeed>().Object.ActiveSelf);
    }

    [Fact]
    public void A_seed_that_was_saved_away_comes_back_to_its_bag()
    {
        using var visit = Visit.To<Dozewell>("SpaceStation_Lab", level: static () => Levels.DozewellOvertime);
        // Switched off by hand, to have the state of a seed that was saved while it was away. The
        // reload has to put it back at the bag and not just make it visible where it was.
        visit.Find<SunflowerSeed>().Object.ActiveSelf = false;
        visit.Reload("SpaceStation_Lab");
        Assert.Equal(DozewellItems.SeedBag, visit.Find<SunflowerSeed>().AttachableItem.PointData());
    }
}
