/// <summary>
/// Checks how an item follows the hand that holds it and what state its body is in once the grip
/// ends. Take puts an item beside the right hand, grabs it and confirms the grab; the test then
/// moves the hand, lets the room tick, and measures with Error how far the item is from its place
/// in the grip. MakeTool builds an item with grip points, which is pulled into the hand and doesn't
/// keep its offset. Two tests work the rigid body wrapper directly, removing and restoring the body
/// beneath it.
/// </summary>
public sealed class HoldTests : IDisposable
{
    static readonly Vector3 _start = new(0, 1.2f, 0.4f);
    /// <summary>
    /// Where the item sits relative to the hand. It is in world axes, so Error is only right while
    /// the hand isn't turned.
    /// </summary>
    static readonly Vector3 _grabOffset = new(0.1f, 0, 0);

    readonly Playroom _room = new();

    public void Dispose() => _room.Dispose();

    [Theory]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void A_change_of_gravity_made_while_held_applies_from_the_release(bool before, bool changedTo)
    {
        // With this option off, the release doesn't turn gravity on by itself and so can't hide
        // the value set while held.
        var thing = Playroom.AddItem(new VXPhysicsInteractiveObject { physicsOptions = new() { enableGravityOnRelease = false } }, _start);
        _room.MoveRight(_start);
        _room.Tick(3);
        thing.Rigidbody.useGravity = before;
        _room.SqueezeRight();
        Assert.True(thing.HasInteractor());

        thing.Rigidbody.useGravity = changedTo;
        // The wrapper remembers the new value, but the body itself stays free of gravity as long
        // as it is held.
        Assert.False(thing.Rigidbody.RB!.UsesGravity);
        _room.SqueezeRight(false);
        Assert.Equal(changedTo, thing.Rigidbody.RB!.UsesGravity);
    }

    [Fact]
    public void An_item_grabbed_at_an_offset_keeps_it_and_neither_lags_nor_swings()
    {
        var box = Take(new VXPhysicsInteractiveObject());

        // Thirty centimetres in three tenths of a second.
        for (var i = 1; i <= 22; i++)
        {
            // Each tick moves the hand by 0.3 / 22, about 14 millimetres. The bound of 4
            // millimetres therefore fails if the item trails by even one tick.
            _room.MoveRight(_start + new Vector3(0, 0, 0.3f * i / 22));
            _room.Tick();
            Assert.True(Error(box) < 0.004f, $"It lags by {Error(box)}");
        }

        _room.Tick(3);
        // Checks every tick, since a swinging item could happen to be in place at a single one.
        for (var i = 0; i < 30; i++)
        {
            _room.Tick();
            Assert.True(Error(box) < 0.0005f, $"It is still off by {Error(box)}");
        }
    }

    [Fact]
    public void A_held_item_pressed_against_a_wall_stays_outside_and_returns_to_the_hand()
    {
        // The near face of the wall is at 0.8 - 0.1 = 0.7. An item reaching 0.05 from its centre
        // touches it at 0.65, so the check below allows 5 millimetres of overlap.
        Playroom.Box("Wall", new Vector3(0, 1, 0.8f), new Vector3(3, 2, 0.2f));
        var box = Take(new VXPhysicsInteractiveObject());
        for (var i = 1; i <= 60; i++)
        {
            // The hand reaches z = 0.8, the middle of the wall, after 20 ticks and keeps pressing
            // for the other 40.
            _room.MoveRight(_start + new Vector3(0, 0, Math.Min(0.4f, 0.02f * i)));
            _room.Tick();
            Assert.True(box.Transform.Position.Z < 0.655f, $"It is {box.Transform.Position.Z - 0.65f} deep in the wall");
        }

        _room.MoveRight(_start);
        _room.Tick(15);
        Assert.True(Error(box) < 0.002f, $"It is off by {Error(box)}");
        Assert.Same(box, _room.Right.GetSelectedInteractiveObject());
    }

    [Fact]
    public void A_hand_that_moves_too_far_drops_the_item_unless_it_holds_at_any_distance()
    {
        var box = Take(new VXPhysicsInteractiveObject());
        // One metre in a single tick, so the item can't have followed and is beyond the drop
        // distance.
        _room.MoveRight(_start - new Vector3(1, 0, 0));
        _room.Tick();
        Assert.False(_room.Right.HasSelectedInteractiveObject());
        Assert.False(box.HasInteractor());

        box.Object.Destroy();
        // The grip has to be opened first, as Take grabs by closing it.
        _room.SqueezeRight(false);
        // Zero turns the distance check off; it doesn't mean that the item drops at once.
        _room.Right.dropDistance = 0;
        box = Take(new VXPhysicsInteractiveObject());
        _room.MoveRight(_start - new Vector3(1, 0, 0));
        _room.Play(0.5f);
        Assert.True(Error(box) < 0.002f, $"It is off by {Error(box)}");
    }

