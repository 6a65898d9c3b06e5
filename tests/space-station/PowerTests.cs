using Vorlix;

/// <summary>The station's power, played from the charger to the tuned reactor. What comes from other floors is placed by the tests.</summary>
public sealed class PowerTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("Havrel").FullName;
    Walkthrough? _walk;

    static SpaceStationPowerController Grid => Scenes.FindFirst<SpaceStationPowerController>()!;

    static BatteryCharger Charger => Scenes.FindFirst<BatteryCharger>()!;

    static ReactorRoomAccessPanel Keypad => Scenes.FindFirst<ReactorRoomAccessPanel>()!;

    DeskPlayer Player => _walk!.Player;

    Visit Visit => _walk!.Visit;

    public void Dispose()
    {
        _walk?.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    [Theory]
    [InlineData("10:15:00")]
    [InlineData("18:40:21")]
    public void A_player_charges_both_batteries_and_starts_and_tunes_the_reactor(string begun)
    {
        StartGame("SpaceStation_Control", begun);
        PowerChannels.SunlightReceived.Invoke(true);
        DozewellChannels.CageOpen.Invoke();
        Visit.Wait(1);

        var small = GiveItem(StationItems.PlaceSmallBattery);
        _walk!.ChargeSmallBattery(Shown(Battery.State.Partial));
        Assert.Equal(Battery.State.Full, small.Object.Get<Battery>()!.CurrentState);
        Player.Pocket();

        var big = GiveItem(StationItems.PlaceBigBattery);
        _walk.ChargeBigBattery(Shown(Battery.State.Full));
        Assert.Equal(Battery.State.Full, big.Object.Get<Battery>()!.CurrentState);
        Assert.Equal(1, Grid.CurrentStateIndex);

        foreach (var place in (string[])["Entry", "Lab", "Keypad"])
            Player.TeleportTo($"SpaceStation_{place}");

        _walk.EnterReactorRoom(Keypad.Sequence);
        _walk.StartReactor();
        Assert.Equal(2, Grid.CurrentStateIndex);

        GiveItem(StationItems.PlaceBulb);
        _walk.TuneReactor();
        Visit.Until(() => Scenes.FindAll<ToggleTriggeredObject>().Exists(flag => flag.Object.Name == $"{DozewellChannels.Tuned.Name}_Flag" && flag.CurrentStateIndex == 1), seconds: 1, "the reactor is tuned");
    }

    /// <summary>The plungers that the lamps in the lift's hatch show.</summary>
    static IEnumerable<int> Shown(Battery.State state)
    {
        var shown = Charger.GetRecipeForChargeState(state)!.FullSequence;
        return Enumerable.Range(0, shown.Length).Where(index => shown[index]);
    }

    /// <summary>Puts an item within the player's reach, and has them take it.</summary>
    Item GiveItem(Func<Transform?, Item> place)
    {
        var spot = new SceneObject("Given");
        spot.Transform.Position = VXCameraRig.instance.GetCenter().PointToWorld(new Vector3(0.25f, -0.25f, 0.6f));
        var item = place(spot.Transform);
        item.ToggleKinematic(true);
        Visit.Wait(0.2f);
        Player.Take(item.Object.Name);
        return item;
    }

    void StartGame(string place, string begun = "10:15:00", LevelData? level = null)
    {
        File.WriteAllText(Path.Combine(_folder, "SaveData_Slot0.json"), RecordJson.Write(new SaveSlotData { slotInUse = true, startDate = "Monday", startTime = begun }));
        LoadGame(place, level);
    }

    void LoadGame(string place, LevelData? level = null)
    {
        _walk?.Dispose();
        _walk = Walkthrough.StartIn<Menu>(dataFolder: _folder);
        SessionManager.instance!.InitializeFromSlot(0);
        LevelManager.instance!.LoadLevel(level ?? Levels.Dozewell, NamedAssets.Asset<Vorlix.Locomotion.VXTeleportPointData>(place));
        _walk.UntilIn(level ?? Levels.Dozewell);
        Visit.Wait(1);
    }
}
