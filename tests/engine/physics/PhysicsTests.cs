/// <summary>
/// Checks how bodies fall, rest, collide and fall asleep by building small scenes and stepping them
/// in a Run. The constructor lays a floor whose surface is at height 0, so a resting height equals
/// the distance from a body's origin to its underside. Tests create bodies through CreateBody,
/// which picks colliders by kind and hands them to Put, then advance time and compare poses and
/// velocities with values worked out by hand. Objects are not given a Run explicitly, so one has to
/// exist before Put is called.
/// </summary>
public sealed class PhysicsTests : IDisposable
{
    /// <summary>
    /// Field initialisers run before the constructor body, so this run already exists when the
    /// constructor puts the floor into it. xUnit creates a new instance per test case, hence no
    /// scene carries over to the next case.
    /// </summary>
    readonly Run _run = new();

    /// <summary>
    /// The floor is 1 thick and centred at -0.5, which places its surface at exactly 0 and its
    /// underside at -1.
    /// </summary>
    public PhysicsTests() => Put("floor", new Vector3(0, -0.5f, 0), new BoxCollider { Size = new Vector3(20, 1, 20) });

    public void Dispose() => _run.Dispose();

    /// <summary>
    /// The expected height depends on where the origin lies: a box of 0.1 and a ball of radius 0.05
    /// have it in the centre and rest at 0.05, while the mug has it at its underside and rests at
    /// 0.
    /// </summary>
    [Theory]
    [InlineData("box", 0.05f)]
    [InlineData("mug", 0)]
    [InlineData("ball", 0.05f)]
    public void A_falling_body_comes_to_rest_on_the_floor_and_not_in_it(string kind, float height)
    {
        var thing = CreateBody(kind, new Vector3(0, 0.6f, 0));
        _run.Play(3);
        Assert.True(thing.Get<Body>()!.IsAsleep);
        Assert.Equal(Vector3.Zero, thing.Get<Body>()!.Velocity);
        Assert.Equal(height, thing.Transform.Position.Y, 0.001f);
    }

    /// <summary>
    /// The rebound speed is the bounciness times the impact speed, and height grows with the square
    /// of speed. The ball drops by 1, so a bounciness of 0.8 gives 0.8 * 0.8 = 0.64.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(0.5f, 0.25f)]
    [InlineData(0.8f, 0.64f)]
    public void A_ball_springs_back_as_high_as_its_bounciness_says(float bounciness, float height)
    {
        var ball = CreateBody("ball", new Vector3(0, 1.05f, 0));
        ball.Get<Collider>()!.Bounciness = bounciness;
        // The top is held at 0 until the ball has come within 0.02 of touching the floor,
        // otherwise the starting height would count as the rebound. Subtracting the radius of 0.05
        // measures the height of the ball's underside.
        var (top, hasLanded) = (0f, false);
        for (var i = 0; i < Time.Rate; i++)
        {
            _run.Tick();
            hasLanded |= ball.Transform.Position.Y < 0.07f;
            top = hasLanded ? Math.Max(top, ball.Transform.Position.Y - 0.05f) : 0;
        }

        Assert.Equal(height, top, 0.03f);
    }

    /// <summary>
    /// The ball starts in contact with the floor, so nothing but rolling can use up its speed. The
    /// wide range for the distance leaves room for tuning, while falling asleep is strictly
    /// required.
    /// </summary>
    [Fact]
    public void A_ball_that_rolls_away_stops_by_itself()
    {
        var ball = CreateBody("ball", new Vector3(0, 0.05f, 0)).Get<Body>()!;
        ball.Velocity = new Vector3(2, 0, 0);
        _run.Play(8);
        Assert.True(ball.IsAsleep);
        Assert.InRange(ball.Transform.Position.X, 0.5f, 3);
    }

