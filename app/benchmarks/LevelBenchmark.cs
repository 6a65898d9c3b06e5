using System.Diagnostics;
using static Benchmark;

/// <summary>
/// Measures each level that exists, from every one of its teleport points, and prints the figures of the worst. A floor that travels
/// is drawn in all of its orientations, since it may dock beside the point, unless it is hidden from there.
/// </summary>
static class LevelBenchmark
{
    const float SETTLE_TIME = 8; // seconds
    const float ROUND_TIME = 3; // seconds
    const float FLOOR_TIME = 8; // seconds from one departure of the elevator to the next
    const int ROUNDS = 4,
        RIDES = 3;

    /// <param name="only">The name of the one level to measure, or null for all.</param>
    public static void Print(string? only)
    {
        Console.Error.WriteLine("Measuring takes a minute or two for each level.");
        // First, since the process has a peak only once.
        if (only is null)
            MemoryBenchmark.Print();

        foreach (var name in only is null ? LevelNames() : [StartLocation.Find(only, null).Name])
        {
            var (loadSeconds, points) = MeasureLoad(name);
            var results = points.ConvertAll(point => MeasurePoint(name, point));
            var (busiest, heaviest) = (
                results.MaxBy(static result => result.Tick.Milliseconds)!,
                results.MaxBy(static result => result.View.Triangles)!
            );
            var label = name.Replace("Main", "").ToLowerInvariant();
            Console.Error.WriteLine(
                $"{name} is busiest at {busiest.Point ?? "its start"}, and its heaviest view is from {heaviest.Point ?? "its start"}."
            );
            Report($"{label}_tick_ms", busiest.Tick.Milliseconds);
            Report($"{label}_alloc_bytes", results.Max(static result => result.Tick.Bytes));
            Report($"{label}_load_s", loadSeconds);
            Report($"{label}_draw_calls", results.Max(static result => result.View.Calls));
            Report($"{label}_triangles", heaviest.View.Triangles);
            Report($"{label}_fps", MeasureFrameRate(name, heaviest));
            Report($"{label}_worst_tick_ms", MeasureWorstTick(name));
        }
    }

    static List<string> LevelNames()
    {
        using var run = StartRun();
        return [.. DirectStart.AllLevels.Select(static level => level.Name)];
    }

    static LevelData FindLevel(string name) => DirectStart.AllLevels.Single(level => level.Name == name);

    /// <summary>
    /// Loads the level as the game does, from a room with next to nothing in it. The fades run unthrottled, and hardly count.
    /// </summary>
    /// <returns>Also the teleport points at which the player can stand; one null if the level has none.</returns>
    static (double Seconds, List<string?> Points) MeasureLoad(string name)
    {
        using var run = StartRun();
        using var window = OpenWindow();
        Scenes.Add(new EmptyRoom());
        Scenes.Load(nameof(EmptyRoom));
        Play(run, seconds: 2);
        DrawFrame(window);

        var start = Stopwatch.GetTimestamp();
        LevelManager.instance!.LoadLevel(FindLevel(name));
        while (LevelManager.instance.IsLoadingLevel())
            run.Tick();

        DrawFrame(window);
        var points = VXTeleportManager
            .Points.Where(static point => point is not LevelEntryTeleportPoint)
            .Select(static point => point.Data.Name);
        return (Stopwatch.GetElapsedTime(start).TotalSeconds, [.. points.DefaultIfEmpty()]);
    }

    /// <summary>
    /// The time is the mean of all rounds. The bytes are those of the quietest round: a line that begins, or a sound, allocates.
    /// </summary>
    static PointCost MeasurePoint(string name, string? point)
    {
        using var run = Enter(name, point);
        using var window = OpenWindow();
        var view = MeasureViews(run, window);
        var rounds = Enumerable.Range(0, ROUNDS).Select(_ => MeasureTickCost(run, (int)(ROUND_TIME * Time.Rate))).ToList();
        return new(point, new TickCost(rounds.Average(static round => round.Milliseconds), rounds.Min(static round => round.Bytes)), view);
    }

    static RenderBudget.ViewCost MeasureViews(Run run, Window window)
    {
        var worst = RenderBudget.MeasureFromHere(window);
        if (
            Scenes.FindFirst<FloorRotator>() is not { } rotator
            || VXTeleportManager.GetCurrentPoint()?.Object.GetInParents<FloorRotator>() == rotator
        )
            return worst;

        if (rotator.Object.Get<ApparentSizeLOD>() is { Level: VXLODObject.LODLevel.Hidden })
            return worst;

        var start = rotator.CurrentRotationIndex;
        for (var orientation = 0; orientation < rotator._RotationSettings.Length; orientation++)
        {
            if (orientation == start)
                continue;

            rotator.Rotate(orientation);
            run.Tick();
            var view = RenderBudget.MeasureFromHere(window);
            worst = (view.Triangles > worst.Triangles ? view : worst) with { Calls = Math.Max(view.Calls, worst.Calls) };
        }

        rotator.Rotate(start);
        return worst;
    }

    static double MeasureFrameRate(string name, PointCost heaviest)
    {
        using var run = Enter(name, heaviest.Point);
        using var window = OpenWindow();
        return MeasureFramesPerSecond(run, window, () => RenderBudget.Aim(Headset.HeadCamera!.Transform.Position, heaviest.View.Rotation));
    }

    /// <summary>
    /// The slowest tick while the elevator takes the player to every floor; in a level without one, while the player stands there. All
    /// rides are alike, so each tick counts with its best time: the others show what else the machine had to do.
    /// </summary>
    static double MeasureWorstTick(string name)
    {
        var best = MeasureRide(name);
        for (var ride = 1; ride < RIDES; ride++)
            best = [.. best.Zip(MeasureRide(name), Math.Min)];

        return best.Max();
    }

    static List<double> MeasureRide(string name)
    {
        using var run = Enter(name, point: null);
        var ticks = new List<double>();
        var elevator = ElevatorManager.ActiveElevator;
        if (elevator is not null)
            VXTeleportManager.TeleportToPoint(elevator.TeleportPoint, instantly: true);

        foreach (var floor in Scenes.FindAll<Floor>().OrderBy(static floor => floor.Data.FloorNumber).DefaultIfEmpty())
        {
            if (floor is not null)
                elevator?.MoveToFloor(floor.Data, instantly: false);

            for (var tick = 0; tick < FLOOR_TIME * Time.Rate; tick++)
                ticks.Add(MillisecondsPerTick(run, ticks: 1));
        }

        return ticks;
    }

    static Run Enter(string name, string? point)
    {
        var run = StartRun();
        var level = FindLevel(name);
        DirectStart.Load(level.Scene, level, point);
        Play(run, SETTLE_TIME);
        return run;
    }

    static void Play(Run run, float seconds) => MillisecondsPerTick(run, (int)(seconds * Time.Rate));

    sealed record PointCost(string? Point, TickCost Tick, RenderBudget.ViewCost View);

    sealed class EmptyRoom : GameScene
    {
        protected override void Populate() { }
    }
}
