/// <summary>The drive to work, with which a new game begins.</summary>
internal sealed class Ride : GameScene
{
    protected override LevelData Level => Levels.Ride;

    /// <summary>The sky has the fog's colour, so that the street has no end.</summary>
    protected override Camera PlayerCamera => new() { FieldOfView = 70, Background = Color.Hex(Car.DAWN) };

    protected override void Populate() => new Car().Build();
}
