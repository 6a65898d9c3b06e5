namespace SoundKit;

/// <summary>
/// Checks a floor's files, as the game will decode them: levels, beeps, copies, and sheets of spectrograms to look at. Names those that
/// their recipes would make differently.
/// </summary>
public static class FloorCheck
{
    // Decibels. Mastering stops at -3 dBFS and at a loop's highest crest, and the lossy encoder overshoots both a little.
    const double MAX_PEAK = -2,
        MAX_CREST_EXCESS = 1;
    const double MAX_SEAM = 3,
        MAX_SEAM_LEVEL_STEP = 2;
    const double MAX_HISS = 0.1; // shares of the energy
    const double MAX_RUMBLE = 0.05; // shares of the energy
    const double BEEP_TONALITY = 0.9;
    const double MIN_VARIETY = 2.5; // decibels: nearer variations sound like one

    /// <returns>
    /// Whether the files and their levels are in order. Beeps and near pairs are listed to be judged: a bell may be one tone.
    /// </returns>
    public static bool Run(string floor, List<SoundTable> tables, string filter)
    {
        var faults = new List<string>();
        var all = Read(tables, floor, faults);
        var names = tables.Where(table => table.Folder == floor).SelectMany(table => table.Sounds).Select(sound => sound.Name).ToHashSet();
        var own = all.FindAll(recording =>
            names.Contains(recording.Sound.Name) && recording.Name.Contains(filter, StringComparison.OrdinalIgnoreCase)
        );

        faults.AddRange(own.SelectMany(recording => FindLevelFaults(recording).Select(fault => $"{recording.Name}: {fault}")));
        faults.AddRange(
            own.AsParallel()
                .AsOrdered()
                .Where(recording => IsOutdated(recording, floor))
                .Select(recording => $"{recording.Name}: its recipe makes another file")
        );
        faults.AddRange(
            from first in own
            from second in own
            where first.Sound == second.Sound && !first.Sound.Family.IsLoop && string.CompareOrdinal(first.Name, second.Name) < 0
            let distance = first.DistanceTo(second)
            where distance < MIN_VARIETY
            select $"{first.Name} and {second.Name}: near copies, {distance:0.0} apart"
        );
        var counted = own.FindAll(recording => recording.Sound.Tempo > 0)
            .ConvertAll(recording => (recording.Name, Beats: new BeatGrid(recording.Clip, recording.Sound.Tempo)));
        faults.AddRange(from music in counted where !music.Beats.IsInTime select $"{music.Name}: {music.Beats}");
        Print($"Faults in {own.Count} files", faults);
        Print("Music whose beats the game counts", from music in counted select $"{music.Name}: {music.Beats}");
        Print(
            "Beeps: nine tenths of the energy in one partial",
            from recording in own
            where recording.Tonality >= BEEP_TONALITY
            select $"{recording.Name}: {recording.Tonality:P0}"
        );
        PrintNearestPairs(own, all);
        Print(
            "Spectrograms, from 60 Hz to 12 kHz; loops are drawn twice, with a mark at the seam",
            SpectrogramSheet.Write(own, Path.Combine(Path.GetTempPath(), $"sounds-{floor}"))
        );
        return faults.Count == 0;
    }

    public static bool ClicksAtSeam(Clip loop) => loop.Channels.Max(Measure.Seam) > MAX_SEAM;

    /// <summary>
    /// Decodes the files of all floors, since a copy may lie in any. Only this floor's missing and stray files are faults.
    /// </summary>
    static List<Recording> Read(List<SoundTable> tables, string floor, List<string> faults)
    {
        var files = (
            from table in tables
            from sound in table.Sounds
            from file in sound.Files
            select (table.Folder, Sound: sound, file.Name, file.Recipe, Path: SoundFile.PathOf(table.Folder, file.Name) + ".ogg")
        ).ToList();
        faults.AddRange(from file in files where file.Folder == floor && !File.Exists(file.Path) select $"{file.Name}: not made yet");
        faults.AddRange(
            from twins in files.GroupBy(file => file.Name)
            where twins.Count() > 1 && twins.Any(file => file.Folder == floor)
            select $"{twins.Key}: has several recipes"
        );
        faults.AddRange(
            from path in Directory.CreateDirectory(SoundFile.PathOf(floor, "")).EnumerateFiles().Select(file => file.Name)
            where !files.Exists(file => file.Folder == floor && file.Name + ".ogg" == path)
            select $"{path}: has no recipe"
        );
        return
        [
            .. files
                .Where(file => File.Exists(file.Path))
                .AsParallel()
                .AsOrdered()
                .Select(file => new Recording(file.Name, file.Sound, file.Recipe, SoundFile.Read(file.Path))),
        ];
    }