    [Fact]
    public void A_stack_of_ten_boxes_stays_upright()
    {
        // The boxes are 0.1 high but spaced by 0.101, so they start with gaps of 0.001 instead of
        // overlapping, and odd ones are shifted by 0.005 to make the stack imperfect. Once
        // settled, the tenth box is centred at 0.05 + 9 * 0.1 = 0.95.
        var boxes = Enumerable.Range(0, 10).Select(i => CreateBody("box", new Vector3(0.005f * (i % 2), 0.05f + i * 0.101f, 0))).ToList();
        _run.Play(3);
        Assert.All(boxes, box => Assert.True(box.Get<Body>()!.IsAsleep));
        Assert.Equal(0.95f, boxes[^1].Transform.Position.Y, 0.006f);
    }

    [Theory]
    [InlineData("box")]
    [InlineData("mug")]
    [InlineData("ball")]
    public void A_thrown_body_never_passes_through_a_thin_wall(string kind)
    {
        // The wall is just 0.01 thick, far less than the faster bodies cover in a tick: at a speed
        // of 27 and 72 ticks per second that is 0.375. Comparing positions at the ends of ticks
        // would therefore miss it.
        Put("wall", new Vector3(0, 2, 3), new BoxCollider { Size = new Vector3(20, 6, 0.01f) });
        var things = new List<SceneObject>();
        for (var i = 0; i < 24; i++)
        {
            // A spacing of 0.4 keeps the bodies apart. Varying the start depth, tilt, speed and
            // spin makes them meet the wall at different phases of a tick and with different
            // corners first.
            var thing = CreateBody(kind, new Vector3(i * 0.4f - 5, 2, i * 0.01f));
            thing.Transform.Euler = new Vector3(i * 17, i * 31, 0);
            thing.Get<Body>()!.Velocity = new Vector3(0, 0, 4 + i);
            thing.Get<Body>()!.AngularVelocity = new Vector3(i, 0, 3);
            things.Add(thing);
        }

        _run.Play(1);
        Assert.All(things, thing => Assert.True(thing.Transform.Position.Z < 3, $"{thing} went through at {thing.Transform.Position}"));
    }

    [Fact]
    public void A_body_driven_against_a_wall_slides_along_it()
    {
        // The near face is at 1 - 0.025 = 0.975, so a box with a half size of 0.05 touches it at
        // 0.925. The limit of 0.93 below tolerates a penetration of 0.005.
        Put("wall", new Vector3(0, 2, 1), new BoxCollider { Size = new Vector3(8, 4, 0.05f) });
        var box = CreateBody("box", new Vector3(0, 2, 0.5f)).Get<Body>()!;
        var hand = box.Transform.Position;
        for (var i = 0; i < 200; i++)
        {
            // The hand first moves 1 forward, ending at 1.5 well behind the wall, and then 1
            // sideways. The box is thus still pressed hard against the wall while it has to slide.
            hand += i < 100 ? new Vector3(0, 0, 0.01f) : new Vector3(0.01f, 0, 0);
            // Velocity proportional to the distance, as for a held item.
            box.Velocity = Vectors.Towards(box.Velocity, (hand - box.Transform.Position) * 83, 10);
            _run.Tick();
            Assert.True(box.Transform.Position.Z < 0.93f, $"After {i} ticks it is at {box.Transform.Position}");
        }

        // To keep up with the hand's sideways speed of 0.72, the box has to trail by about 0.72 /
        // 83 = 0.009, which the tolerance covers. Friction that held the box back would exceed it.
        Assert.Equal(hand.X, box.Transform.Position.X, 0.02f);
    }

    [Fact]
    public void A_body_switched_off_and_on_is_back_with_its_settings_at_rest()
    {
        var body = CreateBody("box", new Vector3(0, 5, 0)).Get<Body>()!;
        body.Mass = 3;
        body.Drag = 0.5f;
        body.UsesGravity = false;
        body.Velocity = new Vector3(0, 2, 0);
        _run.Tick();
        // One tick of drag takes the fraction Drag * Time.Step off the speed, and without gravity
        // nothing else changes it.
        Assert.Equal(2 * (1 - 0.5f * Time.Step), body.Velocity.Y, 1e-5f);

        (body.Enabled, body.Enabled) = (false, true);
        // The tuple assigns from left to right, so the body really is disabled and then enabled
        // again, which drops its velocity.
        Assert.Equal(Vector3.Zero, body.Velocity);

        var place = body.Transform.Position;
        _run.Tick(10);
        // Staying in place shows that gravity is still switched off after the restart.
        Assert.Equal(place, body.Transform.Position);

        // An impulse changes velocity by impulse / mass without waiting for a tick, so 3 / 3 = 1
        // shows that the mass of 3 was kept.
        body.AddForce(new Vector3(3, 0, 0), ForceMode.Impulse);
        Assert.Equal(1, body.Velocity.X, 1e-5f);
    }

