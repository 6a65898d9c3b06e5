/// <summary>The first of the plays that <see cref="ClumsyProgram"/> makes by the hundred.</summary>
[Collection(nameof(Rehearsals))]
public sealed class ClumsyTests(Rehearsals rehearsals)
{
    /// <summary>In each level. With six, each kind of slip comes first in one of them.</summary>
    const int SEEDS = 6;

    [Fact]
    public void What_a_clumsy_player_does_in_the_middle_of_a_step_can_be_made_good()
    {
        var findings = ClumsyProgram.Play(rehearsals.All, Enumerable.Range(0, SEEDS));
        Assert.True(findings.Count == 0, string.Join('\n', findings));
    }
}