    static bool IsOutdated(Recording recording, string floor)
    {
        var path = Path.Combine(Path.GetTempPath(), $"{recording.Name}-{Environment.ProcessId}");
        Rendering.Write(path, recording.Name, recording.Sound.Family, recording.Recipe);
        var made = File.ReadAllBytes(path + ".ogg");
        File.Delete(path + ".ogg");
        return !made.SequenceEqual(File.ReadAllBytes(SoundFile.PathOf(floor, recording.Name) + ".ogg"));
    }

    static IEnumerable<string> FindLevelFaults(Recording recording)
    {
        var (clip, family) = (recording.Clip, recording.Sound.Family);
        var loudness = Measure.Lufs(clip, family);
        if (Math.Abs(loudness - family.Loudness) > (family.IsLoop ? 1 : 3))
            yield return $"{loudness:0.0} LUFS, but the family {family.Name} has {family.Loudness}";
        if (20 * Math.Log10(clip.Peak) is > MAX_PEAK and var peak)
            yield return $"peaks at {peak:0.0} dBFS";
        if (family.IsLoop && Measure.Crest(clip) - family.MaxCrest is > MAX_CREST_EXCESS and var excess)
            yield return $"peaks {family.MaxCrest + excess:0.0} dB above its loudness, but the family {family.Name} has {family.MaxCrest} at most";
        if (family.IsLoop && Math.Abs(Loudness.Lean(clip)) is > Mastering.MAX_LEAN and var lean)
            yield return $"{lean:0.0} dB louder on one side";
        if (family.IsLoop && ClicksAtSeam(clip))
            yield return $"clicks at the seam: {clip.Channels.Max(Measure.Seam):0.0}";
        if (family is { IsLoop: true, HasPhrases: false } && recording.SeamLevelStep is > MAX_SEAM_LEVEL_STEP and var step)
            yield return $"the level jumps by {step:0.0} dB at the seam";
        if (recording.ShareOf(8000, Signal.RATE / 2) is > MAX_HISS and var hiss)
            yield return $"{hiss:P0} of the energy above 8 kHz";
        if (recording.ShareOf(0, 45) is > MAX_RUMBLE and var rumble)
            yield return $"{rumble:P0} of the energy below 45 Hz";
    }

    static void PrintNearestPairs(List<Recording> own, List<Recording> all)
    {
        var groups = all.GroupBy(recording => recording.Sound.Name).ToList();
        var ownNames = own.Select(recording => recording.Sound.Name).ToHashSet();
        var variations = (from sound in groups from a in sound from b in sound where a != b select a.DistanceTo(b))
            .Order()
            .ToList();
        var usual = variations[variations.Count / 2];
        var pairs =
            from first in groups
            where ownNames.Contains(first.Key)
            from second in groups
            where !ownNames.Contains(second.Key) || string.CompareOrdinal(first.Key, second.Key) < 0
            let distance = first.SelectMany(a => second.Select(a.DistanceTo)).Average()
            orderby distance
            select $"{distance, 4:0.0} {first.Key} and {second.Key}{(distance < usual ? ": TOO ALIKE" : "")}";
        Print($"Nearest pairs; variations of one sound usually lie {usual:0.0} apart", pairs.Take(10));
    }

    static void Print(string heading, IEnumerable<string> lines)
    {
        Console.WriteLine(heading);
        foreach (var line in lines.DefaultIfEmpty("none"))
            Console.WriteLine($"  {line}");
    }
}
