using static FloorTeleportPoint.MusicBehavior;
using static Vorlix.Audio.VXPhysicsSFXManager;
using static Vorlix.Locomotion.VXTeleportPoint.Accessibility;
using static VXLODObject;

/// <summary>The Annex's first floor. A guard watches over lobby and hall; tickets and a cap open the wings around them.</summary>
internal sealed class Museum : FloorBuilder
{
    /// <summary>Metres from the eyes of a player in the hall to whatever answers from its walls.</summary>
    public const float ACROSS_HALL = 5.2f;

    const string AMBIENCE = "Museum_Ambience_Loop";

    // Spots on the floor to either side of who stands there.
    static readonly Vector3[] _besideCase =
    [
        new(0.2f, 0, 0.45f),
        new(0.2f, 0, -0.45f),
        new(0.2f, 0, 0.72f),
        new(0.2f, 0, -0.72f),
        new(-0.1f, 0, 0.5f),
        new(-0.1f, 0, -0.5f),
        new(-0.1f, 0, 0.77f),
        new(-0.1f, 0, -0.77f),
    ];

    /// <summary>At night, the curtain before Egypt is what the eye should go to.</summary>
    readonly Light _curtainSpot = new()
    {
        Color = Color.Hex("#FFD9A0"),
        Intensity = 6,
        Range = 7,
        Angle = 48,
        InnerAngle = 26,
    };

    static VXTeleportPointData[] HallPoints => [MuseumPlaces.Hall, MuseumPlaces.Booth, MuseumPlaces.Staff];
    static VXTeleportPointData[] DinosaurPoints => [MuseumPlaces.Dinosaur, MuseumPlaces.Caveman, MuseumPlaces.Case];

    public static FloorData FloorData => Asset(nameof(Museum), static name => new FloorData
        {
            Name = name,
            _floorNumber = 1,
            _primaryMusicTrack = Asset("Music_Museum", static name => new VXMusicTrackData { Name = name }),
            _levelMusicOverrides =
            [
                new(Levels.AnnexOvertime, Asset("Music_Overtime", static name => new VXMusicTrackData { Name = name })),
            ],
            _ambianceGroups = [new() { _soundGroups = ["Music_Museum", AMBIENCE] }],
        });

    public override FloorData Data => FloorData;

    protected override VXTeleportPointData EntryPoint => MuseumPlaces.Lobby;

    protected override string RoomModel => "museum/hall";

    protected override LightingConfig Lighting
    {
        get
        {
            // What is seen from the cabin. The teleport points choose their own lamps.
            var lighting = Shifts.IsOvertime ? Night : Day;
            lighting._MainLights = [new(Pendant(2)), new(Shifts.IsOvertime ? _curtainSpot : Pendant(1))];
            return lighting;
        }
    }

    static LightingConfig Day =>
        new LightingConfig()
            .WithAmbient("#F0D0CC", "#A080A4", "#5C405A", 0.5f)
            .WithKey("#FFDCA8", 0.42f, bounce: 0.2f)
            .WithLinearFog("#9A6B80", 8, 40);

    static LightingConfig Night =>
        new LightingConfig()
            .WithAmbient("#4C62FF", "#6C78D0", "#44448A", 0.62f)
            .WithKey("#B9CCFF", 0.34f, bounce: 0.2f)
            .WithLinearFog("#3D3A6E", 8, 40);

    // Up to the ceiling of the hall: above it the bathroom may be docked, and keeps its own items.
    protected override Bounds LocalBounds => Bounds.FromCentre(new Vector3(-2.5f, 1.6f, 9), new Vector3(18, 5.2f, 21));

    /// <summary>Gives teleport points lamps of their own, which shine only while the player stands at one of them.</summary>
    /// <param name="lamps">Three, or a faint fourth: a picture has room for four, and a flame wants one.</param>
    /// <param name="ambient">Replaces the museum's ambient light.</param>
    public void LightPoints(VXTeleportPointData[] places, Light[] lamps, LightingConfig? ambient = null)
    {
        var config = ambient ?? new LightingConfig();
        config._Data = Asset<LightingConfigData>(places[0].Name);
        config._MainLights = [.. lamps.Select(static lamp => new LightDef(lamp))];
        var profile = new LightingProfileOverride
        {
            _BaseConfigData = LightingKey,
            _LightingConfig = config,
            _overrideAmbient = ambient is not null,
        };
        Place($"Light at {places[0].Name}", profile);
        foreach (var place in places)
        {
            var point = Point(place);
            point.Object.Add(new TeleportPointLightingApplicator { _TeleportPoint = point, _OptionalStartingProfile = profile });
        }
    }

