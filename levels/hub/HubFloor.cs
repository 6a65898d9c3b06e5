using Vorlix;
using Vorlix.Locomotion;
using static NamedAssets;

/// <summary>One floor of the hub, written down like a scene of its own. It has its place in the building, its light, and a landing for the elevator.</summary>
internal abstract class HubFloor : SceneBuilder
{
    // Metres. Enough that nobody sees from one floor through the ceiling to the next.
    const float FLOOR_SPACING = 15;

    /// <summary>Where the player stands in the elevator, whatever floor that is at.</summary>
    public static VXTeleportPointData CabinPoint => Asset<VXTeleportPointData>("Elevator");

    /// <summary>Its number counts: it stands that high, and is called that way.</summary>
    public abstract FloorData Data { get; }

    /// <summary>The board over the elevator doors.</summary>
    public FloorDisplay Display { get; private set; } = null!;

    /// <summary>Where the cabin stands when it is here.</summary>
    public Transform ElevatorAnchor => Locator("elevator_place");

    protected abstract string RoomModel { get; }

    protected abstract LightingConfig Lighting { get; }

    /// <summary>The floor as a whole.</summary>
    protected Transform Root { get; private set; } = null!;

    /// <summary>What was modelled, with all its places.</summary>
    protected SceneObject Room { get; private set; } = null!;

    protected Landing Landing { get; private set; } = null!;

    /// <summary>Where the player can stand on this floor, the cabin aside.</summary>
    protected List<VXTeleportPointData> TeleportPoints { get; } = [];

    public sealed override void Build()
    {
        var floor = Place(Data.Name);
        Root = floor.Transform;
        Root.Position = new Vector3(0, Data.FloorNumber * FLOOR_SPACING, 0);
        Room = Model.Load(RoomModel).Place(Root);
        Landing = floor.Add(new Landing { LeftDoor = Locator("door_left"), RightDoor = Locator("door_right"), Shaft = Locator("shaft").Object });
        Display = Locator("floor_display_text").Object.Add(new FloorDisplay { Size = new Vector2(0.95f, 0.34f) });
        floor.Add(new Floor
        {
            _Data = Data,
            _Region = floor.Add(new VXTeleportRegion { _Data = Asset<VXTeleportRegionData>(Data.Name) }),
            _LightingApplicator = floor.Add(new LightingApplicator { _LightingConfig = Lighting }),
            _ElevatorLocations = [new(ElevatorAnchor, PointData("Elevator"))],
            _LocalBounds = Bounds.FromCentre(Vector3.Zero, new Vector3(30, FLOOR_SPACING, 30)),
        });
        floor.Add(new FloorAudio());
        // What was left lying here is saved by the name of the floor.
        floor.Add(new VXInstanceID { _Data = Asset<VXInstanceIDData>($"Floor_{Data.Name}") });
        Populate();
    }

    protected abstract void Populate();

    /// <summary>A place of this floor where the player can stand. The one called Elevator lies before the doors.</summary>
    /// <param name="outlook">If there is one thing that he comes here for.</param>
    protected VXTeleportPoint PlaceTeleportPoint(string name, Vector3 position, Outlook? outlook = null)
    {
        var point = Place(PointData(name).Name, Root, new VXTeleportPoint { _Data = PointData(name) });
        if (outlook is not null)
            point.Add(outlook);

        point.Transform.LocalPosition = position;
        TeleportPoints.Add(PointData(name));
        return point.Get<VXTeleportPoint>()!;
    }

    /// <summary>They tremble when the elevator comes and goes.</summary>
    protected void PlaceLamps(params ReadOnlySpan<string> pendants)
    {
        foreach (var name in pendants)
        {
            var (lamp, _) = SwingingLamp.AddTo(Locator(name), intensity: 0.3f);
            Landing.Shaken += () => lamp.Push(new Vector3(0.02f, 0, 0.035f));
        }
    }

    protected VXTeleportPointData PointData(string name) => Asset<VXTeleportPointData>($"{Data.Name}_{name}");

    protected Transform Locator(string name) => Room.Part(name).Transform;

    protected List<Transform> Locators(string prefix) =>
        [.. Room.Transform.Children.Where(child => child.Object.Name.StartsWith(prefix, StringComparison.Ordinal))];
}
