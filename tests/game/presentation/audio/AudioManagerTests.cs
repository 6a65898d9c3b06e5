/*
 * Tests how sounds are started, limited, faded, loaded and released, mostly in a small audio scene
 * that is entered anew for each test. They start sounds through the manager, an actor or the sound
 * system itself, let simulated time pass, and then read the voices, gains and loaded groups. The
 * sound system's state is shared and static, so each test holds its visit or run in a using
 * declaration. Tests about what outlives a scene go through ChangeScene, which returns once the
 * new scene is active, and measure their times from there.
 */
using static Vorlix.Audio.VXPhysicsSFXManager;

public sealed class AudioManagerTests
{
    static IEnumerable<string> Loaded => Sound.LoadedGroups.Select(static group => group.Name);

    [Fact]
    public void A_scene_starts_muted_and_fades_in_to_the_players_volume()
    {
        using var visit = AudioRoom.Enter();
        VXAudioManager.instance!.UpdateMasterVolumeSettings(musicVol: 0.6f, sfxVol: 0.3f);
        ChangeScene(visit);

        visit.Wait(0.05f);
        // A refused sound gives null. The scene is still mute after 0.05 seconds and must play
        // after 0.11, so the silence has to end between the two.
        Assert.Null(VXAudioManager.PlaySound3DAtVector3("Pop", Vector3.Zero));
        Assert.InRange(Sound.FadeVolume, 0, 0.5f);
        visit.Wait(0.06f);
        Assert.NotNull(VXAudioManager.PlaySound3DAtVector3("Pop", Vector3.Zero));
        visit.Wait(3);
        Assert.Equal((1, 0.3f, 0.6f), (Sound.FadeVolume, Sound.MasterVolume, Music.MasterVolume));
    }

    /// <summary>Also what begins in the dark: the next scene would cut it off.</summary>
    [Fact]
    public void All_sounds_fade_with_the_picture()
    {
        using var visit = AudioRoom.Enter();
        var sea = Sound.Play("Water_Loop", Vector3.Zero)!;
        // The gain before the change is the measure for the fade: at 0.3 of its 0.4 seconds the
        // sound must be quieter but not yet gone.
        var loudness = Sound.HeardGain(sea);
        VXSceneManager.instance.ChangeScene(nameof(AudioRoom), 0.4f);
        visit.Wait(0.3f);
        Assert.InRange(Sound.HeardGain(sea), 0.01f * loudness, 0.7f * loudness);
        visit.Until(static () => !VXFade.IsFading(), seconds: 1);
        Assert.Equal(0, Sound.HeardGain(Sound.Play("Pop", Vector3.Zero)!), 0.01f);
    }

    [Fact]
    public void Voices_beyond_the_cap_play_without_the_spatializer_until_a_place_is_free()
    {
        using var visit = AudioRoom.Enter();
        var voices = Enumerable.Range(0, 25).Select(_ => Play()).ToList();
        // The first 24 voices get the spatializer, and the 25th plays without it.
        Assert.Equal([.. Enumerable.Repeat(true, 24), false], voices.Select(static voice => voice.Spatializer.IsOn));
        Assert.Equal(12, voices[0].Spatializer.Parameters[Spatializer.FAR]);

        voices[3].Stop();
        voices[4].Stop();
        visit.Wait(Time.UnscaledDelta);
        Assert.False(voices[3].Spatializer.IsOn);
        // Two stopped voices free two places, so the third new voice goes without. The 25th from
        // before is still playing and has not taken a place; otherwise just one of the new ones
        // would get the spatializer.
        Assert.Equal([true, true, false], [Play().Spatializer.IsOn, Play().Spatializer.IsOn, Play().Spatializer.IsOn]);

        static Voice Play() => VXAudioManager.PlaySound3DAtVector3("Water_Loop", Vector3.Zero)!;
    }

