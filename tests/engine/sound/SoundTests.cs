/// <summary>
/// Tests the game's side of sound: the timing of voices, fades, panning, music and damaged files.
/// Most checks advance the game by ticks and read the state of a voice, while Loudness and
/// MeasurePower draw the mix itself and measure it. Loudness also ticks, so calling it moves the
/// game on. The constructor silences the log but collects its texts, and it adds the presets that
/// make "Drag_*" sounds loop and "Grab_*" sounds vary in pitch, on which several tests rely.
/// </summary>
public sealed class SoundTests : IDisposable
{
    const double SAMPLE_RATE = 48000;

    readonly Run _run = new();
    readonly List<string> _log = [];

    public SoundTests()
    {
        Log.IsSilent = true;
        Log.Written.AddCallback(entry => _log.Add(entry.Text));
        Sound.AddPresets(new SoundPreset("Drag_*") { Loops = true }, new SoundPreset("Grab_*") { PitchSpread = 0.03f });
    }

    public void Dispose() => _run.Dispose();

    [Theory]
    [InlineData(1f)]
    [InlineData(0.31f)]
    [InlineData(1.37f)]
    public void A_sound_keeps_exact_time_and_ends_at_its_tick(float pitch)
    {
        var voice = Sound.Play("Elevator_Arrive", pitch: pitch)!;
        // The first tick at or after the last sample. At 72 ticks a second a clip of 48000 samples
        // takes 72 ticks at pitch 1, and at pitch 0.31 it takes 232.26, so 233.
        var ticksToEnd = (int)Math.Ceiling(voice.Clip.Length * (double)Time.Rate / (SAMPLE_RATE * pitch));

        for (var tick = 1; tick < ticksToEnd; tick++)
        {
            _run.Tick();
            // The place follows from the number of ticks and is rounded down once, so no error
            // adds up. At pitch 1 the samples are 666, 1333, 2000.
            Assert.Equal((long)(SAMPLE_RATE * pitch * tick / Time.Rate), voice.Sample);
            Assert.False(voice.IsOver);
        }

        _run.Tick();
        Assert.True(voice.IsOver);
        Assert.Empty(Sound.Voices);
    }

    [Fact]
    public void A_loop_goes_round_without_losing_a_sample()
    {
        var voice = Sound.Play("Drag_Wood_Loop", pitch: 1.5f)!;
        _run.Play(60);

        // The loop has played 4,320,000 samples; what is left after whole rounds must be its
        // place. The seconds below count game time, without the pitch.
        Assert.Equal((long)(1.5 * SAMPLE_RATE * 60) % voice.Clip.Length, voice.Sample);
        Assert.Equal(60, voice.SecondsPlayed);
    }

    [Fact]
    public void Variations_take_turns_and_differ_a_little()
    {
        var played = Enumerable.Range(0, 200).Select(_ => Sound.Play("Grab_Wood_Light")!).ToList();

        // No clip may follow itself, although there are just three of them.
        Assert.DoesNotContain(played.Zip(played.Skip(1)), pair => pair.First.Clip == pair.Second.Clip);
        Assert.Equal(3, played.Select(voice => voice.Clip).Distinct().Count());
        Assert.All(played, voice => Assert.InRange(voice.Pitch, 0.97f, 1.03f));
        // The spread of 0.03 allows a range of 0.06. With 200 sounds more than 0.04 of it must be
        // used, which a fixed pitch would fail.
        Assert.True(played.Max(voice => voice.Pitch) - played.Min(voice => voice.Pitch) > 0.04f);
    }

    [Fact]
    public void A_routine_waits_for_a_sound_also_for_a_delayed_a_stopped_and_a_missing_one()
    {
        var times = new List<long>();
        var waiter = new SceneObject("Waiter").Add(new EmptyComponent());
        waiter.StartRoutine(Steps());
        _run.Tick();
        // The loop would go on for ever, so the routine can get past its first wait only through
        // this stop.
        Sound.StopGroup("Drag_Wood_Loop");
        _run.Tick(200);

        var arrival = (long)
            Math.Ceiling(Sound.Group("Pop").Clips.Single(clip => clip.Name == "Pop_02").Length * (double)Time.Rate / SAMPLE_RATE);
        // The stopped loop frees the routine in tick 2. The missing sound is null and costs one
        // tick. The last wait takes 36 ticks for the delay of half a second and then the length of
        // the clip.
        Assert.Equal([2, 3, 3 + 36 + arrival], times);

        IEnumerator Steps()
        {
            yield return Sound.Play("Drag_Wood_Loop");
            times.Add(Time.Tick);
            yield return Sound.Play("Nothing_Of_That_Name");
            times.Add(Time.Tick);
            yield return Sound.Play("Pop", pitch: 1, delay: 0.5f, variation: "Pop_02");
            times.Add(Time.Tick);
        }
    }

