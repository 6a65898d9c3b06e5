/// <summary>
/// Checks that a named asset is made once and shared from then on. Attic and Cellar refer to each
/// other through a function, so neither needs the other while it is being made, whereas Spiral
/// reads itself in its own maker and must throw. _authored counts how often NewLevel's maker runs:
/// 2, however often the levels are read.
/// </summary>
public sealed class NamedAssetTests : IDisposable
{
    readonly Run _run = new();
    int _authored;

    LevelData Attic => NewLevel(nameof(Attic), () => Cellar);

    LevelData Cellar => NewLevel(nameof(Cellar), () => Attic);

    /// <summary>Can't be made: it needs itself at once.</summary>
    LevelData Spiral => Asset(nameof(Spiral), name => new LevelData { Name = name, _locName = Spiral.Name });

    public void Dispose() => _run.Dispose();

    [Fact]
    public void Levels_are_made_once_and_may_lead_to_each_other()
    {
        Assert.Equal(Asset<VXTeleportPointData>("Stairs"), Attic.GetStartingPoint(Cellar));
        Assert.Equal(Asset<VXTeleportPointData>("Stairs"), Cellar.GetStartingPoint(Attic));
        Assert.Same(Attic, Asset<LevelData>("Attic"));
        Assert.Equal(2, _authored);

        // Read twice, since a failed attempt must not leave something half made for the second
        // reading.
        for (var reading = 0; reading < 2; reading++)
            Assert.Contains("Spiral", Assert.Throws<InvalidOperationException>(() => Spiral).Message);
    }

    LevelData NewLevel(string name, Func<LevelData> previous) => Asset(name, name =>
        {
            _authored++;
            return new LevelData { Name = name, _startPointOverrides = [new(previous, Asset<VXTeleportPointData>("Stairs"))] };
        });
}
