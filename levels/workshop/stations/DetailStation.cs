/*
 * Builds a bench of rendering exhibits and a board that reports on them. Build places the
 * lighthouses, motes, houses and cells through helpers that return the component or renderers to
 * watch, and hands these to a DetailReadout. On each tick the readout compares a few states with
 * those it last wrote, and composes the text again only when they differ. The exhibits change by
 * themselves, through their controllers and the player's place; the readout only reads them.
 */
using static Vorlix.VXSettings;
using static VXLODObject;

/// <summary>
/// Things that save draws and triangles. Two lighthouses change their level of detail, a street of kit pieces is batched, a comb is
/// combined from one cell, and the motes in two jars are culled. The readout tells what is shown; look back at it from other points.
/// </summary>
internal sealed class DetailStation : WorkshopStation
{
    const int HOUSE_KINDS = 6;
    const float CELL_WIDTH = 0.078f; // metres

    static Model Exhibits => Model.Load("workshop/detail");

    public override void Build()
    {
        // These two points steer both exhibits that go by point: the lighthouse is High from here,
        // Medium from the centre and Low elsewhere, and the motes are enabled at just these two.
        var (here, centre) = (TeleportPoint.Data, WorkshopPlaces.FirstFloor.Centre);

        var byDistance = PlaceLighthouse(
            "Lighthouse by distance",
            -0.88f,
            0.08f,
            new VXLODDistanceController
            {
                _distanceOverrides = [new(LODLevel.High, 3), new(LODLevel.Medium, 8)],
                _lowestLevel = LODLevel.Low,
                _updateContinously = true,
            }
        );
        var byPoint = PlaceLighthouse(
            "Lighthouse by point",
            -0.57f,
            0.16f,
            new VXLODTeleportController
            {
                _pointOverrides = [new(LODLevel.High, [here]), new(LODLevel.Medium, [centre])],
                _defaultLevel = LODLevel.Low,
            }
        );

        var motesByPoint = PlaceMotes("Motes by point", 0.56f);
        // There is only a high level, so this object is either shown or culled. That is why the
        // readout prints its culling status and not its level.
        var culled = motesByPoint.Add(new VXLODObject { _highDetail = VXLODLevelDef.Of(motesByPoint) });
        motesByPoint.Add(new VXLODCullingGroup { _enabledPoints = [here, centre], _targetLODControllers = [culled] });
        // Meant for High to Ultra quality. The readout takes a destroyed component as the sign
        // that the motes were removed.
        var motesByQuality = PlaceMotes("Motes by quality", 0.77f)
            .Add(new VXCullObject { lowestAllowed = VXQualityLevel.High, highestAllowed = VXQualityLevel.Ultra });

        var readout = Exhibits.Place("board", Locator("Board", 0.04f, 0, 0.34f)).Part("readout");
        readout.Add(
            new DetailReadout
            {
                _text = readout.Add(
                    new Text
                    {
                        Size = 0.04f,
                        TextColor = Palette.Amber,
                        Shading = Shading.FLAT,
                    }
                ),
                _byDistance = byDistance,
                _byPoint = byPoint,
                _houses = PlaceStreet(),
                _cells = PlaceComb(),
                _motesByPoint = culled,
                _motesByQuality = motesByQuality,
            }
        );
    }

    VXLODObject PlaceLighthouse(string name, float x, float z, VXLODControllerBase controller)
    {
        var spot = Locator(name, x, 0, z);
        spot.Object.Add(controller);
        // The box is 0.48 high and centred at 0.24, so its bottom rests on the locator.
        spot.Object.Add(new BoxCollider { Size = new Vector3(0.16f, 0.48f, 0.16f), Centre = new Vector3(0, 0.24f, 0) });
        // The order counts: high, middle, low. All three models stand on the same spot, and the
        // controller added above chooses among them.
        return spot.Object.Add(
            VXLODObject.Of(
                Exhibits.Place("lighthouse_high", spot),
                Exhibits.Place("lighthouse_mid", spot),
                Exhibits.Place("lighthouse_low", spot)
            )
        );
    }

