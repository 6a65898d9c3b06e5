/// <summary>One teleport point in the middle of a wide floor, with two recall points beside it for lost items.</summary>
public sealed class RecallTests : IDisposable
{
    static readonly Vector3 _firstSpot = new(0.5f, 0.8f, 0),
        _secondSpot = new(-0.5f, 0.8f, 0);

    readonly Playroom _room;
    /// <summary>
    /// Names of the sound groups heard so far. Only Until adds to it, so sounds during a plain Play
    /// are not recorded.
    /// </summary>
    readonly HashSet<string> _heard = [];

    public RecallTests()
    {
        _room = new Playroom(() =>
        {
            GameLayers.Define();
            new SceneObject("Pools").Add(new PoolManager { Templates = ItemRetrievalEffects.Templates });
            new SceneObject("Managers").Add(new VXHighlightManager { _HighlightMaterial = Run.Get<HighlightMaterials>().Highlight });
            new SceneObject("Managers").Add(new VXTeleportManager());
            new SceneObject("Managers").Add(ItemRetrievalEffects.MakeManager());
            new SceneObject("Managers").Add(new RecallManager());
            var region = new SceneObject("Region").Add(new VXTeleportRegion { _Data = new VXTeleportRegionData { Name = "Region" } });
            new SceneObject("Here").Add(
                new VXTeleportPoint
                {
                    _Data = new VXTeleportPointData { Name = "Here" },
                    _Region = region,
                    _retrievalPoints = [new(Shelf(_firstSpot)), new(Shelf(_secondSpot))],
                }
            );
            // Covers 0.2 metres to each side of (0, 0, -0.7). An item dropped there is on the
            // floor and near the player, but must not stay.
            new SceneObject("Forbidden") { Transform = { Position = new Vector3(0, 0, -0.7f) } }.Add(
                new VXInvalidSettleVolume { _size = new Vector3(0.4f) }
            );
        });
        // The player has to stand on a point, since reach is judged from there. At this time
        // Points holds only "Here"; a yard added later becomes Points[1].
        VXTeleportManager.TeleportToPoint(VXTeleportManager.Points[0], instantly: true);
        _room.Play(1);
    }

    public void Dispose() => _room.Dispose();

    [Fact]
    public void An_item_out_of_reach_is_recalled_to_a_free_point_repeatedly()
    {
        // 0.9 metres away is within reach and must be left alone; two metres is too far and leads
        // to a recall.
        var near = Drop(new Vector3(0, 0.06f, 0.9f));
        var far = Drop(new Vector3(0, 0.06f, 2));
        var settled = 0;
        far.OnSettleComplete.AddCallback(() => settled++);
        // Kept for the end, where the near item must still lie here after all the recalls around
        // it.
        var place = near.Transform.Position;

        // The item glows, then only its ghost remains and the retrieval trail flies.
        Until(() => !far.Object.Get<MeshRenderer>()!.Enabled);
        Assert.NotNull(Scenes.FindObject("Thing_Ghost"));
        Assert.Contains("Item_Retrieval_Start", _heard);
        Assert.NotEmpty(Scenes.FindAll<ItemRetrievalTrail>());
        Until(() => settled == 1);
        // The item settles 0.2 above the recall point, at a height of about one metre.
        Assert.Equal(_firstSpot.Y + 0.2f, far.Transform.Position.Y, 0.05f);
        Assert.True(far.Object.Get<MeshRenderer>()!.Enabled);
        Assert.Contains("Pop", _heard);

        // The first recall point is now occupied.
        _room.Play(2);
        var other = Drop(new Vector3(0, 0.06f, 2));
        // Half a metre is well above the floor and below the shelves at 0.8, so passing it means
        // that the item has arrived from its recall.
        Until(() => other.Transform.Position.Y > 0.5f);
        Assert.Equal(_secondSpot.X, other.Transform.Position.X, 0.01f);

        // Leaves the shelf for a spot out of reach on the other side, to show that an item can be
        // recalled more than once.
        far.Transform.Position = new Vector3(0, 0.06f, -3);
        Until(() => settled == 2);
        Assert.Near(place, near.Transform.Position, 0.05f);
        Assert.Empty(_room.Errors);
    }

