/// <summary>Test fixture: a stack of empty floors and a minimal cabin with a floor plate, two doors and a readout.</summary>
internal sealed class Shaft
{
    /// <summary>
    /// The height of one floor above the next, as an offset, so that floor i lies at i * STOREY.
    /// </summary>
    public static readonly Vector3 STOREY = new(0, 4, 0);

    /// <param name="lowest">The number of the lowest floor, where the cabin starts.</param>
    public Shaft(int floors, int lowest = 1)
    {
        // The floors come first because the elevator needs the lowest one's data as its start.
        // Shaft(4, lowest: 2) gives floors named 2 to 5 at heights 0, 4, 8 and 12.
        Floors = [.. Enumerable.Range(0, floors).Select(i => PlaceFloor(lowest + i, i * STOREY))];
        var cabin = Playroom.Box("Cabin", Vector3.Zero, new Vector3(3, 0.02f, 3));
        cabin.Add(new Body { IsKinematic = true });
        // Offset from the origin, where the test's bare hands would overlap the teleport point.
        Part("Place").LocalPosition = new Vector3(-1, 0, -1);
        // The middle of the doorway, at the front edge of the floor plate: the plate is 3 deep, so
        // its edge is at z = 1.5.
        Part("Middle").LocalPosition = new Vector3(0, 1, 1.5f);
        // The initializer runs before the outer Add, so the teleport point, doors and readout are
        // in place when the elevator joins the cabin. Place and Middle must exist by then, because
        // Find looks them up by name.
        Cabin = cabin.Add(
            new Elevator
            {
                _Data = new() { Name = "Cabin" },
                _StartingFloor = Floors[0].Data,
                _InteriorBounds = Bounds.FromCentre(Vector3.UnitY, new Vector3(3, 2, 3)),
                _TeleportPoint = cabin
                    .Find("Place")!
                    .Add(
                        new VXTeleportPoint
                        {
                            _Data = new() { Name = "Cabin" },
                            _setAsPlayerParent = true,
                        }
                    ),
                _Doors = cabin.Add(
                    new ElevatorDoors
                    {
                        _LeftDoor = Part("Left"),
                        _RightDoor = Part("Right"),
                        _Center = cabin.Find("Middle")!.Transform,
                        _DoorwaySize = new Vector3(1.6f, 2, 0.3f),
                    }
                ),
                _FloorReadout = cabin.Add(new DigitalFloorReadout { _TextMesh = Part("Number").Object.Add(new Text()) }),
            }
        );

        Transform Part(string name) => new SceneObject(name, cabin.Transform).Transform;

        Floor PlaceFloor(int number, Vector3 position)
        {
            // One data object serves both the teleport point below and the floor's elevator
            // location, which is how the elevator finds the entry.
            var entry = new VXTeleportPointData { Name = $"Entry {number}" };
            var place = new SceneObject($"Floor {number}") { Transform = { Position = position } };
            // Named after the floor's number, so a test can tell the player's floor from the
            // current region.
            var region = place.Add(new VXTeleportRegion { _Data = new() { Name = $"{number}" } });
            // Three units out from the middle of the floor, clear of the cabin that ends at 1.5.
            new SceneObject("Entry", place.Transform) { Transform = { LocalPosition = new Vector3(0, 0, 3) } }.Add(
                new VXTeleportPoint { _Data = entry }
            );
            return place.Add(
                new Floor
                {
                    _Data = new() { Name = $"{number}", _floorNumber = number },
                    _Region = region,
                    _ElevatorLocations = [new(place.Transform, entry)],
                }
            );
        }
    }

    /// <summary>
    /// Ordered from the lowest up, so an index is also the number of storeys above the start.
    /// </summary>
    public Floor[] Floors { get; }
    public Elevator Cabin { get; }
}
