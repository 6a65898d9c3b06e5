using Loudness = SoundKit.Loudness;

/// <summary>What is measured on a mix, in decibels unless it says otherwise.</summary>
internal enum Quantity
{
    /// <summary>LUFS, once for each second, so that a long stay in a room counts for more.</summary>
    Loudness,

    /// <summary>100 for a moment in which nothing is audible, or else 0.</summary>
    Silence,

    /// <summary>Music over ambience, for each moment that has both.</summary>
    Music,

    /// <summary>The loudest moment of a speech over all else meanwhile.</summary>
    Voice,

    /// <summary>The same for a sound that tells a part of the story.</summary>
    Story,

    /// <summary>How much louder the mix gets when something is hit or grabbed, a lever stops, or the next line is asked for.</summary>
    Hit,
    Grab,
    Lever,
    Line,

    /// <summary>A room's highest peak in dBFS, with the sound that has most of it.</summary>
    Peak,

    /// <summary>A loop's highest peak over its loudness.</summary>
    Crest,

    /// <summary>How often a sound begins that begins more than four times a second for three seconds.</summary>
    Repeats,

    /// <summary>Metres from a sound to what can be seen of its source.</summary>
    Offset,

    /// <summary>The difference between the computed level of a sound and the mix, for each moment that has no other.</summary>
    Error,
}

/// <param name="Sound">What it was measured on. Empty for all of the mix.</param>
internal readonly record struct Measurement(string Room, Quantity Quantity, string Sound, double Value)
{
    static readonly (string Prefix, Quantity Quantity)[] _foreground =
    [
        ("Babble_", Quantity.Voice),
        ("Office_Doors_Break", Quantity.Story),
        ("ProjectorScreen_Burn", Quantity.Story),
        ("Annex_PlanB_Open", Quantity.Story),
    ];

    static readonly (string Prefix, Quantity Quantity)[] _onsets =
    [
        ("Collide_", Quantity.Hit),
        ("Grab_", Quantity.Grab),
        ("Lever_Stop", Quantity.Lever),
        ("Selection_Continue", Quantity.Line),
    ];

    public static IEnumerable<Measurement> Of(MixRecording recording) =>
        [
            .. recording.Rooms.SelectMany(room => OfRoom(room, recording)),
            .. recording.Moments.SelectMany(OfMoment),
            .. from sound in recording.Moments.SelectMany(static moment => moment.Sounds).Select(static sound => sound.Name).Distinct()
            from kind in _foreground
            where sound.StartsWith(kind.Prefix)
            from measurement in OfPassages(sound, kind.Quantity, recording.Moments)
            select measurement,
            .. OfStarts(recording),
        ];

    static IEnumerable<Measurement> OfRoom(string room, MixRecording recording)
    {
        foreach (var piece in recording.Read(room))
        {
            var loudness = Loudness.Gated(piece);
            for (var second = 0; second < piece.Left.Length; second += WaveFile.RATE)
                yield return new(room, Quantity.Loudness, "", loudness);
        }

        var (index, loudest) = recording
            .Moments.Index()
            .Where(moment => moment.Item.Room == room)
            .MaxBy(static moment => moment.Item.Level.Peak);
        // How far a voice is in its clip is known to half a moment.
        var sounds = recording.Moments.Skip(index - 1).Take(3).SelectMany(static moment => moment.Sounds);
        yield return new(
            room,
            Quantity.Peak,
            sounds.MaxBy(static sound => sound.Level.Peak)?.Name ?? "",
            20 * Math.Log10(loudest.Level.Peak)
        );

        var heard = recording.Moments.Where(moment => moment.Room == room).SelectMany(static moment => moment.Sounds);
        var loops = heard.Where(static sound => sound is { Crest: > 0, Level.IsAudible: true }).DistinctBy(static sound => sound.Name);
        foreach (var loop in loops)
            yield return new(room, Quantity.Crest, loop.Name, loop.Crest);
    }

    static IEnumerable<Measurement> OfMoment(Moment moment)
    {
        yield return new(moment.Room, Quantity.Silence, "", moment.Level.IsAudible ? 0 : 100);

        var music = moment.LevelOf(static sound => sound.Name.StartsWith("Music_"));
        var ambience = moment.LevelOf(static sound => sound.Name.Contains("_Ambience_"));
        if (music.IsAudible && ambience.Power > 0)
            yield return new(moment.Room, Quantity.Music, "", music.Lufs - ambience.Lufs);

        var loudest = moment.Sounds.MaxBy(static sound => sound.Level.Power);
        if (loudest is { Level.IsAudible: true } && moment.LevelOf(sound => sound != loudest).Lufs < loudest.Level.Lufs - 20)
            yield return new(moment.Room, Quantity.Error, loudest.Name, Math.Abs(loudest.Level.Lufs - moment.Level.Lufs));
    }

    /// <summary>Measures each time that a sound is heard, from its first moment to its last.</summary>
    static IEnumerable<Measurement> OfPassages(string name, Quantity quantity, IReadOnlyList<Moment> moments) =>
        from moment in moments.Index().Where(moment => moment.Item.LevelOf(sound => sound.Name == name).Power > 0).Index()
        // Both counts go up by one from moment to moment, until there is one without the sound.
        group moment.Item.Item by moment.Item.Index - moment.Index into passage
        let loudest = passage.Max(moment => moment.LevelOf(sound => sound.Name == name).Power)
        let rest = passage.Average(moment => moment.LevelOf(sound => sound.Name != name).Power)
        select new Measurement(passage.First().Room, quantity, name, 10 * Math.Log10(loudest / rest));

    static IEnumerable<Measurement> OfStarts(MixRecording recording)
    {
        foreach (var start in recording.Starts)
        {
            var name = start.Sound.Name;
            yield return new(start.Room, Quantity.Offset, $"{name} from {start.Emitter}", start.Offset);

            foreach (var (_, quantity) in _onsets.Where(onset => name.StartsWith(onset.Prefix)))
            {
                if (recording.RiseAt(start) is { } rise)
                    yield return new(start.Room, quantity, name, rise);
            }
        }

        foreach (var starts in recording.Starts.GroupBy(static start => (start.Room, start.Sound.Name)))
        {
            // The thirteenth begins less than three seconds after the first.
            if (starts.Zip(starts.Skip(12)).Any(static pair => pair.Second.Sample - pair.First.Sample < 3 * WaveFile.RATE))
                yield return new(starts.Key.Room, Quantity.Repeats, starts.Key.Name, starts.Count());
        }
    }
}
