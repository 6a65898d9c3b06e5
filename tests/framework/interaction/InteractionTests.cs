/// <summary>
/// Drives simulated hands through a room of interactive objects and checks what they hover, hold
/// and report. A test usually places items with Playroom.AddItem, moves a hand, lets ticks pass so
/// that hovering catches up, then squeezes or opens the hand and asserts. Callbacks write short
/// strings into _events, so the order of calls and the state seen inside them can be compared as
/// one list. xUnit builds a new instance for each test case, so the room and the list start fresh,
/// and Dispose takes the room down afterwards. The nested classes at the end open up protected
/// hooks or replace parts of a hand that would get in the way.
/// </summary>
public sealed class InteractionTests : IDisposable
{
    static readonly Vector3 _position = new(0, 1.2f, 0.4f);
    /// <summary>
    /// Half a metre to the right of _position. The tests use it as a spot from which a hand no
    /// longer hovers, touches or activates what lies at _position.
    /// </summary>
    static readonly Vector3 _away = new(0.5f, 1.2f, 0.4f);

    readonly Playroom _room = new();
    readonly List<string> _events = [];

    public void Dispose() => _room.Dispose();

    [Theory]
    [InlineData(0, 1, 2)]
    [InlineData(1, 0, 2)]
    [InlineData(2, 1, 0)]
    public void Each_of_three_nested_objects_owns_its_own_collider(int first, int second, int third)
    {
        // Indexed by depth, with 0 outermost, whatever the order of creation. In the case (2, 1,
        // 0) the innermost object is made first and still ends up in nested[2].
        var nested = new VXPhysicsInteractiveObject[3];
        new Template("Nest", () =>
        {
            foreach (var depth in (int[])[first, second, third])
                nested[depth] = Playroom.AddItem(new VXPhysicsInteractiveObject(), new Vector3(depth, 2, 0));

            // The objects stand a metre apart along X, so their colliders are told apart by the
            // hierarchy alone and not by overlap.
            nested[1].Transform.SetParent(nested[0].Transform);
            nested[2].Transform.SetParent(nested[1].Transform);
            return nested[0].Object;
        }).Instantiate();
        // Compares element by element: each collider must lead to the object at its own index and
        // not to a parent or child.
        Assert.Equal(nested, nested.Select(Owner));

        // Destroy is called on the component and not on its Object. nested[2] hangs below it in
        // the hierarchy and must keep its own collider after the tick.
        nested[1].Destroy();
        _room.Tick();
        Assert.Same(nested[2], Owner(nested[2]));

        static VXInteractiveObjectBase? Owner(Component obj) =>
            VXInteractiveObjectManager.GetInteractiveObjectFromCollider(obj.Object.Get<Collider>()!);
    }

