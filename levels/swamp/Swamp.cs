using Vorlix.Locomotion;
using static NamedAssets;
using static Vorlix.Locomotion.VXTeleportPoint.Accessibility;

/// <summary>Dozewell's second floor: a pond that follows the moon, a gator on its bottom, and a frog on the porch of a cabin.</summary>
internal sealed partial class Swamp : FloorBuilder
{
    public const string LANDING = "Landing", COOP = "Coop", PIER = "Pier", DOOR = "Door", PORCH = "Porch", BED = "Bed";

    public override FloorData Data => Asset(new FloorData { Name = nameof(Swamp), _floorNumber = 2 });

    protected override string EntryPointName => LANDING;

    protected override string RoomModel => "swamp/swamp";

    protected override LightingConfig Lighting => new LightingConfig().WithAmbient("#D8F0E0", "#9FBFA8", "#4F6F5A", 0.7f).WithKey("#E8F0C8", 0.36f).WithLinearFog("#3F5F58", 6, 30);

    protected override void Populate()
    {
        PlaceTeleportPoints();
        PlacePond();
        PlaceGator();
        PlaceCoop();
        PlacePorch();
    }

    void PlaceTeleportPoints()
    {
        PlaceTeleportPoint(LANDING, new Vector3(0, 0, 2.6f), new Outlook { Yaw = 0, Pitch = 2 });
        PlaceTeleportPoint(COOP, new Vector3(-3.2f, 0, 3.2f), new Outlook { Yaw = -90, Pitch = 15 });
        PlaceTeleportPoint(PIER, new Vector3(0, 0, 6.5f), new Outlook { Yaw = 0, Pitch = 10 });
        PlaceTeleportPoint(DOOR, new Vector3(3.2f, 0, 3.4f), new Outlook { Yaw = 75, Pitch = 10 });
        PlaceTeleportPoint(PORCH, new Vector3(5.6f, 0, 7.2f), new Outlook { Yaw = 90, Pitch = 10 });
        PlaceTeleportPoint(BED, new Vector3(-2.5f, -2.4f, 10), new Outlook { Yaw = -63, Pitch = 20 });
        PointData(PORCH)._accessibility = Blocked;
        PointData(BED)._accessibility = Hidden;
        VXTeleportPointData.LinkAll(PointData(LANDING), PointData(COOP), PointData(PIER), PointData(DOOR));
        VXTeleportPointData.LinkAll(PointData(DOOR), PointData(PORCH));
        VXTeleportPointData.LinkAll(PointData(PIER), PointData(BED));
    }
}
