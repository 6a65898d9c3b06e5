/// <summary>Attaching items to attach points by hand, and detaching them.</summary>
public sealed class AttachTests : IDisposable
{
    /// <summary>
    /// Grab closes the right hand without moving it, so an item made at _home can be grabbed at the
    /// start of a test. The socket and the shelf are 0.7 m apart, far more than two trigger radii
    /// of 0.12 m, so an item at one never touches the other.
    /// </summary>
    static readonly Vector3 _home = new(0.2f, 1, 0.4f);
    static readonly Vector3 _socket = new(0.2f, 1.2f, 0.8f);
    static readonly Vector3 _shelf = new(-0.5f, 1.2f, 0.8f);

    readonly Playroom _room = new();
    readonly AttachPointData _kind = new() { Name = "Socket" };
    /// <summary>
    /// Every point from MakePoint writes its events here in the order they happen. With several
    /// points in a test the entries are mixed and do not tell which point spoke.
    /// </summary>
    readonly List<string> _heard = [];

    public void Dispose() => _room.Dispose();

    [Fact]
    public void An_item_attaches_on_release_detaches_when_pulled_and_does_not_snap_back()
    {
        var point = MakePoint(_socket);
        var bulb = MakeItem(_home);
        Grab();
        MoveHandTo(_socket + new Vector3(0, 0, 0.3f));
        Assert.False(bulb.HasNearbyAttachPoint);

        MoveHandTo(_socket + new Vector3(0, 0, 0.08f));
        // Being within reach does not attach a held item by itself: at 0.08 m from the centre the
        // hand still keeps it, and the release decides.
        Assert.Equal((true, false), (bulb.HasNearbyAttachPoint, bulb.IsAttached));
        Release();
        AssertAttached(bulb, point);

        // The palm faces the item. Pull it a little and hold it inside the trigger for longer than the reattach cooldown.
        Grab();
        MoveHandTo(_socket + new Vector3(0, 0, 0.13f));
        _room.Play(1);
        Assert.Equal((false, false, true), (bulb.IsAttached, bulb.HasNearbyAttachPoint, bulb.InteractiveObject.HasInteractor()));
        // The hand grabbed from 0.08 m away and the item keeps that offset, so a hand at 0.13 m
        // holds it about 0.05 m from the centre. That is inside the trigger, yet it must not be
        // drawn back even after the cooldown.
        Assert.True(Vector3.Distance(_socket, bulb.Transform.Position) > 0.04f, $"It went back to {bulb.Transform.Position}");

        // Out and back in: close to the attach point the hand releases automatically.
        MoveHandTo(_socket + new Vector3(0, 0, 0.4f));
        // With the same 0.08 m offset, this puts the item about 0.01 m from the centre. On the
        // first approach the item itself was 0.08 m away, which was too far for the automatic
        // release.
        MoveHandTo(_socket + new Vector3(0, 0, 0.09f));
        Assert.False(bulb.InteractiveObject.HasInteractor());
        _room.Play(0.5f);
        AssertAttached(bulb, point);
        Assert.Equal(["attached", "settled", "detached", "attached", "settled"], _heard);
    }

    [Fact]
    public void Beside_its_attach_point_an_item_can_pass_to_the_other_hand()
    {
        var point = MakePoint(_socket);
        var bulb = MakeItem(_home);
        Grab();
        MoveHandTo(_socket + new Vector3(0, 0, 0.08f));
        _room.MoveLeft(bulb.Transform.Position);
        _room.Tick(3);
        // The right hand is still squeezed here. Taking the item over ends its hold, and that must
        // not count as letting go beside the point, or the item would attach instead of passing to
        // the left hand.
        _room.SqueezeLeft();
        Assert.Equal((false, _room.Left), (bulb.IsAttached, bulb.InteractiveObject.GetInteractor()));

        _room.SqueezeLeft(false);
        _room.Play(0.5f);
        AssertAttached(bulb, point);
    }

