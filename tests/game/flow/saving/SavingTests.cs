/// <summary>A level's objects are restored as the player left them, across any number of launches.</summary>
public sealed class SavingTests : IDisposable
{
    /// <summary>
    /// The bulb's authored position. It lies far above every floor and cabin in these tests, so an
    /// item found here was left where the level put it.
    /// </summary>
    static readonly Vector3 _home = new(0, 30, 0);
    static readonly Vector3 _corner = new(3, 0, -2);
    /// <summary>
    /// A quarter turn about the vertical axis. It points forward along +X, which is what the checks
    /// against Vector3.UnitX rely on.
    /// </summary>
    static readonly Quaternion _turned = Rotations.Euler(0, 90, 0);

    /// <summary>
    /// The test framework creates a new instance per test, so tests do not share a folder. Fixtures
    /// within one test do share it, and that is how a second fixture stands for a later launch of
    /// the game.
    /// </summary>
    readonly string _folder = Directory.CreateTempSubdirectory("Havrel").FullName;

    /// <summary>
    /// Looked up anew on each access, because each launch and scene load builds new objects. A
    /// reference kept from an earlier fixture would point to an object of a scene that is gone.
    /// </summary>
    static TestStateMachine Door => SaveFixture.Find<TestStateMachine>("Door");

    static AttachableItem Bulb => SaveFixture.Find<AttachableItem>("Bulb");

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void All_saved_state_is_restored()
    {
        // Runs once for each launch and has to build the same objects under the same names, since
        // the name is the id that links an object to its record.
        static void Populate()
        {
            MakeDoor();
            MakeSavedObject(
                "Chair",
                new SavableTransform { _settings = new(SavableTransform.Space.World, position: true, rotation: true, scale: true) }
            );
            // Saves its rotation only. It gets the same pose as the chair below, but must come
            // back turned and still at the origin.
            MakeSavedObject(
                "Arrow",
                new SavableTransform { _settings = new(SavableTransform.Space.Local, position: false, rotation: true, scale: false) }
            );
            MakeSavedObject("Rug", new SavableGameObject());
            MakeSavedObject(
                "Cup",
                new Body { UsesGravity = false },
                new VXPhysicsInteractiveObject(),
                new Item { _Data = new() },
                new SavableItem()
            );
            MakeSavedObject(
                "Lever",
                new Body { IsKinematic = true },
                new AnchoredLever
                {
                    _Movement = new() { _hasLimits = true, _Limits = new(-40, 40) },
                },
                new SavableAnchoredObject()
            );
            MakeSavedObject("Towel", new WettableProperty(), new SavableWettable());
            MakeSavedObject(
                "Pointer",
                new RotatorConnectedObject { _TrackedObjectMovementData = new(), _speedModifier = 2 },
                new SavableConnectedObject()
            );
            MakeSavedObject("Notes", new ValueTracker(), new SavableValueTracker());
        }

        var wet = new WetnessInfo
        {
            amount = 0.5f,
            color = Color.Hex("#F39A1E").WithAlpha(0.5f),
            lastLiquidType = LiquidData.Type.Honey,
        };
        using (var game = new SaveFixture(_folder, Populate))
        {
            game.Play(0.3f);
            Door.SetState(3);
            Scenes.FindObject("Chair")!.Transform.SetPose(_corner, _turned);
            Scenes.FindObject("Chair")!.Transform.LocalScale = new Vector3(2);
            Scenes.FindObject("Arrow")!.Transform.SetPose(_corner, _turned);
            Scenes.FindObject("Rug")!.ActiveSelf = false;
            SaveFixture.Find<VXPhysicsInteractiveObject>("Cup").SetCanBeSelected(false);
            SaveFixture.Find<AnchoredLever>("Lever").SetCurrentMovementAmount(20);
            SaveFixture.Find<AnchoredLever>("Lever").SetCanMove(false);
            SaveFixture.Find<WettableProperty>("Towel").OverrideWetness(wet);
            SaveFixture.Find<RotatorConnectedObject>("Pointer").LoadCurrentMoveAmount(0.7f);
            // The second launch registers the same key with a default of false and must still read
            // true, so a restored value wins over the default given at registration.
            SaveFixture.Find<ValueTracker>("Notes").AddValue("isRead", true);
            game.Save();
            Assert.Empty(game.Errors);
        }

        using (var game = new SaveFixture(_folder, Populate))
        {
            game.Play(0.3f);
            Assert.Equal(3, Door.CurrentStateIndex);
            var (chair, arrow) = (Scenes.FindObject("Chair")!.Transform, Scenes.FindObject("Arrow")!.Transform);
            Assert.Near(_corner, chair.Position);
            Assert.Near(Vector3.UnitX, chair.Forward);
            Assert.Equal(new Vector3(2), chair.LocalScale);
            Assert.Near(Vector3.Zero, arrow.Position);
            Assert.Near(Vector3.UnitX, arrow.Forward);
            Assert.False(Scenes.FindObject("Rug")!.ActiveSelf);
            Assert.False(SaveFixture.Find<VXPhysicsInteractiveObject>("Cup").CanBeSelected());
            Assert.Equal(
                (20, false),
                (SaveFixture.Find<AnchoredLever>("Lever").CurrentMovementAmount, SaveFixture.Find<AnchoredLever>("Lever").CanMove)
            );
            Assert.Equal(wet, SaveFixture.Find<WettableProperty>("Towel").WetnessInfo);
            Assert.Equal(0.7f, SaveFixture.Find<RotatorConnectedObject>("Pointer").CurrentMoveAmount);
            // The owner registers its values on every start.
            Assert.True(
                SaveFixture
                    .Find<ValueTracker>("Notes")
                    .GetValue(SaveFixture.Find<ValueTracker>("Notes").AddValue("isRead", false))!
                    .boolValue
            );
            Assert.Empty(game.Errors);
        }

        // Slot 2 has had nothing written to it, so the door starts at state 0 although the same
        // folder holds a 3 for the other slot.
        using (new SaveFixture(_folder, Populate, slot: 2))
            Assert.Equal(0, Door.CurrentStateIndex);

        // Records are kept per level name too. The same slot has a door at state 3, but in another
        // level.
        using (new SaveFixture(_folder, Populate, level: "Cellar"))
            Assert.Equal(0, Door.CurrentStateIndex);
    }

