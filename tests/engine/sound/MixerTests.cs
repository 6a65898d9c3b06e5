/// <summary>
/// Compares what the mixer puts out with the decoded sound files, above all when the game's ticks
/// come late. A test starts a sound, notes the recorder's time and lets the mix go on with Play,
/// while Draw stands for a stall. PlaySong starts music through the main playlist, and Follow then
/// searches the recording for one place of the song after another. The start time has to be noted
/// before the mix goes on, since the expected places are counted from it.
/// </summary>
public sealed class MixerTests : IDisposable
{
    readonly Run _run = new();
    readonly MixRecorder _mix;

    public MixerTests()
    {
        Log.IsSilent = true;
        _mix = new MixRecorder(_run);
        // From now on the mixer waits for the decoder.
        _mix.Play(1 / 72.0);
    }

    public void Dispose() => _run.Dispose();

    /// <summary>Head-related filters that are installed on a machine would make it up to four decibels louder.</summary>
    [Fact]
    public void A_sound_straight_ahead_is_as_loud_as_its_file()
    {
        new SceneObject("Head").Add(new SoundListener());
        Sound.Play("Elevator_Arrive", Vector3.UnitZ, volume: 0.2f);
        _mix.Play(1);

        var file = MixRecorder.Decode("common/Elevator_Arrive").Take(48000);
        // Power grows with the square of the volume, so the volume of 0.2 is divided out as 0.2 *
        // 0.2. One decibel either way allows a ratio from 0.79 to 1.26.
        var gain = Power(_mix.Heard) / Power(file) / (0.2 * 0.2);
        Assert.InRange(10 * Math.Log10(gain), -1, 1);

        static double Power(IEnumerable<float> samples) => samples.Sum(static sample => (double)sample * sample);
    }

    [Theory]
    [InlineData("lobby/Music_Lobby", 0.2, 60)]
    [InlineData("lobby/Music_Lobby", 1, 60)]
    [InlineData("lobby/Music_Lobby", 0, 10)]
    [InlineData("lobby/Music_Lobby", 0, 17)]
    [InlineData("workshop/Garden_Ambience_Loop", 1, 60)]
    public void Music_and_room_tones_play_on_when_the_game_does_not_keep_up(string file, double stall, double picturesPerSecond)
    {
        // The folder is needed for decoding, while a sound is played by its bare file name.
        if (file.Contains("Music"))
            PlaySong(file);
        else
            Sound.Play(Path.GetFileName(file))!.Loops = true;

        var start = _mix.Seconds;
        _mix.Play(1, 1 / picturesPerSecond);
        _mix.Draw(stall);
        _mix.Play(3, 1 / picturesPerSecond);
        // Jumps of up to 0.0005 seconds are 24 samples at 48000 a second. The total must stay near
        // zero, so the music may not wait during the stall.
        Assert.Equal(0, Follow(file, start, every: 0.1, maxJump: 0.0005), 0.002);
    }

    [Theory]
    [InlineData("annex/Music_Egypt_Dance", 128, 0.3)]
    [InlineData("annex/Music_Club_Dance", 128, 0.2)]
    public void Counted_beats_come_back_into_step_after_a_stall(string file, double tempo, double stall)
    {
        PlaySong(file);
        var (beat, start) = (60 / tempo, _mix.Seconds);
        Music.Voice!.CountedBeat = (float)beat;
        _mix.Play(1);
        _mix.Draw(stall);
        _mix.Play(12);

        // Follow gives the seconds gained, so adding the time gone by yields the place that is
        // heard.
        var heard = Follow(file, start, every: beat, maxJump: 0.021) + _mix.Seconds - start;
        // The remainder lies within half a beat of zero, so whole beats of difference count as in
        // step. At 128 beats a minute a beat is 0.46875 seconds, and being 0.9375 behind passes.
        Assert.Equal(0, Math.IEEERemainder(heard - Music.Voice.Seconds, beat), 0.01);
    }

    [Fact]
    public void A_synchronized_song_takes_over_where_the_other_is_heard()
    {
        var playlist = PlaySong("annex/Music_Egypt_Dance");
        playlist.Songs.Add(new Song("Music_Club_Dance"));
        (playlist.Transition, playlist.Crossfade) = (Transition.Synchronized, 0);
        var start = _mix.Seconds;
        _mix.Play(1);
        _mix.Draw(0.5);
        _mix.Play(1);

        Music.Play("Music_Club_Dance");
        var change = _mix.Seconds;
        _mix.Play(1);
        // Half a second after the change, the new song must be heard at the place that the first
        // would have reached without the stall.
        Assert.NotNull(_mix.Locate(MixRecorder.Decode("annex/Music_Club_Dance"), change + 0.5, change + 0.5 - start, 0.01));
    }

    static Playlist PlaySong(string file)
    {
        var playlist = Music.GetPlaylist("Main");
        // The song goes in first, because SetPlaylist starts the music and the tests use its voice
        // straight away.
        playlist.Songs.Add(new Song(Path.GetFileName(file)));
        Music.SetPlaylist(playlist);
        return playlist;
    }

    /// <summary>Checks that the song is heard without larger jumps. Returns the seconds that it has gained in the end.</summary>
    /// <param name="every">Seconds between the places that are looked for, each in the middle of such a stretch.</param>
    double Follow(string file, double start, double every, double maxJump)
    {
        var song = MixRecorder.Decode(file);
        // The first search is wide and finds the offset at the start. If it finds nothing, gained
        // is null, the loop is skipped and reading the value below throws.
        var gained = _mix.Locate(song, start + every / 2, every / 2, 0.1) - every / 2;
        for (var place = every * 1.5; start + place - gained < _mix.Seconds - 0.1; place += every)
        {
            var found = _mix.Locate(song, start + place - gained!.Value, place, maxJump);
            Assert.True(found is not null, $"The song jumps in its second {place:0.0}");
            // Later searches start from the new offset, so maxJump limits one step while small
            // drifts add up in the result.
            gained += found - place;
        }

        return gained!.Value;
    }
}
