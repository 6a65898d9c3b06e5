using Vorlix.Locomotion;
using static NamedAssets;
using static Vorlix.Locomotion.VXTeleportPoint.Accessibility;

/// <summary>Dozewell's third floor: a hall of comb, with a bee on a lift, a merchant's stall, and a queen whom two knights guard.</summary>
internal sealed partial class Hive : FloorBuilder
{
    public const string GATE = "Gate", PANEL = "Panel", STALL = "Stall", HALL = "Hall", THRONE = "Throne";

    public override FloorData Data => Asset(new FloorData { Name = nameof(Hive), _floorNumber = 3 });

    protected override string EntryPointName => GATE;

    protected override string RoomModel => "bee-hive/hall";

    protected override LightingConfig Lighting => new LightingConfig().WithAmbient("#FFD898", "#D8964F", "#7A4A2A", 0.6f).WithKey("#FFD080", 0.36f).WithFog("#8A5A28", 0.05f);

    protected override void Populate()
    {
        PlaceTeleportPoints();
        PlaceWorks();
        PlaceStall();
        PlaceCourt();
    }

    void PlaceTeleportPoints()
    {
        PlaceTeleportPoint(GATE, new Vector3(0, 0, 2.8f), new Outlook { Yaw = 0, Pitch = 2 });
        PlaceTeleportPoint(PANEL, new Vector3(-1.6f, 0, 6.5f), new Outlook { Yaw = -90, Pitch = 2 });
        PlaceTeleportPoint(STALL, new Vector3(2.6f, 0, 4.6f), new Outlook { Yaw = 90, Pitch = 10 });
        PlaceTeleportPoint(HALL, new Vector3(0, 0, 7.5f), new Outlook { Yaw = 0, Pitch = 2 });
        PlaceTeleportPoint(THRONE, new Vector3(0, 0, 9.6f), new Outlook { Yaw = 0, Pitch = 10 });
        PointData(THRONE)._accessibility = Blocked;
        VXTeleportPointData.LinkAll(PointData(GATE), PointData(PANEL), PointData(STALL), PointData(HALL));
        VXTeleportPointData.LinkAll(PointData(HALL), PointData(THRONE));
    }
}
