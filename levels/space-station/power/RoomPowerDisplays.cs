using static SpaceStationPowerController;

/// <summary>
/// What tells the station's power in its rooms: the wall lights and a bolt that fills, screens that light up, and an orrery that turns. The
/// entry also has a beacon for when there is none.
/// </summary>
internal sealed class RoomPowerDisplays(SpaceStation station) : RoomPart(station)
{
    // Without power they only glow, or they would outshine the sunlight between the mirrors.
    static readonly Color[] _wallColors = [Color.Hex("#8A2B3C"), Color.Hex("#FFA63B"), Color.Hex("#FFF3D6")];
    static readonly Color _burning = Color.Hex("#FFA23A");

    // By night the station's half power is all the reactor's, which burns as it does by day at full power.
    static Color[] CoreColors => [Color.Hex("#4A2A30"), Shifts.IsOvertime ? _burning : Color.Hex("#C85A20"), _burning];

    public override void Build()
    {
        foreach (var room in (string[])["entry", "lab", "reactor", "wing"])
        {
            var bolt = Locator($"{room}_power").Object;
            bolt.Add(new SpaceStationPowerLevelScreen { _ScreenRenderer = bolt.Get<Renderer>()! });
            PlaceLights($"{room}_lights", _wallColors);
        }

        PlaceLights("reactor_core", CoreColors);
        PlaceScreens();
        PlaceOrrery();
        PlaceBeacon();
    }

    /// <param name="colors">By power level.</param>
    void PlaceLights(string part, Color[] colors)
    {
        var lights = Locator(part).Object;
        lights.Add(new SpaceStationWallLightController { _Renderers = [.. lights.GetAllInChildren<Renderer>()], _colors = colors });
    }

    void PlaceScreens()
    {
        var (atHalf, atFull) = Shifts.IsOvertime ? ("reactor_halo", "reactor_ember") : ("reactor_ember", "reactor_halo");
        SceneObject[] atHalfPower = [Locator(atHalf).Object, Locator("displays_half").Object];
        SceneObject[] atFullPower = [Locator(atFull).Object, Locator("displays").Object, Locator("running_lights").Object];
        foreach (var sign in atHalfPower.Concat(atFullPower))
            sign.ActiveSelf = false;

        Place(
            "Signs of power",
            new ToggledSwitchObjects
            {
                _SwitchPosition = PowerChannels.LevelUpdated,
                _ToggleObjects = [new(atHalfPower, (int)Power.Low), new(atFullPower, (int)Power.Full)],
            }
        );
    }

    /// <summary>It turns at full power, and stands still where it is without.</summary>
    void PlaceOrrery()
    {
        foreach (var (planets, seconds) in (ReadOnlySpan<(string, float)>)[("planets_near", 9), ("planets_far", 24)])
        {
            var turning = new LoopingSpinner
            {
                _space = LoopingMoverBase.Space.Local,
                _movement = new Vector3(0, 360, 0),
                _loopTimeOrSpeed = seconds,
                Enabled = false,
            };
            Locator(planets).Object.Add(turning);
            ChannelRelay.On(PowerChannels.LevelUpdated).Call(level => turning.Enabled = level == (int)Power.Full);
        }
    }

    void PlaceBeacon()
    {
        var red = Color.Hex("#FF3B3B");
        var spinner = Locator("warning_spinner");
        var beacon = new Light
        {
            Color = red,
            Intensity = 0.7f,
            Range = 3,
            Angle = 80,
        };
        var warning = new SpaceStationWarningLight
        {
            _Spinner = spinner,
            _Light = Place("Beacon", spinner).Add(beacon),
            _LensRenderer = Locator("warning_lens").Object.Get<Renderer>()!,
            _spinSpeed = 150,
            _lensColor = red,
            _Listeners = { OnActivate = PowerChannels.PowerOut, OnDeactivate = PowerChannels.PowerBack },
        };
        Locator("warning_base").Object.Add(warning);
    }
}
