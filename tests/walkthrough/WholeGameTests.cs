/// <summary>A class of its own, so that it runs beside the other long tests.</summary>
public sealed class WholeGameTests
{
    [Fact]
    public void From_the_splash_screen_to_the_last_pair_of_hands()
    {
        using var walk = new Walkthrough();
        walk.PlayWholeGame();
    }
}
