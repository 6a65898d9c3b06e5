/// <summary>Visits to the CEO's office with the cube, for tests that begin in the middle of the ending.</summary>
internal static class OfficeEndingVisit
{
    /// <param name="place">A teleport point, without the name of the office.</param>
    public static Walkthrough StartAt(string place) =>
        Walkthrough.StartIn<Office>($"CEOOffice_{place}", level: static () => Levels.OfficeEnding);

    /// <summary>
    /// Leaves the room as it is when everybody is rescued: the CEO is a giant outside, the storm rages, and the volunteers are free.
    /// </summary>
    public static void BeginStorm(this Walkthrough walk)
    {
        CEOCharacter.OnEndingScenarioStart.Run();
        walk.Boss.SetState((int)CEOCharacter.State.Giant);
        // Otherwise Tammy's briefing would call the player back.
        walk.Visit.Find<CEOOfficeTrainerCharacter>().SetState((int)CEOOfficeTrainerCharacter.State.CleaningTable);
        foreach (var volunteer in Scenes.FindAll<TestSubjectCharacter>())
            volunteer.SetState((int)TestSubjectCharacter.State.Released);

        OfficeChannels.StormStart.Invoke();
        OfficeChannels.EnableProjectorButton.Invoke();
        walk.Visit.Wait(9);
    }
}
