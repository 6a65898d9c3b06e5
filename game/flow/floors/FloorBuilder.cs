using Vorlix;
using Vorlix.Locomotion;
using static NamedAssets;
using static Vorlix.Audio.VXPhysicsSFXManager;

/// <summary>Builds one floor of a level: its room, its lighting, its teleport region and its elevator landing.</summary>
internal abstract class FloorBuilder : SceneBuilder
{
    // Metres. Beyond the far clip plane, so that no floor is drawn from another.
    const float FLOOR_SPACING = 130;

    /// <summary>The teleport point inside the cabin, shared by all floors.</summary>
    public static VXTeleportPointData CabinPoint => Asset<VXTeleportPointData>("Elevator");

    /// <summary>The floor's settings. The floor number sets both position and label.</summary>
    public abstract FloorData Data { get; }

    /// <summary>The display above the landing doors.</summary>
    public FloorDisplay Display { get; private set; } = null!;

    /// <summary>The cabin's pose when it stops at this floor.</summary>
    public Transform ElevatorAnchor => Locator("elevator_place");

    protected abstract string RoomModel { get; }

    /// <summary>Read after <see cref="Populate"/>, so it can list the lamps placed there. It is registered under <see cref="LightingKey"/>.</summary>
    protected abstract LightingConfig Lighting { get; }

    protected LightingConfigData LightingKey => Asset<LightingConfigData>(Data.Name);

    /// <summary>Lights the floor when the elevator arrives. A floor whose light changes sets its own in <see cref="Populate"/>.</summary>
    protected LightingApplicator? LightingApplicator { get; set; }

    /// <summary>Holds everything of this floor, with its elevator stop. Items inside are saved with the floor.</summary>
    protected virtual Bounds LocalBounds => Bounds.FromCentre(Vector3.Zero, new Vector3(30, 15, 30));

    /// <summary>The parent of everything on this floor.</summary>
    protected Transform Root { get; private set; } = null!;

    /// <summary>The instance of the room model, including its locators.</summary>
    protected SceneObject Room { get; private set; } = null!;

    protected Landing Landing { get; private set; } = null!;

    /// <summary>This floor's teleport points, without the cabin's.</summary>
    protected List<VXTeleportPointData> TeleportPoints { get; } = [];

    public sealed override void Build()
    {
        var floor = Place(Data.Name);
        Root = floor.Transform;
        // Side by side, with the ground at height 0: characters measure a hit by its height in the world.
        Root.Position = new Vector3(Data.FloorNumber * FLOOR_SPACING, 0, 0);
        Room = Model.Load(RoomModel).Place(Root);
        Landing = floor.Add(new Landing { LeftDoor = Locator("door_left"), RightDoor = Locator("door_right"), Shaft = Locator("shaft").Object });
        Display = Locator("floor_display_text").Object.Add(new FloorDisplay { Size = new Vector2(0.95f, 0.34f) });
        floor.Add(new Floor
        {
            _Data = Data,
            _Region = floor.Add(new VXTeleportRegion { _Data = Asset<VXTeleportRegionData>(Data.Name) }),
            _ElevatorLocations = [new(ElevatorAnchor, PointData("Elevator"))],
            _LocalBounds = LocalBounds,
        });
        floor.Add(new FloorAudio());
        // Items left on this floor are saved under this id.
        floor.Add(new VXInstanceID { _Data = Asset<VXInstanceIDData>($"Floor_{Data.Name}") });
        Populate();
        PlaceLighting(floor);
    }

    public bool HasTeleportPoint(string? name) => TeleportPoints.Exists(point => point.Name == name);

    protected abstract void Populate();

    /// <summary>
    /// Places a teleport point on this floor. The one named "Elevator" is the entry point in front of the landing doors. Lost items
    /// return to the tables or the floor around it, after any <c>_retrievalPoints</c> that the builder sets.
    /// </summary>
    /// <param name="outlook">The view on arrival, if the point has one obvious focus.</param>
    protected VXTeleportPoint PlaceTeleportPoint(string name, Vector3 position, Outlook? outlook = null)
    {
        var point = Place(PointData(name).Name, Root, new VXTeleportPoint { _Data = PointData(name) }, new RetrievalPointFinder());
        if (outlook is not null)
            point.Add(outlook);

        point.Transform.LocalPosition = position;
        PointData(name)._footstepSubstance = GroundAt(name);
        TeleportPoints.Add(PointData(name));
        return point.Get<VXTeleportPoint>()!;
    }

    /// <summary>Links the points of the room in front of the elevator to each other, and to the cabin while it is here.</summary>
    protected void LinkWithCabin(params VXTeleportPointData[] points)
    {
        VXTeleportPointData.LinkAll(points);
        Root.Object.Add(new CabinLinks { Points = points });
    }

    /// <summary>Turns the named pendants into swinging lamps that sway when the cabin arrives or departs.</summary>
    protected void PlaceLamps(params ReadOnlySpan<string> pendants)
    {
        foreach (var name in pendants)
        {
            var (lamp, _) = SwingingLamp.AddTo(Locator(name), intensity: 0.3f);
            Landing.Shaken += () => lamp.Push(new Vector3(0.02f, 0, 0.035f));
        }
    }

    protected VXTeleportPointData PointData(string name) => Asset<VXTeleportPointData>($"{Data.Name}_{name}");

    /// <summary>What the player's steps sound like at one of this floor's teleport points.</summary>
    protected virtual FootstepSubstance GroundAt(string pointName) => FootstepSubstance.Tile;

    protected Transform Locator(string name) => Room.Part(name).Transform;

    protected List<Transform> Locators(string prefix) =>
        [.. Room.Transform.Children.Where(child => child.Object.Name.StartsWith(prefix, StringComparison.Ordinal))];

    void PlaceLighting(SceneObject floor)
    {
        var config = Lighting;
        config._Data = LightingKey;
        var profile = floor.Add(new LightingProfile { _LightingConfig = config });
        floor.Get<Floor>()!._LightingApplicator = LightingApplicator ?? floor.Add(new LightingApplicator { _OptionalStartingProfile = profile });
    }
}
