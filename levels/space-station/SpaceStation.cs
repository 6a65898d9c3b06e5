using static Vorlix.Locomotion.VXTeleportPoint.Accessibility;

/// <summary>Dozewell's fourth floor: a station without power, whose astronaut has locked himself out with the cube.</summary>
internal sealed class SpaceStation : FloorBuilder
{
    /// <summary>Models that several parts share.</summary>
    public const string MACHINES = "space-station/machines",
        BEAMS = "space-station/beams",
        BOTANY = "space-station/botany",
        TRACTOR_BEAM = "space-station/tractor_beam";

    const string REACTOR_HATCH = "hatch_reactor";
    const float FAR = 150; // metres, beyond the stars
    const float BEAM_LAMP_ANGLE = 110, // degrees
        RESERVE_LAMP_ANGLE = 84;
    static readonly Color _space = Color.Hex("#12163A");

    // By power level.
    [SoundName]
    static readonly string[] _hums = ["Station_Hum_Emergency_Loop", "Station_Hum_Half_Loop", "Station_Hum_Full_Loop"];

    readonly Light _entryLamp = new(),
        _labLamp = new(),
        _wingLamp = new(),
        _reactorGlow = new(),
        _portholeGlow = new(),
        _gooGlow = new(),
        _beamLamp = new() { Angle = BEAM_LAMP_ANGLE },
        _reserveLamp = new() { Angle = RESERVE_LAMP_ANGLE },
        _fillLight = new();

    public override FloorData Data => Asset(nameof(SpaceStation), static name => new FloorData
        {
            Name = name,
            _floorNumber = 4,
            _primaryMusicTrack = Asset("Music_Station", static name => new VXMusicTrackData { Name = name }),
            _ambianceGroups = [new() { _soundGroups = ["Music_Station", .. _hums] }],
        });

    protected override VXTeleportPointData EntryPoint => StationPlaces.Entry;

    // As far as the entry is wide: the lab's back wall stands a little behind the landing's.
    protected override float LandingWallExtent => 1.67f;

    protected override string RoomModel => "space-station/station";

    // Without what drifts outside: an item that gets there is lost.
    protected override Bounds LocalBounds => Bounds.FromCentre(new Vector3(-3.6f, 1.6f, 6), new Vector3(21.6f, 6, 13));

    /// <summary>
    /// Without power it is dark. The wall lights redden ceiling and walls, Earth and moon shine in, and goo on the lab's window is its lamp.
    /// Only the tractor beam, which has power of its own, stands in warm light, and so do mirrors and planter, which have a reserve lamp.
    /// </summary>
    protected override LightingConfig Lighting =>
        Lit(
                ("#FF5A48", 0.5f, 3.9f),
                ("#FF8A5A", 0, 2.5f),
                reflections: 0.5f,
                fill: 1.8f,
                goo: Shifts.IsOvertime ? 0 : 1.3f,
                beam: 6,
                reserve: 4.5f
            )
            .WithAmbient("#5A74D8", "#4458A8", "#242A60", 0.36f)
            .WithKey("#9CC4FF", 0.5f, bounce: 0.1f, from: new Vector3(0.2f, 0.35f, 0.9f));

    static ReflectionProbeID Reflections => Asset<ReflectionProbeID>("SpaceStation_Reflections");

    LightingConfigData HalfLit => Asset<LightingConfigData>($"{Data.Name}_HalfLit");

    LightingConfigData FullyLit => Asset<LightingConfigData>($"{Data.Name}_FullyLit");

