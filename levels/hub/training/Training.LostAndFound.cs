using static Vorlix.Locomotion.VXTeleportPoint;

/// <summary>Where lost things come back to, and where none may stay.</summary>
internal sealed partial class Training
{
    // By the place where the player can stand; the first that is free is taken.
    static readonly (string Place, Vector3[] Spots)[] _comeBackTo =
    [
        ("Training_Counter", [new(-0.95f, 1, -0.87f), new(-1.3f, 1, -0.87f), new(-1.65f, 1, -0.87f), new(-2, 1, -0.8f)]),
        ("Training_Machine", [new(0.1f, 1, -0.88f), new(-0.48f, 1, -0.92f)]),
        ("Training_Screen", [new(-2.6f, 1.035f, 1.95f), new(-2, 1.035f, 1.95f)]),
        ("Training_Shelves", [new(-2, 1.035f, 1.95f), new(-2.35f, 1.035f, 1.95f), new(-2.6f, 1.035f, 1.95f)]),
        ("Training_Projector", [new(-2.45f, 1, -0.55f)]),
        ("Training_Snacks", [new(2.75f, 1.1f, 4.72f), new(3.15f, 1.1f, 4.72f), new(3.55f, 1.1f, 4.72f)]),
    ];

    // Where only the staff gets, and where nobody gets without a ladder.
    static readonly (string Name, Vector3 Floor, Vector3 Size)[] _forbidden =
    [
        ("Behind the snack bar", new(3.05f, 0, 5.1f), new(4.6f, 3.4f, 0.35f)),
        ("On the lockers", new(0, 1.9f, -3.38f), new(3.5f, 1.5f, 0.5f)),
    ];

    static void FurnishLostAndFound()
    {
        foreach (var (name, floor, size) in _forbidden)
            Place(name, new VXInvalidSettleVolume { _size = size }).Transform.Position = floor;
    }

    static ItemRetrievalPoint[] WhereThingsComeBack(string place) =>
        [.. _comeBackTo.Where(known => known.Place == place).SelectMany(known => known.Spots).Select(spot => new ItemRetrievalPoint(MakeSpot(spot)))];

    static Transform MakeSpot(Vector3 position) => new SceneObject("Lost and found") { Transform = { Position = position } }.Transform;
}
