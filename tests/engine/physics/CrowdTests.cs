using System.Text;

/// <summary>Physics with many bodies, where the smallest difference is amplified and the simulation's lists have to grow.</summary>
public sealed class CrowdTests
{
    const string HAIL = "hail",
        SLEEPERS = "sleepers";

    /// <summary>Hash codes are seeded per process, so only a second process can reveal a dependence on them.</summary>
    [Theory]
    [InlineData(HAIL)]
    [InlineData(SLEEPERS)]
    public void The_simulation_is_deterministic_across_processes(string scene)
    {
        using var other = OwnProcess.Start(nameof(CrowdTests), scene);
        var log = Play(scene);

        Assert.Contains("enters", log);
        Assert.Equal(log, other.StandardOutput.ReadToEnd());
    }

    [Fact]
    public void The_physics_librarys_lists_can_be_preallocated()
    {
        using var run = new Run();
        var messages = new List<string>();
        Log.Written.AddCallback(entry => messages.Add(entry.Text));

        Box(Vector3.Zero, Vector3.One).Add(new Body());

        Assert.True(messages.Count == 0, string.Join('\n', messages));
    }

    [Fact]
    public void A_new_peak_of_fast_bodies_leaves_no_garbage()
    {
        using var run = new Run();
        Box(-Vector3.UnitY, new Vector3(100, 1, 100));
        var things = Enumerable
            .Range(0, 100)
            .Select(static i => Box(new Vector3(i % 10, 0, i / 10) * 0.5f, new Vector3(0.1f)).Add(new Body()))
            .ToArray();
        var flung = 0;

        Assert.Equal(
            0,
            Garbage.Of(() =>
            {
                flung += 10;
                foreach (var thing in things.AsSpan(0, flung))
                    thing.Velocity = new Vector3(12, 0, 0);

                run.Tick(100);
            })
        );
    }

    /// <summary>Runs a scene and returns a log of its enter events and the final poses of all bodies.</summary>
    internal static string Play(string scene)
    {
        using var run = new Run();
        var log = new StringBuilder();
        (scene == HAIL ? Hail : (Action<Run, StringBuilder>)Sleepers)(run, log);
        foreach (var body in Scenes.FindAll<Body>())
            log.AppendLine($"{body.Transform.ToWorld}");

        return log.ToString();
    }

    /// <summary>Heaps of rough and smooth bodies fall asleep on a floor, and some are repeatedly thrown at the others.</summary>
    static void Hail(Run run, StringBuilder log)
    {
        var random = new RandomSource(5);
        foreach (var side in (Vector3[])[Vector3.UnitX, -Vector3.UnitX, Vector3.UnitY, -Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitZ])
            Box(side * 3, new Vector3(4));

        Box(-Vector3.UnitY, new Vector3(0.3f), isTrigger: true).Add(new EventLogger(log));
        var things = new Body[150];
        for (var i = 0; i < things.Length; i++)
        {
            var thing = Box(new Vector3(i % 7 - 3, i / 49 - 4, i / 7 % 7 - 3) * 0.22f, new Vector3(random.Range(0.05f, 0.2f)));
            thing.Get<Collider>()!.Friction = random.Range(0.3f, 1);
            things[i] = thing.Add(new Body { CollisionDetection = CollisionDetection.Continuous });
        }

        for (var tick = 0; tick < 600; tick++)
        {
            if (tick % 150 > 120)
                things[random.Range(0, things.Length)].Velocity = (random.Direction() with { Y = 0 }) * 12;

            run.Tick();
        }
    }

    /// <summary>Balls fall asleep at the corners of triggers, and one after the other is nudged in.</summary>
    static void Sleepers(Run run, StringBuilder log)
    {
        var balls = new SceneObject[40];
        for (var i = 0; i < balls.Length; i++)
        {
            Box(new Vector3(i, 0, 0), new Vector3(0.2f), isTrigger: true).Add(new EventLogger(log));
            balls[i] = new SceneObject("Ball");
            balls[i].Transform.Position = new Vector3(i + 0.172f, 0.172f, 0);
            balls[i].Add(new SphereCollider { Radius = 0.1f });
            balls[i].Add(new Body { IsKinematic = true });
        }

        run.Tick(80);

        foreach (var ball in balls)
        {
            ball.Transform.Position -= new Vector3(0.003f, 0.003f, 0);
            run.Tick();
        }
    }

    static SceneObject Box(Vector3 position, Vector3 size, bool isTrigger = false)
    {
        var box = new SceneObject("Box");
        box.Transform.Position = position;
        box.Add(new BoxCollider { Size = size, IsTrigger = isTrigger });
        return box;
    }

    sealed class EventLogger(StringBuilder log) : Component
    {
        protected override void OnTriggerEnter(CollisionPair touch) =>
            log.AppendLine($"{Time.Tick}: {touch.Other.Transform.Position} enters");
    }
}
