namespace Engine;

/// <summary>
/// Chance. What it decides in the game comes from <see cref="Gameplay"/>, so that a replay ends in the same state;
/// what is only seen or heard comes from <see cref="Cosmetic"/>, which may be asked more or less often.
/// </summary>
public sealed class RandomSource
{
    const ulong INCREMENT = 0x9E3779B97F4A7C15;

    public RandomSource() : this(0x5EED) { }

    public RandomSource(ulong seed) => State = seed;

    public static RandomSource Gameplay => Run.Get<Streams>().Gameplay;
    public static RandomSource Cosmetic => Run.Get<Streams>().Cosmetic;

    /// <summary>All there is to save: set it back and the same draws follow.</summary>
    public ulong State { get; set; }

    /// <summary>From 0 up to 1, 1 excluded.</summary>
    public float Value => (Next() >> 40) * (1f / (1 << 24));

    /// <summary>From low up to high, high excluded; low if there is nothing between.</summary>
    public int Range(int low, int high) => high <= low ? low : low + (int)(Next() % (ulong)((long)high - low));

    /// <summary>From low up to and with high.</summary>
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