    [Fact]
    public void A_collider_belongs_to_the_nearest_ancestor_body_and_moves_with_it()
    {
        // The cart's top is at 0.4, so the lamp's box, centred at 0.45, stands right on it. The
        // shade gets no body of its own, and its owner is looked up along its ancestors.
        var cart = Put("cart", new Vector3(5, 0.2f, 0), new BoxCollider { Size = new Vector3(0.4f) }, new Body { IsKinematic = true });
        var lamp = CreateBody("box", new Vector3(5, 0.45f, 0));
        var shade = new SceneObject("shade", lamp.Transform).Add(new SphereCollider { Radius = 0.05f });
        lamp.Transform.SetParent(cart.Transform);
        Assert.Equal(lamp.Get<Body>(), shade.Body);

        // A disabled body no longer counts as an owner, so the search goes on from the lamp to the
        // cart.
        lamp.Get<Body>()!.Enabled = false;
        Assert.Equal(cart.Get<Body>(), shade.Body);

        // The collider is now part of the cart, and pushes obstacles.
        var vase = CreateBody("ball", new Vector3(5.3f, 0.45f, 0));
        vase.Get<Body>()!.UsesGravity = false;
        for (var i = 0; i < 40; i++)
        {
            cart.Transform.Position += new Vector3(0.01f, 0, 0);
            _run.Tick();
        }

        // The lamp's front face moves from 5.05 to 5.45, so a vase of radius 0.05 ends at 5.5 or
        // beyond, less a little penetration. Untouched it would still be at 5.3.
        Assert.True(vase.Transform.Position.X > 5.48f);
        // The lamp's own body is still disabled, so once detached from the cart the shade has no
        // enabled body above it.
        lamp.Transform.SetParent(null);
        Assert.Null(shade.Body);
    }

    [Fact]
    public void A_moving_hand_pushes_with_its_velocity_and_a_teleported_one_does_not()
    {
        var ball = CreateBody("ball", new Vector3(0.3f, 1, 0)).Get<Body>()!;
        ball.UsesGravity = false;
        var hand = Put("hand", new Vector3(0, 1, 0), new BoxCollider { Size = new Vector3(0.1f) }, new Body { IsKinematic = true });
        _run.Tick();
        // The hand jumps to the far side of the ball at 0.3. The query comes after the move but
        // before the teleport mark, so even a pose that a query has already seen must not turn
        // into a push.
        hand.Transform.Position = new Vector3(0.6f, 1, 0);
        Space.Raycast(default, Vector3.UnitX, 1, out _);
        hand.Transform.MarkTeleport();
        _run.Tick(5);
        Assert.Equal(Vector3.Zero, ball.Velocity);

        // Going back from 0.6, the hand touches the ball at 0.4, after 20 of the 25 ticks, and
        // pushes it for the rest. Its speed is 0.01 per tick, or 0.72 at 72 ticks per second.
        for (var i = 0; i < 25; i++)
        {
            hand.Transform.Position -= new Vector3(0.01f, 0, 0);
            _run.Tick();
        }

        Assert.Equal(-0.72f, ball.Velocity.X, 0.08f);
    }