    [Fact]
    public void An_arrow_with_words_points_to_a_recalled_item_until_it_has_been_seen()
    {
        var far = Drop(new Vector3(0, 0.06f, 2));
        // Held and let go once, without any movement. The words are shown only for an item that
        // the player has had in hand.
        _room.Right.ForceSelect(far);
        _room.Right.ForceDeselect();
        var arrow = Scenes.FindAll<OffscreenIndicator>().Single();
        var words = arrow.Object.Get<KeyPrompt>()!;
        Assert.False(arrow.Enabled || words.Enabled);
        Until(() => far.Transform.Position.Y > 0.5f);
        _room.Play(0.5f);
        Assert.True(arrow.Enabled && words.Enabled);
        Assert.Near(far.Transform.Position, arrow.Transform.Position, 0.05f);

        var head = _room.Device.Head;
        // Turns the head straight to the item. Having been seen, both arrow and words must go.
        _room.Device.Head = head with { Rotation = Rotations.Look(far.Transform.Position - head.Position) };
        _room.Play(0.1f);
        Assert.False(arrow.Enabled || words.Enabled);

        // It is said once.
        _room.Device.Head = head;
        far.Transform.Position = new Vector3(0, 0.06f, 2);
        Until(() => far.Transform.Position.Y > 0.5f);
        _room.Play(0.5f);
        // On the second recall the arrow returns, but the words do not.
        Assert.True(arrow.Enabled && !words.Enabled);
    }

    [Fact]
    public void What_was_thrown_comes_back_with_an_arrow_but_without_words()
    {
        var thrown = Drop(new Vector3(0, 0.06f, 2));
        _room.Right.ForceSelect(thrown);
        // Set before the release, so that the hand lets go of a moving item. This is what makes it
        // a throw and not something laid down.
        thrown.Rigidbody.velocity = new Vector3(0, 1, 3);
        _room.Right.ForceDeselect();
        Until(() => Scenes.FindAll<OffscreenIndicator>().Single().Enabled);
        Assert.False(Scenes.FindAll<KeyPrompt>().Single().Enabled);
    }

    [Fact]
    public void What_nobody_has_held_comes_back_without_words()
    {
        var far = Drop(new Vector3(0, 0.06f, 2));
        Until(() => far.Transform.Position.Y > 0.5f);
        _room.Play(0.5f);
        Assert.False(Scenes.FindAll<KeyPrompt>().Single().Enabled);
    }

    [Fact]
    public void Items_that_are_recalled_at_once_come_to_different_points()
    {
        var things = new[] { Drop(new Vector3(-0.2f, 0.06f, 2)), Drop(new Vector3(0.2f, 0.06f, 2)) };
        Until(() => Array.TrueForAll(things, static thing => thing.Transform.Position.Y > 0.5f));
        // Sorted, because it doesn't matter which item gets which point as long as both points are
        // used once.
        Assert.Equal([_secondSpot.X, _firstSpot.X], things.Select(static thing => MathF.Round(thing.Transform.Position.X, 2)).Order());
    }

    [Theory]
    [InlineData(0, 0.06f, -0.7f, "is too far from the playspace...beginning a normal recall.")]
    [InlineData(50, 5, 0, "seems lost. Beginning emergency recall.")]
    public void An_item_in_a_forbidden_area_or_falling_for_ever_is_recalled(float x, float y, float z, string warning)
    {
        var thing = Drop(new Vector3(x, y, z));
        // Both the normal and the emergency recall end at the first point. They are told apart by
        // the logged line.
        Until(() => Vector3.Distance(thing.Transform.Position, _firstSpot) < 0.3f);
        Assert.Contains($"Object Thing {warning}", _room.LogLines);
        _room.Play(1);
        // The item that fell from 50 metres out must not keep its speed when it is put back.
        Assert.InRange(thing.Rigidbody.velocity.Length(), 0, 0.1f);
    }

    [Fact]
    public void An_item_grabbed_or_deactivated_during_its_recall_is_restored()
    {
        var thing = Drop(new Vector3(0, 0.06f, 2));
        var look = thing.Object.Get<MeshRenderer>()!;
        Until(() => !look.Enabled);
        _room.Right.ForceSelect(thing);
        // The recall had hidden the item. Grabbing it must show it at once, not when the recall
        // would have ended.
        Assert.True(look.Enabled);
        _room.Right.dropDistance = 0;
        _room.MoveRight(new Vector3(0, 1.2f, 0.4f));
        _room.Play(3);
        // After three seconds the hand still has the item, so the interrupted recall did not go on
        // and pull it away.
        Assert.Same(_room.Right, thing.GetInteractor());

        _room.Right.ForceDeselect();
        thing.Transform.Position = new Vector3(0, 0.06f, 2);
        Until(() => !look.Enabled);
        // Off and on again within one step breaks off the recall. The item must be visible again,
        // and a new recall must follow.
        thing.Object.ActiveSelf = false;
        thing.Object.ActiveSelf = true;
        Assert.True(look.Enabled);
        Until(() => Vector3.Distance(thing.Transform.Position, _firstSpot) < 0.3f);
    }