    /// <summary>
    /// With the override in use, Second has the default order, which sorts before 5, and First and
    /// Third tie at 5 and keep the order in which they were added. Without it, the order of adding
    /// is all that counts.
    /// </summary>
    [Theory]
    [InlineData(true, "Second, First, Third")]
    [InlineData(false, "First, Second, Third")]
    public void Children_of_a_saved_object_know_they_were_loaded_at_creation_and_load_order_is_respected(bool usesOrder, string order)
    {
        // Captured by Populate and so shared by both launches. It must still be empty after the
        // first one, or the order read at the end would contain entries from there.
        List<string> applied = [];
        void Populate()
        {
            var chest = MakeSavedObject(
                "Chest",
                new LoadOrderSpy(applied, "First") { _loadOrderOverride = 5 },
                new LoadOrderSpy(applied, "Second"),
                new LoadOrderSpy(applied, "Third") { _loadOrderOverride = 5 }
            );
            chest.Get<SaveObject>()!._useLoadOrderOverride = usesOrder;
            // The lid has no SaveObject of its own. Its spy can only learn about the load through
            // the chest above it.
            new SceneObject("Lid", chest.Transform).Add(new LoadableSpy());
        }

        using (var game = new SaveFixture(_folder, Populate))
        {
            Assert.False(SaveFixture.Find<LoadableSpy>("Lid").WasLoadedAtCreation);
            Assert.Empty(applied);
            game.Save();
        }

        using (new SaveFixture(_folder, Populate))
        {
            Assert.True(SaveFixture.Find<LoadableSpy>("Lid").WasLoadedAtCreation);
            Assert.Equal(order, string.Join(", ", applied));
        }
    }

    [Fact]
    public void An_object_that_was_never_stored_keeps_its_defaults()
    {
        static void Populate() => MakeDoor();

        // Write the slot with object saving off, then re-enter the level.
        using (var game = new SaveFixture(_folder, Populate))
        {
            // The slot's file is still written while saving is off, but the door's state is not
            // stored in it. That yields a used slot with no data for the door.
            SessionManager.SetSavingEnabled(false);
            game.Save();
            game.LoadScene(SaveFixture.ATTIC);
            // Loading a scene switches saving on again, so a level is not stuck with what the
            // previous one turned off.
            Assert.True(SessionManager.IsSavingEnabled);
            AssertNew(game);
        }

        using (var game = new SaveFixture(_folder, Populate))
        {
            // Proves that the file was written and read back. Otherwise the defaults checked next
            // could simply come from an empty slot.
            Assert.True(game.Session.GetSessionData().slotInUse);
            AssertNew(game);
        }

        // The door must be active and not flagged as loaded, and the level's record must hold
        // exactly one state machine, so entering the level again adds no duplicate.
        static void AssertNew(SaveFixture game)
        {
            Assert.Equal((true, false), (Scenes.FindObject("Door")!.ActiveSelf, Door.LoadedFromSave));
            Assert.Single(game.LevelRecord!.stateMachines);
        }
    }

