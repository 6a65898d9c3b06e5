using static Vorlix.Audio.VXPhysicsSFXManager;
using static Vorlix.Locomotion.VXTeleportPoint.Accessibility;

/// <summary>Dozewell's third floor: a hall of comb, with a bee on a lift, a merchant's stall, and a queen whom two knights guard.</summary>
internal sealed partial class Hive : FloorBuilder
{
    /// <summary>
    /// Pale over the hills, and blue above. Also behind the shut lid, or the gap would show another colour until it is open.
    /// </summary>
    static Sky ClearSky =>
        Shifts.IsOvertime
            ? Sky.Gradient(horizon: Color.Hex("#5A6CB0"), zenith: Color.Hex("#141C50"))
            : Sky.Gradient(horizon: Color.Hex("#FBEBCB"), zenith: Color.Hex("#84BDE2"));

    public override FloorData Data => Asset(nameof(Hive), static name => new FloorData
        {
            Name = name,
            _floorNumber = 3,
            _primaryMusicTrack = WorkSong.Normal,
        });

    protected override VXTeleportPointData EntryPoint => HivePlaces.Gate;

    protected override string RoomModel => "bee-hive/hall";

    protected override FootstepSubstance GroundAt(VXTeleportPointData place) => FootstepSubstance.Wood;

    /// <summary>
    /// Under the shut lid honey and candles shine, and the corners are dark. An open lid lets in daylight, or the moon. The keeper's smoke
    /// hides the sky and the distance, while things at hand keep their colours.
    /// </summary>
    protected override LightingConfig Lighting =>
        Shifts.IsOvertime
            ? LitFromAbove("#C8C4F0", 0.3f)
                .WithAmbient("#C4B4DC", "#9C80A8", "#3C2C54", 0.5f)
                .WithFog("#33264E", 0.05f, FogKind.ExponentialSquared)
            : LitFromAbove("#FFE8C0", 0.45f)
                .WithAmbient("#FFEED4", "#CCA08C", "#4E3450", 0.54f)
                .WithFog("#6A3A4C", 0.05f, FogKind.ExponentialSquared);

    static LightingConfigData OpenLight => Asset<LightingConfigData>("Hive_Open");

    static LightingConfigData SmokedLight => Asset<LightingConfigData>("Hive_Smoked");

    protected override void Populate()
    {
        PlaceTeleportPoints();
        BuildEach(PlaceLight, PlaceWorks, PlaceKeeper, PlaceStall, PlaceCourt);
    }

    void PlaceTeleportPoints()
    {
        PlaceTeleportPoint(HivePlaces.Gate, new Vector3(0, 0, 2.8f), new Outlook { Yaw = 0, Pitch = -6 });
        PlaceTeleportPoint(HivePlaces.Panel, new Vector3(-1.6f, 0, 6.5f), new Outlook { Yaw = -90, Pitch = 9 });
        PlaceTeleportPoint(HivePlaces.Stall, new Vector3(2.6f, 0, 7.3f), new Outlook { Yaw = 90, Pitch = 10 });
        PlaceTeleportPoint(HivePlaces.Hall, new Vector3(0, 0, 7.5f), new Outlook { Yaw = 0, Pitch = 2 });
        PlaceTeleportPoint(HivePlaces.Throne, new Vector3(0, 0, 8.9f), new Outlook { Yaw = 0, Pitch = 10 });
        HivePlaces.Throne._accessibility = Blocked;
        VXTeleportPointData.LinkAll(HivePlaces.Gate, HivePlaces.Panel, HivePlaces.Stall, HivePlaces.Hall);
        // From the gate the hall is in line with the throne, which would hide it.
        foreach (var place in (VXTeleportPointData[])[HivePlaces.Hall, HivePlaces.Panel, HivePlaces.Stall])
            VXTeleportPointData.LinkAll(place, HivePlaces.Throne);
    }

