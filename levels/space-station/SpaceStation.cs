using Vorlix;
using Vorlix.Audio;
using Vorlix.Locomotion;
using static NamedAssets;
using static Vorlix.Locomotion.VXTeleportPoint.Accessibility;

/// <summary>Dozewell's fourth floor: a station without power, whose astronaut has locked himself out with the cube.</summary>
internal sealed partial class SpaceStation : FloorBuilder
{
    public const string ENTRY = "Entry", MIRRORS = "Mirrors", LAB = "Lab", KEYPAD = "Keypad", REACTOR = "Reactor", CONTROL = "Control", TRACTOR = "Tractor";

    public override FloorData Data => Asset(new FloorData
    {
        Name = nameof(SpaceStation),
        _floorNumber = 4,
        _primaryMusicTrack = Asset(new VXMusicTrackData { Name = "Music_Station" }),
        _ambianceGroups = [new() { _soundGroups = ["Music_Station", .. _hums] }],
    });

    protected override string EntryPointName => ENTRY;

    // As far as the entry is wide: the lab's back wall stands a little behind the landing's.
    protected override float LandingWallExtent => 1.67f;

    protected override string RoomModel => "space-station/station";

    // Without what drifts outside: an item that gets there is lost.
    protected override Bounds LocalBounds => Bounds.FromCentre(new Vector3(-3.6f, 1.6f, 6), new Vector3(21.6f, 6, 13));

    protected override void Populate()
    {
        PlaceTeleportPoints();
        PlaceGlass();
        PlaceLights();
        Room.Part("stars").Add(new MoveWithPlayer { _ActiveFloorData = Data });
        BuildEach(PlacePower, PlaceReactor, PlaceBeams, PlaceBotany, PlaceTractorBeam, PlaceAstronaut, PlaceAirlock, PlaceCodeSymbols, PlaceVoice, PlaceCupboards, HideReactor, PlaceForcefield, HideWhatIsFar);
    }

    /// <summary>Through doors and windows, each room is in full view from the others. From there, what would be a speck is left out.</summary>
    void HideWhatIsFar()
    {
        foreach (var model in (SceneObject[])[Room, _machines])
        {
            model.Add(new ApparentSizeLOD { _medium = 0.004f });
            model.Add(new VXLODStaticController { _level = VXLODObject.LODLevel.Medium });
        }

        // The wall between entry and lab, up to its archway. It hides the elevator from the western rooms.
        var wall = Place("Opaque wall", Root, new Occluder { Size = new Vector2(6.3f, 12) });
        wall.Transform.SetLocalPose(new Vector3(-2.6f, 1.6f, 0.15f), Rotations.Euler(0, 90, 0));
    }

    void PlaceTeleportPoints()
    {
        PlaceTeleportPoint(ENTRY, new Vector3(0, 0, 5), new Outlook { Yaw = 0, Pitch = 2 });
        PlaceTeleportPoint(MIRRORS, new Vector3(-3.8f, 0, 3), new Outlook { Yaw = -90, Pitch = 2 });
        PlaceTeleportPoint(LAB, new Vector3(-6.6f, 0, 4.6f), new Outlook { Yaw = 0, Pitch = 10 });
        PlaceTeleportPoint(KEYPAD, new Vector3(-9, 0, 4.6f), new Outlook { Yaw = -90, Pitch = 4 });
        PlaceTeleportPoint(REACTOR, new Vector3(-11.55f, 0, 3.2f), new Outlook { Yaw = -90, Pitch = 20 });
        PlaceTeleportPoint(CONTROL, new Vector3(3.6f, 0, 8), new Outlook { Yaw = -90, Pitch = 28 });
        PlaceTeleportPoint(TRACTOR, new Vector3(4.8f, 0, 10.9f), new Outlook { Yaw = 0, Pitch = 17 });
        PointData(REACTOR)._accessibility = Blocked;
        VXTeleportPointData.LinkAll(PointData(ENTRY), PointData(MIRRORS), PointData(LAB));
        VXTeleportPointData.LinkAll(PointData(ENTRY), PointData(CONTROL));
        VXTeleportPointData.LinkAll(PointData(LAB), PointData(KEYPAD));
        VXTeleportPointData.LinkAll(PointData(KEYPAD), PointData(REACTOR));
        VXTeleportPointData.LinkAll(PointData(CONTROL), PointData(TRACTOR));
    }

    /// <summary>All cupboards, lockers and hatches are shut for good, and rattle.</summary>
    void PlaceCupboards()
    {
        const float SIZE = 0.3f;        // metres
        Vector3[] handles =
        [
            new(-7.9f, 1.8f, 1.85f), new(-6.9f, 1.8f, 1.85f), new(-5.9f, 1.8f, 1.85f),
            new(3.65f, 1.05f, 2.98f), new(4.57f, 1.05f, 2.98f), new(5.49f, 1.05f, 2.98f), new(6.41f, 1.05f, 2.98f),
            new(-9.38f, 2.2f, 5.9f), new(-11.4f, 2.2f, 1.55f), new(6.95f, 2.2f, 4.7f), new(3.26f, 2.2f, 11.9f),
        ];
        foreach (var handle in handles.Select(position => Mark("Cupboard's handle", position)))
            ReachWatcher.Place("Cupboard tried", handle, SIZE).Call(_ => VXAudioManager.PlaySound3DAtTransform("Bathroom_Lock_Rattle", handle));
    }

    /// <summary>Leaves out the reactor's room where walls hide it. From the lab and the entry, it shows through its open door.</summary>
    void HideReactor()
    {
        Renderer[] hidden = [RendererOf(Room, "room_reactor"), RendererOf(Room, "reactor_core"), RendererOf(Room, "reactor_ember"), RendererOf(Room, "reactor_halo"), RendererOf(Room, "reactor_lights"), RendererOf(_machines, "reactor_console"), RendererOf(_machines, "reactor_door")];
        Place("Reactor unseen", Root, new VXToggleOnTeleport
        {
            _pointsToMonitor = [PointData(CONTROL), PointData(TRACTOR)],
            _delegates = isHidden =>
            {
                foreach (var renderer in hidden)
                    renderer.Enabled = !isHidden;
            },
        });
    }

    /// <summary>Panes that stop things but neither the gaze nor a teleport. They are thin, for the plasma balls stick halfway through.</summary>
    void PlaceGlass()
    {
        var glass = Place("Glass", Root);
        glass.Layer = Layers.Find(GameLayers.NO_GRAB);
        AddPane(new Vector3(0, 1.8f, 6), new Vector3(4.4f, 2.1f, 0.02f));
        AddPane(new Vector3(2.5f, 1.8f, 9), new Vector3(0.02f, 2.1f, 5.1f));
        AddPane(new Vector3(-6.8f, 1.7f, 6), new Vector3(3.5f, 1.8f, 0.02f));
        AddPane(new Vector3(-3.2f, 2.6f, 6), new Vector3(0.4f, 0.4f, 0.02f));
        AddPane(new Vector3(-10.1f, 1.45f, 4.5f), new Vector3(0.1f, 0.4f, 0.4f));
        AddPane(new Vector3(-14.05f, 1.85f, 3.4f), new Vector3(0.1f, 2.4f, 2.4f));

        void AddPane(Vector3 centre, Vector3 size) => glass.Add(new BoxCollider { Centre = centre, Size = size, Surface = "Glass_Light" });
    }
}
