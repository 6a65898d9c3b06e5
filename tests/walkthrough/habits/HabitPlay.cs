/// <summary>Plays one step of a level as a player does who has a habit.</summary>
internal sealed class HabitPlay : RehearsedPlay
{
    readonly HashSet<string> _lines = [];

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

    IEnumerable<string> FindMissedLines() => Rehearsed.Lines.Except(_lines).Select(static line => $"nobody says \"{line}\"");

    protected override void OnTick()
    {
        base.OnTick();
        if (Time.Tick % 6 == 0)
            _lines.UnionWith(Visit.Bubbles.Where(static bubble => !bubble.IsTyping()).Select(static bubble => bubble.Text));

        if (!IsInterrupted && Player.FindDistraction() is { } distraction)
            Interrupt("distraction", distraction);
    }
}
