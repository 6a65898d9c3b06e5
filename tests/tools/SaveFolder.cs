/// <summary>A folder for the saved games of one test, which deletes it at its end.</summary>
internal sealed class SaveFolder : IDisposable
{
    /// <summary>Pass it to each visit as its data folder.</summary>
    public string Path { get; } = Directory.CreateTempSubdirectory("Havrel").FullName;

    /// <summary>The file of the first save slot.</summary>
    public string File => System.IO.Path.Combine(Path, SaveManager.GetFileName(0));

    /// <summary>Saves a new game in the first slot. What a level draws at random for each game depends on the time.</summary>
    public void StartGame(string time = "10:15:00") =>
        Write(
            new SaveSlotData
            {
                slotInUse = true,
                startDate = "Monday",
                startTime = time,
            }
        );

    /// <summary>Saves a game with these levels begun or completed in the first slot.</summary>
    public void SaveProgress(params LevelSaveData[] progress) =>
        Write(new SaveSlotData { slotInUse = true, levelSaveData = [.. progress] });

    public SaveSlotData Read() => RecordJson.Read<SaveSlotData>(System.IO.File.ReadAllText(File));

    public void Dispose() => Directory.Delete(Path, recursive: true);

    void Write(SaveSlotData slot) => System.IO.File.WriteAllText(File, RecordJson.Write(slot));
}
