using Xunit.Sdk;

/// <summary>
/// Plays a step of a level, and looks around at its end and now and then before. Whoever quits there and comes back finds everything as it
/// was.
/// </summary>
internal sealed class QuittingPlay : IDisposable
{
    const float SETTLE_TIME = 4,
        LOOK_TIME = 2; // seconds

    // Alarms draw new codes, an empty box of matches has given its last one, the receptionist has changed pastimes, and so on.
    static readonly string[] _startsAnew =
    [
        "Museum/DinosaurWing/Display case/",
        "Museum/DinosaurWing/dinosaurs/dial_",
        "match",
        "Lobby/lobby/computer_place/",
        "Lobby/lobby/receptionist_place/",
        "TrainingGate/gallery/level_entry/",
        "SpaceStation/Control ball/",
        "SpaceStation/Entry ball/",
    ];

    readonly Walkthrough _walk = new() { CreatePlayer = PersistentPlayer.Create };
    readonly Rehearsal _rehearsal;
    readonly List<Stop> _stops = [];
    readonly float _interval;

    readonly float _start;
    float _nextStop;
    bool _isStopping;

    /// <param name="interval">Seconds of play from one stop to the next.</param>
    QuittingPlay(Rehearsal rehearsal, int step, float interval)
    {
        (_rehearsal, _interval) = (rehearsal, interval);
        _walk.Begin(rehearsal.Course.Level, rehearsal.Of(step).SaveBefore);
        _start = Time.UnscaledNow;
        _nextStop = _start + interval;
        _walk.Visit.Ticked += () =>
        {
            if (!_isStopping && Time.UnscaledNow > _nextStop)
                LookRound();
        };
        PlayStep(rehearsal.Course.Steps(_walk)[step]);
        LookRound();
    }

    PersistentPlayer Player => (PersistentPlayer)_walk.Player;

    /// <returns>A line for each thing that is otherwise after a load.</returns>
    /// <inheritdoc cref="QuittingPlay(Rehearsal, int, float)"/>
    public static IEnumerable<string> Play(Rehearsal rehearsal, int step, float interval)
    {
        using var play = new QuittingPlay(rehearsal, step, interval);
        return
        [
            .. play._stops.SelectMany(stop =>
                play.FindDifferences(stop)
                    .Select(difference => $"{rehearsal.Level} {rehearsal.StepNames[step]}, after {stop.Seconds:0} s: {difference}")
            ),
        ];
    }

    public void Dispose() => _walk.Dispose();

    /// <summary>If a stop has made the script miss something, that is taken up where it was left, without more stops.</summary>
    void PlayStep(Step step)
    {
        for (var tries = 0; tries < 2; tries++)
        {
            try
            {
                step.Play();
                return;
            }
            catch (Exception exception) when (exception is TimeoutException or XunitException)
            {
                Player.StartOver();
                _nextStop = float.PositiveInfinity;
            }
        }
    }

    /// <summary>Looks around, and notes the game as it would be saved now. While something is under way, it can't be.</summary>
    void LookRound()
    {
        _isStopping = true;
        if (IsAtRest())
        {
            _walk.Visit.Wait(SETTLE_TIME);
            var observation = Observation.Of(_walk.Visit, LOOK_TIME);
            if (IsAtRest())
            {
                SessionManager.instance!.SaveBeforeLeaving();
                var floor = ElevatorManager.ActiveElevator?.CurrentFloor?.Data;
                _stops.Add(new Stop(Time.UnscaledNow - _start, Walkthrough.Here!, floor?.Name, observation, _walk.ReadSave()));
                _nextStop = Time.UnscaledNow + _interval;
            }
        }

        _isStopping = false;
    }

    bool IsAtRest() =>
        LevelManager.instance is { } levels
        && levels.ActiveLevel == _rehearsal.Course.Level()
        && !levels.IsLoadingLevel()
        && SessionManager.IsSavingEnabled
        && VXTeleportManager.CanTeleport()
        && !VXTeleportManager.instance.IsTeleporting
        && !OptionsLoader.InsideOptionsRoutine
        && !Inspection.IsPackOpen
        && !Player.IsHolding
        && Visit.Bubbles is [];

    IEnumerable<string> FindDifferences(Stop stop)
    {
        using var walk = new Walkthrough { CreatePlayer = PersistentPlayer.Create };
        walk.Begin(_rehearsal.Course.Level, stop.Save);
        if (stop.Floor is { } floor)
            ElevatorManager.ActiveElevator!.MoveToFloor(NamedAssets.Asset<FloorData>(floor), instantly: true);

        walk.Visit.StandAt(stop.Place);
        walk.Visit.Wait(SETTLE_TIME);
        var differences = stop.Observation.FindDifferences(Observation.Of(walk.Visit, LOOK_TIME));
        return [.. differences.Where(static difference => !Array.Exists(_startsAnew, difference.StartsWith))];
    }

    /// <param name="Place">Where the player stands.</param>
    /// <param name="Floor">Where the elevator stands, if there is one.</param>
    sealed record Stop(float Seconds, string Place, string? Floor, Observation Observation, string Save);
}
