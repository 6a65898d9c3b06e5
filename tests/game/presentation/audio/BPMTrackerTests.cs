/// <summary>
/// Plays a song with a cowbell struck on each beat event and checks in the recorded sound that bell
/// and beat coincide. Record runs the same scenario twice, once with the bell at volume 0, so that
/// the difference of the two mixes is the bell alone. The test then finds where each bell starts
/// and looks up which part of the song file sounds there.
/// </summary>
public sealed class BPMTrackerTests
{
    const string SONG = "Music_Egypt_Dance";
    const float BEAT = 60 / 128f; // seconds
    const float ATTACK = 0.006f; // seconds from a beat until the song's stroke is heard

    /// <summary>The counted beats are heard as the difference that a cowbell makes to the mix.</summary>
    [Fact]
    public void A_sound_on_the_beat_meets_the_stroke_also_after_a_loop_a_pause_and_a_seek()
    {
        var (song, beats) = Record(cowbellVolume: 0);
        var (both, _) = Record(cowbellVolume: 0.5f);
        var cowbell = both.Heard.Zip(song.Heard, static (with, without) => Math.Abs(with - without)).ToList();
        var audible = cowbell.Max() / 20;
        var file = MixRecorder.Decode($"annex/{SONG}");
        // At 128 beats a minute, 4.3 s hold 9 beats; the seek to 4.3 beats before the end and 4 s
        // of play give 9 more, and the 4 s after the pause 8.
        Assert.Equal(9 + 9 + 8, beats.Count);
        foreach (var (time, place) in beats)
        {
            var start = cowbell.FindIndex((int)(time * 48000), level => level > audible) / 48000.0;
            var heard = song.Locate(file, start, place + start - time, tolerance: 0.01);
            Assert.NotNull(heard);
            // The signed distance to the nearest beat: 0.945 s less the attack is 0.939 s, which
            // is 0.0015 s past the beat at 0.9375 s.
            Assert.Equal(0, Math.IEEERemainder(heard.Value - ATTACK, BEAT), 0.01);
        }
    }

    /// <summary>Also returns for each beat where the recording and the song were.</summary>
    static (MixRecorder Mix, List<(double Time, double Place)> Beats) Record(float cowbellVolume)
    {
        using var run = new Run();
        Log.IsSilent = true;
        Sound.AddPresets(new SoundPreset("Music_*") { Decibels = -9 });
        var (mix, beats) = (new MixRecorder(run), new List<(double, double)>());
        mix.Play(0.1);
        var beat = new IntEventData();
        new SceneObject("Beats").Add(new BPMTracker { _onBeatEvent = beat });
        beat.Subscribe(_ =>
        {
            beats.Add((mix.Seconds, Music.Voice!.Seconds));
            Sound.Play("Dance_Cowbell_Beat", cowbellVolume, pitch: 1);
        });

        var playlist = Music.GetPlaylist("Main");
        playlist.Songs.Add(new Song(SONG));
        Music.SetPlaylist(playlist);
        mix.Play(4.3);
        Music.Voice!.Seconds = Music.Voice.Clip.Seconds - 4.3f * BEAT;
        mix.Play(4);
        Music.Pause();
        mix.Play(1);
        Music.Resume();
        mix.Play(4);
        return (mix, beats);
    }
}
