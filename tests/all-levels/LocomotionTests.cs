/// <summary>Gaze teleport in the game's own rooms.</summary>
public sealed class LocomotionTests
{
    [Fact]
    public void Every_place_of_the_reception_is_reached_from_every_other_with_something_in_the_hand()
    {
        using var visit = HubVisit.AtCounter();
        var mug = Scenes.FindObject("mug")!.Transform;
        visit.Player.LookAt(mug.Position);
        visit.RightHand.ReachFor(mug.Object.GetInChildren<Collider>()!);
        visit.RightHand.Grab();
        // Lifts the mug clear of where it stood, so that the teleports below carry it in the hand
        // instead of dragging it along the counter.
        visit.RightHand.Move(0, 0.15f, 0);
        // The order sets which legs are tried. Lobby_Elevator and Lobby_Music come up twice, so
        // that each is entered from two sides: Lobby_Music from Lobby_Lounge the first time and
        // from Lobby_Counter the second.
        foreach (var name in (string[])["Lobby_Elevator", "Lobby_Lounge", "Lobby_Music", "Lobby_Elevator", "Lobby_Counter", "Lobby_Music"])
        {
            visit.TeleportTo(name);
            // Checked after each leg, so that a mug lost on the way fails at the leg that lost it.
            // The 0.2 leaves room for the way the hand holds it.
            Assert.Near(visit.RightHand.Position, mug.Position, 0.2f);
        }

        Assert.Contains("Teleport_Loop_01", visit.PlayedSounds);
        Assert.Empty(visit.Errors);
    }

    [Fact]
    public void In_the_training_room_every_place_that_shows_its_mark_is_reached_by_looking_at_it()
    {
        using var visit = Visit.To<Training>();
        var player = new DeskPlayer(visit);
        // The list is fixed before the first journey: a point that is blocked now stays out of it,
        // even if walking about would open it later.
        var places = VXTeleportManager
            .Points.Where(static point => point is not LevelEntryTeleportPoint && !point.IsBlocked())
            .Select(static point => point.Data)
            .ToList();
        foreach (var to in places)
        {
            // Takes the links of the destination and uses them as starts, so each leg leads from a
            // neighbour to the place under test. Intersect drops neighbours that are blocked or
            // lead into a level.
            foreach (var from in to.GetDefaultLinkedPoints().Intersect(places))
            {
                visit.StandAt(from.Name);
                visit.Wait(0.5f);
                player.AimTeleport(to.Name);
                // The start stands on both sides and so can't differ. It is there for the failure
                // message, which then names the leg and not just the place that was missed.
                Assert.Equal((from.Name, to.Name), (from.Name, VXTeleportManager.GetCurrentPoint()?.Data.Name));
            }
        }
    }

    [Fact]
    public void Teleport_points_and_highlights_work_after_a_change_of_scene_and_back()
    {
        using var visit = HubVisit.AtCounter();
        SessionManager.instance!.SaveSessionData();
        // Noted before the rooms change and compared after the return. It is the point's Data that
        // is kept, not the point, because the point itself belongs to a scene that is about to be
        // left.
        var (count, start) = (VXTeleportManager.Points.Count, VXTeleportManager.GetCurrentPoint()?.Data);
        foreach (var room in (string[])["Training", "Hub"])
        {
            VXSceneManager.instance.ChangeScene(room, fadeDuration: 0.2f);
            // The name tells only that the new scene is the active one. The second that follows
            // gives it time to settle before the next change or the checks.
            visit.Until(() => Scenes.Active.Name == room, seconds: 2);
            visit.Wait(1);
        }

        Assert.Equal((count, start), (VXTeleportManager.Points.Count, VXTeleportManager.GetCurrentPoint()?.Data));
        Assert.NotNull(VXTeleportBeacon.instance);
        visit.StandAt("Lobby_Elevator");
        visit.TeleportTo("Lobby_Music");
        visit.TeleportTo("Lobby_Counter");

        var mug = Scenes.FindObject("mug")!;
        visit.Player.LookAt(mug.Transform.Position);
        visit.RightHand.ReachFor(mug.GetInChildren<Collider>()!);
        visit.Wait(0.2f);
        var light = mug.Get<VXHighlight>()!;
        // The hand has only reached for the mug and not grabbed it, so this is the highlight of a
        // thing within reach.
        Assert.Contains(light.ActiveHighlightRenderers, static skin => skin is { InUse: true });
        Assert.NotNull(light.ShowGhostWithTransformSettings(Vector3.Zero, Quaternion.Identity, Vector3.One));
        light.HideGhost();

        // Item retrieval also works with the new scene's manager.
        visit.RightHand.Rest();
        // Drops the mug 30 below where it was, far under the floor. Only the game's own retrieval
        // can bring it above zero again within the 6 seconds.
        mug.Transform.Position -= new Vector3(0, 30, 0);
        visit.Until(() => mug.Transform.Position.Y > 0, seconds: 6);
        Assert.Empty(visit.Errors);
    }

    [Fact]
    public void A_scene_calls_back_a_player_who_is_just_leaving()
    {
        using var visit = Visit.To<Office>("CEOOffice_Desk");
        // The action calls the player to the very point where the visit began. It is not started
        // here; the loop below drives its routine.
        var call = new SceneObject("Call").Add(
            new MoveToTeleportPointScriptedAction { _TPData = NamedAssets.Asset<VXTeleportPointData>("CEOOffice_Desk") }
        );
        // Not instant, so that the journey to the carpet has just begun when the call comes 0.1
        // seconds later. With an instant one the player would already have arrived.
        VXTeleportManager.TeleportToPoint(NamedAssets.Asset<VXTeleportPointData>("CEOOffice_Carpet"), instantly: false);
        visit.Wait(0.1f);
        // Steps the routine by hand, with a little game time after each step, because the travel
        // that it waits for only advances while the game ticks. What the routine yields is
        // ignored.
        for (var steps = call.ActionRoutine(); steps.MoveNext(); )
            visit.Wait(0.01f);

        Assert.Equal("CEOOffice_Desk", VXTeleportManager.GetCurrentPoint()?.Data.Name);
    }
}
