/// <summary>The one pass in which a level is restored, and the signal that follows it.</summary>
public sealed class RestoreOrderTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("Havrel").FullName;
    /// <summary>
    /// Collects names from both launches of a test. The first launch has no record to restore and
    /// must add nothing, so each name is expected once.
    /// </summary>
    readonly List<string> _restored = [];

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    /// <summary>
    /// Drum is placed last but has a FloorSaveObject, so it leads. Next come the plain records,
    /// battery's place and dial, and then the state machines. The override keeps Guard's two
    /// records together in their given order, where Battery's are split up. Television is Late and
    /// closes the list.
    /// </summary>
    [Fact]
    public void Floors_come_first_then_objects_then_state_machines_whatever_the_order_of_placing()
    {
        using var game = SaveAndRestart(() =>
        {
            PlaceMachine("Television").Saved(stage: RestoreStage.Late);
            SaveObject.Persist(PlaceMachine("Battery").Object, "Battery", new SavableStateMachine(), new Spy(_restored, "battery's place"));
            SaveObject
                .Persist(PlaceMachine("Guard").Object, "Guard", new SavableStateMachine(), new Spy(_restored, "guard's wetness"))
                ._useLoadOrderOverride = true;
            // This Spy throws while its record is applied. That must cost one logged error and
            // still leave Dial, placed after it, restored.
            SaveObject.Persist(new SceneObject("Faulty"), "Faulty", new Spy(null, ""));
            SaveObject.Persist(new SceneObject("Dial"), "Dial", new Spy(_restored, "dial"));

            var drum = PlaceMachine("Drum").Object;
            drum.Add(new VXInstanceID { _Data = new() { Name = "Drum" } });
            drum.Add(new SavableStateMachine());
            drum.Add(new FloorSaveObject());
        });

        Assert.Equal(["Drum", "battery's place", "dial", "Battery", "Guard", "guard's wetness", "Television"], _restored);
        Assert.Single(game.Errors);
    }

    [Theory]
    [InlineData("by its parent's record", false)]
    [InlineData("by a state machine", false)]
    [InlineData("by StartDisabled", false)]
    [InlineData("parent authored inactive", false)]
    [InlineData("itself authored inactive", true)]
    public void An_object_that_is_switched_off_gets_its_record_at_the_start(string how, bool endsActive)
    {
        // Populate assigns these in each launch: play works on the objects of the first, the
        // assertions on those of the second.
        SceneObject room = null!;
        Machine door = null!;
        using var game = SaveAndRestart(Populate, play: game =>
        {
            // Whatever the row switched off is turned on here, so that the door is running when it
            // takes state 3. Only then does the room get the activity it is saved with.
            room.ActiveSelf = door.Object.ActiveSelf = true;
            game.Tick(2);
            door.SetState(3);
            room.ActiveSelf = endsActive;
        });

        // In the rows that end inactive the record must reach the door while it is off, and in
        // every row after its OnCreate. Switching the room on later must neither change the state
        // nor restore it again, which would put a second Door in _restored.
        Assert.Equal((3, true, endsActive), (door.CurrentStateIndex, door.WasCreatedWhenRestored, door.IsActive));
        room.ActiveSelf = true;
        game.Tick(2);
        Assert.Equal(3, door.CurrentStateIndex);
        Assert.Single(_restored, "Door");
        Assert.Empty(game.Errors);

        void Populate()
        {
            room = new SceneObject("Room") { ActiveSelf = how != "parent authored inactive" };
            if (how == "by its parent's record")
                SaveObject.Persist(room, "Room", new SavableGameObject());
            else if (how == "by StartDisabled")
                room.Add(new StartDisabled());
            else if (how == "by a state machine")
                PlaceMachine("Switch").Saved().OnStateUpdated.AddCallback(_ => room.ActiveSelf = false);

            door = PlaceMachine("Door").Saved();
            door.Transform.SetParent(room.Transform);
            door.Object.ActiveSelf = how != "itself authored inactive";
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_item_is_restored_into_a_socket_that_is_switched_off(bool isOffFromTheStart)
    {
        var seat = new Vector3(2, 1, 0);
        ItemAttachPoint socket = null!;
        AttachableItem bulb = null!;
        var seated = 0;
        using var game = SaveAndRestart(Populate, play: game =>
        {
            socket.Object.ActiveSelf = true;
            bulb.ForceAttach(socket);
            game.Play(1);
            socket.Object.ActiveSelf = false;
        });

        game.Play(1);
        // The counter is shared by both launches and may already hold earlier events. Cleared
        // here, it must show exactly one from switching the socket on.
        seated = 0;
        socket.Object.ActiveSelf = true;
        game.Play(1);
        Assert.Same(socket, bulb.AttachPoint);
        Assert.Equal((seat, false, 1), (bulb.Transform.Position, bulb.InteractiveObject.HasRigidbody, seated));
        Assert.Empty(game.Errors);

        void Populate()
        {
            var kind = NamedAssets.AttachPointKind("Socket");
            var holder = new SceneObject("Socket") { Transform = { Position = seat } };
            holder.Add(new SphereCollider { Radius = 0.1f, IsTrigger = true });
            socket = holder.Add(new ItemAttachPoint { _Data = kind });
            socket._Delegates.OnFinalItemAttached = new BasicEventData();
            socket._Delegates.OnFinalItemAttached.Subscribe(() => seated++);
            // Without this component the socket is authored active, and its saved record has to
            // switch it off after the restart.
            if (isOffFromTheStart)
                holder.Add(new StartDisabled()).IsSavable = true;

            SaveObject.Persist(holder, "Socket", new SavableGameObject());

            var obj = Playroom.AddItem(new VXPhysicsInteractiveObject(), Vector3.Zero).Object;
            bulb = obj.Add(new Item { _Data = new() }).Fits(new AttachSettings { _AttachPoint = kind, _finalAttachPoint = true });
            SaveObject.PersistLocation(obj, "Bulb");
        }
    }

    [Fact]
    public void The_restored_signal_comes_once_on_every_visit_when_selectability_can_be_changed()
    {
        var heard = new List<string>();
        VXPhysicsInteractiveObject key = null!;
        Machine door = null!;
        // Both visits must sound alike, although the second starts from a save made with the door
        // in state 1 and the key selectable.
        for (var visit = 0; visit < 2; visit++)
        {
            heard.Clear();
            using var game = new SaveFixture(_folder, Populate);
            // The ticks in the fixture's constructor don't finish the restoring; Play does.
            Assert.True(LevelRestorer.IsRestoring);
            game.Play(1);
            Assert.False(key.CanBeSelected());
            door.SetState(1);
            // The signal is raised while IsRestoring is still true. On the second visit
            // UnlessRestoring holds back any update from restoring the door, so the only state
            // line comes from SetState, which must report even a state the door is already in.
            Assert.Equal(["restored, restoring: True", "state 1"], heard);

            key.SetCanBeSelected(true);
            game.Save();
        }

        void Populate()
        {
            key = Playroom.AddItem(new VXPhysicsInteractiveObject(), Vector3.Zero);
            key.Object.Add(new Item { _Data = new() });
            SaveObject.PersistLocation(key.Object, "Key");
            door = PlaceMachine("Door").Saved();
            ChannelRelay.On(door.OnStateUpdated).UnlessRestoring().Call(state => heard.Add($"state {state}"));
            ChannelRelay
                .On(LevelRestorer.Restored)
                .Call(() => key.SetCanBeSelected(false))
                .Call(() => heard.Add($"restored, restoring: {LevelRestorer.IsRestoring}"));
        }
    }

    [Fact]
    public void A_flag_tells_of_itself_on_each_visit_but_only_once_as_news()
    {
        foreach (
            var expected in (string[][])
                [
                    ["known", "news"],
                    ["known"],
                ]
        )
        {
            var heard = new List<string>();
            BasicEventData reached = null!;
            using var game = new SaveFixture(_folder, () =>
            {
                reached = new BasicEventData { Name = "Reached" };
                var built = new BasicEventData { Name = "Built" };
                Flag.Place(built, when: reached);
                ChannelRelay.On(built).Call(() => heard.Add("known"));
                ChannelRelay.On(built).UnlessRestoring().Call(() => heard.Add("news"));
            });
            game.Play(1);
            // On the second visit the flag has already been raised during the restoring, which
            // "known" hears and UnlessRestoring keeps from "news". Invoking reached again must
            // then add nothing.
            reached.Invoke();
            Assert.Equal(expected, heard);
            game.Save();
        }
    }

    Machine PlaceMachine(string name) => new SceneObject(name).Add(new Machine(_restored));

    /// <summary>
    /// Runs populate in both launches, and disposes the first before the second starts. The caller
    /// owns the returned launch and has to dispose it.
    /// </summary>
    SaveFixture SaveAndRestart(Action populate, Action<SaveFixture>? play = null)
    {
        using (var game = new SaveFixture(_folder, populate))
        {
            play?.Invoke(game);
            game.Save();
        }

        return new SaveFixture(_folder, populate);
    }

    sealed class Machine(List<string> restored) : StateMachine
    {
        bool _isCreated;

        public bool WasCreatedWhenRestored { get; private set; }

        public override void LoadIntoState(int stateIndex)
        {
            // Noted before the base call, so the list shows the order in which the restores begin.
            // _isCreated is copied because OnCreate could still set it later, and the assertion
            // could then no longer tell which came first.
            restored.Add(Object.Name);
            WasCreatedWhenRestored = _isCreated;
            base.LoadIntoState(stateIndex);
        }

        protected override void OnCreate() => _isCreated = true;

        protected override void SetType() => StateMachineType = Type.Generic;
    }

    /// <summary>Throws if it has no list.</summary>
    sealed class Spy(List<string>? restored, string name) : SavableBase<GameObjectSaveData>
    {
        public override void ApplyLoadedData() => restored!.Add(name);
    }
}
