using System.Diagnostics;

/// <summary>
/// A child process that saves to each slot in turn until it is killed. It prints one character before each save and one after.
/// </summary>
internal static class SavingProgram
{
    public const char BEGIN = '(',
        END = ')';

    const int MOST_SAVES = 20_000;
    const int CREATURES = 20;

    // Enough data that a write takes long enough to be interrupted.
    const int LONG_TEXT = 30_000;

    /// <param name="firstSave">The number of the first save. Saves cycle through the three slots by number.</param>
    public static Process Start(string folder, int firstSave) => OwnProcess.Start(nameof(SavingProgram), folder, $"{firstSave}");

    /// <summary>Stamps the save's number into the file's records, from the first to the last.</summary>
    public static void Mark(SaveSlotData data, int save)
    {
        data.totalPlayTime = save;
        data.currentHandSkin = new string(DigitOf(save), LONG_TEXT);
        data.zedAveveSaveData = [];
        for (var creature = 0; creature < CREATURES; creature++)
            data.zedAveveSaveData.Add(new StateMachineSaveData($"Creature {creature}", StateMachine.Type.Generic) { stateIndex = save });

        data.levelSaveData = [new LevelSaveData($"{save}", levelCompleted: true, macGuffinTurnedIn: false)];
    }

    /// <summary>The number of the save that wrote the slot, or 0 for none. Fails if its records disagree.</summary>
    public static int ReadMark(SaveSlotData data)
    {
        if (!data.slotInUse)
            return 0;

        var save = (int)data.totalPlayTime;
        Assert.Equal(LONG_TEXT, data.currentHandSkin.Length);
        Assert.False(data.currentHandSkin.AsSpan().ContainsAnyExcept(DigitOf(save)));
        Assert.Equal(CREATURES, data.zedAveveSaveData.Count);
        Assert.All(data.zedAveveSaveData, creature => Assert.Equal(save, creature.stateIndex));
        Assert.Equal($"{save}", Assert.Single(data.levelSaveData).levelName);
        return save;
    }

    static char DigitOf(int save) => (char)('0' + save % 10);

    public static void Save(string folder, int first)
    {
        using var run = new Run();
        Log.IsSilent = true;
        Application.DataFolder = folder;
        var managers = new SceneObject("Managers");
        // Skip loading the slots that are about to be replaced: that would take longer than all the writing.
        SaveManager.useSaving = false;
        var slots = managers.Add(new SaveManager());
        SaveManager.useSaving = true;
        var session = managers.Add(new SessionManager());
        var report = Console.OpenStandardOutput();
        // Bounded, in case the parent process has exited without killing this one.
        for (var save = first; save < first + MOST_SAVES; save++)
        {
            session.InitializeFromSlot(save % slots.GetNumSlots());
            Mark(session.GetSessionData(), save);
            report.WriteByte((byte)BEGIN);
            session.SaveSessionData();
            report.WriteByte((byte)END);
        }
    }
}
