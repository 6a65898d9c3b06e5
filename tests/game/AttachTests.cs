/*
 * Plays out scenes in a simulated room to check how things attach to places, settle there and come
 * off again. A scene is built with MakePoint and MakeItem, driven by the right hand through Take
 * and Bring or by direct ForceAttach and ForceDetach calls, and then given time with Tick or Play
 * so that reactions can run. MakePoint wires the events of its place to the shared list _heard, so
 * a test can check their order as well as the final state. xUnit creates a new instance for each
 * case, so room, list and kind start fresh every time.
 */
using Vorlix.InteractionSystem;

/// <summary>A hand brings things to places where they fit, and takes them off again.</summary>
public sealed class AttachTests : IDisposable
{
    static readonly Vector3 _home = new(0.2f, 1, 0.4f);
    static readonly Vector3 _socket = new(0.2f, 1.2f, 0.8f);
    static readonly Vector3 _shelf = new(-0.5f, 1.2f, 0.8f);

    readonly Playroom _room = new();
    /// <summary>
    /// Places and things from the helpers share this one kind, so they fit each other unless a test
    /// passes another.
    /// </summary>
    readonly AttachPointData _kind = new() { Name = "Socket" };
    /// <summary>
    /// What the places reported, in order: "rests" for an ordinary seat reached, "for good" for a
    /// final one.
    /// </summary>
    readonly List<string> _heard = [];

    public void Dispose() => _room.Dispose();

    [Fact]
    public void It_seats_when_let_go_comes_off_when_pulled_and_does_not_snap_back()
    {
        var point = MakePoint(_socket);
        var bulb = MakeItem(_home);
        Take();
        Bring(_socket + new Vector3(0, 0, 0.3f));
        Assert.False(bulb.HasNearbyAttachPoint);

        // The trigger of a place has a radius of 0.12, so 0.08 is inside while the 0.3 before was
        // not. Being near is not enough here: the hand still holds the bulb until it is released.
        Bring(_socket + new Vector3(0, 0, 0.08f));
        Assert.Equal((true, false), (bulb.HasNearbyAttachPoint, bulb.IsAttached));
        _room.SqueezeRight(false);
        _room.Play(0.5f);
        AssertSeated(bulb, point);

        // The palm faces the thing. Pulled a little and held still within the trigger, for longer than it is kept from attaching.
        Take();
        // The bulb was seated while the hand stood 0.08 off, so it is gripped about that far ahead
        // of the palm. A hand at 0.13 leaves it about 0.05 from the seat, hence the limit of 0.04
        // below.
        Bring(_socket + new Vector3(0, 0, 0.13f));
        _room.Play(1);
        // Still inside the trigger, yet no place counts as near: a thing just pulled off has to
        // leave the trigger before the place is offered again.
        Assert.Equal((false, false, true), (bulb.IsAttached, bulb.HasNearbyAttachPoint, bulb.InteractiveObject.HasInteractor()));
        Assert.True(Vector3.Distance(_socket, bulb.Transform.Position) > 0.04f, $"It went back to {bulb.Transform.Position}");

        // Out and in again: close to the seat the hand lets go by itself.
        Bring(_socket + new Vector3(0, 0, 0.4f));
        // With the same grip the bulb now comes to about 0.01 from the seat, much closer than on
        // the first approach, and that makes the hand let go without a release.
        Bring(_socket + new Vector3(0, 0, 0.09f));
        Assert.False(bulb.InteractiveObject.HasInteractor());
        _room.Play(0.5f);
        AssertSeated(bulb, point);
        Assert.Equal(["attached", "rests", "detached", "attached", "rests"], _heard);
    }

    [Fact]
    public void Of_two_places_the_nearer_one_gets_it_and_a_full_one_none()
    {
        var (left, right) = (MakePoint(_socket - new Vector3(0.08f, 0, 0)), MakePoint(_socket + new Vector3(0.08f, 0, 0)));
        var bulb = MakeItem(_home);
        Take();
        // Both triggers reach the bulb here, the left at 0.06 and the right at 0.10. Starting on
        // the left and then crossing over shows that the distance at release decides, not which
        // place was met first.
        Bring(_socket + new Vector3(-0.02f, 0, 0));
        Bring(_socket + new Vector3(0.02f, 0, 0));
        _room.SqueezeRight(false);
        _room.Play(0.5f);
        AssertSeated(bulb, right);
        Assert.Empty(left.AttachedItems);

        // A second one finds only the free seat, however near it comes to the other.
        var other = MakeItem(_home);
        Bring(_home);
        Take();
        // The same spot as before: 0.06 from the full right seat and 0.10 from the free left one,
        // which is still within reach.
        Bring(_socket + new Vector3(0.02f, 0, 0));
        _room.SqueezeRight(false);
        _room.Play(0.5f);
        AssertSeated(other, left);
    }

