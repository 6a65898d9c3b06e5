/// <summary>A play that takes minutes. Each has a class of its own, so that they run side by side.</summary>
public abstract class LongPlay : IDisposable
{
    /// <summary>
    /// Made anew for each test, because xUnit creates an instance of the class per test method.
    /// Plays that run at the same time therefore don't share a Walkthrough object.
    /// </summary>
    private protected Walkthrough Walk { get; } = new();

    /// <summary>
    /// xUnit calls this after the test, also when the play has failed halfway, so the walk-through
    /// is closed before the instance is dropped.
    /// </summary>
    public void Dispose() => Walk.Dispose();
}

/// <summary>
/// Like the classes below, it only names a play and starts it. The steps and their checks are in
/// the Walkthrough method, and an exception from there fails the test. A further play needs its own
/// class to run beside the others.
/// </summary>
public sealed class AnnexPlay : LongPlay
{
    [Fact]
    public void The_Annex_can_be_won_by_day_and_begins_anew_after_a_reset() => Walk.WinAnnexAndResetIt();
}

public sealed class AnnexQuittingPlay : LongPlay
{
    [Fact]
    public void The_Annex_can_be_won_with_a_quit_after_each_step() => Walk.WinAnnexWithQuits();
}

public sealed class AnnexOvertimePlay : LongPlay
{
    [Fact]
    public void The_Annex_can_be_completed_in_overtime_with_a_quit_after_each_creature() => Walk.CompleteAnnexWithQuits();
}

public sealed class DozewellPlay : LongPlay
{
    [Fact]
    public void Dozewell_can_be_won_by_day() => Walk.WinDozewell();
}

public sealed class DozewellQuittingPlay : LongPlay
{
    [Fact]
    public void Dozewell_can_be_won_with_a_quit_after_each_step_and_channels_switched_in_between() => Walk.WinDozewellWithQuits();
}

public sealed class DozewellOvertimePlay : LongPlay
{
    [Fact]
    public void Dozewell_can_be_completed_in_overtime() => Walk.CompleteDozewell();
}

public sealed class DozewellOvertimeQuittingPlay : LongPlay
{
    [Fact]
    public void Dozewell_can_be_completed_in_overtime_with_a_quit_after_each_creature() => Walk.CompleteDozewellWithQuits();
}

/// <summary>The ending, played from the hub on with mouse and keys.</summary>
public sealed class EndingPlay : LongPlay
{
    [Fact]
    public void The_ending_can_be_played_from_the_hub() => Walk.PlayEndingFromHub();
}

public sealed class EndingQuittingPlay : LongPlay
{
    [Fact]
    public void The_ending_can_be_quit_after_each_step_and_its_last_branches_played_in_another_order() => Walk.PlayEndingWithQuits();
}
