// Over the deck that is down hangs a warm lamp: it shows where up is, and where there is something to do.
internal sealed partial class Bathroom
{
    readonly Light _workLamp = new()
    {
        Color = Color.Hex(Shifts.IsOvertime ? "#FFF0DE" : "#FFE2B4"),
        Intensity = 3.4f,
        Range = 9,
        // At night, what lies beside the pool is dim.
        Angle = Shifts.IsOvertime ? 50 : 54,
        InnerAngle = 10,
    };

    protected override LightingConfig Lighting => Shifts.IsOvertime ? NightLighting : DayLighting;

    // What faces down is overhead.
    LightingConfig DayLighting =>
        new LightingConfig { _MainLights = [new(_workLamp)] }
            .WithAmbient("#DCE4FA", "#93A9DE", "#776ECB", 0.5f)
            .WithKey("#FFEED0", 0.36f, bounce: 0.2f)
            .WithLinearFog("#8FB4DC", 3.5f, 30);

    LightingConfig NightLighting =>
        new LightingConfig { _MainLights = [new(_workLamp)] }
            .WithAmbient("#CFCBEA", "#A9A6D6", "#8A88C4", 0.42f)
            .WithKey("#D8D4F4", 0.08f, bounce: 0.1f)
            .WithLinearFog("#2A2850", 4, 30);

    void PlaceWorkLamp()
    {
        Place("Work lamp", Locator("end_wall"), _workLamp);
        ChannelRelay.On(AnnexChannels.Orientation).Call(Aim);

        // At what there is to do on the deck that is down.
        void Aim(int orientation)
        {
            var (from, to) = (Deck)orientation switch
            {
                // Low, so that the cistern stays dim: it would outshine the nest.
                Deck.Toilet when Shifts.IsOvertime => (new Vector3(0.25f, -0.3f, 2.7f), new Vector3(0.38f, -1.8f, 2.9f)),
                Deck.Toilet => (new Vector3(0.2f, 1.9f, 2.6f), new Vector3(0.35f, -1.8f, 2.95f)),
                // Between the tub and the boiler.
                Deck.Tub when Shifts.IsOvertime => (new Vector3(0.2f, 1.5f, 1.7f), new Vector3(0.25f, -1.5f, 2.75f)),
                Deck.Tub => (new Vector3(0, 1.7f, 1.5f), new Vector3(-0.1f, -1.4f, 2.9f)),
                Deck.Window => (new Vector3(0, 1.7f, 1.5f), new Vector3(0, -2.2f, 2.6f)),
                // Steep, so that the basin is brighter than the plate behind it.
                _ when Shifts.IsOvertime => (new Vector3(0, 2, 2.5f), new Vector3(0, -1.5f, 2.8f)),
                // Low, so that its pool ends at the basin.
                _ => (new Vector3(0, 0.3f, 2.35f), new Vector3(0, -1.5f, 2.9f)),
            };
            _workLamp.Transform.LocalPosition = from;
            _workLamp.AimAt(to);
        }
    }

    /// <summary>Match table and cabinet are beside the work lamp's pool. Their lamps also light the tiles behind them.</summary>
    void PlaceSideLamps()
    {
        PlaceLamp("Match table's lamp", "#FFB45C", from: new(0.35f, 1.9f, 1.95f), to: new(1.5f, 0.5f, 1.85f));
        // High and wide, for the wall behind the cabinet and the floor before it. Its cone ends at the toilet.
        PlaceLamp("Cabinet's lamp", "#FFE2B4", from: new(-0.35f, 2.3f, 1.8f), to: new(-1.3f, 0.7f, 1.3f), range: 4, angle: 100);

        void PlaceLamp(string name, string colour, Vector3 from, Vector3 to, float range = 3.4f, float angle = 58)
        {
            var light = new Light
            {
                Color = Color.Hex(colour),
                Intensity = 5,
                Range = range,
                Angle = angle,
                InnerAngle = 10,
                Enabled = false,
            };
            var lamp = Place(name, FloorOf(Deck.Sink), light);
            lamp.Transform.LocalPosition = from;
            light.AimAt(to);
            lamp.Add(new VXToggleOnTeleport { _pointsToMonitor = [BathroomPlaces.Sink], _componentsToToggle = [light] });
        }
    }

    /// <summary>Dims the walls at the elevator's doors, beside what has a lamp of its own.</summary>
    void DimDoors()
    {
        var lamp = Locator("end_lamp").Object.GetInChildren<Light>()!;
        var usual = lamp.Intensity;
        var dimmer = new VXToggleOnTeleport
        {
            _pointsToMonitor = [BathroomPlaces.Sink, BathroomPlaces.Toilet],
            _delegates = isHere => lamp.Intensity = isHere ? 0.4f : usual,
        };
        Place("Doors' dimmer", dimmer).OnlyByDay();
    }

    void DimToilet()
    {
        // The lid comes close to the basin.
        foreach (var (name, most) in (ReadOnlySpan<(string, float)>)[("toilet", 0.22f), ("toilet_handle", 0.22f), ("cistern_lid", 0.55f)])
        {
            var renderer = Locator(name).Object.Get<Renderer>()!;
            ShadeFromSink(share => renderer.Color = Shaded(Color.WHITE, share), most);
        }

        // The mat is dark already, and would be black.
        var mat = Locator("toilet_mat").Object.Get<Renderer>()!;
        ShadeFromSink(share => mat.Color = Color.WHITE.WithIntensity(1 + 11 * share));
    }

    /// <param name="shade">Takes how much of its shade a thing has, from 0 to 1, whenever that changes.</param>
    /// <param name="most">How much it has for whoever stands at the sink.</param>
    void ShadeFromSink(Action<float> shade, float most = 0.22f) =>
        Place(
            "Toilet's shade",
            new VXToggleOnTeleport { _pointsToMonitor = [BathroomPlaces.Sink], _delegates = isHere => shade(isHere ? most : 0) }
        );

    static Color Shaded(Color color, float share) => Color.Lerp(color, Color.Hex("#1E3F56"), share);

    /// <summary>Lights the lifebuoy beside the toilet.</summary>
    void PlaceLifebuoyLamp()
    {
        var light = new Light
        {
            Color = Color.Hex("#FFE2B4"),
            Intensity = 5.5f,
            Range = 4,
            Angle = 38,
            InnerAngle = 10,
            Enabled = false,
        };
        var lamp = Place("Lifebuoy's lamp", FloorOf(Deck.Toilet), light).OnlyByDay();
        lamp.Transform.LocalPosition = new(-0.3f, 2.4f, 2.2f);
        light.AimAt(new(-1.7f, 0.6f, 2.45f));
        Locator("lifebuoy_pool").Object.OnlyByDay();
        lamp.Add(new VXToggleOnTeleport { _pointsToMonitor = [BathroomPlaces.Toilet], _componentsToToggle = [light] });
    }

    /// <summary>The walls are more saturated at night: each deck has its colour, which tells where up is, and dim light dulls it.</summary>
    void ChooseWalls()
    {
        Locator("walls_day").Object.OnlyByDay();
        Locator("walls_night").Object.OnlyInOvertime();
    }
}