    [Fact]
    public void A_fade_goes_on_across_a_change_of_scenes_and_a_loop_ends_with_its_object()
    {
        var lamp = new SceneObject("Lamp");
        var fading = Sound.Play("Drag_Wood_Loop")!;
        // This loop is tied to the lamp and must end with it. The sound below plays once, and it
        // rings on after the lamp is gone.
        var buzzing = Sound.PlayAttached("Drag_Metal_Loop", lamp.Transform)!;
        var ringing = Sound.Play("Elevator_Arrive", lamp.Transform)!;
        Scenes.Add(new EmptyScene());
        Scenes.Load(nameof(EmptyScene));
        lamp.Destroy();

        fading.FadeOut(1);
        _run.Play(0.5f);
        Assert.Equal(0.5f, fading.Volume, 0.001f);
        Assert.True(buzzing.IsOver);
        Assert.True(ringing.IsPlaying);

        // 36 ticks have passed, so this makes 71 of the fade's 72. The voice must last until the
        // very last one.
        _run.Tick(35);
        Assert.True(fading.IsPlaying);
        _run.Tick();
        Assert.True(fading.IsOver);
    }

    [Fact]
    public void Each_step_of_a_fade_is_heard_also_the_last()
    {
        // The loop's own loudness changes from tick to tick, so each faded level is divided by the
        // level of the same tick without a fade.
        var (whole, faded) = (Listen(fades: false), Listen(fades: true));
        float[] steps = [0.75f, 0.5f, 0.25f, 0];
        Assert.All(steps.Index(), step => Assert.Equal(step.Item, faded[step.Index] / whole[step.Index], 0.1f));

        float[] Listen(bool fades)
        {
            var voice = Sound.Play("Drag_Wood_Loop")!;
            Loudness(ticks: 10);
            if (fades)
                voice.FadeOut(4 / Time.Rate);

            float[] levels = [Loudness(), Loudness(), Loudness(), Loudness()];
            voice.Stop();
            // Lets the stopped voice die away, so that the second run doesn't hear the end of the
            // first.
            Loudness(ticks: 10);
            return levels;
        }
    }

    [Theory]
    [InlineData(-2, 0, 0)]
    [InlineData(2, 0, 0)]
    [InlineData(0, 2, 90)]
    [InlineData(0, 2, -90)]
    public void A_sound_is_panned_by_its_position(float x, float z, float headTurn)
    {
        var head = new SceneObject("Head");
        head.Add(new SoundListener());
        head.Transform.LocalEuler = new Vector3(0, headTurn, 0);
        // The side is worked out from the head's right axis, so the turned cases need no sign of
        // their own. Without a turn, x = -2 gives a negative product and means left.
        var isLeft = Vector3.Dot(new Vector3(x, 0, z), head.Transform.Right) < 0;

        Sound.Play("Collide_Wood_Light", new Vector3(x, 0, z));
        _run.Tick();
        var (left, right) = MeasurePower();

        Assert.True(isLeft ? left > right * 1.5f : right > left * 1.5f, $"left {left}, right {right}");
    }

    [Fact]
    public void Distant_paused_and_muted_sounds_are_silent()
    {
        new SceneObject("Head").Add(new SoundListener());
        var near = Sound.Play("Drag_Wood_Loop", Vector3.UnitZ)!;
        Assert.True(Loudness() > 0.001f);

        near.Position = new Vector3(0, 0, 100);
        AssertSilence();
        near.Position = Vector3.UnitZ;
        near.Group.Bus.Volume = 0;
        AssertSilence();
        near.Group.Bus.Volume = 1;
        Sound.IsPaused = true;
        AssertSilence();
        // A pause must hold the voice at its sample and not just mute it.
        var sample = near.Sample;
        _run.Tick();
        Assert.Equal(sample, near.Sample);
        Sound.IsPaused = false;
        Assert.True(Loudness() > 0.001f);

        void AssertSilence()
        {
            // The mixer takes a moment to go quiet, so that nothing clicks.
            Loudness();
            Loudness();
            Assert.True(Loudness() < 0.00001f);
        }
    }