    [Fact]
    public void A_child_body_follows_a_moved_parent_but_falls_independently_of_a_falling_one()
    {
        // The cabin has neither body nor collider, so it can move the cup through the transform
        // hierarchy alone.
        var cabin = Put("cabin", default);
        var cup = CreateBody("box", new Vector3(0, 0.05f, 0));
        cup.Transform.SetParent(cabin.Transform);
        _run.Play(1);
        cabin.Transform.Position = new Vector3(3, 0, 0);
        _run.Play(1);
        Assert.Equal(3, cup.Transform.Position.X, 0.001f);
        Assert.Equal(0.05f, cup.Transform.Position.Y, 0.001f);

        // Here the parent moves because it is simulated. The floating child has no gravity and
        // starts above the parent, so any change of its height would come from the parent's fall.
        var falling = CreateBody("box", new Vector3(-3, 4, 0));
        var floating = CreateBody("ball", new Vector3(-3, 5, 0));
        floating.Get<Body>()!.UsesGravity = false;
        floating.Transform.SetParent(falling.Transform);
        _run.Tick(40);
        Assert.True(falling.Transform.Position.Y < 3);
        Assert.Equal(5, floating.Transform.Position.Y, 1e-4f);
    }

    [Fact]
    public void Layer_changes_and_ignored_pairs_apply_at_once_even_to_sleeping_bodies()
    {
        // The shelf's surface is at 1.01, where boxes with a half size of 0.05 rest at 1.06.
        // Waiting for sleep matters, as a sleeping body would otherwise hang in the air once its
        // support no longer applies.
        var shelf = Put("shelf", new Vector3(0, 1, 0), new BoxCollider { Size = new Vector3(2, 0.02f, 2) });
        var (ghost, ignored, other) = (
            CreateBody("box", new Vector3(-0.5f, 1.06f, 0)),
            CreateBody("box", new Vector3(0, 1.06f, 0)),
            CreateBody("box", new Vector3(0.5f, 1.06f, 0))
        );
        _run.Play(1);
        Assert.True(other.Get<Body>()!.IsAsleep);

        // A layer affects contact with everything on the default layer, so the ghost falls through
        // shelf and floor and ends below 0.
        ghost.Layer = Layers.Define("Ghosts");
        Layers.SetCollision(ghost.Layer, Layers.DEFAULT, false);
        // Ignoring concerns a single pair, so this box drops through the shelf but lands on the
        // floor at 0.05. Restarting its body afterwards checks that the pair stays ignored.
        ignored.Get<Collider>()!.Ignore(shelf.Get<Collider>()!);
        (ignored.Get<Body>()!.Enabled, ignored.Get<Body>()!.Enabled) = (false, true);
        _run.Play(1);
        Assert.True(ghost.Transform.Position.Y < 0);
        Assert.Equal(0.05f, ignored.Transform.Position.Y, 0.001f);
        Assert.Equal(1.06f, other.Transform.Position.Y, 0.001f);
    }

    [Fact]
    public void A_collider_grows_without_garbage()
    {
        var balloon = Put("balloon", new Vector3(0, 20, 0), new BoxCollider());
        // This tick brings the collider into the simulation before the measurement, so its
        // creation is not counted.
        _run.Tick();

        Assert.Equal(
            0,
            Garbage.Of(() =>
            {
                balloon.Transform.LocalScale += Vector3.One;
                _run.Tick(2);
            })
        );

        // The ray ends at the balloon's centre at 20, so it meets the top face however often the
        // measured action has enlarged the box. The expected height is read from the final scale
        // for the same reason.
        Assert.True(Space.Raycast(new Vector3(0, 40, 0), -Vector3.UnitY, 20, out var hit));
        Assert.Equal(20 + balloon.Transform.LocalScale.Y / 2, hit.Point.Y, 0.001f);
    }