    [Fact]
    public void A_chain_goes_on_with_other_variations_and_a_single_play_of_a_loop_ends()
    {
        using var visit = AudioRoom.Enter();
        var place = new SceneObject("Place").Transform;
        var chain = VXAudioManager.PlaySound3DFollowTransform("Pop", place, pitch: 1, isChaining: true)!;
        // The count holds the samples of the clips that are finished. With one of 20000 done and
        // 300 played of the next, the time played must come to 20300 samples, give or take 2. A
        // clip that followed itself would go unnoticed by the comparison of clips, so its length
        // would be missing and the sum would fail.
        var (played, heard, first) = (new HashSet<SoundClip>(), 0L, chain.Clip);
        for (var last = first; played.Count < 3; last = chain.Clip)
        {
            visit.Wait(Time.UnscaledDelta);
            // No clip follows itself, and none begins late.
            if (chain.Clip != last)
                heard += last.Length;

            played.Add(chain.Clip);
            Assert.Equal(chain.SecondsPlayed * chain.Clip.SampleRate, heard + chain.Sample, tolerance: 2d);
        }

        // A chain has no end of its own here; it has to stop when the object it follows is gone.
        place.Object.Destroy();
        visit.Wait(0.5f);
        Assert.True(chain.IsOver);

        var single = VXAudioManager.PlaySound3DAtTransform("Water_Loop", pitch: 1, isSingleSubscribedPlay: true)!;
        // Length over sample rate is the clip's duration in seconds, and the cast keeps the
        // division from being one of integers. The voice is checked 0.1 seconds before that end
        // and 0.1 after it.
        visit.Wait(single.Clip.Length / (float)single.Clip.SampleRate - 0.1f);
        Assert.False(single.IsOver);
        visit.Wait(0.2f);
        Assert.True(single.IsOver);
    }

    [Fact]
    public void Groups_leave_with_their_scene_unless_they_are_global_or_still_playing()
    {
        using var visit = AudioRoom.Enter();
        // The empty name at index 2 is reported as an error, and Steam_Loop behind it does not get
        // loaded. Fire_Loop is also loaded as global below, and that is what keeps it through the
        // change of scene.
        var data = new VXSoundGroupData { Name = "Bath", _soundGroups = ["Water_Loop", "Fire_Loop", "", "Steam_Loop"] };
        VXAudioManager.LoadSoundGroupsFromData(new() { _soundGroups = ["Fire_Loop"] }, isGlobal: true);
        VXAudioManager.LoadSoundGroupsFromData(new() { _soundGroups = ["Whoosh_Large"], _removeOnSceneChange = false });
        VXAudioManager.LoadSoundGroupsFromData(data);
        Assert.Equal($"Sound group 2 in data {data} is null.", Assert.Single(visit.Errors));
        Assert.Equal(["Water_Loop"], Loaded.Intersect(["Water_Loop", "Steam_Loop"]));

        // This group belongs to no data that would keep it, so its voice alone holds it in memory.
        // Once that is stopped, it has to leave.
        var ringing = Sound.Play("Trophy_Won", Vector3.Zero)!;
        ChangeScene(visit);
        visit.Wait(0.1f);
        // Intersect leaves out the groups that the test does not care about, and the sorting makes
        // the order of loading irrelevant.
        Assert.Equal(
            ["Fire_Loop", "Trophy_Won", "Whoosh_Large"],
            Loaded.Intersect(["Water_Loop", "Fire_Loop", "Trophy_Won", "Whoosh_Large"]).Order()
        );

        ringing.Stop();
        VXAudioManager.LoadSoundGroupsFromData(data);
        visit.Wait(0.1f);
        Assert.Equal(["Water_Loop"], Loaded.Intersect(["Water_Loop", "Trophy_Won"]));
    }

    [Fact]
    public void A_levels_music_leaves_memory_with_it()
    {
        using var visit = Visit.To<Training>();
        Sound.Mix(new float[2]);
        visit.Wait(1);
        // The clip is held here, so its memory can still be read after the level is gone: first
        // two bytes for each sample of each channel, then none.
        var song = Music.Voice!.Clip;
        Assert.Equal(song.Length * song.Channels * sizeof(short), song.Bytes);

        VXSceneManager.instance.ChangeScene(nameof(Menu), 0.2f);
        visit.Until(() => Music.Song?.Name == "Music_Lobby", seconds: 3);
        Assert.Equal(0, song.Bytes);
        Assert.DoesNotContain("Music_Practice", Loaded);
    }

    [Fact]
    public void A_translated_sound_follows_the_language()
    {
        using var run = new Run();
        // Gives Pop a French version by pointing its path at another sound, whose length then
        // proves which file was played.
        AssetFiles.Redirect("sounds/common/French/Pop.ogg", AssetFiles.PathOf("sounds/common/Magic_Reveal.ogg"));
        var (english, untranslated) = (Sound.Play("Pop")!, Sound.Group("Water_Loop"));
        // Finding them decodes the clip.
        Assert.NotNull(english.Clip.Pauses);

        Sound.Language = SystemLanguage.French;
        run.Tick();
        Assert.Equal(Sound.Group("Magic_Reveal").Clips[0].Length, Sound.Play("Pop")!.Clip.Length);
        // A group without a translation must stay the same object and not be loaded again. The
        // English clip keeps its samples too, as its voice was not stopped.
        Assert.Same(untranslated, Sound.Group("Water_Loop"));
        Assert.NotEqual(0, english.Clip.Bytes);

        Sound.Language = SystemLanguage.German;
        Assert.Equal(3, Sound.Group("Pop").Clips.Count);
    }