    [Fact]
    public void An_item_grabbed_as_it_starts_to_fade_keeps_no_trail()
    {
        var thing = Drop(new Vector3(0, 0.06f, 2));
        // The ghost becoming active marks the start of the fade, before the trail is due.
        Until(() => Scenes.FindObject("Thing_Ghost") is { ActiveSelf: true });
        _room.Right.ForceSelect(thing);
        _room.Play(3);
        // Trails come from a pool, so inactive ones may well exist. Only one that is still spawned
        // would be a leftover.
        Assert.DoesNotContain(Scenes.FindAll<ItemRetrievalTrail>(includeInactive: true), static trail => trail.IsSpawned);
    }

    [Theory]
    [InlineData(2, 0.2f)]
    [InlineData(2, 0.9f)]
    [InlineData(2, 1.2f)]
    [InlineData(50, 0)]
    public void An_item_that_a_seat_takes_during_its_recall_stays_there_in_view(float distance, float seconds)
    {
        var seat = LooseItems.PlaceSeat(
            new SceneObject("Dish") { Transform = { Position = new Vector3(0, 1, -2) } }.Transform,
            NamedAssets.AttachPointKind("Dish")
        );
        var thing = Drop(new Vector3(0, 0.06f, distance));
        var attachable = thing.Object.Get<Item>()!.Fits(new AttachSettings { _AttachPoint = seat.Data, _noReactionRoutine = true });
        // Both kinds of recall log a line with "recall" when they begin, so the delay that follows
        // is counted from the start of either.
        Until(() => _room.LogLines.Exists(static line => line.Contains("recall", StringComparison.Ordinal)));
        _room.Play(seconds);
        attachable.ForceAttach(seat);
        Assert.True(thing.Object.Get<MeshRenderer>()!.Enabled);
        _room.Play(3);
        Assert.Near(seat.Transform.Position, thing.Transform.Position, 0.001f);
        // No return target may remain, or the recall would later take the item out of its seat.
        Assert.Equal((true, null), (attachable.IsAttached, thing.ReturnTarget));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_item_that_never_comes_to_rest_after_its_recall_has_begun_is_recalled_all_the_same(bool isFalling)
    {
        var thing = Drop(new Vector3(0, 0.06f, 2));
        Until(() => _room.LogLines.Exists(static line => line.Contains("beginning a normal recall", StringComparison.Ordinal)));
        thing.Rigidbody.useGravity = isFalling;
        // Either the item falls for ever beyond the floor, or it hangs without gravity and is kept
        // drifting by the condition below. In neither case does it come to rest, and waiting for
        // that must not hold up the recall.
        thing.Transform.Position = isFalling ? new Vector3(50, 5, 0) : new Vector3(0, 0.1f, 2);
        Until(() =>
        {
            // Something carries it slowly round.
            if (!isFalling)
                thing.Rigidbody.velocity = new Vector3(0.04f, 0, 0);

            return Vector3.Distance(thing.Transform.Position, _firstSpot) < 0.3f;
        });
    }

    [Fact]
    public void An_item_laid_down_after_a_step_stays_there_while_the_player_can_come_back()
    {
        // 1.3 metres is beyond the item at 0.9 that stays anyway, but a step ahead brings it into
        // reach.
        var place = new Vector3(0, 0.05f, 1.3f);
        var thing = LayDownAfterStep(place);
        _room.Play(5);
        Assert.Near(place, thing.Transform.Position, 0.02f);

        AddYard();
        VXTeleportManager.TeleportToPoint(VXTeleportManager.Points[1], instantly: true);
        // With the player at the yard and the old point blocked, there is no way back to the item.
        // Only then is it recalled, to the new point.
        VXTeleportManager.Points[0].SetPointAccessibility(VXTeleportPoint.Accessibility.Blocked);
        Until(() => Vector3.Distance(thing.Transform.Position, VXTeleportManager.Points[1].Transform.Position) < 0.5f);
    }

    [Theory]
    [InlineData(0.2f, true)]
    [InlineData(0.05f, false)]
    public void An_item_that_a_step_does_not_bring_into_view_comes_back(float drawnWidth, bool isHidden)
    {
        // Nobody can lean over it, too, after a step as long as that. Its collider may be wider than what is seen of it.
        var (place, size) = (new Vector3(0, 0.05f, 1.3f), new Vector3(0.8f, 0.04f, 0.2f));
        // The counter stands between the stepping player and the item and is 0.2 deep. It hides
        // the item only if it is drawn that deep as well.
        var counter = Playroom.Box("Counter", new Vector3(0, 0.8f, 0.95f), size);
        // Only the drawn depth changes. The collider is the same in both cases, so the outcome
        // depends on what is seen.
        counter.Add(new MeshRenderer { Mesh = Mesh.Box(size with { Z = drawnWidth }) });
        var thing = LayDownAfterStep(place);
        if (isHidden)
        {
            Until(() => Vector3.Distance(thing.Transform.Position, _firstSpot) < 0.3f);
            return;
        }

        _room.Play(5);
        Assert.Near(place, thing.Transform.Position, 0.02f);
    }

    [Fact]
    public void An_item_deactivated_at_the_moment_of_its_recall_is_recalled_later()
    {
        var thing = Drop(new Vector3(50, 5, 0));
        // The item becomes kinematic as the recall takes hold of it. Switching it off in that
        // moment must neither lose the recall nor leave it kinematic, as the last line checks.
        Until(() => thing.Rigidbody.isKinematic);
        thing.Object.ActiveSelf = false;
        thing.Object.ActiveSelf = true;
        Until(() => Vector3.Distance(thing.Transform.Position, _firstSpot) < 0.3f);
        Assert.False(thing.Rigidbody.isKinematic);
    }

    [Fact]
    public void Banned_points_are_passed_over_and_with_none_left_nothing_is_recalled()
    {
        var (ban, lift) = (new BasicEventData(), new BasicEventData());
        // Lies in the forbidden volume, where it would normally be recalled. That nothing happens
        // for three seconds is therefore due to the ban.
        var thing = Drop(new Vector3(0, 0.06f, -0.7f));
        thing.Object.Add(
            new BannedRetrievalPointOverride
            {
                _newBannedPoints = [VXTeleportManager.Points[0].Data],
                _listeners = { SetOverrides = ban, ResetOverridesToDefault = lift },
            }
        );
        // The override takes effect only when its event is raised, and that has to come before any
        // time passes.
        ban.Invoke();
        _room.Play(3);
        Assert.DoesNotContain(_room.LogLines, static line => line.Contains("recall", StringComparison.Ordinal));

        // The item can still be recalled as long as another region has a free point.
        var yard = AddYard();
        thing.Transform.Position = new Vector3(50, 5, 0);
        Until(() => _room.LogLines.Contains("Object Thing Rescued!"));
        // "Here" is still banned, so the lost item has to end up at the yard.
        Assert.Near(yard.Transform.Position, thing.Transform.Position, 0.5f);

        lift.Invoke();
        thing.Transform.Position = new Vector3(0, 0.06f, 2);
        Until(() => Vector3.Distance(thing.Transform.Position, _firstSpot) < 0.3f);
    }

    [Fact]
    public void An_item_that_falls_through_a_chute_returns_at_the_chutes_recall_point()
    {
        var yard = AddYard();
        // Falls from one metre through the chute, which spans 0.35 to 0.65. At 0.9 metres ahead it
        // would otherwise be left lying on the floor.
        var thing = Drop(new Vector3(0, 1, 0.9f));
        var kind = thing.Object.Get<Item>()!._Data;
        var (first, second, raised) = (new BasicEventData(), new BasicEventData(), new List<string>());
        first.Subscribe(() => raised.Add("first"));
        second.Subscribe(() => raised.Add("second"));
        var chute = Playroom.Box("Chute", new Vector3(0, 0.5f, 0.9f), new Vector3(0.3f));
        chute.Get<Collider>()!.IsTrigger = true;
        chute.Add(
            new OverrideRetrievalPointTrigger
            {
                _retrievalOverridePoint = yard.Data,
                _delegates = [new(new ItemData(), second), new(kind, first), new(kind, second)],
            }
        );

        Until(() => Vector3.Distance(thing.Transform.Position, yard.Transform.Position) < 0.5f);
        Assert.Equal(["first"], raised);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_held_item_is_sent_to_the_chutes_recall_point_only_if_it_is_let_go_inside(bool isLetGoInside)
    {
        var (yard, beside) = (AddYard(), new Vector3(0.4f, 0.1f, 0.4f));
        var chute = Playroom.Box("Chute", new Vector3(0, 0.5f, 0.6f), new Vector3(0.3f));
        chute.Get<Collider>()!.IsTrigger = true;
        chute.Add(new OverrideRetrievalPointTrigger { _retrievalOverridePoint = yard.Data });
        var thing = Drop(beside);
        // Set to 0 before the hand carries the item about, since the hold has to last until it is
        // ended on purpose.
        _room.Right.dropDistance = 0;
        _room.MoveRight(beside);
        _room.Tick(2);
        _room.Right.ForceSelect(thing);
        _room.MoveRight(chute.Transform.Position);
        _room.Play(0.5f);
        if (!isLetGoInside)
        {
            // Carried out again before it is let go, the item must forget the chute and stay
            // beside the player.
            _room.MoveRight(beside);
            _room.Play(0.5f);
        }

        _room.Right.ForceDeselect();
        _room.Play(6);
        Assert.Equal(isLetGoInside, Vector3.Distance(thing.Transform.Position, yard.Transform.Position) < 0.5f);
    }

    [Fact]
    public void An_item_recalled_to_a_blocked_point_stays_there()
    {
        var yard = AddYard();
        yard.SetPointAccessibility(VXTeleportPoint.Accessibility.Blocked);
        var thing = Drop(new Vector3(0, 0.06f, 0.9f));
        thing.SetRetrievalPointOverride(yard.Data);
        // Long enough for a second recall to begin. The single log line below shows that the item
        // is not fetched again from a point that is blocked.
        _room.Play(12);
        Assert.True(Vector3.Distance(thing.Transform.Position, yard.Transform.Position) < 0.5f);
        Assert.Single(_room.LogLines, static line => line.Contains("beginning a normal recall", StringComparison.Ordinal));
    }

    static VXTeleportPoint AddYard()
    {
        // Six metres to the side, out of reach of "Here". The point has no recall points of its
        // own, so items arrive near the point itself.
        var yard = new SceneObject("Yard") { Transform = { Position = new Vector3(-6, 0, 0) } };
        var region = yard.Add(new VXTeleportRegion { _Data = new VXTeleportRegionData { Name = "Yard" } });
        return yard.Add(
            new VXTeleportPoint
            {
                _Data = new VXTeleportPointData { Name = "Yard" },
                _Region = region,
            }
        );
    }

    /// <summary>Lays a thing down half a metre ahead of the teleport point, and steps back.</summary>
    VXPhysicsInteractiveObject LayDownAfterStep(Vector3 place)
    {
        _room.Right.dropDistance = 0;
        // The player leans or steps half a metre forward, which is what brings the place into
        // reach and view.
        _room.Device.Head = new Pose(new Vector3(0, Headset.STANDING_HEIGHT, 0.5f), Quaternion.Identity);
        _room.MoveRight(place);
        _room.Tick(2);
        // Nothing is recalled from where the scene has put it.
        var thing = Drop(new Vector3(0.3f, 0.05f, 0.5f));
        // Moved here after the drop and then held and let go on the spot, so that the item counts
        // as laid down by the player.
        thing.Transform.Position = place;
        thing.Transform.MarkTeleport();
        _room.Right.ForceSelect(thing);
        _room.Right.ForceDeselect();
        _room.MoveRight(new Vector3(0.2f, 1, 0.4f));
        _room.Play(3);
        // Steps back only after the item has lain for three seconds with the player ahead.
        _room.Device.Head = DeviceState.Standing.Head;
        return thing;
    }

    static VXPhysicsInteractiveObject Drop(Vector3 position)
    {
        var thing = Playroom.AddItem(new VXPhysicsInteractiveObject(), position);
        thing.Rigidbody.useGravity = true;
        thing.Object.Add(new MeshRenderer { Mesh = Mesh.Box(new Vector3(0.1f)) });
        // The name turns up in the log lines and in "Thing_Ghost". The data is new for each item,
        // so two drops are different kinds.
        thing.Object.Add(new Item { _Data = new ItemData { Name = "Thing" } });
        return thing;
    }

    /// <summary>Adds a small shelf and returns the recall point on it.</summary>
    static Transform Shelf(Vector3 spot)
    {
        // The box is 0.1 thick and its centre 0.05 below the spot, so the recall point lies
        // exactly on the top surface.
        Playroom.Box("Shelf", spot - new Vector3(0, 0.05f, 0), new Vector3(0.4f, 0.1f, 0.4f));
        return new SceneObject("Spot") { Transform = { Position = spot } }.Transform;
    }

    void Until(Func<bool> condition)
    {
        // Steps one tick at a time and stops as soon as the condition holds, before any further
        // tick. A caller thus acts in the very moment it waited for.
        for (var i = 0; i < 12 * Time.Rate; i++)
        {
            if (condition())
                return;

            _room.Tick();
            _heard.UnionWith(Sound.Voices.Select(static voice => voice.Group.Name));
        }

        Assert.Fail("It doesn't happen within twelve seconds");
    }
}
