/*
 * Plays the machine puzzle in three ways: with scripted hands, with mouse and keyboard, and across
 * saves. The lamp, the gear, the dial and the lever each light a step, and when all four are done
 * the dome opens and the trophy can be taken. Solve and PullLever drive the right hand and need a
 * visit in the training room; PullLever also needs the player at the machine. The save test runs
 * three visits one after another on the same folder, and each starts from what the one before has
 * saved.
 */
using Vorlix.InteractionSystem;

/// <summary>The first puzzle, from the search for its parts to the trophy.</summary>
public sealed class PracticeMachineTests : IDisposable
{
    /// <summary>
    /// A folder for each test instance, which lets several visits of one test find the same saves.
    /// Only EnterTraining passes it on.
    /// </summary>
    readonly string _folder = Directory.CreateTempSubdirectory("Havrel").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void With_gear_and_lamp_the_dial_up_and_the_lever_down_it_gives_the_trophy()
    {
        using var visit = Visit.To<Training>();
        var trophy = visit.Find<VXPhysicsInteractiveObject>("trophy_key");
        visit.TeleportTo("Training_Machine");
        // Pulls the lever with nothing fitted, which must leave the trophy locked.
        PullLever(visit);
        Assert.False(trophy.CanBeSelected());

        var stage = trophy.Transform.Position;
        // Sweeps the hand across the trophy's place, from 0.2 on one side to 0.1 on the other. The
        // trophy must not be pushed even slightly, as the positions are compared for equality.
        visit.RightHand.MoveTo(stage + new Vector3(0.2f, 0.1f, 0));
        visit.RightHand.MoveTo(stage + new Vector3(-0.1f, 0.1f, 0));
        visit.RightHand.Rest();
        Assert.Equal(stage, trophy.Transform.Position);

        Solve(visit);
        Assert.True(trophy.CanBeSelected());
        Assert.Empty(visit.Errors);
    }

    [Fact]
    public void With_mouse_and_keyboard_alone_a_newcomer_gets_from_the_entrance_to_the_trophy()
    {
        using var visit = Visit.To<Training>();
        var player = new DeskPlayer(visit);
        // A newcomer has to see the goal on arrival, within 10 degrees of the middle of the view.
        Assert.True(Vectors.Angle(Headset.HeadCamera!.Transform.Forward, visit.Find<MacGuffin>().Transform.Position - Headset.HeadCamera.Transform.Position) < 10);
        player.TeleportTo("Training_Machine");

        // The lever comes first, although it is the last step, so the hint must name the lamp and
        // no light may be on.
        player.Drag("machine_lever", 0, 400);
        Expect("Training_Hint_Lamp_Specific", lights: 0);

        player.Grab("lamp_pear");
        player.PutOn("LampSocket");
        Expect("Training_Hint_Gear_Vague", lights: 1);

        player.TeleportTo("Training_Screen");
        player.Grab("gear");
        player.TeleportTo("Training_Machine");
        player.PutOn("GearPin");
        Expect("Training_Hint_Dial_Vague", lights: 2);

        player.Drag("machine_dial", 400, 0);
        Expect("Training_Hint_Lever_Vague", lights: 3);

        player.Drag("machine_lever", 0, 400);
        Expect("Training_Hint_Trophy_Vague", lights: 4);

        player.Grab("trophy_key");
        visit.Wait(5);
        // Five seconds after the grab the trophy is still in hand. Only then does the test wait
        // for the change to the hub.
        Assert.NotNull(DeskPlayer.HeldBy());
        visit.Until(() => Scenes.Active.Name == nameof(Hub), seconds: 6);
        Assert.True(LevelManager.instance!.IsLevelCompleted(Levels.Training));
        Assert.Empty(visit.Errors);

        // Checks the hint before the lights, so the step has up to four seconds to take effect. It
        // counts the lights without regard to which ones are on.
        void Expect(string hint, int lights)
        {
            visit.UntilSaid(hint, seconds: 4);
            Assert.Equal(lights, Lights().Count(static isOn => isOn));
        }
    }

    /// <summary>
    /// Sorted by name, because the save test compares the lights place by place.
    /// </summary>
    static IEnumerable<bool> Lights() => Scenes.FindAll<StepLight>().OrderBy(static light => light.Object.Name).Select(static light => light.IsDone);

