namespace Engine;

internal struct Particle
{
    public Vector3 Position, Velocity;

    /// <summary>0 at its birth, 1 at its end.</summary>
    public float Age;

    /// <summary>How much it ages in a second.</summary>
    public float Pace;

    public float Size;

    /// <summary>Radians, and radians a second.</summary>
    public float Turn, Spin;

    public int Sprite, Tint;
}

/// <summary>The living particles of one effect, oldest first.</summary>
internal sealed class ParticleCrowd
{
    const float WORLD_GRAVITY = 9.81f;

    Particle[] _members = [];

    public int Count { get; private set; }

    public ReadOnlySpan<Particle> Members => _members.AsSpan(0, Count);

    /// <summary>Around their middles.</summary>
    public Bounds Bounds { get; private set; } = Bounds.EMPTY;

    /// <summary>The size of the largest, and the speed of the fastest.</summary>
    public float Largest { get; private set; }
    public float Fastest { get; private set; }

    public void Reserve(int count) => Array.Resize(ref _members, Math.Max(_members.Length, count));

    public void Add(in Particle particle)
    {
        if (Count == _members.Length)
            Array.Resize(ref _members, Math.Max(16, Count * 2));

        _members[Count++] = particle;
        Bounds = Bounds.With(particle.Position);
        (Largest, Fastest) = (Math.Max(Largest, particle.Size), Math.Max(Fastest, particle.Velocity.Length()));
    }

    public void Clear() => (Count, Bounds, Largest, Fastest) = (0, Bounds.EMPTY, 0, 0);

    public void Step(float seconds, float gravity, float drag)
    {
        var fall = new Vector3(0, -WORLD_GRAVITY * gravity * seconds, 0);
        var slowing = MathF.Exp(-drag * seconds);
        var before = Members;
        Clear();
        // Those who live on move up in the same list.
        foreach (var member in before)
        {
            var particle = member;
            particle.Age += particle.Pace * seconds;
            if (particle.Age >= 1)
                continue;

            var velocity = particle.Velocity;
            particle.Velocity = (velocity + fall) * slowing;
            particle.Position += (velocity + particle.Velocity) * (seconds / 2);
            particle.Turn += particle.Spin * seconds;
            Add(particle);
        }
    }
}
