/*
 * Checks that what is stored in one day of play comes back in the next. A test makes a Day on a
 * temporary folder with a function that furnishes the level, changes things, calls Save and ends
 * the day; a second Day on the same folder then loads them. Keep ties a thing to its record by
 * name, so each day must furnish it under the same name. Days of one test follow one another and
 * don't overlap, since Day.Find and Scenes look into the current one.
 */
using Vorlix;
using Vorlix.InteractionSystem;

/// <summary>Things in a level are as the player left them, however often he starts the game.</summary>
public sealed class SavingTests : IDisposable
{
    /// <summary>
    /// Where a bulb is made: high above floors and cabin, so that a bulb which was never moved
    /// can't be taken for one that was.
    /// </summary>
    static readonly Vector3 _home = new(0, 30, 0);
    static readonly Vector3 _corner = new(3, 0, -2);
    /// <summary>
    /// Turns Forward to +X, which the checks after loading compare with.
    /// </summary>
    static readonly Quaternion _turned = Rotations.Euler(0, 90, 0);

    /// <summary>
    /// The test framework makes a new object for each test and each row of data, so none of them
    /// sees the slots of another.
    /// </summary>
    readonly string _folder = Directory.CreateTempSubdirectory("Havrel").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void Everything_that_is_kept_is_as_it_was()
    {
        static void Furnish()
        {
            Keep("Door", new Progress(), new SavableStateMachine());
            Keep("Chair", new SavableTransform { _settings = new(SavableTransform.Space.World, position: true, rotation: true, scale: true) });
            // Only the rotation is kept. The arrow is moved as well as turned on the first day,
            // but on the second it must be back at zero and still turned.
            Keep("Arrow", new SavableTransform { _settings = new(SavableTransform.Space.Local, position: false, rotation: true, scale: false) });
            Keep("Rug", new SavableGameObject());
            Keep("Cup", new Body { UsesGravity = false }, new VXPhysicsInteractiveObject(), new Item { _Data = new() }, new SavableItem());
            Keep("Lever", new Body { IsKinematic = true }, new AnchoredLever { _Movement = new() { _hasLimits = true, _Limits = new(-40, 40) } }, new SavableAnchoredObject());
            Keep("Towel", new WettableProperty(), new SavableWettable());
            Keep("Pointer", new Follower(), new SavableConnectedObject());
            Keep("Notes", new ValueTracker(), new SavableValueTracker());
        }

        var wet = new WetnessInfo { amount = 0.5f, color = Color.Hex("#FF8000"), lastLiquidType = LiquidData.Type.Honey };
        using (var day = new Day(_folder, Furnish))
        {
            day.Play(0.3f);
            Day.Find<Progress>("Door").SetState(3);
            Scenes.FindObject("Chair")!.Transform.SetPose(_corner, _turned);
            Scenes.FindObject("Chair")!.Transform.LocalScale = new Vector3(2);
            Scenes.FindObject("Arrow")!.Transform.SetPose(_corner, _turned);
            Scenes.FindObject("Rug")!.ActiveSelf = false;
            Day.Find<VXPhysicsInteractiveObject>("Cup").SetCanBeSelected(false);
            // 20 lies within the limits of -40 and 40, so the value that comes back is the one
            // given here, not one cut off at a limit.
            Day.Find<AnchoredLever>("Lever").SetCurrentMovementAmount(20);
            Day.Find<AnchoredLever>("Lever").SetCanMove(false);
            Day.Find<WettableProperty>("Towel").OverrideWetness(wet);
            Day.Find<Follower>("Pointer").LoadCurrentMoveAmount(0.7f);
            Day.Find<ValueTracker>("Notes").AddValue("isRead", true);
            day.Save();
            Assert.Empty(day.Errors);
        }

        using (var day = new Day(_folder, Furnish))
        {
            day.Play(0.3f);
            Assert.Equal(3, Day.Find<Progress>("Door").CurrentStateIndex);
            var (chair, arrow) = (Scenes.FindObject("Chair")!.Transform, Scenes.FindObject("Arrow")!.Transform);
            AssertClose(_corner, chair.Position);
            AssertClose(Vector3.UnitX, chair.Forward);
            Assert.Equal(new Vector3(2), chair.LocalScale);
            // The position wasn't among the arrow's settings, so it is the one from the
            // furnishing.
            AssertClose(Vector3.Zero, arrow.Position);
            AssertClose(Vector3.UnitX, arrow.Forward);
            Assert.False(Scenes.FindObject("Rug")!.ActiveSelf);
            Assert.False(Day.Find<VXPhysicsInteractiveObject>("Cup").CanBeSelected());
            Assert.Equal((20, false), (Day.Find<AnchoredLever>("Lever").CurrentMovementAmount, Day.Find<AnchoredLever>("Lever").CanMove));
            Assert.Equal(wet, Day.Find<WettableProperty>("Towel").WetnessInfo);
            Assert.Equal(0.7f, Day.Find<Follower>("Pointer").CurrentMoveAmount);
            // Whoever owns it makes his values known at every start.
            Assert.True(Day.Find<ValueTracker>("Notes").GetValue(Day.Find<ValueTracker>("Notes").AddValue("isRead", false))!.boolValue);
            Assert.Empty(day.Errors);
        }

        // Nothing was saved in this slot, so the door starts anew although the folder is the same.
        using (new Day(_folder, Furnish, slot: 2))
            Assert.Equal(0, Day.Find<Progress>("Door").CurrentStateIndex);

        // Here the slot is the one that was saved, but things are kept for each level separately:
        // the door of Attic says nothing about one of the same name in Cellar.
        using (new Day(_folder, Furnish, level: "Cellar"))
            Assert.Equal(0, Day.Find<Progress>("Door").CurrentStateIndex);
    }