    protected override void Populate()
    {
        PlaceTeleportPoints();
        PlaceGlass();
        PlaceLights();
        Room.Part("stars").Add(new MoveWithPlayer { _ActiveFloorData = Data });

        var machines = Model.Load(MACHINES).Place(Root);
        var grid = Build(new PowerGrid(this)).Controller;
        Build(new RoomPowerDisplays(this));
        BuildEach(PlaceHums);
        var charger = Build(new Charger(this, machines)).Device;
        var keypad = Build(new ReactorKeypad(this, machines)).Panel;
        var reactor = Build(new ReactorConsole(this, machines));
        var creature = Build(new ReactorCreature(this, machines.Part("watt_place").Transform, reactor.Handle));

        var fittings = PlaceUnseenFromBay(BEAMS, "beam_fittings");
        var mirrors = Build(new SunlightMirrors(this, fittings));
        var toy = Build(new PracticeBeam(this, fittings));

        var garden = PlaceUnseenFromBay(BOTANY, "garden");
        Build(new Sprinklers(this, garden));
        Build(new Planter(this, garden));
        var escaped = Build(new EscapedPlant(this, mirrors.Links));
        var plant = escaped.Plant;
        var jar = Build(new PlantJar(this, garden, escaped));
        var window = Build(new LabWindow(this, garden.Part("window_place").Transform, plant)).Window;
        Build(new WindowWiper(this, garden.Part("window_place").Transform, garden.Part("wiper_place").Transform));
        Build(new FlowerGrower(this));

        var space = Build(new OuterSpace(this));
        Build(new TractorBeamConsole(this, space.Satellite));

        var plasma = Build(new PlasmaBalls(this, charger));
        Build(new FloatRegions(this));
        Build(new WindowCode(this));
        var astronaut = Build(new Astronaut(this)).Character;
        Build(new AstronautBehaviors(this, astronaut, plasma));
        Build(new AstronautAdvice(this, astronaut, grid, plasma, charger, reactor.Compartment));
        Build(new AirlockPassage(this));
        Build(new PuzzleCube(this, astronaut));
        Build(new AstronautRemarks(this, astronaut));
        Build(new NightCode(this, machines, jar.Lid, space.Satellite));

        var voice = Build(new StationVoice(this));
        Build(new PowerRemarks(this, voice, grid, astronaut, plasma));
        Build(new MirrorRemarks(this, voice, grid, mirrors, toy.Mirror, plant));
        Build(new GardenRemarks(this, voice, escaped, jar, window, astronaut));
        Build(new ChargerRemarks(this, voice, charger, plasma, astronaut));
        Build(new ReactorRemarks(this, voice, reactor, creature));
        Build(new KeypadRemarks(this, voice, keypad, grid, window, astronaut));
        Build(new ControlRoomRemarks(this, voice, grid, space.Moon));

        BuildEach(
            ShowWing,
            LightBeamSigns,
            LightAstronaut,
            LightAirlock,
            PlaceCupboards,
            () => HideReactor(machines),
            () => HideWhatIsFar(machines)
        );
        // Last, since it turns back only the items that are already there.
        Build(new BayForcefield(this));
    }

    /// <summary>Places what is a few pixels at most as seen from the tractor beam, and isn't drawn there.</summary>
    SceneObject PlaceUnseenFromBay(string model, string node)
    {
        var placed = Model.Load(model).Place(node, Root);
        HideFrom(StationPlaces.Tractor, placed);
        return placed;
    }

    void PlaceTeleportPoints()
    {
        PlaceTeleportPoint(StationPlaces.Entry, new Vector3(0, 0, 5), new Outlook { Yaw = 0, Pitch = 2 });
        PlaceTeleportPoint(StationPlaces.Mirrors, new Vector3(-3.8f, 0, 3), new Outlook { Yaw = -74, Pitch = -4 });
        // The plant bends across the window, so the first look goes past it to the jar and the keypad.
        PlaceTeleportPoint(StationPlaces.Lab, new Vector3(-6.6f, 0, 4.6f), new Outlook { Yaw = -50, Pitch = 10 });
        // On the way back from the reactor, one sees the astronaut's window and not the keypad.
        PlaceTeleportPoint(
            StationPlaces.Keypad,
            new Vector3(-8.85f, 0, 4.78f),
            new Outlook
            {
                Yaw = -80,
                Pitch = 4,
                IsPassage = true,
            }
        );
        PlaceTeleportPoint(StationPlaces.Reactor, new Vector3(-11.55f, 0, 3.4f), new Outlook { Yaw = -90, Pitch = 20 });
        PlaceTeleportPoint(StationPlaces.Control, new Vector3(3.74f, 0, 8), new Outlook { Yaw = -90, Pitch = 29 });
        PlaceTeleportPoint(StationPlaces.Tractor, new Vector3(4.96f, 0, 10.9f), new Outlook { Yaw = -20, Pitch = 17 });
        StationPlaces.Reactor._accessibility = Blocked;
        VXTeleportPointData.LinkAll(StationPlaces.Entry, StationPlaces.Mirrors, StationPlaces.Lab);
        VXTeleportPointData.LinkAll(StationPlaces.Entry, StationPlaces.Control);
        VXTeleportPointData.LinkAll(StationPlaces.Lab, StationPlaces.Keypad);
        VXTeleportPointData.LinkAll(StationPlaces.Keypad, StationPlaces.Reactor);
        VXTeleportPointData.LinkAll(StationPlaces.Control, StationPlaces.Tractor);
    }

