using static NamedAssets;

// The sky behind the round window, the lamps and the clock, and what the storm makes of them.
internal sealed partial class CEOOffice
{
    const float FAR = 260;                           // metres, beyond the sky
    const int EVENING = 0, NIGHT = 2;                // among the floor's lighting configurations; 1 is the storm's
    const double EVENING_TIME = 5.7, MORNING_TIME = 6;

    readonly Light _leftLamp = new(), _rightLamp = new(), _deskLamp = new(), _bookGlow = new();

    WallClock _clock = null!;
    SceneObject _view = null!, _ticking = null!;

    /// <summary>The light of a fine evening.</summary>
    protected override LightingConfig Lighting => Lit(("#FFD9A0", 0.55f, 5), ("#FFC070", 0.5f, 1.8f), null)
        .WithAmbient("#FFE3C4", "#D9A99A", "#7E4A50", 0.74f).WithKey("#FFC890", 0.4f).WithFog("#D98A6A", 0.012f);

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

        // The small lamps by the stations go with the one on the desk.
        Locator("wall_bulbs").Object.Add(new LampGlow { _Light = _deskLamp, _BulbRenderer = RendererOf("wall_bulbs"), _HaloRenderer = RendererOf("wall_halos") });
        _desk.Part("desk_lamp_light").Add(_deskLamp);
        _desk.Part("desk_lamp_bulb").Add(new LampGlow { _Light = _deskLamp, _BulbRenderer = _desk.Part("desk_lamp_bulb").Get<MeshRenderer>()! });

        AddProfile(StormLight, Lit(("#B47CFF", 0.55f, 5), ("#FFC070", 0.5f, 1.8f), ("#F0A8FF", 0.9f, 7)).WithAmbient("#C4BAE0", "#9C8AB2", "#5E4478", 0.76f).WithKey("#E0B8FF", 0.3f).WithFog("#5A3A8A", 0.012f));
        AddProfile(NightLight, Lit(("#FFD9A0", 0.6f, 5), ("#FFC070", 0.5f, 1.8f), null).WithAmbient("#A8A2DC", "#927898", "#5C4054", 0.64f).WithKey("#C0B8F0", 0.2f).WithFog("#4A3F7A", 0.012f));
        AddProfile(DarkLight, Lit(null, null, null).WithAmbient("#9A94DC", "#74649C", "#4A3660", 0.62f).WithKey("#C8B8FF", 0.2f).WithFog("#2A1E50", 0.012f));
        LightingApplicator = Root.Object.Add(new MultiConfigLightingApplicator { _LightingConfigDatas = [LightingKey, StormLight, NightLight, DarkLight] });

        void AddProfile(LightingConfigData key, LightingConfig config)
        {
            config._Data = key;
            Place(key.Name, Root, new LightingProfile { _LightingConfig = config });
        }
    }

    /// <summary>A configuration that has its own settings for the same lamps: colour, intensity and range in metres, or off.</summary>
    LightingConfig Lit((string Color, float Intensity, float Range)? pendants, (string, float, float)? deskLamp, (string, float, float)? book) => new()
    {
        _EnvironmentSettings = { farClip = FAR },
        _MainLights = [Set(_leftLamp, pendants), Set(_rightLamp, pendants), Set(_deskLamp, deskLamp), Set(_bookGlow, book)],
    };

    static LightDef Set(Light light, (string Color, float Intensity, float Range)? settings) => new(light)
    {
        _overrideDefaultSettings = true,
        _settings = settings is { } on ? new(true, Color.Hex(on.Color), on.Intensity, on.Range) : new(false, Color.BLACK, 0, 1),
    };

    MeshRenderer RendererOf(string part) => Room.Part(part).Get<MeshRenderer>()!;
}