    [Theory]
    [InlineData(true, "Second, First, Third")]
    [InlineData(false, "First, Second, Third")]
    public void Who_belongs_to_a_saved_thing_knows_it_from_the_beginning(bool usesOrder, string order)
    {
        // Lives outside both days, so it also shows that the first one applied nothing.
        List<string> applied = [];
        void Furnish()
        {
            var chest = Keep("Chest",
                new Noting(applied, "First") { _loadOrderOverride = 5 },
                new Noting(applied, "Second"),
                new Noting(applied, "Third") { _loadOrderOverride = 5 });
            chest.Get<SaveObject>()!._useLoadOrderOverride = usesOrder;
            // The lid has no save object of its own and is added after the chest was given one. It
            // must still learn that the chest was loaded, and before its OnCreate runs.
            new SceneObject("Lid", chest.Transform).Add(new Listening());
        }

        using (var day = new Day(_folder, Furnish))
        {
            Assert.False(Day.Find<Listening>("Lid").WasLoadedAtCreation);
            Assert.Empty(applied);
            day.Save();
        }

        using (new Day(_folder, Furnish))
        {
            // No tick has passed: loading is finished when the day has been made.
            Assert.True(Day.Find<Listening>("Lid").WasLoadedAtCreation);
            Assert.Equal(order, string.Join(", ", applied));
        }
    }

    [Fact]
    public void What_was_never_stored_says_nothing()
    {
        static void Furnish() => Keep("Door", new Progress(), new SavableStateMachine());

        // The slot is written while the level's things aren't, and then the player comes again.
        using (var day = new Day(_folder, Furnish))
        {
            // With saving off, Save still writes the slot but not the state of the door. Entering
            // the level again turns saving back on.
            SessionManager.SetSavingEnabled(false);
            day.Save();
            day.Enter(Day.ATTIC);
            Assert.True(SessionManager.IsSavingEnabled);
            AssertNew(day);
        }

        using (var day = new Day(_folder, Furnish))
        {
            // Makes sure that the slot was really written; otherwise a door in its first state
            // would prove nothing.
            Assert.True(day.Session.GetSessionData().slotInUse);
            AssertNew(day);
        }

        static void AssertNew(Day day)
        {
            Assert.Equal((true, false), (Scenes.FindObject("Door")!.ActiveSelf, Day.Find<Progress>("Door").LoadedFromSave));
            // The door has an entry in the record even though its state was never stored. An entry
            // alone must therefore not count as loaded, and coming again must not add a second
            // one.
            Assert.Single(day.Record!.stateMachines);
        }
    }

