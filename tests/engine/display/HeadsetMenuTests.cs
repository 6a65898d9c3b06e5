/// <summary>
/// Drives HeadsetMenu without a window, by pointer, by selection and by focus changes, and checks
/// its state, the focus of the DesktopInput and the stored settings. OpenMenu makes a new menu on
/// Application.DataFolder and toggles it from its welcome state to open. Because the settings are
/// read from the file there, a second call to OpenMenu shows what the first menu has saved. Tests
/// that aren't about settings may pass a null folder instead. The hooks on Application that tell of
/// options and unsaved progress are set within the tests that need them, before the menu is used.
/// </summary>
public sealed class HeadsetMenuTests : IDisposable
{
    readonly Run _run = new();
    readonly DesktopInput _desk = new();

    public HeadsetMenuTests() => Log.IsSilent = true;

    static string SettingsFile => Path.Combine(Application.DataFolder, HeadsetSettings.FILE_NAME);

    public void Dispose() => _run.Dispose();

    [Fact]
    public void The_first_click_starts_the_game_wherever_it_lands()
    {
        var menu = new HeadsetMenu(_desk, settingsFolder: null);
        menu.SetWindowFocus(false);
        Assert.False(_desk.HasFocus);
        menu.SetWindowFocus(true);
        Assert.Equal((MenuState.Welcome, true), (menu.State, _desk.HasFocus));

        // In the welcome state even a click on Quit only starts the game.
        menu.Click("Headset_Quit");
        Assert.Equal((MenuState.Playing, false), (menu.State, Application.IsQuitting));
    }

    [Fact]
    public void The_menu_holds_the_focus_until_the_player_resumes()
    {
        var menu = new HeadsetMenu(_desk, settingsFolder: null, MenuState.Playing);
        // Three ways to resume: the toggle, the button, and a press beside the panel, as x = -20
        // is left of it. Each round ends in Playing, which is where the next has to begin.
        foreach (var resume in (Action[])[menu.Toggle, () => menu.Click("Headset_Resume"), () => menu.PressPointer(new Vector2(-20, 100))])
        {
            menu.SetWindowFocus(false);
            menu.SetWindowFocus(true);
            // Neither the returning focus nor a press in the middle of the panel may give the game
            // its focus back.
            menu.PressPointer(HeadsetMenu.PanelSize / 2);
            Assert.Equal((MenuState.Open, false), (menu.State, _desk.HasFocus));

            resume();
            Assert.Equal((MenuState.Playing, true), (menu.State, _desk.HasFocus));
        }
    }

    [Fact]
    public void A_press_belongs_to_the_control_that_it_began_on()
    {
        var menu = OpenMenu();
        // Pressed on Quit and let go on Resume, so neither of them may act.
        menu.PressPointer(menu.PointAt("Headset_Quit"));
        menu.ReleasePointer(menu.PointAt("Headset_Resume"));

        menu.PressPointer(menu.PointAt("Headset_FieldOfView"));
        // The drag keeps hold of the field of view although the pointer is now on the row of the
        // mouse speed. Being far beyond the right end, it gives the maximum of 95, and the mouse
        // speed stays 1.
        menu.MovePointer(menu.PointAt("Headset_MouseSpeed", across: 9));
        Assert.Equal((95, 1), (menu.Settings.fieldOfView, menu.Settings.mouseSpeed));
        menu.ReleasePointer(menu.PointAt("Headset_Quit"));

        Assert.Equal((MenuState.Open, false), (menu.State, Application.IsQuitting));
    }

