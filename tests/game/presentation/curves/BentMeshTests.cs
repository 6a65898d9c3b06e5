/// <summary>
/// Checks meshes that are bent as the game runs: tubes along a Bézier curve, the liquid streams and
/// flames built on them, and a jelly. The tests create their shapes at _owner, which starts 2 m
/// above the origin, change points, visibility or pressure, and mostly let a little time pass
/// before they read positions and renderer states. The last test runs several of them together with
/// a rope and a spline and demands that nothing is allocated.
/// </summary>
public sealed class BentMeshTests : IDisposable
{
    readonly Visit _visit = Visit.To<InputTest>();
    readonly Transform _owner = new SceneObject("Owner") { Transform = { Position = new Vector3(0, 2, 0) } }.Transform;

    public void Dispose() => _visit.Dispose();

    [Fact]
    public void Tubes_share_a_material_but_neither_values_nor_bounds_and_go_with_their_owner()
    {
        var mesh = Mesh.Tube();
        var (tube, other) = (BezierMesh.Create(_owner.Object, 0.1f, 0.25f, mesh), BezierMesh.Create(_owner.Object, 0.1f, 0.1f, mesh));
        tube.SetBezierPoints(new(5, 0, 0), new(5, 1, 0), new(6, 1, 0), new(6, 0, 0));
        other.SetBezierPoints(Vector3.Zero, Vector3.Zero, Vector3.Zero, Vector3.Zero);
        tube.SetColor(Color.BLACK);
        _visit.Wait(0.1f);

        Assert.Same(tube._Renderer.Material, other._Renderer.Material);
        // The control points span 5 to 6 in x and 0 to 1 in y; the box is wider by 0.5 on each
        // side, twice the largest radius. The points are in world space, so the owner's height
        // does not enter.
        Assert.Equal(new Bounds(new(4.5f, -0.5f, -0.5f), new(6.5f, 1.5f, 0.5f)), tube._Renderer.Bounds);
        Assert.Equal((Color.BLACK, Color.WHITE, 0.25f), (tube._Renderer.Color, other._Renderer.Color, tube.MaxRadius));

        _owner.Object.Destroy();
        _visit.Wait(0.1f);
        Assert.True(tube.IsDestroyed);
    }

    [Fact]
    public void A_tube_is_switched_off_only_when_hiding_completes()
    {
        var tube = BezierMesh.Create(_owner.Object, 0.1f, 0.1f);
        var toggles = new List<bool>();
        tube.OnRendererToggled.AddCallback(toggles.Add);
        tube.SetVisibility(1);

        // The 2 acts as a speed: hiding takes 0.5 s in full, so 0.4 s stops short of it and the
        // 0.6 s further down suffice.
        tube.TweenVisibility(false, 2, Ease.Linear);
        _visit.Wait(0.4f);
        tube.TweenVisibility(true, 2, Ease.Linear);
        _visit.Wait(1);
        Assert.Empty(toggles);

        tube.TweenVisibility(false, 2, Ease.Linear);
        _visit.Wait(0.6f);
        Assert.Equal([false], toggles);
    }

    [Theory]
    [InlineData(0, 0, -0.5f, 0)]
    [InlineData(90, 0.08f, 0, 0)]
    [InlineData(180, 0, 0, 2)]
    public void A_stream_is_shaped_by_the_direction_of_its_spout(float roll, float handleX, float handleY, float landingHeight)
    {
        _owner.Euler = new Vector3(0, 0, roll);
        var stream = BezierLiquidStream.Create(_owner, 0.01f);

        stream.SetBezierPoints(new Vector3(3, 0, 3));

        // Upright, the handle hangs 0.5 m below the spout; at 90 degrees it points 0.08 m
        // sideways. At 180 the stream shrinks to the spout itself, at height 2.
        Assert.Near(new Vector3(handleX, 2 + handleY, 0), stream._StartHandle.Position, 0.002f);
        // The x and z of the requested point are ignored: the stream lands straight beneath the
        // spout.
        Assert.Near(new Vector3(0, landingHeight, 0), stream._EndPoint.Position, 0.002f);
    }