    /// <summary>
    /// From the entry, one sees into the control wing, which has its name over the window. For whoever is in the lab, where the astronaut
    /// writes in front of that window, it is dark and nameless.
    /// </summary>
    void ShowWing()
    {
        var (sign, blind) = (Room.Part("wing_sign"), Room.Part("wing_blind"));
        Place(
            "Wing's view",
            new VXToggleOnTeleport
            {
                _pointsToMonitor = [.. TeleportPoints.Where(static place => place != StationPlaces.Entry)],
                _delegates = isElsewhere => (sign.ActiveSelf, blind.ActiveSelf) = (!isElsewhere, isElsewhere),
            }
        );
    }

    /// <summary>The tractor beam has power of its own, and so have its signs.</summary>
    void LightBeamSigns()
    {
        foreach (var sign in Room.GetAllInChildren<Text>(includeInactive: true))
        {
            if (sign.Object.Name == "SpaceStation_TractorBeam")
                sign.Shading = Shading.FLAT;
        }
    }

    /// <summary>By night the astronaut stands before the airlock, in a pool of warm light.</summary>
    void LightAstronaut()
    {
        var floor = Room.Part("airlock_light").OnlyInOvertime().Transform;
        var lamp = Place(
            "Airlock's lamp",
            floor,
            new Light
            {
                Color = Color.Hex("#FF9A48"),
                Intensity = 6,
                Range = 5,
                Angle = 54,
                InnerAngle = 24,
            },
            new VXLightTeleportCulling { _visiblePoints = [StationPlaces.Control, StationPlaces.Tractor] }
        );
        lamp.Transform.SetLocalPose(3.2f * Vector3.UnitY, Rotations.Look(-Vector3.UnitY, Vector3.UnitZ));
    }

    /// <summary>By day a warm lamp leads the eye to the airlock's door and console.</summary>
    void LightAirlock()
    {
        var lamp = new Light
        {
            Color = Color.Hex("#FFB060"),
            Intensity = 8,
            Range = 3.6f,
            Angle = 46,
            InnerAngle = 12,
        };
        var place = Place("Airlock's lamp by day", lamp, new VXLightTeleportCulling { _visiblePoints = [StationPlaces.Tractor] });
        place.OnlyByDay().Transform.LocalPosition = new Vector3(4.7f, 2.5f, 10.5f);
        lamp.AimAt(new Vector3(6.6f, 1.15f, 10.5f));
    }

    /// <summary>All cupboards and hatches are shut for good, and rattle. The lockers are out of reach.</summary>
    void PlaceCupboards()
    {
        string[] doors = ["cupboard_0", "cupboard_1", "cupboard_2", "hatch_lab", REACTOR_HATCH, "hatch_bay"];
        foreach (var door in doors)
            ReachAnswer.PlaceWobble(
                Room.Part(door),
                size: 0.3f,
                "Bathroom_Lock_Rattle",
                swing: new Vector3(0, 0, 8),
                term: ReachAnswer.LOCKED
            );
    }

    /// <summary>Leaves out the reactor's room where walls hide it. From the lab and the entry, it shows through its open door.</summary>
    void HideReactor(SceneObject machines)
    {
        string[] inRoom = ["room_reactor", "reactor_core", "reactor_ember", "reactor_halo", "reactor_lights", REACTOR_HATCH];
        SceneObject[] parts = [.. inRoom.Select(Room.Part), machines.Part("reactor_console"), machines.Part("reactor_door")];
        var hidden = Array.ConvertAll(parts, static part => part.Get<Renderer>()!);
        Place(
            "Reactor unseen",
            new VXToggleOnTeleport
            {
                _pointsToMonitor = [StationPlaces.Control, StationPlaces.Tractor],
                _delegates = isHidden =>
                {
                    foreach (var renderer in hidden)
                        renderer.Enabled = !isHidden;
                },
            }
        );
    }

