using static NamedAssets;

// What the power does to the light: red lamps in a cool gloom without any, amber at half, and a reactor that warms white rooms.
internal sealed partial class SpaceStation
{
    const float FAR = 150;                          // metres, beyond the stars
    static readonly Color _space = Color.Hex("#12163A");

    readonly Light _entryLamp = new(), _labLamp = new(), _wingLamp = new(), _reactorGlow = new();

    static ReflectionProbeID Reflections => Asset<ReflectionProbeID>("SpaceStation_Reflections");

    /// <summary>By night the lamps are turned down. Beams, signs and screens shine all the more.</summary>
    static float Brightness => Shifts.IsOvertime ? 0.55f : 1;

    /// <summary>Without power.</summary>
    protected override LightingConfig Lighting => Lit(("#FF5040", 1.5f, 4.6f), ("#FF8A5A", 0.5f, 2.5f), reflections: 0.5f)
        .WithAmbient("#8E9CE0", "#6A6EAE", "#3A3464", 0.62f * Brightness).WithKey("#A8B8FF", 0.3f * Brightness, bounce: 0.3f);

    LightingConfigData HalfLit => Asset<LightingConfigData>($"{Data.Name}_HalfLit");

    LightingConfigData FullyLit => Asset<LightingConfigData>($"{Data.Name}_FullyLit");

    void PlaceLights()
    {
        Place("Entry lamp", Root, _entryLamp).Transform.LocalPosition = new Vector3(0, 2.8f, 2.8f);
        Place("Lab lamp", Root, _labLamp).Transform.LocalPosition = new Vector3(-6.6f, 2.8f, 2.6f);
        Place("Wing lamp", Root, _wingLamp).Transform.LocalPosition = new Vector3(5.8f, 2.8f, 8.4f);
        Place("Reactor glow", Room.Part("reactor_core").Transform, _reactorGlow);
        var probe = new ReflectionProbe { Size = LocalBounds.Size };
        Place("Reflections", Root, probe, new ReflectionProbeInterface { _ID = Reflections, _Probe = probe }).Transform.LocalPosition = LocalBounds.Centre;
        // Earth, moon and satellite have a night side.
        Place("Sun", Root, new SuperSimpleLight { lightColor = Color.Hex("#FFF2DC") }).Transform.Rotation = Rotations.Look(new Vector3(0.45f, -0.55f, 0.7f));

        AddProfile(HalfLit, Lit(("#FFB868", 1.3f, 4.6f), ("#FF9A4A", 1.6f, 3.4f), reflections: 0.8f)
            .WithAmbient("#C4D0F8", "#94A4DC", "#4C5490", 0.68f * Brightness).WithKey("#FFE0B8", 0.4f * Brightness, bounce: 0.3f));
        AddProfile(FullyLit, Lit(("#FFF0D4", 0.9f, 6), ("#FFC060", 2.4f, 4.6f), reflections: 1.15f)
            .WithAmbient("#E0ECFF", "#A8C0EA", "#6C80B4", 0.7f * Brightness).WithKey("#FFEBD0", 0.7f * Brightness, bounce: 0.25f));
        var applicator = Root.Object.Add(new MultiConfigLightingApplicator { _LightingConfigDatas = [LightingKey, HalfLit, FullyLit] });
        LightingApplicator = applicator;
        Root.Object.Add(new PowerLighting { _SpaceStationFloorData = Data, _Applicator = applicator });

        void AddProfile(LightingConfigData key, LightingConfig config)
        {
            config._Data = key;
            Place(key.Name, Root, new LightingProfile { _LightingConfig = config });
        }
    }

    /// <summary>A configuration that has its own settings for the same lamps: colour, intensity and range in metres.</summary>
    LightingConfig Lit((string Color, float Intensity, float Range) lamps, (string, float, float) reactor, float reflections)
    {
        return new LightingConfig
        {
            _Sky = new Sky(_space),
            _EnvironmentSettings = { farClip = FAR },
            _MainLights = [Set(_entryLamp, lamps), Set(_labLamp, lamps), Set(_wingLamp, lamps), Set(_reactorGlow, reactor)],
            _ReflectionProbes = [new(Reflections, reflections)],
        };

        static LightDef Set(Light lamp, (string Color, float Intensity, float Range) settings) =>
            new(lamp) { _overrideDefaultSettings = true, _settings = new(true, Color.Hex(settings.Color), settings.Intensity, settings.Range) };
    }
}
