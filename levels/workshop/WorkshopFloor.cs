using static Vorlix.Audio.VXPhysicsSFXManager;
using static VXLODObject;

/// <summary>A round room with a station in each alcove. Every teleport point is linked to every other.</summary>
/// <param name="stations">At most eleven, clockwise from the elevator.</param>
internal sealed class WorkshopFloor(FloorData data, params WorkshopStation[] stations) : FloorBuilder
{
    public override FloorData Data => data;

    protected override VXTeleportPointData EntryPoint => Places.Elevator;

    protected override string RoomModel => "workshop/room";

    protected override LightingConfig Lighting =>
        new LightingConfig()
            .WithAmbient("#FFF4E0", "#EEDFD2", "#B08C86", 0.82f)
            .WithKey("#FFE6C0", 0.42f)
            .WithFog("#F3DEC6", 0.03f, FogKind.ExponentialSquared);

    WorkshopPlaces Places => new(Data.Name);

    protected override FootstepSubstance GroundAt(VXTeleportPointData place) => FootstepSubstance.Wood;

    protected override void Populate()
    {
        PlaceTeleportPoint(Places.Elevator, Locator("player_start").LocalPosition);
        PlaceTeleportPoint(Places.Centre, Vector3.Zero);

        for (var i = 0; i < stations.Length; i++)
        {
            PlaceStation(stations[i], alcove: i + 1);
            AddLevelsOfDetail(i);
        }

        LinkWithCabin([.. TeleportPoints]);
    }

    /// <summary>
    /// A station is whole from its own point, a little coarser from nearby, and coarse from across the room. If the room outgrows its
    /// <see cref="RenderBudget"/>, raise the sizes of <see cref="ApparentSizeLOD"/>.
    /// </summary>
    void AddLevelsOfDetail(int index)
    {
        var neighbours = stations.Where((_, other) => Math.Abs(other - index) == 1).Select(Places.Before);
        var bench = Locator($"station_{index + 1}").Object;
        bench.Add(new ApparentSizeLOD());
        bench.Add(
            new VXLODTeleportController
            {
                _pointOverrides =
                [
                    new(LODLevel.High, [Places.Before(stations[index])]),
                    new(LODLevel.Medium, [.. neighbours, Places.Centre]),
                ],
                _defaultLevel = LODLevel.Low,
            }
        );
    }

    void PlaceStation(WorkshopStation station, int alcove)
    {
        var bench = Locator($"station_{alcove}");
        if (station.HasBench)
            Model.Load("workshop/bench").Place(bench);

        var title = Locator($"title_{alcove}").Object;
        title.Add(
            new Text
            {
                Content = station.Title.ToUpperInvariant(),
                Size = 0.2f,
                TextColor = Palette.Amber,
                Shading = Shading.FLAT,
            }
        );

        var position = (bench.LocalPosition - station.StandingDistance * bench.Forward) with { Y = 0 };
        var point = PlaceTeleportPoint(
            Places.Before(station),
            position,
            new Outlook { Yaw = bench.LocalEuler.Y, Pitch = station.ViewPitch }
        );
        if (station.HasBench)
            point._retrievalPoints = [RetrievalPoint(-0.25f), RetrievalPoint(0.25f), RetrievalPoint(0)];

        BuildEach(() => station.BuildAt(bench, point));

        // Lost items come back to the front edge of the bench.
        VXTeleportPoint.ItemRetrievalPoint RetrievalPoint(float x)
        {
            var locator = Place("Retrieval point", bench).Transform;
            locator.LocalPosition = new Vector3(x, 0, -0.27f);
            return new(locator);
        }
    }
}
