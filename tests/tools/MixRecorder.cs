using NVorbis;

/// <summary>Hears the game's mix as an audio device plays it: the sound goes on while the game draws a picture, or stalls.</summary>
internal sealed class MixRecorder(Run run)
{
    const int SAMPLE_RATE = 48000;
    const int BLOCK = 240; // samples
    const double WINDOW = 0.1; // seconds that are compared with a file
    const double MIN_LIKENESS = 0.8;

    readonly TickAccumulator _ticks = new();
    readonly List<float> _heard = []; // both ears together
    double _samplesDue;

    /// <summary>The recorded samples.</summary>
    public IReadOnlyList<float> Heard => _heard;

    public double Seconds => _heard.Count / (double)SAMPLE_RATE;

    /// <summary>Decodes a sound file, both channels together.</summary>
    public static float[] Decode(string asset)
    {
        using var reader = new VorbisReader(AssetFiles.PathOf($"sounds/{asset}.ogg"));
        var file = new float[reader.TotalSamples * reader.Channels];
        for (var filled = 0; reader.ReadSamples(file, filled, Math.Min(8192, file.Length - filled)) is > 0 and var count; )
            filled += count;

        return [.. file.Chunk(reader.Channels).Select(static sample => sample[0] + sample[^1])];
    }

    /// <summary>Lets the game run while each picture takes the given number of seconds.</summary>
    public void Play(double seconds, double picture = 1 / 72.0)
    {
        for (var left = seconds; left > picture / 2; left -= picture)
            Draw(picture);
    }

    /// <summary>Runs the ticks that are due, and then listens for as long as the picture takes.</summary>
    public void Draw(double seconds)
    {
        while (_ticks.TryConsumeTick())
            run.Tick();

        _ticks.AddTime(seconds);
        var block = new float[2 * BLOCK];
        for (_samplesDue += seconds * SAMPLE_RATE; _samplesDue >= BLOCK; _samplesDue -= BLOCK)
        {
            Sound.Mix(block);
            _heard.AddRange(block.Chunk(2).Select(static ears => ears[0] + ears[1]));
        }
    }

    /// <summary>Which second of a looping file is heard at a time of the recording. Null unless it is near the expected one.</summary>
    public double? Locate(float[] file, double at, double expected, double tolerance)
    {
        var (first, count, middle) = ((int)(at * SAMPLE_RATE), (int)(WINDOW * SAMPLE_RATE), (int)(expected * SAMPLE_RATE));
        var (best, likeness) = (0, MIN_LIKENESS);
        for (var start = middle - (int)(tolerance * SAMPLE_RATE); start <= middle + tolerance * SAMPLE_RATE; start++)
        {
            var (product, heardPower, filePower) = (0.0, 1e-9, 1e-9);
            for (var i = 0; i < count; i += 3)
            {
                var (heard, sample) = (_heard[first + i], file[(start + i + file.Length) % file.Length]);
                product += heard * sample;
                heardPower += heard * heard;
                filePower += sample * sample;
            }

            if (product / Math.Sqrt(heardPower * filePower) is var found && found > likeness)
                (best, likeness) = (start, found);
        }

        return likeness > MIN_LIKENESS ? best / (double)SAMPLE_RATE : null;
    }
}
