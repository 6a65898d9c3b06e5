/// <summary>Scripted action that marks a level's trophy as handed in.</summary>
internal sealed class SetLevelMacGuffinTurnedIn : ScriptedActionBase
{
    internal required LevelData _levelData;

    public override IEnumerator ActionRoutine()
    {
        LevelManager.instance?.SetLevelMacGuffinTurnedIn(_levelData, true);
        yield break;
    }
}
