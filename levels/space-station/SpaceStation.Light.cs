using static NamedAssets;

// What the power does to the light: red without any, amber at half, and cream.
internal sealed partial class SpaceStation
{
    const float FAR = 150;                          // metres, beyond the stars
    static readonly Color _space = Color.Hex("#12163A");

    readonly Light _entryLamp = new(), _labLamp = new(), _wingLamp = new();

    static ReflectionProbeID Reflections => Asset<ReflectionProbeID>("SpaceStation_Reflections");

    /// <summary>Without power.</summary>
    protected override LightingConfig Lighting => Lit("#FF6A5A", 0.5f, reflections: 0.5f).WithAmbient("#D08A9A", "#9A6286", "#4A3460", 0.62f).WithKey("#FF9A8A", 0.2f);

    LightingConfigData HalfLit => Asset<LightingConfigData>($"{Data.Name}_HalfLit");

    LightingConfigData FullyLit => Asset<LightingConfigData>($"{Data.Name}_FullyLit");

    void PlaceLights()
    {
        Place("Entry lamp", Root, _entryLamp).Transform.LocalPosition = new Vector3(0, 2.9f, 3.6f);
        Place("Lab lamp", Root, _labLamp).Transform.LocalPosition = new Vector3(-6.6f, 2.9f, 3.4f);
        Place("Wing lamp", Root, _wingLamp).Transform.LocalPosition = new Vector3(4.9f, 2.9f, 8.4f);
        var probe = new ReflectionProbe { Size = LocalBounds.Size };
        Place("Reflections", Root, probe, new ReflectionProbeInterface { _ID = Reflections, _Probe = probe }).Transform.LocalPosition = LocalBounds.Centre;
        // Earth, moon and satellite have a night side.
        Place("Sun", Root, new SuperSimpleLight { lightColor = Color.Hex("#FFF2DC") }).Transform.Rotation = Rotations.Look(new Vector3(0.45f, -0.55f, 0.7f));

        AddProfile(HalfLit, Lit("#FFBE6A", 0.55f, reflections: 0.8f).WithAmbient("#F2D2B4", "#C4A69C", "#6E5A74", 0.74f).WithKey("#FFD9A4", 0.28f));
        AddProfile(FullyLit, Lit("#FFF0D2", 0.45f, reflections: 1.15f).WithAmbient("#F4F6FF", "#BCC6D6", "#5E6C8E", 0.84f).WithKey("#FFF4E4", 0.34f));
        var applicator = Root.Object.Add(new MultiConfigLightingApplicator { _LightingConfigDatas = [LightingKey, HalfLit, FullyLit] });
        LightingApplicator = applicator;
        Root.Object.Add(new PowerLighting { _SpaceStationFloorData = Data, _Applicator = applicator });

        void AddProfile(LightingConfigData key, LightingConfig config)
        {
            config._Data = key;
            Place(key.Name, Root, new LightingProfile { _LightingConfig = config });
        }
    }

    LightingConfig Lit(string color, float intensity, float reflections)
    {
        var settings = new LightDef.Settings(true, Color.Hex(color), intensity, Range: 6.5f);
        return new LightingConfig
        {
            _Sky = new Sky(_space),
            _EnvironmentSettings = { farClip = FAR },
            _MainLights = [.. new[] { _entryLamp, _labLamp, _wingLamp }.Select(lamp => new LightDef(lamp) { _overrideDefaultSettings = true, _settings = settings })],
            _ReflectionProbes = [new(Reflections, reflections)],
        };
    }
}