    /// <summary>How much of a wing is drawn at which points. At those of neither list it is hidden.</summary>
    public VXLODTeleportController.LODTeleportDef[] DetailLevels(VXTeleportPointData[] inside, VXTeleportPointData[] inView)
    {
        // The cabin's door frames a part of what one sees from the lobby.
        VXTeleportPointData[] cabin = inside.Contains(MuseumPlaces.Lobby) || inView.Contains(MuseumPlaces.Lobby) ? [CabinPoint] : [];
        // The bathroom's window can open above the doormat, and shows the guard from there.
        VXTeleportPointData[] above = inside.Contains(MuseumPlaces.Lobby) ? [BathroomPlaces.Window] : [];
        return [new(LODLevel.High, inside), new(LODLevel.Medium, [.. inView, .. cabin, .. above])];
    }

    protected override void Populate()
    {
        PlaceTeleportPoints();
        // The gates in the archways are glass.
        PlaceOccluder(new(-3.1f, 0, 0), new(-3.1f, 5, 11), hole: (new(-3.1f, 0, 5), new(-3.1f, 3, 7.2f)));
        PlaceOccluder(new(-4, 0, 10.1f), new(4, 5, 10.1f), hole: (new(-1.3f, 0, 10.1f), new(1.3f, 3.1f, 10.1f)));
        PlaceOccluder(new(3.1f, 0, 0), new(3.1f, 5, 10.1f), hole: (new(3.1f, 0, 8), new(3.1f, 5, 9.2f)));

        PlaceAmbience(AMBIENCE, MuseumPlaces.Dance);

        PlaceLamps("pendant_0", "pendant_1", "pendant_2");
        for (var i = 0; i < 3; i++)
        {
            var lamp = Pendant(i);
            (lamp.Intensity, lamp.Angle, lamp.InnerAngle, lamp.Range) = (3, 150, 50, 4.6f);
            // An amber pool on a blue floor, which would turn grey if all of it were lit.
            if (Shifts.IsOvertime)
                (lamp.Intensity, lamp.Angle, lamp.InnerAngle, lamp.Color) = (3.4f, 62, 8, Color.Hex("#FFA45C"));

            lamp.Transform.LocalRotation = Rotations.Euler(90, 0, 0);
        }

        LightingApplicator = Root.Object.Add(new ArrivalLighting { _OptionalStartingConfigData = LightingKey });
        var aboveCapsule = PlaceSpot(new Vector3(-1, 3.9f, 5.4f));
        var atEgypt = Shifts.IsOvertime ? _curtainSpot : Pendant(1);
        if (Shifts.IsOvertime)
            Place("Curtain spot", _curtainSpot).Transform.SetLocalPose(new Vector3(0, 3.9f, 7), Rotations.Euler(36, 0, 0));

        LightPoints([MuseumPlaces.Lobby], [Pendant(2), atEgypt, aboveCapsule]);
        LightPoints([MuseumPlaces.Hall, MuseumPlaces.Booth], [Pendant(0), atEgypt, aboveCapsule]);
        Build(new Entrance(this))
            .ShowFrom(inside: [MuseumPlaces.Lobby, .. HallPoints], inView: [.. DinosaurPoints, MuseumPlaces.Dance, MuseumPlaces.Office]);
        Build(new DinosaurWing(this))
            .ShowFrom(
                inside: DinosaurPoints,
                inView: [MuseumPlaces.Lobby, .. HallPoints, MuseumPlaces.Office],
                glimpsed: MuseumPlaces.Staff
            );
        Build(new EgyptWing(this))
            .ShowFrom(inside: [MuseumPlaces.Dance], inView: [MuseumPlaces.Lobby, .. HallPoints, MuseumPlaces.Office, MuseumPlaces.Case]);
        Build(new SecurityOffice(this)).ShowFrom(inside: [MuseumPlaces.Office], inView: [.. HallPoints, .. DinosaurPoints]);
    }

    protected override FootstepSubstance GroundAt(VXTeleportPointData place) =>
        place == MuseumPlaces.Caveman ? FootstepSubstance.Dirt : FootstepSubstance.Stone;

