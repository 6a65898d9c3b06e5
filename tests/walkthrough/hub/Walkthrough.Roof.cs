// The credits on the roof.
internal sealed partial class Walkthrough
{
    /// <summary>Reads each title, and leaves by the stairs. The next point is always marked, so the teleport key alone is enough.</summary>
    internal void WalkOverRoof()
    {
        foreach (var (index, stop) in CreditsRoll.Stops.Index().SkipWhile(static stop => Here != $"Roof_{stop.Index + 1}"))
        {
            Visit.Wait(2);
            Visit.Expect(Here == $"Roof_{index + 1}");
            Assert.Equal(
                stop.Terms.Select(static term => Localisation.Translate(term)).Order(),
                RoofTests.ShownTitles.Select(static text => text.Content).Order()
            );
            Assert.Equal(stop.Cast.Length, Scenes.FindAll<PopUp>().Count(static cutOut => cutOut.Transform.Up.Y > 0.99f));
            Picture($"Roof_{index + 1}");
            Player.Click(DesktopAction.Teleport);
        }

        UntilIn(Levels.Hub);
        EndStep();
    }
}
