using System.Diagnostics;

/// <summary>
/// Measures performance on this machine and prints one figure per line. Times and bytes are plain means over everything after a fixed
/// warm-up. No outliers are dropped, so other load on the machine shows in the times.
/// </summary>
static class Benchmark
{
    const int OBJECT_COUNT = 300;
    const int SETTLE_TICKS = 2000;

    /// <param name="withThrows">Also runs the throw stress test, which takes another minute.</param>
    public static void Print(bool withThrows)
    {
        // To stderr, since the figures on stdout may be redirected to a file.
        Console.Error.WriteLine("Measuring takes about a minute.");
        // The first round only warms up the JIT.
        MeasureBodies();
        var rounds = Enumerable.Range(0, 4).Select(static _ => MeasureBodies()).ToArray();
        Report("rest_300_tick_ms", rounds.Average(static round => round.AtRest.Milliseconds));
        Report("rest_300_alloc_bytes", rounds.Average(static round => round.AtRest.Bytes));
        Report("falling_300_tick_ms", rounds.Average(static round => round.Falling));
        Report("hooks_10000_tick_ms", MeasureHooks());
        Report("speedup_no_draw", 1000 / Time.DEFAULT_RATE / MeasureIdleHub());
        var busy = MeasureHands();
        Report("hands_busy_tick_ms", busy.Milliseconds);
        Report("hands_busy_alloc_bytes", busy.Bytes);
        var talkers = MeasureTalkers();
        Report("talkers_6_tick_ms", talkers.Milliseconds);
        Report("talkers_6_alloc_bytes", talkers.Bytes);
        MeasureDrawing();
        Report("first_frame_s", MeasureStartup(ticks: 1));
        Report("start_to_first_scene_s", MeasureStartup(TicksToFirstScene()));
        if (withThrows)
            Report("throws_1000_lost", CountLostThrows());
    }

    /// <summary>Bytes are rounded to whole ones.</summary>
    public static void Report(string name, double value) =>
        Console.WriteLine(
            FormattableString.Invariant($"{name}: {(name.EndsWith("_bytes", StringComparison.Ordinal) ? Math.Round(value) : value):0.####}")
        );

    static (double Falling, TickCost AtRest) MeasureBodies()
    {
        var bodies = new List<Body>();
        using var run = LoadHub();
        for (var i = 0; i < OBJECT_COUNT; i++)
        {
            var item = new SceneObject("Thing");
            item.Transform.Position = new Vector3(i % 10 * 0.25f - 1.2f, 1.5f + i / 100 * 0.3f, i / 10 % 10 * 0.25f - 2);
            item.Add(new MeshRenderer { Mesh = Mesh.Box(new Vector3(0.12f)) });
            item.Add(new BoxCollider { Size = new Vector3(0.12f) });
            bodies.Add(item.Add(new Body()));
        }

        // Only time the ticks before the first body sleeps: later ones are cheap.
        var (falling, ticks) = (0d, 0);
        for (; ticks < SETTLE_TICKS && !bodies.Exists(static body => body.IsAsleep); ticks++)
            falling += MillisecondsPerTick(run, ticks: 1);

        MillisecondsPerTick(run, SETTLE_TICKS);
        return (falling / ticks, MeasureTickCost(run, ticks: 2000));
    }

    /// <summary>
    /// Six characters in the hub talk and look at the player. The time is over all ticks. The bytes are over those in which all six are
    /// in the middle of a line, typing and babbling: opening a line allocates.
    /// </summary>
    static TickCost MeasureTalkers()
    {
        const int TALKERS = 6,
            TICKS = 6000;
        using var run = LoadHub();
        var controllers = new List<TextTreeController>();
        for (var i = 0; i < TALKERS; i++)
        {
            var place = new SceneObject("Talker") { ActiveSelf = false };
            place.Transform.Position = new Vector3(i * 0.8f - 2, 0, -2);
            var tree = new TextTreeData { Name = "Receptionist_Dozewell" }
                .Remark("Overtime", next: "Overtime")
                .Gesturing("explain");
            var talker = CharacterBuilder
                .Place(Cast.Trainer with { Name = $"Talker {i}" }, place.Transform, new Talker())
                .Speaks(new Speaker(place.Transform), tree);
            place.ActiveSelf = true;
            controllers.Add(talker.PlayTextTree(tree)!);
        }

        MillisecondsPerTick(run, SETTLE_TICKS);
        var (milliseconds, bytes, typingTicks) = (0d, 0d, 0);
        for (var tick = 0; tick < TICKS; tick++)
        {
            var wasTyping = AllType();
            var cost = MeasureTickCost(run, ticks: 1);
            milliseconds += cost.Milliseconds;
            if (wasTyping && AllType())
            {
                bytes += cost.Bytes;
                typingTicks++;
            }
        }

        return new TickCost(milliseconds / TICKS, bytes / typingTicks);

        bool AllType() => controllers.TrueForAll(static controller => controller.IsTyping() && controller.IsPlayingVO());
    }

