/// <summary>
/// Drives the pepper tree and checks which peppers fall, how they lie and how they come back. The
/// peppers are brought down either by DropPepper directly or by ShakeGlobe, which sends a shake
/// along x again and again while the game runs. GlobeReleased ends a shake and lets the tree return
/// to its place. Each test opens its own walkthrough at the sideboard, so a pepper eaten or packed
/// in one does not count in another.
/// </summary>
public sealed class PepperTests
{
    const string FIRST = "pepper 1";

    [Fact]
    public void Only_the_third_hand_on_a_frozen_pepper_is_told_to_shake_the_snow()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("LivingRoom_Sideboard");
        // One expected line per click: the first two get the same answer and the third gets the
        // advice.
        foreach (var term in (string[])["Otto_Frozen_Line", "Otto_Frozen_Line", "Otto_FrozenAdvice_Line"])
        {
            walk.Player.Click(Visit.FindObject("pepper 4").Transform.Position - 0.03f * Vector3.UnitY);
            walk.Visit.UntilSaid(term);
            // Until the boy would repeat himself.
            walk.Visit.Wait(10);
        }
    }

    [Fact]
    public void No_dropped_pepper_stands_on_its_tip()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("LivingRoom_Sideboard");
        var tree = walk.Visit.Find<PepperTree>();
        // The peppers are collected before the first drop, because a dropped one is no longer
        // among the tree's children.
        Item[] peppers = [.. tree.Object.GetAllInChildren<Item>()];
        foreach (var _ in peppers)
        {
            tree.DropPepper();
            walk.Visit.Wait(1.2f);
        }

        walk.Visit.Wait(1.5f);
        walk.Picture("dropped");
        // Up.Y is 1 or -1 for a pepper standing upright or on its head and 0 for one lying flat. A
        // limit of 0.8 demands a lean of at least about 37 degrees.
        Assert.All(peppers, static pepper => Assert.InRange(MathF.Abs(pepper.Transform.Up.Y), 0, 0.8f));
    }

    [Fact]
    public void Only_hard_shaking_drops_peppers_and_an_eaten_one_grows_again()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("LivingRoom_Sideboard");
        var tree = walk.Visit.Find<PepperTree>();
        var (start, dropped) = (tree.Transform.Position, 0);
        tree.OnPepperDropped.AddCallback(_ => dropped++);

        Shake(15, seconds: 1);
        // Half the strength must neither drop a pepper nor leave the tree displaced.
        Assert.Equal((start, 0), (tree.Transform.Position, dropped));

        Shake(30, seconds: 2.5f);
        Assert.Equal(3, dropped);
        // The snow on a pepper falls with it, and does not stay in the air.
        Assert.Equal((false, true), (Visit.FindObject("frost_1").ActiveSelf, Visit.FindObject("frost_5").ActiveSelf));
        Assert.Equal(0.12f, tree.Transform.Position.X - start.X, 0.01f);

        // The tree stays pushed aside along x until the release, which brings it back to exactly
        // where it stood.
        LivingRoomChannels.GlobeReleased.Invoke();
        walk.Visit.Wait(0.5f);
        Assert.Equal(start, tree.Transform.Position);

        walk.Player.Take(FIRST);
        walk.Player.Use();
        var pepper = Visit.FindObject("pepper_tree").GetAllInChildren<Item>(includeInactive: true);
        // Of five peppers three have dropped, which leaves two. Inactive ones are counted, so the
        // eaten one is not yet waiting hidden in the tree.
        Assert.Equal(2, pepper.Count);
        walk.Visit.Wait(6);
        var grown = walk.Visit.Find<Item>(FIRST);
        // A regrown pepper hangs on the tree again and cannot be picked until it is dropped.
        Assert.True(grown.Object.ActiveInHierarchy && grown.Transform.Parent == tree.Transform && !grown.InteractiveObject.CanBeSelected());
        Assert.True(Visit.FindObject("frost_1").ActiveSelf);

        void Shake(float strength, float seconds) => ShakeGlobe(walk, strength, seconds);
    }

    [Fact]
    public void A_packed_pepper_is_still_in_the_pack_after_a_load_and_the_tree_drops_others()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("LivingRoom_Sideboard");
        ShakeGlobe(walk, strength: 30, seconds: 1.5f);
        LivingRoomChannels.GlobeReleased.Invoke();
        walk.Visit.Wait(1);
        walk.Player.Take("pepper 2");
        walk.Player.Use();
        walk.Player.Take(FIRST);
        walk.Player.Pocket();
        walk.Visit.Reload("LivingRoom_Sideboard");

        Assert.True(Walkthrough.IsInPack(FIRST));
        // After the load five less the packed one hang there, so pepper 2, eaten before, is back.
        Assert.Equal(4, Visit.FindObject("pepper_tree").GetAllInChildren<Item>().Count);
        ShakeGlobe(walk, strength: 30, seconds: 0.5f);
        LivingRoomChannels.GlobeReleased.Invoke();
        // It may have rolled behind the pot, and then comes back.
        walk.Visit.Wait(4);
        walk.Player.Take("pepper 2");
        walk.Player.Pocket();
        walk.Player.TakeFromPocket(FIRST);
        Assert.Equal(FIRST, DeskPlayer.HeldBy());
    }

    static void ShakeGlobe(Walkthrough walk, float strength, float seconds)
    {
        for (var time = 0f; time < seconds; time += Time.Delta)
        {
            LivingRoomChannels.GlobeShaken.Invoke(new Vector3(strength, 0, 0));
            // The wait lets the game run between two shakes.
            walk.Visit.Wait(0.01f);
        }
    }
}
