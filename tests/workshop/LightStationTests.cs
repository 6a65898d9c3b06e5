/// <summary>
/// Plays the light station: buttons that change the room's fog, ambient light, key light,
/// reflection and lamp, and also a fog machine, a neon sign and a video. Several tests take a
/// snapshot through Look, change the light, and compare a later snapshot with it for exact
/// equality, so a blend has to end on its target values and not merely near them. SceneLighting and
/// LightingManager are static, so their state is read without going through the visit. Push turns a
/// button's short name into a click, and Dispose fails a test if the visit has collected errors.
/// </summary>
public sealed class LightStationTests : IDisposable
{
    readonly Visit _visit = Visit.To<Workshop>("Workshop_Light");
    readonly DeskPlayer _player;

    public LightStationTests() => _player = new DeskPlayer(_visit);

    public void Dispose()
    {
        _visit.Dispose();
        Assert.Empty(_visit.Errors);
    }

    static string? Current => LightingManager.GetCurrentConfig()?.Data?.Name;

    (float Fog, float Ambient, float Key, float Shine, bool Lamp) Look =>
        (
            SceneLighting.FogDensity,
            SceneLighting.AmbientIntensity,
            SceneLighting.KeyIntensity,
            _visit.Find<ReflectionProbe>("brass_ball").Intensity,
            _visit.Find<Light>("dusk_light").Enabled
        );

    [Fact]
    public void The_button_blends_the_room_to_dusk_and_back()
    {
        var day = Look;
        Push("dusk");
        _visit.Until(() => SceneLighting.FogDensity > 0.1f, seconds: 3);
        // The fog has already moved here while the current config is still the room's, so the
        // config's name alone cannot tell that the dusk blend is running.
        Assert.Equal("Workshop", Current);
        _visit.Wait(3);
        Assert.Equal((0.2f, 0.5f, 0.3f, 0.6f, true), Look);

        Push("dusk");
        _visit.Wait(3);
        Assert.Equal(day, Look);
    }

    [Theory]
    [InlineData("dusk")]
    [InlineData("night")]
    [InlineData("dull")]
    public void Leaving_restores_the_light_of_the_room(string button)
    {
        var day = Look;
        Push(button);
        _visit.Wait(1);
        Assert.NotEqual(day, Look);

        _visit.StandAt("Workshop_Centre");
        _visit.Wait(5);
        Assert.Equal(("Workshop", day), (Current, Look));
    }

    [Fact]
    public void The_options_room_gives_the_light_back()
    {
        Push("night");
        _visit.Until(() => Current == "Light_Night", seconds: 1);
        var night = Look;
        OptionsLoader.OnGoToOptions.Run();
        // Changing the light between the two events gives the return something to undo; without it
        // Look would still equal the night snapshot.
        LightingManager.SetCurrentConfigAndApply(NamedAssets.Asset<LightingConfigData>("Workshop"));
        OptionsLoader.OnReturnToGame.Run();
        Assert.Equal(night, Look);
    }

    [Fact]
    public void A_scene_that_uses_the_keys_of_the_last_one_lights_its_own_lamps()
    {
        var oldLamp = _visit.Find<Light>("dusk_light");
        LightingManager.SetCurrentConfigAndApply(NamedAssets.Asset<LightingConfigData>("Light_Dusk"));
        Scenes.Load(nameof(Workshop));
        // Both scenes have a lamp of this name, so the new one is looked up after the old one is
        // gone.
        _visit.Until(() => oldLamp.Live() is null, seconds: 3);
        _visit.Wait(1);

        var lamp = _visit.Find<Light>("dusk_light");
        Assert.False(lamp.Enabled);
        LightingManager.SetCurrentConfigAndApply(NamedAssets.Asset<LightingConfigData>("Light_Dusk"));
        Assert.True(lamp.Enabled);
    }

    [Fact]
    public void The_machine_puffs_while_the_can_is_in_it()
    {
        var (fog, hose) = (_visit.Find<ParticleSystem>("nozzle"), _visit.Find<MeshRenderer>("hose"));
        _player.Grab("fog_can");
        Assert.False(fog.IsPlaying);
        _player.PutOn("canister_place");
        _visit.Until(() => _visit.PlayedSounds.Contains("Steam_Loop"), seconds: 4);
        Assert.Equal((true, 1), (fog.IsPlaying, hose.Properties.GetFloat(ShaderProps.VISIBILITY)));
        _visit.Until(() => SceneLighting.FogDensity == 0.4f, seconds: 4);

        _visit.StandAt("Workshop_Centre");
        Assert.Equal(0.03f, SceneLighting.FogDensity);
        _visit.StandAt("Workshop_Light");
        Assert.Equal(0.4f, SceneLighting.FogDensity);

        // The machine and the air take up what has happened while they were off.
        var things = new[] { _visit.Find<FogMachine>().Object, _visit.Find<DynamicFogAdjuster>().Object };
        Array.ForEach(things, static thing => thing.ActiveSelf = false);
        _visit.Wait(0.5f);
        // The density is changed while both objects are off, so reading 0.4 afterwards proves that
        // it was applied again once they were on.
        SceneLighting.FogDensity = 0.1f;
        Array.ForEach(things, static thing => thing.ActiveSelf = true);
        _visit.Wait(0.5f);
        Assert.Equal((true, 0.4f), (fog.IsPlaying, SceneLighting.FogDensity));

        _player.Grab("fog_can");
        _visit.Until(() => SceneLighting.FogDensity == 0.03f, seconds: 4);
        Assert.Equal((false, 0), (fog.IsPlaying, hose.Properties.GetFloat(ShaderProps.VISIBILITY)));
    }

    [Fact]
    public void The_sign_stutters_when_it_is_hit_and_recovers()
    {
        var (sign, can) = (_visit.Find<NeonSign>(), _visit.Find<Body>("fog_can"));
        var intensity = sign._Light.Intensity;
        can.Transform.Position = sign.Transform.Position + new Vector3(0, 0.22f, 0);
        _visit.Until(() => sign._Light.Intensity < 0.1f * intensity, seconds: 2);
        _visit.Until(() => sign._Light.Intensity == intensity, seconds: 5);
    }

    [Fact]
    public void The_video_shows_each_frame_once_and_loops()
    {
        var (video, frames) = (_visit.Find<VideoPlayer>(), new List<int>());
        video.Stop();
        // The callback is added between Stop and Play so that frame 0 is recorded too.
        video.FrameReady.AddCallback((_, frame) => frames.Add(frame));
        video.Play();
        // The extra 0.12 seconds must leave room for two frames of the next round and not for a
        // third. A clip of 50 frames would give 0 to 49, then 0 and 1.
        _visit.Wait(video.Clip!.Length + 0.12f);
        Assert.Equal([.. Enumerable.Range(0, video.FrameCount), 0, 1], frames);
    }

    void Push(string button) => _player.Click($"{button}_place");
}
