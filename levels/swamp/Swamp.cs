using static Vorlix.Locomotion.VXTeleportPoint.Accessibility;

/// <summary>Dozewell's second floor: a pond that follows the moon, a gator on its bottom, and a frog on the porch of a cabin.</summary>
internal sealed partial class Swamp : FloorBuilder
{
    public static FloorData FloorData => Asset(nameof(Swamp), static name => new FloorData
        {
            Name = name,
            _floorNumber = 2,
            _primaryMusicTrack = Asset("Music_Swamp", static name => new VXMusicTrackData { Name = name }),
            _levelMusicOverrides =
            [
                new(Levels.DozewellOvertime, Asset("Music_Overtime", static name => new VXMusicTrackData { Name = name })),
            ],
            _ambianceGroups = [new() { _soundGroups = ["Music_Swamp", AMBIENCE] }],
        });

    public override FloorData Data => FloorData;

    protected override VXTeleportPointData EntryPoint => SwampPlaces.Landing;

    protected override string RoomModel => "swamp/swamp";

    // The hollow trunk stands in the open, so the view goes past it on both sides.
    protected override float LandingWallExtent => 1;

    protected override Bounds LocalBounds => Bounds.FromCentre(new Vector3(0, 4, 8), new Vector3(24, 16, 18));

    /// <summary>The big moon shines across the pond: what is near is dark and rich, and what is far is pale.</summary>
    protected override LightingConfig Lighting
    {
        get
        {
            var lighting = Shifts.IsOvertime
                ? LitByMoon("#DCE8FF", 0.95f, "#16204E", "#4F7A78", "#426A86", "#365684", "#2E4A78")
                    .WithAmbient("#9CB4E8", "#6A84BC", "#303E6C", 0.46f)
                : LitByMoon("#FFF0B8", 0.65f, "#4E9A94", "#9CC884", "#A6CE98", "#B6DAA8", "#CBE4B4")
                    .WithAmbient("#D8ECC4", "#7FA890", "#3E5C60", 0.62f);
            // The gator's lamp and fire shine up through the water.
            lighting._MainLights = DenLights;
            return lighting;
        }
    }

    LightDef[] DenLights => [.. _denLights.Select(static light => new LightDef(light))];

    /// <summary>The light at low tide, when the moon is small and the gator's lamp and fire are the warmest things in sight.</summary>
    static LightingConfigData LowTideLight => Asset<LightingConfigData>("Swamp_LowTide");

    protected override VXPhysicsSFXManager.FootstepSubstance GroundAt(VXTeleportPointData place) =>
        place == SwampPlaces.Coop ? VXPhysicsSFXManager.FootstepSubstance.Grass
        : place == SwampPlaces.Bed ? VXPhysicsSFXManager.FootstepSubstance.Mud
        : VXPhysicsSFXManager.FootstepSubstance.Wood;

    /// <summary>What is given to the player at the pier ends up on one of these.</summary>
    Transform[] PierPosts => [Locator("left_post_top"), Locator("right_post_top")];

    protected override void Populate()
    {
        PlaceTeleportPoints();
        AddShell(Locator("room").Object, Locator("shell").Object, SwampPlaces.Bed);
        BuildEach(PlacePond, PlaceBoat, PlaceGator, PlaceCoop, PlacePorch, PlaceLight);
        // Porch, hens and the bottom of the pond are far from each other.
        Root.Object.Add(new ApparentSizeLOD { _medium = 0.008f });
        Root.Object.Add(CoarseAt(SwampPlaces.Bed, SwampPlaces.Porch, SwampPlaces.Coop, SwampPlaces.Door));
    }

    /// <param name="zenith">The sky's colour overhead. At the horizon it is that of the farthest fog.</param>
    /// <param name="air">The fog's colours, from near to far.</param>
    static LightingConfig LitByMoon(string color, float intensity, string zenith, params string[] air)
    {
        var lighting = new LightingConfig { _Sky = Sky.Gradient(Color.Hex(air[^1]), Color.Hex(zenith)) }
            .WithKey(color, intensity, bounce: 0.3f, from: new Vector3(-0.55f, 0.65f, 0.5f))
            .WithLinearFog(air[^1], 5, 27);
        lighting._EnvironmentSettings.fogGradient = new([.. air.Select((color, i) => (i / (air.Length - 1f), Color.Hex(color)))]);
        return lighting;
    }

    void PlaceLight()
    {
        var lowTide = LitByMoon("#E4ECE0", 0.45f, "#4F94A4", "#6FA894", "#7CB4A8", "#8CC0BC", "#A4D0CC")
            .WithAmbient("#B4D0D0", "#6E8C9C", "#484468", 0.5f);
        (lowTide._Data, lowTide._MainLights) = (LowTideLight, DenLights);
        Place("Low tide", new LightingProfile { _LightingConfig = lowTide });
        LightingApplicator = Root.Object.Add(
            new MultiConfigLightingApplicator
            {
                _LightingConfigDatas = [LightingKey, LowTideLight],
                _Listeners = { OnConfigUpdated = SwampChannels.Tide },
            }
        );
    }

    void PlaceTeleportPoints()
    {
        PlaceTeleportPoint(SwampPlaces.Landing, new Vector3(0, 0, 2.6f), new Outlook { Yaw = 0, Pitch = 2 });
        PlaceTeleportPoint(SwampPlaces.Coop, new Vector3(-3.2f, 0, 3.2f), new Outlook { Yaw = -90, Pitch = 20 });
        PlaceTeleportPoint(SwampPlaces.Pier, new Vector3(0, 0, 6.5f), new Outlook { Yaw = 0, Pitch = 10 });
        PlaceTeleportPoint(SwampPlaces.Door, new Vector3(3.2f, 0, 3.4f), new Outlook { Yaw = 60, Pitch = 8 });
        PlaceTeleportPoint(SwampPlaces.Porch, new Vector3(5.48f, 0, 7.12f), new Outlook { Yaw = 74, Pitch = 16 });
        PlaceTeleportPoint(SwampPlaces.Bed, new Vector3(-2.5f, BOTTOM, 10), new Outlook { Yaw = -63, Pitch = 20 });
        SwampPlaces.Porch._accessibility = Blocked;
        SwampPlaces.Bed._accessibility = Hidden;
        VXTeleportPointData.LinkAll(SwampPlaces.Landing, SwampPlaces.Coop, SwampPlaces.Pier, SwampPlaces.Door);
        VXTeleportPointData.LinkAll(SwampPlaces.Door, SwampPlaces.Porch);
        VXTeleportPointData.LinkAll(SwampPlaces.Pier, SwampPlaces.Bed);
    }

    /// <summary>At these points the shell takes the set's place. It lacks what is out of sight from there.</summary>
    void AddShell(SceneObject set, SceneObject shell, params VXTeleportPointData[] places)
    {
        var both = new VXLODObjectCollection { _lodObjects = [set.Add(VXLODObject.Of(set, mid: shell))] };
        Place($"Shell of {set.Name}", both, new LODMeshCombineGroup { _combineMid = true }, CoarseAt(places));
    }

    VXLODTeleportController CoarseAt(params VXTeleportPointData[] places) =>
        new() { _defaultLevel = VXLODObject.LODLevel.High, _pointOverrides = [new(VXLODObject.LODLevel.Medium, places)] };
}
