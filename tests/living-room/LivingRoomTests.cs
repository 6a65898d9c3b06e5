/// <summary>Plays the living room's steps with mouse and keys. What comes from other floors is put into the player's reach.</summary>
public sealed class LivingRoomTests
{
    [Fact]
    public void The_antenna_brings_three_shows()
    {
        using var walk = Walkthrough.StartIn<Dozewell>();
        walk.MeetOtto();
        PocketAntenna(walk);
        walk.TuneIn();
        walk.KnockRerunLoose();
    }

    [Fact]
    public void The_boy_knows_the_ears_that_the_player_brings()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("LivingRoom_Set");
        PocketAntenna(walk);
        walk.Player.TeleportTo("LivingRoom_Rug");
        walk.Visit.UntilSaid("Otto_Snow_Line");
        Assert.False(Visit.IsSaid("Otto_Met_Line"));
    }

    [Fact]
    public void The_creature_lets_go_of_a_cold_set()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("LivingRoom_Rug");
        walk.KnockRerunLoose();
    }

    [Fact]
    public void The_tree_drops_a_pepper_when_the_globe_is_shaken()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("LivingRoom_Rug");
        walk.ShakePepper();
    }

    /// <summary>Puts the antenna, which is in space, in front of the television, for the player to take.</summary>
    static void PocketAntenna(Walkthrough walk)
    {
        var antenna = ItemManager.GetItem(DozewellItems.Antenna)!;
        antenna.AttachableItem!.ForceDetach();
        antenna.InteractiveObject.SetCanBeSelected(true);
        antenna.Transform.Position = Visit.FindObject("LivingRoom_Set").Transform.Position + new Vector3(0.1f, 0.6f, -0.7f);
        walk.Visit.Wait(1);
        walk.Player.Take("rabbit_ears");
        walk.Player.Pocket();
    }
}
