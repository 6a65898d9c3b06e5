/// <summary>Debug menu button that loads a level directly, using the last save slot.</summary>
internal sealed class DebugLevelSelectButton : DebugButtonBase
{
    const int SLOT = 2;

    internal required LevelData _LevelData;
    internal required Text _TextMesh;

    protected override void OnCreate() => _TextMesh.Content = _LevelData.Name;

    protected override void OnButtonPushed()
    {
        SessionManager.instance?.InitializeFromSlot(SLOT);
        OptionsManager.Initialize(force: true);
        if (Scenes.FindFirst<MainMenu>() is { } menu)
            menu.LoadLevel(_LevelData);
        else
            LevelManager.instance?.LoadLevel(_LevelData);
    }
}

/// <summary>Initializes a level's goals when its scene was not loaded through the <see cref="LevelManager"/>.</summary>
internal sealed class DebugLevelInitializer : Component
{
    internal required LevelData _data;

    protected override void OnCreate() => _data.GoalSet?.InitializeSet();
}
