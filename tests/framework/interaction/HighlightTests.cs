/// <summary>
/// Checks that items are lit by highlight renderers borrowed from a shared pool, and that ghosts
/// copy an item's look at another pose. The constructor gives each test a room with a highlight
/// manager and two known materials. Tests light an item with a hovering hand or by a direct call,
/// let the room play so that fades can run, and count the renderers in use. The count should return
/// to zero when the highlight ends, as a renderer that is kept would be missing from the pool.
/// </summary>
public sealed class HighlightTests : IDisposable
{
    static readonly Vector3 _position = new(0, 1.2f, 0.4f);

    readonly Playroom _room;
    /// <summary>
    /// Assigned in the callback that fills the room, so neither material can be used before that
    /// has run.
    /// </summary>
    Material _light = null!,
        _glass = null!;

    public HighlightTests() =>
        _room = new Playroom(() =>
        {
            _light = new Material(Shader.UNLIT);
            _light.Properties.Set(ShaderProps.HIGHLIGHT_COLOR, Color.WHITE);
            _glass = new Material(Shader.UNLIT);
            new SceneObject("Highlights").Add(new VXHighlightManager { _HighlightMaterial = _light, _GhostMaterial = _glass });
        });

    public void Dispose() => _room.Dispose();

    [Fact]
    public void A_hovered_item_is_highlighted_with_all_its_parts_until_it_is_grabbed()
    {
        var thing = SpawnItem(parts: 3);
        Assert.Equal(0, RenderersInUse());
        _room.MoveRight(_position);
        // Long enough for the hover to be noticed and for the fade to reach full visibility, which
        // is checked below.
        _room.Play(0.2f);
        Assert.Equal(3, RenderersInUse());
        Assert.All(thing.Highlight!.ActiveHighlightRenderers, skin =>
            Assert.Equal(1, skin!.Filter.Properties.GetFloat(ShaderProps.VISIBILITY))
        );
        // Highlight renderers are in the same order as the item's mesh filters, so index 2 is the
        // same part in both.
        Assert.Same(thing.Highlight.MeshFilters[2].Mesh, thing.Highlight.ActiveHighlightRenderers[2]!.Filter.Mesh);
        _room.SqueezeRight();
        Assert.Equal(0, RenderersInUse());

        // The other hand could take it over.
        _room.MoveLeft(_position);
        _room.Play(0.2f);
        Assert.Equal(3, RenderersInUse());
        // The right hand still holds the item, but the holding hand alone doesn't light it.
        _room.MoveLeft(_position - new Vector3(0.5f, 0, 0));
        _room.Play(0.2f);
        Assert.Equal(0, RenderersInUse());

        _room.SqueezeRight(false);
        _room.MoveRight(_position + new Vector3(0.5f, 0, 0));
        _room.Play(0.3f);
        thing.SetCanBeSelected(false);
        // The item may have moved since its release, so the hand goes to where it is now and not
        // to _position.
        _room.MoveRight(thing.Transform.Position);
        _room.Tick(3);
        // An item that can't be selected stays dark under a hovering hand and even when the
        // highlight is forced.
        thing.Highlight.ForceHighlight(true);
        Assert.Equal(0, RenderersInUse());
    }

    [Fact]
    public void A_pane_stays_clear_in_a_highlighted_frame()
    {
        var thing = SpawnItem(parts: 2);
        // Only the last of the two parts becomes a pane, so the keyword is expected on the second
        // renderer alone.
        thing.Object.GetAllInChildren<MeshRenderer>()[^1].Material = Material.Transparent;
        thing.Highlight!.ForceHighlight(true);
        Assert.Equal(
            [false, true],
            thing.Highlight.ActiveHighlightRenderers.Select(static skin =>
                skin!.Filter.Material.HasKeyword(VXHighlightRenderer.SEE_THROUGH)
            )
        );
        thing.Highlight.ForceHighlight(false);
    }