    [Fact]
    public void Arrows_and_enter_work_every_control_that_can_be_used()
    {
        // Without options their button can't be used, so the selection has to pass from Resume
        // straight to Volume.
        Application.HasOptions = static () => false;
        var menu = OpenMenu();
        menu.MoveSelection(1);
        Assert.Equal("Headset_Resume", menu.Hovered?.Term);
        List<string> passed = [];
        // One round for each control is more than there are left below Resume, so the last rounds
        // show that the selection stays on Quit and doesn't wrap round.
        for (var i = 0; i < menu.Controls.Length; i++)
        {
            menu.MoveSelection(1);
            passed.Add(menu.Hovered!.Term);
            // Two steps down and one up make one step down: the mouse speed goes from 1 to 0.9 and
            // the field of view from 70 to 65. The switches end up on.
            menu.StepSelected(-1);
            menu.StepSelected(-1);
            menu.StepSelected(1);
        }

        Assert.Equal(
            "Volume MouseSpeed InvertMouse FieldOfView FullScreen Quit Quit Quit",
            string.Join(' ', passed).Replace("Headset_", "")
        );
        var next = OpenMenu().Settings;
        Assert.Equal(
            (0.9f, 0.9f, true, 65, true),
            (next.volume, next.mouseSpeed, next.isMouseInverted, next.fieldOfView, next.isFullScreen)
        );

        // One up from Quit is the full screen switch, which the steps above have left on.
        menu.MoveSelection(-1);
        menu.ClickSelected();
        Assert.False(OpenMenu().Settings.isFullScreen);
        menu.MoveSelection(1);
        menu.ClickSelected();
        Assert.True(Application.IsQuitting);

        // Closing and opening puts the selection back on Resume. If it stayed on Quit, the menu
        // would not end in Playing.
        menu.Toggle();
        menu.Toggle();
        menu.ClickSelected();
        Assert.Equal(MenuState.Playing, menu.State);
    }

    [Fact]
    public void Quitting_takes_a_second_click_while_something_would_be_lost()
    {
        Application.HasUnsavedProgress = static () => true;
        var menu = OpenMenu();
        menu.Click("Headset_Quit");
        // Closing the menu forgets the first click, so the next click on Quit only asks again.
        menu.Toggle();
        menu.Toggle();
        menu.Click("Headset_Quit");
        Assert.False(Application.IsQuitting);

        menu.Click("Headset_Quit");
        Assert.True(Application.IsQuitting);
    }

    [Fact]
    public void The_close_button_asks_in_the_menu_if_something_would_be_lost()
    {
        Application.HasUnsavedProgress = static () => true;
        var menu = new HeadsetMenu(_desk, settingsFolder: null, MenuState.Playing);
        // The first request opens the menu and asks. The toggle withdraws it, so the second
        // request asks once more, and only the third, with nothing in between, quits.
        menu.CloseWindow();
        menu.Toggle();
        menu.CloseWindow();
        Assert.Equal((MenuState.Open, false), (menu.State, Application.IsQuitting));

        menu.CloseWindow();
        Assert.True(Application.IsQuitting);

        using var next = new Run();
        // With nothing to lose, a single request is enough.
        new HeadsetMenu(_desk, settingsFolder: null, MenuState.Playing).CloseWindow();
        Assert.True(Application.IsQuitting);
    }

    [Fact]
    public void The_menu_stays_open_where_the_game_has_no_options()
    {
        Application.HasOptions = static () => false;
        var menu = OpenMenu();
        menu.Click("Headset_Options");
        Assert.Equal(MenuState.Open, menu.State);

        Application.HasOptions = static () => true;
        menu.Click("Headset_Options");
        Assert.Equal(MenuState.Playing, menu.State);
    }

    [Fact]
    public void Settings_are_remembered_also_when_a_drag_ends_with_escape()
    {
        var menu = OpenMenu();
        menu.Click("Headset_InvertMouse");
        menu.Click("Headset_FullScreen");
        menu.Click("Headset_FieldOfView", across: 0);
        menu.ToggleKeyHints();
        // Pressed but not released: the toggle has to end the drag and save its value, which is
        // the maximum of 4.
        menu.PressPointer(menu.PointAt("Headset_MouseSpeed", across: 0.99f));
        menu.Toggle();

        var next = OpenMenu().Settings;
        Assert.Equal(
            (4, true, 55, true, false),
            (next.mouseSpeed, next.isMouseInverted, next.fieldOfView, next.isFullScreen, next.showsKeyHints)
        );
    }