    [Fact]
    public void What_happens_while_saving_is_off_is_not_kept()
    {
        static void Furnish()
        {
            Keep("Door", new Progress(), new SavableStateMachine());
            Keep("Notes", new ValueTracker(), new SavableValueTracker());
        }

        // Just stored on the first day, loaded on the others.
        for (var days = 0; days < 3; days++)
        {
            using var day = new Day(_folder, Furnish);
            var (door, notes) = (Day.Find<Progress>("Door"), Day.Find<ValueTracker>("Notes"));
            // The given value is only a start value; on later days the stored one is used. Both
            // are false here, so a true could only come from what was changed while saving was
            // off.
            var isRead = notes.AddValue("isRead", false);
            Assert.Equal((0, false), (door.CurrentStateIndex, notes.GetValue(isRead)!.boolValue));
            if (days == 0)
                day.Save();

            // Must come before the changes, which are then made and saved as usual. The next round
            // fails if any of them got through.
            SessionManager.SetSavingEnabled(false);
            door.SetState(1);
            notes.SetValue(isRead, true);
            day.Save();
        }
    }

    [Fact]
    public void A_level_that_leaves_a_thing_out_neither_loads_nor_stores_it()
    {
        static void Furnish() => Keep("Door", new Progress(), new SavableStateMachine());

        using (var day = new Day(_folder, Furnish))
        {
            Day.Find<Progress>("Door").SetState(3);
            day.Save();
        }

        using (var day = new Day(_folder, () =>
        {
            Furnish();
            // Set after Keep but still while furnishing, which is early enough to hold back the
            // load.
            Day.Find<SaveObject>("Door")._excludedLevels = [LevelManager.instance!.ActiveLevel!];
        }))
        {
            Assert.Equal(0, Day.Find<Progress>("Door").CurrentStateIndex);
            day.Save();
            // The door stands at 0 on this day. The 3 of the day before is still in the record, so
            // saving left the excluded thing's entry alone.
            Assert.Equal(3, Assert.Single(day.Record!.stateMachines).stateIndex);
        }
    }

    [Fact]
    public void What_sleeps_in_a_closed_room_keeps_what_was_saved_of_it()
    {
        static void Furnish()
        {
            var room = Keep("Room", new SavableGameObject());
            // The door is a child of the room, so it sleeps when the room is loaded as switched
            // off.
            Keep("Door", new Progress(), new SavableStateMachine()).Transform.SetParent(room.Transform);
        }

        using (var day = new Day(_folder, Furnish))
        {
            Day.Find<Progress>("Door").SetState(3);
            Scenes.FindObject("Room")!.ActiveSelf = false;
            day.Save();
        }

        // On this day the door never wakes, so it doesn't take up its stored 3. Saving must not
        // put its initial 0 in place of that.
        using (var day = new Day(_folder, Furnish))
            day.Save();

        using (var day = new Day(_folder, Furnish))
        {
            Scenes.FindObject("Room")!.ActiveSelf = true;
            // The door loads only after its room is opened, and gets two ticks for it.
            day.Tick(2);
            Assert.Equal(3, Day.Find<Progress>("Door").CurrentStateIndex);
        }
    }

    [Theory]
    [InlineData("LastPosition", 21, 1, 0)]
    [InlineData("InitialPosition", 0, 30, 0)]
    [InlineData("ReturnToElevator", 0, 1, 0)]
    [InlineData("StartingAttachPoint", -5, 0, 0)]
    public void An_item_left_on_a_floor_comes_back_as_its_authors_wish(string wish, float x, float y, float z)
    {
        var behavior = Enum.Parse<SavableAttachable.LoadBehavior>(wish);
        // There is no socket on this day, as a bulb sitting in one would be saved as attached and
        // its wish for the unattached case wouldn't count.
        using (var day = new Day(_folder, () => Furnish(floor: 10, hasSocket: false)))
        {
            Scenes.FindObject("Bulb")!.Transform.SetPose(new Vector3(11, 1, 0), _turned);
            day.Save();
        }

        using (var day = new Day(_folder, () => Furnish(floor: 20, hasSocket: true)))
        {
            day.Play(0.5f);
            AssertClose(new Vector3(x, y, z), Scenes.FindObject("Bulb")!.Transform.Position);
        }

        // Without its floor and without an elevator it stays where the scene has it.
        if (behavior != SavableAttachable.LoadBehavior.StartingAttachPoint)
        {
            // The second day wasn't saved, so this one loads the record of the first, whose floor
            // doesn't exist here.
            using var day = new Day(_folder, () => MakeBulb(behavior));
            AssertClose(_home, Scenes.FindObject("Bulb")!.Transform.Position);
        }

        void Furnish(float floor, bool hasSocket)
        {
            new Shaft(1);
            var ground = new SceneObject("Ground") { Transform = { Position = floor * Vector3.UnitX } };
            ground.Add(new VXInstanceID { _Data = new() { Name = "Ground" } });
            ground.Add(new Floor { _Data = new() { Name = "Ground", _floorNumber = 9 }, _LocalBounds = Bounds.Around(Vector3.Zero, new Vector3(4)) });
            if (hasSocket)
                MakeSocket(-5 * Vector3.UnitX);

            MakeBulb(behavior);
        }
    }

