using Jitter2;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>The physical side of the run: where things fall, push and rest.</summary>
public sealed class Space : IDisposable
{
    readonly List<Body> _bodies = [];

    internal World World { get; } = new() { Gravity = new JVector(0, -9.81f, 0) };

    internal void Add(Body body) => _bodies.Add(body);

    internal void Remove(Body body) => _bodies.Remove(body);

    internal void Step(float seconds)
    {
        foreach (var body in _bodies)
            body.Lead(seconds);

        World.Step(seconds, multiThread: false);

        foreach (var body in _bodies)
            body.Follow();
    }

    public void Dispose() => World.Dispose();
}