    [Fact]
    public void A_stream_falls_at_one_speed_however_often_it_is_shown_and_its_splash_outlasts_it()
    {
        var splash = new SceneObject("Splash").Add(
            new ParticleSystem
            {
                IsLooping = true,
                Rate = 50,
                Lifetime = 0.5f,
            }
        );
        var stream = BezierLiquidStream.Create(_owner, 0.01f, splash);
        foreach (var visible in (bool[])[true, false, true])
            stream.SetVisible(visible);

        stream.SetBezierPoints(Vector3.Zero);
        // From a height of 2 m, at 10 m/s.
        _visit.Wait(0.125f);
        // 2 m less 0.125 s at 10 m/s is 0.75 m; if the two showings added up, the splash would
        // already be at the bottom.
        Assert.Equal(0.75f, splash.Transform.Position.Y, 0.15f);

        stream.SetVisible(false);
        _visit.Wait(0.2f);
        // The stream is gone, but its last particles live for 0.5 s, so the splash is switched off
        // only after them.
        Assert.Equal((false, true), (stream._BezierMesh._Renderer.IsActive, splash.IsActive));
        _visit.Until(() => !splash.IsActive, seconds: 0.5f);
    }

    [Fact]
    public void A_flame_trails_its_owner_and_gets_round_it_when_upside_down()
    {
        var flame = BezierMeshFlame.Create(_owner, 0.3f, isLit: true);
        _owner.Position += Vector3.UnitX;
        _visit.Wait(0.03f);
        Assert.InRange(flame._EndPoint.Position.X, 0, 0.5f);

        _owner.Euler = new Vector3(0, 0, 180);
        _visit.Wait(2);
        // The handle hangs 0.25 m below the owner and the tip only 0.05 m, so the flame first
        // leads down and then bends back up.
        Assert.Near(new Vector3(1, 1.75f, 0), flame._StartHandle.Position, 0.002f);
        Assert.Near(new Vector3(1, 1.95f, 0), flame._EndPoint.Position, 0.002f);

        _owner.Object.ActiveSelf = false;
        _owner.Object.ActiveSelf = true;
        // Switching the owner off puts the flame out, and switching it on does not relight it.
        Assert.Equal((false, false), (flame.IsLit, flame._BezierMesh._Renderer.IsActive));
    }

    [Fact]
    public void Pressure_on_a_paused_jelly_waits_and_spares_what_is_out_of_reach_or_right_at_the_point()
    {
        var renderer = _owner.Object.Add(new MeshRenderer { Mesh = Mesh.Quad() });
        var rest = renderer.Mesh!.Vertices.ToArray();
        var jelly = _owner.Object.Add(new JellyMesh { _Filter = renderer, _startCanUpdate = false });

        jelly.ApplyPressureAtPosition(_owner.PointToWorld(rest[0].Position), 100, radius: 1.2f);
        _visit.Wait(0.05f);
        Assert.Equal([false, false, false, false], Moved());

        jelly.SetCanUpdate(true);
        _visit.Wait(0.05f);
        // The pressure from before was kept. Its radius reaches the two neighbours of corner 0 but
        // not the opposite corner, and corner 0 itself, at no distance from the point, stays put.
        Assert.Equal([false, true, false, true], Moved());

        IEnumerable<bool> Moved() => rest.Zip(renderer.Mesh.Vertices.ToArray(), static (a, b) => a.Position != b.Position);
    }

    [Fact]
    public void Bending_and_wobbling_make_no_garbage()
    {
        var spline = Spline.Through(_owner.Object, Vector3.Zero, Vector3.One, Vector3.UnitX);
        _owner.Object.Add(new RuntimeSplineTubeRenderer { _Spline = spline, _updateType = RuntimeSplineTubeRenderer.UpdateType.Update });
        var rope = new SceneObject("Rope");
        rope.Add(
            new Rope
            {
                _Tube = rope.Add(new ComputeBezierTube { _Filter = rope.Add(new MeshRenderer()) }),
                _Start = _owner,
                _End = rope.Transform,
                _length = 4,
            }
        );
        var jelly = new SceneObject("Jelly").Add(new MeshRenderer { Mesh = Mesh.Tube() });
        var wobble = jelly.Object.Add(new JellyMesh { _Filter = jelly });
        BezierMeshFlame.Create(_owner, 0.1f, isLit: true);
        var stream = BezierLiquidStream.Create(_owner, 0.01f);
        stream.SetVisible(true);
        // Gives whatever is allocated on first use time to come into being before the measurement.
        _visit.Wait(2);

        Assert.Equal(
            0,
            Garbage.Of(() =>
            {
                _owner.Position += new Vector3(0.01f, 0, 0);
                stream.SetBezierPoints(Vector3.Zero);
                wobble.ApplyPressureAtTestPoint();
                _visit.Wait(0.1f);
            })
        );
    }
}
