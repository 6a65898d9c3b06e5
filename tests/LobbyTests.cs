/// <summary>Visits to the reception.</summary>
public sealed class LobbyTests : IDisposable
{
    /// <summary>
    /// Made before the constructor's body runs, which the calls to Havrel and Scenes there rely on.
    /// </summary>
    readonly Run _run = new();
    readonly ScriptedPlayer _player;
    /// <summary>
    /// Names of sound groups in the order they began, filled by Tick from the constructor's first
    /// wait onward. Sounds made while the scene settles are therefore in it too.
    /// </summary>
    readonly List<string> _heard = [];

    /// <summary>
    /// xUnit makes a new instance for each test, so each has a fresh run and a newly loaded Lobby.
    /// The player gets Tick and not the run's own, or nothing that sounds while he moves or waits
    /// would be noted.
    /// </summary>
    public LobbyTests()
    {
        Log.IsSilent = true;
        Havrel.Begin();
        Scenes.Load(nameof(Lobby));
        _player = new ScriptedPlayer(Tick);
        _player.Wait(2);
    }

    public void Dispose() => _run.Dispose();

    [Fact]
    public void Everything_on_the_counter_lies_still_and_quiet()
    {
        var things = Scenes.FindAll<Homing>();
        Assert.True(things.Count > 10);
        Assert.All(things, thing => Assert.True(thing.Object.Get<Body>()!.IsAsleep, $"{thing} moves"));
        Assert.DoesNotContain(_heard, sound => sound.StartsWith("Collide", StringComparison.Ordinal) || sound.StartsWith("Drag", StringComparison.Ordinal));
    }

    [Fact]
    public void The_bell_rings_under_a_hand_and_is_answered()
    {
        var bell = Scenes.FindFirst<DeskBell>()!;
        var clerk = Scenes.FindFirst<Clerk>()!;
        _player.Wait(6);
        // The bubble must be hidden before the ring, or seeing it afterwards would not prove an
        // answer.
        Assert.False(clerk.Bubble.IsShown);

        _player.LookAt(bell.Transform.Position);
        _player.RightHand.Touch(bell.Plunger.Position);

        Assert.Contains("Bell_Desk", _heard);
        Assert.True(clerk.Bubble.IsShown);
    }

    [Fact]
    public void What_is_pushed_off_the_counter_is_heard_counted_and_comes_back()
    {
        var ball = Scenes.FindObject("ball")!.Transform;
        var place = ball.Position;
        _player.LookAt(place);
        // The hand starts beside the ball and not inside it, so that the stroke meets it and
        // carries it over the edge.
        _player.RightHand.MoveTo(place + new Vector3(0, 0.04f, 0.12f));
        _player.RightHand.Move(0, 0, -0.3f);
        _player.RightHand.Rest();
        _player.Wait(2.5f);

        Assert.True(ball.Position.Y < 0.3f, $"The ball is still at {ball.Position}");
        Assert.Contains("Collide_Plastic", _heard);
        Assert.Equal("0", Scenes.FindFirst<CalmDays>()!.Number.Words);

        _player.Wait(10);
        Assert.True(Vector3.Distance(place, ball.Position) < 0.02f, $"The ball came to {ball.Position}, not to {place}");
    }

    void Tick()
    {
        _run.Tick();
        foreach (var voice in Sound.Voices)
        {
            if (voice.SecondsPlayed is > 0 and < 0.02f)
                _heard.Add(voice.Group.Name);
        }
    }
}