    /// <summary>
    /// Tick cost of nonstop grabbing and throwing in a room full of items. The characters and the puzzles' things are left alone, or their
    /// reactions would count too.
    /// </summary>
    static TickCost MeasureHands()
    {
        using var run = LoadTraining();
        Scenes.FindAll<TalkingCharacter>().ForEach(static character => character.Object.ActiveSelf = false);
        var names = (ReadOnlySpan<string>)["battery", "box_small", "ball", "block_1"];
        List<VXPhysicsInteractiveObject> items = [];
        for (var i = Scenes.FindAll<VXPhysicsInteractiveObject>().Count; i < OBJECT_COUNT; i++)
        {
            // In front of the bench and clear of the car, in three layers.
            var item = Playthings.Create(names[i % names.Length]);
            item.Transform.Position = new Vector3(-3.7f + i % 14 * 0.37f, 0.4f + i / 98 * 0.4f, -3 + i / 14 % 7 * 0.28f);
            items.Add(item.Get<VXPhysicsInteractiveObject>()!);
        }

        // Most items lie out of reach, and retrieving three hundred of them would skew the measurement.
        Scenes.FindAll<VXPhysicsInteractiveObject>().ForEach(static item => item._useItemRetrieval = false);
        _ = new ThrowingBot(items);
        MillisecondsPerTick(run, ticks: 5000);
        return MeasureTickCost(run, ticks: 5000);
    }

    /// <summary>
    /// Grabs and throws items in random directions a thousand times. Returns the number of items that are lost or still attached to a
    /// hand, plus the number of logged errors.
    /// </summary>
    static int CountLostThrows()
    {
        const int THROWS = 1000;
        const float LOST_DISTANCE = 6; // metres from the nearest teleport point
        using var run = LoadTraining();
        var errors = 0;
        Log.Written.AddCallback(entry => errors += entry.Level == LogLevel.Error ? 1 : 0);
        // The snack bar is closed during the class, and its things aren't brought back to other places.
        var items = Scenes
            .FindAll<VXPhysicsInteractiveObject>()
            .FindAll(static item =>
                VXTeleportManager.Points.Any(place =>
                    place.GetAccessibility() == VXTeleportPoint.Accessibility.Available
                    && VXPhysicsInteractiveObject.IsWithinReach(place, item.Transform.Position)
                )
            );
        var hands = new ThrowingBot(items);
        while (hands.ThrowCount < THROWS)
            run.Tick();

        // Let airborne items land or be retrieved.
        hands.IsIdle = true;
        MillisecondsPerTick(run, ticks: 3000);
        return errors + items.Count(static item => item.HasInteractor() || IsLost(item.Transform.Position));

        static bool IsLost(Vector3 position) =>
            VXTeleportManager.GetNearestActiveTeleportPointToPosition(position) is not { } point
            || Vector3.Distance(point.Transform.Position, position) > LOST_DISTANCE;
    }

    static Run LoadTraining()
    {
        var run = StartRun();
        Scenes.Load(nameof(Training));
        run.Tick();
        return run;
    }

    static double MeasureHooks()
    {
        using var run = new Run();
        for (var i = 0; i < 10_000; i++)
            new SceneObject("Idler").Add(new EmptyTicker());

        MillisecondsPerTick(run, ticks: 500);
        return MillisecondsPerTick(run, ticks: 1000);
    }