    [Fact]
    public void The_nearest_free_attach_point_gets_the_item()
    {
        var (left, right) = (MakePoint(_socket - new Vector3(0.08f, 0, 0)), MakePoint(_socket + new Vector3(0.08f, 0, 0)));
        var bulb = MakeItem(_home);
        Grab();
        // The points are 0.16 m apart, so their triggers overlap. Here the item is 0.06 m from the
        // left point and 0.10 m from the right one, and the next move swaps these distances. The
        // choice must follow the current distance, not which trigger was entered first.
        MoveHandTo(_socket + new Vector3(-0.02f, 0, 0));
        MoveHandTo(_socket + new Vector3(0.02f, 0, 0));
        Release();
        AssertAttached(bulb, right);
        Assert.Empty(left.AttachedItems);

        // A second item only attaches to the free point, however close it comes to the occupied one.
        var other = MakeItem(_home);
        MoveHandTo(_home);
        Grab();
        // The occupied right point is again the nearer one at 0.06 m, and the free left point is
        // 0.10 m away but still in range.
        MoveHandTo(_socket + new Vector3(0.02f, 0, 0));
        Release();
        AssertAttached(other, left);
    }

    [Fact]
    public void An_item_lying_beside_its_attach_point_attaches_without_being_moved_away_first()
    {
        var point = MakePoint(_home + new Vector3(0, 0, 0.09f));
        // The item already lies in the trigger when it is created. Without this setting it could
        // attach before a hand touches it.
        var bulb = MakeItem(_home, item => item._canAttachIfNotHeld = false);
        Assert.False(bulb.IsAttached);

        Grab();
        Assert.True(bulb.HasNearbyAttachPoint);
        // Only 0.02 m remain to the centre, so the item attaches while the hand is still squeezed.
        // Release is not called in this test.
        MoveHandTo(_home + new Vector3(0, 0, 0.07f));
        _room.Play(0.5f);
        AssertAttached(bulb, point);
    }

    [Fact]
    public void A_closed_attach_point_is_ignored_and_the_next_nearest_takes_over()
    {
        var (shut, near, far) = (
            MakePoint(_home),
            MakePoint(_home + new Vector3(0.05f, 0, 0)),
            MakePoint(_home - new Vector3(0.06f, 0, 0))
        );
        // This point is at the item's exact position. Were it open, grabbing the item would attach
        // it at once, so the check after Grab shows that it is skipped.
        shut.SetCanAttachWithTrigger(false);
        var bulb = MakeItem(_home, item => item._canAttachIfNotHeld = false);
        Grab();
        Assert.False(bulb.IsAttached);

        // The item is inside this trigger when the point goes inactive, so the point has to drop
        // out of the candidates without the item moving. The release then falls to the point 0.06
        // m away.
        near.Object.ActiveSelf = false;
        Release();
        AssertAttached(bulb, far);
    }

