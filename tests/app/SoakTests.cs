/// <summary>Short runs of what <c>--benchmark monkey</c> does for an hour.</summary>
public sealed class SoakTests
{
    public static TheoryData<string> Levels => [.. SavedGames.Levels];

    [Theory]
    [MemberData(nameof(Levels))]
    public void A_minute_of_random_play_loses_nothing_and_leaves_no_lock(string level) =>
        Assert.Empty(SoakTest.Play(level, SavedGames.Of(level)[0], seed: 1, seconds: 60, sittings: 1).Findings);
}
