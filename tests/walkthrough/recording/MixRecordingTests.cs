/// <summary>What is measured on a mix of sounds whose loudness is known.</summary>
public sealed class MixRecordingTests : IDisposable
{
    /// <summary>
    /// Measurement goes by how these names start: the first counts as music, the second as a voice,
    /// the last as a line asked for. The hum is mere background.
    /// </summary>
    const string MUSIC = "Music_Workshop",
        VOICE = "Babble_Trainer",
        HUM = "Fog_Machine_Loop",
        CLICK = "Selection_Continue";

    readonly string _file = Path.Combine(Path.GetTempPath(), Path.GetRandomFileName());
    readonly VoiceMeter _meter = new();

    public void Dispose() => File.Delete(_file);

    [Fact]
    public void A_song_alone_is_as_loud_as_it_was_mastered()
    {
        const double MAKE_UP_GAIN = 6; // decibels
        var mastered = SoundKit
            .SoundTable.FindAll()
            .SelectMany(static table => table.Sounds)
            .Single(static sound => sound.Name == MUSIC)
            .Family.Loudness;
        var (_, measured) = Record(seconds: 16, (0, MUSIC));

        Assert.Equal(mastered + MAKE_UP_GAIN, measured[Quantity.Loudness].Average(), 0.5);
        Assert.InRange(measured[Quantity.Error].Average(), 0, 0.5);
    }

    [Fact]
    public void A_voice_stands_out_from_the_music_as_far_as_it_is_louder()
    {
        // The loudest moment of the voice is set against the average of the music, as Measurement
        // does within a passage.
        var voice = Record(seconds: 4, (0, VOICE)).Moments.Max(static moment => moment.Level.Power);
        var music = Record(seconds: 4, (0, MUSIC)).Moments.Average(static moment => moment.Level.Power);
        var (_, measured) = Record(seconds: 4, (0, VOICE), (0, MUSIC));

        // Single also requires that no moment without the voice splits it into two passages.
        Assert.Equal(10 * Math.Log10(voice / music), Assert.Single(measured[Quantity.Voice]), 1.0);
    }

    [Fact]
    public void A_click_makes_the_mix_louder_by_its_own_power()
    {
        var hum = Record(seconds: 3, (0, HUM)).Moments.Average(static moment => moment.Level.Power);
        // The click begins well after the hum, because RiseAt needs two moments of sound before
        // it, and returns null if an equally loud or louder sound begins that near.
        var click = Record(seconds: 3, (72, CLICK)).Moments.Max(static moment => moment.Level.Power);
        var (_, measured) = Record(seconds: 3, (0, HUM), (72, CLICK));

        // Powers add up: a click as strong as the hum would double them, which is 3 dB.
        Assert.Equal(10 * Math.Log10((hum + click) / hum), Assert.Single(measured[Quantity.Line]), 1.0);
    }

    [Theory]
    [InlineData(15, true)]
    [InlineData(20, false)]
    public void A_beep_is_found_that_is_heard_too_often_and_away_from_its_object(int interval, bool isTooOften)
    {
        // The thirteenth beep comes 12 intervals after the first: 180 ticks, which must be less
        // than three seconds, or 240, which must not.
        var (_, measured) = Record(seconds: 4, [.. Enumerable.Range(0, 14).Select(beep => (beep * interval, "Button_Press_Small"))]);

        Assert.Equal(isTooOften, measured[Quantity.Repeats].Any());
        // The box is centred 3 beside the source and reaches 0.5 towards it.
        Assert.All(measured[Quantity.Offset], static metres => Assert.Equal(2.5, metres, 0.01));
    }

    /// <summary>
    /// Records some sounds, each from a given tick on. They come from an empty object, whose visible part is a box beside it.
    /// </summary>
    (List<Moment> Moments, ILookup<Quantity, double> Measured) Record(int seconds, params (int Tick, string Name)[] sounds)
    {
        using var run = new Run();
        Log.IsSilent = true;
        Sound.AddPresets(new SoundPreset("Music_*") { IsNonSpatial = true });
        var source = new SceneObject("Source") { Transform = { Position = new Vector3(0.4f, 0, 0.9f) } };
        new SceneObject("Box", source.Transform) { Transform = { LocalPosition = 3 * Vector3.UnitX } }.Add(
            new MeshRenderer { Mesh = Mesh.Box(Vector3.One) }
        );

        using var recording = new MixRecording(_file, _meter);
        for (var tick = 0; tick < seconds * Time.Rate; tick++)
        {
            foreach (var sound in sounds.Where(sound => sound.Tick == tick))
                Sound.Play(sound.Name, source.Transform, pitch: 1);

            // Sounds are begun before the tick and recorded after it, since OnTick takes a voice
            // for new only while it has played for more than 0 and less than 0.02 seconds.
            run.Tick();
            recording.OnTick();
        }

        // The lookup is filled before the recording is closed, because measuring reads from its
        // wave file.
        return (
            recording.Moments,
            Measurement.Of(recording).ToLookup(static measurement => measurement.Quantity, static measurement => measurement.Value)
        );
    }
}
