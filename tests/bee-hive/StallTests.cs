using Vorlix.Locomotion;

/// <summary>The merchant's stall, played with mouse and keys. What other floors give is laid on his counter.</summary>
public sealed class StallTests
{
    [Fact]
    public void A_seed_buys_the_stinger_and_comes_back_as_change()
    {
        using var game = Walkthrough.StartIn<Dozewell>("Hive_Stall");
        Lay(game, DozewellItems.Seed);
        game.Player.Take("sunflower_seed");
        game.BuyStinger();
        Assert.False(VXTeleportManager.GetLocked());
    }

    internal static void Lay(Walkthrough game, ItemData kind, Vector3? at = null)
    {
        var item = ItemManager.GetItem(kind)!;
        item.AttachableItem?.ForceDetach();
        item.Object.ActiveSelf = true;
        item.InteractiveObject.SetKinematic(false, applyChachedVelocities: false);
        item.InteractiveObject.SetCanBeSelected(true);
        item.InteractiveObject.MoveWithinReach(Visit.FindObject("Hive").Transform.PointToWorld(at ?? new Vector3(3.2f, 1.02f, 4.25f)));
        game.Visit.Wait(0.6f);
    }
}