    [Fact]
    public void Changes_made_while_saving_is_off_are_not_saved()
    {
        static void Populate()
        {
            MakeDoor();
            MakeSavedObject("Notes", new ValueTracker(), new SavableValueTracker());
        }

        // Freshly stored on the first launch, loaded on later ones.
        for (var days = 0; days < 3; days++)
        {
            using var game = new SaveFixture(_folder, Populate);
            var notes = SaveFixture.Find<ValueTracker>("Notes");
            // AddValue returns the id under which the value is read and set from here on.
            var isRead = notes.AddValue("isRead", false);
            // Holds on each of the three days. Day 0 sees the defaults, and days 1 and 2 see what
            // was stored on day 0, before saving went off.
            Assert.Equal((0, false), (Door.CurrentStateIndex, notes.GetValue(isRead)!.boolValue));
            if (days == 0)
                game.Save();

            // From here on the door and the notes change in the scene only. The save that follows
            // writes the file but must keep the older values in it, whether they were stored in
            // this launch or loaded from an earlier one.
            SessionManager.SetSavingEnabled(false);
            Door.SetState(1);
            notes.SetValue(isRead, true);
            game.Save();
        }
    }

    /// <summary>
    /// Saving can be held off by several parties at once, here a running routine and the name
    /// "guard". It comes back only when the last of them lets go, and the state is then stored in
    /// one piece.
    /// </summary>
    [Fact]
    public void What_is_under_way_is_saved_whole_once_everybody_is_done()
    {
        using var game = new SaveFixture(_folder, static () => MakeDoor());
        game.Save();
        // The routine runs up to its first wait at once, so the door is already in state 1 without
        // any tick. WithoutSaving holds saving off for as long as the routine lasts.
        var opening = Door.StartRoutine(Open().WithoutSaving());
        SessionManager.SetSavingEnabled(false, "guard");
        game.Save();
        // The scene is at 1 while the record still has the 0 of the first save, because the second
        // save came while saving was held off.
        Assert.Equal((1, 0), (Door.CurrentStateIndex, Record().stateIndex));

        // One that is stopped halfway is over too.
        opening.Stop();
        // The routine has let go by being stopped, but the guard still holds. Were holders not
        // told apart, saving would be on here.
        Assert.False(SessionManager.IsSavingEnabled);
        SessionManager.SetSavingEnabled(true, "guard");
        // The test makes no request of its own after the guard lets go. A save is due all the
        // same, so the change held back until now reaches the record.
        Assert.True(game.Session.ProcessRequestedSave());
        Assert.Equal(1, Record().stateIndex);

        // Gets stopped during the wait, so state 2 is not reached and the record ends at 1.
        IEnumerator Open()
        {
            Door.SetState(1);
            yield return Wait.Seconds(1);
            Door.SetState(2);
        }

        StateMachineSaveData Record() => game.LevelRecord!.stateMachines[0];
    }

    /// <summary>
    /// State 0 is saved, state 1 stands for 5 seconds, state 2 comes 0.5 seconds before saving goes
    /// off, and state 3 comes during the pause. Leaving must store 1: newer than the last save, but
    /// old enough to be clear of the half-done change around the pause.
    /// </summary>
    [Fact]
    public void A_quit_during_a_pause_goes_back_some_seconds_and_not_to_the_last_save()
    {
        using (var game = new SaveFixture(_folder, static () => MakeDoor()))
        {
            game.Save();
            Door.SetState(1);
            game.Play(5);
            // The first half-done change may come a little before the pause.
            Door.SetState(2);
            game.Play(0.5f);
            SessionManager.SetSavingEnabled(false);
            Door.SetState(3);
            game.Play(10);
            game.Session.SaveBeforeLeaving();
        }

        using (new SaveFixture(_folder, static () => MakeDoor()))
            Assert.Equal(1, Door.CurrentStateIndex);
    }

