using Vorlix;
using Vorlix.Locomotion;
using static NamedAssets;

/// <summary>Dozewell's first floor. A boy watches television, and what he watches decides what becomes of him on the other floors.</summary>
internal sealed partial class LivingRoom : FloorBuilder
{
    public const string RUG = "Rug", SET = "Set", SIDEBOARD = "Sideboard", DUST = "Dust";

    /// <summary>The television's id, by which the grown kids find it.</summary>
    public static VXInstanceIDData TelevisionID => Asset<VXInstanceIDData>("Television");

    public override FloorData Data => Asset(new FloorData { Name = nameof(LivingRoom), _floorNumber = 1 });

    protected override string EntryPointName => RUG;

    protected override string RoomModel => "living-room/room";

    protected override LightingConfig Lighting => new LightingConfig().WithAmbient("#FFEBD0", "#CDAEB4", "#7B5A66", 0.72f).WithKey("#FFE2B0", 0.36f);

    protected override void Populate()
    {
        PlaceTeleportPoint(RUG, new Vector3(0, 0, 2.8f), new Outlook { Yaw = 0, Pitch = 2 });
        PlaceTeleportPoint(SET, new Vector3(1, 0, 5.4f), new Outlook { Yaw = 90, Pitch = 10 });
        PlaceTeleportPoint(SIDEBOARD, new Vector3(-2.3f, 0, 3.2f), new Outlook { Yaw = -60, Pitch = 10 });
        LinkWithCabin(PointData(RUG), PointData(SET));
        VXTeleportPointData.LinkAll(PointData(RUG), PointData(SET), PointData(SIDEBOARD));
        PlaceTelevision();
    }
}
