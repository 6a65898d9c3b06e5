using Vorlix.Audio;
using Vorlix.Locomotion;
using static NamedAssets;

/// <summary>
/// The tutorial level. On the bench, from left to right: practice controls, the machine that holds the trophy, and props to stack
/// and throw. Behind the bench are the trainer and the slide show; the snack bar lies through the arch.
/// </summary>
internal sealed partial class Training : GameScene
{
    static readonly Color _ink = Color.Hex("#2A2F4F");
    static readonly Color _amber = Color.Hex("#FFC247");

    // The first two lamps hang over the bench, which is already bright.
    static readonly (string Name, float Intensity)[] _lamps = [("lamp_1", 0.1f), ("lamp_2", 0.1f), ("lamp_3", 0.3f), ("lamp_4", 0.3f)];

    SceneObject _room = null!;
    VXTeleportPointData[] _teleportPoints = [];

    protected override LevelData Level => Levels.Training;

    protected override Pose SpawnPose => new(Model.Load("training/training").Find("point_Entrance")?.Position ?? Vector3.Zero, Quaternion.Identity);

    protected override void Populate()
    {
        Sound.Preload("Music_Practice", "Office_Ambience_Loop", "Babble_Trainer", "zedAveve_surprise", "Collide_Lamp");
        Sound.Preload("Attach_Seat", "Button_Press_Ding", "Clockwork_Loop", "Steam_Burst", "Steam_Loop", "Magic_Reveal");
        _room = Model.Load("training/training").Place();

        PlaceTeleportPoints();
        PlaceProps();
        var trophy = PlaceMachine();
        RegisterPropsForSaving();
        PlaceDesk(PlaceLamps());
        PlaceTrainer(trophy);
        PlaceCritter();
        PlaceSnackBar();
        Place("Room tone",
            new TeleportAreaAudio { _points = _teleportPoints, _areaMusic = Asset(new VXMusicTrackData { Name = "Music_Practice", _fadeInTime = 3 }) },
            new AmbianceSource { _audioClipName = "Office_Ambience_Loop", _activePoints = _teleportPoints });
    }

    Transform Locator(string name) => _room.Part(name).Transform;

    /// <param name="locator">The parent of the text.</param>
    /// <param name="term">The localization key.</param>
    /// <param name="size">Font size in metres.</param>
    /// <param name="color">Text colour for dark signs. Defaults to dark blue.</param>
    static Text PlaceText(Transform locator, string term, float size, Color? color = null) =>
        new SceneObject("Words", locator).Add(new Text { Content = Localisation.Translate(term), Size = size, TextColor = color ?? _ink, Shading = Shading.FLAT });

    void PlaceTrainer(MacGuffin trophy)
    {
        var scored = Channel("Training_Scored");

        Place("Welcome", Locator("bin"), new TargetBin { _Delegates = { OnScored = scored } });
        var trainer = CharacterBuilder.Place(Cast.Trainer, Locator("trainer_place"), new Trainer
        {
            Trophy = trophy,
            _Listeners = { OnScored = scored, OnStuck = MachineMisfired },
        });
        const TextBoxLine.AnchorPosition TAIL = TextBoxLine.AnchorPosition.BottomCenter;
        trainer.Speaks(new Speaker(Locator("trainer_bubble_left")) { Scale = 1.3f, Tail = TAIL, Elsewhere = [OnTheRight("Counter"), OnTheRight("Crate"), OnTheRight("Snacks")] }, trainer.Trees);
        PlaceText(Locator("bin_text"), "Training_Bin", 0.1f);

        TextBoxTeleportController.TextBoxLocation OnTheRight(string point) => new(Asset<VXTeleportPointData>($"Training_{point}"), Locator("trainer_bubble_right"), TAIL);
    }

    void PlaceCritter()
    {
        var critter = Model.Load("common/critters").Place("critter_bun", Locator("thing_critter"));
        critter.Add(new SphereCollider { Radius = 0.06f, Centre = new Vector3(0, 0.045f, 0), Surface = "Clothing" });
        critter.Add(new TameCritter { _InteractionCenter = critter.Transform, _interactionRadius = 0.25f });
    }

    void PlaceSnackBar()
    {
        PlaceText(Locator("snacks_text"), "Training_Snacks", 0.27f, _amber);
        PlaceText(Locator("till_text"), "Training_Price", 0.075f, _amber);
        PlaceGuest("guest_rose", Locator("chair_1"), yaw: 120);
        PlaceGuest("guest_green", Locator("chair_2"), yaw: -115);
    }

    /// <summary>Seats a snack bar guest, with the chair turned towards the classroom.</summary>
    static void PlaceGuest(string name, Transform chair, float yaw)
    {
        var guests = Model.Load("training/customers");
        chair.LocalEuler = new Vector3(0, yaw, 0);
        var seat = chair.Object.Part($"{chair.Object.Name}_seat").Transform;
        guests.Place($"{name}_rig", seat).Add(new ClipPlayer(guests.Clips[$"{name}_idle"].Looped()) { AutoPlay = true });
    }

    List<Light> PlaceLamps()
    {
        List<Light> lights = [Locator("snack_bar_light").Object.Add(new Light { Color = Color.Hex("#FFC27A"), Intensity = 0.6f, Range = 2.4f })];
        foreach (var (name, intensity) in _lamps)
            lights.Add(SwingingLamp.AddTo(Locator(name), intensity).Light);

        return lights;
    }
}
