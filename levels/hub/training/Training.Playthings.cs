using Vorlix;
using Vorlix.InteractionSystem;
using static NamedAssets;

/// <summary>What lies about to be taken, stacked and thrown.</summary>
internal sealed partial class Training
{
    // Kilograms, and how much of its speed a thing keeps when it bounces. The room says where each lies.
    static readonly (string Name, float Mass, float Bounce)[] _playthings =
    [
        ("lamp_pear", 0.25f, 0.1f),
        ("gear", 0.15f, 0.2f),
        ("ball", 0.2f, 0.75f),
        ("block_1", 0.06f, 0.1f),
        ("block_2", 0.06f, 0.1f),
        ("block_3", 0.06f, 0.1f),
        ("mug_1", 0.3f, 0),
        ("mug_2", 0.3f, 0),
        ("mug_3", 0.3f, 0),
        ("mug_4", 0.3f, 0),
        ("box_small", 0.35f, 0),
        ("jar", 0.4f, 0),
        ("battery", 0.3f, 0.1f),
        ("key", 0.15f, 0.2f),
        ("hat", 0.12f, 0),
        ("tray", 0.4f, 0),
        ("crate", 1.6f, 0),
        ("stool", 2.5f, 0),
    ];

    /// <summary>One of them, wherever it is wanted.</summary>
    public static SceneObject MakePlaything(string name)
    {
        var (_, mass, bounce) = Array.Find(_playthings, known => known.Name == name);
        var thing = Model.Load("training_things").Place(name);
        foreach (var part in thing.GetAllInChildren<Collider>(includeInactive: true))
            part.Bounciness = bounce;

        thing.Add(new Body { Mass = mass, AngularDrag = 0.6f });
        thing.Add(name switch
        {
            "key" => MakeKey(thing),
            // It hangs on the hand, and nothing dents it.
            "hat" => new VXPhysicsInteractiveObject { physicsOptions = new() { collideWithStaticGeoWhileHeld = false } },
            _ => new VXPhysicsInteractiveObject(),
        });
        thing.Add(new Item { _Data = ItemKind(name) });
        thing.Add(new Clatter());
        thing.Add(new BlobShadow());
        thing.SetLayer(GameLayers.INTERACTABLE);
        return thing;
    }

    /// <summary>Held by its bow, the bit ahead.</summary>
    static VXEquippableInteractiveObject MakeKey(SceneObject key)
    {
        var bow = new SceneObject("Bow", key.Transform).Transform;
        bow.SetLocalPose(new Vector3(0, 0.13f, 0), Rotations.Euler(90, 0, 0));
        return new VXEquippableInteractiveObject { leftEquipPoints = [bow], rightEquipPoints = [bow], physicsOptions = new() { collideWithStaticGeoWhileHeld = false } };
    }

    void PlacePlaythings()
    {
        foreach (var (name, _, _) in _playthings)
        {
            var spot = Spot("thing_" + name);
            MakePlaything(name).Transform.SetPose(spot.Position, spot.Rotation);
        }
    }

    /// <summary>Those that belong to the machine have been seen to already.</summary>
    static void KeepPlaythings()
    {
        var floor = new FloorData { Name = "Training", _onlyFloorInScene = true };
        Place("Floor", new Floor { _Data = floor, _LocalBounds = Bounds.Around(new Vector3(0.8f, 1.5f, 1), new Vector3(12, 6, 12)) }, new VXInstanceID { _Data = Asset<VXInstanceIDData>("Floor_Training") });
        foreach (var (name, _, _) in _playthings)
        {
            if (Scenes.FindObject(name) is { } thing && thing.Get<SaveObject>() is null)
                SaveObject.KeepPlace(thing, $"Training_{name}");
        }
    }
}
