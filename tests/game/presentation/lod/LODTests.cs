/*
 * Checks how an object's level of detail and its culling follow teleports, regions, distance and
 * quality. The room starts with two regions and the managers; PlaceLOD adds an object with the
 * children high, mid and low, and GoTo or Walk moves the player between points and ticks the room
 * so that the controllers can answer. Shown then names the renderers that are on, and is empty
 * when the object is culled or hidden. Each test ends with a check that the room collected no
 * errors.
 */
using static Vorlix.VXSettings;
using static VXLODObject;

/// <summary>Levels of detail and culling. Region A has the points P1 to P3, at x = 0, 10 and 20; region B has Q, at x = 40.</summary>
public sealed class LODTests : IDisposable
{
    readonly Playroom _room = new(() =>
    {
        new SceneObject("Teleports").Add(new VXTeleportManager());
        new SceneObject("LOD").Add(new VXLODManager());
        PlaceRegion("A", ("P1", 0), ("P2", 10), ("P3", 20));
        PlaceRegion("B", ("Q", 40));
    });

    public void Dispose()
    {
        _room.Dispose();
        Assert.Empty(_room.Errors);
    }

    /// <summary>
    /// A level chosen while the object is culled shows once it is visible again, and a Hidden level
    /// outlives a round of culling.
    /// </summary>
    [Fact]
    public void Level_and_culling_are_independent()
    {
        var lod = PlaceLOD();
        lod.ToggleCullingStatus(LODCullingStatus.Culled);
        lod.ToggleLODLevel(LODLevel.Medium);
        Assert.Equal("", Shown(lod));
        lod.ToggleCullingStatus(LODCullingStatus.Visible);
        Assert.Equal("mid", Shown(lod));

        lod.ToggleLODLevel(LODLevel.Hidden);
        lod.ToggleCullingStatus(LODCullingStatus.Culled);
        lod.ToggleCullingStatus(LODCullingStatus.Visible);
        Assert.Equal("", Shown(lod));
    }

    /// <summary>
    /// From P2 at x = 10 the distances are 4.9, 5 and 15. A limit itself belongs to the coarser
    /// level: 5 is no longer high and 15 is no longer mid.
    /// </summary>
    [Theory]
    [InlineData(14.9f, "high")]
    [InlineData(15, "mid")]
    [InlineData(25, "low")]
    public void A_teleport_picks_the_level_by_distance_from_the_point(float x, string shown)
    {
        var lod = PlaceLOD(x, ByDistance());
        GoTo("P2");
        Assert.Equal(shown, Shown(lod));
    }

    [Fact]
    public void A_distance_controller_keeps_its_level_outside_its_region()
    {
        var controller = ByDistance();
        controller._activeRegion = Region("B");
        var lod = PlaceLOD(40, controller);
        Assert.Equal(["low", "low", "high", "low", "low"], Walk(() => Shown(lod), "P1", "P3", "Q", "P1", "P3"));
        // P1 now has distance 0, which would give high if region A counted. The walk above can't
        // show this, as P1 and P3 are at least 20 away there and low by distance as well.
        lod.Transform.Position = Vector3.Zero;
        GoTo("P1");
        Assert.Equal("low", Shown(lod));
    }

    [Fact]
    public void Continuous_controllers_are_measured_in_turn()
    {
        var lods = Enumerable.Range(0, 3).Select(_ => PlaceLOD(0, ByDistance(isContinuous: true))).ToList();
        _room.Tick(3);
        var measured = "";
        for (var step = 0; step < 12; step++)
        {
            // Hidden is a level that these controllers don't choose, so an object with another
            // level after the tick has just been measured.
            lods.ForEach(lod => lod.ToggleLODLevel(LODLevel.Hidden));
            _room.Tick();
            // The index of the object that was measured in this tick, or a dash.
            measured += string.Concat(lods.Index().Where(entry => entry.Item.Level != LODLevel.Hidden).Select(entry => entry.Index))
                .PadLeft(1, '-');
        }

        // A round takes four ticks, one for each object and one without. Twelve ticks hold two
        // whole rounds wherever the first begins.
        Assert.Contains("012-012-", measured, StringComparison.Ordinal);
    }

