using Vorlix.Locomotion;
using static NamedAssets;
using static Vorlix.Locomotion.VXTeleportPoint.Accessibility;

/// <summary>Dozewell's fourth floor: a station without power, whose astronaut has locked himself out with the cube.</summary>
internal sealed partial class SpaceStation : FloorBuilder
{
    public const string ENTRY = "Entry", MIRRORS = "Mirrors", LAB = "Lab", KEYPAD = "Keypad", REACTOR = "Reactor", CONTROL = "Control", TRACTOR = "Tractor";

    public override FloorData Data => Asset(new FloorData { Name = nameof(SpaceStation), _floorNumber = 4 });

    protected override string EntryPointName => ENTRY;

    protected override string RoomModel => "space-station/station";

    protected override LightingConfig Lighting => new LightingConfig().WithAmbient("#FFB0A0", "#B06070", "#5A3050", 0.6f).WithKey("#FFD0C0", 0.3f);

    protected override void Populate()
    {
        PlaceTeleportPoints();
        PlacePower();
        PlaceReactor();
        PlaceBeams();
        PlaceBotany();
        PlaceTractorBeam();
        PlaceAstronaut();
        PlaceAirlock();
    }

    void PlaceTeleportPoints()
    {
        PlaceTeleportPoint(ENTRY, new Vector3(0, 0, 5), new Outlook { Yaw = 0, Pitch = 2 });
        PlaceTeleportPoint(MIRRORS, new Vector3(-3.8f, 0, 3), new Outlook { Yaw = -90, Pitch = 2 });
        PlaceTeleportPoint(LAB, new Vector3(-6.6f, 0, 4.6f), new Outlook { Yaw = 0, Pitch = 10 });
        PlaceTeleportPoint(KEYPAD, new Vector3(-9, 0, 4.6f), new Outlook { Yaw = -90, Pitch = 10 });
        PlaceTeleportPoint(REACTOR, new Vector3(-11.6f, 0, 3.8f), new Outlook { Yaw = -90, Pitch = 10 });
        PlaceTeleportPoint(CONTROL, new Vector3(3.6f, 0, 8), new Outlook { Yaw = -90, Pitch = 20 });
        PlaceTeleportPoint(TRACTOR, new Vector3(4.8f, 0, 10.9f), new Outlook { Yaw = 0, Pitch = 5 });
        PointData(REACTOR)._accessibility = Blocked;
        VXTeleportPointData.LinkAll(PointData(ENTRY), PointData(MIRRORS), PointData(LAB));
        VXTeleportPointData.LinkAll(PointData(ENTRY), PointData(CONTROL));
        VXTeleportPointData.LinkAll(PointData(LAB), PointData(KEYPAD));
        VXTeleportPointData.LinkAll(PointData(KEYPAD), PointData(REACTOR));
        VXTeleportPointData.LinkAll(PointData(CONTROL), PointData(TRACTOR));
    }
}
