/// <summary>Some of the plays that <see cref="ClumsyProgram"/> makes by the hundred.</summary>
public sealed class ClumsyTests
{
    /// <summary>In each level.</summary>
    const int SEEDS = 8;

    [Fact]
    public void What_a_clumsy_player_does_in_the_middle_of_a_step_can_be_made_good() =>
        Assert.Empty(ClumsyProgram.Play(Walkthrough.Courses.Keys, Enumerable.Range(0, SEEDS)));
}