    [Fact]
    public void A_voice_reports_its_current_loudness_for_the_lips()
    {
        var voice = Sound.Play("Babble_Receptionist")!;
        var levels = new List<float>();
        // Ends with the voice, so the levels cover the whole speech, including the pauses in which
        // the lips should close.
        while (!voice.IsOver)
        {
            levels.Add(voice.Level);
            _run.Tick();
        }

        Assert.InRange(levels.Max(), 0.05f, 1);
        Assert.Contains(levels, level => level < 0.01f);
        Assert.Equal(0, voice.Level);
    }

    [Fact]
    public void Songs_crossfade_and_resume_where_they_left_off()
    {
        var started = new List<string>();
        Music.SongChanged.AddCallback(song => started.Add(song.Name));
        var playlist = Music.GetPlaylist("Main");
        playlist.Songs.AddRange([new Song("Music_Lobby"), new Song("Music_Practice", 0.5f)]);
        playlist.Transition = Transition.FromLastPosition;
        Music.SetPlaylist(playlist);
        _run.Play(2);

        var lobby = Music.Voice!;
        Music.Play("Music_Practice");
        _run.Play(0.5f);
        Assert.Equal(0.5f, lobby.Volume, 0.001f);
        // Half of the crossfade brings the new song to half of its own volume of 0.5.
        Assert.Equal(0.25f, Music.Voice!.Volume, 0.001f);
        _run.Play(0.5f);
        Assert.True(lobby.IsOver);

        Music.Play("Music_Lobby");
        // The lobby song goes on from the second at which it was left. The second during which it
        // faded out doesn't count.
        Assert.Equal(2 * SAMPLE_RATE, Music.Voice!.Sample);

        playlist.Transition = Transition.Synchronized;
        Music.Play("Music_Practice");
        // A synchronized song takes over the place of the one before it, and not its own last one.
        Assert.Equal(2 * SAMPLE_RATE, Music.Voice!.Sample);
        Assert.Equal(["Music_Lobby", "Music_Practice", "Music_Lobby", "Music_Practice"], started);
    }

    [Fact]
    public void A_song_that_ends_is_followed_by_the_queued_one_and_then_by_the_next()
    {
        var playlist = Music.GetPlaylist("Main");
        playlist.Songs.AddRange([new Song("Pop_01", Loops: false), new Song("Pop_02", Loops: false), new Song("Pop_03", Loops: false)]);
        Music.SetPlaylist(playlist);
        Music.Queue("Pop_03");
        WaitForEnd();
        // The queued song goes before Pop_02, which is next in the list. After it, the automatic
        // advance wraps round from the last song to the first.
        Assert.Equal("Pop_03", Music.Song?.Name);

        Music.AutoAdvances = true;
        WaitForEnd();
        Assert.Equal("Pop_01", Music.Song?.Name);

        Music.FadeTo(0, 0.05f, stopsAfterwards: true);
        // 0.05 seconds are 3.6 ticks, so the fade is over in the fourth.
        _run.Tick(4);
        Assert.Null(Music.Song);

        void WaitForEnd()
        {
            // Keeps hold of the voice that plays now, because Music.Voice changes as soon as the
            // next song starts.
            for (var voice = Music.Voice; !voice!.IsOver; )
                _run.Tick();
        }
    }

    /// <summary>
    /// At 1 metre the music must drop to about half. At 30 metres the speech is beyond its
    /// MaxDistance of 14 and may not duck anything.
    /// </summary>
    [Theory]
    [InlineData(1, 0.4f, 0.6f)]
    [InlineData(30, 0.9f, 1.1f)]
    public void Speech_that_is_heard_ducks_the_music(float metres, float lowest, float highest)
    {
        Sound.AddPresets(new SoundPreset("Babble_*") { MusicDucking = 6, MaxDistance = 14 });
        Music.GetPlaylist("Main").Songs.Add(new Song("Music_Lobby"));
        Music.SetPlaylist(Music.GetPlaylist("Main"));
        _run.Play(1);
        var before = Loudness(72);

        // Very quiet, so that the speech itself adds little to the loudness that is measured.
        var voice = Sound.Play("Babble_Boss", metres * Vector3.UnitZ, volume: 0.02f)!;
        _run.Play(1);
        // Goes back to the second that was measured before, so that both values come from the same
        // music.
        Music.Voice!.Seek((long)SAMPLE_RATE);
        var under = Loudness(72);
        voice.Stop();

        Assert.InRange(under / before, lowest, highest);
    }