    [Fact]
    public void Grab_events_are_raised_in_the_order_that_the_game_relies_on()
    {
        // The recorder writes into the same list as the callbacks below, so overridden hooks and
        // listeners show up in one common sequence.
        var thing = Playroom.AddItem(new HookRecorder { Calls = _events }, _position);
        thing.OnHoverEnterByInteractor.AddCallback((_, _) => _events.Add("hover list"));
        thing.OnHoverExitByInteractor.AddCallback((_, _) => _events.Add("hover exit list"));
        // Notes what a listener can see during the call. The expected "True, False" means that the
        // object already knows its hand while the hand does not yet report a held object.
        thing.OnSelectByInteractor.AddCallback(
            (_, hand) => _events.Add($"select list, {thing.GetInteractor() == hand}, {hand.HasSelectedInteractiveObject()}")
        );
        // The expected "True" means that the object still has its hand while the deselect
        // listeners run, so they can ask for it.
        thing.OnDeselectByInteractor.AddCallback((_, _) => _events.Add($"deselect list, {thing.HasInteractor()}"));
        VXInteractorManager.Events.OnSelect.Subscribe((place, _) => _events.Add($"manager, {place == thing.Object}"));
        var hand = _room.Right.Events;
        hand.OnSelectDown.Subscribe(() => _events.Add("down"));
        hand.OnSelectUp.Subscribe(() => _events.Add("up"));
        hand.OnInteractiveObjectHoverEnter.Subscribe(_ => _events.Add("hand hovers"));
        hand.OnInteractiveObjectHoverExit.Subscribe(_ => _events.Add("hand leaves"));
        hand.OnInteractiveObjectSelect.Subscribe(_ => _events.Add("hand selects"));
        hand.OnInteractiveObjectDeselect.Subscribe(_ => _events.Add("hand deselects"));

        _room.MoveRight(_position);
        _room.Tick(3);
        // Drain hands over what has been collected and empties the list, so each assertion covers
        // only the events since the one before.
        Assert.Equal(["hand hovers", "hover hook", "hover list"], _events.Drain());

        _room.SqueezeRight();
        _room.Tick(5);
        Assert.Equal(["down", "manager, True", "select list, True, False", "hand selects", "select hook"], _events.Drain());

        _room.SqueezeRight(false);
        _room.Tick(5);
        // Opening the hand over the item ends the hold and starts a new hover. Only the hand
        // reports a leave here: the object's own hover exit hook and list stay silent until the
        // hand really moves off.
        Assert.Equal(
            ["up", "hand deselects", "deselect hook", "deselect list, True", "hand leaves", "hand hovers", "hover hook", "hover list"],
            _events.Drain()
        );

        _room.MoveRight(_away);
        _room.Tick(3);
        Assert.Equal(["hand leaves", "hover exit hook", "hover exit list"], _events.Drain());

        // With nothing in reach a squeeze yields the bare button events, with no select or
        // deselect.
        _room.SqueezeRight();
        _room.SqueezeRight(false);
        Assert.Equal(["down", "up"], _events.Drain());
    }

    [Fact]
    public void A_hand_hovers_the_nearest_item_but_none_behind_its_palm_and_a_bodys_colliders_count_as_one()
    {
        // From a hand at _position this item is 0.12 away and the next one 0.10, so the difference
        // to be noticed is two centimetres.
        var far = Playroom.AddItem(new VXPhysicsInteractiveObject(), _position + new Vector3(0.12f, 0, 0));
        var near = Playroom.AddItem(new VXPhysicsInteractiveObject(), _position - new Vector3(0.1f, 0, 0));
        // A second collider below the near item, without an interactive object of its own. Moving
        // from one collider to the other must not count as a new hover.
        new SceneObject("Part", near.Transform).Add(new SphereCollider { Radius = 0.06f });
        var entered = 0;
        near.OnHoverEnterByInteractor.AddCallback((_, _) => entered++);

        // The right palm faces along -Z.
        _room.MoveRight(_position);
        _room.Tick(3);
        Assert.Same(near, _room.Right.GetHoveredInteractiveObject());
        // Shifts the hand towards the near item and along the palm's direction. The count of one
        // shows that the hover went on without a break although the hand moved among both
        // colliders.
        _room.MoveRight(_position - new Vector3(0.03f, 0, 0.05f));
        _room.Tick(3);
        Assert.Equal(1, entered);

        // Now the far item is 0.12 - 0.02 = 0.10 away and the near one 0.10 + 0.02 = 0.12, so the
        // choice flips.
        _room.MoveRight(_position + new Vector3(0.02f, 0, 0));
        _room.Tick(3);
        Assert.Same(far, _room.Right.GetHoveredInteractiveObject());

        // The item lies 0.09 from the hand along +Z, which is behind a palm that faces -Z. It is
        // closer than anything hovered before and still does not count.
        _room.MoveRight(far.Transform.Position - new Vector3(0, 0, 0.09f));
        _room.Tick(3);
        Assert.Null(_room.Right.GetHoveredInteractiveObject());
        // Same place, but half a turn about Y points the palm along +Z, at the item.
        _room.MoveRight(far.Transform.Position - new Vector3(0, 0, 0.09f), Rotations.Euler(0, 180, 0));
        _room.Tick(3);
        Assert.Same(far, _room.Right.GetHoveredInteractiveObject());
    }

