/// <summary>
/// The training room, where new staff learn to use their hands. A counter full of things to take, throw and try out; behind it the
/// trainer with his slides, and through the arch the snack bar.
/// </summary>
internal sealed partial class Training : GameScene
{
    SceneObject _room = null!;

    protected override LevelData Level => Levels.Training;

    // Where the whole desk is in reach, looking at the trainer behind it.
    protected override Pose Start => Model.Load("training").Find("point_1") is { } spot
        ? new Pose(spot.Position + new Vector3(-0.2f, 0, 0.3f), spot.Rotation)
        : Pose.Identity;

    protected override void Furnish()
    {
        Sound.Prepare("Music_Practice", "Office_Ambience_Loop");
        _room = Model.Load("training").Place();

        var lamps = PlaceLamps();
        FurnishPlaces();
        FurnishLostAndFound();
        PlacePlaythings();
        PlaceMachine();
        KeepPlaythings();
        PlaceDesk(lamps);
        PlaceCritter();
        PlaceTrainer();
        Place("Price", Spot("till_text"), new Text { Words = "0.05", Size = 0.075f, Ink = Color.Hex("#FFC247"), Look = Look.FLAT });
        PlaceGuest("guest_rose", Spot("chair_1"), turned: 120);
        PlaceGuest("guest_green", Spot("chair_2"), turned: -115);
        Place("Room tone", new RoomTone { Song = "Music_Practice", Ambience = "Office_Ambience_Loop" });
    }

    Transform Spot(string name) => _room.Part(name).Transform;

    void PlaceTrainer()
    {
        var place = Spot("trainer_place");
        var bubble = Place("Bubble", new Bubble { CharactersPerSecond = 28 });
        bubble.Transform.Position = place.Position + new Vector3(-0.88f, 1.86f, -0.1f);
        var trainer = new Trainer { Bubble = bubble.Get<Bubble>()!, _Listeners = { OnDoneWell = NamedAssets.Channel("PracticeMachine_IsOpen") } };
        Place("Trainer", place, trainer);
        Place("Welcome", Spot("bin"), new WelcomeBin()).Get<WelcomeBin>()!.Scored += trainer.Praise;
    }

    /// <summary>Somebody who has time for a snack, and has turned his chair to see what the new ones are doing.</summary>
    static void PlaceGuest(string name, Transform chair, float turned)
    {
        var guests = Model.Load("customers");
        chair.LocalEuler = new Vector3(0, turned, 0);
        guests.Place($"{name}_rig", chair.Object.Part($"{chair.Object.Name}_seat").Transform).Add(new ClipPlayer(guests.Clips[$"{name}_idle"].Looped()) { PlaysAtOnce = true });
    }

    static void PlaceCritter()
    {
        var critter = Model.Load("critters").Place("critter_bun");
        critter.Transform.SetPose(new Vector3(-2.04f, 1, -0.85f), Rotations.Euler(0, 150, 0));
        critter.Add(new TameCritter { _InteractionCenter = critter.Transform, _interactionRadius = 0.25f });
    }

    List<Light> PlaceLamps()
    {
        var lights = new List<Light>();
        // The first two hang over the counter, which is bright enough by itself.
        foreach (var (name, power) in ((string, float)[])[("lamp_1", 0.1f), ("lamp_2", 0.1f), ("lamp_3", 0.3f), ("lamp_4", 0.3f)])
        {
            var lamp = Spot(name);
            lamp.Object.Add(new SwingingLamp { Length = 0.6f });
            var light = new Light { Intensity = power, Range = 3.4f };
            Place("Light", lamp, light).Transform.LocalPosition = new Vector3(0, -0.8f, 0);
            lights.Add(light);
        }

        var underAwning = new Light { Color = Color.Hex("#FFC27A"), Intensity = 0.6f, Range = 2.4f };
        Place("Light of the snack bar", Spot("snack_2"), underAwning).Transform.LocalPosition = new Vector3(0, 0.9f, -0.4f);
        lights.Add(underAwning);
        return lights;
    }
}