    [Fact]
    public void A_NaN_position_or_a_huge_scale_affects_no_other_body()
    {
        Log.IsSilent = true;
        var errors = new List<LogEntry>();
        Log.Written.AddCallback(errors.Add);
        var hand = new SceneObject("hand");
        var cup = new SceneObject("cup");
        hand.Add(new BoxCollider());
        hand.Add(new Body { IsKinematic = true });
        cup.Add(new BoxCollider());
        cup.Add(new Body());

        for (var i = 0; i < 10; i++)
        {
            _run.Tick();
            // The invalid pose is set after the tick, so the last one is never simulated and
            // reading ToWorld has to cope with it alone. Ten invalid poses must lead to a single
            // log entry, not one per tick.
            hand.Transform.Position = new Vector3(float.NaN);
            hand.Transform.LocalRotation = default;
        }

        Assert.True(float.IsFinite(cup.Transform.Position.Length()));
        Assert.Equal(Matrix4x4.Identity, hand.Transform.ToWorld);
        Assert.Same(hand, Assert.Single(errors).Context);

        // For a scale beyond what can be simulated, the entry names the collider as its context,
        // whereas the invalid pose above named the object.
        cup.Transform.LocalScale = new Vector3(1e15f);
        _run.Tick();
        Assert.Same(cup.Get<Collider>(), errors[^1].Context);
    }

    [Fact]
    public void A_body_survives_its_only_collider_shrinking_to_zero_at_any_offset()
    {
        var body = new SceneObject("body").Add(new Body());
        var part = new SceneObject("part", body.Transform).Add(new SphereCollider());
        part.Transform.LocalScale = Vector3.Zero;
        for (var i = 0; i < 200; i++)
        {
            // A sphere of scale zero has no volume to derive inertia from, so torque together with
            // a new offset in each tick would bring out a division by zero.
            part.Transform.LocalPosition = RandomSource.Gameplay.Direction() * 3;
            body.AddTorque(Vector3.One);
            _run.Tick();
        }

        // A NaN height would fail this comparison too, so it checks both that the body fell and
        // that its pose stayed finite.
        Assert.True(body.Transform.Position.Y < -10);
    }

    [Fact]
    public void Scale_applies_to_colliders_and_zero_scale_is_harmless()
    {
        var plank = CreateBody("box", new Vector3(0, 1, 0));
        // The plank becomes 0.1 * 0.4 = 0.04 thick and rests at half of that, while the mug
        // shrinks to a point and rests at the floor's surface.
        plank.Transform.LocalScale = new Vector3(10, 0.4f, 2);
        var nothing = CreateBody("mug", new Vector3(3, 1, 0));
        nothing.Transform.LocalScale = Vector3.Zero;
        _run.Play(3);
        Assert.Equal(0.02f, plank.Transform.Position.Y, 0.001f);
        Assert.Equal(0, nothing.Transform.Position.Y, 0.002f);

        // The mug regains its size while lying on the floor. It may tip over, hence the range, but
        // must not end up in the floor.
        nothing.Transform.LocalScale = Vector3.One;
        _run.Play(1);
        Assert.InRange(nothing.Transform.Position.Y, -0.001f, 0.1f);
    }

    [Fact]
    public void Frozen_axes_stay_frozen_and_the_centre_of_mass_can_be_moved()
    {
        var slider = CreateBody("box", new Vector3(0, 1, 0)).Get<Body>()!;
        // All axes except movement along X are frozen, so the Y and Z parts of the velocity and
        // gravity have no effect, and the comparison below can be exact.
        slider.FrozenAxes = FrozenAxes.All & ~FrozenAxes.PositionX;
        slider.Velocity = new Vector3(1, 1, 1);
        _run.Play(0.5f);
        Assert.Equal(0.5f, slider.Transform.Position.X, 0.01f);
        Assert.Equal(new Vector2(1, 0), new Vector2(slider.Transform.Position.Y, slider.Transform.Position.Z));

        // With a low centre of mass the body rights itself.
        var tumbler = CreateBody("ball", new Vector3(3, 0.05f, 0)).Get<Body>()!;
        Assert.Equal(Vector3.Zero, tumbler.CentreOfMass);
        // The centre of mass goes 0.03 below the ball's centre, so gravity turns the tilted ball
        // back. An upward component above 0.98 means a tilt of less than about 11.5 degrees.
        tumbler.CentreOfMass = new Vector3(0, -0.03f, 0);
        tumbler.Transform.Euler = new Vector3(80, 0, 0);
        _run.Play(10);
        Assert.True(tumbler.Transform.Up.Y > 0.98f, $"It lies at {tumbler.Transform.Euler}");
    }