    [Fact]
    public void Of_two_objects_on_one_body_the_nearer_is_hovered()
    {
        var box = Playroom.AddItem(new VXPhysicsInteractiveObject(), _position);
        var match = Playroom.AddItem(new VXPhysicsInteractiveObject(), _position + new Vector3(0.1f, 0, 0));
        match.Transform.SetParent(box.Transform);
        // Without a body of its own the match belongs to the box's body through its parent, so the
        // body alone can't tell which of the two is meant.
        match.Rigidbody.RemoveRigidbody();
        // The second round reaches the box coming from the match, which the first round does not
        // cover.
        for (var i = 0; i < 2; i++)
        {
            // The cast gives the collection expression its type, since the two variables could
            // otherwise not be listed inline in a foreach.
            foreach (var thing in (VXInteractiveObjectBase[])[box, match])
            {
                _room.MoveRight(thing.Transform.Position);
                _room.Tick(3);
                Assert.Same(thing, _room.Right.GetHoveredInteractiveObject());
            }
        }
    }

    [Fact]
    public void A_listener_refuses_a_grab_by_making_the_object_unselectable()
    {
        var thing = Playroom.AddItem(new VXPhysicsInteractiveObject(), _position);
        // Runs in the middle of the grab. Making the object unselectable at this point has to undo
        // a hold that is just being set up.
        thing.OnSelectByInteractor.AddCallback((_, _) => thing.SetCanBeSelected(false));
        thing.OnDeselectByInteractor.AddCallback((_, _) => _events.Add("let go"));
        _room.MoveRight(_position);
        _room.Play(0.3f);
        _room.SqueezeRight();
        // Both sides must have forgotten the hold. If only one did, the hand would stay occupied
        // or the object would stay taken.
        Assert.Equal((false, false), (thing.HasInteractor(), _room.Right.HasSelectedInteractiveObject()));
        Assert.Equal(["let go"], _events);

        // The hand is free for the next thing.
        var next = Playroom.AddItem(new VXPhysicsInteractiveObject(), _away);
        // The hand is still closed from the refused grab. It has to open first, or the squeeze
        // below would be no new press.
        _room.SqueezeRight(false);
        _room.MoveRight(_away);
        _room.Tick(3);
        _room.SqueezeRight();
        Assert.Same(_room.Right, next.GetInteractor());
    }

    [Fact]
    public void A_hand_that_turns_from_an_item_to_a_far_button_hovers_neither()
    {
        // Both places share X and Y, so a hand at the first one that is turned by 180 degrees has
        // the second straight ahead, 1.5 - 0.3 = 1.2 metres away.
        var (near, far) = (new Vector3(0, 1.5f, 0.3f), new Vector3(0, 1.5f, 1.5f));
        var hand = new SceneObject("Plain hand") { Transform = { Position = near, Rotation = Rotations.Euler(0, 180, 0) } }.Add(
            new PlainHand()
        );
        var thing = Playroom.AddItem(new VXPhysicsInteractiveObject(), near);
        _room.Tick(3);
        Assert.Same(thing, hand.GetHoveredInteractiveObject());

        Playroom.AddItem(new VXTouchInteractiveObject(), far);
        // Takes the hovered item out of reach and leaves the button as the only thing ahead. The
        // old hover must end and the button must not take its place.
        thing.Transform.Position = new Vector3(3, 1, 0);
        _room.Tick(3);
        Assert.Null(hand.GetHoveredInteractiveObject());
    }

