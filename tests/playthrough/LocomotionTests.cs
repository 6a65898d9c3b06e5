/*
 * Moves a player through the hub and the training room and checks where he arrives, what he holds
 * and which options change. Some tests steer a tracked right hand and a head; others sit at a desk
 * and use DeskPlayer or a bare DesktopInput. Each test opens its own visit and disposes of it, and
 * reads the outcome from the teleport manager, the options or the objects in the scene. Visits run
 * on simulated input, so an action needs a wait before its result is checked.
 */
using Vorlix;
using Vorlix.InteractionSystem;
using Vorlix.Locomotion;

/// <summary>Gaze teleport and the turning settings.</summary>
public sealed class LocomotionTests
{
    [Fact]
    public void Every_place_of_the_reception_is_reached_from_every_other_with_something_in_the_hand()
    {
        using var visit = Visit.To<Hub>();
        visit.StandAt("Lobby_Counter");
        var mug = Scenes.FindObject("mug")!.Transform;
        visit.Player.LookAt(mug.Position);
        // The hand has to be at the mug before it closes, and the lift of 15 cm clears the counter
        // before the first teleport.
        visit.RightHand.ReachFor(mug.Object.GetInChildren<Collider>()!);
        visit.RightHand.Grab();
        visit.RightHand.Move(0, 0.15f, 0);
        // The route enters the elevator from the counter and from the music corner, and the music
        // corner from the lounge and from the counter. After each hop the mug must still be within
        // 20 cm of the hand.
        foreach (var name in (string[])["Lobby_Elevator", "Lobby_Lounge", "Lobby_Music", "Lobby_Elevator", "Lobby_Counter", "Lobby_Music"])
        {
            visit.TeleportTo(name);
            Assert.True(Vector3.Distance(mug.Position, visit.RightHand.Position) < 0.2f, $"At {name} the mug is at {mug.Position} and the hand at {visit.RightHand.Position}");
        }

        Assert.Contains("Teleport_Loop_01", visit.PlayedSounds);
        Assert.Empty(visit.Errors);
    }

    [Fact]
    public void In_the_training_room_every_place_that_shows_its_mark_is_reached_by_looking_at_it()
    {
        using var visit = Visit.To<Training>();
        var player = new DeskPlayer(visit);
        // The crate and the closed snacks would block places. Both are cleared before the list of
        // places is made, and the half second lets the points notice it.
        Scenes.FindObject("crate")!.Destroy();
        NamedAssets.Channel<BoolEventData>("Training_SnacksToggled").Invoke(true);
        visit.Wait(0.5f);
        var places = VXTeleportManager.Points.Where(static point => point is not LevelEntryTeleportPoint).Select(static point => point.Data).ToList();
        foreach (var to in places)
        {
            // Just those links are tried whose starting place is in the list too, which leaves out
            // the level entry.
            foreach (var from in to.GetDefaultLinkedPoints().Intersect(places))
            {
                visit.StandAt(from.Name);
                visit.Wait(0.5f);
                player.AimTeleport(to.Name);
                // The starting place is compared with itself so that a failure names the pair and
                // not just the target.
                Assert.Equal((from.Name, to.Name), (from.Name, VXTeleportManager.GetCurrentPoint()?.Data.Name));
            }
        }
    }

    [Fact]
    public void A_place_that_somebody_has_put_a_crate_on_opens_when_it_is_cleared()
    {
        using var visit = Visit.To<Training>();
        var point = visit.Find<VXTeleportPoint>("Training_Crate");
        // The test first waits until the crate really blocks the point; otherwise the opening
        // further down would prove nothing.
        visit.Until(point.IsBlocked, seconds: 1);
        var player = new DeskPlayer(visit);
        player.TeleportTo("Training_Counter");
        player.Grab("crate");
        // The crate goes half a metre to one side and 0.75 m back, about 0.9 m from the point.
        player.LookAt(point.Transform.Position + new Vector3(-0.5f, 0, -0.75f));
        player.Put();
        visit.Until(() => !point.IsBlocked(), seconds: 2);
        player.TeleportTo("Training_Crate");
    }

    [Fact]
    public void Back_from_another_room_places_and_lights_are_as_they_were()
    {
        using var visit = Visit.To<Hub>();
        // The count and the current place are kept from the first stay. After the round trip they
        // must match, so points of the rooms that were left may neither linger nor be missing.
        var (count, start) = (VXTeleportManager.Points.Count, VXTeleportManager.GetCurrentPoint()?.Data);
        foreach (var room in (string[])["Training", "Hub"])
        {
            VXSceneManager.instance.ChangeScene(room, fadeDuration: 0.2f);
            visit.Until(() => Scenes.Active.Name == room, seconds: 2);
            visit.Wait(1);
        }

        Assert.Equal((count, start), (VXTeleportManager.Points.Count, VXTeleportManager.GetCurrentPoint()?.Data));
        Assert.NotNull(VXTeleportBeacon.instance);
        visit.StandAt("Lobby_Elevator");
        visit.TeleportTo("Lobby_Music");
        visit.TeleportTo("Lobby_Counter");

        // The scene has been loaded anew, so the mug must be looked up again; one found before the
        // trip would belong to the old scene.
        var mug = Scenes.FindObject("mug")!;
        visit.Player.LookAt(mug.Transform.Position);
        visit.RightHand.ReachFor(mug.GetInChildren<Collider>()!);
        visit.Wait(0.2f);
        var light = mug.Get<VXHighlight>()!;
        Assert.Contains(light.ActiveHighlightRenderers, static skin => skin is { InUse: true });
        Assert.NotNull(light.ShowGhostWithTransformSettings(Vector3.Zero, Quaternion.Identity, Vector3.One));
        light.HideGhost();

        // Item retrieval also works with the new scene's manager.
        visit.RightHand.Rest();
        // The hand rests first so that it has no hold on the mug. 30 m down is far below the
        // floor, and the mug has to be brought back above zero within 6 seconds.
        mug.Transform.Position -= new Vector3(0, 30, 0);
        visit.Until(() => mug.Transform.Position.Y > 0, seconds: 6);
        Assert.Empty(visit.Errors);
    }