    [Fact]
    public void What_is_seen_of_an_item_under_both_hands_is_highlighted_until_both_have_gone()
    {
        // A disabled mesh renderer gets no highlight, which is why one renderer is expected for
        // two parts.
        SpawnItem(parts: 2).Object.GetAllInChildren<MeshRenderer>()[^1].Enabled = false;
        _room.MoveRight(_position);
        _room.MoveLeft(_position);
        _room.Play(0.2f);
        // The right hand is still on the item, so the highlight has to outlast the left hand's
        // leaving.
        _room.MoveLeft(_position - new Vector3(0.5f, 0, 0));
        _room.Play(0.2f);
        Assert.Equal(1, RenderersInUse());
        // Switching the hand off has to end its hover as moving it away does, with no further play
        // of the room.
        _room.Right.Enabled = false;
        Assert.Equal(0, RenderersInUse());
    }

    [Fact]
    public void The_highlight_comes_from_the_manager_the_item_or_the_caller()
    {
        var (own, asked) = (new Material(Shader.UNLIT), new Material(Shader.UNLIT));
        Assert.Same(_light, Light(null, null));
        Assert.Same(own, Light(own, null));
        Assert.Same(asked, Light(own, asked));

        // Lights a new lamp and returns the material that won. A material given in the call goes
        // before the item's own, and that before the manager's: (own, asked) gives asked, (own,
        // null) gives own.
        Material Light(Material? override_, Material? call)
        {
            var lamp = Box("Lamp").Add(new VXHighlight { _OptionalOverrideMaterial = override_ });
            lamp.Highlight(true, call);
            var material = lamp.ActiveHighlightRenderers[0]!.Filter.Material;
            // Deactivating the lamp has to give its renderer back, so that each call starts with
            // none in use.
            lamp.Object.ActiveSelf = false;
            Assert.Equal(0, RenderersInUse());
            return material;
        }
    }

    [Fact]
    public void Destroyed_objects_return_their_highlights_to_the_pool_and_over_a_hundred_is_an_error()
    {
        // Three rounds of 60 make 180 highlights, more than the hundred allowed at once, so they
        // succeed only if each round gives its renderers back.
        for (var round = 0; round < 3; round++)
        {
            // ToList makes the lamps once. The bare query would create new ones each time it was
            // read.
            var crowd = Enumerable.Range(0, 60).Select(_ => Box("Lamp").Add(new VXHighlight())).ToList();
            crowd.ForEach(static lamp => lamp.Highlight(true));
            // One highlight renderer is destroyed directly; the others are released normally.
            crowd[0].ActiveHighlightRenderers[0]!.Object.Destroy();
            crowd.ForEach(static lamp => lamp.Object.Destroy());
            _room.Tick();
        }

        Assert.Empty(_room.Errors);
        for (var i = 0; i < 101; i++)
            Box("Lamp").Add(new VXHighlight()).Highlight(true);

        // Comparing the whole list also checks that the error is logged just once for the one lamp
        // too many.
        Assert.Equal(["There were not enough cached highlight objects available."], _room.Errors);
    }

    [Fact]
    public void A_skinned_mesh_glows_by_itself_and_fades_back_from_its_current_value()
    {
        var critter = new SceneObject("Critter");
        var skin = critter.Add(new SkinnedRenderer { Mesh = Mesh.Box(Vector3.One) });
        var light = critter.Add(new VXHighlight());
        // Starts the fade from 0.4, so the next check can tell a fade that goes on from there from
        // one that begins at 0.
        light.SetSkinnedInstancedHighlightColor(0.4f);
        light.Highlight(true);
        // Stops partway: the value must have left 0.4 but not yet have jumped to 1. After 0.075
        // seconds in all it has arrived.
        _room.Play(0.035f);
        Assert.InRange(Glow(), 0.41f, 0.99f);
        _room.Play(0.04f);
        Assert.Equal(1, Glow());
        // Sets the value back from 1, so that the way down starts at 0.4 as well.
        light.SetSkinnedInstancedHighlightColor(0.4f);
        light.Highlight(false);
        _room.Play(0.055f);
        Assert.Equal(0, Glow());
        // The glow is a colour property on the skinned renderer itself, so nothing is taken from
        // the pool.
        Assert.Equal(0, RenderersInUse());

        float Glow() => skin.Properties.GetColor(ShaderProps.HIGHLIGHT_COLOR).A;
    }

