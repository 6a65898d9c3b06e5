/// <summary>For those who make the game: one key for each of two levels, to go to and fro between them.</summary>
internal sealed class LevelLoadTest : Component
{
    internal required DesktopInput _desk;

    /// <summary>Behind Q and W.</summary>
    internal required LevelData _prototypeLevel, _puzzLevel;

    protected override void OnTick()
    {
        if (_desk.WasPressed(DesktopAction.Spare))
            LevelManager.instance?.LoadLevel(_prototypeLevel);
        if (_desk.WasPressed(DesktopAction.Forward))
            LevelManager.instance?.LoadLevel(_puzzLevel);
    }
}
