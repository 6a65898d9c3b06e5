using Vorlix;
using Vorlix.InteractionSystem;
using static NamedAssets;

/// <summary>The loose props that the player can grab, stack and throw.</summary>
internal sealed partial class Training
{
    // Mass is in kilograms, Bounce is the restitution. Positions come from the room model.
    static readonly (string Name, float Mass, float Bounce)[] _props =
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

    /// <summary>Creates a prop by name, for the caller to position.</summary>
    public static SceneObject CreateProp(string name)
    {
        var (_, mass, bounce) = Array.Find(_props, entry => entry.Name == name);
        var prop = Model.Load("training/training_things").Place(name);
        foreach (var collider in prop.GetAllInChildren<Collider>(includeInactive: true))
            collider.Bounciness = bounce;

        prop.Add(new Body { Mass = mass, AngularDrag = 0.6f });
        prop.Add(name switch
        {
            "key" => MakeKey(prop),
            // While held, the hat follows the hand and ignores static geometry.
            "hat" => new VXPhysicsInteractiveObject { physicsOptions = new() { collideWithStaticGeoWhileHeld = false } },
            _ => new VXPhysicsInteractiveObject(),
        });
        prop.MakeItem(name);
        prop.Add(new LooseObjectSFX());
        prop.Add(new BlobShadow());
        prop.SetLayer(GameLayers.INTERACTABLE);
        // A ball has no upright to be turned into.
        if (name == "ball")
            HandPoses.FromColliders(prop);

        return prop;
    }

    /// <summary>Makes the key equippable: held by its bow, with the bit pointing forward.</summary>
    static VXEquippableInteractiveObject MakeKey(SceneObject key)
    {
        var bow = new SceneObject("Bow", key.Transform).Transform;
        bow.SetLocalPose(new Vector3(0, 0.13f, 0), Rotations.Euler(90, 0, 0));
        return new VXEquippableInteractiveObject { leftEquipPoints = [bow], rightEquipPoints = [bow], physicsOptions = new() { collideWithStaticGeoWhileHeld = false } };
    }

    void PlaceProps()
    {
        foreach (var (name, _, _) in _props)
        {
            var locator = Locator("thing_" + name);
            CreateProp(name).Transform.SetPose(locator.Position, locator.Rotation);
        }
    }

    /// <summary>Makes the props' poses part of the save. Skips the machine's parts, which are already registered.</summary>
    static void RegisterPropsForSaving()
    {
        var floor = new FloorData { Name = "Training", _onlyFloorInScene = true };
        Place("Floor", new Floor { _Data = floor, _LocalBounds = Bounds.FromCentre(new Vector3(0.8f, 1.5f, 1), new Vector3(12, 6, 12)) }, new VXInstanceID { _Data = Asset<VXInstanceIDData>("Floor_Training") });
        foreach (var (name, _, _) in _props)
        {
            if (Scenes.FindObject(name) is { } prop && prop.Get<SaveObject>() is null)
                SaveObject.PersistLocation(prop, $"Training_{name}");
        }
    }
}
