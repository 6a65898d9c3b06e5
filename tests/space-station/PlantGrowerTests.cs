public sealed class PlantGrowerTests
{
    /// <summary>There are three flowers. Further ones take back the first, wherever that is kept.</summary>
    [Fact]
    public void The_grower_never_runs_out_of_flowers()
    {
        using var night = Walkthrough.StartIn<Dozewell>("SpaceStation_Lab", level: static () => Levels.DozewellOvertime);
        night.Visit.Wait(2);
        var (grower, seed) = (night.Visit.Find<PlantGrower>(), night.Visit.Find<SunflowerSeed>().AttachableItem);
        var planter = AttachPointManager.GetAttachPoint(DozewellItems.Planter)!;
        for (var i = 0; i < 5; i++)
        {
            seed.ForceAttach(grower._SeedAttachPoint, forceDetachFirst: true);
            grower._Button.ForceActivate();
            night.Visit.Wait(4);
            var flower = grower._SeedAttachPoint.AttachedItem;
            Assert.Equal((i, DozewellItems.Sunflower), (i, flower?.Item.Data));
            flower!.ForceDetach();
            if (planter.AttachedItem is null)
                flower.ForceAttach(planter);
        }

        Assert.Equal(DozewellItems.SeedBag, (seed.AttachPoint as ItemAttachPoint)?.Data);
        Assert.Empty(night.Visit.Errors);
    }
}
