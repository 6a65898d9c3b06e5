/// <summary>For those who make the game: one key for each of two levels, to go to and fro between them.</summary>
internal sealed class LevelLoadTest : Component
{
    internal required Desk _desk;

    /// <summary>Behind Q and W.</summary>
    internal required LevelData _prototypeLevel, _puzzLevel;

    protected override void OnTick()
    {
        if (_desk.WasPressed(Control.Spare))
            LevelManager.instance?.LoadLevel(_prototypeLevel);
        if (_desk.WasPressed(Control.Forward))
            LevelManager.instance?.LoadLevel(_puzzLevel);
    }
}
