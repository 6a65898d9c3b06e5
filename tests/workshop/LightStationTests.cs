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

    [Fact]
    public void The_button_blends_the_room_to_dusk_and_back()
    {
        var lantern = _visit.Find<Light>("lantern");
        var day = (SceneLighting.FogDensity, SceneLighting.AmbientIntensity, lantern.Enabled);
        _player.LookAt(lantern.Transform.Parent!.Object.Part("button_place").Transform.Position + new Vector3(0, 0.04f, 0));

        _player.Click();
        _visit.Until(() => SceneLighting.FogDensity > 0.06f, seconds: 2);
        Assert.Equal("Workshop", LightingManager.GetCurrentConfig()!.Data!.Name);
        _visit.Wait(2.5f);
        Assert.Equal((0.1f, 0.5f, true), (SceneLighting.FogDensity, SceneLighting.AmbientIntensity, lantern.Enabled));

        _player.Click();
        _visit.Wait(3);
        Assert.Equal(day, (SceneLighting.FogDensity, SceneLighting.AmbientIntensity, lantern.Enabled));
    }

    [Fact]
    public void A_scene_that_uses_the_keys_of_the_last_one_lights_its_own_lamps()
    {
        var oldLantern = _visit.Find<Light>("lantern");
        LightingManager.SetCurrentConfigAndApply(NamedAssets.Asset<LightingConfigData>("Light_Dusk"));
        Scenes.Load(nameof(Workshop));
        _visit.Until(() => oldLantern.Live() is null, seconds: 3);
        _visit.Wait(1);

        var lantern = _visit.Find<Light>("lantern");
        Assert.False(lantern.Enabled);
        LightingManager.SetCurrentConfigAndApply(NamedAssets.Asset<LightingConfigData>("Light_Dusk"));
        Assert.True(lantern.Enabled);
    }

    [Fact]
    public void The_machine_puffs_while_the_can_is_in_it()
    {
        var (fog, hose) = (_visit.Find<ParticleSystem>("funnel"), _visit.Find<MeshRenderer>("hose"));
        _player.Grab("fog_can");
        Assert.False(fog.IsPlaying);
        _player.PutOn("can_seat");
        _visit.Until(() => _visit.PlayedSounds.Contains("Steam_Loop"), seconds: 4);
        Assert.Equal((true, 1), (fog.IsPlaying, hose.Properties.GetFloat(ShaderProps.VISIBILITY)));

        _player.Grab("fog_can");
        _visit.Wait(1);
        Assert.Equal((false, 0), (fog.IsPlaying, hose.Properties.GetFloat(ShaderProps.VISIBILITY)));
    }

    [Fact]
    public void The_sign_stutters_when_it_is_hit_and_recovers()
    {
        var (sign, can) = (_visit.Find<NeonSign>(), _visit.Find<Body>("fog_can"));
        var intensity = sign._Light.Intensity;
        can.Transform.Position = sign.Transform.Position + new Vector3(0, 0.15f, 0);
        _visit.Until(() => sign._Light.Intensity < 0.1f * intensity, seconds: 2);
        _visit.Until(() => sign._Light.Intensity == intensity, seconds: 5);
    }

    [Fact]
    public void The_video_shows_each_frame_once_and_loops()
    {
        var (video, frames) = (_visit.Find<VideoPlayer>(), new List<int>());
        video.Stop();
        video.FrameReady += (_, frame) => frames.Add(frame);
        video.Play();
        _visit.Wait(video.Clip!.Length + 0.12f);
        Assert.Equal([.. Enumerable.Range(0, video.FrameCount), 0, 1], frames);
    }
}
