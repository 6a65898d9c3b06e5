/// <summary>The state of the hub after reloading a save or switching save slots, and what a load must not change in any level.</summary>
public sealed class SaveRestoreTests : IDisposable
{
    /// <summary>
    /// Shared by all the launches within one test, which is how a second launch finds what the
    /// first one saved. xUnit makes a new instance for each test, so tests don't see each other's
    /// saves.
    /// </summary>
    readonly SaveFolder _saves = new();

    public void Dispose() => _saves.Dispose();

    [Fact]
    public void Three_save_slots_played_in_turn_keep_apart()
    {
        using (var visit = StartGame())
        {
            for (var slot = 0; slot < 3; slot++)
            {
                PlayHub(visit, slot);
                // A slot that was never played must not have the mug at its mark yet. Only then is
                // the mug put there, so that finding it later proves a load.
                AssertHubIsAsLeft(visit, hasBeenHere: false, slot);
                Scenes.FindObject("mug")!.Transform.Position = MugOf(slot);
                visit.Wait(0.5f);
                // Leaving a level saves it, whatever has been asked for before.
                LevelManager.instance!.LoadLevel(Levels.Menu);
                visit.UntilIn(Levels.Menu);
            }

            // Back to the first slot within the same launch, after two others were played: their
            // mugs must not have leaked into it.
            PlayHub(visit, slot: 0);
            AssertHubIsAsLeft(visit, hasBeenHere: true, slot: 0);
            Assert.Empty(visit.Errors);
        }

        // A new launch on the same folder, so slot 1 has to come from what was saved and not from
        // the game's memory.
        using (var visit = StartGame())
        {
            PlayHub(visit, slot: 1);
            AssertHubIsAsLeft(visit, hasBeenHere: true, slot: 1);
            Assert.Empty(visit.Errors);
        }
    }

    [Theory]
    [InlineData("Annex", "Museum_Lobby")]
    [InlineData("Dozewell", "Hive_Stall")]
    public void What_nobody_can_use_yet_stays_so_after_a_load(string level, string place)
    {
        using var visit = level == "Annex" ? Visit.To<Annex>(place) : Visit.To<Dozewell>(place);
        visit.Wait(3);
        var unusable = FindUnusable();
        // Without this the comparison below would pass on an empty list and prove nothing.
        Assert.NotEmpty(unusable);
        visit.Reload(place);
        // Works in one direction only: a name that was unusable and no longer is fails the test,
        // while things that became unusable through the load are let through.
        Assert.Empty(unusable.Except(FindUnusable()));

        // Names are compared, not objects, because the load builds the objects anew. Inactive ones
        // are included, so that a thing which is merely hidden doesn't count as usable.
        static string[] FindUnusable() =>
            [
                .. Scenes
                    .FindAll<VXInteractiveObjectBase>(includeInactive: true)
                    .Where(static thing => !thing.IsSelectable)
                    .Select(static thing => thing.Object.Name)
                    .Distinct(),
            ];
    }

    [Fact]
    public void An_item_that_was_saved_on_the_cabins_sill_does_not_stop_the_elevator()
    {
        using (var visit = StartGame())
        {
            PlayHub(visit, slot: 0);
            // Given in the elevator's own space, so the mug lies 1.2 in front of the cabin's
            // middle and just above its floor, wherever the cabin stands.
            Visit.FindObject("mug").Transform.Position = visit.Find<Elevator>().Transform.PointToWorld(new Vector3(0, 0.03f, 1.2f));
            SessionManager.instance!.RequestSave();
            // The request is processed here by hand, because the visit ends right after it and no
            // further tick would do it.
            Assert.True(SessionManager.instance.ProcessRequestedSave());
        }

        using (var visit = StartGame())
        {
            PlayHub(visit, slot: 0);
            var elevator = visit.Find<Elevator>();
            visit.TeleportTo("Elevator");
            visit.Wait(1);
            // Makes sure that the obstacle is there. If the mug had stayed on its counter, the
            // ride would succeed without showing anything.
            Assert.True(elevator.IsInsideElevator(Visit.FindObject("mug").Transform.Position), "The mug wasn't restored");
            elevator.MoveToNextFloor(1);
            visit.Until(() => elevator.CurrentFloor!.Data.FloorNumber == 1, seconds: 5);
        }
    }

