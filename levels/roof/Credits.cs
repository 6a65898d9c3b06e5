/// <summary>The last level: a walk along the roof at dawn, past the credits and the whole cast in cardboard.</summary>
internal sealed class Credits : GameScene
{
    protected override LevelData Level => Levels.Credits;

    protected override void Populate() => new Roof().Build();
}
