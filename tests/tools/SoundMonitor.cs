/// <summary>
/// Listens along while the game is played, and logs as an error what nobody should hear: a room without its tune, two rooms at once, a loop
/// without what made it, a sound that repeats without end, or one that comes from elsewhere.
/// </summary>
internal sealed class SoundMonitor(Visit visit) : PlayMonitor(visit)
{
    const float FAINTEST = 0.003f; // gain
    const float FARTHEST = 2; // metres between a sound and what makes it

    // Seconds that a fault may last.
    const float SILENCE = 5,
        CROSSFADE = 2.5f,
        ECHO = 1.5f;

    // More than 4 starts a second.
    const int MANY_STARTS = 13;
    const float MANY_STARTS_TIME = 3; // seconds

    // Loops of what somebody is doing, which a load puts an end to.
    static readonly string[] _passingLoops = ["BeeSmoker_Smoke_Loop", "Bee_Barf_Loop", "PlasmaBall_Spark_Loop"];

    // A lamp's relay, hardly heard.
    static readonly string[] _tickingSounds = ["BeeConsole_Light_Off"];

    readonly Dictionary<Voice, (Transform Emitter, SoundGroup Sound)> _loops = [];
    readonly Dictionary<(string Sound, Transform Emitter), Queue<float>> _starts = [];

    /// <summary>How it sounds where the player is: the room, and what goes on in it.</summary>
    public static HashSet<string> HeardLoops =>
        [
            .. Sound
                .Voices.Where(static voice =>
                    voice is { Loops: true, IsFadingOut: false, Group.Preset.MusicDucking: 0 }
                    && voice != Music.Voice
                    && Sound.HeardGain(voice) > FAINTEST
                )
                .Select(static voice => voice.Group.Name)
                .Except(_passingLoops),
        ];

    /// <summary>
    /// Metres from a voice's emitter to what can be seen of it. An emitter that shows nothing is a part of the object above it, unless it
    /// lies in the origin of its floor: there models begin, and pieces whose pivot nobody has moved.
    /// </summary>
    public static float OffsetFromSource(Voice voice)
    {
        if (!voice.IsSpatial || voice.Emitter is not { } emitter)
            return 0;

        var isInOrigin =
            emitter.Object.GetInParents<Floor>() is { } floor && floor.Transform != emitter && emitter.Position == floor.Transform.Position;
        if (isInOrigin && emitter.Object.Get<Renderer>() is null)
            return float.PositiveInfinity;

        // Not from the voice: the emitter may have gone on since, as the bathroom does when the player leaves the bar.
        // The player has no body to be seen.
        for (var source = emitter; source is not null && source.Object.Get<VXCameraRig>() is null; source = source.Parent)
        {
            if (Renderer.BoundsOf(source.Object) is { IsEmpty: false } shown)
                return Vector3.Distance(emitter.Position, shown.ClosestPoint(emitter.Position));
        }

        return 0;
    }

    public void Listen()
    {
        foreach (var voice in Sound.Voices)
        {
            if (voice is { SecondsPlayed: > 0 and < 0.02f, IsSpatial: true, Emitter: { } emitter } && Sound.HeardGain(voice) > FAINTEST)
                HearStart(voice, emitter);
        }

        if (Time.Tick % TICKS_PER_CHECK != 0 || Time.Scale == 0)
            return;

        Judge(SILENCE, "The music is missing", FindSilentRoom());
        var rooms = Sound
            .Bus(AreaAudioBase.AMBIANCE_BUS)
            .Voices.Where(static voice => voice.Loops && Sound.HeardGain(voice) > FAINTEST)
            .Select(static voice => voice.Group.Name)
            .Distinct()
            .ToArray();
        Judge(CROSSFADE, "Several rooms are heard", rooms.Length > 1 ? string.Join(" and ", rooms) : null);
        CheckLoops();
    }

    void HearStart(Voice voice, Transform emitter)
    {
        var sound = voice.Group.Name;
        if (voice.Loops)
            _loops[voice] = (emitter, voice.Group);

        if (!_starts.TryGetValue((sound, emitter), out var times))
        {
            _starts.Add((sound, emitter), times = []);
            if (OffsetFromSource(voice) is > FARTHEST and var metres)
                Log($"{sound} comes from {metres:0.0} m beside {emitter.Object.Name}");
        }

        times.Enqueue(Time.UnscaledNow);
        while (times.Peek() < Time.UnscaledNow - MANY_STARTS_TIME)
            times.Dequeue();

        if (times.Count == MANY_STARTS && !_tickingSounds.Contains(sound))
            Log($"{sound} starts again and again at {emitter.Object.Name}");
    }

    static string? FindSilentRoom()
    {
        if (VXMusicManager.IsInterrupted || (Music.Voice is { } song && Sound.HeardGain(song) > FAINTEST))
            return null;

        var area = Scenes.FindAll<AreaAudioBase>().Find(static area => area is { IsPlayerHere: true, _areaMusic: not null });
        return area?._areaMusic?.AudioClip;
    }

    void CheckLoops()
    {
        foreach (var (loop, (emitter, sound)) in _loops)
        {
            // A voice that has ended may already play another sound.
            if (loop.IsOver || loop.Group != sound)
                _loops.Remove(loop);
            else
                Judge(
                    ECHO,
                    "A loop outlives what made it",
                    emitter.Object.ActiveInHierarchy || Sound.HeardGain(loop) < FAINTEST ? null : sound.Name,
                    sound.Name
                );
        }
    }
}
