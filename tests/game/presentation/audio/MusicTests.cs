/*
 * Drives the music through its static calls in an otherwise empty room, lets game time pass, and
 * reads from Music what is playing, where and how loud. The primary track, the interruptions laid
 * over it, the stingers that duck it and the scene changes all act on that one shared state. The
 * waits are part of each test, as they are chosen to fall within a fade or just after it. Two
 * further tests cover beat events and the looping sounds of an area.
 */
using static Vorlix.VXMusicManager;

public sealed class MusicTests : IDisposable
{
    /// <summary>
    /// xUnit builds a new instance for each case, so the room and both tracks are fresh and a test
    /// may change the track data.
    /// </summary>
    readonly Visit _visit = AudioRoom.Enter();
    /// <summary>
    /// _workshop sets no volume, and the tests below expect it at 0.7.
    /// </summary>
    readonly VXMusicTrackData _lobby = new() { Name = "Music_Lobby", _volume = 0.8f },
        _workshop = new() { Name = "Music_Workshop" };

    public void Dispose() => _visit.Dispose();

    [Fact]
    public void A_track_is_not_retriggered_resumes_where_it_was_and_cancels_a_pending_stop()
    {
        SetPrimaryMusic(_lobby);
        _visit.Wait(2);
        var voice = Music.Voice;
        SetPrimaryMusic(_lobby);
        Assert.Same(voice, Music.Voice);

        SetPrimaryMusic(_workshop);
        _visit.Wait(2);
        SetPrimaryMusic(_lobby);
        // The lobby had played for 2 s before the workshop's 2 s, so it goes on from 2, neither
        // from 0 nor from 4.
        Assert.Equal(2, Music.Voice!.Seconds, 0.03f);

        SetPrimaryMusic(data: null);
        // Short enough to catch the stop while it is pending; the second after the new request
        // would reveal a stop that still went through.
        _visit.Wait(0.2f);
        SetPrimaryMusic(_lobby);
        _visit.Wait(1);
        Assert.Equal(("Music_Lobby", 0.8f), (Music.Song?.Name, Music.Volume));

        VXMusicManager.FadeOut(2);
        _visit.Wait(2.1f);
        Assert.Equal((null, null), (Music.Song, ActiveMusicData));
    }

    [Theory]
    [InlineData(0.5f, true)] // while it winds down
    [InlineData(3, true)]
    [InlineData(0.5f, false)]
    [InlineData(3, false)]
    public void A_track_after_music_that_wound_down_plays_at_full_speed(float secondsLater, bool isTheSame)
    {
        SetPrimaryMusic(_lobby);
        _visit.Wait(2);
        var before = Music.Voice!;
        WindDown(1);
        _visit.Wait(secondsLater);
        // Winding down takes 1 s, so after 0.5 s the pitch is on its way and after 3 s it has
        // arrived; the range admits both.
        Assert.InRange(before.Pitch, 0, 0.6f);

        SetPrimaryMusic(isTheSame ? _lobby : _workshop);
        _visit.Wait(1);
        var seconds = Music.Voice!.Seconds;
        _visit.Wait(1);
        Assert.Equal((isTheSame ? "Music_Lobby" : "Music_Workshop", 1), (Music.Song!.Name, Music.Voice.Pitch));
        Assert.Equal(1, Music.Voice.Seconds - seconds, 0.03f);
    }

    [Fact]
    public void Music_that_is_asked_for_during_an_interruption_is_heard_after_it()
    {
        var (ride, dance) = (new object(), new object());
        SetPrimaryMusic(_lobby);
        Interrupt(ride, _workshop);
        Interrupt(dance, data: null);
        AssertHeard(null);
        EndInterruption(ride);
        // The interruption without a track lies on top, so ending the one beneath it changes
        // nothing that is heard.
        AssertHeard(null);
        SetPrimaryMusic(_workshop);
        AssertHeard(null);
        EndInterruption(dance);
        AssertHeard("Music_Workshop");

        void AssertHeard(string? song)
        {
            _visit.Wait(1);
            Assert.Equal(song, Music.Song?.Name);
        }
    }

    [Fact]
    public void Music_behind_a_door_is_muffled_and_what_interrupts_it_is_not()
    {
        SetPrimaryMusic(_lobby);
        MufflePrimaryMusic(true);
        // Muffling multiplies the track's volume: 0.8 × 0.35 = 0.28.
        AssertLoudness(0.8f * 0.35f);
        Interrupt(this, _workshop);
        AssertLoudness(0.7f);
        EndInterruption(this);
        AssertLoudness(0.8f * 0.35f);
        MufflePrimaryMusic(false);
        AssertLoudness(0.8f);

        void AssertLoudness(float expected)
        {
            _visit.Wait(1.1f);
            Assert.Equal(expected, Music.Loudness, 0.001f);
        }
    }

