/// <summary>The hub's reception, where everybody arrives.</summary>
internal sealed class Lobby : GameScene
{
    // Close enough to the counter to reach what lies on it.
    protected override Pose Start => Model.Load("lobby").Find("player_start") is { } spot
        ? new Pose(spot.Position + new Vector3(-0.3f, 0, 0.24f), spot.Rotation)
        : Pose.Identity;

    // What lies on the counter besides the bell.
    static readonly Thing[] _things =
    [
        new("mug", 0.35f),
        new("ball", 0.12f),
        new("book_1", 0.5f, 0.85f),
        new("book_2", 0.5f, 0.85f),
        new("book_3", 0.5f, 0.85f),
        new("pencil", 0.02f, 1.3f),
        new("key", 0.05f, 1.15f),
        new("coin", 0.01f, 1.4f),
        new("stamp", 0.15f),
        new("stapler", 0.3f, 0.9f),
        new("paper_ball", 0.01f, 1.25f),
        new("lamp_pear", 0.05f),
        new("battery", 0.1f, 0.95f),
        new("duck", 0.08f) { Cry = "Duck_Squeak" },
        new("plant_small", 0.6f, 0.9f),
    ];

    protected override void Furnish()
    {
        // Decoding takes them longest.
        Sound.Prepare("Music_Lobby", "Office_Ambience_Loop");

        var room = Model.Load("lobby").Place();
        Place("Left hand", new Glove(isRight: false));
        Place("Right hand", new Glove(isRight: true));

        var bell = PlaceBell();
        var bubble = Place("Bubble", Spot("bubble_place"), new Bubble { CharactersPerSecond = 28 }).Get<Bubble>()!;
        var clerk = Place("Clerk", Spot("clerk_place"), new Clerk { Bubble = bubble }).Get<Clerk>()!;
        var days = new Text { Size = 0.2f, Ink = Color.Hex("#FFC247"), Look = Look.FLAT };
        var calmDays = Place("Calm days", Spot("calm_days_text"), days).Add(new CalmDays { Number = days });
        var display = Spot("floor_display_text").Object.Add(new FloorDisplay { Size = new Vector2(0.95f, 0.34f) });

        bell.Rung += clerk.Answer;
        Run.Get<Gloves>().Clapped += clerk.Thank;
        foreach (var thing in _things)
        {
            var placed = PlaceThing(thing).Get<Homing>()!;
            placed.Fallen += clerk.Sigh;
            placed.Fallen += _ => calmDays.StartOver();
        }

        foreach (var lamp in room.Transform.Children.Where(static child => child.Object.Name.StartsWith("lamp_", StringComparison.Ordinal)))
        {
            var swing = lamp.Object.Add(new SwingingLamp { Length = 0.6f });
            display.Passed += () => swing.Push(new Vector3(0.02f, 0, 0.035f));
        }

        Place("Room tone", new RoomTone { Song = "Music_Lobby", Ambience = "Office_Ambience_Loop" });

        Transform Spot(string name) => room.Find(name)!.Transform;

        DeskBell PlaceBell()
        {
            var placed = PlaceThing(new Thing("bell", 1.5f));
            return placed.Add(new DeskBell { Plunger = placed.Find("plunger")!.Transform });
        }

        SceneObject PlaceThing(Thing thing)
        {
            var placed = Model.Load("desk_things").Place(thing.Name, Spot($"thing_{thing.Name}"));
            placed.Transform.SetParent(null);
            placed.Add(new Body { Mass = thing.Mass });
            placed.Add(new Clatter { Pitch = thing.Pitch, Cry = thing.Cry });
            placed.Add(new BlobShadow());
            placed.Add(new Homing());
            return placed;
        }
    }

    /// <param name="Mass">Kilograms.</param>
    /// <param name="Pitch">How high it sounds beside others of its kind: small things above 1, large ones below.</param>
    sealed record Thing(string Name, float Mass, float Pitch = 1)
    {
        /// <summary>What it says when touched, if that is more than a knock.</summary>
        public string? Cry { get; init; }
    }
}
