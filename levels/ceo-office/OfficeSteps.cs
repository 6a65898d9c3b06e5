/// <summary>
/// The steps with which the office's sequences begin and end. Nobody's remark may be in the way of a talk that the player has to hear.
/// </summary>
internal static class OfficeSteps
{
    /// <summary>Keeps the player from going away, and ends every remark. <see cref="UnlockTeleport"/> undoes it.</summary>
    public static ScriptStep Lock() => Together(LockTeleport(), Call(CancelRemarks));

    /// <summary>
    /// Like <see cref="Lock"/>, and nothing is saved until <see cref="Free"/>: a save would have what follows half done. Whoever quits
    /// meanwhile comes back to this moment.
    /// </summary>
    public static ScriptStep Hold()
    {
        var store = Call(SessionManager.StoreObjects);
        return Together(store, LockTeleport(), DisableSaving().After(store), Call(CancelRemarks));
    }

    /// <summary>Saves what has been done, and lets the player go.</summary>
    public static ScriptStep Free() => Together(EnableSaving(), SaveNow(), UnlockTeleport());

    static void CancelRemarks()
    {
        foreach (var speaker in Scenes.FindAll<RemarkSpeaker>())
            speaker.Stop();

        foreach (var character in Scenes.FindAll<TalkingCharacter>())
        {
            var remarks = character._TextTrees.Where(static tree =>
                tree.TextLines.All(static line => line.MessageType == TextBox.MessageType.AutoAdvance)
            );
            foreach (var tree in remarks)
                character.CancelTextTree(tree);
        }
    }
}