    /// <summary>
    /// Through doors and windows, each room is in full view from the others. From there, what would be a speck is left out.
    /// </summary>
    void HideWhatIsFar(SceneObject machines)
    {
        foreach (var model in (SceneObject[])[Room, machines])
        {
            model.Add(new ApparentSizeLOD { _medium = 0.004f });
            model.Add(new VXLODStaticController { _level = VXLODObject.LODLevel.Medium });
        }

        // The wall between entry and lab, up to its archway. It hides the elevator from the western rooms.
        PlaceOccluder(new(-2.6f, -4.4f, -3), new(-2.6f, 7.6f, 3.3f));
    }

    /// <summary>
    /// Panes that stop things but neither the gaze nor a teleport. They are thin, for the plasma balls stick halfway through.
    /// </summary>
    void PlaceGlass()
    {
        var glass = Place("Glass");
        glass.Layer = Layers.Find(GameLayers.NO_GRAB);
        AddPane(new Vector3(0, 1.8f, 6), new Vector3(4.4f, 2.1f, 0.02f));
        AddPane(new Vector3(2.5f, 1.8f, 9), new Vector3(0.02f, 2.1f, 5.1f));
        AddPane(new Vector3(-6.8f, 1.7f, 6), new Vector3(3.5f, 1.8f, 0.02f));
        AddPane(new Vector3(-3.2f, 2.6f, 6), new Vector3(0.4f, 0.4f, 0.02f));
        AddPane(new Vector3(-10.1f, 1.42f, 4.6f), new Vector3(0.1f, 0.4f, 0.4f));
        AddPane(new Vector3(-14.05f, 1.85f, 3.4f), new Vector3(0.1f, 2.4f, 2.4f));

        void AddPane(Vector3 centre, Vector3 size) =>
            glass.Add(
                new BoxCollider
                {
                    Centre = centre,
                    Size = size,
                    Surface = "Glass_Light",
                }
            );
    }

    /// <summary>The lamps burn amber at half power. At full power the rooms are white, and the reactor warms them.</summary>
    void PlaceLights()
    {
        Place("Entry lamp", _entryLamp).Transform.LocalPosition = new Vector3(0, 2.8f, 2.8f);
        Place("Lab lamp", _labLamp).Transform.LocalPosition = new Vector3(-7.2f, 2.8f, 3.9f);
        Place("Wing lamp", _wingLamp).Transform.LocalPosition = new Vector3(4.5f, 2.8f, 8.7f);
        Place("Reactor glow", Room.Part("reactor_core").Transform, _reactorGlow);
        // The reactor's light falls through the porthole, beside the keypad.
        Place("Porthole's glow", _portholeGlow).Transform.LocalPosition = new Vector3(-9.7f, 1.35f, 4.6f);
        Place("Goo's glow", _gooGlow).Transform.LocalPosition = new Vector3(-6.8f, 1.8f, 5.1f);
        var beamLamp = Place("Beam's lamp", _beamLamp).Transform;
        beamLamp.LocalPosition = new Vector3(4.3f, 3, 10.6f);
        beamLamp.LocalRotation = Rotations.Look(new Vector3(0, -1, 0.25f));
        Place("Reserve lamp", _reserveLamp)
            .Transform.SetLocalPose(new Vector3(-4.9f, 3.2f, 3.5f), Rotations.Look(-Vector3.UnitY, Vector3.UnitZ));
        Place("Fill light", _fillLight, new HeadFollower());
        var probe = new ReflectionProbe { Size = LocalBounds.Size };
        var reflections = Place("Reflections", probe, new ReflectionProbeInterface { _ID = Reflections, _Probe = probe });
        reflections.Transform.LocalPosition = LocalBounds.Centre;
        // Earth, moon and satellite have a night side.
        Place("Sun", new SuperSimpleLight { lightColor = Color.Hex("#FFF2DC") }).Transform.Rotation = Rotations.Look(
            new Vector3(0.45f, -0.55f, 0.7f)
        );

        AddProfile(
            HalfLit,
            Shifts.IsOvertime
                ? LitByNight(reactor: 1.6f)
                : Lit(("#FFB868", 2.3f, 4.6f), ("#FF8A3C", 3.2f, 4.4f), reflections: 0.8f)
                    .WithAmbient("#C4D0F8", "#94A4DC", "#4C5490", 0.55f)
                    .WithKey("#FFE0B8", 0.4f, bounce: 0.3f)
        );
        AddProfile(
            FullyLit,
            Shifts.IsOvertime
                ? LitByNight(reactor: 2.4f)
                : Lit(("#FFDCA8", 2.3f, 4.8f), ("#FFA848", 5.5f, 4.8f), reflections: 1.15f, wing: 0.35f)
                    .WithAmbient("#D0DEFF", "#8298DC", "#48549C", 0.42f)
                    .WithKey("#FFEBD0", 0.42f, bounce: 0.2f)
        );
        var applicator = Root.Object.Add(new MultiConfigLightingApplicator { _LightingConfigDatas = [LightingKey, HalfLit, FullyLit] });
        LightingApplicator = applicator;
        Root.Object.Add(new PowerLighting { _SpaceStationFloorData = Data, _Applicator = applicator });

        void AddProfile(LightingConfigData key, LightingConfig config)
        {
            config._Data = key;
            Place(key.Name, new LightingProfile { _LightingConfig = config });
        }
    }

