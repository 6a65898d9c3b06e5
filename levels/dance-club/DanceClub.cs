using static Vorlix.Locomotion.VXTeleportPoint.Accessibility;

/// <summary>
/// The Annex's third floor: a club with a bouncer at the rope, a bar that the bathroom docks at, and a DJ. Music, fog and beat drive
/// everything on the dance floor. In overtime it is the night nursery.
/// </summary>
internal sealed partial class DanceClub : FloorBuilder
{
    const string THINGS = "dance-club/things";

    [SoundName]
    const string AMBIENCE = "Club_Ambience_Loop",
        NIGHT_AMBIENCE = "Nursery_Ambience_Loop";

    Light _stageLamp = null!,
        _floorLamp = null!,
        _barLamp = null!,
        _foyerLamp = null!,
        _ballLamp = null!;

    public static FloorData FloorData => Asset(nameof(DanceClub), static name => new FloorData
        {
            Name = name,
            _floorNumber = 3,
            _ambianceGroups = [new() { _soundGroups = ["Music_Club_Dance", "Music_Record_Sleepy", "Music_Club_Nursery", AMBIENCE] }],
        });

    public override FloorData Data => FloorData;

    protected override VXTeleportPointData EntryPoint => ClubPlaces.Door;

    protected override string RoomModel => "dance-club/club";

    protected override LightingConfig Lighting
    {
        get
        {
            var lighting = new LightingConfig
            {
                _MainLights = [new(_stageLamp), new(_floorLamp), new(_barLamp), new(_foyerLamp), new(_ballLamp)],
            }
                .WithKey("#FFE0F0", 0.2f, bounce: 0.2f)
                .WithFog("#2A1A58", CLEAR_AIR);
            return Shifts.IsOvertime
                ? lighting.WithAmbient("#8FA4F0", "#7C8CE0", "#5C5CB0", 0.46f)
                : lighting.WithAmbient("#9C8CF0", "#7060C8", "#9850B0", 0.38f);
        }
    }

    // The bathroom may be docked west of the bar.
    protected override Bounds LocalBounds => Bounds.FromCentre(new Vector3(-1, 2, 5), new Vector3(8, 6, 12));

    protected override void Populate()
    {
        PlaceTeleportPoints();
        // Beyond the reach of the player's hands, which they would turn red and green.
        _stageLamp = PlaceLamp("Stage lamp", new Vector3(-2.3f, 3.4f, 9.3f), "#FF7CB8", range: 4.6f, intensity: 5.5f);
        _floorLamp = PlaceLamp("Floor lamp", new Vector3(2.3f, 3.4f, 9.3f), "#84C8FF", range: 4.6f, intensity: 5);
        // What the mirror ball sheds on dancers and hands; by night, the lamp over the hooded cot.
        _ballLamp = Shifts.IsOvertime
            ? PlaceCotLamp()
            : PlaceLamp("Ball lamp", new Vector3(0, 3.3f, 6.1f), "#FFDCC8", range: 4.4f, intensity: 2.6f);
        _barLamp = PlaceLamp("Bar lamp", new Vector3(-4.55f, 1.3f, 2.7f), "#FFCBA8", range: 2.5f, intensity: 2.1f);
        // By night no ball lamp shines on hands over the dance floor, so this one reaches them.
        _foyerLamp = PlaceLamp("Foyer lamp", new Vector3(0.7f, 2.5f, 1.9f), "#FFC09C", range: Shifts.IsOvertime ? 7 : 4.4f, intensity: 4);
        BuildEach(PlaceFoyer, PlaceBar, PlaceMusic, PlaceStage, PlaceEffects, PlaceNursery);
        Place("On the stage", Locator("stage_place"), new VXInvalidSettleVolume { _size = new Vector3(6, 3, 1.9f) });
        HideUnseen();
        // In its dim light, gloss is faint.
        var reflections = Place("Reflections", new ReflectionProbe { Size = LocalBounds.Size, Intensity = 0.75f });
        reflections.Transform.LocalPosition = LocalBounds.Centre;
        PlaceAmbience(Shifts.IsOvertime ? NIGHT_AMBIENCE : AMBIENCE);
    }

