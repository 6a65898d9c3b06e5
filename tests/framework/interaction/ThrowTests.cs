/// <summary>
/// Checks how a held or released item moves: the velocity and spin it leaves the hand with, when a
/// throw is reported, how pushes add up and when it counts as settled. Each test puts an item in
/// the shared playroom, selects it with the right hand, lets go and steps physics with Tick or Play
/// before it reads the rigidbody or its event counters. The item must be in place before the hand
/// selects it, and the results show only after later ticks. Dispose tears the playroom down after
/// each test.
/// </summary>
public sealed class ThrowTests : IDisposable
{
    readonly Playroom _room = new();

    public void Dispose() => _room.Dispose();

    /// <summary>
    /// The two scripted steps move at 2 and 4, so a velocity of 3 on release can only be their
    /// mean, not the last step alone.
    /// </summary>
    [Fact]
    public void Throw_velocity_is_the_mean_of_the_last_steps()
    {
        var start = new Vector3(0, 1.2f, 0.4f);
        var thing = Playroom.AddItem(new ScriptedItem { Speeds = [2, 4] }, start);
        _room.MoveRight(start);
        _room.Tick(2);
        _room.SqueezeRight();
        _room.Tick();
        _room.Right.ForceDeselect();
        Assert.Equal(3, thing.Rigidbody.velocity.X, 0.0001f);
    }

    [Fact]
    public void A_small_reverse_turn_of_the_hand_gives_little_spin()
    {
        var start = new Vector3(0, 1.2f, 0.4f);
        var thing = Playroom.AddItem(
            new VXPhysicsInteractiveObject { physicsOptions = new() { collideWithStaticGeoWhileHeld = false } },
            start
        );
        _room.MoveRight(start);
        _room.Tick(2);
        _room.SqueezeRight();
        // The yaw runs 359.5, 359 and so on down to 356. The first step from 0 crosses the wrap,
        // and must count as half a degree backwards, not as 359.5 forwards.
        for (var i = 1; i <= 8; i++)
        {
            _room.MoveRight(start, Rotations.Euler(0, 360 - 0.5f * i, 0));
            _room.Tick();
        }

        _room.Right.ForceDeselect();
        Assert.Equal(float.DegreesToRadians(-0.5f) * Time.Rate, thing.Rigidbody.angularVelocity.Y, 0.02f);
    }

    /// <summary>
    /// With 0 ticks of flight the body is gone before the item has moved, so settling waits until
    /// the body is restored. After 5 ticks the loss itself settles the item, and restoring the body
    /// must not settle it again.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(5, 1)]
    public void An_item_that_loses_its_body_in_flight_settles_and_one_without_a_body_waits_for_it(int ticksOfFlight, int settledWithout)
    {
        var settled = 0;
        var thing = Playroom.AddItem(new VXPhysicsInteractiveObject(), new Vector3(0, 0.5f, 0.4f));
        thing.OnSettleComplete.AddCallback(() => settled++);
        _room.Right.ForceSelect(thing);
        _room.Right.ForceDeselect();
        _room.Tick(ticksOfFlight);
        thing.Rigidbody.RemoveRigidbody();
        _room.Play(1);
        Assert.Equal(settledWithout, settled);

        thing.Rigidbody.RestoreRigidbody();
        _room.Play(2);
        Assert.Equal(1, settled);
    }

    /// <summary>
    /// Only a release arms the event: 100 before any grab counts for nothing. After the release 7
    /// is still too slow, 7.01 raises it, and 20 doesn't raise it a second time. Gravity is off so
    /// that it can't add to the speed at the limit.
    /// </summary>
    [Fact]
    public void A_throw_is_raised_once_and_only_above_seven_metres_per_second()
    {
        var thrown = 0;
        var thing = Playroom.AddItem(
            new VXPhysicsInteractiveObject { physicsOptions = new() { enableGravityOnRelease = false } },
            new Vector3(0, 1.2f, 0.4f)
        );
        thing.OnObjectThrown.Subscribe((_, hand) => thrown += hand is null ? 1 : 0);
        Push(100);
        Assert.Equal(0, thrown);

        _room.Right.ForceSelect(thing);
        _room.Right.ForceDeselect();
        Push(7);
        Assert.Equal(0, thrown);
        Push(7.01f);
        Push(20);
        Assert.Equal(1, thrown);

        void Push(float speed)
        {
            thing.Transform.Position = new Vector3(0, 1.2f, 0);
            thing.Rigidbody.velocity = new Vector3(speed, 0, 0);
            _room.Tick(2);
        }
    }

    /// <summary>
    /// The pushes of 2 and 4 average to 3, and that averages with the current 0 to 1.5. The second
    /// tick shows that a push is used up: applied again it would give 2.25.
    /// </summary>
    [Fact]
    public void Pushes_blend_with_each_other_and_with_the_current_velocity()
    {
        var thing = Playroom.AddItem(new VXPhysicsInteractiveObject(), new Vector3(0, 1.2f, 0.4f));
        thing.AddExternalVelocity(new Vector3(2, 0, 0));
        thing.AddExternalVelocity(new Vector3(4, 0, 0));
        _room.Tick();
        Assert.Equal(1.5f, thing.Rigidbody.velocity.X, 0.001f);
        _room.Tick();
        Assert.Equal(1.5f, thing.Rigidbody.velocity.X, 0.001f);
    }

    [Fact]
    public void A_box_a_mug_and_a_ball_that_are_dropped_come_to_rest_once()
    {
        var things = Model.Load("training/training_things");
        foreach (var name in new[] { "box_small", "mug_1", "ball" })
        {
            var thing = things.Place(name);
            thing.Transform.Position = new Vector3(0, 1, 0.4f);
            thing.Add(new Body { Mass = 0.3f });
            var interactive = thing.Add(new VXPhysicsInteractiveObject());
            var settled = 0;
            interactive.OnSettleComplete.AddCallback(() => settled++);
            _room.Tick();
            _room.Right.ForceSelect(interactive);
            _room.Tick();
            _room.Right.ForceDeselect();
            _room.Play(3);
            Assert.True(settled == 1, $"{name} settled {settled} times and moves with {interactive.Rigidbody.velocity.Length()}");

            // Playing on after the item has settled would expose a second settle event or a body
            // that wakes up again.
            _room.Play(3);
            Assert.Equal(1, settled);
            Assert.True(interactive.Rigidbody.RB!.IsAsleep);
            thing.Destroy();
            _room.Tick();
        }
    }

    /// <summary>An item that moves sideways at scripted speeds, one per physics step.</summary>
    sealed class ScriptedItem : VXPhysicsInteractiveObject
    {
        public required float[] Speeds { get; init; }

        /// <summary>
        /// Advances with each call, so an item can be asked for no more steps than Speeds has
        /// entries.
        /// </summary>
        int _step;

        /// <summary>
        /// The division cancels the scaling that the base class applies to the offset, so that the
        /// entries of Speeds read directly as velocities.
        /// </summary>
        protected override void CalculateVelocityDeltas(out Quaternion rotDelta, out Vector3 posDelta) =>
            (rotDelta, posDelta) = (Quaternion.Identity, new Vector3(Speeds[_step++] / (6000 * Time.Step), 0, 0));
    }
}
