/*
 * Keeps an effect's live particles packed at the front of one growing array and moves them on by a
 * time step. Add appends a particle and widens the running bounds, largest size and top speed.
 * Step clears these and adds the survivors again in their old order, so the totals cover only
 * particles that are still alive.
 */
namespace Engine;

internal struct Particle
{
    public Vector3 Position,
        Velocity;

    /// <summary>Normalized age: 0 at birth, 1 at death.</summary>
    public float Age;

    /// <summary>Age gained per second: one over the lifetime.</summary>
    public float AgeRate;

    public float Size;

    /// <summary>Rotation in radians, angular velocity in radians per second.</summary>
    public float Rotation,
        AngularVelocity;

    public int SpriteIndex,
        PaletteIndex;
}

/// <summary>The live particles of one effect, oldest first.</summary>
internal sealed class ParticleBuffer
{
    Particle[] _particles = [];

    public int Count { get; private set; }

    public ReadOnlySpan<Particle> Particles => _particles.AsSpan(0, Count);

    /// <summary>Bounds of the particles' centres.</summary>
    public Bounds Bounds { get; private set; } = Bounds.EMPTY;

    public float MaxSize { get; private set; }
    public float MaxSpeed { get; private set; }

    public void Reserve(int count) => Array.Resize(ref _particles, Math.Max(_particles.Length, count));

    public void Add(in Particle particle)
    {
        if (Count == _particles.Length)
            Array.Resize(ref _particles, Math.Max(16, Count * 2));

        _particles[Count++] = particle;
        Bounds = Bounds.Including(particle.Position);
        MaxSize = Math.Max(MaxSize, particle.Size);
        MaxSpeed = Math.Max(MaxSpeed, particle.Velocity.Length());
    }

    public void Clear()
    {
        Count = 0;
        Bounds = Bounds.EMPTY;
        MaxSize = 0;
        MaxSpeed = 0;
    }

    public void Step(float seconds, float gravity, float drag)
    {
        var gravityStep = new Vector3(0, -Space.GRAVITY * gravity * seconds, 0);
        // Exponential decay makes drag independent of the step length: at drag 4, two steps of
        // 0.05 s slow a particle as much as one of 0.1 s, to about 0.67.
        var damping = MathF.Exp(-drag * seconds);
        // Clear resets the count but leaves the array's contents, so this span still shows the old
        // particles. Add writes no further than the particle being read, so it neither overwrites
        // an unread one nor grows the array.
        var before = Particles;
        Clear();
        // The survivors are compacted in place.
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
