/// <summary>
/// Shows the residents asleep in the cannon's crates. A newcomer is shown in flight, and goes to bed in the crate that it hits.
/// A shot with nobody from the tube is a toy that looks like one of the roster.
/// </summary>
internal sealed class DaycareBeds : Component
{
    internal required DaycareTube _Tube;
    internal required DaycareCannon _Cannon;
    internal required ZedAveveRoster _Roster;

    /// <summary>The beds of each of the cannon's targets. An empty one has no children.</summary>
    internal required IReadOnlyList<IReadOnlyList<Transform>> _Crates;

    /// <summary>The sleepers breathe only while the elevator is at this floor.</summary>
    internal required Floor _Floor;

    readonly List<ClipPlayer> _sleepers = [];
    readonly Queue<ZedAveveData> _loaded = [];
    readonly Dictionary<SceneObject, ZedAveveData> _inFlight = [];

    protected override void OnEnable()
    {
        Hear(_Tube.OnCreatureArrived, Load);
        Hear(_Cannon.OnFired, OnFired);
        Hear(_Cannon.OnLanded, OnLanded);
        Hear(_Floor.OnElevatorArrived, StartBreathing);
        Hear(_Floor.OnElevatorDeparted, StopBreathing);
    }

    protected override void OnStart()
    {
        var residents = DaycareController
            .instance!.InDaycareDuvuvs.Select(static duvuv => duvuv.zedAveveData)
            .OfType<ZedAveveData>()
            .ToList();
        for (var i = 0; i < residents.Count; i++)
            TuckIn(residents[i], i % _Crates.Count);

        _Cannon.SetTargetIndex(residents.Count % _Crates.Count);
    }

    void StartBreathing() => _sleepers.ForEach(static sleeper => sleeper.Enabled = true);

    void StopBreathing() => _sleepers.ForEach(static sleeper => sleeper.Enabled = false);

    void Load(ZedAveveData? duvuv)
    {
        if (duvuv is not null)
            _loaded.Enqueue(duvuv);
    }

    void OnFired(SceneObject shot)
    {
        if (_loaded.TryDequeue(out var newcomer))
            _inFlight[shot] = newcomer;

        shot.Get<CreatureFigure>()?.Show(newcomer ?? _Roster.AllZedAveves[RandomSource.Cosmetic.Range(0, _Roster.AllZedAveves.Count)]);
    }

    void OnLanded(SceneObject shot, int crate)
    {
        if (_inFlight.Remove(shot, out var newcomer))
            TuckIn(newcomer, crate);
    }

    /// <summary>If that crate is full, any bed will do.</summary>
    void TuckIn(ZedAveveData duvuv, int crate)
    {
        if (
            _Crates[crate].Concat(_Crates.SelectMany(static beds => beds)).FirstOrDefault(static bed => bed.Children.Count == 0)
            is not { } free
        )
            return;

        var sleeper = CreatureModel.Place(duvuv, free, "sleep").Get<ClipPlayer>()!;
        sleeper.Clips[0].Speed = RandomSource.Cosmetic.Range(0.8f, 1.25f);
        sleeper.Enabled = ElevatorManager.ActiveElevator?.CurrentFloor == _Floor;
        _sleepers.Add(sleeper);
        FitSleepers(_Crates.First(beds => beds.Contains(free)));
    }

    /// <summary>Sleepers are seen from across the room, so they are as large as their crate has room for.</summary>
    static void FitSleepers(IReadOnlyList<Transform> beds)
    {
        var scale = beds.Count(static bed => bed.Children.Count > 0) switch
        {
            <= 2 => 2.4f,
            <= 4 => 1.9f,
            _ => 1.4f,
        };
        foreach (var bed in beds)
            bed.LocalScale = new Vector3(scale);
    }
}
