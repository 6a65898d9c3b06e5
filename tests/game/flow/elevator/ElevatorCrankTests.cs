/// <summary>The hand-cranked elevator: inserting the crank behind its door, and breaking it.</summary>
public sealed class ElevatorCrankTests : IDisposable
{
    /// <summary>
    /// The attach point and the item's settings are given this same instance, so one object ties a
    /// loose item to the slot it fits.
    /// </summary>
    static readonly AttachPointData _slot = new() { Name = "CrankSlot" },
        _gearSlot = new() { Name = "ElevatorGearSlot" };

    readonly Playroom _room = new();
    /// <summary>
    /// Shared by each crank that PlaceCrank makes within one test, so invoking it reaches the
    /// cranks placed up to that moment and none placed later.
    /// </summary>
    readonly BasicEventData _stolen = new();

    public void Dispose() => _room.Dispose();

    [Fact]
    public void The_crank_breaks_when_the_elevator_is_stolen_and_stays_broken_in_a_saved_game()
    {
        var (crank, whole, broken) = PlaceCrank();
        // A fresh crank hides its own object, so the test has to show it by hand, as if it had
        // been inserted, before the theft.
        Assert.False(crank.Object.ActiveSelf);

        crank.Object.ActiveSelf = true;
        _stolen.Invoke();
        Assert.Equal((false, true), (whole.ActiveSelf, broken.ActiveSelf));

        (crank, whole, broken) = PlaceCrank(loadInto: ElevatorCrank.State.Broken);
        // This second crank was placed after the event had been raised, so its broken look can
        // come only from LoadIntoState. Unlike a fresh crank it is visible, because a broken crank
        // has already been inserted.
        Assert.Equal((true, false, true), (crank.Object.ActiveSelf, whole.ActiveSelf, broken.ActiveSelf));
        Assert.Equal((int)ElevatorCrank.State.Broken, crank.CurrentStateIndex);
    }

    [Fact]
    public void The_slot_accepts_the_crank_while_its_door_is_open_and_then_the_door_cannot_be_grabbed()
    {
        var (settled, moved) = (new IntEventData(), new TwoFloatEventData());
        var (crank, _, _) = PlaceCrank();
        var point = PlaceAttachPoint(_slot);
        var cover = PlaceLever("Cover");
        // The slot component sits on the attach point's own object and hears of the door only
        // through the two events, which the test raises in place of a real door.
        point.Object.Add(
            new ElevatorCrankSlot
            {
                _AttachPoint = point,
                _ElevatorCrank = crank,
                _Listeners = { OnCrankDoorSettle = settled, OnCrankDoorMove = moved },
            }
        );
        // The cover is given the slot's data and not the attach point, so it has to recognise the
        // attachment by that data.
        cover.Object.Add(new ElevatorCrankSlotCover { _AnchoredObject = cover, _CrankAttachPointData = _slot });

        settled.Invoke(0);
        Assert.True(point.IsActivated());
        // Any reported movement closes the slot at once, without waiting for the door to settle
        // elsewhere.
        moved.Invoke(10, 0.1f);
        Assert.False(point.IsActivated());
        // Settling alone is not enough: index 0 opens the slot, while index 1 leaves it closed.
        settled.Invoke(1);
        Assert.False(point.IsActivated());

        settled.Invoke(0);
        // The door has to settle at 0 again first, since the steps above left the point inactive.
        PlaceItem(_slot, new AttachReactionBase()).ForceAttach(point, forceDetachFirst: false);
        _room.Play(0.5f);
        Assert.Equal((true, false), (crank.Object.ActiveSelf, cover.CanBeSelected()));
    }

    [Fact]
    public void A_gear_in_its_slot_becomes_the_one_that_turns()
    {
        // The only link between the loose gear and the turning one: the reaction holds this data
        // and no reference to the lever.
        var data = new AnchoredObjectData { Name = "Gear" };
        var turning = PlaceLever("Turning gear", data);
        // Hidden beforehand, so that finding it active at the end proves that the attachment
        // switched it on.
        turning.Object.ActiveSelf = false;
        var gear = PlaceItem(_gearSlot, new ElevatorGearAttachReaction { _AnchoredElevatorGearData = data });
        gear.ForceAttach(PlaceAttachPoint(_gearSlot), forceDetachFirst: false);
        _room.Play(0.2f);
        // The two gears swap: the loose one disappears and the anchored one takes its place.
        Assert.Equal((true, false), (turning.Object.ActiveSelf, gear.Object.ActiveSelf));
        Assert.Empty(_room.Errors);
    }

    (ElevatorCrank Crank, SceneObject Whole, SceneObject Broken) PlaceCrank(ElevatorCrank.State? loadInto = null)
    {
        var handle = PlaceLever("Crank");
        SceneObject whole = new("Whole"),
            broken = new("Broken");
        var crank = new ElevatorCrank
        {
            _CrankInteractiveObject = handle,
            _WholeCrankPieces = [whole],
            _BrokenCrankPieces = [broken],
            _Listeners = { OnElevatorStolen = _stolen },
            LoadedFromSave = loadInto is not null,
        };
        handle.Object.Add(crank);
        // The state is loaded before the first tick, with LoadedFromSave already set, so start-up
        // code finds a restored crank and must not reset it.
        if (loadInto is { } state)
            crank.LoadIntoState((int)state);

        // A few ticks let the components start before a test reads which pieces are shown.
        _room.Tick(3);
        return (crank, whole, broken);
    }

    static AnchoredLever PlaceLever(string name, AnchoredObjectData? data = null)
    {
        var place = Playroom.Box(name, Vector3.UnitY, new Vector3(0.1f));
        place.Add(new Body { IsKinematic = true });
        return place.Add(new AnchoredLever { _Movement = new(), _Data = data });
    }

    static ItemAttachPoint PlaceAttachPoint(AttachPointData kind)
    {
        // Items are placed at x = -2, four units away, so nothing attaches by mere contact and
        // ForceAttach is the only way in.
        var place = new SceneObject("Point") { Transform = { Position = new Vector3(2, 1, 0) } };
        place.Add(new SphereCollider { Radius = 0.1f, IsTrigger = true });
        return place.Add(new ItemAttachPoint { _Data = kind });
    }

    AttachableItem PlaceItem(AttachPointData fits, AttachReactionBase reaction)
    {
        var thing = Playroom.AddItem(new VXPhysicsInteractiveObject(), new Vector3(-2, 1, 0)).Object;
        thing.Add(reaction);
        var item = thing.Add(new Item { _Data = new() }).Fits(new AttachSettings { _AttachPoint = fits, _finalAttachPoint = true });
        // Gives the new item time to start and come to rest before the caller attaches it.
        _room.Play(0.3f);
        return item;
    }
}
