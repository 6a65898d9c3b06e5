using static NamedAssets;

// The sky behind the round window, the lamps and the clock, and what the storm makes of them.
internal sealed partial class CEOOffice
{
    const float FAR = 260;                           // metres, beyond the sky
    const int EVENING = 0, NIGHT = 2;                // among the floor's lighting configurations; 1 is the storm's
    const double EVENING_TIME = 5.7, MORNING_TIME = 6;

    static readonly string[] _lampStations = ["console", "table", "popcorn", "sideboard"];

    // Towards the sun in the round window, by which the room's shadows are baked, too.
    static readonly Vector3 _toWindow = new(0.12f, 0.5f, 0.87f);

    readonly Light _leftLamp = new(), _rightLamp = new(), _deskLamp = new(), _bookGlow = new();
    readonly Light[] _stationLamps = [.. _lampStations.Select(static _ => new Light())];

    WallClock _clock = null!;
    SceneObject _view = null!, _ticking = null!;

    /// <summary>The sun of a fine evening shines through the window.</summary>
    protected override LightingConfig Lighting => Lit(pendants: ("#FFE4C0", 0.7f, 4.5f), stations: ("#FFD8A0", 1, 3), desk: ("#FFCC90", 2.3f, 3.4f))
        .WithAmbient("#DCC4D8", "#A890B0", "#5E4464", 0.6f).WithKey("#FFB070", 0.9f, bounce: 0.3f, _toWindow).WithFog("#D98A6A", 0.012f);

    LightingConfigData StormLight => Asset<LightingConfigData>($"{Data.Name}_Storm");

    LightingConfigData DarkLight => Asset<LightingConfigData>($"{Data.Name}_Dark");

    /// <summary>Before the sun rises.</summary>
    LightingConfigData NightLight => Asset<LightingConfigData>($"{Data.Name}_Night");

    void PlaceView()
    {
        _view = Model.Load("ceo-office/view").Place(Root);
        _view.Part("storm").ActiveSelf = _view.Part("vortex").ActiveSelf = false;
        PlaceLamps();
        _clock = Place("Clock", Root).Add(new WallClock { _HourHand = Locator("hour_hand"), _MinuteHand = Locator("minute_hand"), _hours = EVENING_TIME });
        _ticking = PlaceAmbience("CEO_Ambience_Loop");
    }

    void PlaceLamps()
    {
        // One mesh holds the pools of light of both pendant lamps.
        foreach (var (name, light) in (ReadOnlySpan<(string, Light)>)[("lamp_left", _leftLamp), ("lamp_right", _rightLamp)])
        {
            Locator($"{name}_light").Object.Add(light);
            Locator(name).Object.Add(new LampGlow { _Light = light, _BulbRenderer = RendererOf($"{name}_bulb"), _HaloRenderer = name == "lamp_left" ? RendererOf("halos") : null });
        }

        foreach (var (station, light) in _lampStations.Zip(_stationLamps))
            Locator($"{station}_light").Object.Add(light);

        Locator("wall_bulbs").Object.Add(new LampGlow { _Light = _stationLamps[0], _BulbRenderer = RendererOf("wall_bulbs"), _HaloRenderer = RendererOf("wall_halos") });
        _desk.Part("desk_lamp_light").Add(_deskLamp);
        _desk.Part("desk_lamp_bulb").Add(new LampGlow { _Light = _deskLamp, _BulbRenderer = _desk.Part("desk_lamp_bulb").Get<MeshRenderer>()! });

        // In the storm, each station is an island of warm light.
        AddProfile(StormLight, Lit(stations: ("#FFC888", 2.7f, 3.6f), desk: ("#FFC070", 2.4f, 3), book: ("#F0A8FF", 0.6f, 5))
            .WithAmbient("#A8A4EC", "#7C74B8", "#40306A", 0.55f).WithKey("#DCC0FF", 0.75f, bounce: 0.9f, _toWindow).WithFog("#5A3A8A", 0.012f));
        AddProfile(NightLight, Lit(pendants: ("#FFD9A0", 0.6f, 5), stations: ("#FFC070", 1.2f, 3.2f), desk: ("#FFC070", 1.2f, 2.2f))
            .WithAmbient("#A8A2DC", "#847098", "#4C3450", 0.58f).WithKey("#A8B0F8", 0.25f, bounce: 0.3f, _toWindow).WithFog("#4A3F7A", 0.012f));
        AddProfile(DarkLight, Lit().WithAmbient("#9A94DC", "#74649C", "#4A3660", 0.62f).WithKey("#C8B8FF", 0.3f, bounce: 0.3f, _toWindow).WithFog("#2A1E50", 0.012f));
        LightingApplicator = Root.Object.Add(new MultiConfigLightingApplicator { _LightingConfigDatas = [LightingKey, StormLight, NightLight, DarkLight] });

        void AddProfile(LightingConfigData key, LightingConfig config)
        {
            config._Data = key;
            Place(key.Name, Root, new LightingProfile { _LightingConfig = config });
        }
    }

    /// <summary>A configuration that has its own settings for the same lamps: colour, intensity and range in metres, or off.</summary>
    LightingConfig Lit((string Color, float Intensity, float Range)? pendants = null, (string, float, float)? stations = null, (string, float, float)? desk = null, (string, float, float)? book = null) => new()
    {
        _EnvironmentSettings = { farClip = FAR },
        _MainLights = [Set(_leftLamp, pendants), Set(_rightLamp, pendants), Set(_deskLamp, desk), Set(_bookGlow, book), .. _stationLamps.Select(lamp => Set(lamp, stations))],
    };

    static LightDef Set(Light light, (string Color, float Intensity, float Range)? settings) => new(light)
    {
        _overrideDefaultSettings = true,
        _settings = settings is { } on ? new(true, Color.Hex(on.Color), on.Intensity, on.Range) : new(false, Color.BLACK, 0, 1),
    };

    MeshRenderer RendererOf(string part) => Room.Part(part).Get<MeshRenderer>()!;
}