    /// <summary>
    /// Text that can't be parsed gives the defaults 1 and 70, even if a whole value stood before
    /// the cut. A value of the wrong kind is passed over alone, so the 80 beside it counts. Numbers
    /// out of range go to the nearest limit: 0 becomes 0.2 and 1e30 becomes 95.
    /// </summary>
    [Theory]
    [InlineData("", 1, 70)]
    [InlineData("{\"mouseSpeed\":2,\"fieldOf", 1, 70)]
    [InlineData("[1,2]", 1, 70)]
    [InlineData("\0\u00ff\0", 1, 70)]
    [InlineData("{\"mouseSpeed\":\"NaN\",\"isFullScreen\":{},\"fieldOfView\":80}", 1, 80)]
    [InlineData("{\"mouseSpeed\":0,\"fieldOfView\":1e30}", 0.2f, 95)]
    [InlineData("{\"mouseSpeed\":1e9,\"fieldOfView\":-4,\"colour\":3}", 4, 55)]
    public void A_damaged_or_absurd_file_leaves_the_game_playable(string text, float mouseSpeed, float fieldOfView)
    {
        File.WriteAllText(SettingsFile, text);
        var settings = OpenMenu().Settings;
        Assert.Equal((mouseSpeed, fieldOfView), (settings.mouseSpeed, settings.fieldOfView));
    }

    [Fact]
    public void A_damaged_file_is_kept_beside_the_new_one()
    {
        File.WriteAllText(SettingsFile, "{\"mouseSp");
        OpenMenu().Click("Headset_InvertMouse");
        Assert.Equal("{\"mouseSp", File.ReadAllText(SettingsFile + ".damaged"));
    }

    [Fact]
    public void Settings_apply_even_if_their_file_cannot_be_written()
    {
        // A folder with the name of the file makes the writing fail.
        Directory.CreateDirectory(SettingsFile);
        var menu = OpenMenu();
        menu.Click("Headset_InvertMouse");
        Assert.True(menu.Settings.isMouseInverted);
    }

    [Fact]
    public void Mouse_speed_and_inversion_apply_to_the_head_but_not_to_handles()
    {
        Headset.Source = new MouseAndKeyboard(_desk);
        var usual = Turn();
        var menu = OpenMenu();
        menu.Click("Headset_MouseSpeed", across: 0.99f);
        menu.Click("Headset_InvertMouse");
        menu.Toggle();

        var changed = Turn();
        Assert.True(usual is { X: > 1, Y: > 1 });
        // The slider's right end is a speed of 4, and inversion changes the sign of the vertical
        // part only, so the same mouse movement must turn the head by (4, -4) times the usual
        // angles.
        Assert.Equal(0, Vector2.Distance(usual * new Vector2(4, -4), changed), 0.1f);

        // Degrees right and down.
        Vector2 Turn()
        {
            var before = Angles();
            _desk.MoveMouse(30, 20);
            // The delta itself stays as the mouse gave it, since handles use it; speed and
            // inversion come in only when the tick turns the head.
            Assert.Equal(new Vector2(30, 20), _desk.MouseDelta);
            _run.Tick();
            return Angles() - before;
        }

        // Straight ahead is +Z, so the first angle grows to the right. The arcsine grows upwards
        // and is negated to count downwards.
        static Vector2 Angles() =>
            Vector2.RadiansToDegrees(new(MathF.Atan2(Headset.Head.Forward.X, Headset.Head.Forward.Z), -MathF.Asin(Headset.Head.Forward.Y)));
    }

    HeadsetMenu OpenMenu()
    {
        var menu = new HeadsetMenu(_desk, Application.DataFolder);
        menu.Toggle();
        return menu;
    }
}
