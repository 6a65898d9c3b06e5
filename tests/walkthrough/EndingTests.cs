/// <summary>The ending, played from the hub on with mouse and keys.</summary>
public sealed class EndingTests : IDisposable
{
    readonly Walkthrough _walk = new();

    public void Dispose() => _walk.Dispose();

    [Fact]
    public void The_ending_can_be_played_from_the_hub() => _walk.PlayEndingFromHub();

    [Fact]
    public void The_ending_can_be_quit_after_each_step_and_its_last_branches_played_in_another_order() => _walk.PlayEndingWithQuits();
}