    [Fact]
    public void What_lies_beside_its_place_finds_it_without_being_taken_away_first()
    {
        var point = MakePoint(_home + new Vector3(0, 0, 0.09f));
        // The bulb already lies inside the trigger, 0.09 from its centre. Without this setting it
        // could attach by itself while MakeItem lets time pass.
        var bulb = MakeItem(_home, item => item._canAttachIfNotHeld = false);
        Assert.False(bulb.IsAttached);

        Take();
        Assert.True(bulb.HasNearbyAttachPoint);
        // Moves the bulb to about 0.02 from the seat, where it attaches without the hand being
        // opened.
        Bring(_home + new Vector3(0, 0, 0.07f));
        _room.Play(0.5f);
        AssertSeated(bulb, point);
    }

    [Fact]
    public void A_closed_place_is_none_and_when_the_nearest_one_closes_the_next_gets_it()
    {
        // The distances from the bulb are 0, 0.05 and 0.06. The closest is barred from attaching
        // by trigger, so the second is the candidate until it is switched off, and then the third.
        var (shut, near, far) = (MakePoint(_home), MakePoint(_home + new Vector3(0.05f, 0, 0)), MakePoint(_home - new Vector3(0.06f, 0, 0)));
        shut.SetCanAttachWithTrigger(false);
        var bulb = MakeItem(_home, item => item._canAttachIfNotHeld = false);
        Take();
        Assert.False(bulb.IsAttached);

        // Closed while the bulb is held inside its trigger, so the choice made earlier must be
        // dropped before the release.
        near.Object.ActiveSelf = false;
        _room.SqueezeRight(false);
        _room.Play(0.5f);
        AssertSeated(bulb, far);
    }