    [Fact]
    public void A_floors_mixing_table_comes_before_the_common_one()
    {
        using var visit = AudioRoom.Enter(seconds: 0.1f);
        Sound.AddPresets(new SoundPreset("*") { Folder = "gallery", Decibels = -1 });
        // The added wildcard gives Entry_Door its -1, while the other two keep values of their
        // own, so it does not override them.
        Assert.Equal(
            [-5, -1, -10],
            ((string[])["Bell_Desk", "Entry_Door", "Magic_Reveal"]).Select(static name => Sound.Group(name).Preset.Decibels)
        );
    }

    [Fact]
    public void Every_sound_of_the_built_in_tables_exists()
    {
        using var visit = AudioRoom.Enter(seconds: 0.1f);
        // Builds the names from the enums, so a new member is tested without a change here.
        // GetValues sorts by unsigned value: SkipLast drops the greatest stinger and Skip the
        // least button sound, and a new member at either end would change which one is left out.
        string[] names =
        [
            .. Enum.GetValues<Substance>()
                .Except([Substance.None, Substance.Book, Substance.Carpet])
                .Select(GetSoundGroup)
                .SelectMany(static row => (string[])[row!.grabSound, row.releaseSound, row.movementLoop, row.collisionSound]),
            .. Enum.GetValues<FootstepSubstance>()
                .Select(GetFootstepGroup)
                .SelectMany(static row => (string[])[row!.Value.walkSound, row.Value.runSound]),
            .. Enum.GetValues<StingerEventTrigger.Stinger>().SkipLast(1).Select(static stinger => $"Stinger_{stinger}"),
            .. Enum.GetValues<VXInteractionSFXManager.ButtonPressSound>().Skip(1).Select(static button => $"Button_Press_{button}"),
        ];
        Assert.All(names, static name => Assert.True(Sound.Exists(name)));
        Assert.False(Sound.Exists("Stinger_None"));
        Assert.Empty(visit.Errors);
    }

    /// <summary>
    /// While a line is being spoken, a second one is refused unless it is important or interrupts.
    /// In a conversation interrupting is not enough, and just an important line gets through.
    /// </summary>
    [Theory]
    [InlineData(false, false, false, "Magic_Reveal")]
    [InlineData(false, true, false, "Trophy_Won")]
    [InlineData(true, false, false, "Trophy_Won")]
    [InlineData(false, true, true, "Magic_Reveal")]
    [InlineData(true, true, true, "Trophy_Won")]
    public void An_actor_speaks_one_line_at_a_time(bool important, bool interrupt, bool inConversation, string heard)
    {
        using var visit = AudioRoom.Enter();
        var actor = new SceneObject("Speaker").Add(new VXAudioActor());
        actor.PlayClip("Magic_Reveal");
        if (inConversation)
            actor.StartConversation();

        actor.PlayClip("Trophy_Won", important, interrupt);
        visit.Wait(0.1f);
        Assert.Equal((heard, 1), (Assert.Single(Sound.Voices).Group.Name, actor.currentVoices));
        Assert.Same(actor, VXAudioManager.instance!.GetActor(actor.Object.Id));

        actor.SetMaxVoices(2);
        // With room for a second voice, Pop is refused in a conversation and plays outside one.
        Assert.Equal(inConversation, actor.PlayClip("Pop") is null);
        actor.EndConversation();
        actor.StopAllSounds();
        Assert.NotNull(actor.PlayClip("Pop"));
    }

    [Fact]
    public void Clip_events_play_lines_and_steps()
    {
        using var visit = AudioRoom.Enter();
        var events = new SceneObject("Walker").Add(new CharacterAnimEventsAudio { _defaultStepSubstance = FootstepSubstance.Grass });
        visit.Wait(0.5f);
        events.OnStep();
        events.OnRunStep();
        // Both lines are asked for at the same moment. The first is still being spoken, so the
        // second is dropped and is missing from the list below.
        events.PlayVO("zedAveve_huh");
        events.PlayVO("zedAveve_peep");
        visit.Wait(0.5f);
        Assert.Equal(["FS_Walk_Grass", "FS_Run_Grass", "zedAveve_huh"], visit.PlayedSounds);
    }

    /// <summary>
    /// The new scene is of the same type as the old one, so the wait compares the scene objects and
    /// not their names.
    /// </summary>
    static void ChangeScene(Visit visit)
    {
        var old = Scenes.Active;
        VXSceneManager.instance.ChangeScene(nameof(AudioRoom), 0.2f);
        visit.Until(() => Scenes.Active != old, seconds: 2);
    }
}
