using static Vorlix.Audio.VXPhysicsSFXManager;

/// <summary>
/// Builds a room: its model, its lighting, its teleport region and its <see cref="Floor"/>. One at which the elevator stops is a
/// <see cref="FloorBuilder"/>.
/// </summary>
internal abstract class RoomBuilder : SceneBuilder
{
    /// <summary>The floor's settings. Its name begins the names of its teleport points.</summary>
    public abstract FloorData Data { get; }

    /// <summary>The parent of everything in this room.</summary>
    public Transform Root { get; private set; } = null!;

    /// <summary>This room's teleport points, without the cabin's.</summary>
    public List<VXTeleportPointData> TeleportPoints { get; } = [];

    protected abstract string RoomModel { get; }

    /// <summary>
    /// Read after <see cref="Populate"/>, so it can list the lamps placed there. It is registered under <see cref="LightingKey"/>.
    /// </summary>
    protected abstract LightingConfig Lighting { get; }

    protected LightingConfigData LightingKey => Asset<LightingConfigData>(Data.Name);

    /// <summary>Lights the room when the player comes. A room whose light changes sets its own in <see cref="Populate"/>.</summary>
    protected LightingApplicator? LightingApplicator { get; set; }

    /// <summary>Where the room stands in the world.</summary>
    protected virtual Vector3 Origin => Vector3.Zero;

    /// <summary>Holds everything of this room. Items inside are saved with its floor.</summary>
    protected virtual Bounds LocalBounds => Bounds.FromCentre(Vector3.Zero, new Vector3(30, 15, 30));

    /// <summary>The instance of the room model, including its locators.</summary>
    protected SceneObject Room { get; private set; } = null!;

    public sealed override void Build()
    {
        var floor = SceneBuilder.Place(Data.Name);
        Root = floor.Transform;
        Root.Position = Origin;
        Room = Model.Load(RoomModel).Place(Root);
        BuildEach(() => SignLettering.Write(Room, RoomModel, Data.Name));
        floor.Add(
            new Floor
            {
                _Data = Data,
                _ElevatorLocations = PlaceElevatorStops(),
                _Region = floor.Add(new VXTeleportRegion { _Data = Asset<VXTeleportRegionData>(Data.Name) }),
                _LocalBounds = LocalBounds,
            }
        );
        floor.Add(new FloorAudio());
        floor.Add(new StandingShadows());
        // Items left on this floor are saved under this id.
        floor.Add(new VXInstanceID { _Data = Asset<VXInstanceIDData>($"Floor_{Data.Name}") });
        BuildEach(Populate, () => PlaceLighting(floor));
    }

    public bool HasTeleportPoint(string? name) => TeleportPoints.Exists(point => point.Name == name);

    /// <summary>
    /// Places a teleport point in this room. Lost items return to the tables or the floor around it, after any <c>_retrievalPoints</c> that
    /// the builder sets.
    /// </summary>
    /// <param name="place">From the table of the room's places, such as <c>MuseumPlaces</c>.</param>
    /// <param name="outlook">The view on arrival, if the point has one obvious focus.</param>
    public VXTeleportPoint PlaceTeleportPoint(VXTeleportPointData place, Vector3 position, Outlook? outlook = null) =>
        PlaceTeleportPoint(new VXTeleportPoint { _Data = place }, position, outlook);

    /// <summary>Places a teleport point that changes the music: to the floor's own, unless its behaviour says otherwise.</summary>
    public FloorTeleportPoint PlaceMusicPoint(
        VXTeleportPointData place,
        FloorTeleportPoint.MusicBehavior music,
        Vector3 position,
        Outlook? outlook = null
    ) =>
        PlaceTeleportPoint(
            new FloorTeleportPoint
            {
                _Data = place,
                _FloorData = Data,
                _musicBehavior = music,
            },
            position,
            outlook
        );

    /// <summary>The teleport point that was placed for this one of the room's places.</summary>
    public VXTeleportPoint Point(VXTeleportPointData place) =>
        Root.Object.GetAllInChildren<VXTeleportPoint>().First(point => point.Data == place);