    MeshRenderer[] PlaceStreet()
    {
        var street = Locator("Street", -0.35f, 0, -0.08f);
        street.Object.Add(new RuntimeStaticBatchGroupOverride());
        // Spreading into an array places the houses now and once; a lazy query would place a new
        // street each time it was read.
        return [.. Enumerable.Range(0, 8).Select(PlaceHouse)];

        MeshRenderer PlaceHouse(int index)
        {
            // Eight houses share six models: indexes 0 to 5 give house_1 to house_6, then 6 and 7
            // give house_1 and house_2 again.
            var house = Exhibits.Place($"house_{index % HOUSE_KINDS + 1}", street);
            // Comes before the batch component, since geometry in a static batch can't be moved
            // afterwards.
            house.Transform.LocalPosition = new Vector3(index * 0.105f, 0, 0);
            return house.Add(new RuntimeStaticBatchObject()).Renderer!;
        }
    }

    MeshRenderer[] PlaceComb()
    {
        var comb = Locator("Comb", 0.76f, 0.045f, 0.3f);
        var cells = new List<MeshRenderer>();
        // The row lengths add up to 28 cells, and neighbouring rows differ by one.
        foreach (var (row, count) in ((int[])[3, 4, 5, 4, 5, 4, 3]).Index())
        {
            for (var i = 0; i < count; i++)
            {
                var cell = Exhibits.Place("cell", comb);
                // Centres each row on X = 0. Four cells stand at -1.5 to 1.5 widths and five at -2
                // to 2, so neighbouring rows are offset by half a cell. Rows lie √3/2 of a width
                // apart, about 0.068, which is how hexagons interlock.
                cell.Transform.LocalPosition = CELL_WIDTH * new Vector3(i - (count - 1) / 2f, row * MathF.Sqrt(3) / 2, 0);
                cells.Add(cell.Get<MeshRenderer>()!);
            }
        }

        // Added when the list is complete, so that each cell is part of the combined mesh.
        comb.Object.Add(new SimpleMeshCombineGroup { _objectsToCombine = cells });
        return [.. cells];
    }

    SceneObject PlaceMotes(string name, float x)
    {
        // The jar has its own locator and is no parent of the motes, so it stays in view when they
        // are culled.
        Exhibits.Place("jar", Locator("Jar", x, 0, -0.08f));
        var motes = Locator(name, x, 0.11f, -0.08f).Object;
        motes.Add(
            new ParticleSystem
            {
                Look = ParticleLook.Luminous,
                Emitter = { Shape = EmitterShape.Box, BoxSize = new Vector3(0.08f, 0.13f, 0.08f) },
                IsLooping = true,
                Rate = 12,
                Lifetime = 2,
                Speed = 0.008f,
                Size = 0.01f,
                Palette = [Color.Hex("#FFF07A"), Palette.Amber],
                SortingOrder = 1,
            }
        );
        return motes;
    }
}

/// <summary>Writes the state of the detail station's exhibits, whenever it changes.</summary>
internal sealed class DetailReadout : Component
{
    internal required Text _text;
    internal required VXLODObject _byDistance,
        _byPoint,
        _motesByPoint;
    internal required MeshRenderer[] _houses,
        _cells;
    internal required VXCullObject _motesByQuality;

    (LODLevel, LODLevel, LODCullingStatus, bool) _shown;

    protected override void OnTick()
    {
        // The first house stands for the whole street here; the houses are counted only when the
        // text is written.
        var state = (_byDistance.Level, _byPoint.Level, _motesByPoint.CullingStatus, _houses[0].IsPartOfStaticBatch);
        if (state == _shown)
            return;

        _shown = state;
        // A cell counts as combined when its own renderer is off, because the one mesh is drawn in
        // its place.
        _text.Content = $"""
            Lighthouse by distance: {Describe(_byDistance)}
            Lighthouse by point: {Describe(_byPoint)}
            Street: {_houses.Count(house => house.IsPartOfStaticBatch)} of {_houses.Length} houses batched
            Comb: {_cells.Count(cell => !cell.Enabled)} cells in one mesh
            Motes by point: {_motesByPoint.CullingStatus}
            Motes by quality: {(_motesByQuality.IsDestroyed ? "removed" : "kept")} at {GetCurrentQualityLevel()}
            """;
    }

    /// <summary>
    /// Three indices make a triangle, so 36 indices count as 12. Renderers of other kinds are
    /// skipped, and each mesh renderer must have a mesh.
    /// </summary>
    static string Describe(VXLODObject lod) =>
        $"{lod.Level}, {lod.GetLODGroup(lod.Level).Renderers.OfType<MeshRenderer>().Sum(renderer => renderer.Mesh!.Triangles.Length / 3)} triangles";
}
