/*
 * Holds the sounds declared in the sound tables against the files made from them and against the
 * mix of the game. One test decodes the loops without phrases through Read and compares their
 * crest with the limit of their family. The other registers the mix tables in a run and compares
 * how the engine repeats a sound with what its family says.
 */
using NVorbis;
using SoundKit;
using Clip = SoundKit.Clip;

/// <summary>The loops in assets/sounds.</summary>
public sealed class LoopTests
{
    /// <summary>Mixed by its average, a murmur with rare clicks would have the loudest peaks in the game.</summary>
    [Fact]
    public void The_peaks_of_a_loop_keep_to_the_crest_of_its_family()
    {
        // What a file may exceed its limit by: with a MaxCrest of 12, a crest of 13 passes and one
        // of 13.1 fails.
        const double ENCODER_ERROR = 1; // decibels
        var loops =
            from table in SoundTable.FindAll()
            from sound in table.Sounds
            where sound.Family is { IsLoop: true, HasPhrases: false }
            from file in sound.Files
            select (file.Name, sound.Family, Path: AssetFiles.PathOf($"sounds/{table.Folder}/{file.Name}.ogg"));
        var crests = loops
            .AsParallel()
            .Select(static loop => (loop.Name, Excess: Measure.Crest(Read(loop.Path)) - loop.Family.MaxCrest))
            .ToList();

        // The next check would also pass on an empty list.
        Assert.NotEmpty(crests);
        Assert.DoesNotContain(crests, static loop => loop.Excess > ENCODER_ERROR);
    }

    /// <summary>A loop that the mix plays only once falls silent after some seconds.</summary>
    [Fact]
    public void The_game_repeats_just_what_was_made_to_go_round()
    {
        using var run = new Run();
        MixTable.RegisterAll();
        var sounds = SoundTable
            .FindAll()
            .SelectMany(static table => table.Sounds)
            .Where(static sound => Engine.Sound.Exists(sound.Name))
            .ToList();

        Assert.NotEmpty(sounds);
        Assert.Empty(
            sounds
                .Where(static sound => Engine.Sound.Group(sound.Name).Preset.Loops != sound.Family.IsLoop)
                .Select(static sound => sound.Name)
        );
    }

    static Clip Read(string path)
    {
        using var reader = new VorbisReader(path);
        var samples = new float[reader.TotalSamples * reader.Channels];
        // ReadSamples may deliver less than it is asked for, so it is called until the array is
        // full or nothing more comes. The count starts at 1 only to enter the loop.
        for (var (filled, count) = (0, 1); count > 0 && filled < samples.Length; filled += count)
            count = reader.ReadSamples(samples, filled, samples.Length - filled);

        return new Clip(Channel(0), reader.Channels == 2 ? Channel(1) : null);

        // Samples of the channels alternate: in stereo, channel 0 has the indexes 0, 2, 4 and
        // channel 1 has 1, 3, 5.
        double[] Channel(int channel) =>
            [.. samples.Where((_, index) => index % reader.Channels == channel).Select(static sample => (double)sample)];
    }
}
