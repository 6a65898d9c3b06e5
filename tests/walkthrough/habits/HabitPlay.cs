/// <summary>Plays one step of a level as a player does who has a habit.</summary>
internal sealed class HabitPlay : RehearsedPlay
{
    readonly Transcript _transcript = new();

    HabitPlay(Rehearsal rehearsal, int step, Func<Walkthrough, Visit, PersistentPlayer> createPlayer)
        : base(rehearsal, step, createPlayer) { }

    /// <returns>A line for each finding.</returns>
    public static IEnumerable<string> Play(Rehearsal rehearsal, int step, string habit)
    {
        foreach (var createPlayer in Habits.All[habit](rehearsal.Of(step)))
        {
            using var play = new HabitPlay(rehearsal, step, createPlayer);
            foreach (var finding in play.Play().Concat(play.FindMissedLines()))
                yield return $"{rehearsal.Level} {habit} {play.Step.Name}: {finding}";
        }
    }

    /// <summary>Those of other players may depend on when things happen, or be left out because of what the player does.</summary>
    IEnumerable<string> FindMissedLines() =>
        Player is TalkLeaver
            ? Rehearsed.Lines.Except(_transcript.Lines).Select(static line => $"nobody says \"{line.ReplaceLineEndings(" ")}\"")
            : [];

    /// <summary>Unless something has come between, no step needs a second try.</summary>
    protected override string? PlayStep()
    {
        // Whoever has done a thing before its turn waits in vain to be asked for it, and goes on.
        Visit.Missed ??= [];
        Player.OnStepBegun();
        var failure = base.PlayStep();
        Player.OnStepEnded();
        if (!Player.StartsOver && Rehearsed.Failure is null && !IsDone(failure))
            AddFinding($"at the first try: {failure?.ReplaceLineEndings(" ") ?? "it has no result"}");

        return failure;
    }

    protected override void OnTick()
    {
        base.OnTick();
        _transcript.OnTick();
        if (!IsInterrupted && Player.FindDistraction() is { } distraction)
            Interrupt("distraction", distraction);
    }
}
