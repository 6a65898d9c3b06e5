/// <summary>The video game in the CEO's office, played with the mouse.</summary>
public sealed class VideoGameTests : IDisposable
{
    const string CONSOLE = "CEOOffice_Console",
        BUTTON = "Game button",
        BATTERY = "Battery";

    readonly Visit _visit = Visit.To<Office>(CONSOLE, level: static () => Levels.OfficeEnding);
    readonly DeskPlayer _player;
    readonly VideoGame _game;
    readonly VideoGameCharacter _runner;

    public VideoGameTests()
    {
        _player = new DeskPlayer(_visit);
        (_game, _runner) = (_visit.Find<VideoGame>(), _visit.Find<VideoGameCharacter>());
        CEOCharacter.OnEndingScenarioStart.Run();
        _visit.Wait(0.5f);
        Scenes.FindAll<Item>(includeInactive: true).First(static item => item.Data == OfficeItems.Battery).Object.Name = BATTERY;
    }

    float Position => _runner.Transform.Position.X - _game.Transform.Position.X;

    public void Dispose() => _visit.Dispose();

    [Fact]
    public void A_player_who_jumps_on_the_green_floor_wins_for_good()
    {
        var promotions = 0;
        OfficeChannels.GameWon.Subscribe(() => promotions++);
        _player.Click(BUTTON);
        Assert.Equal(VideoGame.State.StartMenu, _game.CurrentState);

        InsertBattery();
        Start();
        foreach (var jump in Walkthrough.VideoGameJumps)
        {
            _visit.Until(() => Position >= jump, seconds: 8);
            _player.Click();
        }

        _visit.Until(() => _game.CurrentState == VideoGame.State.Win, seconds: 5);
        // The message can be read before the view turns to where Bud arrives.
        var view = Headset.HeadCamera!.Transform.Forward;
        _visit.Wait(1);
        Assert.Equal(0, Vectors.Angle(view, Headset.HeadCamera.Transform.Forward), 1f);
        // After the win nothing harms the runner.
        VideoGameLava.OnCharacterHit.Run();
        _visit.Until(() => !_runner.IsVisible, seconds: 2);
        Assert.Equal((VideoGame.State.Win, 1), (_game.CurrentState, promotions));

        // Nothing is saved while Bud comes out of the television.
        _visit.Wait(6);
        _visit.Reload(CONSOLE);
        _player.Click(BUTTON);
        Assert.Equal(VideoGame.State.Win, _visit.Find<VideoGame>().CurrentState);
        Assert.False(_visit.Find<VideoGameCharacter>().Object.ActiveInHierarchy);
        Assert.Equal(1, _visit.Find<VideoGameTV>().ScreenVisibility, 0.01f);
    }

    [Fact]
    public void A_player_who_never_jumps_loses_and_may_try_again_at_once()
    {
        InsertBattery();
        Start();
        _visit.Until(() => _game.CurrentState == VideoGame.State.Lose, seconds: 8);
        Assert.InRange(Position, 12, 14);

        // Whoever reads the message looks at the screen, and pushes all the same.
        var screen = _visit.Find<VideoGameTV>()._ScreenRenderer.Bounds;
        _player.LookAt(screen.Centre);
        Assert.All(FingertipsOnScreen(screen), height => Assert.True(height < 0.15f, $"The waiting hand covers {height:P0} of the screen"));
        _player.Click();
        Assert.Equal(VideoGame.State.StartMenu, _game.CurrentState);
        _player.Click();
        Assert.True(_game.IsPlaying);
        Assert.InRange(Position, 0, 3);

        // The push that starts the run isn't a jump.
        _visit.Wait(0.3f);
        Assert.Equal(_game.Transform.Position.Y, _runner.Transform.Position.Y, 0.05f);
    }

