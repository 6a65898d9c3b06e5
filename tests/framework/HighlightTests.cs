/*
 * Checks how things light up when a hand could take them, and how their ghosts are shown. The
 * playroom callback sets up a manager with two materials; the manager lends out
 * VXHighlightRenderer objects, and Lent counts those in use, so a count of 0 shows that all came
 * back. Skinned meshes borrow none and glow through their own properties.
 */
using Vorlix;
using Vorlix.InteractionSystem;

public sealed class HighlightTests : IDisposable
{
    static readonly Vector3 _place = new(0, 1.2f, 0.4f);

    readonly Playroom _room;
    Material _light = null!, _glass = null!;

    public HighlightTests() => _room = new Playroom(() =>
    {
        _light = new Material(Shader.UNLIT);
        _light.Properties.Set(ShaderProps.HIGHLIGHT_COLOR, Color.WHITE);
        _glass = new Material(Shader.UNLIT);
        new SceneObject("Highlights").Add(new VXHighlightManager { _HighlightMaterial = _light, _GhostMaterial = _glass });
    });

    public void Dispose() => _room.Dispose();

    [Fact]
    public void What_a_hand_could_take_lights_up_with_all_its_parts_until_it_is_taken()
    {
        var thing = Put(parts: 3);
        Assert.Equal(0, Lent());
        _room.LeadRight(_place);
        _room.Play(0.2f);
        // One light per part, and 0.2 seconds are enough for the fade to reach full visibility.
        Assert.Equal(3, Lent());
        Assert.All(thing.Highlight!.ActiveHighlightRenderers, skin => Assert.Equal(1, skin!.Filter.Properties.GetFloat(ShaderProps.VISIBILITY)));
        Assert.Same(thing.Highlight.MeshFilters[2].Mesh, thing.Highlight.ActiveHighlightRenderers[2]!.Filter.Mesh);
        _room.SqueezeRight();
        Assert.Equal(0, Lent());

        _room.SqueezeRight(false);
        _room.LeadRight(_place + new Vector3(0.5f, 0, 0));
        _room.Play(0.3f);
        // From here neither a near hand nor a forced highlight may light the thing. The hand was
        // led away first so that its return is a fresh approach.
        thing.SetCanBeSelected(false);
        _room.LeadRight(thing.Transform.Position);
        _room.Tick(3);
        thing.Highlight.ForceHighlight(true);
        Assert.Equal(0, Lent());
    }

    [Fact]
    public void The_light_is_the_managers_or_the_things_own_or_that_of_whoever_asks()
    {
        var (own, asked) = (new Material(Shader.UNLIT), new Material(Shader.UNLIT));
        // The more specific material wins: the one passed to the call, then the thing's own, then
        // the manager's.
        Assert.Same(_light, Light(null, null));
        Assert.Same(own, Light(own, null));
        Assert.Same(asked, Light(own, asked));

        Material Light(Material? override_, Material? call)
        {
            var lamp = Box("Lamp").Add(new VXHighlight { _OptionalOverrideMaterial = override_ });
            lamp.Highlight(true, call);
            var material = lamp.ActiveHighlightRenderers[0]!.Filter.Material;
            // Deactivating the object must hand the light back, so the material is read before.
            lamp.Object.ActiveSelf = false;
            Assert.Equal(0, Lent());
            return material;
        }
    }

    [Fact]
    public void Lights_come_back_from_things_that_are_destroyed_and_more_than_a_hundred_are_an_error()
    {
        // Three rounds of 60 ask for 180 lights, more than the hundred there are, so the rounds
        // pass only if lights return in between.
        for (var round = 0; round < 3; round++)
        {
            // The list is needed: an unevaluated query would build new boxes each time it was
            // walked.
            var crowd = Enumerable.Range(0, 60).Select(_ => Box("Lamp").Add(new VXHighlight())).ToList();
            crowd.ForEach(static lamp => lamp.Highlight(true));
            // One goes with what it lies on, the others in good order.
            crowd[0].ActiveHighlightRenderers[0]!.Object.Destroy();
            crowd.ForEach(static lamp => lamp.Object.Destroy());
            _room.Tick();
        }

        Assert.Empty(_room.Errors);
        for (var i = 0; i < 101; i++)
            Box("Lamp").Add(new VXHighlight()).Highlight(true);

        Assert.Equal(["There were not enough cached highlight objects available."], _room.Errors);
    }

