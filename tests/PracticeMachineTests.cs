/*
 * Works the training machine and checks when its glass opens and its trophy can be taken. One test
 * does it all by hand in a single visit, trying the lever too early to see that it gives nothing.
 * The other sets the parts directly and spreads the solution over three visits, which share a
 * temporary folder and so hand the machine's state on through the saved game. Each of those visits
 * must save before it ends and come back to the same slot.
 */
using Vorlix.InteractionSystem;

/// <summary>The first puzzle, from the search for its parts to the trophy.</summary>
public sealed class PracticeMachineTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("Havrel").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void With_gear_and_lamp_the_dial_up_and_the_lever_down_it_gives_the_trophy()
    {
        using var visit = Visit.To<Training>();
        var machine = Scenes.FindObject("machine")!.Transform;
        var (gear, lamp) = (Scenes.FindObject("gear")!, Scenes.FindObject("lamp_pear")!);
        var lever = visit.Find<AnchoredLever>();
        var trophy = Scenes.FindObject("trophy_key")!.Get<VXPhysicsInteractiveObject>()!;
        var glass = visit.Find<GlassOpens>();
        var hand = visit.RightHand;
        visit.StandAt("Training_Machine");
        visit.Player.LookAt(machine.Position);
        // The same pull that opens the glass at the end must do nothing while gear and lamp are
        // missing.
        PullLever();
        Assert.Equal((false, false), (glass.IsComplete, trophy.CanBeSelected()));

        Take(lamp);
        Fit(lamp, visit.Find<ItemAttachPoint>("LampSocket"), height: 0.2f);
        visit.StandAt("Training_Screen");
        visit.Player.LookAt(gear.Transform.Position);
        Take(gear);
        visit.Go("Training_Machine");
        visit.Player.LookAt(machine.Position);
        Fit(gear, visit.Find<ItemAttachPoint>("GearPin"), height: 0.17f);
        hand.ReachFor(visit.Find<AnchoredSpinner>().Transform.Position + new Vector3(0, 0.02f, 0));
        hand.Grab();
        hand.Turn(Vector3.UnitY, 110);
        hand.Release();
        visit.Until(() => visit.Heard.Contains("Button_Press_Ding"), seconds: 1);
        // Gear, lamp and dial are done, but the lever has not been pulled since. If the glass were
        // open already, the last pull would prove nothing.
        Assert.False(glass.IsComplete);

        PullLever();
        visit.Until(() => glass.IsComplete && trophy.CanBeSelected(), seconds: 2);
        Assert.Empty(visit.Errors);

        void Take(SceneObject part)
        {
            // The second collider in the part's hierarchy is the one to grasp. A part with fewer
            // than two makes this throw.
            hand.ReachFor(part.GetAllInChildren<Collider>()[1]);
            hand.Grab();
            hand.Move(0, 0.3f, 0);
        }

        // The height is that of the hand above the place, not of the part. For the lamp, at 0.2,
        // the hand comes to 0.3 m above the socket, goes straight down to 0.2 and lets go. Then it
        // waits until the place itself reports this part, and draws back so as not to knock it out
        // again.
        void Fit(SceneObject part, ItemAttachPoint place, float height)
        {
            hand.MoveTo(place.Transform.Position + new Vector3(0, height + 0.1f, 0));
            hand.MoveTo(place.Transform.Position + new Vector3(0, height, 0));
            hand.Release();
            visit.Until(() => place.AttachedItem?.Object == part, seconds: 1);
            hand.Move(0, 0.1f, -0.1f);
        }

        void PullLever()
        {
            hand.ReachFor(lever.Object.Get<SphereCollider>() ?? lever.Object.GetInChildren<SphereCollider>()!);
            hand.Grab();
            // Each move starts where the last one ended: first a little up, then down, as the end
            // of a lever swings. Together they come to -0.22 in z and -0.02 in y.
            hand.Move(0, 0.02f, -0.1f);
            hand.Move(0, -0.04f, -0.12f);
            hand.Release();
            hand.Move(0, 0.15f, -0.05f);
        }
    }

    /// <summary>
    /// The first visit leaves the machine half done, the second finds it so and finishes it, the
    /// third finds it finished.
    /// </summary>
    [Fact]
    public void It_is_as_it_was_left()
    {
        using (var visit = EnterTraining())
        {
            visit.Find<AttachableItem>("gear").ForceAttach(visit.Find<ItemAttachPoint>("GearPin"));
            visit.Find<AnchoredSpinner>().SetCurrentMovementAmount(60);
            // Settling starts from the amount just set, so it has to come second.
            visit.Find<AnchoredSpinner>().SettleIntoNearestLockLocation();
            visit.Wait(1);
            Save();
        }

        using (var visit = EnterTraining())
        {
            Assert.True(visit.Find<AttachableItem>("gear").IsAttached);
            // What was not done must not come back as done either.
            Assert.Equal((false, false), (visit.Find<AttachableItem>("lamp_pear").IsAttached, visit.Find<GlassOpens>().IsComplete));
            Assert.False(visit.Find<VXPhysicsInteractiveObject>("trophy_key").CanBeSelected());

            // Only lamp and lever are added here. Gear and dial are left as the saved game
            // restored them, so completion builds on both.
            visit.Find<AttachableItem>("lamp_pear").ForceAttach(visit.Find<ItemAttachPoint>("LampSocket"));
            visit.Until(() => visit.Heard.Contains("Button_Press_Ding"), seconds: 1);
            visit.Find<AnchoredLever>().SetCurrentMovementAmount(38);
            visit.Until(() => visit.Find<GlassOpens>().IsComplete, seconds: 2);
            Save();
        }

        using (var visit = EnterTraining())
        {
            Assert.True(visit.Find<GlassOpens>().IsComplete && visit.Find<VXPhysicsInteractiveObject>("trophy_key").CanBeSelected());
            Assert.Empty(visit.Errors);
        }

        static void Save()
        {
            // The request alone only asks for a save. Processing it at once gets it done before
            // the visit is disposed.
            SessionManager.instance!.RequestSave();
            SessionManager.instance.ProcessRequestedSave();
        }
    }

    /// <summary>
    /// Leaves out the menu's buttons but keeps their order: the slot is bound before the level
    /// loads, so that the level finds its saved state. Slot 0 each time, or the visits would not
    /// see each other's saves. The caller disposes the visit.
    /// </summary>
    Visit EnterTraining()
    {
        var visit = Visit.FromTheStart(_folder);
        visit.Until(() => Scenes.Active.Name == Levels.Menu.Scene, seconds: 6);
        SessionManager.instance!.InitializeFromSlot(0);
        LevelManager.instance!.LoadLevel(Levels.Training);
        // The scene can be active while the manager is still loading, so both are awaited.
        visit.Until(() => Scenes.Active.Name == nameof(Training) && !LevelManager.instance.IsLoadingLevel(), seconds: 4);
        visit.Wait(1);
        return visit;
    }
}