    [Fact]
    public void A_hand_that_moves_while_time_stands_still_keeps_the_item()
    {
        var box = Take(new VXPhysicsInteractiveObject());
        Time.Pause(this);
        // The same jump that drops an item in the test above. Here physics stands still, so the
        // gap must not be held against the item until it has had time to follow.
        _room.MoveRight(_start - new Vector3(1, 0, 0));
        _room.Tick(10);
        Time.Resume(this);
        _room.Tick(10);
        Assert.Same(box, _room.Right.GetSelectedInteractiveObject());
        Assert.True(Error(box) < 0.002f, $"It is off by {Error(box)}");
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Passing_an_item_to_the_other_hand_leaves_nothing_of_the_first_grip(bool collides)
    {
        var options = new VXPhysicsInteractiveObject.PhysicsOptions { collideWithStaticGeoWhileHeld = collides };
        var box = Take(new VXPhysicsInteractiveObject { physicsOptions = options });
        // The item is at 0.1 and the left hand at 0.2, so the hands are equally far from it on
        // opposite sides.
        _room.MoveLeft(_start + 2 * _grabOffset);
        _room.Tick(2);
        _room.SqueezeLeft();
        Assert.False(_room.Right.HasSelectedInteractiveObject());
        Assert.Same(_room.Left, box.GetInteractor());

        _room.MoveLeft(_start + 2 * _grabOffset + new Vector3(0, 0.1f, 0));
        _room.Play(0.3f);
        // A remnant of the right hand's grip, which stayed at the old height, would keep the item
        // from rising the full 0.1.
        Assert.Equal(_start.Y + 0.1f, box.Transform.Position.Y, 0.001f);

        _room.SqueezeLeft(false);
        Assert.Null(box.Transform.Parent);
        // Whatever the grips changed on the body for holding has to be undone after the second
        // release.
        Assert.Equal((0, 0.05f, false), (box.Rigidbody.drag, box.Rigidbody.angularDrag, box.Rigidbody.isKinematic));
        Assert.True(box.Rigidbody.useGravity);
    }

    [Fact]
    public void An_item_released_inside_a_collider_it_could_pass_through_is_pushed_out()
    {
        var box = Take(new VXPhysicsInteractiveObject { physicsOptions = new() { collideWithStaticGeoWhileHeld = false } });
        // The post spans z from 0.55 to 0.65. The hand takes the item's centre to 0.53, and its
        // far side to 0.58, so they overlap by three centimetres at the release.
        var post = Playroom.Box("Post", _start + _grabOffset + new Vector3(0, 0, 0.2f), new Vector3(0.1f));
        // A solid collider, on a layer that doesn't collide with the item.
        Playroom.Box("Region", _start + _grabOffset, new Vector3(0.5f)).Layer = Layers.Define("NoCollision");
        // The region encloses the item, so taking it into account would push the item much further
        // than the post requires.
        Layers.SetCollision(Layers.Find("NoCollision"), Layers.DEFAULT, false);

        _room.MoveRight(_start + new Vector3(0, 0, 0.13f));
        _room.Tick(2);
        _room.SqueezeRight(false);
        var gap = post.Transform.Position.Z - box.Transform.Position.Z;
        // Both are 0.1 deep, so their centres are 0.1 apart when they just touch.
        Assert.True(gap is > 0.099f and < 0.11f, $"It is {gap} away");
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_tool_turns_its_nearest_grip_into_the_hand(bool collides)
    {
        var tool = MakeTool(collides);
        _room.MoveRight(_start);
        _room.Tick(2);
        _room.SqueezeRight();
        _room.Play(0.5f);
        // The nearer grip is second in the list, so simply taking the first one would fail.
        var near = tool.rightEquipPoints[1];
        Assert.Near(_start, near.Position, 0.002f);
        Assert.True(Rotations.Angle(_room.Right.Transform.Rotation, near.Rotation) < 0.5f);
    }

    [Fact]
    public void The_grip_aligns_with_the_hand_also_on_a_child_of_a_large_tool_and_with_a_rotated_hand()
    {
        var tool = MakeTool(collides: false);
        // Scale, a tilted parent and a turned hand all enter into the grip's pose, so leaving one
        // out of the calculation shows as an error in position or angle.
        tool.Transform.LocalScale = new Vector3(1.5f);
        var handle = new SceneObject("Handle", tool.Transform).Transform;
        handle.SetLocalPose(new Vector3(0, 0.03f, 0), Rotations.Euler(30, 0, 0));
        var grip = tool.rightEquipPoints[1];
        grip.SetParent(handle, keepWorldPose: false);
        var hand = _room.Right.Transform;
        hand.SetLocalPose(new Vector3(0, 0.02f, 0.01f), Rotations.Euler(0, 20, 0));
        _room.MoveRight(_start);
        _room.Tick(2);
        _room.SqueezeRight();
        _room.Play(0.5f);
        // Compared with the hand's own transform and not with _start, because the local pose set
        // above puts the hand off that point.
        Assert.Near(hand.Position, grip.Position);
        Assert.Equal(0, Rotations.Angle(hand.Rotation, grip.Rotation), 0.5f);
    }

    [Fact]
    public void A_tool_released_on_its_way_into_the_hand_drops_there()
    {
        var tool = MakeTool(collides: false);
        _room.MoveRight(_start);
        _room.Tick(2);
        _room.SqueezeRight();
        // Opens the grip straight after closing it, while the tool is still on its way.
        _room.SqueezeRight(false);
        // Noted at the release, so a pull that went on would show as distance from here.
        var place = tool.Transform.Position;
        _room.Play(0.3f);
        Assert.True(Vector3.Distance(place, tool.Transform.Position) < 0.1f, $"It flew to {tool.Transform.Position}");
        // The colliders have to be on even though the tool never arrived in the hand.
        Assert.All(tool.Colliders, static part => Assert.True(part.Collider.Enabled));
    }

    [Fact]
    public void Destroying_the_held_item_or_the_hand_leaves_no_lock_behind()
    {
        // The item goes while the grip is still closed. Opening it afterwards has nothing to let
        // go of, and the next Take shows that the hand can grab again.
        Take(new VXPhysicsInteractiveObject()).Object.Destroy();
        _room.Tick(2);
        _room.SqueezeRight(false);
        var box = Take(new VXPhysicsInteractiveObject());

        // Now the hand goes first, and the item has to be freed with its gravity back on.
        _room.Right.Object.Destroy();
        _room.Tick(3);
        Assert.False(box.HasInteractor());
        Assert.True(box.Rigidbody.useGravity);
        Assert.Empty(_room.Errors);
    }

    [Fact]
    public void A_rigid_body_can_be_removed_and_restored_in_one_frame_while_on_another_body()
    {
        var table = Playroom.AddItem(new VXPhysicsInteractiveObject(), _start, size: 0.3f);
        var box = Playroom.AddItem(new VXPhysicsInteractiveObject(), _start + new Vector3(0, 0.25f, 0));
        box.Rigidbody.mass = 3;
        box.Rigidbody.drag = 0.4f;
        box.Rigidbody.collisionDetectionMode = CollisionDetection.Continuous;
        box.Rigidbody.velocity = Vector3.UnitX;
        var shape = box.Colliders[0].Collider;

        box.Transform.SetParent(table.Transform);
        // Under another body, the collider still belongs to the item's own body as long as there
        // is one.
        Assert.Same(box.Rigidbody.RB, shape.Body);
        box.Rigidbody.RemoveRigidbody();
        Assert.False(box.HasRigidbody);
        // There is no tick in between: the collider has to pass to the table's body at once, and
        // back again on the restore.
        Assert.Same(table.Rigidbody.RB, shape.Body);
        Assert.Equal(3, box.Rigidbody.mass);
        // Set while there is no body, and so has to be kept and applied by the restore.
        box.Rigidbody.mass = 2;

        box.Rigidbody.RestoreRigidbody();
        Assert.Same(box.Rigidbody.RB, shape.Body);
        Assert.Equal(
            (2, 0.4f, CollisionDetection.Continuous),
            (box.Rigidbody.mass, box.Rigidbody.drag, box.Rigidbody.collisionDetectionMode)
        );
        // Settings survive the removal but motion doesn't: the velocity set above is gone.
        Assert.Equal(Vector3.Zero, box.Rigidbody.velocity);
        // Goes back to the values the body had when it was wrapped, not to those set through the
        // wrapper since.
        box.Rigidbody.ResetRigidbodyToDefault();
        Assert.Equal((1, 0, CollisionDetection.Discrete), (box.Rigidbody.mass, box.Rigidbody.drag, box.Rigidbody.collisionDetectionMode));

        // Attached to the table, the item moves with it.
        box.Rigidbody.RemoveRigidbody();
        table.Rigidbody.velocity = Vector3.UnitZ;
        // Half a second at one metre per second carries the table, and the item with it, 0.5
        // metres.
        _room.Play(0.5f);
        Assert.Equal(_start.Z + 0.5f, box.Transform.Position.Z, 0.02f);
    }

    [Fact]
    public void A_removed_bodys_wrapper_keeps_what_is_set_and_answers_for_it()
    {
        var thing = new SceneObject("Thing");
        // The collider is off centre, so a computed centre of mass is at (1, 0, 0) and can be told
        // from the (0, 1, 0) given to the body.
        thing.Add(new BoxCollider { Centre = Vector3.UnitX });
        var body = new VXRigidbody(thing.Add(new Body { Mass = 3, CentreOfMass = Vector3.UnitY }));
        body.drag = 0.5f;
        body.velocity = body.angularVelocity = Vector3.One;
        body.RemoveRigidbody();
        Assert.Equal((false, null, 3f, 0.5f, 0f), (body.HasRigidbody, body.RB, body.mass, body.drag, body.maxAngularVelocity));
        Assert.Equal(Vector3.UnitY, body.centerOfMass);

        body.isKinematic = true;
        body.maxAngularVelocity = 7;
        // Without a body the position goes straight to the transform, while velocity, force and
        // torque have no effect and both velocities read zero.
        body.position = Vector3.UnitZ;
        body.velocity = Vector3.One;
        body.AddForce(Vector3.One, ForceMode.Impulse);
        body.AddTorque(Vector3.One, ForceMode.Impulse);
        Assert.Equal((Vector3.UnitZ, Vector3.Zero, Vector3.Zero), (thing.Transform.Position, body.velocity, body.angularVelocity));

        // The centre of mass was set past the wrapper, and is computed again.
        body.RestoreRigidbody();
        Assert.Equal((true, 7f, Vector3.UnitX), (body.isKinematic, body.maxAngularVelocity, body.centerOfMass));

        // Set through the wrapper this time, so it has to survive the removal.
        body.centerOfMass = Vector3.UnitZ;
        body.RemoveRigidbody();
        body.RestoreRigidbody();
        Assert.Equal(Vector3.UnitZ, body.centerOfMass);

        body.RemoveRigidbody();
        // A reset also brings a removed body back. Mass returns to the 3 it was wrapped with, and
        // the centre of mass is computed from the collider.
        body.ResetRigidbodyToDefault();
        Assert.Equal((true, 3f, 0f, false, Vector3.UnitX), (body.HasRigidbody, body.mass, body.drag, body.isKinematic, body.centerOfMass));
    }

    /// <summary>
    /// Puts the item beside the right hand and grabs it. The ticks let the hand notice the item
    /// before it closes. The right grip must be open on entry, and the assertion stops the test
    /// here if the grab fails.
    /// </summary>
    T Take<T>(T thing)
        where T : VXPhysicsInteractiveObject
    {
        Playroom.AddItem(thing, _start + _grabOffset);
        _room.MoveRight(_start);
        _room.Tick(3);
        _room.SqueezeRight();
        Assert.Same(thing, _room.Right.GetSelectedInteractiveObject());
        return thing;
    }

    /// <summary>
    /// The tool is 0.1 to the right of the hand's place at _start. That puts the near grip 0.1 -
    /// 0.04 = 0.06 from the hand and the far one 0.1 + 0.2 = 0.3. The near grip is rolled by 90
    /// degrees, so the tool has to turn as well as move.
    /// </summary>
    static VXEquippableInteractiveObject MakeTool(bool collides)
    {
        var options = new VXPhysicsInteractiveObject.PhysicsOptions
        {
            collideWithStaticGeoWhileHeld = collides,
            enableGravityOnRelease = false,
        };
        var tool = Playroom.AddItem(new VXEquippableInteractiveObject { physicsOptions = options }, _start + _grabOffset);
        var far = new SceneObject("Far", tool.Transform).Transform;
        far.LocalPosition = new Vector3(0.2f, 0, 0);
        var near = new SceneObject("Near", tool.Transform).Transform;
        near.SetLocalPose(new Vector3(-0.04f, 0, 0), Rotations.Euler(0, 0, 90));
        tool.rightEquipPoints = [far, near];
        return tool;
    }

    /// <summary>
    /// Distance in metres between the item and the place it was grabbed at, carried along with the
    /// right hand.
    /// </summary>
    float Error(VXInteractiveObjectBase thing) => Vector3.Distance(_room.Right.Transform.Position + _grabOffset, thing.Transform.Position);
}
