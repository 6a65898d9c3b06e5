/// <summary>The moment of a scripted scene from which a level's trophy counts as handed in.</summary>
internal sealed class SetLevelMacGuffinTurnedIn : ScriptedActionBase
{
    internal required LevelData _levelData;

    public override IEnumerator ActionRoutine()
    {
        LevelManager.instance?.SetLevelMacGuffinTurnedIn(_levelData, true);
        yield break;
    }
}
