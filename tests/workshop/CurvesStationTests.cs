/// <summary>
/// Plays with the jelly, the rope and the spline camera of the Workshop's curves station and
/// measures the shapes that result. xUnit makes a new instance for each test, so each has its own
/// visit, which Dispose ends. A test notes the state at rest, acts through a DeskPlayer, lets the
/// visit's time run, and compares the geometry with what it noted.
/// </summary>
public sealed class CurvesStationTests : IDisposable
{
    readonly Visit _visit = Visit.To<Workshop>("Workshop_Curves");

    public void Dispose() => _visit.Dispose();

    [Fact]
    public void A_poked_jelly_wobbles_and_finds_its_shape_again()
    {
        var (player, jelly) = (new DeskPlayer(_visit), _visit.Find<JellyMesh>());
        // ToArray copies the vertices, so the later wobble can't alter the shape that Deformation
        // compares with.
        var rest = jelly._Filter.Mesh!.Vertices.ToArray();

        player.LookAt(jelly._Filter.Bounds.Centre);
        Assert.False(jelly.IsWobbling);
        player.Click();

        // The jelly must first be seen out of shape: it isn't wobbling before the poke either, so
        // the next wait alone could pass at once.
        _visit.Until(() => Deformation() > 0.01f, seconds: 2);
        _visit.Until(() => !jelly.IsWobbling, seconds: 8);
        Assert.InRange(Deformation(), 0, 0.0001f);
        Assert.Empty(_visit.Errors);

        // The largest distance of a vertex from its place at rest: one vertex 0.02 away gives
        // 0.02, even if the others lie still.
        float Deformation() =>
            rest.Zip(jelly._Filter.Mesh.Vertices.ToArray(), static (a, b) => Vector3.Distance(a.Position, b.Position)).Max();
    }

    [Fact]
    public void The_rope_sags_when_the_slider_brings_its_posts_together()
    {
        var rope = _visit.Find<Rope>();
        var (span, lowest) = (Span(), rope._Tube._Filter.Bounds.Min.Y);

        new DeskPlayer(_visit).Drag("slider_knob", right: -300, down: 0);
        _visit.Wait(3);

        Assert.InRange(Span(), 0.2f, span - 0.08f);
        // Earlier minus later height, so a rope that sags gives a positive number.
        Assert.InRange(lowest - rope._Tube._Filter.Bounds.Min.Y, 0.03f, 0.1f);

        float Span() => Vector3.Distance(rope._Start.Position, rope._End.Position);
    }

    [Fact]
    public void The_camera_flies_its_line_with_its_cable_and_keeps_the_jelly_in_view()
    {
        var (player, flight, cable) = (
            new DeskPlayer(_visit),
            _visit.Find<SplineCamera>(),
            _visit.Find<RuntimeSplineTubeRenderer>("Cable")
        );

        player.Click(flight.Transform.Parent!.Object.Part("button_place"));
        // The flight's camera is off before and after, so it must be seen on before its going off
        // can mean the end.
        _visit.Until(() => flight._Camera.Enabled, seconds: 2);
        _visit.Until(() => !flight._Camera.Enabled, seconds: 6);

        Assert.Near(flight.Spline.GetPoint(1), flight.Transform.Position);
        Assert.InRange(
            Vectors.Angle(flight.Transform.Forward, flight._Waypoints[0].lookTarget!.Position - flight.Transform.Position),
            0,
            3
        );
        // The mesh stores local positions; PointToWorld makes its last vertex comparable with the
        // camera's place.
        var cableEnd = cable.Transform.PointToWorld(cable.Object.Get<MeshRenderer>()!.Mesh!.Vertices[^1].Position);
        Assert.InRange(Vector3.Distance(cableEnd, flight.Transform.Position), 0.07f, 0.09f);
    }
}
