public sealed class DozewellCabinTests
{
    [Fact]
    public void Beside_the_buttons_the_portrait_of_the_one_Otto_who_exists_is_lit()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("LivingRoom_Set");
        foreach (var (channel, lit) in ((int, string[])[])[(2, ["portrait_fisherman"]), (1, ["portrait_keeper"]), (3, ["portrait_astronaut"]), (0, [])])
        {
            walk.Visit.TuneTelevision(channel);
            walk.Visit.Wait(1);
            Assert.Equal(lit, ((string[])["portrait_fisherman", "portrait_keeper", "portrait_astronaut"]).Where(name => walk.Visit.Find<InstancedColorTriggeredObject>(name).CurrentStateIndex == 1));
        }
    }
}
