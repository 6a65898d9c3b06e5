/// <summary>Looking items up by type and position, and moving them with the elevator.</summary>
public sealed class ItemTests
{
    [Fact]
    public void An_item_type_is_registered_while_an_item_of_it_exists()
    {
        using var room = new Playroom();
        ItemData keys = new(),
            cups = new();
        var first = PlaceItem(keys, Vector3.UnitY);
        var second = PlaceItem(keys, Vector3.UnitY * 2);
        // Being inactive does not unregister an item: it is still found through its object, and
        // later as the only one left.
        second.Object.ActiveSelf = false;
        Assert.Same(first, ItemManager.GetItem(keys));
        Assert.Same(second, ItemManager.GetItem(keys, second.Object));
        Assert.Null(ItemManager.GetItem(cups, second.Object));
        // The list has one entry per item, null where the item lacks the component. A type without
        // items gives null instead of an empty list, as the next line shows.
        Assert.Equal([null, null], ItemManager.GetComponentsOnAllItemsOfType<AttachableItem>(keys)!);
        Assert.Null(ItemManager.GetAllItemsOfType(cups));

        first.Object.Destroy();
        // The registry is only asked after a tick, so nothing here relies on a destroyed item
        // disappearing at once.
        room.Tick();
        Assert.Same(second, ItemManager.GetItem(keys));
        second.Object.Destroy();
        room.Tick();
        Assert.Null(ItemManager.GetAllItemsOfType(keys));
    }

    [Fact]
    public void Radius_and_bounds_queries_find_items_up_to_the_buffer_size()
    {
        using var room = new Playroom();
        var keys = new ItemData();
        var shelf = new SceneObject("Shelf");
        // The items stand at x = 0, 1, 2 and 3, so the index is also the distance from the first
        // one.
        Item[] items = [.. Enumerable.Range(0, 4).Select(i => PlaceItem(keys, new Vector3(i, 1, 0)))];
        items[1].Transform.SetParent(shelf.Transform);
        // Item 1 is now inactive only through its parent, while item 2 is inactive itself. The two
        // queries treat these cases differently.
        shelf.ActiveSelf = items[2].Object.ActiveSelf = false;
        var found = new Item[4];

        // The radius is inclusive. An item on an inactive shelf is found by radius, but not by bounds.
        Assert.Equal(3, ItemManager.GetItemsWithinRadius(new Vector3(0, 1, 0), 3, found));
        // Item 2 is left out although it is near enough, and item 3 is exactly at the radius.
        Assert.Equal([items[0], items[1], items[3]], found[..3]);
        // The box reaches past both ends of the row, so items 1 and 2 are missing because they are
        // inactive and not because of where they are.
        Assert.Equal(2, ItemManager.GetItemsWithinBounds(Bounds.FromCentre(new Vector3(1.5f, 1, 0), new Vector3(4)), found));
        Assert.Equal([items[0], items[3]], found[..2]);
        // Slicing an array makes a new one, here with a single place. Three items lie within the
        // radius, but the count stops at what the buffer can hold.
        Assert.Equal(1, ItemManager.GetItemsWithinRadius(Vector3.UnitY, 9, found[..1]));
    }

    [Fact]
    public void An_item_type_counts_as_pocketed_for_as_long_as_one_item_of_it_is()
    {
        using var room = new Playroom();
        // Counts additions and removals together, so the totals below also show that no
        // superfluous event was raised.
        var changes = 0;
        Inventory.OnItemAdded.AddCallback(_ => changes++);
        Inventory.OnItemRemoved.AddCallback(_ => changes++);
        var keys = new ItemData();
        Item[] items = [PlaceItem(keys, Vector3.UnitY), PlaceItem(keys, Vector3.UnitY * 2), PlaceItem(new ItemData(), Vector3.UnitY * 3)];
        Inventory.AddItem(items[0]);
        Inventory.AddItem(items[0]);
        // Item 1 was never added, but it shares its type with item 0. Adding item 0 twice must not
        // count twice either.
        Assert.Equal([true, true, false], items.Select(static item => item.IsInInventory));

        Inventory.AddItem(items[1]);
        Inventory.AddItem(items[2]);
        Inventory.RemoveItem(items[0]);
        Assert.Equal([true, true, true], items.Select(static item => item.IsInInventory));
        // One change is for the first key and one for the item of the other type. Adding the
        // second key and removing the first change nothing, because one key stays pocketed
        // throughout.
        Assert.Equal(2, changes);

        // The last key leaves, so the type is no longer pocketed and the third event is raised.
        Inventory.RemoveItem(items[1]);
        Assert.Equal([false, false, true], items.Select(static item => item.IsInInventory));
        Assert.Equal(3, changes);
    }