    [Fact]
    public void A_hand_works_the_panel()
    {
        using var visit = Visit.To<Training>();
        Scenes.FindObject("crate")!.Destroy();
        visit.Wait(0.5f);
        visit.TeleportTo("Training_Crate");
        Press<Button>(visit);
        Assert.Equal(OptionsManager.VXTurningMode.Snap, OptionsManager.TurningMode);
        visit.RightHand.Rest();
        visit.RightHand.SetStick(1, 0);
        // The stick is held over for a while and still has to give a single step: 45 degrees, and
        // not one step for each tick.
        visit.Wait(0.2f);
        visit.RightHand.SetStick(0, 0);
        Assert.Equal(45, VXCameraRig.instance.GetTurnAssistContainer().LocalEuler.Y, 0.01f);

        Press<Toggle>(visit);
        Assert.False(visit.Find<VXTeleportPoint>("Training_Snacks").IsBlocked());

        var slider = visit.Find<Slider>();
        // The knob is pulled along the slider's own right axis, so the test does not depend on how
        // the panel is turned in the room.
        var (start, way) = (slider.Value, slider.Transform.Right);
        var knob = slider.Knob!.Transform.Position;
        visit.Player.LookAt(knob);
        visit.RightHand.ReachFor(knob);
        visit.RightHand.Grab();
        visit.RightHand.Move(way * 0.1f);
        visit.RightHand.Release();
        Assert.True(slider.Value > start + 0.2f, $"{start} became {slider.Value}");
        Assert.Equal(slider.Value, OptionsManager.SmoothSensitivity);
    }

    [Fact]
    public void Somebody_at_his_desk_works_the_panel_from_across_the_room()
    {
        using var visit = Visit.To<Training>();
        var desk = new DesktopInput();
        Headset.Source = new MouseAndKeyboard(desk);
        visit.Wait(0.5f);

        // A tap of the key is enough if the player is already looking at the point.
        Look(visit.Find<VXTeleportPoint>("Training_Machine").Transform.Position + Vector3.UnitY);
        // The key goes down and up with no tick in between, so the tap must be remembered until
        // the next poll.
        desk.Press(DesktopAction.Teleport);
        desk.Release(DesktopAction.Teleport);
        visit.Wait(1);
        Assert.Equal("Training_Machine", VXTeleportManager.GetCurrentPoint()?.Object.Name);

        Click(visit.Find<Button>().Transform.Position);
        Assert.Equal(OptionsManager.VXTurningMode.Snap, OptionsManager.TurningMode);

        var slider = visit.Find<Slider>();
        Look(slider.Knob!.Transform.Position);
        desk.Press(DesktopAction.RightHand);
        visit.Wait(0.5f);
        // The slider is dragged by looking while the button stays down. The target is 0.9 of the
        // way along its image at half height, hence the value of about 0.9 after the release.
        Look(slider.Object.Get<Image>()!.PointAt(new Vector2(0.9f, 0.5f)));
        desk.Release(DesktopAction.RightHand);
        Assert.Equal(0.9f, slider.Value, 0.03f);

        void Click(Vector3 place)
        {
            Look(place);
            desk.Press(DesktopAction.RightHand);
            desk.Release(DesktopAction.RightHand);
            visit.Wait(0.5f);
        }

        void Look(Vector3 place)
        {
            var (from, to) = (Headset.HeadCamera!.Transform.Euler, Rotations.ToEuler(Rotations.Look(place - Headset.HeadCamera.Transform.Position)));
            // The mouse turns the head by 0.1 degrees a unit, so a turn of 9 degrees takes 90
            // units. DeltaAngle gives the short way round: from 350 to 10 degrees it is 20, or 200
            // units, and not -340.
            desk.MoveMouse(Scalars.DeltaAngle(from.Y, to.Y) / 0.1f, Scalars.DeltaAngle(from.X, to.X) / 0.1f);
            visit.Wait(0.7f);
        }
    }

    /// <summary>
    /// Works a control as a finger would: aim, reach, close and open the hand in its place. The
    /// control is found by its type alone.
    /// </summary>
    static void Press<T>(Visit visit) where T : CanvasControl
    {
        var place = visit.Find<T>().Transform.Position;
        visit.Player.LookAt(place);
        visit.RightHand.ReachFor(place);
        visit.RightHand.Grab();
        visit.RightHand.Release();
    }
}
