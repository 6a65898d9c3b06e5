/*
 * Gives the station's lamps, sky and reflections their look for three states of power: none, half
 * and full. Every configuration is built by Lit, which sets the same four lamps in other ways, so
 * a change of power swaps settings and not lights. PlaceLights puts those lamps in the scene,
 * files the half and full configurations under their keys, and hands the three keys to one
 * applicator, which PowerLighting receives along with the floor's Data. In overtime the two
 * powered states come from LitByNight, while the state without power looks the same on either
 * shift.
 */
using static NamedAssets;

// What the power does to the light: red lamps in a cool gloom without any, amber at half, and a reactor that warms white rooms.
internal sealed partial class SpaceStation
{
    const float FAR = 150;                          // metres, beyond the stars
    static readonly Color _space = Color.Hex("#12163A");

    /// <summary>
    /// PlaceLights puts these very objects in the scene and Lit refers to them, so a lamp created
    /// anew in either place would leave the settings without a light to act on.
    /// </summary>
    readonly Light _entryLamp = new(), _labLamp = new(), _wingLamp = new(), _reactorGlow = new();

    static ReflectionProbeID Reflections => Asset<ReflectionProbeID>("SpaceStation_Reflections");

    /// <summary>Without power.</summary>
    protected override LightingConfig Lighting => Lit(("#FF5040", 1.5f, 4.6f), ("#FF8A5A", 0.5f, 2.5f), reflections: 0.5f)
        .WithAmbient("#8E9CE0", "#6A6EAE", "#3A3464", 0.62f).WithKey("#A8B8FF", 0.3f, bounce: 0.3f);

    LightingConfigData HalfLit => Asset<LightingConfigData>($"{Data.Name}_HalfLit");

    LightingConfigData FullyLit => Asset<LightingConfigData>($"{Data.Name}_FullyLit");

    void PlaceLights()
    {
        Place("Entry lamp", Root, _entryLamp).Transform.LocalPosition = new Vector3(0, 2.8f, 2.8f);
        Place("Lab lamp", Root, _labLamp).Transform.LocalPosition = new Vector3(-7.2f, 2.8f, 3.9f);
        Place("Wing lamp", Root, _wingLamp).Transform.LocalPosition = new Vector3(4.5f, 2.8f, 8.7f);
        Place("Reactor glow", Room.Part("reactor_core").Transform, _reactorGlow);
        var probe = new ReflectionProbe { Size = LocalBounds.Size };
        Place("Reflections", Root, probe, new ReflectionProbeInterface { _ID = Reflections, _Probe = probe }).Transform.LocalPosition = LocalBounds.Centre;
        // Earth, moon and satellite have a night side.
        Place("Sun", Root, new SuperSimpleLight { lightColor = Color.Hex("#FFF2DC") }).Transform.Rotation = Rotations.Look(new Vector3(0.45f, -0.55f, 0.7f));

        // The ambient and key calls after Lit belong to the daytime branch alone, as LitByNight
        // brings its own. The reactor has an intensity of 1.6 at half power on either shift.
        AddProfile(HalfLit, Shifts.IsOvertime ? LitByNight(reactor: 1.6f) : Lit(("#FFB868", 2.3f, 4.6f), ("#FF9A4A", 1.6f, 3.4f), reflections: 0.8f)
            .WithAmbient("#C4D0F8", "#94A4DC", "#4C5490", 0.55f).WithKey("#FFE0B8", 0.4f, bounce: 0.3f));
        // At night only the reactor tells full power from half: 2.4 against 1.6, while lamps,
        // ambient and key stay the same.
        AddProfile(FullyLit, Shifts.IsOvertime ? LitByNight(reactor: 2.4f) : Lit(("#FFDCA8", 2.3f, 4.8f), ("#FFC060", 2.4f, 4.6f), reflections: 1.15f)
            .WithAmbient("#DCE8FF", "#9CB6E8", "#5E70AC", 0.54f).WithKey("#FFEBD0", 0.6f, bounce: 0.2f));
        // The keys stand in rising order of power, like the hums and the colours of the wall
        // lights.
        var applicator = Root.Object.Add(new MultiConfigLightingApplicator { _LightingConfigDatas = [LightingKey, HalfLit, FullyLit] });
        LightingApplicator = applicator;
        Root.Object.Add(new PowerLighting { _SpaceStationFloorData = Data, _Applicator = applicator });

        void AddProfile(LightingConfigData key, LightingConfig config)
        {
            config._Data = key;
            Place(key.Name, Root, new LightingProfile { _LightingConfig = config });
        }
    }

    /// <summary>Warm pools below the lamps, and a blue dark between them.</summary>
    LightingConfig LitByNight(float reactor) => Lit(("#FFDCA8", 2.4f, 4.8f), ("#FFC878", reactor, 4.6f), reflections: 0.6f)
        .WithAmbient("#94A2EA", "#7480C6", "#443C7C", 0.49f).WithKey("#A4B2FF", 0.24f, bounce: 0.2f);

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
