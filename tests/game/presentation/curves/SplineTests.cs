/// <summary>
/// Checks the geometry of splines and what is built on them: points along the curves, the tube mesh
/// around them and the camera that rides them. Straight lays the control points on the z axis, so
/// expected places can be worked out from one coordinate. An edited handle or point counts after
/// UpdateSpline, which a test has to call before it reads the new curve. The timed tests advance
/// the clock of _run with Tick or Play.
/// </summary>
public sealed class SplineTests : IDisposable
{
    readonly Run _run = new();

    public void Dispose() => _run.Dispose();

    /// <summary>
    /// Points at 0, 1 and 4 make two curves, and each gets half of the parameter whatever its
    /// length. So 0.75 is halfway along the second curve, at 1 + 0.5 * 3 = 2.5, and values outside
    /// 0 to 1 stop at the ends.
    /// </summary>
    [Theory]
    [InlineData(-1, 0)]
    [InlineData(0.125f, 0.25f)]
    [InlineData(0.5f, 1)]
    [InlineData(0.75f, 2.5f)]
    [InlineData(2, 4)]
    public void Curves_share_the_parameter_equally_and_are_travelled_evenly(float t, float z)
    {
        var spline = Straight(0, 1, 4);
        // Uneven handles, which would bunch the points of a curve that isn't normalized.
        spline.ControlPoints[1].OutHandle.LocalPosition = Vector3.Zero;
        spline.UpdateSpline();

        Assert.Equal(z, spline.GetPoint(t).Z, 0.005f);
    }

    [Fact]
    public void A_moved_point_counts_from_the_next_update_and_a_lost_one_changes_nothing()
    {
        var spline = Straight(0, 1);
        spline.ControlPoints[1].Point.Position = new Vector3(0, 0, 2);
        Assert.Equal(1, spline.GetPoint(1).Z);

        spline.UpdateSpline();
        Assert.Equal(1, spline.GetPoint(0.5f).Z, 0.01f);

        // After the loss of a handle, the update must leave the curve as it was: the end stays at
        // 2, and the content check reports one problem.
        spline.ControlPoints[1].InHandle.Object.Destroy();
        _run.Tick();
        spline.UpdateSpline();
        Assert.Equal(2, spline.GetPoint(1).Z);
        Assert.Single(spline.FindContentProblems());
    }

    [Fact]
    public void The_closest_point_is_found_on_the_right_curve()
    {
        Straight(0, 1, 4).GetClosestPoint(new Vector3(1, 0, 2.5f), 12, out var point, out var t);

        Assert.Equal(2.5f, point.Z, 0.01f);
        Assert.Equal(0.75f, t, 0.01f);
    }

    [Fact]
    public void A_curve_without_length_or_table_keeps_its_raw_parameter()
    {
        var curve = new BezierCurve();
        foreach (var resolution in (int[])[0, 1, 10])
        {
            curve.InitNormalizedCurve(resolution);
            Assert.Equal(0.3f, curve.GetT(0.3f));
        }
    }

    [Fact]
    public void Authored_points_are_numbered_and_follow_each_other()
    {
        var spline = new SceneObject("Path").Add(new Spline { _newPointScale = 2 });

        var added = new[] { spline.AddControlPoint_EDITOR(), spline.AddControlPoint_EDITOR() };

        // The number times the scale gives the place: 0 * 2 = 0 and 2 * 2 = 4.
        Assert.Equal([("Point-00", 0), ("Point-02", 4)], added.Select(static point => (point.Object.Name, point.Position.Z)));
    }

    /// <summary>
    /// Each of the 50 + 1 rings has 10 + 1 vertices, which makes 561, and each of the 10 * 50 quads
    /// has 6 indices, which makes 3000. Without sides or segments the mesh exists but is empty.
    /// </summary>
    [Theory]
    [InlineData(10, 50, 561, 3000)]
    [InlineData(0, 50, 0, 0)]
    [InlineData(10, 0, 0, 0)]
    public void A_tube_starts_its_rings_upwards_and_faces_outwards(int sides, int segments, int vertexCount, int indexCount)
    {
        var spline = Straight(0, 2);
        var renderer = spline.Object.Add(new MeshRenderer());
        spline.Object.Add(
            new SplineTubeRenderer
            {
                _Spline = spline,
                _Filter = renderer,
                _sides = sides,
                _segments = segments,
                _radiusType = SplineTubeRenderer.RadiusType.Curve,
                _radiusCurve = Curve.Linear((0, 1), (1, 0.5f)),
            }
        );
        var (vertices, triangles) = (renderer.Mesh!.Vertices.ToArray(), renderer.Mesh.Triangles.ToArray());

        Assert.Equal((vertexCount, indexCount), (vertices.Length, triangles.Length));
        // The radius falls from 1 to 0.5 along the tube, so a first vertex whose Y equals the
        // radius lies straight above the axis.
        Assert.All(vertices.Chunk(sides + 1), static ring => Assert.Equal(1 - ring[0].Uv.Y / 2, ring[0].Position.Y, 0.001f));
        Assert.All(triangles.Chunk(3).Select(corners => corners.Select(index => vertices[index]).ToArray()), static face =>
            Assert.True(
                Vector3.Dot(Vector3.Cross(face[1].Position - face[0].Position, face[2].Position - face[0].Position), face[0].Normal) > 0
            )
        );
    }

    /// <summary>
    /// The section is that of the last waypoint at or below alpha, so 0.6 already belongs to the
    /// second one. Ahead of the first waypoint, at 0.1, the index is still 0.
    /// </summary>
    [Theory]
    [InlineData(0.1f, 0)]
    [InlineData(0.59f, 0)]
    [InlineData(0.6f, 1)]
    [InlineData(1, 2)]
    public void A_spline_camera_looks_by_the_section_that_it_is_in(float alpha, int waypoint)
    {
        var camera = new SplineCamera
        {
            _Camera = new(),
            _Spline = new(),
            _Waypoints = [new() { splineAlpha = 0.3f }, new() { splineAlpha = 0.6f }, new() { splineAlpha = 0.8f }],
        };

        Assert.Equal(waypoint, camera.GetCurrentWaypointIndex(alpha));
    }

    [Fact]
    public void A_spline_camera_without_waypoints_keeps_its_rotation_and_waits_where_its_run_starts()
    {
        var eye = new SceneObject("Eye") { Transform = { Euler = new Vector3(0, 90, 0) } };
        var camera = eye.Add(
            new SplineCamera
            {
                _Camera = eye.Add(new Camera { Enabled = false }),
                _Spline = Straight(0, 4),
                _delay = 1,
            }
        );

        // A backward run begins at the far end, z = 4, and takes that place at once, before the
        // delay of 1 second has passed.
        camera.PlayMovement(forward: false);
        Assert.Equal((4, true), (eye.Transform.Position.Z, camera._Camera.Enabled));
        _run.Play(2.1f);

        Assert.Equal(0, eye.Transform.Position.Z);
        Assert.Equal(90, eye.Transform.Euler.Y, 0.01f);
    }

    static Spline Straight(params float[] zs) => Spline.Through(new SceneObject("Path"), [.. zs.Select(static z => new Vector3(0, 0, z))]);
}