    /// <summary>Solves the puzzle, starting from the training room's entrance.</summary>
    internal static void Solve(Visit visit)
    {
        var hand = visit.RightHand;
        visit.TeleportTo("Training_Machine");
        Take("lamp_pear");
        Fit("lamp_pear", "LampSocket", height: 0.2f);
        visit.TeleportTo("Training_Screen");
        Take("gear");
        visit.TeleportTo("Training_Machine");
        Fit("gear", "GearPin", height: 0.17f);

        var glass = visit.Find<OpenDomeResult>();
        var dial = visit.Find<AnchoredSpinner>("machine_dial").Transform;
        // The point lies 0.03 above the dial in the dial's own space, and the turn is around its
        // own up axis, so both hold however the machine stands.
        hand.ReachFor(dial.PointToWorld(new Vector3(0, 0.03f, 0)));
        hand.Grab();
        hand.Turn(dial.Up, 110);
        hand.Release();
        visit.Until(() => GoalManager.GetNextGoal() == TrainingGoals.Lever, seconds: 1);
        // The first three steps alone must not open the dome, even though the lever is already the
        // next goal.
        Assert.False(glass.IsComplete);

        PullLever(visit);
        visit.Until(() => glass.IsComplete, seconds: 2);

        void Take(string part)
        {
            var thing = Scenes.FindObject(part)!;
            visit.Player.LookAt(thing.Transform.Position);
            hand.ReachFor(thing.GetAllInChildren<Collider>()[^1]);
            hand.Grab();
            hand.Move(0, 0.3f, 0);
            hand.DrawIn();
        }

        void Fit(string part, string seat, float height)
        {
            var place = visit.Find<ItemAttachPoint>(seat);
            visit.Player.LookAt(place.Transform.Position);
            hand.MoveTo(place.Transform.Position + new Vector3(0, height + 0.1f, 0));
            // Moves by the part's distance and not the hand's, so the grip doesn't matter. If the
            // part hangs 0.3 above the seat, the hand goes down by 0.24 and leaves it 0.06 above.
            hand.Move(place.Transform.Position + new Vector3(0, 0.06f, 0) - Scenes.FindObject(part)!.Transform.Position);
            hand.Release();
            visit.Until(() => place.AttachedItem?.Object.Name == part, seconds: 1);
            hand.Move(0, 0.1f, -0.1f);
            hand.Rest();
        }
    }

    static void PullLever(Visit visit)
    {
        var hand = visit.RightHand;
        hand.ReachFor(visit.Find<AnchoredLever>("machine_lever").Object.GetInChildren<SphereCollider>()!);
        hand.Grab();
        hand.Move(0, 0.02f, -0.1f);
        hand.Move(0, -0.1f, -0.12f);
        hand.Release();
        hand.Move(0, 0.15f, -0.05f);
        hand.Rest();
    }

    [Fact]
    public void It_is_as_it_was_left()
    {
        using (var visit = EnterTraining())
        {
            visit.Find<AttachableItem>("gear").ForceAttach(visit.Find<ItemAttachPoint>("GearPin"));
            // Sets the dial without a hand, then lets it settle, so that it is saved in a lock
            // position and not between two.
            visit.Find<AnchoredSpinner>("machine_dial").SetCurrentMovementAmount(60);
            visit.Find<AnchoredSpinner>("machine_dial").SettleIntoNearestLockLocation();
            visit.Wait(1);
            Save();
        }

        using (var visit = EnterTraining())
        {
            Assert.True(visit.Find<AttachableItem>("gear").IsAttached);
            Assert.Equal((false, false), (visit.Find<AttachableItem>("lamp_pear").IsAttached, visit.Find<OpenDomeResult>().IsComplete));
            Assert.False(visit.Find<VXPhysicsInteractiveObject>("trophy_key").CanBeSelected());
            // The gear and the dial were saved as done, while the lamp and the lever were not.
            Assert.Equal([false, true, true, false], Lights());
            // Restored steps must be silent. The sound may come only with the lamp, which is
            // fitted in this visit.
            Assert.DoesNotContain("Button_Press_Ding", visit.PlayedSounds);

            visit.Find<AttachableItem>("lamp_pear").ForceAttach(visit.Find<ItemAttachPoint>("LampSocket"));
            visit.Until(() => visit.PlayedSounds.Contains("Button_Press_Ding"), seconds: 1);
            visit.Find<AnchoredLever>("machine_lever").SetCurrentMovementAmount(38);
            visit.Until(() => visit.Find<OpenDomeResult>().IsComplete, seconds: 2);
            Save();
        }

        using (var visit = EnterTraining())
        {
            Assert.True(visit.Find<OpenDomeResult>().IsComplete && visit.Find<VXPhysicsInteractiveObject>("trophy_key").CanBeSelected());
            Assert.Equal([true, true, true, true], Lights());
            Assert.Equal(TrainingGoals.Trophy, GoalManager.GetNextGoal());
            Assert.Empty(visit.Errors);
        }

        // Processes the request at once, so the save is made before the visit is disposed.
        static void Save()
        {
            SessionManager.instance!.RequestSave();
            SessionManager.instance.ProcessRequestedSave();
        }
    }

    /// <summary>
    /// Goes through the menu and slot 0, unlike Visit.To, so that the level starts from the saves
    /// in the shared folder.
    /// </summary>
    Visit EnterTraining()
    {
        var visit = Visit.FromTheStart(_folder);
        visit.Until(() => Scenes.Active.Name == Levels.Menu.Scene, seconds: 6);
        SessionManager.instance!.InitializeFromSlot(0);
        LevelManager.instance!.LoadLevel(Levels.Training);
        visit.Until(() => Scenes.Active.Name == nameof(Training) && !LevelManager.instance.IsLoadingLevel(), seconds: 4);
        visit.Wait(1);
        return visit;
    }
}
