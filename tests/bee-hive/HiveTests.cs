/// <summary>The hive's steps, played with mouse and keys. What other floors give is put into the player's hand or set by code.</summary>
public sealed class HiveTests
{
    [Fact]
    public void The_keeper_lifts_the_lid_and_harvests_the_comb() => Play(static game =>
    {
        game.Visit.TuneTelevision(1);
        game.MeetKeeper();
        Give(game, DozewellItems.SmallBattery);
        game.FillComb();
        game.SeeSmoke();
        game.TakeLunch();
    });

    [Fact]
    public void The_big_battery_tosses_the_bee_into_the_smoker() => Play(static game =>
    {
        game.Visit.TuneTelevision(1);
        game.MeetKeeper();
        Give(game, DozewellItems.BigBattery);
        game.ClogSmoker();
        KnightBeeCharacter.OnAttack.Run();
        game.Visit.Wait(3);
        game.Picture("Attacked");
        game.Visit.Until(() => !game.Visit.Find<BeeKeeperCharacter>().IsVisible, seconds: 8);
        game.Visit.Wait(1);
        game.GoTo("Hive_Hall");
        game.GoTo("Hive_Throne");
        game.EndStep();
    });

    /// <summary>Puts a full battery into the player's pocket, and has it taken from there.</summary>
    static void Give(Walkthrough game, ItemData kind)
    {
        var battery = ItemManager.GetItem(kind) ?? (kind == DozewellItems.BigBattery ? StationItems.PlaceBigBattery(null) : StationItems.PlaceSmallBattery(null));
        game.Visit.Wait(0.2f);
        battery.Object.Get<Battery>()!.SetState(Battery.State.Full);
        battery.AttachableItem!.ForceDetach(useAttachTimeout: false);
        game.Visit.Find<InventoryFannyPack>().AddItem(battery.AttachableItem);
        game.Visit.Wait(1);
        game.Player.TakeFromPocket(kind.Name);
    }

    static void Play(Action<Walkthrough> steps, string place = "Hive_Panel")
    {
        using var game = Walkthrough.StartIn<Dozewell>(place);
        steps(game);
    }
}
