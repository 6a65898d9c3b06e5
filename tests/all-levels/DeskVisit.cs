/// <summary>A visit to any room with mouse and keys, during which nothing may fail.</summary>
public abstract class DeskVisit : IDisposable
{
    private protected Visit Visit { get; private set; } = null!;

    private protected DeskPlayer Player { get; private set; } = null!;

    public void Dispose()
    {
        Visit.Dispose();
        Assert.Empty(Visit.Errors);
    }

    private protected void Enter<T>(string place)
        where T : SceneBuilder
    {
        Visit = typeof(T) == typeof(Hub) ? HubVisit.At(place) : Visit.To<T>(place);
        Player = new DeskPlayer(Visit);
    }
}