    /// <summary>Doesn't draw a thing, as it now is, while the player is at a point from where it is a few pixels at most.</summary>
    public void HideFrom(VXTeleportPointData place, SceneObject thing)
    {
        var lod = thing.Add(new VXLODObject { _highDetail = VXLODObject.VXLODLevelDef.Of(thing) });
        thing.Add(
            new VXLODCullingGroup
            {
                _enabledPoints = [FloorBuilder.CabinPoint, .. TeleportPoints.Where(other => other != place)],
                _targetLODControllers = [lod],
            }
        );
    }

    protected abstract void Populate();

    /// <summary>Called once the room model stands, before <see cref="Populate"/>.</summary>
    protected virtual IReadOnlyList<Floor.ElevatorLocationData> PlaceElevatorStops() => [];

    /// <summary>What the player's steps sound like at one of this room's teleport points.</summary>
    protected virtual FootstepSubstance GroundAt(VXTeleportPointData place) => FootstepSubstance.Tile;

    /// <summary>Creates an object in the room with these components.</summary>
    protected new SceneObject Place(string name, params ReadOnlySpan<Component> components) => Place(name, Root, components);

    /// <summary>Places an empty object, as a place for something.</summary>
    /// <param name="parent">Defaults to the room.</param>
    public Transform Mark(string name, Vector3 position, float yaw = 0, Transform? parent = null)
    {
        var mark = Place(name, parent ?? Root).Transform;
        mark.SetLocalPose(position, Rotations.Euler(0, yaw, 0));
        return mark;
    }

    /// <summary>
    /// Places an occluder where the model has an opaque wall: what is behind it isn't drawn. The wall is upright, and lies along an axis.
    /// </summary>
    /// <param name="hole">Its door or window; one that takes in both if it has two.</param>
    protected void PlaceOccluder(Vector3 from, Vector3 to, (Vector3 From, Vector3 To)? hole = null)
    {
        var turn = Rotations.Euler(0, to.X > from.X ? 0 : 90, 0);
        var occluder = new Occluder { Size = SizeOf(from, to) };
        if (hole is { } gap)
        {
            var offset = Vector3.Transform((gap.From + gap.To - from - to) / 2, Quaternion.Conjugate(turn));
            occluder.Hole = new Occluder.Rectangle(offset.AsVector2(), SizeOf(gap.From, gap.To));
        }

        Place("Opaque wall", occluder).Transform.SetLocalPose((from + to) / 2, turn);

        static Vector2 SizeOf(Vector3 from, Vector3 to) => new(Math.Max(to.X - from.X, to.Z - from.Z), to.Y - from.Y);
    }

    /// <summary>A named part of the room's model.</summary>
    public Transform Locator(string name) => Room.Part(name).Transform;

    protected List<Transform> Locators(string prefix) =>
        [.. Room.Transform.Children.Where(child => child.Object.Name.StartsWith(prefix, StringComparison.Ordinal))];

    /// <summary>
    /// Builds a part of the room, and returns it for those that need it. If it fails, that is logged, and the others are still built.
    /// </summary>
    protected static T Build<T>(T part)
        where T : RoomPart
    {
        BuildEach(part.Build);
        return part;
    }

    T PlaceTeleportPoint<T>(T teleportPoint, Vector3 position, Outlook? outlook)
        where T : VXTeleportPoint
    {
        var place = teleportPoint.Data;
        var point = Place(place.Name, Root, teleportPoint, new RetrievalPointFinder());
        if (outlook is not null)
            point.Add(outlook);

        point.Transform.LocalPosition = position;
        place._footstepSubstance = GroundAt(place);
        TeleportPoints.Add(place);
        return teleportPoint;
    }

    void PlaceLighting(SceneObject floor)
    {
        var config = Lighting;
        config._Data = LightingKey;
        var profile = floor.Add(new LightingProfile { _LightingConfig = config });
        floor.Get<Floor>()!._LightingApplicator = LightingApplicator
            ?? floor.Add(new LightingApplicator { _OptionalStartingProfile = profile });
    }
}
