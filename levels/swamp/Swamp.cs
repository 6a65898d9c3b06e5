using Vorlix.Audio;
using Vorlix.Locomotion;
using static NamedAssets;
using static Vorlix.Locomotion.VXTeleportPoint.Accessibility;

/// <summary>Dozewell's second floor: a pond that follows the moon, a gator on its bottom, and a frog on the porch of a cabin.</summary>
internal sealed partial class Swamp : FloorBuilder
{
    public const string LANDING = "Landing", COOP = "Coop", PIER = "Pier", DOOR = "Door", PORCH = "Porch", BED = "Bed";

    /// <summary>Sets that players at the bottom of the pond see as a shell, which lacks what is out of sight from there.</summary>
    readonly List<VXLODObject> _setsWithShell = [];

    public override FloorData Data => Asset(new FloorData
    {
        Name = nameof(Swamp),
        _floorNumber = 2,
        _primaryMusicTrack = Asset(new VXMusicTrackData { Name = "Music_Swamp" }),
        _levelMusicOverrides = [new(Levels.DozewellOvertime, Asset(new VXMusicTrackData { Name = "Music_Overtime" }))],
        _ambianceGroups = [new() { _soundGroups = ["Music_Swamp", AMBIENCE] }],
    });

    protected override string EntryPointName => LANDING;

    protected override string RoomModel => "swamp/swamp";

    // The hollow trunk stands in the open, so the view goes past it on both sides.
    protected override float LandingWallExtent => 1;

    protected override Bounds LocalBounds => Bounds.FromCentre(new Vector3(0, 4, 8), new Vector3(24, 16, 18));

    // Green air, and blue far off.
    protected override LightingConfig Lighting
    {
        get
        {
            var lighting = Shifts.IsOvertime
                ? new LightingConfig().WithAmbient("#B4C8F0", "#7F98C8", "#3C4C78", 0.54f).WithKey("#C8D8FF", 0.36f).WithLinearFog("#2E4A78", 6, 30)
                : new LightingConfig().WithAmbient("#E2F0C8", "#93B99E", "#4A6A70", 0.88f).WithKey("#FFF0B0", 0.46f).WithLinearFog("#93C5C0", 6, 30);
            lighting._EnvironmentSettings.fogGradient = Shifts.IsOvertime
                ? new((0, Color.Hex("#4F7A78")), (0.35f, Color.Hex("#426A86")), (0.7f, Color.Hex("#365684")), (1, Color.Hex("#2E4A78")))
                : new((0, Color.Hex("#BFD89A")), (0.35f, Color.Hex("#A5CBA2")), (0.7f, Color.Hex("#9CCBB4")), (1, Color.Hex("#93C5C0")));
            return lighting;
        }
    }

    protected override VXPhysicsSFXManager.FootstepSubstance GroundAt(string pointName) => pointName switch
    {
        COOP => VXPhysicsSFXManager.FootstepSubstance.Grass,
        BED => VXPhysicsSFXManager.FootstepSubstance.Mud,
        _ => VXPhysicsSFXManager.FootstepSubstance.Wood,
    };

    /// <summary>What is given to the player at the pier ends up on one of these.</summary>
    Transform[] PierPosts => [Locator("left_post_top"), Locator("right_post_top")];

    protected override void Populate()
    {
        PlaceTeleportPoints();
        AddShell(Locator("room").Object, Locator("shell").Object);
        BuildEach(PlacePond, PlaceBoat, PlaceGator, PlaceCoop, PlacePorch);
        Place("Shells", Root, new VXLODObjectCollection { _lodObjects = _setsWithShell }, new LODMeshCombineGroup { _combineMid = true }, CoarseAt(BED));
        // Porch and hens are far from each other, and from the bottom of the pond.
        Root.Object.Add(new ApparentSizeLOD { _medium = (0.008f, 0.003f) });
        Root.Object.Add(CoarseAt(BED, PORCH));
    }

    void PlaceTeleportPoints()
    {
        PlaceTeleportPoint(LANDING, new Vector3(0, 0, 2.6f), new Outlook { Yaw = 0, Pitch = 2 });
        PlaceTeleportPoint(COOP, new Vector3(-3.2f, 0, 3.2f), new Outlook { Yaw = -90, Pitch = 15 });
        PlaceTeleportPoint(PIER, new Vector3(0, 0, 6.5f), new Outlook { Yaw = 0, Pitch = 10 });
        PlaceTeleportPoint(DOOR, new Vector3(3.2f, 0, 3.4f), new Outlook { Yaw = 60, Pitch = 8 });
        PlaceTeleportPoint(PORCH, new Vector3(5.6f, 0, 7.2f), new Outlook { Yaw = 84, Pitch = 28 });
        PlaceTeleportPoint(BED, new Vector3(-2.5f, BOTTOM, 10), new Outlook { Yaw = -63, Pitch = 20 });
        PointData(PORCH)._accessibility = Blocked;
        PointData(BED)._accessibility = Hidden;
        VXTeleportPointData.LinkAll(PointData(LANDING), PointData(COOP), PointData(PIER), PointData(DOOR));
        VXTeleportPointData.LinkAll(PointData(DOOR), PointData(PORCH));
        VXTeleportPointData.LinkAll(PointData(PIER), PointData(BED));
    }

    void AddShell(SceneObject set, SceneObject shell) => _setsWithShell.Add(set.Add(VXLODObject.Of(set, mid: shell)));

    VXLODTeleportController CoarseAt(params string[] points) => new() { _defaultLevel = VXLODObject.LODLevel.High, _pointOverrides = [new(VXLODObject.LODLevel.Medium, [.. points.Select(PointData)])] };
}
