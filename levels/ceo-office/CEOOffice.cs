using Vorlix.Locomotion;
using static NamedAssets;
using static Vorlix.Audio.VXPhysicsSFXManager;

/// <summary>The CEO's office on the top floor. Each station has a file of its own, which places it, and a folder with its classes.</summary>
internal sealed partial class CEOOffice : FloorBuilder
{
    public const string CARPET = "Carpet", DESK = "Desk", CONSOLE = "Console", TABLE = "Table", ICE = "Ice", POPCORN = "Popcorn", SIDEBOARD = "Sideboard";

    SceneObject _desk = null!;
    VXTeleportPoint _deskPoint = null!;

    public override FloorData Data => Asset(new FloorData { Name = nameof(CEOOffice), _floorNumber = 0, _overrideFloorLabel = true, _floorLabelOverride = "★", _primaryMusicTrack = OfficeMusic.Regular });

    protected override string EntryPointName => CARPET;

    protected override string RoomModel => "ceo-office/room";

    // The whole room, but nothing of the cabin: what lies there belongs to the elevator.
    protected override Bounds LocalBounds => Bounds.FromCentre(new Vector3(0, 3, 5.3f), new Vector3(11, 8, 10.5f));

    protected override FootstepSubstance GroundAt(string pointName) => FootstepSubstance.Carpet;

    protected override void Populate()
    {
        PlaceTeleportPoints();
        _desk = Model.Load("ceo-office/furniture").Place("desk", Locator("desk_place"));
        _desk.Add(new TeleportLandmark(PointData(DESK)));
        BuildEach(PlaceView, PlaceBoss, PlaceBook, PlaceProjector, PlacePopcornMachine, PlaceSummoning, PlaceVolunteers, PlaceHighBalloon, PlaceTammy, PlacePerk, PlaceMusic, PlaceTeacup, PlaceErrand);
        if (OfficeVisits.IsEnding)
            BuildEach(PlaceEnding);
    }

    /// <summary>What becomes of everybody's wish, and how it is put right.</summary>
    void PlaceEnding()
    {
        PlaceVideoGame();
        PlaceStorm();
        PlacePortal();
        PlaceBreakingDoors();
        PlaceSaving();
        PlaceGiants();
        PlaceFinale();
    }

    void PlaceTeleportPoints()
    {
        PlaceTeleportPoint(CARPET, new Vector3(0, 0, 2.4f), new Outlook { Yaw = 0, Pitch = -4 });
        _deskPoint = PlaceTeleportPoint(DESK, new Vector3(0, 0, 6.2f), new Outlook { Yaw = 0, Pitch = 8 });
        PlaceTeleportPoint(CONSOLE, new Vector3(-3.12f, 0, 2.58f), new Outlook { Yaw = -104, Pitch = 13 });
        PlaceTeleportPoint(TABLE, new Vector3(-3.3f, 0, 6.2f), new Outlook { Yaw = -90, Pitch = 24 });
        PlaceTeleportPoint(ICE, new Vector3(2.95f, 0, 1.9f), new Outlook { Yaw = 90, Pitch = 6 });
        PlaceTeleportPoint(POPCORN, new Vector3(3.3f, 0, 4.3f), new Outlook { Yaw = 90, Pitch = 14 });
        PlaceTeleportPoint(SIDEBOARD, new Vector3(3.15f, 0, 6.45f), new Outlook { Yaw = 62, Pitch = 11 });
        VXTeleportPointData.LinkAll([.. TeleportPoints]);
        // Whoever wants HELP should find the way in from each side of the door.
        LinkWithCabin(PointData(CARPET), PointData(CONSOLE), PointData(ICE));
    }
}