    /// <summary>
    /// Q is listed for High but lies outside the active region A, so it gives low, as does P3,
    /// which is on no list.
    /// </summary>
    [Fact]
    public void A_teleport_controller_follows_the_points_even_while_disabled()
    {
        var controller = new VXLODTeleportController
        {
            _activeRegion = Region("A"),
            _pointOverrides = [new(LODLevel.High, [Point("P1"), Point("Q")]), new(LODLevel.Medium, [Point("P2")])],
        };
        var lod = PlaceLOD(0, controller);
        Assert.Equal("low", Shown(lod));
        controller.Enabled = false;
        Assert.Equal(["high", "mid", "low", "high", "low", "mid"], Walk(() => Shown(lod), "P1", "P2", "P3", "P1", "Q", "P2"));
    }

    /// <summary>
    /// A point must be listed and lie in a listed region: P3 fails the first condition and Q the
    /// second. Before the first teleport both the object and the light show.
    /// </summary>
    [Fact]
    public void Groups_and_lights_show_only_on_their_points_in_their_regions()
    {
        var lod = PlaceLOD();
        var group = lod.Object.Add(
            new VXLODCullingGroup
            {
                _enabledRegions = [Region("A")],
                _enabledPoints = [Point("P1"), Point("P2"), Point("Q")],
                _targetLODControllers = [lod],
            }
        );
        var light = lod.Object.Add(new Light());
        var culling = lod.Object.Add(
            new VXLightTeleportCulling { _visibleRegions = group._enabledRegions, _visiblePoints = group._enabledPoints }
        );
        _room.Tick(2);
        Assert.Equal(("high", true), (Shown(lod), light.Enabled));
        Assert.Equal(
            [("", false), ("high", true), ("high", true), ("", false), ("high", true), ("", false)],
            Walk(() => (Shown(lod), light.Enabled), "P3", "P1", "P2", "Q", "P1", "P3")
        );

        // The player is still at P3: turning the group off frees the object, and turning it on
        // culls it again at once.
        group.Enabled = false;
        Assert.Equal("high", Shown(lod));
        group.Enabled = true;
        Assert.Equal("", Shown(lod));
        // P1 would light the lamp, but SetEnabled(false) keeps it off.
        culling.SetEnabled(false);
        GoTo("P1");
        Assert.Equal(("high", false), (Shown(lod), light.Enabled));

        // Q would cull the object if the manager still allowed it.
        VXLODManager.Instance!._allowCulling = false;
        GoTo("Q");
        Assert.Equal("high", Shown(lod));
    }

    /// <summary>
    /// At Q the first member is 40 away, and its own controller would pick low. Both show mid, the
    /// level of the static controller beside the collection.
    /// </summary>
    [Fact]
    public void A_collection_takes_over_from_its_members_controllers()
    {
        VXLODObject[] members = [PlaceLOD(0, ByDistance()), PlaceLOD()];
        var wing = new SceneObject("Wing");
        wing.Add(new VXLODObjectCollection { _lodObjects = members });
        wing.Add(new VXLODStaticController { _level = LODLevel.Medium });
        _room.Tick(3);
        GoTo("Q");
        Assert.Equal(["mid", "mid"], members.Select(Shown));
    }

    [Fact]
    public void A_skinned_object_swaps_meshes_and_refuses_a_level_it_lacks()
    {
        var (skin, fine, coarse) = (new SceneObject("Mummy").Add(new SkinnedRenderer()), Mesh.Quad(), Mesh.Quad());
        var lod = skin.Object.Add(
            new VXLODSkinnedMeshObject
            {
                _highDetail = { _renderers = [new(skin, fine)] },
                _lowDetail = { _renderers = [new(skin, coarse)] },
            }
        );
        lod.ToggleLODLevel(LODLevel.Low);
        // No medium detail is given, so this call leaves both the level and the mesh at Low.
        lod.ToggleLODLevel(LODLevel.Medium);
        Assert.Equal((LODLevel.Low, coarse, true), (lod.Level, skin.Mesh, skin.Enabled));

        lod.ToggleCullingStatus(LODCullingStatus.Culled);
        // Changing the level must not switch the renderer on while the object is culled.
        lod.ToggleLODLevel(LODLevel.High);
        Assert.False(skin.Enabled);
        lod.ToggleCullingStatus(LODCullingStatus.Visible);
        Assert.Equal((fine, true), (skin.Mesh, skin.Enabled));
    }