    [Fact]
    public void With_nothing_near_a_hand_hovers_what_it_points_at_and_the_player_looks_at()
    {
        // The head stands at 1.6 and looks along Z.
        var thing = Playroom.AddItem(new VXPhysicsInteractiveObject(), new Vector3(0, 1.5f, 1.5f));
        // Switched on by the test, because the item is 1.2 metres from the hand, well outside the
        // reach of a plain grab.
        _room.Right._useDistanceGrab = true;
        var pointing = Rotations.Euler(0, 180, 0);
        _room.MoveRight(new Vector3(0, 1.5f, 0.3f), pointing);
        _room.Tick(3);
        Assert.Same(thing, _room.Right.GetHoveredInteractiveObject());

        // Stands at 0.8, between the hand at 0.3 and the item at 1.5, and is only two centimetres
        // thick. It must break the distance hover.
        var wall = Playroom.Box("Wall", new Vector3(0, 1.5f, 0.8f), new Vector3(2, 2, 0.02f));
        _room.Tick(3);
        Assert.Null(_room.Right.GetHoveredInteractiveObject());
        wall.Destroy();

        // Item and hand move sideways together, so the hand still points straight at the item.
        // From above the origin, however, the item is about 41 degrees off the Z axis (1.3 across,
        // 1.5 ahead), which is too far from where the player looks.
        thing.Transform.Position = new Vector3(1.3f, 1.5f, 1.5f);
        _room.MoveRight(new Vector3(1.3f, 1.5f, 0.3f), pointing);
        _room.Tick(3);
        Assert.Null(_room.Right.GetHoveredInteractiveObject());
    }

