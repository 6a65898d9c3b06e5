/// <summary>The debug tools, worked in their own scene.</summary>
public sealed class DebugToolsTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance of the class for each test case, so each case gets its own
    /// DebugTools scene, and Dispose ends that visit afterwards.
    /// </summary>
    readonly Visit _visit = Visit.To<DebugTools>();

    public void Dispose() => _visit.Dispose();

    [Fact]
    public void The_console_keeps_every_message_and_shows_the_chosen_types()
    {
        var (player, text) = (new DeskPlayer(_visit), VRConsole.instance!._TextMesh);
        Log.Warning("Mind the step");
        Log.Info("All is well");
        // Both messages are logged while no type is chosen, so nothing is shown yet. They turn up
        // below once a button is pushed, which proves that they were kept.
        Assert.Equal(("", false), (text.Content, text.Object.ActiveInHierarchy));

        Push(player, "WARNINGS");
        Assert.EndsWith("<color=yellow>Mind the step</color>\n", text.Content);
        Push(player, "MESSAGES");
        // The second push on WARNINGS switches that type off again, so only the messages remain.
        Push(player, "WARNINGS");
        Assert.Equal((true, false), (text.Content.Contains("All is well"), text.Content.Contains("Mind the step")));
        Push(player, "CLEAR");
        Push(player, "CONSOLE");
        Assert.Equal((false, true), (text.Content.Contains("All is well"), text.Object.ActiveInHierarchy));
    }

    [Theory]
    [InlineData(0.7f, true)]
    [InlineData(1.2f, false)]
    public void Three_quick_presses_of_the_left_stick_open_the_debug_menu(float pause, bool opens)
    {
        for (var press = 0; press < 3; press++)
        {
            _visit.LeftHand.Press(HandButtons.Stick, seconds: 0.05f);
            // Counted from press to press, a pause of 0.7 makes 0.75 seconds and opens the menu,
            // while 1.2 makes 1.25 seconds and doesn't.
            _visit.Wait(pause);
        }

        Assert.Equal(opens, _visit.Find<DebugMenu>()._MenuContainer.ActiveSelf);
    }

    [Fact]
    public void A_debug_menu_removes_itself_unless_its_scene_keeps_it()
    {
        var buttons = new SceneObject("Buttons");
        // This is a second menu beside the scene's own. It must take its button container with it,
        // while the scene's menu stays and is the one that Find returns.
        new SceneObject("Menu").Add(new DebugMenu { _MenuContainer = buttons });
        _visit.Wait(0.1f);

        Assert.True(buttons.IsDestroyed);
        Assert.True(_visit.Find<DebugMenu>()._isKept);
    }

    [Fact]
    public void The_menu_grants_an_item_and_a_level_button_loads_its_level()
    {
        var player = new DeskPlayer(_visit);
        Push(player, "MENU");
        Push(player, "Grant");
        var offset = Visit.FindObject("apple").Transform.Position - Vorlix.VXCameraRig.instance.Transform.Position;
        // Height is left out, so the apple only has to be within 0.3 of the rig horizontally.
        Assert.InRange((offset with { Y = 0 }).Length(), 0, 0.3f);

        _visit.Find<DebugMenu>().SetVisibile(false);
        Push(player, "Workshop");
        _visit.Until(() => Scenes.Active.Name == nameof(Workshop), seconds: 3);
        Assert.Equal(2, SessionManager.instance!.GetSlotNumber());
        Assert.Empty(_visit.Errors);
    }

    [Fact]
    public void The_collision_auditor_draws_rays_that_hit_nothing_for_five_seconds()
    {
        // The scene may hold lines already, so the asserts compare with this count.
        var before = Scenes.FindAll<Line>().Count;
        var ball = Playroom.Box("Target", new Vector3(0, 52, 0), Vector3.One);
        var auditor = new SceneObject("Auditor") { Transform = { Position = ball.Transform.Position - 2 * Vector3.UnitY } }.Add(
            new CollisionAuditor
            {
                _raysDensity = 4,
                _onlyDrawFailedCollision = true,
                _raycastSettings = new() { _distance = 5, _LayerMask = uint.MaxValue },
            }
        );
        _visit.Wait(0.1f);

        // Four of the sixteen go straight up.
        auditor.CheckCollision();
        // A density of 4 gives 4 times 4 rays. The four that go up hit the box, and the other
        // twelve are drawn.
        Assert.Equal(before + 12, Scenes.FindAll<Line>().Count);
        _visit.Wait(5.2f);
        Assert.Equal(before, Scenes.FindAll<Line>().Count);
    }

    void Push(DeskPlayer player, string button)
    {
        player.Click(_visit.Find<PushButton>(button).Transform.Position);
        // The button gets half a second to take effect before the caller looks at the result.
        _visit.Wait(0.5f);
    }
}