    [Fact]
    public void One_hand_empties_the_seat_for_what_the_other_holds_ready()
    {
        var point = MakePoint(_socket);
        var old = MakeItem(_shelf);
        old.ForceAttach(point);
        _room.Play(0.5f);
        var fresh = MakeItem(_home);
        Take();
        // Within the trigger by 0.02, but the seat is taken, so it is not offered.
        Bring(_socket + new Vector3(0, 0.1f, 0));
        Assert.False(fresh.HasNearbyAttachPoint);

        old.ForceDetach();
        old.Transform.Position = _shelf;
        // No tick lies between the detach and this check: emptying the seat must at once offer it
        // to a thing already waiting in the trigger.
        Assert.True(fresh.HasNearbyAttachPoint);
        _room.SqueezeRight(false);
        _room.Play(0.5f);
        AssertSeated(fresh, point);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_falls_onto_a_place_stays_there_unless_it_wants_a_hand(bool canAttachIfNotHeld)
    {
        MakePoint(_socket);
        var bulb = MakeItem(_socket + new Vector3(0, 0.4f, 0), item => item._canAttachIfNotHeld = canAttachIfNotHeld);
        // Switched on only now, because MakeItem lets time pass and the bulb should start its fall
        // from 0.4 above. At ordinary gravity that takes about 0.29 seconds, well within the
        // second played next.
        bulb.Object.Get<Body>()!.UsesGravity = true;
        _room.Play(1);
        Assert.Equal(canAttachIfNotHeld, bulb.IsAttached);
    }

    [Fact]
    public void What_has_settled_for_good_is_never_taken_off()
    {
        var point = MakePoint(_home);
        var bulb = MakeItem(_shelf, isFinal: true);
        bulb.ForceAttach(point);
        _room.Play(0.5f);
        AssertSeated(bulb, point);
        Assert.Equal(["attached", "for good"], _heard);

        // Makes the bulb selectable again, so that the seat being final is what has to resist the
        // hand, and not merely a thing that cannot be grasped.
        bulb.SetCanBeSelected(true);
        Take();
        Assert.True(bulb.IsAttached);
    }

    [Fact]
    public void Taken_back_on_its_way_to_the_seat_it_is_free_at_once()
    {
        var point = MakePoint(_socket);
        var bulb = MakeItem(_shelf);
        bulb.ForceAttach(point);
        // Three ticks are too short for the reaction to end, so the bulb is caught on its way,
        // when it cannot be selected.
        _room.Tick(3);
        Assert.False(bulb.InteractiveObject.CanBeSelected());

        bulb.ForceDetach();
        _room.Play(0.5f);
        Assert.True(bulb.InteractiveObject is { HasRigidbody: true, Rigidbody.isKinematic: false } && bulb.InteractiveObject.CanBeSelected());
        // No "rests" may follow: the detach has to stop the running reaction as well as free the
        // bulb.
        Assert.Equal(["attached", "detached"], _heard);
    }

    [Fact]
    public void In_a_pocket_it_is_small_and_its_loose_parts_are_a_part_of_it()
    {
        var point = MakePoint(_shelf);
        var tag = Playroom.Box("Tag", _home + new Vector3(0, -0.06f, 0), new Vector3(0.02f));
        var pocket = new AttachSettings { _AttachPoint = _kind, _overrideReactionRoutine = true, _ReactionRoutineOverride = "InventorySlot", _TransformData = new() { Scale = new Vector3(0.5f) } };
        // The callback runs after MakeItem has filled in its default settings, so this replaces
        // them and leaves the pocket as the only fit.
        var key = MakeItem(_home, item => item._ItemAttachData = new() { _attachSettings = [pocket] });
        key._ObjectFollowers = [tag.Add(new ObjectFollower { _ObjectToFollow = key.Transform, deparentOnCreate = false })];
        key.ForceAttach(point);
        _room.Play(0.1f);
        // The final scale is 0.5, so a value below 0.1 shows that the thing shrinks almost to
        // nothing on its way and then grows to its pocket size.
        Assert.True(key.Transform.LocalScale.X < 0.1f, $"Still {key.Transform.LocalScale.X} of its size");
        _room.Play(0.4f);
        AssertSeated(key, point);
        // While the key is attached the tag hangs under it as a child, and so shares its scale and
        // movement. After the detach it has no parent again and merely follows.
        Assert.Equal((new Vector3(0.5f), key.Transform), (key.Transform.LocalScale, tag.Transform.Parent));

        key.ForceDetach();
        key.Transform.Position = _home;
        _room.Tick(2);
        Assert.Equal((Vector3.One, null), (key.Transform.LocalScale, tag.Transform.Parent));
        // The tag was built 0.06 below the key and must return to that offset. It would end
        // elsewhere if the offset were taken from the halved key.
        Assert.Equal(0, Vector3.Distance(_home + new Vector3(0, -0.06f, 0), tag.Transform.Position), 0.002f);
    }

    [Fact]
    public void One_that_is_put_away_leaves_its_seat_and_is_loose_when_it_returns()
    {
        var point = MakePoint(_socket);
        // A scaled parent makes an error visible: if its scale were carried over when the bulb
        // leaves, the size would not be one again at the end.
        point.Transform.LocalScale = new Vector3(0.5f);
        var bulb = MakeItem(_shelf);
        bulb.ForceAttach(point);
        _room.Play(0.5f);
        bulb.Object.ActiveSelf = false;
        // The attachment ends as soon as the bulb is switched off, but it remains a child of the
        // place. Only on its return is it taken out from under it and given its body back.
        Assert.Equal((false, point.Transform, null), (bulb.IsAttached, bulb.Transform.Parent, point.AttachedItem));

        _room.Play(0.5f);
        bulb.Object.ActiveSelf = true;
        Assert.True(bulb is { Transform.Parent: null, InteractiveObject.HasRigidbody: true });
        Assert.Equal(Vector3.One, bulb.Transform.LocalScale);
    }

    /// <summary>
    /// Covers both ways of hearing of a detach, from the place and from the thing. The listener
    /// attaches the bulb again while ForceDetach is still running, so the remaining steps of the
    /// detach must not undo the new parent or seat.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_hears_that_it_leaves_may_send_it_elsewhere_at_once(bool hearsOfPlace)
    {
        var (point, home) = (MakePoint(_socket), MakePoint(_shelf));
        var bulb = MakeItem(_home);
        bulb.ForceAttach(point);
        _room.Play(0.5f);
        if (hearsOfPlace)
            point.OnItemDetached.AddCallback(item => item.ForceAttach(home));
        else
            bulb.OnDetached.AddCallback(() => bulb.ForceAttach(home));

        bulb.ForceDetach();
        _room.Play(0.5f);
        AssertSeated(bulb, home);
        Assert.Equal(home.Transform, bulb.Transform.Parent);
    }

    [Fact]
    public void Put_away_on_its_way_to_the_seat_it_is_still_told_that_it_has_settled_there()
    {
        var point = MakePoint(_socket);
        var bulb = MakeItem(_shelf, isFinal: true);
        bulb.ForceAttach(point);
        _room.Tick(3);
        // Here the place is switched off, not the bulb itself, so the attachment lasts. The bulb
        // gets its seated position, but the final report waits until the place is active again.
        point.Object.ActiveSelf = false;
        _room.Play(0.5f);
        AssertSeated(bulb, point);
        Assert.Equal(["attached"], _heard);

        point.Object.ActiveSelf = true;
        _room.Play(0.5f);
        AssertSeated(bulb, point);
        Assert.Equal(["attached", "for good"], _heard);
    }

    [Fact]
    public void A_place_may_throw_out_at_once_what_it_does_not_want()
    {
        var point = MakePoint(_socket);
        var bulb = MakeItem(_shelf);
        (point._Delegates.OnItemAttached, point._Delegates.OnItemDetached) = (new(), new());
        point._Delegates.OnItemAttached.Subscribe(() => _heard.Add("told of one"));
        point._Delegates.OnItemDetached.Subscribe(() => _heard.Add("told of none"));
        // Added after the callback from MakePoint, so "attached" is noted before the bulb is
        // thrown out.
        point.OnItemAttached.AddCallback(static item => item.ForceDetach(useAttachTimeout: true));
        bulb.ForceAttach(point);
        _room.Play(0.5f);
        // The attach delegate is not told, since the bulb is gone by the time its turn comes.
        // "told of one" here would mean that it reported a thing no longer there.
        Assert.Equal(["attached", "detached", "told of none"], _heard);
        Assert.True(bulb is { Transform.Parent: null, InteractiveObject: { HasRigidbody: true, Rigidbody.isKinematic: false } });
    }

    [Fact]
    public void A_level_starts_with_things_where_they_belong()
    {
        // Places have to exist before the things, whose starting references are resolved when they
        // start. Only the shelf has the id 7; the socket keeps the default.
        var (socket, shelf) = (MakePoint(_socket), MakePoint(_shelf, id: 7));
        var first = MakeItem(_home, item => item._OptionalStartingAttachPoint = new AttachPointReference(_kind, 7));
        var late = MakeItem(_home, item => item._OptionalStartingAttachPoint = new AttachPointReference(_kind, 7));
        // Refers to the free socket, so it is being loaded from a save, not lack of room, that
        // keeps it from being seated at the start.
        var restored = MakeItem(_home, item => (item._OptionalStartingAttachPoint, item.LoadedFromSave) = (new AttachPointReference(_kind), true));
        _room.Play(0.5f);
        AssertSeated(first, shelf);
        Assert.Equal((false, false, null), (late.IsAttached, restored.IsAttached, socket.AttachedItem));
    }

    [Fact]
    public void A_level_may_want_it_elsewhere_and_there_it_starts_even_if_nothing_but_a_hand_could_send_it()
    {
        var (socket, shelf) = (MakePoint(_socket), MakePoint(_shelf, id: 7));
        var level = new LevelData { Name = "Museum" };
        new SceneObject("Levels").Add(new LevelManager()).OverrideLevelData(level);
        // The default start names the socket. The override list is searched for the current level:
        // the first entry belongs to another level and must be passed over, the second leads to
        // the shelf.
        var bulb = MakeItem(_home, item =>
        {
            (item._canAttachIfNotHeld, item._OptionalStartingAttachPoint) = (false, new AttachPointReference(_kind));
            item._StartingAttachPointLevelOverride = [new(new LevelData(), null), new(level, new AttachPointReference(_kind, 7))];
        });
        AssertSeated(bulb, shelf);

        // The detach comes first and stands even though the attach is then refused, because nobody
        // holds the bulb and it may not attach unheld. It ends up in neither place.
        bulb.ForceAttach(socket, forceDetachFirst: true);
        Assert.False(bulb.IsAttached);
    }

    [Fact]
    public void Its_ghost_shows_on_the_nearest_seat_until_the_last_part_of_it_has_left()
    {
        // Needed for the ghosts to have a material, and added before the places and the bulb.
        new SceneObject("Highlights").Add(new VXHighlightManager { _HighlightMaterial = new(Shader.UNLIT), _GhostMaterial = new(Shader.UNLIT) });
        var (left, right) = (MakePoint(_socket - new Vector3(0.08f, 0, 0)), MakePoint(_socket + new Vector3(0.08f, 0, 0)));
        var bulb = MakeItem(_home);
        Take();
        Bring(_socket + new Vector3(-0.02f, 0, 0));
        Assert.Equal((true, false), (ShowsGhost(left), ShowsGhost(right)));
        Bring(_socket + new Vector3(0.02f, 0, 0));
        Assert.Equal((false, true), (ShowsGhost(left), ShowsGhost(right)));

        // Only its cap still reaches in.
        Bring(_socket + new Vector3(0.02f, -0.16f, 0));
        Assert.True(ShowsGhost(right));
        Bring(_socket + new Vector3(0.02f, -0.3f, 0));
        Assert.Equal((false, false, false), (ShowsGhost(left), ShowsGhost(right), bulb.HasNearbyAttachPoint));

        static bool ShowsGhost(ItemAttachPoint point) => point.Object.GetInChildren<VXObjectGhost>() is not null;
    }

    [Fact]
    public void What_does_not_fit_and_what_has_just_come_off_is_not_attached()
    {
        var (point, hook) = (MakePoint(_socket), MakePoint(_shelf, kind: new AttachPointData { Name = "Hook" }));
        var bulb = MakeItem(_home);
        bulb.ForceAttach(hook);
        Assert.False(bulb.IsAttached);

        bulb.ForceAttach(point);
        bulb.ForceDetach(useAttachTimeout: true);
        // The time during which a thing is kept from attaching again must end between 0.18 and
        // 0.22 seconds: refused here, accepted 0.04 later. Refusals are not logged as errors.
        _room.Play(0.18f);
        bulb.ForceAttach(point);
        Assert.False(bulb.IsAttached);

        _room.Play(0.04f);
        bulb.ForceAttach(point);
        Assert.True(bulb.IsAttached);
        Assert.Empty(_room.Errors);
    }

    [Fact]
    public void What_a_place_has_let_go_of_can_be_taken_away_from_there()
    {
        var point = MakePoint(_home);
        var bulb = MakeItem(_shelf);
        bulb.ForceAttach(point);
        _room.Play(0.5f);
        point.DetachAll();
        _room.Play(0.5f);
        // Taken while it lies in the middle of the trigger and held there, the bulb must not be
        // drawn back into the seat it was let go from.
        Take();
        _room.Play(0.5f);
        Assert.Equal((false, true), (bulb.IsAttached, bulb.InteractiveObject.HasInteractor()));
    }

    /// <summary>
    /// The detach comes either from a listener to the start of the reaction or from the routine
    /// itself before its first yield. Both interrupt the reaction while it is still being started.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Thrown_out_in_the_first_step_of_its_reaction_it_keeps_its_body(bool byListener)
    {
        var point = MakePoint(_socket);
        var bulb = MakeItem(_shelf, reaction: byListener ? null : new Bouncing());
        if (byListener)
            bulb.AttachReaction!.OnReactionStart.AddCallback(_ => bulb.ForceDetach());

        bulb.ForceAttach(point);
        _room.Play(0.5f);
        // The exact shelf position matters: had the routine of Bouncing gone on after its yield,
        // it would have moved the bulb to zero.
        Assert.Equal((_shelf, true, true), (bulb.Transform.Position, bulb.InteractiveObject.HasRigidbody, bulb.InteractiveObject.CanBeSelected()));
        Assert.Equal(["attached", "detached"], _heard);
    }

    [Fact]
    public void A_reaction_without_a_seat_is_canceled_with_an_error()
    {
        var reaction = MakeItem(_home).AttachReaction!;
        reaction.OnReactionCanceled.AddCallback(settings => _heard.Add(settings is null ? "nowhere" : "somewhere"));
        reaction.CancelReaction();
        // Nothing is attached, so this logs the error and cancels with null settings. The calls
        // before and after have no reaction to cancel, which is why only one "nowhere" is
        // expected.
        reaction.PlayReaction(new AttachSettings { _AttachPoint = _kind });
        reaction.CancelReaction();
        Assert.Equal(["nowhere"], _heard);
        Assert.Equal(["Object is not actually attached to anything!"], _room.Errors);
    }

    [Fact]
    public void A_new_place_is_nothing_for_hands_and_takes_nothing_that_already_lies_there()
    {
        var bulb = MakeItem(_socket);
        var point = MakePoint(_socket);
        _room.Play(0.5f);
        // MakePoint sets no layer, so NoGrab comes with the place being set up.
        Assert.Equal((false, Layers.Find("NoGrab")), (bulb.IsAttached, point.Object.Layer));
    }

    [Fact]
    public void A_reaction_may_put_away_what_has_settled_for_good()
    {
        var point = MakePoint(_socket);
        var bulb = MakeItem(_shelf, isFinal: true, reaction: new Vanishing());
        bulb.ForceAttach(point);
        _room.Play(0.5f);
        // The order matters: the reaction reports completion first and then switches the thing
        // off, which in turn detaches it.
        Assert.Equal(["attached", "for good", "detached"], _heard);
        Assert.Equal((false, point.Transform), (bulb.Object.ActiveSelf, bulb.Transform.Parent));
        Assert.Empty(_room.Errors);
    }

    [Fact]
    public void Sent_into_a_shut_pocket_it_sits_there_in_that_size_and_not_in_that_of_its_last_seat()
    {
        var slots = new AttachPointData { Name = "InventorySlot" };
        var (point, pocket) = (MakePoint(_socket), MakePoint(_shelf, kind: slots));
        pocket.Object.ActiveSelf = false;
        var key = MakeItem(_home, item => item._ItemAttachData = new()
        {
            _attachSettings = [new() { _AttachPoint = _kind }, new() { _AttachPoint = slots, _TransformData = new() { Scale = new Vector3(0.5f) } }],
        });
        key.ForceAttach(point);
        _room.Play(0.5f);
        key.ForceAttach(pocket, forceDetachFirst: true);
        pocket.Object.ActiveSelf = true;
        // A single tick is enough because the key was already put in its seat while the pocket was
        // off. The scale must come from the settings for the pocket's kind, not from those of the
        // first seat.
        _room.Tick();
        AssertSeated(key, pocket);
        Assert.Equal((new Vector3(0.5f), true), (key.Transform.LocalScale, key.InteractiveObject.CanBeSelected()));
    }

    [Fact]
    public void A_place_for_two_names_the_one_that_has_settled_and_may_keep_both()
    {
        var point = MakePoint(_socket);
        point._maxObjectsToAttach = 2;
        var (first, second) = (MakeItem(_home), MakeItem(_shelf));
        var settled = new List<AttachableItem>();
        point.OnItemReactionComplete.AddCallback(settled.Add);
        first.ForceAttach(point);
        // Staggers the two, so that their reactions overlap and each has to be reported with its
        // own item.
        _room.Tick(3);
        second.ForceAttach(point);
        // Both are still on their way. The setting has to outlast their reactions, which must not
        // make them selectable again on settling.
        point.SetAttachedObjectsSelectable(false);
        _room.Play(0.5f);
        Assert.Equal([first, second], settled);
        Assert.DoesNotContain(settled, static item => item.InteractiveObject.CanBeSelected());
    }

    /// <summary>
    /// A room of 0 means no limit, so all three stick; with 2 the third stays loose.
    /// </summary>
    [Theory]
    [InlineData(2, 2)]
    [InlineData(0, 3)]
    public void Plain_things_stick_to_a_plain_place_as_long_as_there_is_room(int room, int expected)
    {
        var magnet = Playroom.Box("Magnet", _shelf, Vector3.One * 0.5f).Add(new AttachAction { _maxObjectsToAttach = room });
        AttachableProperty[] nails =
        [
            .. Enumerable.Range(-1, 3).Select(i =>
                Playroom.Put(new VXPhysicsInteractiveObject(), _shelf + new Vector3(i * 0.15f, 0, 0)).Object.Add(new AttachableProperty())),
        ];
        _room.Tick(3);
        // Unlike an AttachableItem, which loses its rigidbody when seated, these keep theirs and
        // are made kinematic.
        Assert.Equal(expected, nails.Count(nail => nail.Transform.Parent == magnet.Transform && nail.InteractiveObject.Rigidbody.isKinematic));
        Assert.True(magnet.HasMaxObjectsAttached);

        magnet.DetachAll();
        Assert.All(nails, static nail => Assert.Equal((false, null), (nail.IsAttached, nail.Transform.Parent)));
    }

    ItemAttachPoint MakePoint(Vector3 position, int id = 0, AttachPointData? kind = null)
    {
        var place = new SceneObject("Point") { Transform = { Position = position } };
        place.Add(new SphereCollider { Radius = 0.12f, IsTrigger = true });
        var point = place.Add(new ItemAttachPoint { _Data = kind ?? _kind, _uniqueID = id });
        // Subscribed before the test adds listeners of its own, so what those cause is noted after
        // the event that set them off.
        point.OnItemAttached.AddCallback(_ => _heard.Add("attached"));
        point.OnItemDetached.AddCallback(_ => _heard.Add("detached"));
        point.OnItemReactionComplete.AddCallback(_ => _heard.Add("rests"));
        point.OnFinalItemAttached.AddCallback(_ => _heard.Add("for good"));
        _room.Tick(4);
        return point;
    }

    /// <summary>A thing of two parts, since that is where attaching goes wrong most easily.</summary>
    AttachableItem MakeItem(Vector3 position, Action<AttachableItem>? set = null, bool isFinal = false, AttachReactionBase? reaction = null)
    {
        var thing = Playroom.Box("Bulb", position, new Vector3(0.05f));
        var cap = new SceneObject("Cap", thing.Transform);
        cap.Transform.LocalPosition = new Vector3(0, 0.05f, 0);
        cap.Add(new BoxCollider { Size = new Vector3(0.05f) });
        thing.Add(new MeshRenderer { Mesh = Mesh.Quad() });
        thing.Add(new Body { UsesGravity = false });
        thing.Add(new VXPhysicsInteractiveObject());
        thing.Add(new Item { _Data = new ItemData() });
        thing.Add(reaction ?? new AttachReactionBase());
        var item = new AttachableItem
        {
            _ItemAttachData = new ItemAttachData { _attachSettings = [new AttachSettings { _AttachPoint = _kind, _finalAttachPoint = isFinal }] },
        };
        // Runs before the item is added to the object, so that the changed fields are in force
        // when it starts. The parts it works with, such as body and reaction, are already there.
        set?.Invoke(item);
        thing.Add(item);
        // Only then may anybody say whether it can be taken.
        _room.Play(0.3f);
        return item;
    }

    void Take()
    {
        // The squeeze takes effect only as the room runs on, so the hand must already be in reach
        // of the thing.
        _room.SqueezeRight();
        _room.Tick(2);
    }

    /// <summary>At a human pace.</summary>
    void Bring(Vector3 goal)
    {
        var from = _room.Right.Transform.Position;
        // Steps are at most 0.012 long: a way of 0.27 gives 22.5, rounded up to 23. If the hand is
        // already there, the count is zero, the loop is skipped and nothing is divided by it.
        var steps = (int)MathF.Ceiling(Vector3.Distance(from, goal) / 0.012f);
        for (var i = 1; i <= steps; i++)
        {
            _room.LeadRight(Vector3.Lerp(from, goal, (float)i / steps));
            _room.Tick();
        }

        // Gives what is held time to catch up with the hand before the test looks at it.
        _room.Tick(5);
    }

    static void AssertSeated(AttachableItem item, ItemAttachPoint point)
    {
        // Checks the link from both sides, since thing and place each keep their own record of it.
        Assert.Equal((true, point, item), (item.IsAttached, item.AttachPoint, point.AttachedItem));
        Assert.Equal((Vector3.Zero, false), (item.Transform.LocalPosition, item.InteractiveObject.HasRigidbody));
    }

    sealed class Bouncing : AttachReactionBase
    {
        protected override IEnumerator RoutineFor(AttachSettings settings)
        {
            // Detaches from inside the running routine; the line after the yield is reached only
            // if the routine was not stopped.
            AttachableItem.ForceDetach();
            yield return null;
            Transform.LocalPosition = Vector3.Zero;
        }
    }

    sealed class Vanishing : AttachReactionBase
    {
        protected override void ReactionComplete()
        {
            // Called first so that listeners hear of the completion while the thing is still
            // active and attached.
            base.ReactionComplete();
            Object.ActiveSelf = !_currentAttachSettings.IsFinalAttachPoint;
        }
    }
}
