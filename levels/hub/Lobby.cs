/*
 * Furnishes the reception: standing places, loose things on the counter, a clerk, shy critters and
 * music. The order in Furnish matters. The standing places come first because the murmur reads the
 * list of points later, and the things are placed before they get Homing, which takes the pose it
 * finds as home. Events then tie them together, so that the bell, a clap or a fallen thing reaches
 * the clerk.
 */
using Vorlix.Audio;
using Vorlix.InteractionSystem;
using static NamedAssets;

/// <summary>The hub's reception, where everybody arrives.</summary>
internal sealed partial class Lobby : HubFloor
{
    public override FloorData Data => Asset(new FloorData
    {
        Name = "Lobby",
        _floorNumber = 0,
        _overrideFloorLabel = true,
        _floorLabelOverride = "L",
        _primaryMusicTrack = Asset(new VXMusicTrackData { Name = "Music_Lobby" }),
        _ambianceGroups = [new() { _soundGroups = ["Music_Lobby", "Office_Ambience_Loop"] }],
    });

    protected override string RoomModel => "lobby";

    protected override LightingConfig Light => new()
    {
        _sky = Color.Hex("#FFF4E0"),
        _equator = Color.Hex("#EEDFD2"),
        _ground = Color.Hex("#B08C86"),
        _ambient = 0.86f,
        _key = Color.Hex("#FFE6C0"),
        _keyPower = 0.42f,
        _fog = Color.Hex("#F3DEC6"),
        _fogStart = 7,
        _fogEnd = 45,
    };

    protected override void Furnish()
    {
        FurnishPlaces();
        var things = Spots("thing_").ConvertAll(PlaceThing);
        var bell = Thing("bell").Add(new DeskBell());
        Thing("stapler").Add(new Snapper());
        Thing("stamp").Add(new Stamp());

        var bubble = Place("Bubble", Spot("bubble_place"), new Bubble { CharactersPerSecond = 28 }).Get<Bubble>()!;
        var clerk = Place("Clerk", Spot("clerk_place"), new Clerk { Bubble = bubble }).Get<Clerk>()!;
        var days = new Text { Size = 0.2f, Ink = Color.Hex("#FFC247"), Look = Look.FLAT };
        var calmDays = Place("Calm days", Spot("calm_days_text"), days).Add(new CalmDays { Number = days });

        bell.Rung += clerk.Answer;
        Run.Get<Gloves>().Clapped += clerk.Thank;
        foreach (var thing in things)
        {
            // Fallen comes once for each fall, at the first contact more than 0.4 metres below
            // home, so one drop brings one sigh and one fresh start of the count.
            var home = thing.Add(new Homing());
            home.Fallen += clerk.Sigh;
            home.Fallen += _ => calmDays.StartOver();
        }

        HangLamps("lamp_1", "lamp_2", "lamp_3", "lamp_4");

        // One swims in the water bottle, one sits behind the big plant, one stands behind a cushion.
        PlaceCritter("critter_drop", lookout: Vector3.Zero, retreat: new Vector3(0, -0.3f, 0));
        // Worked through along x: it watches at 0.15 from its spot, hides at 0.15 + 0.55 = 0.7,
        // and first peeps out at 0.15 + 0.6 * 0.55 = 0.48.
        PlaceCritter("critter_bun", lookout: new Vector3(0.15f, 0, 0), retreat: new Vector3(0.55f, 0, 0.05f));
        PlaceCritter("critter_peg", lookout: new Vector3(0.1f, 0.27f, 0), retreat: new Vector3(0, -0.25f, 0));

        Spot("record").Object.Add(new Turntable());
        // The points are copied into a new list here, so a standing place added after this line
        // would not hear the murmur.
        Place("Murmur", Top, new AmbianceSource { _audioClipName = "Office_Ambience_Loop", _activePoints = [.. Points, Cabin] });

        // Takes the thing already placed if there is one. One that is placed only here is not in
        // the list, and so gets no Homing from the loop above.
        SceneObject Thing(string name) => things.Find(thing => thing.Name == name) ?? PlaceThing(Spot($"thing_{name}"));

        void PlaceCritter(string name, Vector3 lookout, Vector3 retreat)
        {
            var critter = Model.Load("critters").Place(name, Spot(name));
            // Must come before ShyCritter is added, since that takes the current position as its
            // lookout. The offset is added to the world position, so it does not turn with the
            // spot.
            critter.Transform.Position += lookout;
            critter.Transform.LocalScale = new Vector3(1.4f);
            critter.Add(new ShyCritter { Retreat = retreat });
        }

        // The room says where things lie, and the box of things what each weighs and how it bounces.
        static SceneObject PlaceThing(Transform spot)
        {
            // The spot thing_duck gives duck, and that one name picks the model, the weight, the
            // item kind, the cry and the saved place.
            var name = spot.Object.Name["thing_".Length..];
            var box = Model.Load("desk_things");
            var thing = box.Place(name, spot);
            thing.Transform.SetParent(null);
            foreach (var part in thing.GetAllInChildren<Collider>(includeInactive: true))
                part.Bounciness = box.Node(name).Number("bounce");

            // Without a mass in the model the thing weighs 0.2.
            thing.Add(new Body { Mass = box.Node(name).Number("mass", otherwise: 0.2f), AngularDrag = 0.6f });
            // Each knows its own place to come home to.
            thing.Add(new VXPhysicsInteractiveObject { _useItemRetrieval = false });
            thing.Add(new Item { _Data = ItemKind(name) });
            thing.Add(new Clatter { Cry = name == "duck" ? "Duck_Squeak" : null });
            thing.Add(new BlobShadow());
            thing.SetLayer(GameLayers.INTERACTABLE);
            SaveObject.KeepPlace(thing, $"Lobby_{name}");
            return thing;
        }
    }
}
