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
}
