/*
 * Builds one region per window through the local AddRegion, which hangs the entrance and the glass
 * on the region's mark, so that their offsets turn with its yaw. The controller joins the shared
 * parent object after the regions.
 */
using static AstronautFloatRegion;

/// <summary>
/// Where the astronaut floats, outside the window of the room that the player is in. The near faces are a quarter of a metre from the
/// glass: farther away, his mitten would miss the plasma balls.
/// </summary>
internal sealed class FloatRegions(SpaceStation station) : RoomPart(station)
{
    public override void Build()
    {
        var regions = Place("Float regions");
        // A yaw of 180 turns forward towards smaller z: the near face lies at 6.5 - 0.25 = 6.25
        // and the glass at 6.5 - 0.47 = 6.03, so 0.22 m apart.
        AddRegion(
            RegionTag.EntryRoom,
            StationPlaces.Entry,
            new Vector3(0, 1.5f, 6.5f),
            new Vector3(3, 0.4f, 0.5f),
            yaw: 180,
            entrance: 1.5f
        );
        AddRegion(
            RegionTag.BotanyLab,
            StationPlaces.Lab,
            new Vector3(-6.8f, 1.3f, 6.5f),
            new Vector3(2.9f, 0.3f, 0.5f),
            yaw: 180,
            entrance: 1.6f,
            StationPlaces.Keypad,
            StationPlaces.Reactor
        );
        AddRegion(
            RegionTag.ControlRoom,
            StationPlaces.Control,
            new Vector3(2, 1.55f, 8.9f),
            new Vector3(3.4f, 0.4f, 0.5f),
            yaw: 90,
            entrance: -1.6f,
            StationPlaces.Tractor
        );
        regions.Add(new AstronautFloatRegionController());

        // The entrance is in metres sideways from the centre, and its sign picks the side. Without
        // far points the array is empty, not null.
        void AddRegion(
            RegionTag tag,
            VXTeleportPointData point,
            Vector3 centre,
            Vector3 size,
            float yaw,
            float entrance,
            params VXTeleportPointData[] farPoints
        )
        {
            // The glass below is turned by 180 against this mark, so its forward points outwards,
            // as GlassPrint needs.
            var place = Mark($"{tag} region", centre, yaw, regions.Transform);
            place.Object.Add(
                new AstronautFloatRegion
                {
                    _regionTag = tag,
                    _ActiveTeleportPointData = point,
                    _farPoints = farPoints,
                    _size = size,
                    _startingRegion = tag == RegionTag.EntryRoom,
                    _EntrancePoint = Mark("entrance", new Vector3(entrance, -1.1f, -0.2f), 0, place),
                    _GlassSurfaceLocation = Mark("glass", new Vector3(0, 0, 0.47f), 180, place),
                }
            );
        }
    }
}