    [Fact]
    public void A_restored_puzzle_has_the_last_word_on_what_can_be_taken()
    {
        static void Populate()
        {
            // The prize starts out not selectable and is not saved itself. Only the lock is saved,
            // so on the second day the prize can be taken only because the restored lock makes it
            // so.
            var prize = new SceneObject("Prize")
                .Add(new Body { UsesGravity = false })
                .Object.Add(new VXPhysicsInteractiveObject { startCanBeSelected = false, _useItemRetrieval = false });
            new SceneObject("Lock").Add(new SelectableTriggeredObject { _InteractiveObject = prize }).Saved("Lock");
        }

        for (var day = 0; day < 2; day++)
        {
            using var game = new SaveFixture(_folder, Populate);
            // The check comes after a second of play and not right after loading, so that it would
            // also catch the prize's own start value being applied over the restored one.
            game.Play(1);
            var prize = SaveFixture.Find<VXPhysicsInteractiveObject>("Prize");
            Assert.Equal(day > 0, prize.CanBeSelected());
            SaveFixture.Find<SelectableTriggeredObject>("Lock").PlayForward();
            game.Play(0.1f);
            Assert.True(prize.CanBeSelected());
            game.Save();
        }
    }

    [Fact]
    public void A_level_that_excludes_an_object_neither_loads_nor_stores_it()
    {
        static void Populate() => MakeDoor();

        using (var game = new SaveFixture(_folder, Populate))
        {
            Door.SetState(3);
            game.Save();
        }

        // The exclusion is set after the door has been built and registered, yet still counts,
        // since saved data is applied after the populating callback has run.
        using (var game = new SaveFixture(_folder, () =>
            {
                Populate();
                SaveFixture.Find<SaveObject>("Door")._excludedLevels = [LevelManager.instance!.ActiveLevel!];
            }))
        {
            Assert.Equal(0, Door.CurrentStateIndex);
            game.Save();
            // The door stood at 0 during this save. A record that still says 3 shows that the
            // excluded object did not overwrite its earlier data.
            Assert.Equal(3, Assert.Single(game.LevelRecord!.stateMachines).stateIndex);
        }
    }

    [Fact]
    public void An_inactive_object_keeps_its_saved_data()
    {
        static void Populate()
        {
            var room = MakeSavedObject("Room", new SavableGameObject());
            // The door becomes a child of the room, so once the room is restored as inactive the
            // door is inactive with it.
            MakeDoor().Transform.SetParent(room.Transform);
        }

        using (var game = new SaveFixture(_folder, Populate))
        {
            Door.SetState(3);
            Scenes.FindObject("Room")!.ActiveSelf = false;
            game.Save();
        }

        // This launch does nothing but load and save while the door is inactive. Its record has to
        // pass through untouched, or state 3 would be lost before the third launch.
        using (var game = new SaveFixture(_folder, Populate))
            game.Save();

        using (var game = new SaveFixture(_folder, Populate))
        {
            Scenes.FindObject("Room")!.ActiveSelf = true;
            // The door gets its state only once it becomes active, so the game has to run a little
            // before the check.
            game.Tick(2);
            Assert.Equal(3, Door.CurrentStateIndex);
        }
    }

    /// <summary>
    /// The item is left at (11, 1, 0) on a floor centred at x = 10, an offset of (1, 1, 0). The
    /// next launch has the floor at 20, so LastPosition gives (21, 1, 0). With a floor of size 1
    /// that offset falls outside its bounds, and the item goes to its authored position. The
    /// elevator stands at x = 0 and the socket at x = -5.
    /// </summary>
    [Theory]
    [InlineData(SavableAttachable.LoadBehavior.LastPosition, 21, 1, 0)]
    [InlineData(SavableAttachable.LoadBehavior.LastPosition, 0, 30, 0, 1)] // no longer on the floor
    [InlineData(SavableAttachable.LoadBehavior.InitialPosition, 0, 30, 0)]
    [InlineData(SavableAttachable.LoadBehavior.ReturnToElevator, 0, 1, 0)]
    [InlineData(SavableAttachable.LoadBehavior.StartingAttachPoint, -5, 0, 0)]
    internal void An_item_left_on_a_floor_is_restored_according_to_its_load_behavior(
        SavableAttachable.LoadBehavior behavior,
        float x,
        float y,
        float z,
        float floorSize = 4
    )
    {
        // There is no socket in the first launch, so the item cannot attach to its starting point
        // and is saved as lying loose on the floor.
        using (var game = new SaveFixture(_folder, () => Populate(floor: 10, size: 4, hasSocket: false)))
        {
            Bulb.Transform.SetPose(new Vector3(11, 1, 0), _turned);
            game.Save();
        }

        using (var game = new SaveFixture(_folder, () => Populate(floor: 20, floorSize, hasSocket: true)))
        {
            game.Play(0.5f);
            Assert.Near(new Vector3(x, y, z), Bulb.Transform.Position);
        }

        // With neither its floor nor an elevator, the item stays at its authored position.
        if (behavior != SavableAttachable.LoadBehavior.StartingAttachPoint)
        {
            using var game = new SaveFixture(_folder, () => MakeBulb(behavior));
            Assert.Near(_home, Bulb.Transform.Position);
        }

        void Populate(float floor, float size, bool hasSocket)
        {
            new Shaft(1);
            var ground = new SceneObject("Ground") { Transform = { Position = floor * Vector3.UnitX } };
            // The floor has the same id name in both launches although it moves, so the item can
            // be placed relative to it again.
            ground.Add(new VXInstanceID { _Data = new() { Name = "Ground" } });
            ground.Add(
                new Floor
                {
                    _Data = new() { Name = "Ground", _floorNumber = 9 },
                    _LocalBounds = Bounds.FromCentre(Vector3.Zero, new Vector3(size)),
                }
            );
            if (hasSocket)
                MakeSocket(-5 * Vector3.UnitX);

            MakeBulb(behavior);
        }
    }

