using Vorlix.InteractionSystem;

/// <summary>What lies about to be taken, stacked and thrown.</summary>
internal sealed partial class Training
{
    // Kilograms, and how much of its speed a thing keeps when it bounces.
    static readonly (string Name, float Mass, float Bounce)[] _playthings =
    [
        ("mug_1", 0.3f, 0),
        ("mug_2", 0.3f, 0),
        ("mug_3", 0.3f, 0),
        ("mug_4", 0.3f, 0),
        ("lamp_pear", 0.25f, 0.1f),
        ("battery", 0.3f, 0.1f),
        ("key", 0.15f, 0.2f),
        ("gear", 0.15f, 0.2f),
        ("ball", 0.2f, 0.75f),
        ("jar", 0.4f, 0),
        ("hat", 0.12f, 0),
        ("box_small", 0.35f, 0),
        ("tray", 0.4f, 0),
        ("crate", 1.6f, 0),
        ("stool", 2.5f, 0),
    ];

    void PlacePlaythings()
    {
        foreach (var (name, mass, bounce) in _playthings)
            PlacePlaything(name, mass, bounce, new VXPhysicsInteractiveObject());
    }

    /// <summary>A loose thing where the room says it lies.</summary>
    SceneObject PlacePlaything(string name, float mass, float bounce, VXInteractiveObjectBase interaction)
    {
        var thing = Model.Load("training_things").Place(name, Spot("thing_" + name));
        thing.Transform.SetParent(null);
        foreach (var part in thing.GetAllInChildren<Collider>(includeInactive: true))
            part.Bounciness = bounce;

        thing.Add(new Body { Mass = mass, AngularDrag = 0.6f });
        thing.Add(interaction);
        thing.Add(new Clatter());
        thing.Add(new BlobShadow());
        thing.SetLayer(GameLayers.INTERACTABLE);
        return thing;
    }
}
