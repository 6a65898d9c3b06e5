/// <summary>A level as a player goes through it.</summary>
/// <param name="Prepare">From a saved game in the hub to the level's gate. Null if the saved game is the level's own.</param>
/// <param name="Enter">Goes there from the menu, after a quit.</param>
internal sealed record Course(
    Func<LevelData> Level,
    string Save,
    Func<Walkthrough, Step[]> Steps,
    Action<Walkthrough>? Prepare,
    Action<Walkthrough> Enter
)
{
    /// <summary>
    /// A saved game with these levels begun or completed. The time is fixed,
    /// because what a level draws at random for each game depends on it.
    /// </summary>
    public static string After(params LevelSaveData[] progress) =>
        RecordJson.Write(
            new SaveSlotData
            {
                slotInUse = true,
                startDate = "Monday",
                startTime = "10:15:00",
                levelSaveData = [.. progress],
            }
        );

    /// <summary>Plays in the hub until the level's gate is open.</summary>
    /// <returns>The saved game with which the level begins.</returns>
    public string PlayToGate()
    {
        if (Prepare is null)
            return Save;

        using var walk = new Walkthrough { CreatePlayer = PersistentPlayer.Create };
        walk.Begin(static () => Levels.Hub, Save);
        Prepare(walk);
        return walk.SaveAndQuit();
    }
}
