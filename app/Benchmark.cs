using System.Diagnostics;
using Vorlix.InteractionSystem;
using Vorlix.Locomotion;

/// <summary>
/// Measures how fast the game is on this machine, one figure a line. Times and bytes are means over all that follows a fixed warm-up:
/// nothing is picked, so whatever else the machine does shows in the times.
/// </summary>
static class Benchmark
{
    const int THINGS = 300;
    const int SETTLING = 2000;                // ticks

    /// <param name="withThrows">Which takes a minute more.</param>
    public static void Print(bool withThrows)
    {
        // Not among the figures: those may go into a file.
        Console.Error.WriteLine("Measuring takes about a minute.");
        // Once for the compiler to see what matters, then for us.
        MeasureThings();
        var things = Enumerable.Range(0, 4).Select(static _ => MeasureThings()).ToArray();
        Tell("rest_300_tick_ms", things.Average(static round => round.AtRest.Milliseconds));
        Tell("rest_300_alloc_bytes", things.Average(static round => round.AtRest.Bytes));
        Tell("falling_300_tick_ms", things.Average(static round => round.Falling));
        Tell("hooks_10000_tick_ms", MeasureHooks());
        Tell("speedup_no_draw", 1000 / Time.DEFAULT_RATE / MeasureRoom());
        var busy = MeasureHands();
        Tell("hands_busy_tick_ms", busy.Milliseconds);
        Tell("hands_busy_alloc_bytes", busy.Bytes);
        MeasureDrawing();
        Tell("first_frame_s", MeasureStart(ticks: 1));
        Tell("start_to_first_scene_s", MeasureStart(TicksToFirstScene()));
        if (withThrows)
            Tell("throws_1000_lost", CountLostThrows());
    }

    static void Tell(string name, double value) => Console.WriteLine(FormattableString.Invariant($"{name}: {value:0.####}"));

    static (double Falling, Cost AtRest) MeasureThings()
    {
        var bodies = new List<Body>();
        using var run = Enter();
        for (var i = 0; i < THINGS; i++)
        {
            var thing = new SceneObject("Thing");
            thing.Transform.Position = new Vector3(i % 10 * 0.25f - 1.2f, 1.5f + i / 100 * 0.3f, i / 10 % 10 * 0.25f - 2);
            thing.Add(new MeshRenderer { Mesh = Mesh.Box(new Vector3(0.12f)) });
            thing.Add(new BoxCollider { Size = new Vector3(0.12f) });
            bodies.Add(thing.Add(new Body()));
        }

        // The fall, the landing and the tumble: once the first one sleeps, the ticks get cheap.
        var (falling, ticks) = (0d, 0);
        for (; ticks < SETTLING && !bodies.Exists(static body => body.IsAsleep); ticks++)
            falling += MillisecondsATick(run, ticks: 1);

        MillisecondsATick(run, SETTLING);
        return (falling / ticks, CostOfATick(run, ticks: 2000));
    }

    /// <summary>Hands that take and throw without a rest, in a room full of things, with all that the trainer has to say to it.</summary>
    static Cost MeasureHands()
    {
        using var run = EnterTraining();
        var names = (ReadOnlySpan<string>)["battery", "box_small", "ball", "key"];
        for (var i = Scenes.FindAll<VXPhysicsInteractiveObject>().Count; i < THINGS; i++)
        {
            // In front of the counter, in three layers.
            var place = new Vector3(-2.2f + i % 14 * 0.4f, 0.4f + i / 98 * 0.4f, -3.1f + i / 14 % 7 * 0.3f);
            Training.MakePlaything(names[i % names.Length]).Transform.Position = place;
        }

        // Most lie out of reach. Three hundred that come home would be another measurement.
        var things = Scenes.FindAll<VXPhysicsInteractiveObject>();
        things.ForEach(static thing => thing._useItemRetrieval = false);
        _ = new BusyHands(things);
        MillisecondsATick(run, ticks: 5000);
        return CostOfATick(run, ticks: 5000);
    }