    [Fact]
    public void A_synchronized_track_takes_over_in_step()
    {
        _lobby._synchronizedTracks = [_workshop];
        // Without a cross-fade the old voice is over at once, so both voices can be compared with
        // no time passing in between.
        _workshop._crossFadeTime = 0;
        SetPrimaryMusic(_lobby);
        _visit.Wait(3);
        var before = Music.Voice!;
        SetPrimaryMusic(_workshop);
        Assert.Equal((before.Sample, true), (Music.Voice!.Sample, before.IsOver));
    }

    [Fact]
    public void A_chain_plays_through_and_loops_its_last_track()
    {
        SetPrimaryMusic(
            new VXMusicTrackData
            {
                Name = "Stinger_Small_01",
                _nextTrack = new() { Name = "Stinger_Small_02", _nextTrack = _workshop },
            }
        );
        // The stingers last 4 seconds together, and the music 16: it has begun again.
        _visit.Wait(22);
        // Of the 22 s, 18 remain for the 16 s track, so it is 2 s into its second pass, yet
        // looping adds no second entry to the list.
        Assert.Equal(["Stinger_Small_01", "Stinger_Small_02", "Music_Workshop"], _visit.PlayedSounds);
        Assert.True(Music.Voice!.IsPlaying);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Music_ends_with_the_scene_and_what_is_requested_meanwhile_waits_for_the_next(bool isRequested)
    {
        SetPrimaryMusic(_lobby);
        _visit.Wait(1);
        VXSceneManager.instance.ChangeScene(nameof(AudioRoom), 1);
        _visit.Wait(0.5f);
        if (isRequested)
            SetPrimaryMusic(_workshop);

        Assert.Equal("Music_Lobby", Music.Song?.Name);
        // Half of the one-second change has passed, which leaves half of 0.8, and a request made
        // meanwhile has not altered that.
        Assert.Equal(0.4f, Music.Volume, 0.05f);
        _visit.Wait(2);
        Assert.Equal(isRequested ? ("Music_Workshop", 0.7f) : (null, 0), (Music.Song?.Name, Music.Volume));

        // Nor does it come back once the next scene's music has been interrupted.
        Interrupt(this, _lobby);
        _visit.Wait(1);
        EndInterruption(this);
        _visit.Wait(1);
        Assert.Equal(isRequested ? "Music_Workshop" : null, Music.Song?.Name);
    }

    [Fact]
    public void What_interrupts_the_music_ends_with_the_scene()
    {
        SetPrimaryMusic(_lobby);
        VXSceneManager.instance.ChangeScene(nameof(AudioRoom), 1);
        _visit.Wait(0.5f);
        Interrupt(this, _workshop);
        _visit.Wait(3);
        // Neither the interruption nor the old scene's lobby music, which it covered, survives the
        // change.
        Assert.Null(Music.Song);
    }

    [Theory]
    [InlineData(0.7f)] // while the first plays
    [InlineData(1.6f)] // while the music comes back
    public void Stingers_duck_the_music_and_restore_the_level_from_before_the_first(float secondAfter)
    {
        SetPrimaryMusic(_lobby);
        var (first, second) = (Stinger(StingerEventTrigger.Stinger.Small_01), Stinger(StingerEventTrigger.Stinger.Big_01));
        first.PlayStinger();
        _visit.Wait(4);
        // A stinger asked for this soon after the room is entered is not played, though the same
        // call 4 s later is.
        Assert.Equal(["Music_Lobby"], _visit.PlayedSounds);

        first.PlayStinger();
        _visit.Wait(secondAfter);
        second.PlayStinger();
        _visit.Wait(2);
        // The second stinger starts while the music is still below 0.8, so it must not take the
        // level it finds for the one to restore.
        Assert.Equal(0.2f, Music.Loudness, 0.001f);
        _visit.Wait(3);
        Assert.Equal(0.8f, Music.Loudness, 0.001f);
    }

    [Fact]
    public void A_stinger_that_is_cut_off_restores_the_music_and_one_that_should_not_stops_it()
    {
        SetPrimaryMusic(_lobby);
        var (cutOff, final) = (Stinger(StingerEventTrigger.Stinger.Big_01), Stinger(StingerEventTrigger.Stinger.None));
        _visit.Wait(4);
        cutOff.PlayStinger();
        _visit.Wait(1);
        cutOff.Object.Destroy();
        _visit.Wait(1);
        Assert.Equal(0.8f, Music.Loudness, 0.001f);

        // Music that ends, or begins, under a stinger stays as it should be.
        cutOff = Stinger(StingerEventTrigger.Stinger.Big_01);
        cutOff.PlayStinger();
        _visit.Wait(0.2f);
        SetPrimaryMusic(data: null);
        // Long enough for the stinger to end, whose restoring must not bring the stopped music
        // back.
        _visit.Wait(5);
        Assert.Null(Music.Song);
        SetPrimaryMusic(_workshop);
        _visit.Wait(1);

        final._restoreMusicAfterPlaying = false;
        final.PlayStinger();
        _visit.Wait(0.05f);
        Assert.Null(Music.Song);
    }

    [Fact]
    public void A_stinger_ends_with_its_scene()
    {
        var stinger = Stinger(StingerEventTrigger.Stinger.Big_01);
        _visit.Wait(4);
        stinger.PlayStinger();
        // Its sound goes on without what has raised it.
        stinger.Object.Destroy();
        VXSceneManager.instance.ChangeScene(nameof(AudioRoom), 0.5f);
        _visit.Wait(0.4f);
        // At 0.4 s the change of 0.5 s is still under way and the sound is heard; at 0.8 s it is
        // gone.
        Assert.NotEmpty(AudioRoom.VoicesOf("Stinger_Big_01"));
        _visit.Wait(0.4f);
        Assert.Empty(AudioRoom.VoicesOf("Stinger_Big_01"));
    }

    [Fact]
    public void Beats_follow_the_playing_position_through_loops_pauses_and_seeks()
    {
        var heard = new List<string>();
        var tracker = new BPMTracker
        {
            _BPM = 120,
            _onBeatEvent = new(),
            _offBeatEvent = new(),
            _secondBeatEvent = new(),
            _fourthBeatEvent = new(),
        };
        tracker._onBeatEvent.Subscribe(beat => heard.Add($"{beat}"));
        tracker._offBeatEvent.Subscribe(_ => heard.Add("and"));
        tracker._secondBeatEvent.Subscribe(() => heard.Add("even"));
        tracker._fourthBeatEvent.Subscribe(() => heard.Add("fourth"));
        new SceneObject("Tracker").Add(tracker).SetBPM(0);
        _visit.Wait(1);
        SetPrimaryMusic(_workshop);
        _visit.Wait(2.1f);
        // A beat lasts 0.5 s: the first half beat falls at 0.25 s, beat 2 at 0.5 s, and beat 1 of
        // the next bar at 2 s. Nothing was counted in the second without music.
        Assert.Equal("and 2 even and 3 and 4 fourth even and 1", string.Join(' ', heard));

        // 20 s at two beats a second, across the end of the 16 s track.
        Assert.Equal(40, BeatsIn(20));
        Music.Pause();
        Assert.Equal(0, BeatsIn(3));
        Music.Resume();
        Music.Voice!.Seconds += 5;
        // The seek jumps over ten beats, but they are not made up for: just one is raised.
        Assert.Equal(1, BeatsIn(0.1f));

        int BeatsIn(float seconds)
        {
            heard.Clear();
            _visit.Wait(seconds);
            // Beat numbers are the only words of one character.
            return heard.Count(static word => word.Length == 1);
        }
    }

    [Fact]
    public void An_area_pauses_its_loops_after_a_departure_unless_the_player_is_back_in_time()
    {
        Sound.AddPresets(
            new SoundPreset("Water_Loop")
            {
                Folder = "common",
                Loops = true,
                Bus = "Bath",
            }
        );
        var area = new SceneObject("Area").Add(new TeleportAreaAudio { _points = [], _areaBus = "Bath" });
        var tap = Sound.Play("Water_Loop")!;

        area.OnAreaDepart();
        _visit.Wait(0.5f);
        area.OnAreaArrive();
        _visit.Wait(2);
        Assert.Equal((true, 1), (tap.IsPlaying, tap.Group.Bus.Volume));

        // The second round departs while the loop is already paused, which must leave it paused
        // and the bus at 0.
        for (var departures = 0; departures < 2; departures++)
        {
            area.OnAreaDepart();
            _visit.Wait(1.1f);
            Assert.Equal((true, 0), (tap.IsPaused, tap.Group.Bus.Volume));
        }

        area.OnAreaArrive();
        Assert.True(tap.IsPlaying);
    }

    static StingerEventTrigger Stinger(StingerEventTrigger.Stinger stinger) =>
        new SceneObject("Stinger").Add(new StingerEventTrigger { _stinger = stinger });
}
