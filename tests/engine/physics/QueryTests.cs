/// <summary>
/// Checks the queries of Space and Collider (raycasts, sphere casts, overlaps, closest points and
/// penetration) against distances worked out by hand. Put creates an object with one collider and
/// returns the collider, from which tests reach the object to add a body or set a layer. Many
/// queries run without a tick before them, as they have to see new and moved colliders at once.
/// Other tests step the Run to check that queries and simulation do not disturb each other.
/// </summary>
public sealed class QueryTests : IDisposable
{
    readonly Run _run = new();
    /// <summary>
    /// Queries fill these buffers and return a count. Entries beyond the count may stem from an
    /// earlier query, so results are read with Take(count).
    /// </summary>
    readonly Collider[] _found = new Collider[8];
    readonly RaycastHit[] _hits = new RaycastHit[8];

    public void Dispose() => _run.Dispose();

    [Fact]
    public void A_raycast_hits_the_nearest_collider_at_its_current_pose()
    {
        var far = Put("far", new Vector3(0, 0, 5), new BoxCollider());
        var near = Put("near", new Vector3(0, 0, 3), new SphereCollider());
        // The direction has a length of 7, yet the distance is 3 - 0.5 = 2.5, so lengths are
        // measured in world units and not in multiples of the direction.
        Assert.True(Space.Raycast(default, Vector3.UnitZ * 7, 10, out var hit));
        Assert.Equal(near, hit.Collider);
        Assert.Equal(2.5f, hit.Distance, 1e-4f);
        Assert.Near(new Vector3(0, 0, 2.5f), hit.Point);
        Assert.Near(-Vector3.UnitZ, hit.Normal);
        Assert.True(Space.Raycast(default, Vector3.UnitZ, float.PositiveInfinity, out hit));
        Assert.Equal(2.5f, hit.Distance, 1e-3f);

        // No tick follows the move, so the ray can miss the sphere only if the query itself picks
        // up the new pose.
        near.Transform.Position = new Vector3(0, 3, 3);
        Assert.True(Space.Raycast(default, Vector3.UnitZ, 10, out hit));
        Assert.Equal(far, hit.Collider);

        // A kinematic body moves only in the next step and still pushes on its way, but queries see the new pose at once.
        var hand = Put("hand", new Vector3(1, 0, 2), new SphereCollider { Radius = 0.1f });
        hand.Object.Add(new Body { IsKinematic = true });
        var ball = Put("ball", new Vector3(0.85f, 0, 2), new SphereCollider { Radius = 0.05f });
        ball.Object.Add(new Body { UsesGravity = false });
        _run.Tick();
        // Hand and ball just touch, as 1 - 0.85 is the sum of their radii. A ray at 0.91 would
        // meet the old pose off centre at about 1.96, so 1.9 proves that the new one is used.
        hand.Transform.Position = new Vector3(0.91f, 0, 2);
        Assert.True(Space.Raycast(new Vector3(0.91f, 0, 0), Vector3.UnitZ, 10, out hit));
        Assert.Equal(1.9f, hit.Distance, 1e-4f);
        // Seen from the queried 0.91 this moves away from the ball, but from the last simulated
        // position of 1 it moves 0.08 towards it. The ball is therefore pushed only if the query
        // left the body's starting point alone.
        hand.Transform.Position = new Vector3(0.92f, 0, 2);
        _run.Tick();
        _run.Tick();
        Assert.True(ball.Body!.Velocity.X < -1, $"The ball moves with {ball.Body.Velocity}");
    }

    [Fact]
    public void A_cast_skips_initial_overlaps_and_colliders_out_of_range_or_filtered_out()
    {
        // Both casts start inside this sphere, so it must not turn up in any result below.
        Put("around", default, new SphereCollider { Radius = 1 });
        var zone = Put("zone", new Vector3(0, 0, 3), new BoxCollider { IsTrigger = true });
        var wall = Put("wall", new Vector3(0, 0, 5), new BoxCollider());
        wall.Object.Layer = Layers.Define("Walls");

        Assert.Equal(zone, Cast(10));
        // The zone begins at 2.5. The ray ends at 2.4 and the ball, with its radius of 0.05,
        // reaches 2.45, so both fall short.
        Assert.Null(Cast(2.4f));
        Assert.Null(Cast(0));
        Assert.Equal(wall, Cast(10, triggers: TriggerMode.Ignore));
        Assert.Equal(wall, Cast(10, Layers.Mask("Walls")));
        // Shifting the mask by one moves it off the layer of the walls, so the wall is filtered
        // out as well.
        Assert.Null(Cast(10, Layers.Mask("Walls", "Nobody") << 1));
        // This changes what TriggerMode.Global means, whereas an explicit Include still finds the
        // zone. It stays off to the end, so with the wall disabled nothing is left to hit.
        Space.FindsTriggers = false;
        Assert.Equal(wall, Cast(10));
        Assert.Equal(zone, Cast(10, triggers: TriggerMode.Include));
        wall.Enabled = false;
        Assert.Null(Cast(10));

        Collider? Cast(float length, uint layers = Layers.ALL, TriggerMode triggers = TriggerMode.Global)
        {
            // Ray and ball must agree on the collider, so each expectation above covers both kinds
            // of cast.
            var byRay = Space.Raycast(default, Vector3.UnitZ, length, out var hit, layers, triggers) ? hit.Collider : null;
            var byBall = Space.SphereCast(default, 0.05f, Vector3.UnitZ, length, out hit, layers, triggers) ? hit.Collider : null;
            Assert.Equal(byRay, byBall);
            return byRay;
        }
    }

