public sealed class AstronautTests
{
    [Fact]
    public void Pictures()
    {
        using var game = Walkthrough.StartIn<Dozewell>("SpaceStation_Entry");
        game.Visit.TuneTelevision(3);
        game.Visit.Find<SpaceStationPowerController>().SetState(1);
        game.Visit.Wait(4);
        game.Picture("entry");
        game.HoldHands();
        game.Visit.Wait(13);
        game.Picture("control");
        game.Visit.TeleportTo("SpaceStation_Lab");
        game.Visit.Wait(4);
        game.Picture("lab");
        Assert.Empty(game.Visit.Errors);
    }

    [Fact]
    public void Entry()
    {
        using var game = Walkthrough.StartIn<Dozewell>("SpaceStation_Tractor");
        game.Visit.TuneTelevision(3);
        game.Visit.Find<SpaceStationPowerController>().SetState(2);
        DozewellChannels.Tuned.Invoke();
        game.Visit.Wait(1);
        game.Player.LookAt("airlock_slider");
        game.Picture("console");
        game.Visit.Find<AirlockDoor>().Open();
        game.TakeCube();
    }
}