    [Fact]
    public void An_item_that_was_saved_in_a_hand_lies_near_its_place_after_a_load_and_can_be_taken()
    {
        Vector3 held;
        using (var visit = StartGame())
        {
            PlayHub(visit, slot: 0);
            visit.StandAt("Lobby_Counter");
            var mug = visit.Find<VXPhysicsInteractiveObject>("mug");
            visit.Player.LookAt(mug.Transform.Position);
            visit.RightHand.ReachFor(mug.Object.GetInChildren<Collider>()!);
            visit.RightHand.Grab();
            visit.RightHand.Move(0.2f, 0.2f, -0.85f);
            // Noted before the teleport, so what the second launch is measured against is the
            // place near the counter where the save was asked for, and not the elevator.
            held = mug.Transform.Position;
            SessionManager.instance!.RequestSave();
            visit.TeleportTo("Lobby_Elevator");
            // Shows that the mug was still in the hand when the game ended, and had not simply
            // been dropped somewhere.
            Assert.True(mug.HasInteractor());
        }

        using (var visit = StartGame())
        {
            PlayHub(visit, slot: 0);
            visit.Wait(1);
            var mug = visit.Find<VXPhysicsInteractiveObject>("mug");
            Assert.True(mug.CanBeSelected() && mug.HasRigidbody);
            // The height is taken from the mug itself and so never counts: it may have fallen from
            // where the hand held it, but must lie within 1 of that spot to the side.
            Assert.Near(held with { Y = mug.Transform.Position.Y }, mug.Transform.Position, 1);
            Assert.Empty(visit.Errors);
        }
    }

    [Fact]
    public void Long_things_that_were_in_the_hands_at_a_quit_come_back_above_the_floor_and_stay_there()
    {
        const string PLACE = "Museum_Hall";
        using var walk = Walkthrough.StartIn<Annex>(PLACE);
        (string Name, DesktopAction Hand)[] things = [("left_bone", DesktopAction.RightHand), ("drumstick", DesktopAction.LeftHand)];
        foreach (var (name, hand) in things)
            walk.Player.Receive(name, hand);

        // Hardly any time passes after the load, so that the places read next are those where the
        // things came back, before they can fall or slide.
        walk.Visit.Reload(PLACE, seconds: 0.05f);
        // ToArray reads the positions now. A lazy query would read them after the wait and compare
        // each thing with itself.
        var places = things.Select(static thing => Visit.FindObject(thing.Name).Transform.Position).ToArray();
        walk.Visit.Wait(2);
        foreach (var ((name, _), place) in things.Zip(places))
        {
            var thing = walk.Visit.Find<VXPhysicsInteractiveObject>(name);
            // Looks at the lowest point of the colliders and not at the position, since a long
            // thing can have its middle above the floor and one end below it.
            Assert.InRange(thing.GetColliderBounds(recalculateFirst: true).Min.Y, -0.01f, 2);
            Assert.Near(place, thing.Transform.Position, 0.1f);
        }
    }

    /// <summary>A place on the floor for each slot, in reach of the player at the elevator.</summary>
    static Vector3 MugOf(int slot) =>
        Scenes.FindAll<VXTeleportPoint>().Find(static point => point.Data.Name == "Lobby_Elevator")!.Transform.Position
        + new Vector3(0.2f * slot - 0.2f, 0.03f, 0.5f);

    /// <summary>
    /// The mug tells whether a slot was played before. The marks of neighbouring slots are 0.2
    /// apart (-0.2, 0 and 0.2 to the side), so within 0.1 of its own mark it can't be mistaken for
    /// that of another slot.
    /// </summary>
    static void AssertHubIsAsLeft(Visit visit, bool hasBeenHere, int slot)
    {
        visit.Wait(1);
        // A load must not leave the game paused or slowed down by the menu it came from.
        Assert.Equal((1, 1), (Time.Scale, Time.BaseScale));
        Assert.Equal(hasBeenHere, Vector3.Distance(Scenes.FindObject("mug")!.Transform.Position, MugOf(slot)) < 0.1f);
    }

    /// <summary>Launches the game anew, up to the menu.</summary>
    Visit StartGame()
    {
        var visit = Visit.FromTheStart(_saves.Path);
        visit.UntilIn(Levels.Menu);
        return visit;
    }

    static void PlayHub(Visit visit, int slot)
    {
        visit.LoadGame(Levels.Hub, slot: slot);
        HubVisit.SitOutWelcome(visit);
    }
}
