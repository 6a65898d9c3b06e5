/// <summary>The ending, played from the hub on with mouse and keys.</summary>
public sealed class EndingTests : IDisposable
{
    readonly Walkthrough _walk = new();

    public void Dispose() => _walk.Dispose();

    [Fact]
    public void The_CEO_gets_what_he_asked_for() => _walk.PlayEndingFromHub();

    [Fact]
    public void The_ending_goes_on_after_every_quit_and_its_last_branches_in_any_order() => _walk.PlayEndingWithQuits();
}