    [Fact]
    public void One_hand_frees_the_attach_point_for_the_item_in_the_other()
    {
        var point = MakePoint(_socket);
        var old = MakeItem(_shelf);
        Attach(old, point);
        var fresh = MakeItem(_home);
        Grab();
        MoveHandTo(_socket + new Vector3(0, 0.1f, 0));
        Assert.False(fresh.HasNearbyAttachPoint);

        old.ForceDetach();
        // The old item is moved off so that it does not stay in the trigger. No tick runs before
        // the next check, so the point must become available to the waiting item through the
        // detach itself, without the item leaving and entering again.
        old.Transform.Position = _shelf;
        Assert.True(fresh.HasNearbyAttachPoint);
        Release();
        AssertAttached(fresh, point);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_falling_item_attaches_unless_it_must_be_held(bool canAttachIfNotHeld)
    {
        MakePoint(_socket);
        var bulb = MakeItem(_socket + new Vector3(0, 0.4f, 0), item => item._canAttachIfNotHeld = canAttachIfNotHeld);
        // Gravity comes on only now, because MakeItem waits 0.3 s and the item would otherwise
        // fall during setup. It then drops 0.4 m through the trigger, well within the second that
        // follows.
        bulb.Object.Get<Body>()!.UsesGravity = true;
        _room.Play(1);
        Assert.Equal(canAttachIfNotHeld, bulb.IsAttached);
    }

    [Fact]
    public void An_item_on_a_final_attach_point_cannot_be_detached()
    {
        var point = MakePoint(_home);
        var bulb = MakeItem(_shelf, isFinal: true);
        Attach(bulb, point);
        AssertAttached(bulb, point);
        // A final point reports "settled for good" in place of "settled", not in addition to it.
        Assert.Equal(["attached", "settled for good"], _heard);

        // Makes the item selectable again, so that a refusal to detach cannot be explained by the
        // hand being unable to grab it.
        bulb.SetCanBeSelected(true);
        Grab();
        Assert.True(bulb.IsAttached);
    }

    [Fact]
    public void An_item_detached_while_it_is_still_attaching_becomes_loose()
    {
        var point = MakePoint(_socket);
        var bulb = MakeItem(_shelf);
        bulb.ForceAttach(point);
        _room.Tick(3);
        // Three ticks are too few for the reaction to finish. Until it does, the item cannot be
        // grabbed, and the detach has to undo that as well as give back a moving rigid body.
        Assert.False(bulb.InteractiveObject.CanBeSelected());

        bulb.ForceDetach();
        _room.Play(0.5f);
        Assert.True(
            bulb.InteractiveObject is { HasRigidbody: true, Rigidbody.isKinematic: false } && bulb.InteractiveObject.CanBeSelected()
        );
        // Half a second has passed since the detach, and no "settled" may arrive late from the
        // interrupted reaction.
        Assert.Equal(["attached", "detached"], _heard);
    }

    [Fact]
    public void A_pocketed_item_shrinks_and_its_loose_parts_move_with_it()
    {
        var point = MakePoint(_shelf);
        var tag = Playroom.Box("Tag", _home + new Vector3(0, -0.06f, 0), new Vector3(0.02f));
        var pocket = new AttachSettings
        {
            _AttachPoint = _kind,
            _overrideReactionRoutine = true,
            _ReactionRoutineOverride = "InventorySlot",
            _TransformData = new() { Scale = new Vector3(0.5f) },
        };
        var key = MakeItem(_home, item => item._ItemAttachData = new() { _attachSettings = [pocket] });
        // The tag is a separate object without a parent. It becomes a child of the key while the
        // key is attached, and has no parent again afterwards.
        key._ObjectFollowers = [tag.Add(new ObjectFollower { _ObjectToFollow = key.Transform, deparentOnCreate = false })];
        key.ForceAttach(point);
        _room.Play(0.1f);
        // The item does not go straight from 1 to 0.5: after 0.1 s it is below 0.1, and it grows
        // to its pocket size during the rest of the routine.
        Assert.True(key.Transform.LocalScale.X < 0.1f, $"Still {key.Transform.LocalScale.X} of its size");
        _room.Play(0.4f);
        AssertAttached(key, point);
        Assert.Equal((new Vector3(0.5f), key.Transform), (key.Transform.LocalScale, tag.Transform.Parent));

        key.ForceDetach();
        key.Transform.Position = _home;
        _room.Tick(2);
        Assert.Equal((Vector3.One, null), (key.Transform.LocalScale, tag.Transform.Parent));
        // The key is back at its start, so the tag must again hang 0.06 m below it. An offset
        // taken from the shrunken key and not scaled back would miss the 2 mm tolerance.
        Assert.Near(_home + new Vector3(0, -0.06f, 0), tag.Transform.Position, 0.002f);
    }

    [Fact]
    public void A_deactivated_item_detaches_and_is_loose_when_reactivated()
    {
        var point = MakePoint(_socket);
        // A point at half scale makes scale errors visible: an item that carried its parent's
        // scale along when it came loose would fail the last check.
        point.Transform.LocalScale = new Vector3(0.5f);
        var bulb = MakeItem(_shelf);
        Attach(bulb, point);
        bulb.Object.ActiveSelf = false;
        // Deactivating ends the attachment at once but leaves the item under the point. It loses
        // that parent, and gets its rigid body back, when it is activated again.
        Assert.Equal((false, point.Transform, null), (bulb.IsAttached, bulb.Transform.Parent, point.AttachedItem));

        _room.Play(0.5f);
        bulb.Object.ActiveSelf = true;
        Assert.True(bulb is { Transform.Parent: null, InteractiveObject.HasRigidbody: true });
        Assert.Equal(Vector3.One, bulb.Transform.LocalScale);
    }

    /// <summary>
    /// The point's event and the item's own event are separate callbacks in a detach. From either
    /// one, the new attachment must survive whatever the running detach still has to do.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_detach_listener_may_attach_the_item_elsewhere_at_once(bool listensToPoint)
    {
        var (point, home) = (MakePoint(_socket), MakePoint(_shelf));
        var bulb = MakeItem(_home);
        Attach(bulb, point);
        if (listensToPoint)
            point.OnItemDetached.AddCallback(item => item.ForceAttach(home));
        else
            bulb.OnDetached.AddCallback(() => bulb.ForceAttach(home));

        bulb.ForceDetach();
        _room.Play(0.5f);
        AssertAttached(bulb, home);
        Assert.Equal(home.Transform, bulb.Transform.Parent);
    }

    [Fact]
    public void An_item_deactivated_while_attaching_is_still_notified_that_it_settled()
    {
        var point = MakePoint(_socket);
        var bulb = MakeItem(_shelf, isFinal: true);
        bulb.ForceAttach(point);
        _room.Tick(3);
        // The reaction is cut short after three ticks. The item must still end up in its final
        // place at once, while the notification waits until the point is active again.
        point.Object.ActiveSelf = false;
        _room.Play(0.5f);
        AssertAttached(bulb, point);
        Assert.Equal(["attached"], _heard);

        point.Object.ActiveSelf = true;
        _room.Play(0.5f);
        AssertAttached(bulb, point);
        Assert.Equal(["attached", "settled for good"], _heard);
    }

    [Fact]
    public void An_attach_point_may_eject_an_unwanted_item_at_once()
    {
        var point = MakePoint(_socket);
        var bulb = MakeItem(_shelf);
        (point._Delegates.OnItemAttached, point._Delegates.OnItemDetached) = (new(), new());
        point._Delegates.OnItemAttached.Subscribe(() => _heard.Add("point occupied"));
        point._Delegates.OnItemDetached.Subscribe(() => _heard.Add("point empty"));
        // MakePoint registered its own listener first, so "attached" is recorded before this one
        // throws the item out.
        point.OnItemAttached.AddCallback(static item => item.ForceDetach(useAttachTimeout: true));
        Attach(bulb, point);
        // "point occupied" is missing on purpose: the item has already gone when the point would
        // raise that delegate, but "point empty" is still raised.
        Assert.Equal(["attached", "detached", "point empty"], _heard);
        Assert.True(bulb is { Transform.Parent: null, InteractiveObject: { HasRigidbody: true, Rigidbody.isKinematic: false } });
    }

    [Fact]
    public void Items_start_a_level_on_their_attach_points()
    {
        var (socket, shelf) = (MakePoint(_socket), MakePoint(_shelf, id: 7));
        var first = MakeItem(_home, item => item._OptionalStartingAttachPoint = new AttachPointReference(_kind, 7));
        // Both items name the point with id 7. The first occupies it, so this one stays loose and
        // does not fall back to the socket, which has the same kind. The restored item ignores its
        // starting point because LoadedFromSave is set.
        var late = MakeItem(_home, item => item._OptionalStartingAttachPoint = new AttachPointReference(_kind, 7));
        var restored = MakeItem(_home, item =>
            (item._OptionalStartingAttachPoint, item.LoadedFromSave) = (new AttachPointReference(_kind), true)
        );
        _room.Play(0.5f);
        AssertAttached(first, shelf);
        Assert.Equal((false, false, null), (late.IsAttached, restored.IsAttached, socket.AttachedItem));
    }

    [Fact]
    public void A_level_may_override_the_starting_attach_point_even_for_an_item_that_must_be_held()
    {
        var (socket, shelf) = (MakePoint(_socket), MakePoint(_shelf, id: 7));
        var level = new LevelData { Name = "Museum" };
        new SceneObject("Levels").Add(new LevelManager()).OverrideLevelData(level);
        var bulb = MakeItem(_home, item =>
        {
            (item._canAttachIfNotHeld, item._OptionalStartingAttachPoint) = (false, new AttachPointReference(_kind));
            // The first entry belongs to another level and holds null, so it must be passed over.
            // The second matches the current level and wins over the item's own starting point.
            item._StartingAttachPointLevelOverride = [new(new LevelData(), null), new(level, new AttachPointReference(_kind, 7))];
        });
        AssertAttached(bulb, shelf);

        bulb.ForceAttach(socket, forceDetachFirst: true);
        // The detach goes through, but the new attachment is refused because nobody holds the
        // item. Only the start of a level gets round that rule.
        Assert.False(bulb.IsAttached);
    }

    [Fact]
    public void The_ghost_shows_on_the_nearest_attach_point_until_the_items_last_collider_leaves()
    {
        new SceneObject("Highlights").Add(
            new VXHighlightManager { _HighlightMaterial = new(Shader.UNLIT), _GhostMaterial = new(Shader.UNLIT) }
        );
        var (left, right) = (MakePoint(_socket - new Vector3(0.08f, 0, 0)), MakePoint(_socket + new Vector3(0.08f, 0, 0)));
        var bulb = MakeItem(_home);
        Grab();
        MoveHandTo(_socket + new Vector3(-0.02f, 0, 0));
        Assert.Equal((true, false), (ShowsGhost(left), ShowsGhost(right)));
        MoveHandTo(_socket + new Vector3(0.02f, 0, 0));
        Assert.Equal((false, true), (ShowsGhost(left), ShowsGhost(right)));

        // Only the cap still overlaps the trigger.
        MoveHandTo(_socket + new Vector3(0.02f, -0.16f, 0));
        // The cap's top is 0.085 m below the centre and its edge 0.035 m to the side, about 0.09 m
        // in all and inside the 0.12 m radius. The body's nearest edge is about 0.14 m away, so
        // its exit alone must not remove the ghost.
        Assert.True(ShowsGhost(right));
        MoveHandTo(_socket + new Vector3(0.02f, -0.3f, 0));
        Assert.Equal((false, false, false), (ShowsGhost(left), ShowsGhost(right), bulb.HasNearbyAttachPoint));

        static bool ShowsGhost(ItemAttachPoint point) => point.Object.GetInChildren<VXObjectGhost>() is not null;
    }

    [Fact]
    public void An_item_that_does_not_fit_or_has_just_detached_does_not_attach()
    {
        var (point, hook) = (MakePoint(_socket), MakePoint(_shelf, kind: new AttachPointData { Name = "Hook" }));
        var bulb = MakeItem(_home);
        bulb.ForceAttach(hook);
        // The item has a setting only for _kind, so the hook does not fit. The refusal is silent,
        // as the empty error list at the end shows.
        Assert.False(bulb.IsAttached);

        bulb.ForceAttach(point);
        bulb.ForceDetach(useAttachTimeout: true);
        _room.Play(0.18f);
        bulb.ForceAttach(point);
        // 0.18 s after the detach the item is still refused, and at 0.22 s it is accepted, so the
        // timeout has to end between the two.
        Assert.False(bulb.IsAttached);

        _room.Play(0.04f);
        bulb.ForceAttach(point);
        Assert.True(bulb.IsAttached);
        Assert.Empty(_room.Errors);
    }

    [Fact]
    public void An_item_released_by_its_attach_point_can_be_carried_away()
    {
        var point = MakePoint(_home);
        var bulb = MakeItem(_shelf);
        Attach(bulb, point);
        point.DetachAll();
        _room.Play(0.5f);
        Grab();
        // The item was let go at the very centre of the point, where a carried item would normally
        // attach by itself. Waiting past the cooldown shows that the point does not take it back
        // until it has left.
        _room.Play(0.5f);
        Assert.Equal((false, true), (bulb.IsAttached, bulb.InteractiveObject.HasInteractor()));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_item_detached_in_the_first_step_of_its_reaction_keeps_its_rigid_body(bool byListener)
    {
        var point = MakePoint(_socket);
        var bulb = MakeItem(_shelf, reaction: byListener ? null : new DetachingReaction());
        if (byListener)
            bulb.AttachReaction!.OnReactionStart.AddCallback(_ => bulb.ForceDetach());

        Attach(bulb, point);
        // The item is still where it started. If the routine of DetachingReaction ran on after its
        // yield, it would put the now parentless item at the world origin.
        Assert.Equal(
            (_shelf, true, true),
            (bulb.Transform.Position, bulb.InteractiveObject.HasRigidbody, bulb.InteractiveObject.CanBeSelected())
        );
        Assert.Equal(["attached", "detached"], _heard);
    }

    [Fact]
    public void A_reaction_without_an_attach_point_is_canceled_with_an_error()
    {
        var reaction = MakeItem(_home).AttachReaction!;
        reaction.OnReactionCanceled.AddCallback(settings => _heard.Add(settings is null ? "nowhere" : "somewhere"));
        reaction.CancelReaction();
        reaction.PlayReaction(new AttachSettings { _AttachPoint = _kind });
        reaction.CancelReaction();
        // Just one cancellation, with null settings, may come out of the three calls, although
        // CancelReaction is called once before anything was played and once after a play that had
        // nowhere to go.
        Assert.Equal(["nowhere"], _heard);
        Assert.Equal(["Object is not actually attached to anything!"], _room.Errors);
    }

    [Fact]
    public void A_new_attach_point_is_not_grabbable_and_ignores_items_already_inside_it()
    {
        var bulb = MakeItem(_socket);
        // The order matters: the item is there first and the point appears around it, so the item
        // never enters the trigger from outside.
        var point = MakePoint(_socket);
        _room.Play(0.5f);
        Assert.Equal((false, Layers.Find("NoGrab")), (bulb.IsAttached, point.Object.Layer));
    }

    [Fact]
    public void A_reaction_may_deactivate_an_item_on_a_final_attach_point()
    {
        var point = MakePoint(_socket);
        var bulb = MakeItem(_shelf, isFinal: true, reaction: new DeactivatingReaction());
        Attach(bulb, point);
        // "detached" comes last because the reaction deactivates the item only after the base
        // class has reported that it settled. The item then stays under the point, as inactive
        // items do.
        Assert.Equal(["attached", "settled for good", "detached"], _heard);
        Assert.Equal((false, point.Transform), (bulb.Object.ActiveSelf, bulb.Transform.Parent));
        Assert.Empty(_room.Errors);
    }

    [Fact]
    public void An_item_sent_into_a_closed_pocket_takes_the_pockets_scale_not_that_of_its_last_attach_point()
    {
        var slots = new AttachPointData { Name = "InventorySlot" };
        var (point, pocket) = (MakePoint(_socket), MakePoint(_shelf, kind: slots));
        pocket.Object.ActiveSelf = false;
        var key = MakeItem(_home, item => item._ItemAttachData = new()
            {
                _attachSettings =
                [
                    new() { _AttachPoint = _kind },
                    new()
                    {
                        _AttachPoint = slots,
                        _TransformData = new() { Scale = new Vector3(0.5f) },
                    },
                ],
            });
        Attach(key, point);
        // The pocket is inactive, so no timed reaction can play there. One tick after it opens,
        // the item must already have its final place and the scale from the setting for the
        // pocket's kind.
        key.ForceAttach(pocket, forceDetachFirst: true);
        pocket.Object.ActiveSelf = true;
        _room.Tick();
        AssertAttached(key, pocket);
        Assert.Equal((new Vector3(0.5f), true), (key.Transform.LocalScale, key.InteractiveObject.CanBeSelected()));
    }

    [Fact]
    public void An_attach_point_for_two_reports_the_settled_item_and_may_keep_both()
    {
        var point = MakePoint(_socket);
        point._maxObjectsToAttach = 2;
        var (first, second) = (MakeItem(_home), MakeItem(_shelf));
        var settled = new List<AttachableItem>();
        point.OnItemReactionComplete.AddCallback(settled.Add);
        first.ForceAttach(point);
        _room.Tick(3);
        second.ForceAttach(point);
        // Both items are still in their reactions at this moment. Settling normally makes an item
        // selectable, so the point has to remember this choice and apply it when each one
        // finishes, and again after being switched off and on.
        point.SetAttachedObjectsSelectable(false);
        _room.Play(0.5f);
        Assert.Equal([first, second], settled);
        Assert.DoesNotContain(settled, static item => item.InteractiveObject.CanBeSelected());

        foreach (var isActive in (bool[])[false, true])
        {
            point.Object.ActiveSelf = isActive;
            _room.Tick(2);
        }

        Assert.DoesNotContain(settled, static item => item.InteractiveObject.CanBeSelected());
    }

    /// <summary>
    /// A capacity of 2 leaves one of the three nails loose. A capacity of 0 does not mean none: all
    /// three attach, and HasMaxObjectsAttached is still true.
    /// </summary>
    [Theory]
    [InlineData(2, 2)]
    [InlineData(0, 3)]
    public void Plain_objects_attach_to_a_plain_attach_point_up_to_its_capacity(int room, int expected)
    {
        var magnet = Playroom.Box("Magnet", _shelf, Vector3.One * 0.5f).Add(new AttachAction { _maxObjectsToAttach = room });
        AttachableProperty[] nails =
        [
            .. Enumerable
                .Range(-1, 3)
                .Select(i =>
                    Playroom
                        .AddItem(new VXPhysicsInteractiveObject(), _shelf + new Vector3(i * 0.15f, 0, 0))
                        .Object.Add(new AttachableProperty())
                ),
        ];
        _room.Tick(3);
        // These objects keep their rigid body and only become kinematic, unlike items on an
        // ItemAttachPoint, which lose theirs.
        Assert.Equal(
            expected,
            nails.Count(nail => nail.Transform.Parent == magnet.Transform && nail.InteractiveObject.Rigidbody.isKinematic)
        );
        Assert.True(magnet.HasMaxObjectsAttached);

        magnet.DetachAll();
        Assert.All(nails, static nail => Assert.Equal((false, null), (nail.IsAttached, nail.Transform.Parent)));
    }

    ItemAttachPoint MakePoint(Vector3 position, int id = 0, AttachPointData? kind = null)
    {
        var place = new SceneObject("Point") { Transform = { Position = position } };
        place.Add(new SphereCollider { Radius = 0.12f, IsTrigger = true });
        var point = place.Add(new ItemAttachPoint { _Data = kind ?? _kind, _uniqueID = id });
        point.OnItemAttached.AddCallback(_ => _heard.Add("attached"));
        point.OnItemDetached.AddCallback(_ => _heard.Add("detached"));
        point.OnItemReactionComplete.AddCallback(_ => _heard.Add("settled"));
        point.OnFinalItemAttached.AddCallback(_ => _heard.Add("settled for good"));
        _room.Tick(4);
        return point;
    }

    /// <summary>Makes an item with two colliders, which is the case most likely to break attaching.</summary>
    AttachableItem MakeItem(Vector3 position, Action<AttachableItem>? set = null, bool isFinal = false, AttachReactionBase? reaction = null)
    {
        var thing = Playroom.Box("Bulb", position, new Vector3(0.05f));
        var cap = new SceneObject("Cap", thing.Transform);
        // The cap sits directly on top of the body, so the two colliders enter and leave a trigger
        // at different moments.
        cap.Transform.LocalPosition = new Vector3(0, 0.05f, 0);
        cap.Add(new BoxCollider { Size = new Vector3(0.05f) });
        thing.Add(new MeshRenderer { Mesh = Mesh.Quad() });
        thing.Add(new Body { UsesGravity = false });
        thing.Add(new VXPhysicsInteractiveObject());
        thing.Add(new Item { _Data = new ItemData() });
        thing.Add(reaction ?? new AttachReactionBase());
        var item = new AttachableItem
        {
            _ItemAttachData = new ItemAttachData
            {
                _attachSettings = [new AttachSettings { _AttachPoint = _kind, _finalAttachPoint = isFinal }],
            },
        };
        // The callback runs after the defaults and before the item joins the object, so starting
        // points are in place when it wakes up. A callback that replaces _ItemAttachData also
        // discards isFinal.
        set?.Invoke(item);
        thing.Add(item);
        // Wait for the item to initialize before a test changes whether it can be grabbed.
        _room.Play(0.3f);
        return item;
    }

    void Grab()
    {
        _room.SqueezeRight();
        _room.Tick(2);
    }

    /// <summary>Lets go, and waits until the item has settled.</summary>
    void Release()
    {
        _room.SqueezeRight(false);
        _room.Play(0.5f);
    }

    /// <summary>Attaches an item without a hand, and waits until it has settled.</summary>
    void Attach(AttachableItem item, ItemAttachPoint point)
    {
        item.ForceAttach(point);
        _room.Play(0.5f);
    }

    /// <summary>Moves the right hand to a position at human speed.</summary>
    void MoveHandTo(Vector3 goal)
    {
        var from = _room.Right.Transform.Position;
        // At most 0.012 m per tick: from _home to 0.08 m behind the socket is 0.52 m, which makes
        // 44 steps. If the hand is already there, steps is 0 and the loop, with its division, is
        // skipped.
        var steps = (int)MathF.Ceiling(Vector3.Distance(from, goal) / 0.012f);
        for (var i = 1; i <= steps; i++)
        {
            _room.MoveRight(Vector3.Lerp(from, goal, (float)i / steps));
            _room.Tick();
        }

        // A held item needs a few more ticks to catch up with the hand after its last step.
        _room.Tick(5);
    }

    static void AssertAttached(AttachableItem item, ItemAttachPoint point)
    {
        Assert.Equal((true, point, item), (item.IsAttached, item.AttachPoint, point.AttachedItem));
        // This holds only once the reaction has finished, so callers have to let the item settle
        // first.
        Assert.Equal((Vector3.Zero, false), (item.Transform.LocalPosition, item.InteractiveObject.HasRigidbody));
    }

    sealed class DetachingReaction : AttachReactionBase
    {
        protected override IEnumerator GetReactionRoutine(AttachSettings settings)
        {
            AttachableItem.ForceDetach();
            // The detach happens in the first step, so code after this point runs only if the
            // routine wrongly outlives it.
            yield return null;
            Transform.LocalPosition = Vector3.Zero;
        }
    }

    sealed class DeactivatingReaction : AttachReactionBase
    {
        protected override void ReactionComplete()
        {
            // The base call has to come first, because it sends the settled notification, which
            // must go out while the item is still active and attached.
            base.ReactionComplete();
            Object.ActiveSelf = !_currentAttachSettings.IsFinalAttachPoint;
        }
    }
}
