/// <summary>Finishing a level and relaunching afterwards, played by hand in small rooms.</summary>
public sealed class TrophyTests : IDisposable
{
    /// <summary>
    /// xUnit builds a new instance of this class for each test, so each test starts with an empty
    /// save folder. Visits within one test share the folder, and that is how a relaunch finds the
    /// earlier progress.
    /// </summary>
    readonly string _folder = Directory.CreateTempSubdirectory("Havrel").FullName;

    /// <summary>
    /// The scene is given the level's own name, because the waits below compare the active scene's
    /// name with nameof(Porch) and nameof(Cellar).
    /// </summary>
    static LevelData Porch => NamedAssets.Asset(nameof(Porch), static name => new LevelData { Name = name, _scene = nameof(Porch) });

    static LevelData Cellar => NamedAssets.Asset(nameof(Cellar), static name => new LevelData { Name = name, _scene = nameof(Cellar) });

    /// <summary>
    /// Runs after the test body, when its using blocks have already closed the game that writes
    /// into the folder.
    /// </summary>
    public void Dispose() => Directory.Delete(_folder, recursive: true);

    /// <summary>
    /// Plays three launches against one save folder: winning, coming back after the win, and
    /// playing the level again with its completion carried over.
    /// </summary>
    [Fact]
    public void Taking_the_trophy_wins_the_level_permanently()
    {
        using (var visit = EnterCellar())
        {
            var trophy = visit.Find<MacGuffin>();
            // Moves the stool away from where Populate leaves it, so that the next launch can tell
            // a restored position from a freshly built room.
            Scenes.FindObject("Stool")!.Transform.Position = new Vector3(2, 0, 2);
            var savedBeforeLeaving = "";
            // Reads the file inside the callback, since by the end of the visit it could have been
            // written again. Slot 2 must match the slot that EnterCellar opens.
            VXSceneManager.OnRightBeforeSceneChange.AddCallback(() =>
                savedBeforeLeaving = File.ReadAllText(Path.Combine(_folder, SaveManager.GetFileName(2)))
            );

            visit.RightHand.ReachFor(trophy.Transform.Position);
            visit.RightHand.Grab();
            // All later times are offsets from this moment. The rumble checks must stay in
            // ascending order, because each one waits only for what is left: after the check at
            // 1.4 seconds, the one at 4 waits another 2.6.
            var taken = Time.Now;
            Assert.Equal((int)MacGuffin.State.Collected, trophy.CurrentStateIndex);
            AssertRumble(taken + 1.4f, 0.25f);
            AssertRumble(taken + 4, 0.5f);
            AssertRumble(taken + 5.8f, 1);
            // The active level changes before the new scene is up, so the two are awaited
            // separately. Only the level change is held to the window of 8.7 to 9.1 seconds after
            // the grab.
            visit.Until(() => LevelManager.instance!.ActiveLevel == Porch, seconds: 4);
            Assert.InRange(Time.Now - taken, 8.7f, 9.1f);
            visit.Until(() => Scenes.Active.Name == nameof(Porch), seconds: 2);
            // Matches raw JSON, so it also depends on levelCompleted being written directly after
            // levelName.
            Assert.Contains("""{"levelName":"Cellar","levelCompleted":true""", savedBeforeLeaving);
            Assert.Empty(visit.Errors);

            void AssertRumble(float time, float strength)
            {
                visit.Wait(time - Time.Now);
                Assert.Equal(strength, Headset.Right.Rumble, 0.05f);
            }
        }

        using (var visit = EnterCellar())
        {
            // The room was built anew for this launch, so the position can only come from the
            // save. The trophy is looked up although it is inactive.
            Assert.Equal(new Vector3(2, 0, 2), Scenes.FindObject("Stool")!.Transform.Position);
            Assert.False(visit.Find<MacGuffin>().Object.ActiveSelf);
        }

        // On a second play-through there is nothing to win.
        using (var visit = EnterCellar(again: true))
        {
            var trophy = visit.Find<MacGuffin>();
            // The ghost can still be reached for, but half a second after the grab it has neither
            // changed state nor blocked teleporting, as a real win would by starting its sequence.
            Assert.Equal((int)MacGuffin.State.Ghost, trophy.CurrentStateIndex);
            visit.RightHand.ReachFor(trophy.Transform.Position);
            visit.RightHand.Grab();
            visit.Wait(0.5f);
            Assert.Equal(((int)MacGuffin.State.Ghost, true), (trophy.CurrentStateIndex, Vorlix.Locomotion.VXTeleportManager.CanTeleport()));
        }
    }

    [Fact]
    public void A_trophy_without_a_next_level_does_not_leave_the_screen_faded_out()
    {
        using var game = new SaveFixture(_folder);
        var thing = Playroom.AddItem(new VXPhysicsInteractiveObject(), new Vector3(0, 1, 0.5f));
        // The level has a name but no scene.
        Trophies.Make(thing.Object, new LevelData { Name = "Nowhere" });
        game.Tick(3);
        // Raises the select event directly, without a hand, which is why the interactor is null.
        thing.OnSelectByInteractor.Run(thing, null!);
        // The fade must be on at 0.7 seconds and gone again at 1.7. The first check matters:
        // without it, a trophy that never faded at all would pass.
        game.Play(0.7f);
        Assert.True(VXFade.screenFade!.Enabled);
        game.Play(1);
        Assert.False(VXFade.screenFade.Enabled);
        Assert.True(Vorlix.Locomotion.VXTeleportManager.CanTeleport());
    }

