using System.Diagnostics;

/// <summary>
/// A program that does nothing but save, one slot after the other, until somebody ends it. Before and after each save it says so with
/// one letter.
/// </summary>
internal static class SavingProgram
{
    public const char BEGIN = '(', END = ')';

    const int MOST_SAVES = 20_000;
    const int CREATURES = 20;

    // Writing so much takes long enough to be interrupted.
    const int LONG_TEXT = 30_000;

    /// <param name="firstSave">Its number; the first slot gets every third.</param>
    public static Process Start(string folder, int firstSave) => OwnProcess.Start(nameof(SavingProgram), folder, $"{firstSave}");

    /// <summary>Says the number of the save in the first and in the last record of the file, and in all between.</summary>
    public static void Mark(SaveSlotData data, int save)
    {
        data.totalPlayTime = save;
        data.currentHandSkin = new string(DigitOf(save), LONG_TEXT);
        data.zedAveveSaveData = [];
        for (var creature = 0; creature < CREATURES; creature++)
            data.zedAveveSaveData.Add(new StateMachineSaveData($"Creature {creature}", StateMachine.Type.ZedAveve) { stateIndex = save });

        data.levelSaveData = [new LevelSaveData($"{save}", levelCompleted: true, macGuffinTurnedIn: false)];
    }

    /// <summary>Which save a slot comes from, 0 for none. Fails if it is not of one piece.</summary>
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
        // Reading what it is about to replace would take longer than all that it writes.
        SaveManager.useSaving = false;
        var slots = managers.Add(new SaveManager());
        SaveManager.useSaving = true;
        var session = managers.Add(new SessionManager());
        var report = Console.OpenStandardOutput();
        // Whoever started it may be gone.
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