    [Fact]
    public void What_bends_glows_by_itself_and_turns_back_from_where_it_has_got_to()
    {
        var critter = new SceneObject("Critter");
        var skin = critter.Add(new SkinnedRenderer { Mesh = Mesh.Box(Vector3.One) });
        var light = critter.Add(new VXHighlight());
        light.SetSkinnedInstancedHighlightColor(0.4f);
        light.Highlight(true);
        _room.Play(0.035f);
        Assert.InRange(Glow(), 0.41f, 0.99f);
        _room.Play(0.04f);
        Assert.Equal(1, Glow());
        // Set back to 0.4, the glow has only that much left to lose and must be gone within 0.055
        // seconds.
        light.SetSkinnedInstancedHighlightColor(0.4f);
        light.Highlight(false);
        _room.Play(0.055f);
        Assert.Equal(0, Glow());
        Assert.Equal(0, Lent());

        float Glow() => skin.Properties.GetColor(ShaderProps.HIGHLIGHT_COLOR).A;
    }

    [Fact]
    public void A_ghost_shows_what_the_thing_shows_where_it_is_asked_to_and_only_once()
    {
        var thing = Put(parts: 3);
        // The ghost keeps a child for the hidden part but with its renderer off, so the indices of
        // the parts still agree.
        thing.Transform.Children[1].Object.ActiveSelf = false;
        var table = new SceneObject("Table") { Transform = { Position = new Vector3(2, 1, 0) } }.Transform;
        thing.Highlight!.CreateGhost();
        thing.Highlight.ShowGhost(table, new TransformSettings { Position = Vector3.UnitY, Scale = Vector3.One });
        // A ghost already on show is not moved or shown again; the call answers null.
        Assert.Null(thing.Highlight.ShowGhostWithTransformSettings(Vector3.Zero, Quaternion.Identity, Vector3.One));
        var ghost = table.Children[0];
        Assert.Equal("Thing_Ghost", ghost.Object.Name);
        Assert.Equal([true, false, true], ghost.Children.Select(static part => part.Object.Get<MeshRenderer>()!.Enabled));
        // The pose is relative to the table: (2, 1, 0) plus one up.
        Assert.Equal(new Vector3(2, 2, 0), ghost.Children[0].Position);
        Assert.Same(_glass, ghost.Children[0].Object.Get<MeshRenderer>()!.Material);
        _room.Play(0.12f);
        Assert.Equal(1, ghost.Children[0].Object.Get<MeshRenderer>()!.Properties.GetFloat(ShaderProps.VISIBILITY));

        thing.Highlight.HideGhost();
        Assert.False(ghost.Object.ActiveSelf);
        var shown = thing.Highlight.ShowGhostWithTransformSettings(new Vector3(0, 5, 0), Quaternion.Identity, new Vector3(2), _light);
        Assert.Equal((new Vector3(0, 5, 0), null), (shown!.Transform.Position, shown.Transform.Parent));
        // This time the ghost has no parent, so it is not destroyed as a child; it must go because
        // its thing does.
        thing.Object.Destroy();
        _room.Tick();
        Assert.True(shown.IsDestroyed);
    }

    /// <summary>
    /// Inactive objects are included, so a light still lent to a switched-off thing is counted.
    /// </summary>
    static int Lent() => Scenes.FindAll<VXHighlightRenderer>(includeInactive: true).Count(static skin => skin.InUse);

    static SceneObject Box(string name)
    {
        var box = new SceneObject(name);
        box.Add(new MeshRenderer { Mesh = Mesh.Box(new Vector3(0.1f)) });
        return box;
    }

    /// <summary>Itself shows nothing, its parts do.</summary>
    static VXPhysicsInteractiveObject Put(int parts) => new Template("Thing", () =>
    {
        var thing = Playroom.Put(new VXPhysicsInteractiveObject(), _place).Object;
        for (var i = 0; i < parts; i++)
            Box("Part").Transform.SetParent(thing.Transform, keepWorldPose: false);

        return thing;
    }).Copy(_place, Quaternion.Identity).Get<VXPhysicsInteractiveObject>()!;
}
