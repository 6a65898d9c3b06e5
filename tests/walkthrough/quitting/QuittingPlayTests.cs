/// <summary>A few of the plays that <see cref="QuittingProgram"/> makes.</summary>
[Collection(nameof(Rehearsals))]
public sealed class QuittingPlayTests(Rehearsals rehearsals)
{
    [Fact]
    public void Whoever_quits_after_a_levels_first_step_finds_everything_as_it_was()
    {
        var findings = QuittingProgram.Play(rehearsals.All, static (_, step) => step == 0, interval: float.PositiveInfinity);
        Assert.True(findings.Count == 0, string.Join('\n', findings));
    }
}