    void PlaceTeleportPoints()
    {
        PlaceTeleportPoint(ClubPlaces.Door, new Vector3(0, 0, 1.6f), new Outlook { Yaw = 0, Pitch = 2 });
        PlaceTeleportPoint(ClubPlaces.Bar, new Vector3(-3.9f, 0, 2.9f), new Outlook { Yaw = -90, Pitch = 1 });
        PlaceTeleportPoint(ClubPlaces.Floor, new Vector3(0, 0, 5.5f), new Outlook { Yaw = 0, Pitch = 2 });
        PlaceTeleportPoint(ClubPlaces.Deck, new Vector3(-2.1f, 0, 7.61f), new Outlook { Yaw = 48, Pitch = 20 });
        // By day one sees the wall over the fog machine. At night, one bends over the cot.
        PlaceTeleportPoint(
            ClubPlaces.Fog,
            new Vector3(Shifts.IsOvertime ? 2.1f : 1.77f, 0, 6.5f),
            new Outlook { Yaw = 90, Pitch = Shifts.IsOvertime ? 32 : 25 }
        );
        foreach (var place in (VXTeleportPointData[])[ClubPlaces.Floor, ClubPlaces.Deck, ClubPlaces.Fog])
            place._accessibility = place == ClubPlaces.Floor ? Blocked : Hidden;

        VXTeleportPointData.LinkAll(ClubPlaces.Door, ClubPlaces.Bar);
        VXTeleportPointData.LinkAll(ClubPlaces.Door, ClubPlaces.Floor);
        VXTeleportPointData.LinkAll(ClubPlaces.Floor, ClubPlaces.Deck, ClubPlaces.Fog);
        // At night no bouncer minds who passes the floor by. A look at the foyer would else mean the elevator behind it.
        ChannelRelay.On(LevelRestorer.Restored).Call(() => LinkWithDoor(ClubPlaces.Deck, ClubPlaces.Fog)).OnlyInOvertime();

        void LinkWithDoor(params ReadOnlySpan<VXTeleportPointData> places)
        {
            foreach (var place in places)
            {
                Point(ClubPlaces.Door).AddLinkedPoint(place);
                Point(place).AddLinkedPoint(ClubPlaces.Door);
            }
        }
    }

    /// <summary>Leaves out what walls hide: the bar's things from the dance floor, and most of the stage from the bar.</summary>
    void HideUnseen()
    {
        var hall = Bounds.FromCentre(new Vector3(0, 2, 9), new Vector3(5.4f, 6, 4.8f));
        var bar = Bounds.FromCentre(new Vector3(-3.9f, 1.6f, 2.9f), new Vector3(3, 3.2f, 2.6f));
        var people = Root
            .Object.GetAllInChildren<CharacterBase>()
            .FindAll(person => hall.Contains(person.Transform.Position - Root.Position));
        // The bathroom's window looks into the bar.
        HideAt([ClubPlaces.Bar, BathroomPlaces.Tub], ThingsIn(hall), people);
        HideAt([ClubPlaces.Floor, ClubPlaces.Deck, ClubPlaces.Fog], ThingsIn(bar), []);
        // The deck stands so close to the hall's west wall that the portal shows nothing of the bar.
        HideAt([ClubPlaces.Deck], [RendererOf("room_bar")], []);

        // Fog and lasers switch their renderers themselves.
        Renderer[] ThingsIn(Bounds area) =>
            [
                .. Room.GetAllInChildren<MeshRenderer>()
                    .Where(thing =>
                        area.Contains(thing.Bounds.Centre - Root.Position)
                        && thing.Object.GetInParents<CharacterBase>() is null
                        && thing.Object.Name is not ("laser" or "ground_fog")
                        && !thing.Object.Name.StartsWith("room_", StringComparison.Ordinal)
                    ),
            ];
    }

    void HideAt(VXTeleportPointData[] points, Renderer[] things, List<CharacterBase> people)
    {
        Place(
            $"Unseen from {points[0].Name}",
            new VXToggleOnTeleport
            {
                _pointsToMonitor = points,
                _delegates = isHidden =>
                {
                    foreach (var thing in things)
                        thing.Enabled = !isHidden;

                    foreach (var person in people)
                        person.ToggleRenderers(!isHidden);
                },
            }
        );
    }

    /// <summary>On the truss, aimed at the sleeper's face. The wall behind stays in the dark.</summary>
    Light PlaceCotLamp()
    {
        var lamp = PlaceLamp("Cot lamp", new Vector3(1.25f, 3.95f, 5.1f), "#FFC68C", range: 7, intensity: 7);
        (lamp.Angle, lamp.InnerAngle) = (36, 4);
        lamp.AimAt(new Vector3(2.72f, 0.95f, 6.5f));
        return lamp;
    }

    Light PlaceLamp(string name, Vector3 position, string color, float range, float intensity = 0.9f)
    {
        var lamp = new Light
        {
            Color = Color.Hex(color),
            Intensity = intensity,
            Range = range,
        };
        Place(name, lamp).Transform.LocalPosition = position;
        return lamp;
    }

    SceneObject Part(string name) => Room.Part(name);

    Renderer RendererOf(string name) => Room.Part(name).Get<Renderer>()!;
}