    /// <summary>Warm pools below the lamps, and a blue dark between them.</summary>
    LightingConfig LitByNight(float reactor) =>
        Lit(("#FFDCA8", 2.4f, 4.8f), ("#FFC878", reactor, 4.6f), reflections: 0.6f, fill: 1.4f, beam: 6)
            .WithAmbient("#94A2EA", "#7480C6", "#443C7C", 0.49f)
            .WithKey("#A4B2FF", 0.24f, bounce: 0.2f);

    /// <summary>A configuration that has its own settings for the same lamps: colour, intensity and range in metres.</summary>
    /// <param name="fill">How much light there is for what is at hand.</param>
    /// <param name="goo">How brightly the window full of goo shines into the lab.</param>
    /// <param name="beam">How bright the lamp over the tractor beam's console is.</param>
    /// <param name="reserve">How bright the lamp over the mirrors' stand and the planter is.</param>
    /// <param name="wing">How bright the control wing's lamp is beside those of entry and lab.</param>
    LightingConfig Lit(
        (string Color, float Intensity, float Range) lamps,
        (string Color, float Intensity, float Range) reactor,
        float reflections,
        float fill = 0,
        float goo = 0,
        float beam = 0,
        float reserve = 0,
        float wing = 1
    )
    {
        const float ARM_LENGTH = 1.1f; // metres
        return new LightingConfig
        {
            _Sky = new Sky(_space),
            _EnvironmentSettings = { farClip = FAR },
            _MainLights =
            [
                Set(_entryLamp, lamps),
                Set(_labLamp, lamps),
                Set(_wingLamp, lamps with { Intensity = wing * lamps.Intensity }),
                Set(_reactorGlow, reactor),
                Set(_portholeGlow, (reactor.Color, 0.5f * reactor.Intensity, 1.5f)),
                Set(_gooGlow, ("#B4E860", goo, 4.6f)),
                Set(_beamLamp, ("#FFB868", beam, 3.6f)),
                Set(_reserveLamp, ("#FFAC5C", reserve, 6)),
                Set(_fillLight, ("#FFE6C4", fill, ARM_LENGTH)),
            ],
            _ReflectionProbes = [new(Reflections, reflections)],
        };

        static LightDef Set(Light lamp, (string Color, float Intensity, float Range) settings) =>
            new(lamp)
            {
                _overrideDefaultSettings = true,
                _settings = new(true, Color.Hex(settings.Color), settings.Intensity, settings.Range, lamp.Angle, lamp.InnerAngle),
            };
    }

    /// <summary>The room tone tells how much power there is.</summary>
    void PlaceHums()
    {
        var hums = _hums.Select(hum => PlaceAmbience(hum)).ToArray();
        for (var level = 1; level < hums.Length; level++)
            hums[level].ActiveSelf = false;

        Place(
            "Hums",
            new ToggledSwitchObjects
            {
                _SwitchPosition = PowerChannels.LevelUpdated,
                _ToggleObjects = [.. hums.Select(static (hum, level) => new ToggledSwitchObjects.ToggleObject([hum], level))],
            }
        );
    }
}
