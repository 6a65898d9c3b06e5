/// <summary>A few of the plays that <see cref="QuittingProgram"/> makes.</summary>
[Collection(nameof(Rehearsals))]
public sealed class QuittingPlayTests(Rehearsals rehearsals)
{
    [Fact]
    public void Whoever_quits_after_a_levels_first_step_finds_everything_as_it_was()
    {
        // With an endless interval no stop falls due during play, so each first step is looked at
        // once at most, at its end.
        var findings = QuittingProgram.Play(
            rehearsals.All,
            static (_, step) => step == 0,
            static (rehearsal, step) => QuittingPlay.Play(rehearsal, step, interval: float.PositiveInfinity)
        );
        Assert.True(findings.Count == 0, string.Join('\n', findings));
    }

    [Fact]
    public void Whoever_quits_in_the_tick_of_a_change_can_go_on()
    {
        // The step is found by its name, whatever its position, and a level without such a step
        // adds no play.
        var findings = QuittingProgram.Play(
            rehearsals.All,
            static (rehearsal, step) => rehearsal.StepNames[step] == "PromoteBud",
            ChangePlay.Play
        );
        Assert.True(findings.Count == 0, string.Join('\n', findings));
    }
}
