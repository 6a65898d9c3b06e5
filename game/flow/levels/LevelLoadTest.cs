/// <summary>Debug helper that switches between two levels with one key each.</summary>
internal sealed class LevelLoadTest : Component
{
    internal required DesktopInput _desk;

    /// <summary>Loaded with Q and W respectively.</summary>
    internal required LevelData _prototypeLevel, _puzzLevel;

    protected override void OnTick()
    {
        if (_desk.WasPressed(DesktopAction.Spare))
            LevelManager.instance?.LoadLevel(_prototypeLevel);
        if (_desk.WasPressed(DesktopAction.Forward))
            LevelManager.instance?.LoadLevel(_puzzLevel);
    }
}
