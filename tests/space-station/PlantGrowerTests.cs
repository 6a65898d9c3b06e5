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
        for (var i = 0; i < 5; i++)
        {
            seed.ForceAttach(grower._SeedAttachPoint, forceDetachFirst: true);
            grower._Button.ForceActivate();
            walk.Visit.Wait(4);
            var flower = grower._SeedAttachPoint.AttachedItem;
            Assert.Equal((i, DozewellItems.Sunflower), (i, flower?.Item.Data));
            flower!.ForceDetach();
            if (planter.AttachedItem is null)
                flower.ForceAttach(planter);
        }

        Assert.Equal(DozewellItems.SeedBag, seed.PointData());
        Assert.Empty(walk.Visit.Errors);
    }
}
