/// <summary>The storm adds the giant, the papers and the running television to a room that is full already.</summary>
[Collection("Pictures")]
public sealed class StormViewTests
{
    [Theory]
    [InlineData("Console")]
    [InlineData("Ice")]
    public void No_view_of_the_storm_is_too_much_for_a_headset(string point)
    {
        using var game = Walkthrough.StartIn<Office>($"CEOOffice_{point}", level: static () => Levels.OfficeEnding);
        CEOCharacter.OnEndingScenarioStart.Run();
        OfficeChannels.StormStart.Invoke();
        OfficeChannels.BreakDoors.Invoke();
        game.Visit.Find<CEOCharacter>().SetState((int)CEOCharacter.State.Giant);
        OfficeChannels.ProjectorButtonPushed.Invoke();
        OfficeChannels.ConsolePowerUpdated.Invoke(true);
        game.Visit.Wait(1);
        foreach (var volunteer in Scenes.FindAll<TestSubjectCharacter>())
            volunteer.LoadIntoState((int)TestSubjectCharacter.State.Released);

        game.Visit.Wait(9);
        using var window = new Window("Picture", 320, 180, isHidden: true);
        var cost = RenderBudget.MeasureFromHere(window, step: 45);
        Assert.InRange(cost.Calls, 1, RenderBudget.MAX_DRAW_CALLS);
        Assert.InRange(cost.Triangles, 1, RenderBudget.MAX_TRIANGLES);
    }
}