    [Fact]
    public void Without_battery_or_player_the_game_begins_anew()
    {
        InsertBattery();
        Start();
        _visit.Wait(1);
        _player.Take(BATTERY);
        Assert.Equal(VideoGame.State.StartMenu, _game.CurrentState);

        _player.PutOn(_visit.Find<VideoGameConsole>()._BatteryAttachPoint.Transform.Position);
        _player.Click(BUTTON);
        Assert.Equal(VideoGame.State.Intro, _game.CurrentState);
        // The swarm is on its way, and must not begin the game without the player.
        _visit.StandAt("CEOOffice_Desk");
        _visit.Wait(3);
        Assert.Equal(VideoGame.State.StartMenu, _game.CurrentState);
    }

    /// <summary>
    /// For each obstacle, the runner's first and last place in metres at which a click gets him across. The ground is the height there, and
    /// the goal lies beyond.
    /// </summary>
    [Fact]
    public void Every_jump_forgives_half_a_second()
    {
        (string What, float First, float Last, float Ground, float Goal)[] jumps =
        [
            ("coffee", 8.8f, 11.8f, 0, 15),
            ("the step to JUNIOR", 17.6f, 21.4f, 0, 23.5f),
            ("coffee", 28.3f, 30.8f, 1, 35),
            ("the step to SENIOR", 47.6f, 51.4f, 1, 53.5f),
            ("coffee", 57.3f, 59.8f, 2, 64),
        ];
        InsertBattery();
        _player.LookAt(BUTTON);
        foreach (var (what, first, last, ground, goal) in jumps)
        {
            Assert.True(last - first > 0.5f * _runner.MovementSettings.maxSpeed, what);
            foreach (var click in (float[])[first, last])
                Assert.True(GetsAcross(click, ground, goal), $"{what}: clicked at {click} m");
        }

        Assert.False(GetsAcross(39, ground: 1, goal: 47), "a jump under the deadline");
    }

    /// <summary>
    /// Where the right hand's fingertips appear on the screen, which faces along the x axis: 0 at its lower edge, 1 at the upper one.
    /// </summary>
    static IEnumerable<float> FingertipsOnScreen(Bounds screen)
    {
        var eyes = Headset.HeadCamera!.Transform.Position;
        foreach (var finger in Scenes.FindAll<PlayerIKHand>().MaxBy(static hand => hand.Transform.Position.Z)!.Fingers)
        {
            var offset = finger.Tip.Position - eyes;
            yield return (eyes.Y + offset.Y * (screen.Centre.X - eyes.X) / offset.X - screen.Min.Y) / screen.Size.Y;
        }
    }

    void InsertBattery()
    {
        _player.Receive(BATTERY);
        _player.PutOn(_visit.Find<VideoGameConsole>()._BatteryAttachPoint.Transform.Position);
        Assert.True(_visit.Find<VideoGameConsole>().IsPowered);
    }

    void Start()
    {
        _player.Click(BUTTON);
        Assert.Equal(VideoGame.State.Intro, _game.CurrentState);
        _visit.Until(() => _game.IsPlaying, seconds: 3);
    }

    /// <summary>Lets the runner come to one obstacle at full speed, with the swarm behind him, and clicks once.</summary>
    bool GetsAcross(float click, float ground, float goal)
    {
        _game.SetState((int)VideoGame.State.StartMenu);
        _visit.Wait(0.3f);
        _game.SetState((int)VideoGame.State.Gameplay);
        MoveTo(_runner.Transform, click - 0.5f, ground);
        MoveTo(_visit.Find<VideoGameBeeSwarm>().Transform, click - 3.8f, ground + 0.5f);
        _runner._Rigidbody.Velocity = _runner.MovementSettings.maxSpeed * Vector3.UnitX;
        _visit.Until(() => Position >= click, seconds: 1);
        _player.Click();
        _visit.Until(() => !_game.IsPlaying || (Position > goal && _runner.IsGrounded), seconds: 4);
        return _game.IsPlaying;

        void MoveTo(Transform moved, float position, float height)
        {
            moved.Position = _game.Transform.Position + new Vector3(position, height, 0);
            moved.MarkTeleport();
        }
    }
}