    /// <summary>
    /// The elevator moves from x = 0 to x = 8 between launches. An item at 0.5 was inside and keeps
    /// its offset, giving 8.5. One at 50 was on no floor and in no cabin, so it is put at the
    /// cabin's own x, 8.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 8.5f)]
    [InlineData(50, 8)]
    public void An_item_in_the_elevator_stays_in_it_and_a_lost_one_is_brought_there(float left, float found)
    {
        using (var game = new SaveFixture(_folder, () => Populate(0)))
        {
            Bulb.Transform.Position = new Vector3(left, 1, 0);
            game.Save();
        }

        using (new SaveFixture(_folder, () => Populate(8)))
            Assert.Near(new Vector3(found, 1, 0), Bulb.Transform.Position);

        static void Populate(float place)
        {
            var shaft = new Shaft(1);
            // The cabin moves together with its floor, so the two stay aligned in both launches.
            shaft.Cabin.Transform.Position = shaft.Floors[0].Transform.Position = new Vector3(place, 0, 0);
            MakeBulb();
        }
    }

    /// <summary>
    /// The first case has all that is needed. In the second the seat does not keep its items, and
    /// in the third it is missing from the second launch. Either one is enough to leave the item
    /// loose.
    /// </summary>
    [Theory]
    [InlineData(true, true, true)]
    [InlineData(false, true, false)]
    [InlineData(true, false, false)]
    public void An_item_is_reattached_if_its_attach_point_saves_items_and_still_exists(bool seatKeeps, bool isStillThere, bool isSeated)
    {
        using (var game = new SaveFixture(_folder, () => Populate(hasSeat: true)))
        {
            game.Play(0.3f);
            Bulb.ForceAttach(SaveFixture.Find<ItemAttachPoint>("Socket"));
            game.Play(0.3f);
            Assert.True(Bulb.IsAttached);
            game.Save();
        }

        using (var game = new SaveFixture(_folder, () => Populate(isStillThere)))
        {
            game.Play(0.3f);
            Assert.Equal((isSeated, true), (Bulb.IsAttached, Bulb.InteractiveObject.CanBeSelected()));
            // A loose item ends at (0, 1, 0), in the elevator, because the socket's position where
            // it was saved is on no floor.
            Assert.Near(isSeated ? _corner : Vector3.UnitY, Bulb.Transform.Position);
            // The line must appear when the socket is gone, and must not appear when it exists.
            Assert.Equal(!isStillThere, game.LogLines.Contains("The attach point Socket isn't registered with the VXID Manager yet."));
        }

        void Populate(bool hasSeat)
        {
            new Shaft(1);
            if (hasSeat)
                MakeSocket(_corner).Object.Get<ItemAttachPoint>()!._canAttachedObjectsSaveAttachState = seatKeeps;

            MakeBulb();
        }
    }

    [Fact]
    public void What_is_switched_on_in_the_last_tick_before_a_quit_is_there_on_the_return()
    {
        var inCabin = new Vector3(0.5f, 1, 0);
        using (var game = new SaveFixture(_folder, Populate))
        {
            Assert.False(Bulb.Object.ActiveSelf);
            Bulb.Object.ActiveSelf = true;
            Bulb.Transform.Position = inCabin;
            // No tick runs between switching the bulb on and this save, so the save must read the
            // object's present state and not wait for its components to start.
            game.Save();
        }

        using (new SaveFixture(_folder, Populate))
        {
            Assert.True(Bulb.Object.ActiveSelf);
            Assert.Near(inCabin, Bulb.Transform.Position);
        }

        static void Populate()
        {
            new Shaft(1);
            MakeBulb();
            // Added in both launches, so on the return it would switch the bulb off again if the
            // saved active state did not win over it.
            Bulb.Object.Add(new StartDisabled());
        }
    }

