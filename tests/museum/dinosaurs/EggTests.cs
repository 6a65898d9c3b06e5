public sealed class EggTests
{
    [Fact]
    public void An_egg_that_misses_the_claws_is_soon_back_in_the_catapult()
    {
        using var visit = Visit.To<Annex>("Museum_Caveman", level: static () => Levels.AnnexOvertime);
        var cup = AttachPointManager.GetAttachPoint(AnnexItems.CatapultCup)!;
        var egg = ItemManager.GetItem(AnnexItems.Egg)!.AttachableItem!;
        egg.ForceAttach(cup, forceDetachFirst: true);
        visit.Wait(0.5f);

        NamedAssets.Channel("Dinosaurs_LunchPushed").Invoke();

        visit.Until(() => !egg.IsAttached, seconds: 3, "the egg flies");
        visit.Until(() => cup.AttachedItem == egg, seconds: 5, "the egg is back");
        Assert.Equal(ZedAveveBase.State.Hidden, Duvuvs.Kite.SavedState);
    }
}