    /// <summary>
    /// Takes things from all sides and throws them everywhere, a thousand times. Counts what is lost for good, what a hand still has a
    /// claim to, and every error in the log.
    /// </summary>
    static int CountLostThrows()
    {
        const int THROWS = 1000;
        const float OUT_OF_THE_ROOM = 6;      // metres from any place to stand
        using var run = EnterTraining();
        var faults = 0;
        Log.Written += entry => faults += entry.Level == LogLevel.Error ? 1 : 0;
        var things = Scenes.FindAll<VXPhysicsInteractiveObject>();
        var hands = new BusyHands(things);
        while (hands.Throws < THROWS)
            run.Tick();

        // Whatever is under way comes down, or home.
        hands.AreIdle = true;
        MillisecondsATick(run, ticks: 3000);
        return faults + things.Count(static thing => thing.HasInteractor() || IsLost(thing.Transform.Position));

        static bool IsLost(Vector3 place) =>
            VXTeleportManager.GetNearestActiveTeleportPointToPosition(place) is not { } point || Vector3.Distance(point.Transform.Position, place) > OUT_OF_THE_ROOM;
    }

    static Run EnterTraining()
    {
        var run = new Run();
        Log.IsSilent = true;
        Havrel.Begin();
        Scenes.Load(nameof(Training));
        run.Tick();
        return run;
    }

    static double MeasureHooks()
    {
        using var run = new Run();
        for (var i = 0; i < 10_000; i++)
            new SceneObject("Idler").Add(new Idler());

        MillisecondsATick(run, ticks: 500);
        return MillisecondsATick(run, ticks: 1000);
    }

    static double MeasureRoom()
    {
        using var run = Enter();
        MillisecondsATick(run, ticks: 2000);
        return MillisecondsATick(run, ticks: 2000);
    }

    static void MeasureDrawing()
    {
        const int FRAMES = 150;
        using var run = Enter();
        using var window = new Window("Benchmark", 1280, 720, isHidden: true);
        Draw(200);
        var start = Stopwatch.GetTimestamp();
        Draw(FRAMES);
        Tell("draw_720p_fps", FRAMES / Stopwatch.GetElapsedTime(start).TotalSeconds);

        var (calls, triangles) = HeaviestView.Find(window);
        Tell("draw_calls", calls);
        Tell("triangles", triangles);

        void Draw(int frames)
        {
            for (var i = 0; i < frames; i++)
            {
                run.Tick();
                window.Draw();
                window.Show();
                window.Gl.Finish();
            }
        }
    }

    /// <summary>How long the way is through settings and splash, until the first scene has had its first turn.</summary>
    static int TicksToFirstScene()
    {
        using var run = new Run();
        Log.IsSilent = true;
        Havrel.Begin();
        Scenes.Load(Scenes.Known[0].Name);
        while (Scenes.Active.Name != Havrel.FIRST_SCENE)
            run.Tick();

        return (int)Time.Tick + 1;
    }

    /// <summary>
    /// Seconds from asking the system for the game until a picture of this tick is there. Nobody waits for the clock on the way,
    /// so the time that a splash is meant to be looked at hardly counts.
    /// </summary>
    static double MeasureStart(int ticks)
    {
        var picture = Path.GetTempFileName();
        var seconds = new double[3];
        for (var i = 0; i < seconds.Length; i++)
        {
            var start = Stopwatch.GetTimestamp();
            using var game = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, ["--ticks", $"{ticks}", "--picture", picture]) { RedirectStandardError = true })!;
            var log = game.StandardError.ReadToEnd();
            game.WaitForExit();
            if (game.ExitCode != 0)
                throw new InvalidOperationException($"The game didn't start: {log}");

            seconds[i] = Stopwatch.GetElapsedTime(start).TotalSeconds;
        }

        File.Delete(picture);
        return seconds.Average();
    }

    /// <summary>A visit to the reception, where somebody stands and looks.</summary>
    static Run Enter()
    {
        var run = new Run();
        Log.IsSilent = true;
        Havrel.Begin();
        Headset.Source = new MouseAndKeyboard(new Desk());
        Scenes.Load(nameof(Hub));
        run.Tick();
        return run;
    }

    /// <summary>With the bytes of all threads: sounds are decoded on others.</summary>
    static Cost CostOfATick(Run run, int ticks)
    {
        var before = GC.GetTotalAllocatedBytes(precise: true);
        var milliseconds = MillisecondsATick(run, ticks);
        return new Cost(milliseconds, (GC.GetTotalAllocatedBytes(precise: true) - before) / (double)ticks);
    }

    static double MillisecondsATick(Run run, int ticks)
    {
        var start = Stopwatch.GetTimestamp();
        for (var i = 0; i < ticks; i++)
            run.Tick();

        return Stopwatch.GetElapsedTime(start).TotalMilliseconds / ticks;
    }

    readonly record struct Cost(double Milliseconds, double Bytes);

    sealed class Idler : Component
    {
        protected override void OnTick() { }
    }
}
