public sealed class BoatTests
{
    [Fact]
    public void Bait_brings_the_boat_to_the_pier_and_to_the_chimney()
    {
        using var game = Walkthrough.StartIn<Dozewell>("Swamp_Landing");
        game.Visit.TuneTelevision(2);
        game.CallBoat();
        game.TakeMinnow();
        game.ParkBoat();
    }
}