    void PlaceLight()
    {
        var isNight = Shifts.IsOvertime;
        var open = isNight
            ? LitFromAbove("#C4D4FF", 0.5f, OpenLight)
                .WithAmbient("#98A8EC", "#7870B4", "#3C3060", 0.36f)
                .WithFog("#3A4484", 0.04f, FogKind.ExponentialSquared)
            : LitFromAbove("#FFF4DC", 0.75f, OpenLight)
                .WithAmbient("#FFF6E4", "#D0A890", "#5E3C48", 0.55f)
                .WithFog("#E8D4AC", 0.035f, FogKind.ExponentialSquared);
        var smoked = isNight
            ? LitFromAbove("#D4CCF0", 0.5f, SmokedLight)
                .WithAmbient("#BCB0E0", "#9C88B4", "#54446C", 0.52f)
                .WithFog("#8C7098", 0.045f, FogKind.ExponentialSquared)
            : LitFromAbove("#FFE6C0", 0.7f, SmokedLight)
                .WithAmbient("#FFF0DC", "#D8A888", "#80585C", 0.58f)
                .WithFog("#FFCE88", 0.027f, FogKind.ExponentialSquared);
        smoked._Sky = isNight
            ? Sky.Gradient(horizon: Color.Hex("#7468AC"), zenith: Color.Hex("#262C68"))
            : Sky.Gradient(horizon: Color.Hex("#F8E2BE"), zenith: Color.Hex("#78AEDA"));
        // These draw the player to the stall, to the throne, and back to the elevator.
        Place(
            "Elevator light",
            new Light
            {
                Color = Color.Hex("#FFE0B4"),
                Intensity = 2.8f,
                Range = 4,
            }
        ).Transform.LocalPosition = new Vector3(0, 2.9f, 2.3f);
        Place(
            "Stall light",
            new Light
            {
                Color = Color.Hex("#FFE6BC"),
                Intensity = isNight ? 3 : 2,
                Range = 4.2f,
            }
        ).Transform.LocalPosition = new Vector3(2.9f, 2.6f, 8);
        Place(
            "Throne light",
            new Light
            {
                Color = Color.Hex("#FFD9A4"),
                Intensity = isNight ? 3.4f : 2.2f,
                Range = isNight ? 5 : 4.4f,
            }
        ).Transform.LocalPosition = new Vector3(0, 3.1f, 9.2f);
        Place("Open", new LightingProfile { _LightingConfig = open });
        Place("Smoked", new LightingProfile { _LightingConfig = smoked });
        LightingApplicator = Root.Object.Add(
            new MultiConfigLightingApplicator { _LightingConfigDatas = [LightingKey, OpenLight, SmokedLight] }
        );
        Locator("night_sky").Object.OnlyInOvertime();
        LightGame();
        LightQueen();
        if (isNight)
            PlaceMoonbeam();
    }

    /// <summary>For players at the stall, a spot from under the awning picks out the throwing game. Elsewhere it would take another light's place.</summary>
    void LightGame()
    {
        var lamp = new Light
        {
            Color = Color.Hex("#FFDCA4"),
            Intensity = 6,
            Range = 3.4f,
            Angle = 96,
            InnerAngle = 40,
        };
        var place = Place("Game light", lamp, new VXLightTeleportCulling { _visiblePoints = [HivePlaces.Stall] });
        place.Transform.LocalPosition = new Vector3(3.1f, 2.9f, 9.6f);
        lamp.AimAt(new Vector3(4.42f, 1.95f, 9.72f));
    }

    /// <summary>For players before the throne, a spot from above picks out the queen, and her foot and medal at her sides.</summary>
    void LightQueen()
    {
        var lamp = new Light
        {
            Color = Color.Hex("#FFE2B0"),
            Intensity = Shifts.IsOvertime ? 5 : 3.4f,
            Range = 4.4f,
            Angle = 64,
            InnerAngle = 30,
        };
        var place = Place("Queen light", lamp, new VXLightTeleportCulling { _visiblePoints = [HivePlaces.Throne] });
        place.Transform.LocalPosition = new Vector3(-0.3f, 3.6f, 8.9f);
        lamp.AimAt(new Vector3(0, 0.9f, 10.7f));
    }

    /// <summary>Turns the shaft of daylight about, since the moon stands on the other side.</summary>
    void PlaceMoonbeam()
    {
        var beam = RendererOf("daylight");
        beam.Color = Color.Hex("#9CB8FF");
        beam.Transform.SetLocalPose(new Vector3(2.1f, 0, 20.1f), Rotations.Euler(0, 180, 0));
        RendererOf("smoke_shafts").Color = Color.Hex("#B8B4F0");
    }

    Renderer RendererOf(string name) => Locator(name).Object.Get<Renderer>()!;

    /// <summary>The key light comes from above, and from beyond the far wall.</summary>
    static LightingConfig LitFromAbove(string key, float intensity, LightingConfigData? data = null) =>
        new LightingConfig { _Data = data, _Sky = ClearSky }.WithKey(key, intensity, bounce: 0.25f, from: new Vector3(0.25f, 0.9f, 0.35f));

    /// <summary>Has a bee answer a player's own smoke, which is too little for it.</summary>
    static void AnswerSmoke(Transform bee, Action answer, Func<bool> isSoft) =>
        SmokeWatcher.Place(bee, radius: 0.7f, 0.5f * Vector3.UnitY).Where(_ => !isSoft()).Call(answer);
}
