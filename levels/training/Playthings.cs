/// <summary>The classroom's loose things, for the player to take, stack and throw.</summary>
internal static class Playthings
{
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
        ("jar", 0.4f, 0),
        ("battery", 0.3f, 0.1f),
        ("hat", 0.12f, 0),
        ("tray", 0.4f, 0),
        ("crate", 1.6f, 0),
        ("stool", 2.5f, 0),
    ];

    public static IEnumerable<string> Names => _things.Select(static thing => thing.Name);

    /// <summary>Creates a thing by name, for the caller to position.</summary>
    public static SceneObject Create(string name)
    {
        var (_, mass, bounce) = _things.Single(entry => entry.Name == name);
        var thing = LooseItems.Place("training/training_things", name, locator: null, mass).Object;
        foreach (var collider in thing.GetAllInChildren<Collider>(includeInactive: true))
            collider.Bounciness = bounce;

        // A ball has no upright to be turned into.
        if (name == "ball")
            HandPoses.FromColliders(thing);

        return thing;
    }
}
