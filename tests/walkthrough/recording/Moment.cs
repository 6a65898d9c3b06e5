using Loudness = SoundKit.Loudness;

/// <summary>A tenth of a second of the mix, and the sounds that it consists of.</summary>
internal sealed record Moment(string Room, Level Level, HeardSound[] Sounds)
{
    public const float SECONDS = 0.1f;
    public const int LENGTH = WaveFile.RATE / 10; // samples

    /// <summary>The level of the sounds that fit, together.</summary>
    public Level LevelOf(Func<HeardSound, bool> fits) =>
        Sounds
            .Where(fits)
            .Aggregate(default(Level), static (sum, sound) => new Level(sum.Power + sound.Level.Power, sum.Peak + sound.Level.Peak));
}

/// <param name="Name">The sound group.</param>
/// <param name="Crest">Decibels from a loop's loudness to its highest peak. 0 for what plays once.</param>
internal sealed record HeardSound(string Name, Level Level, double Crest);

/// <param name="Sample">Its place in the recording.</param>
/// <param name="Emitter">The object that it comes from, if any.</param>
/// <param name="Offset">Metres from what can be seen of that object.</param>
internal sealed record SoundStart(string Room, HeardSound Sound, long Sample, string? Emitter, float Offset);

/// <param name="Power">As the ear weights it.</param>
/// <param name="Peak">The highest sample.</param>
internal readonly record struct Level(double Power, double Peak)
{
    const double SILENCE = -50; // LUFS

    public double Lufs => 10 * Math.Log10(Power);

    public bool IsAudible => Lufs > SILENCE;

    /// <summary>The level of the loudest tenth of a second.</summary>
    public static Level Of(SoundKit.Clip clip) => new(Math.Pow(10, Loudness.Loudest(clip) / 10), clip.Peak);

    public static Level operator *(Level level, double gain) => new(level.Power * gain * gain, level.Peak * gain);
}
