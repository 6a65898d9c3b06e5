/// <summary>
/// Two configurations, Day and Night, each with a lamp of its own. Night's profile is placed before the probe that it drives.
/// </summary>
public sealed class LightingTests : IDisposable
{
    /// <summary>
    /// Indices into _LightingConfigDatas, which PlaceLighting fills in this order.
    /// </summary>
    const int DAY = 0,
        NIGHT = 1;

    readonly Playroom _room = new(PlaceLighting);

    static MultiConfigLightingApplicator Applicator => Scenes.FindObject("Applicator")!.Get<MultiConfigLightingApplicator>()!;

    static (bool Day, bool Night) Lamps =>
        (Scenes.FindObject("Day")!.Get<Light>()!.Enabled, Scenes.FindObject("Night")!.Get<Light>()!.Enabled);

    /// <summary>
    /// The errors are checked after the room is disposed, so that those raised while it closes
    /// count too.
    /// </summary>
    public void Dispose()
    {
        _room.Dispose();
        Assert.Empty(_room.Errors);
    }

    /// <summary>
    /// No lamp burns until a configuration is applied. Applying Night after Day must also put out
    /// the lamp of Day, and set the probe to the 0.25 of its ReflectionProbeDef.
    /// </summary>
    [Fact]
    public void A_configuration_switches_the_lamps_and_reaches_a_probe_that_was_placed_after_it()
    {
        Assert.Equal((false, false), Lamps);
        LightingManager.SetCurrentConfigAndApply(Key("Day"));
        LightingManager.SetCurrentConfigAndApply(Key("Night"));
        Assert.Equal((false, true), Lamps);
        Assert.Equal(0.25f, Scenes.FindObject("Probe")!.Get<ReflectionProbe>()!.Intensity);
    }

    /// <summary>
    /// Fog density runs from 0.02 to 0.1: halfway is 0.02 + 0.5 * 0.08 = 0.06, and 0.999 still
    /// gives 0.09992. At 0.9991 the sum would be 0.099928, but the blend counts as finished there,
    /// so the density is Night's 0.1 and Night becomes current.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 0.06f, "Day")]
    [InlineData(0.999f, 0.09992f, "Day")]
    [InlineData(0.9991f, 0.1f, "Night")]
    public void The_old_lamps_burn_until_the_very_end_of_a_blend(float amount, float density, string current)
    {
        Applicator.ApplyLightingConfig();
        Applicator.StartBlend(NIGHT);
        Applicator.BlendToConfig(NIGHT, amount);
        Assert.Equal(density, SceneLighting.FogDensity, 5);
        // The lamp of Night burns in all three cases; that of Day goes out with the change of
        // configuration.
        Assert.Equal((current, (current == "Day", true)), (LightingManager.GetCurrentConfig()!.Data!.Name, Lamps));
    }

    /// <summary>
    /// Index 2 is one past the last and -1 is one before the first. The 0.3 seconds outlast the 0.1
    /// of the tween, so a tween that had started would show.
    /// </summary>
    [Fact]
    public void An_unknown_key_or_index_changes_nothing()
    {
        Applicator.SetLightingConfig(DAY);
        Applicator.ApplyLightingConfig();
        LightingManager.SetCurrentConfigAndApply(Key("Noon"));
        Applicator.TweenToConfig(2, 0.1f, durationIsSpeed: false, Ease.Linear);
        Applicator.BlendToConfig(-1, 1);
        _room.Play(0.3f);
        Assert.Equal(((true, false), 0.02f), (Lamps, SceneLighting.FogDensity));
        Assert.Contains(_room.LogLines, static line => line.Contains("Noon", StringComparison.Ordinal));
    }

    /// <summary>
    /// The fade of 2 seconds spends its first half clearing the old fog and its second gathering
    /// the new. At 0.98 seconds about 0.02 * 0.02 = 0.0004 of the density is left, and the kind has
    /// yet to change.
    /// </summary>
    [Fact]
    public void Fog_of_another_mode_gathers_once_the_old_fog_has_cleared()
    {
        FadeToLinearFog();
        _room.Play(0.98f);
        Assert.Equal(
            (FogKind.Exponential, 115, 120),
            (SceneLighting.FogKind, MathF.Round(SceneLighting.FogStart), MathF.Round(SceneLighting.FogEnd))
        );
        Assert.InRange(SceneLighting.FogDensity, 0, 0.001f);
        _room.Play(1.1f);
        Assert.Equal((FogKind.Linear, 10, 40), (SceneLighting.FogKind, SceneLighting.FogStart, SceneLighting.FogEnd));
    }

    /// <summary>
    /// The second fade comes at 0.5 seconds, before the change of kind that is due halfway, at 1
    /// second. Playing 2 more seconds goes past the end of both.
    /// </summary>
    [Fact]
    public void A_second_fade_cancels_the_change_of_mode()
    {
        FadeToLinearFog();
        _room.Play(0.5f);
        FogManager.FadeFog(1, useFog: true, Ease.Linear, FogKind.Exponential, Color.WHITE, 0.05f, 0, 100);
        _room.Play(2);
        Assert.Equal((FogKind.Exponential, 0.05f), (SceneLighting.FogKind, SceneLighting.FogDensity));
    }