    [Fact]
    public void An_item_saved_while_attaching_can_be_detached_after_loading()
    {
        using (var game = new SaveFixture(_folder, Populate))
        {
            game.Play(0.6f);
            // The bulb starts at the socket that is also its starting attach point, so it may be
            // attached already. Detaching first makes the attaching begin afresh.
            Bulb.ForceAttach(SaveFixture.Find<ItemAttachPoint>("Socket"), forceDetachFirst: true);
            game.Tick();
            // One tick later the attaching is still under way and the item cannot be selected.
            // Saving now stores that passing state, which must not leave the item stuck after
            // loading.
            Assert.False(Bulb.InteractiveObject.CanBeSelected());
            game.Save();
        }

        using (var game = new SaveFixture(_folder, Populate))
        {
            game.Play(0.6f);
            Assert.Equal((true, true), (Bulb.IsAttached, Bulb.InteractiveObject.CanBeSelected()));
        }

        static void Populate()
        {
            new Shaft(1);
            MakeSocket(_home);
            MakeBulb();
        }
    }

    static SceneObject MakeDoor() => MakeSavedObject("Door", new TestStateMachine(), new SavableStateMachine());

    /// <summary>Creates an object that is saved in the level's record under its name.</summary>
    static SceneObject MakeSavedObject(string name, params ReadOnlySpan<Component> parts)
    {
        // Parts are added in the order given. The load order test depends on this, because equal
        // orders fall back to it.
        var thing = new SceneObject(name);
        foreach (var part in parts)
            thing.Add(part);

        // The name serves as the id in the level's record, so it has to be unique within a level
        // and the same in each launch.
        SaveObject.Persist(thing, name);
        return thing;
    }

    static void MakeBulb(SavableAttachable.LoadBehavior behavior = SavableAttachable.LoadBehavior.LastPosition)
    {
        // MakeSocket asks for the same kind by the same name. That match lets the bulb attach to
        // the socket and find it as its starting point.
        var kind = NamedAssets.AttachPointKind("Socket");
        var bulb = MakeSavedObject(
            "Bulb",
            new BoxCollider { Size = new Vector3(0.05f) },
            new Body { UsesGravity = false },
            new VXPhysicsInteractiveObject(),
            new Item { _Data = new() },
            new AttachReactionBase(),
            new SavableAttachable { _loadBehaviorWhenNotAttached = behavior }
        );
        bulb.Add(
            new AttachableItem
            {
                _ItemAttachData = new() { _attachSettings = [new() { _AttachPoint = kind }] },
                _OptionalStartingAttachPoint = new AttachPointReference(kind),
            }
        );
        // Set after the bulb has been registered for saving. A restored position still wins, as
        // loading happens later than this.
        bulb.Transform.Position = _home;
    }

    static Transform MakeSocket(Vector3 position)
    {
        var socket = new SceneObject("Socket") { Transform = { Position = position } };
        socket.Add(new VXInstanceID { _Data = new() { Name = "Socket" } });
        socket.Add(new SphereCollider { Radius = 0.1f, IsTrigger = true });
        socket.Add(new ItemAttachPoint { _Data = NamedAssets.AttachPointKind("Socket") });
        return socket.Transform;
    }

    /// <summary>
    /// Writes its name to the shared list when its data is applied, so the list shows the order of
    /// loading. In a launch with nothing to load it adds nothing.
    /// </summary>
    sealed class LoadOrderSpy(List<string> applied, string name) : SavableBase<GameObjectSaveData>
    {
        public override void ApplyLoadedData() => applied.Add(name);
    }

    sealed class LoadableSpy : Component, ILoadable
    {
        public bool IsSavable { get; set; }
        public bool LoadedFromSave { get; set; }
        public bool WasLoadedAtCreation { get; private set; }

        /// <summary>
        /// Copies the flag at the moment of creation. Reading LoadedFromSave later could not tell
        /// whether it had been set in time for OnCreate to use it.
        /// </summary>
        protected override void OnCreate() => WasLoadedAtCreation = LoadedFromSave;
    }
}
