/// <summary>The two pendants, the lamps along the walls and the one on the desk, which shine with <see cref="OfficeLights"/>.</summary>
internal sealed class OfficeLamps(CEOOffice office, OfficeLights lights, SceneObject desk) : RoomPart(office)
{
    /// <summary>Indices among the configurations of <see cref="Applicator"/>. 1 is the storm's.</summary>
    public const int EVENING = 0,
        NIGHT = 2;

    /// <summary>Switches between the evening's, the storm's, the night's and the dark's light.</summary>
    public MultiConfigLightingApplicator Applicator { get; private set; } = null!;

    public override void Build()
    {
        // One mesh holds the pools of light of both pendants.
        PlacePendant("lamp_left", lights.LeftPendant, RendererOf("halos"));
        PlacePendant("lamp_right", lights.RightPendant, halo: null);

        foreach (var (station, light) in ((string[])["console", "table", "popcorn", "sideboard"]).Zip(lights.Stations))
            Locator($"{station}_light").Object.Add(light);

        var bulbs = Locator("wall_bulbs").Object;
        bulbs.Add(
            new LampGlow
            {
                _Light = lights.Stations[0],
                _BulbRenderer = RendererOf("wall_bulbs"),
                _HaloRenderer = RendererOf("wall_halos"),
            }
        );
        desk.Part("desk_lamp_light").Add(lights.Desk);
        desk.Part("desk_lamp_bulb")
            .Add(new LampGlow { _Light = lights.Desk, _BulbRenderer = desk.Part("desk_lamp_bulb").Get<MeshRenderer>()! });

        AddProfile(OfficeLights.StormKey, lights.Storm);
        AddProfile(OfficeLights.NightKey, lights.Night);
        AddProfile(OfficeLights.DarkKey, lights.Dark);
        Applicator = Root.Object.Add(
            new MultiConfigLightingApplicator
            {
                _LightingConfigDatas = [OfficeLights.EveningKey, OfficeLights.StormKey, OfficeLights.NightKey, OfficeLights.DarkKey],
            }
        );
    }

    void PlacePendant(string name, Light light, MeshRenderer? halo)
    {
        Locator($"{name}_light").Object.Add(light);
        var lamp = Locator(name).Object;
        lamp.Add(
            new LampGlow
            {
                _Light = light,
                _BulbRenderer = RendererOf($"{name}_bulb"),
                _HaloRenderer = halo,
            }
        );
    }

    void AddProfile(LightingConfigData key, LightingConfig config)
    {
        config._Data = key;
        Place(key.Name, new LightingProfile { _LightingConfig = config });
    }

    MeshRenderer RendererOf(string part) => Locator(part).Object.Get<MeshRenderer>()!;
}