    [Fact]
    public void A_sphere_cast_returns_all_hits_from_near_to_far()
    {
        // The depths are out of order and 2 occurs twice, so the result shows the sorting by
        // distance and, for the tie, the older collider first.
        var colliders = new[] { 4f, 2, 3, 2 }
            .Select((z, i) => Put($"{i}", new Vector3(i * 0.1f - 0.2f, 0, z), new BoxCollider()))
            .ToArray();
        var count = Space.SphereCastAll(default, 0.25f, Vector3.UnitZ, 10, _hits);
        Assert.Equal([colliders[1], colliders[3], colliders[2], colliders[0]], _hits.Take(count).Select(hit => hit.Collider));
        // The distance is how far the ball's centre travels: the box's face is at 1.5, less the
        // radius of 0.25. The point lies on the face itself.
        Assert.Equal(1.25f, _hits[0].Distance, 1e-3f);
        Assert.Equal(1.5f, _hits[0].Point.Z, 1e-3f);
        Assert.Near(-Vector3.UnitZ, _hits[0].Normal);
        // Four boxes are in reach, but the count is limited to the space in the buffer.
        Assert.Equal(2, Space.SphereCastAll(default, 0.25f, Vector3.UnitZ, 10, _hits.AsSpan(0, 2)));
    }

    [Fact]
    public void Overlap_queries_use_exact_shapes_and_return_the_oldest_collider_first()
    {
        // The corner's centre is 1.27 from the origin, so its nearest point at 1.17 is outside a
        // sphere of radius 1 but inside that sphere's bounding box. The side reaches in to 0.95
        // although its centre is outside.
        var corner = Put("corner", new Vector3(0.9f, 0, 0.9f), new SphereCollider { Radius = 0.1f });
        var side = Put("side", new Vector3(1.05f, 0, 0), new SphereCollider { Radius = 0.1f });
        var middle = Put("middle", default, new SphereCollider { Radius = 0.1f });

        Assert.Equal([side, middle], Found(Space.FindInSphere(default, 1, _found)));
        Assert.Equal([corner, side, middle], Found(Space.FindInBox(default, new Vector3(2), Quaternion.Identity, _found)));
        // The size of 2 is the full edge length. Turned by 45 degrees, the box has a face towards
        // the corner at distance 1, which the corner's 1.17 does not reach.
        Assert.Equal([side, middle], Found(Space.FindInBox(default, new Vector3(2), Rotations.Euler(0, 45, 0), _found)));
        Assert.Equal([side, middle], Found(Space.FindInCapsule(new Vector3(-1, 0, 0), new Vector3(0.5f, 0, 0), 0.5f, _found)));
        Assert.Equal([corner], Found(Space.FindInBox(default, new Vector3(2), Quaternion.Identity, _found.AsSpan(0, 1))));

        IEnumerable<Collider> Found(int count) => _found.Take(count);
    }

    [Fact]
    public void A_single_collider_can_be_queried_even_while_disabled()
    {
        var box = Put("box", new Vector3(1, 0, 0), new BoxCollider());
        // The scale stretches the box to X from 0 to 2, which the expected values below rest on. A
        // point inside the box is returned unchanged.
        box.Transform.LocalScale = new Vector3(2, 1, 1);
        box.Enabled = false;
        Assert.Near(new Vector3(0, 0.5f, 0), box.ClosestPoint(new Vector3(-1, 2, 0)));
        Assert.Near(new Vector3(0.3f, 0.2f, 0), box.ClosestPoint(new Vector3(0.3f, 0.2f, 0)));
        Assert.True(box.Raycast(new Vector3(1, 5, 0), -Vector3.UnitY, 10, out var hit));
        Assert.Equal(4.5f, hit.Distance, 1e-4f);
        Assert.Near(new Vector3(0, -0.5f, -0.5f), box.Bounds.Min);
    }