    /// <summary>
    /// Only a level that is won and not yet handed in yields its prize. The fourth combination,
    /// handed in without being won, is not covered.
    /// </summary>
    [Theory]
    [InlineData(false, false, false)]
    [InlineData(true, false, true)]
    [InlineData(true, true, false)]
    public void A_trophy_that_was_won_but_not_handed_in_is_in_the_pocket(bool isWon, bool isHandedIn, bool isGranted)
    {
        using var visit = EnterCellar();
        // The save entry has to exist before the granter is added below. It is tied to the roster
        // only by the name "Swamp", as the roster holds a LevelData of its own.
        SessionManager.instance!.GetSessionData().levelSaveData.Add(new LevelSaveData("Swamp", isWon, isHandedIn));
        var thing = Playroom.Box("Prize", new Vector3(0, 1, 2), new Vector3(0.1f));
        thing.Add(new Body { IsKinematic = true });
        thing.Add(new VXPhysicsInteractiveObject());
        var prize = thing.MakeItem("Prize");
        // The first entry has neither save data nor an item, so the granter has to get past it to
        // reach the prize.
        var roster = new MacGuffinRoster
        {
            _macGuffinData =
            [
                new() { _associatedLevel = new() { Name = "Never seen" } },
                new()
                {
                    _associatedLevel = new() { Name = "Swamp" },
                    _ceoOfficeItemData = prize.Data,
                },
            ],
        };
        new SceneObject("Granter").Add(new MacGuffinGranter { _MacGuffinRoster = roster });
        visit.Wait(0.1f);
        // A prize that is not granted must also vanish from the room, so its active flag equals
        // isGranted in all three cases.
        Assert.Equal((isGranted, isGranted ? prize : null), (thing.ActiveSelf, visit.Find<InventorySlot>("Slot 1").Item));
        // A level missing from the roster still gives an entry that can be read, with no item data
        // in it.
        Assert.Null(roster.GetMacGuffinByLevel(Cellar)._ceoOfficeItemData);
    }

    /// <summary>
    /// Launches the game on the shared folder and goes through the menu into the cellar. The slot
    /// must be opened before the session data is touched, and the data cleared before the level
    /// loads. The caller owns the returned visit and must dispose it before launching again.
    /// </summary>
    Visit EnterCellar(bool again = false)
    {
        var visit = Visit.FromTheStart(_folder);
        Scenes.Add(new SmallRoom(Porch), new SmallRoom(Cellar));
        visit.Until(() => Scenes.Active.Name == Levels.Menu.Scene, seconds: 6);
        SessionManager.instance!.InitializeFromSlot(2);
        if (again)
            SessionManager.instance.GetSessionData().ClearSaveDataForLevel(Cellar, carryOverLevelCompletionValues: true);

        LevelManager.instance!.LoadLevel(Cellar);
        // The scene's name alone is not enough, because the level manager may still be loading
        // when the scene is already active.
        visit.Until(() => Scenes.Active.Name == nameof(Cellar) && !LevelManager.instance.IsLoadingLevel(), seconds: 4);
        visit.Wait(1);
        return visit;
    }

    /// <summary>
    /// Serves as both levels, but only the cellar gets the stool and the trophy. The porch is just
    /// a floor to arrive on.
    /// </summary>
    sealed class SmallRoom(LevelData level) : GameScene
    {
        public override string Name => level.Scene;

        protected override LevelData Level => level;

        protected override void Populate()
        {
            // One unit high and centred at -0.5, so its top lies at height zero.
            Playroom.Box("Floor", new Vector3(0, -0.5f, 0), new Vector3(20, 1, 20));
            if (level.Name != nameof(Cellar))
                return;

            var stool = new SceneObject("Stool");
            // Saves position and rotation in world space. The first two launches rely on this to
            // carry the stool's position over.
            SaveObject.Persist(
                stool,
                "Stool",
                new SavableTransform { _settings = new(SavableTransform.Space.World, position: true, rotation: true, scale: false) }
            );

            // Hangs without gravity within reach of the right hand, so it is still at this spot
            // when the test grabs it.
            var trophy = Playroom.Box("Cube", new Vector3(0.1f, 1.2f, 0.45f), new Vector3(0.08f));
            trophy.Add(new Body { UsesGravity = false });
            trophy.Add(new MeshRenderer { Mesh = Mesh.Box(new Vector3(0.08f)) });
            trophy.SetLayer(GameLayers.INTERACTABLE);
            trophy.Add(new VXPhysicsInteractiveObject());
            Trophies.Make(trophy, Porch);
        }
    }
}
