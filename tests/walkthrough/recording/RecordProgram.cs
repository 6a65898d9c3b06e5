using System.Collections.Concurrent;
using SoundKit;
using Recording = SoundKit.Recording;
using Sound = SoundKit.Sound;

/// <summary>
/// Plays the game in parts, writes what the player hears into a folder, and compares it with what is wanted: <c>dotnet run --project tests
/// record artifacts/sound Annex Rest</c>. Without names it is all parts. A number says how many are played at a time.
/// </summary>
internal static class RecordProgram
{
    const int PARTS_AT_A_TIME = 3;

    static readonly Family _mix = new("Mix", Loudness: 0);

    public static void Play(string folder, string[] options)
    {
        Directory.CreateDirectory(folder);
        var numbersAndNames = options.ToLookup(static option => char.IsAsciiDigit(option[0]));
        string[] names = [.. numbersAndNames[false]];
        var threads = new ParallelOptions
        {
            MaxDegreeOfParallelism = numbersAndNames[true].Select(int.Parse).FirstOrDefault(PARTS_AT_A_TIME),
        };
        var parts = Walkthrough.Parts.Where(part => names is [] || Array.Exists(names, part.Key.StartsWith)).ToList();
        if (parts is [])
            throw new ArgumentException($"The parts are called {string.Join(", ", Walkthrough.Parts.Keys)}");

        var meter = new VoiceMeter();
        ConcurrentQueue<Measurement> measurements = [];
        Parallel.ForEach(Partitioner.Create(parts, EnumerablePartitionerOptions.NoBuffering), threads, part =>
        {
            foreach (var measurement in Record(part.Key, part.Value, Path.Combine(folder, part.Key), meter))
                measurements.Enqueue(measurement);
        });

        string[] report = [.. MixReport.Write(measurements)];
        File.WriteAllLines(Path.Combine(folder, "report.txt"), report);
        Console.WriteLine(string.Join('\n', report));
    }

    static IEnumerable<Measurement> Record(string part, Action<Walkthrough> play, string path, VoiceMeter meter)
    {
        using var recording = new MixRecording($"{path}.wav", meter);
        using (var walk = new Walkthrough { Ticked = recording.OnTick })
        {
            try
            {
                play(walk);
            }
            catch (Exception exception)
            {
                // What was heard so far is worth a look all the same.
                Console.WriteLine($"{part} has ended early: {exception.Message}");
            }
        }

        File.WriteAllLines($"{path}.txt", recording.Log);
        var pictures =
            from room in recording.Rooms
            let heard = recording.Read(room).First().Left
            let recipe = (Func<Random, SoundKit.Clip>)(_ => heard)
            select new Recording(room, new Sound(room, _mix, 1, recipe), recipe, heard);
        SpectrogramSheet.Write(pictures, path);
        return Measurement.Of(recording);
    }
}
