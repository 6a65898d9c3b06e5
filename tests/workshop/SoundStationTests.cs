/// <summary>
/// Checks what a station sounds like by asking which voices exist, how loud they are and which song
/// plays. Each test has its own visit, opened with the field and closed in Dispose. Volumes change
/// over time, so a wait comes before most readings.
/// </summary>
public sealed class SoundStationTests : IDisposable
{
    readonly Visit _visit = Visit.To<Workshop>("Workshop_Sound");

    public void Dispose() => _visit.Dispose();

    [Fact]
    public void An_area_that_was_off_while_the_player_left_tells_of_it_afterwards()
    {
        var (here, left) = (VXTeleportManager.GetCurrentPoint()!.Data, 0);
        // The area is built in code, so its point and its departure event have to be supplied by
        // hand. It watches the point where the player stands now.
        var area = new SceneObject("Area").Add(new TeleportAreaAudio { _points = [here], _Delegates = { OnDeparted = new() } });
        area._Delegates.OnDeparted!.Subscribe(() => left++);
        _visit.Wait(0.5f);

        area.Enabled = false;
        _visit.StandAt("Workshop_Centre");
        // While the area is off the departure goes unreported. Enabling it makes up for that at
        // once, without a wait, and exactly one time.
        Assert.Equal(0, left);
        area.Enabled = true;
        Assert.Equal(1, left);
    }

    [Fact]
    public void The_garden_and_the_radio_play_only_while_the_player_is_here()
    {
        var lamp = _visit.Find<BeatLamp>("lamp_3");
        _visit.Until(() => lamp.Brightness > 0.9f, seconds: 2);
        // The lamp peaks one second into each two seconds of music: a position of 5.03 gives 1.03
        // and passes, 5.1 gives 1.1 and fails.
        Assert.Equal(1, Music.Voice!.Seconds % 2, 0.06f);
        Assert.Single(AudioRoom.VoicesOf("Garden_Ambience_Loop"));

        _visit.StandAt("Workshop_Centre");
        _visit.Wait(1.5f);
        Assert.Null(Music.Song);
        Assert.Empty(AudioRoom.VoicesOf("Garden_Ambience_Loop"));

        new DeskPlayer(_visit).TeleportTo("Workshop_Sound");
        _visit.Wait(1.5f);
        // Assert.Single both demands exactly one voice, so coming back has not started a second
        // loop, and returns it for the volume check.
        Assert.Equal(("Music_Workshop", 1), (Music.Song?.Name, Assert.Single(AudioRoom.VoicesOf("Garden_Ambience_Loop")).Group.Bus.Volume));
        Assert.Empty(_visit.Errors);
    }

    [Fact]
    public void The_slide_scrapes_the_lever_squeaks_and_a_button_plays_a_stinger()
    {
        var player = new DeskPlayer(_visit);
        var set = _visit.Find<BPMTracker>("radio").Transform.Parent!.Object;
        player.Grab("Sound_plastic");
        player.Put();
        _visit.Find<LooseObjectSFX>("Sound_wood").Transform.Position = set.Part("slide_top").Transform.Position;
        _visit.Until(() => AudioRoom.VoicesOf("Drag_Wood_Loop") is [{ Volume: > 0.3f }], seconds: 2);

        _visit.Wait(3);
        var (lever, loudest) = (set.Part("lever_place").GetInChildren<AnchoredLever>()!, 0f);
        // The squeak is loud just while the lever moves, which is over before a check after
        // MoveMouse could see it. The handler therefore keeps the highest sum heard at any
        // movement; with no voices the sum is 0.
        lever.OnMove.Subscribe(
            (_, _) => loudest = Math.Max(loudest, AudioRoom.VoicesOf("Drag_Metal_Squeak_Loop").Sum(static voice => voice.Volume))
        );
        player.Hold(lever.Transform.PointToWorld(new Vector3(0, 0.17f, 0)));
        player.MoveMouse(0, 200);
        Assert.InRange(loudest, 0.2f, 2);
        _visit.Wait(0.5f);
        // A lever held still keeps its voice, nearly silent. The voice is gone some time after the
        // release, as a later check shows.
        Assert.InRange(Assert.Single(AudioRoom.VoicesOf("Drag_Metal_Squeak_Loop")).Volume, 0, 0.02f);
        player.Release();

        var musicVolume = Music.Loudness;
        player.Click(set.Part("mystical_place"));
        _visit.Wait(1);
        // The stinger ducks the music.
        Assert.Equal(0.25f, Music.Loudness / musicVolume, 0.001f);
        Assert.Empty(AudioRoom.VoicesOf("Drag_Metal_Squeak_Loop"));
        // The first set has to be contained in the second, so other sounds may have played as
        // well.
        Assert.Superset(
            new HashSet<string> { "Grab_Plastic", "Collide_Wood_Light", "Stinger_Mystical_01" },
            _visit.PlayedSounds.ToHashSet()
        );
        Assert.Empty(_visit.Errors);
    }
}