    /// <summary>
    /// Seen from x = 20, the closest point is the right edge of the bounds. The fine quad at 5 ends
    /// at 5.5 and the coarse one, 2 further on, at 7.5. With levels of detail only the fine one
    /// counts.
    /// </summary>
    [Theory]
    [InlineData(false, 7.5f)]
    [InlineData(true, 5.5f)]
    public void An_items_bounds_follow_it_and_enclose_its_most_detailed_renderers(bool hasLevelsOfDetail, float edge)
    {
        using var room = new Playroom();
        var thing = Playroom.AddItem(new VXPhysicsInteractiveObject(), Vector3.Zero).Object;
        var fine = thing.Add(new MeshRenderer { Mesh = Mesh.Quad() });
        new SceneObject("Coarse", thing.Transform) { Transform = { LocalPosition = new Vector3(2, 0, 0) } }.Add(
            new MeshRenderer { Mesh = Mesh.Quad() }
        );
        if (hasLevelsOfDetail)
            thing.Add(new VXLODObject { _highDetail = new([fine]) });

        var item = thing.Add(new Item { _Data = new ItemData() });
        // Moved after the item was added, so bounds fixed at that time would give the wrong edge.
        thing.Transform.Position = new Vector3(5, 0, 0);
        Assert.Equal(edge, item.GetClosestPointOnBounds(new Vector3(20, 0, 0)).X, 0.001f);
    }

    [Fact]
    public void Items_in_the_cabin_ride_along_and_fall_again_on_arrival()
    {
        // Assigned by the callback while the room is being built, and so usable only after the
        // next line.
        Shaft shaft = null!;
        using var room = new Playroom(() => shaft = new Shaft(2));
        // The cup stands in the cabin, the second item is where the right hand closes on it, and
        // the third, at x = 4, is outside and must stay behind.
        var cup = PlaceItem(new ItemData(), new Vector3(1, 0.06f, 0), falls: true);
        var held = PlaceItem(new ItemData(), new Vector3(0.2f, 1, 0.4f));
        var outside = PlaceItem(new ItemData(), new Vector3(4, 0.05f, 0), falls: true);
        room.Tick(2);
        room.SqueezeRight();
        room.Play(0.5f);
        // Makes the player ride along. Otherwise the hand would stay on the lower floor while the
        // item it holds goes up.
        VXCameraRig.instance.Transform.SetParent(shaft.Cabin.Transform);
        var (cupAt, heldAt, outsideAt) = (cup.Transform.Position, held.Transform.Position, outside.Transform.Position);

        shaft.Cabin.MoveToFloor(shaft.Floors[1].Data, instantly: true);
        // Checked before any tick, so the items must have moved by exactly one storey within the
        // call itself.
        Assert.Equal((cupAt + Shaft.STOREY, heldAt + Shaft.STOREY), (cup.Transform.Position, held.Transform.Position));
        // Nothing of the ride may remain: an item still parented to the cabin or kinematic would
        // not fall again.
        Assert.Equal((null, false), (cup.Transform.Parent, cup.InteractiveObject.Rigidbody.isKinematic));
        Assert.Equal(outsideAt, outside.Transform.Position);
        Assert.Equal((null, false), (held.Transform.Parent, held.InteractiveObject.Rigidbody.isKinematic));

        room.Play(0.5f);
        Assert.Near(cupAt + Shaft.STOREY, cup.Transform.Position, 0.002f);
        Assert.Near(heldAt + Shaft.STOREY, held.Transform.Position, 0.01f);
        Assert.True(held.InteractiveObject.HasInteractor());

        // Back down, at normal travel speed.
        shaft.Cabin.MoveToFloor(shaft.Floors[0].Data, instantly: false);
        room.Tick();
        // Gives up after ten seconds' worth of ticks, so that a cabin that never arrives fails the
        // checks below instead of hanging the test.
        for (var left = 10 * Time.Rate; shaft.Cabin.IsMoving && left > 0; left--)
            room.Tick();

        room.Play(0.5f);
        Assert.Near(cupAt, cup.Transform.Position, 0.002f);
        Assert.Equal(
            (null, false, true),
            (cup.Transform.Parent, cup.InteractiveObject.Rigidbody.isKinematic, held.InteractiveObject.HasInteractor())
        );
    }

    [Fact]
    public void An_item_that_attaches_during_a_ride_stays_attached()
    {
        Shaft shaft = null!;
        using var room = new Playroom(() => shaft = new Shaft(2));
        var kind = new AttachPointData { Name = "Shelf" };
        var shelf = new SceneObject("Shelf", shaft.Cabin.Transform);
        shelf.Add(new SphereCollider { Radius = 0.1f });
        var seat = shelf.Add(new ItemAttachPoint { _Data = kind });
        var cup = PlaceItem(new ItemData(), new Vector3(1, 0.06f, 0), falls: true);
        // The cup fits the seat because both refer to the same attach point data.
        cup.Fits(new AttachSettings { _AttachPoint = kind });
        room.Play(0.5f);

        // Attaches the cup in the middle of the move's start, when the ride may already have taken
        // hold of it.
        Elevator.OnMoveStart.Subscribe((_, _) => cup.AttachableItem!.ForceAttach(seat));
        shaft.Cabin.MoveToFloor(shaft.Floors[1].Data, instantly: true);
        // The opposite of what a loose item shows on arrival: the end of the ride must not clear a
        // parent and a kinematic state that now belong to the attachment.
        Assert.Equal((shelf.Transform, true), (cup.Transform.Parent, cup.InteractiveObject.Rigidbody.isKinematic));
    }

    /// <summary>
    /// Without gravity by default, so that items stay where a test puts them. The item component is
    /// added last, to an object that already has its body and interactive object.
    /// </summary>
    static Item PlaceItem(ItemData kind, Vector3 position, bool falls = false)
    {
        var thing = Playroom.AddItem(new VXPhysicsInteractiveObject(), position);
        thing.Object.Get<Body>()!.UsesGravity = falls;
        return thing.Object.Add(new Item { _Data = kind });
    }
}
