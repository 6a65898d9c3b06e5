namespace Engine;

internal struct Particle
{
    public Vector3 Position, Velocity;

    /// <summary>0 at its birth, 1 at its end.</summary>
    public float Age;

    /// <summary>How much it ages in a second.</summary>
    public float AgeRate;

    public float Size;

    /// <summary>Radians, and radians a second.</summary>
    public float Rotation, AngularVelocity;

    public int SpriteIndex, PaletteIndex;
}

/// <summary>The living particles of one effect, oldest first.</summary>
internal sealed class ParticleBuffer
{
    const float WORLD_GRAVITY = 9.81f;

    Particle[] _particles = [];

    public int Count { get; private set; }

    public ReadOnlySpan<Particle> Particles => _particles.AsSpan(0, Count);

    /// <summary>Around their middles.</summary>
    public Bounds Bounds { get; private set; } = Bounds.EMPTY;

    /// <summary>The size of the largest, and the speed of the fastest.</summary>
    public float MaxSize { get; private set; }
    public float MaxSpeed { get; private set; }

    public void Reserve(int count) => Array.Resize(ref _particles, Math.Max(_particles.Length, count));

    public void Add(in Particle particle)
    {
        if (Count == _particles.Length)
            Array.Resize(ref _particles, Math.Max(16, Count * 2));

        _particles[Count++] = particle;
        Bounds = Bounds.Including(particle.Position);
        (MaxSize, MaxSpeed) = (Math.Max(MaxSize, particle.Size), Math.Max(MaxSpeed, particle.Velocity.Length()));
    }

    public void Clear() => (Count, Bounds, MaxSize, MaxSpeed) = (0, Bounds.EMPTY, 0, 0);

    public void Step(float seconds, float gravity, float drag)
    {
        var gravityStep = new Vector3(0, -WORLD_GRAVITY * gravity * seconds, 0);
        var damping = MathF.Exp(-drag * seconds);
        var before = Particles;
        Clear();
        // Those who live on move up in the same list.
        foreach (var previous in before)
        {
            var particle = previous;
            particle.Age += particle.AgeRate * seconds;
            if (particle.Age >= 1)
                continue;

            var velocity = particle.Velocity;
            particle.Velocity = (velocity + gravityStep) * damping;
            particle.Position += (velocity + particle.Velocity) * (seconds / 2);
            particle.Rotation += particle.AngularVelocity * seconds;
            Add(particle);
        }
    }
}
