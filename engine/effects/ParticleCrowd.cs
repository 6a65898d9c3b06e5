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

    /// <summary>Around their middles, and the size of the largest.</summary>
    public Bounds Bounds { get; private set; }
    public float Largest { get; private set; }

    public void Add(in Particle particle)
    {
        if (Count == _members.Length)
            Array.Resize(ref _members, Math.Max(16, Count * 2));

        _members[Count++] = particle;
    }

    public void Clear() => Count = 0;

    public void Step(float seconds, float gravity, float drag)
    {
        var fall = new Vector3(0, -WORLD_GRAVITY * gravity * seconds, 0);
        var slowing = MathF.Exp(-drag * seconds);
        var (low, high) = (Bounds.EMPTY.Min, Bounds.EMPTY.Max);
        var survivors = 0;
        Largest = 0;
        for (var i = 0; i < Count; i++)
        {
            ref var particle = ref _members[i];
            particle.Age += particle.Pace * seconds;
            if (particle.Age >= 1)
                continue;

            var before = particle.Velocity;
            particle.Velocity = (before + fall) * slowing;
            particle.Position += (before + particle.Velocity) * (seconds / 2);
            particle.Turn += particle.Spin * seconds;
            low = Vector3.Min(low, particle.Position);
            high = Vector3.Max(high, particle.Position);
            Largest = Math.Max(Largest, particle.Size);
            _members[survivors++] = particle;
        }

        Count = survivors;
        Bounds = new Bounds(low, high);
    }
}
