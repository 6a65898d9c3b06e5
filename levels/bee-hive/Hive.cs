using Vorlix.Locomotion;
using static NamedAssets;
using static Vorlix.Audio.VXPhysicsSFXManager;
using static Vorlix.Locomotion.VXTeleportPoint.Accessibility;

/// <summary>Dozewell's third floor: a hall of comb, with a bee on a lift, a merchant's stall, and a queen whom two knights guard.</summary>
internal sealed partial class Hive : FloorBuilder
{
    public const string GATE = "Gate", PANEL = "Panel", STALL = "Stall", HALL = "Hall", THRONE = "Throne";

    // Also behind the shut lid, or the gap would show another colour until it is open.
    static Sky DaySky => new(Color.Hex("#CFE4EE"));

    public override FloorData Data => Asset(new FloorData { Name = nameof(Hive), _floorNumber = 3, _primaryMusicTrack = WorkSong.Normal });

    protected override string EntryPointName => GATE;

    protected override string RoomModel => "bee-hive/hall";

    protected override FootstepSubstance GroundAt(string pointName) => FootstepSubstance.Wood;

    /// <summary>
    /// The light under the shut lid. An open lid lets in daylight, and the keeper's smoke turns it lilac. The fog spares what is near, so that
    /// things at hand keep their colours.
    /// </summary>
    protected override LightingConfig Lighting => new LightingConfig { _Sky = DaySky }.WithAmbient("#FFEBCB", "#D9AFA4", "#6E4A6C", 0.74f).WithKey("#FFE6B8", 0.42f).WithFog("#7C4A5C", 0.055f, FogKind.ExponentialSquared);

    static LightingConfigData OpenLight => Asset<LightingConfigData>("Hive_Open");

    static LightingConfigData SmokedLight => Asset<LightingConfigData>("Hive_Smoked");

    protected override void Populate()
    {
        PlaceTeleportPoints();
        BuildEach(PlaceLight, PlaceWorks, PlaceKeeper, PlaceStall, PlaceCourt);
    }

    void PlaceTeleportPoints()
    {
        PlaceTeleportPoint(GATE, new Vector3(0, 0, 2.8f), new Outlook { Yaw = 0, Pitch = -6 });
        PlaceTeleportPoint(PANEL, new Vector3(-1.6f, 0, 6.5f), new Outlook { Yaw = -90, Pitch = 9 });
        PlaceTeleportPoint(STALL, new Vector3(2.6f, 0, 7.3f), new Outlook { Yaw = 90, Pitch = 10 });
        PlaceTeleportPoint(HALL, new Vector3(0, 0, 7.5f), new Outlook { Yaw = 0, Pitch = 2 });
        PlaceTeleportPoint(THRONE, new Vector3(0, 0, 9.25f), new Outlook { Yaw = 0, Pitch = 21 });
        PointData(THRONE)._accessibility = Blocked;
        VXTeleportPointData.LinkAll(PointData(GATE), PointData(PANEL), PointData(STALL), PointData(HALL));
        // From the gate the hall is in line with the throne, which would hide it.
        foreach (var name in (string[])[HALL, PANEL, STALL])
            VXTeleportPointData.LinkAll(PointData(name), PointData(THRONE));
    }

    void PlaceLight()
    {
        var open = new LightingConfig { _Data = OpenLight, _Sky = DaySky }.WithAmbient("#FFF6E2", "#E8C490", "#8A5A44", 0.78f).WithKey("#FFF0D0", 0.42f).WithFog("#CFE4EE", 0.045f, FogKind.ExponentialSquared);
        var smoked = new LightingConfig { _Data = SmokedLight, _Sky = DaySky }.WithAmbient("#EBD2FF", "#C79AD6", "#6A4A78", 0.85f).WithKey("#FFE0F4", 0.4f).WithFog("#C9A6DC", 0.11f, FogKind.ExponentialSquared);
        // These draw the player to the stall and to the throne.
        Place("Stall light", Root, new Light { Color = Color.Hex("#FFE9C4"), Intensity = 0.6f, Range = 4.5f }).Transform.LocalPosition = new Vector3(2.9f, 2.6f, 8);
        Place("Throne light", Root, new Light { Color = Color.Hex("#FFD9A0"), Intensity = 0.7f, Range = 4.5f }).Transform.LocalPosition = new Vector3(0, 3.1f, 9.2f);
        Place("Open", Root, new LightingProfile { _LightingConfig = open });
        Place("Smoked", Root, new LightingProfile { _LightingConfig = smoked });
        LightingApplicator = Root.Object.Add(new MultiConfigLightingApplicator { _LightingConfigDatas = [LightingKey, OpenLight, SmokedLight] });
    }

    /// <summary>Has a bee answer a player's own smoke, which is too little for it.</summary>
    static void AnswerSmoke(Transform bee, Action answer, Func<bool> isSoft)
    {
        // Smoke looks for colliders that nothing else touches.
        var air = Place("Air", bee, new SphereCollider { Radius = 0.7f, Centre = 0.5f * Vector3.UnitY, IsTrigger = true });
        air.SetLayer(GameLayers.NO_COLLISION);
        air.Add(new SmokableProperty()).OnSmoked += _ =>
        {
            if (!isSoft())
                answer();
        };
    }
}