    [Fact]
    public void Penetration_can_be_computed_at_arbitrary_poses()
    {
        // The objects are 100 apart, so an overlap can come only from the poses passed in.
        var box = Put("box", new Vector3(50, 0, 0), new BoxCollider());
        var ball = Put("ball", new Vector3(-50, 0, 0), new SphereCollider());
        Assert.True(
            Space.ComputePenetration(ball, new Vector3(0, 0.9f, 0), Quaternion.Identity, box, default, Quaternion.Identity, out var way)
        );
        // The ball's radius and half the box add up to 1, so at 0.9 they overlap by 0.1. The
        // result is the shift that frees the first collider, here upwards.
        Assert.Near(new Vector3(0, 0.1f, 0), way);
        Assert.False(
            Space.ComputePenetration(ball, new Vector3(0, 1.01f, 0), Quaternion.Identity, box, default, Quaternion.Identity, out _)
        );
        // Turned by 45 degrees, the box reaches up to 0.71 with its edge, so the ball that was
        // clear at 1.01 now overlaps.
        Assert.True(
            Space.ComputePenetration(ball, new Vector3(0, 1.01f, 0), Quaternion.Identity, box, default, Rotations.Euler(0, 0, 45), out _)
        );
    }

    [Fact]
    public void A_mesh_collider_has_solid_front_faces_and_no_gaps()
    {
        Vector3[] corners = [new(-1, 0, -1), new(-1, 0, 1), new(1, 0, 1), new(1, 0, -1)];
        var sheet = Put("sheet", default, new MeshCollider(corners, [0, 1, 2, 0, 2, 3]));
        // The points run along the diagonal from corner 0 to corner 2, the edge shared by both
        // triangles, where a ray could slip through. From below, the rays meet back faces and must
        // pass.
        for (var i = -9; i < 10; i++)
        {
            Assert.True(Space.Raycast(new Vector3(i * 0.1f, 1, i * 0.1f), -Vector3.UnitY, 2, out var hit));
            Assert.Near(Vector3.UnitY, hit.Normal);
            Assert.False(Space.Raycast(new Vector3(i * 0.1f, -1, i * 0.1f), Vector3.UnitY, 2, out _));
        }

        // The sphere touches both triangles, but the collider is reported once.
        Assert.Equal(1, Space.FindInSphere(default, 0.5f, _found));
        var crate = Put("crate", new Vector3(9, 0, 0), new MeshCollider(Mesh.Box(Vector3.One)));
        Assert.True(Space.Raycast(new Vector3(9, 0, -5), Vector3.UnitZ, 9, out var front));
        Assert.Equal((crate, 4.5f), (front.Collider, front.Distance));
        Assert.Near(new Vector3(0.5f, 0, 1), sheet.ClosestPoint(new Vector3(0.5f, 1, 3)));

        // The ball drops onto the shared diagonal and must rest there at its radius of 0.1.
        var ball = Put("ball", new Vector3(0.2f, 0.5f, 0.2f), new SphereCollider { Radius = 0.1f });
        ball.Object.Add(new Body());
        _run.Play(2);

        Assert.Equal(0.1f, ball.Transform.Position.Y, 0.002f);
    }

    [Fact]
    public void Queries_between_ticks_do_not_affect_the_simulation()
    {
        Assert.Equal(SleepsOn(asks: false), SleepsOn(asks: true));

        // The object is moved at the end of one tick and put back early in the next: only a query could leak that to the simulation.
        static bool SleepsOn(bool asks)
        {
            using var run = new Run();
            var thing = Put("thing", Vector3.Zero, new BoxCollider()).Object.Add(new Body { UsesGravity = false });
            // The body has to be asleep before it is moved, since the test is about whether the
            // query wakes it.
            while (!thing.IsAsleep)
                run.Tick();

            thing.Transform.Position = Vector3.UnitX;
            thing.Object.Add(new PutBack());
            if (asks)
                Space.Raycast(Vector3.UnitY, -Vector3.UnitY, 2, out _);

            run.Tick();
            return thing.IsAsleep;
        }
    }

    [Fact]
    public void Queries_leave_no_garbage()
    {
        // The boxes fill the path without gaps. The sphere cast meets ten of them but has room for
        // eight, so a full buffer is covered by the measurement too.
        for (var i = 0; i < 20; i++)
            Put("box", new Vector3(0, 0, i), new BoxCollider());

        Assert.Equal(
            0,
            Garbage.Of(() =>
            {
                Space.Raycast(default, Vector3.UnitZ, 10, out _);
                Space.SphereCastAll(default, 0.1f, Vector3.UnitZ, 10, _hits);
                Space.FindInSphere(default, 4, _found);
            })
        );
    }

    static Collider Put(string name, Vector3 position, Collider collider)
    {
        var placed = new SceneObject(name);
        placed.Transform.Position = position;
        return placed.Add(collider);
    }

    sealed class PutBack : Component
    {
        protected override void OnStart() => Transform.Position = Vector3.Zero;
    }
}