    [Fact]
    public void A_missing_or_damaged_file_is_logged_once_and_the_game_goes_on()
    {
        var whole = File.ReadAllBytes(AssetFiles.PathOf("sounds/common/Pop_01.ogg"));
        // Null stands for a file that is not there. "Short" lacks its end, "Torn" has a stretch
        // overwritten, and "Scratched" keeps its length but has all the bits of one byte turned
        // over.
        var files = new Dictionary<string, byte[]?>
        {
            ["Missing"] = null,
            ["Empty"] = [],
            ["Short"] = whole[..^100],
            ["Torn"] = [.. whole.Select((value, at) => at is > 200 and < 3000 ? (byte)7 : value)],
            ["Scratched"] = [.. whole[..^50], (byte)~whole[^50], .. whole[^49..]],
        };

        foreach (var (name, content) in files.Where(file => file.Value is not null))
        {
            var path = Path.Combine(Application.DataFolder, name);
            AssetFiles.Redirect($"sounds/test/{name}.ogg", path);
            File.WriteAllBytes(path, content!);
        }

        foreach (var name in files.Keys)
        {
            Assert.Null(Sound.Play(name));
            // The second attempt must fail as quietly as it does quickly: the single log entry
            // below covers both calls.
            Assert.Null(Sound.Play(name));
            Assert.Contains(name, Assert.Single(_log));
            _log.Clear();
        }
    }

    /// <summary>The decoder would wait for ever for samples that the file doesn't count.</summary>
    [Fact]
    public void A_file_that_declares_its_end_too_early_is_decoded_up_to_there()
    {
        var file = File.ReadAllBytes(AssetFiles.PathOf("sounds/common/Pop_01.ogg"));
        // A view into the array, so the changes below go into the bytes that are written to the
        // file. The last page runs to the end of the file.
        var lastPage = file.AsSpan(file.AsSpan().LastIndexOf("OggS"u8));
        // Ogg keeps the page's end position at byte 6 and its checksum at byte 22. The checksum is
        // computed with its own field set to zero, so the field is cleared first and filled in
        // last.
        BitConverter.TryWriteBytes(lastPage[6..], 400L);
        BitConverter.TryWriteBytes(lastPage[22..], 0);
        BitConverter.TryWriteBytes(lastPage[22..], OggChecksum(lastPage));
        var path = Path.Combine(Application.DataFolder, "Early");
        AssetFiles.Redirect("sounds/test/Early.ogg", path);
        File.WriteAllBytes(path, file);

        var clip = Sound.Play("Early")!.Clip;
        Assert.Equal(400, clip.Length);
        // Reading the pauses needs the whole clip decoded. A decoder that hangs would block the
        // test, so it runs on a thread of its own, and as a background thread it can't keep the
        // process alive.
        var listener = new Thread(() => _ = clip.Pauses) { IsBackground = true };
        listener.Start();
        Assert.True(listener.Join(TimeSpan.FromSeconds(20)), "The decoder is still busy");

        static uint OggChecksum(ReadOnlySpan<byte> page)
        {
            var sum = 0u;
            foreach (var value in page)
            {
                sum ^= (uint)value << 24;
                // Ogg's checksum takes the highest bit first and starts at zero, without inverting
                // the result. The multiplication binds before the exclusive or, so the polynomial
                // is applied just when the bit shifted out is 1: 0x80000000 becomes 0x04C11DB7.
                for (var bit = 0; bit < 8; bit++)
                    sum = (sum << 1) ^ (sum >> 31) * 0x04C11DB7;
            }

            return sum;
        }
    }

    /// <summary>
    /// Draws one tick's samples after each tick, so that the mix keeps pace with the game, and
    /// returns the average of both ears' sums.
    /// </summary>
    float Loudness(int ticks = 1)
    {
        var sum = 0f;
        for (var i = 0; i < ticks; i++)
        {
            _run.Tick();
            var (left, right) = MeasurePower();
            sum += left + right;
        }

        return sum / ticks;
    }

    /// <summary>Signal power of the left and right channels over one tick's samples.</summary>
    static (float Left, float Right) MeasurePower()
    {
        // Rounded down: 48000 / 72 gives 666 samples for each ear.
        var samplesPerTick = (int)(SAMPLE_RATE / Time.Rate);
        var samples = new float[2 * samplesPerTick];
        Sound.Mix(samples);
        return (Power(0), Power(1));

        // The samples alternate between left and right, so even places belong to ear 0. The root
        // of the mean square grows in line with the volume, so half the volume gives half the
        // value.
        float Power(int ear) => MathF.Sqrt(samples.Where((_, at) => at % 2 == ear).Sum(sample => sample * sample) / samplesPerTick);
    }

    sealed class EmptyComponent : Component;

    /// <summary>
    /// Loaded by the name of its class, as it gives no other.
    /// </summary>
    sealed class EmptyScene : SceneBuilder
    {
        public override void Build() { }
    }
}