    [Fact]
    public void A_combine_group_leaves_one_renderer_per_material_and_the_tagged_ones()
    {
        var wing = new SceneObject("Wing");
        var parts = new[] { Material.Opaque, Material.Opaque, Material.Opaque, Material.Transparent, Material.Transparent }
            .Select(material => new SceneObject("part", wing.Transform).Add(new MeshRenderer { Mesh = Mesh.Quad(), Material = material }))
            .ToArray();
        parts[1].Object.Tag = LODMeshCombineGroup.NO_COMBINE;
        var lod = wing.Add(Of(wing));
        wing.Add(new LODMeshCombineGroup { _combineHigh = true });
        _room.Tick();

        // Two of the opaque quads merge into one, the tagged one keeps its own renderer, and the
        // two transparent ones merge into another.
        Assert.Equal(
            [("Combined_Wing", "Solid"), ("part", "Solid"), ("Combined_Wing", "Clear")],
            lod.HighDetail.Renderers.Select(renderer => (renderer.Object.Name, renderer.Material.Name))
        );
        Assert.Equal("part Combined_Wing Combined_Wing", Shown(lod));
        lod.ToggleCullingStatus(LODCullingStatus.Culled);
        Assert.Equal("", Shown(lod));
    }

    [Fact]
    public void Decoration_outside_the_quality_level_is_removed()
    {
        // Both ends of a range count, so (1, 3) and (2, 2) keep their objects at Medium, while (0,
        // 1) ends below it and (3, 5) starts above.
        SetQualityLevel(VXQualityLevel.Medium);
        var marked = new[] { (0, 1), (1, 3), (2, 2), (3, 5) }
            .Select(range =>
                new SceneObject("Motes").Add(
                    new VXCullObject { lowestAllowed = (VXQualityLevel)range.Item1, highestAllowed = (VXQualityLevel)range.Item2 }
                )
            )
            .ToList();
        new SceneObject("Culling").Add(new VXCullingManager());
        _room.Tick();
        Assert.Equal([true, false, false, true], marked.Select(motes => motes.IsDestroyed));
    }

    static void PlaceRegion(string name, params (string Name, float X)[] points)
    {
        var region = new SceneObject(name).Add(new VXTeleportRegion { _Data = Region(name) });
        foreach (var (point, x) in points)
            new SceneObject(point, region.Transform) { Transform = { Position = new Vector3(x, 0, 0) } }.Add(
                new VXTeleportPoint { _Data = Point(point) }
            );
    }

    static VXTeleportRegionData Region(string name) => Asset<VXTeleportRegionData>(name);

    static VXTeleportPointData Point(string name) => Asset<VXTeleportPointData>(name);

    static VXLODDistanceController ByDistance(bool isContinuous = false) =>
        new()
        {
            _distanceOverrides = [new(LODLevel.Medium, 15), new(LODLevel.High, 5)],
            _lowestLevel = LODLevel.Low,
            _updateContinously = isContinuous,
        };

    static string Shown(VXLODObject lod) =>
        string.Join(
            ' ',
            lod.Object.GetAllInChildren<Renderer>().Where(renderer => renderer.Enabled).Select(renderer => renderer.Object.Name)
        );

    /// <summary>
    /// Give the controller its settings before the call: it is added here and three ticks pass
    /// before the object is returned. Without a controller the object shows high.
    /// </summary>
    VXLODObject PlaceLOD(float x = 0, VXLODControllerBase? controller = null)
    {
        var thing = new SceneObject("Thing") { Transform = { Position = new Vector3(x, 0, 0) } };
        var lod = thing.Add(Of(Level("high"), Level("mid"), Level("low")));
        if (controller is not null)
            thing.Add(controller);

        _room.Tick(3);
        return lod;

        SceneObject Level(string name) => new SceneObject(name, thing.Transform).Add(new MeshRenderer()).Object;
    }

    void GoTo(string point)
    {
        VXTeleportManager.TeleportToPoint(Point(point), instantly: true);
        _room.Tick();
    }

    /// <summary>
    /// The spread runs the lazy Select once and in order, so each observation is made at its own
    /// point before the next teleport.
    /// </summary>
    List<T> Walk<T>(Func<T> observe, params string[] points) =>
        [
            .. points.Select(point =>
            {
                GoTo(point);
                return observe();
            }),
        ];
}
