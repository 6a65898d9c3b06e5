using Vorlix.Audio;
using Vorlix.Locomotion;
using static NamedAssets;

/// <summary>The room where the trainer teaches the controls. Its floor and teleport region also hold the snack bar.</summary>
internal sealed class Classroom : RoomBuilder
{
    // The first two lamps hang over the bench, which is already bright.
    static readonly (string Name, float Intensity)[] _lamps = [("lamp_1", 0.1f), ("lamp_2", 0.1f), ("lamp_3", 0.3f), ("lamp_4", 0.3f)];

    public override FloorData Data => Asset(new FloorData { Name = "Training", _floorNumber = 0, _onlyFloorInScene = true });

    protected override string RoomModel => "training/training";

    protected override LightingConfig Lighting =>
        new LightingConfig().WithAmbient("#FFF4E0", "#EEDFD2", "#B08C86", 0.86f).WithKey("#FFE6C0", 0.42f).WithLinearFog("#F3DEC6", 7, 45);

    protected override void Populate()
    {
        PlaceTeleportPoints();
        foreach (var name in Playthings.Names)
            Playthings.Create(name).Transform.SetPose(Locator($"thing_{name}").Position, Locator($"thing_{name}").Rotation);

        foreach (var (name, intensity) in _lamps)
            SwingingLamp.AddTo(Locator(name), intensity);

        Locator("bin").Object.Add(new TargetBin());
        // Items that land here are out of the player's reach.
        Place("On the lockers", Locator("no_things_lockers"), new VXInvalidSettleVolume { _size = new Vector3(3.5f, 1.5f, 0.5f) });
        Place("Room tone", Root,
            // The list itself, which the snack bar adds its points to: one tune plays in both rooms.
            new TeleportAreaAudio { _points = TeleportPoints, _areaMusic = Asset(new VXMusicTrackData { Name = "Music_Practice", _fadeInTime = 3 }) },
            new AmbianceSource { _audioClipName = "Office_Ambience_Loop", _activePoints = [.. TeleportPoints] });
        // No class is held yet, so the snack bar opens at once.
        ChannelRelay.On(LevelRestorer.Restored).Raise(TrainingChannels.ClassOver);
    }

    void PlaceTeleportPoints()
    {
        PlaceTeleportPoint("Entrance", new Vector3(-0.95f, 0, -2.6f), new Outlook { Yaw = 5, Pitch = 8 });
        PlaceTeleportPoint("Bench", new Vector3(0.25f, 0, -1.45f), new Outlook { Yaw = 2, Pitch = 17 });
        PlaceTeleportPoint("Phone", new Vector3(-0.85f, 0, -1.45f), new Outlook { Pitch = 17 });
        PlaceTeleportPoint("Desk", new Vector3(-2.15f, 0, -1.45f), new Outlook { Pitch = 17 });
        PlaceTeleportPoint("Shelves", new Vector3(-1.2f, 0, 1.33f), new Outlook { Yaw = 18 });
        VXTeleportPointData.LinkAll([.. TeleportPoints]);
    }
}