    static double MeasureIdleHub()
    {
        using var run = LoadHub();
        MillisecondsPerTick(run, ticks: 2000);
        return MillisecondsPerTick(run, ticks: 2000);
    }

    static void MeasureDrawing()
    {
        using var run = LoadHub();
        using var window = OpenWindow();
        Report("draw_720p_fps", MeasureFramesPerSecond(run, window));

        var (calls, triangles) = RenderBudget.MeasureWorstCase(window);
        Report("draw_calls", calls);
        Report("triangles", triangles);
    }

    /// <summary>One tick and one picture to a frame.</summary>
    /// <param name="beforeDraw">Runs after each tick.</param>
    public static double MeasureFramesPerSecond(Run run, Window window, Action? beforeDraw = null)
    {
        const int FRAMES = 150;
        Draw(200);
        var start = Stopwatch.GetTimestamp();
        Draw(FRAMES);
        return FRAMES / Stopwatch.GetElapsedTime(start).TotalSeconds;

        void Draw(int frames)
        {
            for (var i = 0; i < frames; i++)
            {
                run.Tick();
                beforeDraw?.Invoke();
                DrawFrame(window);
            }
        }
    }

    public static Window OpenWindow() => new("Benchmark", 1280, 720, isHidden: true);

    public static void DrawFrame(Window window)
    {
        window.Draw();
        window.Present();
        window.Gl.Finish();
    }

    /// <summary>Ticks from startup, through settings and splash, up to and including the first tick of the first scene.</summary>
    static int TicksToFirstScene()
    {
        using var run = StartRun();
        Scenes.Load(Scenes.Builders[0].Name);
        while (Scenes.Active.Name != Havrel.FIRST_SCENE)
            run.Tick();

        return (int)Time.Tick + 1;
    }

    /// <summary>
    /// Seconds from process launch until a screenshot of the given tick is saved. Ticks run unthrottled, so the splash screen's
    /// display time hardly counts.
    /// </summary>
    static double MeasureStartup(int ticks)
    {
        var screenshot = Path.GetTempFileName();
        var seconds = new double[3];
        for (var i = 0; i < seconds.Length; i++)
        {
            var start = Stopwatch.GetTimestamp();
            using var game = Process.Start(
                new ProcessStartInfo(Environment.ProcessPath!, ["--ticks", $"{ticks}", "--picture", screenshot])
                {
                    RedirectStandardError = true,
                }
            )!;
            var log = game.StandardError.ReadToEnd();
            game.WaitForExit();
            if (game.ExitCode != 0)
                throw new InvalidOperationException($"The game didn't start: {log}");

            seconds[i] = Stopwatch.GetElapsedTime(start).TotalSeconds;
        }

        File.Delete(screenshot);
        return seconds.Average();
    }

    /// <summary>Starts a run with an idle player, and no scene yet.</summary>
    public static Run StartRun()
    {
        var run = new Run();
        Log.IsSilent = true;
        Havrel.Initialize();
        Headset.Source = new MouseAndKeyboard(new DesktopInput());
        return run;
    }

    static Run LoadHub()
    {
        var run = StartRun();
        // In the cabin, since at the counter the welcome would be playing.
        DirectStart.Load(nameof(Hub), pointName: FloorBuilder.CabinPoint.Name);
        run.Tick();
        return run;
    }

    /// <summary>Mean time and allocations per tick. Counts the allocations of all threads, since sounds decode on workers.</summary>
    public static TickCost MeasureTickCost(Run run, int ticks)
    {
        var before = GC.GetTotalAllocatedBytes(precise: true);
        var milliseconds = MillisecondsPerTick(run, ticks);
        return new TickCost(milliseconds, (GC.GetTotalAllocatedBytes(precise: true) - before) / (double)ticks);
    }

    public static double MillisecondsPerTick(Run run, int ticks)
    {
        var start = Stopwatch.GetTimestamp();
        for (var i = 0; i < ticks; i++)
            run.Tick();

        return Stopwatch.GetElapsedTime(start).TotalMilliseconds / ticks;
    }

    public readonly record struct TickCost(double Milliseconds, double Bytes);

    sealed class EmptyTicker : Component
    {
        protected override void OnTick() { }
    }

    sealed class Talker : TalkingCharacter;
}