    [Fact]
    public void While_time_stands_still_physics_can_be_stepped_by_hand()
    {
        var box = CreateBody("box", new Vector3(0, 3, 0));
        Time.Pause(this);
        _run.Tick(10);
        Assert.Equal(3, box.Transform.Position.Y);

        for (var i = 0; i < 36; i++)
            Space.Step(Time.Step);

        // The 36 steps make half a second, in which a body falls 9.81 * 0.25 / 2 = 1.23.
        // Integrating in steps deviates from this formula by about 0.03, which the tolerance
        // allows for.
        Assert.Equal(3 - 9.81f * 0.5f * 0.5f / 2, box.Transform.Position.Y, 0.06f);
    }

    [Fact]
    public void The_simulation_is_deterministic_also_in_parallel_runs()
    {
        var ends = new string[4];
        // The threads write to separate slots and are joined before the results are read, so no
        // lock is needed. The reference is then computed on the test's own thread.
        var threads = Enumerable.Range(0, ends.Length).Select(i => new Thread(() => ends[i] = Collapse())).ToList();
        threads.ForEach(thread => thread.Start());
        threads.ForEach(thread => thread.Join());
        Assert.All(ends, end => Assert.Equal(Collapse(), end));
        // Collapse has created and disposed other runs on this thread, so the test's own run has
        // to be made current again before Dispose.
        _run.MakeCurrent();
    }

    /// <summary>
    /// Drops a crooked pile of 40 mixed bodies in a run of its own and returns their final matrices
    /// as text, so that equality covers position and rotation of them all.
    /// </summary>
    static string Collapse()
    {
        using var run = new Run();
        Put("floor", new Vector3(0, -0.5f, 0), new BoxCollider { Size = new Vector3(20, 1, 20) });
        var things = Enumerable
            .Range(0, 40)
            .Select(i =>
                CreateBody(
                    i % 3 == 0 ? "box"
                        : i % 3 == 1 ? "mug"
                        : "ball",
                    new Vector3(i % 4 * 0.07f, 0.2f + i * 0.08f, i % 3 * 0.06f)
                )
            )
            .ToList();
        run.Tick(200);

        return string.Join('\n', things.Select(thing => $"{thing.Transform.ToWorld}"));
    }

    /// <summary>
    /// A kind other than "box" or "ball" yields a mug without complaint, so a misspelt kind does
    /// not fail here. The colliders are in place before the body is added.
    /// </summary>
    static SceneObject CreateBody(string kind, Vector3 position)
    {
        var thing = Put(
            kind,
            position,
            kind switch
            {
                "box" => [new BoxCollider { Size = new Vector3(0.1f) }],
                "ball" => [new SphereCollider { Radius = 0.05f }],
                _ => Mug(),
            }
        );
        thing.Add(new Body { Mass = 0.3f });
        return thing;
    }

    // Four walls and a bottom.
    static Component[] Mug() =>
        [
            new BoxCollider { Centre = new Vector3(0.035f, 0.045f, 0), Size = new Vector3(0.01f, 0.09f, 0.08f) },
            new BoxCollider { Centre = new Vector3(-0.035f, 0.045f, 0), Size = new Vector3(0.01f, 0.09f, 0.08f) },
            new BoxCollider { Centre = new Vector3(0, 0.045f, 0.035f), Size = new Vector3(0.08f, 0.09f, 0.01f) },
            new BoxCollider { Centre = new Vector3(0, 0.045f, -0.035f), Size = new Vector3(0.08f, 0.09f, 0.01f) },
            new BoxCollider { Centre = new Vector3(0, 0.005f, 0), Size = new Vector3(0.08f, 0.01f, 0.08f) },
        ];

    /// <summary>
    /// The position is set before the components are added, so a body starts at its place instead
    /// of being moved there.
    /// </summary>
    static SceneObject Put(string name, Vector3 position, params Component[] components)
    {
        var placed = new SceneObject(name);
        placed.Transform.Position = position;
        foreach (var component in components)
            placed.Add(component);

        return placed;
    }
}