    [Fact]
    public void An_item_released_by_the_other_hand_can_be_distance_grabbed_at_once()
    {
        // Without gravity on release the item stays at 1.5 metres when the left hand opens.
        // Otherwise it would fall out of the right hand's line before the last assertion.
        var thing = Playroom.AddItem(
            new VXPhysicsInteractiveObject { physicsOptions = new() { enableGravityOnRelease = false } },
            new Vector3(0, 1.5f, 1.5f)
        );
        _room.MoveLeft(thing.Transform.Position);
        _room.Tick(3);
        _room.SqueezeLeft();
        _room.Right._useDistanceGrab = true;
        _room.MoveRight(new Vector3(0, 1.5f, 0.3f), Rotations.Euler(0, 180, 0));
        _room.Tick(3);
        // The right hand points at the item, but what another hand holds is not offered for a
        // distance grab.
        Assert.Null(_room.Right.GetHoveredInteractiveObject());
        _room.SqueezeLeft(false);
        _room.Tick(3);
        Assert.Same(thing, _room.Right.GetHoveredInteractiveObject());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_item_forced_into_a_full_or_opening_hand_replaces_the_held_one(bool isOpening)
    {
        var (first, next) = (
            Playroom.AddItem(new VXPhysicsInteractiveObject(), _position),
            Playroom.AddItem(new VXPhysicsInteractiveObject(), _position + new Vector3(0.15f, 0, 0))
        );
        _room.MoveRight(_position);
        _room.Tick(3);
        _room.SqueezeRight();
        if (isOpening)
        {
            // The replacement is forced in from the deselect listener, while the hand is still
            // busy letting go of the first item. The end of that release must not wipe out the new
            // hold.
            first.OnDeselectByInteractor.AddCallback((_, hand) => hand.ForceSelect(next));
            _room.SqueezeRight(false);
        }
        else
        {
            _room.Right.ForceSelect(next);
        }

        Assert.Same(next, _room.Right.GetSelectedInteractiveObject());
        Assert.False(first.HasInteractor());
        // After the direct swap the hand is still closed, after the other one it is open although
        // it holds something. A squeeze and a release must bring both cases to an ordinary letting
        // go.
        _room.SqueezeRight();
        _room.SqueezeRight(false);
        Assert.False(next.HasInteractor());
    }

    [Fact]
    public void Selectability_follows_the_level_changes_once_that_has_started_and_drops_a_held_item()
    {
        var (here, elsewhere) = (new LevelData(), new LevelData());
        // The current level is fixed before the item is added, because the item's starting
        // overrides are matched against it.
        new SceneObject("Levels").Add(new LevelManager()).OverrideLevelData(here);
        var thing = new VXPhysicsInteractiveObject
        {
            _startingSelectabilityOverrides = [new(elsewhere, true), new(here, false), new(here, true)],
        };
        Playroom.AddItem(thing, _position);
        thing.OnCanBeSelectedUpdated.AddCallback(can => _events.Add($"{can}"));
        // Setting it before any time has passed raises the event, but the object stays
        // unselectable. The same call works after the 0.3 seconds below.
        thing.SetCanBeSelected(true);
        Assert.False(thing.CanBeSelected());

        _room.Play(0.3f);
        thing.SetCanBeSelected(true);
        _room.MoveRight(_position);
        _room.Tick(3);
        _room.SqueezeRight();
        Assert.True(_room.Right.HasSelectedInteractiveObject());
        // Taking away selectability drops the item at once, without another Tick call.
        thing.SetCanBeSelected(false);
        Assert.False(_room.Right.HasSelectedInteractiveObject());
        // The entries match the three SetCanBeSelected calls in order, including the early one
        // that had no effect on CanBeSelected.
        Assert.Equal(["True", "True", "False"], _events);
    }

    [Fact]
    public void A_thing_that_two_are_busy_with_is_free_once_both_are_done()
    {
        var thing = new VXPhysicsInteractiveObject();
        Playroom.AddItem(thing, _position);
        _room.Play(0.3f);
        thing.LockSelection("press");
        thing.LockSelection("oven");
        // The same name a second time adds nothing: a single unlock for "oven" is enough below.
        // Locks are therefore held by name and not counted.
        thing.LockSelection("oven");
        thing.UnlockSelection("press");
        // A lock makes CanBeSelected false but leaves IsSelectable true, so the two answer
        // different questions.
        Assert.Equal((false, true), (thing.CanBeSelected(), thing.IsSelectable));

        thing.UnlockSelection("oven");
        Assert.True(thing.CanBeSelected());
    }

    [Fact]
    public void A_child_item_can_be_grabbed_separately_unless_its_parent_forbids_it()
    {
        var (whole, part) = (new VXPhysicsInteractiveObject(), new VXPhysicsInteractiveObject());
        var table = new Template("Table", () =>
        {
            var top = Playroom.AddItem(whole, _position).Object;
            // The part gets its parent inside the template's factory, so it is already nested when
            // the table is instantiated.
            Playroom.AddItem(part, _position + new Vector3(0, 0.1f, 0)).Transform.SetParent(top.Transform);
            return top;
        }).Instantiate();
        var cup = part.Object;
        Assert.Same(part, VXInteractiveObjectManager.GetInteractiveObjectFromCollider(cup.Get<Collider>()!));

        // Being a child in the hierarchy is not enough for the blockers and layers below. The part
        // has to be registered with the whole.
        whole.AddChildInteractiveObject(part);
        whole.SetChildInteractionAttachBlocker(true);
        whole.SetChildInteractionHoverBlocker(true);
        // The two blockers are independent. With the attach blocker gone the hover blocker alone
        // still keeps the part from being selected.
        whole.SetChildInteractionAttachBlocker(false);
        Assert.False(part.CanBeSelected());
        whole.SetChildInteractionHoverBlocker(false);
        Assert.True(part.CanBeSelected());

        var pocket = Layers.Define("ItemInInventory");
        // With children included, the cup changes layer along with the table.
        whole.OverrideColliderLayers(pocket, includeChildInteractiveObjects: true);
        Assert.Equal(pocket, cup.Layer);
        whole.RemoveChildInteractiveObject(part);
        // Removing the part gives it back its own layer, while the table keeps the override that
        // is still in force.
        Assert.Equal((pocket, Layers.DEFAULT), (table.Layer, cup.Layer));
    }

    [Fact]
    public void A_second_hand_for_the_same_controller_is_refused_and_its_removal_leaves_the_first()
    {
        // The room's right hand already has this controller. The newcomer gets a logged error and
        // no exception, so the test goes on.
        var second = new SceneObject("Second").Add(new VXInteractorHand { controller = VXInput.Controller.RHandController });
        Assert.Contains(_room.Errors, static line =>
            line.StartsWith("Interactor type Hand is already registered for controller RHandController!", StringComparison.Ordinal)
        );
        // The removal of a hand that was refused must not clear the entry of the one that was
        // accepted.
        second.Object.Destroy();
        _room.Tick();
        var manager = VXInteractorManager.instance;
        Assert.Same(_room.Right, manager.GetInteractor(VXInteractorType.Hand, VXInput.Controller.RHandController));
        Assert.True(manager.IsChildOfInteractor(_room.Right.GetPickupTransform(), out var found));
        Assert.Same(_room.Right, found);

        _room.Right.Enabled = false;
        // Disabling the only hand of a controller removes its whole group, which leaves the left
        // hand's.
        Assert.Equal(1, manager.GetInteractorGroupCount());
        _room.Left.Enabled = false;
        Assert.Null(manager.GetInteractor(VXInteractorType.Hand, VXInput.Controller.LHandController));
    }

    [Fact]
    public void A_hand_that_throws_during_removal_is_still_removed()
    {
        var third = new SceneObject("Third").Add(new ThrowingHand { controller = VXInput.Controller.Gamepad });
        var manager = VXInteractorManager.instance;
        Assert.Same(third, manager.GetInteractor(VXInteractorType.Hand, VXInput.Controller.Gamepad));
        // Remove throws for this hand. The exception must not escape from this assignment, and the
        // manager must have dropped the hand all the same.
        third.Enabled = false;
        Assert.Null(manager.GetInteractor(VXInteractorType.Hand, VXInput.Controller.Gamepad));
        Assert.Contains(_room.LogLines, static line =>
            line.StartsWith("Interacter Group Array was null when Third", StringComparison.Ordinal)
        );
    }

    [Fact]
    public void Releasing_a_button_while_hands_are_paused_drops_nothing()
    {
        var thing = Playroom.AddItem(new VXPhysicsInteractiveObject(), _position);
        _room.MoveRight(_position);
        _room.Tick(3);
        _room.SqueezeRight();
        VXInteractorManager.instance.SetInteractionEnabled(false);
        // The opening falls into the pause and is not made up for afterwards. After resuming, the
        // open hand still holds the item until it is told to let go.
        _room.SqueezeRight(false);
        VXInteractorManager.instance.SetInteractionEnabled(true);
        _room.Tick(3);
        Assert.Same(_room.Right, thing.GetInteractor());
        VXInteractorManager.instance.ForceDeselectAll();
        Assert.False(thing.HasInteractor());
    }

    [Fact]
    public void An_activated_object_turns_on_and_off_as_a_closed_hand_enters_and_leaves()
    {
        var lamp = Playroom.AddItem(new VXActivatedInteractiveObject(), _position);
        lamp.OnActivate.Subscribe(() => _events.Add("on"));
        lamp.OnDeactivate.Subscribe(() => _events.Add("off"));
        lamp.OnDeselectByInteractor.AddCallback((_, _) => _events.Add("released"));

        _room.MoveRight(_away);
        _room.Tick(3);
        // The hand closes in empty space and is then moved in, so the lamp is switched by a closed
        // hand entering and not by a press on it.
        _room.SqueezeRight();
        _room.MoveRight(_position);
        _room.Tick(3);
        Assert.Equal(["on"], _events);
        _room.MoveRight(_away);
        _room.Tick(3);
        Assert.Equal(["on", "off", "released"], _events);
        _room.SqueezeRight(false);
        // Leaving already raised "released" once, and opening the hand raises it again. A listener
        // has to cope with two calls for one activation.
        Assert.Equal(["on", "off", "released", "released"], _events);
    }

    [Theory]
    [InlineData(false, "on")]
    [InlineData(true, "on off")]
    public void A_touch_rumbles_and_lasts_until_the_hand_leaves_or_another_hand_touches_a_toggle(bool isToggle, string afterSecondTouch)
    {
        var button = Playroom.AddItem(new VXTouchInteractiveObject { _distanceToActivate = 0.06f, _touchIsToggle = isToggle }, _position);
        button.OnActivate.Subscribe(() => _events.Add("on"));
        button.OnDeactivate.Subscribe(() => _events.Add("off"));
        // 0.1 is outside the activation distance of 0.06, so nothing may happen yet, not even a
        // rumble. The next position, 0.05, is inside.
        _room.MoveRight(_position + new Vector3(0.1f, 0, 0));
        _room.Tick(3);
        Assert.Empty(_events);
        Assert.Equal(0, Headset.Right.Rumble);

        _room.MoveRight(_position + new Vector3(0.05f, 0, 0));
        _room.Tick(3);
        Assert.Equal(0.1f, Headset.Right.Rumble);
        _room.MoveRight(_away);
        _room.Tick(3);
        Assert.Equal(["on", "off"], _events);

        _events.Clear();
        _room.MoveRight(_position);
        _room.Tick(3);
        // The right hand still touches. For a toggle the second hand switches off, giving "on
        // off"; otherwise the button simply stays on.
        _room.MoveLeft(_position);
        _room.Tick(3);
        Assert.Equal(afterSecondTouch, string.Join(' ', _events));

        _room.MoveLeft(_away);
        _room.MoveRight(_away);
        _room.Tick(3);
        // Both cases end alike. The toggle was already off, so the hands leaving must not raise a
        // second "off".
        Assert.Equal(["on", "off"], _events);
    }

    [Fact]
    public void A_button_under_both_hands_is_let_go_when_the_last_one_leaves_or_is_switched_off()
    {
        var button = Playroom.AddItem(new VXTouchInteractiveObject { _distanceToActivate = 0.06f }, _position);
        _room.MoveRight(_position);
        _room.MoveLeft(_position);
        _room.Tick(3);
        Assert.Equal((true, 2), (button.IsActivated, button.HoveringInteractors.Count));
        _room.MoveRight(_away);
        _room.Tick(3);
        Assert.True(button.IsActivated);
        // Disabling the last hand counts as its leaving, and the button lets go without a tick.
        _room.Left.Enabled = false;
        Assert.False(button.IsActivated);
    }

    [Fact]
    public void A_proximity_object_reports_the_first_and_last_hand_and_rumbles_them()
    {
        _room.Right.Object.Add(new ProximityInteractor());
        _room.Left.Object.Add(new ProximityInteractor());
        var ball = new SceneObject("Ball");
        ball.Transform.Position = _position;
        var plasma = ball.Add(new Plasma { _InteractionCenter = ball.Transform, _interactionRadius = 0.2f });
        plasma.OnInteractionToggled.AddCallback(isNear => _events.Add($"{isNear}"));
        // Switched on after the callback is added, so that the first report is not missed.
        plasma.IsOn = true;

        _room.MoveRight(_position);
        _room.MoveLeft(_position);
        _room.Tick(3);
        _room.MoveRight(_away);
        _room.Tick(3);
        // Two hands came in and one left, yet there is one report: only the change between no hand
        // and some hand is raised.
        Assert.Equal(["True"], _events);
        Assert.Equal((0, 0.25f), (Headset.Right.Rumble, Headset.Left.Rumble));
        // The left hand is still within the radius of 0.2, so this "False" comes from switching
        // off and not from a hand leaving.
        plasma.IsOn = false;
        _room.Tick(3);
        Assert.Equal(["True", "False"], _events);
    }

    [Fact]
    public void A_hand_rests_on_the_held_items_surface_or_snaps_to_one_of_its_sides()
    {
        var thing = Playroom.AddItem(new VXPhysicsInteractiveObject(), _position);
        var pose = new VXHandPose { _positionalRegion = new Vector3(-0.1f, 0.1f, 0.1f) };
        new SceneObject("Pose", thing.Transform).Add(pose);
        var seen = new SceneObject("Seen", _room.Right.Transform).Add(
            new PlayerIKHand { _HandInteractor = _room.Right, _ArmAttachLocation = _room.Right.Transform }
        );

        // From behind the palm, which faces along -Z.
        _room.MoveRight(_position + new Vector3(0.02f, 0, 0.12f));
        _room.Tick(2);
        // The result is false without a snap, but place and normal are filled in and valid all the
        // same.
        Assert.False(pose.GetHandPositioning(seen, out var place, out var normal));
        // X is kept from the hand at 0.02, while Z is pulled from 0.12 back to the item's surface
        // at 0.05.
        Assert.Near(_position + new Vector3(0.02f, 0, 0.05f), place);
        Assert.Near(Vector3.UnitZ, normal);

        (pose._xSnap, pose._ySnap) = (VXHandPose.SnapOption.SnapCenter, VXHandPose.SnapOption.SnapMax);
        // With snapping the hand's offset of 0.02 no longer matters: X goes to the centre, Y to
        // the upper edge at 0.05, and the normal turns to point up.
        Assert.True(pose.GetHandPositioning(seen, out place, out normal));
        Assert.Near(_position + new Vector3(0, 0.05f, 0.05f), place);
        Assert.Equal(Vector3.UnitY, normal);
    }

    sealed class HookRecorder : VXPhysicsInteractiveObject
    {
        public required List<string> Calls { get; init; }

        protected override void OnHandSelect(VXInteractorBase interactor)
        {
            // The base runs first, so the hook's entry comes after those of the events that the
            // base raises.
            base.OnHandSelect(interactor);
            Calls.Add("select hook");
        }

        protected override void OnHandDeselect(VXInteractorBase interactor)
        {
            base.OnHandDeselect(interactor);
            // Keeps the released item where it is. If it fell, the hand would not hover it again
            // as the expected list demands.
            Rigidbody.useGravity = false;
            Calls.Add("deselect hook");
        }

        protected override void OnHandHoverEnter(VXInteractorBase interactor) => Calls.Add("hover hook");

        protected override void OnHandHoverExit(VXInteractorBase interactor) => Calls.Add("hover exit hook");
    }

    /// <summary>A hand without the game's additions, which stays where it is put.</summary>
    sealed class PlainHand : VXInteractorHand
    {
        public PlainHand() => controller = VXInput.Controller.RHandController;

        /// <summary>
        /// Lets the test set the hand's transform directly, without a tracked controller
        /// overwriting it.
        /// </summary>
        protected override bool FollowsTrackedNode => false;

        protected override void OnEnable() { }

        /// <summary>
        /// Only the hover and selection update is run, in place of the base's own tick.
        /// </summary>
        protected override void OnTick() => UpdateInteractor();
    }

    sealed class ThrowingHand : VXInteractorHand
    {
        public override void Remove() => throw new InvalidOperationException("Not yet");
    }

    sealed class Plasma : ProximityInteractiveObject
    {
        public bool IsOn
        {
            get;
            set
            {
                // Stored before checking starts, because CheckingForInteractors reads it.
                // Switching off calls nothing: the property just turns false.
                field = value;
                if (value)
                    StartCheckingForInteractors();
            }
        }

        protected override bool CheckingForInteractors => IsOn;
    }
}
