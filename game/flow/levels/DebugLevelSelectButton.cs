/// <summary>A button in the menu for those who make the game: straight into a level, in the last slot.</summary>
internal sealed class DebugLevelSelectButton : DebugButtonBase
{
    const int SLOT = 2;

    internal required LevelData _LevelData;
    internal required Text _TextMesh;

    protected override void OnCreate() => _TextMesh.Content = _LevelData.Name;

    protected override void OnButtonPushed()
    {
        SessionManager.instance?.InitializeFromSlot(SLOT);
        Scenes.FindFirst<MainMenu>()?.LoadLevel(_LevelData);
    }
}

/// <summary>Gives a level its goals where nobody came in by way of the <see cref="LevelManager"/>.</summary>
internal sealed class DebugLevelInitializer : Component
{
    internal required LevelData _data;

    protected override void OnCreate() => _data.GoalSet?.InitializeSet();
}
