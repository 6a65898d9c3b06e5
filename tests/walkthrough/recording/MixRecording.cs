using Clip = SoundKit.Clip;

/// <summary>
/// What the player hears: the mix in a WAV file, in step with game time however fast the game is played,
/// and the sounds that it consists of.
/// </summary>
internal sealed class MixRecording(string path, VoiceMeter meter) : IDisposable
{
    readonly WaveFile _wave = new(path);
    double _seconds;

    public List<Moment> Moments { get; } = [];

    /// <summary>The audible sounds that began, in order.</summary>
    public List<SoundStart> Starts { get; } = [];

    public IEnumerable<string> Rooms => Moments.Select(static moment => moment.Room).Distinct();

    /// <summary>A line for each second: the time, the room, the loudness, and each sound from the loudest on.</summary>
    public IEnumerable<string> Log
    {
        get
        {
            // A click may be over before the moment is.
            var starts = Starts.ToLookup(static start => start.Sample / WaveFile.RATE, static start => start.Sound);
            return Moments
                .Chunk(WaveFile.RATE / Moment.LENGTH)
                .Select(
                    (second, time) =>
                    {
                        var sounds =
                            from sound in second.SelectMany(static moment => moment.Sounds).Concat(starts[time])
                            where sound.Level.IsAudible
                            group sound.Level.Lufs by sound.Name into levels
                            orderby levels.Max() descending
                            select $"{levels.Key} {levels.Max():0}";
                        return $"{TimeSpan.FromSeconds(time)} {second[0].Room} {second.Max(static moment => moment.Level.Lufs):0}: {string.Join(", ", sounds)}";
                    }
                );
        }
    }

    public void Dispose() => _wave.Dispose();

    /// <summary>Call it after each tick.</summary>
    public void OnTick()
    {
        var room = (VXTeleportManager.GetCurrentPoint()?.Data.Name ?? Scenes.Active.Name).Split('_', '-')[0];
        foreach (var voice in Sound.Voices)
        {
            // In its first tick.
            if (voice.SecondsPlayed is > 0 and < 0.02f && meter.Measure(voice) is { Level.IsAudible: true } sound)
                Starts.Add(new SoundStart(room, sound, _wave.Length, voice.Emitter?.Object.Name, SoundMonitor.OffsetFromSource(voice)));
        }

        _seconds += Time.UnscaledDelta;
        var samples = new float[2 * ((long)(_seconds * WaveFile.RATE) - _wave.Length)];
        Sound.Mix(samples);
        _wave.Append(samples);
        if (_wave.Length >= (Moments.Count + 1) * Moment.LENGTH)
            Moments.Add(
                new Moment(
                    room,
                    Level.Of(_wave.Read(Moment.LENGTH, Moments.Count * Moment.LENGTH)),
                    [.. Sound.Voices.Select(meter.Measure)]
                )
            );
    }

    /// <summary>All that was heard in a room, in pieces of 40 seconds at most.</summary>
    public IEnumerable<Clip> Read(string room) =>
        from piece in Moments.Index().Where(moment => moment.Item.Room == room).Chunk(400)
        select _wave.Read(Moment.LENGTH, [.. piece.Select(static moment => (long)moment.Index * Moment.LENGTH)]);

    /// <summary>Decibels by which the mix gets louder as a sound begins. Null if a louder one begins beside it.</summary>
    public double? RiseAt(SoundStart start)
    {
        // Twice the time over which the ear adds up: an attack may take some of it.
        const int REACH = 2 * Moment.LENGTH;
        var isCovered = Starts.Exists(other =>
            other != start && Math.Abs(other.Sample - start.Sample) < REACH && other.Sound.Level.Power >= start.Sound.Level.Power
        );
        return isCovered || start.Sample < REACH || start.Sample + REACH > _wave.Length
            ? null
            : Level.Of(_wave.Read(REACH, start.Sample)).Lufs - Level.Of(_wave.Read(REACH, start.Sample - REACH)).Lufs;
    }
}
