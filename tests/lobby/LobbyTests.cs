using Vorlix.InteractionSystem;
using Vorlix.Locomotion;

/// <summary>Visits to the reception.</summary>
public sealed class LobbyTests
{
    [Fact]
    public void Everything_on_the_counter_lies_still_and_quiet()
    {
        using var visit = Visit.To<Hub>();
        visit.StandAt("Lobby_Counter");
        var things = Scenes.FindAll<FallDetector>();
        Assert.True(things.Count > 10);
        Assert.All(things, thing => Assert.True(thing.Object.Get<Body>()!.IsAsleep, $"{thing} moves"));
        Assert.DoesNotContain(visit.PlayedSounds, sound => sound.StartsWith("Collide", StringComparison.Ordinal) || sound.StartsWith("Drag", StringComparison.Ordinal));
    }

    [Fact]
    public void The_bell_rings_under_a_hand_and_is_answered()
    {
        using var visit = Visit.To<Hub>();
        visit.StandAt("Lobby_Counter");
        var bell = visit.Find<DeskBell>("bell");
        visit.UntilSaid("Clerk_Welcome_Way");

        visit.Player.LookAt(bell.Transform.Position);
        visit.RightHand.Touch(bell.Plunger.Position);

        Assert.Contains("Bell_Desk", visit.PlayedSounds);
        visit.UntilSaid("Clerk_Answer_1");
        Assert.Single(Visit.Bubbles);
    }

    [Theory]
    [InlineData(true, "Clerk_Welcome_Slower")]
    [InlineData(false, "Clerk_Welcome_Off")]
    public void The_receptionist_babbles_with_a_moving_mouth_and_takes_one_tap_for_an_answer(bool yes, string reply)
    {
        using var visit = Visit.To<Hub>("Lobby_Counter");
        var player = new DeskPlayer(visit);
        var face = visit.Find<Clerk>().Object.GetInChildren<SkinnedRenderer>()!;
        visit.Until(() => face.GetBlendShape(face.FindBlendShape("talk")) > 30, seconds: 2);
        Assert.Contains(Sound.Voices, static voice => voice.Group.Name == "Babble_Receptionist");

        visit.UntilSaid("Clerk_Welcome_Again");
        player.Continue();
        visit.Wait(1);
        Assert.InRange(face.GetBlendShape(face.FindBlendShape("talk")), 0, 5);
        player.Answer(yes);
        visit.UntilSaid(reply);
        visit.Wait(5);

        Assert.Empty(Visit.Bubbles);
        Assert.Empty(visit.Errors);
    }

    [Fact]
    public void What_is_pushed_off_the_counter_is_heard_counted_and_ends_up_in_reach()
    {
        using var visit = Visit.To<Hub>();
        visit.StandAt("Lobby_Counter");
        var ball = Scenes.FindObject("ball")!.Transform;
        var place = ball.Position;
        visit.Player.LookAt(place);
        visit.RightHand.MoveTo(place + new Vector3(0, 0.04f, 0.12f));
        // Only a flat hand or a fist pushes.
        visit.RightHand.Release();
        visit.RightHand.Move(0, 0, -0.3f);
        visit.RightHand.Rest();
        visit.Wait(2.5f);

        Assert.True(ball.Position.Y < 0.3f, $"The ball is still at {ball.Position}");
        Assert.Contains("Collide_Plastic", visit.PlayedSounds);
        Assert.Equal("0", visit.Find<DaysWithoutIncidentSign>().CounterText.Content);

        visit.Wait(10);
        Assert.Contains(VXTeleportManager.Points, point => VXPhysicsInteractiveObject.IsWithinReach(point, ball.Position));
    }
}
