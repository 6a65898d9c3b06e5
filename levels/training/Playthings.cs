/// <summary>The classroom's loose things, for the player to take, stack and throw.</summary>
internal static class Playthings
{
    public const string MODEL = "training/training_things";

    // Mass is in kilograms, Bounce is the restitution.
    static readonly (string Name, float Mass, float Bounce)[] _things =
    [
        ("ball", 0.2f, 0.75f),
        ("block_1", 0.06f, 0.1f),
        ("block_2", 0.06f, 0.1f),
        ("block_3", 0.06f, 0.1f),
        ("mug_1", 0.3f, 0),
        ("mug_2", 0.3f, 0),
        ("mug_3", 0.3f, 0),
        ("mug_4", 0.3f, 0),
        ("box_small", 0.35f, 0),
        ("battery", 0.3f, 0.1f),
        ("crate", 1.6f, 0),
        ("stool", 2.5f, 0),
    ];

    /// <summary>The kind of all four mugs: any of them will do for the lesson.</summary>
    public static ItemData Mug => ItemKind("Class_Mug");

    /// <summary>The kind of all three blocks.</summary>
    public static ItemData Block => ItemKind("Class_Block");

    /// <summary>Places each thing on the room's locator of its name, and returns them by name.</summary>
    public static Dictionary<string, Item> Place(SceneObject room)
    {
        var placed = _things.ToDictionary(static thing => thing.Name, static thing => Create(thing.Name).Get<Item>()!);
        foreach (var (name, item) in placed)
            item.Transform.SetPose(room.Part($"thing_{name}").Transform.Position, room.Part($"thing_{name}").Transform.Rotation);

        var ring = room.Part("thing_ball");
        ring.Add(
            new SphereCollider
            {
                Radius = 0.05f,
                Centre = new Vector3(0, 0.03f, 0),
                IsTrigger = true,
            }
        );
        placed["ball"].Object.Add(new RingBall { _Ring = ring.Add(new AttachAction()) });
        return placed;
    }

    /// <summary>Creates a thing by name, for the caller to position.</summary>
    public static SceneObject Create(string name)
    {
        var (_, mass, bounce) = _things.Single(entry => entry.Name == name);
        var kind =
            name.StartsWith("mug", StringComparison.Ordinal) ? Mug.Name
            : name.StartsWith("block", StringComparison.Ordinal) ? Block.Name
            : name;
        var item = LooseItems.Place(MODEL, name, locator: null, mass, fitsPocket: name != "ball", kind: kind).Bouncing(bounce);
        // A ball has no upright to be turned into.
        if (name == "ball")
            HandPoses.FromColliders(item.Object);

        // Others come back to the place nearest to where they fell, which may be across the room.
        var thing = item.InteractiveObject;
        ChannelRelay
            .On(thing.OnDeselectByInteractor)
            .Where(_ => thing.WasTossed)
            .Call(() => thing.SetRetrievalPointOverride(VXTeleportManager.GetCurrentPoint()?.Data));
        return item.Object;
    }
}