    [Theory]
    [InlineData(0.5f, 8.5f)]
    [InlineData(50, 8)]
    public void An_item_in_the_elevator_stays_in_it_and_a_lost_one_is_brought_there(float left, float found)
    {
        using (var day = new Day(_folder, () => Furnish(0)))
        {
            Scenes.FindObject("Bulb")!.Transform.Position = new Vector3(left, 1, 0);
            day.Save();
        }

        using (new Day(_folder, () => Furnish(8)))
            AssertClose(new Vector3(found, 1, 0), Scenes.FindObject("Bulb")!.Transform.Position);

        static void Furnish(float place)
        {
            var shaft = new Shaft(1);
            // Cabin and floor move together, so that the cabin stands at its floor on both days.
            shaft.Cabin.Transform.Position = shaft.Floors[0].Transform.Position = new Vector3(place, 0, 0);
            MakeBulb();
        }
    }

    [Theory]
    [InlineData(true, true, true)]
    [InlineData(false, true, false)]
    [InlineData(true, false, false)]
    public void An_item_sits_where_it_sat_if_its_seat_keeps_things_and_is_still_there(bool seatKeeps, bool isStillThere, bool isSeated)
    {
        using (var day = new Day(_folder, () => Furnish(hasSeat: true)))
        {
            day.Play(0.3f);
            Day.Find<AttachableItem>("Bulb").ForceAttach(Day.Find<ItemAttachPoint>("Socket"));
            day.Play(0.3f);
            // Checked before saving, so that a bulb which never reached its seat isn't taken for
            // one that lost it.
            Assert.True(Day.Find<AttachableItem>("Bulb").IsAttached);
            day.Save();
        }

        using (var day = new Day(_folder, () => Furnish(isStillThere)))
        {
            day.Play(0.3f);
            var bulb = Day.Find<AttachableItem>("Bulb");
            // The bulb can be picked up in all three cases, whether it found its seat or not.
            Assert.Equal((isSeated, true), (bulb.IsAttached, bulb.InteractiveObject.CanBeSelected()));
            AssertClose(isSeated ? _corner : Vector3.UnitY, bulb.Transform.Position);
            // Only a missing seat is reported. One that is there but doesn't keep things is passed
            // over in silence.
            Assert.Equal(!isStillThere, day.Lines.Contains("The attach point Socket isn't registered with the VXID Manager yet."));
        }

        void Furnish(bool hasSeat)
        {
            new Shaft(1);
            if (hasSeat)
                MakeSocket(_corner).Object.Get<ItemAttachPoint>()!._canAttachedObjectsSaveAttachState = seatKeeps;

            MakeBulb();
        }
    }

