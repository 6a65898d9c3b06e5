using Vorlix.InteractionSystem;

/// <summary>The hub's reception, where everybody arrives.</summary>
internal sealed partial class Lobby : GameScene
{
    protected override LevelData Level => Levels.Hub;

    // Close enough to the counter to reach what lies on it.
    protected override Pose Start => Model.Load("lobby").Find("player_start") is { } spot
        ? new Pose(spot.Position + new Vector3(-0.3f, 0, 0.24f), spot.Rotation)
        : Pose.Identity;

    protected override void Furnish()
    {
        // Decoding takes them longest.
        Sound.Prepare("Music_Lobby", "Office_Ambience_Loop");

        var room = Model.Load("lobby").Place();
        FurnishPlaces();
        var things = Spots("thing_").ConvertAll(PlaceThing);
        var bell = Thing("bell").Add(new DeskBell());
        Thing("stapler").Add(new Snapper());
        Thing("stamp").Add(new Stamp());

        var bubble = Place("Bubble", Spot("bubble_place"), new Bubble { CharactersPerSecond = 28 }).Get<Bubble>()!;
        var clerk = Place("Clerk", Spot("clerk_place"), new Clerk { Bubble = bubble }).Get<Clerk>()!;
        var days = new Text { Size = 0.2f, Ink = Color.Hex("#FFC247"), Look = Look.FLAT };
        var calmDays = Place("Calm days", Spot("calm_days_text"), days).Add(new CalmDays { Number = days });
        var display = Spot("floor_display_text").Object.Add(new FloorDisplay { Size = new Vector2(0.95f, 0.34f) });

        bell.Rung += clerk.Answer;
        Run.Get<Gloves>().Clapped += clerk.Thank;
        foreach (var thing in things)
        {
            var home = thing.Add(new Homing());
            home.Fallen += clerk.Sigh;
            home.Fallen += _ => calmDays.StartOver();
        }

        foreach (var lamp in Spots("lamp_"))
        {
            var swing = lamp.Object.Add(new SwingingLamp { Length = 0.6f });
            Place("Light", lamp, new Light { Intensity = 0.3f, Range = 3.4f }).Transform.LocalPosition = new Vector3(0, -0.8f, 0);
            display.Passed += () => swing.Push(new Vector3(0.02f, 0, 0.035f));
        }

        // One swims in the water bottle, one sits behind the big plant, one stands behind a cushion.
        PlaceCritter("critter_drop", lookout: Vector3.Zero, retreat: new Vector3(0, -0.3f, 0));
        PlaceCritter("critter_bun", lookout: new Vector3(0.15f, 0, 0), retreat: new Vector3(0.55f, 0, 0.05f));
        PlaceCritter("critter_peg", lookout: new Vector3(0.1f, 0.27f, 0), retreat: new Vector3(0, -0.25f, 0));

        Spot("record").Object.Add(new Turntable());
        Place("Room tone", new RoomTone { Song = "Music_Lobby", Ambience = "Office_Ambience_Loop" });

        SceneObject Thing(string name) => things.Find(thing => thing.Name == name)!;

        Transform Spot(string name) => room.Find(name)!.Transform;

        List<Transform> Spots(string prefix) =>
            [.. room.Transform.Children.Where(child => child.Object.Name.StartsWith(prefix, StringComparison.Ordinal))];

        void PlaceCritter(string name, Vector3 lookout, Vector3 retreat)
        {
            var critter = Model.Load("critters").Place(name, Spot(name));
            critter.Transform.Position += lookout;
            critter.Transform.LocalScale = new Vector3(1.4f);
            critter.Add(new ShyCritter { Retreat = retreat });
        }

        // The room says where things lie, and the box of things what each weighs and how it bounces.
        static SceneObject PlaceThing(Transform spot)
        {
            var name = spot.Object.Name["thing_".Length..];
            var box = Model.Load("desk_things");
            var thing = box.Place(name, spot);
            thing.Transform.SetParent(null);
            foreach (var part in thing.GetAllInChildren<Collider>(includeInactive: true))
                part.Bounciness = box.Find(name)!.Number("bounce");

            thing.Add(new Body { Mass = box.Find(name)!.Number("mass", otherwise: 0.2f), AngularDrag = 0.6f });
            // Each knows its own place to come home to.
            thing.Add(new VXPhysicsInteractiveObject { _useItemRetrieval = false });
            thing.Add(new Clatter { Cry = name == "duck" ? "Duck_Squeak" : null });
            thing.Add(new BlobShadow());
            thing.SetLayer(GameLayers.INTERACTABLE);
            return thing;
        }
    }
}
