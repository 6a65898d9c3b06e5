namespace Engine;

/// <summary>
/// A seeded random number generator. Use <see cref="Gameplay"/> for anything that affects game state, so that replays are
/// deterministic, and <see cref="Cosmetic"/> for visuals and sound, which may draw a varying number of values.
/// </summary>
public sealed class RandomSource
{
    const ulong INCREMENT = 0x9E3779B97F4A7C15;

    public RandomSource()
        : this(0x5EED) { }

    public RandomSource(ulong seed) => State = seed;

    public static RandomSource Gameplay => Run.Get<Streams>().Gameplay;
    public static RandomSource Cosmetic => Run.Get<Streams>().Cosmetic;

    /// <summary>The generator's whole state: restoring it repeats the sequence.</summary>
    public ulong State { get; set; }

    /// <summary>The next random value in [0, 1).</summary>
    public float Value => (Next() >> 40) * (1f / (1 << 24));

    /// <summary>A random integer in [low, high); low if the range is empty.</summary>
    public int Range(int low, int high) => high <= low ? low : low + (int)(Next() % (ulong)((long)high - low));

    /// <summary>A random value in [low, high].</summary>
    public float Range(float low, float high) => low + (high - low) * ((Next() >> 40) * (1f / ((1 << 24) - 1)));

    public Vector3 Direction()
    {
        var height = Range(-1f, 1f);
        var angle = Range(0, MathF.Tau);
        var radius = MathF.Sqrt(Math.Max(0, 1 - height * height));
        return new Vector3(radius * MathF.Cos(angle), height, radius * MathF.Sin(angle));
    }

    ulong Next()
    {
        State += INCREMENT;
        var mixed = State;
        mixed = (mixed ^ (mixed >> 30)) * 0xBF58476D1CE4E5B9;
        mixed = (mixed ^ (mixed >> 27)) * 0x94D049BB133111EB;
        return mixed ^ (mixed >> 31);
    }

    sealed class Streams
    {
        public RandomSource Gameplay { get; } = new();
        public RandomSource Cosmetic { get; } = new(0xFACE);
    }
}