    /// <summary>
    /// The second ambient fade drops the first, or the intensity would end at 5, while the fog fade
    /// leaves it running.
    /// </summary>
    [Fact]
    public void A_fade_replaces_only_the_fades_of_its_own_manager()
    {
        AmbientManager.FadeLighting(2, Color.WHITE, Color.WHITE, Color.WHITE, 5, 1);
        AmbientManager.FadeLighting(1, Color.WHITE, Color.WHITE, Color.WHITE, 0.25f, 1);
        FadeToLinearFog();
        _room.Play(2.2f);
        Assert.Equal((0.25f, 10), (SceneLighting.AmbientIntensity, SceneLighting.FogStart));

        // Here both fades belong to one manager, so the fog fade cancels the ambient one at once
        // and the intensity stays at 0.25.
        Vorlix.VXEnvironmentManager.FadeAmbientLighting(1, Color.WHITE, Color.WHITE, Color.WHITE, 5, 1);
        Vorlix.VXEnvironmentManager.FadeFog(1, useFog: true, Ease.Linear, FogKind.Linear, Color.WHITE, 3, 9, 100);
        _room.Play(1.2f);
        Assert.Equal((0.25f, 3), (SceneLighting.AmbientIntensity, SceneLighting.FogStart));
    }

    [Fact]
    public void Arriving_on_a_point_changes_the_light_and_the_probe_of_a_door()
    {
        var point = Scenes.FindObject("Porch")!.Get<VXTeleportPoint>()!;
        var door = new SceneObject("Door").Add(new MeshRenderer());
        door.Object.Add(new TeleportPointLightingApplicator { _TeleportPoint = point, _OptionalStartingConfigData = Key("Night") });
        var updater = door.Object.Add(new AnchorOverrideUpdater { _Renderers = [door], _Anchors = [new(point.Transform, point.Data)] });
        _room.Tick();
        Assert.Equal(((false, false), null), (Lamps, door.ProbeAnchor));

        point.OnPointEntered.Run();
        Assert.Equal(((false, true), point.Transform), (Lamps, door.ProbeAnchor));

        // The teleport happens while the updater is off, so it has to look up the current point
        // when it is enabled.
        updater.Enabled = false;
        door.ProbeAnchor = null;
        VXTeleportManager.TeleportToPoint(point, instantly: true);
        _room.Play(0.5f);
        updater.Enabled = true;
        Assert.Equal(point.Transform, door.ProbeAnchor);
    }

    /// <summary>
    /// Three beats for two colours show that the list starts over. After 0.3 seconds the light is
    /// still fading, so the next beat must bring it back to 10.
    /// </summary>
    [Fact]
    public void Each_beat_restarts_the_pulse_and_shows_the_next_colour()
    {
        var (beat, light) = (Channel("Beat"), new SceneObject("Disco").Add(new Light()));
        light.Object.Add(
            new LightPulser
            {
                _colors = [Color.WHITE, Color.BLACK],
                _intensityEvent = beat,
                _colorEvent = beat,
            }
        );
        foreach (var color in (Color[])[Color.WHITE, Color.BLACK, Color.WHITE])
        {
            beat.Invoke();
            Assert.Equal((10, color), (light.Intensity, light.Color));
            _room.Play(0.3f);
            Assert.InRange(light.Intensity, 5.1f, 9);
        }
    }

    /// <summary>
    /// Starts from exponential fog of density 0.02 and fades over 2 seconds to linear fog that
    /// starts at 10 and ends at 40.
    /// </summary>
    static void FadeToLinearFog()
    {
        FogManager.SetFog(useFog: true, FogKind.Exponential, Color.WHITE, 0.02f, 0);
        FogManager.FadeFog(2, useFog: true, Ease.Linear, FogKind.Linear, Color.WHITE, 10, 40, 100);
    }

    static LightingConfigData Key(string name) => Asset<LightingConfigData>(name);

    static void PlaceLighting()
    {
        new SceneObject("Teleports").Add(new VXTeleportManager());
        var region = new SceneObject("House").Add(new VXTeleportRegion { _Data = Asset<VXTeleportRegionData>("House") });
        new SceneObject("Porch", region.Transform).Add(new VXTeleportPoint { _Data = Asset<VXTeleportPointData>("Porch") });

        var id = Asset<ReflectionProbeID>("Probe");
        PlaceProfile("Day", 0.02f);
        PlaceProfile("Night", 0.1f, new ReflectionProbeDef(id, 0.25f));
        var probe = new SceneObject("Probe");
        probe.Add(new ReflectionProbeInterface { _ID = id, _Probe = probe.Add(new ReflectionProbe()) });
        new SceneObject("Applicator").Add(new MultiConfigLightingApplicator { _LightingConfigDatas = [Key("Day"), Key("Night")] });

        // The name serves as the lamp's object name and as the key of the configuration, so Lamps
        // and Key both depend on it.
        static void PlaceProfile(string name, float density, params ReflectionProbeDef[] probes)
        {
            var lamp = new SceneObject(name);
            var config = new LightingConfig
            {
                _Data = Key(name),
                _MainLights = [new(lamp.Add(new Light()))],
                _ReflectionProbes = probes,
            };
            lamp.Add(new LightingProfile { _LightingConfig = config.WithFog("#FFFFFF", density) });
        }
    }
}
