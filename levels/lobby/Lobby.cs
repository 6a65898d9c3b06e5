using static Vorlix.Audio.VXPhysicsSFXManager;

/// <summary>The hub's ground floor: the reception, where the player gets errands, and the gold lift, by which they are delivered.</summary>
internal sealed partial class Lobby : FloorBuilder
{
    public const string THINGS_MODEL = "lobby/reception_things";

    static readonly string[] _retrievalPlaces = ["ball", "duck", "pencil", "battery", "mug", "stapler", "stamp", "coin"];

    public override FloorData Data => Asset("Lobby", static name => new FloorData
        {
            Name = name,
            _floorNumber = 0,
            _overrideFloorLabel = true,
            _floorLabelOverride = "L",
            _primaryMusicTrack = Asset("Music_Lobby", static name => new VXMusicTrackData { Name = name }),
            _ambianceGroups = [new() { _soundGroups = ["Music_Lobby", "Office_Ambience_Loop"] }],
        });

    protected override VXTeleportPointData EntryPoint => LobbyPlaces.Elevator;

    protected override string RoomModel => "lobby/lobby";

    protected override LightingConfig Lighting =>
        new LightingConfig()
            .WithAmbient("#F4E6E2", "#E2CFD0", "#9C7686", 0.64f)
            .WithKey("#FFDFAE", 0.62f, bounce: 0.25f)
            .WithLinearFog("#F3DEC6", 7, 45);

    protected override float LampIntensity => 1.3f;

    /// <summary>Letters the directory beside the elevator. Call it once the lobby is built.</summary>
    public void ListFloors(IEnumerable<FloorData> floors)
    {
        foreach (var floor in floors)
            LocalisedText.Place(Locator($"directory_{floor.FloorNumber}"), $"Floor_{floor.Name}", Palette.Ink, size: 0.1f, maxWidth: 0.52f);

        LocalisedText.Place(Locator("directory_plugs"), "Cabin_NoFloorYet", Palette.Cream, size: 0.09f, maxWidth: 0.7f);
    }

    protected override FootstepSubstance GroundAt(VXTeleportPointData place) =>
        place == LobbyPlaces.Lounge ? FootstepSubstance.Carpet : FootstepSubstance.Tile;

    protected override void Populate()
    {
        PlaceTeleportPoints();
        BuildEach(PlaceToys, PlaceReception, PlaceGoldLift, PlaceHonours);
        foreach (var clock in (string[])["Here", "There", "Lunch"])
            LocalisedText.Place(Locator($"clock_text_{clock}"), $"Lobby_Clock_{clock}", Palette.Ink, size: 0.13f, maxWidth: 0.46f);

        PlaceLamps("lamp_1", "lamp_2", "lamp_3", "lamp_4");
        PlaceGramophone();
        PlaceAmbience("Office_Ambience_Loop");
    }

    /// <summary>A hand on the record or the crank stops the lobby's music, which then comes up to speed again.</summary>
    void PlaceGramophone()
    {
        const float SPIN_UP_TIME = 1.6f; // seconds

        var (record, touch) = (Locator("record"), new PlayerTouchTrigger());
        record.Object.Add(new Turntable());
        var gramophone = Place("Gramophone", new BoxCollider { Size = new Vector3(0.36f, 0.06f, 0.36f) }, touch).Transform;
        gramophone.Position = record.Position;
        Place("Crank", gramophone, new SphereCollider { Radius = 0.07f }).Transform.LocalPosition = new Vector3(0.01f, -0.1f, 0.32f);
        ChannelRelay.On(touch.OnTouchedByPlayer).Call(static () => VXMusicManager.SpinUp(SPIN_UP_TIME));
    }

    void PlaceTeleportPoints()
    {
        var counter = PlaceTeleportPoint(LobbyPlaces.Counter, Locator("player_start").LocalPosition, new Outlook { Yaw = 0, Pitch = 7 });
        // Lost items come back to where items lie at the start.
        counter._retrievalPoints = [.. _retrievalPlaces.Select(name => new VXTeleportPoint.ItemRetrievalPoint(Locator($"thing_{name}")))];
        // Whoever leaves the elevator has an errand at the reception, and looks at the receptionist.
        PlaceTeleportPoint(LobbyPlaces.Elevator, new Vector3(1.6f, 0, -2.1f), new Outlook { Yaw = -46, Pitch = 2 });
        PlaceTeleportPoint(LobbyPlaces.Lounge, new Vector3(0.7f, 0, -3.2f), new Outlook { Yaw = -135, Pitch = 18 });
        PlaceTeleportPoint(LobbyPlaces.Music, new Vector3(-2.5f, 0, -1.7f), new Outlook { Yaw = -70, Pitch = 10 });
        PlaceTeleportPoint(LobbyPlaces.Lift, new Vector3(2.4f, 0, -0.9f), new Outlook { Yaw = 87, Pitch = -4 });
        // The first step out of the cabin leads nowhere else, whichever way the player looked during the ride.
        VXTeleportPointData.LinkAll([.. TeleportPoints]);
        LinkWithCabin(LobbyPlaces.Counter, LobbyPlaces.Elevator);
    }
}
