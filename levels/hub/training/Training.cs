using static NamedAssets;

/// <summary>
/// The training room, where new staff learn to use their hands. On the bench, from left to right: a desk of controls to try out, the
/// machine that holds the trophy, and things to stack and throw. Behind it the trainer with his slides, and through the arch the snack bar.
/// </summary>
internal sealed partial class Training : GameScene
{
    static readonly Color _ink = Color.Hex("#2A2F4F");
    static readonly Color _amber = Color.Hex("#FFC247");

    // The first two hang over the bench, which is bright enough by itself.
    static readonly (string Name, float Power)[] _lamps = [("lamp_1", 0.1f), ("lamp_2", 0.1f), ("lamp_3", 0.3f), ("lamp_4", 0.3f)];

    SceneObject _room = null!;

    protected override LevelData Level => Levels.Training;

    protected override Pose Start => new(Model.Load("training").Find("point_Entrance")?.Position ?? Vector3.Zero, Quaternion.Identity);

    protected override void Furnish()
    {
        Sound.Prepare("Music_Practice", "Office_Ambience_Loop", "Babble_Trainer", "zedAveve_surprise", "Collide_Lamp");
        Sound.Prepare("Attach_Seat", "Button_Press_Ding", "Clockwork_Loop", "Steam_Burst", "Steam_Loop", "Magic_Reveal");
        _room = Model.Load("training").Place();

        FurnishPlaces();
        PlacePlaythings();
        var trophy = PlaceMachine();
        KeepPlaythings();
        PlaceDesk(PlaceLamps());
        PlaceTrainer(trophy);
        PlaceCritter();
        PlaceSnackBar();
        Place("Room tone", new RoomTone { Song = "Music_Practice", Ambience = "Office_Ambience_Loop" });
    }

    Transform Spot(string name) => _room.Part(name).Transform;

    /// <param name="spot">Where it stands.</param>
    /// <param name="term">What it says.</param>
    /// <param name="size">Of its letters, in metres.</param>
    /// <param name="glow">Its colour on a dark sign. Everything else is written in ink.</param>
    static Text Write(Transform spot, string term, float size, Color? glow = null) =>
        new SceneObject("Words", spot).Add(new Text { Words = Terms.Translate(term), Size = size, Ink = glow ?? _ink, Look = Look.FLAT });

    void PlaceTrainer(MacGuffin trophy)
    {
        var scored = Channel("Training_Scored");
        var bubble = new SceneObject("Bubble").Add(new Bubble { CharactersPerSecond = 28, LetterSize = 0.09f, MaxWidth = 1.2f });

        Place("Welcome", Spot("bin"), new WelcomeBin { _Delegates = { OnScored = scored } });
        Place("Trainer", Spot("trainer_place"), new Trainer
        {
            Bubble = bubble,
            BubblePlaces = [Spot("trainer_bubble_left"), Spot("trainer_bubble_right")],
            Trophy = trophy,
            _Listeners = { OnScored = scored, OnStuck = MachineCoughs },
        });
        Write(Spot("bin_text"), "Training_Bin", 0.1f);
    }

    void PlaceCritter()
    {
        var critter = Model.Load("critters").Place("critter_bun", Spot("thing_critter"));
        critter.Add(new SphereCollider { Radius = 0.06f, Centre = new Vector3(0, 0.045f, 0), Surface = "Clothing" });
        critter.Add(new TameCritter { _InteractionCenter = critter.Transform, _interactionRadius = 0.25f });
    }

    void PlaceSnackBar()
    {
        Write(Spot("snacks_text"), "Training_Snacks", 0.27f, _amber);
        Write(Spot("till_text"), "Training_Price", 0.075f, _amber);
        PlaceGuest("guest_rose", Spot("chair_1"), turned: 120);
        PlaceGuest("guest_green", Spot("chair_2"), turned: -115);
    }

    /// <summary>Somebody who has time for a snack, and has turned his chair to see what the new ones are doing.</summary>
    static void PlaceGuest(string name, Transform chair, float turned)
    {
        var guests = Model.Load("customers");
        chair.LocalEuler = new Vector3(0, turned, 0);
        var seat = chair.Object.Part($"{chair.Object.Name}_seat").Transform;
        guests.Place($"{name}_rig", seat).Add(new ClipPlayer(guests.Clips[$"{name}_idle"].Looped()) { PlaysAtOnce = true });
    }

    List<Light> PlaceLamps()
    {
        List<Light> lights = [Spot("snack_bar_light").Object.Add(new Light { Color = Color.Hex("#FFC27A"), Intensity = 0.6f, Range = 2.4f })];
        foreach (var (name, power) in _lamps)
            lights.Add(SwingingLamp.Hang(Spot(name), power).Light);

        return lights;
    }
}
