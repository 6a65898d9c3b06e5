/// <summary>Plays the living room's steps with mouse and keys. What comes from other floors is put into the player's reach.</summary>
public sealed class LivingRoomTests
{
    [Fact]
    public void The_antenna_brings_three_shows()
    {
        using var walk = Walkthrough.StartIn<Dozewell>();
        walk.MeetOtto();

        var antenna = ItemManager.GetItem(DozewellItems.Antenna)!;
        antenna.AttachableItem!.ForceDetach();
        antenna.InteractiveObject.SetCanBeSelected(true);
        antenna.Transform.Position = Visit.FindObject("LivingRoom_Set").Transform.Position + new Vector3(0.1f, 0.6f, -0.7f);
        walk.Visit.Wait(1);
        walk.Player.Take("rabbit_ears");
        walk.Player.Pocket();
        walk.TuneIn();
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
}
