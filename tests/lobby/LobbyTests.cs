/// <summary>Visits to the reception.</summary>
public sealed class LobbyTests
{
    [Fact]
    public void Everything_on_the_counter_lies_still_and_quiet()
    {
        using var visit = Visit.To<Hub>();
        visit.StandAt("Lobby_Counter");
        var things = Scenes.FindAll<Homing>();
        Assert.True(things.Count > 10);
        Assert.All(things, thing => Assert.True(thing.Object.Get<Body>()!.IsAsleep, $"{thing} moves"));
        Assert.DoesNotContain(visit.PlayedSounds, sound => sound.StartsWith("Collide", StringComparison.Ordinal) || sound.StartsWith("Drag", StringComparison.Ordinal));
    }

    [Fact]
    public void The_bell_rings_under_a_hand_and_is_answered()
    {
        using var visit = Visit.To<Hub>();
        visit.StandAt("Lobby_Counter");
        var bell = visit.Find<DeskBell>();
        var clerk = visit.Find<Clerk>();
        visit.Until(() => clerk.Bubble.IsShown, seconds: 3);
        visit.Until(() => !clerk.Bubble.IsShown, seconds: 8);

        visit.Player.LookAt(bell.Transform.Position);
        visit.RightHand.Touch(bell.Plunger.Position);

        Assert.Contains("Bell_Desk", visit.PlayedSounds);
        Assert.True(clerk.Bubble.IsShown);
    }

    [Fact]
    public void What_is_pushed_off_the_counter_is_heard_counted_and_comes_back()
    {
        using var visit = Visit.To<Hub>();
        visit.StandAt("Lobby_Counter");
        var ball = Scenes.FindObject("ball")!.Transform;
        var place = ball.Position;
        visit.Player.LookAt(place);
        visit.RightHand.MoveTo(place + new Vector3(0, 0.04f, 0.12f));
        visit.RightHand.Move(0, 0, -0.3f);
        visit.RightHand.Rest();
        visit.Wait(2.5f);

        Assert.True(ball.Position.Y < 0.3f, $"The ball is still at {ball.Position}");
        Assert.Contains("Collide_Plastic", visit.PlayedSounds);
        Assert.Equal("0", visit.Find<DaysWithoutIncidentSign>().CounterText.Content);

        visit.Wait(10);
        Assert.True(Vector3.Distance(place, ball.Position) < 0.02f, $"The ball came to {ball.Position}, not to {place}");
    }
}
