using Xunit.Sdk;

/// <summary>
/// Quits in a tick in which a saved state has changed, and goes on with the saved game. Whatever the change would have brought about in the
/// next moments comes about all the same.
/// </summary>
internal sealed class ChangePlay : RehearsedPlay
{
    const float TIME_TO_FOLLOW = 10; // seconds

    readonly Moment _moment;

    ChangePlay(Rehearsal rehearsal, Moment moment)
        : base(rehearsal, moment.NextStep, PersistentPlayer.Create) => _moment = moment;

    protected override string SaveBefore => _moment.Save;

    /// <returns>A line for each thing that goes wrong after a load.</returns>
    public static IEnumerable<string> Play(Rehearsal rehearsal, int step)
    {
        foreach (var moment in FindMoments(rehearsal, step))
        {
            using var play = new ChangePlay(rehearsal, moment);
            foreach (var finding in play.Play())
                yield return $"{rehearsal.Level} {moment}: {finding}";
        }
    }

    protected override string? PlayStep()
    {
        if (Player.StartsOver)
            return base.PlayStep();

        Player.StartOver();
        Visit.Wait(TIME_TO_FOLLOW);
        return Step.HasResult ? null : base.PlayStep();
    }

    /// <summary>Plays a step, and keeps the game as it would be saved in each tick in which something changes, and soon afterwards.</summary>
    static List<Moment> FindMoments(Rehearsal rehearsal, int step)
    {
        // Something may change all the time.
        const int MAX_REPEATS = 2;
        // Seconds after which a part of what follows has happened.
        const float AFTERMATH = 0.25f;
        List<Moment> moments = [];
        Dictionary<string, int> counts = [];
        using var walk = new Walkthrough { CreatePlayer = PersistentPlayer.Create };
        walk.Begin(rehearsal.Course.Level, rehearsal.Of(step).SaveBefore);
        var (observer, start) = (new ChangeObserver(), Time.UnscaledNow);
        var (lastChange, aftermath) = ("", float.PositiveInfinity);
        var played = rehearsal.Course.Steps(walk)[step];
        walk.Visit.Ticked += Observe;
        try
        {
            played.Play();
        }
        catch (Exception exception) when (exception is TimeoutException or XunitException)
        {
            // What a second try would change is much the same.
        }

        return moments;

        void Observe()
        {
            var levels = LevelManager.instance!;
            if (levels.ActiveLevel != rehearsal.Course.Level() || levels.IsLoadingLevel())
                return;

            if (observer.FindChanges() is [_, ..] changes)
            {
                lastChange = string.Join(", ", changes);
                counts[lastChange] = counts.GetValueOrDefault(lastChange) + 1;
                if (counts[lastChange] > MAX_REPEATS)
                    return;

                aftermath = Time.UnscaledNow + AFTERMATH;
                Keep("as");
            }
            else if (Time.UnscaledNow > aftermath)
            {
                aftermath = float.PositiveInfinity;
                Keep("soon after");
            }
        }

        void Keep(string when)
        {
            SessionManager.instance!.SaveBeforeLeaving();
            var isLast = step + 1 == rehearsal.StepCount;
            var nextStep = played.HasResult && !isLast ? step + 1 : step;
            moments.Add(new Moment(played.Name, Time.UnscaledNow - start, $"{when} {lastChange} changed", nextStep, walk.ReadSave()));
        }
    }

    /// <param name="Step">The step in which the player quits.</param>
    /// <param name="NextStep">With which step to go on: the next one, if this one has its result already.</param>
    sealed record Moment(string Step, float Seconds, string When, int NextStep, string Save)
    {
        public override string ToString() => FormattableString.Invariant($"{Step}, {Seconds:0.00} s, {When}");
    }
}