    [Fact]
    public void An_item_saved_on_its_way_to_its_seat_can_be_taken_off_it_the_next_day()
    {
        using (var day = new Day(_folder, Furnish))
        {
            // Gives the bulb time to settle in its starting seat, from which it is then taken off
            // and sent back.
            day.Play(0.6f);
            var bulb = Day.Find<AttachableItem>("Bulb");
            bulb.ForceAttach(Day.Find<ItemAttachPoint>("Socket"), forceDetachFirst: true);
            day.Tick();
            // While on its way the bulb can't be selected, and this is the moment that is saved.
            // If that passing state were restored as it is, nobody could take the bulb the next
            // day.
            Assert.False(bulb.InteractiveObject.CanBeSelected());
            day.Save();
        }

        using (var day = new Day(_folder, Furnish))
        {
            day.Play(0.6f);
            var bulb = Day.Find<AttachableItem>("Bulb");
            Assert.Equal((true, true), (bulb.IsAttached, bulb.InteractiveObject.CanBeSelected()));
        }

        static void Furnish()
        {
            new Shaft(1);
            // The seat is just where the bulb is made, so it has no distance to cover.
            MakeSocket(_home);
            MakeBulb();
        }
    }

    /// <summary>Something that the level keeps under its name.</summary>
    static SceneObject Keep(string name, params ReadOnlySpan<Component> parts)
    {
        var thing = new SceneObject(name);
        foreach (var part in parts)
            thing.Add(part);

        // Comes after the parts, so that they are all in place when the thing is given its save
        // object. The name is also what its record is found by, so it must be the same each day
        // and belong to one thing only.
        SaveObject.Keep(thing, name);
        return thing;
    }

    static void MakeBulb(SavableAttachable.LoadBehavior behavior = SavableAttachable.LoadBehavior.LastPosition)
    {
        // MakeSocket asks for its kind by the same name, and that is what makes the bulb fit. Both
        // have to change together.
        var kind = NamedAssets.AttachPointKind("Socket");
        var bulb = Keep("Bulb", new BoxCollider { Size = new Vector3(0.05f) }, new Body { UsesGravity = false }, new VXPhysicsInteractiveObject(),
            new Item { _Data = new() }, new AttachReactionBase(), new SavableAttachable { _loadBehaviorWhenNotAttached = behavior });
        bulb.Add(new AttachableItem
        {
            _ItemAttachData = new() { _attachSettings = [new() { _AttachPoint = kind }] },
            _OptionalStartingAttachPoint = new AttachPointReference(kind),
        });
        // The position from the furnishing, which holds until a loaded one replaces it. Without
        // gravity the bulb stays up here.
        bulb.Transform.Position = _home;
    }

    static Transform MakeSocket(Vector3 position)
    {
        var socket = new SceneObject("Socket") { Transform = { Position = position } };
        // A saved bulb finds its seat again by this name, so a seat under another name would count
        // as missing.
        socket.Add(new VXInstanceID { _Data = new() { Name = "Socket" } });
        socket.Add(new SphereCollider { Radius = 0.1f, IsTrigger = true });
        socket.Add(new ItemAttachPoint { _Data = NamedAssets.AttachPointKind("Socket") });
        return socket.Transform;
    }

    /// <summary>
    /// Allows for rounding in turned and moved poses, and names both places when it fails.
    /// </summary>
    static void AssertClose(Vector3 expected, Vector3 actual) => Assert.True(Vector3.Distance(expected, actual) < 0.01f, $"Expected {expected}, but it was {actual}");

    sealed class Progress : StateMachine
    {
        protected override void SetType() => StateMachineType = Type.PuzzleResult;
    }

    /// <summary>
    /// Moves nothing and only remembers the amount, so that the test can compare it with what was
    /// stored.
    /// </summary>
    sealed class Follower : ConnectedObjectBase
    {
        public override void LoadCurrentMoveAmount(float moveAmount) => CurrentMoveAmount = moveAmount;
    }

    /// <summary>
    /// Notes that its turn to load has come and applies nothing, so the shared list shows the order
    /// alone.
    /// </summary>
    sealed class Noting(List<string> applied, string name) : SavableBase<GameObjectSaveData>
    {
        public override void ApplyLoadedData() => applied.Add(name);
    }

    sealed class Listening : Component, ILoadable
    {
        public bool IsSavable { get; set; }
        public bool LoadedFromSave { get; set; }
        public bool WasLoadedAtCreation { get; private set; }

        /// <summary>
        /// Takes the flag as it is at this moment. If it were set only later, LoadedFromSave would
        /// be true but this would stay false.
        /// </summary>
        protected override void OnCreate() => WasLoadedAtCreation = LoadedFromSave;
    }
}