    void PlaceTeleportPoints()
    {
        var lobby = PlaceTeleportPoint(MuseumPlaces.Lobby, new Vector3(0, 0, 1.8f), new Outlook { Yaw = 0, Pitch = 2 });
        // Beside the mat, where the sunglasses are seen from the cabin. Ahead, they would lie on the mark at the player's feet.
        lobby._retrievalPoints = [RetrievalPoint(lobby, new Vector3(0.82f, 0, 0.45f))];
        // The boom box and the dance choose the music in Egypt. On the way back, the museum's tune returns.
        PlaceMusicPoint(MuseumPlaces.Dance, Passthrough, new Vector3(0, 0, 14), new Outlook { Yaw = 0, Pitch = 2 });
        PlaceMusicPoint(MuseumPlaces.Hall, Default, new Vector3(0, 0, 5.4f), new Outlook { Yaw = 0, Pitch = 2 });
        PlaceMusicPoint(MuseumPlaces.Booth, Default, new Vector3(1.0f, 0, 6), new Outlook { Yaw = 93.5f, Pitch = 13 });
        PlaceMusicPoint(MuseumPlaces.Staff, Default, new Vector3(1.9f, 0, 8.6f), new Outlook { Yaw = 90, Pitch = 2 });
        PlaceTeleportPoint(MuseumPlaces.Office, new Vector3(4.6f, 0, 8.6f), new Outlook { Yaw = 90, Pitch = 13 });
        // By day the legs matter, at night what the skeleton has between its teeth.
        // That is a wide ring, so one stands farther off then: in the hand, it would go through the jaw.
        PlaceTeleportPoint(
            MuseumPlaces.Dinosaur,
            new Vector3(Shifts.IsOvertime ? -8.1f : -8.2f, 0, 6),
            new Outlook { Yaw = -90, Pitch = Shifts.IsOvertime ? -14 : -3 }
        );
        // By day one sees more of him from farther off. At night, pit and catapult must be in reach.
        PlaceTeleportPoint(
            MuseumPlaces.Caveman,
            new Vector3(-6.5f, 0, Shifts.IsOvertime ? 8.9f : 8.8f),
            new Outlook { Yaw = 0, Pitch = Shifts.IsOvertime ? 20 : 18 }
        );
        var beforeCase = PlaceTeleportPoint(MuseumPlaces.Case, new Vector3(-4.95f, 0, 4.4f), new Outlook { Yaw = 90, Pitch = 7 });
        // Authored, since those that are looked for would lie in the guarded case.
        beforeCase._retrievalPoints = [.. _besideCase.Select(position => RetrievalPoint(beforeCase, position))];

        // At night a curtain hides Egypt, another one the staff door, and the booth is shut.
        foreach (var place in (VXTeleportPointData[])[MuseumPlaces.Dance, MuseumPlaces.Staff, MuseumPlaces.Booth])
            Point(place).OnlyByDay();

        // Behind a shut gate, the first point shows that there is more, and nothing is recalled to the others.
        foreach (var place in (VXTeleportPointData[])[MuseumPlaces.Dinosaur, MuseumPlaces.Dance, MuseumPlaces.Office])
            place._accessibility = Blocked;
        foreach (var place in (VXTeleportPointData[])[MuseumPlaces.Caveman, MuseumPlaces.Case])
            place._accessibility = Hidden;

        VXTeleportPointData.LinkAll(MuseumPlaces.Lobby, MuseumPlaces.Hall);
        VXTeleportPointData.LinkAll([.. HallPoints, .. DinosaurPoints]);
        VXTeleportPointData.LinkAll([.. HallPoints, MuseumPlaces.Dance]);
        VXTeleportPointData.LinkAll(MuseumPlaces.Staff, MuseumPlaces.Office);

        static VXTeleportPoint.ItemRetrievalPoint RetrievalPoint(VXTeleportPoint point, Vector3 position)
        {
            var spot = Place("Retrieval point", point.Transform).Transform;
            spot.LocalPosition = position;
            return new(spot);
        }
    }

    /// <summary>A narrow light from the ceiling, for an exhibit.</summary>
    Light PlaceSpot(Vector3 position)
    {
        var lamp = new SceneObject("Spot", Root) { Transform = { LocalPosition = position, LocalRotation = Rotations.Euler(90, 0, 0) } };
        return lamp.Add(
            new Light
            {
                Color = Color.Hex(Shifts.IsOvertime ? "#FFC274" : "#FFE6B8"),
                // By night it reaches the floor, with less of it on what stands below.
                Intensity = Shifts.IsOvertime ? 4.4f : 7,
                Range = Shifts.IsOvertime ? 9 : 5.2f,
                Angle = 36,
                InnerAngle = 16,
            }
        );
    }

    public Light Pendant(int number) => Locator($"pendant_{number}").Object.GetInChildren<Light>()!;

    /// <summary>Lights the museum for a player in the cabin, and for one who begins at a teleport point with lamps of its own.</summary>
    sealed class ArrivalLighting : LightingApplicator
    {
        public override void ApplyLightingConfig()
        {
            base.ApplyLightingConfig();
            // Whoever enters the cabin is still at the last point.
            if (!VXTeleportManager.instance.IsTeleporting)
                VXTeleportManager.GetCurrentPoint()?.Object.Get<TeleportPointLightingApplicator>()?.ApplyLightingConfig();
        }
    }
}
