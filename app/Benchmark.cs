using System.Diagnostics;
using Vorlix.InteractionSystem;
using Vorlix.Locomotion;

/// <summary>Measures how fast the game is on this machine, one figure a line.</summary>
static class Benchmark
{
    const int THINGS = 300;

    /// <param name="withThrows">Which takes a minute more.</param>
    public static void Print(bool withThrows)
    {
        // Not among the figures: those may go into a file.
        Console.Error.WriteLine("Measuring takes about a minute.");
        // Once for the compiler to see what matters, then for us: whatever else the machine does can only add to a figure.
        MeasureThings();
        var (falling, rest, garbage) = MeasureThings();
        for (var i = 0; i < 3; i++)
        {
            var again = MeasureThings();
            (falling, rest, garbage) = (Math.Min(falling, again.Falling), Math.Min(rest, again.AtRest), Math.Min(garbage, again.Garbage));
        }

        Tell("rest_300_tick_ms", rest);
        Tell("rest_300_alloc_bytes", garbage);
        Tell("falling_300_tick_ms", falling);
        Tell("hooks_10000_tick_ms", MeasureHooks());
        Tell("speedup_no_draw", 1000 / Time.DEFAULT_RATE / MeasureRoom());
        var (busy, busyGarbage) = MeasureHands();
        Tell("hands_busy_tick_ms", busy);
        Tell("hands_busy_alloc_bytes", busyGarbage);
        MeasureDrawing();
        Tell("first_frame_s", MeasureStart(ticks: 1));
        Tell("start_to_first_scene_s", MeasureStart(TicksToFirstScene()));
        if (withThrows)
            Tell("throws_1000_lost", CountLostThrows());
    }

    static void Tell(string name, double value) => Console.WriteLine(FormattableString.Invariant($"{name}: {value:0.####}"));

    static (double Falling, double AtRest, double Garbage) MeasureThings()
    {
        using var run = Enter();
        for (var i = 0; i < THINGS; i++)
        {
            var thing = new SceneObject("Thing");
            thing.Transform.Position = new Vector3(i % 10 * 0.25f - 1.2f, 1.5f + i / 100 * 0.3f, i / 10 % 10 * 0.25f - 2);
            thing.Add(new MeshRenderer { Mesh = Mesh.Box(new Vector3(0.12f)) });
            thing.Add(new BoxCollider { Size = new Vector3(0.12f) });
            thing.Add(new Body());
        }

        var falling = MillisecondsATick(run, ticks: 144);
        var bodies = Scenes.FindAll<Body>();
        for (var left = 5000; left > 0 && !bodies.TrueForAll(static body => body.IsKinematic || body.IsAsleep); left--)
            run.Tick();

        MillisecondsATick(run, ticks: 500);
        var before = GC.GetAllocatedBytesForCurrentThread();
        var rest = MillisecondsATick(run, ticks: 2000);
        return (falling, rest, (GC.GetAllocatedBytesForCurrentThread() - before) / 2000d);
    }

    /// <summary>Hands that take and throw without a rest, in a room full of things.</summary>
    /// <returns>The time of a usual round, and the garbage of a quiet one: in which the trainer says nothing and no heap is higher than ever.</returns>
    static (double Busy, double Garbage) MeasureHands()
    {
        // In one round each hand throws twice.
        const int ROUNDS = 30, ROUND = 130;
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
        var (times, garbage) = (new double[ROUNDS], long.MaxValue);
        for (var i = 0; i < ROUNDS; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            times[i] = MillisecondsATick(run, ROUND);
            garbage = Math.Min(garbage, GC.GetAllocatedBytesForCurrentThread() - before);
        }

        Array.Sort(times);
        return (times[ROUNDS / 2], garbage / (double)ROUND);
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
        var least = double.MaxValue;
        for (var i = 0; i < 3; i++)
        {
            var start = Stopwatch.GetTimestamp();
            using var game = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, ["--ticks", $"{ticks}", "--picture", picture]) { RedirectStandardError = true })!;
            var log = game.StandardError.ReadToEnd();
            game.WaitForExit();
            if (game.ExitCode != 0)
                throw new InvalidOperationException($"The game didn't start: {log}");

            least = Math.Min(least, Stopwatch.GetElapsedTime(start).TotalSeconds);
        }

        File.Delete(picture);
        return least;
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

    static double MillisecondsATick(Run run, int ticks)
    {
        var start = Stopwatch.GetTimestamp();
        for (var i = 0; i < ticks; i++)
            run.Tick();

        return Stopwatch.GetElapsedTime(start).TotalMilliseconds / ticks;
    }

    sealed class Idler : Component
    {
        protected override void OnTick() { }
    }
}