    [Fact]
    public void A_ghost_copies_the_items_visuals_at_the_given_pose_and_only_once()
    {
        var thing = SpawnItem(parts: 3);
        // The inactive part still has a counterpart in the ghost, but with its renderer disabled,
        // so the indices of the children stay aligned.
        thing.Transform.Children[1].Object.ActiveSelf = false;
        var table = new SceneObject("Table") { Transform = { Position = new Vector3(2, 1, 0) } }.Transform;
        thing.Highlight!.CreateGhost();
        thing.Highlight.ShowGhost(table, new TransformSettings { Position = Vector3.UnitY, Scale = Vector3.One });
        // While a ghost is shown, a second request gives null and leaves the first in place.
        Assert.Null(thing.Highlight.ShowGhostWithTransformSettings(Vector3.Zero, Quaternion.Identity, Vector3.One));
        var ghost = table.Children[0];
        Assert.Equal("Thing_Ghost", ghost.Object.Name);
        Assert.Equal([true, false, true], ghost.Children.Select(static part => part.Object.Get<MeshRenderer>()!.Enabled));
        // The table is at (2, 1, 0) and the ghost one unit above it in local space, which gives
        // (2, 2, 0).
        Assert.Equal(new Vector3(2, 2, 0), ghost.Children[0].Position);
        Assert.Same(_glass, ghost.Children[0].Object.Get<MeshRenderer>()!.Material);
        _room.Play(0.12f);
        Assert.Equal(1, ghost.Children[0].Object.Get<MeshRenderer>()!.Properties.GetFloat(ShaderProps.VISIBILITY));

        thing.Highlight.HideGhost();
        Assert.False(ghost.Object.ActiveSelf);
        // After hiding, the ghost can be shown again. This call takes a world pose, so the ghost
        // no longer has the table as its parent.
        var shown = thing.Highlight.ShowGhostWithTransformSettings(new Vector3(0, 5, 0), Quaternion.Identity, new Vector3(2), _light);
        Assert.Equal((new Vector3(0, 5, 0), null), (shown!.Transform.Position, shown.Transform.Parent));
        // The ghost isn't a child of the item, so it has to be destroyed along with it explicitly.
        thing.Object.Destroy();
        _room.Tick();
        Assert.True(shown.IsDestroyed);
    }

    [Fact]
    public void A_ghost_shows_moving_parts_as_they_stand_when_it_appears()
    {
        var thing = SpawnItem(parts: 1);
        // The ghost is made before the part moves, so showing it has to bring the poses of the
        // parts up to date.
        thing.Highlight!.CreateGhost();
        var arrow = thing.Transform.Children[0];
        arrow.SetLocalPose(new Vector3(0, 0.5f, 0), Rotations.Euler(0, 90, 0));
        // Moves and turns the whole item, which must not affect the ghost. Copying world rotations
        // would give the part 180 + 90 = 270 degrees and not 90.
        thing.Transform.SetPose(new Vector3(3, 0, 0), Rotations.Euler(0, 180, 0));

        var ghost = thing.Highlight.ShowGhostWithTransformSettings(Vector3.Zero, Quaternion.Identity, Vector3.One)!;

        var shown = ghost.Transform.Children[0];
        Assert.Equal(0.5f, shown.Position.Y, tolerance: 0.001f);
        Assert.Equal(90, shown.Euler.Y, tolerance: 0.01f);
    }

    /// <summary>
    /// Inactive objects are searched too, so a renderer that is marked as in use is counted even
    /// when its object is switched off.
    /// </summary>
    static int RenderersInUse() => Scenes.FindAll<VXHighlightRenderer>(includeInactive: true).Count(static skin => skin.InUse);

    /// <summary>
    /// Has a single mesh renderer, so each box needs one highlight renderer and the counts in the
    /// tests equal the number of boxes.
    /// </summary>
    static SceneObject Box(string name)
    {
        var box = new SceneObject(name);
        box.Add(new MeshRenderer { Mesh = Mesh.Box(new Vector3(0.1f)) });
        return box;
    }

    /// <summary>Spawns an item whose renderers are all on its children.</summary>
    static VXPhysicsInteractiveObject SpawnItem(int parts) => new Template("Thing", () =>
        {
            var thing = Playroom.AddItem(new VXPhysicsInteractiveObject(), _position).Object;
            // Parts keep their local pose under the new parent, so they all sit at the item's own
            // origin.
            for (var i = 0; i < parts; i++)
                Box("Part").Transform.SetParent(thing.Transform, keepWorldPose: false);

            return thing;
        }).Instantiate(_position, Quaternion.Identity).Get<VXPhysicsInteractiveObject>()!;
}
