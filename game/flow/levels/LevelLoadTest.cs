/// <summary>Debug helper that switches between two levels with one key each.</summary>
internal sealed class LevelLoadTest : Component
{
    /// <summary>Loaded with Q and W respectively.</summary>
    internal required LevelData _prototypeLevel,
        _puzzLevel;

    protected override void OnTick()
    {
        if (MouseAndKeyboard.WasPressed(DesktopAction.Throw))
            LevelManager.instance?.LoadLevel(_prototypeLevel);
        if (MouseAndKeyboard.WasPressed(DesktopAction.Forward))
            LevelManager.instance?.LoadLevel(_puzzLevel);
    }
}
